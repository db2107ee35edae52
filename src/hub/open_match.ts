import { isNextMatch, ownerOfNextMatch } from "../career/flow/own_results.ts";
import type { CareerMountHandlers } from "../match_screen/handlers.ts";
import { getCareer } from "./live_career.ts";

type MatchScreenDoor = Pick<CareerMountHandlers, "resume">;

let door: MatchScreenDoor = { resume: null };

/** Told at each mounting; whether a match is open is asked anew each time. */
export function knowMatchScreen(handlers: MatchScreenDoor): void {
  door = handlers;
}

/** Leads back to the match that the manager plays next, while it is open on the match screen. */
export const openMatch = (): (() => void) | null => door.resume;

/** For the match screen: whether career, club and matchday are still those of now. */
export function holdCareerFixture(): () => boolean {
  const career = getCareer();
  if (!career) return () => false;
  const owner = ownerOfNextMatch(career);
  return () => getCareer() === career && isNextMatch(career, owner);
}
