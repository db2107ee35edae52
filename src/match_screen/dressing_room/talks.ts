/*
 * Runs a team talk from the state of the match to its effect on the players. A context and a list
 * of listeners are first built from the engine; these are then used to recommend a talk, to pick
 * one for the computer's coach, or to apply a chosen one. Applying starts from a base effect,
 * adapts it to each listener with some noise, and derives the mood and the reaction from the mean.
 * The functions here only return results and don't write to the engine; their one side effect is
 * the draws taken from the random source.
 */
import type { MatchState, Pair, TeamMatchStats, TeamNumber } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { firstLegLead } from "../../engine/queries.ts";
import { type MatchPlayerDef, shortName } from "../../model/match_team.ts";
import { professionalism } from "../../model/professionalism.ts";
import type { SeededRandom } from "../../model/random.ts";
import { playersOnPitch } from "../../tactics_board/lineup.ts";
import {
  clampSigned,
  expectedTalkEffect,
  moodOfMoraleChange,
  playerTalkEffect,
  type TalkListener,
  type TeamTalkContext,
  teamTalkBaseEffect,
} from "./talk_effects.ts";
import { type TalkKind, type TalkMood, type TalkPhase, teamTalkKinds } from "./talk_tables.ts";
import { standoutLine, teamTalkAdviceReason, teamTalkReaction } from "./talk_texts.ts";

/** What one talk did to one squad. */
export interface TeamTalkResult {
  /** the squad's change, -1 to 1 */
  morale: number;
  /**
   * Taken over from the base effect as it is: neither the coach's power nor the listeners or noise
   * change it.
   */
  aggression: number;
  mood: TalkMood;
  reaction: string;
  /**
   * In the order of the squad passed in; standoutSentence relies on that to find the name by
   * index.
   */
  players: { id: number; morale: number; mood: TalkMood }[];
}

export interface TeamTalkAdvice {
  id: TalkKind;
  why: string;
}

/** From the second leg of a tie the first counts too. */
export function buildTeamTalkContext(
  engine: MatchState,
  team: TeamNumber,
  stats: Readonly<Pair<TeamMatchStats>>,
  score: Readonly<Pair<number>>,
  phase: TalkPhase,
  heat: number,
): TeamTalkContext {
  const opponents = otherTeam(team);
  // Before kick-off score and chances are left out, so diff is the first-leg lead alone. At
  // half-time of a second leg, a lead of 1 and a 0-2 score give 1 - 2 = -1.
  const before = phase === "pre";
  return {
    phase,
    diff: firstLegLead(engine, team) + (before ? 0 : score[team] - score[opponents]),
    xgDiff: before ? 0 : stats[team].xg - stats[opponents].xg,
    strength: strengthLead(engine, team),
    heat,
    morale: meanSquadMorale(engine, team),
  };
}

/**
 * Covers those on the pitch at the time of the call, so a player sent off or on the bench isn't a
 * listener.
 */
export function talkSquad(engine: MatchState, team: TeamNumber): TalkListener[] {
  return playersOnPitch(engine, team).map(({ def }) => ({
    id: def.id,
    name: shortName(def),
    prof: professionalism(def.name),
    composure: def.attrs.composure,
  }));
}

export const meanAttributeStrength = (engine: MatchState, team: TeamNumber): number =>
  meanStrength(playersOnPitch(engine, team));

/**
 * Pools all attributes of all players into one mean with equal weights. The 10 stands in for a
 * side without players, so that the difference of two sides remains a number.
 */
const meanStrength = (players: readonly { def: MatchPlayerDef }[]): number =>
  meanOf(players.flatMap(({ def }) => Object.values(def.attrs))) ?? 10;

const strengthLead = (engine: MatchState, team: TeamNumber): number =>
  meanAttributeStrength(engine, team) - meanAttributeStrength(engine, otherTeam(team));

/** Of those who kicked off: by it a side is a favourite, whoever comes on later. */
export function strengthLeadAtKickOff({ appeared }: MatchState, team: TeamNumber): number {
  // Goes by the time of entry, so starters count even if they were replaced or sent off later.
  const starters = (side: TeamNumber) => appeared.filter((player) => player.team === side && player.on === 0);
  return meanStrength(starters(team)) - meanStrength(starters(otherTeam(team)));
}

/**
 * Players without a morale count as 0, and so does an empty side.
 */
