/*
 * Reads the TypeScript sources of the folders named in `order` and checks two rules by pattern:
 * which folder may import which, and where the device's interfaces may be named. Both tests gather
 * the offenders in a list and compare it with an empty one, so a failure prints them.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join, posix } from "node:path";
import { expect, test } from "vitest";

/** A folder imports only from the lines above its own. */
const order = [
  ["platform"],
  ["i18n"],
  ["model"],
  ["engine"],
  ["commentary"],
  ["world_data", "competitions", "career", "transfers", "club", "media", "profiles"],
  ["match_screen", "shell", "hub"],
];
/**
 * Gives -1 for a path whose first part is no listed folder. Such files are not read, and importing
 * them is allowed.
 */
const lineOf = (file: string): number => order.findIndex((folders) => folders.includes(file.split("/")[0]!));

/** What the menu shares with the match screen. */
const shared = /^match_screen\/(led|sound|stadium|graphics\.ts|handlers\.ts)/;

const sources = readdirSync(import.meta.dirname, { recursive: true, encoding: "utf8" })
  .map((file) => file.replaceAll("\\", "/"))
  .filter((file) => file.endsWith(".ts") && lineOf(file) >= 0)
  .map((file) => ({ file, text: readFileSync(join(import.meta.dirname, file), "utf8") }));

test("folders import downwards only, and screens nothing of each other", () => {
  const isAllowed = (from: string, to: string): boolean => {
    if (from.split("/")[0] === to.split("/")[0] || lineOf(to) < 0) return true;
    // Without this exception the last line's folders could reach nothing of each other.
    if (lineOf(from) === order.length - 1 && shared.test(to)) return true;
    // the folders of a career know each other
    return lineOf(to) < lineOf(from) || (lineOf(to) === lineOf(from) && lineOf(to) === order.length - 2);
  };
  // Matches relative paths in double quotes only. Each is resolved against its importer:
  // "../model/ids.ts" in career/archive.ts becomes model/ids.ts.
  const wrong = sources.flatMap(({ file, text }) =>
    [...text.matchAll(/\b(?:from|import)\s*\(?\s*"(\.[^"]+)"/g)]
      .map(([, path]) => posix.join(posix.dirname(file), path!))
      .filter((imported) => !isAllowed(file, imported))
      .map((imported) => `${file} imports ${imported}`),
  );
  expect(wrong).toEqual([]);
});

test("only platform/ touches the device", () => {
  const device =
    /\b(localStorage|sessionStorage|indexedDB|navigator\.|requestAnimationFrame|setTimeout\(|setInterval|Date\.now|performance\.now|@capacitor)/;
  // Tests are exempt here, though not from the import rule.
  const wrong = sources.filter(
    ({ file, text }) => !/^platform\/|\.test\.ts$/.test(file) && device.test(text),
  );
  expect(wrong.map(({ file }) => file)).toEqual([]);
});
