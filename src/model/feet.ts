/*
 * Settles which foot a player prefers and how good his other one is, from stored values where
 * there are any, else from draws seeded with his name, so that the same player gets the same
 * answer each time. The weaker foot is drawn without regard to technique, and weakFootAt applies
 * technique afterwards.
 */
import { translate } from "../i18n/translate.ts";
import type { Attributes } from "./attributes.ts";
import { clamp } from "./clamp.ts";
import { hashString } from "./hashes.ts";
import type { Foot } from "./match_team.ts";
import { type PositionCode, roleSide } from "./positions.ts";
import { SeededRandom } from "./random.ts";

/** What tells with which foot a player plays: a stored answer, else his name and positions. */
export interface Footed {
  name: string;
  roles?: readonly PositionCode[] | undefined;
  foot?: Foot | undefined;
  weak?: number | undefined;
  attrs?: Partial<Attributes> | undefined;
}

const leftFootChance: Readonly<Record<PositionCode, number>> = {
  GK: 0.2,
  DL: 0.68,
  DC: 0.22,
  DR: 0.06,
  DM: 0.17,
  ML: 0.62,
  MC: 0.2,
  MR: 0.12,
  AML: 0.3,
  AMC: 0.24,
  AMR: 0.45,
  ST: 0.18,
};

export function preferredFoot(player: Footed): Foot {
  if (player.foot) return player.foot;
  // The prefix keeps this draw apart from the one for the weak foot, which is seeded from the same
  // name.
  const random = new SeededRandom(hashString("ayak:" + player.name));
  if (random.next() < 0.025) return "B";
  return random.next() < leftChance(player.roles ?? []) ? "L" : "R";
}

function leftChance(roles: readonly PositionCode[]): number {
  // The first role is the main one; a player without roles counts as an MC.
  const main = roles[0] ?? "MC";
  // A central man leans to the side of his other roles: DC with DL gives 0.55. With roles on both
  // sides, or none, the table decides.
  if (main !== "GK" && roleSide[main] === 0) {
    const left = roles.some((role) => roleSide[role] < 0);
    const right = roles.some((role) => roleSide[role] > 0);
    if (left && !right) return 0.55;
    if (right && !left) return 0.1;
  }
  return leftFootChance[main] ?? 0;
}

/** How good the weaker foot is, from 1 to 20. */
export const weakFootRating = (player: Footed): number =>
  weakFootAt(player.attrs?.technique ?? 12, drawWeakFoot(player));

/** What a player is born with. */
export interface WeakFoot {
  /** for a technique of 12 */
  rating: number;
  /** with his technique */
  grows: boolean;
}

export function drawWeakFoot(player: Footed): WeakFoot {
  // A stored 0 counts too, and technique never changes a stored rating.
  if (player.weak !== undefined) return { rating: player.weak, grows: false };
  const random = new SeededRandom(hashString("zayif:" + player.name));
  return preferredFoot(player) === "B"
    ? { rating: 16 + Math.floor(random.next() * 4), grows: false }
    : { rating: 8.5 + random.gauss() * 2.8, grows: true };
}

/**
 * A drawn 8.5 at technique 20 gives 10.5, rounded to 11. The cap of 15 keeps a one-footed man
 * below the 16 at which the two-footed start.
 */
export const weakFootAt = (technique: number, { rating, grows }: WeakFoot): number =>
  grows ? Math.round(clamp(rating + (technique - 12) * 0.25, 2, 15)) : rating;

export function weakFootLabel(rating: number): string {
  if (rating <= 4) return translate("çok zayıf", "very weak");
  if (rating <= 8) return translate("zayıf", "weak");
  if (rating <= 12) return translate("orta", "fair");
  if (rating <= 15) return translate("iyi", "good||foot");
  return translate("çok iyi", "very good");
}
