import { groundPassSpeed, loftedFlightTime } from "./kicks.ts";
import type { EnginePlayer, MatchState, Point } from "./match_state.ts";
import { reachTime } from "./motion.ts";
import { distance, otherTeam } from "./pitch.ts";
import { logistic } from "./shot_model.ts";

/** Chance that an opponent cuts out a pass from the ball to a point in world metres. */
export function laneRisk(
  m: MatchState,
  passer: EnginePlayer,
  to: Point,
  lofted: boolean,
  flightScale = 1,
): number {
  const opponents = m.active[otherTeam(passer.team)];
  return lofted ? loftedRisk(m, opponents, to, flightScale) : groundRisk(m, opponents, to);
}

/** Only where the ball comes down can it be won. */
function loftedRisk(
  m: MatchState,
  opponents: readonly EnginePlayer[],
  { x, y }: Point,
  flightScale: number,
): number {
  const time = loftedFlightTime(distance(m.ball.x, m.ball.y, x, y)) * flightScale;
  let survives = 1;
  for (let i = 0; i < opponents.length; i++) {
    const opponent = opponents[i]!;
    const gap = Math.max(0, distance(opponent.x, opponent.y, x, y) - 1.2);
    survives *= 1 - 0.75 * logistic((time - reachTime(m, opponent, gap) - 0.2) * 2.5);
  }
  return 1 - survives;
}

function groundRisk(m: MatchState, opponents: readonly EnginePlayer[], { x, y }: Point): number {
  const { ball } = m;
  const wayX = x - ball.x;
  const wayY = y - ball.y;
  const squared = wayX * wayX + wayY * wayY;
  const metres = Math.sqrt(squared);
  // at the mean of the launch speed and the speed that is left on arrival
  const speed = groundPassSpeed(metres);
  const time = metres / ((speed + Math.sqrt(Math.max(1, speed * speed - 2.6 * metres))) / 2);
  let survives = 1;
  for (let i = 0; i < opponents.length; i++) {
    const opponent = opponents[i]!;
    const dx = opponent.x - ball.x;
    const dy = opponent.y - ball.y;
    const along = (dx * wayX + dy * wayY) / (squared || 1);
    if (along < 0.04) {
      // behind the ball, or right at it
      if (along > -0.02 && dx * dx + dy * dy < 0.64) survives *= 0.75;
      continue;
    }
    const share = Math.min(1, along);
    const asideX = dx - share * wayX;
    const asideY = dy - share * wayY;
    const aside = Math.sqrt(asideX * asideX + asideY * asideY);
    if (share * metres < 3 && aside < 1.1) {
      survives *= 0.25;
      continue;
    }
    const needed =
      reachTime(m, opponent, Math.max(0, aside - 0.9)) + 0.5 - 0.012 * opponent.attrs.anticipation;
    survives *= 1 - logistic((share * time - needed) * 3.5);
  }
  return 1 - survives;
}
