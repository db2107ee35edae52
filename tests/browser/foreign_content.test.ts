/*
 * Checks on the open game page that an inline script, a script from another origin and an event
 * attribute are all kept from running, while JSON from that same origin can be fetched.
 */
import { expect, test } from "vitest";
import { openGame, useBrowser } from "./game.ts";

useBrowser();

test("data may come from elsewhere, scripts only from the game", async () => {
  const page = await openGame();
  const headers = { "access-control-allow-origin": "*" };
  await page.route("https://mods.example/**", (route) => {
    const isList = route.request().url().endsWith("list.json");
    return route.fulfill({ headers, body: isList ? "[1]" : "ran.push('foreign')" });
  });
  const found = await page.evaluate(async () => {
    const ran: string[] = [];
    // Scripts see only globals, so the list has to be one for them to push to it.
    Object.assign(globalThis, { ran });
    const add = (change: Partial<HTMLScriptElement>) =>
      new Promise((resolve) => {
        const script = Object.assign(document.createElement("script"), change);
        script.onload = script.onerror = resolve;
        document.body.append(script);
        // An inline script fires no load event, so waiting for one would never end.
        if (!change.src) resolve(null);
      });
    await add({ textContent: "ran.push('inline')" });
    await add({ src: "https://mods.example/code.js" });
    document.body.insertAdjacentHTML("beforeend", `<p onclick="ran.push('attribute')"></p>`);
    (document.body.lastChild as HTMLElement).click();
    return { ran, list: await (await fetch("https://mods.example/list.json")).json() };
  });
  expect(found).toEqual({ ran: [], list: [1] });
});
