/*
 * Gathers the season of the manager's club into one plain record: its games, the spans of days a
 * calendar wants to shade, and the first and last day to show. The league, the domestic cup, the
 * European cups and the continental cup each turn their own data into the same game shape, with
 * our goals first. buildAgenda joins these lists, sorts them by day and widens the range until
 * every game fits in. Nothing is kept between calls, so the record has to be built again after the
 * career changes.
 */
import type { Career } from "../../career/career.ts";
import { isUnemployed } from "../../career/career.ts";
import { computeCupCalendar, type DatedCupEvent } from "../../career/cups/cup_calendar.ts";
import { getContinentalMatchDay, getEuroSeasonWindow } from "../../career/cups/event_dates.ts";
import { cupStageTies } from "../../career/cups/own_games.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { getMyRoundDay, getRoundDay, getWinterBreakDays } from "../../career/pyramid/dates.ts";
import { orientScore, type ResultLetter, resultOf } from "../../career/pyramid/form.ts";
import { getLeagueFormat } from "../../career/pyramid/league_format.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { europeanCalendar, europeanEventDay } from "../../competitions/calendar/european_calendar.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import { isContinentalCup } from "../../competitions/cups/continental_configs.ts";
import { contiStepCount } from "../../competitions/cups/continental_cup.ts";
import {
  cupEntryRound,
  cupRoundOrder,
  cupStageOfEvent,
  findCupRound,
  isNeutralCupVenue,
} from "../../competitions/cups/cup_rounds.ts";
import { findOwnContinentalCup } from "../../competitions/in_career/continental_letters.ts";
import type { CupEventCode, CupRoundKey, Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import { getTransferWindowDays } from "../../transfers/windows.ts";
import { type AbroadGame, continentalEvening, europeanEvening } from "../cups/abroad_game.ts";
import { hasPage } from "../known_pages.ts";

/** The season of the manager's club, day by day. */
export interface Agenda {
  /** by day */
  games: AgendaGame[];
  /**
   * Listed kind by kind, not by day, and bands of different kinds may cover the same day.
   */
  bands: AgendaBand[];
  /**
   * No game in the list lies before `from` or after `to`.
   */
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
  /** whoever the draw brings, we play it */
  isSure?: boolean;
  /** absent on neutral ground */
  home?: boolean;
  /** ours first */
  score?: Score;
  /**
   * Set together with the score, and seen from our side.
   */
  result?: ResultLetter;
  /** of the domestic cup */
  stage?: CupRoundKey;
  /**
   * Finer than the stage: sf1 and sf2 are two legs of one tie.
   */
  ev?: CupEventCode;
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
  // The lists of the competitions come one after another, so only this sort puts the games in
  // order of day.
  games.sort((a, b) => a.day - b.day);
  const days = games.map(({ day }) => day);
  // Two weeks before round one, or earlier if a game asks for it: with round one on day 100 the
  // range starts on day 86, but on day 80 if a game is played then. Without any games the spread
  // adds nothing and the league's dates alone decide.
  const from = Math.min(getRoundDay(career, 1) - 14, ...days);
  const to = Math.max(getRoundDay(career, rounds) + 7, ...days);
  const winter = getWinterBreakDays(career);
  // The international windows are looked up within the range, so `from` and `to` must be settled
  // first.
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
    ...continentalGames(career),
  ];
}

function leagueGames(career: Career): AgendaGame[] {
  const { fixtures, results } = getMyLeagueGroup(career);
  // Keyed by round, which works because the club has one game in a round; a second one would
  // replace the first.
  const played = new Map(results.filter((game) => isOurs(career, game)).map((game) => [game.round, game]));
  return fixtures
    .filter((game) => isOurs(career, game))
    .map(({ round, home, away }) => {
      const isHome = home === career.club;
      const result = played.get(round);
      return {
        day: getMyRoundDay(career, round),
        comp: "league",
        opp: isHome ? away : home,
        home: isHome,
        ...(result && { score: orientScore(result.score, isHome), result: resultOf(career.club, result) }),
      };
    });
}

