import type { Career } from "../../career/career.ts";
import { isUnemployed } from "../../career/career.ts";
import { computeCupCalendar, type DatedCupEvent } from "../../career/cups/cup_calendar.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import { cupStageTies, getCurrentContinentalMatch } from "../../career/cups/own_games.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getMyRoundDay, getRoundDay, getWinterBreakDays } from "../../career/pyramid/dates.ts";
import { getLeagueFormat } from "../../career/pyramid/league_format.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import {
  cupEntryRound,
  cupRoundOrder,
  cupStageOfEvent,
  findCupRound,
  isNeutralCupVenue,
} from "../../competitions/cups/cup_rounds.ts";
import { euroFixtureScore, europeanFixturesForEvent } from "../../competitions/europe/season.ts";
import type { CupEventCode, CupRoundKey, EuropeanCupId, Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import { getTransferWindowDays } from "../../transfers/windows.ts";
import { hasPage } from "../known_pages.ts";

/** The season of the manager's club, day by day. */
export interface Agenda {
  /** by day */
  games: AgendaGame[];
  bands: AgendaBand[];
  from: Day;
  to: Day;
  /** of the club's next game */
  next: Day;
}

export interface AgendaGame {
  day: Day;
  comp: "league" | "cup" | "super" | "euro" | "conti";
  /** absent while the round is not drawn */
  opp?: ClubId;
  /** absent on neutral ground */
  home?: boolean;
  /** ours first */
  score?: Score;
  /** of the domestic cup */
  stage?: CupRoundKey;
  ev?: CupEventCode;
  cup?: EuropeanCupId;
}

/** Both days belong to it. */
export type AgendaBand = { from: Day; to: Day } & (
  | { kind: "fifa"; games: number }
  | { kind: "winter" }
  | { kind: "window"; window: 0 | 1 }
);

export function buildAgenda(career: Career): Agenda {
  const { rounds } = getLeagueFormat(career);
  const games = isUnemployed(career) ? [] : listGames(career);
  games.sort((a, b) => a.day - b.day);
  const days = games.map(({ day }) => day);
  const from = Math.min(getRoundDay(career, 1) - 14, ...days);
  const to = Math.max(getRoundDay(career, rounds) + 7, ...days);
  const winter = getWinterBreakDays(career);
  const bands: AgendaBand[] = [
    ...internationalWindowsBetween(from, to).map((window) => ({ kind: "fifa" as const, ...window })),
    ...(winter ? [{ kind: "winter" as const, from: winter[0], to: winter[1] }] : []),
    ...transferWindowBands(career),
  ];
  return { games, bands, from, to, next: getNextEventDay(career) };
}

function listGames(career: Career): AgendaGame[] {
  return [
    ...leagueGames(career),
    ...(hasPage("cup") ? agendaCupGames(career) : []),
    ...agendaEuroGames(career),
    ...continentalGame(career),
  ];
}

/** The score as the manager's club sees it. */
export const orientScore = ([home, away]: Score, isHome: boolean): Score =>
  isHome ? [home, away] : [away, home];

function leagueGames(career: Career): AgendaGame[] {
  const { fixtures, results } = getMyLeagueGroup(career);
  const played = new Map(
    results.filter((game) => isOurs(career, game)).map(({ round, score }) => [round, score]),
  );
  return fixtures
    .filter((game) => isOurs(career, game))
    .map(({ round, home, away }) => {
      const isHome = home === career.club;
      const score = played.get(round);
      return {
        day: getMyRoundDay(career, round),
        comp: "league",
        opp: isHome ? away : home,
        home: isHome,
        ...(score && { score: orientScore(score, isHome) }),
      };
    });
}

/** Of the domestic cup, with the rounds that are still to be drawn, and of the super cup. */
export function agendaCupGames(career: Career): AgendaGame[] {
  const { cup, club } = career;
  const isOut = cup.rounds.some(({ ties }) =>
    ties.some((tie) => isOurs(career, tie) && tie.winner !== undefined && tie.winner !== club),
  );
  const entry = cupEntryRound(cup, club);
  return computeCupCalendar(career).flatMap((event): AgendaGame[] => {
    const { ev, day } = event;
    const stage = cupStageOfEvent(ev);
    if (!stage || findCupRound(cup, stage)) return cupGame(career, event);
    const isAhead = entry !== undefined && cupRoundOrder.indexOf(stage) >= cupRoundOrder.indexOf(entry);
    return isAhead && !isOut ? [{ day, comp: "cup", stage, ev }] : [];
  });
}

function cupGame(career: Career, { ev, day }: DatedCupEvent): AgendaGame[] {
  const tie = cupStageTies(career, ev).find((game) => isOurs(career, game));
  if (!tie) return [];
  const stage = cupStageOfEvent(ev);
  const isFirst = tie.home === career.club;
  const isHome = ev === "sf2" ? !isFirst : isFirst;
  const score = ev === "sf2" ? tie.second : tie.score;
  return [
    {
      day,
      comp: stage ? "cup" : "super",
      opp: isFirst ? tie.away : tie.home,
      ...(!isNeutralCupVenue(ev, career.cup) && { home: isHome }),
      ...(score && { score: orientScore(score, isHome) }),
      ...(stage && { stage }),
      ev,
    },
  ];
}

export function agendaEuroGames(career: Career): AgendaGame[] {
  const { euro, club } = career;
  if (!euro) return [];
  return europeanCalendar.flatMap((_, event) =>
    europeanFixturesForEvent(euro, event)
      .filter((game) => isOurs(career, game))
      .map((game): AgendaGame => {
        const { cup, home, away, neutral, played } = game;
        const isHome = home === club;
        return {
          day: europeanEventDay(euro.season, event),
          comp: "euro",
          opp: isHome ? away : home,
          ...(!neutral && { home: isHome }),
          ...(played && { score: orientScore(euroFixtureScore(game), isHome) }),
          cup,
        };
      }),
  );
}

/** Another continent's cup tells only the next game. */
function continentalGame(career: Career): AgendaGame[] {
  const match = getCurrentContinentalMatch(career);
  if (!match || match.played) return [];
  const cup = career.abroad!.conti!.find(({ id }) => id === match.id)!;
  const isHome = match.home === career.club;
  return [
    {
      day: getContinentalMatchDay(career, cup, match.step),
      comp: "conti",
      opp: isHome ? match.away : match.home,
      ...(!match.neutral && { home: isHome }),
    },
  ];
}

function transferWindowBands(career: Career): AgendaBand[] {
  return ([0, 1] as const).map((window) => {
    const [from, to] = getTransferWindowDays(career, window);
    return { kind: "window", from, to, window };
  });
}
