/*
 * Asks the rivalry functions about the same pairs of clubs before and after a made-up country is
 * registered. Registration changes sets that the whole module shares and cannot be undone, so the
 * order of the steps matters.
 */
import { expect, test } from "vitest";
import { areTownRivals, isDerby, registerCountryDerbies } from "./derbies.ts";
import type { CountryClub, WorldCountryFile } from "./world_files.ts";

test("big clubs and neighbours are rivals once their country is known", () => {
  const club = (name: string, city: string, level: number, league = "xyz1") =>
    ({ name, city, level, league }) as CountryClub;
  const clubs = {
    "xyz.a": club("Alpha", "Port", 15),
    "xyz.b": club("Beta", "Hill", 14),
    "xyz.c": club("Gamma", "Hill", 13),
    "xyz.d": club("Delta", "Port", 9, "xyz2"),
    "xyz.e": club("Alpha B", "Port", 8, "xyz2"),
  };
  const leagues = [
    { id: "xyz1", tier: 1 },
    { id: "xyz2", tier: 2 },
  ];
  const rivals = () =>
    [
      ["galatasaray", "fenerbahce"],
      ["galatasaray", "galatasaray"],
      ["galatasaray", "xyz.a"],
      ["xyz.a", "xyz.b"],
      ["xyz.a", "xyz.d"],
      ["xyz.a", "xyz.e"],
      ["xyz.b", "xyz.d"],
    ].map(([one, other]) => isDerby(one!, other!));
  expect(rivals()).toEqual([true, false, false, false, false, false, false]);
  registerCountryDerbies({ id: "xyz", name: "Xyz", leagues, clubs } as unknown as WorldCountryFile);
  // Alpha and Beta are now both big clubs, and Alpha and Delta share Port. Alpha B plays there too
  // but is left out as a reserve side; Beta and Delta share no town, and Delta is not in the top
  // tier.
  expect(rivals()).toEqual([true, false, false, true, true, false, false]);
  const ofOneTown = [
    ["galatasaray", "besiktas"],
    ["galatasaray", "trabzonspor"],
    ["xyz.a", "xyz.b"],
    ["xyz.b", "xyz.c"],
  ].map(([one, other]) => areTownRivals(one!, other!));
  // Galatasaray and Trabzonspor are rivals as big clubs only, which does not count here.
  expect(ofOneTown).toEqual([true, false, false, true]);
});
