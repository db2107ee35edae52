import { clamp } from "../../model/clamp.ts";
import type { TalkKind, TalkMood, TalkPhase } from "./talk_tables.ts";

/** A team's situation at a talk. */
export interface TeamTalkContext {
  phase: TalkPhase;
  /** goals ahead, those of a first leg included */
  diff: number;
  /** expected goals ahead; 0 before kick-off */
  xgDiff: number;
  /** mean attribute strength above the opponents' */
  strength: number;
  /** of the occasion, 0 to 1 */
  heat: number;
  /** mean morale of the players on the pitch, -1 to 1 */
  morale: number;
  /** how well the coach talks; 1 for an ordinary one */
  power?: number;
  /** the season's last rounds, with a place to be won or lost */
  isDecisive?: boolean;
}

/** A player who listens. */
export interface TalkListener {
  id: number;
  name: string;
  /** professionalism and composure, 1 to 20 */
  prof: number;
  composure: number;
}

interface TalkEffect {
  morale: number;
  aggression: number;
}

export const clampSigned = (x: number): number => clamp(x, -1, 1);

const positivePart = (x: number): number => Math.max(0, x);

export const moodOfMoraleChange = (x: number): TalkMood => (x >= 0.15 ? "up" : x <= -0.1 ? "down" : "flat");

/** A smaller difference in strength makes no favourite. */
export const favouriteGap = 0.6;

/** How much the team is the favourite, -1 to 1, and how nervous the occasion makes it, 0 to 1. */
export function talkFavouriteAndNerves({ strength, heat, morale }: TeamTalkContext): {
  fav: number;
  nerves: number;
} {
  return {
    fav: clampSigned(strength / 1.2),
    nerves: clamp(heat * (1 - 0.5 * positivePart(morale)), 0, 1),
  };
}

/** What a talk does to a team of ordinary players. */
export function teamTalkBaseEffect(kind: TalkKind, context: TeamTalkContext): TalkEffect {
  const before = context.phase === "pre";
  return {
    morale: before ? moraleBeforeKickOff(kind, context) : moraleDuringMatch(kind, context),
    aggression: kind === "demand" ? 0.2 : kind === "angry" ? (before ? 0.5 : 0.6) : 0,
  };
}

function moraleBeforeKickOff(kind: TalkKind, context: TeamTalkContext): number {
  const { diff, heat, morale } = context;
  const { fav, nerves } = talkFavouriteAndNerves(context);
  const favourite = positivePart(fav);
  const outsider = positivePart(-fav);
  const low = positivePart(-morale);
  switch (kind) {
    case "calm":
      return 0.08 + 0.28 * nerves - 0.06 * favourite;
    case "praise":
      return 0.1 + 0.25 * low + 0.12 * outsider - 0.18 * favourite * (1 - heat) - (diff > 0 ? 0.08 : 0);
    case "warn":
      return 0.02 + 0.3 * favourite * (1 - 0.5 * heat) - 0.2 * outsider + (diff > 0 ? 0.12 : 0);
    case "demand":
      return 0.12 + 0.12 * positivePart(morale) - 0.32 * nerves + 0.08 * favourite + (diff < 0 ? 0.1 : 0);
    case "angry":
      return -0.22 + 0.45 * positivePart(low - 0.25);
    case "freedom":
      return 0.3 * outsider - 0.25 * favourite + 0.05 * nerves - (diff > 0 ? 0.1 : 0);
  }
}

function moraleDuringMatch(kind: TalkKind, context: TeamTalkContext): number {
  const { diff, xgDiff } = context;
  const { fav, nerves } = talkFavouriteAndNerves(context);
  const ahead = diff > 0;
  const behind = diff < 0;
  const better = xgDiff > 0.35;
  const worse = xgDiff < -0.35;
  switch (kind) {
    case "calm":
      return (ahead ? 0.28 : !behind ? 0.15 : diff === -1 ? 0.12 : -0.05) + 0.12 * nerves;
    case "praise":
      if (ahead) return worse ? 0.02 : 0.32;
      if (behind) return better ? 0.14 : -0.25;
      return better ? 0.26 : 0.02;
    case "warn":
      if (ahead) return (diff === 1 ? 0.3 : 0.18) - (better ? 0 : 0.04);
      return behind ? -0.1 : worse ? 0.14 : 0.05;
    case "demand":
      return (ahead ? 0.1 : behind ? 0.24 : 0.28) - 0.15 * nerves;
    case "angry":
      if (ahead) return -0.35;
      if (behind) return better ? -0.15 : diff >= -2 ? 0.3 : 0.08;
      return worse ? 0.18 : -0.2;
    case "freedom":
      if (fav < -0.5) return ahead ? 0.08 : 0.28;
      return ahead ? -0.22 : !behind ? 0.02 : diff === -1 ? 0.06 : 0.12;
  }
}

/** One player's share of it: professionals are harder to move, and each has his ear for some talks. */
export function playerTalkEffect(
  kind: TalkKind,
  morale: number,
  context: TeamTalkContext,
  { prof, composure }: Pick<TalkListener, "prof" | "composure">,
): number {
  const pro = clampSigned((prof - 12) / 8);
  const jitters = clampSigned((10 - composure) / 8);
  const effect = morale * (1 - 0.35 * pro);
  switch (kind) {
    case "angry":
    case "demand":
      return effect - 0.12 * jitters + 0.06 * pro;
    case "calm":
    case "freedom":
      return effect + 0.05 * positivePart(jitters);
    case "praise":
      return effect - 0.1 * positivePart(-pro) * positivePart(talkFavouriteAndNerves(context).fav);
    case "warn":
      return effect + 0.04 * pro;
  }
}

/** The mean effect on these players, without chance and without the coach's own gift. */
export function expectedTalkEffect(
  kind: TalkKind,
  context: TeamTalkContext,
  squad: readonly TalkListener[],
): number {
  const { morale } = teamTalkBaseEffect(kind, context);
  if (squad.length === 0) return morale;
  return (
    squad.reduce((sum, listener) => sum + playerTalkEffect(kind, morale, context, listener), 0) / squad.length
  );
}
