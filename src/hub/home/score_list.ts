/*
 * Renders results as a list in the order given, with the beaten side toned down and an optional
 * remark after the score. Each row hands its index to the stylesheet as --k, so that rows can be
 * timed one after another.
 */
import type { Score } from "../../competitions/records.ts";
import { scoreMark } from "../../i18n/numbers.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { knownClubCrest } from "../frame/crests.ts";
import type { ClubChip } from "./match_sides.ts";

export interface ScoreListRow {
  home: ClubChip;
  away: ClubChip;
  score: Score;
  /** where the score doesn't tell, as after penalties */
  winner?: ClubId;
  me?: boolean;
  note?: string;
  /** what stands out in the note */
  flag?: string;
}

/** The results come in one by one. */
export const renderScoreList = (rows: readonly ScoreListRow[]): string =>
  `<ol class="scores">${rows.map(scoreRow).join("")}</ol>`;

function scoreRow({ home, away, score, winner, me, note, flag }: ScoreListRow, k: number): string {
  const better = score[0] > score[1] ? home.id : score[1] > score[0] ? away.id : undefined;
  // A named winner goes before the score: at 1-1 with the away side as winner, the home side is
  // softened. A draw without one leaves this undefined, and then neither side is.
  const won = winner ?? better;
  const side = ({ id, name }: ClubChip) =>
    `<span class="club${won !== undefined && won !== id ? " soft" : ""}">${knownClubCrest("crest", id)}<span>${clubNameMarkup(id, name)}</span></span>`;
  // Either part may be missing. Dropping the empty ones keeps join from adding a stray space, and
  // a row with neither gets no small element.
  const remark = [note && escapeHtml(note), flag && `<b class="warn">${escapeHtml(flag)}</b>`].filter(
    Boolean,
  );
  const small = remark.length > 0 ? `<small>${remark.join(" ")}</small>` : "";
  return `<li${me ? ' class="me"' : ""} style="--k:${k}">${side(home)}<b><i>${score[0]}</i>${scoreMark()}<i>${score[1]}</i></b>${side(away)}${small}</li>`;
}
