import type { Career } from "../../career/career.ts";
import { getNextSeasonTier } from "../../career/pyramid/movement.ts";
import { getLeaguePosition, getLowerLeagueTable, getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { targetVerdict } from "../../career/pyramid/targets.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId, Money } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { bestFacility, getClubWorks } from "../facilities.ts";
import type { TargetVerdict } from "../manager/records.ts";

/** How those who elect a chairman see a club's season. */
export interface SeasonRating {
  verdict: TargetVerdict;
  champion: boolean;
  balance: Money;
  /** how full the ground is, 0 to 1 */
  fill: number;
  /** the board's confidence in the manager */
  conf: number;
  /** the manager's first season at the club */
  fresh: boolean;
  /** the academy cannot get any better than it is, or will be once the builders are done */
  hasBestAcademy?: boolean;
}

const usualFill = 0.8;

/** Nobody is champion before the season is over. */
export function rateOwnSeason(career: Career, isOver: boolean): SeasonRating {
  const { club, goal, fin, board, history } = career;
  const place = getLeaguePosition(career);
  const { capacity } = clubFinanceProfile(club);
  const isPromoted = getNextSeasonTier(career, club) < getMyTier(career);
  const { youth, build = [] } = getClubWorks(career, club);
  return {
    // nobody asks from which place he took the club up
    verdict: isPromoted ? "met" : targetVerdict(place, goal.target),
    champion: isOver && place === 1 && getMyTier(career) === 1,
    balance: fin.balance,
    fill: capacity && fin.crowd !== undefined ? Math.min(1, fin.crowd / capacity) : usualFill,
    conf: board.conf,
    fresh: history.every((entry) => entry.club !== club),
    hasBestAcademy:
      youth >= bestFacility || build.some(({ kind, add }) => kind === "youth" && add >= bestFacility),
  };
}

/** Of the two upper tiers' clubs; below them everybody is content. */
export function rateAiClubSeason(career: Career, club: ClubId): SeasonRating {
  const isTop = career.league.includes(club);
  const table = isTop ? getTopLeagueTable(career) : getLowerLeagueTable(career);
  const clubs = table.map((row) => row.club);
  const place = clubs.indexOf(club) + 1;
  return {
    verdict: targetVerdict(place, sortByValue(clubs, clubLevelOrDefault).indexOf(club) + 1),
    champion: isTop && place === 1,
    balance: 1,
    fill: usualFill,
    conf: 55,
    fresh: false,
  };
}
