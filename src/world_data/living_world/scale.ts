/* Players and clubs are rated from 1 to 20, in tenths. */

export const toTenths = (value: number): number => Math.round(10 * value) / 10;

/** What the best of a generation become, here and in the career's own country. */
const bestOfAll = 18.4;

export const reachablePotential = (now: number, promise: number): number =>
  toTenths(Math.max(now, Math.min(bestOfAll, now + promise)));
