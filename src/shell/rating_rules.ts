import { readSetting, writeSetting } from "../model/settings.ts";
import { native } from "../platform/native.ts";
import { wallClock } from "../platform/page.ts";
import { type StoreKind, storeAddresses } from "./app_info.ts";

/** What the player answered, and how often and when the game asked him on its own. */
export interface RatingPromptState {
  /** 1 to 5; 0 when he never rated */
  stars: number;
  asked: number;
  askedAt: number;
}

/** Where a career stands, taken after each result. */
export interface RatingMoment {
  /** season and latest result */
  key: string;
  /** trophies won so far */
  cups: number;
  /** the latest result from the player's side; null before the season's first */
  game: { gf: number; ga: number; derby: boolean; streak: number } | null;
  /** the season before brought a title, a promotion or a cup */
  carried: boolean;
}

const stateKey = "marvane.rating";
const fewestGames = 15;
const mostAsked = 3;
const restBetween = 60 * 24 * 3600 * 1000;

// ---- The store of this installation ----

export const ratingStoreKind = (): StoreKind => (native.platformName() === "ios" ? "appstore" : "googleplay");

export const storeReviewAddress = (): string | null => storeAddresses[ratingStoreKind()] || null;

export const ratingPromptAvailable = (): boolean =>
  native.platformName() !== "web" && storeReviewAddress() !== null;

// ---- When to ask ----

/** A career just went well. The first moment of a run may be days old: it only serves for comparison. */
export function isRatingMoment(
  previous: RatingMoment | null,
  { key, cups, game, carried }: RatingMoment,
): boolean {
  if (!previous || (previous.key === key && previous.cups === cups)) return false;
  if (!game) return carried;
  const margin = game.gf - game.ga;
  if (margin < 0) return false;
  return cups > previous.cups || margin >= 2 || (margin > 0 && (game.derby || game.streak >= 3));
}

export const shouldAskForRating = (
  { stars, asked, askedAt }: RatingPromptState,
  gamesPlayed: number,
): boolean =>
  gamesPlayed >= fewestGames && stars < 4 && asked < mostAsked && wallClock() - askedAt >= restBetween;

export function ratingPromptState(): RatingPromptState {
  let stored: Partial<Record<keyof RatingPromptState, unknown>> = {};
  try {
    stored = Object(JSON.parse(readSetting(stateKey) ?? "{}"));
  } catch {
    // Unreadable counts as never asked
  }
  const { stars, asked, askedAt } = stored;
  return {
    stars: [1, 2, 3, 4, 5].find((count) => count === stars) ?? 0,
    asked: Number(asked) || 0,
    askedAt: Number(askedAt) || 0,
  };
}

export const rememberRatingStars = (stars: number): void => remember({ stars });

export const markRatingPromptShown = (): void =>
  remember({ asked: ratingPromptState().asked + 1, askedAt: wallClock() });

function remember(change: Partial<RatingPromptState>): void {
  writeSetting(stateKey, JSON.stringify({ ...ratingPromptState(), ...change }));
}
