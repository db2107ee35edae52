// Usage: npm start [-- --phone] [-- --port=8011]
import { buildPage, makeFiles } from "./lib/made_files.mjs";
import { installPackages, root, say, stop } from "./lib/steps.mjs";

const forPhone = process.argv.includes("--phone");
/**
 * "--port=9000" loses its first seven characters and gives 9000; without the option it is 8011.
 */
const port = Number(process.argv.find((word) => word.startsWith("--port="))?.slice(7) ?? 8011);

installPackages();
makeFiles();
await buildPage();

/**
 * Vite is loaded only here because installPackages may have just put it there; a static import
 * would fail before that could run.
 */
const { preview } = await import("vite");
const server = await preview({
  root,
  logLevel: "warn",
  preview: { host: forPhone ? "0.0.0.0" : "127.0.0.1", port },
}).catch((error) => stop(`The game could not be served: ${error.message}`));

say(`Play at ${server.resolvedUrls?.local[0] ?? `http://127.0.0.1:${port}/`}`);
for (const address of server.resolvedUrls?.network ?? []) say(`On a phone in the same network: ${address}`);
if (!forPhone) say("For a phone in the same network: npm start -- --phone");
say("Ctrl+C ends it");
