/*
 * Drives the living world through being made, shared, changed, rolled and rebuilt, against a small
 * served world. The current world is module state, so it is cleared after each test, along with
 * stubbed globals. The tests await a world before reading squads from it, since the lookup finds
 * none until then.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getSimWorld, setSimWorld } from "../living_world/current.ts";
import { homeWorld } from "../people/people_fixture.ts";
import { serveSmallWorld } from "../testing/small_world.ts";
import {
  currentForeignSim,
  ensureForeignCache,
  foreignSquadLookup,
  refreshLivingWorld,
  rollForeignCache,
  worldReady,
} from "./world_in_step.ts";

beforeEach(serveSmallWorld);
afterEach(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

const newCareer = (seed = 5) => ({ world: homeWorld(), seed, season: 2026, taken: {}, given: {} });

test("all who ask at once wait for one world; afterwards nobody waits", async () => {
  const career = newCareer();
  const first = ensureForeignCache(career);
  // The very same promise comes back, because a request with equal key, season and change count
  // joins the one under way.
  expect(ensureForeignCache(career)).toBe(first);
  expect(currentForeignSim(career)).toBeUndefined();
  expect(await first).toBe(true);
  expect(await ensureForeignCache(career)).toBe(false);
  expect(foreignSquadLookup(career)("eng.1-a")).toHaveLength(25);
  // Turkey is the career's own
  expect(getSimWorld()!.people.has("tur")).toBe(false);
});

test("the world of the career that was opened last stays, whichever is made first", async () => {
  const [one, other] = [newCareer(1), newCareer(2)];
  const made = await Promise.all([worldReady(one), worldReady(other)]);
  // The second request replaces the first as the current making, so the first world is dropped
  // when it is done and its caller gets false.
  expect(made).toEqual([false, true]);
  expect(currentForeignSim(other)).toBeDefined();
});

test("a summer lived through is the same as one made up for after a restart", async () => {
  const career = newCareer();
  await worldReady(career);
  const bought = foreignSquadLookup(career)("eng.1-a")![2]!;
  Object.assign(career.taken, { [bought.lid]: 2026 });
  refreshLivingWorld(career);
  expect(foreignSquadLookup(career)("eng.1-a")).toHaveLength(24);
  career.season = 2027;
  // The season has to move first: rolling only works on a world exactly one season behind the
  // career.
  expect(rollForeignCache(career)).toMatchObject({ season: 2027 });
  const kept = currentForeignSim(career)!.clubs;
  setSimWorld(undefined);
  expect(rollForeignCache(career)).toBeUndefined();
  expect(await worldReady(career)).toBe(true);
  expect(currentForeignSim(career)!.clubs).toEqual(kept);
});

test("without all of the world's files there is no world, and the next request tries again", async () => {
  const career = newCareer();
  const { fetch } = globalThis;
  vi.stubGlobal("fetch", (path: string) => (path.includes("kor") ? new Response("") : fetch(path)));
  expect(await worldReady(career)).toBe(false);
  vi.stubGlobal("fetch", fetch);
  // A failed making clears itself when it settles, so this call starts afresh instead of getting
  // the old false.
  expect(await worldReady(career)).toBe(true);
});
