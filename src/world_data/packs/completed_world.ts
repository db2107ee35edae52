/*
 * Serves a world's files by name, completing what a pack brings with what the game ships. The
 * index and the coaches are merged by country, with the pack's entries winning, while other files
 * come whole from one side. Completing the index also registers the shipped clubs, so reading it
 * changes the club registry.
 */
import { registerClubs } from "../../model/club_registry.ts";
import type { CoachesFile, WorldIndex } from "../world_files.ts";
import { countryOfClubId } from "../world_queries.ts";
import { readShippedFile, worldClubRef } from "../world_store.ts";

/** A pack brings some countries or all; those that it leaves out stay as they came with the game. */
export async function readPackWorld(
  name: string,
  readOwn: (name: string) => Promise<unknown>,
): Promise<unknown> {
  const own = await readOwn(name);
  // A missing index is passed on as missing, not replaced by the shipped one as other files are.
  if (name === "index") return own && completeIndex(own as WorldIndex);
  if (name === "coaches") return completeCoaches(own as CoachesFile, (await readOwn("index")) as WorldIndex);
  return own ?? readShippedFile(name);
}

async function completeIndex(own: WorldIndex): Promise<WorldIndex> {
  const { countries: shipped } = (await readShippedFile("index")) as WorldIndex;
  // rankings and the first season's cups name clubs that the pack may not have
  for (const country of shipped) {
    const clubs = country.leagues.flatMap((league) => league.clubs);
    registerClubs(
      clubs.map((club) => worldClubRef(club, country)),
      false,
    );
  }
  const known = new Set(shipped.map(({ id }) => id));
  // The shipped order stays and new countries follow: shipped a, b and the pack's b, c give a, the
  // pack's b, c.
  const countries = shipped.map((country) => own.countries.find(({ id }) => id === country.id) ?? country);
  return { ...own, countries: [...countries, ...own.countries.filter(({ id }) => !known.has(id))] };
}

async function completeCoaches(own: CoachesFile, { countries }: WorldIndex): Promise<CoachesFile> {
  const shipped = (await readShippedFile("coaches")) as CoachesFile | undefined;
  const brought = new Set(countries.map(({ id }) => id));
  // Goes by the index, not by the pack's coaches: a country it lists loses its shipped coaches
  // even if the pack names none.
  const others = (shipped?.coaches ?? []).filter(([club]) => !brought.has(countryOfClubId(club) ?? ""));
  return { ...own, coaches: [...own.coaches, ...others] };
}
