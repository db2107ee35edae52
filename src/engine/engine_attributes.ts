/*
 * Works out the attributes a player takes into a match, and how fresh he starts it. His defined
 * values are squeezed toward a common centre into a new object; home crowd, team talk, morale and
 * familiarity then shift that object in place, so the definition stays as it was.
 */
import type { AttributeName, Attributes } from "../model/attributes.ts";
import { clamp } from "../model/clamp.ts";
import type { MatchPlayerDef } from "../model/match_team.ts";
import { attributeCentre, attributeCompression, finiteOr, staminaFloor } from "./constants.ts";
import type { EnginePlayer, MatchState, TeamNumber, TeamTalkEffect } from "./match_state.ts";

const crowdLifted: readonly AttributeName[] = [
  "decisions",
  "composure",
  "workRate",
  "anticipation",
  "positioning",
];

/** The attributes with which a player enters the match. */
export function engineAttrs(m: MatchState, def: MatchPlayerDef, team: TeamNumber): Attributes {
  const a = compressed(def.attrs);
  if (team === 0 && !m.neutral) {
    // The cap of 20 belongs to the crowd's lift: at crowd 1, 17 becomes 18.5 and 19 becomes 20.
    for (const name of crowdLifted) a[name] = Math.min(20, a[name] + 1.5 * m.crowd);
  }
  applyTalkToAttributes(a, talkOf(m, team, def.id), 1);
  // Zero, NaN and a missing value all skip this step. Half the morale counts, held between -1 and
  // 1: a morale of 1 gives 0.5, which adds 1 to decisions.
  if (def.morale) {
    applyTalkToAttributes(a, { morale: clamp(0.5 * def.morale, -1, 1), aggression: 0 }, 1);
  }
  applyFamiliarityToAttributes(a, def.fam);
  return a;
}

export function startingStamina(def: MatchPlayerDef): number {
  return clamp(finiteOr(def.condition, 1), staminaFloor, 1);
}

/** As his coach reads it: who stands about gets his breath back, but no man ends a match fresher than he began it. */
export const conditionLeft = ({ stamina, def }: EnginePlayer): number =>
  Math.min(stamina, startingStamina(def));

/** The talk's effect on one player: his own morale where he was spoken to, the side's aggression. */
export function talkOf(m: MatchState, team: TeamNumber, id: number): TeamTalkEffect {
  // A morale of 0 in the map still counts as spoken to, hence the test against undefined.
  const morale = m.talkMorale[team].get(id);
  return morale === undefined ? m.talk[team] : { morale, aggression: m.talk[team].aggression };
}

/**
 * Purely additive, with no clamping, so that sign -1 takes back what the same effect added with
 * sign 1. A limit in here would break that.
 */
export function applyTalkToAttributes(a: Attributes, effect: TeamTalkEffect, sign: 1 | -1): void {
  const morale = sign * effect.morale;
  a.decisions += 2 * morale;
  a.composure += 2.4 * morale;
  a.anticipation += 1.6 * morale;
  a.positioning += 1.2 * morale;
  a.workRate += 1.6 * morale;
  a.aggression += 3 * sign * effect.aggression;
}

function applyFamiliarityToAttributes(a: Attributes, fam: number | undefined): void {
  // 1 is full familiarity, also taken when none is given. At 0.5 the lack is 0.5 and positioning
  // drops by 2.4.
  const lack = 1 - clamp(finiteOr(fam, 1), 0, 1);
  if (lack === 0) return;
  a.positioning -= 4.8 * lack;
  a.marking -= 3.2 * lack;
  a.decisions -= 3.2 * lack;
  a.anticipation -= 2.8 * lack;
  a.offBall -= 2.8 * lack;
}

function compress(value: number): number {
  // The distance from the centre is scaled, so the centre itself stays put, and a value that is
  // not finite lands on it.
  return attributeCentre + (finiteOr(value, attributeCentre) - attributeCentre) * attributeCompression;
}

/** Written out name by name, so that all players' attributes have one shape and are read fast. */
function compressed(attrs: Attributes): Attributes {
  return {
    passing: compress(attrs.passing),
    crossing: compress(attrs.crossing),
    dribbling: compress(attrs.dribbling),
    finishing: compress(attrs.finishing),
    longShots: compress(attrs.longShots),
    firstTouch: compress(attrs.firstTouch),
    technique: compress(attrs.technique),
    heading: compress(attrs.heading),
    tackling: compress(attrs.tackling),
    marking: compress(attrs.marking),
    decisions: compress(attrs.decisions),
    vision: compress(attrs.vision),
    composure: compress(attrs.composure),
    anticipation: compress(attrs.anticipation),
    positioning: compress(attrs.positioning),
    offBall: compress(attrs.offBall),
    workRate: compress(attrs.workRate),
    aggression: compress(attrs.aggression),
    pace: compress(attrs.pace),
    acceleration: compress(attrs.acceleration),
    stamina: compress(attrs.stamina),
    strength: compress(attrs.strength),
    jumping: compress(attrs.jumping),
    agility: compress(attrs.agility),
    reflexes: compress(attrs.reflexes),
    handling: compress(attrs.handling),
    oneOnOnes: compress(attrs.oneOnOnes),
    aerial: compress(attrs.aerial),
    kicking: compress(attrs.kicking),
  };
}
