/*
 * Builds all the world's files from the sources, parses them back from their texts and checks them
 * as a whole: sizes, cross-references, squads, names and nations. The shared variables are filled
 * once before the tests, which then read them; the first test builds everything a second time and
 * so leaves a fresh reading in sources. Many expected numbers describe the present sources, so new
 * clubs or countries can call for new numbers here.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { countryCodeNames } from "../../src/i18n/country_tables.ts";
import { builtInClubIds, builtInClubs } from "../../src/model/club_registry.ts";
import { foldedNameHash } from "../../src/model/hashes.ts";
import { clubHonours } from "../../src/model/honour_tables.ts";
import { isBlockedName } from "../../src/model/name_tables.ts";
import { positionCodes } from "../../src/model/positions.ts";
import { SeededRandom } from "../../src/model/random.ts";
import { clubCityOverrides } from "../../src/world_data/club_cities.ts";
import { countryNames } from "../../src/world_data/name_lists.ts";
import { drawPerson, worldPeople } from "../../src/world_data/people/newcomers.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import { lineOfRole } from "../../src/world_data/squad_template.ts";
import type {
  CoachesFile,
  CountryClub,
  CountryPlayer,
  WorldCountryFile,
  WorldIndex,
} from "../../src/world_data/world_files.ts";
import { loadWorldNames } from "../../src/world_data/world_store.ts";
import { drawYouthNation, youthOrigins } from "../../src/world_data/youth_origins.ts";
import { readSources, worldTexts } from "./build.ts";
import { makeWorldFiles, type WorldSources } from "./make_files.ts";
import { bestElevenMean } from "./squads.ts";

// The files are read back from their texts: what JSON drops must not be missed.
let texts: Map<string, string>;
let index: WorldIndex;
let coaches: CoachesFile;
let countries: WorldCountryFile[];
/** Turkey's, whose clubs the index does not hold, and the others */
let home: WorldCountryFile;
let clubs: [id: string, club: CountryClub][];
let everyClub: [id: string, club: CountryClub][];
let players: CountryPlayer[];
let sources: WorldSources;

/**
 * Complaints are gathered first, so a failure shows the whole list and not just its first entry.
 * It also sets sources, which later tests compare the files with.
 */
const makeTexts = () => {
  const complaints: string[] = [];
  sources = readSources((place, reason) => complaints.push(`${place}: ${reason}`));
  expect(complaints).toEqual([]);
  return new Map(worldTexts(makeWorldFiles(sources)));
};
/**
 * A name that is not among the texts gives undefined, which JSON.parse refuses, so a lacking file
 * stops the tests at once.
 */
const read = <T>(name: string): T => JSON.parse(texts.get(name)!);

// The order counts: the texts come first, then the index, whose ids say which country files to
// read. The countries keep the order of the index, and a later test pairs them by position.
beforeAll(() => {
  texts = makeTexts();
  index = read("index");
  coaches = read("coaches");
  countries = index.countries.map(({ id }) => read(id));
  home = read("tur");
  clubs = countries.flatMap((file) => Object.entries(file.clubs));
  everyClub = [...Object.entries(home.clubs), ...clubs];
  players = everyClub.flatMap(([, club]) => club.players);
});

test("the same sources give the same files, none of them large", () => {
  // Spread into arrays, the maps must also agree in the order of their entries, which toEqual does
  // not ask of maps themselves.
  expect([...makeTexts()]).toEqual([...texts]);
  // Millions of bytes in UTF-8, where an accented letter takes more than one.
  const size = (text: string) => new TextEncoder().encode(text).length / 1e6;
  expect(size(texts.get("eng")!)).toBeGreaterThan(0.5);
  expect(size(texts.get("eng")!)).toBeLessThan(0.8);
  expect(size([...texts.values()].join(""))).toBeLessThan(8.5);
});

test("the world has the countries and leagues that the competitions count on", () => {
  const ids = index.countries.map((country) => country.id);
  expect(ids.slice(0, 16).join(" ")).toBe("eng esp ita ger fra por ned bel bra arg gre sco ksa pol aut sui");
  expect(new Set(ids).size).toBe(61);
  expect(ids).not.toContain("tur");
  expect(ids).not.toContain("lie");
  const outside = index.countries.filter((country) => country.conf).map(({ id, conf }) => `${id} ${conf}`);
  expect(outside.sort().join(", ")).toBe(
    "arg CONMEBOL, bra CONMEBOL, chi CONMEBOL, col CONMEBOL, jpn AFC, kor AFC, ksa AFC, uru CONMEBOL",
  );
  const sizes = new Map(
    index.countries.flatMap((country) => country.leagues.map((league) => [league.id, league.clubs.length])),
  );
  // splits, a cup of four and cups with early and late entrants need these numbers
  const fixed = { eng1: 20, eng2: 24, esp1: 20, sco1: 12, den1: 12, aut1: 12, ita1: 20, ita2: 20 };
  expect(Object.fromEntries(Object.keys(fixed).map((id) => [id, sizes.get(id)]))).toEqual(fixed);
  for (const { id, leagues } of index.countries) {
    // A country without a first league fails here too: undefined % 2 is NaN, not 0.
    expect(sizes.get(`${id}1`)! % 2, id).toBe(0);
    expect(Math.max(...leagues.map((league) => league.tier)), id).toBeLessThanOrEqual(id === "eng" ? 6 : 2);
    expect(leagues.flatMap((league) => league.clubs).length, id).toBeLessThanOrEqual(189);
  }
  expect(clubs).toHaveLength(1836);
});

