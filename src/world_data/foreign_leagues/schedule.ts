/*
 * Works out how many rounds a league abroad has and which fixtures fall in each, either as a round
 * robin or in two phases for a top league that splits. Fixtures are drawn from the seed, grouped
 * by round and kept per league object until the seed, the clubs or the split differ.
 */
import { leagueRoundCount, multiLegRoundRobin, roundRobinLegs } from "../../competitions/leagues/fixtures.ts";
import {
  type SplitFormat,
  splitFirstPhaseFixtures,
  splitLeagueFormat,
  splitRoundCount,
  splitSecondPhaseFixtures,
} from "../../competitions/leagues/split.ts";
import type { Fixture } from "../../competitions/records.ts";
import type { AbroadLeague } from "../records.ts";
import { randomForPurpose } from "./seeds.ts";

/** Of a top league that parts into two groups. */
export function abroadSplitFormat({ id, tier, clubs }: AbroadLeague): SplitFormat | undefined {
  // Trailing digits are cut off for the lookup: "xyz1" asks for "xyz".
  return tier === 1 ? splitLeagueFormat(id.replace(/\d+$/, ""), clubs.length) : undefined;
}

export function foreignLeagueRoundCount(league: AbroadLeague): number {
  const { length } = league.clubs;
  if (length < 2) return 0;
  const format = abroadSplitFormat(league);
  return format ? splitRoundCount(format, length) : leagueRoundCount(length);
}

interface Schedule {
  seed: number;
  clubs: AbroadLeague["clubs"];
  split: AbroadLeague["split"];
  rounds: Fixture[][];
}

const schedules = new WeakMap<AbroadLeague, Schedule>();

/** The fixtures of each round. Worked out again only when what they follow from has changed. */
export function abroadSchedule(league: AbroadLeague, seed: number): readonly (readonly Fixture[])[] {
  const { clubs, split } = league;
  const known = schedules.get(league);
  // Clubs and split are compared by reference. A new season brings a new club array and so a new
  // draw; changing the array in place would go unnoticed.
  if (known?.seed === seed && known.clubs === clubs && known.split === split) return known.rounds;
  const rounds: Fixture[][] = Array.from({ length: foreignLeagueRoundCount(league) }, () => []);
  for (const fixture of drawFixtures(league, seed)) rounds[fixture.round - 1]!.push(fixture);
  schedules.set(league, { seed, clubs, split, rounds });
  return rounds;
}

function drawFixtures(league: AbroadLeague, seed: number): Fixture[] {
  const { id, clubs, split } = league;
  const format = abroadSplitFormat(league);
  const random = randomForPurpose(seed, `fikstur:${id}`);
  if (!format) return multiLegRoundRobin(clubs, random, roundRobinLegs(clubs.length));
  const first = splitFirstPhaseFixtures(format, clubs, random);
  if (!split) return first;
  // The second phase has its own stream, and the first is redrawn from the same seed text, so
  // rounds already played keep their fixtures.
  const afterwards = randomForPurpose(seed, `bolunme:${id}`);
  return [...first, ...splitSecondPhaseFixtures(format, split, clubs, afterwards)];
}
