/*
 * Turns day numbers into text for the reader. A date style chosen by the player is asked for
 * first. Without one, Turkish and English are put together from the word lists here, and the other
 * languages go through cached Intl formatters. Both ways read the date in UTC, as day numbers are
 * UTC midnights. Month names that stand alone have their own function, because a formatter may
 * inflect a month beside a day.
 */
import { formatDatePreference } from "../../i18n/dates.ts";
import { currentLanguage, languageTag, type UiLanguage } from "../../i18n/language.ts";
import { type Day, dateOfDay, dayNumber, monthOfDay, weekdayOfDay } from "./days.ts";

/*
 * Turkish and English are written out, the other languages as the platform does it. A text that is stored is made with
 * `dualFromFunction`, which runs these in each language.
 */

interface CalendarWords {
  /** from January */
  months: readonly string[];
  shortMonths: readonly string[];
  /** from Sunday */
  weekdays: readonly string[];
  /**
   * Begins with Sunday like the full names, because weekdayOfDay gives the index.
   */
  shortWeekdays: readonly string[];
}

const turkish: CalendarWords = {
  months: [
    ...["Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran"],
    ...["Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım", "Aralık"],
  ],
  shortMonths: ["Oca", "Şub", "Mar", "Nis", "May", "Haz", "Tem", "Ağu", "Eyl", "Eki", "Kas", "Ara"],
  weekdays: ["Pazar", "Pazartesi", "Salı", "Çarşamba", "Perşembe", "Cuma", "Cumartesi"],
  shortWeekdays: ["Paz", "Pzt", "Sal", "Çar", "Per", "Cum", "Cmt"],
};

const english: CalendarWords = {
  months: [
    ...["January", "February", "March", "April", "May", "June"],
    ...["July", "August", "September", "October", "November", "December"],
  ],
  shortMonths: ["Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"],
  weekdays: ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"],
  shortWeekdays: ["Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"],
};

/**
 * Undefined tells the callers to use the platform's formatter.
 */
const wordsOf = (language: UiLanguage): CalendarWords | undefined =>
  language === "tr" ? turkish : language === "en" ? english : undefined;

/** Making one costs far more than using it. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/**
 * Goes through the French correction, which turns "1 janv." into "1er janv." The word boundary
 * before the 1 leaves "21 janv." alone.
 */
const formatted = (language: UiLanguage, parts: Intl.DateTimeFormatOptions, date: Date): string =>
  firstOfMonth(language, formatterOf(language, parts).format(date));

/** French counts the other days. */
const firstOfMonth = (language: UiLanguage, date: string): string =>
  language === "fr" ? date.replace(/\b1(?= \p{L}|–)/gu, "1er") : date;

