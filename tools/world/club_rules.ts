/*
 * Checks the clubs of one country against its plan and reports each breach through the given
 * Blame, without throwing or changing the clubs. checkCountryClubs is the way in: it goes from
 * single clubs to leagues and then to what holds across the country. The order of the clubs
 * matters, since checkLeague compares neighbours and takes the first as the best. plainWords gives
 * spellings a common form for comparison.
 */
import { withoutAccents } from "../../src/i18n/accents.ts";
import { colourDistance } from "../../src/model/colours.ts";
import { type Club, hasGeo } from "./clubs.ts";
import type { CountryPlan, LeaguePlan } from "./countries.ts";

/** Says of a club or league what is wrong with it. */
export type Blame = (id: string, reason: string) => void;

/** Second teams that are meant to be there, by league. Any other club that reads like one is a slip. */
export const reserveSides: Readonly<Record<string, number>> = { esp2: 1, por2: 2, ned2: 4, bel2: 3, aut2: 2 };

/** Seats by club level. */
const usualCapacity = [
  [6, 1500],
  [8, 3000],
  [10, 9000],
  [12, 25000],
  [14, 45000],
  [16.5, 70000],
] as const;

/** The rules that a country's clubs keep among themselves. */
export function checkCountryClubs(country: CountryPlan, clubs: readonly Club[], blame: Blame): void {
  for (const club of clubs) checkClub(country.id, club, blame);
  for (const league of country.leagues) {
    checkLeague(
      league,
      clubs.filter((club) => club.league === league.id),
      blame,
    );
  }
  const leagueIds = new Set(country.leagues.map((league) => league.id));
  // A club with an unknown league is in none of the lists checked above, so its league is
  // questioned only here.
  for (const { id, league } of clubs) if (!leagueIds.has(league)) blame(id, `there is no league "${league}"`);

  reportRepeats(clubs, "id", blame);
  // Ids and stadiums must differ within the country, short names only within a league.
  reportRepeats(clubs, "stadium", blame);
  checkTiers(country, clubs, blame);
  checkCities(clubs, blame);

  // Sorting works in place, so a copy is sorted to keep the order of the table. Levels of 16,
  // 15.5, 15.5 and 14 make a set of three, fewer than four, and the strongest club is blamed. With
  // fewer than four clubs, those there are must differ.
  const best = [...clubs].sort((a, b) => b.level - a.level).slice(0, 4);
  if (new Set(best.map((club) => club.level)).size < best.length) {
    blame(best[0]!.id, "the country's four best clubs need four different levels");
  }
}

