/*
 * Puts functions on globalThis that read the live career, skip matchdays and open a player's
 * profile, using the hub's port for whatever changes or shows something.
 */
import type { Career } from "../career/career.ts";
import { advanceWeek } from "../career/flow/advance_week.ts";
import { findNextLeagueFixture } from "../career/pyramid/tier_weeks.ts";
import type { Score } from "../competitions/records.ts";
import { getCareer } from "./live_career.ts";
import type { HubPort } from "./page.ts";

/** For developers and for the tests in a browser. */
export function installCareerHooks(go: HubPort): void {
  Object.assign(globalThis, {
    __career: getCareer,
    __careerGet: getCareer,
    __careerSkip: (count: number, forceWins = false) => {
      go.conduct((career) => skipCareerMatchdays(career, count, forceWins));
      go.open({ screen: "hub" });
    },
    __squadCard: (id: number) => go.open({ tab: "squad", profiles: [{ k: "p", id }] }),
  });
}

/** Plays so many matchdays at once, as far as the season goes. */
export function skipCareerMatchdays(career: Career, count: number, forceWins = false): void {
  // Ends early once the career has a close, so a count larger than the season is harmless.
  for (let played = 0; played < count && !career.close; played++) {
    const fixture = forceWins ? findNextLeagueFixture(career) : undefined;
    // A forced win is 2-0 at home and 0-2 away. Without a fixture the score is computed but not
    // passed on.
    const score: Score = fixture?.home === career.club ? [2, 0] : [0, 2];
    advanceWeek(career, fixture && { score, goals: [] });
  }
}
