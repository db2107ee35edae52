/*
 * Turns the two logs of a match, its events and its position frames, into player ratings, a pass
 * network, a heat map, a momentum curve and the figures of a chosen stretch. The readers stop at
 * the first record past their limit or search by halving, so both logs must stay sorted by t.
 * Events lead to ratings, links and momentum, while frames reach the network and the heat map
 * through one shared walk that also works out who held a slot at the time. Places are first turned
 * into attacking coordinates, where x grows towards the opponents' goal whichever way a side
 * plays. Nothing is cached, so every call reads the logs again.
 */
import { clamp } from "../model/clamp.ts";
import type { MatchPlayerDef } from "../model/match_team.ts";
import { isDefenderRole, type PositionCode } from "../model/positions.ts";
import { pitchCentreY, pitchLength, pitchWidth } from "./constants.ts";
import {
  attacksUpfield,
  hasExtraTime,
  matchMinute,
  shootoutStartTime,
  toAttackingCoords,
} from "./match_clock.ts";
import type { Appearance, MatchEvent, MatchState, Pair, TeamNumber } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";

/*
 * What readers make of a match's records. Nothing here changes them; time limits are match seconds.
 */

export interface PlayerRatingRow {
  id: number;
  team: TeamNumber;
  name: string;
  number: number;
  role: PositionCode;
  /** 3 to 10, one decimal */
  rating: number;
  goals: number;
  assists: number;
  shots: number;
  /**
   * Shots that followed his assist, whether or not they went in.
   */
  keyPasses: number;
  /**
   * Crosses are included here and in passesOk.
   */
  passes: number;
  passesOk: number;
  /**
   * Only tackles he won.
   */
  tackles: number;
  interceptions: number;
  /**
   * Opponents' failed tackles on him.
   */
  dribbles: number;
  saves: number;
  fouls: number;
  yellow: number;
  red: boolean;
}

/** One row for every player who had come on by then, in order of appearance. */
export function playerMatchRatings(engine: MatchState, upTo = Infinity): PlayerRatingRow[] {
  const appearances = engine.appeared.filter(({ on }) => on <= upTo);
  const rows = appearances.map(newRatingRow);
  // The map holds the same row objects as the list, so what rateEvent adds through an id shows up
  // in the result.
  const byId = new Map(rows.map((row) => [row.id, row]));
  // Counted from the goal events and not from the score, so that it fits any limit in time.
  const conceded: Pair<number> = [0, 0];
  for (const event of engine.events) {
    if (event.t > upTo) break;
    // Events are rated in order, so a red card is already on the row when a later goal is shared
    // out below, and the man sent off isn't charged for it.
    rateEvent(engine, event, byId);
    if (event.type !== "goal") continue;
    const beaten = otherTeam(event.team);
    conceded[beaten]++;
    // Rows were mapped from the appearances, so the same index means the same man. Neither list
    // may be filtered or sorted before this point.
    appearances.forEach(({ team, on, off = Infinity }, i) => {
      const row = rows[i]!;
      // A man who came on in the very second of the goal is charged, one who went off in that
      // second isn't.
      if (team !== beaten || on > event.t || off <= event.t || row.red) return;
      row.rating -= row.role === "GK" ? 0.35 : isDefenderRole(row.role) ? 0.15 : 0;
    });
  }
  for (const row of rows) {
    // The result counts only once the limit reaches the current time. An earlier limit gives the
    // marks as they stood then.
    if (upTo >= engine.t) row.rating += resultBonus(row, conceded);
    // Limiting and rounding come last, so small credits such as 0.0015 for a pass can add up
    // first.
    row.rating = Math.round(clamp(row.rating, 3, 10) * 10) / 10;
  }
  return rows;
}

/** Of equals, as two with the best mark are, the one with more goals, then the earlier one. */
export function bestRated(rows: readonly PlayerRatingRow[]): PlayerRatingRow | undefined {
  // The comparison is strict, so a later row that is equal in both never replaces the earlier one.
  // An empty list gives undefined.
  const isBetter = (a: PlayerRatingRow, b: PlayerRatingRow) =>
    a.rating > b.rating || (a.rating === b.rating && a.goals > b.goals);
  return rows.reduce<PlayerRatingRow | undefined>(
    (best, row) => (best && !isBetter(row, best) ? best : row),
    undefined,
  );
}

