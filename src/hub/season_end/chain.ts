/*
 * The common frame of the season's last pages, and the state that tells which of them is on show.
 * A page hands over its texts and markup, and renderChainPage adds the header with the mailbox and
 * the key for a new career.
 */
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { hasPage } from "../known_pages.ts";
import { type HubState, ownState } from "../state.ts";

/** The season's last pages, in their order. */
type SeasonEndStep = "champ" | "paper" | "jobs" | "contracts";

interface SeasonEnd {
  step: SeasonEndStep;
  isReadingMail: boolean;
  /** the new season waits for an answer: players would leave */
  asksToStart: boolean;
}

/**
 * Begins at "champ", with no mail open and no question asked.
 */
export const seasonEnd = (hub: HubState): SeasonEnd =>
  ownState(hub, "season end", () => ({ step: "champ", isReadingMail: false, asksToStart: false }));

export interface ChainPage {
  title: string;
  /** beside it */
  note: string;
  /** markup of the key that goes on */
  next?: string;
  body: string;
  /**
   * Joined directly to "season-end", so it must begin with a space.
   */
  classes?: string;
}

export function renderChainPage(
  { inbox }: Career,
  { title, note, next = "", body, classes = "" }: ChainPage,
): string {
  // One unread message is enough for the badge, which carries no number.
  const unread = inbox.some(({ read }) => !read);
  const mail = hasPage("inbox")
    ? `<button type="button" class="key hb-mail" data-mailbox="open" aria-label="${translate("Gelen kutusu", "Inbox")}">${ledIconSvg("gelen")}${unread ? '<i class="badge"></i>' : ""}</button>`
    : "";
  const newCareer = `<button type="button" class="key" data-new-career="ask">${translate("Yeni kariyer", "New career")}</button>`;
  // Only the note is escaped here; next and body go in as finished markup.
  const extra = `<span class="small soft cut">${escapeHtml(note)}</span>${mail}${newCareer}${next}`;
  return `<div class="screen season-end${classes}">${screenHeader(title, extra, true)}${body}</div>`;
}
