import { cityName } from "../../i18n/city_names.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { CountryId } from "../../model/ids.ts";
import { findCountry, profileCountryName } from "../../world_data/world_queries.ts";

export const backKey = (): string =>
  `<button type="button" class="key bare" data-prof-back>‹ ${translate("Geri", "Back")}</button>`;

/** A name that is not in the page's language says in which it is. */
export const inLanguage = (language: string, text: string): string =>
  language === currentLanguage() ? escapeHtml(text) : `<bdi lang="${language}">${escapeHtml(text)}</bdi>`;

/** As markup. A club whose town is unknown is registered under its country's Turkish name. */
export function cityOfClub({ city }: BuiltInClub, country: CountryId): string {
  const isTown = city && city !== profileCountryName(country) && city !== findCountry(country)?.name;
  return isTown ? escapeHtml(cityName(city)) : "";
}
