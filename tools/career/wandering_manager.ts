import type { Career } from "../../src/career/career.ts";
import { restoreCareer } from "../../src/career/flow/restore_career.ts";
import { takeJob } from "../../src/career/flow/take_job.ts";
import { getCareerCountry } from "../../src/career/pyramid/league_format.ts";
import { getTopLeagueTable } from "../../src/career/pyramid/tables.ts";
import { isAbroadLeagueReady } from "../../src/club/manager/offers_abroad.ts";
import type { ClubId, CountryId } from "../../src/model/ids.ts";
import { foreignLeagueTable } from "../../src/world_data/foreign_leagues/league_table.ts";
import { currentForeignSim, worldReady } from "../../src/world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../src/world_data/living_world/current.ts";
import { loadCountry } from "../../src/world_data/world_store.ts";

/** Large and small, with one league and with seven, of both calendars. */
const route: readonly CountryId[] = ["eng", "bra", "bih", "nor", "smr", "sco", "kor", "ksa"];

/** Seasons that he stays, in turn. */
const stays = [2, 3];

/** A manager who is at home nowhere: all countries of his route are played match by match. */
export function packBags(career: Career): void {
  career.playable = [getCareerCountry(career), ...route];
}

/**
 * Once his time has come he signs abroad, or at home again if he is there. Tells what got lost on the way; nothing if
 * he stays.
 */
export async function wanderOn(career: Career): Promise<string[] | undefined> {
  const { season, seed, swaps = [] } = career;
  if (season - (swaps.at(-1)?.season ?? 2025) < stays[season % stays.length]!) return undefined;
  const from = getCareerCountry(career);
  const home = career.home0 ?? from;
  const others = route.filter((id) => id !== home);
  const to = from === home ? others[(seed + season) % others.length]! : home;
  await loadCountry(to);
  const club = pickClub(career, to);
  career.jobs = [{ club, country: to, round: career.round - 1 }];
  const before = noteDown(career);
  return takeJob(career, club) ? findLosses(career, from, before) : [`${club} could not be taken`];
}

function pickClub(career: Career, to: CountryId): ClubId {
  const country = career.abroad!.countries.find(({ id }) => id === to)!;
  const clubs = country.leagues
    .flatMap((league) => league.clubs)
    .filter((club) => isAbroadLeagueReady(career, country, club));
  return clubs[(7 * career.season) % clubs.length]!;
}

interface Notes {
  season: number;
  table: ClubId[];
  /** by club */
  squads: Map<ClubId, string>;
  rows: number;
}

const countRows = ({ archive }: Career): number =>
  Object.values(archive.p).reduce((sum, rows) => sum + rows.length, 0);

const namesOf = (players: readonly { name: string }[]): string =>
  players
    .map(({ name }) => name)
    .sort()
    .join();

function noteDown(career: Career): Notes {
  const clubs = Object.values(career.world.clubs).filter(({ id }) =>
    // whoever is on loan goes back first
    career.loans?.every(({ from, to }) => from !== id && to !== id),
  );
  return {
    season: career.season,
    table: getTopLeagueTable(career).map(({ club }) => club),
    squads: new Map(clubs.map(({ id, players }) => [id, namesOf(players)])),
    rows: countRows(career),
  };
}

function findLosses(career: Career, from: CountryId, { season, table, squads, rows }: Notes): string[] {
  const { world, abroad, archive, status } = career;
  const living = currentForeignSim(career)!;
  const left = abroad!.countries.find(({ id }) => id === from)!;
  const players = [...Object.values(world.clubs).flatMap((squad) => squad.players), ...world.free];
  const fresh = players.filter(({ id }) => status[id]?.apps).length;
  const wrong: string[] = [];
  if (countRows(career) !== rows + fresh) wrong.push("seasons of players are missing");
  if (players.some(({ id }) => status[id]?.apps && !archive.p[id])) wrong.push("a player has no past");
  // a summer may have passed
  if (career.season > season) return wrong;
  for (const [club, names] of squads) {
    if (namesOf(living.clubs.get(club)?.players ?? []) !== names) wrong.push(`${club} has other players`);
  }
  const kept = foreignLeagueTable(left.leagues[0]!).map(({ club }) => club);
  if (kept.join() !== table.join()) wrong.push(`the table of ${from} is another one`);
  return wrong;
}

/** As on the next day: from the save, with the living world made anew. */
export async function reopen(career: Career): Promise<Career> {
  const restored = restoreCareer(JSON.parse(JSON.stringify(career)));
  setSimWorld(undefined);
  await worldReady(restored);
  return restored;
}
