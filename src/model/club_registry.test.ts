/*
 * Checks the built-in clubs and the registry that world clubs, renames and a career's levels all
 * act on. The registry is shared by the tests, so what one of them registers is still there for
 * the next. Renames are undone after each test, while the levels are cleared by the one test that
 * sets them.
 */
import { afterEach, expect, test } from "vitest";
import {
  applyClubRenames,
  applyLevelOverrides,
  type BuiltInClub,
  baseClubLevel,
  builtInClubName,
  builtInClubs,
  clubLevelDelta,
  clubNameLanguage,
  findClub,
  lowerTierClubs,
  registerClubs,
  secondTierClubs,
  topTierClubs,
} from "./club_registry.ts";

// Called without a map, it takes back the renames, which would otherwise leak into later tests.
afterEach(() => applyClubRenames());

const worldClub = (id: string, name: string): BuiltInClub => ({
  id,
  name,
  short: "XYZ",
  city: "Tirana",
  colors: ["#112233", "#ffffff"],
  level: 9,
});

test("the pyramid is whole and its clubs can be told apart", () => {
  // The sizes add up to the 95 unique clubs expected below. The slices rely on lowerTierClubs
  // being ordered by tier: 32, then 23, then 2. Clubs of the two top tiers carry no tier number.
  const tiers = [
    { clubs: topTierClubs, size: 18, tier: undefined, weakest: 11.4, strongest: 13.6 },
    { clubs: secondTierClubs, size: 20, tier: undefined, weakest: 10.4, strongest: 11.3 },
    { clubs: lowerTierClubs.slice(0, 32), size: 32, tier: 3, weakest: 9, strongest: 9.6 },
    { clubs: lowerTierClubs.slice(32, 55), size: 23, tier: 4, weakest: 8.4, strongest: 8.9 },
    { clubs: lowerTierClubs.slice(55), size: 2, tier: 5, weakest: 8.2, strongest: 8.3 },
  ];
  for (const { clubs, size, tier, weakest, strongest } of tiers) {
    expect(clubs).toHaveLength(size);
    for (const club of clubs) {
      expect(club.tier, club.id).toBe(tier);
      expect(club.level, club.id).toBeGreaterThanOrEqual(weakest);
      expect(club.level, club.id).toBeLessThanOrEqual(strongest);
      expect(club.short, club.id).toMatch(/^[A-ZÇĞİÖŞÜ]{3}$/);
      // The stadium names in club_profile.ts are made by cutting off these same endings, so a new
      // kind of ending has to be added there too.
      expect(club.name, club.id).toMatch(/(spor| FK| SK| Gücü| İY| Gençlik)$/);
      for (const colour of club.colors) expect(colour, club.id).toMatch(/^#[0-9a-f]{6}$/);
    }
  }
  for (const field of ["id", "name", "short"] as const) {
    expect(new Set(builtInClubs.map((club) => club[field])).size, field).toBe(95);
  }
});

test("world clubs join the registry but never take a built-in club's place", () => {
  registerClubs([worldClub("besiktas", "Impostor"), worldClub("alb.dinamo-city", "First")]);
  // With false as the second argument a club that is already registered stays as it is; the call
  // without it further down replaces him.
  registerClubs([worldClub("alb.dinamo-city", "Second")], false);
  expect(findClub("besiktas")?.name).toBe("Dolmabahçe SK");
  expect(findClub("alb.dinamo-city")?.name).toBe("First");
  registerClubs([worldClub("alb.dinamo-city", "Third")]);
  expect(findClub("alb.dinamo-city")?.name).toBe("Third");
  expect([findClub(""), findClub(undefined), findClub("nobody"), findClub("constructor")]).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
});

test("a rename map states all renames, and the stadium keeps the club's own name", () => {
  // Held from before the renames on purpose: the new name has to show on this same object.
  const club = findClub("besiktas")!;
  applyClubRenames({ besiktas: { name: "Kara Kartal", short: "" }, "alb.besa": { name: "Nobody" } });
  expect([club.name, club.short, builtInClubName("besiktas")]).toEqual([
    "Kara Kartal",
    "DOL",
    "Dolmabahçe SK",
  ]);
  // The new map does not mention besiktas, so its earlier rename has to be gone.
  applyClubRenames({ goztepe: { short: "GOZ" } });
  expect([club.name, findClub("goztepe")!.short]).toEqual(["Dolmabahçe SK", "GOZ"]);
  expect(builtInClubName("nobody")).toBe("nobody");
});

test("a club's id tells the language of its name", () => {
  // The part before the dot decides; an id without one belongs to a built-in club and counts as
  // Turkish.
  expect(["besiktas", "tur.somebody", "aze.qarabag", "ger.stuttgart"].map(clubNameLanguage)).toEqual([
    "tr",
    "tr",
    "az",
    "en",
  ]);
});

test("a career's levels outlast the files that are loaded after it, and go with it", () => {
  registerClubs([worldClub("alb.besa", "Besa")]);
  // The first map holds present levels, the second the base they are compared with. One of the
  // clubs is not registered yet, so its level has to wait for it.
  applyLevelOverrides({ "alb.besa": 10.5, "alb.later": 8, besiktas: 13.4 }, { besiktas: 12.8 });
  registerClubs([worldClub("alb.besa", "Besa"), worldClub("alb.later", "Later")]);
  const clubs = ["alb.besa", "alb.later", "besiktas", "goztepe", "nobody"];
  expect(clubs.map((id) => findClub(id)?.level)).toEqual([10.5, 8, 13.4, 11.9, undefined]);
  expect(clubs.map(baseClubLevel)).toEqual([9, 9, 12.8, 11.9, undefined]);
  // Present level less base, 10.5 - 9 for the first. Plain subtraction of 12.8 from 13.4 misses
  // 0.6 by a rounding error, so the exact match needs a rounded result.
  expect(clubs.map(clubLevelDelta)).toEqual([1.5, -1, 0.6, 0, 0]);
  applyLevelOverrides();
  // Besiktas returns to its own 12.9, not to the 12.8 that the career gave as its base.
  expect(clubs.map((id) => findClub(id)?.level)).toEqual([9, 9, 12.9, 11.9, undefined]);
});
