import { preview } from "vite";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  export interface ProvidedContext {
    address: string;
  }
}

/** Serves the production build for all browser tests of one run: dist/, or the folder that the setting BUILD names. */
export default async function serve(project: TestProject) {
  const server = await preview({
    logLevel: "warn",
    build: { outDir: process.env["BUILD"] ?? "dist" },
    preview: { host: "127.0.0.1", port: 0, strictPort: false },
  });
  const bound = server.httpServer.address();
  if (!bound || typeof bound === "string") throw new Error("The test server has no port");
  project.provide("address", `http://127.0.0.1:${bound.port}/`);
  return () => server.close();
}