/** Of the domestic cup, with the rounds that are still to be drawn, and of the super cup. */
export function agendaCupGames(career: Career): AgendaGame[] {
  const { cup, club } = career;
  const own = cup.rounds.flatMap(({ ties }) => ties.filter((tie) => isOurs(career, tie)));
  // A tie that is still open has no winner and does not put us out; it takes another club's name
  // to do that.
  const isOut = own.some(({ winner }) => winner !== undefined && winner !== club);
  // True also while we have no tie yet, as `every` holds for an empty list. An open tie makes it
  // false, because the round after it must first be reached.
  let isSure = own.every(({ winner }) => winner === club);
  const entry = cupEntryRound(cup, club);
  return computeCupCalendar(career).flatMap((event): AgendaGame[] => {
    const { ev, day } = event;
    const stage = cupStageOfEvent(ev);
    // A drawn round is shown by its real tie, and so is an event without a stage, the super cup.
    // cupGame returns nothing if we are not in it.
    if (!stage || findCupRound(cup, stage)) return cupGame(career, event);
    // Rounds before the club's entry are left out, and without an entry no undrawn round is
    // announced.
    const isAhead = entry !== undefined && cupRoundOrder.indexOf(stage) >= cupRoundOrder.indexOf(entry);
    if (!isAhead || isOut) return [];
    const game: AgendaGame = { day, comp: "cup", stage, ev, isSure };
    // At most the first undrawn round is certain, so the events must come in playing order. For a
    // club that enters in r5 with nothing drawn, r5 is sure and r16 already is not.
    isSure = false;
    return [game];
  });
}

function cupGame(career: Career, { ev, day }: DatedCupEvent): AgendaGame[] {
  const tie = cupStageTies(career, ev).find((game) => isOurs(career, game));
  if (!tie) return [];
  const stage = cupStageOfEvent(ev);
  const { club } = career;
  // The tie keeps the sides of its first leg. For sf2 they change places and `second` is read with
  // the new home side first: in a tie of A against B, a second score of 2-1 is a win for B at
  // home.
  const [home, away] = ev === "sf2" ? [tie.away, tie.home] : [tie.home, tie.away];
  const score = ev === "sf2" ? tie.second : tie.score;
  return [
    {
      day,
      comp: stage ? "cup" : "super",
      opp: home === club ? away : home,
      ...(!isNeutralCupVenue(ev, career.cup) && { home: home === club }),
      ...(score && {
        score: orientScore(score, home === club),
        result: resultOf(club, { home, score }),
      }),
      ...(stage && { stage }),
      ev,
    },
  ];
}

/** In Europe; where its year turns in the season's middle, the spring belongs to the year before. */
export function agendaEuroGames(career: Career): AgendaGame[] {
  // Either year may be absent. Games of the earlier year that were played before our season began
  // are dropped by the day filter in gamesAbroad.
  return [career.euroPrev, career.euro].flatMap((euro) =>
    euro
      ? gamesAbroad(
          career,
          europeanCalendar.length,
          (event) => europeanEvening(euro, event, career.club),
          (event) => europeanEventDay(euro.season, event),
        )
      : [],
  );
}

function continentalGames(career: Career): AgendaGame[] {
  const cup = findOwnContinentalCup(career);
  return cup
    ? gamesAbroad(
        career,
        contiStepCount(cup),
        (step) => continentalEvening(career, cup, step),
        (step) => getContinentalMatchDay(career, cup, step),
      )
    : [];
}

/** Ours since the season began; the second leg of a tie is certain before the first is played. */
function gamesAbroad(
  career: Career,
  evenings: number,
  eveningOf: (evening: number) => AbroadGame[],
  dayOf: (evening: number) => Day,
): AgendaGame[] {
  const [firstDay] = getEuroSeasonWindow(career);
  const games = Array.from({ length: evenings }, (_, evening) => {
    const game = eveningOf(evening).find((other) => isOurs(career, other));
    if (!game) return [];
    const { home, away, leg, played } = game;
    // Until the first leg is played, its return is made up here from the same game, with the sides
    // swapped and the day of the following evening. Afterwards the return has to come from its own
    // evening; without the check on `played` it would stand in the list twice.
    const isReturnOpen = leg === 1 && !played;
    return [
      gameAbroad(career, game),
      ...(isReturnOpen
        ? [gameAbroad(career, { ...game, home: away, away: home, day: dayOf(evening + 1) })]
        : []),
    ];
  });
  // The filter runs last, so it judges a return leg by its own day and not by that of the first
  // leg.
  return games.flat().filter(({ day }) => day >= firstDay);
}

/**
 * Leaves `home` out on neutral ground and the score out before the game is played, since readers
 * test whether these are there at all.
 */
function gameAbroad({ club }: Career, game: AbroadGame): AgendaGame {
  const { cup, day, home, away, neutral, played, score } = game;
  return {
    day,
    comp: isContinentalCup(cup) ? "conti" : "euro",
    opp: home === club ? away : home,
    ...(!neutral && { home: home === club }),
    ...(played && { score: orientScore(score, home === club), result: resultOf(club, game) }),
  };
}

function transferWindowBands(career: Career): AgendaBand[] {
  return ([0, 1] as const).map((window) => {
    const [from, to] = getTransferWindowDays(career, window);
    return { kind: "window", from, to, window };
  });
}
