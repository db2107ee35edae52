/*
 * Keeps the manager's letters and tells which of them want a decision. A letter carries marks such
 * as an offer or a dilemma, and one table pairs each mark with a test of whether the decision can
 * still be taken. needsAnswer looks at the letter alone; isInboxItemActionable then asks the table
 * about the career as it stands now. Nothing is stored about a letter being open, so the answer
 * changes by itself when an offer goes or a season ends.
 */
import type { DualTextMarker } from "../i18n/markers.ts";
import type { PlayerId, Week } from "../model/ids.ts";
import { type Career, isUnemployed } from "./career.ts";
import { isSeasonOver } from "./pyramid/league_format.ts";
import type { InboxMessage, InboxSender, LetterExtras, SeasonNow } from "./records.ts";
import { findOwnPlayer } from "./whereabouts.ts";

export function pushInbox(
  { inbox }: Pick<SeasonNow, "inbox">,
  round: Week,
  from: InboxSender,
  title: DualTextMarker,
  body: DualTextMarker[],
  extras: LetterExtras = {},
): InboxMessage {
  // One more than the last letter's id, not the length of the list: after id 7 comes 8, even if
  // earlier letters are gone. This needs the newest letter to stay last.
  const id = (inbox.at(-1)?.id ?? 0) + 1;
  // The extras are spread last, so a key they share with the fixed fields would win. The caller
  // gets the same object that lies in the inbox.
  const letter: InboxMessage = { id, round, from, title, body, read: false, ...extras };
  inbox.push(letter);
  return letter;
}

/** What makes a letter wait for a decision, and whether that can still be taken. */
const decisions: readonly [keyof LetterExtras, (career: Career, letter: InboxMessage) => boolean][] = [
  [
    "offer",
    (career, { offer }) => !isUnemployed(career) && career.transfers.offers.some(({ id }) => id === offer),
  ],
  ["renew", canRenewContract],
  ["job", ({ jobs = [] }, { job }) => jobs.some(({ club, until }) => club === job && until !== undefined)],
  [
    "natOffer",
    (career, { natOffer }) => natOffer!.season === career.season && !career.natJob && !isUnemployed(career),
  ],
  [
    "loanOpt",
    (career, { loanOpt }) =>
      !isUnemployed(career) &&
      (career.loans ?? []).some(
        ({ player, to, bought, passed }) => player === loanOpt && to === career.club && !bought && !passed,
      ),
  ],
  [
    "course",
    (career, { course }) =>
      course!.season === career.season && !isSeasonOver(career) && !!career.coach && !career.coach.course,
  ],
  ["meet", (career, { meet }) => !isUnemployed(career) && career.people?.minds[meet!]?.ask !== undefined],
  [
    "dilemma",
    (career, letter) =>
      ageOf(career, letter) <= 2 &&
      !isUnemployed(career) &&
      !isSeasonOver(career) &&
      isStillOurs(career, letter.dilemma!.player),
  ],
  [
    "ballot",
    ({ season, worldVote, worldAwards = [] }, { ballot }) =>
      ballot === season &&
      worldVote?.season === season &&
      worldVote.picks.length < 3 &&
      worldAwards.every((awards) => awards.season !== season),
  ],
  ["draw", (career, letter) => !letter.read && ageOf(career, letter) <= 2],
];

/**
 * A dilemma that names no player passes. The table above may use this and ageOf before their lines
 * because its functions run only when called.
 */
const isStillOurs = (career: Career, player?: PlayerId): boolean =>
  player === undefined || findOwnPlayer(career, player) !== undefined;

/**
 * In rounds: a letter from round 9 has age 3 in round 12.
 */
const ageOf = ({ round }: Pick<SeasonNow, "round">, letter: InboxMessage): number => round - letter.round;

/** Whether the letter asks for a decision that has not been taken. */
export function needsAnswer(letter: InboxMessage): boolean {
  // Compared with undefined because a pick can be 0, which is an answer too.
  if (letter.verdict || letter.dilemma?.pick !== undefined) return false;
  return decisions.some(([mark]) => letter[mark] !== undefined);
}

/** Whether it still can be: an offer may be gone, a letter too old, the manager at another club. */
export function isInboxItemActionable(career: Career, letter: InboxMessage): boolean {
  if (!needsAnswer(letter) || (letter.to !== undefined && letter.to !== career.club)) return false;
  // needsAnswer has found a mark, so there is an entry, and its test may count on that mark being
  // set. If a letter had two marks, the earlier one in the table would decide.
  const [, isOpen] = decisions.find(([mark]) => letter[mark] !== undefined)!;
  return isOpen(career, letter);
}

/** Nobody reads last month's letters that want nothing. */
export function autoReadOldMail(career: Pick<SeasonNow, "round" | "inbox">): void {
  // A letter with an unanswered mark stays unread here even when its decision can no longer be
  // taken.
  for (const letter of career.inbox)
    if (ageOf(career, letter) > 3 && !needsAnswer(letter)) letter.read = true;
}

/** Whether the board is ready to talk about a new contract with the manager. */
export function canRenewContract(career: Career): boolean {
  const { jobs = [], deal, season, inbox } = career;
  // A renewal among the jobs is enough by itself, so it comes before the checks on employment,
  // season and contract.
  if (jobs.some(({ renew }) => renew)) return true;
  // Only a contract in its last season is up for talks: in season 2026 one until 2027 ends here,
  // one until 2026 goes on.
  if (isUnemployed(career) || isSeasonOver(career) || !deal || deal.until > season) return false;
  return inbox.some(({ renew, verdict }) => renew && !verdict);
}
