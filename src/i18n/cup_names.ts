/*
 * Composes the names of leagues and national cups in one language from a country name that is
 * already in that language. leagueNameIn and cupNameIn choose the wording and its order, and for
 * the Romance languages mostly pass the country to a helper that puts the fitting preposition or
 * article before it. The French and Italian helpers combine lists of exceptions with the ending
 * and first letter of the name, so a country that breaks those rules needs an entry in a list,
 * spelled exactly as the country tables spell it.
 */
import type { UiLanguage } from "./language.ts";
import { polishCup, polishLeague } from "./polish_countries.ts";
import { fixPortugueseArticles } from "./portuguese_articles.ts";

/** Regional leagues carry a Turkish region word in the world's data. */
export const regionWordsEnglish: Readonly<Record<string, string>> = {
  Kuzey: "North",
  Güney: "South",
  Federasyon: "Federation",
  "Sırp Cumhuriyeti": "Republika Srpska",
};

export const regionWordsByLanguage: Readonly<Record<string, Readonly<Partial<Record<UiLanguage, string>>>>> =
  {
    Kuzey: {
      pt: "Norte",
      es: "Norte",
      fr: "Nord",
      de: "Nord",
      it: "Nord",
      pl: "Północ",
      ja: "北",
      ko: "북부",
    },
    Güney: { pt: "Sul", es: "Sur", fr: "Sud", de: "Süd", it: "Sud", pl: "Południe", ja: "南", ko: "남부" },
    Federasyon: {
      pt: "Federação",
      es: "Federación",
      fr: "Fédération",
      de: "Föderation",
      it: "Federazione",
      pl: "Federacja",
      ja: "連邦",
      ko: "연방",
    },
  };

/** `country` is its name in the language asked for. */
export function leagueNameIn(language: UiLanguage, country: string, tier: number, region?: string): string {
  // Falls from the language's own word to the English one and then to the region as given. "Sırp
  // Cumhuriyeti" has no translations, so German shows "Republika Srpska" too. A missing or empty
  // region adds nothing.
  const word = region && (regionWordsByLanguage[region]?.[language] ?? regionWordsEnglish[region] ?? region);
  // The space belongs to the ending, so a name without a region has no gap: "Francia 2ª
  // Divisione", but "Francia 2ª Divisione Nord".
  const ending = word ? ` ${word}` : "";
  switch (language) {
    case "pt":
      return `${tier}ª Divisão${ending} ${portugueseOfCountry(country)}`;
    case "es":
      return `${tier}ª División${ending} ${spanishOfCountry(country)}`;
    case "fr":
      return `Division ${tier}${ending} (${country})`;
    case "de":
      return `${tier}. Liga ${country}${ending}`;
    case "it":
      return `${country} ${tier}ª Divisione${ending}`;
    case "pl":
      return `${polishLeague(country, tier)}${word ? ` (${word})` : ""}`;
    case "ja":
      return `${country}${tier}部${word ? `（${word}）` : ""}`;
    case "ko":
      return `${country} ${tier}부${ending}`;
    default:
      return `${country} League${tier > 1 ? ` ${tier}` : ""}${ending}`;
  }
}

/** The national cup or super cup; `country` is its name in the language asked for. */
export function cupNameIn(language: UiLanguage, country: string, superCup = false): string {
  switch (language) {
    case "tr":
      return `${country} ${superCup ? "Süper Kupası" : "Kupası"}`;
    case "pt":
      return `${superCup ? "Supercopa" : "Copa"} ${portugueseOfCountry(country)}`;
    case "es":
      return `${superCup ? "Supercopa" : "Copa"} ${spanishOfCountry(country)}`;
    case "fr":
      return `${superCup ? "Supercoupe" : "Coupe"} ${frenchOfCountry(country)}`;
    case "de":
      // A German compound needs hyphens throughout: "Hong Kong" gives "Hong-Kong-Pokal".
      return `${country.replaceAll(" ", "-")}-${superCup ? "Supercup" : "Pokal"}`;
    case "it":
      return `${superCup ? "Supercoppa" : "Coppa"} ${italianOfCountry(country)}`;
    case "pl":
      return polishCup(country, superCup);
    case "ja":
      return `${country}${superCup ? "スーパーカップ" : "カップ"}`;
    case "ko":
      return `${country} ${superCup ? "슈퍼컵" : "컵"}`;
    default:
      return `${country} ${superCup ? "Super Cup" : "Cup"}`;
  }
}

export function portugueseOfCountry(country: string): string {
  // Starts from "do" for each country; any other article has to come from fixPortugueseArticles,
  // as nothing here looks at the name.
  return fixPortugueseArticles(`do ${country}`);
}