test("the index, the countries' files and the list of coaches say the same", () => {
  for (const [i, file] of countries.entries()) {
    const { id, leagues } = index.countries[i]!;
    expect(file.id).toBe(id);
    // The index holds the shared facts of each club inside its league, the country's file only the
    // ids there, with the clubs kept apart. The ids are picked out so that the two can be
    // compared.
    expect(file.leagues).toEqual(
      leagues.map((league) => ({ ...league, clubs: league.clubs.map((club) => club.id) })),
    );
    for (const league of leagues) {
      for (const { id: clubId, ...shared } of league.clubs) {
        // The club in the country's file may hold more than the index, such as its players, but
        // what both hold must agree.
        expect(file.clubs[clubId]).toMatchObject({ ...shared, league: league.id });
      }
    }
  }
  // Compared in order: the list follows the countries of the index and the clubs within them, and
  // leaves out the home country.
  expect(coaches.coaches).toEqual(clubs.map(([id, { coach }]) => [id, coach!.name, coach!.nat]));
});

test("tables elsewhere name clubs that exist, in the towns where they play", () => {
  const byId = new Map(clubs);
  for (const id of clubHonours.keys()) expect(byId.has(id) || builtInClubIds.has(id), id).toBe(true);
  // An id that no longer exists gives undefined, which is no town, so it fails as well.
  for (const [id, city] of Object.entries(clubCityOverrides)) expect(byId.get(id)?.city, id).toBe(city);
});

test("the built-in clubs have squads of their own", () => {
  const known = builtInClubs.map(({ id, name, level }) => [id, name, level]);
  expect(Object.entries(home.clubs).map(([id, { name, level }]) => [id, name, level])).toEqual(known);
});

test("every squad can play, and is as strong as its club", () => {
  const faults: string[] = [];
  // The limits repeat those used when squads are drawn: ages 17 to 37, heights 160 to 206,
  // strengths 3.5 to 18 in steps of 0.1, and a best eleven 0.2 above the club's level. At level 10
  // their mean may lie between about 10.1 and 10.3. The outfield lines have two possible counts
  // because the last man is picked at random from several roles.
  for (const [id, { level, players }] of everyClub) {
    const count = (pos: string) => players.filter((player) => player.pos === pos).length;
    const ages = players.map((player) => 2026 - player.born!);
    const isFine =
      players.length === 26 &&
      count("GK") === 3 &&
      [8, 9].includes(count("DF")) &&
      [8, 9].includes(count("MF")) &&
      [5, 6].includes(count("FW")) &&
      Math.abs(bestElevenMean(players) - level - 0.2) <= 0.1 &&
      new Set(players.map((player) => player.no)).size === 26 &&
      Math.min(...ages) >= 17 &&
      Math.max(...ages) <= 37 &&
      ages.filter((age) => age <= 20).length >= 3 &&
      players.every(
        ({ no, pos, roles, ovr, height }) =>
          no! >= 1 &&
          no! <= 99 &&
          roles.every((role) => positionCodes.includes(role)) &&
          pos === lineOfRole[roles[0]!] &&
          ovr >= 3.5 &&
          ovr <= 18 &&
          Number(ovr.toFixed(1)) === ovr &&
          height! >= 160 &&
          height! <= 206,
      );
    if (!isFine) faults.push(id);
  }
  expect(faults).toEqual([]);
});

test("everybody has a name of his own, and nobody an actual footballer's", () => {
  const people = everyClub.flatMap(([, club]) => [
    club.coach!.name,
    club.president!,
    ...club.players.map((player) => player.name),
  ]);
  // Coaches and presidents count as well, so a player may not share a name with either, even in
  // another country.
  expect(new Set(people).size).toBe(people.length);
  const word = "\\p{Lu}[\\p{Ll}\\p{M}]+";
  // One given name, perhaps with a hyphen, then a surname that may begin small and have several
  // parts: "Jan-Ole van Berg" fits, "J. Berg" does not.
  const pattern = new RegExp(`^${word}(-${word})? \\p{L}[\\p{L}\\p{M}' -]*\\p{Ll}$`, "u");
  expect(
    people.filter(
      (name) =>
        !pattern.test(name) ||
        name.length > 40 ||
        isBlockedName(name) ||
        sources.taken.has(foldedNameHash(name)),
    ),
  ).toEqual([]);
});

