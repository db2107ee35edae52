/*
 * Runs stoppage bridges over a small made-up match whose record has a gap of 30 seconds between
 * frames 1 and 2. Some cases only build a bridge and check the plan: decision, hold, move and
 * celebration. Others step it with a time step until a dressing room is due, a replay has ended or
 * the gap is crossed. The last case checks where the referee stands.
 */
import { expect, test } from "vitest";
import type { MatchEvent } from "../../engine/match_state.ts";
import { frameAt, newTestMatch, screenOf, withHistory } from "../testing/match_fixture.ts";
import {
  bridgeProgress,
  buildStoppageBridge,
  endCrossedBridge,
  isStretchered,
  stepStoppageBridge,
} from "./bridges.ts";
import { advanceFrameCursor } from "./playback.ts";
import { refereeStandOff } from "./stoppage_officials.ts";

const blank = newTestMatch(1);

/** Play stops at 100 s and goes on at 130 s. */
function stop(events: Partial<MatchEvent>[], settings = {}) {
  const match = withHistory(
    blank,
    [frameAt(99.8), frameAt(100), frameAt(130, 20), frameAt(130.2, 20)],
    events,
  );
  // The cursor rests on the last frame before the gap, which is why the bridges here are built
  // with index 1.
  match.frameIndex = 1;
  match.playbackTime = 100;
  return screenOf(match, settings);
}

/**
 * With the key moments off, a routine stop keeps its decision and its full time.
 */
const manual = { keyMomentsMode: false, chosenSpeed: 1 };

test("a stop shows the decision that weighs most, with all that belongs to it", () => {
  const foul = { t: 100, type: "foul", team: 0, player: 4 } as const;
  const cards = [
    { t: 100, type: "yellow", team: 0, player: 4 },
    { t: 100, type: "red", team: 0, player: 4 },
  ] as const;
  const spot = { t: 100.1, type: "penalty", team: 1, x: 11, y: 34 } as const;
  const injury = { t: 100, type: "injury", team: 1, player: 15 } as const;

  // Yellow and red for the same player in one stop count as a second yellow.
  const second = buildStoppageBridge(stop([foul, ...cards], manual), 1);
  expect(second.decision).toMatchObject({ kind: "red", card: { colour: "red", second: true, slot: 4 } });
  // The penalty takes over kind, team and spot, while the card found before it stays attached.
  const penalty = buildStoppageBridge(stop([foul, cards[0], spot], manual), 1);
  expect(penalty.decision).toMatchObject({
    kind: "penalty",
    team: 1,
    spot: { x: 11 },
    card: { colour: "yellow" },
  });
  // An injury is added to the card as `hurt` and does not replace it.
  const hurt = buildStoppageBridge(stop([foul, cards[0], injury], manual), 1);
  expect(hurt).toMatchObject({ hold: 3.4, decision: { kind: "yellow", hurt: { slot: 15 } } });
});

test("the stretcher takes only a player who is replaced", () => {
  const screen = stop([{ t: 100, type: "injury", team: 1, player: 15 }], manual);
  const { match } = screen;
  const isCarried = () => {
    // Built anew for each question, since `carried` is settled when the decision is found and
    // would not notice the later change to `off`.
    match.activeStoppage = buildStoppageBridge(screen, 1);
    return isStretchered(match, 15);
  };
  expect(isCarried()).toBe(false);
  match.engine.appeared[15]!.off = 100.1;
  expect(isCarried()).toBe(true);
});

test("routine stops pass unseen in the key moments, and take their time at chosen speeds", () => {
  // The event is 0.1 s older than the last frame before the gap, but within the 0.25 s that still
  // count as part of the stop.
  const offside = [{ t: 99.9, type: "offside", team: 0, player: 9 }] as const;
  expect(buildStoppageBridge(stop([...offside]), 1)).toMatchObject({ decision: null, hold: 0, move: 0.04 });
  expect(buildStoppageBridge(stop([...offside], manual), 1)).toMatchObject({ hold: 1.9, move: 1.1 });
  expect(buildStoppageBridge(stop([], manual), 1)).toMatchObject({ decision: null, hold: 0, move: 1.1 });
});

