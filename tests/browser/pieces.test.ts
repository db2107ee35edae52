/*
 * Serves the page with all pieces of the kit from a server of its own and measures it at three
 * window sizes.
 */
import { createServer, type ViteDevServer } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";
import { desktop, openPage, phone, sizeFaults, smallPhone, useBrowser } from "./game.ts";

useBrowser();

let server: ViteDevServer;

beforeAll(async () => {
  // Port 0 takes whichever port is free, so the address has to be read from the server afterwards.
  // Without watching and hot reload, a changed file can't redraw the page in the middle of a
  // measurement.
  server = await createServer({
    logLevel: "error",
    server: { host: "127.0.0.1", port: 0, hmr: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  });
  await server.listen();
});
// The server is missing if its creation failed, and closing must not hide that first error behind
// another.
afterAll(() => server?.close());

test("every piece of the kit can be read and tapped on every screen, at night and on paper", async () => {
  for (const viewport of [smallPhone, phone, desktop]) {
    const page = await openPage(`${server.resolvedUrls!.local[0]}tests/browser/pieces/`, {
      viewport,
      hasTouch: viewport !== desktop,
    });
    await page.waitForSelector("[data-drawn]");
    // the long names on this page are there to be cut
    const faults = (await sizeFaults(page)).filter((fault) => !fault.startsWith("text"));
    expect(faults, `${viewport.width}`).toEqual([]);
  }
});
