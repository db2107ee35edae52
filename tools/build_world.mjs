// Makes public/world/ from the tables in world/; world/README.md names the options.
import { join } from "node:path";
import { runnerImport } from "vite";
import { root, say, stop } from "./lib/steps.mjs";

const load = async (file) =>
  (await runnerImport(join(root, file), { configFile: false, logLevel: "error" })).module;

const [option, ...words] = process.argv.slice(2);
const { buildWorld, checkTables, listDerbies } = await load("tools/world/build.ts");
if (option === "--derbies") {
  console.log(listDerbies().join("\n"));
} else if (option === "--hash") {
  const { foldedNameHash } = await load("src/model/hashes.ts");
  for (const name of words) console.log(foldedNameHash(name), name);
} else {
  const complaints = option === "--check" ? checkTables(words) : buildWorld();
  if (complaints.length) stop(complaints.join("\n! "));
  say(option === "--check" ? "The tables are in order" : "The world is in public/world/");
}
