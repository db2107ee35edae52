/*
 * Checks the flash on the boards: its fade, the colours taken from a kit and the strobe. The times
 * are handed in, so nothing waits for a clock.
 */
import { afterEach, expect, test } from "vitest";
import { boardPanels, drawBoardFlashPanel, flashColours, flashInForce } from "./boards.ts";
import { type BoardFlash, setBoardFlash } from "./look.ts";
import { pitchFitOfScale } from "./pitch_fit.ts";
import { recordingContext } from "./testing/recording_context.ts";

afterEach(() => setBoardFlash(null));

const flash: BoardFlash = {
  kind: "goal",
  team: 0,
  from: 1000,
  until: 4800,
  colors: [["#7b1e3c", "#6cb4e4"], ["#ffd200"]],
  names: ["Karadeniz", "Güzelyalı"],
};

test("a flash fades in and out and is over when it is over", () => {
  setBoardFlash(flash);
  // 110 of 220 milliseconds after the start and 250 of 500 before the end both give 0.5; the end
  // itself no longer counts.
  const alphas = [999, 1110, 2000, 4550, 4800].map((time) => flashInForce(time)?.alpha);
  expect(alphas).toEqual([undefined, 0.5, 1, 0.5, undefined]);
});

test("stripes and lettering can be told from the ground, whatever the kit", () => {
  expect(flashColours(["#7b1e3c", "#6cb4e4"])).toEqual(["#7b1e3c", "#6cb4e4", "#6cb4e4"]);
  expect(flashColours(["#ffd200"])).toEqual(["#ffd200", "#141414", "#141414"]);
  expect(flashColours(["#101010", "#101010"])).toEqual(["#101010", "#f4f4ee", "#f4f4ee"]);
  expect(flashColours(["#0a2d6e", "#1d2c5b"])[2]).toBe("#f4f4ee");
});

test("the strobe of a goal stops after nine tenths of a second", () => {
  const panel = boardPanels(pitchFitOfScale(1050, 680, 10))[0]!;
  const strobes = (seconds: number) => {
    const { context, calls } = recordingContext();
    drawBoardFlashPanel(context, panel, 0, flash, 1, 1000 + 1000 * seconds);
    return calls.filter(({ name, fill }) => name === "fillRect" && fill === "#ffffff").length;
  };
  // The strobe is lit in even steps of 0.15 seconds: 0.35 falls in step 2, 0.2 in step 1. The last
  // two fall in steps 6 and 8, and are dark only because 0.9 has passed.
  expect([0.05, 0.2, 0.35, 0.7, 0.95, 1.25].map(strobes)).toEqual([1, 0, 1, 1, 0, 0]);
});
