import type { Career } from "../career.ts";
import { advanceWeek } from "../flow/advance_week.ts";

/** Plays week after week until it has come about. In a season that has ended no further week would change anything. */
export function playUntil(
  career: Career,
  hasCome: () => boolean,
  playWeek = () => advanceWeek(career),
): void {
  while (!hasCome()) {
    if (career.close) throw new Error("The season has ended, and it has not come about.");
    playWeek();
  }
}
