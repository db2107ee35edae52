/*
 * Gives the manager's next league match a seed and, where just a score is wanted, draws one from
 * it. The seed comes from season and round alone, so asking again in the same week gives the same
 * score.
 */
import { simulateScore, teamStrength } from "../../competitions/leagues/quick_scores.ts";
import type { Fixture } from "../../competitions/records.ts";
import { SeededRandom } from "../../model/random.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import type { MatchOutcome } from "./live_result.ts";
import { buildClubTeam } from "./match_teams.ts";

/** Of the manager's next league match, however it is played. */
export function getMatchSeed(career: Career): number {
  // Below the first tier the round is the next fixture's plus 500: round 12 gives 512, no fixture
  // gives 500.
  const round =
    getMyTier(career) === 1 ? career.round : 500 + (findNextLeagueFixture(career)?.round ?? 0);
  return (getSeasonSeed(career) * 7919 + round * 104729) % 0x7fffffff;
}

/** The score alone: the week finds out who scored. */
export function simulateQuickScore(career: Career, { home, away }: Fixture): MatchOutcome {
  const [ours, theirs] = [home, away].map((club) => teamStrength(buildClubTeam(career, club)));
  return { score: simulateScore(ours!, theirs!, new SeededRandom(getMatchSeed(career))), goals: [] };
}
