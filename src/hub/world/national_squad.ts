/*
 * Draws the page of one national team: a bar with the way back and the break it was called up for,
 * the flag with the world rank, and the squad sheet. The squads come from `career.intlLast`, which
 * holds those of the last international break by country code. Without that record, or without a
 * squad for this country, the page still stands, with a short notice in place of the sheet.
 */
import type { Career } from "../../career/career.ts";
import { careerSeasonName } from "../../career/past_seasons.ts";
import { getMyRoundByWeek } from "../../career/pyramid/tier_weeks.ts";
import { countryName } from "../../i18n/countries.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import type { PlayerId } from "../../model/ids.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { getPlayerCaps } from "../../world_data/in_career/international_caps.ts";
import { nationRank } from "../../world_data/rankings/national_teams.ts";
import { clubLabel } from "../frame/crests.ts";
import { linkTo, rowLink } from "../frame/links.ts";

/** The pennant of a country, and the sheet that called its players up. */
export function renderNationalSquad(career: Career, code: string): string {
  const { ranks, intlLast } = career;
  const rank = nationRank(ranks, code);
  const title = translate("Milli takımlar", "National teams");
  // A break of the running season has its week turned into our own round by `getMyRoundByWeek`.
  // One from another season keeps the stored number, as the conversion goes by the career as it is
  // now. Before the first break there is nothing to tell, and the label is left out.
  const when =
    intlLast &&
    translateWith(
      "{season} sezonu, {round}. haftadan sonraki milli ara",
      "International break after week {round}, {season}",
      {
        season: careerSeasonName(career, intlLast.season),
        round: intlLast.season === career.season ? getMyRoundByWeek(career, intlLast.round) : intlLast.round,
      },
    );
  // A country without a rank gets no line at all, not an empty one.
  const place = rank
    ? `<small>${translate("Dünya sıralaması", "World ranking")} ${formatOrdinal(rank)}</small>`
    : "";
  const bar = `<button type="button" class="key bare" data-wback>‹ ${title}</button>${when ? `<span class="label">${when}</span>` : ""}`;
  return `<div class="nations page"><div class="page-bar">${bar}</div>
    <div class="standing">
      <section class="ours panel"><i class="pennant" aria-hidden="true">${flagMarkup(code)}</i><p class="where"><b>${escapeHtml(countryName(code))}</b>${place}</p></section>
      ${renderSheet(career, code)}
    </div></div>`;
}

function renderSheet(career: Career, code: string): string {
  // The code is looked up just as it was passed in, so it has to be written the way the squads are
  // keyed.
  const squad = career.intlLast?.squads[code];
  if (!squad) {
    const text = translate("Bu ülkenin kadrosu henüz açıklanmadı.", "This squad has not been named yet.");
    return `<div class="panel empty"><p>${text}</p></div>`;
  }
  const head = (turkish: string, english: string, look = "num"): string =>
    `<th class="${look}">${translate(turkish, english)}</th>`;
  // `data-shown` names the country on the sheet, as `renderStanding` does for its lists.
  return `<section class="sheet-of card paper scroll" tabindex="0" aria-label="${translate("Kadro", "Squad")}" data-shown="${code}">
    <table class="table">
      <thead><tr><th>#</th>${head("Oyuncu", "Player", "wide")}${head("Kulüp", "Club", "")}${head("Maç", "Apps")}${head("Gol", "Goals")}${head("Toplam", "Caps")}</tr></thead>
      <tbody>${squad.map((called, i) => playerRow(career, called, i + 1)).join("")}</tbody>
    </table>
  </section>`;
}

/** Who has left the game since leaves his number behind. */
function playerRow(
  career: Career,
  [id, caps, goals]: readonly [PlayerId, number, number],
  number: number,
): string {
  // The number was given out before this lookup, so the others keep theirs: if the second of three
  // is no longer found, the sheet shows 1 and 3.
  const place = findAnyPlayer(career, id);
  if (!place) return "";
  const { player, club } = place;
  // Appearances and goals come with the stored squad, but the total is looked up when the sheet is
  // drawn, so it can have moved on since the call-up. A zero or an unknown total becomes a dash.
  const total = getPlayerCaps(career, player)?.a;
  return `<tr${club === career.club ? ' class="me"' : ""}${rowLink("pp", id)}><td class="num">${number}</td><td class="wide"><span class="cut name">${playerNameMarkup(player)}</span></td><td class="team">${linkTo("pc", club, "club", clubLabel(club))}</td><td class="num">${caps || "–"}</td><td class="num">${goals || "–"}</td><td class="num">${total || "–"}</td></tr>`;
}
