/*
 * Makes news of the transfer list in two independent ways: moves that were signed become stories
 * of their own or share a digest, and players who might move become rumours. The two meet in the
 * season's news, where a signed move looks up whether a rumour had named the right buyer. How far
 * reports have got is kept on the career as a position in the list of moves. Rumours take all
 * their luck from the random source handed in, so the order of the draws is part of the result.
 */
import type { Career } from "../../career/career.ts";
import type { ClubId, Money, PlayerId, Week } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { TransferMove } from "../../transfers/records.ts";
import { simBuyerClubs } from "../../world_data/living_world/market_abroad.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { lineOf, lineQuota, lineRatings } from "../../world_data/people/lines.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { playerMarketValue, roundFeeBySize } from "../../world_data/people/values.ts";
import type { NewsItem, NewsScope } from "../records.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";
import { isOwnClub, levelOf, scopeOf, topFourClubs } from "./scopes.ts";

/* What a move or a player must be worth, in millions, and how many stories a week has. */
const leastValue = 2.5;
const storiesAWeek = 6;
const ownStoryFee = 6;
const digestNames = 8;

/** What was signed since the last paper. */
export function postTransferNews(career: Career, round: Week): void {
  const { moves } = career.transfers;
  const { newsMoves } = career;
  // newsMoves counts the moves already dealt with, so the list may only grow at its end; if it is
  // cut short, the slice comes out empty. Without a count yet, just this round and the one before
  // are taken.
  const fresh =
    newsMoves === undefined ? moves.filter((move) => move.round >= round - 1) : moves.slice(newsMoves);
  // Moved on before anything is filtered, so a move too small for the paper is not looked at again
  // next week.
  career.newsMoves = moves.length;
  const isOurs = ({ from, to }: TransferMove): boolean => isOwnClub(career, from) || isOwnClub(career, to);
  const told = fresh
    .filter((move) => move.fee > 0 || isOurs(move) || worthOf(career, move) >= leastValue)
    .sort((a, b) => Number(isOurs(b)) - Number(isOurs(a)) || b.fee - a.fee);
  // The index is that of the sorted list, where the manager's own moves come first and use up
  // places. With 2 of his and 7 cheap others, four of the others get a story and three go to the
  // digest.
  const isStory = (move: TransferMove, i: number): boolean =>
    isOurs(move) || i < storiesAWeek || move.fee >= ownStoryFee;
  const rest = told.filter((move, i) => !isStory(move, i));
  // one man is no list
  const stories = rest.length === 1 ? told : told.filter(isStory);
  // the newest story leads
  for (const move of stories.reverse()) postMove(career, round, move, isOurs(move));
  if (rest.length > 1) postDigest(career, round, rest);
}

/**
 * Looks for the player at the buying club, as the move has been made by now. If he isn't found
 * there he counts as worth 0, and only a fee or the manager's part in it can make news.
 */
function worthOf({ world, season }: Career, { player: id, to }: TransferMove): Money {
  const player = world.clubs[to]?.players.find((other) => other.id === id);
  return player ? playerMarketValue(player, season) : 0;
}

function postMove(career: Career, round: Week, move: TransferMove, isOurs: boolean): void {
  const { from, to, fee, name, loan, clause } = move;
  const { world } = career;
  // the last one about him counts
  const rumour = listRumours(career)
    .filter(({ who }) => who?.[0] === name)
    .at(-1);
  // A rumour lists the player's club first and the supposed buyer second.
  const wasRumoured = rumour?.clubs[1] === to;
  const isGreat = fee >= 15 || (isOurs && fee >= 5);
  const isNotable = isOurs || fee >= 4 || wasRumoured || topFourClubs(career.league).has(to);
  const scope: NewsScope = isOurs ? "mine" : world.clubs[from] || world.clubs[to] ? "league" : "world";
  // One mark at most: a loan outranks a clause, and a clause outranks a rumour that came true.
  const w = loan ? "loan" : clause ? "clause" : wasRumoured ? "rumour" : undefined;
  addNewsItem(career, round, {
    k: "transfer",
    scope,
    hot: isGreat && !loan ? 3 : isNotable || isGreat ? 2 : 1,
    clubs: [to, from],
    n: [fee],
    ...(w && { w }),
    who: [name],
  });
}

/** Of this season and the last. */
const listRumours = ({ news = [] }: Career): NewsItem[] => news.filter(({ k }) => k === "rumour");

