import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import type { Kit } from "../../model/kits.ts";
import type { PressQuestion } from "./records.ts";

/** Turkish ones, those who ask in every other language, and the paper or station that they work for. */
const reporters: readonly (readonly [turkish: string, foreign: string, outlet: number])[] = [
  ["Nihal Tekeoğlu", "Odile Farnoux", 0],
  ["Rüstem Karasoy", "Piet Hoogmoed", 1],
  ["Feriha Uluçam", "Carys Penhallow", 2],
  ["Tahir Göksoylu", "Beppe Tornaghi", 3],
  ["Meliha Kuzucan", "Ilse Brandhuber", 4],
  ["Yalın Sarpkaya", "Nuno Falcoeira", 0],
  ["Asude Binboğa", "Haruka Minasawa", 1],
  ["Cevdet Ormanlı", "Kazimir Dolny", 2],
  ["İclal Dereyurt", "Marisol Quintanar", 3],
  ["Okan Yelkencioğlu", "Amara Okelue", 5],
];

/** Papers and stations. */
const outlets: readonly (readonly [turkish: string, english: string])[] = [
  ["Marvane Postası", "Marvane Post"],
  ["Spor Radyosu", "Sport Radio"],
  ["Akşam Bülteni", "Evening Bulletin"],
  ["Tribün Dergisi", "Terrace Magazine"],
  ["Saha Kenarı TV", "Touchline TV"],
  ["Gol Ajansı", "Goal Agency"],
];

const inOwnTongue = ([turkish, foreign]: readonly [string, string, ...unknown[]]): string =>
  currentLanguage() === "tr" ? turkish : foreign;

export const reporterCount = reporters.length;

export const reporterName = ({ reporter }: PressQuestion): string => inOwnTongue(reporters[reporter]!);
/** His place in the list of papers and stations. */
export const outletOf = ({ reporter }: PressQuestion): number => reporters[reporter]![2];
export const outletName = (question: PressQuestion): string => translate(...outlets[outletOf(question)]!);

export interface Microphone {
  letters: string;
  /** of the box below it, then of the letters */
  colours: Kit;
}

/** In the order of the outlets. */
export const pressMicrophones = (): Microphone[] =>
  microphones.map(([letters, ...colours]) => ({ letters: inOwnTongue(letters), colours }));

const microphones: readonly (readonly [letters: readonly [string, string], ...Kit])[] = [
  [["MP", "MP"], "#c8102e", "#f4f1e6"],
  [["SR", "SR"], "#1d4f91", "#ffffff"],
  [["AB", "EB"], "#f2a900", "#1a1a1a"],
  [["TD", "TM"], "#2e7d32", "#ffffff"],
  [["SK", "TV"], "#5b2c83", "#ffffff"],
  [["GA", "GA"], "#111111", "#ffcc00"],
];
