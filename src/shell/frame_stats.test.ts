/*
 * Checks frameStats on its own, then the text buildPerformanceReport makes of three screens.
 */
import { expect, test } from "vitest";
import { buildPerformanceReport, frameStats } from "./frame_stats.ts";

test("the report lists measured screens, the longest first", () => {
  const steady = Array.from({ length: 99 }, () => 16.7);
  // 0 and 2500 are dropped, so 100 intervals lasting 1703.3 ms remain: 58.7 fps, rounded to 59.
  expect(frameStats([...steady, 50, 0, 2500])).toEqual({
    fps: 59,
    p50: 16.7,
    p95: 16.7,
    max: 50,
    long: 1,
    n: 100,
  });
  expect(frameStats([])).toEqual({ fps: 0, p50: 0, p95: 0, max: 0, long: 0, n: 0 });
  const report = buildPerformanceReport(
    { restarts: 2 },
    new Map([
      ["menu:home", { frames: steady, ms: 1650 }],
      ["menu:saves", { frames: steady.slice(0, 9), ms: 9e6 }],
      ["match:saha", { frames: [...steady, 50], ms: 40_400 }],
    ]),
  );
  // "menu:saves" has the most time but only 9 frames, one short of the 10 needed.
  expect(report.split("\n")).toEqual([
    "Marvane 11 performance report",
    "restarts: 2",
    "",
    "match:saha (40 s): 59 fps · median 16.7 ms · p95 16.7 ms · max 50 ms · long 1/100",
    "menu:home (2 s): 60 fps · median 16.7 ms · p95 16.7 ms · max 17 ms · long 0/99",
  ]);
});
