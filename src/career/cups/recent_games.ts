import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import { isNeutralCupVenue } from "../../competitions/cups/cup_rounds.ts";
import { europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import type { RecentResult } from "../pyramid/form.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { computeCupCalendar } from "./cup_calendar.ts";
import { getEuroSeasonWindow, mapEuroEventsToRounds } from "./event_dates.ts";
import { cupStageTies } from "./own_games.ts";

const isIn = (club: ClubId, { home, away }: { home: ClubId; away: ClubId }): boolean =>
  home === club || away === club;

/** What a club has played in the domestic cups. */
export function listCupResults(career: Career, club: ClubId): RecentResult[] {
  if (!career.cup.rounds.length && !career.superCup) return [];
  return computeCupCalendar(career).flatMap(({ ev, after }, i): RecentResult[] => {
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
        ...(isNeutralCupVenue(ev, career.cup) && { neutral: true }),
        when: after + 0.3 + 0.01 * i,
      },
    ];
  });
}

/** Where a season is a calendar year, Europe plays on before it begins, and before a new manager comes. */
const wasHereLastSeason = ({ history, club, season }: Career): boolean =>
  history.some((entry) => entry.club === club && entry.season === season - 1);

/** What it has played in Europe since the season began: Europe's year may be older. */
export function listEuropeanResults(career: Career, club: ClubId): RecentResult[] {
  const { euro } = career;
  if (!euro) return [];
  const [firstDay] = getEuroSeasonWindow(career);
  const winterIsHis = !calendarYearLeague(getCareerCountry(career)) || wasHereLastSeason(career);
  const rounds = mapEuroEventsToRounds(career).slice(0, euro.next + 2);
  return rounds.flatMap((round, event) => {
    if (europeanEventDay(euro.season, event) < firstDay || (round === 0 && !winterIsHis)) return [];
    return europeanFixturesForEvent(euro, event, club).flatMap((game): RecentResult[] => {
      const score = game.game?.score ?? (game.first ? game.tie?.b : game.tie?.a);
      if (!game.played || !score) return [];
      const { cup, home, away, neutral } = game;
      const when = (round && round + 0.45) + 0.001 * event;
      return [{ comp: cup, home, away, score, ...(neutral && { neutral }), when }];
    });
  });
}
