/*
 * Carries the manager's club from one season into the next. The outcome of the old season is
 * recorded first, while the career still holds its old league, and is handed on later to
 * startClubYear for the review of the vision. In between, renewClub settles works, promises and
 * identity and returns lines of news in the form that sendChairmansLetter takes.
 */
import { postAffiliateIncome } from "../../club/affiliate.ts";
import { getChairman } from "../../club/board/chairman.ts";
import { driftClubIdentity } from "../../club/board/identity_review.ts";
import { fundChairmanPromises } from "../../club/board/promises.ts";
import { reviewClubVision, type SeasonOutcome } from "../../club/board/vision.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { startU19Season } from "../../club/u19.ts";
import { completeClubWorks, planBoardStandExpansion } from "../../club/works.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { noticedGrowth } from "../pyramid/club_level_news.ts";
import type { LevelDrift } from "../pyramid/club_levels.ts";
import { getCareerCountry, hasRelegation } from "../pyramid/league_format.ts";
import { getNextSeasonTier } from "../pyramid/movement.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import type { SeasonClose } from "../records.ts";
import { hasContinentalPlace } from "../season_summary.ts";
import { usualTransferBudget } from "./summer_money.ts";
import type { SummerSquads } from "./summer_squads.ts";

/** The manager's season as the club's plans see it, before the clubs change leagues. */
export function outcomeOfSeason(career: Career, own: SeasonHistoryEntry): SeasonOutcome {
  const { season, club, deeds, fin } = career;
  const tier = getMyTier(career);
  // A lower number is a higher league: going from 2 to 1 is promotion, from 1 to 2 relegation. In
  // a country without relegation the last place counts as relegated instead, such as 18th of 18.
  const next = getNextSeasonTier(career, club);
  // For youthMins, -1 means that nothing was recorded, which keeps it apart from a recorded 0.
  return {
    season,
    pos: own.pos,
    tier,
    promoted: next < tier,
    relegated: next > tier || (!hasRelegation(getCareerCountry(career)) && own.pos === career.league.length),
    euro: hasContinentalPlace(career),
    youthMins: deeds?.youth ?? -1,
    balance: fin.balance,
  };
}

/** Works, promises and what the last season has made of the club. Gives what the chairman has to say of them. */
export function renewClub(
  career: Career,
  { identity }: SeasonClose,
  { mine }: LevelDrift,
  isOwnSeason: boolean,
): DualTextMarker[] {
  const { season, club } = career;
  const base = usualTransferBudget(career, clubFinanceProfile(club));
  const opened = completeClubWorks(career, season);
  const stand = planBoardStandExpansion(career, season);
  const promises = fundChairmanPromises(career, base);
  const grew = mine ? noticedGrowth(mine) : 0;
  // Identity drifts only after a season that was his own and has an identity on record. The spread
  // makes a copy, so the season's close doesn't gain the grew field.
  const drift = isOwnSeason && identity ? driftClubIdentity(career, { ...identity, grew }) : [];
  // This is the order of the letter: the summer test expects the finished training ground first
  // and the promise second.
  return [...opened, ...(stand === undefined ? [] : [stand]), ...promises, ...drift];
}

export function sendChairmansLetter(career: Career, news: DualTextMarker[]): void {
  // No news means no letter, rather than one with nothing but the signature.
  if (!news.length) return;
  const { name } = getChairman(career, career.club);
  pushInbox(career, 0, "yonetim", dualText("Başkanlıktan", "From the chairman"), [
    ...news,
    dualWith("Başkan {name}", "Chairman {name}", { name }),
  ]);
}

/** Boys taken in because men were missing stay in the first team. */
export function startClubYear(
  career: Career,
  { intake, fillers }: SummerSquads,
  outcome: SeasonOutcome | undefined,
): void {
  // Fillers are counted from the end of the intake: of 8 boys with 2 fillers, the first 6 go to
  // the youth team. A club without an intake passes an empty list.
  const boys = intake[career.club] ?? [];
  startU19Season(career, boys.slice(0, boys.length - fillers));
  postAffiliateIncome(career, 0);
  reviewClubVision(career, outcome);
}
