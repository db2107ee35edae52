import { pow } from "../../src/model/exact_math.ts";
import { foldedNameHash } from "../../src/model/hashes.ts";
import { isBlockedName } from "../../src/model/name_tables.ts";
import type { SeededRandom } from "../../src/model/random.ts";
import type { NationNames } from "./names.ts";

export interface NameRegister {
  nations: ReadonlyMap<string, NationNames>;
  /** folded hashes of the names of actual footballers */
  taken: ReadonlySet<number>;
  /** foot, character and contract are drawn from the full name, so nobody may share his */
  used: Set<string>;
}

export interface Person {
  name: string;
  surname: string;
}

/** A name that nobody in the world bears yet. In a squad no surname comes twice. */
export function nameSomeone(
  register: NameRegister,
  nation: string,
  random: SeededRandom,
  { isElder = false, teammates = new Set<string>() } = {},
): Person {
  const names = register.nations.get(nation);
  if (!names) throw new Error(`world/names/${nation}.txt is missing`);
  const givenNames = isElder && names.elders.length ? names.elders : names.given;
  for (let tries = 0; tries < 400; tries++) {
    const given = pickFrequent(givenNames, 10, random);
    const surname = pickFrequent(names.surnames, 30, random);
    const name = `${given} ${surname}`;
    if (register.used.has(name) || teammates.has(surname) || given === surname || name.length > 40) continue;
    if (isBlockedName(name) || register.taken.has(foldedNameHash(name))) continue;
    register.used.add(name);
    teammates.add(surname);
    return { name, surname };
  }
  throw new Error(`world/names/${nation}.txt: too few names for all its players`);
}

/** Earlier words come more often: the chance falls with 1 / (place + flatness). */
function pickFrequent(words: readonly string[], flatness: number, random: SeededRandom): string {
  const place = flatness * (pow(1 + words.length / flatness, random.next()) - 1);
  return words[Math.min(words.length - 1, Math.floor(place))]!;
}
