/*
 * Checks the countries abroad that run beside a career, and returns each problem as a line of
 * text, so an empty list means nothing was found. The first check reads career.abroad, which lists
 * countries, leagues and club ids, and the living world from currentForeignSim, which holds the
 * players of those clubs; the two have to agree. The restart check describes the clubs as text,
 * rebuilds the shared living world and compares the descriptions, so it replaces the world that
 * other code reads.
 */
import type { Career } from "../../src/career/career.ts";
import { getCareerCountry } from "../../src/career/pyramid/league_format.ts";
import type { ClubId } from "../../src/model/ids.ts";
import { currentForeignSim, worldReady } from "../../src/world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../src/world_data/living_world/current.ts";
import { playableCountries } from "../../src/world_data/playable_countries.ts";
import type { AbroadCountry, LivingClub } from "../../src/world_data/records.ts";

/** Everything outside the manager's country that cannot be right. */
export function brokenWorld(career: Career): string[] {
  const { abroad } = career;
  const world = currentForeignSim(career);
  if (!abroad || !world) return [`the world of ${career.season} is missing`];
  const clubs = [...world.clubs.values()];
  // Player ids of all clubs in one list; it is longer than a set of the same ids as soon as one id
  // occurs twice.
  const ids = clubs.flatMap(({ players }) => players.map(({ lid }) => lid));
  const away = abroad.countries.map(({ id }) => id);
  const home = getCareerCountry(career);
  const all = playableCountries().map(({ id }) => id);
  const played = abroad.countries.flatMap(({ leagues }) => leagues.flatMap((league) => league.clubs));
  // A playable country is wrong when both sides are equal: the home country also listed abroad
  // (true, true), or another one not listed there (false, false).
  return [
    ...all.flatMap((id) => (away.includes(id) === (id === home) ? [`${id} is in the wrong world`] : [])),
    ...played.flatMap((club) => (world.clubs.has(club) ? [] : [`${club} has no players`])),
    ...abroad.countries.flatMap(misplacedClubs),
    ...clubs.flatMap(oddClub),
    ...(new Set(ids).size === ids.length ? [] : ["somebody plays for two clubs abroad"]),
  ];
}

/** Every league keeps its size; no club vanishes or stands twice. */
function misplacedClubs({ id, leagues }: AbroadCountry): string[] {
  // The sizes and clubs to expect come from playableCountries, so a country abroad that is not
  // playable throws here.
  const first = playableCountries().find((country) => country.id === id)!.leagues;
  const listed = leagues.flatMap(({ clubs }) => clubs);
  const clubs = new Set(listed);
  return [
    ...leagues.flatMap((league) => {
      // Sizes are compared league by league, but vanished clubs are sought in the whole country,
      // so a club may change its league.
      const size = first.find((other) => other.id === league.id)!.clubs.length;
      return league.clubs.length === size ? [] : [`${league.id} has ${league.clubs.length} clubs`];
    }),
    ...(clubs.size === listed.length ? [] : [`a club of ${id} stands twice`]),
    ...first.flatMap((league) =>
      league.clubs.flatMap((club) => (clubs.has(club.id) ? [] : [`${club.id} is gone`])),
    ),
  ];
}

/** A club that has just come out of a career may have no more players than it had there. */
function oddClub({ id, players, level }: LivingClub): string[] {
  const keepers = players.filter(({ pos }) => pos === "GK").length;
  return [
    ...(players.length < 16 || players.length > 34 ? [`${id} has ${players.length} players`] : []),
    ...(keepers < 2 ? [`${id} has ${keepers} goalkeepers`] : []),
    ...(level > 0 && level < 20 ? [] : [`${id} has the level ${level}`]),
  ];
}

/** Makes the living world anew, as after a restart. Tells where it is another one than that which has lived on. */
export async function remakeWorld(career: Career): Promise<string[]> {
  // Has to be taken before the world is cleared, as describeClubs reads whichever world is
  // current.
  const kept = describeClubs(career);
  setSimWorld(undefined);
  await worldReady(career);
  const anew = describeClubs(career);
  return [...kept].flatMap(([id, club]) =>
    anew.get(id) === club ? [] : [`${id} is another club after a restart`],
  );
}

function describeClubs(career: Career): Map<ClubId, string> {
  const clubs = [...(currentForeignSim(career)?.clubs.values() ?? [])];
  // Players are sorted as text, so their order in the squad makes no difference, while a changed
  // level, id or strength does.
  const describe = ({ level, players }: LivingClub): string =>
    [level, ...players.map(({ lid, ovr }) => `${lid} ${ovr}`).sort()].join();
  return new Map(clubs.map((club) => [club.id, describe(club)]));
}
