import { pow } from "../model/exact_math.ts";
import { firstNamePool, isBlockedName, surnamePool } from "../model/name_tables.ts";
import type { SeededRandom } from "../model/random.ts";
import type { CommunityNames, NameLists, WorldCountryFile } from "./world_files.ts";
import { loadedWorldNames } from "./world_store.ts";

export type { CommunityNames, NameLists } from "./world_files.ts";

const longestFirst = 160;
const longestLast = 240;
/** A shorter list would repeat itself too often. */
const shortest = 8;
/** With fewer players of its own, a country is named after all who play there. */
const enoughPlayers = 40;

/** What the country's own people are called. Where its file doesn't say so, its players do. */
export function countryNames({ id, names, clubs }: WorldCountryFile): CommunityNames[] {
  if (names?.length) return names;
  const players = Object.values(clubs).flatMap((club) => club.players);
  const own = players.filter(({ nat }) => nat === id.toUpperCase());
  return [{ share: 1, ...buildNameLists(own.length < enoughPlayers ? players : own) }];
}

/** What somebody of the nation is called who grows up in that country. The names of the nations come first. */
export function nationNames(nat: string, file: WorldCountryFile): CommunityNames[] {
  if (nat === file.id.toUpperCase()) return countryNames(file);
  const known = loadedWorldNames()?.[nat];
  if (known) return known;
  const players = Object.values(file.clubs).flatMap((club) => club.players);
  const compatriots = players.filter((player) => player.nat === nat);
  return compatriots.length ? [{ share: 1, ...buildNameLists(compatriots) }] : countryNames(file);
}

/** Draws the community first, then both names from it. */
export function drawFullName(
  names: readonly CommunityNames[],
  random: SeededRandom,
  taken?: readonly number[],
): string {
  return fullNameAt(names, random.next(), random.next(), random.next(), taken);
}

/** The same for a coach or a chairman, whose given name is one of his generation. */
export function drawElderName(
  names: readonly CommunityNames[],
  random: SeededRandom,
  taken?: readonly number[],
): string {
  return drawFullName(eldersOf(names), random, taken);
}

/** The larger a community, the more it keeps its clubs' offices to itself. */
export function eldersOf<Community extends CommunityNames>(communities: readonly Community[]): Community[] {
  const weights = communities.map(({ share }) => share * share * share);
  const all = weights.reduce((sum, weight) => sum + weight, 0);
  return communities.map((community, i) => ({
    ...community,
    share: weights[i]! / all,
    first: community.elders ?? community.first,
  }));
}

/** The full name at three places from 0 to below 1. A blocked one gives way to the next given name. */
export function fullNameAt(
  names: readonly CommunityNames[],
  communityPlace: number,
  firstPlace: number,
  lastPlace: number,
  taken?: readonly number[],
): string {
  const community = communityAt(names, communityPlace);
  const { first } = community;
  const surname = surnameAt(community, lastPlace);
  const start = frequentIndex(first.length, givenFlatness, firstPlace);
  const nameAfter = (steps: number) => `${first[(start + steps) % first.length]} ${surname}`;
  const isFree = (name: string) =>
    name !== `${surname} ${surname}` && !isBlockedName(name, taken, community.taken);
  const steps = first.findIndex((_, k) => isFree(nameAfter(k)));
  return nameAfter(Math.max(0, steps));
}

/** Its share of 0 to 1 holds the place. */
export function communityAt<Community extends { share: number }>(
  communities: readonly Community[],
  place: number,
): Community {
  let rest = place;
  return communities.find(({ share }) => (rest -= share) < 0) ?? communities.at(-1)!;
}

const givenFlatness = 10;
const surnameFlatness = 28;
const clanFlatness = 0.5;

export const givenNameAt = (first: readonly string[], place: number): string =>
  first[frequentIndex(first.length, givenFlatness, place)]!;

export const surnameAt = ({ last, clans }: Pick<CommunityNames, "last" | "clans">, place: number): string =>
  last[frequentIndex(last.length, clans ? clanFlatness : surnameFlatness, place)]!;

/** Earlier words come more often: the chance falls with 1 / (index + flatness). */
function frequentIndex(length: number, flatness: number, place: number): number {
  return Math.min(length - 1, Math.floor(flatness * (pow(1 + length / flatness, place) - 1)));
}

/** The names of the players given, to be mixed anew. */
export function buildNameLists(players: readonly { name: string }[]): NameLists {
  const first = new Set<string>();
  const last = new Set<string>();
  for (const { name } of players) {
    const [, given, surname] = /^(\S+)\s+(\S.*)$/.exec(name.trim()) ?? [];
    if (!given || !surname) continue;
    if (first.size < longestFirst) first.add(given);
    if (last.size < longestLast) last.add(surname);
  }
  return { first: fill(first, firstNamePool), last: fill(last, surnamePool) };
}

function fill(names: Set<string>, pool: readonly string[]): string[] {
  return names.size < shortest ? [...names, ...pool] : [...names];
}
