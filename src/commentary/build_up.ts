import { halfwayX, pitchCentreY } from "../engine/constants.ts";
import { eventIndexAfter, toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, MatchFrame, MatchState, TeamNumber } from "../engine/match_state.ts";
import { slotPlayerAt } from "../engine/queries.ts";
import type { Composer } from "./composer_state.ts";

const besidePlay = new Set<MatchEvent["type"]>(["sub", "tactic", "yellow", "red", "injury"]);

/** What happened on the pitch before that event: benches and referees work while the ball is out. */
export function lastPlay({ engine: { events } }: Composer, index: number): MatchEvent | undefined {
  let i = index - 1;
  while (i >= 0 && besidePlay.has(events[i]!.type)) i--;
  return events[i];
}

/** Whether the taker has shot at once, though he was free to do something else with it. */
export function isFreeKick(c: Composer, shot: MatchEvent): boolean {
  const before = lastPlay(c, c.engine.events.indexOf(shot));
  return before?.type === "freekick" && before.player === shot.player;
}

/** Whether the scorer's own cross or pass went in, with no shot. */
export function isStray(c: Composer, goal: MatchEvent): boolean {
  const before = lastPlay(c, c.engine.events.indexOf(goal));
  return (before?.type === "cross" || before?.type === "pass") && before.player === goal.player;
}

/** Passes in a row that a side has played since it got the ball. */
export function passesBefore({ engine: { events } }: Composer, { t, team }: MatchEvent): number {
  let count = 0;
  for (let i = eventIndexAfter(events, t) - 1; i >= 0; i--) {
    const { type, team: side, ok } = events[i]!;
    // a tackle that was lost has not stopped them
    const isBeside = besidePlay.has(type) || type === "shot" || type === "goal";
    if (isBeside || (type === "tackle" && side !== team && !ok)) continue;
    if (side !== team || ok === false || (type !== "pass" && type !== "cross")) break;
    count++;
  }
  return count;
}

/** Whether the side has the ball in the others' half; true when nobody recorded the match. */
export function isUpThePitch(c: Composer, t: number, team: TeamNumber): boolean {
  const { engine } = c;
  const { frames } = engine;
  const last = lastPlay(c, eventIndexAfter(engine.events, t));
  // it still counts as theirs until the goal kick is taken
  if (last?.type === "miss" || last?.type === "goalkick") return false;
  const now = frames[eventIndexAfter(frames, t) - 1];
  if (!now) return true;
  const { ax } = toAttackingCoords(engine, team, now.t, now.data[0]!, pitchCentreY);
  return now.poss === team && ax > halfwayX;
}

/** Seconds for which the others must have had the ball before anybody speaks of pressing. */
const longEnough = 3;

/** Seconds before a shot in which the ball was won for it. */
const justBefore = 7;

/** Whether the other side had been playing in its own half when it lost the ball for this shot. */
export function wasInPossession({ engine }: Composer, { team, t }: MatchEvent): boolean {
  const { frames } = engine;
  let lost = -1;
  for (let i = eventIndexAfter(frames, t) - 1; i >= 0; i--) {
    const frame = frames[i]!;
    const { ax } = toAttackingCoords(engine, team, frame.t, frame.data[0]!, pitchCentreY);
    if (frame.poss === team || ax < halfwayX) {
      if (lost >= 0 || t - frame.t > justBefore) return false;
    } else {
      if (lost < 0) lost = frame.t;
      if (lost - frame.t >= longEnough) return true;
    }
  }
  // nobody recorded the match
  return frames.length === 0;
}

/** Seconds for which a shot can be in the air. */
export const longestShot = 3;

/** Seconds after a pass in which somebody has it, or it is nobody's pass any more. */
export const longestFlight = 6;

/** Who had the ball next: not always the man it was meant for. Undefined while nobody has, or when nobody recorded the match. */
export function nextOnTheBall({ engine }: Composer, { t, player }: MatchEvent): number | undefined {
  const { frames } = engine;
  for (let i = eventIndexAfter(frames, t); i < frames.length && frames[i]!.t <= t + longestFlight; i++) {
    const { owner, t: at } = frames[i]!;
    const id = owner < 0 ? undefined : slotPlayerAt(engine, owner, at)?.id;
    if (id !== undefined && id !== player) return id;
  }
  return undefined;
}

/** Metres by which a pass went beyond the place it was meant for, below 0 when it fell short; 0 when nobody recorded it. */
export function missedBy(
  { engine }: Composer,
  { t, player, x = 0, y = 0, x2 = 0, y2 = 0 }: MatchEvent,
): number {
  const flight = engine.frames.slice(
    eventIndexAfter(engine.frames, t),
    eventIndexAfter(engine.frames, t + longestFlight),
  );
  const isTaken = ({ owner, t: at }: MatchFrame) =>
    owner >= 0 && slotPlayerAt(engine, owner, at)?.id !== player;
  const end = flight.find(isTaken) ?? flight.at(-1);
  const [dx, dy] = [x2 - x, y2 - y];
  const length = Math.sqrt(dx * dx + dy * dy);
  if (!end || length === 0) return 0;
  return ((end.data[0]! - x) * dx + (end.data[1]! - y) * dy) / length - length;
}

