import { clamp } from "../../model/clamp.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { hashNoise, hashString } from "../../model/hashes.ts";
import type { ClubId, CountryId, PlayerId } from "../../model/ids.ts";
import { peopleOf } from "../people/newcomers.ts";
import type { LivingClub, SimClub, SimPlayer, SimWorld } from "../records.ts";
import { roleHeights } from "../squad_template.ts";
import type { CountryPlayer, WorldCountryFile } from "../world_files.ts";
import { isUefaNation } from "../world_queries.ts";
import { getWorldIndex, homeCountry } from "../world_store.ts";
import { gaussNoise } from "./noise.ts";
import { reachablePotential } from "./scale.ts";
import { firstSimId } from "./sim_ids.ts";
import { inSteps, type Steps } from "./slices.ts";
import { simSquadStrength } from "./strength.ts";

/** Players of a club who come into the living world at most: each has a place of his own among the ids. */
const mostPlayers = 64;

/** From all countries but that of the career, as the world's files have them. */
export function* buildSimWorld(
  files: readonly WorldCountryFile[],
  seed: number,
  home: CountryId,
  key: string,
): Steps<SimWorld> {
  const world: SimWorld = {
    key,
    seed,
    season: worldDataYear,
    clubs: new Map(),
    ordinals: new Map(),
    people: new Map(),
    free: [],
    log: [],
    crossed: new Set(),
  };
  for (const file of inOrder(files.filter(({ id }) => id !== home))) {
    world.people.set(file.id, peopleOf(file));
    yield* inSteps(playingClubs(file), (id) => {
      const { level, players } = file.clubs[id]!;
      const ordinal = world.clubs.size;
      const squad = players
        .slice(0, mostPlayers)
        .map((player, i) => newSimPlayer(player, firstSimId + mostPlayers * ordinal + i, seed, `${id}#${i}`));
      settleClub(world, { id, level, start: level, ordinal, players: squad }, file.id);
    });
    yield;
  }
  return world;
}

/** Europe first, so that a club's number does not change when another continent gets a country more. */
function inOrder(files: readonly WorldCountryFile[]): WorldCountryFile[] {
  return [...files].sort(
    (a, b) => Number(isUefaNation(b)) - Number(isUefaNation(a)) || (a.id < b.id ? -1 : 1),
  );
}

export function settleClub(world: SimWorld, club: SimClub, country: CountryId): void {
  const market = marketOf(country);
  const base = simSquadStrength(club.players);
  world.clubs.set(club.id, { ...club, country, base, ...(market && { market }) });
  world.ordinals.set(club.id, club.ordinal);
}

function marketOf(country: CountryId): LivingClub["market"] {
  if (country === "ksa") return "buy";
  const known = getWorldIndex()?.countries.find(({ id }) => id === country);
  return known && !isUefaNation(known) ? "sell" : undefined;
}

/** Tiers of Turkey that are played while the career is abroad. */
const turkishTiers = 2;

function playingClubs({ id, leagues }: WorldCountryFile): ClubId[] {
  const played = id === homeCountry ? leagues.filter(({ tier }) => tier <= turkishTiers) : leagues;
  return played.flatMap(({ clubs }) => clubs).sort();
}

/** The place in the file stands for a birthday that the file doesn't know. */
function newSimPlayer(
  { name, short, no = 0, pos, roles, nat, born, height = roleHeights[roles[0]!], ovr }: CountryPlayer,
  lid: PlayerId,
  seed: number,
  place: string,
): SimPlayer {
  const year = born ?? worldDataYear - usualAge(place);
  const isWonderkid = hashNoise(seed, lid, 0, 6) < 0.04;
  return {
    lid,
    name,
    short,
    no,
    pos,
    roles,
    nat,
    born: year,
    height,
    ovr,
    pot: simPotential(ovr, worldDataYear - year, hashNoise(seed, lid, 0, 4), isWonderkid),
  };
}

const usualAge = (place: string): number =>
  clamp(Math.round(26 + 4.2 * gaussNoise(0, hashString(place), 5, 1, 2)), 18, 35);

function simPotential(ovr: number, age: number, promise: number, isWonderkid: boolean): number {
  if (age >= 26) return ovr;
  return reachablePotential(ovr, Math.max(0, 25 - age) * (0.14 + 0.4 * promise) + (isWonderkid ? 1.5 : 0));
}
