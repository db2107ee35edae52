/*
 * Checks the coaching ladder from offer to certificate and the report at the season's end.
 * `learner` gives a manager without a licence and lets the first course be offered, then the tests
 * move `career.season` on by hand and run the yearly step themselves.
 */
import { afterEach, expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { activateCareer } from "../../career/flow/activate_career.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { createCoachDeeds } from "./coach_card.ts";
import { makeInitialCoachSkills } from "./coach_licences.ts";
import { enrolCourse, offerLicenceCourse, processLicenceCourses, sendCoachingReport } from "./licences.ts";

afterEach(() => activateCareer());

function learner(born: string): Career {
  const career = madeCareer("corum");
  career.coach = { born, licence: "yok", skills: makeInitialCoachSkills("yok", "none") };
  career.deeds = createCoachDeeds();
  offerLicenceCourse(career, 0);
  return career;
}

test("a course a season leads up the ladder, no faster than he grows older", () => {
  const career = learner("2007-07-02");
  const steps: string[] = [];
  for (let year = 0; year < 9; year++) {
    const offer = career.inbox.filter(({ course }) => course).at(-1);
    if (offer) {
      expect(enrolCourse(career, offer.id)).toBeUndefined();
      // The same letter is refused the second time, as it already has its verdict.
      expect(enrolCourse(career, offer.id)).toBeDefined();
    }
    career.season++;
    // Emptied before the yearly step, so that the next pass finds only a letter of the new season.
    career.inbox = [];
    processLicenceCourses(career);
    steps.push(career.coach!.licence);
  }
  // Age counts on 1 July, a day before his birthday. Starting in 2026 he takes the courses at 18,
  // 20, 23 and 26, and the years between bring no offer.
  expect(steps).toEqual(["c", "c", "b", "b", "b", "a", "a", "a", "pro"]);
  expect(career.coach).toMatchObject({ spare: 24 });
  expect(career.inbox.some(({ course }) => course)).toBe(false);
});

test("last season's offer is closed", () => {
  const career = learner("1980-01-01");
  career.season++;
  expect(enrolCourse(career, career.inbox.at(-1)!.id)).toBeDefined();
  expect(career.coach!.course).toBeUndefined();
});

test("what he did all season makes him better, and only while he has a job", () => {
  const career = learner("1980-01-01");
  endLeagues(career);
  Object.assign(career.deeds!, { weeks: { hucum: 34 }, signed: 8 });
  career.sacked = 34;
  sendCoachingReport(career, 34);
  expect(career.coach!.last).toBeUndefined();
  delete career.sacked;
  sendCoachingReport(career, 34);
  const { season, ups } = career.coach!.last!;
  expect(season).toBe(2026);
  expect(ups.map(({ skill }) => skill)).toEqual(expect.arrayContaining(["hucum", "goz"]));
  // One line for each skill that rose, between an opening and a closing line.
  expect(career.inbox.at(-1)!.body).toHaveLength(ups.length + 2);
});
