import { clamp } from "../../model/clamp.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { PositionCode, PositionGroup } from "../../model/positions.ts";
import { missingRole } from "../people/lines.ts";
import { freeShirtNumber } from "../people/players.ts";
import type { LivingClub, SimPlayer, SimSeasonLog, SimWorld } from "../records.ts";
import { compareSimPlayers, PlayerPool } from "./player_pool.ts";
import { developSimPlayer, isListed, retires, simTransferFee } from "./player_years.ts";
import { toTenths } from "./scale.ts";
import { inSteps, type Steps } from "./slices.ts";
import { simSquadStrength } from "./strength.ts";
import { simYouthPlayer } from "./youth.ts";

/** Who may be signed, and the club he would leave; a free agent has none. */
interface Candidate {
  player: SimPlayer;
  from?: LivingClub;
}

interface Summer {
  world: SimWorld;
  /** that begins */
  season: number;
  log: SimSeasonLog;
  candidates: Candidate[];
}

const squadTarget = 26;
const squadCeiling = 32;

/** The least a squad has of each line, and who comes up where it lacks one. */
const lines: readonly { line: PositionGroup; least: number; role: PositionCode }[] = [
  { line: "GK", least: 3, role: "GK" },
  { line: "DF", least: 8, role: "DC" },
  { line: "MF", least: 8, role: "MC" },
  { line: "FW", least: 4, role: "ST" },
];

const placeOfLine: Readonly<Record<PositionGroup, number>> = { GK: 0, DF: 1, MF: 2, FW: 3 };

/** Of a season's boys; those before come up anyway. */
const firstFiller = 3;

const seasonsInLog = 3;

/** A summer of the whole living world: a year passes, players stop, come up and move, clubs rise and fall. */
export function* simulateSeason(world: SimWorld): Steps<SimSeasonLog> {
  const season = world.season + 1;
  const log: SimSeasonLog = { season, moves: [], retired: [], youth: 0, events: [] };
  const summer: Summer = { world, season, log, candidates: [] };
  yield* inSteps(world.clubs.values(), (club) => {
    delete club.left;
    // one after the other while the squad is at hand: going over all players costs more than what is done with them
    passYear(summer, club);
    bringUpYouth(summer, club);
  });
  for (const player of world.free) {
    developSimPlayer(player, season, world.seed);
    summer.candidates.push({ player });
  }
  const market = yield* openMarket(summer.candidates, season);
  yield* inSteps(strongestFirst(world), (club) => fillSquad(summer, club, market));
  world.free = settleLeftOver(summer, market);
  yield* inSteps(world.clubs.values(), (club) => moveLevel(summer, club));
  world.season = season;
  world.log = [...world.log, log].slice(-seasonsInLog);
  return log;
}

/** Everybody grows older; some stop, some can be had. */
function passYear({ world: { seed }, season, log, candidates }: Summer, club: LivingClub): void {
  const stay: SimPlayer[] = [];
  for (const player of club.players) {
    developSimPlayer(player, season, seed);
    if (retires(player, season, seed, club.level)) {
      const { name, nat, ovr, born } = player;
      log.retired.push({ name, nat, ovr, age: season - born, club: club.id });
    } else if (isListed(player, season, seed, club.level)) {
      candidates.push({ player, from: club });
    } else {
      stay.push(player);
    }
  }
  if (stay.length > squadCeiling) {
    const surplus = [...stay].sort(compareSimPlayers).slice(squadCeiling);
    for (const player of surplus) {
      stay.splice(stay.indexOf(player), 1);
      candidates.push({ player, from: club });
    }
  }
  club.players = stay;
}

/** The first of them plays where the squad has nobody. */
function bringUpYouth({ world, season, log }: Summer, club: LivingClub): void {
  const draw = hashNoise(world.seed, club.ordinal, season, 21);
  const boys = draw < 0.7 ? 1 : draw < 0.95 ? 2 : 3;
  for (let i = 0; i < boys && club.players.length < squadCeiling; i++) {
    const position = i === 0 ? missingRole(club.players) : undefined;
    club.players.push(simYouthPlayer(world, club, season, i, position));
    log.youth++;
  }
}

/** Of each line, the best first. */
type Pools = Record<PositionGroup, PlayerPool<Candidate>>;

interface Market {
  /** young players of Europe's clubs, whom poor countries of other continents cannot have */
  fresh: Pools;
  rest: Pools;
}

const youngUntil = 29;

function* openMarket(candidates: readonly Candidate[], season: number): Steps<Market> {
  const newLists = (): Record<PositionGroup, Candidate[]> => ({ GK: [], DF: [], MF: [], FW: [] });
  const [fresh, rest] = [newLists(), newLists()];
  yield* inSteps(candidates, (candidate) => {
    const { player, from } = candidate;
    const isFresh = from !== undefined && !from.market && season - player.born <= youngUntil;
    (isFresh ? fresh : rest)[player.pos].push(candidate);
  });
  return { fresh: yield* sortPools(fresh), rest: yield* sortPools(rest) };
}

function* sortPools(lists: Record<PositionGroup, Candidate[]>): Steps<Pools> {
  const pools: Partial<Pools> = {};
  for (const { line } of lines) {
    pools[line] = new PlayerPool(lists[line].sort((a, b) => compareSimPlayers(a.player, b.player)));
    yield;
  }
  return pools as Pools;
}

