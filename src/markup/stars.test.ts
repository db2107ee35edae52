/*
 * Checks the spoken labels, the text stars and the drawn stars. The drawn ones are compared
 * through a helper that reads the SVG paths back into five short strings, one for each place in
 * the row.
 */
import { expect, test } from "vitest";
import { loadDictionary } from "../i18n/dictionary/index.ts";
import { withLanguage } from "../i18n/language.ts";
import { estimatedStarsSvg, starsLabel, starsMarkup, starsSvg } from "./stars.ts";

/** The classes of the star shapes in each of the five places. */
function cells(svg: string): string[] {
  const found = ["", "", "", "", ""];
  for (const [, type, path] of svg.matchAll(/class="(.)" d="([^"]+)"/g)) {
    for (const star of path!.match(/M[^M]+/g)!) {
      // A whole star has ten corners joined by "L", a half only six.
      const isWhole = star.split("L").length === 10;
      // Places are 13 units apart and a star's path starts at its x of 6: in the third place 32 /
      // 13 rounds down to 2.
      found[Math.floor(Number.parseFloat(star.slice(1)) / 13)] += isWhole ? type!.toUpperCase() : type!;
    }
  }
  return found;
}

test("a star value is said as each language counts", async () => {
  for (const language of ["pt", "es", "ko"] as const) await loadDictionary(language, "menu");
  const said = (language: Parameters<typeof withLanguage>[0]) =>
    withLanguage(language, () => [1, 1.5, 3].map(starsLabel).join(" | "));
  expect(said("tr")).toBe("1 yıldız | 1,5 yıldız | 3 yıldız");
  expect(said("en")).toBe("1 star | 1.5 stars | 3 stars");
  expect(said("pt")).toBe("1 estrela | 1,5 estrela | 3 estrelas");
  expect(said("es")).toBe("1 estrella | 1,5 estrellas | 3 estrellas");
  expect(said("ko")).toBe("별 1개 | 별 1.5개 | 별 3개");
});

test("text stars", () => {
  // Drops the outer span, whose label is tested above.
  const row = (stars: number) => starsMarkup(stars).replace(/^<span[^>]+>|<\/span>$/g, "");
  expect(row(3.5)).toBe('★★★<b class="h">★</b><i>★</i>');
  expect(row(5)).toBe("★★★★★<i></i>");
  expect(row(0.5)).toBe('<b class="h">★</b><i>★★★★</i>');
});

test("drawn stars: capitals are whole, small letters half", () => {
  expect(cells(starsSvg(2.5))).toEqual(["EF", "EF", "Ef", "E", "E"]);
  expect(cells(estimatedStarsSvg(2, 3.5))).toEqual(["EF", "EF", "EM", "Em", "E"]);
  // In the third place the possible star is whole and the sure one half, so both are drawn, the
  // sure one later and thus on top.
  expect(cells(estimatedStarsSvg(2.5, 4))).toEqual(["EF", "EF", "EMf", "EM", "E"]);
  expect(cells(estimatedStarsSvg(3, 3))).toEqual(cells(starsSvg(3)));
});
