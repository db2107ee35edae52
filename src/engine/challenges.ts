/*
 * Settles the fight for the ball when an opponent comes close to the carrier, along with any foul,
 * card or injury. tackles walks the opponents in order until one goes in, and challenge then
 * decides between a foul, a won ball, a loose ball and a beaten challenger. After a foul the card
 * is settled first, then the restart is awarded, and the injury draw comes last, when injure can
 * lengthen the restart that is set.
 */
import { clamp } from "../model/clamp.ts";
import { cos, sin } from "../model/exact_math.ts";
import { halfwayX, inPenaltyArea } from "./constants.ts";
import { logEvent } from "./event_log.ts";
import type { EnginePlayer, MatchState } from "./match_state.ts";
import { distance, otherTeam, toAttackingX, toAttackingY } from "./pitch.ts";
import { giveBall, receiveDelay } from "./possession.ts";
import { awardFreeKick, awardPenalty } from "./restart_awards.ts";
import { logistic } from "./shot_model.ts";
import { findReplacement, requestSub } from "./substitutions.ts";

/** Opponents close to the carrier may challenge him; at most one challenge is settled in a tick. */
export function tackles(m: MatchState): void {
  const carrier = m.ball.owner;
  if (!carrier) return;
  for (const opponent of m.active[otherTeam(carrier.team)]) {
    const gap = distance(opponent.x, opponent.y, carrier.x, carrier.y);
    if (gap > 1.4 || opponent.keeper || opponent.stunnedUntil > m.t) continue;
    // Drawn anew on each call. With aggression 10, pressing 0.4 and a tackle duty of 1, the weight
    // from the front is 1.4 * 2.8 = 3.92, a chance of 0.392; from elsewhere it is 0.14 during a
    // carry and 0.084 without one.
    if (!m.rng.chance(0.1 * challengeWeight(m, opponent, carrier, gap))) continue;
    challenge(m, opponent, carrier);
    return;
  }
}

function challengeWeight(m: MatchState, opponent: EnginePlayer, carrier: EnginePlayer, gap: number): number {
  const { attrs: a, duties, team } = opponent;
  const speed = Math.sqrt(carrier.vx * carrier.vx + carrier.vy * carrier.vy);
  const toward = (opponent.x - carrier.x) * carrier.vx + (opponent.y - carrier.y) * carrier.vy;
  // toward equals gap times speed times the cosine of the angle between them, so this holds within
  // about 73 degrees of the running direction. A standing carrier gives 0 > 0, so nobody is in
  // front of him.
  const inFront = toward > 0.3 * gap * speed;
  return (
    (0.9 + 0.04 * a.aggression + 0.25 * m.teams[team].tactics.pressing) *
    (inFront ? 2.8 : m.carry ? 1 : 0.6) *
    duties.tackle
  );
}

function challenge(m: MatchState, opponent: EnginePlayer, carrier: EnginePlayer): void {
  const { ball, rng } = m;
  const { attrs: a, team } = opponent;
  const held = carrier.attrs;
  const hold =
    0.6 * held.dribbling +
    0.25 * held.agility +
    0.25 * held.strength +
    0.2 * held.technique +
    0.1 * held.composure;
  const bite =
    0.7 * a.tackling + 0.25 * a.strength + 0.2 * a.positioning + 0.15 * a.anticipation + 0.1 * a.acceleration;
  const support = Math.min(2, countSupport(m, opponent, carrier));
  // The weights of hold and bite both add up to 1.4, so equal players cancel out and 0.1 tips the
  // duel toward the challenger. One helper adds 0.35, as much as one more point in all his
  // weighted attributes.
  const won = rng.chance(logistic((bite - hold) / 4 + 0.1 + 0.35 * support));
  // Drawn after the duel, because losing it adds 0.08 to the foul chance. A foul returns before
  // the statistics, so it does not count as a tackle.
  if (rng.chance(foulChance(m, opponent, carrier, won))) {
    foul(m, opponent, carrier);
    return;
  }
  m.stats[team].tackles++;
  logEvent(m, "tackle", team, {
    player: opponent.def.id,
    other: carrier.def.id,
    ok: won,
    x: carrier.x,
    y: carrier.y,
  });
  if (!won) {
    opponent.stunnedUntil = m.t + rng.range(0.35, 0.6);
  } else if (rng.chance(0.45)) {
    giveBall(m, opponent, receiveDelay(m, opponent));
  } else {
    const direction = rng.range(0, 2 * Math.PI);
    ball.owner = null;
    ball.last = opponent;
    ball.kind = "free";
    ball.vx = cos(direction) * rng.range(2, 6);
    ball.vy = sin(direction) * rng.range(2, 6);
  }
}

