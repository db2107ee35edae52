import { cupFinalResult, nextCupRound } from "../../competitions/cups/cup_rounds.ts";
import { cupRoundNamesTr } from "../../competitions/cups/round_names.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";

/** What a cup's winner has in place of his last round. */
export const cupWon = "Şampiyon";

/** How far a club has come in this season's cup: stored in Turkish, "" for who has not played in it. */
export function describeCupRun({ cup }: Pick<Career, "cup">, club: ClubId): string {
  if (cupFinalResult(cup)?.winner === club) return cupWon;
  const played = cup.rounds.flatMap(({ stage, ties }) => {
    const tie = ties.find(({ home, away }) => home === club || away === club);
    return tie ? { stage, isThrough: tie.winner === club } : [];
  });
  const last = played.at(-1);
  if (!last) return "";
  return cupRoundNamesTr[(last.isThrough && nextCupRound(cup, last.stage)) || last.stage];
}
