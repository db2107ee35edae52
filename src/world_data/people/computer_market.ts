/*
 * Runs the transfer market for clubs that the manager does not control. Purchases between them and
 * signings of free agents are carried out at once: the player changes squad, his contract is
 * rewritten and a record of the move is returned. A bid for one of the manager's players is only
 * returned and changes nothing. Buyers look to their weakest line, and both wage room and price
 * limit them. Randomness is seeded or passed in, so the same state and stream repeat the same
 * week.
 */
import type { TransferWindow } from "../../competitions/calendar/transfer_windows.ts";
import { shuffleInPlace } from "../../competitions/shuffle.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId, Money, PlayerId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { areGreatRivals } from "../derbies.ts";
import { askingPrice, type MarketView } from "./asking_prices.ts";
import { clubFinanceProfile, clubMoneyScale } from "./club_finances.ts";
import {
  type Contracts,
  contractYearsForAge,
  fairWage,
  freeAgentWage,
  isWinterWindowPeriod,
  roundWage,
  wageRoom,
} from "./contracts.ts";
import { canSpare, findWeakestLine, lineOf, lineQuota, lineRatings } from "./lines.ts";
import { freeAgentClubId, movePlayerToClub } from "./player_places.ts";
import type { CareerPlayer, World } from "./records.ts";
import { ageIn, isGoodEnoughFor, playerMarketValue, roundFeeBySize } from "./values.ts";

/** A move that has been made; free agents cost nothing. */
export interface MarketMove {
  player: PlayerId;
  name: string;
  from: ClubId;
  to: ClubId;
  fee: Money;
  round: number;
}

/**
 * Only an offer: neither squads nor contracts have been touched when this is returned.
 */
export interface MarketBid {
  player: PlayerId;
  club: ClubId;
  fee: Money;
  round: number;
}

/** When and where the computer clubs trade. */
export interface MarketWeek {
  /** those that take part; the manager's own never does */
  clubs: readonly ClubId[];
  ownClub: ClubId;
  season: number;
  /** league round, 0 before the season */
  round: number;
  seasonSeed: number;
  windows: readonly TransferWindow[];
  /** players who are not for sale */
  excluded?: ReadonlySet<PlayerId>;
}

/**
 * Both are checked before a deal: a buyer with 31 players may reach 32, and a seller needs 23 to
 * let one go, so trading never takes him below 22.
 */
const mostInBuyersSquad = 32;
const fewestInSellersSquad = 22;

/** Computer clubs buy from one another. */
export function aiClubTransfers(
  world: World,
  contracts: Contracts,
  week: MarketWeek,
  count: number,
): MarketMove[] {
  // Tied to season seed and round, so a replayed week with the same world gives the same deals.
  const random = new SeededRandom(week.seasonSeed ^ Math.imul(week.round, 40503));
  const clubs = computerClubs(world, week);
  const moves: MarketMove[] = [];
  if (clubs.length === 0) return moves;
  // A copy, so the caller's set stays as it was. Players who move are added, which keeps anyone
  // from moving twice in one call.
  const moved = new Set(week.excluded);
  // Many attempts come to nothing, with a full squad or no suitable player, so there are eight for
  // each move wanted. Fewer moves than asked for may come back.
  for (let attempt = 0; attempt < 8 * count && moves.length < count; attempt++) {
    const buyer = random.pick(clubs)!;
    if (world.clubs[buyer]!.players.length >= mostInBuyersSquad) continue;
    // Worked out anew at each attempt, because every deal changes squads and contracts.
    const best = affordablePlayers(world, contracts, week, buyer, clubs, moved)
      .sort((a, b) => b.player.ovr - a.player.ovr)
      .slice(0, 3);
    const deal = random.pick(best);
    if (!deal) continue;
    const { player, from, fee, wage } = deal;
    movePlayerToClub(world, player.id, buyer);
    const years = ageIn(week.season, player) <= 27 ? 4 : 2;
    contracts[player.id] = { wage: roundWage(wage, clubMoneyScale(buyer)), until: week.season + years };
    moved.add(player.id);
    moves.push({ player: player.id, name: player.name, from, to: buyer, fee, round: week.round });
  }
  return moves;
}

/**
 * Clubs without a squad in this world are left out too, and the other functions rely on that when
 * they look squads up unchecked.
 */
function computerClubs(world: World, { clubs, ownClub }: MarketWeek): ClubId[] {
  return clubs.filter((club) => club !== ownClub && world.clubs[club]);
}

