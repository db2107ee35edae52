/*
 * Answers questions about a European season without changing it: where a club stands, whom it
 * meets in the league phase, which clubs take part and how countries score on average. Nothing is
 * stored for this; each answer is worked out from the waiting lists, the drawn ties and the
 * league-phase pots and days.
 */
import type { ClubId, CountryId } from "../../model/ids.ts";
import { europeanCupIds } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import type {
  EuropeanClubStatus,
  EuropeanCompetition,
  EuropeanPath,
  EuropeanStage,
  EuropeSeason,
  LeaguePhase,
} from "../records.ts";
import { isLeaguePhaseOver, leaguePhaseTable } from "./phase_table.ts";
import { isQualifyingStage } from "./season.ts";

/** In the lowest cup that the club has come to; nothing for one that takes no part. */
export function europeanStatusOfClub(season: EuropeSeason, club: ClubId): EuropeanClubStatus | undefined {
  // Copied first because `reverse` works in place and would turn round the shared list. A club
  // that dropped into a lower cup still has its old ties in the higher one, so the search starts
  // at the bottom.
  for (const cup of [...europeanCupIds].reverse()) {
    const comp = season.comps[cup];
    const place = placeInCup(comp, club);
    if (place) return { cup, ...place, champion: comp.winner === club };
  }
  return undefined;
}

function placeInCup(
  { entry, rounds, phase }: EuropeanCompetition,
  club: ClubId,
): Pick<EuropeanClubStatus, "stage" | "path" | "out"> | undefined {
  // Waiting comes before played ties: a club that won in "q2" and now waits under "q3.ch" is in
  // "q3", not in the round behind it.
  const waiting = Object.entries(entry).find(([, clubs]) => clubs.includes(club))?.[0];
  if (waiting) {
    const [stage, path] = waiting.split(".") as [EuropeanStage, EuropeanPath?];
    return { stage, ...(path && { path }), out: false };
  }
  // Reversed so that the latest round is found first, which relies on `rounds` being kept in the
  // order of play.
  const played = rounds
    .flatMap(({ stage, path, ties }) => ties.map((tie) => ({ stage, path, tie })))
    .filter(({ tie }) => tie.home === club || tie.away === club)
    .reverse();
  const isInPhase = isInDrawPots(phase, club);
  // A tie after the league phase counts most, then the league phase itself, then the latest
  // qualifying tie. Without the check of the pots, a club that came through qualifying would still
  // be shown in its play-off round.
  const latest = played.find(({ stage }) => !isQualifyingStage(stage)) ?? (isInPhase ? undefined : played[0]);
  if (latest) {
    const { stage, path, tie } = latest;
    // A tie without a winner yet leaves the club in.
    return { stage, ...(path && { path }), out: tie.winner !== undefined && tie.winner !== club };
  }
  if (!isInPhase) return undefined;
  // Before the phase is over the place is taken as 0, so nobody is out early. Afterwards it is an
  // index from 0: 23 is 24th place and still in, 24 is 25th and out.
  const place = isLeaguePhaseOver(phase!)
    ? leaguePhaseTable(phase!).findIndex((row) => row.club === club)
    : 0;
  return { stage: "lp", out: place >= 24 };
}

export const isInDrawPots = (phase: LeaguePhase | undefined, club: ClubId): boolean =>
  phase?.pots.some((pot) => pot.includes(club)) ?? false;

export interface PhaseOpponent {
  /** 0 to 3 */
  pot: number;
  club: ClubId;
  home: boolean;
  /** 1 to 8 */
  day: number;
}

/** By pot, the home game first. */
export function leaguePhaseOpponents({ pots, days }: LeaguePhase, club: ClubId): PhaseOpponent[] {
  return days
    .flatMap((games, i) =>
      games
        .filter((game) => game.home === club || game.away === club)
        .map(({ home, away }): PhaseOpponent => {
          const opponent = home === club ? away : home;
          const pot = pots.findIndex((clubs) => clubs.includes(opponent));
          return { pot, club: opponent, home: home === club, day: i + 1 };
        }),
    )
    .sort((a, b) => a.pot - b.pot || Number(b.home) - Number(a.home));
}

/** Every club of the three cups, once. */
export function europeanClubIds({ comps }: EuropeSeason): ClubId[] {
  // A club can turn up in several ties, in the pots and in more than one cup; the set below keeps
  // its first appearance.
  const clubs = europeanCupIds.flatMap((cup) => {
    const { entry, rounds, phase } = comps[cup];
    const inTies = rounds.flatMap(({ ties }) => ties.flatMap(({ home, away }) => [home, away]));
    return [...inTies, ...(phase?.pots.flat() ?? []), ...Object.values(entry).flat()];
  });
  return [...new Set(clubs)];
}

/** Coefficient points of each country, a club. */
export function associationAverage(season: EuropeSeason): Record<CountryId, number> {
  const points = new Map<CountryId, number[]>();
  for (const club of europeanClubIds(season)) {
    const country = countryOfForeignClubId(club);
    // A club without points counts as 0 and pulls the average down: 5, 2 and 0 give 7 / 3, rounded
    // to 2.333.
    points.set(country, [...(points.get(country) ?? []), season.pts[club] ?? 0]);
  }
  return Object.fromEntries(
    [...points].map(([country, all]) => {
      const sum = all.reduce((total, one) => total + one, 0);
      return [country, Math.round((sum / all.length) * 1000) / 1000];
    }),
  );
}
