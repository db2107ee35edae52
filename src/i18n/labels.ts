import { currentLanguage, languageTag, type UiLanguage } from "./language.ts";
import { resolveDualText } from "./markers.ts";

const weekLabels: Readonly<Record<UiLanguage, string>> = {
  tr: "#. hafta",
  en: "Week #",
  pt: "Rodada #",
  es: "Jornada #",
  fr: "Journée #",
  de: "#. Spieltag",
  it: "#ª giornata",
  pl: "#. kolejka",
  ja: "第#節",
  ko: "#라운드",
};

const weekLabelsInText: Readonly<Record<UiLanguage, string>> = {
  ...weekLabels,
  en: "week #",
  pt: "rodada #",
  es: "jornada #",
  fr: "journée #",
  it: "giornata #",
};

/** Home, away, neutral ground. In French a D is a defeat. */
export const venueLetters: Readonly<Record<UiLanguage, readonly [string, string, string]>> = {
  tr: ["İ", "D", "T"],
  en: ["H", "A", "N"],
  pt: ["C", "F", "N"],
  es: ["L", "V", "N"],
  fr: ["dom.", "ext.", "neutre"],
  de: ["H", "A", "N"],
  it: ["C", "T", "N"],
  pl: ["D", "W", "N"],
  ja: ["H", "A", "N"],
  ko: ["H", "A", "N"],
};

/** Win, draw, loss. */
export const resultLetters: Readonly<Record<UiLanguage, readonly [string, string, string]>> = {
  tr: ["G", "B", "M"],
  en: ["W", "D", "L"],
  pt: ["V", "E", "D"],
  es: ["G", "E", "P"],
  fr: ["V", "N", "D"],
  de: ["S", "U", "N"],
  it: ["V", "N", "P"],
  pl: ["Z", "R", "P"],
  ja: ["勝", "分", "敗"],
  ko: ["승", "무", "패"],
};

/** The label of a league round or week. */
export function weekLabelIn(language: UiLanguage, week: number): string {
  return weekLabels[language].replace("#", String(week));
}

export function formatWeek(week: number): string {
  return weekLabelIn(currentLanguage(), week);
}

/** For the middle of a line. */
export function weekLabelLowercase(week: number): string {
  return weekLabelsInText[currentLanguage()].replace("#", String(week));
}

/** Whether the league on show is played within one calendar year. */
let singleYearSeasons = false;

export function setSingleYearSeasons(isOn: boolean): void {
  singleYearSeasons = isOn;
}

/** The calendar year in which a season begins, by the career's number for it. */
export const firstYearOfSeason = (season: number): number => (singleYearSeasons ? season + 1 : season);

/** The season by the career's number for it: the year it starts in, or the one before a season of a single year. */
export const seasonLabel = (startYear: number): string => seasonLabelIn(startYear, singleYearSeasons);

/** The same for a league that is not on show. */
export function seasonLabelIn(startYear: number, isSingleYear: boolean): string {
  if (isSingleYear) return String(startYear + 1);
  return `${startYear}-${String((startYear + 1) % 100).padStart(2, "0")}`;
}

/** A season that is over keeps its name; the career counts one of a single year by that year where its own cross two. */
export const pastSeasonLabel = (season: number, isSingleYear: boolean): string =>
  seasonLabelIn(isSingleYear && !singleYearSeasons ? season - 1 : season, isSingleYear);

/** No answer to "at home?" stands for neutral ground. */
export function venueLetter(home?: boolean | null): string {
  return venueLetters[currentLanguage()][home ? 0 : home === false ? 1 : 2];
}

/** Results are kept as their Turkish letters. */
export function resultLetter(turkishLetter: string): string {
  return resultLetters[currentLanguage()][resultLetters.tr.indexOf(turkishLetter)] ?? turkishLetter;
}

/** "A, B and C" */
export function joinList(texts: readonly string[]): string {
  // the platform's Korean "and" belongs to official notices
  if (currentLanguage() === "ko") return texts.join(", ");
  return new Intl.ListFormat(languageTag(), { style: "long", type: "conjunction" }).format(texts);
}

const quotationMarks: Readonly<Record<UiLanguage, string>> = {
  tr: "“#”",
  en: "“#”",
  pt: "“#”",
  es: "«#»",
  fr: "«\u00a0#\u00a0»",
  de: "„#“",
  it: "«#»",
  pl: "„#”",
  ja: "「#」",
  ko: "“#”",
};

const noStopInQuotes: readonly UiLanguage[] = ["es", "it", "pl", "ja"];

/** Somebody's words in quotation marks. Some languages leave out the full stop before the closing one. */
export function quoted(words: string): string {
  const language = currentLanguage();
  const said = noStopInQuotes.includes(language) ? words.replace(/(?<!\.)[.。]$/, "") : words;
  return quotationMarks[language].replace("#", () => said);
}

export function upperCase(text: string): string {
  return text.toLocaleUpperCase(languageTag());
}

export function lowerCase(text: string): string {
  return text.toLocaleLowerCase(languageTag());
}

/** A sentence that may begin with a value. */
export function capitalised(sentence: string): string {
  const text = resolveDualText(sentence);
  return upperCase(text.charAt(0)) + text.slice(1);
}

/** Among the German labels, those that start with anything but a noun. */
const germanLowerStart = /^(?:Der|Die|Das|Eine?|Ausgewogenes|Sofort)\b/;

/** A label as it reads in the middle of a sentence. German nouns keep their capital, Asian languages "CB" and the like. */
export function midSentence(label: string): string {
  const language = currentLanguage();
  if (language === "de") return label.replace(germanLowerStart, (word) => word.toLowerCase());
  return language === "ja" || language === "ko" ? label : lowerCase(label);
}
