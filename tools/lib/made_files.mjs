import { existsSync } from "node:fs";
import { join } from "node:path";
import { isStale, root, run, say, stop } from "./steps.mjs";

/** What the game ships but the repository does not hold, with what it is made from. */
const makers = [
  { what: "icons", script: "tools/build_icons.mjs", made: "public/icons/.made", sources: ["assets/icons"] },
  {
    what: "flags",
    script: "tools/build_flags.mjs",
    made: "public/flags/.made",
    sources: ["package-lock.json"],
  },
  {
    what: "the world of 61 countries",
    script: "tools/build_world.mjs",
    made: "public/world/index.json",
    sources: ["world", "tools/world", "src/model", "src/world_data"],
  },
];

/** Makes the shipped files that are missing or older than their sources. */
export function makeFiles() {
  for (const { what, script, made, sources } of makers) {
    if (!existsSync(join(root, script)) || !isStale(made, script, ...sources)) continue;
    say(`Making ${what}`);
    run(process.execPath, [script], `${script} failed; its message above says where.`);
  }
}

/** Builds the page into dist/ when anything that goes into it has changed. */
export async function buildPage() {
  const sources = ["src", "public", "index.html", "vite.config.ts", "package-lock.json"];
  if (!isStale("dist/index.html", ...sources)) return;
  say("Building the game");
  const { build } = await import("vite");
  try {
    await build({ root, logLevel: "warn" });
  } catch (error) {
    stop(`The build failed: ${error instanceof Error ? error.message : error}`);
  }
}
