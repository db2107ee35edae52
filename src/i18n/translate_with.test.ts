/*
 * Checks filled sentences in Turkish, English, Korean and Polish; withLanguage sets the language
 * around each call, and slots and articles take their form from it.
 */
import { expect, test } from "vitest";
import { withLanguage } from "./language.ts";
import { fillSlots, translateWith } from "./translate_with.ts";

test("slots take names, case endings, ordinals and plurals", () => {
  const say = (n: number) =>
    translateWith("{club:dat} {n} gol; {place:th}", "{n} {n:goal|goals} against {club}, {place:th}", {
      club: "Florya SK",
      n,
      place: 2,
    });
  // "SK" is spoken by its letters, "seka", which ends in a vowel: hence "ya".
  expect(withLanguage("tr", () => say(1))).toBe("Florya SK'ya 1 gol; 2.");
  expect(withLanguage("en", () => say(1))).toBe("1 goal against Florya SK, 2nd");
  expect(withLanguage("en", () => say(3))).toBe("3 goals against Florya SK, 2nd");
  expect(withLanguage("ko", () => fillSlots("{a}이(가) {b}이(가)", { a: "리그", b: "우승" }))).toBe(
    "리그가 우승이",
  );
  const champions = (league: string) =>
    withLanguage("en", () => fillSlots("champions of the {league}", { league }));
  expect(champions("England League")).toBe("champions of the England League");
  // The final digit drops "the" while the slot is still unfilled.
  expect(champions("England League 5")).toBe("champions of England League 5");
  const polish = (n: number) => withLanguage("pl", () => fillSlots("{n} {n:gol|gole|goli}", { n }));
  // 3 and 22 count as "few" and take the second form, 5 the last.
  expect([1, 3, 5, 22].map(polish)).toEqual(["1 gol", "3 gole", "5 goli", "22 gole"]);
});
