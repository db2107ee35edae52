import { turkishFirstNamePool, turkishSurnamePool } from "../../model/name_tables.ts";
import type { SeededRandom } from "../../model/random.ts";
import { type CommunityNames, drawElderName, drawFullName, nationNames } from "../name_lists.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { drawYouthNation, youthOrigins } from "../youth_origins.ts";
import type { Origin, WorldPeople } from "./records.ts";

/** For a career whose country file could not be read. */
export const fallbackPeople: WorldPeople = {
  origins: [
    {
      nat: "TUR",
      share: 1,
      names: [{ first: [...turkishFirstNamePool], last: [...turkishSurnamePool], share: 1 }],
    },
  ],
};

/** Guests are few: a short list of names is enough for them, and keeps the save small. */
const guestNames = { first: 12, last: 18 };

/** As a career keeps them. */
export function worldPeople(file: WorldCountryFile): WorldPeople {
  const people = peopleOf(file);
  const [own, ...guests] = people.origins;
  const shortened = guests.map((origin): Origin => ({ ...origin, names: origin.names.map(shorten) }));
  return { ...people, origins: [own!, ...shortened] };
}

/** Needs the names of all nations loaded. */
export function peopleOf(file: WorldCountryFile): WorldPeople {
  const nat = mainNationality(file);
  const origins = youthOrigins(file);
  const own = origins.find((origin) => origin.nat === nat);
  return {
    origins: [
      { nat, share: own?.share ?? 0, names: nationNames(nat, file) },
      ...origins
        .filter((origin) => origin !== own)
        .map((origin): Origin => ({ ...origin, names: nationNames(origin.nat, file) })),
    ],
    ...(file.taken?.length && { taken: file.taken }),
  };
}

function shorten({ first, last, share }: CommunityNames): CommunityNames {
  return { first: first.slice(0, guestNames.first), last: last.slice(0, guestNames.last), share };
}

/** The country's own, as soon as one player has it; else that of most players. */
export function mainNationality(file: WorldCountryFile): string {
  const own = file.id.toUpperCase();
  const counts = new Map<string, number>();
  for (const club of Object.values(file.clubs)) {
    for (const { nat } of club.players) {
      if (nat === own) return own;
      if (nat) counts.set(nat, (counts.get(nat) ?? 0) + 1);
    }
  }
  let most = own;
  for (const [nat, count] of counts) if (count > (counts.get(most) ?? 0)) most = nat;
  return most;
}

/** A new player; somebody else as long as the name is refused. */
export function drawPerson(
  people: WorldPeople,
  random: SeededRandom,
  isTaken: (name: string) => boolean = () => false,
): { name: string; nat: string } {
  const nat = drawYouthNation(people.origins, random);
  const { names } = people.origins.find((origin) => origin.nat === nat) ?? people.origins[0]!;
  let name = drawFullName(names, random, people.taken);
  for (let tries = 0; tries < 50 && isTaken(name); tries++) name = drawFullName(names, random, people.taken);
  return { name, nat };
}

/** Refuses the names of a group whose surname one of them bears already. */
export function distinctSurnames(): (name: string) => boolean {
  const given = new Set<string>();
  return (name) => given.size === given.add(surnameOf(name)).size;
}

export const surnameOf = (name: string): string => name.slice(name.indexOf(" ") + 1);

/** Of the country; where clubs of two countries meet, of a third one. */
export function drawReferee(
  people: WorldPeople,
  random: SeededRandom,
  countries?: readonly (string | undefined)[],
): string {
  const [own, ...others] = people.origins;
  const third = others.filter(({ nat }) => !countries?.includes(nat.toLowerCase()));
  const { names } = (countries && random.pick(third)) ?? own!;
  return drawElderName(names, random, people.taken);
}

/** For a coach or a chairman of the country. */
export function drawLocalName(people: WorldPeople, random: SeededRandom): string {
  return drawElderName(people.origins[0]!.names, random, people.taken);
}
