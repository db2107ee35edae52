/*
 * Checks which letters wait for a decision, which of those can still be decided, and which old
 * ones are marked as read. The tests write letters with pushInbox into a made career and then
 * change its round, jobs or offers, because the answer depends on the career as well as on the
 * letter.
 */
import { expect, test } from "vitest";
import { autoReadOldMail, isInboxItemActionable, needsAnswer, pushInbox } from "./inbox.ts";
import type { LetterExtras } from "./records.ts";
import { madeCareer } from "./testing/made_career.ts";
import { getOwnSquad } from "./whereabouts.ts";

test("a letter waits for an answer as long as one can be given", () => {
  const career = madeCareer();
  career.round = 12;
  career.jobs = [{ club: "corum", round: 11, until: 13 }];
  career.transfers.offers = [{ id: 4, player: 1, club: "corum", fee: 1, round: 11 }];
  // It is round 12, so a dilemma from round 10 is two rounds old and still open, while one from
  // round 9 is three old and closed. Offer 3 fails because the career holds only offer 4.
  const cases: [LetterExtras, round: number, isOpen: boolean][] = [
    [{}, 11, false],
    [{ offer: 4 }, 11, true],
    [{ offer: 4, verdict: "accepted" }, 11, false],
    [{ offer: 3 }, 11, false],
    [{ job: "corum" }, 11, true],
    [{ job: "goztepe" }, 11, false],
    [{ dilemma: { id: "a" } }, 10, true],
    [{ dilemma: { id: "a" } }, 9, false],
    [{ dilemma: { id: "a", pick: 0 } }, 11, false],
    [{ dilemma: { id: "a" }, to: "goztepe" }, 11, false],
    [{ dilemma: { id: "a", player: getOwnSquad(career)[0]!.id } }, 11, true],
    [{ dilemma: { id: "a", player: career.world.clubs["goztepe"]!.players[0]!.id } }, 11, false],
  ];
  for (const [extras, round, isOpen] of cases) {
    const letter = pushInbox(career, round, "yonetim", "", [], extras);
    expect(isInboxItemActionable(career, letter), JSON.stringify(extras)).toBe(isOpen);
  }
});

test("whoever has lost his job decides nothing more at the club", () => {
  const career = madeCareer();
  career.jobs = [{ club: "corum", round: 11, until: 13 }];
  career.transfers.offers = [{ id: 4, player: 1, club: "corum", fee: 1, round: 11 }];
  const letters = [{ offer: 4 }, { job: "corum" }].map((extras) =>
    pushInbox(career, career.round, "kulup", "", [], extras),
  );
  const open = () => letters.map((letter) => isInboxItemActionable(career, letter));
  expect(open()).toEqual([true, true]);
  // Both letters were open just before, so the difference comes from this line alone: a transfer
  // offer needs a manager in office, a job offer does not.
  career.sacked = career.round;
  expect(open()).toEqual([false, true]);
});

test("old letters count as read unless they want something", () => {
  const career = madeCareer();
  // Ids count on from the last letter, so an empty inbox makes them start at 1.
  career.inbox = [];
  for (const round of [7, 8]) {
    pushInbox(career, round, "basin", "", []);
    pushInbox(career, round, "yonetim", "", [], { renew: true });
  }
  career.round = 11;
  autoReadOldMail(career);
  // In round 11 the letters of round 7 are four rounds old and those of round 8 three, which is
  // not yet old enough. Letter 2 is old but asks for a renewal, so it stays unread.
  expect(career.inbox.map(({ id, read }) => [id, read])).toEqual([
    [1, true],
    [2, false],
    [3, false],
    [4, false],
  ]);
  expect(career.inbox.filter(needsAnswer)).toHaveLength(2);
});
