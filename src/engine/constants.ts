/** Metres. Every point of the field lies in 0 ... 105 by 0 ... 68, the lines included. */
export const pitchLength = 105;
export const pitchWidth = 68;
export const halfwayX = 52.5;
export const pitchCentreY = 34;

/** Metres. */
export const goalHalfWidth = 3.66;
export const goalHeight = 2.44;
export const ballRadius = 0.11;
export const postRadius = 0.06;
export const runOffBehindGoal = 4.6;
export const runOffBesideTouchline = 1.7;

/** Seconds of match time added by one step. */
export const engineTick = 0.1;
/** Seconds; a loose ball flies in four of them each tick. */
export const ballSubStep = 0.025;
/** Seconds, without stoppage time. */
export const halfLength = 2700;
export const extraTimeHalfLength = 900;

/** m/s² */
export const gravity = 9.81;

/** Engine attributes are drawn toward this value, so that a match is never decided by names alone. */
export const attributeCentre = 11;
export const attributeCompression = 0.55;

export const staminaFloor = 0.55;
export const staminaScale = 0.6;

/** In the attacking coordinates of the side that attacks it. */
const penaltyAreaX = 88.5;
export const penaltyAreaHalfWidth = 20.16;
/** Metres from the goal line to the edge of a side's own penalty area. */
export const penaltyAreaDepth = 16.5;
export const penaltySpotX = 94;

/** Metres; opponents keep this distance at a restart. */
export const restartDistance = 9.15;

/** Tests a point in attacking coordinates. */
export function inPenaltyArea(x: number, y: number): boolean {
  return x > penaltyAreaX && Math.abs(y - pitchCentreY) < penaltyAreaHalfWidth;
}

/** For values that come from data: one that is not a number would spread over the whole match. */
export function finiteOr(value: number | undefined, fallback: number): number {
  return Number.isFinite(value) ? (value as number) : fallback;
}
