import { halfwayX } from "../../engine/constants.ts";
import type { Point } from "../../engine/match_state.ts";
import { ease } from "../../model/ease.ts";
import { floodlightsFull } from "../../stadium/floodlights.ts";

/*
 * The ways of players and officials onto the pitch. Times are seconds of the scene, places pitch metres.
 */

/** The tunnel's mouth, behind the touchline on the halfway line. */
export const tunnelPosition: Readonly<Point> = { x: halfwayX, y: 71.5 };

export const walkoutTiming = {
  lights: floodlightsFull,
  /** the line-up board comes and goes */
  boardIn: 1,
  boardOut: 4,
  walkStart: 1.6,
  /** between one player of a side and the next */
  stagger: 0.24,
  /** m/s */
  speed: 14,
  /** where they stand in line, and how far behind it they come along */
  lineY: 47,
  lane: 3.4,
  /** the line breaks; everybody is on his spot */
  hold: 7,
  breakEnd: 8.3,
  whistle: 8.3,
  end: 8.8,
  skipAfter: 0.6,
} as const;

export const walkOnTiming = { start: 0.2, stagger: 0.15, speed: 26, whistle: 3.45, end: 3.9 } as const;

/** From the middle of the tunnel to the lane of either side. */
const walkOnLaneOffset = 2.5;

export const canSkipWalkout = (t: number): boolean => t >= walkoutTiming.skipAfter;

/** A walker's place in the stream out of the tunnel and in the line. */
export interface WalkoutSlot {
  order: number;
  colX: number;
  rowX: number;
}

/** Officials as referee, first and second assistant; players in the engine's order. */
interface WalkoutSlots {
  officials: WalkoutSlot[];
  home: WalkoutSlot[];
  away: WalkoutSlot[];
}

const middleX = tunnelPosition.x;
const columnOffset = 2.2;

export function walkoutSlots(homeCount: number, awayCount: number): WalkoutSlots {
  const official = (x: number): WalkoutSlot => ({ order: 0, colX: x, rowX: x });
  const side = (count: number, toward: 1 | -1): WalkoutSlot[] =>
    Array.from({ length: count }, (_, i) => ({
      order: 1 + i,
      colX: middleX + toward * columnOffset,
      rowX: middleX + toward * (4.9 + 3.05 * (count - 1 - i)),
    }));
  return {
    officials: [official(middleX), official(middleX - columnOffset), official(middleX + columnOffset)],
    home: side(homeCount, -1),
    away: side(awayCount, 1),
  };
}

/** Slows down over the last metres of a way of that length and stops at its end. */
function easeWalkDistance(distance: number, length: number): number {
  const braking = Math.min(3, length / 2);
  const over = distance - (length - braking);
  if (over <= 0) return distance;
  if (over >= 2 * braking) return length;
  return length - braking + over - (over * over) / (4 * braking);
}

/** Null while he is still in the tunnel. */
export function walkoutPosition({ order, colX, rowX }: WalkoutSlot, t: number): Point | null {
  const { walkStart, stagger, speed, lineY, lane } = walkoutTiming;
  const walked = (t - walkStart - order * stagger) * speed;
  if (walked <= 0) return null;
  const { y: mouthY } = tunnelPosition;
  if (rowX === colX) return { x: colX, y: mouthY - easeWalkDistance(walked, mouthY - lineY) };

  // Out of the tunnel, round into the lane, along it, and round again into the line
  const laneY = lineY + lane;
  const aside = Math.abs(rowX - colX);
  const side = Math.sign(rowX - colX);
  const inner = Math.min(1.4, aside / 2, lane / 2);
  const outer = Math.min(6, aside - inner);
  const straight = mouthY - laneY - outer;
  const firstBend = (Math.PI / 2) * outer;
  const along = aside - outer - inner;
  const secondBend = (Math.PI / 2) * inner;
  let way = easeWalkDistance(walked, straight + firstBend + along + secondBend + lane - inner);
  if (way <= straight) return { x: colX, y: mouthY - way };
  way -= straight;
  if (way <= firstBend) {
    const turn = way / outer;
    return {
      x: colX + side * outer * (1 - Math.cos(turn)),
      y: laneY + outer * (1 - Math.sin(turn)),
    };
  }
  way -= firstBend;
  if (way <= along) return { x: colX + side * (outer + way), y: laneY };
  way -= along;
  if (way <= secondBend) {
    const turn = way / inner;
    return {
      x: rowX - side * inner * (1 - Math.sin(turn)),
      y: laneY - inner * (1 - Math.cos(turn)),
    };
  }
  return { x: rowX, y: laneY - inner - (way - secondBend) };
}

