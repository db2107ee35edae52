/*
 * Works out a shot from the shooter's position to its outcome. shoot first measures quality,
 * keeper's cover and crowd, has tellShot settle the story (technique, foot, context, assist), then
 * draws for a block. A blocked shot ends in blockShot; otherwise technique and foot adjust the
 * chances, drawOutcome picks the result and launchShot receives it. The steps draw from the one
 * generator in the match state, so moving or adding a draw changes the numbers that all later ones
 * get.
 */
import { clamp } from "../model/clamp.ts";
import { cos, sin } from "../model/exact_math.ts";
import { pitchCentreY, pitchLength } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type {
  EnginePlayer,
  KickingFoot,
  MatchState,
  ShotContext,
  ShotKind,
  ShotOutcome,
  ShotStory,
  ShotTechnique,
} from "./match_state.ts";
import { offsidePlayers } from "./offside.ts";
import { distance, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { closePass } from "./possession.ts";
import { type FootQuality, footOf, gk, nearest, pressure } from "./queries.ts";
import { awardCorner } from "./restart_awards.ts";
import { launchShot } from "./shot_launch.ts";
import {
  blockShare,
  crowdFactor,
  goalDistance,
  keeperCover,
  onTargetBase,
  openAccuracy,
  openGoal,
  penaltyXg,
  shotQualityNormal,
  shotXg,
} from "./shot_model.ts";

/** A shot that is not simply struck from play. */
export type SpecialShot = "header" | "freekick" | "penalty";

/**
 * For the stronger foot; a weak one gets 0.6 + 0.4 * weakFootQuality instead, and a header 1.
 */
const strongFootBonus = 1.06;
/** What an average keeper leaves of a shot's quality. */
const neutralKeeperFactor = 1.3 * 1.06;

/** Quality factor and shift of the on-target chance. */
const techniqueEffects: Readonly<Record<ShotTechnique, readonly [number, number]>> = {
  placed: [1.04, 0.07],
  chip: [1.06, -0.08],
  curl: [1, -0.03],
  power: [0.98, -0.04],
  tap: [1, 0.04],
  header: [1, 0],
  penalty: [1, 0],
  freekick: [1, 0],
};

/** Decides everything about a shot at the moment of the kick; the flight only shows it. */
export function shoot(m: MatchState, shooter: EnginePlayer, special?: SpecialShot): void {
  const { ball, rng } = m;
  const { team, attrs: a } = shooter;
  // From here on the sums run in attacking coordinates, with the goal at x = pitchLength,
  // whichever way the side plays.
  const x = toAttackingX(m, team, ball.x);
  const y = toAttackingY(m, team, ball.y);
  const header = special === "header";
  const deadBall = special === "penalty" || special === "freekick";
  ball.offsideTarget = null;
  ball.offsideSet = offsidePlayers(m, shooter);

  const pressed = deadBall ? 0 : pressure(m, shooter);
  const quality = clamp(
    baseQuality(m, shooter, x, y, pressed, special) * keeperFactor(m, shooter, special),
    0.005,
    0.97,
  );
  // A dead ball counts as fully covered, so openGoal has no empty goal to reckon with.
  const { cover, gapY } = deadBall ? { cover: 1, gapY: pitchCentreY } : keeperCover(m, team, x, y);
  const crowd = crowdFactor(m, team, x, y);
  // Kicks of a shootout add neither shots nor xG to the match statistics.
  if (!m.shootout) m.stats[team].shots++;
  closePass(m, true);

  const metres = goalDistance(x, y);
  const feet = footOf(shooter);
  // Settled before the draw for the block, because a blocked shot is logged with its story too.
  const story = tellShot(m, shooter, feet, { x, y, metres, pressed, cover, special });
  // Two men in the way give 0.52; three would give 0.78 and are held at 0.65. A free kick has a
  // fixed chance in place of a count, and a penalty cannot be blocked.
  const block =
    special === "penalty"
      ? 0
      : special === "freekick"
        ? 0.22
        : clamp(0.26 * countBlockers(m, shooter, x, y), 0, 0.65);
  // Rests on the situation and not on the shooter's attributes, unlike the quality that decides
  // the outcome.
  const xg =
    special === "penalty"
      ? penaltyXg
      : special === "freekick"
        ? 0.06
        : shotXg(x, y, header, pressed, crowd, block, cover);
  // Booked before the draw, so a blocked shot counts with its full xG.
  if (!m.shootout) m.stats[team].xg += xg;
  if (rng.next() < block) {
    blockShot(m, shooter, xg, story);
    return;
  }

  const { weakFootQuality } = feet;
  const [techniqueFactor, shift] = techniqueEffects[story.tech];
  const footFactor = header ? 1 : story.weak ? 0.6 + 0.4 * weakFootQuality : strongFootBonus;
  // Blocked shots have already dropped out here, so the rest must be worth more to keep the
  // overall chance. If blockShare * block is 0.2, a quality of 0.2 becomes 0.25 before technique
  // and foot.
  const goalChance = clamp((quality / (1 - blockShare * block)) * techniqueFactor * footFactor, 0, 0.97);
  // The gap between this and goalChance is what remains for saves. The lower bound keeps it at
  // 0.05 or more as long as goalChance is no higher than 0.87; openGoal may still change both.
  const onTarget = clamp(
    onTargetBase(metres) +
      (a.finishing - 10) * 0.012 +
      0.6 * goalChance +
      shift -
      (story.weak ? 0.08 * (1 - weakFootQuality) : 0),
    goalChance + 0.05,
    0.92,
  );
  // The weak foot lowers the skill: with a weakFootQuality of 0.5 a finishing of 14 counts as 14 *
  // 0.85 = 11.9.
  const skill = header ? a.heading : a.finishing * (story.weak ? 0.7 + 0.3 * weakFootQuality : 1);
  const accuracy = openAccuracy(skill, x, y, pressed, header) * Math.sqrt(crowd);
  const chances = openGoal(goalChance, onTarget, accuracy, cover);
  const outcome = drawOutcome(m, chances.pGoal, chances.pOnTarget);
  launchShot(m, { shooter, outcome, xg, story, weakFootQuality, cover, gapY });
}

/** Chance of a goal before the goalkeeper counts. */
function baseQuality(
  m: MatchState,
  shooter: EnginePlayer,
  x: number,
  y: number,
  pressed: number,
  special: SpecialShot | undefined,
): number {
  // Long shots of 15 give 0.055 * 1.125, about 0.062.
  if (special === "freekick") return 0.055 * (0.6 + shooter.attrs.longShots * 0.035);
  if (special !== "penalty") return shotQualityNormal(m, shooter, x, y, pressed, special === "header");
  // In normal play a penalty has the same base for each shooter; just in a shootout does composure
  // count.
  if (!m.shootout) return penaltyXg;
  const suddenDeath = m.shootout.idx[shooter.team] >= 5;
  // Composure 15 gives 0.9 + 0.03 = 0.93 of penaltyXg, and 0.9 of it once idx has reached 5.
  return penaltyXg * (0.9 + (shooter.attrs.composure - 12) * 0.01 - (suddenDeath ? 0.03 : 0));
}

function keeperFactor(m: MatchState, shooter: EnginePlayer, special: SpecialShot | undefined): number {
  const keeper = gk(m, otherTeam(shooter.team));
  // Reflexes 14 and oneOnOnes 14 make 21, which leaves 1.3 * 1.06, the neutral factor. Ten points
  // more lower the 1.3 to 1.238, and without a keeper it is 1.8.
  const factor = keeper
    ? (1.6 - (keeper.attrs.reflexes + 0.5 * keeper.attrs.oneOnOnes - 21) * 0.0062 - 0.3) * 1.06
    : 1.8 * 1.06;
  // the quality of a penalty is measured with a keeper on the line already
  return special === "penalty" ? factor / neutralKeeperFactor : factor;
}

/**
 * What the helpers of tellShot need to know, with x and y in the attacking coordinates of the
 * shooter's side.
 */
interface ShotSituation {
  x: number;
  y: number;
  /** to the goal's centre */
  metres: number;
  pressed: number;
  /**
   * 0 for an open goal, 1 for a goal fully covered by the keeper.
   */
  cover: number;
  special: SpecialShot | undefined;
}

function tellShot(m: MatchState, shooter: EnginePlayer, feet: FootQuality, shot: ShotSituation): ShotStory {
  const detail = shotKind(shot);
  const ctx = shotContext(m, shooter, shot.special);
  const assist = assistOf(m, shooter);
  // Must follow shotContext, which still needs the time of the shot before; set earlier, each shot
  // from play would pass for a rebound of itself.
  m.lastShotAt = m.t;
  // The technique comes before the foot, because a curl dictates which foot strikes.
  const tech = shotTechnique(m, shooter, feet, shot);
  const foot = shotFoot(m, feet, shot, tech);
  // Either true or undefined. A header has no foot, and a two-footed player has no weak one.
  const weak = foot !== undefined && feet.foot !== "B" && foot !== feet.foot ? true : undefined;
  return { detail, ctx, assist, tech, foot, weak };
}

function shotKind({ special, metres }: ShotSituation): ShotKind {
  // Exactly 9 and exactly 20 metres both count as normal.
  return special ?? (metres > 20 ? "long" : metres < 9 ? "close" : "normal");
}

/**
 * The first match wins, so the order ranks the contexts: a second shot two seconds after a
 * corner's first one is a rebound and no longer a corner.
 */
function shotContext(m: MatchState, shooter: EnginePlayer, special: SpecialShot | undefined): ShotContext {
  const { lastSetPiece, lastReception: lastRecv, possessionChangedAt: possChangeT, t } = m;
  const { team } = shooter;
  if (special === "penalty" || special === "freekick") return "setpiece";
  if (t - m.lastShotAt < 4) return "rebound";
  // The ball may change sides at the kick itself, so a change up to one second after it still
  // counts as the same attack; a later one breaks the link.
  if (lastSetPiece.team === team && t - lastSetPiece.t < 8 && possChangeT < lastSetPiece.t + 1) {
    if (lastSetPiece.kind === "corner") return "corner";
    if (lastSetPiece.kind === "freekick") return "setpiece";
  }
  if (lastRecv?.to === shooter && t - lastRecv.t < 3 && hasJustCrossed(m, lastRecv.from.def.id)) {
    return "cross";
  }
  // Won at 40 metres and shot within 9 seconds is a counter. Won at 70 it is a press within 6
  // seconds, and open play after that.
  if (t - possChangeT < 9 && toAttackingX(m, team, m.possessionWonX) < 60) return "counter";
  return t - possChangeT < 6 ? "press" : "open";
}

function hasJustCrossed({ events, t }: MatchState, id: number): boolean {
  // Goes from the newest event back and stops at the first that is 4 seconds old, which relies on
  // the events being in order of time.
  for (let i = events.length - 1; i >= 0 && t - events[i]!.t < 4; i--) {
    if (events[i]!.type === "cross" && events[i]!.player === id) return true;
  }
  return false;
}

function assistOf(
  { lastReception: lastRecv, possessionChangedAt: possChangeT, t }: MatchState,
  shooter: EnginePlayer,
): number | undefined {
  // The pass must have arrived after the last change of possession, or it belongs to an earlier
  // attack.
  const given = lastRecv?.to === shooter && t - lastRecv.t < 8 && lastRecv.t > possChangeT;
  return given ? lastRecv.from.def.id : undefined;
}

/** The foot that bends the ball toward the far post. */
function curlingFoot(y: number): KickingFoot {
  return y < pitchCentreY ? "R" : "L";
}

/**
 * The tests run from the clearest case to the most general, and a number is drawn only when the
 * conditions before it hold. How many draws a shot uses therefore depends on the situation.
 */
function shotTechnique(
  m: MatchState,
  shooter: EnginePlayer,
  { foot, weakFootQuality }: FootQuality,
  { special, metres, cover, pressed, y }: ShotSituation,
): ShotTechnique {
  const { rng } = m;
  const { technique, composure } = shooter.attrs;
  // Works because each special shot bears the name of a technique as well.
  if (special) return special;
  if (metres < 7) return "tap";
  if (cover < 0.3) return metres < 10 ? "tap" : "placed";
  // Technique 12 gives an even chance of a chip, 0.2 + 0.3.
  if (metres < 24 && isKeeperOut(m, shooter) && rng.chance(0.2 + technique * 0.025)) return "chip";
  if (metres < 19 && pressed < 0.4 && rng.chance(0.35 + composure * 0.02)) return "placed";
  const suited = foot === "B" || foot === curlingFoot(y);
  // Technique 15 gives 0.5 * 1.25 = 0.625 on the suited foot; on the other, with a weakFootQuality
  // of 0.4, it is 0.5 * 0.44 = 0.22.
  const curls = (0.2 + technique * 0.02) * (suited ? 1.25 : 0.3 + 0.35 * weakFootQuality);
  return metres >= 15 && metres < 28 && rng.chance(curls) ? "curl" : "power";
}

/** He has left his line and stands close enough to be lobbed. */
function isKeeperOut(m: MatchState, { team }: EnginePlayer): boolean {
  const keeper = gk(m, otherTeam(team));
  return (
    keeper !== null &&
    pitchLength - toAttackingX(m, team, keeper.x) > 3.5 &&
    distance(keeper.x, keeper.y, m.ball.x, m.ball.y) < 11
  );
}

function shotFoot(
  { rng }: MatchState,
  { foot }: FootQuality,
  { special, y, pressed }: ShotSituation,
  tech: ShotTechnique,
): KickingFoot | undefined {
  if (special === "header") return undefined;
  // The side of the pitch decides, even if that is his weaker foot; tellShot then marks the shot
  // as weak.
  if (tech === "curl") return curlingFoot(y);
  if (foot === "B") return rng.chance(0.5) ? "R" : "L";
  // There is time to choose at a dead ball, so the stronger foot takes it and nothing is drawn.
  if (special) return foot;
  const other = foot === "R" ? "L" : "R";
  // Pressure makes the wrong foot likelier: 0.18 when free, 0.28 at a pressure of 0.4.
  return rng.chance(0.18 + 0.25 * pressed) ? other : foot;
}

/** Outfield opponents close ahead who stand in the line to the goal's centre. */
function countBlockers(m: MatchState, { team }: EnginePlayer, x: number, y: number): number {
  let count = 0;
  for (const opponent of m.active[otherTeam(team)]) {
    const ox = toAttackingX(m, team, opponent.x);
    if (opponent.keeper || ox < x || ox > pitchLength || ox - x >= 14) continue;
    // From (90, 30) the line to goal passes x = 95 at y = 30 + 4 * 5 / 15 = 31.33, so a man there
    // counts between about 29.73 and 32.93. The 1 stands in for a zero divisor when the ball is on
    // the goal line.
    const lineY = y + ((pitchCentreY - y) * (ox - x)) / (pitchLength - x || 1);
    if (Math.abs(toAttackingY(m, team, opponent.y) - lineY) < 1.6) count++;
  }
  return count;
}

function blockShot(m: MatchState, shooter: EnginePlayer, xg: number, story: ShotStory): void {
  const { ball, rng } = m;
  const { team, def } = shooter;
  // the list of key moments relies on the block standing right before its shot
  logEvent(m, "block", team, { player: def.id, xg, ...story });
  logEvent(m, "shot", team, { player: def.id, xg, ok: false, x: ball.x, y: ball.y, ...story });
  ball.owner = null;
  // The nearest outfield opponent counts as the last to touch the ball, though the block was drawn
  // without naming a man.
  ball.last = nearest(m, otherTeam(team), ball.x, ball.y, true);
  ball.kind = "free";
  m.carry = null;
  const angle = rng.range(0, 2 * Math.PI);
  // Three blocks in ten go out for a corner, and the return keeps the loose ball's speed from
  // being set as well.
  if (rng.chance(0.3)) {
    awardCorner(m, team, ball.y);
    return;
  }
  ball.vx = cos(angle) * rng.range(3, 9);
  ball.vy = sin(angle) * rng.range(3, 9);
  ball.vz = rng.range(0, 3);
}

function drawOutcome({ rng }: MatchState, goalChance: number, onTargetChance: number): ShotOutcome {
  // One number decides between goal, save and miss: with chances of 0.2 and 0.5, 0.1 is a goal,
  // 0.3 a save and 0.7 a miss.
  const u = rng.next();
  if (u < goalChance) return "goal";
  if (u >= onTargetChance) return "miss";
  const v = rng.next();
  // Of the saves, 50 in 100 are held, 28 go for a corner and 22 rebound.
  return v < 0.5 ? "save-hold" : v < 0.78 ? "save-corner" : "save-rebound";
}