/** In his own half, a challenger's team-mates around the carrier help him. */
function countSupport(m: MatchState, opponent: EnginePlayer, carrier: EnginePlayer): number {
  const { team } = opponent;
  if (toAttackingX(m, team, carrier.x) >= halfwayX) return 0;
  let support = 0;
  for (const mate of m.active[team]) {
    const near = distance(mate.x, mate.y, carrier.x, carrier.y) < 3.2;
    if (mate !== opponent && !mate.keeper && near) support++;
  }
  return support;
}

function foulChance(m: MatchState, opponent: EnginePlayer, carrier: EnginePlayer, won: boolean): number {
  const { aggression, tackling } = opponent.attrs;
  // Aggression 14 and tackling 12 in a lost duel give 0.058 + 0.02 - 0.008 + 0.08 = 0.15. The box
  // and an earlier yellow scale this after the clamp, so the result can fall below 0.01.
  const chance = clamp(
    0.058 + 0.005 * (aggression - 10) - 0.004 * (tackling - 10) + (won ? 0 : 0.08),
    0.01,
    0.3,
  );
  return chance * (foulZone(m, carrier) === "box" ? 0.3 : 1) * (opponent.yellow > 0 ? 0.45 : 1);
}

/** By where the fouled player stands, seen by his side. */
function foulZone(m: MatchState, { team, x, y }: EnginePlayer): "box" | "danger" | "deep" | "mid" {
  const depth = toAttackingX(m, team, x);
  if (inPenaltyArea(depth, toAttackingY(m, team, y))) return "box";
  return depth > 70 ? "danger" : depth < 35 ? "deep" : "mid";
}

export function foul(m: MatchState, fouler: EnginePlayer, fouled: EnginePlayer): void {
  const { rng } = m;
  const zone = foulZone(m, fouled);
  const { x, y, team } = fouled;
  m.stats[fouler.team].fouls++;
  logEvent(m, "foul", fouler.team, { player: fouler.def.id, other: fouled.def.id, x, y, detail: zone });
  const carded = punish(m, fouler, toAttackingX(m, team, x) > 70);
  if (zone === "box") awardPenalty(m, team, rng.range(40, 70));
  else awardFreeKick(m, team, x, y, rng.range(20, 36));

  if (m.shootout || fouled.off || m.hurt.has(fouled.def.id)) return;
  // Tiredness counts below stamina 0.8: at 0.3 it is 0.5, and with a card the chance becomes 0.013
  // * 2.2 * 1.6, about 0.046.
  const tired = Math.max(0, 0.8 - fouled.stamina);
  if (m.injuryRng.chance(0.013 * (carded ? 2.2 : 1) * (1 + 1.2 * tired))) injure(m, fouled);
}

function punish(m: MatchState, fouler: EnginePlayer, dangerous: boolean): boolean {
  const straightRed = m.rng.chance(0.003);
  const yellow =
    (0.13 + (dangerous ? 0.1 : 0) + 0.006 * (fouler.attrs.aggression - 10)) * (fouler.yellow > 0 ? 0.35 : 1);
  const carded = straightRed || m.rng.chance(yellow);
  if (carded) card(m, fouler, straightRed);
  return carded;
}

/** A second yellow is followed by the red. */
export function card(m: MatchState, player: EnginePlayer, straightRed: boolean): void {
  const { team, def } = player;
  if (!straightRed) {
    player.yellow++;
    m.stats[team].yellows++;
    logEvent(m, "yellow", team, { player: def.id });
    if (player.yellow < 2) return;
  }
  m.stats[team].reds++;
  logEvent(m, "red", team, { player: def.id });
  player.off = true;
  // Distances to him are NaN from now on and comparisons with them false, so a loop over m.players
  // has to test off itself.
  player.x = NaN;
  player.y = NaN;
  // Builds a new array, so a loop already walking the old one is not disturbed.
  m.active[team] = m.active[team].filter((mate) => mate !== player);
}

export function injure(m: MatchState, player: EnginePlayer): void {
  const { team, def, x, y } = player;
  m.hurt.add(def.id);
  logEvent(m, "injury", team, { player: def.id, x, y });
  player.stamina = Math.min(player.stamina, 0.45);
  if (m.restart) m.restart.dead += 40;
  // Without a replacement he simply stays in m.active, with his stamina capped.
  const replacement = findReplacement(m, player);
  if (replacement) requestSub(m, team, def.id, replacement.id);
}
