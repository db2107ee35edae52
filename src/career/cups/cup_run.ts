import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import { cupRoundNamesTr } from "../../competitions/cups/round_names.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";

/** What a cup's winner has in place of his last round. */
export const cupWon = "Şampiyon";

/** How far a club has come in this season's cup: stored in Turkish, "" for who has not played in it. */
export function describeCupRun({ cup }: Pick<Career, "cup">, club: ClubId): string {
  if (cupFinalResult(cup)?.winner === club) return cupWon;
  const last = cup.rounds
    .filter(({ ties }) => ties.some(({ home, away }) => home === club || away === club))
    .at(-1);
  return last ? cupRoundNamesTr[last.stage] : "";
}
