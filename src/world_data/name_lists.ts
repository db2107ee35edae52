import { firstNamePool, surnamePool } from "../model/name_tables.ts";

export interface NameLists {
  first: string[];
  last: string[];
}

const longestFirst = 160;
const longestLast = 240;
/** A shorter list would repeat itself too often. */
const shortest = 8;

/** The names that players of the same origin may get: those of the players given, mixed anew. */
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
