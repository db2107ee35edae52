/*
 * Gives a player the blank figures that a season starts from, and reads such figures back: whether
 * he can play, his mean rating and its text.
 */
import { dualNumber } from "../../i18n/dual_builders.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { LeagueFigures, PlayerStatus } from "./records.ts";

export function newPlayerStatus(): PlayerStatus {
  return {
    cond: 1,
    morale: 0.1,
    form: [],
    yellows: 0,
    ban: 0,
    apps: 0,
    mins: 0,
    goals: 0,
    assists: 0,
    rsum: 0,
    ycards: 0,
    reds: 0,
  };
}

export function isAvailable(status?: PlayerStatus): boolean {
  // A player without a record counts as available; an injury or a ban above 0 keeps him out.
  return !status || (!status.inj && status.ban <= 0);
}

/** Of the season's match ratings; 0 without a game. */
export function averageRating({ rsum, apps }: LeagueFigures): number {
  return apps ? rsum / apps : 0;
}

export function formatRating(rating: number, digits = 2): DualTextMarker {
  return dualNumber(rating, digits);
}
