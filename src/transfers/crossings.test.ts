/*
 * Checks the moves of players between the career's own clubs and the world abroad, in both
 * directions. A career is made, worldReady is awaited, and then players are sold, taken back or
 * given away while ids, records and lists are compared. The world abroad is set outside the career
 * object, so it is cleared after each test. The last test leaves out worldReady on purpose and
 * expects a refusal that changes nothing.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { foreignClubStrength } from "../world_data/foreign_leagues/strength.ts";
import { listNationalTeamCandidates } from "../world_data/in_career/call_ups.ts";
import { findAnyPlayer } from "../world_data/in_career/foreign_clubs.ts";
import { worldReady } from "../world_data/in_career/world_in_step.ts";
import { getSimWorld, setSimWorld } from "../world_data/living_world/current.ts";
import { listSimPlayers } from "../world_data/living_world/market_abroad.ts";
import { simClubSquad } from "../world_data/living_world/people_abroad.ts";
import { nationalSquads } from "../world_data/rankings/national_squads.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { giveToForeignWorld, takeSimPlayer } from "./crossings.ts";
import { sellPlayer } from "./sales.ts";
import { listWanted } from "./scouting/candidates.ts";

beforeEach(serveSmallWorld);
afterEach(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

test("whoever goes abroad and comes back is known all the way, and nobody gets his id", async () => {
  const career = madeCareer();
  await worldReady(career);
  const [player, second, third] = getOwnSquad(career).slice(8);
  career.archive.p[player!.id] = [{ s: 2025, c: career.club, a: 3, g: 1, as: 0, r: 700 }];
  // The caps lie ready under the id he is about to get: with nobody given or taken yet, the first
  // new id abroad is 5,000,000.
  career.capsAbroad = { 5000000: { team: "TUR", a: 2, g: 1 } };
  sellPlayer(career, player!.id, "eng.1-c", 20, 1);
  expect(career.transfers.moves).toMatchObject([{ player: 5_000_000, to: "eng.1-c" }]);
  expect(career.archive.p).toHaveProperty("5000000");
  expect(findAnyPlayer(career, 5_000_000)!.club).toBe("eng.1-c");

  const back = takeSimPlayer(career, 5_000_000, career.club)!;
  expect(back).toMatchObject({ name: player!.name, ovr: player!.ovr, intl: { a: 2 } });
  expect(findAnyPlayer(career, 5_000_000)).toBeUndefined();
  expect(career.archive.p[back.id]).toHaveLength(1);
  expect(career.transfers.moves[0]!.player).toBe(back.id);

  // The first man has come back, but his id stays in the taken map, so the highest known is
  // 5,000,000 and the next one is 5,000,001.
  expect(giveToForeignWorld(career, second!.id, "eng.1-c")).toBe(5_000_001);
  // a map that was lost in loading
  career.given = {};
  // With the given map empty only the taken one still knows ids: 5,000,000 and 5,000,007. The
  // highest counts, not the first gap, hence 5,000,008.
  career.taken![5_000_007] = 2026;
  expect(giveToForeignWorld(career, third!.id, "eng.1-c")).toBe(5_000_008);
});

test("who comes and goes leaves the world abroad as if it had been looked at anew", async () => {
  const career = madeCareer();
  await worldReady(career);
  // Sorting works in place, so a copy is sorted and the squad keeps its order.
  const [sold] = [...getOwnSquad(career)].sort((a, b) => b.ovr - a.ovr);
  const look = (): unknown => {
    const list = (sort: "value" | "ovr"): unknown => listSimPlayers({ sort, limit: Infinity });
    const clubs = ["eng.1-a", "eng.1-c"];
    return {
      lists: [list("value"), list("ovr")],
      squads: clubs.map(simClubSquad),
      strengths: clubs.map((club) => foreignClubStrength(club, career.season)),
      called: nationalSquads(listNationalTeamCandidates(career)),
      scouted: ["youth", "eng"].map((job) =>
        listWanted(
          career,
          job === "youth" ? { kind: "youth" } : { kind: "country", country: job },
          { line: "", age: 0, fee: 900 },
          new Set(),
        ),
      ),
    };
  };
  const before = look();
  const bought = simClubSquad("eng.1-a")!.players[12]!;
  takeSimPlayer(career, bought.id, career.club);
  giveToForeignWorld(career, sold!.id, "eng.1-c");
  const adapted = look();
  expect(adapted).not.toEqual(before);
  // Setting the same world again must give the same picture as the step-by-step changes did.
  setSimWorld(getSimWorld());
  expect(look()).toEqual(adapted);
});

test("without the living world nobody can be taken out of it", async () => {
  const career = madeCareer();
  // A deep copy, because a change made in place would otherwise alter both sides of the
  // comparison.
  const before = structuredClone(career);
  expect(takeSimPlayer(career, 1_000_004, career.club)).toBeUndefined();
  expect(career).toEqual(before);
});
