/*
 * Checks whose shirt number the stoppage overlay draws, and when. Stub discs collect the numbers,
 * while the stoppage is set to chosen shares of its hold and drawn once for each.
 */
import { expect, test } from "vitest";
import { pitchFitOfScale } from "../../stadium/pitch_fit.ts";
import { recordingContext } from "../../stadium/testing/recording_context.ts";
import { buildStoppageBridge, isWalkingOff } from "../playback/bridges.ts";
import type { MatchRun } from "../state.ts";
import { frameAt, newTestMatch, screenOf, withHistory } from "../testing/match_fixture.ts";
import { drawDecisionOverlay } from "./decision_drawing.ts";

/** The shirt numbers that are drawn over the players at these shares of the hold. */
function numbersDrawn(match: MatchRun, shares: readonly number[]): number[][] {
  let numbers: number[] = [];
  const disc = {
    draw: () => undefined,
    // The number is the fifth argument; the four before it are skipped.
    drawNumber: (...[, , , , number]: number[]) => numbers.push(number!),
  };
  match.playerDiscs = [
    [disc, disc],
    [disc, disc],
  ] as unknown as MatchRun["playerDiscs"];
  const screen = screenOf(match, {
    pitchContext: recordingContext().context as CanvasRenderingContext2D,
    pitchFit: pitchFitOfScale(1050, 680, 10),
    canvasPixelRatio: 1,
  });
  // Built only now, so the changes that a test makes to its match beforehand are in place.
  const bridge = buildStoppageBridge(screen, 1);
  match.activeStoppage = bridge;
  return shares.map((share) => {
    // A fresh array for each share, since the one before has already been handed out as a result.
    numbers = [];
    bridge.elapsed = share * bridge.hold;
    drawDecisionOverlay(screen, bridge, 0);
    return numbers;
  });
}

const frames = [frameAt(99.8), frameAt(100.2), frameAt(130)];

test("on the stretcher lies the injured player, not the one who has come on for him", () => {
  const match = withHistory(newTestMatch(1), frames, [{ t: 100, type: "injury", team: 1, player: 15 }]);
  const { appeared } = match.engine;
  const hurt = appeared[15]!;
  hurt.off = 100.1;
  // The substitute shares the injured player's slot but has his own id and number, so a lookup by
  // slot could find 99 instead.
  appeared.push({ ...hurt, def: { ...hurt.def, id: 22, number: 99 }, on: 100.1, off: undefined });
  const { number } = hurt.def;
  expect(numbersDrawn(match, [0.2, 0.8])).toEqual([[number], [number]]);
});

test("who is sent off does not wait for the free kick", () => {
  const match = withHistory(newTestMatch(1), frames, [{ t: 100, type: "red", team: 0, player: 4 }]);
  // At 0.9 the hold still runs; 1.01 is just past it, when the walk has begun.
  const { number } = match.engine.who(4)!;
  // until the card has been seen he stands among the others, who are drawn elsewhere
  expect(numbersDrawn(match, [0.9, 1.01])).toEqual([[], [number]]);
  // The stoppage is still active and stands where the last share left it, past its hold.
  expect([isWalkingOff(match, 4), isWalkingOff(match, 5)]).toEqual([true, false]);
});
