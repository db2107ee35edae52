// Checks the commentary's line lists: node tools/check_banks.mjs [bank letters, all when none is given]
import { existsSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

const banks = join(dirname(fileURLToPath(import.meta.url)), "../src/commentary/banks");
const load = async (file) =>
  (await runnerImport(join(banks, file), { configFile: false, logLevel: "error" })).module;

const { checkBank } = await load("check_bank.ts");
const wanted = process.argv.slice(2).map((name) => name.toLowerCase());
for (const name of wanted.length ? wanted : ["a", "b", "c", "g", "p", "s", "parts"]) {
  const key = name.toUpperCase();
  const lists = {};
  const problems = [];
  for (const language of ["tr", "en"]) {
    const file = `${language}/${name}.ts`;
    if (!existsSync(join(banks, file))) {
      problems.push(`${file} is missing`);
      continue;
    }
    lists[language] = (await load(file))[key];
    if (!lists[language]) problems.push(`${file} exports no ${key}`);
  }
  problems.push(...checkBank(key, lists));
  console.log(problems.length ? `${key}\n  ${problems.join("\n  ")}` : `${key} ok`);
  if (problems.length) process.exitCode = 1;
}
