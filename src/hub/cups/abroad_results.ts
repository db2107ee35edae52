/*
 * Gathers one matchday outside the country from the career and renders it as HTML. A played
 * matchday names either a European event or a step of a continental cup; findEvening turns it into
 * an Evening, which holds our game, the others, our run so far, a table and a status line.
 * renderEvening lays that record out without looking anything up in the cups again, and endingOf
 * and tieOfGame decide how each result is worded and who counts as its winner. After a final,
 * hasWonTitle must be true before renderTitle is called.
 */
import type { Career } from "../../career/career.ts";
import { getSeasonEuro } from "../../career/cups/own_games.ts";
import type { PlayedMatchday } from "../../career/flow/own_results.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { europeanCalendar } from "../../competitions/calendar/european_calendar.ts";
import { isContinentalCup } from "../../competitions/cups/continental_configs.ts";
import { contiStepCount } from "../../competitions/cups/continental_cup.ts";
import type { ContinentalCup, CupTie, EuropeanCupId, GoalEntry } from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { scrollPanel } from "../frame/panel.ts";
import { attendanceText, renderHubFullTimeCard } from "../home/full_time_card.ts";
import { clubChip } from "../home/match_sides.ts";
import { renderScoreList, type ScoreListRow } from "../home/score_list.ts";
import { type AbroadGame, continentalEvening, europeanEvening, gameTitle } from "./abroad_game.ts";
import { renderChampionBanner } from "./champion_banner.ts";
import { contiStatusLine, groupTable } from "./continental_view.ts";
import { runAhead, runLeg } from "./cup_path.ts";
import { euroStatusLine } from "./europe_status.ts";
import { renderPhaseExcerpt } from "./league_phase.ts";

/** An evening in Europe or in another continent's cup, as it ended. */
export interface Evening {
  /** ours and all others of its cup */
  games: AbroadGame[];
  /**
   * Undefined when our club had no game that evening; the own-game card and the list of others are
   * then both left out.
   */
  own: AbroadGame | undefined;
  /** what we have played in this season, this game included */
  run: AbroadGame[];
  /** markup of the table that the game belongs to */
  table: string;
  /**
   * Set even when the table is empty; renderEvening shows the name only together with a table.
   */
  tableName: string;
  status: string;
}

/** Ours of a matchday outside the country. */
export function findOwnGameAbroad(
  career: Career,
  { europe, continent }: PlayedMatchday,
): AbroadGame | undefined {
  const euro = europe && getSeasonEuro(career, europe.season);
  const cup = continent && findContinent(career, continent);
  // Europe is tried first, and the continental cup only when no European season was found. With
  // neither, the empty list makes the result undefined.
  const games = euro
    ? europeanEvening(euro, europe.event, career.club)
    : cup
      ? continentalEvening(career, cup, continent.step)
      : [];
  // The continental list holds the whole step, so our game still has to be picked out of it.
  return games.find((game) => isOurs(career, game));
}

function findContinent(
  { abroad }: Career,
  { id, step }: NonNullable<PlayedMatchday["continent"]>,
): ContinentalCup | undefined {
  const cup = abroad?.conti?.find((other) => other.id === id);
  // Steps count from zero, so a step equal to the cup's step count is already past its end and
  // gives undefined, as an unknown cup does.
  return cup && step < contiStepCount(cup) ? cup : undefined;
}

export function findEvening(career: Career, { europe, continent }: PlayedMatchday): Evening | undefined {
  if (europe) return findEuropeanEvening(career, europe);
  return continent && findContinentalEvening(career, continent);
}

function findEuropeanEvening(
  career: Career,
  { season, event }: NonNullable<PlayedMatchday["europe"]>,
): Evening | undefined {
  // Without a record of that season there is no evening to tell of.
  const euro = getSeasonEuro(career, season);
  if (!euro) return undefined;
  const games = europeanEvening(euro, event);
  // Searched before the list is narrowed, because our game decides which cup's games are kept. If
  // we did not play, no cup matches and games ends up empty.
  const own = games.find((game) => isOurs(career, game));
  // Only a game with a matchday belongs to a league phase. In qualifying or a knockout round this
  // stays undefined and the table becomes an empty string.
  const phase = own?.matchday && euro.comps[own.cup as EuropeanCupId].phase;
  // The index in the calendar is the event number: event 2 takes the slice of events 0, 1 and 2,
  // so this evening is part of the run. The run is not limited to the cup of tonight's game.
  const run = europeanCalendar.slice(0, event + 1).flatMap((_, i) => europeanEvening(euro, i, career.club));
  return {
    games: games.filter(({ cup }) => cup === own?.cup),
    own,
    run: run.filter((game) => game.played && isOurs(career, game)),
    table: phase ? renderPhaseExcerpt(phase, career.club) : "",
    tableName: translate("Lig aşaması", "League phase"),
    status: euroStatusLine(career, own?.cup),
  };
}

function findContinentalEvening(
  career: Career,
  place: NonNullable<PlayedMatchday["continent"]>,
): Evening | undefined {
  const cup = findContinent(career, place);
  if (!cup) return undefined;
  const { step } = place;
  const games = continentalEvening(career, cup, step);
  const own = games.find((game) => isOurs(career, game));
  // The value -1 stands for a knockout game, or no game of ours, and leads to an empty table
  // below.
  const group = own?.matchday ? cup.groups.findIndex(({ clubs }) => clubs.includes(career.club)) : -1;
  // Step 2 gives a length of 3 and so rebuilds steps 0 to 2, this one included.
  const run = Array.from({ length: step + 1 }, (_, i) => continentalEvening(career, cup, i)).flat();
  return {
    games,
    own,
    run: run.filter((game) => game.played && isOurs(career, game)),
    table: group < 0 ? "" : groupTable(career, cup.groups[group]!, group, false),
    tableName: translate("Grubumuz", "Our group"),
    status: contiStatusLine(career, cup),
  };
}

