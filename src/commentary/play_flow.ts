import { halfwayX } from "../engine/constants.ts";
import { eventIndexAfter, periodStarts, toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import { isLongBall, lastPlay } from "./build_up.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  minuteAt,
  minutesLeft,
  shotsBetween,
  sideValues,
  sideWord,
  tieMargin,
} from "./composer_state.ts";
import { chaseFrom } from "./midfield_lines.ts";

const flowWindow = 75;

/** Seconds after a shot in which nobody says that its side hardly sees the ball. */
const aWhile = 180;

/** Almost half of the pitch lies outside the middle, so only a far greater share of play is worth a word. */
const mostlyWide = 0.62;

/** Metres that the sides come forward on average; beyond, the ball goes from one box to the other. */
const inMidfield = 64;

/** Metres from the halfway line. */
const middleThird = 17.5;

/** Passes without which the ball has mostly lain there, for a corner say. */
const atPlay = 5;

/** Neither side has the ball for itself, and neither has to hurry. */
const isEven = (c: Composer, t: number, share: number): boolean =>
  share < 0.6 && Math.abs(tieMargin(c, 0)) <= (minuteAt(c, t) < chaseFrom ? 1 : 0) && minutesLeft(c, t) > 5;

/** After a goal nobody plays until then. */
const isBeforeKickoff = ({ engine: { events }, lastGoalAt }: Composer, t: number): boolean =>
  !events.some((event) => event.type === "kickoff" && event.t > lastGoalAt && event.t <= t);

/** Whether every fourth pass has gone to him. */
const isHub = (passes: readonly MatchEvent[], player: number | undefined): boolean =>
  4 * passes.filter(({ other }) => other === player).length >= passes.length;

const restarts = new Set<MatchEvent["type"]>(["throwin", "corner", "freekick", "goalkick"]);

/** Whether the side has given the ball away for good, if only by putting it off the pitch. */
const isLost = ({ type, ok }: MatchEvent): boolean =>
  type === "foul" || type === "offside" || type === "miss" || (type === "pass" && ok === false);

/** Reads the play of the last seconds from the recorded positions. */
export function readPlayFlow(c: Composer, t: number): string {
  const { engine, picker } = c;
  if (periodStarts(engine).some((start) => start > 0 && start <= t && t - start < 40)) return "";
  if (isBeforeKickoff(c, t)) return "";
  const frames = engine.frames.slice(
    eventIndexAfter(engine.frames, t - flowWindow),
    eventIndexAfter(engine.frames, t),
  );
  if (frames.length < 5) return "";

  const possession = [0, 0];
  const depths = [0, 0];
  let wide = 0;
  /** of each side, how much further right than left */
  const balance = [0, 0];
  for (const { t: at, poss, data } of frames) {
    const { ax, ay } = toAttackingCoords(engine, poss, at, data[0]!, data[1]!);
    possession[poss]!++;
    depths[poss]! += ax;
    if (Math.abs(ay - 34) > 18) {
      wide++;
      balance[poss]! += ay > 34 ? 1 : -1;
    }
  }
  const team: TeamNumber = possession[0]! >= possession[1]! ? 0 : 1;
  const share = possession[team]! / frames.length;
  const depth = (depths[0]! + depths[1]!) / frames.length;
  const ownDepth = depths[team]! / possession[team]!;
  const now = frames.at(-1)!;
  const last = lastPlay(c, eventIndexAfter(engine.events, t));
  const isOthersBall = last !== undefined && (last.team === team ? isLost(last) : restarts.has(last.type));
  // it may have been lost a moment ago
  const hasBall = now.poss === team && !isOthersBall;
  const isUpNow =
    !isOthersBall && toAttackingCoords(engine, team, now.t, now.data[0]!, now.data[1]!).ax > halfwayX;
  const haveJustShot = shotsBetween(c, t - aWhile, t)[otherTeam(team)] > 0;

  const events = engine.events.slice(
    eventIndexAfter(engine.events, t - flowWindow),
    eventIndexAfter(engine.events, t),
  );
  const passes = events.filter((e) => e.type === "pass" && e.ok);
  const own = passes.filter((e) => e.team === team);
  const longPasses = passes.filter((e) => isLongBall(c, e)).length;
  const shots = events.filter((e) => e.type === "shot");

  const key = (() => {
    if (shots.length >= 2 && shots.some((e) => e.team !== team)) return "tempo";
    if (minuteAt(c, t) > 72 && chance(c, 0.25)) return "tired";
    if (share > 0.68 && own.length > 10 && hasBall && !haveJustShot) return "poss";
    if (share > 0.58 && depth > 64 && own.length >= atPlay && isUpNow) return "press";
    if (wide / frames.length > mostlyWide) return "wide";
    if (longPasses >= 5) return "long";
    if (depth < 45 && share > 0.55 && hasBall) return "deep";
    return "mid";
  })();
  // a spell with a shot in it is not a quiet one
  const isInTheMiddle = Math.abs(now.data[0]! - halfwayX) < middleThird;
  if (key === "mid" && (depth > inMidfield || shots.length > 0 || !isInTheMiddle)) return "";
  // a side that passes along the touchline in its own half isn't coming down the wing
  if (key === "wide" && (ownDepth < halfwayX || !isUpNow)) return "";
  const pass = own.at(-1);
  const { FLOW } = c.banks.play;
  const more: Partial<Record<typeof key, BankLeaf>> = {
    poss: [
      ...(isHub(own, pass?.other) ? FLOW.hub : []),
      ...(tieMargin(c, team) < 0 ? [] : FLOW.calm),
      ...(tieMargin(c, team) > 0 ? [] : FLOW.waiting),
    ],
    mid: [
      ...(isEven(c, t, share) ? FLOW.even : []),
      ...(minuteAt(c, t) < 30 && c.score[0] + c.score[1] === 0 ? FLOW.early : []),
    ],
    deep: tieMargin(c, team) > 0 ? [] : FLOW.called,
  };
  return picker.pick([...FLOW[key], ...(more[key] ?? [])], {
    ...sideValues(c, team),
    who: commentaryPlayerName(c, pass?.other ?? pass?.player),
    side: sideWord(balance[team]! >= 0),
  });
}
