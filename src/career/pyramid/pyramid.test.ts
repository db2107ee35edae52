/*
 * Tests fixtures, round days, tables, moves between leagues and board targets on careers put
 * together in memory. The builder makes invented clubs and draws their fixtures from a fixed seed,
 * so each run sees the same season. Results are then pushed into the lists of the league that the
 * manager's club plays in, and the tests read tables, dates and targets back from the same career.
 * That career is changed in place, so the order of steps inside a test matters: the club is chosen
 * before rounds are played, and whatever is to be compared later is read before the change.
 */
import { expect, test } from "vitest";
import { countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import { formatDay } from "../../competitions/calendar/day_texts.ts";
import { isChristmasDay } from "../../competitions/calendar/days.ts";
import { cupRoundDays } from "../../competitions/calendar/season_days.ts";
import type { MatchResult, Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { StartLeague } from "../../world_data/people/records.ts";
import type { Career } from "../career.ts";
import { getNextEventDay } from "../next_game.ts";
import { getMyRoundDay, getRoundDay } from "./dates.ts";
import { getRecentLeagueForm } from "./form.ts";
import { planLowerTierRounds } from "./lower_plan.ts";
import { listNextSeasonLowerClubs } from "./movement.ts";
import { buildNextPyramid } from "./next_pyramid.ts";
import { buildLeagueFixtures, buildLowerTierFixtures, createLeagueSplit } from "./season_fixtures.ts";
import { computeTableFormAndMoves, getLeaguePosition, getMyLeagueTable } from "./tables.ts";
import {
  computeClubSeasonTarget,
  seasonTargetFor,
  targetForAmbition,
  targetInReach,
  targetVerdict,
} from "./targets.ts";
import { findNextLeagueFixture, getNextRoundNumber, isMidweekRound } from "./tier_weeks.ts";
import { getMyLeagueGroup, listLeagueTiers, listPyramidClubs } from "./tiers.ts";

/**
 * Numbers are padded to two digits so that sorting the ids as text keeps their order: 02 comes
 * before 10.
 */
const clubs = (name: string, count: number): ClubId[] =>
  Array.from({ length: count }, (_, i) => `${name}${String(i + 1).padStart(2, "0")}`);

/** The leagues of a career in a country, with invented clubs and no people. */
function leagues(
  country: string,
  [top, second]: readonly [number, number],
  deep: StartLeague[] = [],
  geo: Record<ClubId, number> = {},
  season = 2026,
): Career {
  // One generator serves all leagues in turn: the top one, the second, then the deep ones. Drawing
  // in another order would give other fixtures.
  const random = new SeededRandom(7);
  const league = clubs(`${country}.top`, top);
  const lower = clubs(`${country}.second`, second);
  // Only the fields that these tests need are filled, hence the cast. Turkey gets a world without
  // a nation, which the target code takes as the sign to use its Turkish defaults; other countries
  // get one that carries `geo`.
  const career = {
    season,
    seed: 7,
    round: 1,
    club: league[0]!,
    league,
    lower,
    world: country === "tur" ? {} : { nation: { id: country, geo, reserves: [], leagueIds: ["a", "b"] } },
    fixtures: buildLeagueFixtures(country, league, random),
    results: [],
    lowerFixtures: buildLowerTierFixtures(lower, random),
    lowerResults: [],
    ...(deep.length && {
      deep: deep.map((group) => ({
        ...group,
        fixtures: buildLowerTierFixtures(group.clubs, random),
        results: [],
      })),
    }),
  } as unknown as Career;
  // Planned last, because the planner is handed the career with its fixtures already in it. The
  // field stays absent when there is no plan.
  const lowerPlan = planLowerTierRounds(career);
  if (lowerPlan) career.lowerPlan = lowerPlan;
  return career;
}

/**
 * Seven leagues with 164 clubs: 20 at the top and six groups of 24, the last two of which share
 * tier 6.
 */
const england = (): Career =>
  leagues(
    "eng",
    [20, 24],
    [
      ...[3, 4, 5].map((tier) => ({ id: `eng${tier}`, tier, clubs: clubs(`eng.t${tier}x`, 24) })),
      { id: "eng6n", tier: 6, group: "North", clubs: clubs("eng.n", 24) },
      { id: "eng6s", tier: 6, group: "South", clubs: clubs("eng.s", 24) },
    ],
  );

/** Every game of a round ends alike. */
function play(career: Career, round: number, score: Score = [1, 0]): void {
  // These are the career's own lists, so `career.club` decides which league plays. A second call
  // for the same round would add its games twice.
  const { fixtures, results } = getMyLeagueGroup(career);
  const games = fixtures.filter((game) => game.round === round);
  results.push(...games.map((game): MatchResult => ({ ...game, score, goals: [] })));
}

test("every league plays each of its rounds once, in order, within the top league's weeks", () => {
  for (const career of [
    england(),
    leagues("tur", [18, 20]),
    leagues("swe", [16, 16]),
    leagues("sco", [12, 10]),
  ]) {
    // The top league is left out: it plays one round a week and needs no week plan.
    for (const { id, at, fixtures } of listLeagueTiers(career).slice(1)) {
      const rounds = Math.max(...fixtures.map(({ round }) => round));
      // Comparing the flattened plan with 1, 2, 3 and so on catches a round that is left out,
      // repeated or out of order, all at once. The league's id is passed along to tell which one
      // failed.
      expect(at!.flat(), id).toEqual(Array.from({ length: rounds }, (_, i) => i + 1));
      expect(Math.max(...at!.map((week) => week.length)), id).toBeLessThanOrEqual(2);
    }
  }
});

// The second tier's 20 clubs need more rounds than the top league of 18 has weeks, so some weeks
// hold two. Here week 5 holds rounds 5 and 6: the first is played in midweek, the second on the
// day of the top league's round 5.
test("a week with two rounds of the second tier offers the midweek game first", () => {
  const career = leagues("tur", [18, 20]);
  // Must precede the calls of `play`, which would otherwise fill the top league's results.
  career.club = career.lower[3]!;
  for (let round = 1; round <= 4; round++) play(career, round);
  career.round = 5;
  expect([5, 6].map((round) => isMidweekRound(career, round))).toEqual([true, false]);
  expect(findNextLeagueFixture(career)!.round).toBe(5);
  expect(formatDay(getNextEventDay(career), "en", true)).toBe("Tue 8 Sep 2026");
  play(career, 5);
  expect(findNextLeagueFixture(career)!.round).toBe(6);
  expect(getMyRoundDay(career, 6)).toBe(getRoundDay(career, 5));
  play(career, 6);
  // `career.round` is still 5, and both rounds of that week are now played.
  expect(findNextLeagueFixture(career)).toBeUndefined();
  expect(getNextRoundNumber(career)).toBe(6);
  // an international window ends on the day before
  expect(formatDay(getMyRoundDay(career, 13), "en", true)).toBe("Wed 18 Nov 2026");
  expect(getRoundDay(career, 36) - getRoundDay(career, 34)).toBe(14);
});

test.each([
  ["eng", 24],
  ["esp", 22],
])(
  "in ten seasons the second tier of %s rests on Christmas Day and around every match",
  (country, clubCount) => {
    for (let season = 2026; season < 2036; season++) {
      const career = leagues(country, [20, clubCount], [], {}, season);
      // Round days are asked for the manager's league, so he is moved to the second tier.
      career.club = career.lower[0]!;
      const rounds = Array.from({ length: 2 * (clubCount - 1) }, (_, i) => getMyRoundDay(career, i + 1));
      // Each day is compared with the one before it: `slice(1)` shifts the list by one, so
      // `rounds[i]` is the earlier of the two.
      expect(Math.min(...rounds.slice(1).map((day, i) => day - rounds[i]!))).toBeGreaterThanOrEqual(3);
      expect(rounds.filter(isChristmasDay)).toEqual([]);
      const { cupTop } = countryCalendar(country);
      // Cup rounds before index `cupTop` are not looked at. For the others, a league round may
      // fall neither on the cup day nor on the day before or after it.
      const cupDays = cupRoundDays(countryCalendar(country), season).slice(cupTop);
      expect(rounds.filter((day) => cupDays.some((cupDay) => Math.abs(cupDay - day) < 2))).toEqual([]);
    }
  },
);

test("tables follow the results, with form and places gained", () => {
  const career = leagues("tur", [18, 20]);
  play(career, 1);
  const before = getMyLeagueTable(career);
  // `toBe` asks for the very same object: the table is remembered until the number of results
  // changes. The next `play` adds to the same list and so leads to a new table.
  expect(getMyLeagueTable(career)).toBe(before);
  play(career, 2, [0, 2]);
  const rows = computeTableFormAndMoves(getMyLeagueGroup(career));
  for (const [place, { club }] of getMyLeagueTable(career).entries()) {
    expect(getLeaguePosition(career, club)).toBe(place + 1);
    const { form, move } = rows.get(club)!;
    // The two lists run in opposite directions: the table's form has the oldest result first, the
    // other the latest.
    expect(form).toEqual(getRecentLeagueForm(career, 5, club).reverse());
    // Places gained are the old place less the new one, so a club that climbs from 5th to 3rd has
    // 2.
    expect(move).toBe(before.findIndex((row) => row.club === club) - place);
  }
});

test("a league that parts plays on in its two halves", () => {
  const career = leagues("sco", [12, 10]);
  // Twelve clubs meet three times before the league parts: 3 × 11 = 33 rounds.
  for (let round = 1; round <= 33; round++) play(career, round);
  createLeagueSplit(career, 32);
  expect(career.split).toBeUndefined();
  createLeagueSplit(career, 33);
  // The second call must change nothing. If it added games again, there would be 60 instead of the
  // 5 rounds of 6 games expected below.
  createLeagueSplit(career, 33);
  const after = career.fixtures.filter(({ round }) => round > 33);
  expect(after).toHaveLength(5 * 6);
  const { top } = career.split!;
  expect(after.every(({ home, away }) => top.includes(home) === top.includes(away))).toBe(true);
});

test("clubs move between the leagues, whose sizes stay", () => {
  const career = england();
  const before = listPyramidClubs(career);
  // Without the check for 0, `slice(-0)` would return the whole list and relegate everyone.
  const ends = (list: ClubId[], up: number, down: number) => ({
    promoted: list.slice(0, up),
    relegated: down ? list.slice(-down) : [],
  });
  // The numbers balance league by league. The third tier loses 3 up and 4 down and gains 3 from
  // above and 4 from below; the fifth loses 2 and 4 and gains 2 from above and 2 from each
  // regional league.
  const moves = [ends(career.deep![0]!.clubs, 3, 4), ends(career.deep![1]!.clubs, 4, 2)];
  moves.push(ends(career.deep![2]!.clubs, 2, 4), ends(career.deep![3]!.clubs, 2, 0));
  moves.push(ends(career.deep![4]!.clubs, 2, 0));
  career.close = {
    relegated: career.league.slice(-3),
    lower: { promoted: career.lower.slice(0, 3) },
    lowerDown: career.lower.slice(-3),
    deep: career.deep!.map(({ id, tier }, i) => ({ id, tier, ...moves[i]! })),
  } as unknown as Career["close"] & object;
  // three of the four who go down to the regional leagues lie in the south: one goes north all the same
  const down = moves[2]!.relegated;
  // Each regional league has sent two clubs up and so has room for two, whatever the map says.
  career.world.nation!.geo = Object.fromEntries(down.map((club, i) => [club, i === 0 ? 1 : -1]));
  // With the close set, this is the target for next season, when the club plays in the second
  // tier, where two go up directly.
  const target = computeClubSeasonTarget(career, career.league.at(-1)!);
  expect(target.lower?.up).toBe(2);
  // Asked before the pyramid is rebuilt, since the rebuilding replaces the lists it is worked out
  // from.
  const second = listNextSeasonLowerClubs(career);
  buildNextPyramid(career);
  expect(career.lower).toEqual(second);
  expect(
    [career.league, career.lower, ...career.deep!.map((group) => group.clubs)].map((l) => l.length),
  ).toEqual([20, 24, 24, 24, 24, 24, 24]);
  expect(listPyramidClubs(career).sort()).toEqual(before.sort());
  expect(career.lower.slice(-3)).toEqual(moves[0]!.promoted);
});

test("boards ask for what a club is worth", () => {
  expect([4, 6, 9, 10].map((place) => targetVerdict(place, 4))).toEqual(["met", "close", "missed", "far"]);
  expect([1, 3, 0].map((ambition) => targetForAmbition(9, ambition))).toEqual([4, 1, 9]);
  expect(targetForAmbition(7, 1)).toBe(9);
  const ladder = [1, 4, 9, 15];
  // Rank 7 leads to the 9 of this ladder. Third place last season lies within the next step, 4, so
  // 4 is asked for; twelfth place does not, so it stays at 9. In the same way rank 16 gets 15, or
  // 9 after a ninth place.
  const cases: [rank: number, last: number | undefined, target: number][] = [
    [2, undefined, 1],
    [3, 3, 4],
    [7, 3, 4],
    [7, 12, 9],
    [16, 9, 9],
    [16, 10, 15],
  ];
  for (const [rank, last, target] of cases) {
    expect(seasonTargetFor("rizespor2", rank, last, ladder, 15).target, `rank ${rank}`).toBe(target);
  }
});

test("who comes in the running season is asked for no place that has gone out of reach", () => {
  const career = leagues("eng", [20, 24]);
  const targets = (round: number) => {
    // Twenty clubs play ten games a round, so the length divided by 10 is the number of rounds
    // played. The second call carries on from round 2 to round 37.
    while (career.results.length < 10 * round) play(career, career.results.length / 10 + 1);
    const [last] = getMyLeagueTable(career).slice(-1);
    return [computeClubSeasonTarget(career, last!.club).target, targetInReach(career, last!.club).target];
  };
  const [usual, early] = targets(2);
  expect(early).toBe(usual);
  // With one round left the last club can add just one point by this measure, so the places above
  // are out of reach and a more modest one is asked for.
  const [, late] = targets(37);
  expect(late).toBeGreaterThan(usual!);
});
