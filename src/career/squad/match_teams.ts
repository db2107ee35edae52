import type { CoachCard } from "../../club/manager/records.ts";
import { simulateScore, teamStrength } from "../../competitions/leagues/quick_scores.ts";
import type { Fixture } from "../../competitions/records.ts";
import type { TeamNumber } from "../../engine/match_state.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ByPlayer, ClubId, PlayerId } from "../../model/ids.ts";
import { type Kit, pickHighlightColours, resolveKitClash } from "../../model/kits.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { SeededRandom } from "../../model/random.ts";
import { type TacticPresetKey, type Tactics, tacticPresets } from "../../model/tactics.ts";
import { type LineupOptions, pickLineup } from "../../world_data/people/line_up.ts";
import { defaultTacticsForStyle } from "../../world_data/people/play_styles.ts";
import type { ClubSquad, PlayerStatus, World } from "../../world_data/people/records.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { getNextMatchStatuses } from "../cups/bans.ts";
import { nextGame } from "../next_game.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { getMyTier } from "../pyramid/tiers.ts";
import { findOwnPlayer } from "../whereabouts.ts";
import { knowledgeOfTactics } from "./familiarity.ts";
import { getCaptainId, listStrangers } from "./line_up.ts";
import type { MatchOutcome } from "./live_result.ts";
import { lockOwedStarts } from "./owed_starts.ts";

/** The side with which a club goes into its next league match. */
export function buildClubTeam(career: Career, club: ClubId, colours?: Kit): MatchTeam {
  const { world, status, tactics } = career;
  if (club === career.club) {
    return pickLineup(world, club, tactics, colours, { status, ...buildOwnTeamOptions(career) });
  }
  return buildRivalTeam(world, world.clubs[club]!, status, colours);
}

/** The manager's own for the next game, whatever it is played for. */
export function buildNextTeam(career: Career): MatchTeam {
  const { world, club, tactics } = career;
  return pickLineup(world, club, tactics, undefined, {
    status: getNextMatchStatuses(career),
    ...buildOwnTeamOptions(career, nextGame(career)?.kind === "kupa"),
  });
}

/** Any club but the manager's: it plays in its own style. */
export function buildRivalTeam(
  world: World,
  squad: ClubSquad,
  status: ByPlayer<PlayerStatus>,
  colours?: Kit,
): MatchTeam {
  const { id, style, captain } = squad;
  return pickLineup(world, id, defaultTacticsForStyle(style), colours, {
    squad,
    status,
    ...(captain !== undefined && { captain }),
  });
}

/** What the manager has decided about his side. */
export function buildOwnTeamOptions(career: Career, forCup = false): LineupOptions {
  const { takers, setp } = career;
  const lineup = (forCup && career.cupLineup) || career.lineup;
  const captain = getCaptainId(career);
  const u19 = getU19Ids(career);
  return {
    locks: lineup ? career.locks : lockOwedStarts(career),
    fam: knowledgeOfTactics(career),
    ...(lineup ? { lineup } : { waiting: listWaiting(career) }),
    ...(captain !== undefined && { captain }),
    strangers: listStrangers(career),
    ...(takers && { takers }),
    ...(setp && { setp }),
    ...(u19.size > 0 && { u19 }),
  };
}

/** Weeks for which a youngster stays on the bench whom the manager has told to be patient. */
const weeksOfPatience = 6;

function listWaiting({ inbox, round }: Pick<Career, "inbox" | "round">): Set<PlayerId> {
  const told = inbox.filter(
    ({ dilemma, round: at }) =>
      dilemma?.id === "youth" && dilemma.pick === 1 && round - at <= weeksOfPatience,
  );
  return new Set(told.flatMap(({ dilemma }) => dilemma!.player ?? []));
}

/** Those of the youth team who are still at the club; they stay out of the first team. */
export function getU19Ids(career: Pick<Career, "u19" | "world" | "club">): Set<PlayerId> {
  return new Set(career.u19?.ids.filter((id) => findOwnPlayer(career, id)));
}

/** The manager's own style where he has one, else the club's. */
export function makeTacticsForStyle(
  coach: Pick<CoachCard, "style"> | undefined,
  clubStyle: TacticPresetKey,
): Tactics {
  const own = coach?.style;
  return defaultTacticsForStyle(own && Object.hasOwn(tacticPresets, own) ? own : clubStyle);
}

export interface MatchSetup {
  home: MatchTeam;
  away: MatchTeam;
  /** the manager's side */
  me: TeamNumber;
}

/** Both sides of one of the manager's matches, in kits that can be told apart. */
export function setupMatch(
  { club }: Pick<Career, "club">,
  { home, away }: Pick<Fixture, "home" | "away">,
  buildTeam: (club: ClubId, colours: Kit) => MatchTeam,
): MatchSetup {
  const kits = resolveKitClash(findClub(home)!.colors, findClub(away)!.colors);
  const [homeKeeper, awayKeeper] = pickHighlightColours(kits.home[0], kits.away[0]);
  return {
    home: { ...buildTeam(home, kits.home), keeper: homeKeeper },
    away: { ...buildTeam(away, kits.away), keeper: awayKeeper },
    me: home === club ? 0 : 1,
  };
}

/** Of the league. */
export function setupNextMatch(career: Career): MatchSetup & { fixture: Fixture } {
  const fixture = findNextLeagueFixture(career)!;
  return { ...setupMatch(career, fixture, (club, colours) => buildClubTeam(career, club, colours)), fixture };
}

/** Of the manager's next league match, however it is played. */
export function getMatchSeed(career: Career): number {
  const round = getMyTier(career) === 1 ? career.round : 500 + (findNextLeagueFixture(career)?.round ?? 0);
  return seedOfGame(career, round);
}

/** Each of the manager's games has its own place in the season: the cups' follow the league's rounds. */
export const seedOfGame = (career: Career, place: number): number =>
  (getSeasonSeed(career) * 7919 + place * 104729) % 0x7fffffff;

/** The score alone: the week finds out who scored. */
export function simulateQuickScore(career: Career, { home, away }: Fixture): MatchOutcome {
  const [ours, theirs] = [home, away].map((club) => teamStrength(buildClubTeam(career, club)));
  return { score: simulateScore(ours!, theirs!, new SeededRandom(getMatchSeed(career))), goals: [] };
}
