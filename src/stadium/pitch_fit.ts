import { pitchLength, pitchWidth } from "../engine/constants.ts";
import type { Point } from "../engine/match_state.ts";

/** Maps pitch metres to canvas pixels. */
export interface PitchFit {
  /** canvas pixels */
  width: number;
  height: number;
  /** pixels per metre */
  s: number;
  px: (x: number) => number;
  py: (y: number) => number;
}

/** The grass in pitch metres: the field with its run-off. */
export const pitchViewBox = { x0: -5.5, x1: 110.5, y0: -3.4, y1: 71.4 } as const;

/** Centres the field on the canvas. */
export function pitchFitOfScale(width: number, height: number, s: number): PitchFit {
  const left = (width - pitchLength * s) / 2;
  const top = (height - pitchWidth * s) / 2;
  return { width, height, s, px: (x) => left + x * s, py: (y) => top + y * s };
}

/** Metres that are shown: the field, or on a large screen the first rows of the stands with it. */
export const fieldView = { x: 110, y: 74.5 } as const;
export const groundView = { x: 122, y: 84 } as const;

/** Shows so much of the ground inside a margin of so many pixels. */
export function fitPitchToCanvas(
  width: number,
  height: number,
  margin: number,
  view: Readonly<Point> = fieldView,
): PitchFit {
  const scale = Math.min((width - 2 * margin) / view.x, (height - 2 * margin) / view.y);
  return pitchFitOfScale(width, height, scale);
}
