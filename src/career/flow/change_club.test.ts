/*
 * Checks what taking a job does to a career at awkward moments: with a cup tie pending, after a
 * resignation, between the last league round and a cup final, and once the season is closed. The
 * tests write offers straight into `career.jobs` instead of waiting for them, call `takeJob`, and
 * then look at the career, the coaches and the inbox. Dates in the offers follow the last round
 * played, which is 34 after the season.
 */
import { expect, test } from "vitest";
import { resignJob } from "../../club/manager/dismissal.ts";
import { europeanCalendar } from "../../competitions/calendar/european_calendar.ts";
import type { Career } from "../career.ts";
import { findOwnCupTie } from "../cups/own_games.ts";
import { computeClubSeasonTarget } from "../pyramid/targets.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { playUntil } from "../testing/play_until.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { advanceWeek } from "./advance_week.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { startNewSeason } from "./new_season.ts";
import { isNextMatch, ownerOfNextMatch } from "./own_results.ts";
import { takeJob } from "./take_job.ts";

/** Plays until a cup tie waits for the manager. */
function beforeCupTie(): Career {
  const career = madeCareer("mardin");
  playUntil(career, () => Boolean(career.cupNext));
  return career;
}

test.each(["straight", "after a resignation"])("a job taken with a cup tie pending, %s", (way) => {
  const career = beforeCupTie();
  const { round, world } = career;
  const squad = getOwnSquad(career).map(({ id }) => id);
  // Leaves choices behind that name players of the old club; none of them may survive the move.
  Object.assign(career, {
    lineup: { xi: squad.slice(0, 11), bench: [] },
    captain: squad[0],
    locks: { [squad[0]!]: "xi" },
  });
  career.inbox.push({ id: 99, round: 1, from: "yonetim", title: "", body: [], read: true, renew: true });
  // Offers are written after the resignation, so whatever it does to `career.jobs` cannot affect
  // the test.
  if (way !== "straight") resignJob(career);
  const offer = { club: "corum", round: round - 1 };
  career.jobs = [offer, { ...offer, club: "konyaspor" }];
  // The club he turns down has an interim coach, who must have been replaced or confirmed by the
  // end.
  world.coaches["konyaspor"]!.interim = true;
  // Read now, because the move deletes this coach's entry at the club.
  const { name } = world.coaches["corum"]!;

  // No offer came from this club. The refusal must leave the career fit for the accepted move that
  // follows.
  expect(takeJob(career, "rizespor")).toBe(false);
  expect(takeJob(career, "corum")).toBe(true);
  expect(career).toMatchObject({ club: "corum", stintFrom: round, locks: {} });
  for (const field of ["sacked", "quit", "jobs", "offices", "lineup", "captain"]) {
    expect(career).not.toHaveProperty(field);
  }
  // One entry is expected either way: a resignation has already closed the stint, so the move must
  // not record it again.
  expect(career.history).toMatchObject([{ club: "mardin", to: round - 1 }]);
  expect(career.deal).toMatchObject({ since: 2026 });
  // the cup waits for the new club's tie, if for any
  if (career.cupNext) expect(findOwnCupTie(career, career.cupNext)).toBeDefined();
  // every other club has its coach
  expect(world.coaches["corum"]).toBeUndefined();
  expect(world.coaches["mardin"]).toMatchObject({ since: 2026 });
  expect(world.coaches["konyaspor"]!.interim).toBeUndefined();
  expect(world.freeCoaches.map((coach) => coach.name)).toContain(name);
  // the old board's letter can no longer be answered
  expect(career.inbox.find(({ id }) => id === 99)).toMatchObject({ to: "mardin", verdict: "expired" });
  expect(career.inbox.at(-1)!.from).toBe("yonetim");
  advanceWeek(career);
  expect(career.round).toBe(round + 1);
});

test("a job can be taken in mid-season when Europe has played its last final", () => {
  const career = madeCareer("mardin");
  career.round = 12;
  // An index just past the end of the calendar, so joining the season has no European round left
  // to find.
  career.euro = { ...career.euro!, next: europeanCalendar.length };
  career.jobs = [{ club: "corum", round: 11 }];
  expect(takeJob(career, "corum")).toBe(true);
  expect(career.inbox.map(({ from }) => from)).not.toContain("uefa");
});

test("a match that was left open is no longer his when he has resigned", () => {
  const career = madeCareer("mardin");
  const owner = ownerOfNextMatch(career);
  expect(isNextMatch(career, owner)).toBe(true);
  resignJob(career);
  expect(isNextMatch(career, owner)).toBe(false);
});

test("between the last round and a cup final he stays; after the season he begins with the next", () => {
  const career = madeCareer("mardin");
  endLeagues(career);
  // The league is over but `career.close` is not set yet, which is the gap in which
  // `canChangeClub` refuses.
  career.jobs = [{ club: "corum", round: 34 }];
  career.cupNext = "final";
  expect(takeJob(career, "corum")).toBe(false);
  delete career.cupNext;
  closeSeasonIfDone(career);
  career.jobs = [{ club: "corum", round: 34, poach: true }];
  const letters = career.inbox.length;
  expect(takeJob(career, "corum")).toBe(true);
  expect(career).toMatchObject({ club: "corum", stintFrom: 1, deal: { since: 2027 } });
  // Closing the season has written this entry; a second one from the move would fail the match.
  expect(career.history).toMatchObject([{ club: "mardin", to: 34 }]);
  // only that his old club has found somebody
  expect(career.inbox).toHaveLength(letters + 1);
});

test("contracts for the new season are paid from the budget that the offer named", () => {
  const career = madeCareer("mardin");
  endLeagues(career);
  closeSeasonIfDone(career);
  const club = "batman";
  // Puts the club among those that go up, so that `grantNewWages` does not stop at its check for
  // relegation.
  career.close!.lower.promoted = [club];
  career.jobs = [{ club, round: 34 }];
  expect(takeJob(career, club)).toBe(true);
  expect(career.fin.wageBudget).toBeGreaterThanOrEqual(7);
});

test("the board that has signed him for the next season asks for what was agreed", () => {
  const career = madeCareer("mardin");
  endLeagues(career);
  closeSeasonIfDone(career);
  career.jobs = [{ club: "eyupspor", round: 34 }];
  // Taken before he signs and before the squad is thinned out, since a target worked out
  // afterwards could differ from the agreed one.
  const { target } = computeClubSeasonTarget(career, "eyupspor");
  takeJob(career, "eyupspor");
  // half of the squad leaves in the summer
  for (const { id } of getOwnSquad(career).slice(0, 12)) career.contracts[id]!.until = career.season;
  startNewSeason(career);
  expect(career).toMatchObject({ season: 2027, club: "eyupspor", goal: { target } });
});
