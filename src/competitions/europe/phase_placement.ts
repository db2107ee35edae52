import { exp } from "../../model/exact_math.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { countryOfForeignClubId, mustStayApart } from "../club_countries.ts";
import { shuffleInPlace } from "../shuffle.ts";
import { dayCount, type PhaseTemplate, potSize, slotCount } from "./phase_template.ts";

/*
 * Which club takes which slot, and who meets whom, by simulated annealing: no two of one country or of two that must not
 * meet, and nobody more than two of any. Half a million proposals when there is no such draw, so everything is counted
 * in fixed arrays and each move is its own way back.
 */

export interface Countries {
  count: number;
  /** of each club */
  of: Uint8Array;
  /** 1 for each pair of countries that must not meet */
  apart: Uint8Array;
}

export function countriesOf(clubs: readonly ClubId[]): Countries {
  const countries = clubs.map(countryOfForeignClubId);
  const names = [...new Set(countries)];
  return {
    count: names.length,
    of: Uint8Array.from(countries, (country) => names.indexOf(country)),
    apart: Uint8Array.from(names.flatMap((a) => names.map((b) => Number(mustStayApart(a, b))))),
  };
}

export interface Placement extends PhaseTemplate {
  /** the club in each slot, by its place in the ranking */
  clubAt: Uint8Array;
  cost: number;
}

interface Search extends Placement {
  countries: Countries;
  countryAt: Uint8Array;
  /** 1 for each pair of slots that meet */
  meets: Uint8Array;
  /** opponents of each slot by country */
  met: Uint8Array;
  /** for each day the home slots of games between the same two pots */
  groups: number[][][];
  /** the last proposal; day -1 stands for two clubs that change places */
  day: number;
  slot: number;
  other: number;
}

const firstMoves = 600;
const mostMoves = 60000;

export function placeClubs(template: PhaseTemplate, countries: Countries, rng: SeededRandom): Placement {
  const search = startSearch(template, countries, rng);
  for (let i = 0; i < firstMoves; i++) if (propose(search, rng)) applyMove(search);
  const best: Placement = {
    clubAt: search.clubAt.slice(),
    opponents: search.opponents.slice(),
    isHome: search.isHome,
    cost: search.cost,
  };
  let temperature = 2;
  for (let i = 0; i < mostMoves && search.cost > 0; i++) {
    const before = search.cost;
    if (propose(search, rng)) {
      applyMove(search);
      const worse = search.cost - before;
      if (worse > 0 && rng.next() >= exp(-worse / temperature)) {
        applyMove(search);
      } else if (search.cost < best.cost) {
        best.cost = search.cost;
        best.clubAt.set(search.clubAt);
        best.opponents.set(search.opponents);
      }
    }
    temperature *= 0.99993;
  }
  return best;
}

function startSearch({ opponents, isHome }: PhaseTemplate, countries: Countries, rng: SeededRandom): Search {
  const pots = [0, 1, 2, 3].map((pot) => Array.from({ length: potSize }, (_, i) => pot * potSize + i));
  const clubAt = Uint8Array.from(pots.flatMap((clubs) => shuffleInPlace(clubs, rng)));
  const search: Search = {
    opponents: opponents.slice(),
    isHome,
    clubAt,
    cost: 0,
    countries,
    countryAt: clubAt.map((club) => countries.of[club]!),
    meets: new Uint8Array(slotCount * slotCount),
    met: new Uint8Array(slotCount * countries.count),
    groups: [],
    day: 0,
    slot: 0,
    other: 0,
  };
  for (let day = 0; day < dayCount; day++) {
    const groups = new Map<number, number[]>();
    for (let slot = 0; slot < slotCount; slot++) {
      if (!isHome[slot * dayCount + day]) continue;
      const away = opponents[slot * dayCount + day]!;
      pairUp(search, day, slot, away);
      const potPair = Math.floor(slot / potSize) * 4 + Math.floor(away / potSize);
      groups.set(potPair, [...(groups.get(potPair) ?? []), slot]);
    }
    search.groups.push([...groups.values()].filter((group) => group.length > 1));
  }
  return search;
}

