import type { ByClub } from "../../model/ids.ts";
import { turkishFirstNamePool, turkishSurnamePool } from "../../model/name_tables.ts";
import type { SeededRandom } from "../../model/random.ts";
import { type CommunityNames, drawElderName, drawFullName, nationNames } from "../name_lists.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { drawYouthNation, youthOrigins } from "../youth_origins.ts";
import type { ClubSquad, Origin, World, WorldPeople } from "./records.ts";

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

/** Guests of one nation are few: a short list of names is enough for them, and keeps the save small. */
export const guestNames = { first: 24, last: 36, taken: 200 };

/** As a career keeps them. */
export function worldPeople(file: WorldCountryFile): WorldPeople {
  const people = peopleOf(file);
  const [own, ...guests] = people.origins;
  const shortened = guests.map((origin): Origin => ({ ...origin, names: origin.names.map(shorten) }));
  return { ...people, origins: [own!, ...shortened], foreigners: foreignersOf(file) };
}

/** By club, the share of its players who come from abroad. */
export function foreignersOf(file: WorldCountryFile): ByClub<number> {
  const own = mainNationality(file);
  const shares: ByClub<number> = {};
  for (const [id, { players }] of Object.entries(file.clubs)) {
    const count = countForeigners(players, own);
    if (count > 0) shares[id] = Math.round((100 * count) / players.length) / 100;
  }
  return shares;
}

const countForeigners = (players: readonly { nat?: string }[], own: string): number =>
  players.filter(({ nat = own }) => nat !== own).length;

/**
 * Whom a computer club takes next: somebody from abroad as long as it has fewer of them than at first. A country's youth
 * alone would let them die out.
 */
export function newcomersFor(
  { people, coaches }: Pick<World, "people" | "coaches">,
  squad: ClubSquad,
): WorldPeople {
  const { id, players } = squad;
  const [own, ...guests] = people.origins;
  const wanted = people.foreigners?.[id] ?? 0;
  // the manager's own club has no other coach
  const isComputerClub = coaches[id] !== undefined;
  if (!isComputerClub || !guests.length || countForeigners(players, own!.nat) >= wanted * players.length) {
    return people;
  }
  const all = guests.reduce((sum, { share }) => sum + share, 0);
  return { ...people, origins: guests.map((guest) => ({ ...guest, share: guest.share / all })) };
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

function shorten({ first, last, share, taken }: CommunityNames): CommunityNames {
  return {
    first: first.slice(0, guestNames.first),
    last: last.slice(0, guestNames.last),
    share,
    ...(taken && { taken: taken.slice(0, guestNames.taken) }),
  };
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