test("nor does anybody who comes up later in a career", async () => {
  // The names just built stand in for the download. They must be loaded before the first person is
  // drawn.
  vi.stubGlobal("fetch", async () => new Response(texts.get("names")));
  await loadWorldNames();
  vi.unstubAllGlobals();
  const random = new SeededRandom(11);
  const newcomers = [home, ...countries].flatMap((file) => {
    const people = worldPeople(file);
    // A sample from each country; the fixed seed makes a failure come back the same.
    return Array.from({ length: 150 }, () => drawPerson(people, random).name);
  });
  expect(newcomers.filter((name) => sources.taken.has(foldedNameHash(name)))).toEqual([]);
});

test("both names come from one people, the frequent ones often", () => {
  const crossed = players.filter(({ name, nat }) => {
    // Split at the first blank, as only surnames may hold more: "Jan van Berg" gives "Jan" and
    // "van Berg". Both halves must then occur in the same entry of the nation's names.
    const [given, surname] = [name.slice(0, name.indexOf(" ")), name.slice(name.indexOf(" ") + 1)];
    return !sources.names
      .get(nat)!
      .some(({ first, last }) => first.includes(given) && last.includes(surname));
  });
  expect(crossed.map(({ name, nat }) => `${name} ${nat}`)).toEqual([]);

  const shareOf = (nation: string, surnames: string) => {
    const all = players.filter(({ nat }) => nat === nation);
    const words = surnames.split(" ");
    return all.filter(({ name }) => words.includes(name.slice(name.indexOf(" ") + 1))).length / all.length;
  };
  const english = shareOf("ENG", "Smith Jones Taylor Brown Williams Wilson Johnson Davies Robinson Wright");
  expect(english).toBeGreaterThan(0.05);
  expect(english).toBeLessThan(0.1);
  expect(shareOf("KOR", "Kim Lee Park Choi Jung")).toBeGreaterThan(0.4);
  // The blank before the name keeps out longer surnames with the same ending. The largest number
  // must be exactly 3, so some squad has to reach it and none may pass it.
  const kims = everyClub.map(([, club]) => club.players.filter(({ name }) => name.endsWith(" Kim")).length);
  expect(Math.max(...kims)).toBe(3);
});

test("every nation can send a team that fits its place in the world", () => {
  const faults = [...sources.nations].filter(([nation, { eleven, yearly }]) => {
    const own = players.filter(({ nat }) => nat === nation);
    const keepers = own.filter(({ pos }) => pos === "GK");
    // The mean is divided by 11 however few players there are, so a nation short of men comes out
    // too weak. Strength is compared only where yearly is above 0.
    const isFar = yearly > 0 && Math.abs(bestElevenMean(own) - eleven) > 2;
    return !countryCodeNames[nation] || own.length < 30 || keepers.length < 3 || isFar;
  });
  expect(faults).toEqual([]);
  expect(new Set(players.map(({ nat }) => nat)).size).toBe(sources.nations.size);
});

test("forty years on, the newcomers still make a squad for every nation", () => {
  const random = new SeededRandom(40);
  const files = [home, ...countries].map((file) => ({
    places: Object.keys(file.clubs).length * 1.35,
    origins: youthOrigins(file),
  }));
  for (const { origins } of files) {
    // Two digits allow the sum to be off by less than 0.005, which leaves room for rounded shares.
    expect(origins.reduce((sum, { share }) => sum + share, 0)).toBeCloseTo(1, 2);
  }
  // of those who play then, none has begun more than 15 years before
  const counts = new Map([...sources.nations.keys()].map((nation) => [nation, 0]));
  for (const { places, origins } of files) {
    // A country with 18 clubs has 24.3 places, and 15 years of them make 364.5, so 365 newcomers
    // are drawn.
    for (let i = 0; i < places * 15; i++) {
      const nation = drawYouthNation(origins, random);
      counts.set(nation, counts.get(nation)! + 1);
    }
  }
  // Each nation was entered with 0, so one that is never drawn shows up here too. A squad has 26
  // men.
  expect([...counts].filter(([, count]) => count < 26)).toEqual([]);
});

test("every country names its youth", () => {
  for (const file of [home, ...countries]) {
    const names = countryNames(file);
    expect(
      names.reduce((sum, { share }) => sum + share, 0),
      file.id,
    ).toBeCloseTo(1);
    for (const { share, first, last } of names) {
      // The more often a list is used, the more pairs of names it must offer: 40 first and 40 last
      // names at a share of 0.5 give 1600 / 0.5 = 3200, just enough.
      expect((first.length * last.length) / share, `${file.id} ${first[0]} ${last[0]}`).toBeGreaterThan(3000);
    }
  }
});

test("reserve sides are the boys of a club that is there", () => {
  // Each country's clubs are handed over on their own, so a reserve side is looked for only among
  // clubs of its country.
  const reserves = countries.flatMap((file) => [
    ...reserveTeamIds(Object.entries(file.clubs).map(([id, { name }]) => ({ id, name }))),
  ]);
  expect(reserves).toHaveLength(12);
  const byId = new Map(clubs);
  for (const id of reserves) {
    // Boys in these squads are drawn at 22 at most, the third choices at 20.
    expect(Math.max(...byId.get(id)!.players.map((player) => 2026 - player.born!)), id).toBeLessThan(23);
  }
});
