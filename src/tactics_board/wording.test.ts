/*
 * Pins down the words and numbers with which the tactics screen describes sliders, presets,
 * formations and familiarity, mostly at the values where the answer changes.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { balancedSliders, tacticPresets } from "../model/tactics.ts";
import { gamesToSettle } from "./familiarity.ts";
import { formationLabel, tacticStyleName } from "./names.ts";
import { sliderWording } from "./sliders.ts";

test("a slider says in words how far it is out", () => {
  const words = (value: number) => withLanguage("en", () => sliderWording(value, "Cautious", "Attacking"));
  // The scale is the same on both sides of 0.5: 0.4 and 0.6 still count as balanced, 0.2 and 0.8
  // get the plain label.
  expect([0.2, 0.25, 0.4, 0.6, 0.65, 0.8].map(words)).toEqual([
    "Cautious",
    "fairly cautious",
    "balanced",
    "balanced",
    "fairly attacking",
    "Attacking",
  ]);
  expect(withLanguage("tr", () => sliderWording(0.3, "Isırgan", "Hızlı"))).toBe("biraz ısırgan");
});

test("tactics are named after the preset they are equal to, shape included", () => {
  const name = (tactics: Parameters<typeof tacticStyleName>[0]) =>
    withLanguage("en", () => tacticStyleName(tactics));
  // The copy shows that presets are compared by their values, not by identity.
  expect(name({ ...tacticPresets.Kontra })).toBe("Counter-attack");
  expect(name({ ...tacticPresets.Kontra, dshape: "5-4-1" })).toBe("custom tactic");
  expect(name({ ...balancedSliders, formation: "3-5-2", dshape: "5-3-2" })).toBe("Balanced");
  expect(formationLabel({ formation: "4-3-3", dshape: "4-1-4-1" })).toBe("4-3-3 / 4-1-4-1");
  expect(formationLabel({ formation: "4-4-2" })).toBe("4-4-2");
});

test("the squad needs fewer games the better it knows the tactics", () => {
  expect([0, 0.5, 0.79, 0.8, 1].map(gamesToSettle)).toEqual([8, 5, 1, 0, 0]);
});
