import { languageTag, type UiLanguage, withLanguage } from "./language.ts";
import { type DualTextMarker, dualText, resolveDualText } from "./markers.ts";
import { formatNumberIn, ordinalIn } from "./numbers.ts";

export function dualNumber(value: number, fractionDigits = 0): DualTextMarker {
  return dualPerLanguage((language) => formatNumberIn(language, value, fractionDigits));
}

export function dualOrdinal(number: number): DualTextMarker {
  return dualPerLanguage((language) => ordinalIn(language, number));
}

/** A count for the English half of a text. */
export function englishCount(count: number, noun: string, plural = `${noun}s`): string {
  return `${formatNumberIn("en", count, 0)} ${count === 1 ? noun : plural}`;
}

export function dualUpperCase(text: string): DualTextMarker {
  return mapDualText(text, (plain, language) => plain.toLocaleUpperCase(languageTag(language)));
}

export function dualLowerCase(text: string): DualTextMarker {
  return mapDualText(text, (plain, language) => plain.toLocaleLowerCase(languageTag(language)));
}

/** Changes a marked text in each of its languages. */
export function mapDualText(
  text: string,
  change: (plain: string, language: UiLanguage) => string,
): DualTextMarker {
  return dualPerLanguage((language) => change(resolveDualText(text, language), language));
}

/** Makes a text that can be stored out of a function written with `translate`. */
export function dualFromFunction(write: () => string): DualTextMarker {
  return dualPerLanguage((language) => withLanguage(language, write));
}

function dualPerLanguage(textIn: (language: UiLanguage) => string): DualTextMarker {
  return dualText(textIn("tr"), textIn("en"), textIn);
}
