import { currentCountryCode } from "../i18n/countries.ts";
import { isoCodeByFifaCode } from "../i18n/country_tables.ts";
import { cssUrl } from "./markup.ts";

/** A country's flag by its three-letter code; nothing for a code that has none. */
export function flagMarkup(countryCode: string): string {
  const file = isoCodeByFifaCode[currentCountryCode(countryCode)];
  return file ? `<i class="flg" style="--flg:${cssUrl(flagAddress(file))}" aria-hidden="true"></i>` : "";
}

/** Whole, because an address in a style variable would be sought beside the style sheet that uses it. */
function flagAddress(file: string): string {
  const path = `flags/${file}.svg`;
  return typeof document === "undefined" ? path : new URL(path, document.baseURI).href;
}
