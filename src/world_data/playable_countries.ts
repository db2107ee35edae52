import { competitionName } from "../i18n/competitions.ts";
import { type BuiltInClub, findClub, secondTierClubs, topTierClubs } from "../model/club_registry.ts";
import type { WorldCountry } from "./world_files.ts";
import { getWorldIndex, homeCountry } from "./world_store.ts";

// Turkey is built in, the others come with the world's index.

export interface PlayableCountry extends Pick<WorldCountry, "id" | "name" | "en"> {
  leagues: readonly PlayableLeague[];
}

export interface PlayableLeague {
  id: string;
  name: string;
  tier: number;
  clubs: readonly { id: string }[];
}

/** Turkey's among the countries of the index, which come by the strength of their football. */
const homePlace = 8;

export function playableCountries(): PlayableCountry[] {
  const countries = getWorldIndex()?.countries.filter(({ leagues }) => leagues.length > 0) ?? [];
  return [...countries.slice(0, homePlace), turkey(), ...countries.slice(homePlace)];
}

export const turkey = (): PlayableCountry => ({
  id: homeCountry,
  name: "Türkiye",
  en: "Türkiye",
  leagues: [
    { id: "tur1", name: competitionName("tur1"), tier: 1, clubs: topTierClubs },
    { id: "tur2", name: competitionName("tur2"), tier: 2, clubs: secondTierClubs },
  ],
});

export function leagueClubs(league: PlayableLeague | undefined): BuiltInClub[] {
  return (league?.clubs ?? []).flatMap(({ id }) => findClub(id) ?? []);
}
