/*
 * Words a person's age and origin; the age is season minus year of birth, so 2026 and 1974 give
 * 52, whatever the birthday.
 */
import type { Career } from "../../career/career.ts";
import { countryName } from "../../i18n/countries.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";

export const ageText = (n: number): string => translateWith("{n} yaş", "age {n}", { n });

/** "Wales · age 52", of those who work for a club. */
export const originMarkup = (
  { season }: Pick<Career, "season">,
  { nat, born }: { nat: string; born: number },
): string => `${escapeHtml(countryName(nat))} · ${ageText(season - born)}`;
