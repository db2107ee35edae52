/*
 * Draws one month of the agenda as a wall calendar leaf, with a margin for title, buttons and
 * legend beside a grid of whole weeks. The month on show is kept in the hub's state: turnMonth
 * changes it, renderAgendaMonth reads it, and both hold it within the season. Turning draws
 * nothing by itself, so the leaf must be rendered again afterwards. fitAgendaNames comes last,
 * once the markup is in the page, because it measures real widths.
 */
import "./season.css";
import type { Career } from "../../career/career.ts";
import { monthName, weekdayShortNames } from "../../competitions/calendar/day_texts.ts";
import { type Day, monthOfDay, weekdayOfDay, yearOfDay } from "../../competitions/calendar/days.ts";
import { cupRoundShortNames } from "../../competitions/cups/round_names.ts";
import { capitalised, venueLetter } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubShortLabel } from "../../markup/crest_drawing.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { getClubName } from "../../model/club_registry.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { resultLook } from "../frame/form_letters.ts";
import { linkTo } from "../frame/links.ts";
import { smallestName } from "../home/match_sides.ts";
import { type HubState, ownState } from "../state.ts";
import { type Agenda, type AgendaBand, type AgendaGame, buildAgenda } from "./agenda.ts";
import { dayOfMonth, dayOfMonthIndex, type MonthIndex, monthIndexOfDay } from "./months.ts";

/** The month on show; absent, that of the next game. */
const agendaView = (hub: HubState): { month?: MonthIndex } => ownState(hub, "agenda", () => ({}));

/** By so many months; 0 leads back to the next game. */
export function turnMonth(career: Career, step: number, hub: HubState): void {
  // Changed in place, so this relies on ownState handing out the same object for a hub on later
  // calls.
  const view = agendaView(hub);
  const agenda = buildAgenda(career);
  // With no month stored, the leaf follows the next game as the season moves on. Other steps count
  // from the month really shown, already held within the season, so presses beyond the last leaf
  // do not pile up and one step back leaves it.
  if (step === 0) delete view.month;
  else view.month = withinSeason(agenda, shownMonth(agenda, view) + step);
}

const withinSeason = ({ from, to }: Agenda, month: MonthIndex): MonthIndex =>
  clamp(month, monthIndexOfDay(from), monthIndexOfDay(to));

/**
 * The day of the next game takes no part in setting the range, so its month is held within the
 * season as well.
 */
const shownMonth = (agenda: Agenda, { month }: { month?: MonthIndex }): MonthIndex =>
  withinSeason(agenda, month ?? monthIndexOfDay(agenda.next));

/** One leaf of the calendar on the wall. */
export function renderAgendaMonth(career: Career, hub: HubState): string {
  const agenda = buildAgenda(career);
  const month = shownMonth(agenda, agendaView(hub));
  const first = dayOfMonthIndex(month, 1);
  // Measured up to the first of the following month, so leap years and the turn of the year need
  // no case of their own.
  const length = dayOfMonthIndex(month + 1, 1) - first;
  // Shifts the start of the week by one day: a weekday of 1 puts no cell before the first of the
  // month, a weekday of 0 puts six there.
  const before = (weekdayOfDay(first) + 6) % 7;
  // Filled up to whole weeks from the neighbouring months. With 6 days before a month of 31, the
  // 37 cells become 42, and the list starts 6 days before the first.
  const days = Array.from({ length: 7 * Math.ceil((before + length) / 7) }, (_, i) => first - before + i);
  const weekdays = weekdayShortNames().map((name) => `<li class="label">${escapeHtml(name)}</li>`);
  const cells = days.map((day) => renderDay(agenda, day, monthIndexOfDay(day) === month));
  return `<article class="wall card paper">
    ${renderMargin(agenda, career, month)}
    <ol class="days" data-month="${month}">${weekdays.join("")}${cells.join("")}</ol>
  </article>`;
}

function renderMargin(agenda: Agenda, { club }: Career, month: MonthIndex): string {
  const day = dayOfMonthIndex(month, 1);
  // draw days, and rounds that we may not reach, have no opponent yet
  const count = agenda.games.filter(
    ({ day: played, opp, isSure }) => (opp !== undefined || isSure) && monthIndexOfDay(played) === month,
  ).length;
  const games =
    count > 0
      ? translateWith("{n} maç", "{n} {n:game|games}", { n: count })
      : translate("Maç yok", "No games");
  // Compared with the month that step 0 would lead to, so the way back is offered only where it
  // changes the leaf.
  const isAway = month !== withinSeason(agenda, monthIndexOfDay(agenda.next));
  // `data-agm` holds the step in turnMonth's sense: -1, 1, or 0 for the way back. A button is
  // disabled once the leaf shows the month of the season's end on its side.
  const turn = (step: number, sign: string, label: string, last: Day): string =>
    `<button type="button" class="key bare" data-agm="${step}" aria-label="${label}"${month === monthIndexOfDay(last) ? " disabled" : ""}>${sign}</button>`;
  return `<section class="month">
    <div class="turn">${turn(-1, "‹", translate("Önceki ay", "Previous month"), agenda.from)}${turn(1, "›", translate("Sonraki ay", "Next month"), agenda.to)}</div>
    <h1>${escapeHtml(capitalised(monthName(monthOfDay(day))))}</h1><p>${yearOfDay(day)} · ${games}</p>
    ${isAway ? `<button type="button" class="key small" data-agm="0">${translate("Sıradaki maç", "Next match")}</button>` : ""}
    ${knownClubCrest("crest hb-bigcrest", club)}
    <p class="legend">${renderLegend(agenda)}</p>
  </section>`;
}

