/*
 * Dresses a letter from another club, be it a bid for a player or a job for the manager. The text
 * is built from top to bottom: the player wanted, the letter, the talk so far and the price we are
 * naming, each part empty when it does not apply. Job keys come first and the bid's keys only if
 * there are none. The bid's parts and actions come from bid.ts, and this file adds the refusal of
 * a job and the stamps.
 */
import type { Career } from "../../../career/career.ts";
import { isInboxItemActionable } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { findContractTalk } from "../../../club/manager/contract_talks.ts";
import { declineJobOffer } from "../../../club/manager/job_offers.ts";
import { translate } from "../../../i18n/translate.ts";
import { clubShortLabel } from "../../../markup/crest_drawing.ts";
import { escapeHtml, kitColourVariables } from "../../../markup/markup.ts";
import { findClub } from "../../../model/club_registry.ts";
import { linkNames } from "../../profiles/links.ts";
import { type LetterKind, type LetterLook, letterText } from "../letter_kind.ts";
import { askingFee, offerActions, offerKeys, wantedPlayer } from "./bid.ts";

/** From another club. */
export const clubLetter: LetterKind = {
  // Since `club` must be set here, the code below takes it as given.
  isOf: ({ from, club }) => from === "kulup" && club !== undefined,
  look(career, letter, hub) {
    const id = letter.club!;
    const club = findClub(id);
    // A club that is not found is called by its id, and its letter goes without kit colours.
    const name = club?.name ?? id;
    return {
      name,
      role: translate("Kulüp başkanlığı", "Chairman's office"),
      signature: name,
      ...(club && { kit: kitColourVariables(club.colors) }),
      text: [
        wantedPlayer(career, letter),
        letterText(career, letter),
        thread(career, letter),
        askingFee(career, letter, hub),
      ].join(""),
      keys: jobKeys(career, letter) || offerKeys(career, letter, hub),
      stamp: stampOf(letter),
    };
  },
  actions: {
    ...offerActions,
    // The value is the id of the club whose job is declined, as written into the key below.
    jobno(career, club) {
      declineJobOffer(career, club);
      return { changed: true };
    },
  },
};

/** To its chairman, or no thanks. */
function jobKeys(career: Career, letter: InboxMessage): string {
  const { job } = letter;
  // Once the job is answered or has lapsed, the keys go and the stamp tells the rest.
  if (!job || !isInboxItemActionable(career, letter)) return "";
  // An empty list of offers reads as "Sit down"; from the first offer on it is "Back to the
  // table".
  const hasBegun = findContractTalk(career, job, "job")?.offers.length;
  const talk = hasBegun ? translate("Masaya dön", "Back to the table") : translate("Masaya otur", "Sit down");
  const decline = `<button type="button" class="key" data-jobno="${job}">${translate("Teşekkürler, kalıyorum", "Thanks, I'm staying")}</button>`;
  return `<button type="button" class="key gold" data-office="job:${job}">${talk}</button>${decline}`;
}

/** What has been said so far. */
function thread(career: Career, { thread = [], club }: InboxMessage): string {
  if (thread.length === 0) return "";
  // The short label may be empty, in which case the club's id stands in for it.
  const [we, they] = [translate("Biz", "Us"), escapeHtml(clubShortLabel(club!) || club!)];
  // Each entry is one round of the talk, our words first and then theirs.
  const lines = thread.map(
    ({ ours, theirs }) =>
      `<div><dt>${we}</dt><dd>${linkNames(career, ours)}</dd></div><div><dt>${they}</dt><dd>${linkNames(career, theirs)}</dd></div>`,
  );
  return `<dl class="thread">${lines.join("")}</dl>`;
}

/**
 * No verdict, no stamp. A job has its own words for accepted and rejected, while expired and
 * withdrawn read the same for jobs and bids; only accepted counts as good.
 */
function stampOf({ verdict, job }: InboxMessage): LetterLook["stamp"] {
  if (!verdict) return undefined;
  const texts = {
    accepted: job ? translate("İmzalandı", "Signed") : translate("Kabul edildi", "Accepted"),
    rejected: job ? translate("Geri çevrildi", "Turned down") : translate("Reddedildi", "Rejected"),
    expired: translate("Süresi doldu", "Expired"),
    withdrawn: translate("Geri çekildi", "Withdrawn"),
  };
  return { text: texts[verdict], isGood: verdict === "accepted" };
}
