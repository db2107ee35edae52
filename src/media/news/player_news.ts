import type { Career } from "../../career/career.ts";
import { getRoundDay } from "../../career/pyramid/dates.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getMyRoundsThisWeek } from "../../career/pyramid/tier_weeks.ts";
import type { Absence } from "../../career/squad/aftermath.ts";
import { summerWeeks } from "../../career/squad/injuries.ts";
import { findLoan, getOwnSquad } from "../../career/whereabouts.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { ClubId, PlayerId, Week } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { isTransferListed } from "../../transfers/lists.ts";
import { averageRating } from "../../world_data/people/player_status.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { meanOf } from "../dressing_room/talk_view.ts";
import { addNewsItem, newsOfSeason } from "./items.ts";
import { isAmongEuropesLastFour, isOwnClub, topFourClubs } from "./scopes.ts";
import { listSettled } from "./transfer_news.ts";

/** The best of a squad. */
function bestPlayers(players: readonly CareerPlayer[], count: number): CareerPlayer[] {
  const rated = players.map((player) => ({ player, rating: rateMainRole(player) }));
  return rated
    .sort((a, b) => b.rating - a.rating)
    .slice(0, count)
    .map(({ player }) => player);
}

/** League games missed from which an injury is news: ours, a big club's, anybody else's. */
const leastGames = { own: 3, big: 5, other: 8 };

/** Of the manager's players, and of the best of the top league. */
export function postInjuryNews(career: Career, round: Week, absences: readonly Absence[]): void {
  const { world, league, club: own } = career;
  const injured = new Map(
    absences.flatMap(({ id, why, games, injury }) => (why === "injury" ? [[id, { games, injury }]] : [])),
  );
  if (!injured.size) return;
  const big = topFourClubs(league);
  for (const club of [own, ...league.filter((other) => other !== own)]) {
    const isOwn = isOwnClub(career, club);
    const players = world.clubs[club]?.players ?? [];
    const least = isOwn ? leastGames.own : big.has(club) ? leastGames.big : leastGames.other;
    const hurt = players.filter(({ id }) => (injured.get(id)?.games ?? 0) >= least);
    if (!hurt.length) continue;
    const known = new Set(isOwn ? players : bestPlayers(players, 11));
    for (const player of hurt) {
      const { games, injury } = injured.get(player.id)!;
      // after the last game nobody misses a man who is back for the next season
      if (!known.has(player) || (games <= summerWeeks && round >= getLeagueRounds(career))) continue;
      addNewsItem(career, round, {
        k: "injury",
        scope: isOwn ? "mine" : "league",
        hot: games >= (isOwn ? 6 : 12) ? 2 : 1,
        clubs: [club],
        n: [weeksOut(career, round, games, isOwn)],
        ...(injury && { w: injury }),
        who: [player.name],
      });
    }
  }
}

/** Breaks make it more than the games that he misses, midweek rounds fewer; the summer heals only some of its weeks. */
function weeksOut(career: Career, round: Week, games: number, isOwn: boolean): number {
  let week = round;
  let left = games;
  for (const last = getLeagueRounds(career); left > 0 && week < last; week++) {
    left -= isOwn ? getMyRoundsThisWeek(career, week + 1).length : 1;
  }
  const back =
    left > summerWeeks
      ? getRoundDay({ ...career, season: career.season + 1 }, left - summerWeeks)
      : getRoundDay(career, week) + 7 * Math.max(0, left);
  return Math.max(2, Math.ceil((back - getRoundDay(career, round)) / 7));
}

const weeksOfSilence = 8;
const lowMorale = -0.25;

/** Of the last matches that one of ours could have played; whoever has just come or recovered has no reason to complain. */
function isLeftOut({ people }: Career, id: PlayerId): boolean {
  const { apps = [] } = people?.minds[id] ?? {};
  return apps.length >= leastGamesLeftOut && meanOf(apps) <= 1 / 3;
}

const leastGamesLeftOut = 5;

/** Or has written that he wants to, and perhaps has the manager's word that he may. */
function hasAskedToLeave(career: Career, id: PlayerId): boolean {
  const { minds = {}, words = [] } = career.people ?? {};
  const mind = minds[id];
  return (
    mind?.out === true ||
    mind?.ask?.kind === "leave" ||
    isTransferListed(career, id) ||
    words.some(({ player, kind, state }) => player === id && kind === "leave" && state === "open")
  );
}

/** One of ours who hardly plays lets his agent talk. */
export function postUnhappyPlayer(career: Career, round: Week, random: SeededRandom, played: number): void {
  const { status, club } = career;
  const squad = getOwnSquad(career);
  if (!squad.length || random.next() >= 0.45 || !isOwnClub(career, club)) return;
  const recent = newsOfSeason(career, "unhappy").filter((item) => item.round > round - weeksOfSilence);
  const silent = new Set(recent.map(({ who }) => who?.[0]));
  const unhappy = bestPlayers(squad, 18).filter(({ id, name }) => {
    const state = status[id];
    if (!state || state.inj || silent.has(name) || findLoan(career, id)) return false;
    if (hasAskedToLeave(career, id)) return false;
    return state.morale < lowMorale && state.apps <= played / 3 && isLeftOut(career, id);
  });
  const player = random.pick(unhappy);
  if (!player) return;
  const isRegular = bestPlayers(squad, 11).includes(player);
  addNewsItem(career, round, {
    k: "unhappy",
    scope: "mine",
    hot: isRegular ? 2 : 1,
    clubs: [club],
    n: [status[player.id]!.apps],
    who: [player.name],
  });
}

/** The star of one of the clubs has had enough, unless he has only just come. */
export function postWantaway(
  career: Career,
  round: Week,
  random: SeededRandom,
  clubs: readonly ClubId[],
): void {
  const { world, club: own } = career;
  if (random.next() >= 0.22) return;
  const club = random.pick(clubs.filter((other) => other !== own && world.clubs[other]?.players.length));
  const [star] = club === undefined ? [] : bestPlayers(world.clubs[club]!.players, 1);
  if (!star || listSettled(career).has(star.id) || isAmongEuropesLastFour(career, club!)) return;
  // a good season is what he had in mind
  const theirs = career.status[star.id];
  if (theirs && averageRating(theirs) >= 7) return;
  if (newsOfSeason(career, "wantaway").some(({ who }) => who?.[0] === star.name)) return;
  addNewsItem(career, round, { k: "wantaway", scope: "league", hot: 1, clubs: [club!], who: [star.name] });
}
