/*
 * Turns the country a manager is leaving into data that can run without him: its clubs converted
 * for the simulation, its leagues exported as foreign ones, and a map from old player ids to new.
 * Packing also changes the career, which gets missing squads and the next number to convert from.
 */
import type { WorldSwap } from "../../club/manager/records.ts";
import { baseClubLevel, findClub } from "../../model/club_registry.ts";
import type { PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { exportHomeLeaguesAsForeign, listClubsOutside } from "../../world_data/in_career/home_as_foreign.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { simClubsFromWorld } from "../../world_data/living_world/conversion.ts";
import { generateClubSquad } from "../../world_data/people/squads.ts";
import type { AbroadCountry } from "../../world_data/records.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { listPlayableCountries } from "../followed_countries.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";

/** The country that a manager leaves, ready to live on without him. */
export interface CountryLeft {
  swap: WorldSwap;
  leagues: AbroadCountry;
  /** of its players there, by their old ones */
  ids: ReadonlyMap<PlayerId, PlayerId>;
}

export function packCountry(career: Career): CountryLeft {
  const { world, season } = career;
  // Both fields are filled only when empty, so a second move keeps the first home country.
  career.home0 ??= getCareerCountry(career);
  career.playable ??= listPlayableCountries(career);
  // Has to run before the conversion, which takes its clubs from the keys of world.clubs.
  bringUpOutsiders(career);
  const { clubs, free, ids, converted } = simClubsFromWorld(
    world,
    Object.keys(world.clubs),
    season,
    currentForeignSim(career)!,
    career.swapNext ?? 0,
    (club) => baseClubLevel(club) ?? findClub(club)?.level ?? 9,
  );
  // Saved so that the next departure goes on from this number instead of starting at 0 again.
  career.swapNext = converted;
  const { people, coaches } = world;
  const swap: WorldSwap = {
    season,
    out: [],
    country: getCareerCountry(career),
    people,
    clubs,
    free,
    coaches,
  };
  return { swap, leagues: exportHomeLeaguesAsForeign(career, ids), ids };
}

/** Clubs that neither the career nor the living world has ever had play on as well. */
function bringUpOutsiders(career: Career): void {
  const { world, season } = career;
  const { clubs } = currentForeignSim(career)!;
  // Seeded from the season, so the same career state gives the same squads. All the clubs draw
  // from this one generator, so their order matters.
  const random = new SeededRandom((getSeasonSeed(career) ^ 0x1f83d9ab) >>> 0);
  for (const club of listClubsOutside(career)) {
    if (!clubs.has(club)) world.clubs[club] ??= generateClubSquad(world, club, season, random);
  }
}