function newRatingRow({ def, team, role }: Appearance): PlayerRatingRow {
  return {
    id: def.id,
    team,
    name: def.name,
    number: def.number,
    role,
    rating: 6.2,
    goals: 0,
    assists: 0,
    shots: 0,
    keyPasses: 0,
    passes: 0,
    passesOk: 0,
    tackles: 0,
    interceptions: 0,
    dribbles: 0,
    saves: 0,
    fouls: 0,
    yellow: 0,
    red: false,
  };
}

/**
 * Works in two steps. Assisters and tackled carriers are credited first, because that must also
 * happen when the event's own player has no row; after that the player himself is rated by type. A
 * missing id is looked up as NaN, which matches no row.
 */
function rateEvent(engine: MatchState, event: MatchEvent, rows: Map<number, PlayerRatingRow>): void {
  const { ok, xg = 0 } = event;
  const player = rows.get(event.player ?? NaN);
  const assister = rows.get(event.assist ?? NaN);
  if (event.type === "shot" && assister) {
    assister.keyPasses++;
    assister.rating += 0.06 + 0.4 * xg;
  } else if (event.type === "goal" && assister) {
    assister.assists++;
    assister.rating += 0.55;
  } else if (event.type === "tackle" && !ok) {
    // A lost tackle is a dribble for the man on the ball, named in other.
    const carrier = rows.get(event.other ?? NaN);
    if (carrier) {
      carrier.dribbles++;
      carrier.rating += 0.04;
    }
  }
  if (!player) return;
  switch (event.type) {
    case "pass":
    case "cross":
      player.passes++;
      if (ok) player.passesOk++;
      player.rating += passCredit(engine, event);
      break;
    case "shot":
      player.shots++;
      player.rating += 0.015 + 0.5 * xg + (ok ? 0.04 : 0);
      break;
    case "goal":
      player.goals++;
      player.rating += 0.75;
      break;
    case "save":
      player.saves++;
      // The better the chance, the more the save is worth: 0.5 for a shot with an xg of 0.5.
      player.rating += 0.1 + 0.8 * xg;
      break;
    case "tackle":
      if (ok) player.tackles++;
      player.rating += ok ? 0.035 : -0.03;
      break;
    case "interception":
      player.interceptions++;
      player.rating += 0.035;
      break;
    case "foul":
      player.fouls++;
      player.rating -= 0.06;
      break;
    case "yellow":
      player.yellow++;
      player.rating -= 0.3;
      break;
    case "red":
      player.red = true;
      player.rating -= 1.3;
      break;
    case "offside":
      player.rating -= 0.04;
      break;
  }
}

/**
 * An unknown outcome is worth nothing and a lost ball costs 0.02. A completed pass from 40 to 72
 * earns 0.0015 + 0.0005 * 32 + 0.004 = 0.0215, while one played backwards keeps the 0.0015 but
 * loses nothing for the distance.
 */
function passCredit(engine: MatchState, event: MatchEvent): number {
  if (event.ok === undefined) return 0;
  if (!event.ok) return -0.02;
  const to = endDepth(engine, event);
  return 0.0015 + 0.0005 * Math.max(0, to - startDepth(engine, event)) + (to > 70 ? 0.004 : 0);
}

/** Attacking x where an event happened; midfield when it has no place. */
function startDepth(engine: MatchState, { team, t, x, y }: MatchEvent): number {
  // The 50 keeps events without a place clear of the thresholds: it is neither under 35, as a loss
  // near the own goal is, nor over 70.
  return x === undefined ? 50 : toAttackingCoords(engine, team, t, x, y ?? pitchCentreY).ax;
}

/** Attacking x where a pass was aimed. */
function endDepth(engine: MatchState, { team, t, x2, y2 }: MatchEvent): number {
  return x2 === undefined ? 50 : toAttackingCoords(engine, team, t, x2, y2 ?? pitchCentreY).ax;
}

