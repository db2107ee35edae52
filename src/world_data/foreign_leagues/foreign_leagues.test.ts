/*
 * Runs whole seasons of the foreign leagues in a small served world, and checks tables, form and
 * cup dates on hand-made data. The long tests follow the cycle that the code expects: build,
 * advance, close, start the next season. Each of them builds its own world, since these steps
 * change it in place.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { topTierClubs } from "../../model/club_registry.ts";
import type { Abroad, AbroadGame, AbroadLeague } from "../records.ts";
import { serveSmallWorld } from "../testing/small_world.ts";
import { loadWorldIndex } from "../world_store.ts";
import { homeSeasonDayAt } from "./calendar.ts";
import { setCountryDetail } from "./countries.ts";
import { abroadCupRoundFraction } from "./country_cup.ts";
import { foreignLeagueTable, foreignTableFormAndMoves, isLeagueComplete } from "./league_table.ts";
import { projectForeignLeagues } from "./projection.ts";
import { advanceAbroad, buildAbroad, closeAbroadSeason, startAbroadSeason } from "./seasons.ts";

beforeAll(async () => {
  // The world has to be served before the index is loaded, because loading reads from it.
  serveSmallWorld();
  await loadWorldIndex();
});
afterAll(() => vi.unstubAllGlobals());

const home = { id: "tur", ranked: topTierClubs.map(({ id }) => id) };
/**
 * Equal arguments must give equal worlds; the test that compares weekly steps with a single one
 * rests on that. England and Bosnia are followed match by match.
 */
const newSeason = (): Abroad => buildAbroad(2026, 99, home, ["eng", "bih"])!;
const countryOf = (abroad: Abroad, id: string) => abroad.countries.find((country) => country.id === id)!;

/** By league, so that a fault names the place. */
const sizesOf = ({ countries }: Abroad): Record<string, number> =>
  Object.fromEntries(countries.flatMap(({ leagues }) => leagues.map(({ id, clubs }) => [id, clubs.length])));
/**
 * Sorted over all leagues, so promotion and relegation make no difference, but a lost or doubled
 * club does.
 */
const clubsOf = ({ countries }: Abroad): string[] =>
  countries.flatMap(({ leagues }) => leagues.flatMap(({ clubs }) => clubs)).sort();

test("for ten years every league keeps its size, and no club vanishes or stands twice", () => {
  const abroad = newSeason();
  const sizes = sizesOf(abroad);
  const clubs = clubsOf(abroad);
  const champions = new Set<string>();
  for (let season = 2026; season < 2036; season++) {
    for (const share of [0.1, 0.5, 0.9]) advanceAbroad(abroad, share);
    closeAbroadSeason(abroad);
    for (const { id, last, year, cup } of abroad.countries) {
      const top = countryOf(abroad, id).leagues[0]!;
      // Without a year of its own a country has just ended its season, so the cup winner must also
      // stand in its record of last season. With one, it is already in the next: when 2026 closes,
      // its year is 2027.
      if (year === undefined) {
        expect([id, last!.table.length, cup.final?.winner]).toEqual([id, top.clubs.length, last!.cup]);
      } else {
        // a season within one calendar year: that of last year is over, this year's is on its way
        expect([id, year, last!.table.length]).toEqual([id, season + 1, top.clubs.length]);
      }
      champions.add(`${id}:${last!.table[0]}`);
    }
    startAbroadSeason(abroad, season + 1, season, home);
    expect(sizesOf(abroad)).toEqual(sizes);
    expect(clubsOf(abroad)).toEqual(clubs);
  }
  // Each champion counts once per country, so this fails if the same one or two clubs win
  // everywhere for ten years.
  expect(champions.size).toBeGreaterThan(2 * abroad.countries.length);
  expect(abroad.conti!.map(({ id, hist = [] }) => [id, hist.length])).toEqual([
    ["sam", 10],
    ["asi", 10],
  ]);
});

test("who moves to a country at the season's end is told the leagues that he will find", () => {
  const abroad = newSeason();
  closeAbroadSeason(abroad);
  // The forecast has to be taken between closing and starting: the results are final by then, but
  // the clubs have not yet moved.
  const closed = projectForeignLeagues({ abroad }, "aut", "aut.2-c")!;
  startAbroadSeason(abroad, 2027, 1, home);
  const [top, second] = countryOf(abroad, "aut").leagues;
  // Both sides are sorted because only membership matters, not the order within a league.
  expect([closed.league.sort(), closed.lower.sort()]).toEqual([top!.clubs.sort(), second!.clubs.sort()]);
});

