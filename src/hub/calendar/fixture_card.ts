/*
 * Prints the club's league fixtures as two lists, one for each half of the season, with the breaks
 * set between the games they separate. Fixtures and results are matched by round, each becomes a
 * linked row, and the first without a result is marked as next. showNextFixture works on the
 * finished page and finds that row by the class it was given here, so it has to be called after
 * the markup is inserted.
 */
import "./season.css";
import type { Career } from "../../career/career.ts";
import { getMyRoundDay, getWinterBreakDays } from "../../career/pyramid/dates.ts";
import { orientScore, resultOf } from "../../career/pyramid/form.ts";
import { getHalfSeasonRound } from "../../career/pyramid/league_format.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup, getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import { formatDay, formatDayRange } from "../../competitions/calendar/day_texts.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { internationalWindowsBetween } from "../../competitions/calendar/international_windows.ts";
import type { Fixture, MatchResult } from "../../competitions/records.ts";
import { venueLetter } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubLabel } from "../frame/crests.ts";
import { formMarkup } from "../frame/form_letters.ts";
import { linkTo } from "../frame/links.ts";

/** The club's league season, printed on a card that is folded in its middle. */
export function renderCareerCalendar(career: Career): string {
  const { tier, fixtures, results } = getMyLeagueGroup(career);
  // Below the top tier the rounds are simply halved and rounded down: 34 rounds fold after 17, and
  // 35 would leave the extra one to the second half.
  const half = tier > 1 ? Math.floor(getMyLeagueRounds(career) / 2) : getHalfSeasonRound(career);
  const played = new Map(results.filter((game) => isOurs(career, game)).map((game) => [game.round, game]));
  // `filter` makes a new array, so the sort does not reorder the fixtures kept in the career.
  const ours = fixtures.filter((game) => isOurs(career, game)).sort((a, b) => a.round - b.round);
  // Undefined once every game has a result, and then no row is marked.
  const next = ours.find(({ round }) => !played.has(round))?.round;
  const days = ours.map(({ round }) => getMyRoundDay(career, round));
  const rows = ours.map((fixture, i) => {
    // Breaks are joined to the game that follows them, so they land in the same half as that game.
    // Nothing is looked for before the first one.
    const pauses = i > 0 ? pausesBetween(career, days[i - 1]!, days[i]!) : "";
    const row = fixtureRow(career, fixture, days[i]!, played.get(fixture.round), fixture.round === next);
    return { isEarly: fixture.round <= half, markup: pauses + row };
  });
  const page = (title: string, isEarly: boolean): string => {
    const list = rows.filter((row) => row.isEarly === isEarly).map(({ markup }) => markup);
    return `<section class="half"><h2 class="heading ruled">${title}</h2><div class="scroll" tabindex="0" aria-label="${title}">${list.join("")}</div></section>`;
  };
  return `<article class="wall card-back unfolds card paper">${page(translate("İlk yarı", "First half||season"), true)}${page(translate("İkinci yarı", "Second half||season"), false)}</article>`;
}

function fixtureRow(
  { club }: Career,
  { round, home, away }: Fixture,
  day: Day,
  result: MatchResult | undefined,
  isNext: boolean,
): string {
  const opponent = home === club ? away : home;
  // The score and the result letter are both turned to our side: an away game that ended 1-2 is
  // printed as 2-1 and counts as a win.
  const end = result
    ? `<b class="score">${joinScore(...orientScore(result.score, home === club))}</b>${formMarkup([resultOf(club, result)])}`
    : isNext
      ? `<b class="tag">${translate("sıradaki", "next")}</b>`
      : "";
  const inner = `<b class="num">${round}</b><small>${escapeHtml(formatDay(day, currentLanguage(), true, false))}</small><span class="where soft">${escapeHtml(venueLetter(home === club))}</span><span class="club grow">${clubLabel(opponent)}</span>${end}`;
  // showNextFixture looks for the class `on`, so renaming it here would stop the list from
  // scrolling.
  return linkTo("pc", opponent, `row${isNext ? " on" : ""}`, inner);
}

/** What keeps the league from playing between two games. */
function pausesBetween(career: Career, before: Day, day: Day): string {
  // A window belongs to the gap in which it starts, strictly between the two game days. As it
  // starts in one gap only, it cannot be printed twice, even if it reaches past a later game.
  const windows = internationalWindowsBetween(before, day)
    .filter(({ from }) => from > before && from < day)
    .map(({ from, to, games }) => {
      const count = translateWith("{games} maç", "{games} {games:game|games}", { games });
      return pause(
        "in-fifa",
        translate("Milli ara", "International break"),
        `${formatDayRange(from, to)} · ${count}`,
      );
    });
  const winter = getWinterBreakDays(career);
  // The break has to fit wholly between the games: one from day 100 to 120 shows between games on
  // 98 and 122, but not between 98 and 110. A season without a winter break gives none.
  const isWinter = winter && before < winter[0] && day > winter[1];
  return (
    windows.join("") +
    (isWinter ? pause("in-winter", translate("Kış arası", "Winter break"), formatDayRange(...winter)) : "")
  );
}

const pause = (look: string, title: string, when: string): string =>
  `<p class="row pause ${look}"><b class="grow">${title}</b><small>${escapeHtml(when)}</small></p>`;

/** Brings the next fixture into the middle of a list that nobody has scrolled yet. */
export function showNextFixture(root: HTMLElement): void {
  const row = root.querySelector(".half .on");
  // A position of 0 counts as not yet scrolled, so a list the reader has moved keeps its place
  // when this runs again.
  if (row && row.closest(".scroll")!.scrollTop === 0) row.scrollIntoView({ block: "center" });
}
