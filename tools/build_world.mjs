// Makes public/world/ from the tables in world/; world/README.md names the options.
import { loadSource } from "./lib/modules.mjs";
import { say, stop } from "./lib/steps.mjs";

const [option, ...words] = process.argv.slice(2);
const { buildWorld, checkTables, listDerbies } = await loadSource("tools/world/build.ts");
if (option === "--derbies") {
  console.log(listDerbies().join("\n"));
} else if (option === "--hash") {
  const { foldedNameHash } = await loadSource("src/model/hashes.ts");
  for (const name of words) console.log(foldedNameHash(name), name);
} else {
  // Words after the option reach the tables only with --check; without an option, or with one not
  // named here, the world is built. Both calls return complaints, and an empty list means success.
  const complaints = option === "--check" ? checkTables(words) : buildWorld();
  if (complaints.length) stop(complaints.join("\n! "));
  say(option === "--check" ? "The tables are in order" : "The world is in public/world/");
}
