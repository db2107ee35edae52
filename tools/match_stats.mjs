// Whether it is football: node tools/match_stats.mjs [matches, 200 when none is given]
import { loadBuilt } from "./lib/modules.mjs";

const { footballRanges, meanFigures, randomMatch } = await loadBuilt("tools/match_stats.ts", "match_stats");
const count = Number(process.argv[2] ?? 200);
const matches = [];
// The seeds run from 1 to count, so the same count plays the same matches and gives comparable
// figures.
for (let seed = 1; seed <= count; seed++) matches.push(randomMatch(seed).run());
const figures = meanFigures(matches);

console.log(`${count} matches, both sides together`);
for (const [name, [low, high]] of Object.entries(footballRanges)) {
  const figure = figures[name];
  const verdict = figure < low || figure > high ? "  OUTSIDE" : "";
  // Setting the exit code instead of exiting lets the loop print the remaining figures too.
  if (verdict) process.exitCode = 1;
  console.log(`${name.padEnd(10)} ${figure.toFixed(2).padStart(8)}   ${low} to ${high}${verdict}`);
}
