/*
 * Describes clubs and reads them from one tab-separated table per country, while homeClubs derives
 * the same kind of record from the clubs built into the game. Reading converts cells and complains
 * only about the form of the level; whether the values make sense is left to the rules in
 * club_rules.ts.
 */
import { existsSync } from "node:fs";
import { join } from "node:path";
import { builtInClubs, topTierClubs } from "../../src/model/club_registry.ts";
import { type Complain, readTable, sourceFolder } from "./tables.ts";

/** A club as the tables, and later the built files, describe it. */
export interface Club {
  /**
   * Starts with the country's three letters and a full stop; complaints find the country's table
   * by those letters.
   */
  id: string;
  league: string;
  name: string;
  short: string;
  city?: string;
  colors: [string, string];
  level: number;
  stadium: string;
  capacity: number;
  founded: number;
  /**
   * Zero and above is north, below zero is south; only England's clubs have it.
   */
  geo?: number;
}

/** What is known of a built-in club, too. */
export type PlannedClub = Omit<Club, "stadium" | "capacity" | "founded"> & Partial<Club>;

export interface TableClub extends Club {
  /** file and line */
  place: string;
}

const columns = [
  "league",
  "id",
  "name",
  "short",
  "city",
  "color1",
  "color2",
  "level",
  "stadium",
  "capacity",
  "founded",
] as const;
const columnsWithGeo = [...columns, "geo"] as const;

/** England alone divides a tier by the map. */
export const hasGeo = (country: string): boolean => country === "eng";

export const hasClubTable = (country: string): boolean => existsSync(join(sourceFolder, clubTable(country)));

/**
 * Relative to sourceFolder; complaints put "world/" in front of it.
 */
export const clubTable = (country: string): string => `clubs/${country}.tsv`;

export function readClubs(country: string, complain: Complain): TableClub[] {
  const table = hasGeo(country) ? columnsWithGeo : columns;
  return readTable<(typeof columnsWithGeo)[number]>(clubTable(country), table, complain).map(
    ({ place, cells }) => {
      // "12" is refused where "12.0" passes. The club is still made after a complaint, so the
      // later checks see it too.
      if (!/^\d+\.\d$/.test(cells.level)) complain(place, `the level "${cells.level}" needs one decimal`);
      const club: TableClub = {
        place,
        id: cells.id,
        league: cells.league,
        name: cells.name,
        short: cells.short,
        colors: [cells.color1, cells.color2],
        level: Number(cells.level),
        stadium: cells.stadium,
        capacity: Number(cells.capacity),
        founded: Number(cells.founded),
      };
      // An empty cell leaves the field out. For geo this matters, as Number("") is 0 and would
      // pass for a real place in the north.
      if (cells.city) club.city = cells.city;
      if (cells.geo) club.geo = Number(cells.geo);
      return club;
    },
  );
}

/** The clubs that the game knows without any file. */
export const homeClubs = (): PlannedClub[] =>
  builtInClubs.map((club) => ({
    ...club,
    league: `tur${club.tier ?? (topTierClubs.includes(club) ? 1 : 2)}`,
  }));