/**
 * A goalless draw still pays keeper and defenders for the clean sheet. A man sent off forfeits
 * that part but shares in the win or defeat.
 */
function resultBonus({ team, role, red }: PlayerRatingRow, conceded: Pair<number>): number {
  const cleanSheet = conceded[team] === 0 && !red;
  const lead = conceded[otherTeam(team)] - conceded[team];
  return (
    (cleanSheet ? (role === "GK" ? 0.6 : isDefenderRole(role) ? 0.4 : 0) : 0) +
    (lead > 0 ? 0.3 : lead < 0 ? -0.2 : 0)
  );
}

export interface PassNetwork {
  /** mean attacking position while his side had the ball, and completed passes */
  nodes: { id: number; number: number; name: string; ax: number; ay: number; passes: number }[];
  /** completed passes between two players, either way; a < b */
  links: { a: number; b: number; n: number }[];
}

export function passNetwork(engine: MatchState, team: TeamNumber, upTo = Infinity): PassNetwork {
  const limit = Math.min(upTo, shootoutStartTime(engine));
  // Keyed by player and not by slot, so a substitute doesn't blend into the man he replaced.
  const samples = new Map<MatchPlayerDef, { x: number; y: number; n: number }>();
  eachSample(engine, team, limit, (def, x, y, possession) => {
    if (possession !== team) return;
    let sample = samples.get(def);
    if (!sample) samples.set(def, (sample = { x: 0, y: 0, n: 0 }));
    sample.x += x;
    sample.y += y;
    sample.n++;
  });

  const passes = new Map<number, number>();
  const links = new Map<string, PassNetwork["links"][number]>();
  for (const { t, type, team: side, ok, player, other } of engine.events) {
    if (t > limit) break;
    // Only completed passes with both ends known count; crosses stay out.
    if (type !== "pass" || side !== team || !ok || player === undefined || other === undefined) continue;
    passes.set(player, (passes.get(player) ?? 0) + 1);
    // Ordering the ids gives both directions one key: 109 to 106 and 106 to 109 both land on
    // "106,109".
    const a = Math.min(player, other);
    const b = Math.max(player, other);
    const link = links.get(`${a},${b}`);
    if (link) link.n++;
    else links.set(`${a},${b}`, { a, b, n: 1 });
  }
  // A mean of fewer than 25 samples is dropped. Links aren't filtered the same way, so whoever
  // draws them must expect ids that have no node.
  const nodes = [...samples]
    .filter(([, { n }]) => n >= 25)
    .map(([{ id, number, name }, { x, y, n }]) => ({
      id,
      number,
      name,
      ax: x / n,
      ay: y / n,
      passes: passes.get(id) ?? 0,
    }));
  return { nodes, links: [...links.values()] };
}

/** Calls back for each recorded position of a side's players, in attacking coordinates. */
function eachSample(
  engine: MatchState,
  team: TeamNumber,
  limit: number,
  visit: (def: MatchPlayerDef, x: number, y: number, possession: TeamNumber, keeper: boolean) => void,
): void {
  // For each slot, the men who held it in turn, and a pointer to the one there now.
  const slots = engine.players
    .filter((player) => player.team === team)
    .map(({ index, keeper }) => ({
      index,
      keeper,
      stays: engine.appeared.filter(({ idx }) => idx === index),
      stay: 0,
    }));
  for (const { t, data, poss } of engine.frames) {
    if (t > limit) break;
    // Asked anew for each frame, as the sides change ends during the match.
    const upfield = attacksUpfield(engine, team, t);
    for (const slot of slots) {
      // The pointer only moves forward, which relies on frames and appearances being in order of
      // time. With men on from 0 and 140, the frame at 139 belongs to the first and the one at 140
      // to the second.
      while (slot.stay + 1 < slot.stays.length && slot.stays[slot.stay + 1]!.on <= t) slot.stay++;
      // In a frame the players' pairs of x and y begin at position 3, so slot 9 is found at 21 and
      // 22.
      const x = data[3 + 2 * slot.index]!;
      const y = data[4 + 2 * slot.index]!;
      // NaN marks a slot without a position in this frame.
      if (Number.isNaN(x)) continue;
      const { def } = slot.stays[slot.stay]!;
      visit(def, upfield ? x : pitchLength - x, upfield ? y : pitchWidth - y, poss, slot.keeper);
    }
  }
}

