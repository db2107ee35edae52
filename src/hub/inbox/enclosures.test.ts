/*
 * Plays letters through as a manager would: a test brings a career into some state, has a letter
 * sent, reads its markup and presses its keys through the inbox actions. The letter is rendered
 * anew at each reading, so the same one shows other contents as the career changes. Patterns with
 * the s flag let the dot cross line breaks and so check the order of the texts as well.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { announceElection } from "../../club/board/election_letters.ts";
import { reviewClubVision } from "../../club/board/vision.ts";
import { createCoachDeeds } from "../../club/manager/coach_card.ts";
import { makeInitialCoachSkills } from "../../club/manager/coach_licences.ts";
import { processLicenceCourses, sendCoachingReport } from "../../club/manager/licences.ts";
import type { AwardEntry } from "../../club/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { inboxPage } from "./inbox_page.ts";
import { renderInboxMessage } from "./letter_view.ts";

const read = renderInboxMessage;
/** Without a page, letters are written in one language. */
const inEnglish = (name: string, run: () => void): void => test(name, () => withLanguage("en", run));
/**
 * Does what a click on a key would do and returns the action's answer. The hub state is new each
 * time, so whatever a later reading shows must have been kept in the career.
 */
const press = (career: Career, action: string, value: string) =>
  inboxPage.actions[action]!(career, value, { hub: newHubState() } as HubPort);

/**
 * Only the first candidate has figures for the season. His assists are 0 here, and the text
 * expected below ends right after the goal.
 */
const candidate = (id: number, assists: number): AwardEntry => ({
  key: `w${id}`,
  name: `Ada ${id}`,
  club: "besiktas",
  country: "tur",
  pos: "MF",
  age: 21,
  pts: 0,
  ...(id === 1 && { apps: 12, goals: 1, assists }),
});

inEnglish("a ballot takes three names, can be begun again, and closes with the season", () => {
  const career = madeCareer();
  const { season } = career;
  const list = [1, 2, 3, 4].map((id) => candidate(id, 0));
  career.worldVote = { season, list, picks: [] };
  const letter = pushInbox(career, 30, "gece", "Ballot", [], { ballot: season });
  expect(read(career, letter)).toContain("age 21 · 12 apps · 1 goal</small>");
  // The order of pressing gives the rank, w3 first and w1 second, but the letter keeps the order
  // of the list. So Ada 1 with a 2 stands above Ada 3 with a 1, and w2 between them offers the
  // third rank.
  for (const key of ["w3", "w1"]) press(career, "wvote", key);
  expect(read(career, letter)).toMatch(/hand">2<.*Ada 1.*data-wvote="w2">Rank 3rd.*hand">1<.*Ada 3/s);
  // The third name fills the ballot: the candidates lose their keys and a reset is offered.
  press(career, "wvote", "w2");
  expect(read(career, letter)).toMatch(/Your vote is cast.*Reset/s);
  expect(read(career, letter)).not.toContain('data-wvote="w');
  press(career, "wvote", "");
  // After the reset all four candidates offer the first rank again.
  expect(read(career, letter).match(/Rank 1st/g)).toHaveLength(4);
  // Awards for the ballot's own season close it, even though no name has been picked since the
  // reset.
  career.worldAwards = [{ season, player: [], young: [], xi: [], voters: 1 }];
  expect(read(career, letter)).toContain("Voting closed");
  expect(read(career, letter)).not.toContain("data-wvote");
  // A letter can outlast the vote it encloses, and must still have something to say.
  delete career.worldVote;
  expect(read(career, letter)).toContain("the results come at World Football Night");
});

inEnglish("a course is taken, its certificate comes in summer, and the year's report shows what rose", () => {
  const career = madeCareer();
  career.coach = { born: "1980-01-01", licence: "yok", skills: makeInitialCoachSkills("yok", "none") };
  // Emptied so that the offer is sure to be the first letter.
  career.inbox = [];
  processLicenceCourses(career);
  const [offer] = career.inbox;
  expect(read(career, offer!)).toContain(`data-course="${offer!.id}">Enrol`);
  // The key carries the id of the letter, the same that was just read from its markup. Pressing it
  // again is refused, as the course has been taken.
  expect(press(career, "course", String(offer!.id))).toEqual({ changed: true });
  expect(read(career, offer!)).toMatch(/enrolled: exam at the end/);
  expect(press(career, "course", String(offer!.id))).toHaveProperty("refused");

  // The certificate is looked for only after the season has moved on and the courses have been
  // processed once more.
  career.season++;
  processLicenceCourses(career);
  const certificate = career.inbox.find(({ tag }) => tag === "licence")!;
  expect(read(career, certificate)).toMatch(/C licence<.*Deneme Hoca<.*passed · 2026-27.*Congratulations/s);

  // Set before the report is sent, as its text has to give back these 34 weeks.
  career.deeds = { ...createCoachDeeds(), weeks: { hucum: 34 }, signed: 9 };
  sendCoachingReport(career, 34);
  const report = read(career, career.inbox.at(-1)!);
  // career.coach.last is read after sending, and one set of pips is expected for each entry of its
  // ups.
  expect(report.match(/class="pips"/g)).toHaveLength(career.coach.last!.ups.length);
  expect(report).toMatch(/updated your coaching file.*34 weeks.*You master what you practise/s);
});

inEnglish("the board encloses its plan, and the names of those who want its chair", () => {
  const career = madeCareer("corum");
  const { season, club } = career;
  career.vision = {
    since: 2024,
    items: [
      { kind: "profit", by: 2026 },
      { kind: "title", by: 2026 },
    ],
  };
  // Third place misses the title, while a balance of 1 is just in the black, so one aim is
  // achieved and the other missed.
  const outcome = { season, pos: 3, tier: 1, promoted: false, relegated: false, euro: false };
  reviewClubVision(career, { ...outcome, youthMins: 0, balance: 1 });
  const plan = read(career, career.inbox.at(-1)!);
  expect(plan).toMatch(/in the black.*Achieved<.*Win the league.*Missed<.*drawn up a new one:/s);
  // The vision is read after the review, so the count is the two judged aims plus those of the
  // plan that the career holds by then.
  expect(plan.match(/<li>/g)).toHaveLength(2 + career.vision.items.length);

  // as const makes vows a readonly tuple, so the call below lays a fresh array over it.
  const chairman = { name: "A", since: 2024, until: season, trait: "prudent", vows: [], terms: 1 } as const;
  career.election = {
    club,
    season,
    candidates: [
      { name: "A", trait: "prudent", vows: ["debt"], coach: "keep", incumbent: true },
      { name: "B", trait: "builder", vows: ["stadium"], coach: "change" },
    ],
  };
  announceElection(career, 28, { ...chairman, vows: [] }, career.election);
  const letter = career.inbox.at(-1)!;
  // The value is the candidate's position in the list. Backing 0 marks him, while 1 keeps its key
  // and could still be chosen.
  press(career, "elect", "0");
  expect(read(career, letter)).toMatch(/completes his term.*Backed<.*data-elect="1".*You can stay neutral/s);
  // One season's difference is enough: the election no longer belongs to this letter, and its keys
  // go.
  career.election.season--;
  expect(read(career, letter), "of another season").not.toContain("data-elect");
});
