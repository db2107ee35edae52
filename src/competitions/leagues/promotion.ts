/*
 * Decides who goes up and down between two tiers once the table is final. A shared helper leaves
 * out barred clubs, takes the direct places and runs the play-off; the callers then settle what
 * its winner gets, either promotion outright or a barrage against a club of the upper tier. The
 * Turkish second tier skips the helper and draws from a generator of its own. Nothing is changed
 * in the tables passed in.
 */
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { FinalRow, PlayoffTie, PromotionOutcome, StandingsRow } from "../records.ts";
import { playoffBracket, type StrengthOf, singleTie, twoLegTie } from "./play_offs.ts";
import { type PlayoffRules, type TierRules, turkishPlayoffRules } from "./tier_rules.ts";

/** The part of a table's end that is kept. */
export function compactTable(table: readonly StandingsRow[]): FinalRow[] {
  return table.map(({ club, pts, gf, ga }) => ({ club, pts, gd: gf - ga }));
}

/** Reserve sides may not go up, but they do go down. */
export function promotionRelegation(
  table: readonly StandingsRow[],
  rules: TierRules,
  strengthOf: StrengthOf,
  rng: SeededRandom,
  reserves: Iterable<ClubId> = [],
): PromotionOutcome & { relegated: ClubId[] } {
  const { promoted, ties, challenger } = promotedFrom(table, rules, strengthOf, rng, reserves);
  if (challenger !== undefined) promoted.push(challenger);
  // Taken from the full table, so barred clubs count here. The lower bound of 0 matters in a short
  // table: three rows with four to go down would otherwise start at -1 and yield only the last. A
  // club that has just gone up is not sent down as well.
  const relegated = table
    .slice(Math.max(0, table.length - rules.down))
    .map((row) => row.club)
    .filter((club) => !promoted.includes(club));
  return { table: compactTable(table), playoff: ties, promoted, relegated };
}

export interface BarrageOutcome {
  /** from the second tier */
  promoted: ClubId[];
  /** from the top tier */
  relegated: ClubId[];
  /** the barrage last */
  ties: PlayoffTie[];
}

/** Between a country's two upper tiers. */
export function promotionWithBarrage(
  topOrder: readonly ClubId[],
  secondTable: readonly StandingsRow[],
  topRules: TierRules,
  secondRules: TierRules,
  strengthOf: StrengthOf,
  rng: SeededRandom,
  reserves: Iterable<ClubId> = [],
): BarrageOutcome {
  const { promoted, ties, challenger, next } = promotedFrom(
    secondTable,
    secondRules,
    strengthOf,
    rng,
    reserves,
  );
  const relegated = topOrder.slice(Math.max(0, topOrder.length - topRules.down));
  const { barrage } = secondRules;
  if (!barrage) {
    if (challenger !== undefined) promoted.push(challenger);
    return { promoted, relegated, ties };
  }
  // The play-off winner challenges; where no play-off was held, it is the best club below the
  // direct places.
  const lower = challenger ?? next;
  // Counted from the bottom: 3 in a table of 18 is the sixteenth.
  const upper = topOrder.at(-barrage.vs);
  // A club already relegated directly has no place left to defend, so the barrage is dropped.
  if (lower !== undefined && upper !== undefined && !relegated.includes(upper)) {
    // Either way the upper club has the last or only match at home.
    const tie =
      barrage.legs === 2
        ? twoLegTie("Baraj", lower, upper, strengthOf, rng)
        : singleTie("Baraj", upper, lower, strengthOf, rng);
    ties.push(tie);
    if (tie.winner === lower) {
      promoted.push(lower);
      relegated.push(upper);
    }
  }
  return { promoted, relegated, ties };
}

interface Promoted {
  /** directly */
  promoted: ClubId[];
  ties: PlayoffTie[];
  /** winner of the play-off */
  challenger: ClubId | undefined;
  /** the first who missed direct promotion */
  next: ClubId | undefined;
}

/**
 * Places are counted among eligible clubs only: with the second barred, the third moves into
 * second place. The lists returned are new, and callers add to them.
 */
function promotedFrom(
  table: readonly StandingsRow[],
  { up, playoff }: TierRules,
  strengthOf: StrengthOf,
  rng: SeededRandom,
  reserves: Iterable<ClubId>,
): Promoted {
  const barred = new Set(reserves);
  const eligible = table.filter((row) => !barred.has(row.club));
  // A table too short to fill the last play-off place holds no play-off, and then nothing is drawn
  // from the generator.
  const { ties, winner } =
    playoff && eligible.length >= playoff.to
      ? playoffBracket(eligible, playoff, strengthOf, rng)
      : { ties: [], winner: undefined };
  const promoted = eligible.slice(0, up).map((row) => row.club);
  return { promoted, ties, challenger: winner, next: eligible[up]?.club };
}

/** Of the Turkish second tier, where nobody is barred and nobody goes down. */
export function promotionWithPlayoff(
  table: readonly StandingsRow[],
  strengthOf: StrengthOf,
  seed: number,
  season: number,
  playoff: PlayoffRules = turkishPlayoffRules,
  directPlaces = 2,
): PromotionOutcome {
  // Seed and season alone fix the draws, so the same season gives the same play-off however much
  // was drawn elsewhere. The shift makes the mixed 32 bits an unsigned number.
  const rng = new SeededRandom((seed ^ Math.imul(season, 1597334677)) >>> 0);
  // There is no check of the table's size here: the bracket itself copes with missing entrants.
  const { ties, winner } = playoffBracket(table, playoff, strengthOf, rng);
  const promoted = table.slice(0, directPlaces).map((row) => row.club);
  if (winner !== undefined) promoted.push(winner);
  return { table: compactTable(table), playoff: ties, promoted };
}