export const heatMapColumns = 21;
/**
 * Cells are stored as row * heatMapColumns + column, so a reader needs these sizes to find its
 * way.
 */
export const heatMapRows = 14;

/** Share of the side's positions, or of one player's, in each cell of a grid over the pitch, row by row. */
export function heatMap(
  engine: MatchState,
  team: TeamNumber,
  playerId?: number | null,
  upTo = Infinity,
): Float32Array {
  // The walk still visits a frame exactly at its limit; the 0.01 keeps out the one at which the
  // shoot-out starts.
  const limit = Math.min(upTo, shootoutStartTime(engine) - 0.01);
  const cells = new Float32Array(heatMapColumns * heatMapRows);
  let total = 0;
  eachSample(engine, team, limit, ({ id }, x, y, _possession, keeper) => {
    // The loose comparison lets null and undefined both mean the whole side.
    if (keeper || (playerId != null && id !== playerId)) return;
    // A position on the far line would give column 21, one too many, and one beyond the lines
    // would miss the grid as well, hence the clamp.
    const column = clamp(Math.floor((x / pitchLength) * heatMapColumns), 0, heatMapColumns - 1);
    const row = clamp(Math.floor((y / pitchWidth) * heatMapRows), 0, heatMapRows - 1);
    cells[row * heatMapColumns + column]!++;
    total++;
  });
  // Without samples the zeros are returned as they are, since dividing by 0 would fill the grid
  // with NaN.
  return total > 0 ? cells.map((cell) => cell / total) : cells;
}

export interface MomentumPoint {
  /** end of a three-minute bucket */
  minute: number;
  /** -1 to 1, positive for the home side */
  value: number;
}

export function momentumSeries(engine: MatchState, upTo = Infinity): MomentumPoint[] {
  const limit = Math.min(upTo, shootoutStartTime(engine));
  const longest = hasExtraTime(engine) ? 125 : 95;
  const minutes = Math.min(matchMinute(engine, Math.min(limit, engine.t)), longest);
  // At least one bucket, so that the series has a point even at kick-off.
  const buckets = Math.max(1, Math.ceil(minutes / 3));
  const weights: Pair<Float32Array> = [new Float32Array(buckets), new Float32Array(buckets)];
  for (const event of engine.events) {
    if (event.t > limit) break;
    const weight = momentumOf(engine, event);
    if (weight === 0) continue;
    // Events past the longest minute shown go into the last bucket.
    const bucket = Math.min(buckets - 1, Math.floor(matchMinute(engine, event.t) / 3));
    weights[event.team][bucket]! += weight;
  }
  let value = 0;
  return Array.from(weights[0], (home, bucket) => {
    const away = weights[1][bucket]!;
    // Each point keeps 0.45 of the one before. The 0.25 avoids 0 / 0 in an empty bucket and mutes
    // quiet ones: a lone corner for the home side gives 0.12 / 0.37 and not a full 1.
    value = 0.45 * value + 0.55 * ((home - away) / (home + away + 0.25));
    return { minute: 3 * (bucket + 1), value: clamp(value, -1, 1) };
  });
}

/**
 * A shot with an xg of 0.5 weighs 1.65, as much as 55 completed passes beyond 75. A goal event
 * adds nothing of its own.
 */
function momentumOf(engine: MatchState, event: MatchEvent): number {
  const { type, ok, xg = 0 } = event;
  if (type === "shot") return 3 * xg + 0.15;
  if (type === "corner") return 0.12;
  return (type === "pass" || type === "cross") && ok && endDepth(engine, event) > 75 ? 0.03 : 0;
}

