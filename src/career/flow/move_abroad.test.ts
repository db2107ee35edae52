/*
 * Tests what happens when a manager takes a job in another country, comes home again, or is
 * refused. The tests run on the real world data from the public folder, and a helper brings a
 * career to the end of its first season with chosen countries playable. A job offer is then
 * written straight into the career and taken, and the tables, players, archives and season names
 * are compared with what was noted before the move. The loaded world is shared by all the tests
 * and cleared after the last one.
 */
import { readFileSync } from "node:fs";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { buildJobTalkChair } from "../../club/manager/contract_talks.ts";
import { adjustRepForCountry } from "../../club/manager/reputation_abroad.ts";
import { continentalSeasonName, seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { foreignLeagueTable } from "../../world_data/foreign_leagues/league_table.ts";
import { projectForeignLeagues } from "../../world_data/foreign_leagues/projection.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { currentForeignSim, worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import {
  clearWorldCaches,
  homeCountry,
  loadCountry,
  loadWorldIndex,
  loadWorldNames,
} from "../../world_data/world_store.ts";
import type { Career } from "../career.ts";
import { careerSeasonName } from "../past_seasons.ts";
import { getTopLeagueTable } from "../pyramid/tables.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { activateCareer } from "./activate_career.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { startNewSeason } from "./new_season.ts";
import { restoreCareer } from "./restore_career.ts";
import { takeJob } from "./take_job.ts";

beforeAll(async () => {
  // Lets the loaders read from disk instead of a server. It must be in place before the first
  // load, and the paths count from the working directory.
  vi.stubGlobal("fetch", async (path: string) => new Response(readFileSync(`public/${path}`)));
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
  await loadCountry(homeCountry);
});
// The stub, the simulated world, the caches and the active career live outside the tests, so each
// is reset here.
afterAll(() => {
  vi.unstubAllGlobals();
  setSimWorld(undefined);
  clearWorldCaches();
  activateCareer();
});

/** At the end of its first season, with the leagues of these countries played match by match. */
async function closedSeason(...playable: CountryId[]): Promise<Career> {
  // The home country is always among the playable ones, and the list is set before the world is
  // made ready for this career.
  const career = madeCareer("besiktas");
  career.playable = ["tur", ...playable];
  await worldReady(career);
  endSeason(career);
  return career;
}

/**
 * Runs the season to its end in order: leagues abroad, own leagues, European rounds, then the
 * closing. The cup games still waiting are deleted just before it, so that none is pending when
 * the season is closed.
 */
function endSeason(career: Career): void {
  syncForeignLeagues(career);
  endLeagues(career);
  advanceEuropeanRounds(career, true);
  for (const game of ["cupNext", "euroNext", "contiNext"] as const) delete career[game];
  closeSeasonIfDone(career);
}

/**
 * Replaces all offers with this single one, dated a round back, and returns whether the job was
 * taken.
 */
function sign(career: Career, club: ClubId, country: CountryId): boolean {
  career.jobs = [{ club, country, round: career.round - 1 }];
  return takeJob(career, club);
}

/**
 * Despite the assertion this gives undefined for a country that is not in the list abroad, and the
 * first test uses that to show that the manager's present country has left it.
 */
const countryOf = ({ abroad }: Career, id: CountryId) => abroad!.countries.find((other) => other.id === id)!;
const orderOf = (table: readonly { club: ClubId }[]): ClubId[] => table.map(({ club }) => club);

/** Wherever he plays: abroad, or in the career's country. */
function whereIs(career: Career, name: string) {
  const abroad = [...currentForeignSim(career)!.clubs.values()].flatMap(({ players }) => players);
  const atHome = Object.values(career.world.clubs).flatMap(({ players }) => players);
  // A player is found by lid abroad and by id at home. Exactly one hit over both means that the
  // move neither lost him nor left a second copy.
  const ids = [
    ...abroad.flatMap((player) => (player.name === name ? [player.lid] : [])),
    ...atHome.flatMap((player) => (player.name === name ? [player.id] : [])),
  ];
  expect(ids).toHaveLength(1);
  return { id: ids[0]!, ...findAnyPlayer(career, ids[0]!)! };
}