export function meanSquadMorale(engine: MatchState, team: TeamNumber): number {
  return meanOf(playersOnPitch(engine, team).map(({ def }) => def.morale ?? 0)) ?? 0;
}

/**
 * Returns undefined for an empty list instead of dividing by zero, which leaves each caller to
 * choose its own fallback.
 */
const meanOf = (values: readonly number[]): number | undefined =>
  values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : undefined;

/** Players differ by up to this much from what was expected of them, half up and half down. */
const playerNoise = 0.16;
/**
 * Used only without listeners: a single draw then moves the result by up to 0.06 either way.
 */
const squadNoise = 0.12;
/** A player this far from the others is mentioned. */
const standoutGap = 0.17;

/** Takes one draw for each player, or a single one when nobody listens. */
export function applyTeamTalk(
  kind: TalkKind,
  context: TeamTalkContext,
  squad: readonly TalkListener[],
  random: SeededRandom,
): TeamTalkResult {
  const { power = 1 } = context;
  const base = teamTalkBaseEffect(kind, context);
  // Dividing keeps a power above 1 helpful for bad talks too: at 1.25 a base of -0.2 becomes
  // -0.16, where multiplying would give -0.25. Power must not be 0.
  const expected = base.morale >= 0 ? base.morale * power : base.morale / power;
  const players = squad.map((listener) => {
    const effect = playerTalkEffect(kind, expected, context, listener);
    // The noise is added before the mood is taken, so both agree. A draw of 0.5 adds nothing; one
    // of 0 takes off 0.08.
    const morale = clampSigned(effect + (random.next() - 0.5) * playerNoise);
    return { id: listener.id, morale, mood: moodOfMoraleChange(morale) };
  });
  // The squad's change is the mean of the players' final values, noise included. The fallback
  // after ?? draws only for an empty squad, since its right side isn't evaluated otherwise.
  const morale =
    meanOf(players.map((player) => player.morale)) ??
    clampSigned(expected + (random.next() - 0.5) * squadNoise);
  const mood = moodOfMoraleChange(morale);
  const standout = standoutSentence(squad, players, morale);
  return {
    morale,
    aggression: base.aggression,
    mood,
    reaction: teamTalkReaction(kind, mood, context.phase) + (standout && ` ${standout}`),
    players,
  };
}

function standoutSentence(
  squad: readonly TalkListener[],
  players: TeamTalkResult["players"],
  morale: number,
): string {
  let found = -1;
  let widest = standoutGap;
  players.forEach((player, i) => {
    // Each new candidate must beat the widest gap so far, so of two equal gaps the earlier player
    // is named. A gap of exactly 0.17 isn't enough.
    const gap = Math.abs(player.morale - morale);
    if (gap <= widest) return;
    widest = gap;
    found = i;
  });
  if (found < 0) return "";
  const { morale: own, mood } = players[found]!;
  return standoutLine(squad[found]!.name, own > morale, mood);
}

/** The computer's coach gives the talk that promises most. */
export function pickAiTeamTalk(
  context: TeamTalkContext,
  squad: readonly TalkListener[],
  random: SeededRandom,
): TeamTalkResult {
  // bestTalk gets no random source, so the draws are taken only by the talk itself.
  return applyTeamTalk(bestTalk(context, squad), context, squad, random);
}

export function adviseTeamTalk(context: TeamTalkContext, squad: readonly TalkListener[]): TeamTalkAdvice {
  const id = bestTalk(context, squad);
  return { id, why: teamTalkAdviceReason(id, context) };
}

/** The earliest of the best. */
function bestTalk(context: TeamTalkContext, squad: readonly TalkListener[]): TalkKind {
  // Starting with "calm" gives a valid result even if nothing beats it. When the loop comes to
  // "calm" again, its equal effect is skipped.
  let best: TalkKind = "calm";
  let most = expectedTalkEffect(best, context, squad);
  for (const { id } of teamTalkKinds) {
    const effect = expectedTalkEffect(id, context, squad);
    // "nothing to lose" isn't true then
    if (effect <= most || (id === "freedom" && context.isDecisive)) continue;
    best = id;
    most = effect;
  }
  return best;
}

/** Every player's own share, for the engine. */
export function talkPlayerMorale({ players }: TeamTalkResult): Record<number, number> {
  // Object keys are strings at run time, but looking up by a numeric id works the same. Two
  // entries with one id would leave only the later.
  return Object.fromEntries(players.map(({ id, morale }) => [id, morale]));
}
