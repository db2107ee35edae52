import type { Career } from "../career/career.ts";
import { hashString } from "../model/hashes.ts";
import { SeededRandom } from "../model/random.ts";
import { drawElderName } from "../world_data/name_lists.ts";
import { drawLocalName } from "../world_data/people/newcomers.ts";

const shareFromAbroad = 0.3;

/** Names that are tried before somebody may be called like one whom the manager knows. */
const mostTries = 20;

/** For who works at a club: now and then from a country whose players the leagues know. Takes one draw. */
export function randomPersonName(career: Career, random: SeededRandom): { name: string; nat: string } {
  const own = new SeededRandom(Math.floor(random.next() * 2 ** 32));
  const { origins, taken } = career.world.people;
  const [home, ...others] = origins;
  const guest = own.next() < shareFromAbroad ? own.pick(others) : undefined;
  const { nat, names } = guest ?? home!;
  const known = new Set(listKnown(career).map((person) => person.name));
  let name = drawElderName(names, own, taken);
  for (let tries = 0; known.has(name) && tries < mostTries; tries++) name = drawElderName(names, own, taken);
  return { name, nat };
}

/** The chairmen and coaches of the country, and who works at the manager's club or could. */
const listKnown = ({ world, club, chairs, staff, staffPool, scouting }: Career): { name: string }[] => [
  ...Object.values(chairs ?? {}),
  ...Object.values(world.coaches),
  ...world.freeCoaches,
  ...(world.clubs[club]?.players ?? []),
  ...(staff ?? []),
  ...(staffPool ?? []),
  ...(scouting ? [...scouting.scouts, ...scouting.pool] : []),
];

/** The same for somebody of the country. */
export function localPersonName(career: Career, random: SeededRandom): string {
  const { people } = career.world;
  let name = drawLocalName(people, random);
  const known = new Set(listKnown(career).map((person) => person.name));
  const own = new SeededRandom(hashString(name));
  for (let tries = 0; known.has(name) && tries < mostTries; tries++) name = drawLocalName(people, own);
  return name;
}
