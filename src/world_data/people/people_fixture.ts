/*
 * Supplies worlds and country files for tests without reading anything from disk. Nothing in it is
 * random apart from the seeded home world, so tests can rely on exact names, ids and strengths.
 * countryFile takes a short description of leagues and fills in the rest, with countryPlayers
 * making the squads that are not given.
 */
import { lineOfRole, squadTemplate } from "../squad_template.ts";
import type { CountryClub, CountryPlayer, WorldCountryFile } from "../world_files.ts";
import type { World } from "./records.ts";
import { generateWorld } from "./world.ts";

/** The home world as it is without any file, the same at every call. */
export const homeWorld = (seed = 7): World => generateWorld(seed, undefined, () => undefined);

const givenNames = ["Anri", "Besik", "Dato", "Gela", "Irakli", "Levan", "Nika", "Otar", "Tornike", "Zaza"];
const surnames = ["Beridze", "Gelashvili", "Lomidze", "Maisuradze", "Tsiklauri", "Kapanadze", "Shengelia"];

export function countryPlayers(level: number, nat = "GEO"): CountryPlayer[] {
  return squadTemplate.map(({ role, alsoPlays, depth }, i) => {
    // Ten given names and seven surnames run at different lengths, so a full name comes back only
    // after seventy players. The level shifts the start: at 12 the first is Anri Gelashvili, at
    // 10.5 Levan Beridze.
    const surname = surnames[(i * 3 + Math.round(level * 10)) % surnames.length]!;
    return {
      name: `${givenNames[(i + Math.round(level * 10)) % givenNames.length]} ${surname}`,
      short: surname,
      no: i + 1,
      pos: lineOfRole[role],
      roles: [role, ...alsoPlays],
      nat,
      born: 1996 + (i % 12),
      height: 180,
      ovr: level - depth,
    };
  });
}

/**
 * Without players of its own, a club gets a squad that fits its level.
 */
export interface FixtureLeague {
  tier: number;
  clubs: readonly { name: string; level: number; city?: string; players?: CountryPlayer[] }[];
}

/** A country whose clubs' ids are "geo." and their names in small letters. */
export function countryFile(leagues: readonly FixtureLeague[]): WorldCountryFile {
  const clubs: Record<string, CountryClub> = {};
  // "Dinamo B" becomes "geo.dinamo-b". Names have to differ across all leagues, since a second
  // club of the same name would replace the first.
  const idOf = (name: string): string => `geo.${name.toLowerCase().replaceAll(" ", "-")}`;
  for (const { tier, clubs: ofLeague } of leagues) {
    for (const { name, level, city, players } of ofLeague) {
      clubs[idOf(name)] = {
        name,
        short: name.slice(0, 3).toUpperCase(),
        colors: ["#aa0000", "#ffffff"],
        level,
        squad: "generated",
        ...(city && { city }),
        league: `geo${tier}`,
        founded: 1950,
        players: players ?? countryPlayers(level),
      };
    }
  }
  return {
    format: "marvane-world/1",
    id: "geo",
    name: "Gürcistan",
    en: "Georgia",
    season: "2026-27",
    version: "1",
    license: "",
    notice: "",
    sources: [],
    leagues: leagues.map(({ tier, clubs: ofLeague }) => ({
      id: `geo${tier}`,
      name: `League ${tier}`,
      tier,
      clubs: ofLeague.map(({ name }) => idOf(name)),
    })),
    clubs,
  };
}
