/*
 * Prepares the manager's domestic cup game for the match engine: both teams, the knockout rules,
 * whether the ground is neutral, and a seed. `buildCupMatchSetup` combines these from the career
 * and the waiting game, while `buildCupTeam` can also be called alone for one club. Nothing here
 * changes the career directly; the result is recorded elsewhere.
 */
import type { Career } from "../../career/career.ts";
import { getCupStatuses } from "../../career/cups/bans.ts";
import type { NextGameOf } from "../../career/next_game.ts";
import {
  buildOwnTeamOptions,
  buildRivalTeam,
  seedOfGame,
  setupMatch,
} from "../../career/squad/match_teams.ts";
import type { KnockoutOptions } from "../../engine/match_state.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { pickLineup } from "../../world_data/people/line_up.ts";
import { generateForeignSquad } from "../../world_data/people/squads.ts";
import { cupCalendarOf, isNeutralCupVenue } from "../cups/cup_rounds.ts";
import type { CupEventCode } from "../records.ts";
import type { CupMatchSetup } from "./own_cup_game.ts";

/** The manager's game in one of the domestic cups. */
export type CupGame = NextGameOf<"kupa">;

export function buildCupMatchSetup(career: Career, game: CupGame): CupMatchSetup {
  const { ev } = game;
  // Undefined for a first leg, in which case the `knockout` key is left out of the setup
  // altogether.
  const knockout = knockoutOptions(game);
  return {
    ...setupMatch(career, game, (club, colours) => buildCupTeam(career, club, colours)),
    ...(knockout && { knockout }),
    neutral: isNeutralCupVenue(ev, career.cup),
  };
}

function knockoutOptions({ ev, tie }: CupGame): KnockoutOptions | undefined {
  if (ev === "sf1") return undefined;
  // The legs swap grounds, so the first score is turned round to put the second leg's hosts first:
  // a tie stored as 0-2 is passed on as 2-0. The first leg must have been recorded by then.
  if (ev === "sf2") return { first: [tie.score![1], tie.score![0]] };
  // Other single ties get an empty object, not undefined: it is still truthy, so the setup keeps
  // its knockout rules.
  return ev === "final" || ev === "sfinal" ? { final: true } : {};
}

/** Clubs from below the career's leagues have a squad for the match alone. */
export function buildCupTeam(career: Career, club: ClubId, colours?: Kit): MatchTeam {
  const { world, tactics, season } = career;
  const status = getCupStatuses(career, club);
  if (club === career.club) {
    return pickLineup(world, club, tactics, colours, { status, ...buildOwnTeamOptions(career, true) });
  }
  const squad = world.clubs[club] ?? generateForeignSquad(findClub(club)!, season, world.people);
  return buildRivalTeam(world, squad, status, colours);
}

/** However the match is played. */
export function getCupMatchSeed(career: Career, ev: CupEventCode): number {
  // The first event gets 40, the third 42. Reordering the calendar would therefore change the
  // seeds of its games.
  const place = cupCalendarOf(career.cup).findIndex((event) => event.ev === ev);
  return seedOfGame(career, 40 + place);
}
