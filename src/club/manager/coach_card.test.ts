/*
 * Pins down the arithmetic of the coach card: how points are spread and earned, what a season
 * adds, and how skills turn into factors for the players. Each test builds its own cards through
 * `card`, so one that changes a card in place can't disturb the others.
 */
import { expect, test } from "vitest";
import { coachGrowthFactor, coachRecoveryRate, createCoachDeeds, moraleKeepFactor } from "./coach_card.ts";
import { growCoachSkills } from "./coach_growth.ts";
import {
  completeLicenceCourse,
  computeAgeOnDate,
  countCoachPointsLeft,
  makeInitialCoachSkills,
  pickLicenceForAge,
  spendCoachPoint,
  trimCoachSkills,
} from "./coach_licences.ts";
import type { CoachCard } from "./records.ts";

/**
 * An override replaces a whole field, so tests that alter one skill spread `card().skills` first.
 */
const card = (changes: Partial<CoachCard> = {}): CoachCard => ({
  born: "1988-07-02",
  licence: "b",
  skills: makeInitialCoachSkills("b", "none"),
  ...changes,
});

test("points are spread, taken back and earned", () => {
  // What doesn't divide evenly goes to the first skills: 66 points over eight skills are 8 each,
  // and the two left over lift the first two to 9.
  expect(Object.values(makeInitialCoachSkills("yok", "none"))).toEqual([9, 9, 8, 8, 8, 8, 8, 8]);
  expect(Object.values(makeInitialCoachSkills("pro", "intl"))).toEqual([13, 13, 13, 12, 12, 12, 12, 12]);
  const { skills } = card();
  expect(countCoachPointsLeft(skills, "b", "none")).toBe(0);
  const trimmed = trimCoachSkills({ ...skills, goz: 16 }, "b", "none");
  expect(trimmed).toEqual({ ...skills, hucum: 9, savunma: 10, goz: 10 });

  const done = completeLicenceCourse(card({ course: { licence: "a", season: 2026 } }))!;
  expect(done).toMatchObject({ rep: 2, card: { licence: "a", spare: 6 } });
  expect(done.card.course).toBeUndefined();
  // From licence b the next step is a; a course for pro can't be completed yet.
  expect(completeLicenceCourse(card({ course: { licence: "pro", season: 2026 } }))).toBeUndefined();
  const coach = card({ spare: 1 });
  // The array runs its calls in order on the same coach: the first uses up the only spare point,
  // so the second must fail.
  expect([spendCoachPoint({ coach }, "goz"), spendCoachPoint({ coach }, "goz")]).toEqual([true, false]);
  expect(coach.skills.goz).toBe(skills.goz + 1);

  // The day before the birthday still counts as the younger age, a time after the date is ignored,
  // and a bare year isn't enough.
  expect(computeAgeOnDate("1988-07-02", "2026-07-01")).toBe(37);
  expect(computeAgeOnDate("1988-07-02", "2026-07-02T10:00")).toBe(38);
  expect(computeAgeOnDate("1988", "2026-07-02")).toBeUndefined();
  expect([17, 22, 26, undefined].map((age) => pickLicenceForAge(age))).toEqual(["yok", "b", "pro", "pro"]);
});

test("a season teaches him what he did, four points at most", () => {
  // Enough work in four fields to earn more than the season may give.
  const busy = { ...createCoachDeeds(), weeks: { hucum: 34 }, youth: 9000, up: 20, signed: 12 };
  const { card: grown, ups } = growCoachSkills(card(), busy, { season: 2026, clean: 0, morale: -0.2 });
  expect(ups.map(({ skill, from, to }) => [skill, to - from])).toEqual([
    ["genc", 2],
    ["motivasyon", 2],
  ]);
  // Attack and judging earned experience too, but the four points are gone. What they keep stops
  // just short of a full point.
  expect(grown.xp).toMatchObject({ hucum: 0.99, goz: 0.99, kaleci: 0 });
  expect(grown.last).toEqual({ season: 2026, ups });

  // Starts close to the top: 19 with 0.8 of the next point. At 20 no experience is left over.
  const nearlyPerfect = card({ skills: { ...card().skills, kaleci: 19 }, xp: { kaleci: 0.8 } });
  const keepers = growCoachSkills(nearlyPerfect, createCoachDeeds(), { season: 2026, clean: 15, morale: 0 });
  expect(keepers.card.skills.kaleci).toBe(20);
  expect(keepers.card.xp!.kaleci).toBe(0);
});

test("his skills change what happens to his players, and none means no change", () => {
  const best = card({ skills: { ...card().skills, insan: 20, kondisyon: 20, genc: 20, hucum: 20 } });
  // Skill 20 counts as 1, so good morale keeps 0.85 + 0.05 and bad morale 0.85 - 0.08.
  expect(moraleKeepFactor(best, 0.5)).toBeCloseTo(0.9, 9);
  expect(moraleKeepFactor(best, -0.5)).toBeCloseTo(0.77, 9);
  expect(coachRecoveryRate(best, 0.96)).toBe(0.97);
  // Attack training and youth each give 1.15 and multiply. Rest teaches nothing, and at 28 the
  // youth part is gone too.
  expect(coachGrowthFactor(best, "hucum", false, 20)).toBeCloseTo(1.15 * 1.15, 9);
  expect(coachGrowthFactor(best, "dinlenme", false, 28)).toBe(1);
  expect([moraleKeepFactor(undefined, 1), coachRecoveryRate(undefined, 0.6)]).toEqual([0.85, 0.6]);
});
