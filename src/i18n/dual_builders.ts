import { languageTag, type UiLanguage, withLanguage } from "./language.ts";
import { type DualTextMarker, dualPerLanguage, resolveDualText } from "./markers.ts";
import { formatNumberIn, ordinalIn } from "./numbers.ts";
import { type TextValues, translateWith } from "./translate_with.ts";

/** `translateWith` for a sentence that is stored. */
export function dualWith(turkish: string, english: string, values: TextValues): DualTextMarker {
  return dualFromFunction(() => translateWith(turkish, english, values));
}

/** Makes a text that can be stored out of a function written with `translate`. */
export function dualFromFunction(write: () => string): DualTextMarker {
  return dualPerLanguage((language) => withLanguage(language, write));
}

export function dualNumber(value: number, fractionDigits = 0): DualTextMarker {
  return dualPerLanguage((language) => formatNumberIn(language, value, fractionDigits));
}

export function dualOrdinal(number: number): DualTextMarker {
  return dualPerLanguage((language) => ordinalIn(language, number));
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
