/*
 * Writes small numbers as words in the current language and falls back to figures where a list
 * ends or a language has none. The position in a list is the meaning, so no word may be left out
 * or moved.
 */
import { currentLanguage } from "../../i18n/language.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";

type WordsByLanguage = Readonly<Record<string, readonly string[]>>;

/** From 0. */
const numbers: WordsByLanguage = {
  tr: "hiç,bir,iki,üç,dört,beş,altı,yedi,sekiz,dokuz,on,on bir,on iki,on üç,on dört,on beş".split(","),
  en: "no,one,two,three,four,five,six,seven,eight,nine,ten,eleven,twelve,thirteen,fourteen,fifteen".split(
    ",",
  ),
};
/** From 1. */
const ordinals: WordsByLanguage = {
  tr: "birinci,ikinci,üçüncü,dördüncü,beşinci,altıncı,yedinci,sekizinci,dokuzuncu,onuncu".split(","),
  en: "first,second,third,fourth,fifth,sixth,seventh,eighth,ninth,tenth".split(","),
};

/** As a book writes them; large ones, and in other languages all, in figures. */
export const numberWord = (number: number): string => numbers[currentLanguage()]?.[number] ?? String(number);

/**
 * The list starts at first, hence the shift by one: 2 reads index 1. From 11 on the index runs
 * past the end and the ordinal is written in figures.
 */
export const ordinalWord = (number: number): string =>
  ordinals[currentLanguage()]?.[number - 1] ?? formatOrdinal(number);
