import type { RatingOccasion } from "./rating_moment.ts";

/** What the rest of the program does for the career's screens; the start-up puts it here. */
export interface HubPorts {
  /** the weather over the stadium, by the board's confidence from 0 to 100 */
  setMood(confidence: number): void;
  /** may ask the player for stars */
  askForRating(occasion: RatingOccasion): void;
}

export const hubPorts: HubPorts = { setMood: () => undefined, askForRating: () => undefined };
