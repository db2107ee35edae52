import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { build, runnerImport } from "vite";
import { root } from "./steps.mjs";

/** Loads a TypeScript module of the repository. */
export async function loadSource(file) {
  return (await runnerImport(join(root, file), { configFile: false, logLevel: "error" })).module;
}

/** Builds a TypeScript module as the game is built and loads it: run from its source it would be far slower. */
export async function loadBuilt(entry, name) {
  const outDir = join(root, ".cache/built");
  await build({
    root,
    configFile: false,
    publicDir: false,
    logLevel: "error",
    build: {
      ssr: join(root, entry),
      outDir,
      emptyOutDir: false,
      rollupOptions: { output: { entryFileNames: `${name}.mjs` } },
    },
  });
  return import(pathToFileURL(join(outDir, `${name}.mjs`)).href);
}