const drawBelow = (count: number, rng: SeededRandom): number => Math.floor(rng.next() * count);

/** Whether the proposed move is allowed. */
function propose(search: Search, rng: SeededRandom): boolean {
  if (rng.next() < 0.75) {
    const day = drawBelow(dayCount, rng);
    const groups = search.groups[day]!;
    const group = groups[drawBelow(groups.length, rng)]!;
    const home = group[drawBelow(group.length, rng)]!;
    const otherHome = group[drawBelow(group.length, rng)]!;
    search.day = day;
    search.slot = home;
    search.other = otherHome;
    const { meets, opponents } = search;
    return (
      home !== otherHome &&
      !meets[home * slotCount + opponents[otherHome * dayCount + day]!] &&
      !meets[otherHome * slotCount + opponents[home * dayCount + day]!]
    );
  }
  const first = drawBelow(4, rng) * potSize;
  search.day = -1;
  search.slot = first + drawBelow(potSize, rng);
  search.other = first + drawBelow(potSize, rng);
  return search.countryAt[search.slot] !== search.countryAt[search.other];
}

function applyMove(search: Search): void {
  const { day, slot, other } = search;
  if (day < 0) swapClubs(search, slot, other);
  else swapOpponents(search, day, slot, other);
}

function swapOpponents(search: Search, day: number, home: number, otherHome: number): void {
  const away = search.opponents[home * dayCount + day]!;
  const otherAway = search.opponents[otherHome * dayCount + day]!;
  part(search, home, away);
  part(search, otherHome, otherAway);
  pairUp(search, day, home, otherAway);
  pairUp(search, day, otherHome, away);
}

function pairUp(search: Search, day: number, home: number, away: number): void {
  const { opponents, meets, countryAt } = search;
  opponents[home * dayCount + day] = away;
  opponents[away * dayCount + day] = home;
  meets[home * slotCount + away] = 1;
  meets[away * slotCount + home] = 1;
  addOpponent(search, home, countryAt[away]!);
  addOpponent(search, away, countryAt[home]!);
  search.cost += conflict(search, countryAt[home]!, countryAt[away]!);
}

function part(search: Search, home: number, away: number): void {
  const { meets, countryAt } = search;
  meets[home * slotCount + away] = 0;
  meets[away * slotCount + home] = 0;
  dropOpponent(search, home, countryAt[away]!);
  dropOpponent(search, away, countryAt[home]!);
  search.cost -= conflict(search, countryAt[home]!, countryAt[away]!);
}

/** Two clubs of one pot. */
function swapClubs(search: Search, slot: number, other: number): void {
  const { clubAt, countryAt } = search;
  const club = clubAt[slot]!;
  const country = countryAt[slot]!;
  const otherCountry = countryAt[other]!;
  changeOpponent(search, slot, other, country, otherCountry);
  changeOpponent(search, other, slot, otherCountry, country);
  clubAt[slot] = clubAt[other]!;
  clubAt[other] = club;
  countryAt[slot] = otherCountry;
  countryAt[other] = country;
}

/** For all who meet the slot. A game between the two that change places stays what it was. */
function changeOpponent(search: Search, slot: number, other: number, before: number, after: number): void {
  const { opponents, countryAt } = search;
  for (let day = 0; day < dayCount; day++) {
    const opponent = opponents[slot * dayCount + day]!;
    dropOpponent(search, opponent, before);
    addOpponent(search, opponent, after);
    if (opponent === other) continue;
    const theirs = countryAt[opponent]!;
    search.cost += conflict(search, after, theirs) - conflict(search, before, theirs);
  }
}

/** Nobody minds so many opponents of one country. */
const sameCountryLimit = 2;

function addOpponent(search: Search, slot: number, country: number): void {
  const count = ++search.met[slot * search.countries.count + country]!;
  if (count > sameCountryLimit) search.cost++;
}

function dropOpponent(search: Search, slot: number, country: number): void {
  const count = search.met[slot * search.countries.count + country]!--;
  if (count > sameCountryLimit) search.cost--;
}

/** Two for each of the clubs. */
function conflict({ countries }: Search, country: number, other: number): number {
  return countries.apart[country * countries.count + other]! * 4;
}
