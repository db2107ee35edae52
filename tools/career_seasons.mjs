// Plays seasons unattended and tells how long they take, how large the save is, and what cannot be right:
// npm run bench -- career [seasons] [club]
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { makeFiles } from "./lib/made_files.mjs";
import { loadBuilt } from "./lib/modules.mjs";
import { root } from "./lib/steps.mjs";

makeFiles();
// Answers the game's requests for files from the public folder, as no server runs here; it has to
// stand before the first career loads its data.
globalThis.fetch = async (path) => new Response(readFileSync(join(root, "public", path)));

const { brokenRules, figures, newCareer, playSeason } = await loadBuilt(
  "tools/career_seasons.ts",
  "career_seasons",
);
/**
 * The word "career" of the command takes the place before these arguments. They arrive as text,
 * hence Number(seasons) below.
 */
const [seasons = 10, club] = process.argv.slice(3);
const clubs = club ? [club] : ["besiktas", "corum", "bursaspor", "galatasaray", "mardin", "goztepe"];

let broken = 0;
const weeks = [];
const sizes = [];
// Each turn is a new career of one season, not the next season of the same one. With six clubs,
// the seventh turn takes the first club again, but with seed 7.
for (let i = 0; i < Number(seasons); i++) {
  const career = await newCareer(clubs[i % clubs.length], i + 1);
  const start = performance.now();
  const times = playSeason(career, () => performance.now());
  const season = performance.now() - start;
  weeks.push(...times);
  const text = JSON.stringify(career);
  sizes.push(text.length);
  const wrong = brokenRules(career);
  broken += wrong.length;
  console.log(`${season.toFixed(0).padStart(5)} ms  ${figures(career)}`);
  for (const line of wrong.slice(0, 20)) console.log(`          ! ${line}`);
  if (wrong.length > 20) console.log(`          ! and ${wrong.length - 20} more`);
  if (i === 0) console.log(`          packed save ${(gzipSync(text).length / 1e6).toFixed(2)} MB`);
}
const sorted = weeks.toSorted((a, b) => a - b);
/**
 * Takes the time at a share of the sorted list: of 101 times, 0.5 gives index 50 and 1 the last.
 */
const at = (share) => sorted[Math.floor(share * (sorted.length - 1))].toFixed(1).padStart(6);
console.log(`a matchday      ${at(0.5)} ms   (at home at most 12 wanted), longest ${at(1)}`);
console.log(`the save        ${(Math.max(...sizes) / 1e6).toFixed(2).padStart(6)} MB`);
console.log(`broken rules    ${String(broken).padStart(6)}`);
process.exitCode = broken ? 1 : 0;
