/*
 * Renders two boards of country tiles, one for where the career begins and one for the countries
 * played match by match, and holds the change behind the second. Both list careerCountries and
 * share the tile markup. The set of playable countries is read through getPlayableCountries, which
 * puts the career's own first, fills in suggestions while nothing is chosen and cuts the list at
 * `mostPlayable`.
 */
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { CountryId } from "../../model/ids.ts";
import type { PlayableCountry } from "../../world_data/playable_countries.ts";
import { namesLanguageOfCountry, worldCountryName } from "../../world_data/world_queries.ts";
import { boardMarkup } from "./board.ts";
import { careerCountries, getPlayableCountries, mostPlayable } from "./country_leagues.ts";
import type { NewCareer } from "./new_career.ts";

/** Where the career begins. */
export function countryBoard({ country }: NewCareer): string {
  const countries = careerCountries();
  // Counts the leagues left after the career filter, so leagues that are too small and the second
  // group of a split second tier are not in the number.
  const leagues = countries.reduce((sum, entry) => sum + entry.leagues.length, 0);
  const tiles = countries.map((entry) => {
    const on = entry.id === country;
    return `<button type="button" class="key${on ? " on" : ""}" aria-pressed="${on}" data-cc="${entry.id}"${on ? " autofocus" : ""}>${countryTile(entry, topLeagueName(entry))}</button>`;
  });
  return boardMarkup(
    translate("Ülke seç", "Choose a country"),
    translate("Ülke", "Country"),
    translateWith("{n} ülke · {m} ligde kariyer", "{n} countries · careers in {m} leagues", {
      n: countries.length,
      m: leagues,
    }),
    `<div class="lands tiles scroll">${tiles.join("")}</div>`,
  );
}

/**
 * `line` goes in as it is, so callers must pass finished markup or text that needs no escaping.
 */
function countryTile(country: PlayableCountry, line: string): string {
  return `${flagMarkup(country.id)}<span><b>${country.id.toUpperCase()}</b> ${escapeHtml(worldCountryName(country))}<small>${line}</small></span>`;
}

const topLeagueName = ({ id, leagues }: PlayableCountry): string =>
  `<span lang="${namesLanguageOfCountry(id)}">${escapeHtml(leagues[0]?.name ?? "")}</span>`;

/** Whose leagues are played match by match beside the manager's own. */
export function playableLeaguesBoard(career: NewCareer): string {
  const chosen = getPlayableCountries(career);
  // At the limit, only tiles not yet chosen are disabled. With ten countries in, the nine beside
  // the career's own can still be taken out to make room.
  const isFull = chosen.length >= mostPlayable;
  const tiles = careerCountries().map((entry) => {
    const on = chosen.includes(entry.id);
    const isOwn = entry.id === career.country;
    const line = isOwn ? translate("kariyerin ülkesi", "your career's country") : topLeagueName(entry);
    // The own country's tile is both pressed and disabled, since it can't be left out.
    return `<button type="button" class="key${on ? " on" : ""}" aria-pressed="${on}" data-played="${entry.id}"${isOwn || (isFull && !on) ? " disabled" : ""}>${countryTile(entry, line)}</button>`;
  });
  const name = translate("Oynanabilir ligler", "Playable leagues");
  // The 10 in the remark and the 6 on the suggestion key are written into the texts. They must be
  // changed in both languages along with `mostPlayable` and `suggested`, where 6 is the own
  // country and five more.
  return boardMarkup(
    name,
    name,
    translateWith(
      "{k}/10 ülke · maç maç ayrıntılı, kulüpleri sana teklif verir · ötekiler veritabanında",
      "{k}/10 countries · played match by match, their clubs make you offers · the rest in the database",
      { k: chosen.length },
    ),
    `<div class="lands tiles scroll">${tiles.join("")}</div>
    <div class="answers">
      <button type="button" class="key" data-suggested>${translate("Önerilen (6 ülke)", "Suggested (6 countries)")}</button>
      <button type="button" class="key gold" data-shut>${translate("Tamam", "Done")}</button>
    </div>`,
  );
}

/** In or out; the career's own country always stays. */
export function togglePlayableCountry(career: NewCareer, country: CountryId): void {
  // Starts from the list as shown, so the first toggle turns the suggestions into an explicit
  // choice.
  const chosen = getPlayableCountries(career);
  // Neither rule is enforced here: if the own country is filtered out, getPlayableCountries puts
  // it back in front, and an eleventh country is cut off there when the list is read.
  career.playable = chosen.includes(country) ? chosen.filter((id) => id !== country) : [...chosen, country];
}
