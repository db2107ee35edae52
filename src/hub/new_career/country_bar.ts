/*
 * Renders the strip beside the title: a key for the country, the tabs of its leagues and a key for
 * the playable countries. It only reads the career; the keys carry data attributes that name the
 * board to open or the league to show. Signing disables the keys and the tabs that can be pressed.
 */
import { translate } from "../../i18n/translate.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { namesLanguageOfCountry, worldCountryName } from "../../world_data/world_queries.ts";
import { hasPage } from "../known_pages.ts";
import { findCareerCountry, getPlayableCountries, mostPlayable, pickLeague } from "./country_leagues.ts";
import type { NewCareer } from "./new_career.ts";

/** Beside the title: the career's country and its leagues, and the countries that are played with it. */
export function renderPickHeader(career: NewCareer): string {
  const country = findCareerCountry(career.country);
  const off = career.isSigned ? " disabled" : "";
  return `<div class="where">
    <button type="button" class="key small" data-open-board="country" aria-haspopup="dialog"${off}>${flagMarkup(country.id)}<b>${country.id.toUpperCase()}</b><span>${escapeHtml(worldCountryName(country))}</span></button>
    ${renderLeagueTabs(career)}
    ${hasPage("world") ? playableKey(career, off) : ""}
  </div>`;
}

/** Those who may choose any club choose a league first. */
function renderLeagueTabs(career: NewCareer): string {
  const { leagues } = findCareerCountry(career.country);
  const language = namesLanguageOfCountry(career.country);
  const name = (league: { name: string }) => `<span lang="${language}">${escapeHtml(league.name)}</span>`;
  // Without a free choice of club, a plain tab with the first league is shown; it has no `data-lg`
  // and can't be pressed. The assertion relies on each career country having at least one league.
  if (career.step !== "clubs" || career.mode === "zero") {
    return `<div class="tabs"><span class="tab on">${name(leagues[0]!)}</span></div>`;
  }
  // pickLeague finds nothing until a foreign country is loaded. The first league is lit meanwhile,
  // so one tab is marked while the clubs are still on their way.
  const chosen = pickLeague(career)?.id ?? leagues[0]!.id;
  const tabs = leagues.map((league) => {
    const on = league.id === chosen;
    return `<button type="button" role="tab" class="tab${on ? " on" : ""}" aria-selected="${on}" data-lg="${escapeHtml(league.id)}"${career.isSigned ? " disabled" : ""}>${name(league)}</button>`;
  });
  return `<div class="tabs" role="tablist" aria-label="${translate("Lig", "League")}">${tabs.join("")}</div>`;
}

function playableKey(career: NewCareer, off: string): string {
  // The career's own country comes first and is counted too: with nothing chosen yet it is joined
  // by five suggested ones, so the key reads 6/10 if there are that many.
  const countries = getPlayableCountries(career);
  const flags = countries.map((id) => `${flagMarkup(id)}<b>${id.toUpperCase()}</b>`).join("");
  return `<button type="button" class="key small played" data-open-board="playable" aria-haspopup="dialog"${off}><span>${translate("Oynanabilir ligler", "Playable leagues")}</span><span class="flags">${flags}</span><small>${countries.length}/${mostPlayable}</small></button>`;
}
