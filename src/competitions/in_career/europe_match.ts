import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { mapEuroBanStatuses } from "../../career/cups/bans.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { type NextGame, nextGame } from "../../career/next_game.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { buildOwnTeamOptions, setupMatch } from "../../career/squad/match_teams.ts";
import { competitionShortName } from "../../i18n/competitions.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { SeededRandom } from "../../model/random.ts";
import { simClubSquad } from "../../world_data/living_world/people_abroad.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { clubStyleInWorld, defaultTacticsForStyle } from "../../world_data/people/play_styles.ts";
import type { ClubSquad } from "../../world_data/people/records.ts";
import { squadForClub } from "../../world_data/people/squads.ts";
import { clubSquadData, leagueClubsOf } from "../../world_data/world_queries.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { recordEuropeanResult } from "../europe/season.ts";
import { countCupCrowd } from "./cup_crowd.ts";
import { advanceEuropeanRounds } from "./europe_rounds.ts";
import {
  type CupMatchSetup,
  cupFortune,
  feelCupMatch,
  simulateCupMatch,
  tellCupMatch,
} from "./own_cup_game.ts";

/** The manager's game in Europe. */
export type EuropeanGame = Extract<NextGame, { kind: "avrupa" }>;

export function buildEuroMatchSetup(career: Career, game: EuropeanGame): CupMatchSetup {
  const { knockout, first, neutral = false, stage } = game.match;
  return {
    ...setupMatch(career, game, (club, colours) => buildTeamForEurope(career, club, colours)),
    ...(knockout && { knockout: { final: stage === "final", ...(first && { first }) } }),
    neutral,
  };
}

/** Also for the cups of other continents: each club with the squad that it has, at home or in the living world. */
export function buildTeamForEurope(career: Career, club: ClubId, colours?: Kit): MatchTeam {
  const { world, tactics } = career;
  const status = mapEuroBanStatuses(career, club);
  if (club === career.club) {
    return pickLineup(world, club, tactics, colours, { status, ...buildOwnTeamOptions(career) });
  }
  const squad = world.clubs[club] ?? simClubSquad(club) ?? squadForMatch(career, club);
  const { style, captain } = squad;
  return pickLineup(world, club, defaultTacticsForStyle(style), colours, {
    squad,
    status,
    ...(captain !== undefined && { captain }),
  });
}

function squadForMatch({ season }: Career, club: ClubId): ClubSquad {
  const league = leagueClubsOf(club)?.map(({ id }) => id) ?? [];
  const style = clubStyleInWorld(countryOfForeignClubId(club), club, league);
  return squadForClub(findClub(club)!, clubSquadData(club), season, style);
}

/** However the match is played. */
export const getEuroMatchSeed = (career: Career, event: number): number =>
  (getSeasonSeed(career) * 7919 + (80 + event) * 104729) % 0x7fffffff;

function pendingGame(career: Career): EuropeanGame | undefined {
  const game = nextGame(career);
  return game?.kind === "avrupa" ? game : undefined;
}

/** Plays the manager's game without anybody watching; one that is his no longer is played like all others. */
export function autoPlayEuroMatch(career: Career): void {
  const game = pendingGame(career);
  if (!game || isUnemployed(career)) advanceEuropeanRounds(career);
  else {
    const setup = buildEuroMatchSetup(career, game);
    applyEuroResult(career, simulateCupMatch(setup, getEuroMatchSeed(career, game.event)));
  }
}

/** Writes down how the manager's game ended, with all that follows from it, and plays Europe on. */
export function applyEuroResult(career: Career, outcome: MatchOutcome): void {
  const game = pendingGame(career);
  if (!game) return;
  const { match, event } = game;
  const seed = getEuroMatchSeed(career, event);
  const random = new SeededRandom((seed ^ 0x2545f491) >>> 0);
  const { lines } = tellCupMatch(career, game, outcome, (club) => buildTeamForEurope(career, club), random);
  recordEuropeanResult(career.euro!, match, outcome);
  const winner = match.knockout && match.tie!.winner;
  feelCupMatch(career, game, lines, cupFortune(career, game, outcome, winner), random, "europe");
  if (game.home === career.club && !match.neutral) sellTickets(career, game, seed);
  advanceEuropeanRounds(career);
}

function sellTickets(career: Career, { match }: EuropeanGame, seed: number): void {
  const crowd = countCupCrowd(career, 1.3, seed);
  career.fin.crowd = crowd;
  const text = dualWith("{cup} · bilet · {crowd} seyirci", "{cup} · tickets · {crowd} crowd", {
    cup: competitionShortName(match.cup),
    crowd: dualNumber(crowd),
  });
  const amount = (crowd * 1.5 * clubFinanceProfile(career.club).ticket) / 1e6;
  addFinanceEntry(career, career.round - 1, text, amount, "avrupa");
}
