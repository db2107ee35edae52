import type { Career } from "../../career/career.ts";
import type { InboxMessage } from "../../career/records.ts";
import { translate } from "../../i18n/translate.ts";
import type { Action } from "../page.ts";
import { linkNames } from "../profiles/links.ts";
import type { HubState } from "../state.ts";

/**
 * A kind of letter: which letters are of it, what their paper says besides the title, and what their keys do. Whoever
 * builds the operation behind an answer puts its key here.
 */
export interface LetterKind {
  isOf(letter: InboxMessage): boolean;
  /** Without the hub it can only be read. */
  look(career: Career, letter: InboxMessage, hub?: HubState): LetterLook;
  actions?: Record<string, Action>;
}

/** Texts are plain unless they are said to be markup. */
export interface LetterLook {
  /** who writes */
  name: string;
  /** as what */
  role: string;
  signature: string;
  /** the signature is written, not printed */
  byHand?: true;
  /** style text: a kit for the letter's head, in place of the sender's colours */
  kit?: string;
  /** markup in place of the plain paragraphs: with what lay in the envelope */
  text?: string;
  /** how things stand, where there is nothing to answer */
  note?: string | undefined;
  /** markup; "key gold" for what the letter is about */
  keys?: string;
  /** how it ended */
  stamp?: { text: string; isGood: boolean } | undefined;
}

/** To the page with what the manager can do as a coach. */
export const coachingKey = (): string =>
  `<button type="button" class="key" data-coaching>${translate("Antrenörlük karnesi", "Coaching report")}</button>`;

/** Its paragraphs; every name in them leads to its page. */
export const letterText = (career: Career, { body, club }: InboxMessage): string =>
  body.map((text) => `<p>${linkNames(career, text, club ? [club] : [])}</p>`).join("");
