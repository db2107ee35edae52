/*
 * Runs a training step for a single striker and compares him with a copy taken before, to pin how
 * age, focus, minutes and injury change his attributes, rating and potential. Cases override parts
 * of a balanced week with ninety minutes played. The last test also checks that the turns of
 * computer clubs add up to the whole season.
 */
import { expect, test } from "vitest";
import { rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { madeCareer } from "../testing/made_career.ts";
import { developPlayersWeekly, type TrainingWeek, weeksAtOnce } from "./development.ts";

const { world } = madeCareer();
const [striker] = world.clubs["besiktas"]!.players.filter(({ roles }) => roles[0] === "ST");

/** The same striker, alone at his club, a week later. */
function weekOf(age: number, training: Partial<TrainingWeek> = {}, changes: Partial<CareerPlayer> = {}) {
  // A potential of 190 keeps the gap to his ability at its cap, so it does not blur the other
  // factors. Development writes to the player in place, hence the clone.
  const player = { ...structuredClone(striker!), born: 2026 - age, pa: 190, prof: 10, ...changes };
  const before = structuredClone(player);
  const lines = [{ id: player.id, mins: 90 }];
  const club = { id: "besiktas", style: "Kontra", players: [player] } as const;
  const alone = { ...world, clubs: { besiktas: { ...club, players: [player] } } };
  developPlayersWeekly(alone, {
    season: 2026,
    lines,
    statuses: {},
    weeksOf: () => 1,
    focusOf: () => "dengeli",
    modifiersOf: () => ({ grow: 1, decline: 1 }),
    groundOf: () => undefined,
    ...training,
  });
  return { before, player, growth: rateMainRole(player) - rateMainRole(before) };
}

test("age decides who grows and who declines", () => {
  // Growth ends after 26 and decline begins after 29, so at 28 nothing is written.
  const { before, player } = weekOf(28);
  expect(player).toEqual(before);
  const old = weekOf(30);
  expect(old.player.attrs.pace).toBeCloseTo(old.before.attrs.pace - 0.015);
  expect(old.player.attrs.passing).toBe(old.before.attrs.passing);
  expect(old.player.ovr).toBeLessThan(old.before.ovr);
  const trained = weekOf(30, { focusOf: () => "fizik" });
  expect(trained.player.attrs.pace).toBeCloseTo(trained.before.attrs.pace - 0.009);
  // of an ordinary professional at a club of this level
  const ground = 0.85 + 0.035 * (findClub("besiktas")!.level - 10);
  expect(weekOf(18).growth).toBeCloseTo(0.56 * ground * (0.7 + (0.6 * 9) / 19), 2);
});

test("training shifts what grows, not how much of it a position needs", () => {
  const balanced = weekOf(18);
  const rest = weekOf(18, { focusOf: () => "dinlenme" });
  expect(rest.growth / balanced.growth).toBeCloseTo(0.3, 1);
  const attacking = weekOf(18, { focusOf: () => "hucum" });
  // Gains are divided by the emphasised weights, so a focus moves growth between attributes while
  // the total stays.
  expect(attacking.growth).toBeCloseTo(balanced.growth, 2);
  expect(attacking.player.attrs.finishing).toBeGreaterThan(balanced.player.attrs.finishing);
  const keeping = weekOf(18, { focus: { [striker!.id]: "kaleci" } });
  expect(keeping.player.attrs).toEqual(balanced.player.attrs);
  // The line with 0 minutes has to be there: without one the club would count as unrecorded and he
  // would get assumed minutes.
  expect(weekOf(18, { lines: [{ id: striker!.id, mins: 0 }] }).growth).toBeCloseTo(0.3 * balanced.growth, 2);
});

test("a long injury costs a young player potential", () => {
  const out = (weeks: number) =>
    ({ statuses: { [striker!.id]: { inj: { name: "darbe", weeks } } } }) as never;
  // From six weeks on, a week out costs 0.12 of potential, but never takes it below his rounded
  // ability.
  expect(weekOf(18, out(8))).toMatchObject({ growth: 0, player: { pa: 189.88 } });
  expect(weekOf(18, out(5))).toMatchObject({ growth: 0, player: { pa: 190 } });
  const atHisBest = Math.round(rateMainRole(striker!));
  expect(weekOf(18, out(8), { pa: atHisBest }).player.pa).toBe(atHisBest);
});

test("a club that trains for several weeks at once misses none", () => {
  const whole = weekOf(30);
  const four = weekOf(30, { weeksOf: () => 4 });
  expect(four.growth / whole.growth).toBeCloseTo(4, 2);
  for (const last of [3, 34, 46]) {
    const weeks = Array.from({ length: last }, (_, i) => i + 1);
    for (const place of [0, 1, 2, 3, 21]) {
      // With place 1 and 34 weeks, week 1 brings one week, weeks 5 to 33 bring four at each turn,
      // and week 34 the one left: 1 + 32 + 1.
      expect(weeks.reduce((sum, week) => sum + weeksAtOnce(place, week, last), 0)).toBe(last);
    }
  }
});
