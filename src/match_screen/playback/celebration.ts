/*
 * Plans and plays the runs after a goal. `planCelebration` takes the positions of the last frame
 * before the gap, finds who celebrates, and stores start, target and speed for each slot in the
 * plan. `celebrationPosition` later reads this plan together with the bridge's elapsed time:
 * players run to their targets during the hold and blend into the next recorded frame during the
 * move. All lists are indexed by player slot, with null for a player who is off the pitch.
 */
import { halfwayX } from "../../engine/constants.ts";
import type { MatchEvent, Point, TeamNumber } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import type { MatchRun } from "../state.ts";
import { isKeeperSlot, playerSlots, slotOfPlayer, slotPosition, teamOfSlot } from "./frame_queries.ts";
import type { CelebrationPlan, StoppageBridge } from "./stoppage.ts";

/** Places around the scorer, offsets in metres; the inner ring comes first. */
const ringOffsets: readonly Point[] = [...ring(6, 4, 0), ...ring(10, 7.6, 0.31)];

/**
 * Only this many team-mates get a place in the rings around the scorer.
 */
const companions = 5;

export function planCelebration(
  { engine, momentLog }: MatchRun,
  i: number,
  goal: MatchEvent,
): CelebrationPlan {
  const frame = engine.frames[i]!;
  const slots = Array.from({ length: playerSlots }, (_, slot) => slot);
  const from = slots.map((slot) => slotPosition(frame, slot));
  const ball = { x: frame.data[0]!, y: frame.data[1]! };
  // The half in which the ball lies tells at which goal line it went in.
  const goalX = ball.x > halfwayX ? 105 : 0;
  const scorer = scorerSlot(engine, from, goal, ball);
  const to = celebrationLayout(from, slots.map(teamOfSlot), slots.map(isKeeperSlot), scorer, goalX);
  const speeds = slots.map((slot) => {
    const a = from[slot];
    const b = to[slot];
    // Aims at a run of 1.9 s: 9.5 m gives a speed of 5. Short ways are held at 1.5 and end sooner,
    // long ones at 8.5 and may not be finished.
    return a && b ? clamp(Math.hypot(b.x - a.x, b.y - a.y) / 1.9, 1.5, 8.5) : 0;
  });
  const moment = momentLog.moments.find(
    ({ kind, outcome, end }) => kind === "shot" && outcome === "goal" && Math.abs(end - goal.t) <= 0.05,
  );
  return {
    from,
    to,
    speeds,
    scorer,
    scoring: goal.team,
    goalX,
    ballY: ball.y,
    goal,
    moment: moment ?? null,
  };
}

/** After an own goal, the nearest player of the side that profits runs off to celebrate. */
function scorerSlot(
  engine: MatchRun["engine"],
  from: readonly (Point | null)[],
  { team, player }: MatchEvent,
  ball: Point,
): number {
  const slot = slotOfPlayer(engine, player);
  // Fails for a scorer who is unknown, missing from the frame or on the other side; then the
  // search below decides.
  if (slot >= 0 && from[slot] && teamOfSlot(slot) === team) return slot;
  let nearest = -1;
  let least = Infinity;
  from.forEach((position, candidate) => {
    if (!position || teamOfSlot(candidate) !== team || isKeeperSlot(candidate)) return;
    const distance = Math.hypot(position.x - ball.x, position.y - ball.y);
    if (distance >= least) return;
    least = distance;
    nearest = candidate;
  });
  // Stays -1 when the side has no outfield player in the frame; the layout then leaves everybody
  // where he is.
  return nearest;
}

/** Where a player is while a goal is celebrated, and on the way back to the restart. */
export function celebrationPosition(match: MatchRun, bridge: StoppageBridge, slot: number): Point | null {
  const { celebration, elapsed, hold, move, i } = bridge;
  if (!celebration) return null;
  // The run sets off 0.35 s after the stop and its clock ends with the hold, so the way back
  // starts from a fixed point.
  const ran = clamp(Math.min(elapsed, hold) - 0.35, 0, Infinity);
  const there = easeToward(celebration.from[slot]!, celebration.to[slot]!, celebration.speeds[slot]!, ran);
  const back = elapsed > hold ? slotPosition(match.engine.frames[i + 1], slot) : null;
  // A player missing from the next frame has nowhere to return to and stays where his run has led.
  if (!there || !back) return there;
  const share = ease((elapsed - hold) / move);
  return { x: there.x + (back.x - there.x) * share, y: there.y + (back.y - there.y) * share };
}

