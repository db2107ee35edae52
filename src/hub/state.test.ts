/*
 * Walks one hub through a series of moves and checks its place and both history stacks after them.
 */
import { expect, test } from "vitest";
import { goAlong, goTo, newHubState } from "./state.ts";

test("back and forward lead through what was on show, and a new way ends the forward one", () => {
  const hub = newHubState();
  const where = () => [hub.place.tab, hub.place.view, hub.place.open].filter((part) => part !== undefined);
  goTo(hub, { tab: "league", view: "fixtures" });
  goTo(hub, { tab: "inbox", open: 3 });
  goTo(hub, { tab: "inbox", open: 3 });
  // The start page and the fixtures are remembered; the repeated move to the same letter adds
  // nothing.
  expect(hub.back).toHaveLength(2);

  goAlong(hub, "back");
  expect(where()).toEqual(["league", "fixtures"]);
  goAlong(hub, "forward");
  expect(where()).toEqual(["inbox", 3]);
  expect(goAlong(hub, "forward")).toBe(false);

  goAlong(hub, "back");
  goTo(hub, { tab: "squad" });
  expect(hub.forward).toEqual([]);
  // a page is found in the view in which it was left
  goTo(hub, { tab: "league" });
  expect(where()).toEqual(["league", "fixtures"]);

  // Each id is a new place, so there are 70 more moves, but the history keeps only the newest 60.
  for (let id = 0; id < 70; id++) goTo(hub, { tab: "inbox", open: id });
  expect(hub.back).toHaveLength(60);
});
