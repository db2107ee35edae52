/*
 * Builds one small country with cases that are easy to get wrong: an odd top tier, a strong
 * reserve team, a squad with players cut off and a tier too short to keep. The first test looks
 * only at how the leagues are split. The second builds the whole world, which also registers the
 * country for the page, and at the end takes that registration back.
 */
import { expect, test } from "vitest";
import { isBigClub, isDerby } from "../derbies.ts";
import { clubFinanceProfile } from "./club_finances.ts";
import { buildNationWorld, registerNation, splitTopLeagues } from "./nation.ts";
import { countryFile, countryPlayers } from "./people_fixture.ts";

/**
 * Each club is 0.1 weaker than the one before, so Guria at 8 goes ahead of Samtredia at 7.9.
 */
const clubs = (names: string, level: number) =>
  names.split(" ").map((name, i) => ({ name, level: level - i / 10 }));

const file = countryFile([
  {
    tier: 1,
    clubs: [
      { name: "Dinamo", level: 12, city: "Tbilisi" },
      { name: "Lokomotivi", level: 11, city: "Tbilisi" },
      { name: "Torpedo", level: 10.5, city: "Gürcistan", players: countryPlayers(10).slice(3) },
    ],
  },
  { tier: 2, clubs: [{ name: "Dinamo B", level: 11.5, city: "Tbilisi" }, ...clubs("Guria Samtredia", 8)] },
  { tier: 3, clubs: clubs("Kolkheti Aragvi Shturmi", 6) },
  { tier: 4, clubs: clubs("Spaeri Merani Odishi Zestafoni", 5) },
]);

test("an odd top league takes the best first team from below, and leagues of three are left out", () => {
  // Dinamo B has the higher level, 11.5 against 8, but a reserve team may not go up, so Guria
  // makes the top league even.
  expect(splitTopLeagues(file)).toEqual({
    league: ["geo.dinamo", "geo.lokomotivi", "geo.torpedo", "geo.guria"],
    lower: ["geo.dinamo-b", "geo.samtredia"],
    deep: [{ id: "geo4", tier: 4, clubs: ["geo.spaeri", "geo.merani", "geo.odishi", "geo.zestafoni"] }],
  });
});

test("a country's file becomes the world of a career, with its means and its rivals", () => {
  const world = buildNationWorld(3, file);
  const nation = world.nation!;
  expect(nation).toMatchObject({
    nat: "GEO",
    leagueIds: ["geo1", "geo2"],
    deepNames: { geo4: "League 4" },
    reserves: ["geo.dinamo-b"],
    derbies: [["geo.dinamo", "geo.lokomotivi"]],
  });
  expect(Object.keys(world.clubs)).toEqual(nation.clubs.map(({ id }) => id));
  // Ids follow the order of nation.clubs: Guria has moved up to fourth place, so Dinamo B is the
  // fifth club.
  expect(world.clubs["geo.dinamo-b"]!.players[0]).toMatchObject({ id: 500, nat: "GEO" });
  // a squad without a goalkeeper cannot play
  expect(world.clubs["geo.torpedo"]!.players.filter(({ pos }) => pos === "GK")).toHaveLength(3);
  expect(world.free.every(({ nat }) => nat === "GEO")).toBe(true);
  // A career has to survive being written as JSON.
  expect(JSON.parse(JSON.stringify(world))).toEqual(world);

  expect(isDerby("geo.dinamo", "geo.lokomotivi")).toBe(true);
  expect(isBigClub("geo.dinamo")).toBe(true);
  expect(clubFinanceProfile("geo.dinamo")).toBe(nation.fin["geo.dinamo"]);
  // Also keeps this country's finances from staying registered after the test.
  registerNation();
  expect(clubFinanceProfile("geo.dinamo")).not.toBe(nation.fin["geo.dinamo"]);
});
