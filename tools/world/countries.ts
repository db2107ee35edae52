/*
 * Turns the rows of countries.tsv into one plan per country, a row being one league, and builds
 * apart from the table the head of the country whose clubs are built in. The cell "league" carries
 * country code, tier and region letter together, so a league's name, tier and group all come from
 * it. Rows of one country are gathered in a map, whose insertion order becomes the order of the
 * result. A row whose league cell makes no sense goes to the complain callback and is left out, so
 * reading goes on to the end of the table.
 */
import { competitionNamesTurkish } from "../../src/i18n/competitions.ts";
import { englishNamesByCountryCode, turkishNamesByCountryCode } from "../../src/i18n/country_tables.ts";
import { type Complain, readTable } from "./tables.ts";

export interface LeaguePlan {
  id: string;
  /** in Turkish; the other languages are made from it */
  name: string;
  tier: number;
  group?: string;
  clubs: number;
  bestLevel: number;
  meanLevel: number;
  weakestLevel: number;
}

export interface CountryPlan {
  id: string;
  name: string;
  en: string;
  conf?: string;
  calendar?: string;
  leagues: LeaguePlan[];
}

/** By the letter behind a regional league's tier. */
const regions: Readonly<Record<string, { group: string; turkish: string }>> = {
  n: { group: "North", turkish: "Kuzey" },
  s: { group: "South", turkish: "Güney" },
  f: { group: "FBiH", turkish: "Federasyon" },
  r: { group: "RS", turkish: "Sırp Cumhuriyeti" },
};

/** The 61 countries in the order in which the game lists them. */
export function readCountries(complain: Complain): CountryPlan[] {
  const countries = new Map<string, CountryPlan>();
  const columns = ["league", "clubs", "level_top", "level_mean", "level_low", "conf", "calendar"] as const;
  for (const { place, cells } of readTable("countries.tsv", columns, complain)) {
    // "ita3n" gives id "ita", digit "3" and letter "n"; "ita1" gives an empty letter. A cell that
    // doesn't match leaves id empty, and the check on the name below then refuses it.
    const [, id = "", digit, letter = ""] = /^([a-z]{3})([1-6])([a-z]?)$/.exec(cells.league) ?? [];
    const name = turkishNamesByCountryCode[id.toUpperCase()];
    const region = regions[letter];
    // A missing region is wrong only where a letter was given: "ita3x" is refused, "ita3" is not.
    if (!name || (letter && !region)) {
      complain(place, `"${cells.league}" is no country code, tier and letter of a region`);
      continue;
    }
    let country = countries.get(id);
    if (!country) {
      // Made at the country's first row, which alone sets conf and calendar; what later rows say
      // in those two columns is not looked at.
      country = { id, name, en: englishNamesByCountryCode[id.toUpperCase()]!, leagues: [] };
      if (cells.conf) country.conf = cells.conf;
      if (cells.calendar) country.calendar = cells.calendar;
      countries.set(id, country);
    }
    const tier = Number(digit);
    // A first tier goes without its number, as in "Andorra Ligi"; tier 3 with the letter n ends in
    // "3. Ligi (Kuzey)".
    const league: LeaguePlan = {
      id: cells.league,
      name: `${name} ${tier > 1 ? `${tier}. ` : ""}Ligi${region ? ` (${region.turkish})` : ""}`,
      tier,
      clubs: Number(cells.clubs),
      bestLevel: Number(cells.level_top),
      meanLevel: Number(cells.level_mean),
      weakestLevel: Number(cells.level_low),
    };
    if (region) league.group = region.group;
    country.leagues.push(league);
  }
  return [...countries.values()];
}

/** What a country's file says of it; its clubs' levels stand with them. */
export interface CountryHead extends Omit<CountryPlan, "leagues"> {
  /**
   * Sizes and planned levels are dropped, so a head can be written by hand for a country without
   * rows, while a full CountryPlan still passes as one.
   */
  leagues: Pick<LeaguePlan, "id" | "name" | "tier" | "group">[];
}

/** Turkey, whose clubs are built in. */
export const homeCountryHead: CountryHead = {
  id: "tur",
  name: turkishNamesByCountryCode["TUR"]!,
  en: englishNamesByCountryCode["TUR"]!,
  leagues: (["tur1", "tur2", "tur3", "tur4", "tur5"] as const).map((id, i) => ({
    id,
    name: competitionNamesTurkish[id],
    tier: i + 1,
  })),
};