export function spanishOfCountry(country: string): string {
  if (country === "Países Bajos" || country === "Emiratos Árabes Unidos") return `de los ${country}`;
  return `${country === "Reino Unido" ? "del" : "de"} ${country}`;
}

/**
 * These take "des". They are tested before the vowel rule, which would otherwise make "de
 * l'États-Unis".
 */
const frenchPlurals = [
  "Pays-Bas",
  "États-Unis",
  "Émirats arabes unis",
  "Philippines",
  "Comores",
  "Seychelles",
  "Maldives",
  "Bahamas",
];
const frenchWithoutArticle = [
  "Israël",
  "Chypre",
  "Malte",
  "Cuba",
  "Monaco",
  "Singapour",
  "Madagascar",
  "Haïti",
  "Bahreïn",
  "Oman",
  "Taïwan",
  "Hong Kong",
  "Macao",
  "Saint-Marin",
  "Gibraltar",
  "Andorre",
  "Porto Rico",
  "Sainte-Lucie",
  "Trinité-et-Tobago",
  "Djibouti",
  "Brunei",
];
/**
 * Compared with the first word only, so "Royaume" covers "Royaume-Uni": "du Royaume-Uni".
 */
const frenchMasculineInE = ["Mexique", "Cambodge", "Mozambique", "Zimbabwe", "Belize", "Suriname", "Royaume"];

export function frenchOfCountry(country: string): string {
  if (frenchPlurals.includes(country) || country.startsWith("Îles ")) return `des ${country}`;
  // The H of "Haïti" is silent but not in the vowel pattern, hence the extra test that gives
  // "d'Haïti".
  const elided = vowelStartPattern.test(country) || country === "Haïti";
  const first = firstWord(country);
  // A first word in -e counts as feminine and loses its article: "de France", "d'Allemagne". The
  // rest keep it: "du Japon", "de l'Iran", and "du Mexique" thanks to the list.
  if (
    frenchWithoutArticle.includes(country) ||
    (first.endsWith("e") && !frenchMasculineInE.includes(first))
  ) {
    return elided ? `d'${country}` : `de ${country}`;
  }
  return elided ? `de l'${country}` : `du ${country}`;
}

const italianArticles: Readonly<Record<string, string>> = {
  "Paesi Bassi": "dei",
  "Stati Uniti": "degli",
  "Emirati Arabi Uniti": "degli",
  Filippine: "delle",
  Maldive: "delle",
  Bahamas: "delle",
  Comore: "delle",
  Seychelles: "delle",
};
const italianWithoutArticle = [
  "Israele",
  "Cipro",
  "Malta",
  "Cuba",
  "Monaco",
  "Singapore",
  "Haiti",
  "San Marino",
  "Gibilterra",
  "Andorra",
  "Hong Kong",
  "Macao",
  "Taiwan",
  "Capo Verde",
  "Porto Rico",
  "Santa Lucia",
  "Trinidad e Tobago",
  "Gibuti",
];
/**
 * Exceptions to the rule that a first word in -a is feminine; without its entry "Canada" would
 * give "di Canada" instead of "del Canada".
 */
const italianMasculineInA = [
  "Sudafrica",
  "Canada",
  "Kenya",
  "Ghana",
  "Botswana",
  "Guatemala",
  "Nicaragua",
  "Panama",
  "Venezuela",
  "Ruanda",
  "Uganda",
  "Malawi",
  "Zambia",
];

export function italianOfCountry(country: string): string {
  const article = italianArticles[country] ?? (country.startsWith("Isole ") ? "delle" : undefined);
  // Plurals leave before the vowel test, or "Emirati Arabi Uniti" would get "dell'".
  if (article) return `${article} ${country}`;
  const elided = vowelStartPattern.test(country);
  const first = firstWord(country);
  if (
    italianWithoutArticle.includes(country) ||
    (first.endsWith("a") && !italianMasculineInA.includes(first))
  ) {
    return elided ? `d'${country}` : `di ${country}`;
  }
  if (elided) return `dell'${country}`;
  // Before S with a consonant, Z, Gn, Ps, X or Y the article is "dello": "dello Sri Lanka", but
  // "del Senegal".
  return `${/^(?:S[bcdfghlmnpqrstvz]|Z|Gn|Ps|X|Y)/.test(country) ? "dello" : "del"} ${country}`;
}

// Y is none here: "du Yémen", "dello Yemen".
const vowelStartPattern = /^[AEIOUÀ-ÆÈ-ÏÒ-ÖÙ-Ü]/i;

/**
 * The noun decides and not what follows it: "Corea del Sud" is judged by "Corea" and gives "di
 * Corea del Sud". `split` returns at least one part, so an empty name gives an empty word.
 */
function firstWord(country: string): string {
  return country.split(/[\s-]/)[0]!;
}
