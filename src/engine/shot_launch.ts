import { clamp } from "../model/clamp.ts";
import { copyMovingBall, newMovingBall, stepBallPhysics } from "./ball_flight.ts";
import {
  ballRadius,
  ballSubStep,
  goalHalfWidth,
  goalHeight,
  gravity,
  pitchCentreY,
  pitchLength,
  postRadius,
} from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type {
  EnginePlayer,
  MatchState,
  MissKind,
  MovingBall,
  ShotOutcome,
  ShotStory,
} from "./match_state.ts";
import {
  attackDirection,
  distance,
  otherTeam,
  toAttackingX,
  toAttackingY,
  toWorldX,
  toWorldY,
} from "./pitch.ts";
import { gk } from "./queries.ts";

/** A shot whose outcome has been decided. */
export interface DecidedShot {
  shooter: EnginePlayer;
  outcome: ShotOutcome;
  xg: number;
  story: ShotStory;
  /** quality of the shooter's weaker foot */
  weakFootQuality: number;
  /** what the keeper covers, and where his widest gap is */
  cover: number;
  gapY: number;
}

/** Sends the ball off so that its flight shows the outcome. */
export function launchShot(m: MatchState, shot: DecidedShot): void {
  const { ball } = m;
  const { shooter, outcome, xg, story } = shot;
  const { team } = shooter;
  const farSide = toAttackingY(m, team, ball.y) < pitchCentreY ? 1 : -1;
  const aim = aimPoint(m, shot, farSide);
  const speed = shotSpeed(m, shot);
  const goalX = toWorldX(m, team, pitchLength);
  const goalY = toWorldY(m, team, aim.y);
  const time = distance(ball.x, ball.y, goalX, goalY) / speed;
  const flight = 1.12 * time;
  const curl = curlOf(m, story);

  const startY = toWorldY(m, team, aim.y - 0.5 * curl * flight * flight);
  const startGap = distance(ball.x, ball.y, goalX, startY);
  ball.vx = ((goalX - ball.x) / startGap) * speed;
  ball.vy = ((startY - ball.y) / startGap) * speed;
  ball.vz = (aim.height - ball.z + 0.5 * gravity * time * time) / time;
  ball.sx = 0;
  ball.sy = curl * attackDirection(m, team);
  aimShot(ball, goalX, goalY, aim.height);

  ball.owner = null;
  ball.inHands = false;
  ball.last = shooter;
  ball.kind = "shot";
  ball.shot = {
    outcome,
    xg,
    shooter,
    header: story.tech === "header",
    tx: goalX,
    ty: goalY,
    tz: aim.height,
    story,
    missKind: aim.missKind,
    tech: story.tech,
    t0: m.t,
    tf: flight,
  };
  m.carry = null;
  if (!m.shootout) {
    const ok = outcome !== "miss";
    if (ok) m.stats[team].onTarget++;
    logEvent(m, "shot", team, { player: shooter.def.id, xg, ok, x: ball.x, y: ball.y, ...story });
  }
  const keeper = gk(m, otherTeam(team));
  m.diveTo = keeper && { gk: keeper, ...diveSpot(m, keeper, shot, aim.y) };
}

interface AimPoint {
  /** attacking y on the goal line */
  y: number;
  height: number;
  missKind: MissKind;
}

function aimPoint(m: MatchState, shot: DecidedShot, farSide: 1 | -1): AimPoint {
  if (shot.outcome === "miss") return clearOfFrame(missPoint(m, shot.story.tech, farSide));
  const aim = { ...targetPoint(m, shot.story.tech, farSide), missKind: "" as const };
  if (shot.outcome === "goal" && shot.cover < 0.7) {
    const inside = goalHalfWidth - 0.3;
    aim.y = clamp(shot.gapY + m.rng.range(-0.6, 0.6), pitchCentreY - inside, pitchCentreY + inside);
  }
  return aim;
}

function missPoint({ rng }: MatchState, tech: ShotStory["tech"], farSide: 1 | -1): AimPoint {
  const eitherSide = () => (rng.chance(0.5) ? 1 : -1);
  if (tech === "chip") {
    const y = pitchCentreY + rng.range(-4.6, 4.6);
    const height = rng.range(2.6, 4.2);
    return { y, height, missKind: height < 3 ? "bar" : "over" };
  }
  if (tech === "placed" || tech === "curl") {
    const aside = rng.range(3.75, 5.4);
    const side = tech === "curl" || rng.chance(0.65) ? farSide : -farSide;
    const height = rng.range(0.1, tech === "curl" ? 2.2 : 1);
    return { y: pitchCentreY + side * aside, height, missKind: aside < 4.6 ? "post" : "wide" };
  }
  if (rng.chance(0.6)) {
    const aside = rng.range(3.9, 8);
    const y = pitchCentreY + eitherSide() * aside;
    return { y, height: rng.range(0, 2), missKind: aside < 4.6 ? "post" : "wide" };
  }
  const aside = rng.range(0, 3.2);
  const y = pitchCentreY + eitherSide() * aside;
  const height = rng.range(2.6, 5);
  return { y, height, missKind: height < 3 ? "bar" : "over" };
}

