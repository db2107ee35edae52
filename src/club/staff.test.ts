/*
 * Checks staff.ts and staff_effects.ts, mostly on careers made for one club in the season 2026.
 * The tests change the career's staff, pool, season or club in place and read the result back from
 * the balance, the wage bill, the inbox or the skills. The test of the growth factors needs no
 * career, just a plain table of skills. The expected numbers follow from the constants of the two
 * modules, so they have to change together.
 */
import { afterEach, expect, test } from "vitest";
import { activateCareer } from "../career/flow/activate_career.ts";
import { wageBill } from "../career/money/wage_bill.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { SeededRandom } from "../model/random.ts";
import type { StaffMember } from "./records.ts";
import {
  dismissStaff,
  ensureStaff,
  expireStaffContracts,
  getStaffQuality,
  hireStaff,
  staffRoles,
  staffSeverance,
} from "./staff.ts";
import { staffGrowthFactor, staffInjuryWeeks } from "./staff_effects.ts";

afterEach(() => activateCareer());

test("a manager finds the staff that the club had without him, and two candidates for each role", () => {
  const career = madeCareer("corum");
  const { staff, staffPool } = career;
  // No staff is passed here, so these skills come from the club and the season alone; the people
  // in the career have to match them.
  const before = getStaffQuality({ season: 2026 }, "corum");
  expect(Object.fromEntries(staff!.map(({ role, skill }) => [role, skill]))).toEqual(before);
  expect(staffPool!.map(({ role }) => role)).toEqual(staffRoles.flatMap((role) => [role, role]));
  const ids = [...staff!, ...staffPool!].map(({ id }) => id);
  // Six in their posts and twelve candidates take the ids 1 to 18. The move to a second club below
  // uses 18 more, which leaves staffNext at 37.
  expect(new Set(ids).size).toBe(18);
  ensureStaff(career);
  expect(career.staff).toBe(staff);
  career.club = "besiktas";
  ensureStaff(career);
  expect(career).toMatchObject({ staffClub: "besiktas", staffNext: 37 });
});

test("whoever is replaced is paid off, and the best do not come to everybody", () => {
  const career = madeCareer("corum");
  const old = career.staff!.find(({ role }) => role === "fizyo")!;
  const candidate = career.staffPool!.find(({ role }) => role === "fizyo")!;
  const [famous] = career.staffPool!.filter(({ role }) => role === "kaleci");
  // A skill of 20 asks for a reputation of 40 + 5 * (20 - 10) = 90, so he turns the club down.
  famous!.skill = 20;
  const { balance } = career.fin;
  const bill = wageBill(career);
  expect(hireStaff(career, famous!.id)).toBeDefined();
  expect(hireStaff(career, 999)).toBeDefined();
  expect(career.fin.balance).toBe(balance);
  expect(hireStaff(career, candidate.id)).toBeUndefined();
  expect(career.fin.balance).toBeCloseTo(balance - staffSeverance(old, 2026), 3);
  expect(wageBill(career)).toBeCloseTo(bill - old.wage + candidate.wage, 3);
  expect(hireStaff(career, candidate.id)).toBeDefined();
  expect(dismissStaff(career, "fizyo")).toBeGreaterThan(0);
  expect(dismissStaff(career, "fizyo")).toBe(0);
  expect(getStaffQuality(career, "corum").fizyo).toBe(6);
});

test("contracts end in summer; some of the good ones are renewed, the others are named", () => {
  const career = madeCareer("corum");
  // In the order of staffRoles the fifth is altyapi: his skill of 1 is below the usual one, which
  // is at least 3, so he goes without a draw. The sixth stays because his contract covers 2027.
  const skills = [20, 20, 20, 20, 1, 1];
  career.staff = career.staff!.map((member, i): StaffMember => {
    return { ...member, skill: skills[i]!, until: i === 5 ? 2027 : 2026 };
  });
  career.season = 2027;
  expireStaffContracts(career, new SeededRandom(3));
  const stayed = career.staff.filter(({ until }) => until === 2028);
  expect(stayed.length).toBeGreaterThan(0);
  expect(career.staff.map(({ skill }) => skill)).toEqual([...stayed.map(() => 20), 1]);
  expect(career.inbox.at(-1)!.body[0]).toContain("altyapı sorumlusu");
});

test("skills above and below the usual help and harm", () => {
  const skills = { hucum: 20, savunma: 5, kondisyon: 10, kaleci: 6, altyapi: 15, fizyo: 20 };
  expect(staffGrowthFactor(skills, "ST", 25)).toBeCloseTo(1.2, 9);
  // A midfielder learns from both coaches: (1.2 + 0.9) / 2 = 1.05.
  expect(staffGrowthFactor(skills, "MC", 25)).toBeCloseTo(1.05, 9);
  expect(staffGrowthFactor(skills, "GK", 21)).toBeCloseTo(0.92 * 1.05, 9);
  // A skill of 20 leaves 0.7 of the weeks: 10 become 7, and 0.7 is rounded to 1.
  expect([1, 10].map((weeks) => staffInjuryWeeks(skills, weeks))).toEqual([1, 7]);
});

test("nobody who works at the club, or could, is called like another or like a player", () => {
  for (let seed = 1; seed < 30; seed++) {
    const career = madeCareer("corum", seed);
    ensureStaff(career);
    const people = [...career.staff!, ...career.staffPool!, ...getOwnSquad(career)].map(({ name }) => name);
    expect(new Set(people).size).toBe(people.length);
  }
});