test("a goal is celebrated by its scorer, an own goal by the nearest of the other side", () => {
  const goal = { t: 100, type: "goal", team: 0, player: 8 } as const;
  const plan = buildStoppageBridge(stop([goal]), 1).celebration!;
  expect(plan).toMatchObject({ scorer: 8, scoring: 0, goalX: 0 });
  const own = { t: 100, type: "goal", team: 1, other: 3, detail: "own" } as const;
  // The event names no `player`, so the scorer is looked up among the side that profits. Its slots
  // are 11 to 21, and 11 is the keeper, who is passed over.
  expect(buildStoppageBridge(stop([own]), 1).celebration!.scorer).toBeGreaterThan(11);
});

test("a break opens its dressing room after the whistle, and is crossed in the dark", () => {
  const screen = stop([{ t: 100.1, type: "halftime", team: 0 }]);
  // Half time is itself the decision here, so the room is due on the first step, before any time
  // has elapsed.
  expect(stepStoppageBridge(screen, 1, 0.016)).toBe("half");
  // Playback starts from the whistle at 100.1 and not from the last frame at 100.
  expect(screen.match.playbackTime).toBe(100.1);
  // Until the scene is marked as done, each step would return the room again and the bridge would
  // stand still.
  screen.match.scenesDone.halfTime = true;
  expect(stepStoppageBridge(screen, 1, 0.016)).toBeNull();
  const bridge = screen.match.activeStoppage!;
  // A break does not glide: the whole gap is jumped at hold plus half the move, which lies between
  // 2.1 and 2.2 s.
  expect([1.6, 2.1, 2.2].map((elapsed) => bridgeProgress({ ...bridge, elapsed }))).toEqual([0, 0, 1]);
});

test("before extra time the dressing room opens once the whistle has been heard", () => {
  const screen = stop([{ t: 100.1, type: "extratime", team: 0 }]);
  const { match } = screen;
  let room = stepStoppageBridge(screen, 1, 0.1);
  expect(room, "the whistle comes first").toBeNull();
  // Extra time waits for the hold to pass. The limit of 100 steps, 10 s in all, makes a room that
  // never comes a failed test instead of an endless loop.
  for (let i = 0; i < 100 && !room; i++) room = stepStoppageBridge(screen, 1, 0.1);
  expect([room, match.playbackTime < 130]).toEqual(["et", true]);
  match.scenesDone.extraTime = true;
  expect(stepStoppageBridge(screen, 1, 0.1)).toBeNull();
});

test("what is replayed at a break is seen to its end before the dressing room opens", () => {
  const player = { team: 0, player: 4 } as const;
  const screen = stop(
    [
      { t: 99.9, type: "foul", ...player },
      { t: 100, type: "red", ...player },
      { t: 100, type: "halftime", team: 0 },
    ],
    manual,
  );
  let replayed = 0;
  // The red card outweighs the half-time whistle as decision, so the room waits for the hold, and
  // also for the replay that follows it.
  for (let room = null; !room; room = stepStoppageBridge(screen, 1, 0.1)) {
    if (screen.match.activeReplay) replayed += 0.1;
  }
  expect(replayed).toBeGreaterThan(3);
  expect(screen.match.activeReplay).toBeNull();
});

test("a cut is bridged once, even when nothing is recorded behind it yet", () => {
  const screen = stop([], manual);
  const { match } = screen;
  // Leaves the frame at 130 s as the last one, so nothing is recorded beyond the gap.
  match.engine.frames.length = 3;
  expect(advanceFrameCursor(match)).toBe(true);
  // Without events the hold is 0 and the move 1.1 s, so a single counted step of 1.2 s crosses the
  // gap.
  for (let i = 0; i < 80 && !match.activeStoppage?.elapsed; i++) stepStoppageBridge(screen, 1, 1.2);
  endCrossedBridge(match);
  expect([match.activeStoppage, match.playbackTime]).toEqual([null, 130]);
  expect(advanceFrameCursor(match)).toBe(false);
});

test("the referee finds a free place near the spot", () => {
  // He stands exactly 3.2 m from the spot, on the very circle where the referee looks for a place.
  const players = [{ x: 14.2, y: 34, team: 0 as const }];
  const place = refereeStandOff({ players }, { x: 11, y: 34 }, 3.2);
  expect(Math.hypot(place.x - 11, place.y - 34)).toBeCloseTo(3.2);
  expect(Math.hypot(place.x - 14.2, place.y - 34)).toBeGreaterThan(1.5);
});