/** Where everybody runs after a goal, by player slot; null stays off the pitch. */
export function celebrationLayout(
  positions: readonly (Point | null)[],
  teams: readonly TeamNumber[],
  keepers: readonly boolean[],
  scorer: number,
  goalX: number,
): (Point | null)[] {
  // Copies, so the caller's positions are not changed. Keepers keep this copy as their target, and
  // so does everybody if the scorer is absent.
  const targets = positions.map((position) => position && { ...position });
  const from = positions[scorer];
  if (!from) return targets;
  const spot = scorerSpot(from, goalX);
  targets[scorer] = spot;

  const side = teams[scorer];
  const mates: number[] = [];
  positions.forEach((position, slot) => {
    if (!position || keepers[slot] || slot === scorer) return;
    if (teams[slot] === side) mates.push(slot);
    else {
      // Opponents shift 3 m toward the goal line where the goal fell, and 8 % of the way to the
      // middle of the pitch's width.
      targets[slot] = {
        x: position.x + Math.sign(goalX - halfwayX) * 3,
        y: position.y + (34 - position.y) * 0.08,
      };
    }
  });
  // The nearest come first, because they choose their places first and only the first few get one.
  mates.sort((a, b) => distance(positions[a]!, spot) - distance(positions[b]!, spot));

  // Places outside the pitch or right at its edge are dropped, so near a corner fewer may be left.
  const places = ringOffsets
    .map((offset) => ({ x: spot.x + offset.x, y: spot.y + offset.y }))
    .filter(({ x, y }) => x > 0.8 && x < 104.2 && y > 0.8 && y < 67.2);
  mates.forEach((slot, order) => {
    const position = positions[slot]!;
    const place = order < companions ? takeNearestPlace(places, position, spot) : null;
    // Without a place in the rings a team-mate covers 35 % of the way to the scorer.
    targets[slot] = place ?? {
      x: position.x + (spot.x - position.x) * 0.35,
      y: position.y + (spot.y - position.y) * 0.35,
    };
  });
  return targets;
}

/** Where a run of so many seconds has led, slowing down toward its end. */
export function easeToward(from: Point | null, to: Point | null, speed: number, time: number): Point | null {
  if (!from || !to) return from;
  const way = distance(from, to);
  // Also keeps the division below from dividing by zero.
  if (way < 1e-6) return from;
  const left = 1 - Math.min(1, (speed * time) / way);
  // The way still left shrinks with the square, so the run starts fast and ends gently after `way
  // / speed` seconds.
  const share = 1 - left * left;
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
}

/** Toward the corner flag on his side of the goal. */
function scorerSpot(from: Point, goalX: number): Point {
  const flag = { x: goalX, y: from.y < 34 ? 0 : 68 };
  const way = distance(from, flag);
  // Goes 80 % of the way but at most 14 m: 10 m from the flag he runs 8 m, 25 m from it 14 m.
  const share = way > 0 ? Math.min(14, 0.8 * way) / way : 0;
  return {
    x: clamp(from.x + (flag.x - from.x) * share, 4, 101),
    y: clamp(from.y + (flag.y - from.y) * share, 4, 64),
  };
}

function takeNearestPlace(places: Point[], player: Point, spot: Point): Point | null {
  let best = -1;
  let lowest = Infinity;
  places.forEach((place, i) => {
    // Nearness to the scorer counts three times. An inner place costs 12 for this and an outer one
    // 22.8, so an outer place wins only if it is more than 10.8 m nearer to the player.
    const cost = 3 * distance(place, spot) + distance(place, player);
    if (cost < lowest) {
      lowest = cost;
      best = i;
    }
  });
  // Taking the place out of the caller's list keeps two players from getting the same one; null
  // when none is left.
  return best < 0 ? null : (places.splice(best, 1)[0] ?? null);
}

/**
 * Points spread evenly on a circle around the origin; `start` turns the whole ring and is in
 * radians.
 */
function ring(count: number, radius: number, start: number): Point[] {
  return Array.from({ length: count }, (_, i) => {
    const angle = start + (i / count) * 2 * Math.PI;
    return { x: radius * Math.cos(angle), y: radius * Math.sin(angle) };
  });
}

function distance(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