interface PossibleDeal {
  player: CareerPlayer;
  from: ClubId;
  fee: Money;
  wage: Money;
}

/** Who would strengthen the buyer's weakest line, can be had and can be paid. */
function affordablePlayers(
  world: World,
  contracts: Contracts,
  week: MarketWeek,
  buyer: ClubId,
  sellers: readonly ClubId[],
  excluded: ReadonlySet<PlayerId>,
): PossibleDeal[] {
  const { season, round, windows } = week;
  // The week brings the season, round, seed and windows that a market view needs.
  const view = { world, contracts, ...week };
  const { players } = world.clubs[buyer]!;
  const line = findWeakestLine(players);
  const best = lineRatings(players, line)[0] ?? 0;
  // A ceiling for each single deal: 40 percent of the club's transfer means in winter, 80 percent
  // otherwise.
  const budget = clubFinanceProfile(buyer).transfer * (isWinterWindowPeriod(round, windows) ? 0.4 : 0.8);
  const room = wageRoom(world, contracts, buyer);
  const level = clubLevelOrDefault(buyer);
  const scale = clubMoneyScale(buyer);
  const deals: PossibleDeal[] = [];
  for (const from of sellers) {
    const squad = world.clubs[from]!;
    if (from === buyer || squad.players.length <= fewestInSellersSquad) continue;
    // Great rivals do not trade here, so the rival surcharge in the asking price never comes into
    // play.
    if (areGreatRivals(buyer, from)) continue;
    // A buyer of level 10 can shop at clubs up to level 10.3, not at clearly stronger ones.
    if (clubLevelOrDefault(from) > level + 0.3) continue;
    for (const player of squad.players) {
      // He may be slightly below the line's leading rating: with 14 there, anyone above 13.6 will
      // do.
      if (player.ovr <= best - 0.4 || lineOf(player) !== line) continue;
      if (excluded.has(player.id) || !canSpare(squad, player)) continue;
      // He does not move for less than he earns now; without a contract, 0.2 times the club's
      // scale stands in for his wage.
      const wage = Math.max(contracts[player.id]?.wage ?? 0.2 * scale, fairWage(player, season, scale));
      if (wage > room) continue;
      const fee = askingPrice(view, player.id, buyer);
      // An asking price of 0 means that he has no club to buy him from, not that he is free of
      // charge.
      if (fee > 0 && fee <= budget) deals.push({ player, from, fee, wage });
    }
  }
  return deals;
}

/** At most one bid for the manager's players. */
export function aiBidForUserPlayer(
  world: World,
  week: MarketWeek,
  listed: readonly PlayerId[] = [],
): MarketBid | undefined {
  const { season, round, ownClub, excluded } = week;
  // Another mix of seed and round than for the clubs' own transfers, so the two do not draw the
  // same numbers in a week.
  const random = new SeededRandom(week.seasonSeed ^ Math.imul(round, 69069) ^ 0x2545f491);
  // A bid is considered in 65 percent of weeks when players are listed, else in 40 percent.
  if (random.next() > (listed.length ? 0.65 : 0.4)) return undefined;
  const least = 0.5 * clubMoneyScale(ownClub);
  const targets = (world.clubs[ownClub]?.players ?? [])
    .filter(({ id }) => !excluded?.has(id))
    .map((player) => ({
      player,
      value: playerMarketValue(player, season),
      isListed: listed.includes(player.id),
    }))
    .filter(({ value, isListed }) => isListed || value >= least);
  const onList = targets.filter(({ isListed }) => isListed);
  // Seven times in ten a listed player is chosen if there is one; otherwise one of the six most
  // valuable, who may be listed as well.
  const target =
    onList.length && random.chance(0.7)
      ? random.pick(onList)
      : random.pick(targets.sort((a, b) => b.value - a.value).slice(0, 6));
  if (!target) return undefined;

  const { player, value, isListed } = target;
  // what one club has no use for helps a humbler one
  const leastLevel = isListed ? -Infinity : clubLevelOrDefault(ownClub) - 0.6;
  // and a place on the bench is enough for him
  const places = lineQuota[lineOf(player)] * (isListed ? 2 : 1);
  const bidders = computerClubs(world, week).filter((club) => {
    // Equal ratings count against him. With a quota of 4, a bidder may have at most three as good,
    // or seven if he is listed.
    const better = lineRatings(world.clubs[club]!.players, lineOf(player)).filter((ovr) => ovr >= player.ovr);
    return (
      clubLevelOrDefault(club) >= leastLevel &&
      clubFinanceProfile(club).transfer >= 0.6 * value &&
      better.length < places
    );
  });
  const club = random.pick(bidders);
  if (!club) return undefined;
  // From 0.85 to just under 1.3 times his value: 8.5 to 13 for a value of 10, before rounding.
  const fee = roundFeeBySize(value * (0.85 + random.next() * 0.45));
  return { player: player.id, club, fee, round };
}

