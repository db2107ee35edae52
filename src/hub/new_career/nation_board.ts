/*
 * Builds the board on which the manager's nationality is chosen, one group of tiles for each
 * confederation. The teams come from the national rankings and are filtered and sorted anew at
 * each drawing. A tile carries its country code in data-nat, and the nat action writes that into
 * the file and closes the board.
 */
import { countryName } from "../../i18n/countries.ts";
import { languageTag } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { nationalTeamRankings } from "../../world_data/rankings/start_tables.ts";
import { boardMarkup } from "./board.ts";

/** The manager's nationality, by continent. */
export function nationBoard(chosen: string): string {
  return boardMarkup(
    translate("Uyruk seç", "Choose nationality"),
    translate("Uyruk", "Nationality"),
    translateWith(
      "{n} ülke · milli takımın ve hoca sıralaman",
      "{n} countries · your national team and manager ranking",
      { n: nationalTeamRankings.length },
    ),
    `<div class="choices scroll">${continents()
      .map((continent) => continentMarkup(...continent, chosen))
      .join("")}</div>`,
  );
}

/**
 * The code is compared with conf in the rankings, the second text is the heading, and the order
 * here is the order on the board.
 */
const continents = (): [confederation: string, name: string][] => [
  ["UEFA", translate("Avrupa", "Europe")],
  ["CONMEBOL", translate("Güney Amerika", "South America")],
  ["CAF", translate("Afrika", "Africa")],
  ["AFC", translate("Asya", "Asia")],
  ["CONCACAF", translate("Kuzey ve Orta Amerika", "North and Central America")],
  ["OFC", translate("Okyanusya", "Oceania")],
];

function continentMarkup(confederation: string, heading: string, chosen: string): string {
  // Sorts by the rules of the language on show: in Turkish Ç follows C, where a plain comparison
  // would put it after Z.
  const alphabet = new Intl.Collator(languageTag());
  const tiles = nationalTeamRankings
    .filter(({ conf }) => conf === confederation)
    .map(({ code }) => ({ code, name: resolveDualText(countryName(code)) }))
    .sort((a, b) => alphabet.compare(a.name, b.name))
    .map(({ code, name }) => {
      // Besides the look, this class is what showChosen searches for to bring the tile into view.
      const on = code === chosen;
      return `<button type="button" class="key${on ? " on" : ""}" aria-pressed="${on}" data-nat="${code}"${on ? " autofocus" : ""}>${flagMarkup(code)}<span><b>${code}</b> ${escapeHtml(name)}</span></button>`;
    });
  return `<h3 class="label">${heading}</h3><div class="lands tiles">${tiles.join("")}</div>`;
}
