/*
 * Checks that a level which would have dropped is written back for the manager's club.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../career/testing/made_career.ts";
import { getClubWorks, keepFacilities } from "./facilities.ts";

test("no training ground loses a storey over the summer", () => {
  const career = madeCareer();
  const { training, youth } = getClubWorks(career, career.club);
  keepFacilities(career, { training: training + 1, youth });
  expect(getClubWorks(career, career.club)).toMatchObject({ training: training + 1, youth });
  // Youth was equal, so it isn't stored and still follows the club's level.
  expect(career.works![career.club]).toEqual({ training: training + 1 });
});
