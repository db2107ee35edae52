import type { DualTextMarker } from "../i18n/markers.ts";
import type { Week } from "../model/ids.ts";
import type { InboxMessage, InboxSender, LetterExtras, SeasonNow } from "./records.ts";

export function pushInbox(
  { inbox }: Pick<SeasonNow, "inbox">,
  round: Week,
  from: InboxSender,
  title: DualTextMarker,
  body: DualTextMarker[],
  extras: LetterExtras = {},
): InboxMessage {
  const id = (inbox.at(-1)?.id ?? 0) + 1;
  const letter: InboxMessage = { id, round, from, title, body, read: false, ...extras };
  inbox.push(letter);
  return letter;
}
