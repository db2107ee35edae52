/*
 * Compares each colour that drawing code uses with the token of the same name in tokens.css.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { colours } from "./colours.ts";

test("canvases and pages share one set of colours", () => {
  const css = readFileSync(new URL("./tokens.css", import.meta.url), "utf8");
  for (const [name, value] of Object.entries(colours)) {
    // ledClock becomes --led-clock. A token that is missing gives undefined and fails under its
    // name.
    const token = `--${name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;
    expect(css.match(new RegExp(`^\\s*${token}: ([^;]+);`, "m"))?.[1], token).toBe(value);
  }
});
