import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import {
  contiFixtureScore,
  continentalFixtures,
  contiStepCount,
  isInContinentalCup,
} from "../../competitions/cups/continental_cup.ts";
import { isNeutralCupVenue } from "../../competitions/cups/cup_rounds.ts";
import { euroFixtureScore, europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type { ContinentalCupId, EuropeanCupId, Score } from "../../competitions/records.ts";
import type { ClubId, TierRound, Week } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { getRoundDays } from "../pyramid/dates.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { computeCupCalendar } from "./cup_calendar.ts";
import { getContinentalMatchDay, getEuroSeasonWindow } from "./event_dates.ts";
import { cupStageTies } from "./own_games.ts";

export interface RecentResult {
  comp: "league" | "cup" | "super" | EuropeanCupId | ContinentalCupId;
  /** of the league */
  round?: TierRound;
  home: ClubId;
  away: ClubId;
  score: Score;
  /** of the tie that it has decided */
  winner?: ClubId;
  neutral?: true;
  /** its place among the league's weeks */
  when: Week;
}

/**
 * Whether the manager was there. Who comes in the middle of a season finds the cups' games on the eve of his first week
 * played, as a rule.
 */
export const isHisGame = ({ stintFrom }: Pick<Career, "stintFrom">, { when }: RecentResult): boolean =>
  stintFrom <= 1 || when >= stintFrom - 0.5;

const isIn = (club: ClubId, { home, away }: { home: ClubId; away: ClubId }): boolean =>
  home === club || away === club;

/** Behind the league's weeks before it; within a week the games come in the order of their days. */
function placeAmongWeeks(career: Career, day: Day): Week {
  const weeks = getRoundDays(career).filter((round) => round < day).length;
  const [firstDay] = getEuroSeasonWindow(career);
  return weeks + 0.3 + (day - firstDay) / 4000;
}

/** What a club has played in the domestic cups. */
export function listCupResults(career: Career, club: ClubId): RecentResult[] {
  if (!career.cup.rounds.length && !career.superCup) return [];
  return computeCupCalendar(career).flatMap(({ ev, day }): RecentResult[] => {
    const tie = cupStageTies(career, ev).find((game) => isIn(club, game));
    const score = ev === "sf2" ? tie?.second : tie?.score;
    if (!tie || !score) return [];
    const [home, away] = ev === "sf2" ? [tie.away, tie.home] : [tie.home, tie.away];
    return [
      {
        comp: ev === "ssf" || ev === "sfinal" ? "super" : "cup",
        home,
        away,
        score,
        ...(ev !== "sf1" && tie.winner && { winner: tie.winner }),
        ...(isNeutralCupVenue(ev, career.cup) && { neutral: true }),
        when: placeAmongWeeks(career, day),
      },
    ];
  });
}

/** What it has played in Europe or in the cup of its continent since the season began: their year may be older. */
export function listResultsAbroad(career: Career, club: ClubId): RecentResult[] {
  const [firstDay] = getEuroSeasonWindow(career);
  const leagueStart = getRoundDays(career)[0]!;
  const winterIsHis = !calendarYearLeague(getCareerCountry(career)) || wasHereLastSeason(career);
  return [...europeanGames(career, club), ...continentalGames(career, club)].flatMap(({ day, ...game }) =>
    day < firstDay || (day < leagueStart && !winterIsHis)
      ? []
      : [{ ...game, when: placeAmongWeeks(career, day) }],
  );
}

/** Where a season is a calendar year, Europe plays on before it begins, and before a new manager comes. */
const wasHereLastSeason = ({ history, club, season }: Career): boolean =>
  history.some((entry) => entry.club === club && entry.season === season - 1);

type DatedResult = Omit<RecentResult, "when"> & { day: Day };

function europeanGames({ euro, euroPrev }: Career, club: ClubId): DatedResult[] {
  return [euroPrev, euro].flatMap((europe) => {
    if (!europe) return [];
    return europeanCalendar.slice(0, europe.next + 1).flatMap((_, event) =>
      europeanFixturesForEvent(europe, event, club)
        .filter(({ played }) => played)
        .map((game): DatedResult => {
          const { cup, home, away, neutral, knockout, tie } = game;
          return {
            comp: cup,
            home,
            away,
            score: euroFixtureScore(game),
            ...(knockout && tie?.winner && { winner: tie.winner }),
            ...(neutral && { neutral }),
            day: europeanEventDay(europe.season, event),
          };
        }),
    );
  });
}

function continentalGames(career: Career, club: ClubId): DatedResult[] {
  const cups = career.abroad?.conti?.filter((cup) => isInContinentalCup(cup, club)) ?? [];
  return cups.flatMap((cup) =>
    Array.from({ length: Math.min(cup.st + 1, contiStepCount(cup)) }, (_, step) =>
      continentalFixtures(cup, step)
        .filter((game) => game.played && isIn(club, game))
        .map((game): DatedResult => {
          const { id, home, away, neutral, knockout, tie } = game;
          const day = getContinentalMatchDay(career, cup, step);
          return {
            comp: id,
            home,
            away,
            score: contiFixtureScore(cup, game),
            ...(knockout && tie?.winner && { winner: tie.winner }),
            ...(neutral && { neutral }),
            day,
          };
        }),
    ).flat(),
  );
}
