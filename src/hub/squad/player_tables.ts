/*
 * Holds the shared vocabulary for showing players: the order of positions, the attributes grouped
 * under titles in both languages, and the steps that turn numbers into grades, words and colour
 * classes. Texts in the tables are kept as pairs, while moraleWord translates when it is called.
 * The grading functions compare from one limit to the next, so a change to a limit moves both
 * steps beside it.
 */
import { formatNumber } from "../../i18n/numbers.ts";
import { type TextPair, textPair, translate } from "../../i18n/translate.ts";
import type { AttributeName } from "../../model/attributes.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { PlayerStatus } from "../../world_data/people/records.ts";

export { positionNames } from "../../model/position_names.ts";

/* How lists and cards speak of players. */

/** From the back to the front, in each line from the right to the left. */
const squadPositionOrder: readonly PositionCode[] = [
  ...(["GK", "DR", "DC", "DL", "DM", "MR"] as const),
  ...(["MC", "ML", "AMR", "AMC", "AML", "ST"] as const),
];

/**
 * Smaller is further back: GK is 0, DR 1 and ST 11, so sorting by it runs from goal to attack.
 */
export const squadPositionRank = (role: PositionCode): number => squadPositionOrder.indexOf(role);

export interface AttributeGroup {
  title: TextPair;
  /**
   * Pairs in a list instead of a record, so the order written here is kept for whoever walks
   * through it.
   */
  attributes: readonly (readonly [AttributeName, TextPair])[];
}

/**
 * For outfield players only; goalkeepers get their own group in its place.
 */
const technical: AttributeGroup = {
  title: textPair("Teknik", "Technical"),
  attributes: [
    ["passing", textPair("Pas", "Passing")],
    ["crossing", textPair("Orta", "Crossing")],
    ["dribbling", textPair("Top sürme", "Dribbling")],
    ["finishing", textPair("Bitiricilik", "Finishing")],
    ["longShots", textPair("Uzaktan şut", "Long shots")],
    ["firstTouch", textPair("İlk kontrol", "First touch")],
    ["technique", textPair("Teknik", "Technique")],
    ["heading", textPair("Kafa", "Heading")],
    ["tackling", textPair("Top kapma", "Tackling")],
    ["marking", textPair("Markaj", "Marking")],
  ],
};

const mental: AttributeGroup = {
  title: textPair("Zihinsel", "Mental"),
  attributes: [
    ["decisions", textPair("Karar", "Decisions")],
    ["vision", textPair("Vizyon", "Vision")],
    ["composure", textPair("Soğukkanlılık", "Composure")],
    ["anticipation", textPair("Önsezi", "Anticipation")],
    ["positioning", textPair("Yer tutma", "Positioning")],
    ["offBall", textPair("Topsuz koşu", "Off the ball")],
    ["workRate", textPair("Çalışkanlık", "Work rate")],
    ["aggression", textPair("Sertlik", "Aggression")],
  ],
};

const physical: AttributeGroup = {
  title: textPair("Fiziksel", "Physical"),
  attributes: [
    ["pace", textPair("Hız", "Pace")],
    ["acceleration", textPair("Çabukluk", "Acceleration")],
    ["stamina", textPair("Dayanıklılık", "Stamina")],
    ["strength", textPair("Güç", "Strength")],
    ["jumping", textPair("Zıplama", "Jumping")],
    ["agility", textPair("Çeviklik", "Agility")],
  ],
};

/**
 * Passing and first touch are repeated from the technical group, because a goalkeeper is not shown
 * that one and would lose them.
 */
const goalkeeping: AttributeGroup = {
  title: textPair("Kaleci", "Goalkeeping"),
  attributes: [
    ["reflexes", textPair("Refleks", "Reflexes")],
    ["handling", textPair("Top tutma", "Handling")],
    ["oneOnOnes", textPair("Bire bir", "One on ones")],
    ["aerial", textPair("Hava topu", "Aerial reach")],
    ["kicking", textPair("Degaj", "Kicking")],
    ["passing", textPair("Pas", "Passing")],
    ["firstTouch", textPair("İlk kontrol", "First touch")],
  ],
};

/**
 * Three groups for any role, with only the first depending on it. The role is a single position,
 * so a player with several is judged by the one the caller picks.
 */
export const attributeGroupsOf = (role: PositionCode): readonly AttributeGroup[] => [
  role === "GK" ? goalkeeping : technical,
  mental,
  physical,
];

/* Judgements, each in the five grades of the kit. */

const gradeClass = (value: number, [g5, g4, g3, g2]: readonly [number, number, number, number]): string =>
  value >= g5 ? "g5" : value >= g4 ? "g4" : value >= g3 ? "g3" : value >= g2 ? "g2" : "g1";

/**
 * Each limit belongs to the grade it opens: 18 is g5, 17 is g4, 15 still g4, 7 is g2 and 6 falls
 * to g1.
 */
export const attributeGrade = (value: number): string => gradeClass(value, [18, 15, 11, 7]);

/** Of a mean match rating. */
export const formGrade = (rating: number): string => gradeClass(rating, [7.5, 7, 6.5, 6]);

/** 0 to 4. */
export function moraleLevel(morale: number): number {
  // The steps mirror each other around 0, and a value right on a limit goes to the step further
  // from the middle: 0.15 gives 3 and -0.15 gives 1, while 0.45 gives 4 and -0.45 gives 0.
  if (morale >= 0.15) return morale >= 0.45 ? 4 : 3;
  if (morale > -0.15) return 2;
  return morale > -0.45 ? 1 : 0;
}

export function moraleWord(morale: number): string {
  // Runs from worst to best to match moraleLevel, whose 0 to 4 fit the five words exactly. A new
  // level needs a new word at the same place.
  return [
    translate("çok düşük", "very poor"),
    translate("düşük", "poor"),
    translate("normal", "okay"),
    translate("iyi", "good"),
    translate("çok iyi", "superb"),
  ][moraleLevel(morale)]!;
}

/** How the kit colours a condition. */
export const conditionClass = (condition: number): string =>
  condition > 0.85 ? "high" : condition > 0.73 ? "mid" : "low";

/** Of his recent matches; 0 without any. */
export function squadFormAverage({ form }: Pick<PlayerStatus, "form">): number {
  // Without the check an empty list would divide 0 by 0 and give NaN, which breaks comparisons
  // when sorting.
  return form.length ? form.reduce((sum, rating) => sum + rating, 0) / form.length : 0;
}

export function formText(status: Pick<PlayerStatus, "form">): string {
  // Asks for the length and not for an average of 0, so a player without matches gets a dash
  // instead of a rating.
  return status.form.length ? formatNumber(squadFormAverage(status), 1) : "–";
}
