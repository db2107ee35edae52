/*
 * Checks that the manager's training, load and skills reach his own players and leave those of
 * another club with the usual values, and that the weekly deeds are counted for his squad alone.
 * Both tests start from a ready-made career and set on it what they need.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { getStaffQuality } from "../staff.ts";
import { staffGrowthFactor } from "../staff_effects.ts";
import { makeDevelopmentModifiersFn, makeRecoveryRateFn, recordWeeklyDeeds } from "./weekly_care.ts";

test("training and its load touch the manager's own players alone", () => {
  const career = madeCareer();
  const [own] = getOwnSquad(career);
  const [other] = career.world.clubs["corum"]!.players;
  career.load = "yogun";
  const rate = makeRecoveryRateFn(career, new Set([own!.id]));
  expect([rate(own!.id), rate(other!.id)]).toEqual([0.85 * 0.86, 0.85]);
  const modifiers = makeDevelopmentModifiersFn(career);
  // Dividing by the staff's share leaves what the manager adds himself: a factor for his own club,
  // exactly 1 for another.
  const addedToStaff = (club: string, player: CareerPlayer): number =>
    modifiers(club, player, 20).grow / staffGrowthFactor(getStaffQuality(career, club), player.roles[0]!, 20);
  expect(addedToStaff("besiktas", own!)).toBeCloseTo(1.18, 9);
  expect(addedToStaff("corum", other!)).toBe(1);
  // The function must be made anew, since the old one keeps the rate worked out when it was made.
  // This time the rate reaches its cap.
  Object.assign(career, { training: "dinlenme", load: "hafif" });
  expect(makeRecoveryRateFn(career, new Set([own!.id]))(own!.id)).toBe(0.97);
});

test("the deeds count weeks of training and the minutes of the young", () => {
  const career = madeCareer();
  career.deeds = { weeks: {}, youth: 0, up: 0, down: 0, signed: 0 };
  const lines = [...getOwnSquad(career), ...career.world.clubs["corum"]!.players].map(({ id }) => ({
    ...{ id, mins: 90, rating: 7, goals: 0, assists: 0, yellow: 0, red: false, cond: 1 },
  }));
  recordWeeklyDeeds(career, lines);
  // The second call is no whole week: the minutes count again, the week of training does not.
  recordWeeklyDeeds(career, lines, false);
  const young = getOwnSquad(career).filter((player) => ageIn(2026, player) <= 21);
  expect(career.deeds).toMatchObject({ weeks: { dengeli: 1 }, youth: 2 * 90 * young.length });
});
