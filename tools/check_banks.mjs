// Checks the commentary's line lists: node tools/check_banks.mjs [names of banks, all when none is given]
import { existsSync } from "node:fs";
import { join } from "node:path";
import { loadSource } from "./lib/modules.mjs";
import { root } from "./lib/steps.mjs";

const { checkBank } = await loadSource("tools/banks/check_bank.ts");
const wanted = process.argv.slice(2);
for (const name of wanted.length
  ? wanted
  : ["pundit", "booth", "chances", "goals", "play", "stoppages", "fragments"]) {
  // Lists by language. One that is missing stays out or undefined, and checkBank still gets the
  // others.
  const lists = {};
  const problems = [];
  for (const language of ["tr", "en"]) {
    const file = `src/commentary/banks/${language}/${name}.ts`;
    if (!existsSync(join(root, file))) {
      problems.push(`${file} is missing`);
      continue;
    }
    // A bank's file has to export its list under the bank's own name.
    lists[language] = (await loadSource(file))[name];
    if (!lists[language]) problems.push(`${file} exports no ${name}`);
  }
  problems.push(...checkBank(name, lists));
  console.log(problems.length ? `${name}\n  ${problems.join("\n  ")}` : `${name} ok`);
  // Sets the exit code without leaving, so the remaining banks are still checked and one bad bank
  // makes the run fail.
  if (problems.length) process.exitCode = 1;
}
