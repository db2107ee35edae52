/*
 * Renders the board for the supported club: countries on one side, the clubs of one country by
 * league on the other. Which country is open is derived from the career at each render, apart from
 * the favourite itself, so browsing abroad doesn't change the club that was chosen. The clubs come
 * from the playable countries' own data and not from the loaded country files, so no country has
 * to be loaded first.
 */
import { languageTag } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { CountryId } from "../../model/ids.ts";
import { leagueClubs, playableCountries } from "../../world_data/playable_countries.ts";
import { countryOfClubId, namesLanguageOfCountry, worldCountryName } from "../../world_data/world_queries.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import { clubLabel } from "../frame/crests.ts";
import { boardMarkup } from "./board.ts";
import { strongestFirst } from "./country_leagues.ts";
import type { NewCareer } from "./new_career.ts";

/** The club that the manager supports, from all over the world. */
export function favouriteTeamBoard(career: NewCareer): string {
  const { fav } = career.file;
  const shown = countryOfFavourites(career);
  const countries = playableCountries();
  // Names are resolved to the current language before sorting, and the collator follows that
  // language too, so letters such as Ç or Ş fall where its readers expect them.
  const alphabet = new Intl.Collator(languageTag());
  const inOrder = countries
    .map((country) => ({ ...country, name: resolveDualText(worldCountryName(country)) }))
    .sort((a, b) => alphabet.compare(a.name, b.name));
  const rows = inOrder.map((country) => {
    const on = country.id === shown;
    return `<button type="button" class="row${on ? " on" : ""}" aria-pressed="${on}" data-favourites-of="${country.id}">${flagMarkup(country.id)}<span class="cut">${escapeHtml(country.name)}</span></button>`;
  });
  // Used for the clubs and for the tile that clears the choice, so both are marked by the same
  // comparison. `inner` is inserted unescaped and must be finished markup.
  const tile = (club: string, inner: string) =>
    `<button type="button" class="key${club === (fav ?? "") ? " on" : ""}" aria-pressed="${club === (fav ?? "")}" data-fav="${escapeHtml(club)}">${inner}</button>`;
  // The assertion needs `shown` to be a playable country; any other id would throw here.
  const leagues = countries
    .find(({ id }) => id === shown)!
    .leagues.map((league) => {
      // Sorted by level within each league; strongestFirst copies the array, so the shared list
      // keeps its order.
      const clubs = strongestFirst(leagueClubs(league)).map(({ id }) => tile(id, clubLabel(id)));
      return `<h3 class="label" lang="${namesLanguageOfCountry(shown)}">${escapeHtml(league.name)}</h3><div class="lands tiles">${clubs.join("")}</div>`;
    });
  return boardMarkup(
    translate("Tuttuğun takım", "Club you support"),
    translate("Tuttuğun takım", "Club you support"),
    translate(
      "Dünyanın her yerinden · başına geçersen yönetim sıcak bakar; ezeli rakibine geçersen soğuk",
      "From anywhere in the world · take charge of them and the board warms to you; join their arch-rivals and it won't",
    ),
    `<div class="by-country"><div class="scroll">${rows.join("")}</div>
    <div class="choices scroll" data-of="${shown}"><div class="lands tiles">${tile("", `<span>— ${translate("Yok", "None||club")}</span>`)}</div>${leagues.join("")}</div></div>`,
  );
}

function countryOfFavourites({ favouritesOf, file, country }: NewCareer): CountryId {
  // A country opened by hand comes first, then that of the favourite, with the home country if the
  // club's can't be told. Without a favourite the board opens at the country of the career.
  return favouritesOf ?? (file.fav ? (countryOfClubId(file.fav) ?? homeCountry) : country);
}
