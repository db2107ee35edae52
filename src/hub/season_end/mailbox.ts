/*
 * Wraps a page so that the inbox can be opened in its place and closed again. While the season-end
 * state says that mail is being read and the hub stands on the inbox tab, arriving and drawing go
 * to the inbox page; otherwise the wrapped page gets them.
 */
import { translate } from "../../i18n/translate.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { inboxPage } from "../inbox/inbox_page.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { seasonEnd } from "./chain.ts";

/** The season's last letters can be read and answered from a page without the hub around it. */
export function withMailbox(page: HubPage): HubPage {
  return {
    arrive: (career, hub) => (isReading(hub) ? inboxPage.arrive?.(career, hub) : page.arrive?.(career, hub)),
    render(career, hub) {
      if (!isReading(hub)) return page.render(career, hub);
      const close = `<button type="button" class="key gold" data-mailbox>${translate("Kapat", "Close")}</button>`;
      return `<div class="screen season-end mailbox">${screenHeader(translate("Gelen kutusu", "Inbox"), close)}<div class="panel">${inboxPage.render(career, hub)}</div></div>`;
    },
    actions: {
      ...inboxPage.actions,
      ...page.actions,
      // Any text opens the inbox, an empty one closes it. Standing last, this action wins over one
      // of the same name from either page.
      mailbox: (_, open, { hub }) => {
        seasonEnd(hub).isReadingMail = open !== "";
        return open ? { open: { tab: "inbox" } } : undefined;
      },
    },
    // The caller gets a function back in every case, an empty one while mail is read.
    live: (root, go, career) => (!isReading(go.hub) && page.live?.(root, go, career)) || (() => undefined),
  };
}

/** A letter may have led elsewhere. */
const isReading = (hub: HubState): boolean => seasonEnd(hub).isReadingMail && hub.place.tab === "inbox";
