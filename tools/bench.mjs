// Speed of the match engine, beside a fixed loop of arithmetic so that machines can be compared: npm run bench
// Seasons of a career: npm run bench -- career
import { loadBuilt } from "./lib/modules.mjs";

if (process.argv[2] === "career") {
  await import("./career/seasons.mjs");
  process.exit();
}

const { randomMatch } = await loadBuilt("tools/match_stats.ts", "match_stats");
const warmUp = 3;
const rounds = 9;

const matches = [];
const loops = [];
let ticks = 0;
for (let seed = 1; seed <= warmUp + rounds; seed++) {
  const match = randomMatch(seed, { record: true });
  let steps = 0;
  const played = time(() => {
    for (; !match.finished; steps++) match.step();
  });
  const looped = time(arithmetic);
  if (seed <= warmUp) continue;
  matches.push(played);
  loops.push(looped);
  ticks += steps / rounds;
}
const match = median(matches);
const loop = median(loops);
console.log(`whole match, recorded  ${match.toFixed(0).padStart(6)} ms   (at most 400 wanted)`);
console.log(`one tick               ${((1000 * match) / ticks).toFixed(2).padStart(6)} µs`);
console.log(`arithmetic loop        ${loop.toFixed(0).padStart(6)} ms`);
console.log(`match / loop           ${(match / loop).toFixed(2).padStart(6)}`);

function time(work) {
  const start = performance.now();
  work();
  return performance.now() - start;
}

function median(values) {
  return values.toSorted((a, b) => a - b)[values.length >> 1];
}

function arithmetic() {
  let sum = 0;
  for (let i = 1; i <= 3e7; i++) sum += Math.sqrt(i) / i;
  return sum;
}
