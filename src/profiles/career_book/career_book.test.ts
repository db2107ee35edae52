/*
 * Builds made-up careers from short season histories, has the whole book written from them and
 * checks the chapters and their sentences. The helpers stack up: a season with defaults goes into
 * a career, the career into a book, and one helper picks out the paragraph of seasons from the
 * first spell. The patterns accept several wordings where a hashed key chooses between them, so
 * they check which occasion was told and not which variant came out.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import type { CoachCard, SeasonHistoryEntry } from "../../club/manager/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { getClubName } from "../../model/club_registry.ts";
import { writeCareerBook } from "./career_book.ts";

const [own, old, foe] = ["besiktas", "eyupspor", "galatasaray"] as const;
/**
 * The defaults make a plain finished season of 34 league matches (13 + 9 + 12) in 9th place. With
 * neither a verdict nor a title it yields no clause of its own, so a test sees only what it adds
 * through the last argument.
 */
const seasonOf = (season: number, club: string, more: Partial<SeasonHistoryEntry>): SeasonHistoryEntry => ({
  ...{ season, club, from: 1, to: 34, pos: 9, pts: 48, w: 13, d: 9, l: 12, target: 9 },
  ...more,
});
/**
 * The licence held now and the first one differ on purpose: the book must speak of the first,
 * which is why the tests expect the B licence.
 */
const coach = { born: "1985-02-03", licence: "pro", first: "b", fav: own } as CoachCard;
const careerOf = (history: SeasonHistoryEntry[], more: Partial<Career> = {}): Career =>
  ({
    manager: "Selim Arın",
    season: 2030,
    club: own,
    rep: 54,
    past: "amateur",
    coach,
    history,
    ...more,
  }) as Career;
const bookOf = (career: Career, language: "tr" | "en" = "en") =>
  withLanguage(language, () => writeCareerBook(career));
/**
 * Index 1 of the book is the first spell, as the beginning comes before it. Its second paragraph
 * holds the seasons only if at least one had something to tell, because empty paragraphs are
 * dropped and later ones move up.
 */
const seasonsOf = (history: SeasonHistoryEntry[], language?: "tr" | "en") =>
  bookOf(careerOf(history), language)[1]!.paras[1];

test("who comes back to a club does not dream of it anew", () => {
  const clubs = [own, old, own];
  const book = bookOf(careerOf(clubs.map((club, i) => seasonOf(2026 + i, club, {}))));
  // The arrival is the first sentence of a spell's chapter, so cutting at the first full stop is
  // enough. Entries 1 to 3 are the three spells, between the beginning and the milestones.
  const arrivals = book.map(({ paras }) => paras[0]!.split(". ")[0]);
  expect(arrivals[1]).toContain("childhood dream");
  expect(arrivals[3]).toMatch(/led back to|called their old manager back/);
});

test("a career is told spell by spell, each with how he came and how he went", () => {
  // Five entries, but four seasons and two spells: 2027 was split between two clubs. The last
  // entry is marked both as quit and as sacked, and the resignation has to win.
  const history = [
    seasonOf(2026, old, { verdict: "met", top: { name: "Onur Peker", goals: 9 } }),
    seasonOf(2027, old, { left: true, to: 20 }),
    seasonOf(2027, own, { from: 21, champion: true, tier: 2, pts: 70 }),
    seasonOf(2028, own, { champion: true, pts: 76, cups: ["super", "kupa"] }),
    seasonOf(2029, own, { quit: true, sacked: true, to: 8, pos: 0 }),
  ];
  const trophies = [{ season: 2028, club: own, cup: "kupa" } as const];
  // The career's club is neither of those in the history, so the last spell counts as over and
  // gets an ending.
  const book = bookOf(careerOf(history, { club: foe, trophies }));
  expect(book.map(({ title, years }) => [title, years])).toEqual([
    ["The beginning", "2026-27"],
    [`The ${getClubName(old)} days`, "2026-27 – 2027-28"],
    [`The ${getClubName(own)} days`, "2027-28 – 2029-30"],
    ["Milestones and records", ""],
  ]);
  const text = book.map(({ paras }) => paras.join("\n"));
  expect(text[0]).toContain("The new manager was 41 and held the B licence.");
  expect(text[1]).toMatch(/^Two seasons\. Played 68, won 26.*\n.*9th.*\n.*Onur Peker/);
  expect(text[2]).toMatch(/^This was the dugout of a childhood dream/);
  expect(text[2]).toMatch(
    /went up as champions of the 2nd tier with 70 points\. .*won the manager's first top-division title/,
  );
  expect(text[2]).toContain("and also lifted the Opening Cup and the Federation Cup.");
  expect(text[2]).toMatch(/resignation\.?$|desk\.$/);
  // Two titles are counted here although one was won in the 2nd tier. The finest season is the one
  // with 76 points, and a reputation of 54 falls into the step that starts at 35.
  expect(text[3]).toMatch(/^Four seasons .*there are two\.\n.*2028-29: 76 .*One cup .*\(reputation 54\)\.$/);

  const turkish = bookOf(careerOf(history), "tr");
  expect(turkish[2]!.paras[1]).toContain(
    "ilk şampiyonluğunu kazandı ve Açılış Kupası'nı ve Federasyon Kupası'nı da kaldırdı.",
  );
  // Catches placeholders that were left unfilled and values that were missing, in both languages
  // at once.
  expect(JSON.stringify([...book, ...turkish])).not.toMatch(/[{}]{1}\w+[:}]|undefined|NaN/);
});

