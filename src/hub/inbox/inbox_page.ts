/*
 * Shows the list of letters beside the open one, and marks a letter as read when the page arrives
 * with it open. `hub.place.open` holds the id of the open letter; `arrive` may set it, `mail`
 * changes it, and rendering looks the letter up by it each time. The actions of the letter kinds
 * are merged into one flat table, so two kinds with the same action name would overwrite each
 * other, and `mail` and `readall` win over both.
 */
import "./inbox.css";
import type { Career } from "../../career/career.ts";
import type { InboxMessage } from "../../career/records.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { Action, HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { isWideLayout } from "../zoom.ts";
import { letterKinds } from "./letter_kinds.ts";
import { renderLetterList, renderUnreadLine, sortInboxForList } from "./letter_list.ts";
import { renderInboxMessage } from "./letter_view.ts";

/** The tray with the post, and the letter that lies open on the desk. */
export const inboxPage: HubPage = {
  arrive(career, hub) {
    // This also holds when `open` names a letter that is no longer in the inbox. In a narrow
    // layout the list stays in view until a letter is chosen.
    if (!openLetter(career, hub) && isWideLayout()) {
      const first = sortInboxForList(career)[0];
      if (first) hub.place.open = first.id;
    }
    const letter = openLetter(career, hub);
    // A letter read before reports no change.
    if (!letter || letter.read) return undefined;
    letter.read = true;
    return { changed: true };
  },
  render: renderInbox,
  live(root) {
    // what another club has just answered, or the price that we name
    const talks = root.querySelectorAll(".opened:has(.keys) > :is(.thread, .asking)");
    // Matches come in document order and the asking line stands behind the thread, so the price is
    // brought into view while we haggle, else the talk so far. A letter without keys is left where
    // it is.
    [...talks].at(-1)?.scrollIntoView({ block: "nearest" });
    return () => undefined;
  },
  actions: {
    ...Object.assign({}, ...letterKinds.map(({ actions }): Record<string, Action> => actions ?? {})),
    // The id comes from the markup as text and must become a number, because letters are matched
    // by strict equality.
    mail: (_, id) => ({ open: { open: Number(id) } }),
    readall({ inbox }) {
      for (const letter of inbox) letter.read = true;
      return { changed: true };
    },
  },
};

const openLetter = ({ inbox }: Career, { place }: HubState): InboxMessage | undefined =>
  inbox.find(({ id }) => id === place.open);

function renderInbox(career: Career, hub: HubState): string {
  if (career.inbox.length === 0) {
    return `<div class="panel empty"><p>${translate("Gelen kutusu boş.", "Your inbox is empty.")}</p></div>`;
  }
  const letter = openLetter(career, hub);
  const title = translate("Gelen kutusu", "Inbox");
  const desk = letter
    ? `<div class="scroll" tabindex="0" aria-label="${escapeHtml(letter.title)}" data-letter="${letter.id}"><button type="button" class="key bare back" data-inbox-back>‹ ${title}</button>${renderInboxMessage(career, letter, hub)}</div>`
    : "<div></div>";
  return `<div class="inbox split${letter ? " open" : ""}">
    <section class="tray scroll" tabindex="0" aria-label="${title}">${renderUnreadLine(career)}${renderLetterList(career, letter)}</section>
    ${desk}
  </div>`;
}