/** Plain numbers are sorted far faster than clubs. */
function strongestFirst({ clubs }: SimWorld): LivingClub[] {
  const list = [...clubs.values()];
  const keys = Float64Array.from(list, ({ level }, i) => i - Math.round(100 * level) * list.length);
  return Array.from(keys.sort(), (key) => list[((key % list.length) + list.length) % list.length]!);
}

/** Signs players of the club's own level, or a little below. Boys come up where a line is too short for that. */
function fillSquad(summer: Summer, club: LivingClub, market: Market): void {
  const { world, season } = summer;
  const { players, level } = club;
  const counts = countLines(players);
  let boys = firstFiller;
  for (const wanted of wantedLines(counts, players.length)) {
    const { line, least, role } = lines[wanted]!;
    const candidate =
      takeBest(market, line, club, level - 1.3, level + 0.4) ??
      takeBest(market, line, club, level - 2.4, level + 0.4);
    if (candidate) sign(summer, club, candidate);
    else if (counts[wanted]! < least) players.push(simYouthPlayer(world, club, season, boys++, role));
    else continue;
    counts[wanted]!++;
  }
}

function countLines(players: readonly SimPlayer[]): number[] {
  const counts = lines.map(() => 0);
  for (const { pos } of players) counts[placeOfLine[pos]]!++;
  return counts;
}

/** Places in `lines`: first what each line lacks, then the shortest line until the squad is full. */
function wantedLines(present: readonly number[], size: number): number[] {
  const counts = [...present];
  const wanted: number[] = [];
  lines.forEach(({ least }, line) => {
    for (; counts[line]! < least; counts[line]!++) wanted.push(line);
  });
  while (size + wanted.length < squadTarget) {
    const fullness = counts.map((count, line) => count / lines[line]!.least);
    const shortest = fullness.indexOf(Math.min(...fullness));
    counts[shortest]!++;
    wanted.push(shortest);
  }
  return wanted;
}

function takeBest(
  { fresh, rest }: Market,
  line: PositionGroup,
  { market }: LivingClub,
  lowest: number,
  highest: number,
): Candidate | undefined {
  const young = market === "sell" ? undefined : fresh[line].peek(lowest, highest);
  const other = rest[line].peek(lowest, highest);
  if (young === undefined) return other === undefined ? undefined : rest[line].takeAt(other);
  const isYoungBetter =
    other === undefined ||
    compareSimPlayers(fresh[line].entryAt(young).player, rest[line].entryAt(other).player) < 0;
  return isYoungBetter ? fresh[line].takeAt(young) : rest[line].takeAt(other);
}

function sign({ world, season, log }: Summer, club: LivingClub, { player, from }: Candidate): void {
  const { players } = club;
  if (!player.no || players.some(({ no }) => no === player.no)) player.no = freeShirtNumber(players);
  players.push(player);
  if (!from || from === club) return;
  const { name, nat, ovr, born } = player;
  const fee = simTransferFee(player, season, world.seed);
  const isPoor = club.market === "sell" && !from.market;
  log.moves.push({
    name,
    nat,
    ovr,
    age: season - born,
    from: from.id,
    to: club.id,
    fee: isPoor ? toTenths(fee / 4) : fee,
  });
}

const highestLevel = 17.8;

/** A club drifts towards its squad; a few find a rich owner or run out of money. */
function moveLevel({ world: { seed }, season, log }: Summer, club: LivingClub): void {
  const { id, ordinal, level, start, players } = club;
  const draw = (purpose: number): number => hashNoise(seed, ordinal, season, purpose);
  const luck = draw(31);
  let delta = 0;
  if (luck < 0.0015) delta = toTenths(1.2 + 1.2 * draw(32));
  else if (luck > 0.999) delta = -toTenths(0.8 + 0.8 * draw(33));
  if (delta) log.events.push({ club: id, kind: delta > 0 ? "invest" : "crisis", delta });
  const drifted = level + clamp(0.18 * (simSquadStrength(players) - level), -0.2, 0.2) + delta;
  const lowest = Math.max(5, start - 3);
  club.level = Math.round(100 * clamp(drifted, lowest, Math.min(highestLevel, start + 4))) / 100;
}

const oldestFreeAgent = 31;

/** Below its level, whom a club takes back when nobody has bought him. */
const stillOfUse = 1.3;
/** Up to this age he may yet grow into the team, if there are not many others in his line. */
const hopefulUntil = 23;
const mostInLine = 1.5;
/** For whom the club buys during the year: hopefuls don't fill the last places. */
const placesKept = 4;

/** Some are too good for every buyer: they stay where they were, as do all whom their club can use. Others are free. */
function settleLeftOver(summer: Summer, { fresh, rest }: Market): SimPlayer[] {
  const { season } = summer;
  const free: SimPlayer[] = [];
  const unsold = [fresh, rest].flatMap((pools) => lines.flatMap(({ line }) => pools[line].rest()));
  for (const candidate of unsold) {
    const { player, from } = candidate;
    if (!from) continue;
    const age = season - player.born;
    const isOfUse = player.ovr >= from.level - stillOfUse || (age <= hopefulUntil && hasPlace(from, player));
    if (isOfUse && from.players.length < squadCeiling) sign(summer, from, candidate);
    else if (age <= oldestFreeAgent) free.push(player);
  }
  return free;
}

function hasPlace({ players }: LivingClub, { pos }: SimPlayer): boolean {
  if (players.length >= squadCeiling - placesKept) return false;
  const { least } = lines[placeOfLine[pos]]!;
  return players.filter((player) => player.pos === pos).length < mostInLine * least;
}
