// Makes public/icons/<key>.webp from the drawings in assets/icons
import { mkdirSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import sharp from "sharp";
import { isStale, root, say } from "./lib/steps.mjs";

const drawings = "assets/icons";
const made = "public/icons";
/** Icons are shown up to 64 px wide, on screens with two dots a pixel. */
const size = 128;

mkdirSync(join(root, made), { recursive: true });
const keys = readdirSync(join(root, drawings))
  .filter((file) => file.endsWith(".svg"))
  .map((file) => file.slice(0, -4));
// Removes pictures whose drawing is gone. The .made marker matches no drawing either, so it goes
// too and is missing until the run is complete.
for (const file of readdirSync(join(root, made))) {
  if (!keys.includes(file.replace(/\.webp$/, ""))) rmSync(join(root, made, file));
}

/**
 * This script counts as a source as well, so a new size or format makes the icons again.
 */
const stale = keys.filter((key) =>
  isStale(`${made}/${key}.webp`, `${drawings}/${key}.svg`, "tools/build_icons.mjs"),
);
await Promise.all(
  stale.map((key) =>
    sharp(join(root, drawings, `${key}.svg`), { density: 288 })
      .resize(size, size)
      .webp({ lossless: true })
      .toFile(join(root, made, `${key}.webp`)),
  ),
);
// Written last, after all conversions: if one fails, the marker stays away.
writeFileSync(join(root, made, ".made"), "");
say(`${keys.length} icons, ${stale.length} of them new`);
