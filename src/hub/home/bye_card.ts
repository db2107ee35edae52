/*
 * Builds the card that fills the home page in a week without a match for the manager's club. The
 * wording depends on whether the week lies ahead and, if so, on whether the league plays without
 * the club. Beneath a row of the squad's shirts it offers keys to move on, but only before the
 * week is played and only for pages that are available.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getMyRoundsThisWeek } from "../../career/pyramid/tier_weeks.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { hasPage } from "../known_pages.ts";
import { fastForwardText } from "./match_card.ts";

/** As many shirts as hang side by side on the widest card. */
const pegs = 11;

/** Stands in for the match of a week that the manager's club sits out: before it with keys, or afterwards. */
export function buildByeCard(career: Career, line: string, upcoming: boolean): string {
  // Rounds in this week mean that the league plays while the club sits out, which is a bye; no
  // rounds mean that there is no league game at all.
  const others = getMyRoundsThisWeek(career).length > 0;
  const [title, text] = upcoming ? textsBefore(others) : textsAfter();
  return `<div class="week">
    <article class="hb-card bye scroll">
      <header><span class="label" lang="${namesLanguageOfCountry(getCareerCountry(career))}">${escapeHtml(line)}</span><span class="label">${translate("Maç yok", "No match")}</span></header>
      <ul class="pegs" aria-hidden="true">${shirts(career)}</ul>
      <div class="rest">${knownClubCrest("crest hb-bigcrest", career.club)}<h2>${title}</h2><p>${text}</p></div>
      ${upcoming ? keys() : ""}
    </article>
  </div>`;
}

function shirts(career: Career): string {
  // Players without a number, or with 0, are dropped first. The compare function is needed because
  // the default sort goes by text and would put 10 before 2.
  const numbers = getOwnSquad(career)
    .map(({ no }) => no)
    .filter(Boolean)
    .sort((a, b) => a - b);
  // The lowest eleven numbers are shown; a smaller squad simply fills fewer pegs.
  return numbers
    .slice(0, pegs)
    .map((no) => `<li><i class="shirt">${no}</i></li>`)
    .join("");
}

function textsBefore(others: boolean): [title: string, text: string] {
  const rest = translate(
    "Oyuncular dinlenir, antrenman sürer; transfer dönemi açıksa masaya oturabilirsin.",
    "The players rest and training goes on; if the window is open you can do business.",
  );
  // The sentence about resting is used in both cases; only a bye puts the line about the other
  // matches before it.
  if (!others) return [translate("Bu hafta ligde maç yok", "No league game this week"), rest];
  const playing = translate("Ligin diğer maçları oynanıyor.", "The rest of the league is playing.");
  return [translate("Bu hafta bay geçiyoruz", "We have a bye this week"), `${playing} ${rest}`];
}

const textsAfter = (): [title: string, text: string] => [
  translate("Bu hafta bay geçtik", "We had a bye this week"),
  translate(
    "Ligin diğer maçları oynandı; oyuncular dinlendi.",
    "The rest of the league played; the players rested.",
  ),
];

function keys(): string {
  // Each key depends on its own page, so the footer may hold both, one or none.
  const skip = hasPage("bye")
    ? `<button type="button" class="key gold" data-bye>${translate("Haftayı geç", "Skip the week")}</button>`
    : "";
  const fast = hasPage("fast")
    ? `<button type="button" class="key lines" data-play="fast">${fastForwardText()}</button>`
    : "";
  return `<footer>${skip}${fast}</footer>`;
}
