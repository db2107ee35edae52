/*
 * Applies the last events of a finished cup tie to a screen and listens to which sounds are asked
 * for.
 */
import { afterEach, expect, test, vi } from "vitest";
import { soundEngine } from "../stadium/sound/sound.ts";
import { applyReachedEvents } from "./reached_events.ts";
import { newTestMatch, screenOf, withHistory } from "./testing/match_fixture.ts";

// Removes the spies, since the sound engine is shared.
afterEach(() => vi.restoreAllMocks());

test("of a shoot-out and the end of a cup tie only the last whistle is heard", () => {
  const sounds = (["goal", "ooh", "boo", "whistle"] as const).map((name) => vi.spyOn(soundEngine, name));
  const match = withHistory(
    newTestMatch(3),
    [],
    [
      { t: 0, type: "pen", team: 0, ok: false },
      { t: 0, type: "fulltime" },
    ],
  );
  Object.assign(match.engine, { finished: true, winner: 0, knockout: { first: null, final: true } });
  applyReachedEvents(screenOf(match));
  // Joins the calls of all four spies, so a single extra sound from any of them would fail the
  // test.
  expect(sounds.flatMap(({ mock }) => mock.calls)).toEqual([["full"]]);
});
