/*
 * Checks the seating plan on one canvas of 1072 by 632 pixels: who sits in the right end, how far
 * the stadium is drawn past the canvas, and where stairs lie. The plan reads its look from shared
 * module state, so a hook clears it after each test and nothing set in one reaches the next.
 */
import { afterEach, expect, test } from "vitest";
import { type StadiumLook, setStadiumLook } from "./look.ts";
import { fitPitchToCanvas } from "./pitch_fit.ts";
import { isStairAisle, standOverhang, standSections } from "./stand_plan.ts";

afterEach(() => setStadiumLook(null));

const width = 1072;
const height = 632;
const fit = fitPitchToCanvas(width, height, 12);
const look: StadiumLook = { home: ["#112233"], away: ["#445566"], fill: 0.5, share: 0.1 };

const rightEnd = (changes: Partial<StadiumLook> | null) => {
  setStadiumLook(changes && { ...look, ...changes });
  const parts = standSections(fit, width, height).filter(({ x }) => x > width / 2);
  return parts.map(({ team, end, y, h }) => [team, end, Math.round(y + h)]);
};

test("the away fans get their share of the right end", () => {
  expect(rightEnd(null)).toEqual([
    [1, true, Math.round(0.3 * height)],
    [0, false, height],
  ]);
  // Three times the share is held between 0.22 and 0.6 of the height: 1.5 becomes 0.6, and 0.03
  // becomes 0.22.
  expect(rightEnd({ share: 0.5 })[0]).toEqual([1, true, Math.round(0.6 * height)]);
  expect(rightEnd({ share: 0.01 })[0]).toEqual([1, true, Math.round(0.22 * height)]);
  expect(rightEnd({ neutral: true })).toEqual([[1, true, height]]);
});

test("a tifo needs room around the pitch", () => {
  setStadiumLook(look);
  expect(standOverhang(fit, height)).toMatchObject({ l: expect.any(Number), t: 0, b: 0 });
  const narrow = standOverhang(fit, height).l;
  setStadiumLook({ ...look, wide: true });
  const wide = standOverhang(fit, height);
  expect(wide.l - narrow).toBeCloseTo(30 * fit.s, -1);
  expect(Math.min(wide.t, wide.b)).toBeGreaterThan(0);
  expect(standSections(fit, width, height).map(({ team }) => team)).toEqual([0, 1, 0, -1, -1]);
});

test("stairs run up every twelve and a half metres", () => {
  // The first aisle is centred on 6.25 m and 1.1 m wide, so it spans 5.7 to 6.8 m on either side
  // of the centre line.
  const stairs = [0, 5.6, 5.8, 6.25, -6.7, 6.9, 18.75, -31.25, 12.5].map(isStairAisle);
  expect(stairs).toEqual([false, false, true, true, true, false, true, true, false]);
});