test("what a season was is told by what stands out most in it", () => {
  // Several cases carry two or more marks, to fix which one outranks the others: a title before
  // promotion, and relegation before the verdict.
  const cases: [what: Partial<SeasonHistoryEntry>, told: RegExp][] = [
    [{ champion: true, promoted: true, tier: 3 }, /champions of the 3rd tier/],
    [{ promoted: true, pos: 2 }, /promotion from 2nd place/],
    [{ relegated: true, sacked: true, verdict: "far" }, /relegation|stay up/],
    [{ verdict: "far", pos: 14 }, /14th place with the target out of sight/],
    [{ cups: ["kupa"], left: true }, /won the Federation Cup\.$/],
    [{ euroRun: { cup: "uel", stage: "sf" }, left: true }, /semi-finals of the Europe Cup/],
  ];
  for (const [what, told] of cases) expect(seasonsOf([seasonOf(2026, own, what)])).toMatch(told);
  // Neither this cup nor a run that ended in the round of 16 gets a clause, so just the opening
  // and the closing paragraph remain.
  const silent = seasonOf(2026, own, { cups: ["sam"], euroRun: { cup: "ucl", stage: "r16" }, left: true });
  expect(bookOf(careerOf([silent]))[1]!.paras).toHaveLength(2);
});

test("titles in a row are counted, the first of all and an unbeaten one named", () => {
  const title = { champion: true, pts: 80 } as const;
  // The 2027 title is unbeaten too, but the row of two outranks that. The season of 2028 has
  // nothing to tell, yet it breaks the row, so 2029 counts as a single title again and may be
  // called unbeaten.
  const told = seasonsOf([
    seasonOf(2026, own, title),
    seasonOf(2027, own, { ...title, l: 0 }),
    seasonOf(2028, own, { left: true }),
    seasonOf(2029, own, { ...title, l: 0 }),
  ]);
  expect(told).toMatch(
    /first top-division.*(following season|A year later).*2nd year running.*2029-30.*without losing/,
  );
});

test("a title below the top division is no part of a row of titles", () => {
  const title = { champion: true, pts: 80 } as const;
  const told = seasonsOf([
    seasonOf(2026, own, { ...title, promoted: true, tier: 2 }),
    ...[2027, 2028].map((season) => seasonOf(season, own, title)),
  ]);
  expect(told).toMatch(/champions of the 2nd tier.*first top-division.*2nd year running/);
});

test("before the first season ends there is one page", () => {
  // An empty name falls back to a general word for the manager, and a favourite club that is a
  // rival of the employer brings the sentence about the old enemy.
  const [page, ...others] = bookOf(careerOf([], { manager: "", coach: { ...coach, born: "?", fav: foe } }));
  expect(others).toEqual([]);
  expect(page!.paras).toHaveLength(2);
  expect(page!.paras[0]).toMatch(/^The manager took charge.*held the B licence.*old enemy.*amateur game/);
});
