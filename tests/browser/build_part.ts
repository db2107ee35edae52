import { build, type Rollup } from "vite";

/** One module of the game as a script for the page; what it exports stands there under the name. */
export async function buildPart(entry: string, name: string): Promise<string> {
  const built = await build({
    configFile: false,
    publicDir: false,
    logLevel: "error",
    build: { write: false, lib: { entry, name, formats: ["iife"] } },
  });
  return (built as Rollup.RolldownOutput[])[0]!.output[0].code;
}