/** One side's figures over a stretch of the match. */
export interface WindowStats {
  /** 0 to 1 */
  possession: number;
  shots: number;
  shotsAgainst: number;
  xg: number;
  xgAgainst: number;
  crossesAgainst: number;
  /** passes lost within 35 m of the own goal line */
  ownThirdLosses: number;
  /** mean height of the opponents' defenders while the side had the ball */
  oppLine: number;
  /** the side's mean stamina now */
  stamina: number;
  /** passes that the opponents completed into the final third */
  oppFinalThird: number;
}

export function windowStats(engine: MatchState, team: TeamNumber, from: number, to: number): WindowStats {
  const stats: WindowStats = {
    ...framesInWindow(engine, team, from, to),
    shots: 0,
    shotsAgainst: 0,
    xg: 0,
    xgAgainst: 0,
    crossesAgainst: 0,
    ownThirdLosses: ownThirdLosses(engine, team, from, to),
    stamina: 0,
    oppFinalThird: 0,
  };
  // Read from the men on the pitch at this moment, whatever window is asked for.
  for (const player of engine.active[team]) stats.stamina += player.stamina / engine.active[team].length;
  for (const event of eventsInWindow(engine, from, to)) {
    const { type, xg = 0, ok } = event;
    const against = event.team !== team;
    if (type === "shot") {
      stats[against ? "shotsAgainst" : "shots"]++;
      stats[against ? "xgAgainst" : "xg"] += xg;
    } else if (against && (type === "cross" || type === "pass")) {
      // Every cross against counts here, completed or not; the next line wants completed balls
      // only.
      if (type === "cross") stats.crossesAgainst++;
      if (ok && endDepth(engine, event) > 70) stats.oppFinalThird++;
    }
  }
  return stats;
}

export function ownThirdLosses(engine: MatchState, team: TeamNumber, from: number, to: number): number {
  // The outcome is compared with false, so a pass whose outcome is undefined isn't taken for a
  // loss.
  return eventsInWindow(engine, from, to).filter(
    (event) =>
      event.type === "pass" && event.team === team && event.ok === false && startDepth(engine, event) < 35,
  ).length;
}

function framesInWindow(engine: MatchState, team: TeamNumber, from: number, to: number) {
  const { frames } = engine;
  const opponents = otherTeam(team);
  const defenders = engine.players.filter(
    (player) => player.team === opponents && isDefenderRole(player.slot.role),
  );
  let count = 0;
  let owned = 0;
  let depth = 0;
  let samples = 0;
  // Starts at the first frame of the window and includes one exactly at its end.
  for (let i = firstFrom(frames, from); i < frames.length && frames[i]!.t <= to; i++) {
    const { t, data, poss } = frames[i]!;
    count++;
    if (poss !== team) continue;
    owned++;
    const upfield = attacksUpfield(engine, opponents, t);
    for (const { index } of defenders) {
      const x = data[3 + 2 * index]!;
      if (Number.isNaN(x)) continue;
      depth += upfield ? x : pitchLength - x;
      samples++;
    }
  }
  // Without frames possession is even, and without a usable defender's position the line is put at
  // 30, so neither figure becomes NaN.
  return { possession: count > 0 ? owned / count : 0.5, oppLine: samples > 0 ? depth / samples : 30 };
}

function eventsInWindow({ events }: MatchState, from: number, to: number): MatchEvent[] {
  let end = events.length;
  // Walks back from the newest event, which takes few steps when the window ends near the present.
  while (end > 0 && events[end - 1]!.t > to) end--;
  return events.slice(firstFrom(events, from), end);
}

/** Records are kept in order of time, so the window's start is found by halving. */
function firstFrom(records: readonly { t: number }[], from: number): number {
  // Everything before low is earlier than from, everything at or after high isn't. For 99, 100,
  // 150, 200, 201 and from = 100 it looks at 150, 100 and 99 and returns 1. Among equal times it
  // finds the first, and if all are earlier it returns the length, which makes an empty window.
  let low = 0;
  let high = records.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (records[middle]!.t < from) low = middle + 1;
    else high = middle;
  }
  return low;
}
