/*
 * Checks the youth team of u19.ts: moving boys in and out, their weekly game, the change of season
 * and catching up after a manager arrives late. The tests mostly start from withBoys, which adds
 * made-up boys to the real squad and makes them the whole youth team. They then change ages,
 * results, season or league directly on the career, because ensureU19Squad reacts to exactly these
 * when it is next called.
 */
import { afterEach, expect, test } from "vitest";
import type { Career } from "../career/career.ts";
import { activateCareer } from "../career/flow/activate_career.ts";
import { weekOfRound } from "../career/pyramid/tier_weeks.ts";
import { listLeagueTiers } from "../career/pyramid/tiers.ts";
import { buildClubTeam, getU19Ids } from "../career/squad/match_teams.ts";
import { endLeagues, madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import type { CareerPlayer } from "../world_data/people/records.ts";
import { addToU19, ensureU19Squad, playU19Week, removeFromU19, startU19Season } from "./u19.ts";

afterEach(() => activateCareer());

/** A squad with this many boys of 18 in its youth team. */
function withBoys(count: number): { career: Career; boys: CareerPlayer[] } {
  const career = madeCareer("corum");
  const squad = getOwnSquad(career);
  // Clones of the last player in the squad, with ids and a birth year of their own. The deep copy
  // keeps a change to one boy's roles from reaching the others.
  const boys = Array.from({ length: count }, (_, i) => ({
    ...structuredClone(squad.at(-1)!),
    id: 90_000 + i,
    born: 2008,
  }));
  squad.push(...boys);
  career.u19!.ids = boys.map(({ id }) => id);
  return { career, boys };
}

test("boys go down and come up as they are told, as long as they are young and there is room", () => {
  const { career, boys } = withBoys(22);
  const [first, second] = boys;
  // Born before 2007 means at least 20 in 2026, one year too old.
  const grown = getOwnSquad(career).find(({ born }) => born! < 2007)!;
  expect(addToU19(career, grown.id)).toBeDefined();
  removeFromU19(career, first!.id);
  career.locks[first!.id] = "xi";
  expect(addToU19(career, first!.id)).toBeUndefined();
  expect(career.locks).toEqual({});
  removeFromU19(career, second!.id);
  // The bare list is 22 long with this id, yet the next boy is let in: room is counted by
  // getU19Ids, not by the length of the list. After him the team is full.
  career.u19!.ids.push(1);
  expect(addToU19(career, second!.id)).toBeUndefined();
  expect(addToU19(career, second!.id)).toBeDefined();
  expect(getU19Ids(career).size).toBe(22);
});

test("who plays for the boys gets minutes, and stays out of the first team unless it lacks a goalkeeper", () => {
  const { career, boys } = withBoys(12);
  const lines = playU19Week(career);
  expect(lines).toHaveLength(11);
  expect(lines.every(({ mins }) => mins >= 80)).toBe(true);
  expect(career.u19!.table.filter(({ p }) => p === 1)).toHaveLength(18);
  expect(Object.keys(career.u19!.stats)).toHaveLength(11);
  // Four of the twelve are said to have played with the men in week 2, so the boys' game has to do
  // without them.
  const withTheMen = lines.slice(0, 4);
  const played = playU19Week(career, 2, withTheMen).map(({ id }) => id);
  expect(withTheMen.filter(({ id }) => played.includes(id))).toEqual([]);
  const ids = new Set(boys.map(({ id }) => id));
  const called = () => buildClubTeam(career, "corum").players.filter(({ id }) => ids.has(id));
  expect(called()).toEqual([]);
  Object.assign(boys[0]!, { roles: ["GK"], pos: "GK" });
  for (const player of getOwnSquad(career)) {
    // With the other goalkeepers banned, the first team has to call up the boy who was just made
    // one.
    if (player.roles[0] === "GK" && !ids.has(player.id)) career.status[player.id]!.ban = 3;
  }
  expect(called()).toMatchObject([{ id: boys[0]!.id, role: "GK" }]);
});

test("a new year begins with the champion's name; the grown leave before the new boys come", () => {
  const { career, boys } = withBoys(22);
  for (const boy of boys.slice(0, 3)) boy.born = 2007;
  // The most wins by far, so that the club is last season's champion when the season changes
  // below.
  Object.assign(career.u19!.table.find(({ club }) => club === "corum")!, { p: 34, w: 30 });
  const graduates = boys.slice(0, 5).map((boy, i) => ({ ...boy, id: 91_000 + i, born: 2010 }));
  // They must belong to the squad first, since the youth team is read through it.
  getOwnSquad(career).push(...graduates);
  career.season = 2027;
  startU19Season(career, graduates);
  const { ids, champs, table } = career.u19!;
  // Three of the 22 turn 20, so 19 stay and three of the five graduates find room.
  expect(ids).toEqual([...boys.slice(3), ...graduates.slice(0, 3)].map(({ id }) => id));
  expect(champs).toEqual([{ season: 2026, club: "corum" }]);
  expect(table.every(({ p }) => p === 0)).toBe(true);
  // Champion, graduates, those who have grown too old, and the closing hint.
  expect(career.inbox.at(-1)!.body).toHaveLength(4);

  // another league has had others
  career.league = listLeagueTiers(career)[1]!.clubs.slice(0, 17).concat(career.club);
  career.season = 2028;
  // The new league shares just his own club with the old table, far from more than half, so even
  // the champion of 2026 is forgotten.
  expect(ensureU19Squad(career).champs).toBeUndefined();
});

test("at a club that he joins in mid-season the boys have played as often as the men, but never ahead of them", () => {
  const career = madeCareer("corum");
  endLeagues(career);
  career.round = 17;
  for (const tier of listLeagueTiers(career)) {
    // Empties and refills the same array, so the group keeps its results object; games from week
    // 17 on are taken back.
    tier.results.splice(
      0,
      Infinity,
      ...tier.results.filter(({ round }) => weekOfRound(career, tier.at, round) < 17),
    );
  }
  // Without a youth team the career looks like that of a manager who has just arrived.
  delete career.u19;
  const { table, last } = ensureU19Squad(career);
  expect(new Set(table.map(({ p }) => p))).toEqual(new Set([16]));
  expect(last).toBeDefined();
});
