import type { Career } from "../../career/career.ts";
import type { SponsorRenewal } from "../../career/money/sponsor_deals.ts";
import type { LevelDrift } from "../../career/pyramid/club_levels.ts";
import { computeGroupTable, getTopLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import type { CoachNewsEntry } from "../../club/manager/records.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { freeAgentClubId } from "../../world_data/people/player_places.ts";
import type { SimSeasonLog } from "../../world_data/records.ts";
import { squadCountry } from "../../world_data/world_queries.ts";
import { postForeignChampions } from "./abroad_news.ts";
import { postCoachNews, postOwnExit } from "./coach_news.ts";
import { postCupFinals } from "./cup_news.ts";
import { postEuropeanNews } from "./europe_news.ts";
import { followedCountries } from "./following.ts";
import { addNewsItem, newsOfSeason, pruneNews } from "./items.ts";
import { isOwnClub, scopeOf } from "./scopes.ts";
import { postTransferNews } from "./transfer_news.ts";

/** A season's verdicts: of the top league, and of the manager's if he plays below it. */
export function postSeasonEndNews(career: Career, round: Week): void {
  const { relegated, lower, lowerDown = [], deep = [] } = career.close!;
  postChampions(career, round);
  postMovement(career, round, "down", relegated);
  postMovement(career, round, "up", lower.promoted);
  const own = getMyLeagueGroup(career);
  if (own.tier === 2) postMovement(career, round, "down", lowerDown);
  const league = deep.find(({ id }) => id === own.id);
  if (league) {
    postMovement(career, round, "down", league.relegated);
    postMovement(career, round, "up", league.promoted);
  }
  postCupFinals(career, round);
  postEuropeanNews(career, round);
  postForeignChampions(career, round);
  pruneNews(career);
}

/** Once the leagues are over, even if the manager still has a cup final to play. */
export function postChampions(career: Career, round: Week): void {
  postChampion(career, round, getTopLeagueTable(career));
  const own = getMyLeagueGroup(career);
  if (own.tier > 1) postChampion(career, round, computeGroupTable(own), own.id);
}

function postChampion(career: Career, round: Week, [first, second]: LeagueTable, league = "1"): void {
  if (!first || !second || newsOfSeason(career, "champion").some(({ w }) => w === league)) return;
  addNewsItem(career, round, {
    k: "champion",
    scope: scopeOf(career, [first.club]),
    hot: league === "1" || isOwnClub(career, first.club) ? 3 : 2,
    clubs: [first.club, second.club],
    n: [first.pts, first.pts - second.pts],
    w: league,
  });
}

function postMovement(career: Career, round: Week, k: "up" | "down", clubs: readonly ClubId[]): void {
  if (!clubs.length) return;
  const scope = scopeOf(career, clubs);
  addNewsItem(career, round, { k, scope, hot: k === "up" && scope === "mine" ? 3 : 2, clubs: [...clubs] });
}

/** What the season's end did to the manager himself, and the last signatures. */
export function postLastNews(career: Career, round: Week): void {
  postOwnExit(career, round);
  postTransferNews(career, round);
}

/* The summer, before a season's first week */

/** Money that came or went, and the coaches who changed clubs. */
export function postSummerNews(
  career: Career,
  coaches: readonly CoachNewsEntry[],
  { mine, events }: LevelDrift,
): void {
  career.newsMoves = 0;
  // whoever had been appointed there has made way for the manager
  postCoachNews(
    career,
    0,
    coaches.filter(({ club }) => !isOwnClub(career, club)),
  );
  if (mine?.event) postMoney(career, mine.event, 3);
  for (const event of events) postMoney(career, event, 2);
  pruneNews(career);
}

type MoneyEvent = SimSeasonLog["events"][number];

function postMoney(career: Career, { club, kind, delta }: MoneyEvent, hot: 1 | 2 | 3): void {
  const scope = hot === 1 ? "world" : scopeOf(career, [club]);
  addNewsItem(career, 0, { k: "money", scope, hot, clubs: [club], n: [delta], w: kind });
}

/** Of what was signed this summer; a lower fee is no news, nor is a name that everybody has read for years. */
export function postSponsorDealNews(
  career: Career,
  { signed, renewed }: Omit<SponsorRenewal, "deals">,
): void {
  for (const deal of signed) {
    const { slot, brand, sector, value, until, cut } = deal;
    if (cut || renewed.includes(deal)) continue;
    addNewsItem(career, 0, {
      k: "sponsor",
      scope: "mine",
      hot: slot === "shirt" || slot === "stadium" ? 2 : 1,
      clubs: [career.club],
      n: [value, until],
      w: `${slot}:${sector}`,
      who: [brand],
    });
  }
}

/** On the season's first day: who has signed, and the European evenings and the super cup before the league's first round. */
export function postFirstDayNews(career: Career): void {
  postTransferNews(career, 0);
  postEuropeanNews(career, 0);
  postCupFinals(career, 0);
  pruneNews(career);
}

const mostMoves = 6;
const mostEvents = 4;
const greatPlayer = 15;

/** The summer's greatest transfers in the leagues that the reader follows, and clubs abroad with new money or none. */
export function postWorldMoneyNews(career: Career, { moves, events }: SimSeasonLog): void {
  const followed = followedCountries(career);
  const isFollowed = (club: ClubId): boolean => followed.includes(squadCountry(club) ?? "");
  const great = moves
    .filter(({ from, to }) => to !== freeAgentClubId && findClub(to) && (isFollowed(from) || isFollowed(to)))
    .sort((a, b) => b.ovr - a.ovr)
    .slice(0, mostMoves);
  for (const { name, ovr, age, from, to } of great) {
    addNewsItem(career, 0, {
      k: "abroad-move",
      scope: "world",
      hot: ovr >= greatPlayer ? 2 : 1,
      clubs: [to, from],
      n: [ovr, age],
      who: [name],
    });
  }
  for (const event of events.filter(({ club }) => findClub(club)).slice(0, mostEvents))
    postMoney(career, event, 1);
  pruneNews(career);
}
