/*
 * Checks that tactics are matched to a preset only when formation, defensive shape and sliders all
 * agree, and that preset names are translated for display.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import {
  balancedSliders,
  detectTacticPreset,
  presetKeyOrCustom,
  type Tactics,
  tacticPresetKeys,
  tacticPresetName,
  tacticPresets,
} from "./tactics.ts";

test("a preset is recognised by every field, the shape it lacks included", () => {
  for (const key of tacticPresetKeys) expect(detectTacticPreset({ ...tacticPresets[key] })).toBe(key);
  // Kontra's shape is undefined, so leaving the field out must match as well, while laying that
  // undefined over Tiki-taka must break its match.
  const { dshape, ...withoutShape } = tacticPresets.Kontra;
  const custom: [Tactics, string][] = [
    [withoutShape, "Kontra"],
    [{ ...withoutShape, dshape: "5-4-1" }, "özel taktik"],
    [{ ...tacticPresets["Tiki-taka"], dshape }, "özel taktik"],
    [{ ...tacticPresets.Gegenpress, tempo: 0.8 }, "özel taktik"],
    [{ ...balancedSliders, formation: "3-5-2", dshape: "5-3-2" }, "Dengeli"],
  ];
  for (const [tactics, key] of custom) expect(presetKeyOrCustom(tactics)).toBe(key);
});

test("preset names follow the language; an unknown key stands for itself", () => {
  // Ordinary objects inherit "constructor", so a lookup that did not ask for own keys would return
  // a function here.
  const keys = ["Otobüs", "özel taktik", "constructor"];
  expect(keys.map(tacticPresetName)).toEqual(keys);
  expect(withLanguage("en", () => keys.map(tacticPresetName))).toEqual([
    "Park the bus",
    "Custom",
    "constructor",
  ]);
});
