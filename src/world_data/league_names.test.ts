/*
 * Checks that a generated league name is rebuilt in the language now in use, while a name that
 * doesn't fit the Turkish pattern is left alone. The name is stored under German and read under
 * French.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { dualText, resolveDualText } from "../i18n/markers.ts";
import { leagueNameToday, localiseLeagueNames } from "./league_names.ts";

beforeEach(() => {
  vi.stubGlobal("document", {});
});
afterEach(() => {
  vi.unstubAllGlobals();
});

test("a league's stored name follows a change of language; one from a pack stays", () => {
  const today = (stored: string) =>
    withLanguage("fr", () => resolveDualText(leagueNameToday(stored, "bra"), "fr"));
  const league = { name: "Brezilya 2. Ligi" };
  withLanguage("de", () => localiseLeagueNames([league], { id: "bra", name: "Brezilya" }));
  expect(resolveDualText(league.name, "de")).toBe("2. Liga Brasilien");
  expect(today(league.name)).toBe("Division 2 (Brésil)");
  expect(today("Série Azul")).toBe("Série Azul");
  // "Mavi Lig" doesn't begin with "Brezilya ", so the marker comes back untouched.
  expect(today(withLanguage("de", () => dualText("Mavi Lig", "Blue League")))).toBe("Blue League");
});