/**
 * The number is that of all moves, the names are cut at eight: 11 moves give 11 and eight names.
 */
function postDigest(career: Career, round: Week, moves: readonly TransferMove[]): void {
  const named = moves.slice(0, digestNames);
  addNewsItem(career, round, {
    k: "digest",
    scope: "league",
    hot: 1,
    clubs: named.map(({ to }) => to),
    n: [moves.length],
    who: named.map(({ name }) => name),
  });
}

/* Rumours */

const weeksOfSilence = 4;

interface Candidate {
  player: CareerPlayer;
  club: ClubId;
  value: Money;
}

/** While players can move. One may be about the manager's own. */
export function postTransferRumours(career: Career, round: Week, random: SeededRandom): void {
  const { world, league, club: own } = career;
  if (random.next() < 0.55) spread(career, round, random, mostValuable(career, own, 10), 1);
  const luck = random.next();
  // Two rumours in 30 of 100 weeks, one in 45 and none in 25.
  const most = luck < 0.3 ? 2 : luck < 0.75 ? 1 : 0;
  if (!most) return;
  const others = league.filter((club) => club !== own && world.clubs[club]);
  spread(
    career,
    round,
    random,
    others.flatMap((club) => mostValuable(career, club, 3)),
    most,
  );
}

/** Who has just come, or belongs to another club: nobody asks for him, and he asks for nothing. */
export const listSettled = ({ loans = [], transfers }: Career): Set<PlayerId> =>
  new Set([...loans, ...transfers.moves].map(({ player }) => player));

/**
 * Settled players are taken out before the cut, so the next most valuable move up.
 */
function mostValuable(career: Career, club: ClubId, count: number): Candidate[] {
  const { world, season } = career;
  const settled = listSettled(career);
  return (world.clubs[club]?.players ?? [])
    .filter(({ id }) => !settled.has(id))
    .map((player) => ({ player, club, value: playerMarketValue(player, season) }))
    .sort((a, b) => b.value - a.value)
    .slice(0, count);
}

function spread(
  career: Career,
  round: Week,
  random: SeededRandom,
  candidates: readonly Candidate[],
  most: number,
): void {
  // In round 10 this holds the rumours of rounds 7 to 10.
  const recent = newsOfSeason(career, "rumour").filter((item) => item.round > round - weeksOfSilence);
  const silent = new Set(recent.map(({ who }) => who?.[0]));
  // Each candidate gets his lot before the sort; drawing inside the comparison would give
  // contradictory answers and an unpredictable number of draws.
  const order = candidates
    .map((candidate) => ({ ...candidate, lot: random.next() }))
    .sort((a, b) => a.lot - b.lot);
  let told = 0;
  for (const { player, club, value } of order) {
    if (told === most) return;
    if (silent.has(player.name) || career.status[player.id]?.inj) continue;
    const buyer = random.pick([
      ...simBuyerClubs(player, career.season, 8),
      ...buyersAtHome(career, player, club, value),
    ]);
    if (buyer === undefined) continue;
    // Between 0.9 and 1.4 times his value: for 20 that is 18 to just under 28 before rounding.
    const fee = roundFeeBySize(value * (0.9 + 0.5 * random.next()));
    const scope = scopeOf(career, [club]);
    const hot = scope === "mine" || topFourClubs(career.league).has(club) ? 2 : 1;
    addNewsItem(career, round, {
      k: "rumour",
      scope,
      hot,
      clubs: [club, buyer],
      n: [fee],
      who: [player.name],
    });
    // Counted only once posted, so players passed over as injured, recently named or without a
    // buyer use up nothing.
    told++;
  }
}

/** Greater clubs that can pay him and would play him. The manager knows himself whom his own is after. */
function buyersAtHome(career: Career, player: CareerPlayer, club: ClubId, value: Money): ClubId[] {
  // For a player worth 20 a buyer needs a transfer budget of at least 12, and fewer men of his
  // line who are as good or better than its quota.
  const { world, league } = career;
  const line = lineOf(player);
  return league.filter((buyer) => {
    const squad = world.clubs[buyer];
    return (
      squad !== undefined &&
      buyer !== club &&
      !isOwnClub(career, buyer) &&
      levelOf(buyer) >= levelOf(club) + 0.3 &&
      clubFinanceProfile(buyer).transfer >= 0.6 * value &&
      lineRatings(squad.players, line).filter((ovr) => ovr >= player.ovr).length < lineQuota[line]
    );
  });
}
