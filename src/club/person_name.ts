import type { Career } from "../career/career.ts";
import { SeededRandom } from "../model/random.ts";
import { drawElderName } from "../world_data/name_lists.ts";

const shareFromAbroad = 0.3;

/** Names that are tried before somebody may be called as a coach of the country. */
const mostTries = 20;

/** For who works at a club: now and then from a country whose players the leagues know. Takes one draw. */
export function randomPersonName(
  { world }: Pick<Career, "world">,
  random: SeededRandom,
): { name: string; nat: string } {
  const own = new SeededRandom(Math.floor(random.next() * 2 ** 32));
  const { origins, taken } = world.people;
  const [home, ...others] = origins;
  const guest = own.next() < shareFromAbroad ? own.pick(others) : undefined;
  const { nat, names } = guest ?? home!;
  const coaches = new Set([...Object.values(world.coaches), ...world.freeCoaches].map(({ name }) => name));
  let name = drawElderName(names, own, taken);
  for (let tries = 0; coaches.has(name) && tries < mostTries; tries++)
    name = drawElderName(names, own, taken);
  return { name, nat };
}
