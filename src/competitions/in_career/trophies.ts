import type { Career } from "../../career/career.ts";
import type { TrophyEntry } from "../records.ts";

/** The manager has won a cup with his club. */
export function addTrophy(career: Career, cup: TrophyEntry["cup"]): void {
  const { season, club } = career;
  (career.trophies ??= []).push({ season, club, cup });
}