test("who signs abroad finds the leagues that he read about, and his old men play on; so it is when he comes home", async () => {
  const career = await closedSeason("aut");
  // The man to follow is the first in the squad born after 2003. He gets an archive line and caps
  // of his own, so that both can be recognised once his id has changed.
  const [hero] = getOwnSquad(career).filter(({ born }) => born! > 2003);
  career.archive.p[hero!.id] = [{ s: 2026, c: "besiktas", a: 30, g: 7, as: 3, r: 712 }];
  hero!.intl = { team: "Türkiye", a: 12, g: 2 };
  const club = countryOf(career, "aut").leagues[0]!.clubs[2]!;
  // The table, the projection and the reputation are noted before signing, because the move
  // changes the places they are read from.
  const read = orderOf(foreignLeagueTable(countryOf(career, "aut").leagues[0]!));
  const next = projectForeignLeagues(career, "aut", club)!;
  const [table, reputation] = [orderOf(getTopLeagueTable(career)), adjustRepForCountry(career, "aut")];

  expect(sign(career, club, "aut")).toBe(true);
  expect(career).toMatchObject({ club, rep: reputation, moved: 2026, home0: "tur", season: 2026 });
  // The two countries change places: the foreign table he read becomes his own league's, and the
  // one he left can now be read from abroad.
  expect(orderOf(getTopLeagueTable(career))).toEqual(read);
  expect(orderOf(foreignLeagueTable(countryOf(career, "tur").leagues[0]!))).toEqual(table);
  expect(countryOf(career, "aut")).toBeUndefined();
  const away = whereIs(career, hero!.name);
  // His archive must be found under the new id, with the 7 goals entered above.
  expect([away.club, away.player.intl, career.archive.p[away.id]?.[0]?.g]).toEqual([
    "besiktas",
    hero!.intl,
    7,
  ]);
  const text = JSON.stringify(career);
  // Both sides go through JSON, so the comparison is about what a saved career can hold; a field
  // that is undefined does not count.
  expect(JSON.parse(JSON.stringify(restoreCareer(JSON.parse(text))))).toEqual(JSON.parse(text));

  // Caps won meanwhile are to be added to those he had: 12 and 3 make 15 games, 2 and 1 make 3
  // goals.
  career.capsAbroad = { [away.id]: { team: "Türkiye", a: 3, g: 1 } };
  startNewSeason(career);
  // Sorted copies are compared, since only the membership of the two leagues matters and not the
  // order.
  expect([career.league, career.lower].map((clubs) => [...clubs].sort())).toEqual(
    [next.league, next.lower].map((clubs) => [...clubs].sort()),
  );
  endSeason(career);
  expect(sign(career, "galatasaray", "tur")).toBe(true);
  expect(career).toMatchObject({ home0: "tur", season: 2027 });
  expect(career.world.nation).toBeUndefined();
  const back = whereIs(career, hero!.name);
  expect(career.archive.p[back.id]?.[0]?.g).toBe(7);
  // The caps are checked only if his club is in the home world at that time; the archive line
  // above is checked wherever he is.
  if (career.world.clubs[back.club]) expect(back.player.intl).toEqual({ team: "Türkiye", a: 15, g: 3 });
  // nobody has the number of somebody else
  const converted = career.swaps!.flatMap(({ clubs }) => clubs.flatMap(({ players }) => players));
  // A set drops duplicates, so equal sizes prove that no number was given out twice over all the
  // moves.
  expect(new Set(converted.map(({ lid }) => lid)).size).toBe(converted.length);
  startNewSeason(career);
  expect([career.league.length, career.lower.length]).toEqual([18, 20]);
});

