/*
 * Chooses who goes to the ball: chasers when it is loose, pressers when an opponent carries it.
 * For a loose ball each player's meeting point is worked out, both sides are sorted by time, and
 * the earliest are marked; for a carrier the nearest defenders are marked. Both ways clear and
 * refill the shared `hunters`, so the marks hold only until the next choice.
 */
import { type Intercept, interceptPoint, predictBall } from "./ball_flight.ts";
import { pitchCentreY } from "./constants.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { distance, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { isOwnBox } from "./queries.ts";

/** Who goes for the ball in this tick, by place in `players`. */
export const hunters = new Uint8Array(22);
/** Where each player can meet a loose ball, by place in `players`. */
export const intercepts: readonly Intercept[] = Array.from({ length: 22 }, () => ({ x: 0, y: 0, t: 0 }));

/** Each side's players by the time at which they can meet the ball, earliest first. */
const queues: readonly [EnginePlayer[], EnginePlayer[]] = [[], []];

/** Marks those who chase a loose ball. */
export function chooseChasers(m: MatchState): void {
  hunters.fill(0);
  predictBall(m);
  // Both queues must be complete before either side chases, because each compares itself with the
  // other's earliest player.
  queueUp(m, 0);
  queueUp(m, 1);
  chase(m, 0);
  chase(m, 1);
}

function queueUp(m: MatchState, team: TeamNumber): void {
  const queue = queues[team];
  const side = m.active[team];
  queue.length = side.length;
  for (let i = 0; i < side.length; i++) {
    const player = side[i]!;
    const intercept = intercepts[player.index]!;
    interceptPoint(m, player, intercept);
    let place = i;
    // An insertion sort: later times move back one place until the new player fits. Equal times
    // keep the order of the active list.
    for (; place > 0 && intercepts[queue[place - 1]!.index]!.t > intercept.t; place--) {
      queue[place] = queue[place - 1]!;
    }
    queue[place] = player;
  }
}

function chase(m: MatchState, team: TeamNumber): void {
  const { kind, target } = m.ball;
  const receiver = kind === "pass" && target?.team === team ? target : null;
  const rival = queues[otherTeam(team)][0];
  const rivalTime = rival ? intercepts[rival.index]!.t : 99;
  // The receiver is marked in addition to this one. If he is also the earliest of his side, he
  // goes alone.
  let left = receiver ? 1 : 2;
  for (const player of queues[team]) {
    if (left === 0) break;
    // A keeper who stays at home does not use up a place, so the next player moves up.
    if (player.keeper && !keeperComesOut(m, player, rivalTime)) continue;
    hunters[player.index] = 1;
    left--;
  }
  if (receiver && !receiver.off) hunters[receiver.index] = 1;
}

/** A keeper leaves his goal only for a ball that is his. */
function keeperComesOut(m: MatchState, keeper: EnginePlayer, rivalTime: number): boolean {
  if (m.ball.kind === "shot" && m.diveTo?.gk === keeper) return false;
  const { x, y, t } = intercepts[keeper.index]!;
  const ax = toAttackingX(m, keeper.team, x);
  const ay = toAttackingY(m, keeper.team, y);
  // In his own box he may even be a tenth of a second later than the quickest opponent.
  if (isOwnBox(ax, ay)) return t < rivalTime + 0.1;
  const { sweep } = keeper.duties;
  // Further out he needs a clear lead: against a rival at 2.0 s he must be there before 1.0, or
  // before 1.5 if he sweeps.
  return ax < (sweep ? 32 : 22) && Math.abs(ay - pitchCentreY) < 20 && t < rivalTime - (sweep ? 0.5 : 1);
}

const pressDistance = new Float64Array(22);

/** Marks those of the defending side who press the carrier. */
export function choosePressers(m: MatchState, carrier: EnginePlayer): void {
  hunters.fill(0);
  const team = otherTeam(carrier.team);
  const { pressing } = m.teams[team].tactics;
  // Measured from the goal of the pressing side, so a small depth means that the carrier is close
  // to it.
  const depth = toAttackingX(m, team, carrier.x);
  for (const player of m.active[team]) {
    const idle = player.keeper || player.stunnedUntil > m.t;
    // The duty shortens the distance: with a press of 3, a player 10 m away counts as 7. Infinity
    // is never less than the starting value in nextPresser, so idle players are never picked.
    pressDistance[player.index] = idle
      ? Infinity
      : distance(player.x, player.y, carrier.x, carrier.y) - player.duties.press;
  }
  const first = nextPresser(m, team);
  if (!first) return;
  hunters[first.index] = 1;
  const close = distance(first.x, first.y, carrier.x, carrier.y) < 6;
  if (depth >= 105 - (35 + 45 * pressing) && depth >= 35 && !close) return;
  // At a depth of 30 and a pressing of 0.9 both parts count, and three players press in all.
  const more = (depth < 35 || (pressing > 0.55 && depth > 40) ? 1 : 0) + (pressing > 0.8 ? 1 : 0);
  for (let i = 0; i < more; i++) {
    const next = nextPresser(m, team);
    if (next) hunters[next.index] = 1;
  }
}

function nextPresser(m: MatchState, team: TeamNumber): EnginePlayer | null {
  let next: EnginePlayer | null = null;
  let least = Infinity;
  for (const player of m.active[team]) {
    const gap = pressDistance[player.index]!;
    // Those already marked are passed over, which is why each choice must be marked before the
    // next is made.
    if (gap < least && hunters[player.index] === 0) {
      least = gap;
      next = player;
    }
  }
  return next;
}