/**
 * The tie's winner is compared, not the score, so a final settled on penalties counts too. A
 * missing game or tie gives false.
 */
export const hasWonTitle = ({ club }: Career, { own }: Evening): boolean =>
  own?.isFinal === true && own.tie?.winner === club;

/** Our game, the others, and our way so far. */
export function renderEvening(career: Career, evening: Evening, goals: readonly GoalEntry[]): string {
  const { games, own, run, table, tableName, status } = evening;
  // Our game is left out by object identity, which works because own was taken from the same array
  // as games.
  const others = games.filter((game) => game !== own && game.played);
  const legs = run.map((game) => runLeg(career, tieOfGame(game), labelOf(game), !game.neutral));
  return `<div class="evening">
    ${own ? ownGameCard(career, own, goals) : ""}
    ${others.length && own ? scrollPanel(othersTitle(own, others.length), renderScoreList(others.map(rowOf))) : ""}
    <div class="way scroll" tabindex="0" aria-label="${translate("Kupa yolu", "Cup run")}">
      ${table && part(tableName, table)}
      ${part(translate("Kupa yolu", "Cup run"), `<ol class="run">${legs.join("")}${runAhead(`<b>${escapeHtml(status)}</b>`, false)}</ol>`)}
    </div>
  </div>`;
}

/** It scrolls with its neighbour. */
const part = (title: string, content: string): string =>
  `<section class="panel flush"><h2 class="heading">${escapeHtml(title)}</h2>${content}</section>`;

/**
 * A second leg of a semi-final reads "SF · 2"; a single game keeps the bare label.
 */
const labelOf = ({ short, leg }: AbroadGame): string => (leg ? `${short} · ${leg}` : short);

/** The game for itself, won by whom it took further. */
function tieOfGame({ home, away, score, matchday, knockout, tie }: AbroadGame): CupTie {
  // A 1-3 gives a lead of -2, so the away side is the winner; a draw gives 0 and no winner at all.
  const lead = score[0] - score[1];
  const better = lead ? { winner: lead > 0 ? home : away } : {};
  const { winner, extra, pens } = tie ?? {};
  const ending = { ...(winner && { winner }), ...(extra && { extra }), ...(pens && { pens }) };
  // A matchday is judged by its own score, a deciding game by the outcome of the whole tie. A
  // first leg gets no winner, since it settles nothing yet.
  return { home, away, score, ...(matchday ? better : knockout ? ending : {}) };
}

/**
 * The note falls back in order: how the tie ended, then "First leg", then "Full time". This relies
 * on endingOf returning an empty string when it has nothing to add.
 */
function ownGameCard(career: Career, game: AbroadGame, goals: readonly GoalEntry[]): string {
  return renderHubFullTimeCard(career, {
    comp: gameTitle(game),
    note:
      endingOf(game) ||
      (game.leg === 1 ? translate("İlk maç", "First leg") : translate("Maç sonu", "Full time")),
    extra: attendanceText(career, game.home, game.neutral),
    game,
    goals,
  });
}

/** Of a game that decides a tie; its home side first. */
function endingOf({ score, first, knockout, tie }: AbroadGame): string {
  if (!knockout || !tie) return "";
  const { pens, extra } = tie;
  // The first leg is already turned to this home side, so goals add up by position: 2-1 now after
  // 0-1 then gives 2-2 on aggregate. Penalties take the place of the extra-time note, so the two
  // are not shown together.
  return [
    first && `${translate("toplam", "agg.")} ${joinScore(score[0] + first[0], score[1] + first[1])}`,
    pens ? `${translateSame("pen.")} ${joinScore(...pens)}` : extra && translate("uzt.", "aet"),
  ]
    .filter(Boolean)
    .join(" · ");
}

function othersTitle({ matchday, stage, isSemiFinal }: AbroadGame, count: number): string {
  // The count covers only games already played, so this title needs exactly one other finished
  // semi-final; otherwise the general wording is used.
  if (isSemiFinal && count === 1) return translate("Öbür yarı final", "The other semi-final");
  return matchday
    ? translateWith("{n}. maç günü · öbür maçlar", "Matchday {n} · other games", { n: matchday })
    : translateWith("{stage} · öbür maçlar", "{stage} · other ties", { stage });
}

/**
 * The winner is marked only where the game decided its tie.
 */
function rowOf(game: AbroadGame): ScoreListRow {
  const { home, away, score, knockout, tie } = game;
  const note = endingOf(game);
  return {
    home: clubChip(home),
    away: clubChip(away),
    score,
    ...(knockout && tie?.winner && { winner: tie.winner }),
    ...(note && { note }),
  };
}

/** For a title that has just been won. */
export function renderTitle({ club }: Career, { own }: Evening): string {
  // Needs an evening for which hasWonTitle is true; that guarantees both the game and its tie.
  const { cup, season, home, away, score, tie } = own!;
  // Any other European cup yields false here, so no title is passed and the banner falls back to
  // "Winners".
  const title = isContinentalCup(cup)
    ? translate("Kıtanın şampiyonu", "Champions of the continent")
    : cup === "ucl" && translate("Avrupa şampiyonu", "European champions");
  return renderChampionBanner({
    kind: cup,
    name: competitionName(cup),
    season,
    club,
    ...(title && { title }),
    final: { home, away, score, extra: tie!.extra, pens: tie!.pens },
  });
}
