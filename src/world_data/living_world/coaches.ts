import { findClub } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { hashNoise } from "../../model/hashes.ts";
import { eldersOf, fullNameAt } from "../name_lists.ts";
import { yearSpan } from "../people/past_careers.ts";
import type { LivingClub, SimCoach, SimSeasonLog, SimWorld } from "../records.ts";

/** Share of the clubs that part with their coach in a summer. */
const parting = 0.3;
/** Clubs of about the same strength that find their coaches among one another. */
const longestChain = 4;
/** How often the one who was at the strongest of them stops. */
const stopping = 0.6;
/** Clubs of this level look for a coach all over the world, the others at home. */
const worldwide = 15;

/** Each takes the coach of the next weaker club; tells who moved. */
export function moveCoaches(
  world: SimWorld,
  season: number,
  strongestFirst: readonly LivingClub[],
): SimSeasonLog["coaches"] {
  const moves: SimSeasonLog["coaches"] = [];
  const chains = new Map<string, LivingClub[]>();
  for (const club of strongestFirst) {
    const { ordinal, level, country } = club;
    // not every pack names them
    club.coach ??= newCoach(world, club, season);
    if (hashNoise(world.seed, ordinal, season, 41) >= parting) continue;
    const market = level >= worldwide ? "world" : country;
    const chain = [...(chains.get(market) ?? []), club];
    if (chain.length === longestChain) moves.push(...passOn(world, season, chain));
    chains.set(market, chain.length === longestChain ? [] : chain);
  }
  for (const chain of chains.values()) moves.push(...passOn(world, season, chain));
  return moves;
}

function passOn(world: SimWorld, season: number, chain: readonly LivingClub[]): SimSeasonLog["coaches"] {
  const [first] = chain;
  const last = chain.at(-1);
  if (!first || !last) return [];
  const hasStopped = first === last || hashNoise(world.seed, first.ordinal, season, 42) < stopping;
  const moves = chain.flatMap((to, i) => {
    const from = chain[i + 1] ?? (hasStopped ? undefined : first);
    return from ? [{ from, to, coach: from.coach! }] : [];
  });
  if (hasStopped) last.coach = newCoach(world, last, season);
  for (const { from, to, coach } of moves) to.coach = withNewPost(coach, from, to, season);
  return moves.map(({ from, to, coach }) => ({ name: coach.name, from: from.id, to: to.id }));
}

function withNewPost(coach: SimCoach, from: LivingClub, to: LivingClub, season: number): SimCoach {
  const { career = [{ y: yearSpan(worldDataYear), c: nameOf(from) }] } = coach;
  const [now] = career.slice(-1);
  const before = [...career.slice(0, -1), { ...now!, y: `${now!.y}${season}` }];
  return { ...coach, career: [...before, { y: yearSpan(season), c: nameOf(to) }] };
}

const nameOf = ({ id }: LivingClub): string => findClub(id)?.name ?? id;

function newCoach({ seed, people }: SimWorld, club: LivingClub, season: number): SimCoach {
  const { ordinal, country } = club;
  const { origins, taken } = people.get(country)!;
  const { names, nat } = origins[0]!;
  const [community, first, last] = [43, 44, 45].map((purpose) => hashNoise(seed, ordinal, season, purpose));
  const name = fullNameAt(eldersOf(names), community!, first!, last!, taken);
  return { name, nat, career: [{ y: yearSpan(season), c: nameOf(club) }] };
}
