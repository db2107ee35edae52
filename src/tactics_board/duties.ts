/*
 * Keeps the labels and prompts for duties that belong to one player, such as captain or penalty
 * taker. The duty keys, the hint and the note are all worded in both languages here, so the screen
 * only supplies the names.
 */
import { midSentence } from "../i18n/labels.ts";
import { makeTranslatedObject } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import type { Duty } from "./options.ts";

export const takerLabels: Readonly<Record<Duty, string>> = makeTranslatedObject(
  { captain: "Kaptan", pen: "Penaltı", fk: "Frikik", ck: "Korner" },
  { captain: "Captain", pen: "Penalties", fk: "Free kicks", ck: "Corners" },
);

/**
 * Read from the labels, so the keys of that object also set the order of the duty buttons.
 */
export const duties = Object.keys(takerLabels) as Duty[];

/** Over the team sheet, while the user picks a player for the duty. */
export function dutyHint(duty: Duty): string {
  const name = midSentence(takerLabels[duty]);
  return translateWith("{name}: ilk 11'den seç", "{name}: pick from the XI", { name });
}

export const absentCaptainNote = (captain: string, standIn: string): string =>
  translateWith(
    "Kaptan {captain} ilk 11'de değil; pazubandını {standIn} takar.",
    "Captain {captain} isn't in the XI; {standIn} wears the armband.",
    { captain, standIn },
  );
