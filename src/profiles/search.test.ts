/*
 * Holds the searches for players, clubs and coaches against a small world loaded once for the
 * whole run. The player search is compared with a plain pass over everybody, the others with
 * single expected hits. All tests share one career, and some change it by releasing a player,
 * adding a report or marking a coach as interim, so what a test leaves behind is seen by those
 * after it.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import type { Career } from "../career/career.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { freeAgentClubId } from "../career/whereabouts.ts";
import { compareNames } from "../competitions/leagues/name_order.ts";
import { getClubName } from "../model/club_registry.ts";
import { preferredFoot } from "../model/feet.ts";
import type { PlayerId } from "../model/ids.ts";
import { estimateAbilityOfPlayer } from "../transfers/scouting/estimate.ts";
import { refreshLivingWorld, worldReady } from "../world_data/in_career/world_in_step.ts";
import { getSimWorld, setSimWorld } from "../world_data/living_world/current.ts";
import { simPlayerForCareer } from "../world_data/living_world/people_abroad.ts";
import { releasePlayer } from "../world_data/people/player_places.ts";
import { playerMarketValue } from "../world_data/people/values.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { searchClubs } from "./search_clubs.ts";
import { searchCoaches } from "./search_coaches.ts";
import { countActiveFilters, type DatabaseFilter, defaultDatabaseFilter } from "./search_filter.ts";
import { filePlayersAbroad, playersAbroad } from "./search_index.ts";
import { type PlayerSearchRow, searchPlayers } from "./search_players.ts";
import { foldSearchText } from "./search_text.ts";

let career: Career;

// The order counts: the small world must be served before the career waits for it, and the players
// abroad are filed from the world that is then ready.
beforeAll(async () => {
  serveSmallWorld();
  career = madeCareer();
  await worldReady(career);
  await filePlayersAbroad();
});
afterAll(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

const asking = (change: Partial<DatabaseFilter>): DatabaseFilter => ({ ...defaultDatabaseFilter, ...change });
/**
 * Some players carry a lid, others an id; reading both through here lets one comparison serve home
 * and abroad.
 */
const idOf = ({ player }: PlayerSearchRow): PlayerId => ("lid" in player ? player.lid : player.id);

test.each([
  ["İSTANBUL", "istanbul"],
  ["ISPARTA", "ısparta"],
  ["Øyvind Sørloth", "oyvind sorloth"],
  ["Łukasz Đurić", "lukasz duric"],
  ["Élodie Groß", "elodie gross"],
  ["Əliyev", "aliyev"],
  ["O'Brien", "obrien"],
  ["Al-Hilal", "al hilal"],
])("%s is found by typing %s", (name, typed) => {
  // Both sides are folded, so a case demands that they end up alike and does not fix the folded
  // string itself.
  expect(foldSearchText(name)).toBe(foldSearchText(typed));
});

/** Everybody, looked at one by one. */
function everybody() {
  const { world, season } = career;
  const home = Object.values(world.clubs).flatMap(({ id, players }) =>
    players.map((player) => ({ player, club: id })),
  );
  const free = world.free.map((player) => ({ player, club: freeAgentClubId }));
  // Players abroad are turned into the career's form first, so that value, age and estimate are
  // worked out the same way for everyone.
  const abroad = [...getSimWorld()!.clubs.values()].flatMap(({ id, players }) =>
    players.map((player) => ({ player: simPlayerForCareer(player), club: id })),
  );
  // Home, free, abroad is also the order in which ties stay, because sort is stable. The age is a
  // difference of years: born in 2005, a player is 21 in season 2026.
  return [...home, ...free, ...abroad].map((row) => ({
    ...row,
    value: playerMarketValue(row.player, season),
    age: season - row.player.born!,
    seen: estimateAbilityOfPlayer(career, row.player, row.club),
  }));
}
type Row = ReturnType<typeof everybody>[number];

/**
 * Ranks by the estimate the manager sees, not by a player's true ability; equal estimates go by
 * market value.
 */
const byAbility = (a: Row, b: Row): number => b.seen.ca - a.seen.ca || b.value - a.value;
/**
 * The text has to be folded already, hence "an" for the typed " An ".
 */
const likes = (text: string) => (row: Row) =>
  [row.player.name, getClubName(row.club)].some((name) => foldSearchText(name).includes(text));
/**
 * A range of 140 to 160 has its middle at 150 and so just passes the filter "150".
 */
const midPotential = ({ seen }: Row): number => (seen.paLo + seen.paHi) / 2;

// Each case pairs a filter with the same condition and order written out by hand. The age groups
// include their ends: u21 takes 21, mid takes 22 to 29.
test.each<[Partial<DatabaseFilter>, (row: Row) => boolean, (a: Row, b: Row) => number]>([
  [{}, () => true, byAbility],
  [{ q: " An ", sort: "value" }, likes("an"), (a, b) => b.value - a.value],
  [
    { pos: "DF", age: "u21", sort: "name" },
    ({ player, age }) => player.pos === "DF" && age <= 21,
    (a, b) => compareNames(a.player.name, b.player.name),
  ],
  [{ pot: "150" }, (row) => midPotential(row) >= 150, byAbility],
  [
    { foot: "L", nat: "foreign", sort: "age", age: "mid" },
    ({ player, age }) => preferredFoot(player) === "L" && player.nat !== "TUR" && age >= 22 && age <= 29,
    (a, b) => a.age - b.age,
  ],
])("%o finds whom one would find by looking at everybody", (change, passes, order) => {
  const { rows, total } = searchPlayers(career, asking(change));
  const expected = everybody().filter(passes).sort(order);
  // The total counts every match, while the rows are compared with the first 40 only.
  expect(total).toBe(expected.length);
  expect(rows.map(({ player, seen }) => [player.name, seen.ca, seen.paHi])).toEqual(
    expected.slice(0, 40).map(({ player, seen }) => [player.name, seen.ca, seen.paHi]),
  );
});

