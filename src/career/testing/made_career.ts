import type { Score } from "../../competitions/records.ts";
import type { ClubId } from "../../model/ids.ts";
import { homeWorld } from "../../world_data/people/people_fixture.ts";
import type { Career } from "../career.ts";
import { createCareer } from "../flow/create_career.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import { listLeagueTiers } from "../pyramid/tiers.ts";

/** A new career at home with invented players, the same at every call. */
export function madeCareer(club: ClubId = "besiktas", seed = 7): Career {
  return createCareer(club, "Deneme Hoca", homeWorld(seed), seed, new Date(Date.UTC(2026, 7, 1)));
}

/** Writes down results for all leagues by which each ends in the order of its list of clubs; nobody scores in person. */
export function endLeagues(career: Career): void {
  for (const { clubs, fixtures, results } of listLeagueTiers(career)) {
    for (const fixture of fixtures) {
      const isHomeBetter = clubs.indexOf(fixture.home) < clubs.indexOf(fixture.away);
      const score: Score = isHomeBetter ? [1, 0] : [0, 1];
      results.push({ ...fixture, score, goals: [] });
    }
  }
  career.round = getLeagueRounds(career) + 1;
}
