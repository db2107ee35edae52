/*
 * Turns a player's true ability and potential into what one scout believes, and that belief into a
 * grade from A to D. The scout's taste shifts the figures and his skill decides how far chance may
 * throw them off. The chance comes from hashes of the seed and the two ids, so nothing needs to be
 * stored for the same opinion to return. The grade compares the judgement with the abilities our
 * own squad has in the player's line.
 */
import type { Career } from "../../career/career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { makeDualTextObject } from "../../i18n/markers.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { AttributeName, Attributes } from "../../model/attributes.ts";
import { clamp } from "../../model/clamp.ts";
import { cos, log } from "../../model/exact_math.ts";
import { hashNoise } from "../../model/hashes.ts";
import { type PositionGroup, positionGroups } from "../../model/positions.ts";
import { lineOf, lineQuota } from "../../world_data/people/lines.ts";
import { lineOfRole } from "../../world_data/squad_template.ts";
import type { Scout, ScoutGrade, ScoutTasteId } from "../records.ts";
import type { ScoutCandidate } from "./candidates.ts";

/** Ability and potential, 1 to 200. */
export type Judgement = Pick<ScoutCandidate, "ca" | "pa">;

export const scoutTasteTitles = makeDualTextObject<ScoutTasteId>(
  {
    dengeli: "Dengeli",
    fizik: "Fizikçi",
    teknik: "Teknisyen",
    genc: "Gençlere düşkün",
    golcu: "Golcü meraklısı",
    temkinli: "Temkinli",
    iyimser: "Hayalperest",
  },
  {
    dengeli: "Balanced||a scout",
    fizik: "Physical||a scout",
    teknik: "Technician",
    genc: "Youth lover",
    golcu: "Goal hunter",
    temkinli: "Cautious||a scout",
    iyimser: "Dreamer",
  },
);

export const scoutTasteNotes = makeDualTextObject<ScoutTasteId>(
  {
    dengeli: "kimseyi kayırmaz",
    fizik: "hızlı ve güçlü oyuncuyu olduğundan iyi görür",
    teknik: "topu iyi kullananı olduğundan iyi görür",
    genc: "gençlerin tavanını yüksek görür",
    golcu: "forvetleri olduğundan iyi görür",
    temkinli: "herkesi biraz düşük görür",
    iyimser: "herkesi biraz yüksek görür",
  },
  {
    dengeli: "has no favourites",
    fizik: "rates quick, strong players higher than they are",
    teknik: "rates good ball players higher than they are",
    genc: "sees a high ceiling in young players",
    golcu: "rates strikers higher than they are",
    temkinli: "rates everyone a little low",
    iyimser: "rates everyone a little high",
  },
);

/** In the order in which new scouts draw theirs. */
export const scoutTasteIds = Object.keys(scoutTasteTitles) as readonly ScoutTasteId[];

export const scoutVerdictLabels = makeDualTextObject<ScoutGrade>(
  { A: "Hemen alalım", B: "Takip edelim", C: "Kadroya derinlik", D: "Bize göre değil" },
  { A: "Sign him now", B: "Keep watching", C: "Squad depth", D: "Not for us" },
);

/** What the scout believes to see. The same man judges the same player alike every time. */
export function scoutJudgement(scout: Scout, player: ScoutCandidate, seed: number): Judgement {
  // Taste and error are simply added to the truth. A player of 120 seen by a scout of skill 10,
  // who errs by 8 on average spread, becomes 128 at an error of +1 before taste counts. Salts 1
  // and 2 give ability and potential separate errors.
  const bias = scoutTasteBias(scout.taste, player);
  const error = (salt: number): number => hashGauss(seed, scout.id, player.id, salt);
  const ca = clamp(Math.round(player.ca + error(1) * abilityError(scout.ca) + bias.ca), 1, 200);
  // From 27 on there is no growth to judge: potential equals the ability he believes in, not the
  // true one.
  if (player.age >= 27) return { ca, pa: ca };
  const pa = player.pa + error(2) * scoutPotentialError(scout.pa) + bias.pa;
  // The lower bound is the judged ability, so potential never falls below it even when the two
  // errors pull apart.
  return { ca, pa: clamp(Math.round(pa), ca, 200) };
}