function formatterOf(language: UiLanguage, parts: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  // The wanted parts belong to the key, so a short and a long month in one language get separate
  // formatters.
  const key = `${language} ${JSON.stringify(parts)}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    // In a time zone west of Greenwich a UTC midnight would otherwise be written as the day
    // before.
    formatter = new Intl.DateTimeFormat(languageTag(language), { ...parts, timeZone: "UTC" });
    formatters.set(key, formatter);
  }
  return formatter;
}

/** "Wed 8 Jul 2026" with everything, in the player's date style if he has one. */
export function formatDay(
  day: Day,
  language: UiLanguage = currentLanguage(),
  withWeekday = false,
  withYear = true,
): string {
  const date = dateOfDay(day);
  const numeric = formatDatePreference(date, withYear);
  const words = wordsOf(language);
  // The platform writes the whole date here, weekday included, since order and punctuation differ
  // between languages.
  if (numeric === undefined && !words) {
    const parts: Intl.DateTimeFormatOptions = {
      day: "numeric",
      month: "short",
      ...(withYear && { year: "numeric" }),
      ...(withWeekday && { weekday: "short" }),
    };
    return formatted(language, parts, date);
  }
  // The chosen styles hold no weekday, so it is put in front of them as well as of the written-out
  // form.
  const weekday = withWeekday ? `${shortWeekday(day, language)} ` : "";
  if (numeric !== undefined) return weekday + numeric;
  const year = withYear ? ` ${date.getUTCFullYear()}` : "";
  // words is set here: without words and without a style the function has returned above.
  return `${weekday}${date.getUTCDate()} ${words!.shortMonths[date.getUTCMonth()]}${year}`;
}

/** In a letter: "8 July", "Wednesday 8 July", in the player's date style if he has one. */
export function formatDayInWords(
  day: Day,
  withWeekday = false,
  language: UiLanguage = currentLanguage(),
): string {
  const date = dateOfDay(day);
  // The style is numeric, so there is nothing to put in words; formatDay writes it, without the
  // year.
  if (formatDatePreference(date) !== undefined) return formatDay(day, language, withWeekday, false);
  const words = wordsOf(language);
  if (!words) {
    const parts: Intl.DateTimeFormatOptions = {
      day: "numeric",
      month: "long",
      ...(withWeekday && { weekday: language === "ja" ? "short" : "long" }),
    };
    return formatted(language, parts, date);
  }
  const dayOfMonth = `${date.getUTCDate()} ${words.months[date.getUTCMonth()]}`;
  if (!withWeekday) return dayOfMonth;
  const weekday = words.weekdays[weekdayOfDay(day)]!;
  // Turkish puts the weekday last: "8 Temmuz Çarşamba" against "Wednesday 8 July".
  return language === "tr" ? `${dayOfMonth} ${weekday}` : `${weekday} ${dayOfMonth}`;
}

/** "8–14 Jul", "28 Jul – 3 Aug" */
export function formatDayRange(from: Day, to: Day, language: UiLanguage = currentLanguage()): string {
  // Just asks whether a style is set; formatDay applies it to both ends below.
  const hasOwnStyle = formatDatePreference(dateOfDay(from)) !== undefined;
  if (!hasOwnStyle && !wordsOf(language)) {
    const parts = { day: "numeric", month: "short" } as const;
    if (language === "ja")
      return [from, to].map((day) => formatted(language, parts, dateOfDay(day))).join("～");
    // formatRange names a shared month once and picks the language's own order.
    const range = formatterOf(language, parts).formatRange(dateOfDay(from), dateOfDay(to));
    // Drops a leading zero, so "08" becomes "8"; the zero of "10" has no word boundary before it
    // and stays.
    return firstOfMonth(language, range.replace(/\b0/g, ""));
  }
  const end = formatDay(to, language, false, false);
  // Within one month the first end is a bare number, as in "8–14 Jul". A numeric style needs both
  // ends in full.
  return !hasOwnStyle && monthOfDay(from) === monthOfDay(to)
    ? `${dateOfDay(from).getUTCDate()}–${end}`
    : `${formatDay(from, language, false, false)} – ${end}`;
}

/** A text that begins with "2026-07-08" as "8 July 2026"; any other as it is. */
export function formatIsoDate(text: string, language: UiLanguage = currentLanguage()): string {
  // Anchored at the start alone, so a time may follow. Without a match the list is empty and year
  // is undefined.
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? [];
  if (!year) return text;
  const date = dateOfDay(dayNumber(Number(year), Number(month), Number(day)));
  const words = wordsOf(language);
  return (
    formatDatePreference(date) ??
    (words
      ? `${date.getUTCDate()} ${words.months[date.getUTCMonth()]} ${year}`
      : formatted(language, { day: "numeric", month: "long", year: "numeric" }, date))
  );
}

function shortWeekday(day: Day, language: UiLanguage): string {
  return (
    wordsOf(language)?.shortWeekdays[weekdayOfDay(day)] ??
    formatterOf(language, { weekday: "short" }).format(dateOfDay(day))
  );
}

/**
 * 5 January 2026; the six days after it give the rest of the week.
 */
const anyMonday = dayNumber(2026, 1, 5);

/** From Monday. */
export function weekdayShortNames(language: UiLanguage = currentLanguage()): string[] {
  // Counts on from a Monday, so the order is Monday to Sunday although the word lists begin with
  // Sunday.
  return Array.from({ length: 7 }, (_, i) => shortWeekday(anyMonday + i, language));
}

/** "May 2027" */
export function monthAndYear(day: Day, language: UiLanguage = currentLanguage()): string {
  const date = dateOfDay(day);
  // The player's date style has no say here, as there is no day to write.
  return wordsOf(language)
    ? `${monthName(date.getUTCMonth(), language)} ${date.getUTCFullYear()}`
    : formatterOf(language, { month: "long", year: "numeric" }).format(date);
}

/** 0 for January. By itself: Polish has another form beside a day. */
export function monthName(month: number, language: UiLanguage = currentLanguage()): string {
  // The formatter is asked for the month alone, which gives Polish "styczeń". Year and day merely
  // make a date that lies well inside the month.
  return (
    wordsOf(language)?.months[month] ??
    formatterOf(language, { month: "long" }).format(dateOfDay(dayNumber(2026, month + 1, 15)))
  );
}
