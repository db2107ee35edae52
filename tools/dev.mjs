/*
 * Starts Vite's development server after installing packages and making files; --phone opens it to
 * other devices.
 */
import { makeFiles } from "./lib/made_files.mjs";
import { installPackages, root } from "./lib/steps.mjs";

installPackages();
makeFiles();
/**
 * Imported only now, because a static import would need Vite before installPackages has run.
 */
const { createServer } = await import("vite");
const server = await createServer({
  root,
  server: { host: process.argv.includes("--phone") || "127.0.0.1" },
});
await server.listen();
server.printUrls();
