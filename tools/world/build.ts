/*
 * Builds the world's JSON files from the source tables, and offers two smaller runs that only
 * check the club tables or list derbies. The runs share their readers, which report problems
 * through a callback and go on, so one run can show many mistakes. Building goes from readSources
 * through makeWorldFiles and worldTexts to the disk, and stops after the reading if there was a
 * complaint.
 */
import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { bigClubsAndDerbies } from "../../src/world_data/derby_groups.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import { type Blame, checkCountryClubs } from "./club_rules.ts";
import { clubTable, hasClubTable, homeClubs, type PlannedClub, readClubs, type TableClub } from "./clubs.ts";
import { type CountryPlan, homeCountryHead, readCountries } from "./countries.ts";
import { readNations, readOrigins } from "./foreigners.ts";
import { makeWorldFiles, type WorldFiles, type WorldSources } from "./make_files.ts";
import { checkClubNames, checkReserveSides } from "./name_rules.ts";
import { readNames, readPeoples } from "./names.ts";
import { type Complain, readLines, readTable } from "./tables.ts";

const builtFolder = fileURLToPath(new URL("../../public/world", import.meta.url));

/** Makes the shipped world, unless something is wrong with its sources: then it says what. */
export function buildWorld(): string[] {
  const complaints: string[] = [];
  const sources = readSources((place, reason) => complaints.push(`${place}: ${reason}`));
  if (complaints.length) return complaints;
  // The texts are complete before the old folder is removed, so an error while making them leaves
  // the former world in place.
  const texts = worldTexts(makeWorldFiles(sources));
  // The whole folder goes, or the file of a country that is no longer planned would stay behind.
  rmSync(builtFolder, { recursive: true, force: true });
  mkdirSync(builtFolder, { recursive: true });
  for (const [name, text] of texts) {
    writeFileSync(join(builtFolder, `${name}.json`), text);
  }
  return [];
}

/** The index last: while it is missing, the world counts as not made. */
export function worldTexts({
  index,
  coaches,
  countries,
  home,
  names,
}: WorldFiles): [name: string, text: string][] {
  const files = [
    ...[home, ...countries].map((file) => [file.id, file] as const),
    ["names", names],
    ["coaches", coaches],
    ["index", index],
  ] as const;
  return files.map(([name, file]) => [name, JSON.stringify(file)]);
}

/** What is wrong with the tables of clubs. Those of countries not asked for count only where names meet. */
export function checkTables(only: readonly string[] = []): string[] {
  const complaints: string[] = [];
  const complain: Complain = (place, reason) => complaints.push(`${place}: ${reason}`);
  // Every table is read even if few are asked for, because club names are compared across
  // countries. The list is narrowed afterwards by the file that each complaint begins with: "esp"
  // keeps those starting with "world/clubs/esp.tsv", and an empty list keeps everything.
  readClubTables(readCountries(complain), complain);
  const wanted = only.map((id) => `world/${clubTable(id)}`);
  return complaints.filter((text) => !wanted.length || wanted.some((file) => text.startsWith(file)));
}

/** Rivals follow from towns and levels; this lists them for a person to judge. */
export function listDerbies(): string[] {
  // Complaints are dropped, so the list can be had while the tables still have mistakes.
  const { countries, clubs } = readSources(() => undefined);
  return countries.flatMap(({ id, name }) => {
    const table = clubs.get(id) ?? [];
    const reserves = reserveTeamIds(table);
    // Reserve teams are left out before the rivals are worked out, so byId knows each club that
    // may come back in a group.
    const byId = new Map(table.filter((club) => !reserves.has(club.id)).map((club) => [club.id, club]));
    const all = [...byId.values()];
    const topTier = all.filter((club) => club.league === `${id}1`);
    const { big, derbies } = bigClubsAndDerbies(topTier, all, name);
    const write = (title: string, ids: string[]) =>
      `${title}: ${ids.map((clubId) => byId.get(clubId)!.name).join(" - ")}`;
    return [write(id, big), ...derbies.map((group) => write(`  ${byId.get(group[0]!)!.city}`, group))];
  });
}

export function readSources(complain: Complain): WorldSources {
  const countries = readCountries(complain);
  const nations = readNations(complain);
  const origins = readOrigins(nations, complain);
  const names = readNames(complain);
  for (const { id, leagues } of [...countries, homeCountryHead]) {
    // One line for the country serves all its leagues; without it, each league needs a line of its
    // own.
    if (!leagues.every((league) => origins.has(league.id) || origins.has(id))) {
      complain("world/foreigners.tsv", `no line for "${id}"`);
    }
  }
  for (const nation of nations.keys()) {
    if (!names.has(nation)) complain(`world/names/${nation}.txt`, "this list is missing");
  }
  const hashes = readTable("taken_names.tsv", ["country", "hashes"], complain);
  // The home country's clubs come from the code and not from a table, so they are added here and
  // skip the table checks. The numbers in taken come from two files, where one line may hold
  // several with blanks between.
  return {
    countries,
    clubs: new Map<string, readonly PlannedClub[]>([
      ...readClubTables(countries, complain),
      [homeCountryHead.id, homeClubs()],
    ]),
    nations,
    origins,
    names,
    peoples: readPeoples(names, complain),
    taken: new Set(
      [
        ...hashes.map(({ cells }) => cells.hashes),
        ...readLines("known_footballers.txt").map(({ text }) => text),
      ]
        .flatMap((line) => line.split(" "))
        .map(Number),
    ),
  };
}

function readClubTables(countries: readonly CountryPlan[], complain: Complain): Map<string, TableClub[]> {
  const places = new Map<string, string>();
  // Turns an id into a file and line. An id without a known place, such as the league "esp2" or a
  // club that is missing, is reported against the table of its first three letters:
  // "world/clubs/esp.tsv: esp2: …".
  const blame: Blame = (id, reason) => {
    const place = places.get(id);
    if (place) complain(place, reason);
    else complain(`world/${clubTable(id.slice(0, 3))}`, `${id}: ${reason}`);
  };
  const tables = new Map<string, TableClub[]>();
  for (const country of countries) {
    if (!hasClubTable(country.id)) {
      complain(`world/${clubTable(country.id)}`, "this table is missing");
      // The country stays out of tables, so the check of named clubs below does not complain about
      // each of its clubs again.
      continue;
    }
    const clubs = readClubs(country.id, complain);
    // This must come before the checks, as blame looks the places up; otherwise their complaints
    // would name only the table and not the line.
    for (const { id, place } of clubs) places.set(id, place);
    checkCountryClubs(country, clubs, blame);
    checkReserveSides(clubs, blame);
    tables.set(country.id, clubs);
  }
  const namedIds = readTable("named_clubs.tsv", ["id"], complain).map((row) => row.cells.id);
  for (const id of namedIds) {
    if (tables.has(id.slice(0, 3)) && !places.has(id)) blame(id, "other tables need this club");
  }
  // Names are compared over all countries at once, so this waits until the last table is read.
  checkClubNames([...tables.values()].flat(), namedIds, blame);
  return tables;
}
