import { currentLanguage, type UiLanguage } from "../i18n/language.ts";
import { formatOrdinal } from "../i18n/numbers.ts";
import { turkishSuffix } from "../i18n/turkish_suffix.ts";

/** From 0 on. Turkish lines need the dative: "farkı ikiye çıkarıyor". */
const leads: Partial<Record<UiLanguage, string>> = {
  tr: "sıfıra bire ikiye üçe dörde beşe altıya yediye sekize dokuza ona",
  en: "zero one two three four five six seven eight nine ten",
  fr: "zéro un deux trois quatre cinq six sept huit neuf dix",
  de: "null eins zwei drei vier fünf sechs sieben acht neun zehn",
};

const turkishOrdinals = [
  "ilk",
  "ikinci",
  "üçüncü",
  "dördüncü",
  "beşinci",
  "altıncı",
  "yedinci",
  "sekizinci",
  "dokuzuncu",
  "onuncu",
];

/** The lead to which a goal raises or cuts the score, as the lines of the language take it. */
export function leadInWords(lead: number): string {
  const language = currentLanguage();
  return (
    leads[language]?.split(" ")[lead] ??
    (language === "tr" ? turkishSuffix(String(lead), "dat") : String(lead))
  );
}

/** From 1 on. */
export function ordinalInWords(number: number): string {
  const word = currentLanguage() === "tr" ? turkishOrdinals[number - 1] : undefined;
  return word ?? formatOrdinal(number);
}

const tablePlaces: Partial<Record<UiLanguage, string>> = {
  tr: "lider ikinci üçüncü dördüncü beşinci altıncı yedinci sekizinci dokuzuncu onuncu",
  en: "top second third fourth fifth sixth seventh eighth ninth tenth",
};

/** Of a club in its league. */
export const placeInWords = (place: number): string =>
  tablePlaces[currentLanguage()]?.split(" ")[place - 1] ?? formatOrdinal(place);
