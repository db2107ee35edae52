import { halfwayX } from "../engine/constants.ts";
import type { Pair, Point, TeamNumber } from "../engine/match_state.ts";
import { clamp } from "../model/clamp.ts";
import { colourDistance } from "../model/colours.ts";

/** Metres and metres a second. */
export interface MovingOfficial {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

export interface MatchOfficials {
  ref: MovingOfficial;
  /** the first runs the line above the pitch and covers the left half */
  ar: Pair<MovingOfficial>;
  /** how far each assistant's flag is raised, 0 to 1 */
  flag: Pair<number>;
}

/** What they follow: the moment of play on show. */
export interface OfficialsFrame {
  ball: Point;
  /** null for players off the pitch */
  players: readonly ({ x: number; y: number; team: TeamNumber } | null)[];
  /** the side defending the goal at x 105 */
  rightDef: TeamNumber;
}

/** What a decision asks of them. */
export interface OfficialsOverride {
  /** a spot that the referee must reach */
  ref?: Point | undefined;
  /** an assistant flags an offside at this line */
  flag?: { side: TeamNumber; x: number } | undefined;
}

const assistantLineY: Readonly<Pair<number>> = [-0.95, 68.95];

/** Seconds. */
const longestStep = 0.1;

const kitChoices = ["#a8527c", "#1a1c1e", "#a3b455", "#4689a6"] as const;

export function newMatchOfficials(): MatchOfficials {
  return {
    ref: { x: halfwayX, y: 42, vx: 0, vy: 0 },
    ar: [
      { x: 30, y: assistantLineY[0], vx: 0, vy: 0 },
      { x: 75, y: assistantLineY[1], vx: 0, vy: 0 },
    ],
    flag: [0, 0],
  };
}

const refereeSpot: Point = { x: 0, y: 0 };

export function moveMatchOfficials(
  officials: MatchOfficials,
  frame: OfficialsFrame,
  dt: number,
  overrides: OfficialsOverride | null = null,
): void {
  const steps = Math.max(1, Math.ceil(dt / longestStep));
  const step = dt / steps;
  const called = overrides?.ref;
  const spot = called ?? refereeTarget(frame, refereeSpot);
  const flag = overrides?.flag;
  const left = flag?.side === 0 ? flag.x : assistantTargetX(frame, 0);
  const right = flag?.side === 1 ? flag.x : assistantTargetX(frame, 1);
  for (let i = 0; i < steps; i++) {
    steerOfficial(officials.ref, spot.x, spot.y, step, called ? 7.5 : 6.5, 3.5);
    runLine(officials.ar[0], left, assistantLineY[0], step);
    runLine(officials.ar[1], right, assistantLineY[1], step);
  }
  const share = Math.min(1, 6 * dt);
  for (const side of [0, 1] as const) {
    officials.flag[side] += ((flag?.side === side ? 1 : 0) - officials.flag[side]) * share;
  }
}

/** On his diagonal, near the ball but never in the way. */
export function refereeTarget({ ball, players }: OfficialsFrame, out: Point = { x: 0, y: 0 }): Point {
  const diagonalY = 58 - ((clamp(ball.x, 16, 89) - 16) / 73) * 48;
  out.x = 0.85 * ball.x + 7.875;
  out.y = 0.55 * diagonalY + 0.45 * ball.y;
  if (Math.hypot(out.x - ball.x, out.y - ball.y) < 0.5) {
    out.x = ball.x;
    out.y = ball.y + (ball.y < 34 ? 8 : -8);
  } else {
    keepAway(out, ball, 8);
  }
  for (const player of players) if (player) keepAway(out, player, 2.6);
  out.x = clamp(out.x, 2, 103);
  out.y = clamp(out.y, 2, 66);
  return out;
}

/** Level with the second-last defender, or with the ball when it is nearer to the goal line. */
export function assistantTargetX({ ball, players, rightDef }: OfficialsFrame, side: TeamNumber): number {
  const defending = side === 1 ? rightDef : 1 - rightDef;
  const toward = side === 1 ? 1 : -1;
  // distances toward the goal line, mirrored so that larger is nearer to it
  let last = -Infinity;
  let secondLast = -Infinity;
  for (const player of players) {
    if (!player || player.team !== defending) continue;
    const x = player.x * toward;
    if (x > last) {
      secondLast = last;
      last = x;
    } else if (x > secondLast) secondLast = x;
  }
  const line = secondLast === -Infinity ? halfwayX : secondLast * toward;
  return side === 0
    ? clamp(Math.min(line, ball.x), 0, halfwayX)
    : clamp(Math.max(line, ball.x), halfwayX, 105);
}

/** The colour that stands out best against every kit on the pitch. */
export function refereeKitColour(kits: readonly string[]): string {
  let best: string = kitChoices[0];
  let farthest = -1;
  for (const choice of kitChoices) {
    const nearest = Math.min(...kits.map((kit) => colourDistance(choice, kit)));
    if (nearest > farthest) {
      farthest = nearest;
      best = choice;
    }
  }
  return best;
}

function keepAway(point: Point, from: Point, distance: number): void {
  const dx = point.x - from.x;
  const dy = point.y - from.y;
  const now = Math.hypot(dx, dy);
  if (now >= distance || now <= 1e-9) return;
  point.x = from.x + (dx / now) * distance;
  point.y = from.y + (dy / now) * distance;
}

function runLine(assistant: MovingOfficial, x: number, lineY: number, dt: number): void {
  steerOfficial(assistant, x, lineY, dt, 7, 5);
  assistant.y = lineY;
  assistant.vy = 0;
}

/** Brakes in time to stop a quarter of a metre short. */
function steerOfficial(
  official: MovingOfficial,
  x: number,
  y: number,
  dt: number,
  topSpeed: number,
  acceleration: number,
): void {
  const dx = x - official.x;
  const dy = y - official.y;
  const distance = Math.hypot(dx, dy);
  const speed = Math.min(topSpeed, Math.sqrt(2 * acceleration * Math.max(0, distance - 0.25)));
  let changeX = (distance > 0.001 ? (dx / distance) * speed : 0) - official.vx;
  let changeY = (distance > 0.001 ? (dy / distance) * speed : 0) - official.vy;
  const change = Math.hypot(changeX, changeY);
  const most = 1.6 * acceleration * dt;
  if (change > most) {
    changeX *= most / change;
    changeY *= most / change;
  }
  official.vx += changeX;
  official.vy += changeY;
  official.x += official.vx * dt;
  official.y += official.vy * dt;
}
