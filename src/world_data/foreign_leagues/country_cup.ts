/*
 * Plays a country's knockout cup one round at a time. The clubs still in it stand in cup.alive,
 * the best first at the start; the first round brings them down to a power of two, and each later
 * one halves them.
 */
import { hasNeutralSemiFinals } from "../../competitions/cups/cup_rounds.ts";
import { simulateTie } from "../../competitions/leagues/knockout_ties.ts";
import { endingText } from "../../competitions/score_texts.ts";
import { shuffleInPlace } from "../../competitions/shuffle.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { Abroad, AbroadCountry, AbroadCup, AbroadLeague } from "../records.ts";
import { reserveTeamIds } from "../reserve_teams.ts";
import { findCountry } from "../world_queries.ts";
import { foreignCountrySeed, randomForPurpose } from "./seeds.ts";
import { foreignClubLevel, foreignClubStrength } from "./strength.ts";

export function countryReserveTeams(country: CountryId): Set<ClubId> {
  // The clubs of all leagues are looked at together, because a reserve side may play in another
  // league than its first team.
  return reserveTeamIds((findCountry(country)?.leagues ?? []).flatMap(({ clubs }) => clubs));
}

/** All clubs of the country, the best first: they have the byes. */
export function createAbroadCup(country: CountryId, leagues: readonly AbroadLeague[]): AbroadCup {
  const reserves = countryReserveTeams(country);
  // Tier goes before level, so a strong second-tier club still stands behind the whole top tier.
  // The lists are copied before sorting, which would otherwise reorder the leagues themselves.
  const alive = [...leagues]
    .sort((a, b) => a.tier - b.tier)
    .flatMap(({ clubs }) => [...clubs].sort((a, b) => foreignClubLevel(b) - foreignClubLevel(a)))
    .filter((club) => !reserves.has(club));
  let rounds = 0;
  // The smallest number of rounds that fits all clubs: 38 need 6, as 32 < 38 <= 64.
  while (2 ** rounds < alive.length) rounds++;
  return { alive, played: 0, rounds };
}

/** The share of the top league's season after which a round is played; the final waits for its end. */
export function abroadCupRoundFraction(round: number, rounds: number): number {
  // With 6 rounds the first comes at 0.15, the fifth at 0.85 and the final at 1. The lower bound
  // of 1 avoids dividing by zero when there are only two rounds.
  return round >= rounds ? 1 : 0.15 + (0.7 * (round - 1)) / Math.max(1, rounds - 2);
}

export function playAbroadCupRound(country: AbroadCountry, abroad: Abroad): void {
  const { id, cup } = country;
  const clubs = cup.alive.length;
  if (clubs < 2) return;
  const round = cup.played + 1;
  // One seeded generator serves both the draw and the ties, so changing the order in which it is
  // used changes the results.
  const random = randomForPurpose(foreignCountrySeed(abroad, country), `kupa:${id}:${round}`);
  const ties = tiesOfRound(clubs);
  // With 38 clubs there are 6 ties: the first 26 have byes, the other 12 are drawn, and 32 are
  // left.
  const byes = cup.alive.slice(0, clubs - 2 * ties);
  const drawn = shuffleInPlace(cup.alive.slice(byes.length), random);
  const neutral = clubs === 2 || (clubs === 4 && hasNeutralSemiFinals(id));
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, abroad.season);
  const winners = Array.from({ length: ties }, (_, i): ClubId => {
    const [home, away] = [drawn[2 * i]!, drawn[2 * i + 1]!];
    const outcome = simulateTie(strengthOf(home), strengthOf(away), random, { neutral });
    const winner = outcome.winner === 0 ? home : away;
    // Only the final leaves a record; of earlier rounds nothing but the winners remains.
    if (clubs === 2) {
      const ending = endingText(outcome.extra, outcome.pens);
      cup.final = { home, away, winner, text: outcome.score.join("-") + (ending && ` · ${ending}`) };
    }
    return winner;
  });
  cup.alive = [...byes, ...winners];
  cup.played = round;
}

/** As many as leave a power of two. */
function tiesOfRound(clubs: number): number {
  let whole = 1;
  while (2 * whole <= clubs) whole *= 2;
  // A power of two plays in full, 32 clubs in 16 ties; otherwise only the surplus over it has to
  // go out.
  return clubs === whole ? clubs / 2 : clubs - whole;
}
