import type { WorldSwap } from "../../club/manager/records.ts";
import type { ByPlayer, PlayerId } from "../../model/ids.ts";
import type { GivenPlayer } from "../../transfers/records.ts";
import { freeShirtNumber } from "../people/players.ts";
import type { SimPlayer, SimWorld } from "../records.ts";
import { settleClub } from "./build.ts";
import type { SimExchange, SimPlace } from "./current.ts";
import { simulateSeason } from "./season.ts";
import type { Steps } from "./slices.ts";

/** What a career has exchanged with the living world. */
export interface WorldCrossings {
  /** who came from it: the season */
  taken?: ByPlayer<number>;
  given?: ByPlayer<GivenPlayer>;
  swaps?: readonly WorldSwap[];
}

/** Lets the years pass; in each, what the career did in it happens again. */
export function* advanceSimTo(world: SimWorld, season: number, crossings: WorldCrossings): Steps<SimWorld> {
  applySimChanges(world, crossings);
  while (world.season < season) {
    yield* simulateSeason(world);
    applySimChanges(world, crossings);
  }
  return world;
}

/**
 * Each exchange once, from its season on. Who went over and came back has to arrive before he leaves. Tells who it was,
 * and nothing where whole countries changed places.
 */
export function applySimChanges(
  world: SimWorld,
  { given = {}, taken = {}, swaps = [] }: WorldCrossings,
): SimExchange | undefined {
  const arrivals = Object.entries(given).filter(([id, { season }]) => isDue(world, `given ${id}`, season));
  const came = arrivals.flatMap(([id, move]) => addPlayer(world, Number(id), move) ?? []);
  const gone = Object.keys(taken).filter((id) => isDue(world, `taken ${id}`, taken[Number(id)]!));
  const went = gone.length ? removePlayers(world, new Set(gone.map(Number))) : [];
  const due = swaps.filter(({ season }) => isDue(world, `swap ${season}`, season));
  for (const swap of due) swapCountries(world, swap);
  return due.length ? undefined : { came, went };
}

function isDue({ season, crossed }: SimWorld, crossing: string, since: number): boolean {
  if (season < since || crossed.has(crossing)) return false;
  crossed.add(crossing);
  return true;
}

/** Where his club is not known, he looks for one. */
function addPlayer(
  { clubs, free }: SimWorld,
  lid: PlayerId,
  { club: id, p }: GivenPlayer,
): SimPlace | undefined {
  const club = clubs.get(id);
  if (!club) {
    free.push({ ...p, lid, no: 0 });
    return undefined;
  }
  const { players, left = [] } = club;
  const worn = [...players, ...left.map((no) => ({ no }))];
  const keepsHis = p.no > 0 && worn.every(({ no }) => no !== p.no);
  const player = { ...p, lid, no: keepsHis ? p.no : freeShirtNumber(worn) };
  players.push(player);
  return { player, club };
}

function removePlayers(world: SimWorld, gone: ReadonlySet<PlayerId>): SimPlace[] {
  const went: SimPlace[] = [];
  const stays = ({ lid }: SimPlayer): boolean => !gone.has(lid);
  for (const club of world.clubs.values()) {
    if (club.players.every(stays)) continue;
    const leaving = club.players.filter((player) => !stays(player));
    went.push(...leaving.map((player) => ({ player, club })));
    club.left = [...(club.left ?? []), ...leaving.map(({ no }) => no)];
    club.players = club.players.filter(stays);
  }
  world.free = world.free.filter(stays);
  return went;
}

/** The manager's new country leaves the living world, his old one joins it. */
function swapCountries(world: SimWorld, { out, country, people, clubs, free = [] }: WorldSwap): void {
  for (const club of out) world.clubs.delete(club);
  world.people.set(country, people);
  world.free.push(...free.map((player) => ({ ...player })));
  for (const club of clubs) {
    const players = club.players.map((player) => ({ ...player }));
    settleClub(world, { ...club, players }, country);
  }
}
