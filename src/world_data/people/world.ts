/*
 * Builds the world that a home career starts from, and holds the pieces that later steps reuse:
 * coaches, club id blocks and further free agents. Free agents are drawn first, then each club
 * gets its squad and its coach. Names can be compared only once all squads stand, because a clash
 * is settled by renaming the free agent and never the club's player. The pasts of coaches are
 * settled last, when every club is filled.
 */
import { type BuiltInClub, secondTierClubs, topTierClubs } from "../../model/club_registry.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import type { WorldCountryFile } from "../world_files.ts";
import { coachFromData, settleCoachPasts } from "./coaches.ts";
import { distinctSurnames, drawPerson, fallbackPeople, surnameOf, worldPeople } from "./newcomers.ts";
import { generateCareerHistory, generateFormerCareer } from "./past_careers.ts";
import { firstGeneratedId, generateFreeAgent, nextPlayerId } from "./players.ts";
import type { CareerPlayer, CoachRecord, World } from "./records.ts";
import { buildClubSquad, type SquadData } from "./squads.ts";

/** The clubs of a career at home, in the order that players' ids count. */
export const builtInTopTwoTiers: readonly BuiltInClub[] = [...topTierClubs, ...secondTierClubs];

/** What a data pack says of a club. */
export type PackSquadLookup = (
  clubId: ClubId,
) => { pack: { id: string; title: string }; squad: SquadData } | undefined;

/** The world of a career at home. A pack's squads go before those of the country's file. */
export function generateWorld(
  seed: number,
  file: WorldCountryFile | undefined,
  packSquad: PackSquadLookup,
  season = worldDataYear,
): World {
  // Handed on from club to club, so the order of the list is part of what a seed yields.
  const random = new SeededRandom(seed);
  const people = file ? worldPeople(file) : fallbackPeople;
  const world: World = {
    season,
    clubs: {},
    free: generateFreeAgents(seed, season, { people }),
    nextId: firstGeneratedId,
    coaches: {},
    freeCoaches: [],
    people,
  };
  for (const player of world.free) player.career = generateFormerCareer(player, season);
  builtInTopTwoTiers.forEach((club, k) => {
    const ofPack = packSquad(club.id);
    // The first club found in a pack names the source, and later ones do not replace it. Repairing
    // a loaded world reads this field before it invents any careers.
    if (ofPack) world.source ??= { id: ofPack.pack.id, title: ofPack.pack.title };
    const data = ofPack?.squad ?? file?.clubs[club.id];
    const firstId = firstIdOfClub(k);
    const squad = buildClubSquad(club, data, firstId, season, random, seed, undefined, people);
    // Pack players keep the career that their squad data gave them, even if that is none.
    if (!ofPack) {
      for (const player of squad.players) player.career = generateCareerHistory(player, club, season);
    }
    world.clubs[club.id] = squad;
    world.coaches[club.id] = homeCoach(world, club, ofPack?.squad, file);
  });
  nameFreeAgentsApart(world);
  settleCoachPasts(world);
  return world;
}

/** A pack's, else the country file's. */
export function homeCoach(
  world: World,
  club: BuiltInClub,
  ofPack: SquadData | undefined,
  file: WorldCountryFile | undefined,
): CoachRecord {
  // Copied, so that changes to the coach during this career do not reach the pack's own record.
  if (ofPack?.coach) return structuredClone(ofPack.coach);
  // A pack squad without a coach passes no data here, so it does not get the file's coach for that
  // club.
  return coachFromData(club, ofPack ? undefined : file?.clubs[club.id], world.season, world);
}

/** Of the k-th club; the next one's begin a hundred later. */
export const firstIdOfClub = (k: number): number => (k + 1) * 100;

/**
 * The thirty starting roles take 19000 to 19029. Club blocks have to stay below: the one for k =
 * 188 would end at 18999, the next would collide.
 */
export const firstFreeAgentId = 19000;

/**
 * Used in two ways: one man is made for each entry at the start, and later newcomers pick from it
 * at random. Repeats therefore act as weights: 3 of 30 are GK, 5 of 30 are ST.
 */
const freeAgentRoles: readonly PositionCode[] = [
  ...(["GK", "GK", "GK", "DC", "DC", "DC", "DC", "DL", "DR", "DL", "DR", "DM", "DM", "MC", "MC"] as const),
  ...([
    "MC",
    "AMC",
    "AMC",
    "AML",
    "AMR",
    "ML",
    "MR",
    "ST",
    "ST",
    "ST",
    "ST",
    "DC",
    "MC",
    "AML",
    "ST",
  ] as const),
];

export function generateFreeAgents(
  seed: number,
  season: number,
  world: Pick<World, "people" | "nation">,
): CareerPlayer[] {
  // The XOR gives a stream apart from that of the clubs, so a change to the roles above does not
  // shift the squads.
  const random = new SeededRandom(seed ^ 0x5f3759df);
  const isTaken = distinctSurnames();
  return freeAgentRoles.map((role, k) =>
    generateFreeAgent(world, firstFreeAgentId + k, role, season, random, isTaken),
  );
}

/** Two players of one name would be taken for one: whoever has no club gets another. */
export function nameFreeAgentsApart({ clubs, free, people }: World, among = free): void {
  const others = [...Object.values(clubs).flatMap(({ players }) => players), ...free];
  // The men being checked are left out, or each would clash with himself.
  const taken = new Set(others.filter((player) => !among.includes(player)).map(({ name }) => name));
  for (const player of among) {
    if (taken.has(player.name)) {
      // Seeded by the man himself, so a clash takes no draw from the caller's generator and leaves
      // later results alone.
      const random = new SeededRandom(hashString(`${player.id}:${player.name}`));
      const { name, nat } = drawPerson(people, random, (other) => taken.has(other));
      const surname = surnameOf(name);
      Object.assign(player, { name, nat });
      // The old short form went with the old name, so it is either replaced or removed.
      if (surname.includes(" ")) player.short = surname;
      else delete player.short;
    }
    // Covers clashes within the list too: of two free agents with one name, the first keeps it and
    // the second is renamed.
    taken.add(player.name);
  }
}

/** The average is that of the clubs that may want him, else the country's. */
export function newFreeAgent(
  world: World,
  season: number,
  random: SeededRandom,
  average?: number,
): CareerPlayer {
  const id = nextPlayerId(world);
  const role = random.pick(freeAgentRoles)!;
  const player = generateFreeAgent(world, id, role, season, random, undefined, average);
  // He is not in world.free yet, and this does not put him there; the caller has to.
  nameFreeAgentsApart(world, [player]);
  return player;
}
