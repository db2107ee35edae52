// Checks the commentary's line lists: node tools/check_banks.mjs [bank letters, all when none is given]
import { existsSync } from "node:fs";
import { join } from "node:path";
import { loadSource } from "./lib/modules.mjs";
import { root } from "./lib/steps.mjs";

const { checkBank } = await loadSource("tools/banks/check_bank.ts");
const wanted = process.argv.slice(2).map((name) => name.toLowerCase());
for (const name of wanted.length ? wanted : ["a", "b", "c", "g", "p", "s", "parts"]) {
  const key = name.toUpperCase();
  const lists = {};
  const problems = [];
  for (const language of ["tr", "en"]) {
    const file = `src/commentary/banks/${language}/${name}.ts`;
    if (!existsSync(join(root, file))) {
      problems.push(`${file} is missing`);
      continue;
    }
    lists[language] = (await loadSource(file))[key];
    if (!lists[language]) problems.push(`${file} exports no ${key}`);
  }
  problems.push(...checkBank(key, lists));
  console.log(problems.length ? `${key}\n  ${problems.join("\n  ")}` : `${key} ok`);
  if (problems.length) process.exitCode = 1;
}