/** Standard deviation of his error, by his skill from 1 to 20. */
const abilityError = (skill: number): number => 2 + (20 - skill) * 0.6;
/**
 * Potential is harder to judge than ability at any skill: 3 points against 2 at skill 20, 12
 * against 8 at skill 10.
 */
export const scoutPotentialError = (skill: number): number => 3 + (20 - skill) * 0.9;

/** A standard normal value. */
function hashGauss(seed: number, scout: number, player: number, salt: number): number {
  // Box-Muller: two even values make one normal value. The floor keeps the logarithm finite when
  // the hash gives 0.
  const u = Math.max(1e-9, hashNoise(seed, scout, player, salt));
  // The seed is altered because the other arguments are the same; otherwise `v` would repeat `u`
  // and the result would not be normal.
  const v = hashNoise(seed ^ 0x5bd1e995, scout, player, salt);
  return Math.sqrt(-2 * log(u)) * cos(2 * Math.PI * v);
}

/**
 * Points to add to the truth. For the two tastes that go by attributes, a mean of 12 is neutral:
 * 15 adds 4.8 and 9 takes off 4.8, so weak players are marked down too.
 */
function scoutTasteBias(taste: ScoutTasteId, { attrs, age, role }: ScoutCandidate): Judgement {
  const onBoth = (bias: number): Judgement => ({ ca: bias, pa: bias });
  switch (taste) {
    case "fizik":
      return onBoth(1.6 * (meanOf(attrs, "pace", "acceleration", "strength", "stamina") - 12));
    case "teknik":
      return onBoth(1.6 * (meanOf(attrs, "passing", "firstTouch", "technique", "dribbling") - 12));
    case "genc":
      return age <= 21 ? { ca: 3, pa: 12 } : onBoth(0);
    case "golcu":
      // Favouring forwards has a price: everyone else loses a point.
      return onBoth(lineOfRole[role] === "FW" ? 7 : -1);
    case "temkinli":
      return { ca: -6, pa: -8 };
    case "iyimser":
      return { ca: 6, pa: 9 };
    case "dengeli":
      return onBoth(0);
  }
}

const meanOf = (attrs: Attributes, ...names: AttributeName[]): number =>
  names.reduce((sum, name) => sum + attrs[name], 0) / names.length;

/** The abilities between which a newcomer to a line would stand. */
export interface SquadNeed {
  best: number;
  /** of those who start */
  worst: number;
}

/**
 * Stands in for a line in which we have nobody, so that a newcomer is measured against a low bar.
 */
const needOfNobody = 60;

export function squadNeeds(career: Career): Readonly<Record<PositionGroup, SquadNeed>> {
  const squad = getOwnSquad(career);
  const needs = positionGroups.map((line) => {
    const abilities = squad
      .filter((player) => lineOf(player) === line)
      .map((player) => rateMainRole(player, career.season))
      .sort((a, b) => b - a);
    // The last of those the quota asks for, or the weakest man when there are fewer. With a quota
    // of 4, six players give the fourth best and two give the second; none gives index -1 and so
    // the fallback.
    const worst = abilities[Math.min(lineQuota[line], abilities.length) - 1] ?? needOfNobody;
    return [line, { best: abilities[0] ?? needOfNobody, worst }];
  });
  return Object.fromEntries(needs) as Record<PositionGroup, SquadNeed>;
}

/**
 * Tested from the top, so the first grade that fits wins. With best 130 and worst 110, an ability
 * of 120 is an A at 31 but a B at 32; at 20, an ability of 110 with potential 140 is an A as well.
 */
export function scoutVerdict({ ca, pa }: Judgement, age: number, { best, worst }: SquadNeed): ScoutGrade {
  if ((ca >= worst + 10 && age < 32) || (ca >= worst && pa >= best + 10 && age <= 23)) return "A";
  if (ca >= worst - 4 || (pa >= best && age <= 22)) return "B";
  if (ca >= worst - 15 || (pa >= worst + 5 && age <= 23)) return "C";
  return "D";
}

/** Points: who has less before him is as good as he gets. */
export const leastToGrow = 5;

export const isFinished = (age: number, { ca, pa }: Judgement): boolean => age >= 24 && pa - ca < leastToGrow;
