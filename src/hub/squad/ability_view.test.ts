/*
 * Pins down the borders at which the ability texts change and how attribute ranges behave. The
 * cases vary one exact estimate, so each shows what a single changed field does.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { type AbilityEstimate, attributeRange } from "../../transfers/scouting/estimate.ts";
import { currentAbilityText, fogVeil, potentialText, scoutStamp, talentTag } from "./ability_view.ts";

/**
 * The potential lies 4 above the ability, just inside the 5 that count as reached.
 */
const known: AbilityEstimate = {
  level: "own",
  ca: 120,
  caLo: 120,
  caHi: 120,
  paLo: 124,
  paHi: 124,
  half: 0,
  who: "",
  fog: 0,
};

test("what is known is a figure, the rest a range", () => {
  const inEnglish = (write: () => string) => withLanguage("en", write);
  expect(inEnglish(() => potentialText(known))).toBe("at his ceiling");
  // A gap of exactly 5 is no longer the ceiling, so the figure appears.
  expect(potentialText({ ...known, paLo: 125, paHi: 125 })).toBe("125");
  expect(currentAbilityText({ ...known, caLo: 110, caHi: 130 })).toBe("110–130");
  // The middle of 140 and 160 lies 30 above 120, the least for "huge". At 24 the tag is empty,
  // hence the trailing comma.
  const talent = { ...known, paLo: 140, paHi: 160 };
  expect(inEnglish(() => [23, 24].map((age) => talentTag(talent, age)).join())).toBe("huge talent,");
});

test("fog lies over a player whom the club hardly knows", () => {
  const seen = (fog: number): AbilityEstimate => ({ ...known, level: "fog", fog });
  // 0.05 is still clear, and 0.6 is already deep.
  expect([0.05, 0.06, 0.6].map((fog) => fogVeil(seen(fog)).classes)).toEqual(["", " veiled", " veiled deep"]);
  expect(withLanguage("en", () => scoutStamp(madeCareer(), seen(0.66)))).toContain("country knowledge 34%");
  expect(scoutStamp(madeCareer(), seen(0.05))).toBe("");
});

test("an attribute's range holds the true value, stays on the scale and never moves", () => {
  const estimate = { ...known, half: 3 };
  for (let key = 0; key < 400; key++) {
    // Runs through the scale from 1 to 20 twenty times, each time with other keys.
    const value = 1 + (key % 20);
    const [low, high] = attributeRange({ seed: 5 }, estimate, 17, key, value);
    expect(low >= 1 && low <= value && value <= high && high <= 20).toBe(true);
    expect(attributeRange({ seed: 5 }, estimate, 17, key, value)).toEqual([low, high]);
  }
  // With half at 0 both ends are the rounded value.
  expect(attributeRange({ seed: 5 }, known, 17, 3, 11.6)).toEqual([12, 12]);
});
