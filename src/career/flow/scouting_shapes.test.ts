/*
 * Runs a scouting network of fifteen played weeks through the `scouting` check, first sound and
 * then damaged. The check mends its argument in place, so the tests look at the network itself as
 * well as at the answer.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { ScoutingState } from "../../transfers/records.ts";
import { assignScoutWatch } from "../../transfers/scouting/network.ts";
import { runScoutingWeek } from "../../transfers/scouting/scouting_week.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { setSimWorld } from "../../world_data/living_world/current.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { madeCareer } from "../testing/made_career.ts";
import { scouting } from "./scouting_shapes.ts";

afterEach(() => {
  setSimWorld(undefined);
  vi.unstubAllGlobals();
});

/** After some weeks, with everything that it can hold. */
async function playedNetwork(): Promise<ScoutingState> {
  serveSmallWorld();
  const career = madeCareer();
  await worldReady(career);
  for (let week = 1; week <= 15; week++) runScoutingWeek(career, week);
  assignScoutWatch(career, 101);
  const [report] = career.scouting!.reports;
  // Marks from the manager are optional fields, set here so that the check has them to keep.
  Object.assign(report!, { read: true, keep: true });
  return structuredClone(career.scouting!);
}

test("a sound network comes back as it was", async () => {
  const network = await playedNetwork();
  const before = structuredClone(network);
  expect(scouting(network)).toBe(true);
  expect(network).toEqual(before);
});

test("of a damaged one everything sound stays", async () => {
  const network = await playedNetwork();
  const [first, second] = network.scouts;
  const { length } = network.reports;
  // 25.4 is rounded to 25 and then held at 20. The country is no text, but `job` is optional, so
  // only the job goes.
  Object.assign(first!, { ca: 25.4, job: { kind: "country", country: 7 } });
  // `taste` is required, so this scout is lost as a whole.
  Object.assign(second!, { taste: "ST" });
  Object.assign(network.reports[1]!, { notes: [] });
  // `ST` is a position, not a group, so the brief falls back to the empty one.
  Object.assign(network, { slots: 9, brief: { line: "ST", age: 0, fee: 0 }, pool: 3 });
  expect(scouting(network)).toBe(true);
  expect(network.scouts.map(({ id }) => id)).not.toContain(second!.id);
  expect(network.scouts[0]).toMatchObject({ ca: 20 });
  expect(network.scouts[0]!.job).toBeUndefined();
  expect(network.reports).toHaveLength(length - 1);
  expect(network).toMatchObject({ slots: 7, brief: { line: "" }, pool: [] });
  // Without a list of reports there is nothing to mend.
  expect(scouting({ ...network, reports: "none" })).toBe(false);
});
