/*
 * Moves the European coefficients from one season to the next, changing the caller's Rankings in
 * place. The running slot of the five-season windows is filled first, from real results or from a
 * draw; then clubs and countries are ranked, and only then do the windows shift. Both ways write a
 * country's club points before its own value, which depends on them. The means of the start tables
 * never move, so they pull drawn seasons back towards what was usual at the start.
 */
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { associationSlots } from "../../competitions/europe/association_places.ts";
import { clamp } from "../../model/clamp.ts";
import { exp } from "../../model/exact_math.ts";
import type { ByClub, ClubId, CountryId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { Rankings } from "../records.ts";
import { associationTable, clubCoefficientTable, toThousandths } from "./coefficients.ts";
import { associationCoefficients, clubCoefficients } from "./start_tables.ts";

/** What the clubs have won in a European season that was played. */
export interface EuropeanPoints {
  pts: Readonly<ByClub<number>>;
  /** all that took part */
  clubs: readonly ClubId[];
}

/** Known entrants of a country; an empty list: none. */
type Entrants = Readonly<Record<CountryId, readonly ClubId[]>>;

/**
 * Books a finished season and moves all windows on by one. Where nobody has played it, its points are drawn from what
 * clubs and countries usually win.
 */
export function advanceCoefficients(
  rankings: Rankings,
  random: SeededRandom,
  levelOf: (club: ClubId) => number | undefined,
  entrants: Entrants = {},
  played?: EuropeanPoints,
): void {
  if (played) bookSeason(rankings, played);
  else drawSeason(rankings, random, levelOf, entrants);
  // Ranks are taken before the windows move, so that they cover the season just booked and the
  // four before it; after the shift the oldest would be gone.
  rankings.assocPrev = Object.fromEntries(associationTable(rankings).map(({ id, rank }) => [id, rank]));
  rankings.clubsPrev = Object.fromEntries(clubCoefficientTable(rankings).map(({ id, rank }) => [id, rank]));
  for (const window of Object.values(rankings.assoc)) moveOn(window);
  for (const [club, window] of Object.entries(rankings.clubs)) {
    moveOn(window);
    // Clubs without a point in the four seasons kept leave the table, so it does not grow without
    // end. setPoints opens a new window if one comes back.
    if (window.every((points) => points === 0)) delete rankings.clubs[club];
  }
  rankings.season++;
  rankings.windows = 0;
}

function moveOn(window: number[]): void {
  window.shift();
  window.push(0);
}

/** The place of the running season. */
const running = 4;

function setPoints({ clubs }: Rankings, club: ClubId, points: number): void {
  (clubs[club] ??= [0, 0, 0, 0, 0])[running] = toThousandths(points);
}

function bookSeason(rankings: Rankings, { pts, clubs }: EuropeanPoints): void {
  for (const [country, window] of Object.entries(rankings.assoc)) {
    const own = clubs.filter((club) => countryOfForeignClubId(club) === country);
    for (const club of own) setPoints(rankings, club, pts[club] ?? 0);
    // The mean of no clubs would be 0 / 0, so a country without entrants gets a plain 0. Entrants
    // without points pull the mean down.
    window[running] = own.length
      ? toThousandths(mean(own.map((club) => rankings.clubs[club]![running]!)))
      : 0;
  }
}

/**
 * Has to stand above the two maps of usual points, which call it while the module loads. An empty
 * list gives NaN, so callers keep one away.
 */
const mean = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

const usualPoints = <Id extends string>(
  rows: readonly { id: Id; seasons: readonly number[] }[],
): ReadonlyMap<Id, number> => new Map(rows.map(({ id, seasons }) => [id, mean(seasons)]));

const usualOfClub = usualPoints(clubCoefficients);
const usualOfCountry = usualPoints(associationCoefficients);

function drawSeason(
  rankings: Rankings,
  random: SeededRandom,
  levelOf: (club: ClubId) => number | undefined,
  entrants: Entrants,
): void {
  for (const { id: country, rank } of associationTable(rankings)) {
    // An empty list counts as an answer here, because ?? passes over only null and undefined.
    const clubs = entrants[country] ?? drawEntrants(rankings, country, associationSlots(rank).length, random);
    let expected = 0;
    let won = 0;
    for (const club of clubs) {
      const usual = expectedPoints(rankings, club, levelOf(club));
      const points = toThousandths(clamp(usual * exp(0.35 * random.gauss()), 0.5, 45));
      setPoints(rankings, club, points);
      expected += usual;
      won += points;
    }
    const window = rankings.assoc[country]!;
    const recent = mean(window.slice(0, running));
    const base = (recent + (usualOfCountry.get(country) ?? recent)) / 2;
    // Clubs that win 50 points where 40 were expected give a luck of 1.25, which turns a base of
    // 12 into 15. With no entrants there is nothing to compare, so luck is drawn.
    const luck = expected > 0 ? clamp(won / expected, 0.4, 2.5) : exp(0.2 * random.gauss());
    window[running] = toThousandths(base * luck);
  }
}

/**
 * Leaves out the running slot, so points already drawn this season do not sway later estimates.
 * The [0] spares an unknown club the NaN of an empty mean.
 */
const recentForm = ({ clubs }: Rankings, club: ClubId): number => mean(clubs[club]?.slice(0, running) ?? [0]);

/** Those who usually play in Europe, with some luck. */
function drawEntrants(rankings: Rankings, country: CountryId, count: number, random: SeededRandom): ClubId[] {
  return Object.keys(rankings.clubs)
    .filter((club) => countryOfForeignClubId(club) === country)
    .map((club) => ({ club, weight: (recentForm(rankings, club) + 1) * (0.6 + 0.8 * random.next()) }))
    .sort((a, b) => b.weight - a.weight)
    .slice(0, count)
    .map(({ club }) => club);
}

/** From the last four seasons, from what the club has always won, and from its level. */
function expectedPoints(rankings: Rankings, club: ClubId, level: number | undefined): number {
  const recent = recentForm(rankings, club);
  const usual = usualOfClub.get(club);
  const estimates: [points: number, weight: number][] = [];
  if (recent > 0) estimates.push([recent, 0.4]);
  if (usual !== undefined) estimates.push([usual, 0.4]);
  if (level !== undefined) estimates.push([7.46 * exp(0.294 * (level - 13)), 0.3]);
  if (!estimates.length) return 1;
  const weights = estimates.reduce((sum, [, weight]) => sum + weight, 0);
  // Dividing by the weights present lets an estimate be missing: recent 10, usual 20 and level 13,
  // which is 7.46, give (4 + 8 + 2.238) / 1.1 = 12.944.
  return estimates.reduce((sum, [points, weight]) => sum + points * weight, 0) / weights;
}
