// A manager who changes countries every two or three seasons, out and home again. He plays each career twice, the second
// time saved and loaded after every season and every move: it has to be the same one.
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { loadBuilt } from "../lib/modules.mjs";
import { root } from "../lib/steps.mjs";

globalThis.fetch = async (path) => new Response(readFileSync(join(root, "public", path)));

const { brokenRules, differences, figures, goOn, newCareer, packBags, playSeason, reopen, wanderOn } =
  await loadBuilt("tools/career/seasons.ts", "career_seasons");
const [seasons = 20, club = "goztepe", ...seeds] = process.argv.slice(4);

let broken = 0;
for (const seed of seeds.length ? seeds.map(Number) : [1]) {
  console.log(`seed ${seed}`);
  const kept = await play(seed, true);
  const reloaded = await play(seed, false);
  for (let i = 0; i < kept.length; i++) {
    const wrong = differences(JSON.parse(kept[i]), JSON.parse(reloaded[i]));
    if (!wrong.length) continue;
    report([`the career's season ${i + 1} is another one after loading`, ...wrong]);
    break;
  }
}
console.log(`broken rules    ${String(broken).padStart(6)}`);
process.exitCode = broken ? 1 : 0;

/** The career as it stands at the end of each season. */
async function play(seed, isKept) {
  const saves = [];
  let career = await newCareer(club, seed);
  packBags(career);
  const check = async () => {
    if (isKept) report(brokenRules(career));
    else career = await reopen(career);
  };
  for (let i = 0; i < Number(seasons); i++) {
    if (i > 0) {
      goOn(career);
      if (isKept) await check();
    }
    playSeason(career);
    if (isKept) console.log(figures(career));
    saves.push(JSON.stringify(career));
    await check();
    const start = performance.now();
    const lost = await wanderOn(career);
    if (!lost) continue;
    if (isKept) console.log(`moved to ${career.club} in ${(performance.now() - start).toFixed(0)} ms`);
    report(lost);
    await check();
  }
  if (isKept) console.log(`the save has ${(saves.at(-1).length / 1e6).toFixed(2)} MB`);
  return saves;
}

function report(wrong) {
  broken += wrong.length;
  for (const line of wrong.slice(0, 20)) console.log(`  ! ${line}`);
  if (wrong.length > 20) console.log(`  ! and ${wrong.length - 20} more`);
}
