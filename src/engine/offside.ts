import { halfwayX, pitchLength } from "./constants.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { attackDirection, otherTeam, toAttackingX } from "./pitch.ts";

/** Metres that the referee lets go. */
const tolerance = 0.3;

/** Attacking x of the second-last opponent, as the side's attackers face him; never in their own half. */
export function offsideLine(m: MatchState, team: TeamNumber): number {
  const upfield = attackDirection(m, team) > 0;
  const opponents = m.active[otherTeam(team)];
  let last = -Infinity;
  let secondLast = -Infinity;
  for (let i = 0; i < opponents.length; i++) {
    const x = upfield ? opponents[i]!.x : pitchLength - opponents[i]!.x;
    if (x > last) {
      secondLast = last;
      last = x;
    } else if (x > secondLast) {
      secondLast = x;
    }
  }
  return Math.max(halfwayX, secondLast);
}

/** All three in the attacking coordinates of the player's side. */
export function isBeyondLine(playerX: number, ballX: number, line: number): boolean {
  return playerX > halfwayX && playerX > ballX + tolerance && playerX > line + tolerance;
}

/** Whether he stands in an offside position against a ball at that world x. */
export function isOffside(
  m: MatchState,
  player: EnginePlayer,
  ballX: number,
  line = offsideLine(m, player.team),
): boolean {
  return isBeyondLine(toAttackingX(m, player.team, player.x), toAttackingX(m, player.team, ballX), line);
}

/** The passer's team-mates in offside positions now, or null when there are none. */
export function offsidePlayers(m: MatchState, passer: EnginePlayer): EnginePlayer[] | null {
  const line = offsideLine(m, passer.team);
  let caught: EnginePlayer[] | null = null;
  for (const mate of m.active[passer.team]) {
    if (mate === passer || mate.keeper || !isOffside(m, mate, m.ball.x, line)) continue;
    if (caught) caught.push(mate);
    else caught = [mate];
  }
  return caught;
}
