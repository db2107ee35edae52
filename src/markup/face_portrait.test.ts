/*
 * Pins down that a portrait follows from its number, and from a kit if one is given, by looking at
 * the SVG text and its fill colours.
 */
import { expect, test } from "vitest";
import { drawFacePortrait } from "./face_portrait.ts";

const fills = (id: number) =>
  [...drawFacePortrait(id).matchAll(/fill="(#\w{6})"/g)].map(([, colour]) => colour);

// Sign and fraction make no difference, so -7 and 7.9 both draw face 7.
test("a number always gives the same face", () => {
  const plain = drawFacePortrait(0);
  expect(fills(0)).toEqual(expect.arrayContaining(["#c9b29a", "#2e241d", "#3c454d"]));
  const dressed = drawFacePortrait(7);
  expect(fills(7)).toEqual(expect.arrayContaining(["#c9b29a", "#3a2f27", "#2a2f36"]));
  expect(dressed.length).toBeGreaterThan(plain.length);
  expect(fills(7001)).toEqual(expect.arrayContaining(["#8c6b54", "#7a6a5c", "#45404f"]));
  expect([drawFacePortrait(-7), drawFacePortrait(7.9)]).toEqual([dressed, dressed]);
  // the largest hash of a name: its product is rounded
  expect(fills(2 ** 32 - 1)).toEqual(expect.arrayContaining(["#c9b29a", "#2e241d", "#3c454d"]));
});

// The first colour has to show up as a fill; the second is no colour and must not reach the markup
// as it stands.
test("a kit dresses him, and no text of a file becomes markup", () => {
  const portrait = drawFacePortrait(1, ["#7b1e3c", '"><b>']);
  expect(portrait).toContain('fill="#7b1e3c"');
  expect(portrait).not.toContain("<b>");
});
