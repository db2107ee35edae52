// Plays a career unattended and tells how long its seasons take, how large the save is, and what cannot be right:
// npm run bench -- career [seasons] [club]
// With a manager who changes countries: npm run bench -- career abroad [seasons] [club] [seed] [seed] ...
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { makeFiles } from "../lib/made_files.mjs";
import { loadBuilt } from "../lib/modules.mjs";
import { root } from "../lib/steps.mjs";

makeFiles();
if (process.argv[3] === "abroad") {
  await import("./wandering_seasons.mjs");
  // Leaves here, or the ordinary career below would be played as well.
  process.exit();
}
// The world's files are fetched by path; here they are read from the public folder, so no server
// is needed.
globalThis.fetch = async (path) => new Response(readFileSync(join(root, "public", path)));

const { brokenRules, figures, goOn, marketFigures, newCareer, playSeason, remakeWorld } = await loadBuilt(
  "tools/career/seasons.ts",
  "career_seasons",
);
const [seasons = 10, club = "goztepe"] = process.argv.slice(3);

let broken = 0;
const weeks = [];
const summers = [];
const career = await newCareer(club, 1);
for (let i = 0; i < Number(seasons); i++) {
  if (i > 0) {
    // The summer comes before each season but the first, so ten seasons give nine summers.
    summers.push(time(() => goOn(career)));
    report(brokenRules(career));
  }
  // The season's time includes the manager's own decisions, while weeks receives only the time of
  // the matchdays.
  const season = time(() => weeks.push(...playSeason(career, () => performance.now())));
  console.log(`${season.toFixed(0).padStart(5)} ms  ${figures(career)}`);
  console.log(`          market: ${marketFigures(career)}`);
  report(brokenRules(career));
}
const text = JSON.stringify(career);
const packed = (gzipSync(text).length / 1e6).toFixed(2);
console.log(`a matchday      ${spread(weeks)}   (at home at most 12 wanted)`);
console.log(`a new season    ${spread(summers)}   (at most 375 wanted)`);
const restart = performance.now();
const strangers = await remakeWorld(career);
const remade = (performance.now() - restart).toFixed(0);
console.log(`the world anew  ${remade.padStart(6)} ms   (at most 500 for ten seasons wanted)`);
report(strangers);
console.log(`the save        ${(text.length / 1e6).toFixed(2).padStart(6)} MB, packed ${packed}`);
console.log(`broken rules    ${String(broken).padStart(6)}`);
// A broken rule makes the whole run fail for whoever started it.
process.exitCode = broken ? 1 : 0;

function time(work) {
  const start = performance.now();
  work();
  return performance.now() - start;
}

function spread(times) {
  const sorted = times.toSorted((a, b) => a - b);
  // Takes the value at a share of the sorted list without interpolating: of 34 times the median is
  // index 16. An empty list gives 0.0, as for the summers of a single season.
  const at = (share) => (sorted[Math.floor(share * (sorted.length - 1))] ?? 0).toFixed(1);
  return `${at(0.5).padStart(6)} ms, longest ${at(1)}`;
}

function report(wrong) {
  // Everything is counted, though at most 20 lines are printed.
  broken += wrong.length;
  for (const line of wrong.slice(0, 20)) console.log(`          ! ${line}`);
  if (wrong.length > 20) console.log(`          ! and ${wrong.length - 20} more`);
}
