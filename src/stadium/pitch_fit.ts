import { pitchLength, pitchWidth } from "../engine/constants.ts";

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

/** Shows the whole field inside a margin of so many pixels. */
export function fitPitchToCanvas(width: number, height: number, margin: number): PitchFit {
  return pitchFitOfScale(width, height, Math.min((width - 2 * margin) / 110, (height - 2 * margin) / 74.5));
}
