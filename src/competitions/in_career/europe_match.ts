/*
 * Prepares the manager's own European game, plays it unwatched when asked, and books its result.
 * The setup and the seed go into the simulation, and the outcome comes back through
 * applyEuroResult, which also takes the outcome of a game played in another way. There the result
 * is recorded before the tie's winner is read, and Europe is advanced last, because that closes
 * the event and looks for the manager's next game.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { mapEuroBanStatuses } from "../../career/cups/bans.ts";
import { type NextGameOf, nextGameOf } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import {
  buildOwnTeamOptions,
  buildRivalTeam,
  seedOfGame,
  setupMatch,
} from "../../career/squad/match_teams.ts";
import { competitionShortName } from "../../i18n/competitions.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { simClubSquad } from "../../world_data/living_world/people_abroad.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { clubStyleInWorld } from "../../world_data/people/play_styles.ts";
import type { ClubSquad } from "../../world_data/people/records.ts";
import { squadForClub } from "../../world_data/people/squads.ts";
import { clubSquadData, leagueClubsOf } from "../../world_data/world_queries.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { isQualifyingStage, recordEuropeanResult } from "../europe/season.ts";
import type { EuropeanFixture, GoalEntry } from "../records.ts";
import { sellCupTickets } from "./cup_crowd.ts";
import { advanceEuropeanRounds } from "./europe_rounds.ts";
import { type CupMatchSetup, feelCupMatch, simulateCupMatch, tellCupMatch } from "./own_cup_game.ts";

/** The manager's game in Europe. */
export type EuropeanGame = NextGameOf<"avrupa">;

export function buildEuroMatchSetup(career: Career, game: EuropeanGame): CupMatchSetup {
  const { knockout, first, neutral = false, stage } = game.match;
  // Spreading a false or undefined value adds nothing, so a game outside the knockout gets no
  // `knockout` key at all. The first leg's score is passed on only in a second leg, where the
  // aggregate counts.
  return {
    ...setupMatch(career, game, (club, colours) => buildTeamForEurope(career, club, colours)),
    ...(knockout && { knockout: { final: stage === "final", ...(first && { first }) } }),
    neutral,
  };
}

/** Also for the cups of other continents: each club with the squad that it has, at home or in the living world. */
export function buildTeamForEurope(career: Career, club: ClubId, colours?: Kit): MatchTeam {
  const { world, tactics } = career;
  // Bans are looked up for whichever club is being built, so they count for the opponents too.
  const status = mapEuroBanStatuses(career, club);
  if (club === career.club) {
    return pickLineup(world, club, tactics, colours, { status, ...buildOwnTeamOptions(career) });
  }
  // The sources are tried in order: the career's own world, then the living world abroad, and only
  // if neither has the club a squad made from its club data.
  const squad = world.clubs[club] ?? simClubSquad(club) ?? squadForMatch(career, club);
  return buildRivalTeam(world, squad, status, colours);
}

function squadForMatch({ season }: Career, club: ClubId): ClubSquad {
  const league = leagueClubsOf(club)?.map(({ id }) => id) ?? [];
  const style = clubStyleInWorld(countryOfForeignClubId(club), club, league);
  // The club must be known to the registry, or the lookup gives nothing to build from.
  return squadForClub(findClub(club)!, clubSquadData(club), season, style);
}

/** However the match is played. */
export const getEuroMatchSeed = (career: Career, event: number): number => seedOfGame(career, 80 + event);

/** Plays the manager's game without anybody watching; one that is his no longer is played like all others. */
export function autoPlayEuroMatch(career: Career): GoalEntry[] {
  const game = nextGameOf(career, "avrupa");
  if (!game || isUnemployed(career)) {
    // Advancing clears `euroNext`; while the manager is out of work it also runs silently, so the
    // game is simulated with the rest.
    advanceEuropeanRounds(career);
    return [];
  }
  const setup = buildEuroMatchSetup(career, game);
  return applyEuroResult(career, simulateCupMatch(setup, getEuroMatchSeed(career, game.event)));
}

/** Who loses in the qualifiers goes on in the next lower cup. */
function isLastGame({ club }: Career, { cup, stage }: EuropeanFixture, winner: ClubId): boolean {
  // A winner is done only after the final. A loser in ucl or uel qualifying still has games to
  // come, while in uecl, the lowest cup, any lost tie is the end.
  if (winner === club) return stage === "final";
  return cup === "uecl" || !isQualifyingStage(stage);
}

/** Writes down how the manager's game ended, with all that follows from it, and plays Europe on. Tells who scored. */
export function applyEuroResult(career: Career, outcome: MatchOutcome): GoalEntry[] {
  const game = nextGameOf(career, "avrupa");
  if (!game) return [];
  const { match, event } = game;
  const seed = getEuroMatchSeed(career, event);
  const told = tellCupMatch(career, game, outcome, (club) => buildTeamForEurope(career, club), seed);
  recordEuropeanResult(career.euro!, match, outcome);
  // Stays undefined while the tie is open, as after a first leg, and then the question of the last
  // game is not asked.
  const winner = match.knockout && match.tie!.winner;
  feelCupMatch(
    career,
    game,
    told,
    winner,
    "europe",
    winner !== undefined && isLastGame(career, match, winner),
  );
  // Tickets are sold only for a game in the club's own ground, so a final at a neutral venue
  // brings none even if the club is listed as home.
  if (game.home === career.club && !match.neutral) {
    const cup = competitionShortName(match.cup);
    sellCupTickets(career, { cup, pull: 1.3, price: 1.5, seed, category: "avrupa" });
  }
  // Comes after the recording: the advance simulates whatever is not marked as played and then
  // closes the event.
  advanceEuropeanRounds(career);
  return told.goals;
}
