/* Players and clubs are rated from 1 to 20, in tenths. */

export const toTenths = (value: number): number => Math.round(10 * value) / 10;

/** Nobody can hope for more than the scale has. */
export const reachablePotential = (value: number): number => toTenths(Math.min(20, value));
