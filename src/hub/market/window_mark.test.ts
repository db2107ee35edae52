/*
 * Follows one career through its summer and winter windows to check when the market is marked as
 * news.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { newHubState } from "../state.ts";
import { hasNewWindow, markWindowSeen } from "./window_mark.ts";

test("an open window is news until the manager has been to the market, and so is the next one", () => {
  const career = madeCareer();
  const hub = newHubState();
  const [summer, winter] = getTransferWindows(career);
  expect(hasNewWindow(career, hub)).toBe(true);
  markWindowSeen(career, hub);
  expect(hasNewWindow(career, hub)).toBe(false);
  // One round past the summer window none is open, so nothing is news; winter then differs from
  // the window marked as seen.
  career.round = summer.to + 1;
  expect(hasNewWindow(career, hub)).toBe(false);
  career.round = winter.from;
  expect(hasNewWindow(career, hub)).toBe(true);
});
