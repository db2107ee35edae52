/*
 * Checks how pack versions are written in each language and how often a preview is requested.
 */
import { afterEach, expect, test, vi } from "vitest";
import { withLanguage } from "../i18n/language.ts";
import { fetchPackPreview, formatPackDate, modsState, packPlayerCount } from "./mods_state.ts";

afterEach(() => vi.unstubAllGlobals());

test("versions that are dates read as dates", () => {
  expect(withLanguage("tr", () => formatPackDate("2026-11-03"))).toBe("03.11.2026");
  expect(withLanguage("en", () => formatPackDate("2026-11-03"))).toBe("03/11/2026");
  expect(withLanguage("en", () => formatPackDate("1.4"))).toBe("1.4");
});

test("a preview is fetched until there is one", async () => {
  const players = Array.from({ length: 14 }, (_, i) => ({ name: `A ${i}`, pos: i ? "DF" : "GK", ovr: 9 }));
  // The first two answers yield no preview; the third has a usable squad.
  const answers: unknown[] = [null, 5, { clubs: { besiktas: { players } } }];
  const fetched = vi.fn(async () => new Response(JSON.stringify(answers.shift())));
  vi.stubGlobal("fetch", fetched);
  const entry = { id: "pack", preview: "https://example.org/p.json" };
  // Of two simultaneous calls, the second finds the id among the running requests and returns.
  // Rounds one to three therefore fetch once each, and rounds four and five find the stored
  // preview.
  for (let i = 0; i < 5; i++) await Promise.all([fetchPackPreview(entry), fetchPackPreview(entry)]);
  expect(fetched).toHaveBeenCalledTimes(3);
  expect(packPlayerCount(modsState.packPreviews.get("pack")!)).toBe(14);
});
