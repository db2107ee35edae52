/*
 * Puts the end of a cup into words for the paper, once as a line of markup about any final and
 * once as a phrase about our own run. Both give an empty string as long as there is no winner to
 * speak of, so callers can drop the result in as it is.
 */
import type { Career } from "../../career/career.ts";
import { cupFinalResult } from "../../competitions/cups/cup_rounds.ts";
import { cupRoundInPhrases } from "../../competitions/cups/round_names.ts";
import type { CupTie } from "../../competitions/records.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { knownClubCrest } from "../frame/crests.ts";

/** For an ear of the paper: "Federation Cup · final · aet", then the match from the winner's side. */
export function renderCupFinalEar(competition: string, final: CupTie | undefined): string {
  if (!final?.winner || !final.score) return "";
  const { winner, home, away, pens, extra } = final;
  const isHome = winner === home;
  // Scores are kept home side first. If the away side won 1-3, the pair is turned to 3-1, and the
  // penalties are turned with it.
  const fromHisSide = ([a, b]: readonly [number, number]): string =>
    isHome ? joinScore(a, b) : joinScore(b, a);
  // Penalties come before extra time, so a final with both is described by its shoot-out alone.
  const ending = pens
    ? ` · ${translateSame("pen.")} ${fromHisSide(pens)}`
    : extra
      ? ` · ${translate("uzatmada", "aet")}`
      : "";
  return `${escapeHtml(competition)} · ${translate("final", "final")}${ending}<br>${knownClubCrest("crest", winner)} <b>${clubNameMarkup(winner)}</b> <span class="score">${fromHisSide(final.score)}</span> ${clubNameMarkup(isHome ? away : home)}`;
}

/** How our cup ended, to follow an "and"; nothing while we are in it, or if we never were. */
export function ownCupRunPhrase({ cup, club }: Pick<Career, "cup" | "club">): string {
  const isOurs = ({ home, away }: CupTie): boolean => home === club || away === club;
  // The last round with a tie of ours is as far as we came, which relies on the rounds lying in
  // playing order.
  const last = cup.rounds.filter(({ ties }) => ties.some(isOurs)).at(-1);
  const winner = last?.ties.find(isOurs)?.winner;
  if (!last || !winner) return "";
  if (winner === club) {
    // Winning our latest tie ends the run only if it also won the cup; after any earlier round we
    // are still in it.
    return cupFinalResult(cup)?.winner === club ? translate("kupayı kazandı", "won the cup") : "";
  }
  if (last.stage === "final") return translate("kupa finalinde kaybetti", "lost the cup final");
  return translateWith("kupada {stage} elendi", "went out of the cup {stage}", {
    stage: cupRoundInPhrases[last.stage],
  });
}
