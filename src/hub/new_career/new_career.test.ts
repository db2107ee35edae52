/*
 * Checks the way from an empty manager's file to a finished career without drawing in a browser.
 * Changes go through changeFile as on the page, so the settling of the file and the clearing of
 * offers are tested along with them.
 */
import { expect, test, vi } from "vitest";
import { submitTermsToOffice } from "../../club/manager/contract_talks.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import { clearWorldCaches, loadCountry, loadWorldIndex } from "../../world_data/world_store.ts";
import { newHubState } from "../state.ts";
import { renderClubPick } from "./clubs_page.ts";
import { pickJobTalk, termsOnPaper } from "./job_offers.ts";
import { changeSkill, computeDraftAge, draftToCoach, fileNumber, pointsLeft } from "./manager_file.ts";
import { beginNewCareer, changeFile, type NewCareer } from "./new_career.ts";
import { makeCareer } from "./signing.ts";

/**
 * The last club decides the country in place of the browser's nation, and the fixed seed replaces
 * a random one, so each run meets the same offers.
 */
const begin = () => ({ ...beginNewCareer({ ...newHubState(), lastClub: "samsunspor" }), seed: 5 });

test("the manager's file holds only what can be", () => {
  const career = begin();
  const { file } = career;
  const fill = (change: Partial<typeof file>) => changeFile(career, () => Object.assign(file, change));
  // Born on 1 January 1988, he is 38 when the career starts on 1 July 2026.
  expect([computeDraftAge(file), pointsLeft(file), file.skills.hucum, file.skills.goz]).toEqual([
    38, 0, 10, 9,
  ]);

  // Day 0 of the following month is the last of February, so 31 becomes 29 in the leap year 2004.
  // The file number takes 04 from the year and 02 from the month.
  fill({ day: 31, month: 2, year: 2004 });
  expect(draftToCoach(file).born).toBe("2004-02-29");
  expect(fileNumber(file)).toBe("TD-0402");
  // born in, the licence he asked for and the one he can have
  const licences = [
    [1988, "pro", "pro"],
    [2004, "pro", "b"],
    [2007, "a", "c"],
    [2008, "b", "c"],
  ] as const;
  // At the career's start the four are 38, 22, 19 and 18 years old.
  for (const [year, licence, allowed] of licences) {
    fill({ day: 1, month: 3, year, licence });
    expect(file.licence, `${year}`).toBe(allowed);
  }

  fill({ year: 1988, licence: "pro" });
  changeFile(career, () => changeSkill(file, "kaleci", 1));
  expect(file.skills.kaleci, "no point left to raise it").toBe(11);
  // Lowering one skill frees the points that then raise the other, and marks the spread as his
  // own.
  for (const _ of "123456") changeFile(career, () => changeSkill(file, "goz", -1));
  for (const _ of "123456") changeFile(career, () => changeSkill(file, "kaleci", 1));
  const { goz } = file.skills;
  fill({ licence: "c" });
  expect([pointsLeft(file), file.skills.goz]).toEqual([0, goz]);
  // What the step down to c trimmed isn't put back; it returns as free points.
  fill({ licence: "pro" });
  expect(pointsLeft(file), "his own spread stays").toBe(18);
  fill({ isSpreadByHand: false });
  expect(pointsLeft(file)).toBe(0);
});

test("a career begins with its country's year", async () => {
  serveSmallWorld();
  await Promise.all([loadWorldIndex(), loadCountry("bra")]);
  const startIn = (country: string, club: string) => makeCareer({ ...begin(), country }, club).started;
  // The Turkish season opens in July, the Brazilian one with the calendar year.
  expect([startIn("tur", "samsunspor"), startIn("bra", "bra.1-a")]).toEqual(["2026-07-01", "2027-01-01"]);
  clearWorldCaches();
  vi.unstubAllGlobals();
});

test("he signs for what is on the paper, and a chairman who left the table remembers it", () => {
  const draft: NewCareer = { ...begin(), mode: "dream" };
  const { talks, agreed, file } = draft;
  const club = "samsunspor";
  const offer = termsOnPaper(draft, club);
  const peaceful = makeCareer(draft, club);
  expect(peaceful.deal).toMatchObject(offer);
  expect(peaceful.manager).toBe("Hoca");

  const talk = pickJobTalk(draft, club);
  expect(renderClubPick(draft)).toContain("data-negotiate");
  // Repeats the same demand until the talk has an end.
  while (!talk.end) submitTermsToOffice(talk, { ...offer, wage: 50 });
  expect(renderClubPick(draft)).toContain("pazarlığı unutmadı");
  expect(renderClubPick(draft)).not.toContain("data-negotiate");
  draft.signature = "Ada";
  const career = makeCareer(draft, club);
  expect(career.deal).toMatchObject(offer);
  expect(career.manager).toBe("Ada");
  expect(career.board.conf).toBeLessThan(peaceful.board.conf);

  agreed.set(club, { ...offer, years: 4, ambition: 1 });
  // Level isn't part of the reputation, so changeFile keeps the agreed terms set just above, and
  // their four seasons from 2026 run to 2029.
  changeFile(draft, () => {
    file.level = "kolay";
  });
  const easy = makeCareer(draft, club);
  expect([easy.deal?.until, easy.level]).toEqual([2029, "kolay"]);
  expect(easy.goal.target).toBeLessThan(career.goal.target);

  // A new past does alter the reputation. The maps are emptied in place, so the references taken
  // at the top see it.
  changeFile(draft, () => {
    file.past = "intl";
  });
  expect([talks.size, agreed.size], "another name, other offers").toEqual([0, 0]);
});
