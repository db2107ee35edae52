// Keeps a career of the present form for the tests: every later version has to load it.
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { brotliCompressSync } from "node:zlib";
import { makeFiles } from "./lib/made_files.mjs";
import { loadBuilt } from "./lib/modules.mjs";
import { root, say } from "./lib/steps.mjs";

makeFiles();
globalThis.fetch = async (path) => new Response(readFileSync(join(root, "public", path)));
const { goOn, newCareer, playSeason } = await loadBuilt("tools/career/seasons.ts", "career_seasons");

// a small country, and a season behind him: that is nearly all that a career can hold
const career = await newCareer("smr.la-fiorita", 1);
playSeason(career);
goOn(career);
const folder = "src/career/testing/saves";
const file = `${folder}/revision_${career.rev}.json.br`;
mkdirSync(join(root, folder), { recursive: true });
writeFileSync(join(root, file), brotliCompressSync(JSON.stringify(career)));
say(`A career is in ${file}`);
