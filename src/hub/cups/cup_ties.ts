import type { Career } from "../../career/career.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import type { CupTie, Score } from "../../competitions/records.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate, translateSame } from "../../i18n/translate.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubLabel } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";

export const swapped = ([a, b]: Readonly<Score>): Score => [b, a];

/** How a tie ended that needed more than ninety minutes; the shoot-out as its first club sees it. */
export function endingNote({ second, extra, pens }: CupTie): string {
  if (pens) return `${translateSame("pen.")} ${joinScore(...(second ? swapped(pens) : pens))}`;
  return extra ? translate("uzt.", "aet") : "";
}

/** The goals of both legs. */
function totalNote({ score, second }: CupTie): string {
  return score && second
    ? `${translate("top.", "agg.")} ${joinScore(score[0] + second[1], score[1] + second[0])}`
    : "";
}

/** Both from the side of who was at home first. */
export const legScores = ({ score, second }: CupTie): string[] =>
  [score, second && swapped(second)].flatMap((leg) => (leg ? [joinScore(...leg)] : []));

/** A tie on one line: both legs from the left club's side. */
export function renderCupTie(career: Career, tie: CupTie): string {
  const { home, away, winner } = tie;
  const side = (club: ClubId): string =>
    linkTo("pc", club, `club${winner ? (winner === club ? " won" : " lost") : ""}`, clubLabel(club));
  const note = endingNote(tie) || totalNote(tie);
  return `<li class="row fixture${isOurs(career, tie) ? " me" : ""}">${side(home)}<b>${legScores(tie).join(" · ") || "–"}${note && `<small>${note}</small>`}</b>${side(away)}</li>`;
}

/** The manager's own first, the others as they were drawn. */
export function ownTieFirst(career: Career, ties: readonly CupTie[]): CupTie[] {
  const isOwn = (tie: CupTie): boolean => isOurs(career, tie);
  return [...ties.filter(isOwn), ...ties.filter((tie) => !isOwn(tie))];
}
