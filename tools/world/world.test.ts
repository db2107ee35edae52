import { beforeAll, expect, test } from "vitest";
import { countryCodeNames } from "../../src/i18n/country_tables.ts";
import { builtInClubIds } from "../../src/model/club_registry.ts";
import { foldedNameHash } from "../../src/model/hashes.ts";
import { clubHonours } from "../../src/model/honour_tables.ts";
import { isBlockedName } from "../../src/model/name_tables.ts";
import { positionCodes } from "../../src/model/positions.ts";
import { clubCityOverrides } from "../../src/world_data/club_cities.ts";
import { buildNameLists } from "../../src/world_data/name_lists.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import { lineOfRole } from "../../src/world_data/squad_template.ts";
import type {
  CoachesFile,
  CountryClub,
  WorldCountryFile,
  WorldIndex,
} from "../../src/world_data/world_files.ts";
import { readSources, worldTexts } from "./build.ts";
import { makeWorldFiles } from "./make_files.ts";
import { bestElevenMean } from "./squads.ts";

// The files are read back from their texts: what JSON drops must not be missed.
let texts: Map<string, string>;
let index: WorldIndex;
let coaches: CoachesFile;
let countries: WorldCountryFile[];
let clubs: [id: string, club: CountryClub][];

const makeTexts = () => {
  const complaints: string[] = [];
  const sources = readSources((place, reason) => complaints.push(`${place}: ${reason}`));
  expect(complaints).toEqual([]);
  return new Map(worldTexts(makeWorldFiles(sources)));
};
const read = <T>(name: string): T => JSON.parse(texts.get(name)!);

beforeAll(() => {
  texts = makeTexts();
  index = read("index");
  coaches = read("coaches");
  countries = index.countries.map(({ id }) => read(id));
  clubs = countries.flatMap((file) => Object.entries(file.clubs));
});

test("the same sources give the same files, none of them large", () => {
  expect([...makeTexts()]).toEqual([...texts]);
  const size = (text: string) => new TextEncoder().encode(text).length / 1e6;
  expect(size(texts.get("eng")!)).toBeGreaterThan(0.5);
  expect(size(texts.get("eng")!)).toBeLessThan(0.8);
  expect(size([...texts.values()].join(""))).toBeLessThan(8);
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
    expect(file.leagues).toEqual(
      leagues.map((league) => ({ ...league, clubs: league.clubs.map((club) => club.id) })),
    );
    for (const league of leagues) {
      for (const { id: clubId, ...shared } of league.clubs) {
        expect(file.clubs[clubId]).toMatchObject({ ...shared, league: league.id });
      }
    }
  }
  expect(coaches.coaches).toEqual(clubs.map(([id, { coach }]) => [id, coach!.name, coach!.nat]));
});

test("tables elsewhere name clubs that exist, in the towns where they play", () => {
  const byId = new Map(clubs);
  for (const id of clubHonours.keys()) expect(byId.has(id) || builtInClubIds.has(id), id).toBe(true);
  for (const [id, city] of Object.entries(clubCityOverrides)) expect(byId.get(id)?.city, id).toBe(city);
});

test("every squad can play, and is as strong as its club", () => {
  const faults: string[] = [];
  for (const [id, { level, players }] of clubs) {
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
  const people = clubs.flatMap(([, club]) => [
    club.coach!.name,
    club.president!,
    ...club.players.map((player) => player.name),
  ]);
  expect(new Set(people).size).toBe(people.length);
  const taken = countries.flatMap((file) => file.taken ?? []);
  expect(Math.max(...taken)).toBeLessThan(2 ** 24);
  const hashes = new Set(taken);
  const word = "\\p{Lu}[\\p{Ll}\\p{M}]+";
  const pattern = new RegExp(`^${word}(-${word})? \\p{L}[\\p{L}\\p{M}' -]*\\p{Ll}$`, "u");
  expect(
    people.filter(
      (name) =>
        !pattern.test(name) || name.length > 40 || isBlockedName(name) || hashes.has(foldedNameHash(name)),
    ),
  ).toEqual([]);
});

test("every nation can send a team, and every country name its youth", () => {
  const players = clubs.flatMap(([, club]) => club.players);
  const nations = new Map<string, number>();
  for (const { nat } of players) nations.set(nat, (nations.get(nat) ?? 0) + 1);
  expect(nations.size).toBe(117);
  expect([...nations].filter(([nat, count]) => count < 26 || !countryCodeNames[nat])).toEqual([]);
  for (const { id, clubs: own } of countries) {
    const local = Object.values(own).flatMap((club) =>
      club.players.filter((player) => player.nat === id.toUpperCase()),
    );
    expect(local.length, id).toBeGreaterThanOrEqual(40);
    const { first, last } = buildNameLists(local);
    expect(first.length, id).toBeGreaterThanOrEqual(40);
    expect(last.length, id).toBeGreaterThanOrEqual(80);
  }
});

test("reserve sides are the boys of a club that is there", () => {
  const reserves = countries.flatMap((file) => [
    ...reserveTeamIds(Object.entries(file.clubs).map(([id, { name }]) => ({ id, name }))),
  ]);
  expect(reserves).toHaveLength(12);
  const byId = new Map(clubs);
  for (const id of reserves) {
    expect(Math.max(...byId.get(id)!.players.map((player) => 2026 - player.born!)), id).toBeLessThan(23);
  }
});
