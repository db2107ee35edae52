/*
 * Checks how seasons are laid out and how clubs move between tiers: league formats, the spread of
 * lower-tier rounds over the weeks, play-off brackets, barrages and the balancing of groups.
 * Tables are made up so that a club's name tells its place, which lets the expected pairings be
 * read directly. Matches are really drawn, so the tests assert what the rules fix and leave open
 * who wins, or compare with the winner that the tie itself reports.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import type { PlayoffTie, StandingsRow } from "../records.ts";
import { countryLeagueFormat, lowerRoundsSchedule, lowerRoundsWeeks } from "./formats.ts";
import { balanceTwoGroups, evenOutGroup } from "./group_balance.ts";
import { playoffBracket } from "./play_offs.ts";
import { promotionRelegation, promotionWithBarrage } from "./promotion.ts";
import { newTableRow } from "./tables.ts";
import { getTierRules, turkishPlayoffRules } from "./tier_rules.ts";

/**
 * The rows stand in table order already: p1 is first, p20 twentieth.
 */
const tableOf = (count: number, mark = "p"): StandingsRow[] =>
  Array.from({ length: count }, (_, i) => newTableRow(`${mark}${i + 1}`));
/**
 * Equal strength for all, so that either side can win a tie.
 */
const even = (): number => 12;

test("the league format of a country follows from its clubs, rules and split", () => {
  const turkey = countryLeagueFormat("tur", 18, 20);
  expect(turkey).toMatchObject({ rounds: 34, half: 17, lower: 38, down: 3, up: 2, cup: "tff" });
  // Week 5 is a double week, so it holds rounds 5 and 6; four such weeks bring 34 weeks to 38
  // rounds.
  expect(turkey.lowerAt[4]).toEqual([5, 6]);
  expect(turkey.lowerAt[33]).toEqual([38]);
  // A country without rules of its own: 16 clubs meet twice, 2 × 15 = 30 rounds, and that size
  // moves two clubs by default.
  expect(countryLeagueFormat("xyz", 16, 16)).toMatchObject({
    ...{ rounds: 30, half: 15, lower: 30, down: 2, up: 2, playoff: null, barrage: null, cup: "own" },
  });
  // Twelve clubs without a split would play 3 × 11 = 33 rounds and move two, so both 32 and 1 show
  // that the country's rules are used.
  expect(countryLeagueFormat("aut", 12, 16)).toMatchObject({ rounds: 32, down: 1, up: 1 });
  // Without a second tier nobody goes down, whatever the size of the top one.
  expect(countryLeagueFormat("smr", 16, 0)).toMatchObject({ lower: 0, down: 0, up: 0 });
});

test("a lower tier's rounds all find a week, double ones where the calendar allows it", () => {
  const crowded = lowerRoundsSchedule(34, 46);
  // Round r falls in week ceil(r × 34 / 46): round 3 gives 2.2 and round 4 gives 2.96, so both
  // land in week 3.
  expect([crowded[0], crowded[1], crowded[2], crowded[33]]).toEqual([[1], [2], [3, 4], [45, 46]]);
  for (const [skip, single] of [
    [[], [3, 4]],
    [[2, 9, 30], [5]],
    [[], Array.from({ length: 34 }, (_, i) => i + 1)],
  ] as const) {
    const weeks = lowerRoundsWeeks(34, 46, skip, single);
    expect(weeks.flat()).toEqual(Array.from({ length: 46 }, (_, i) => i + 1));
    for (const week of skip) expect(weeks[week - 1]).toEqual([]);
    // The third case wants all 34 weeks single, which 46 rounds cannot fit, so there the wish
    // gives way and only order and completeness are checked.
    if (single.length < 10) for (const week of single) expect(weeks[week - 1]).toHaveLength(1);
  }
});

/** "first place v second place" of each tie, stage by stage; a winner keeps his own place. */
const shape = (ties: readonly PlayoffTie[]): string[] =>
  ties.map(({ stage, home, away }) => `${stage} ${home}-${away}`);

