/*
 * Builds the newspaper page as markup, either printed or as a draft, and the blank paper that
 * stands in until an answer is picked. Draft and blank paper name tomorrow's edition in the
 * masthead, while a printed page names its season and week.
 */
import type { Career } from "../../career/career.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { paperName } from "../../media/news/kinds.ts";
import type { FrontPage } from "../../media/press/conference.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { preSeasonLabel, weekInMyLeague } from "../frame/week_label.ts";

const tomorrows = (): string => translate("yarınki baskı", "tomorrow's edition");

const masthead = (note: string): string =>
  `<header class="masthead"><b>${paperName()}</b><small>${note}</small></header>`;

/** Letters from which a headline is set smaller. */
const longHeadline = 44;

/** As a draft it is not printed yet. */
export function renderFrontPage(career: Career, { headline, lines }: FrontPage, isDraft = false): string {
  const { season, round, club } = career;
  // Until there is a latest week the round is not used at all, and the edition is named after the
  // pre-season.
  const week = getLatestWeek(career) ? weekInMyLeague(career, round) : preSeasonLabel();
  const edition = isDraft ? [tomorrows()] : [seasonLabel(season), week];
  // The first line becomes the opening paragraph and the others quotes; a page without lines keeps
  // one empty paragraph.
  const [sub = "", ...quotes] = lines;
  const text = `<p>${escapeHtml(sub)}</p>${quotes.map((quote) => `<p class="q">${escapeHtml(quote)}</p>`).join("")}`;
  // Measured on the resolved text, since the raw headline can be longer than what is shown. 44
  // letters keep the normal size, 45 get the smaller one.
  const size = resolveDualText(headline).length > longHeadline ? " long" : "";
  // Only the printed page scrolls, so only that one takes keyboard focus.
  return `<article class="pr-paper newspaper card paper${size}${isDraft ? " draft" : " scroll"}"${isDraft ? "" : ' tabindex="0"'}>
    ${masthead(edition.join(" · "))}
    <h2>${escapeHtml(headline)}</h2>
    <div class="columns"><figure class="halftone">${knownClubCrest("crest pr-crest", club)}</figure><div>${text}</div></div>
  </article>`;
}

export function renderBlankPage(): string {
  const invitation = translate(
    "Cevabını seç: yarının manşeti burada belirir.",
    "Pick your answer: tomorrow's headline appears here.",
  );
  return `<article class="pr-paper blank draft newspaper card paper">${masthead(tomorrows())}<p>${invitation}</p></article>`;
}
