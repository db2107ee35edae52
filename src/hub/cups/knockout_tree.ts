import type { Career } from "../../career/career.ts";
import type { CupTie } from "../../competitions/records.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubCell } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import { endingNote, legScores } from "./cup_ties.ts";

/** With more ties than these a round is a list. */
export const mostTiesOnTree = 4;

/** A round of any cup on its way to the trophy. */
export interface KnockoutTree {
  /** a final has one */
  ties: readonly CupTie[];
  /** those that its clubs come from */
  before: readonly CupTie[];
  /** days of the next round's games, unless that is the final */
  next: readonly string[];
  /** markup of the trophy and what stands under it */
  prize: string;
  /** who meets whom later is not known: no line leads there */
  isRedrawn?: boolean;
}

/** Both halves of a round run towards the trophy: the round before as crests and goals, the next as dates. */
export function renderKnockoutTree(career: Career, tree: KnockoutTree): string {
  const { ties, prize, isRedrawn = false } = tree;
  const half = Math.ceil(ties.length / 2);
  const [final] = ties.length === 1 ? ties : [];
  const sides = final
    ? clubsOf(final).map((club) => ({ entrants: [club], boxes: [clubBox(career, final, club, true)] }))
    : [ties.slice(0, half), ties.slice(half)].map((part) => ({
        entrants: part.flatMap(clubsOf),
        boxes: part.map((tie) => tieBoxes(career, tie, true) + howItWent(tie)),
      }));
  const [left, right] = sides.map(
    ({ entrants, boxes }) =>
      `${feeders(career, tree, entrants)}<ol class="shown">${boxes.map(box).join("")}</ol>${datesOfNext(tree)}`,
  );
  return `<div class="road${isRedrawn ? " redrawn" : ""}"><div class="bracket">${left}</div>${prize}<div class="bracket mirror">${right}</div></div>`;
}

const box = (markup: string): string => `<li>${markup}</li>`;

const clubsOf = ({ home, away }: CupTie): ClubId[] => [home, away];

/** From where each club has come; one that joins in this round has no tie behind it. */
function feeders(career: Career, { before }: KnockoutTree, entrants: readonly ClubId[]): string {
  if (!before.length) return "";
  const ties = entrants.map((club) => before.find(({ winner }) => winner === club));
  return `<ol>${ties.map((tie) => box(tie ? tieBoxes(career, tie, false) : "")).join("")}</ol>`;
}

const tieBoxes = (career: Career, tie: CupTie, isShown: boolean): string =>
  clubsOf(tie)
    .map((club) => clubBox(career, tie, club, isShown))
    .join("");

/** Under its two clubs, where their goals do not tell all. */
function howItWent(tie: CupTie): string {
  const parts = [...(tie.second ? legScores(tie) : []), endingNote(tie)].filter(Boolean);
  return parts.length ? `<small class="ending">${parts.join(" · ")}</small>` : "";
}

function clubBox({ club: own }: Career, tie: CupTie, club: ClubId, isShown: boolean): string {
  const { home, score, second, winner } = tie;
  const side = club === home ? 0 : 1;
  // the second leg has its home side first
  const goals = score ? score[side]! + (second?.[1 - side] ?? 0) : "–";
  const look = [winner && (winner === club ? "won" : "out"), club === own && "me"].filter(Boolean).join(" ");
  const link = isShown ? rowLink("pc", club) : "";
  return `<p class="${look}" title="${escapeHtml(getClubName(club))}"${link}>${clubCell(club)}<b>${goals}</b></p>`;
}

/** The final's stands under the trophy. */
function datesOfNext({ next }: KnockoutTree): string {
  if (!next.length) return "";
  return `<ol>${box(next.map((date) => `<p class="soon"><span>${escapeHtml(date)}</span></p>`).join(""))}</ol>`;
}
