import {
  countryCodeAliases,
  countryNamesByLanguage,
  englishNamesByCountryCode,
  fifaToIsoCodes,
  isoToFifaCodes,
  languageRegions,
  turkishCountryNamesByEnglishName,
  turkishNamesByCountryCode,
} from "./country_tables.ts";
import { preferredLocaleTags, type UiLanguage } from "./language.ts";
import { type DualTextMarker, dualPerLanguage } from "./markers.ts";
import { translate, translateTo } from "./translate.ts";

/** The platform's names of regions; null for a language in which it refused them. */
const regionNameCache = new Map<UiLanguage, Intl.DisplayNames | null>();

/** A country's name in every language, or the code in capitals when nobody knows it. */
export function countryName(code: string): DualTextMarker {
  const known = currentCountryCode(code);
  const english = englishNamesByCountryCode[known];
  if (english === undefined) return code.toUpperCase();
  return dualPerLanguage(
    (language) =>
      countryNameIn(known, language) ?? translateTo(language, turkishNamesByCountryCode[known]!, english),
  );
}

/** "Santa Fe, Argentina" as files have it, with the country in the player's language. */
export function localizeBirthplace(place: string): string {
  const country = /[^,]*$/.exec(place)![0].trim();
  const turkish = Object.hasOwn(turkishCountryNamesByEnglishName, country)
    ? turkishCountryNamesByEnglishName[country]
    : undefined;
  return turkish ? place.slice(0, place.lastIndexOf(country)) + translate(turkish, country) : place;
}

/** The name in one of the translated languages; Turkish and English have their own tables. */
export function countryNameIn(code: string, language: UiLanguage): string | undefined {
  if (language === "tr" || language === "en") return undefined;
  const known = currentCountryCode(code);
  const names = countryNamesByLanguage[known];
  if (names) return names[language];
  const region = fifaToIsoCodes[known];
  return region && regionNames(language)?.of(region);
}

/** Capitals, and today's code for an old one. */
export function currentCountryCode(code: string): string {
  const capitals = code.toUpperCase();
  return countryCodeAliases[capitals] ?? capitals;
}

/** The country that the user's device suggests. */
export function browserNation(): string | undefined {
  for (const tag of preferredLocaleTags()) {
    const nation = nationOfLocaleTag(tag);
    if (nation) return nation;
  }
  return undefined;
}

export function nationOfLocaleTag(tag: string): string | undefined {
  const parts = /^([a-z]{2,3})(?:[-_][a-z]{4})?(?:[-_]([a-z]{2}))?/i.exec(tag.trim());
  if (!parts) return undefined;
  const region = parts[2]?.toUpperCase() ?? languageRegions[parts[1]!.toLowerCase()];
  return region && isoToFifaCodes[region];
}

function regionNames(language: UiLanguage): Intl.DisplayNames | null {
  let names = regionNameCache.get(language);
  if (names === undefined) {
    try {
      const tag = language === "pt" ? "pt-BR" : language;
      names = new Intl.DisplayNames(tag, { type: "region", fallback: "none" });
    } catch {
      names = null;
    }
    regionNameCache.set(language, names);
  }
  return names;
}
