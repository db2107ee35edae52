/*
 * Presses the board page's actions by name and then searches the freshly rendered markup for what
 * a manager would see. Each test builds its own career and hub state, and both live on through the
 * test, so what one press leaves behind is there for the next press or render.
 */
import { expect, test } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import type { ElectionCandidate } from "../../club/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { boardPage } from "./board_page.ts";

function inBoardroom() {
  const career = madeCareer("goztepe");
  const hub = newHubState();
  // The port holds the hub and nothing else, so an action that reads more from it needs a fuller
  // one here.
  const go = { hub } as HubPort;
  return {
    career,
    hub,
    press: (action: string, value = "") => boardPage.actions[action]!(career, value, go),
    page: () => withLanguage("en", () => boardPage.render(career, hub)),
  };
}

test("the manager asks for a stand, sees it drawn, and hears why he cannot ask twice", () => {
  const { career, press, page } = inBoardroom();
  Object.assign(career.fin, { balance: 500, crowd: 99999 });
  career.board.conf = 100;
  expect(page()).not.toContain('class="works"');
  press("asksize", "stadium:0.1");
  expect(press("ask", "stadium")).toEqual({ changed: true });
  expect(career.works!["goztepe"]!.build).toHaveLength(1);
  const after = page();
  // The s flag lets the dots run across the line breaks in the markup.
  expect(after).toMatch(/class="works".*seats from the start of 2027-28/s);
  expect(after).not.toContain('data-ask="stadium"');
  expect(press("ask", "stadium")).toHaveProperty("refused");
});

test("he backs a candidate, stays neutral again, and sees how the members voted", () => {
  const { career, hub, press, page } = inBoardroom();
  const candidate = (name: string, coach: ElectionCandidate["coach"]): ElectionCandidate => ({
    name,
    coach,
    trait: "builder",
    vows: ["stadium"],
  });
  const { club, season } = career;
  // The first name holds a tag, so that the page has to show it escaped.
  career.election = { club, season, candidates: [candidate("A <b>", "keep"), candidate("B C", "change")] };
  expect(page()).toMatch(/You're neutral.*your job is at risk/s);
  press("elect", "1");
  expect(page()).toMatch(/A &lt;b&gt;.*data-elect="0".*B C.*stamp fresh.*Stay neutral/s);
  // Arriving again drops the page's own state, and with it the mark of a fresh choice.
  boardPage.arrive!(career, hub);
  expect(page(), "the stamp came down the first time").not.toContain("fresh");
  press("elect", "-1");
  expect(career.election.backed).toBeUndefined();
  // With votes present the card turns to the result.
  Object.assign(career.election, { votes: [0.36, 0.64], winner: 1 });
  expect(page()).toMatch(/Election result.*36%.*class="won".*64%/s);
});
