/*
 * Checks how the interface language is detected, stored, changed and lent out for one call. Each
 * test describes a device to openPage, which fakes the browser globals and then imports the
 * module, so its remembered language starts out unset.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

// The language is settled once in the life of a page, so every test loads the module anew.
async function openPage(device: { languages?: string[]; language?: string; stored?: string }) {
  const stored = new Map(device.stored === undefined ? [] : [["marvane.lang", device.stored]]);
  // Without a document the module would skip detection and answer "tr".
  vi.stubGlobal("document", { documentElement: { lang: "" } });
  vi.stubGlobal("navigator", { languages: device.languages ?? [], language: device.language ?? "" });
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
  });
  return { stored, ...(await import("./language.ts")) };
}

beforeEach(() => {
  vi.resetModules();
});
afterEach(() => {
  vi.unstubAllGlobals();
});

// No preference at all gives Turkish, while preferences without a supported language give English.
// Tags are cut at "-" or "_" and lowercased, so "KO-kr" counts as "ko". An unknown stored code is
// ignored.
test.each([
  [{}, "tr"],
  [{ languages: ["en-US", "fr"] }, "en"],
  [{ languages: ["zh-CN"] }, "en"],
  [{ languages: ["zh-CN", "KO-kr"] }, "ko"],
  [{ language: "PT_br" }, "pt"],
  [{ languages: ["de"], stored: "ja" }, "ja"],
  [{ languages: ["de"], stored: "xx" }, "de"],
] as const)("a device with %o speaks %s", async (device, language) => {
  expect(
    (
      await openPage({ ...device, languages: [...("languages" in device ? device.languages : [])] })
    ).currentLanguage(),
  ).toBe(language);
});

test("a chosen language is kept, told to the page and survives a store that refuses it", async () => {
  const page = await openPage({ languages: ["de"] });
  page.setLanguage("it");
  expect([page.currentLanguage(), page.stored.get("marvane.lang"), document.documentElement.lang]).toEqual([
    "it",
    "it",
    "it-IT",
  ]);
  // With the storage gone, the choice must still hold in memory for this page.
  vi.stubGlobal("localStorage", undefined);
  page.setLanguage("pl");
  expect(page.currentLanguage()).toBe("pl");
});

test("a language lent to a function is given back even when it throws", async () => {
  const page = await openPage({ languages: ["de"] });
  expect(page.withLanguage("ja", page.currentLanguage)).toBe("ja");
  expect(() =>
    page.withLanguage("ko", () => {
      throw new Error();
    }),
  ).toThrow();
  // Still German after the throw, because the old language is put back in a finally block.
  expect(page.currentLanguage()).toBe("de");
});