function checkClub(country: string, club: Club, blame: Blame): void {
  const { id, name } = club;
  // The reason is reported only if the condition fails, and the checks go on, so one club can get
  // several complaints in one run.
  const demand = (fine: boolean, reason: string) => fine || blame(id, reason);
  demand(
    /^[a-z]{3}\.[a-z0-9][a-z0-9-]*$/.test(id) && id.length <= 64 && id.startsWith(`${country}.`),
    "the id must be the country, a full stop, and small letters, digits or hyphens",
  );
  // The first character must be a letter or digit; 2 to 39 more make 3 to 40.
  demand(
    /^[\p{Script=Latin}\d][\p{Script=Latin}\d .'-]{2,39}$/u.test(name),
    `the name "${name}" needs 3 to 40 Latin letters, digits, blanks, hyphens, full stops or apostrophes`,
  );
  // Only a blank ends a word here, so the parts on both sides of a hyphen count together.
  demand(!/[^ ]{15}/.test(name), `a word of "${name}" is longer than 14 letters`);
  demand(/^[A-Z0-9]{3}$/.test(club.short), `the short name "${club.short}" needs three capitals or digits`);
  demand(
    club.colors.every((colour) => /^#[0-9a-f]{6}$/.test(colour)),
    "a colour is # and six hex digits in small letters",
  );
  demand(colourDistance(...club.colors) >= 100, "shirt and trim are hard to tell apart");
  demand(club.stadium.length > 2 && club.stadium.length <= 60, "the stadium needs 3 to 60 letters");
  // Half to double the usual number is allowed: level 9 lies midway between 3000 and 9000 seats,
  // so 6000 is usual and 3000 to 12000 pass.
  const usual = capacityAtLevel(club.level);
  demand(
    Number.isInteger(club.capacity) && club.capacity >= usual / 2 && club.capacity <= usual * 2,
    `${club.capacity} seats; at level ${club.level} it should be ${Math.ceil(usual / 2)} to ${Math.floor(usual * 2)}`,
  );
  demand(
    Number.isInteger(club.founded) && club.founded >= 1860 && club.founded <= 2015,
    "founded 1860 to 2015",
  );
  // The two sides must differ: a city is required everywhere but in "gib", and there it is
  // forbidden.
  demand(Boolean(club.city) !== (country === "gib"), "every club needs a city, except in Gibraltar");
  // A missing geo is not finite, and neither is one that could not be read as a number, so both
  // are reported for England.
  demand(Number.isFinite(club.geo) === hasGeo(country), "geo is for all clubs of England and no others");
}

function checkLeague(league: LeaguePlan, clubs: readonly Club[], blame: Blame): void {
  if (clubs.length !== league.clubs)
    blame(league.id, `${clubs.length} clubs where ${league.clubs} are planned`);
  // The rest needs a first club and a mean, and an empty league has neither; its wrong size is
  // already reported.
  if (!clubs.length) return;
  reportRepeats(clubs, "short", blame);
  clubs.forEach((club, i) => {
    if (club.level > league.bestLevel || club.level < league.weakestLevel) {
      blame(club.id, `level ${club.level} is not within ${league.weakestLevel} and ${league.bestLevel}`);
    }
    // Clubs must stand from strong to weak, with equal levels allowed. This is also why the first
    // club can be held against bestLevel below.
    if (i && club.level > clubs[i - 1]!.level) blame(club.id, "stands below a weaker club of its league");
    // Zero counts as north: a northern league takes geo from 0 up, a southern one only negative
    // values.
    if (league.group === "North" && club.geo! < 0) blame(club.id, "too far south for a northern league");
    if (league.group === "South" && club.geo! >= 0) blame(club.id, "too far north for a southern league");
  });
  if (clubs[0]!.level !== league.bestLevel)
    blame(clubs[0]!.id, `the best club's level is ${league.bestLevel}`);
  const mean = meanLevel(clubs);
  if (Math.abs(mean - league.meanLevel) > 0.3) {
    blame(league.id, `the mean level is ${mean.toFixed(2)} where ${league.meanLevel} is planned`);
  }
  const alike: string[] = [];
  clubs.forEach((club, i) => {
    for (const other of clubs.slice(i + 1)) {
      // Both colours must be close in the same position, so a kit with shirt and trim swapped is
      // not alike. Starting behind i compares each pair once.
      if (club.colors.every((colour, k) => colourDistance(colour, other.colors[k]!) < 48)) {
        alike.push(`${club.name} and ${other.name}`);
      }
    }
  });
  // Up to three such pairs are tolerated; from the fourth on, the league gets one complaint that
  // lists them.
  if (alike.length > 3) blame(league.id, `${alike.length} pairs of nearly equal kits: ${alike.join("; ")}`);
}

function checkTiers(country: CountryPlan, clubs: readonly Club[], blame: Blame): void {
  const means = country.leagues.map(({ id, tier }) => ({
    id,
    tier,
    mean: meanLevel(clubs.filter((club) => club.league === id)),
  }));
  for (const upper of means) {
    for (const lower of means) {
      // Each league is held against those one tier above, and leagues side by side in a tier are
      // not compared. A league without clubs has the mean NaN, for which the comparison is false,
      // so it adds no complaint here.
      if (lower.tier === upper.tier + 1 && lower.mean >= upper.mean)
        blame(lower.id, `is as strong as ${upper.id}`);
    }
  }
}

/** Derbies go by city, so one town must not be written in two ways. */
function checkCities(clubs: readonly Club[], blame: Blame): void {
  const spellings = new Map<string, string>();
  for (const { id, city } of clubs) {
    if (!city) continue;
    const bare = plainWords(city).join("");
    // The first spelling met stays the known one, and later clubs are blamed for differing from
    // it. "Saint-Denis" and "Saint Denis" both become "saintdenis" and so count as one town.
    const known = spellings.get(bare) ?? city;
    if (known !== city) blame(id, `the town "${city}" is "${known}" elsewhere`);
    spellings.set(bare, known);
  }
}

function reportRepeats(clubs: readonly Club[], field: "id" | "short" | "stadium", blame: Blame): void {
  const seen = new Set<string>();
  for (const club of clubs) {
    // The first holder of a value is passed over; each later one is blamed.
    if (seen.has(club[field])) blame(club.id, `"${club[field]}" is there twice`);
    seen.add(club[field]);
  }
}

/** Small letters without accents, in words. */
export function plainWords(text: string): string[] {
  // Apostrophes go before the text is split, so "King's" stays one word, "kings", while other
  // signs divide words. The filter drops the empty pieces that a sign at either end leaves.
  return withoutAccents(text)
    .replace(/'/g, "")
    .toLowerCase()
    .split(/[^\p{L}\d]+/u)
    .filter(Boolean);
}

/**
 * Gives NaN for an empty list, so callers must either rule that out or accept comparisons that are
 * false.
 */
function meanLevel(clubs: readonly Club[]): number {
  return clubs.reduce((sum, club) => sum + club.level, 0) / clubs.length;
}

/**
 * Draws a straight line between the two nearest entries: level 13 lies midway between 12 and 14,
 * so 25000 + 0.5 * 20000 gives 35000. Above the last entry its 70000 seats stay. Up to the first,
 * from and to are both 1500, so the slope is zero.
 */
function capacityAtLevel(level: number): number {
  const next = usualCapacity.findIndex(([at]) => at >= level);
  if (next < 0) return usualCapacity.at(-1)![1];
  const [toLevel, to] = usualCapacity[next]!;
  const [fromLevel, from] = usualCapacity[next - 1] ?? [toLevel - 1, to];
  return from + ((level - fromLevel) / (toLevel - fromLevel)) * (to - from);
}
