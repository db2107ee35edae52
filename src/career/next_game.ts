import type { Day } from "../competitions/calendar/days.ts";
import { europeanEventDay } from "../competitions/calendar/european_calendar.ts";
import type {
  ContinentalFixture,
  CupEventCode,
  CupTie,
  EuropeanFixture,
  Fixture,
} from "../competitions/records.ts";
import { competitionName } from "../i18n/competitions.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { ClubId } from "../model/ids.ts";
import type { Career } from "./career.ts";
import { computeCupCalendar } from "./cups/cup_calendar.ts";
import { getContinentalMatchDay } from "./cups/event_dates.ts";
import {
  cupStageTies,
  findOwnCupTie,
  findOwnEuroGame,
  getCurrentContinentalMatch,
  getSuperCupName,
} from "./cups/own_games.ts";
import { getCurrentRoundDay, getMyRoundDay } from "./pyramid/dates.ts";
import { findNextLeagueFixture, isOurs } from "./pyramid/tier_weeks.ts";

/** The game that the manager's club plays next, and whose it is: the league's, the cups' of the country or a continent's. */
export type NextGame = { home: ClubId; away: ClubId } & (
  | { kind: "lig"; fixture: Fixture }
  | { kind: "kupa"; ev: CupEventCode; tie: CupTie }
  | { kind: "avrupa"; event: number; match: EuropeanFixture }
  | { kind: "kita"; match: ContinentalFixture }
);

/** None in a week that he sits out, and after the season. */
export function nextGame(career: Career): NextGame | undefined {
  const inCups = [nextCupGame(career), nextEuropeanGame(career), nextContinentalGame(career)];
  const waiting = inCups.filter((game) => game !== undefined);
  // after the league's last round there may be several
  if (waiting.length > 1) waiting.sort((a, b) => dayOfGame(career, a) - dayOfGame(career, b));
  return waiting[0] ?? nextLeagueGame(career);
}

export type NextGameOf<Kind extends NextGame["kind"]> = Extract<NextGame, { kind: Kind }>;

/** The next game if it is one of these. */
export function nextGameOf<Kind extends NextGame["kind"]>(
  career: Career,
  kind: Kind,
): NextGameOf<Kind> | undefined {
  const game = nextGame(career);
  return game?.kind === kind ? (game as NextGameOf<Kind>) : undefined;
}

function nextCupGame(career: Career): NextGame | undefined {
  const ev = career.cupNext;
  const tie = ev && findOwnCupTie(career, ev);
  if (!tie) return undefined;
  const [home, away] = ev === "sf2" ? [tie.away, tie.home] : [tie.home, tie.away];
  return { kind: "kupa", home, away, ev, tie };
}

function nextEuropeanGame(career: Career): NextGame | undefined {
  const match = findOwnEuroGame(career);
  return match && { kind: "avrupa", home: match.home, away: match.away, event: career.euroNext!, match };
}

function nextContinentalGame(career: Career): NextGame | undefined {
  const match = getCurrentContinentalMatch(career);
  return match && { kind: "kita", home: match.home, away: match.away, match };
}

function nextLeagueGame(career: Career): NextGame | undefined {
  const fixture = findNextLeagueFixture(career);
  return fixture && { kind: "lig", home: fixture.home, away: fixture.away, fixture };
}

/** Whoever brings a result shows the key that its game had: it is another one as soon as another game is next. */
export function careerMatchdayKey(career: Career): string {
  return `${career.season}:${career.round}:${stepOf(nextGame(career))}`;
}

function stepOf(game: NextGame | undefined): string {
  if (game?.kind === "kupa") return game.ev;
  if (game?.kind === "avrupa") return `avrupa${game.event}`;
  return game?.kind === "kita" ? `kita${game.match.id}${game.match.step}` : `lig${game?.fixture.round ?? ""}`;
}

/** The day of the next game, or of the week that the manager sits out: the one after it once he has played a cup tie on it. */
export function getNextEventDay(career: Career): Day {
  const game = nextGame(career);
  if (game) return dayOfGame(career, game);
  const day = getCurrentRoundDay(career);
  const isOver = computeCupCalendar(career).some(
    (event) =>
      event.day === day && cupStageTies(career, event.ev).some((tie) => isOurs(career, tie) && tie.score),
  );
  return isOver ? day + 1 : day;
}

/** Whether the manager has a game to play before that day is over. */
export function hasGameUntil(career: Career, day: Day): boolean {
  const game = nextGame(career);
  return game !== undefined && dayOfGame(career, game) <= day;
}

function dayOfGame(career: Career, game: NextGame): Day {
  if (game.kind === "lig") return getMyRoundDay(career, game.fixture.round);
  if (game.kind === "avrupa") return europeanEventDay(career.euro!.season, game.event);
  if (game.kind === "kupa") return computeCupCalendar(career).find(({ ev }) => ev === game.ev)!.day;
  const cup = career.abroad!.conti!.find(({ id }) => id === game.match.id)!;
  return getContinentalMatchDay(career, cup, game.match.step);
}

export interface NextMatch {
  opp: ClubId;
  home: boolean;
  comp: NextGame["kind"];
  /** what makes it an occasion, "the cup final" */
  big?: DualTextMarker;
}

export function getNextMatchContext(career: Career): NextMatch | undefined {
  const game = nextGame(career);
  if (!game) return undefined;
  const isHome = game.home === career.club;
  const big = occasion(career, game);
  return { opp: isHome ? game.away : game.home, home: isHome, comp: game.kind, ...(big && { big }) };
}

function occasion(career: Career, game: NextGame): DualTextMarker | undefined {
  if (game.kind === "avrupa") {
    return game.match.stage === "final"
      ? dualText("Avrupa finali", "the European final")
      : dualText("Avrupa gecesi", "a European night");
  }
  if (game.kind === "kita")
    return dualWith("{cup}", "the {cup}||match", { cup: competitionName(game.match.id) });
  if (game.kind === "lig") return undefined;
  if (game.ev === "final") return dualText("kupa finali", "the cup final");
  if (game.ev !== "sfinal") return undefined;
  return dualWith("{cup} finali", "the {cup} final", { cup: getSuperCupName(career) });
}