test("it makes no difference in how many steps a season is played", () => {
  const [weekly, once] = [newSeason(), newSeason()];
  // One world goes through the season in steps of seven days, while the other is closed straight
  // away, so closing has to play everything that is still open.
  for (let day = homeSeasonDayAt(weekly, 0); day <= homeSeasonDayAt(weekly, 1); day += 7) {
    advanceAbroad(weekly, 0.5, undefined, undefined, day);
  }
  for (const abroad of [weekly, once]) closeAbroadSeason(abroad);
  // The whole state is compared, so a random draw that depended on the number of steps would show
  // up.
  expect(weekly).toEqual(once);
});

test("a league that parts in two plays on within its halves, and halved points are taken off once", () => {
  const abroad = newSeason();
  closeAbroadSeason(abroad);
  const league = countryOf(abroad, "aut").leagues[0]!;
  const { top, cut } = league.split!;
  const table = foreignLeagueTable(league);
  // The upper half must fill the first six places, even if a club of the lower half has more
  // points.
  expect(
    table
      .slice(0, 6)
      .map(({ club }) => club)
      .sort(),
  ).toEqual([...top].sort());
  // Twelve clubs meeting twice make 22 games, and six meeting twice make 10 more: 32 in all.
  expect(league.rows.map(([played]) => played)).toEqual(Array(12).fill(32));
  // Wins and draws cover the whole season, so the points differ from 3 * w + d by exactly the one
  // cut; taking it off again would break the equation.
  for (const { club, w, d, pts } of table) expect(pts).toBe(3 * w + d - cut![club]!);
});

test("where every game is known, clubs level on points are parted by their own matches", () => {
  // h and a are positions in the clubs list, and s is the score with the home side first.
  const games: AbroadGame[] = [
    { r: 1, h: 0, a: 1, s: [1, 0] },
    { r: 2, h: 1, a: 2, s: [9, 0] },
    { r: 3, h: 2, a: 0, s: [1, 0] },
    { r: 4, h: 1, a: 0, s: [0, 0] },
    { r: 5, h: 2, a: 1, s: [1, 1] },
    { r: 6, h: 0, a: 2, s: [0, 0] },
  ];
  const league: AbroadLeague = {
    id: "x1",
    tier: 1,
    clubs: ["a", "b", "c"],
    played: 6,
    rows: [
      [4, 1, 2, 1, 1, 1],
      [4, 1, 2, 1, 10, 2],
      [4, 1, 2, 1, 2, 10],
    ],
    games,
  };
  expect(isLeagueComplete(league)).toBe(true);
  // All three have 5 points from one win and two draws. The games among them are the whole season
  // here, with goal differences of 8 for b, 0 for a and -8 for c.
  expect(foreignLeagueTable(league).map(({ club }) => club)).toEqual(["b", "a", "c"]);
  // a country that became playable in the middle of the season
  expect(isLeagueComplete({ ...league, games: games.slice(3) })).toBe(false);
});

test("form and moves tell of the last round", () => {
  const league: AbroadLeague = {
    id: "x1",
    tier: 1,
    clubs: ["a", "b"],
    played: 3,
    rows: [
      [3, 2, 0, 1, 3, 2],
      [3, 1, 0, 2, 2, 3],
    ],
    games: [
      { r: 1, h: 0, a: 1, s: [0, 2] },
      { r: 2, h: 1, a: 0, s: [0, 1] },
      { r: 3, h: 0, a: 1, s: [2, 0] },
    ],
  };
  // G is a win and M a defeat, the oldest first. After two rounds both have 3 points and b leads
  // by 2-1 goals against 1-2; the third puts a on top, so a moves up one and b down one.
  expect(foreignTableFormAndMoves(league)).toEqual(
    new Map([
      ["a", { form: ["M", "G", "G"], move: 1 }],
      ["b", { form: ["G", "M", "M"], move: -1 }],
    ]),
  );
});

test("a country that is no longer followed loses its games at once", () => {
  const abroad = newSeason();
  advanceAbroad(abroad, 0.3);
  const { leagues } = countryOf(abroad, "eng");
  expect(leagues.every(isLeagueComplete)).toBe(true);
  expect(setCountryDetail(abroad.countries, ["bih", "aut"])).toBe(true);
  // These are the same league objects as before the change, so the games are gone without any
  // further step.
  expect(leagues.map(({ games }) => games)).toEqual(leagues.map(() => undefined));
  advanceAbroad(abroad, 0.6);
  // Austria was followed only from 0.3 of the season on, so its earlier rounds are missing.
  expect(isLeagueComplete(countryOf(abroad, "aut").leagues[0]!)).toBe(false);
  // The same list a second time changes nothing.
  expect(setCountryDetail(abroad.countries, ["bih", "aut"])).toBe(false);
});

test("a cup begins early in the season, and its final waits for the league's end", () => {
  // Rounded to whole percent, so that floating-point remainders do not matter.
  const when = [1, 8, 9].map((round) => Math.round(100 * abroadCupRoundFraction(round, 9)));
  expect(when).toEqual([15, 85, 100]);
});
