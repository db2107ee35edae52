import type { ResultLetter } from "../../career/pyramid/form.ts";
import { translate } from "../../i18n/translate.ts";
import type { ClubId } from "../../model/ids.ts";

/** What a match has brought the manager, on the page of its results. */
export type Verdict = [look: string, text: string];

export const verdictTag = ([look, text]: Verdict): string => `<b class="tag ${look} verdict">${text}</b>`;

export function resultVerdict(letter: ResultLetter): Verdict {
  if (letter === "G") return ["good", translate("Galibiyet", "Win")];
  return letter === "B"
    ? ["warn", translate("Beraberlik", "Draw")]
    : ["bad", translate("Mağlubiyet", "Defeat")];
}

/** Nobody has won a tie after its first leg. */
export function tieVerdict(us: ClubId, winner: ClubId | undefined, isFinal = false): Verdict {
  if (winner === undefined) return ["soft", translate("İlk maç oynandı", "First leg played")];
  if (winner === us) {
    return ["good", isFinal ? translate("Şampiyon", "Champions||cup") : translate("Tur atladık", "Through")];
  }
  return ["bad", isFinal ? translate("Final kaybedildi", "Final lost") : translate("Elendik", "Knocked out")];
}
