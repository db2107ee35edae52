/*
 * Dresses the letters of our own board and encloses what belongs to them: the outcome of the
 * club's plan, an election or its result. The letter's body is a list of lines whose places have a
 * meaning, so the enclosures cut it by index and put lists or cards where the plain lines stood.
 * Keys lead to the office for a new contract or answer a loan option, and a verdict turns into a
 * stamp. Whoever changes the order of lines in such letters must change the cuts here as well.
 */
import type { Career } from "../../../career/career.ts";
import { canRenewContract } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { ownElection } from "../../../club/board/elections.ts";
import { describeVisionTarget } from "../../../club/board/vision.ts";
import { findContractTalk } from "../../../club/manager/contract_talks.ts";
import type { VisionTarget } from "../../../club/records.ts";
import { resolveDualText } from "../../../i18n/markers.ts";
import { translate } from "../../../i18n/translate.ts";
import { escapeHtml } from "../../../markup/markup.ts";
import { getClubName } from "../../../model/club_registry.ts";
import { hasPage } from "../../known_pages.ts";
import { elect, renderCandidates, renderVotes } from "../../office/election.ts";
import { type LetterKind, type LetterLook, letterText } from "../letter_kind.ts";
import { loanOptionActions, loanOptionKeys } from "./loan_option.ts";

/** Also what the club writes without naming another one. */
export const boardLetter: LetterKind = {
  // The counterpart of the test in clubLetter: a letter from "kulup" belongs there if it names a
  // club, and here if not.
  isOf: ({ from, club }) => from === "yonetim" || (from === "kulup" && club === undefined),
  // The name comes from `to` if it is set, so an old letter keeps its sender after the manager has
  // moved. Loan option keys appear only when there is no renewal key.
  look: (career, letter) => ({
    name: getClubName(letter.to ?? career.club),
    role: translate("Yönetim kurulu", "The board"),
    signature: translate("Yönetim kurulu", "The board"),
    byHand: true,
    ...enclosure(career, letter),
    keys: renewalKey(career, letter) || loanOptionKeys(career, letter),
    stamp: stampOf(letter),
  }),
  actions: { elect, ...loanOptionActions },
};

/** Whoever wants the chair, how the members voted, or what has become of the club's plan. */
function enclosure(career: Career, letter: InboxMessage): Pick<LetterLook, "text"> {
  const { tag, plan, body } = letter;
  // Sets a part of the body as letter text, with `to` excluded as in slice. It works on a copy, so
  // the stored letter stays whole.
  const paragraphs = (from: number, to?: number): string =>
    letterText(career, { ...letter, body: body.slice(from, to) });
  if (plan) return { text: planList(career, plan) + newPlan(paragraphs, body, plan.length) };
  const election = ownElection(career);
  if (tag === "election" && election && !election.votes) {
    const rows = `<section class="enclosed election">${renderCandidates(election)}</section>`;
    return { text: paragraphs(0, 1) + rows + paragraphs(1 + election.candidates.length) };
  }
  if (tag === "elected" && election?.votes) {
    return { text: `<section class="enclosed election">${renderVotes(election)}</section>${paragraphs(1)}` };
  }
  return {};
}

function planList(career: Career, plan: readonly VisionTarget[]): string {
  const rows = plan.map((target) => {
    // Any value in `done` counts as met, even 0, since only undefined means missed.
    const isMet = target.done !== undefined;
    const stamp = isMet ? translate("Tuttu", "Achieved") : translate("Tutmadı", "Missed||target");
    return `<li><span>${escapeHtml(describeVisionTarget(career, target))}</span><b class="stamp${isMet ? " good" : ""}">${stamp}</b></li>`;
  });
  return `<ul class="enclosed plan">${rows.join("")}</ul>`;
}

/** Behind the lines on the old targets stands, if all are settled, the sentence before the new ones. */
function newPlan(
  paragraphs: (from: number, to?: number) => string,
  body: InboxMessage["body"],
  settled: number,
): string {
  // The bullet can be cut off only after the line is resolved to one language. Escaping waits
  // until the list is built.
  const targets = body.slice(settled + 1).map((line) => resolveDualText(line).replace(/^· /, ""));
  // Without new targets the sentence that would lead to them is left out too.
  if (!targets.length) return "";
  return `${paragraphs(settled, settled + 1)}<ul class="enclosed plan">${targets.map((target) => `<li><span>${escapeHtml(target)}</span></li>`).join("")}</ul>`;
}

/** Leads to the chairman's office. */
function renewalKey(career: Career, { renew, verdict }: InboxMessage): string {
  // A key needs an unanswered renewal, an office to go to and a contract that may be renewed now.
  if (!renew || verdict || !hasPage("office") || !canRenewContract(career)) return "";
  // Talks without a single offer count as not begun, just like no talks.
  const hasBegun = findContractTalk(career, career.club, "renew")?.offers.length;
  const text = hasBegun ? translate("Masaya dön", "Back to the table") : translate("Masaya otur", "Sit down");
  return `<button type="button" class="key gold" data-office="renew:${career.club}">${text}</button>`;
}

/**
 * A renewal is stamped only when accepted. A loan option is stamped for any verdict, and all but
 * "accepted" read as declined.
 */
function stampOf({ renew, loanOpt, verdict }: InboxMessage): LetterLook["stamp"] {
  const isGood = verdict === "accepted";
  if (renew && isGood) return { text: translate("İmzalandı", "Signed"), isGood };
  if (loanOpt === undefined || !verdict) return undefined;
  const text = isGood
    ? translate("Opsiyon kullanıldı", "Option taken up")
    : translate("Opsiyon kullanılmadı", "Option declined");
  return { text, isGood };
}
