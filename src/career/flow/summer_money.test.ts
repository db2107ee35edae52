/*
 * Checks how money spent on works is taken out of the manager's transfer budget and the board's
 * own measure of it, and that a floor is left.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../testing/made_career.ts";
import { payForWorks } from "./summer_money.ts";

test("what the chairman builds in the summer is no longer there for transfers, up to a point", () => {
  const career = madeCareer("galatasaray");
  const { fin } = career;
  fin.transferBudget = 50;
  fin.boardTransfer = 45;
  payForWorks(career, 0);
  expect(fin.transferBudget).toBe(50);
  payForWorks(career, 40);
  // 0.6 of the 40 is 24, so 50 becomes 26.
  expect(fin.transferBudget).toBe(26);
  // nor can he ask for more by the old measure
  expect(fin.boardTransfer).toBe(21);
  payForWorks(career, 1000);
  expect(fin.transferBudget).toBeGreaterThan(0);
});
