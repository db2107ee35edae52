import { currentLanguage } from "../../i18n/language.ts";
import { translate } from "../../i18n/translate.ts";
import type { Kit } from "../../model/kits.ts";
import type { PressQuestion } from "./records.ts";

/** Turkish ones, and those who ask in every other language. */
const reporters: readonly (readonly [turkish: string, foreign: string])[] = [
  ["Nihal Tekeoğlu", "Odile Farnoux"],
  ["Rüstem Karasoy", "Piet Hoogmoed"],
  ["Feriha Uluçam", "Carys Penhallow"],
  ["Tahir Göksoylu", "Beppe Tornaghi"],
  ["Meliha Kuzucan", "Ilse Brandhuber"],
  ["Yalın Sarpkaya", "Nuno Falcoeira"],
  ["Asude Binboğa", "Haruka Minasawa"],
  ["Cevdet Ormanlı", "Kazimir Dolny"],
  ["İclal Dereyurt", "Marisol Quintanar"],
  ["Okan Yelkencioğlu", "Amara Okelue"],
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

const inOwnTongue = ([turkish, foreign]: readonly [string, string]): string =>
  currentLanguage() === "tr" ? turkish : foreign;

export const reporterCount = reporters.length;
export const outletCount = outlets.length;

export const reporterName = ({ reporter }: PressQuestion): string => inOwnTongue(reporters[reporter]!);
export const outletName = ({ outlet }: PressQuestion): string => translate(...outlets[outlet]!);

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
