/*
 * Checks the match clock and the change of ends against short hand-made event logs.
 */
import { expect, test } from "vitest";
import { matchMinute, matchPeriod, minuteLabel, toAttackingCoords } from "./match_clock.ts";
import type { MatchEvent } from "./match_state.ts";

const event = (type: MatchEvent["type"], t: number): MatchEvent => ({ type, t, team: 0 });

test("minutes are read from the log, stoppage time and extra time included", () => {
  const log = { events: [event("kickoff", 0)] };
  expect(minuteLabel(log, 2700)).toBe("45+1'");
  // Appended after the first reading, so the cached phases have to pick up new events from the
  // same array.
  log.events.push(event("halftime", 2850), event("extratime", 5800), event("ethalftime", 6760));
  const labels: [number, boolean, string][] = [
    [0, false, "1'"],
    [59.9, false, "1'"],
    [2850, true, "45+3'"],
    [2850, false, "46'"],
    [2850 + 2700, false, "90+1'"],
    [5800, true, "90+5'"],
    [5800, false, "91'"],
    [6760, false, "106'"],
    [6760 + 900, false, "120+1'"],
  ];
  // At a whistle the strict flag picks the old period: 2850 is 45+3' with it and 46' without.
  for (const [t, strict, label] of labels) expect(minuteLabel(log, t, strict), `${t}`).toBe(label);
  expect(matchMinute(log, 2850 + 900)).toBe(60);
  expect(matchPeriod(log, 6000)).toBe(3);
});

test("both coordinates turn round at half-time", () => {
  const log = { events: [event("halftime", 2800)] };
  expect(toAttackingCoords(log, 0, 100, 90, 10)).toEqual({ ax: 90, ay: 10 });
  // Turned round: 105 - 90 = 15 and 68 - 10 = 58.
  expect(toAttackingCoords(log, 0, 2800, 90, 10)).toEqual({ ax: 15, ay: 58 });
  expect(toAttackingCoords(log, 1, 2800, 90, 10)).toEqual({ ax: 90, ay: 10 });
});