/** A missed shot must never pass through the goal. */
function clearOfFrame(aim: AimPoint): AimPoint {
  const margin = ballRadius + postRadius + 0.03;
  if (aim.missKind === "bar" || aim.missKind === "over") {
    aim.height = Math.max(aim.height, goalHeight + margin);
  } else {
    const aside = Math.max(Math.abs(aim.y - pitchCentreY), goalHalfWidth + margin);
    aim.y = pitchCentreY + (aim.y < pitchCentreY ? -aside : aside);
  }
  return aim;
}

function targetPoint({ rng }: MatchState, tech: ShotStory["tech"], farSide: 1 | -1) {
  switch (tech) {
    case "placed": {
      const aside = rng.range(2.2, 3.4);
      const side = rng.chance(0.7) ? farSide : -farSide;
      return { y: pitchCentreY + side * aside, height: rng.range(0.12, 0.7) };
    }
    case "chip":
      return { y: pitchCentreY + rng.range(-2.2, 2.2), height: rng.range(1.2, 2.1) };
    case "curl":
      return { y: pitchCentreY + farSide * rng.range(1.8, 3.3), height: rng.range(0.9, 2.2) };
    case "tap":
      return { y: pitchCentreY + rng.range(-2.8, 2.8), height: rng.range(0.1, 0.8) };
    default:
      return { y: pitchCentreY + rng.range(-3.3, 3.3), height: rng.range(0.1, 2.2) };
  }
}

/** m/s, from and to. */
const shotSpeeds: Readonly<Record<ShotStory["tech"], readonly [number, number]>> = {
  header: [12, 17],
  penalty: [24, 24],
  chip: [11, 13.5],
  placed: [15, 20],
  curl: [19, 24],
  tap: [13, 18],
  freekick: [21, 26],
  power: [24, 31],
};

function shotSpeed(m: MatchState, { story, weakFootQuality }: DecidedShot): number {
  const [slowest, fastest] = shotSpeeds[story.tech];
  const speed = slowest === fastest ? fastest : m.rng.range(slowest, fastest);
  return story.weak ? speed * (0.85 + 0.15 * weakFootQuality) : speed;
}

/** Sideways acceleration toward larger attacking y: a left foot bends the ball that way. */
function curlOf(m: MatchState, { tech, foot }: ShotStory): number {
  if (tech !== "curl" && tech !== "freekick") return 0;
  const curl = tech === "curl" ? m.rng.range(3.5, 6) : m.rng.range(3, 5.5);
  return foot === "L" ? curl : -curl;
}

/** Where the keeper dives, in world metres. */
function diveSpot(m: MatchState, keeper: EnginePlayer, { shooter, outcome, story }: DecidedShot, y: number) {
  const { team } = shooter;
  const keeperY = toAttackingY(m, team, keeper.y);
  const x = Math.max(toAttackingX(m, team, keeper.x), story.tech === "chip" ? 103 : 102.5);
  let toY = y;
  if (outcome === "goal") {
    const wrongWay = story.tech === "penalty" && m.rng.chance(0.45);
    toY = wrongWay ? 2 * pitchCentreY - y : keeperY + (y - keeperY) * m.rng.range(0.35, 0.7);
  } else if (outcome === "miss") {
    toY = keeperY + (clamp(y, 30, 38) - keeperY) * 0.5;
  }
  return { x: toWorldX(m, team, Math.min(x, 104.4)), y: toWorldY(m, team, clamp(toY, 29.5, 38.5)) };
}

const trial = newMovingBall();

/** Corrects the ball's sideways and upward speeds until its flight crosses the line x = X at y = Y and height Z. */
function aimShot(ball: MovingBall, targetX: number, targetY: number, targetZ: number): void {
  let bestError = Infinity;
  let bestVy = ball.vy;
  let bestVz = ball.vz;
  let lastVz = 0;
  let lastErrorZ = 0;
  for (let attempt = 0; attempt < 12; attempt++) {
    const crossing = flyToLine(ball, targetX);
    if (!crossing) break;
    const errorY = targetY - crossing.y;
    const errorZ = targetZ - crossing.z;
    const error = Math.max(Math.abs(errorY), Math.abs(errorZ));
    if (error < bestError) {
      bestError = error;
      bestVy = ball.vy;
      bestVz = ball.vz;
    }
    if (error < 0.01) break;
    let step = errorZ / crossing.t;
    if (attempt > 0 && Math.abs(ball.vz - lastVz) > 1e-6) {
      const slope = (errorZ - lastErrorZ) / (ball.vz - lastVz);
      if (slope < -0.01) step = -errorZ / slope;
    }
    lastVz = ball.vz;
    lastErrorZ = errorZ;
    ball.vy += errorY / crossing.t;
    ball.vz += clamp(step, -8, 8);
  }
  ball.vy = bestVy;
  ball.vz = bestVz;
}

/** Where and when the ball's flight crosses the line; null when it takes more than six seconds. */
function flyToLine(ball: MovingBall, lineX: number): { y: number; z: number; t: number } | null {
  copyMovingBall(ball, trial);
  const direction = lineX > ball.x ? 1 : -1;
  for (let t = 0; t <= 6; t += ballSubStep) {
    const { x, y, z } = trial;
    stepBallPhysics(trial, ballSubStep);
    if ((trial.x - lineX) * direction < 0) continue;
    const share = (lineX - x) / (trial.x - x);
    return { y: y + (trial.y - y) * share, z: z + (trial.z - z) * share, t: t + ballSubStep * share };
  }
  return null;
}