function renderLegend({ games, bands }: Agenda): string {
  const plays = (...comps: AgendaGame["comp"][]) => games.some(({ comp }) => comps.includes(comp));
  const has = (kind: AgendaBand["kind"]) => bands.some((band) => band.kind === kind);
  // Judged by the whole season and not by the month on show, so the legend stays the same from
  // leaf to leaf. League and international break are listed in any case, and the super cup counts
  // as cup.
  const entries: [look: string, label: string, isShown: boolean][] = [
    ["of-league", translate("Lig", "League"), true],
    ["of-cup", translate("Kupa", "Cup"), plays("cup", "super")],
    ["of-euro", translate("Avrupa", "Europe"), plays("euro")],
    ["of-conti", translate("Kıta kupası", "Continental cup"), plays("conti")],
    ["in-fifa", translate("Milli ara", "International break"), true],
    ["in-winter", translate("Kış arası", "Winter break"), has("winter")],
    ["in-window", translate("Transfer dönemi", "Transfer window"), has("window")],
  ];
  return entries
    .filter(([, , isShown]) => isShown)
    .map(([look, label]) => `<span class="${look}">${label}</span>`)
    .join("");
}

const bandsOnDay = ({ bands }: Agenda, day: Day): AgendaBand[] =>
  bands.filter(({ from, to }) => day >= from && day <= to);

function renderDay(agenda: Agenda, day: Day, isInMonth: boolean): string {
  const number = `<b>${dayOfMonth(day)}</b>`;
  // Days of the neighbouring months show their number alone, so a game is drawn on the leaf of its
  // own month only.
  if (!isInMonth) return `<li class="other">${number}</li>`;
  const games = agenda.games.filter((game) => game.day === day);
  const bands = bandsOnDay(agenda, day);
  // The next event's day can be without a game of ours, for instance when the manager has no club;
  // it then gets no ring.
  const isNext = day === agenda.next && games.length > 0;
  // The set keeps a class from being written twice when two bands of one kind meet on a day.
  const look = [
    ...(day < agenda.next ? ["past"] : []),
    ...(isNext ? ["next", "ringed"] : []),
    ...new Set(bands.map(({ kind }) => `in-${kind}`)),
  ];
  const tags = bands.map((band) => bandTag(band, day, games.length === 0)).join("");
  return `<li class="${look.join(" ")}">${number}${games.map(renderAgendaGame).join("")}${tags}</li>`;
}

function bandTag(band: AgendaBand, day: Day, isFree: boolean): string {
  if (band.kind === "window") {
    // The last day is tested before the first, so a window of a single day would be marked as the
    // deadline.
    if (day === band.to) return `<small>${translate("Son gün", "Deadline")}</small>`;
    if (day !== band.from) return "";
    return `<small><span class="long">${translate("Transfer açılır", "Window opens")}</span><span class="short">${translate("açılır", "opens")}</span></small>`;
  }
  // A break is named on its first day and again on the first of a month, so one that runs over the
  // turn of the year has its name on both leaves. A day with a game leaves the name out.
  if (!isFree || (day !== band.from && dayOfMonth(day) !== 1)) return "";
  const text =
    band.kind === "fifa" ? translate("Milli ara", "Intl break") : translate("Kış arası", "Winter break");
  return `<small>${text}</small>`;
}

export function renderAgendaGame({ comp, opp, home, score, result, stage }: AgendaGame): string {
  // Without an opponent there is no club to link to, so the round's short name stands in a plain
  // paragraph.
  if (opp === undefined) {
    const round = stage ? cupRoundShortNames[stage] : translate("Kura", "Draw day");
    return `<p class="game to-draw of-${comp}"><em>${escapeHtml(round)}</em></p>`;
  }
  // A played game ends with its score and a coming one with its venue. `home` is compared with
  // undefined because false means away, while absent means neutral ground and gets no mark.
  const end = score
    ? `<em class="${result ? resultLook[result] : ""}">${joinScore(...score)}</em>`
    : home === undefined
      ? ""
      : `<em>${escapeHtml(venueMark(home))}</em>`;
  const short = escapeHtml(clubShortLabel(opp));
  const name = `<span class="cut" title="${escapeHtml(getClubName(opp))}" data-short="${short}">${clubNameMarkup(opp)}</span>`;
  return linkTo("pc", opp, `game of-${comp}`, knownClubCrest("crest", opp) + name + end);
}

/** In Turkish the short words of everyday calendars. */
const venueMark = (home: boolean): string =>
  currentLanguage() === "tr" ? (home ? "E" : "D") : venueLetter(home);

/** A club whose name finds no room in its day goes by its letters. */
export function fitAgendaNames(root: HTMLElement): void {
  // Finds the names by the `data-short` attribute that renderAgendaGame writes; the two must
  // change together.
  const names = [...root.querySelectorAll<HTMLElement>(".game > [data-short]")];
  fitTextToWidth([...root.querySelectorAll<HTMLElement>(".month > h1"), ...names], smallestName);
  // Runs after the fitting, so only names that are too wide even then give way to their letters.
  // The filter measures all of them before the first is replaced, and an empty short form keeps
  // the name.
  for (const name of names.filter(isCut)) name.textContent = name.dataset["short"] || name.textContent;
}

function isCut(element: HTMLElement): boolean {
  // A range gives the width of the text itself, even where the box around it is narrower. Both
  // widths keep fractions of a pixel, which `scrollWidth` would round away.
  const text = document.createRange();
  text.selectNodeContents(element);
  return text.getBoundingClientRect().width > element.getBoundingClientRect().width;
}
