/*
 * Sets the referee's x to the time of each record, so a looked-up position tells which record was
 * found.
 */
import { expect, test } from "vitest";
import { newMatchOfficials } from "../../stadium/officials.ts";
import { newOfficialsHistory, officialsAt, recordOfficials } from "./officials_history.ts";

test("the last 40 seconds stay known, however long playback stands still", () => {
  const history = newOfficialsHistory();
  const officials = newMatchOfficials();
  const refereeAt = (t: number) => officialsAt(history, t, newMatchOfficials())?.ref.x;
  for (let t = 0; t <= 100; t += 0.1) {
    officials.ref.x = t;
    recordOfficials(history, t, officials);
  }
  // Each repeat replaces the last record; 5000 separate ones would overrun the 3000-place ring and
  // lose 70.
  for (let frame = 0; frame < 5000; frame++) recordOfficials(history, 100.5, officials);
  expect(refereeAt(70)).toBeCloseTo(70, 0);
  expect(refereeAt(59)).toBeUndefined();
});
