/*
 * Renders an opened letter: finds its kind, asks that kind for a look and sets the look on paper.
 * Letters from "basin" without a dilemma take a newspaper layout; the rest get a head, a body, an
 * optional note and a foot.
 */
import "./letter.css";
import type { Career } from "../../career/career.ts";
import type { InboxMessage } from "../../career/records.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { HubState } from "../state.ts";
import { type LetterLook, letterText } from "./letter_kind.ts";
import { letterKinds } from "./letter_kinds.ts";
import { letterWeekLabel } from "./letter_list.ts";
import { renderSenderBadge } from "./senders.ts";

/** An opened letter. */
export function renderInboxMessage(career: Career, letter: InboxMessage, hub?: HubState): string {
  // The first match wins. A letter that no kind accepts would throw here, so every sender needs an
  // entry in letterKinds.
  const look = letterKinds.find((kind) => kind.isOf(letter))!.look(career, letter, hub);
  const title = escapeHtml(letter.title);
  const week = escapeHtml(letterWeekLabel(career, letter));
  const name = escapeHtml(look.name);
  const role = escapeHtml(look.role);
  // This layout has no place for a signature, note, keys or stamp. With a dilemma the letter goes
  // on to the ordinary layout, which has.
  if (letter.from === "basin" && !letter.dilemma) {
    return `<article class="opened newspaper card paper story"><header class="masthead"><b>${name}</b><small>${role} · ${week}</small></header><h2 class="heading">${title}</h2><div class="columns">${letterText(career, letter)}</div></article>`;
  }
  const kit = look.kit === undefined ? "" : ` style="${look.kit}"`;
  return `<article class="opened letter card paper ${letter.dilemma ? "decision" : letter.from}"${kit}>
    <header>${renderSenderBadge(career, letter)}<p><b class="name">${name}</b><br><span class="small soft">${role}</span></p><time class="small soft">${week}</time></header>
    <h2>${title}</h2>
    ${look.text ?? letterText(career, letter)}
    ${look.note === undefined ? "" : `<p class="note">${escapeHtml(look.note)}</p>`}
    ${renderFoot(look)}
  </article>`;
}

function renderFoot({ signature, byHand, keys, stamp }: LetterLook): string {
  const signed = byHand
    ? `<p class="hand">${escapeHtml(signature)}</p>`
    : `<span class="small soft">${escapeHtml(signature)}</span>`;
  // A stamp takes the place of the keys, even if both are given. With neither, the foot holds the
  // signature alone.
  const end = stamp
    ? `<b class="stamp${stamp.isGood ? " good" : ""}">${escapeHtml(stamp.text)}</b>`
    : keys && `<div class="keys">${keys}</div>`;
  return `<footer class="signed">${signed}${end ?? ""}</footer>`;
}