test("play-offs pair the best with the worst, who is at home first", () => {
  // A new generator for each bracket keeps one from shifting the draws of the next.
  const play = (rules: typeof turkishPlayoffRules) =>
    playoffBracket(tableOf(20), rules, even, new SeededRandom(3));
  const turkey = play(turkishPlayoffRules);
  expect(shape(turkey.ties).slice(0, 2)).toEqual(["Çeyrek final p4-p7", "Çeyrek final p5-p6"]);
  expect(turkey.ties.map((tie) => tie.stage).slice(2)).toEqual(["Yarı final", "Final"]);
  // p3 waits through two rounds and is the best-placed finalist, so it hosts the single match.
  expect(turkey.ties[3]!.home).toBe("p3");
  // Only a two-legged score has a comma, between its legs.
  expect(turkey.ties[2]!.score).toContain(",");
  expect(turkey.winner).toBe(turkey.ties[3]!.winner);

  const italy = play(getTierRules("ita", 2)!.playoff!);
  expect(shape(italy.ties).slice(0, 2)).toEqual(["Çeyrek final p5-p8", "Çeyrek final p6-p7"]);
  // In two-legged semi-finals the better club is away first, so the two that had byes stand on the
  // away side.
  expect(
    italy.ties
      .slice(2)
      .map((tie) => tie.away)
      .slice(0, 2),
  ).toEqual(["p3", "p4"]);
  expect(italy.ties).toHaveLength(5);
  // Only p3 is left from the play-off places, and it wins without a tie.
  expect(playoffBracket(tableOf(3), turkishPlayoffRules, even, new SeededRandom(1))).toEqual({
    ties: [],
    winner: "p3",
  });
});

test("reserve sides stay down but can be relegated; the barrage is for those whom the table spared", () => {
  const rng = new SeededRandom(4);
  const fourth = promotionRelegation(tableOf(24), getTierRules("eng", 3)!, even, rng, ["p2", "p24"]);
  // p2 is barred, so p3 takes the second direct place. The third club up is the play-off winner,
  // whose name depends on the draw.
  expect(fourth.promoted.slice(0, 2)).toEqual(["p1", "p3"]);
  expect(fourth.promoted).toHaveLength(3);
  expect(fourth.relegated).toEqual(["p21", "p22", "p23", "p24"]);

  const top = tableOf(18, "t").map((row) => row.club);
  const [first, second] = [getTierRules("ger", 1)!, getTierRules("ger", 2)!];
  // The twenty runs share one generator, so their barrages can end differently.
  const results = Array.from({ length: 20 }, () =>
    promotionWithBarrage(top, tableOf(18), first, second, even, rng),
  );
  for (const { promoted, relegated, ties } of results) {
    expect(shape(ties)).toEqual(["Baraj p3-t16"]);
    const isLost = ties[0]!.winner === "p3";
    expect(promoted).toEqual(isLost ? ["p1", "p2", "p3"] : ["p1", "p2"]);
    expect(relegated).toEqual(isLost ? ["t17", "t18", "t16"] : ["t17", "t18"]);
  }
  // Two different lengths mean that both outcomes came up, so neither branch above went untested.
  expect(new Set(results.map(({ promoted }) => promoted.length)).size).toBe(2);
  // With three going down directly, t16 is already relegated and there is no barrage to play.
  expect(promotionWithBarrage(top, tableOf(18), { up: 0, down: 3 }, second, even, rng).ties).toEqual([]);
});

test("regional groups and top tiers come out even", () => {
  const north = Array.from({ length: 9 }, (_, i) => `n${i}`);
  const south = Array.from({ length: 9 }, (_, i) => `s${i}`);
  const latitude = (club: string): number | undefined => (club === "n4" ? 0.5 : club[0] === "s" ? -3 : 5);
  // All three newcomers count as northern, which makes 12 against 9; then n4, the southernmost of
  // the north, moves over.
  const groups = balanceTwoGroups([north, south], ["x1", "x2", "x3"], latitude);
  expect(groups.map((group) => group.length)).toEqual([11, 10]);
  expect(groups[1].at(-1)).toBe("n4");
  // Without a value the newcomer joins the smaller group.
  expect(balanceTwoGroups([["a"], []], ["b"], () => undefined)).toEqual([["a"], ["b"]]);

  const level = (club: string): number => ({ a: 9, b: 7, c: 8, r: -Infinity })[club] ?? 0;
  expect(evenOutGroup(["a"], ["b", "r", "c"], level)).toEqual({ top: ["a", "c"], second: ["b", "r"] });
  // With no second tier to draw from, the weakest club drops out and appears in neither list.
  expect(evenOutGroup(["a", "b", "c"], [], level)).toEqual({ top: ["a", "c"], second: [] });
});