test("where the year turns at another time he takes over when the season there has ended", async () => {
  const career = await closedSeason("swe");
  const running = countryOf(career, "swe");
  // Collects the Swedish champions in order, first that of the season already finished; two more
  // follow as the seasons end.
  const champions = [running.last!.table[0]];
  // Noted before signing, to show by the count of results that the league was played on beyond
  // this point.
  const played = running.leagues[0]!.played;
  // Reads the cup's history afresh at each call, so the later calls show one more season each
  // time.
  const finalsFarAway = (): string[] => {
    const cup = career.abroad!.conti!.find(({ id }) => id === "sam")!;
    return cup.hist!.map(({ s }) => continentalSeasonName("sam", s));
  };
  expect(sign(career, running.leagues[0]!.clubs[0]!, "swe")).toBe(true);
  // the season 2026 of a league that plays in 2027
  expect([career.season, career.euro!.season, career.results.length > 8 * played]).toEqual([
    2026,
    2027,
    true,
  ]);
  expect(finalsFarAway()).toEqual(["2026", "2027"]);
  champions.push(getTopLeagueTable(career)[0]!.club);
  // The other countries must not be carried forward along with the Swedish season.
  expect([countryOf(career, "tur").year, countryOf(career, "eng").year]).toEqual([2026, 2026]);

  startNewSeason(career);
  endSeason(career);
  champions.push(getTopLeagueTable(career)[0]!.club);
  expect(sign(career, "samsunspor", "tur")).toBe(true);
  // from the autumn of 2028 into the summer of 2029
  expect([career.season, career.euro!.season]).toEqual([2028, 2028]);
  expect(finalsFarAway()).toEqual(["2026", "2027", "2028"]);
  const { x, c } = career.archive;
  // Takes the season and the Swedish champion from the archive entries that have one. The list
  // above must match in order: index 0 belongs to 2026, index 1 to 2027 and index 2 to 2028.
  const known = x!.flatMap(({ s, k }) => (k["swe"] ? [[s, k["swe"].l[0]![2][0]]] : []));
  expect(known).toEqual(champions.map((club, i) => [2026 + i, club]));
  expect(c[champions[2]!]).toContainEqual(expect.objectContaining({ s: 2028, k: "swe", pos: 1 }));
  // and his own books call each season what his clubs' books call it
  const names = career.history.map(({ club, season }) => seasonNameAt(club, season));
  expect(names).toEqual(["2026-27", "2028"]);
  const own = career.history.at(-1)!;
  expect(c[own.club]).toContainEqual(expect.objectContaining({ s: own.season, pos: own.pos }));
  // The season numbered 2027 is called 2028, because he spent it in a league that plays a year
  // after its number; the seasons around it span two years.
  expect([2026, 2027, 2028].map((season) => careerSeasonName(career, season))).toEqual([
    "2026-27",
    "2028",
    "2028-29",
  ]);
  startNewSeason(career);
  expect([career.season, career.league.length]).toEqual([2029, 18]);
});

test("a club that goes down to a third league asks of him there what its offer said", async () => {
  const career = await closedSeason("eng");
  await loadCountry("eng");
  // The club is taken from the moves of the last season, as one that goes to the third tier.
  const [club] = countryOf(career, "eng").last!.moves!.find(([, tier]) => tier === 3)!;
  career.jobs = [{ club, country: "eng", round: 34 }];
  // The target is read from the job talk before he signs, so that the new season's goal can be
  // held against what was offered.
  const { target } = buildJobTalkChair(career, club);
  expect(takeJob(career, club)).toBe(true);
  startNewSeason(career);
  expect([getMyTier(career), career.goal.target]).toEqual([3, target]);
});

test("nobody moves before the season has ended, nor while the world abroad is missing", async () => {
  const career = await closedSeason("aut");
  const club = countryOf(career, "aut").leagues[0]!.clubs[0]!;
  career.jobs = [{ club, country: "aut", round: 34 }];
  // A deep copy, so that the comparison at the end also notices changes inside nested objects.
  const before = structuredClone(career);
  setSimWorld(undefined);
  expect(takeJob(career, club)).toBe(false);
  // The world is brought back first, so that the second refusal can only come from the season that
  // is not closed.
  await worldReady(career);
  // The career without its close record stands for a season still running. It shares its nested
  // objects with the original, so a change made to them in the refused attempt would show below.
  const { close, ...running } = career;
  expect(takeJob(running, club)).toBe(false);
  expect(career).toEqual(before);
});
