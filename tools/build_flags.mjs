// Copies the flags of the countries that the game knows to public/flags/<code>.svg
import { copyFileSync, mkdirSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { loadSource } from "./lib/modules.mjs";
import { isStale, root, say } from "./lib/steps.mjs";

const flags = "node_modules/flag-icons/flags/4x3";
const made = "public/flags";

const { isoCodeByFifaCode } = await loadSource("src/i18n/country_tables.ts");
const files = Object.values(isoCodeByFifaCode).map((code) => `${code}.svg`);

mkdirSync(join(root, made), { recursive: true });
for (const file of readdirSync(join(root, made))) {
  if (!files.includes(file)) rmSync(join(root, made, file));
}
const stale = files.filter((file) => isStale(`${made}/${file}`, `${flags}/${file}`));
for (const file of stale) copyFileSync(join(root, flags, file), join(root, made, file));
writeFileSync(join(root, made, ".made"), "");
say(`${files.length} flags, ${stale.length} of them new`);
