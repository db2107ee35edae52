import { clubLevelOrDefault, findClub } from "../../model/club_registry.ts";
import { roleRelativeAverage } from "../../model/derive_attributes.ts";
import type { ByClub, ClubId, PlayerId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import { clubFinanceProfile, clubMoneyScale } from "./club_finances.ts";
import {
  type Contracts,
  fairWage,
  isContractExpiring,
  renewalTerms,
  roundWage,
  youthWage,
} from "./contracts.ts";
import { pickLineup } from "./line_up.ts";
import { canSpare, isAlone, isGoalkeeper, lacksGoalkeeper, missingRole } from "./lines.ts";
import { defaultTacticsForStyle } from "./play_styles.ts";
import { freeAgentClubId, releasePlayer } from "./player_places.ts";
import { freeNumberFor, generateReinforcement, generateYouthPlayer } from "./players.ts";
import type { CareerPlayer, ClubSquad, World } from "./records.ts";
import { ageIn, playerMarketValue, waitsForBiggerClub } from "./values.ts";
import { newFreeAgent } from "./world.ts";

/** Somebody who came, went or retired, and at which club. */
export interface SquadChange {
  player: CareerPlayer;
  club: ClubId;
}

const regulars = 20;
/** Of a computer club's wage budget: who has outgrown his club leaves it. */
const mostForOneMan = 0.25;

/** At the end of the season: computer clubs keep whom they need, the manager's club whom he has renewed. */
export function renewOrReleaseContracts(
  world: World,
  contracts: Contracts,
  ownClub: ClubId,
  season: number,
): SquadChange[] {
  const released: SquadChange[] = [];
  for (const squad of Object.values(world.clubs)) {
    const best = new Set([...squad.players].sort((a, b) => b.ovr - a.ovr).slice(0, regulars));
    for (const player of [...squad.players]) {
      if (!isContractExpiring(contracts, player.id, season)) continue;
      const age = ageIn(season + 1, player);
      const isWanted =
        age <= 23 || (age <= 32 && best.has(player)) || (age <= 36 && !canSpare(squad, player));
      const { wage, years } = renewalTerms(world, contracts, player.id, season + 1);
      const isTooDear = wage > mostForOneMan * clubFinanceProfile(squad.id).wages && canSpare(squad, player);
      if (squad.id !== ownClub && isWanted && !isTooDear) {
        contracts[player.id] = { wage, until: season + 1 + years };
      } else {
        release(world, contracts, squad, player, season + 1, released);
      }
    }
  }
  return released;
}

function release(
  world: World,
  contracts: Contracts,
  squad: ClubSquad,
  player: CareerPlayer,
  season: number,
  log: SquadChange[],
): void {
  releasePlayer(world, player.id, season);
  delete contracts[player.id];
  log.push({ player, club: squad.id });
}

/** Computer clubs, of those given, with their squads. */
function computerSquads(world: World, clubs: readonly ClubId[], ownClub: ClubId): ClubSquad[] {
  return clubs.flatMap((club) => (club === ownClub ? [] : (world.clubs[club] ?? [])));
}

/** After relegation the stars may leave. */
export function relegatedClubsReleaseStars(
  world: World,
  contracts: Contracts,
  relegated: readonly ClubId[],
  ownClub: ClubId,
  season: number,
): SquadChange[] {
  const released: SquadChange[] = [];
  for (const squad of computerSquads(world, relegated, ownClub)) {
    const byValue = squad.players
      .map((player) => ({ player, value: playerMarketValue(player, season) }))
      .sort((a, b) => b.value - a.value);
    for (const { player } of byValue.filter((star) => canSpare(squad, star.player)).slice(0, 3)) {
      release(world, contracts, squad, player, season + 1, released);
    }
  }
  return released;
}

export function retirementChance(age: number, ovr: number): number {
  if (age < 33) return 0;
  const chance = [0.1, 0.25, 0.45, 0.65, 0.85][age - 33] ?? 1;
  return Math.min(1, chance + (ovr < 9 ? 0.15 : 0));
}

/** At clubs nobody stops before this age. */
const oldestAtClub = 38;

/** Free agents retire by chance, under the club that has just let them go. */
export function retirePlayers(
  world: World,
  contracts: Contracts,
  season: number,
  random: SeededRandom,
  lastClubs: ReadonlyMap<PlayerId, ClubId> = new Map(),
): SquadChange[] {
  const retired: SquadChange[] = [];
  world.free = world.free.filter((player) => {
    if (random.next() >= retirementChance(ageIn(season, player), player.ovr)) return true;
    retired.push({ player, club: lastClubs.get(player.id) ?? freeAgentClubId });
    return false;
  });
  for (const squad of Object.values(world.clubs)) {
    squad.players = squad.players.filter((player) => {
      if (ageIn(season, player) <= oldestAtClub) return true;
      delete contracts[player.id];
      retired.push({ player, club: squad.id });
      return false;
    });
  }
  return retired;
}

export const mostAfterIntake = 32;

/** Each club's new boys; the first plays where the squad has nobody, the last who finds room is the second goalkeeper. */
export function addYouthIntake(
  world: World,
  contracts: Contracts,
  clubs: readonly ClubId[],
  season: number,
  random: SeededRandom,
): ByClub<CareerPlayer[]> {
  const intake: ByClub<CareerPlayer[]> = {};
  for (const club of clubs) {
    const squad = world.clubs[club];
    if (!squad) continue;
    const draw = random.next();
    const wanted = draw < 0.3 ? 1 : draw < 0.8 ? 2 : 3;
    intake[club] = [];
    while (intake[club].length < wanted && squad.players.length < mostAfterIntake) {
      const isLastPlace = squad.players.length === mostAfterIntake - 1;
      const needed = intake[club].length ? undefined : missingRole(squad.players);
      const role = isLastPlace && lacksGoalkeeper(squad) ? "GK" : needed;
      intake[club].push(addYouthPlayer(world, contracts, squad, season, random, role));
    }
  }
  return intake;
}

const fewestInSquad = 16;

/** Whoever is still short of men, or of a second goalkeeper, takes more boys. */
export function fillShortSquads(
  world: World,
  contracts: Contracts,
  clubs: readonly ClubId[],
  season: number,
  random: SeededRandom,
): ByClub<CareerPlayer[]> {
  const boys: ByClub<CareerPlayer[]> = {};
  for (const club of clubs) {
    const squad = world.clubs[club];
    while (squad && (squad.players.length < fewestInSquad || lacksGoalkeeper(squad))) {
      const role = lacksGoalkeeper(squad) ? "GK" : undefined;
      (boys[club] ??= []).push(addYouthPlayer(world, contracts, squad, season, random, role));
    }
  }
  return boys;
}

/** A boy joins on a first contract. */
export function addYouthPlayer(
  world: World,
  contracts: Contracts,
  squad: ClubSquad,
  season: number,
  random: SeededRandom,
  role?: PositionCode,
): CareerPlayer {
  const player = generateYouthPlayer(world, squad.id, season, random, role);
  squad.players.push(player);
  contracts[player.id] = { wage: youthWage(squad.id), until: season + 3 };
  return player;
}

const mostInSquad = 30;

/** Computer clubs part with those they need least. */
export function trimSquads(
  world: World,
  contracts: Contracts,
  clubs: readonly ClubId[],
  ownClub: ClubId,
  season: number,
): SquadChange[] {
  const released: SquadChange[] = [];
  for (const squad of computerSquads(world, clubs, ownClub)) {
    const level = findClub(squad.id)?.level ?? 11;
    while (squad.players.length > mostInSquad) {
      const spare = squad.players.filter((player) => canSpare(squad, player) && !isAlone(squad, player));
      const surplus = spare.filter((player) => {
        const age = ageIn(season, player);
        return age > 24 || (age >= 20 && player.ovr < level - 2.5);
      });
      release(world, contracts, squad, leastValuable(surplus.length ? surplus : spare), season, released);
    }
  }
  return released;

  function leastValuable(players: readonly CareerPlayer[]): CareerPlayer {
    const values = players.map((player) => playerMarketValue(player, season));
    return players[values.indexOf(Math.min(...values))]!;
  }
}

const mostReinforcements = 3;

/** Computer clubs whose eleven is too weak for them find new men: first a goalkeeper where there is none. */
export function strengthenWeakSquads(
  world: World,
  contracts: Contracts,
  clubs: readonly ClubId[],
  ownClub: ClubId,
  season: number,
  random: SeededRandom,
): SquadChange[] {
  const signed: SquadChange[] = [];
  for (const squad of computerSquads(world, clubs, ownClub)) {
    const level = findClub(squad.id)?.level ?? 11;
    for (let count = 0; count < mostReinforcements; count++) {
      const role = squad.players.some(isGoalkeeper) ? weakestRole(squad, level) : "GK";
      if (!role) break;
      const ovr = level + 0.2 + random.gauss() * 0.5;
      const age = 24 + Math.floor(random.next() * 6);
      const player = generateReinforcement(world, squad, role, ovr, age, season, random);
      player.no = freeNumberFor(player, squad.players);
      squad.players.push(player);
      const scale = clubMoneyScale(squad.id);
      const wage = Math.max(0.2 * scale, fairWage(player, season, scale));
      contracts[player.id] = { wage: roundWage(wage, scale), until: season + (age <= 26 ? 4 : 3) };
      signed.push({ player, club: squad.id });
    }
  }
  return signed;

  /** The weakest starter's position; nothing when the eleven is as good as the club. */
  function weakestRole(squad: ClubSquad, level: number) {
    const eleven = pickLineup(world, squad.id, defaultTacticsForStyle(squad.style)).players.slice(0, 11);
    const ratings = eleven.map(({ attrs, role }) => roleRelativeAverage(attrs, role));
    const mean = ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length;
    return mean >= level - 0.1 ? undefined : eleven[ratings.indexOf(Math.min(...ratings))]!.role;
  }
}

const mostFreeAgents = 40;
/** Of those whom the manager's club can get: in a low league it would find none among the forty. */
const mostWithinReach = 20;
const fewestWithinReach = 12;
const fewestFreeAgents = 30;
/** Millions; who is worth it and finds no club at home goes abroad. */
const wantedAbroad = 3;

/** Returns those who go abroad. `club` is the manager's. */
export function refreshFreeAgents(
  world: World,
  season: number,
  random: SeededRandom,
  club: ClubId,
): CareerPlayer[] {
  const valued = world.free.map((player) => ({ player, value: playerMarketValue(player, season) }));
  const goesAbroad = ({ player, value }: (typeof valued)[number]) =>
    player.freeFrom !== undefined && player.freeFrom < season && value >= wantedAbroad;
  const staying = valued.filter((entry) => !goesAbroad(entry)).sort((a, b) => b.value - a.value);
  const within = staying
    .filter(({ player }) => !waitsForBiggerClub({ club, season }, player))
    .slice(0, mostWithinReach);
  world.free = staying
    .filter((entry, i) => i < mostFreeAgents || within.includes(entry))
    .map(({ player }) => player);
  while (world.free.length < fewestFreeAgents) world.free.push(newFreeAgent(world, season, random));
  return valued.filter(goesAbroad).map(({ player }) => player);
}

/** For a club that begins: there are men without a club whom it can get. */
export function addFreeAgentsWithinReach(world: World, club: ClubId, random: SeededRandom): void {
  const { season, free } = world;
  const known = free.filter((player) => !waitsForBiggerClub({ club, season }, player)).length;
  for (let count = known; count < fewestWithinReach; count++) {
    free.push(newFreeAgent(world, season, random, clubLevelOrDefault(club) + 1));
  }
}
