/*
 * Plays league rounds without the manager's own matches and checks the counts, the goals and that
 * equal states give equal results. A career is built from the registry's clubs with a fixed seed,
 * and its weeks are run in order, with results stored as they come, because catching up a lower
 * tier depends on which rounds are already stored.
 */
import { expect, test } from "vitest";
import { secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import { SeededRandom } from "../../model/random.ts";
import { homeWorld } from "../../world_data/people/people_fixture.ts";
import type { Career } from "../career.ts";
import {
  catchUpTier,
  simulateDeepTierRounds,
  simulateSecondTierRound,
  simulateTierRound,
  simulateTopTierRound,
} from "./other_results.ts";
import { buildLeagueFixtures, buildLowerTierFixtures } from "./season_fixtures.ts";
import { getLowerLeagueTable, getTopLeagueTable } from "./tables.ts";
import { listLeagueTiers } from "./tiers.ts";

function season(): Career {
  const league = topTierClubs.map(({ id }) => id);
  const lower = secondTierClubs.map(({ id }) => id);
  const random = new SeededRandom(5);
  return {
    season: 2026,
    seed: 5,
    round: 1,
    club: league[0]!,
    world: homeWorld(5),
    status: {},
    league,
    lower,
    fixtures: buildLeagueFixtures("tur", league, random),
    lowerFixtures: buildLowerTierFixtures(lower, random),
    results: [],
    lowerResults: [],
  } as unknown as Career;
}

/** The career as everybody but the manager leaves it. */
function playWeeks(career: Career, weeks: number): Career {
  for (let week = 1; week <= weeks; week++) {
    // The top round and the last open round of the second tier are handed back unstored, so they
    // are pushed here; the deep tiers store their own.
    career.results.push(...simulateTopTierRound(career, week).results);
    career.lowerResults.push(...simulateSecondTierRound(career, week).results);
    simulateDeepTierRounds(career, week);
  }
  return career;
}

test("the others play their whole season, and a saved career goes on alike", () => {
  const career = playWeeks(season(), 34);
  // With 18 clubs a round has nine matches; the manager's own is left out, which makes 8 a week
  // and 272 in all.
  expect(career.results).toHaveLength(34 * 8);
  // Twenty clubs play 38 rounds of ten matches, none of them the manager's, whose club is in the
  // top league.
  expect(career.lowerResults).toHaveLength(380);
  expect(getLowerLeagueTable(career).every(({ p }) => p === 38)).toBe(true);
  for (const { home, away, score, goals } of [...career.results, ...career.lowerResults]) {
    expect([home, away].map((club) => goals.filter((goal) => goal.club === club).length)).toEqual(score);
    expect(goals.map(({ min }) => min)).toEqual(goals.map(({ min }) => min).sort((a, b) => a - b));
  }
  const [first, last] = [getTopLeagueTable(career)[0]!, getTopLeagueTable(career).at(-1)!];
  expect(first.pts - last.pts).toBeGreaterThan(20);

  // The JSON round trip stands for saving and loading: week 11 must come out the same as in a
  // career that was never saved.
  const saved = JSON.parse(JSON.stringify(playWeeks(season(), 10)));
  expect(simulateTopTierRound(saved, 11)).toEqual(simulateTopTierRound(playWeeks(season(), 10), 11));
});

test("of two rounds in a week only the one that is still open is played", () => {
  const career = season();
  const [, second] = listLeagueTiers(career);
  const midweek = simulateTierRound(career, second!, 5);
  // With round 5 stored by hand, round 6 is the one left open in week 5; `catchUpTier` hands it
  // back unstored, hence still 10 stored results below.
  career.lowerResults.push(...midweek.results);
  const { results } = catchUpTier(career, second!, 5);
  expect(results).toHaveLength(10);
  expect(new Set(results.map(({ round }) => round))).toEqual(new Set([6]));
  expect(career.lowerResults).toHaveLength(10);
  // With both rounds open, the first is stored on the way and the second is returned.
  expect(simulateSecondTierRound(season(), 5).results[0]!.round).toBe(6);
});