/** Seconds within which a side that lost the ball wins it back at once. */
const atOnce = 6;

export function hasJustLostIt({ engine: { frames } }: Composer, { t, team }: MatchEvent): boolean {
  const from = eventIndexAfter(frames, t - atOnce);
  return frames.slice(from, eventIndexAfter(frames, t - 0.3)).some(({ poss }) => poss === team);
}

/** Players of a side in a frame, and the place of the first one's x in its numbers. */
const slots = 11;
const firstX = 3;

/** Metres from which a pass is a long one: it is also lifted over a man who stands near. */
const longWay = 30;
/** Metres towards his own goal from which it is no attack. */
const wayBack = 10;
/** Metres up the pitch from which any pass is a ball across the box. */
const byTheGoalLine = 90;

export function isLongBall({ engine }: Composer, { team, t, detail, ...pass }: MatchEvent): boolean {
  const { x = halfwayX, y = pitchCentreY, x2 = x, y2 = y } = pass;
  const depth = (at: number) => toAttackingCoords(engine, team, t, at, pitchCentreY).ax;
  const isFar = (x2 - x) ** 2 + (y2 - y) ** 2 >= longWay ** 2;
  return detail === "long" && isFar && depth(x) < byTheGoalLine && depth(x) - depth(x2) < wayBack;
}

/** Metres from the middle beyond which a man has the corner flag in front of him, not the goal. */
const outWide = 22;

/** Whether the man who gets the pass then has nobody but one man and the keeper in front of him. */
export function isBehindDefence({ engine }: Composer, { t, team, other }: MatchEvent): boolean {
  const { frames } = engine;
  const isHis = ({ owner, t: at }: MatchFrame) => owner >= 0 && slotPlayerAt(engine, owner, at)?.id === other;
  const end = eventIndexAfter(frames, t + longestFlight);
  const got = frames.slice(eventIndexAfter(frames, t), end).find(isHis);
  if (!got || Math.abs(got.data[1]! - pitchCentreY) > outWide) return false;
  return menInFront(engine, team, got) <= 2;
}

/** Opponents between the ball and their goal, the keeper among them. */
function menInFront(engine: MatchState, team: TeamNumber, { t, data }: MatchFrame): number {
  const depth = (x: number) => toAttackingCoords(engine, team, t, x, pitchCentreY).ax;
  const ball = depth(data[0]!);
  let inFront = 0;
  for (let slot = team === 0 ? slots : 0, i = 0; i < slots; i++, slot++) {
    if (depth(data[firstX + 2 * slot]!) > ball) inFront++;
  }
  return inFront;
}

/** Men behind the ball that make a crowd. */
const crowd = 8;

/** Whether the others are back in numbers; true when nobody recorded the match. */
export function areBack({ engine }: Composer, { t, team }: MatchEvent): boolean {
  const now = engine.frames[eventIndexAfter(engine.frames, t) - 1];
  return !now || menInFront(engine, team, now) >= crowd;
}

/** Whether the man who got the pass is taking the ball back by that time. */
export function turnsBack({ engine }: Composer, { t, team, other }: MatchEvent, until: number): boolean {
  const { frames } = engine;
  const depths = frames
    .slice(eventIndexAfter(frames, t), eventIndexAfter(frames, until))
    .filter(({ owner, t: at }) => owner >= 0 && slotPlayerAt(engine, owner, at)?.id === other)
    .map(({ t: at, data }) => toAttackingCoords(engine, team, at, data[0]!, pitchCentreY).ax);
  return depths.length > 0 && depths.at(-1)! < depths[0]!;
}

interface Carry {
  metres: number;
  seconds: number;
}

/** How far and how long the scorer had the ball before he shot; zeros when nobody recorded the match. */
export function carryBefore({ engine }: Composer, { t, player }: MatchEvent): Carry {
  const { frames } = engine;
  let [first, last]: (MatchFrame | undefined)[] = [];
  for (let i = eventIndexAfter(frames, t) - 1; i >= 0; i--) {
    const frame = frames[i]!;
    // his shot is in the air, or the ball has run on a little
    if (frame.owner < 0) continue;
    if (slotPlayerAt(engine, frame.owner, frame.t)?.id !== player) break;
    last ??= frame;
    first = frame;
  }
  if (!first || !last) return { metres: 0, seconds: 0 };
  const [x, y] = [last.data[0]! - first.data[0]!, last.data[1]! - first.data[1]!];
  return { metres: Math.sqrt(x * x + y * y), seconds: last.t - first.t };
}

export function cameFromThroughBall(c: Composer, shot: MatchEvent): boolean {
  if (shot.ctx === "rebound") return false;
  const { events } = c.engine;
  for (let i = eventIndexAfter(events, shot.t) - 1; i >= 0 && events[i]!.t >= shot.t - 8; i--) {
    const { type, detail, player, other } = events[i]!;
    if (type === "pass" && detail === "through" && player === shot.assist && other === shot.player)
      return true;
  }
  return false;
}
