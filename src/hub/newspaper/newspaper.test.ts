/*
 * Checks which stories the career summary picks as headlines, and how long the newspaper page
 * marks stories as new. The second test walks one hub state through the page as a reader would, so
 * its steps build on each other and can't be reordered.
 */
import { expect, test, vi } from "vitest";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { addNewsItem } from "../../media/news/items.ts";
import { buildCareerSummary } from "../career_summary.ts";
import type { HubPort } from "../page.ts";
import { goAlong, goTo, newHubState } from "../state.ts";
import { newspaperPage } from "./newspaper_page.ts";

vi.mock("./newspaper.css", () => ({}));

test("the menu's ticker tells of our club, as soon as there is enough to tell", () => {
  const career = madeCareer();
  // Numbers in the 70s belong to our club and those in the 80s to the league, so a digit pattern
  // tells which scope was printed.
  const print = (scope: "mine" | "league", n: number) =>
    addNewsItem(career, 5, {
      k: "streak",
      scope,
      hot: scope === "mine" ? 1 : 3,
      clubs: [career.club],
      n: [n],
      w: "win",
    });
  const headlines = () => buildCareerSummary(career).headlines!.join();
  for (const n of [71, 72]) print("mine", n);
  for (const n of [81, 82, 83]) print("league", n);
  expect(headlines()).not.toMatch(/7\d/);
  // The third story of our own is enough to push the hotter league stories out.
  print("mine", 73);
  expect(headlines()).not.toMatch(/8\d/);
});

test("new stories stay marked until the reader comes back another day", () => {
  const career = madeCareer();
  advanceWeek(career);
  const hub = newHubState();
  const marks = () => newspaperPage.render(career, hub).match(/class="[^"]* new"/g)?.length ?? 0;

  goTo(hub, { tab: "news" });
  expect(newspaperPage.arrive!(career, hub)).toEqual({ changed: true });
  expect(marks()).toBe(career.news!.length);
  // somebody's page and back
  goTo(hub, { profiles: [{ k: "c", id: career.club }] });
  goAlong(hub, "back");
  newspaperPage.arrive!(career, hub);
  expect(marks()).toBe(career.news!.length);

  goTo(hub, { tab: "home" });
  goTo(hub, { tab: "news", open: career.news![0]!.id });
  // Nothing was printed since the last visit, so no change is reported, but the mark has caught
  // up.
  expect(newspaperPage.arrive!(career, hub)).toBeUndefined();
  expect(marks()).toBe(0);

  // Any chip but "all" shows no lead.
  newspaperPage.actions["nwkind"]!(career, "match", { hub } as HubPort);
  expect(newspaperPage.render(career, hub)).not.toContain('class="lead');
});
