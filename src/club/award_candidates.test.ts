/*
 * Checks two edge cases of who may win an award: a top scorer who is not among the best of his own
 * club, and a foreign country whose year is still running. Both tests change a made career step by
 * step and list the candidates again after each change, so the order of the steps matters.
 */
import { expect, test, vi } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import type { AbroadCountry } from "../world_data/records.ts";
import { listAwardCandidates } from "./award_candidates.ts";
import { openAwardBallot } from "./ballot.ts";

// Squads abroad become one forward of level 18, enough to be picked at any age. His id is the
// length of the club's name, so esp.first and esp.second give 9 and 10 and stay apart.
vi.mock("../world_data/in_career/world_in_step.ts", async (load) => ({
  ...(await load<object>()),
  foreignSquadLookup: () => (club: string) => [{ lid: club.length, name: club, pos: "FW", ovr: 18 }],
}));

test("a league's top scorer stands on the ballot, however many of his club are better", () => {
  const career = madeCareer();
  const club = career.league[0]!;
  const players = career.world.clubs[club]!.players;
  for (const player of players) Object.assign(player, { ovr: 16, born: 1998 });
  const scorer = players.at(-1)!;
  // One level below his mates he sorts behind the six who pass by rank, so only the goals can
  // bring him in.
  scorer.ovr = 15;
  const isListed = () => listAwardCandidates(career).some(({ name }) => name === scorer.name);
  expect(isListed()).toBe(false);
  career.status[scorer.id]!.goals = 39;
  expect(isListed()).toBe(true);
  for (const { id, players: others } of Object.values(career.world.clubs)) {
    if (id !== club && career.league.includes(id)) Object.assign(others[0]!, { ovr: 18, born: 1998 });
  }
  const isOnBallot = (): boolean => {
    // With a vote of this season in place, openAwardBallot would return at once and the old list
    // would be read again.
    delete career.worldVote;
    openAwardBallot(career, 30);
    return career.worldVote!.list.some(({ name }) => name === scorer.name);
  };
  expect(isOnBallot()).toBe(true);
  // whoever comes second to a man not good enough stands for nobody
  const humble = career.world.clubs[career.league[1]!]!.players.at(-1)!;
  // Level 8 is below both limits at home, so the man with 40 goals is no candidate, and the one
  // with 39 is no longer the top scorer.
  humble.ovr = 8;
  career.status[humble.id]!.goals = 40;
  expect(isOnBallot()).toBe(false);
});

test("a country in the middle of its own year is still that of its last champions", () => {
  const career = madeCareer();
  const clubs = ["esp.first", "esp.second"];
  const league = { id: "esp1", tier: 1, clubs, played: 9, rows: clubs.map((_, i) => [9, 9 - i, 0, i, 9, 0]) };
  const country = { id: "esp", leagues: [league], cup: {}, last: { table: [...clubs].reverse() } };
  const championsOf = (more: Partial<AbroadCountry>): string[] => {
    career.abroad = { countries: [{ ...country, ...more }] } as never;
    return listAwardCandidates(career).flatMap(({ country: of, club, honours = [] }) =>
      of === "esp" && honours.includes("lig şampiyonu") ? [club] : [],
    );
  };
  expect(championsOf({})).toEqual(["esp.first"]);
  // A year without done makes the reversed table of last count; once done is set, the current rows
  // count again.
  expect(championsOf({ year: 2027 })).toEqual(["esp.second"]);
  expect(championsOf({ year: 2027, done: true })).toEqual(["esp.first"]);
});
