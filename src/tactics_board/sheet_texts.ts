/*
 * Words the short squad notes in Turkish and English; translateWith gets the count as n, and a
 * pattern such as {n:sub|subs} offers it a singular and a plural.
 */
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";

export const subsLeftText = (n: number): string =>
  translateWith("{n} değişiklik hakkı", "{n} {n:sub|subs} left", { n });

export const countText = (n: number): string => translateWith("{n} oyuncu", "{n} {n:player|players}", { n });

export const gamesText = (n: number): string => translateWith("{n} maç", "{n} g", { n });

export const injuredText = (n: number): string =>
  translateWith("sakat, {n} maç", "injured, {n} {n:game|games}", { n });

export const bannedText = (n: number): string =>
  translateWith("cezalı, {n} maç", "banned, {n} {n:game|games}", { n });

export const onLeaveText = (): string => translate("izinli", "on leave");
