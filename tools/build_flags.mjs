// Makes public/flags/<code>.svg for the countries that the game knows
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import sharp from "sharp";
import { loadSource } from "./lib/modules.mjs";
import { isStale, root, say } from "./lib/steps.mjs";

const flags = "node_modules/flag-icons/flags/4x3";
const made = "public/flags";
/** Bytes. Coats of arms take a phone longer to draw than the page around them: from here on they ship as pictures. */
const heaviest = 15_000;
/** Flags are shown up to 60 px wide, on screens with up to four dots a pixel. */
const width = 240;
const height = 180;

const { isoCodeByFifaCode } = await loadSource("src/i18n/country_tables.ts");
const files = Object.values(isoCodeByFifaCode).map((code) => `${code}.svg`);

mkdirSync(join(root, made), { recursive: true });
for (const file of readdirSync(join(root, made))) {
  if (!files.includes(file)) rmSync(join(root, made, file));
}
const stale = files.filter((file) => isStale(`${made}/${file}`, `${flags}/${file}`, "tools/build_flags.mjs"));
for (const file of stale) {
  const drawing = readFileSync(join(root, flags, file));
  const flag = drawing.length < heaviest ? drawing : await asPicture(drawing);
  writeFileSync(join(root, made, file), flag);
}
writeFileSync(join(root, made, ".made"), "");
say(`${files.length} flags, ${stale.length} of them new`);

async function asPicture(drawing) {
  const picture = await sharp(drawing).resize(width, height).webp({ quality: 92 }).toBuffer();
  const address = `data:image/webp;base64,${picture.toString("base64")}`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 480"><image width="640" height="480" href="${address}"/></svg>`;
}
