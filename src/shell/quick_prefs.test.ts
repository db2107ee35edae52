/*
 * Checks what a quick match remembers and which club it begins with when the storage is damaged or
 * the world isn't loaded. A map stands in for the browser's storage, so the tests can plant any
 * text and read it back through the real functions.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { topTierClubs } from "../model/club_registry.ts";
import { playableCountries } from "../world_data/playable_countries.ts";
import { chosenHomeClub, preferredHomeClub, readPrefs, writePrefs } from "./quick_prefs.ts";

/**
 * Gives null for a missing key, as the browser's storage does.
 */
const stored = new Map<string, string>();
vi.stubGlobal("localStorage", {
  getItem: (key: string) => stored.get(key) ?? null,
  setItem: (key: string, text: string) => stored.set(key, text),
});
const key = "marvane.prefs.v1";
/**
 * Not a built-in club, so without the world's files only its stored record can bring it back.
 */
const abroad = { id: "esp.x", name: "X", short: "X", city: "Y", colors: ["#112233", "#445566"], level: 12 };

beforeEach(() => stored.clear());

test("whatever is stored, there is a club to begin with", () => {
  // The texts go from broken JSON and wrong types to records with one fault each: a colour that
  // isn't one, a level stored as text, an id that differs from the chosen club's.
  const damaged = [
    ..."null 7 [] {} { true".split(" "),
    '"text"',
    '{"home":{}}',
    '{"home":"nobody"}',
    JSON.stringify({ home: "esp.x", homeClub: { ...abroad, colors: ["red;}", "#445566"] } }),
    JSON.stringify({ home: "esp.x", homeClub: { ...abroad, level: "12" } }),
    JSON.stringify({ home: "other", homeClub: abroad }),
  ];
  for (const text of damaged) {
    stored.set(key, text);
    expect(chosenHomeClub(), text).toBeUndefined();
    expect(topTierClubs, text).toContain(preferredHomeClub());
  }
});

test("the user's club comes back before the world is loaded, and other settings stay", () => {
  stored.set(key, '{"later":1}');
  // Spreading what was read first is what carries the unknown setting `later` through the write.
  writePrefs({ ...readPrefs(), home: abroad.id, homeClub: abroad as never });
  expect(preferredHomeClub()).toEqual(abroad);
  expect(readPrefs()["later"]).toBe(1);
});

test("Turkey can be played without the world's files", () => {
  const [turkey, ...others] = playableCountries();
  // No index is loaded here, so Turkey stands alone.
  expect(others).toEqual([]);
  expect(turkey!.leagues.map(({ clubs }) => clubs.length)).toEqual([18, 20]);
});
