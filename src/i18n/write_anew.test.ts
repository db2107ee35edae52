/*
 * Writes texts in German, has writeAnew carry them into another language, and compares them with
 * the same texts written there from the start. Other tests cover texts that no dictionary knows
 * and one built to strain the sentence patterns.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { loadDictionary } from "./dictionary/index.ts";
import { dualFromFunction, dualNumber, dualWith } from "./dual_builders.ts";
import { midSentence } from "./labels.ts";
import { type UiLanguage, withLanguage } from "./language.ts";
import { dualText, resolveDualText } from "./markers.ts";
import { translate } from "./translate.ts";
import { writeAnew } from "./write_anew.ts";

const languages: readonly UiLanguage[] = ["de", "fr", "ja"];

// writeAnew looks up without waiting, so the dictionaries must be there before the first test.
beforeAll(() => Promise.all(languages.map((language) => loadDictionary(language, "career"))));
beforeEach(() => {
  vi.stubGlobal("document", {});
});
afterEach(() => {
  vi.unstubAllGlobals();
});

// Each text is a function because it runs once per language. The name's brackets test that a
// captured value is matched literally; "3rd" must give back 3, so that the other language can form
// its own ordinal.
test.each<[string, () => string]>([
  ["a word", () => dualText("Maaşlar", "Wages")],
  ["a name in it", () => dualWith("Tazminat · {name}", "Severance · {name}", { name: "Ada (1/2) Öz" })],
  [
    "an ordinal",
    () => dualWith("Derece ödülü · {position}. sıra", "Prize money · {position:th} place", { position: 3 }),
  ],
  [
    "a cup's name and a number with their own languages",
    () =>
      dualWith("{cup} · bilet · {crowd} seyirci", "{cup} · tickets · {crowd} crowd", {
        cup: dualText("Şampiyonlar Kupası", "Champions Cup"),
        crowd: dualNumber(48754),
      }),
  ],
  [
    "a label within it",
    () =>
      dualWith("Kupa ödülü · {round}", "Cup prize · {round}", {
        round: dualFromFunction(() => midSentence(translate("5. tur", "Round 5"))),
      }),
  ],
  [
    "pieces side by side",
    () => `${dualText("Maaşlar", "Wages")} · Ada · ${dualText("Sponsorluk", "Sponsorship")}`,
  ],
])("%s written in German reads as if written in the language of today", (_, write) => {
  const stored = withLanguage("de", write);
  for (const language of ["fr", "ja", "de"] as const) {
    const today = withLanguage(language, () => writeAnew(stored));
    expect(resolveDualText(today, language)).toBe(resolveDualText(withLanguage(language, write), language));
    // The Turkish and English must survive, as the next change of language looks up by the English
    // again.
    for (const source of ["tr", "en"] as const) {
      expect(resolveDualText(today, source)).toBe(resolveDualText(stored, source));
    }
  }
});

test("what no dictionary knows stays as it is", () => {
  const stored = withLanguage("de", () => dualText("Yok", "No such text anywhere"));
  // With no translation found, the marker itself comes back.
  expect(withLanguage("fr", () => writeAnew(stored))).toBe(stored);
  expect(withLanguage("fr", () => writeAnew("Transfer · Ada"))).toBe("Transfer · Ada");
});

test("a text from a file that nearly fits a sentence, in very many ways, does not keep the game busy", () => {
  // Twenty repeats offer each value many places to end. The whole is 843 characters, below the
  // limit of 2000, so writeAnew does not turn it away by length and the patterns have to cope.
  const own = [" ", ": ", " are champions, ", " in the final against "].map((words) => words.repeat(20));
  const stored = `\u0001Yok\u0002Ada${own.join("Ada")}Ada.!\u0003`;
  const today = withLanguage("fr", () => writeAnew(stored));
  expect(resolveDualText(today, "en")).toBe(resolveDualText(stored, "en"));
});
