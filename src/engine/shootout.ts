import { cos, sin } from "../model/exact_math.ts";
import { halfwayX, pitchCentreY, pitchLength } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import { end } from "./match_end.ts";
import type { EnginePlayer, MatchState, Point, Restart, ShootoutState, TeamNumber } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";
import { gk } from "./queries.ts";
import { awardPenalty } from "./restart_awards.ts";

export function startShootout(m: MatchState): void {
  const first: TeamNumber = m.rng.chance(0.5) ? 0 : 1;
  logEvent(m, "shootout", first);
  m.shootout = { order: [kickingOrder(m, 0), kickingOrder(m, 1)], idx: [0, 0] };
  m.ball.kind = "dead";
  awardPenalty(m, first, 35);
}

function kickingOrder(m: MatchState, team: TeamNumber): EnginePlayer[] {
  return [...m.active[team]].sort((one, other) => kickerScore(other) - kickerScore(one));
}

function kickerScore({ keeper, attrs: a }: EnginePlayer): number {
  return keeper ? -100 : a.finishing + 0.8 * a.composure + 0.3 * a.technique;
}

export function nextKicker({ order, idx }: ShootoutState, team: TeamNumber): EnginePlayer {
  return order[team][idx[team] % order[team].length]!;
}

export type KickResult = "goal" | "save" | "post" | "miss";

/** Books a kick that has been decided, and ends the match or sets up the next one. */
export function bookShootoutKick(m: MatchState, taker: EnginePlayer, result: KickResult): void {
  const { shootout, ball, pens } = m;
  if (!shootout) return;
  const { team, def } = taker;
  const ok = result === "goal";
  logEvent(m, "pen", team, {
    player: def.id,
    ok,
    other: gk(m, otherTeam(team))?.def.id,
    detail: result,
  });
  if (ok) pens[team]++;
  shootout.idx[team]++;
  ball.vx = 0;
  ball.vy = 0;
  ball.vz = 0;
  ball.kind = "dead";
  ball.owner = null;
  ball.shot = null;
  m.diveTo = null;
  if (isDecided(shootout.idx, pens)) {
    m.shootout = null;
    end(m);
  } else {
    awardPenalty(m, otherTeam(team), m.rng.range(20, 28));
  }
}

/** Best of five kicks, then pair by pair. */
function isDecided([home, away]: readonly number[], [homeGoals, awayGoals]: readonly number[]): boolean {
  if (home! > 5 || away! > 5) return home === away && homeGoals !== awayGoals;
  return homeGoals! > awayGoals! + 5 - away! || awayGoals! > homeGoals! + 5 - home!;
}

/** Everybody waits around the centre spot but the keepers. By place in `players`. */
export function shootoutSpots(m: MatchState, restart: Restart): (Point | null)[] {
  const spots: (Point | null)[] = m.players.map(() => null);
  for (const team of [0, 1] as const) {
    const waiting = m.active[team].filter((player) => !player.keeper);
    waiting.forEach((player, place) => {
      const angle = ((team === 0 ? 0.5 : -0.5) + (place + 1) / (waiting.length + 1)) * Math.PI;
      spots[player.index] = { x: halfwayX + 7.4 * cos(angle), y: pitchCentreY + 7.4 * sin(angle) };
    });
    const keeper = gk(m, team);
    if (!keeper) continue;
    spots[keeper.index] =
      team === restart.team ? { x: pitchLength - 0.8, y: 55.16 } : { x: pitchLength - 0.5, y: pitchCentreY };
  }
  return spots;
}
