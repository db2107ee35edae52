import type { CommentaryLine } from "../../commentary/composer.ts";

/** A line that weighs less is small talk, or of no more interest than that. */
export const worthTelling = 2;

/** Match seconds after which a line is old news, unless it weighs as much as a red card. */
const oldNews = 420;
const neverOld = 4;

/**
 * Place of the line to be told next, from `from` on and before `end`: the weightiest, the first of those; -1 when none
 * weighs `least`. A question is asked only when its answer can follow, and that follows it at once; a reaction only
 * follows what it is about.
 */
export function chooseLine(
  lines: readonly CommentaryLine[],
  from: number,
  end: number,
  now: number,
  least = 0,
): number {
  const asked = lines[from - 1]?.turn === "question";
  if (asked && from < end && lines[from]!.turn === "answer") return from;
  let best = -1;
  let most = least;
  for (let i = from; i < end; i++) {
    const { turn, weight, t } = lines[i]!;
    if (turn === "question" || (turn === "reaction" && i > from)) continue;
    if (weight < neverOld && t < now - oldNews) continue;
    if (weight < most || (best >= 0 && weight === most)) continue;
    best = turn === "answer" && i > from && lines[i - 1]!.turn === "question" ? i - 1 : i;
    most = weight;
  }
  return best;
}
