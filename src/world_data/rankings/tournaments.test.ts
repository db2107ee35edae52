/*
 * Plays whole tournaments on the start rankings and checks what must hold for whatever the dice
 * say: the size of the field, one knockout game fewer than teams left, shoot-outs only after level
 * games, and a final that names the champion. Other tests cover the calendar, the places kept at
 * the world championship, and the squads whose players earn the caps and goals. Each tournament
 * gets new rankings, because playing one changes them.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import type { TournamentId } from "../records.ts";
import { type NationalSquadEntry, nationalCapsAndGoals, nationalSquads } from "./national_squads.ts";
import { confederationOf } from "./national_teams.ts";
import { newRankings } from "./start_tables.ts";
import { qualifyForTournament, simulateTournament, tournamentsOfYear } from "./tournaments.ts";

/**
 * Each player is one point weaker than the one before. Ids are left out, since the callers number
 * the joined list.
 */
const line = (role: NationalSquadEntry["role"], count: number, a: number): Omit<NationalSquadEntry, "id">[] =>
  Array.from({ length: count }, (_, i) => ({ nat: "TUR", role, a: a - i }));

test("every summer has its tournaments", () => {
  const years = [2027, 2028, 2029, 2030, 2031, 2034];
  expect(years.map((year) => tournamentsOfYear(year).join(" "))).toEqual([
    "afcon gold asia",
    "euro copa ofc",
    "afcon gold",
    "wc",
    "afcon gold asia",
    "wc",
  ]);
  // The remainder is 2 as in 2030, but the world championship only begins with that year.
  expect(tournamentsOfYear(2026)).toEqual([]);
});

test("a tournament goes from its groups to one champion", () => {
  // These are the sizes that come out, not those that are set. Only ten nations are open to copa,
  // so 10 >> 2 gives two groups of five in place of four groups.
  const cases: [id: TournamentId, groups: number, teams: number, knockout: number][] = [
    ["wc", 12, 48, 32],
    ["euro", 6, 24, 16],
    ["copa", 2, 10, 8],
    ["asia", 6, 24, 16],
    ["gold", 4, 16, 8],
    ["ofc", 2, 8, 4],
  ];
  for (const [id, groups, teams, knockout] of cases) {
    const rankings = newRankings(2026);
    const result = simulateTournament(rankings, id, 2030, new Map(), new SeededRandom(11));
    expect(result.groups).toHaveLength(groups);
    expect(new Set(result.groups.flat())).toEqual(new Set(result.teams));
    expect(result.teams).toHaveLength(teams);
    const later = result.games.filter(({ s }) => !s.startsWith("g"));
    expect(later).toHaveLength(knockout - 1);
    for (const { s, g, p } of result.games) {
      expect(p !== undefined).toBe(!s.startsWith("g") && g[0] === g[1]);
      // Leads of one, two and three goals end as 5-4, 5-3 and 4-2. Sorting a copy makes the check
      // the same whichever side won.
      if (p) expect(["5-4", "5-3", "4-2"]).toContain([...p].sort((a, b) => b - a).join("-"));
    }
    const final = later.at(-1)!;
    expect(final.s).toBe("f");
    expect([final.a, final.b].sort()).toEqual([result.champ, result.second].sort());
  }
});

test("the world championship keeps places for every confederation", () => {
  const teams = qualifyForTournament(newRankings(2026), "wc", new SeededRandom(1));
  expect(new Set(teams).size).toBe(48);
  for (const [conf, least] of Object.entries({
    UEFA: 16,
    CAF: 9,
    AFC: 8,
    CONMEBOL: 6,
    CONCACAF: 6,
    OFC: 1,
  })) {
    // The quotas add up to 46, so two teams come in on strength alone and a confederation may have
    // more than its share.
    expect(teams.filter((code) => confederationOf(code) === conf).length).toBeGreaterThanOrEqual(least);
  }
});

test("a nation calls up a team that can play, not only its best", () => {
  const players = [
    ...line("ST", 20, 180),
    ...line("DC", 6, 120),
    ...line("MC", 6, 110),
    ...line("GK", 4, 60),
  ].map((player, id) => ({ ...player, id }));
  const squad = nationalSquads(players).get("TUR")!;
  expect(squad).toHaveLength(23);
  // By strength alone the twenty strikers, from 180 down to 161, would fill the team before the
  // first defender at 120.
  expect(squad.slice(0, 11).map(({ role }) => role)).toEqual([
    "GK",
    ...Array(4).fill("DC"),
    ...Array(4).fill("MC"),
    ...["ST", "ST"],
  ]);
  expect(squad.filter(({ role }) => role === "GK")).toHaveLength(3);
  const played = nationalCapsAndGoals(squad, new SeededRandom(2), 4);
  for (const { id } of squad.slice(0, 11)) expect(played[id]![0]).toBe(4);
  // Places from the nineteenth on stay on the bench throughout.
  for (const { id } of squad.slice(18)) expect(played[id]).toBeUndefined();
});

test("players earn caps and goals; where a country has few, strangers score the rest", () => {
  const full = line("ST", 30, 150).map((player, i) => ({ ...player, id: i + 1 }));
  const few = full.slice(0, 3).map((player) => ({ ...player, id: player.id + 100, nat: "FRA" }));
  const squads = nationalSquads([...full, ...few], 26);
  const result = simulateTournament(newRankings(2026), "euro", 2028, squads, new SeededRandom(4));
  const goalsOf = (nat: string): number =>
    result.games.reduce((sum, { a, b, g }) => sum + (a === nat ? g[0] : b === nat ? g[1] : 0), 0);
  const credited = (from: number, to: number): number =>
    Object.entries(result.apps).reduce(
      (sum, [id, [, goals]]) => sum + (Number(id) > from && Number(id) <= to ? goals : 0),
      0,
    );
  expect(result.teams).toEqual(expect.arrayContaining(["TUR", "FRA"]));
  // A full eleven leaves no room for strangers, so every goal has a scorer. With three players,
  // eight places belong to strangers, who take goals that nobody is credited with.
  expect(credited(0, 100)).toBe(goalsOf("TUR"));
  expect(credited(100, 200)).toBeLessThan(goalsOf("FRA"));
  expect(result.boot![1]).toBe(Math.max(...Object.values(result.apps).map(([, goals]) => goals)));
});
