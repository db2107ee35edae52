import { afterEach, expect, test, vi } from "vitest";
import type { TeamNumber } from "../engine/match_state.ts";
import { soundEngine } from "../stadium/sound/sound.ts";
import { applyReachedEvents } from "./reached_events.ts";
import { newTestMatch, screenOf, withHistory } from "./testing/match_fixture.ts";

afterEach(() => vi.restoreAllMocks());

test("at the whistle of a cup tie the crowd cheers its own side, on neutral ground the manager's", () => {
  const roar = vi.spyOn(soundEngine, "goal");
  const cheers = (winner: TeamNumber, neutral: boolean, myTeam: TeamNumber, knockout = true) => {
    const match = withHistory(newTestMatch(3), [], [{ t: 0, type: "fulltime" }]);
    Object.assign(match, { neutral, myTeam });
    Object.assign(match.engine, { winner, knockout: knockout ? { first: null, final: true } : null });
    roar.mockClear();
    applyReachedEvents(screenOf(match));
    return roar.mock.calls.length > 0;
  };
  expect(cheers(0, false, 1)).toBe(true);
  expect(cheers(1, false, 1)).toBe(false);
  expect(cheers(1, true, 1)).toBe(true);
  expect(cheers(0, true, 1)).toBe(false);
  expect(cheers(0, false, 0, false)).toBe(false);
});