/** From the line to the spot for the kick-off. */
export function walkoutBreakPosition(from: Point, to: Point, t: number): Point {
  const { hold, breakEnd } = walkoutTiming;
  const share = ease((t - hold) / (breakEnd - hold));
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share };
}

/** The way of one walker back out. */
interface WalkOnEntry {
  order: number;
  /** his lane out of the tunnel */
  exitX: number;
  spot: Point;
}

/** By slot of the engine; null for a slot that nobody fills. */
export interface WalkOnPlan {
  players: (WalkOnEntry | null)[];
  officials: WalkOnEntry[];
}

/** Each side comes out on the half that it plays in, the man with the longest way first. */
export function walkOnPlan(
  playerSpots: readonly (Point | null)[],
  officialSpots: readonly Point[],
): WalkOnPlan {
  const players: WalkOnPlan["players"] = playerSpots.map(() => null);
  const slotsOfSide = playerSpots.length / 2;
  for (const first of [0, slotsOfSide]) {
    const walkers = playerSpots
      .slice(first, first + slotsOfSide)
      .flatMap((spot, i) => (spot ? [{ slot: first + i, spot }] : []));
    const meanX = walkers.reduce((sum, { spot }) => sum + spot.x, 0) / walkers.length;
    const exitX = laneOf(meanX);
    const way = ({ spot }: { spot: Point }) => Math.hypot(spot.x - exitX, spot.y - tunnelPosition.y);
    walkers
      .sort((a, b) => way(b) - way(a))
      .forEach(({ slot, spot }, i) => {
        players[slot] = { order: 1 + i, exitX, spot };
      });
  }
  const officials = officialSpots.map((spot, i) => ({
    order: 0,
    exitX: i === 0 ? middleX : laneOf(spot.x),
    spot,
  }));
  return { players, officials };
}

const laneOf = (x: number): number => middleX + (x < middleX ? -walkOnLaneOffset : walkOnLaneOffset);

const curveSteps = 12;
const curveLengths = new Float64Array(curveSteps + 1);

/** On a bend from the tunnel to his spot; null before he sets off. */
export function walkOnPosition(entry: WalkOnEntry, t: number): Point | null {
  const { start, stagger, speed } = walkOnTiming;
  const walked = (t - start - entry.order * stagger) * speed;
  if (walked <= 0) return null;
  for (let k = 1; k <= curveSteps; k++) {
    const from = (k - 1) / curveSteps;
    const to = k / curveSteps;
    const dx = curveX(entry, to) - curveX(entry, from);
    const dy = curveY(entry, to) - curveY(entry, from);
    curveLengths[k] = curveLengths[k - 1]! + Math.hypot(dx, dy);
  }
  const way = easeWalkDistance(walked, curveLengths[curveSteps]!);
  let k = 1;
  while (k < curveSteps && curveLengths[k]! < way) k++;
  const from = curveLengths[k - 1]!;
  const share = (way - from) / Math.max(1e-9, curveLengths[k]! - from);
  const u = Math.min(1, (k - 1 + share) / curveSteps);
  return { x: curveX(entry, u), y: curveY(entry, u) };
}

/** The bend begins straight ahead: its middle point lies in his lane. */
const curveX = ({ exitX, spot }: WalkOnEntry, u: number): number => exitX + u * u * (spot.x - exitX);

function curveY({ spot }: WalkOnEntry, u: number): number {
  const { y: mouthY } = tunnelPosition;
  const controlY = mouthY - 0.5 * Math.max(0, mouthY - spot.y);
  const v = 1 - u;
  return v * v * mouthY + 2 * v * u * controlY + u * u * spot.y;
}
