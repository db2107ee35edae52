import { foldedNameHash } from "../../src/model/hashes.ts";
import { isBlockedName } from "../../src/model/name_tables.ts";
import type { SeededRandom } from "../../src/model/random.ts";
import { communityAt, eldersOf, givenNameAt, surnameAt } from "../../src/world_data/name_lists.ts";
import type { Community } from "./names.ts";

export interface NameRegister {
  nations: ReadonlyMap<string, readonly Community[]>;
  /** folded hashes of the names of actual footballers */
  taken: ReadonlySet<number>;
  /** foot, character and contract are drawn from the full name, so nobody may share his */
  used: Set<string>;
}

export interface Person {
  name: string;
  /** what he is called for short */
  short: string;
}

/** How many teammates share a surname where a few serve a whole people, from the most frequent on. */
const clanLimits = [3, 2, 2, 2, 2];
const sharedGivenNames = 2;

/** The names of a squad, with how many bear them. */
export class SquadNames {
  private readonly given = new Map<string, number>();
  private readonly surnames = new Map<string, number>();

  add(given: string, surname: string): void {
    this.given.set(given, (this.given.get(given) ?? 0) + 1);
    this.surnames.set(surname, (this.surnames.get(surname) ?? 0) + 1);
  }

  bearersOf(surname: string): number {
    return this.surnames.get(surname) ?? 0;
  }

  namesakesOf(given: string): number {
    return this.given.get(given) ?? 0;
  }
}

/** A name that nobody in the world bears yet, and that can be told from his teammates'. */
export function nameSomeone(
  register: NameRegister,
  communities: readonly Community[],
  random: SeededRandom,
  { isElder = false, squad = new SquadNames() } = {},
): Person {
  const community = communityAt(isElder ? eldersOf(communities) : communities, random.next());
  const { first, last, clans } = community;
  for (let tries = 0; tries < 100; tries++) {
    const surname = surnameAt(community, random.next());
    const sharedSurnames = clans ? (clanLimits[last.indexOf(surname)] ?? 1) : 1;
    if (squad.bearersOf(surname) >= sharedSurnames) continue;
    // the surname stands for a while: frequent ones are taken with many a given name
    for (let others = 0; others < 12; others++) {
      const given = givenNameAt(first, random.next());
      const name = `${given} ${surname}`;
      if (register.used.has(name) || given === surname || name.length > 40) continue;
      if (squad.namesakesOf(given) >= sharedGivenNames) continue;
      if (isTaken(name, register) || (clans && isTaken(`${surname} ${given}`, register))) continue;
      register.used.add(name);
      squad.add(given, surname);
      return { name, short: clans ? name : surname };
    }
  }
  throw new Error(`too few names like ${first[0]} ${last[0]} for all who need one`);
}

const isTaken = (name: string, { taken }: NameRegister): boolean =>
  isBlockedName(name) || taken.has(foldedNameHash(name));
