import { pitchCentreY, pitchLength } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState, ShotState, TeamNumber } from "./match_state.ts";
import { outerNet, scoreGoal } from "./out_of_play.ts";
import { attackDirection, distance, otherTeam, toAttackingX, toWorldX } from "./pitch.ts";
import { giveBall } from "./possession.ts";
import { gk } from "./queries.ts";
import { lineFrame, postFrame } from "./recording.ts";
import { awardCorner, awardGoalKick } from "./restart_awards.ts";
import { bookShootoutKick } from "./shootout.ts";

/** Metres from the goal line at which a saved shot ends. */
const savingDepth = 1.6;

/** Plays out a shot's outcome when the ball gets there; true when its flight has ended. */
export function resolveShotFlight(m: MatchState): boolean {
  const { ball } = m;
  const { shot } = ball;
  if (!shot) return false;
  const { team } = shot.shooter;
  const x = toAttackingX(m, team, ball.x);
  const keeper = gk(m, otherTeam(team));
  const saved = shot.outcome !== "goal" && shot.outcome !== "miss";
  const atKeeper = x >= pitchLength - savingDepth;
  if (m.shootout) {
    if (saved && atKeeper) {
      catchKick(m, keeper);
      bookShootoutKick(m, shot.shooter, "save");
    } else if (x >= pitchLength) {
      lineFrame(m);
      const struckFrame = shot.missKind === "post" || shot.missKind === "bar";
      bookShootoutKick(m, shot.shooter, shot.outcome === "goal" ? "goal" : struckFrame ? "post" : "miss");
    } else {
      return false;
    }
    return true;
  }
  if (saved && (atKeeper || (keeper && meetsEarly(m, keeper, team, x)))) {
    saveShot(m, shot, keeper, x);
    return true;
  }
  if (x < pitchLength) return false;
  ball.shot = null;
  ball.owner = null;
  if (shot.outcome === "goal") scoreGoal(m, team, shot.shooter, shot.story);
  else if (!strikesFrame(m, shot)) missGoal(m, shot);
  return true;
}

function catchKick({ ball }: MatchState, keeper: EnginePlayer | null): void {
  if (!keeper) return;
  ball.x = keeper.x;
  ball.y = keeper.y;
  ball.z = Math.min(ball.z, 1);
}

function meetsEarly(m: MatchState, keeper: EnginePlayer, team: TeamNumber, x: number): boolean {
  const { ball } = m;
  return (
    distance(keeper.x, keeper.y, ball.x, ball.y) < 1.5 &&
    ball.z < 2.5 &&
    x > toAttackingX(m, team, keeper.x) - 1.2
  );
}

function saveShot(m: MatchState, shot: ShotState, keeper: EnginePlayer | null, x: number): void {
  const { ball, rng } = m;
  const { team, def } = shot.shooter;
  const { detail, tech } = shot.story;
  const defending = otherTeam(team);
  const kind = shot.outcome === "save-hold" ? "hold" : shot.outcome === "save-corner" ? "corner" : "rebound";
  m.stats[defending].saves++;
  logEvent(m, "save", defending, {
    player: keeper?.def.id,
    other: def.id,
    xg: shot.xg,
    detail: kind,
    ctx: detail,
    tech,
  });
  ball.shot = null;
  if (kind === "corner") {
    awardCorner(m, team, ball.y);
  } else if (kind === "hold" && keeper) {
    ball.x = toWorldX(m, team, Math.min(x, 104.6));
    stepToBall(m, keeper);
    ball.inHands = true;
    giveBall(m, keeper, rng.range(2, 5));
  } else {
    ball.kind = "free";
    ball.last = keeper;
    if (keeper) keeper.stunnedUntil = m.t + rng.range(0.6, 1.3);
    ball.x = toWorldX(m, team, Math.min(x, 103.5));
    ball.vx = -attackDirection(m, team) * rng.range(5, 10);
    ball.vy = rng.range(-6, 6);
    ball.vz = rng.range(0.5, 3);
  }
}

function stepToBall({ ball }: MatchState, keeper: EnginePlayer): void {
  const gap = distance(keeper.x, keeper.y, ball.x, ball.y);
  const share = gap > 1.2 ? 1.2 / gap : 1;
  keeper.x += (ball.x - keeper.x) * share;
  keeper.y += (ball.y - keeper.y) * share;
}

/** True when a shot against the woodwork comes back into play. */
function strikesFrame(m: MatchState, { shooter, missKind, xg, story }: ShotState): boolean {
  const { ball, rng } = m;
  const { team, def } = shooter;
  const bar = missKind === "bar";
  const nearFrame = (bar || missKind === "post") && Math.abs(ball.y - pitchCentreY) < 4.4;
  if (!nearFrame || !rng.chance(0.4)) return false;
  logEvent(m, "miss", team, {
    player: def.id,
    xg,
    detail: "woodwork",
    ctx: story.detail,
    tech: story.tech,
  });
  ball.vx = -attackDirection(m, team) * rng.range(4, 9);
  ball.vy = (ball.y < pitchCentreY ? 1 : -1) * rng.range(1, 5);
  ball.vz = bar ? -rng.range(1, 3) : rng.range(0, 2);
  ball.sx = 0;
  ball.sy = 0;
  postFrame(m, team, bar);
  ball.x = toWorldX(m, team, pitchLength - 0.15);
  ball.kind = "free";
  ball.last = shooter;
  m.lastShotAt = m.t;
  return true;
}

function missGoal(m: MatchState, { shooter, missKind, xg, story }: ShotState): void {
  const { team, def } = shooter;
  const detail = outerNet(m, team) ?? missKind;
  logEvent(m, "miss", team, { player: def.id, xg, detail, ctx: story.detail, tech: story.tech });
  lineFrame(m);
  if (m.rng.chance(0.17)) awardCorner(m, team, m.ball.y);
  else awardGoalKick(m, otherTeam(team));
}
