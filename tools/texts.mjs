// The dictionaries of the eight translated languages:
//   node tools/texts.mjs                              what each has, lacks and holds in vain
//   node tools/texts.mjs --missing de [--commentary]  the texts that one lacks, as entries to be finished
//   node tools/texts.mjs --add de < entries           adds finished entries and puts all in order, each in its part
//   node tools/texts.mjs --sort                       puts all dictionaries in order and drops what nobody uses
//   node tools/texts.mjs --meanings                   English texts that stand for several Turkish ones
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { parseArgs } from "node:util";
import { loadSource } from "./lib/modules.mjs";
import { root, stop } from "./lib/steps.mjs";

const { collectTexts } = await loadSource("tools/texts/collect.ts");
const { dictionarySource, isCommentary, neededTexts, severalMeanings } = await loadSource(
  "tools/texts/dictionaries.ts",
);
const { dictionaryFiles, dictionaryParts, parseEntries } = await loadSource("src/i18n/dictionary/index.ts");

const { values: options } = parseArgs({
  options: {
    missing: { type: "string" },
    commentary: { type: "boolean" },
    add: { type: "string" },
    sort: { type: "boolean" },
    meanings: { type: "boolean" },
  },
});
const languages = [...new Set(Object.keys(dictionaryFiles).map((file) => file.split("/")[1]))];
const game = collectTexts(join(root, "src"));
const needed = neededTexts(game);

const language = options.missing ?? options.add;
if (language !== undefined && !languages.includes(language)) {
  stop(`Name one of these languages: ${languages.join(" ")}`);
}
if (options.missing) await printMissing(language);
else if (options.add) await write(language, parseEntries(unescaped(await text(process.stdin))));
else if (options.sort) for (const each of languages) await write(each);
else if (options.meanings) console.log(severalMeanings(needed).join("\n"));
else await printSummary();

/** Entries come as the dictionaries' files write them. */
function unescaped(entries) {
  return entries.replace(/\\u([0-9a-f]{4})/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)));
}

/** By English text. */
async function translationsOf(language) {
  const files = dictionaryParts.map((part) => loadSource(`src/i18n/dictionary/${language}/${part}.ts`));
  return new Map((await Promise.all(files)).flatMap(({ entries }) => parseEntries(entries)));
}

async function printSummary() {
  console.log(`${needed.size} texts\n\n    have  missing: menu  match  commentary  career  unused`);
  for (const language of languages) {
    const held = await translationsOf(language);
    const missing = [...needed].filter(([english]) => !held.has(english)).map(([, text]) => text);
    const lacks = (part) => missing.filter((text) => text.part === part && !isCommentary(text)).length;
    const unused = [...held.keys()].filter((english) => !needed.has(english)).length;
    const commentary = missing.filter(isCommentary).length;
    const figures = [held.size, lacks("menu"), lacks("match"), commentary, lacks("career"), unused];
    console.log(
      language + figures.map((figure, i) => String(figure).padStart([6, 15, 7, 12, 8, 8][i])).join(""),
    );
  }
  if (game.faults.length) console.log(`\n${game.faults.join("\n")}`);
}

/** By file, each text as an entry to be finished; below it the Turkish texts and where they stand. */
async function printMissing(language) {
  const held = await translationsOf(language);
  const wanted = [...needed].filter(
    ([english, text]) => !held.has(english) && (options.commentary || !isCommentary(text)),
  );
  let heading = "";
  for (const [english, { uses }] of wanted) {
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

async function write(language, added = []) {
  const translations = new Map([...(await translationsOf(language)), ...added]);
  for (const part of dictionaryParts) {
    const file = join(root, "src/i18n/dictionary", language, `${part}.ts`);
    writeFileSync(file, dictionarySource(part, translations, needed));
  }
  const unused = [...translations].filter(([english]) => !needed.has(english));
  console.log(`${language}: ${translations.size - unused.length} translations`);
  for (const entry of unused) console.log(`  nobody uses: ${entry.join(" => ")}`);
}
