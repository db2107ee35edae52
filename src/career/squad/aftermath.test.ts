/*
 * Checks what a league round and a cup match do to player statuses: bans, injuries, condition and
 * form. Random draws are scripted, so a case also fixes the order in which they are asked for: the
 * length of a straight red's ban, then the injury risk, then the injury's kind and length.
 * Statuses are changed in place and read back afterwards.
 */
import { expect, test } from "vitest";
import type { SeededRandom } from "../../model/random.ts";
import { isAvailable, newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";
import { applyCupMatchAftermath, applyLeagueMatchAftermath } from "./aftermath.ts";
import { conditionAfterMatch } from "./condition.ts";
import type { PlayerMatchLine } from "./match_lines.ts";

/** Gives the draws in turn, and none beyond them. */
function draws(...values: number[]): SeededRandom {
  // Running out throws, so a case fails when the code draws more often than planned; leftover
  // values go unnoticed.
  const next = (): number => {
    if (!values.length) throw new Error("One draw too many");
    return values.shift()!;
  };
  return { next } as SeededRandom;
}

const line = (changes: Partial<PlayerMatchLine> = {}): PlayerMatchLine => ({
  id: 1,
  mins: 90,
  rating: 6.6,
  goals: 0,
  assists: 0,
  yellow: 0,
  red: false,
  cond: 1,
  ...changes,
});

const nobody = new Map<number, number>();
const fitnessOf = () => ({ stamina: 12, age: 25 });

/**
 * The status is copied shallowly, so `inj` stays shared: a later round also lowers the weeks seen
 * in an earlier result.
 */
function afterRound(status: Partial<PlayerStatus>, lines: PlayerMatchLine[], random = draws()): PlayerStatus {
  const statuses = { 1: { ...newPlayerStatus(), ...status } };
  applyLeagueMatchAftermath(statuses, lines, nobody, fitnessOf, random);
  return statuses[1];
}

test("cards lead to bans, which count down with every round of the league", () => {
  const unhurt = 0.99;
  // Name, status before, lines, draws, status after. An old ban counts down before a new one is
  // added, so 1 - 1 + 1 stays 1. For the straight red 0.7 misses 0.6 and 0.8 misses 0.75, which
  // leaves three games.
  const cases: [string, Partial<PlayerStatus>, PlayerMatchLine[], number[], Partial<PlayerStatus>][] = [
    ["a round without his club", { ban: 2 }, [], [], { ban: 1 }],
    ["two yellows", { yellows: 3 }, [line({ yellow: 2, red: true })], [unhurt], { ban: 1, yellows: 3 }],
    ["two more on top of three", { yellows: 3 }, [line({ yellow: 2 })], [unhurt], { ban: 1, yellows: 1 }],
    ["straight red", {}, [line({ red: true })], [0.7, 0.8, unhurt], { ban: 3, reds: 1 }],
    ["straight red while banned", { ban: 1 }, [line({ red: true })], [0.1, unhurt], { ban: 1 }],
  ];
  for (const [name, before, lines, values, after] of cases) {
    expect(afterRound(before, lines, draws(...values)), name).toMatchObject(after);
  }
});

test("an injury lasts its rounds, and who comes back is not yet fit", () => {
  // hurt within the first half minute; the draws are those of kind and length
  const hurt = afterRound({}, [line({ mins: 0, hurt: true })], draws(0.5, 0));
  expect(hurt).toMatchObject({ inj: { name: "ayak bileği burkulması", weeks: 2 }, apps: 0 });
  expect(isAvailable(hurt)).toBe(false);
  // A round without a line for him still counts, as he is not idle. Weeks go from 2 to 1 here; the
  // next round clears the injury and caps his condition at 0.85.
  const later = afterRound(hurt, []);
  expect(later.inj?.weeks).toBe(1);
  expect(afterRound(later, [])).toMatchObject({ cond: 0.85 });
  expect(afterRound(later, []).inj).toBeUndefined();
  // 0.028 for ninety minutes, a third of it for who was seen to stay unhurt
  expect(afterRound({}, [line()], draws(0.02, 0, 0)).inj).toBeDefined();
  // The risk shrinks to 0.028 × 0.35 = 0.0098, so 0.02 no longer injures him and no kind or length
  // is drawn.
  expect(afterRound({}, [line({ hurt: false })], draws(0.02)).inj).toBeUndefined();
});

test("cups count bans of their own and leave the season's figures alone", () => {
  const statuses: Record<number, PlayerStatus> = {
    1: newPlayerStatus(),
    2: { ...newPlayerStatus(), euroBan: 1 },
  };
  const red = line({ red: true, rating: 5.2 });
  const play = (lines: PlayerMatchLine[], random: SeededRandom) =>
    applyCupMatchAftermath(statuses, lines, [1, 2], nobody, fitnessOf, random, undefined, "continent");
  // 0.8 misses the 0.7 for a single game, so the ban is two. Standing bans go down before the
  // lines are read, so the new one keeps both games.
  expect(play([red], draws(0.8, 0.99))).toEqual([{ id: 1, why: "straight", games: 2, comp: "continent" }]);
  expect(statuses[1]).toMatchObject({ euroBan: 2, ban: 0, apps: 0, reds: 0, form: [5.2] });
  expect(statuses[2]!.euroBan).toBe(0);
  play([], draws());
  expect(statuses[1]!.euroBan).toBe(1);
});

test("between two ties before the league begins everybody rests for a week", () => {
  const restedAfter = (isSummer: boolean) => {
    const statuses = [1, 2].map((id) => [id, { ...newPlayerStatus(), cond: 0.5 }] as const);
    const squad = Object.fromEntries(statuses) as Record<number, PlayerStatus>;
    const rules = [nobody, fitnessOf, draws(0.9, 0.9), undefined, "europe", undefined, isSummer] as const;
    // Ninety minutes would take 0.5 to 0.275, but the floor makes it 0.55 before recovery. In
    // season player 1 gets half the recovery and player 2 none; in summer both get the full share.
    applyCupMatchAftermath(squad, [line({ cond: 0.5 })], [1, 2], ...rules);
    return [1, 2].map((id) => squad[id]!.cond);
  };
  const [inSeason, inSummer] = [false, true].map(restedAfter);
  expect(inSummer![0]).toBeGreaterThan(inSeason![0]!);
  expect([inSeason![1], inSummer![1]! > 0.6]).toEqual([0.5, true]);
});

test("a match tires, the less the better the stamina", () => {
  // 1 - 0.3 × (1.35 - 20 / 20) = 0.895, while the second case would fall to 0.21 and stops at the
  // floor.
  expect(conditionAfterMatch(1, 90, 20)).toBeCloseTo(0.895);
  expect(conditionAfterMatch(0.6, 90, 1)).toBe(0.55);
});
