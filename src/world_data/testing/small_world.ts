/*
 * Serves an invented world through a stubbed `fetch`, so that code reading the world's files needs
 * neither server nor disk. The table of countries is first expanded into full descriptions, and
 * the index and the country files are both made from these, so that ids, names and levels agree
 * between them. The stub goes in before the caches are emptied, and it stays until vitest's
 * globals are unstubbed.
 */
import { vi } from "vitest";
import { countryPlayers } from "../people/people_fixture.ts";
import type { CountryClub, WorldCountry, WorldCountryFile, WorldIndex, WorldLeague } from "../world_files.ts";
import { clearWorldCaches } from "../world_store.ts";

/** Countries with the number of clubs of each league; a letter behind the tier is its region. */
const countries: readonly (readonly [id: string, leagues: Record<string, number>, conf?: string])[] = [
  ["eng", { 1: 10, 2: 10, 3: 10, 4: 10, 5: 12, "6n": 8, "6s": 8 }],
  ["aut", { 1: 12, 2: 10 }],
  ["bih", { 1: 10, "2f": 6, "2r": 6 }],
  ["swe", { 1: 10, 2: 10 }],
  ["smr", { 1: 7 }],
  ["bra", { 1: 8, 2: 8 }, "CONMEBOL"],
  ["arg", { 1: 8 }, "CONMEBOL"],
  ["ksa", { 1: 8 }, "AFC"],
  ["jpn", { 1: 8 }, "AFC"],
  ["kor", { 1: 8 }, "AFC"],
  ["tur", { 1: 18, 2: 20 }],
];

const regions: Readonly<Record<string, string>> = { n: "North", s: "South" };

function describeCountry([id, leagues, conf]: (typeof countries)[number]): WorldCountry {
  // `Object.entries` gives the plain numbers in rising order, then keys such as "6n" as written:
  // so the top tier comes first.
  return {
    id,
    name: id.toUpperCase(),
    ...(conf && { conf }),
    leagues: Object.entries(leagues).map(([key, size]): WorldLeague => {
      // "6n" gives tier 6 and the region North; "2f" gives tier 2 and no group, as `regions` has
      // no "f". Cutting one character off works for tiers of one digit only. Levels follow from
      // the tier: the first club of tier 1 has 14 - 1.5 = 12.5, the tenth 10.7.
      const tier = Number.parseInt(key, 10);
      const group = regions[key.slice(1)];
      return {
        id: id + key,
        name: `${id} ${key}`,
        tier,
        ...(group && { group }),
        clubs: Array.from({ length: size }, (_, i) => ({
          id: `${id}.${key}-${String.fromCharCode(97 + i)}`,
          name: `${String.fromCharCode(65 + i)} ${id}${key}`,
          short: "ABC",
          colors: ["#aa0000", "#ffffff"],
          level: 14 - 1.5 * tier - i / 5,
          squad: "generated",
          geo: i - size / 2,
        })),
      };
    }),
  };
}

function fileOf(country: WorldCountry): WorldCountryFile {
  const { id, leagues } = country;
  // The club's id moves from the record to its key, and the record names its league instead.
  const clubs = leagues.flatMap((league) =>
    league.clubs.map(({ id: club, ...described }): [string, CountryClub] => [
      club,
      { ...described, league: league.id, players: countryPlayers(described.level, id.toUpperCase()) },
    ]),
  );
  return {
    ...country,
    format: "marvane-world/1",
    season: "2026-27",
    version: "1",
    license: "",
    notice: "",
    sources: [],
    leagues: leagues.map((league) => ({ ...league, clubs: league.clubs.map((club) => club.id) })),
    clubs: Object.fromEntries(clubs),
  };
}

/** Eleven countries with invented players instead of the shipped files. */
export function serveSmallWorld(): void {
  const described = countries.map(describeCountry);
  const index: WorldIndex = {
    format: "marvane-world-index/1",
    season: "2026-27",
    version: "1",
    // Turkey is built in
    countries: described.filter(({ id }) => id !== "tur"),
  };
  const files: Record<string, unknown> = { index, names: { format: "marvane-names/1", nations: {} } };
  for (const country of described) files[country.id] = fileOf(country);
  vi.stubGlobal("fetch", async (path: string) => {
    // "world/tur.json" asks for `tur`; a name without a file is answered with 404.
    const file = files[/(\w+)\.json$/.exec(path)![1]!];
    return new Response(JSON.stringify(file), { status: file ? 200 : 404 });
  });
  clearWorldCaches();
}
