/*
 * Renders the inbox list and the week labels that go with it. One split feeds both: letters that
 * wait for an answer come first, and the rest follow newest first under week headings. An opened
 * letter gets its label through the same path, so its date agrees with the heading it lies under.
 */
import type { Career } from "../../career/career.ts";
import { isInboxItemActionable } from "../../career/inbox.ts";
import type { InboxMessage } from "../../career/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { Dated } from "../frame/week_label.ts";
import { inboxRoundLabel, inboxRowClubColour, renderSenderBadge, senderName } from "./senders.ts";

/** Newest first, those that wait for a decision before all others. */
export function sortInboxForList(career: Career): InboxMessage[] {
  const [asking, others] = sortedInbox(career);
  return [...asking, ...others];
}

function sortedInbox(career: Career): [asking: InboxMessage[], others: InboxMessage[]] {
  // Copied first, because reverse works in place and career.inbox must keep its order.
  const letters = [...career.inbox].reverse();
  const asking = letters.filter((letter) => isInboxItemActionable(career, letter));
  return [asking, letters.filter((letter) => !asking.includes(letter))];
}

export function renderLetterList(career: Career, open: InboxMessage | undefined): string {
  const [asking, others] = sortedInbox(career);
  const row = (letter: InboxMessage, asks: boolean): string =>
    mailRow(career, letter, { asks, isOpen: letter === open });
  const weeks = labelsOfList(career, others);
  const byWeek = others.map((letter, i) => {
    const week = weeks[i]!;
    // weeks[-1] is undefined, so the first row gets a heading; after that one appears only where
    // the label changes.
    const heading = week === weeks[i - 1] ? "" : `<h3 class="label">${escapeHtml(week)}</h3>`;
    return heading + row(letter, false);
  });
  if (asking.length === 0) return byWeek.join("");
  return `<h2 class="label">${translate("Karar bekleyenler", "Awaiting your decision")} · ${asking.length}</h2>
    ${asking.map((letter) => row(letter, true)).join("")}
    ${others.length > 0 ? `<h2 class="label">${translate("Tüm mesajlar", "All messages")}</h2>` : ""}${byWeek.join("")}`;
}

const labelsOfList = (career: Career, letters: readonly InboxMessage[]): string[] =>
  datesOfList(letters).map((date) => inboxRoundLabel(career, date));

/** As the list dates it. */
export function letterWeekLabel(career: Career, letter: InboxMessage): string {
  const others = sortedInbox(career)[1];
  // A letter that waits for a decision is not among the others, so indexOf gives -1, the lookup is
  // undefined and the letter's own round is used, just as in its row.
  return labelsOfList(career, others)[others.indexOf(letter)] ?? inboxRoundLabel(career, letter);
}

/**
 * Under which week each letter lies, newest first. What follows a midweek game bears the week before, though letters of
 * the new one may have come already: it lies with them.
 */
function datesOfList(letters: readonly InboxMessage[]): Dated[] {
  const dates: Dated[] = [];
  // Walks from oldest to newest. A letter exactly one round behind the date before it takes over
  // that date: rounds 5, 6, 5, 6 become 5, 6, 6, 6, so week 6 gets one heading and not two.
  for (const letter of [...letters].reverse()) {
    const last = dates.at(-1);
    dates.push(last?.round === letter.round + 1 ? last : letter);
  }
  return dates.reverse();
}

function mailRow(
  career: Career,
  letter: InboxMessage,
  { asks, isOpen }: { asks: boolean; isOpen: boolean },
): string {
  const colour = inboxRowClubColour(letter);
  const classes = [
    "row mail",
    letter.from,
    ...(asks || !letter.read ? ["new"] : []),
    ...(isOpen ? ["on"] : []),
  ];
  // Rows that ask stand under no week heading, so they carry their label beside the sender.
  const from = senderName(letter) + (asks ? ` · ${inboxRoundLabel(career, letter)}` : "");
  return `<button type="button" class="${classes.join(" ")}"${colour && ` style="--from:${colour}"`}${isOpen ? ' aria-current="true"' : ""} data-mail="${letter.id}">${renderSenderBadge(career, letter)}<span class="grow"><b>${escapeHtml(letter.title)}</b><small class="soft cut">${escapeHtml(from)}</small></span></button>`;
}

/** How many letters are unread, and the key that changes it. */
export function renderUnreadLine({ inbox }: Career): string {
  const unread = inbox.filter(({ read }) => !read).length;
  if (unread === 0) return `<p class="tools small soft">${translate("Hepsi okundu", "All read")}</p>`;
  const count = escapeHtml(translateWith("{n} okunmamış mesaj", "{n} unread", { n: unread }));
  // Bolds the first run of digits wherever the translation puts it; $& stands for the number
  // matched.
  return `<p class="tools small"><span>${count.replace(/\d+/, "<b>$&</b>")}</span><button type="button" class="key small" data-readall>${translate("Hepsi okundu", "Mark all read")}</button></p>`;
}
