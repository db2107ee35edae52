import { readFileSync } from "node:fs";
import { posix } from "node:path";
import { parseSync } from "vite";
import type { DictionaryPart } from "../../src/i18n/dictionary/index.ts";

/** Tells which half of the program loads a file first; what neither menu nor match loads belongs to the career. */
export function partsOfFiles(sourceFolder: string): (file: string) => DictionaryPart {
  const read = (file: string) => readFileSync(`${sourceFolder}/${file}`, "utf8");
  const menu = loadedWith("main.ts", read);
  const match = loadedWith("match_program.ts", read);
  return (file) => (menu.has(file) ? "menu" : match.has(file) ? "match" : "career");
}

/** A file and all that it imports at once. */
export function loadedWith(entry: string, read: (file: string) => string): ReadonlySet<string> {
  const files = new Set([entry]);
  for (const file of files) {
    const { staticImports, staticExports } = parseSync(file, read(file)).module;
    const requests = [
      ...staticImports.map(({ entries, moduleRequest }) => ({ entries, path: moduleRequest.value })),
      ...staticExports.flatMap(({ entries }) =>
        entries.map((entry) => ({ entries: [entry], path: entry.moduleRequest?.value ?? "" })),
      ),
    ];
    for (const { entries, path } of requests) {
      const isOnlyTypes = entries.length > 0 && entries.every(({ isType }) => isType);
      if (/^\..*\.ts$/.test(path) && !isOnlyTypes) files.add(posix.join(posix.dirname(file), path));
    }
  }
  return files;
}
