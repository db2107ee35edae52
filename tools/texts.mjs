// What the dictionaries of the eight translated languages lack: node tools/texts.mjs [--missing de [--commentary]]
import { join } from "node:path";
import { parseArgs } from "node:util";
import { loadSource } from "./lib/modules.mjs";
import { root, stop } from "./lib/steps.mjs";

const { collectTexts } = await loadSource("tools/texts/collect.ts");
const { isCommentary, neededTexts } = await loadSource("tools/texts/dictionaries.ts");
const { dictionaryFiles, parseEntries } = await loadSource("src/i18n/dictionary/index.ts");

const { values: options } = parseArgs({
  options: { missing: { type: "string" }, commentary: { type: "boolean" } },
});
const { texts, faults } = collectTexts(join(root, "src"));
const needed = neededTexts(texts);

if (options.missing === undefined) await printSummary();
else if (options.missing in dictionaryFiles) await printMissing(options.missing);
else stop(`Name one of these languages: ${Object.keys(dictionaryFiles).join(" ")}`);

async function readDictionary(language) {
  const held = parseEntries((await loadSource(`src/i18n/dictionary/${language}.ts`)).entries);
  return { held, missing: [...needed].filter(([english]) => !held.has(english)) };
}

async function printSummary() {
  const withVariants = texts.filter(({ hasVariants }) => hasVariants).length;
  console.log(`${needed.size} texts; ${withVariants} more have their variants beside them\n`);
  console.log("        have  missing  missing commentary  unused");
  for (const language of Object.keys(dictionaryFiles)) {
    const { held, missing } = await readDictionary(language);
    const commentary = missing.filter(([, uses]) => isCommentary(uses)).length;
    const unused = [...held.keys()].filter((english) => !needed.has(english)).length;
    const figures = [held.size, missing.length - commentary, commentary, unused];
    console.log(language + figures.map((figure, i) => String(figure).padStart([10, 9, 20, 8][i])).join(""));
  }
  for (const place of faults)
    console.log(`${place}: no dictionary can hold a text with values; give it variants`);
}

/** By file, each text as an entry to be finished; below it the Turkish texts and where they stand. */
async function printMissing(language) {
  const { missing } = await readDictionary(language);
  const wanted = missing.filter(([, uses]) => options.commentary || !isCommentary(uses));
  let heading = "";
  for (const [english, uses] of wanted) {
    if (uses[0].file !== heading) {
      heading = uses[0].file;
      console.log(`\n== ${heading}`);
    }
    console.log(`${english} => `);
    for (const { turkish, file, place } of uses) {
      console.log(`    ${turkish}  (${file === heading ? place : `${file}:${place}`})`);
    }
  }
  console.log(`\n${wanted.length} texts`);
}
