import { multiLegRoundRobin, roundRobinLegs } from "../../competitions/leagues/fixtures.ts";
import {
  splitFirstPhaseFixtures,
  splitFirstPhaseRounds,
  splitLeagueFormat,
  splitPoint,
  splitSecondPhaseFixtures,
} from "../../competitions/leagues/split.ts";
import type { Fixture } from "../../competitions/records.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, CountryId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { getCareerCountry } from "./league_format.ts";
import { getTopLeagueTable } from "./tables.ts";

/** Of a top tier; one that parts later gets the games before it. */
export function buildLeagueFixtures(
  country: CountryId,
  clubs: readonly ClubId[],
  random: SeededRandom,
): Fixture[] {
  const format = splitLeagueFormat(country, clubs.length);
  return format ? splitFirstPhaseFixtures(format, clubs, random) : buildLowerTierFixtures(clubs, random);
}

export function buildLowerTierFixtures(clubs: readonly ClubId[], random: SeededRandom): Fixture[] {
  return multiLegRoundRobin(clubs, random, roundRobinLegs(clubs.length));
}

/** Parts the top league once its first phase is played; the games that follow join the season's. True when it did. */
export function createLeagueSplit(career: Career, playedWeek: Week): boolean {
  const { league } = career;
  const format = splitLeagueFormat(getCareerCountry(career), league.length);
  if (!format || career.split || playedWeek !== splitFirstPhaseRounds(format, league.length)) return false;
  career.split = splitPoint(format, getTopLeagueTable(career));
  const random = new SeededRandom((getSeasonSeed(career) ^ hashString("bolunme")) >>> 0);
  career.fixtures.push(...splitSecondPhaseFixtures(format, career.split, league, random));
  return true;
}
