import { compareNames } from "../../competitions/leagues/name_order.ts";
import { splitTable } from "../../competitions/leagues/split.ts";
import { rankLeagueTable } from "../../competitions/leagues/tables.ts";
import type { StandingsRow } from "../../competitions/records.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { rememberedFrom } from "../session.ts";
import { type ResultLetter, resultOf } from "./form.ts";
import type { LeagueTier } from "./records.ts";
import { lastRoundOf } from "./tier_weeks.ts";
import { findGroupOfClub, getMyLeagueGroup, topTier } from "./tiers.ts";

export type RankedClubs = Pick<LeagueTier, "clubs" | "results" | "split">;
/** Shared by everyone who asks: copy it before you sort it. */
export type LeagueTable = readonly Readonly<StandingsRow>[];

/** Ranked anew only when the league has played on. Before the first match the clubs stand in alphabetical order. */
export function computeGroupTable({ clubs, results, split }: RankedClubs): LeagueTable {
  return rememberedFrom(results, "table", [results.length, clubs, split], () => {
    const table = splitTable(rankLeagueTable(clubs, results), split);
    return results.length ? table : table.sort((a, b) => compareNames(nameOf(a.club), nameOf(b.club)));
  });
}

const nameOf = (club: ClubId): string => findClub(club)?.name ?? club;

export const getTopLeagueTable = (career: Career): LeagueTable => computeGroupTable(topTier(career));

export function getLowerLeagueTable({ lower, lowerResults }: Career): LeagueTable {
  return computeGroupTable({ clubs: lower, results: lowerResults });
}

export const getMyLeagueTable = (career: Career): LeagueTable => computeGroupTable(getMyLeagueGroup(career));

/** From 1 in the manager's league; 0 for a club that plays elsewhere. */
export function getLeaguePosition(career: Career, club = career.club): number {
  return getMyLeagueTable(career).findIndex((row) => row.club === club) + 1;
}

export interface FormAndMove {
  /** the last five league results, oldest first */
  form: ResultLetter[];
  /** places gained in the last round */
  move: number;
}

export function computeTableFormAndMoves(tier: RankedClubs): Map<ClubId, FormAndMove> {
  const { clubs, split } = tier;
  const last = lastRoundOf(tier.results);
  const before = tier.results.filter(({ round }) => round < last);
  const placesBefore = new Map(
    before.length ? splitTable(rankLeagueTable(clubs, before), split).map(({ club }, i) => [club, i]) : [],
  );
  const games = [...tier.results].sort((a, b) => b.round - a.round);
  return new Map(
    computeGroupTable(tier).map(({ club }, place) => {
      const latest = games.filter(({ home, away }) => home === club || away === club).slice(0, 5);
      const form = latest.map((game) => resultOf(club, game)).reverse();
      return [club, { form, move: (placesBefore.get(club) ?? place) - place }];
    }),
  );
}

/** Games after which every place says who is the better side. */
const gamesThatTell = 5;
/** Two wins: enough from the start. */
const clearLead = 6;

/** Whatever they are on paper, the league that both play in has put the one above the other. */
export function standsAbove(career: Career, club: ClubId, other: ClubId): boolean {
  const group = findGroupOfClub(career, club);
  const table = group ? computeGroupTable(group) : [];
  const [place, below] = [club, other].map((id) => table.findIndex((row) => row.club === id)) as [
    number,
    number,
  ];
  if (place < 0 || place >= below) return false;
  return table[place]!.p >= gamesThatTell || table[place]!.pts - table[below]!.pts >= clearLead;
}
