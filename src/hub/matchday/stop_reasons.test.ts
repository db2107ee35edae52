/*
 * Checks which changes in a career halt the weeks and which let them run on. The tests build a
 * made career, take a snapshot with snapshotAdvanceState, change the career and compare the text
 * that describeStopReason returns. The order matters: what is already there when the snapshot is
 * taken counts as known and must not stop the weeks again.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { findNextLeagueFixture } from "../../career/pyramid/tier_weeks.ts";
import type { LetterExtras } from "../../career/records.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import { dualText } from "../../i18n/markers.ts";
import { rateMainRole } from "../../model/ability.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { type AdvanceSnapshot, describeStopReason, snapshotAdvanceState } from "./stop_reasons.ts";

/**
 * The language is fixed to English, so the expected texts can be written out literally.
 */
const reasonOf = (career: Career, since: AdvanceSnapshot) =>
  withLanguage("en", () => describeStopReason(career, since));

/**
 * Returns a function of the career, so that a call can stand in a table row and run only after the
 * snapshot.
 */
const letter = (extras: LetterExtras) => (career: Career) => {
  pushInbox(career, 1, "yonetim", dualText("Konu", "Subject"), [], extras);
};

const bid = (place: number, fee: number) => (career: Career) => {
  // A sorted copy with the best first: place 0 is the strongest player and place -1, through at,
  // the weakest.
  const squad = [...getOwnSquad(career)].sort((a, b) => rateMainRole(b) - rateMainRole(a));
  const player = squad.at(place)!.id;
  // The letter carries the same id 5, because the offer is looked up by the id in the letter.
  career.transfers.offers.push({ id: 5, player, club: "fenerbahce", fee, round: 1 });
  letter({ offer: 5 })(career);
};

// The three bids cover both ways to matter: 0.1 is enough for the best player through his rating,
// 0.001 for the weakest fails on rating and fee, and 500 passes on the fee alone.
test.each<[string, (career: Career) => void, string | undefined, string?]>([
  ["an ordinary week", () => {}, undefined],
  ["contract talks", letter({ renew: true }), "Contract talks", "inbox"],
  ["a player's wish", letter({ meet: 201 }), "A player wants to talk", "inbox"],
  ["a dilemma", letter({ dilemma: { id: "night" } }), "Decision", "inbox"],
  ["a vote", letter({ ballot: 2026 }), undefined],
  ["news", letter({}), undefined],
  ["a bid for the best man", bid(0, 0.1), "Transfer offer received", "inbox"],
  ["a bid for the last one", bid(-1, 0.001), undefined],
  ["a mad bid for the last one", bid(-1, 500), "Transfer offer received", "inbox"],
  ["a job offer", (career) => (career.jobs = [{ club: "corum", round: 1 }]), "Job offer received", "inbox"],
  ["lost confidence", ({ board }) => (board.conf = 29), "Board confidence has dropped", "home"],
  ["the sack", (career) => (career.sacked = 3), "You have been sacked", "end"],
  ["the last week", (career) => (career.round = getLeagueRounds(career) + 1), "Season over", "end"],
  ["a new season", (career) => career.season++, "New season", "home"],
])("after %s the weeks stop or run on", (_, change, text, at) => {
  const career = madeCareer();
  // This renewal is older than the snapshot, so it must not be the reason in any row, although it
  // still waits for an answer.
  letter({ renew: true })(career);
  const since = snapshotAdvanceState(career);
  change(career);
  const reason = reasonOf(career, since);
  expect(reason?.text).toBe(text);
  if (at) expect(reason!.at).toBe(at);
});

test("they stop when players can be bought again, also if they could at the start", () => {
  const career = madeCareer();
  const reasonAt = (round: number, since: AdvanceSnapshot) => {
    career.round = round;
    return reasonOf(career, since)?.text;
  };
  const summer = snapshotAdvanceState(career);
  expect(reasonAt(2, summer)).not.toBe("Transfer window open");
  expect(reasonAt(17, summer)).toBe("Transfer window open");
  // The argument is evaluated while the round is still 17 from the line before, so this snapshot
  // already holds the open window.
  expect(reasonAt(17, snapshotAdvanceState(career))).not.toBe("Transfer window open");
});

test("a job offer stops them once", () => {
  const career = madeCareer();
  career.jobs = [{ club: "corum", round: 1, until: 3 }];
  expect(reasonOf(career, snapshotAdvanceState(career))).toBeUndefined();
});

test("they stop before a derby", () => {
  const career = madeCareer();
  const since = snapshotAdvanceState(career);
  // Every round up to the first derby is checked, so a stop too early fails as well as a missing
  // one.
  for (career.round = 1; ; career.round++) {
    const { home, away } = findNextLeagueFixture(career)!;
    const isStop = reasonOf(career, since)?.text === "Derby";
    expect(isStop).toBe(isDerby(home, away));
    if (isStop) break;
  }
});