test("a league, a contract or no club at all narrows it down to the career's country", () => {
  // The high limit keeps the page from cutting off clubs that the sets below expect.
  const clubsOf = (change: Partial<DatabaseFilter>): Set<string> =>
    new Set(searchPlayers(career, asking({ limit: 2000, ...change })).rows.map(({ club }) => club));
  expect(clubsOf({ league: "1" })).toEqual(new Set(career.league));
  expect(clubsOf({ league: "2" })).toEqual(new Set(career.lower));
  expect(clubsOf({ league: "free" })).toEqual(new Set([freeAgentClubId]));
  expect(clubsOf({ q: "serbest" })).toEqual(new Set([freeAgentClubId]));
  expect(clubsOf({ league: "abroad" }).has(career.club)).toBe(false);
  const leaving = searchPlayers(career, asking({ ending: true, limit: 2000 })).rows;
  // Without this the loop below would pass on an empty list.
  expect(leaving.length).toBeGreaterThan(0);
  for (const row of leaving) {
    expect(career.contracts[idOf(row)]!.until).toBe(career.season + 1);
  }
});

test("whoever moves is found where he is now, and a scout's report is believed at once", async () => {
  const own = career.world.clubs[career.club]!.players[5]!;
  // Compares ids as well, since another player may match the same name.
  const clubOf = (name: string, id: PlayerId): string | undefined =>
    searchPlayers(career, asking({ q: name })).rows.find((row) => idOf(row) === id)?.club;
  expect(clubOf(own.name, own.id)).toBe(career.club);
  releasePlayer(career.world, own.id, career.season);
  // Asked again straight after the release, with no filing in between.
  expect(clubOf(own.name, own.id)).toBe(freeAgentClubId);

  // The default order puts the highest estimate first, so this is the player whom a poor report
  // must move the furthest.
  const [best] = searchPlayers(career, asking({ league: "abroad" })).rows;
  const id = idOf(best!);
  const report = { player: id, season: career.season, ca: 33, pa: 33, by: "Scout", scout: 1 };
  career.scouting!.reports.unshift(report as never);
  // An estimate lowered to 33 drops him off the first page, though the players abroad have not
  // been filed again.
  expect(searchPlayers(career, asking({ league: "abroad" })).rows.map(idOf)).not.toContain(id);

  // Marks him as taken without giving him a club at home, so after the refresh and new filing he
  // is found nowhere.
  career.taken = { [id]: career.season };
  refreshLivingWorld(career);
  expect(playersAbroad(), "the old cards are gone").toBeUndefined();
  expect(await filePlayersAbroad()).toBe(true);
  expect(clubOf(best!.player.name, id)).toBeUndefined();
});

test("clubs by name, town or country: those at home first, then the greatest", () => {
  const { rows, total } = searchClubs(career, asking({ kind: "c", limit: 500 }));
  expect(total).toBe(rows.length);
  // Clubs abroad have tier 0; 99 puts them behind the home tiers, as the search does.
  const tiers = rows.map(({ tier }) => tier || 99);
  expect(tiers).toEqual([...tiers].sort((a, b) => a - b));
  const find = (change: Partial<DatabaseFilter>): string[] =>
    searchClubs(career, asking({ kind: "c", ...change })).rows.map(({ club }) => club.id);
  expect(find({ q: "istanbul" })).toContain("besiktas");
  expect(find({ q: "aut 1" })[0]).toBe("aut.1-a");
  // The same text finds nothing here because league "1" means the career's own first tier, and
  // this club is abroad.
  expect(find({ q: "aut 1", league: "1" })).toEqual([]);
});

test("coaches: the manager first, caretakers never, those without a club by that word", () => {
  const [id] = Object.keys(career.world.coaches);
  // The change stays in the shared career; the first coach on the list is now a caretaker and must
  // be missing from the rows.
  career.world.coaches[id!]!.interim = true;
  const { rows } = searchCoaches(career, { q: "", limit: 200 });
  expect(rows[0]).toMatchObject({ name: career.manager, circle: "me" });
  expect(rows.map((row) => row.id)).not.toContain(id);
  const clubless = searchCoaches(career, { q: "kulupsuz", limit: 200 }).rows;
  expect(clubless).toHaveLength(career.world.freeCoaches.length);
  // These ids have the form that findCoach reads as an index into the free coaches.
  expect(clubless[0]!.id).toMatch(/^!\d+$/);
});

test("the filter key counts what is set", () => {
  expect(countActiveFilters(asking({}))).toBe(0);
  expect(countActiveFilters(asking({ sort: "age", pos: "GK", ending: true }))).toBe(3);
  // Only filters that apply to the kind count: a position means nothing for clubs, and the league
  // does not count for "t".
  expect(countActiveFilters(asking({ kind: "c", league: "1", pos: "GK" }))).toBe(1);
  expect(countActiveFilters(asking({ kind: "t", league: "1" }))).toBe(0);
});
