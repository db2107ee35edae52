/*
 * Checks commentary templates on their way to finished lines: first the functions that judge,
 * tidy, filter and close a text, then the picker that draws from lists of them. Wording, capitals
 * and punctuation hang on the current language, so expectations that depend on it run inside
 * withLanguage. A picker remembers what it has said, so the order of picks within a test matters
 * and no picker is shared between tests.
 */
import { describe, expect, test } from "vitest";
import type { UiLanguage } from "../i18n/language.ts";
import { withLanguage } from "../i18n/language.ts";
import { CommentaryPicker } from "./picker.ts";
import { joinSentences, localePunctuation, sentenceCase } from "./sentences.ts";
import { parseCommentaryTemplate, templateUsable, tidyCommentaryLine, withoutEcho } from "./templates.ts";
import { xorshiftRandom } from "./xorshift.ts";

const usable = (template: string, values = {}, fragments = {}) =>
  templateUsable(parseCommentaryTemplate(template), values, fragments);

describe("templates", () => {
  test("are used only when everything they name can be had", () => {
    expect(usable("{who} and {oth}", { who: "Can", oth: "" })).toBe(false);
    expect(usable("{who} and {oth}", { who: "Can", oth: 0 })).toBe(true);
    expect(usable("<{who}|he> runs")).toBe(true);
    expect(usable("<{who}|{oth}> runs")).toBe(false);
    // With no fragments given, a required one counts as an empty list and fails; the question mark
    // lets the line stand without it.
    expect(usable("Goal! [crowd]")).toBe(false);
    expect(usable("Goal! [crowd?]")).toBe(true);
    // An unknown ending or a blank inside the brackets doesn't match the token pattern, so all of
    // this stays literal text and needs no values.
    expect(usable("{who:xyz} { who } [a b]")).toBe(true);
    const chain = (length: number) =>
      Object.fromEntries(
        Array.from({ length }, (_, i) => [`f${i + 1}`, [i + 1 === length ? "end" : `[f${i + 2}]`]]),
      );
    // Levels count from 0: [f1] is checked at 0 and [f5] at 4, the deepest allowed. A sixth link
    // would be checked at level 5 and fails.
    expect(usable("[f1]", {}, chain(5))).toBe(true);
    expect(usable("[f1]", {}, chain(6))).toBe(false);
  });

  // A full stop after a figure may belong to an ordinal, so "1. half" keeps its small letter while
  // "ball. He's" gets a capital. In Turkish the capital of i is İ.
  test.each<[UiLanguage, string, string]>([
    ["tr", " , gol ,, ofsayt , iptal ! itiraz var, ", "gol, ofsayt, iptal! İtiraz var"],
    ["de", "City ist 2.. Stark", "City ist 2. Stark"],
    ["en", "Rovers's ball .  he's off, 1. half", "Rovers' ball. He's off, 1. half"],
    ["fr", "But? Score: 20:30", "But\u202f? Score\u00a0: 20:30"],
    ["fr", "Buts 2-1 : fin", "Buts 2-1\u00a0: fin"],
    ["ko", "Can은(는) 골", "Can은 골"],
    ["it", "A Asti Roma e Empoli. Serie A Asti, e Ankara", "Ad Asti Roma ed Empoli. Serie A Asti, e Ankara"],
    ["ja", "リード！: 1-0。 残り5分: City", "リード！1-0。残り5分：City"],
  ])("are tidied in the manner of %s", (language, text, tidy) => {
    withLanguage(language, () => {
      expect(tidyCommentaryLine(text)).toBe(tidy);
      // A tidied line must come through a second pass unchanged, or blanks and particles would
      // pile up.
      expect(localePunctuation(tidy)).toBe(tidy);
    });
  });

  test("do not repeat the sentence before them, unless all would", () => {
    withLanguage("tr", () => {
      const free = "{who:gen} kafası, adamı boş kaldı";
      // The shared word is "kaldı"; "boş" is too short to count, and names inside braces are not
      // looked at.
      expect(withoutEcho([free, "{kaldi} kafayla"], "Korner geldi, biri boş kaldı")).toEqual([
        "{kaldi} kafayla",
      ]);
      // When every template echoes, the whole list comes back, so there is still something to pick
      // from.
      expect(withoutEcho([free], "Korner geldi, biri boş kaldı")).toEqual([free]);
    });
  });

  test("become sentences", () => {
    withLanguage("tr", () => {
      expect(sentenceCase(" ilk gol ")).toBe("İlk gol.");
      expect(joinSentences("gol!", "", "  ", "iki sıfır")).toBe("Gol! İki sıfır.");
    });
  });
});

describe("the picker", () => {
  const picker = (fragments = {}) => new CommentaryPicker(xorshiftRandom(7), fragments);

  test("goes through a whole list before it repeats, and never says the same line twice running", () => {
    withLanguage("en", () => {
      const list = ["one", "two", "three", "four"];
      const p = picker();
      const drawn = Array.from({ length: 40 }, () => p.pick(list));
      expect(new Set(drawn.slice(0, 4)).size).toBe(4);
      // Draws 4 and 5 are neighbours too, so this also covers the border between two rounds.
      for (let i = 1; i < 40; i++) expect(drawn[i]).not.toBe(drawn[i - 1]);
    });
  });

  test("begins each round with lines that the last one didn't begin with", () => {
    const list = ["one", "two", "three", "four", "five", "six"];
    const firstTwo = (round: number) => {
      const p = new CommentaryPicker(xorshiftRandom(7), {}, round);
      return [p.pick(list), p.pick(list)];
    };
    withLanguage("en", () => {
      // Three rounds open with two lines each and together use up all six; round 4 starts over
      // with the pair of round 1, in either order.
      expect(new Set([1, 2, 3].flatMap(firstTwo)).size).toBe(6);
      expect(new Set(firstTwo(4))).toEqual(new Set(firstTwo(1)));
    });
  });

  test("looks for another wording of what was said, and repeats itself only when it must", () => {
    withLanguage("en", () => {
      const p = picker();
      const both = [p.pick(["He <shoots|fires>."]), p.pick(["He <shoots|fires>."])];
      expect(new Set(both).size).toBe(2);
      expect([p.pick(["Corner."]), p.pick(["Corner."])]).toEqual(["Corner.", "Corner."]);
    });
  });

  test("remembers a line from the last time it was said", () => {
    withLanguage("en", () => {
      const p = picker();
      const say = (n: number) => p.pick([`Line ${n}.`]);
      say(0);
      for (let n = 1; n < 300; n++) say(n);
      p.pick(["Line 0."]);
      for (let n = 300; n < 500; n++) say(n);
      expect(p.pick(["Line 0.", "New."])).toBe("New.");
      expect(p.pick(["Line 0.", "New."])).toBe("Line 0.");
    });
  });

  test("leaves out what nobody has translated", () => {
    // An empty string means there is nothing to say, and callers such as predict and chooseTopic
    // test for it.
    withLanguage("de", () => expect(picker().pick(["Nobody has translated this."])).toBe(""));
  });

  test("puts Turkish endings on values and leaves fragments out or in", () => {
    withLanguage("tr", () => {
      const p = picker({ crowd: ["{tm:gen} taraftarı ayakta"] });
      const lines = Array.from({ length: 30 }, () => p.pick(["Korner. [crowd?]"], { tm: "Ulus Gençlik" }));
      // Comparing sets demands that both forms turn up in the 30 draws and no third one does, such
      // as a line with a trailing blank.
      expect(new Set(lines)).toEqual(new Set(["Korner.", "Korner. Ulus Gençlik'in taraftarı ayakta"]));
    });
  });
});
