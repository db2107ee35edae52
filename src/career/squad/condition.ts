/** After a match; stamina is the attribute, 1 to 20. */
export function conditionAfterMatch(condition: number, minutes: number, stamina: number): number {
  return Math.max(0.55, condition - (minutes / 90) * 0.3 * (1.35 - stamina / 20));
}

/** Small enough to be stored thousands of times. */
export const toFourDecimals = (value: number): number => Math.round(value * 10_000) / 10_000;