const squadAtSeasonStart = 22;
const mostBeforeFreeSigning = 30;

/** Computer clubs sign players without a club: to fill their squads before the season, the odd one during a window. */
export function signFreeAgentsAI(
  world: World,
  contracts: Contracts,
  week: MarketWeek,
  random: SeededRandom,
  seasonStart: boolean,
  most = 99,
): MarketMove[] {
  const view = { world, contracts, ...week };
  const moves: MarketMove[] = [];
  // The filter makes a new array, so sorting and removing here leave the world's own free list
  // alone. Strongest first matters, since the search takes the first who fits.
  const agents = world.free.filter(({ id }) => !week.excluded?.has(id)).sort((a, b) => b.ovr - a.ovr);
  // Stronger clubs tend to choose first, but a bonus of up to 1.5 lets a club of level 10 go
  // before one of 11.
  const eager = shuffleInPlace(computerClubs(world, week), random)
    .map((club) => ({ club, rank: clubLevelOrDefault(club) + random.next() * 1.5 }))
    .sort((a, b) => b.rank - a.rank);

  for (const { club } of eager) {
    if (moves.length >= most) break;
    const { players } = world.clubs[club]!;
    if (seasonStart) {
      // The loop needs movePlayerToClub to add to this same array; with a replaced one the length
      // would stand still.
      while (players.length < squadAtSeasonStart && moves.length < most) {
        const line = findWeakestLine(players);
        const ofLine = agents.filter((free) => lineOf(free) === line);
        // The weakest line comes first; if nobody there will come or can be paid, the best of any
        // line is taken.
        const agent = bestFor(club, ofLine) ?? bestFor(club, agents);
        if (!agent) break;
        sign(agent, club);
      }
    } else if (players.length < mostBeforeFreeSigning && random.next() <= 0.2) {
      const line = findWeakestLine(players);
      const ratings = lineRatings(players, line);
      // He has to beat the second rating of the line, or the only one; an empty line asks for
      // nothing but more than 0.
      const toBeat = ratings[1] ?? ratings[0] ?? 0;
      const better = agents.filter((free) => free.ovr > toBeat && lineOf(free) === line);
      const agent = bestFor(club, better);
      if (agent) sign(agent, club);
    }
  }
  return moves;

  function bestFor(club: ClubId, wanted: readonly CareerPlayer[]): CareerPlayer | undefined {
    return findAffordable(view, club, wanted, seasonStart);
  }

  function sign(agent: CareerPlayer, club: ClubId): void {
    // Off the working list at once, so that the next club cannot sign him again.
    agents.splice(agents.indexOf(agent), 1);
    moves.push(signFreeAgent(view, agent, club));
  }
}

/** The first of these free agents who would come and whom the club can pay. */
export function findAffordable(
  view: MarketView,
  club: ClubId,
  agents: readonly CareerPlayer[],
  mustSign: boolean,
): CareerPlayer | undefined {
  const room = wageRoom(view.world, view.contracts, club, mustSign);
  // The order of the agents decides: given the strongest first, this finds the strongest who is
  // possible.
  return agents.find((agent) => isGoodEnoughFor(club, agent) && askedWage(view, agent, club) <= room);
}

/** For what he asks. */
export function signFreeAgent(view: MarketView, agent: CareerPlayer, club: ClubId): MarketMove {
  const { world, contracts, season, round } = view;
  const { id, name } = agent;
  contracts[id] = {
    wage: askedWage(view, agent, club),
    until: season + contractYearsForAge(ageIn(season, agent)),
  };
  movePlayerToClub(world, id, club);
  return { player: id, name, from: freeAgentClubId, to: club, fee: 0, round };
}

/**
 * Used for the check as well as for the contract, so a club signs for the very wage that was held
 * against its room.
 */
const askedWage = ({ season, round, windows }: MarketView, agent: CareerPlayer, club: ClubId): Money =>
  freeAgentWage(agent, season, round, windows, clubMoneyScale(club));
