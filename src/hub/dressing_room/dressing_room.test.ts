/*
 * Checks the dressing room by drawing its pages in English from a made career and matching the
 * markup. It covers the order of the players, a meeting that takes one answer, the deadline of a
 * promise and the texts for staff skills. The pages share one hub state: openPlayerMeeting has to
 * run before the meeting page is drawn, and hub.place.view chooses what the room shows.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPage, HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { meetingPage, openPlayerMeeting } from "./meeting_page.ts";
import { roomPage } from "./room_page.ts";
import { staffEffectText } from "./staff_effect_text.ts";

function openRoom() {
  const career = madeCareer();
  career.round = 5;
  const hub = newHubState();
  // The cast holds because the actions called here take nothing but the hub from the port.
  const go = { hub } as HubPort;
  const [asking, leaving, ...others] = getOwnSquad(career);
  // A tag in the name shows whether the pages escape it.
  asking!.name = "Ali <b>";
  // By mood alone the asking player, at 0.3, would come last of the three, so the first test
  // proves that a wish counts for more.
  career.people!.minds = {
    [asking!.id]: { happy: 0.3, apps: [1, 0.5, 0], ask: { kind: "contract", at: 202604 } },
    [leaving!.id]: { happy: -0.6, apps: [], out: true },
    [others[4]!.id]: { happy: -0.4, apps: [] },
  };
  const draw = (page: HubPage<Career>): string => withLanguage("en", () => page.render(career, hub));
  return { career, hub, go, draw, asking: asking!, leaving: leaving!, unhappy: others[4]! };
}

test("who wants something stands first, then who wants to leave, then the unhappy", () => {
  const { draw, hub, asking, leaving, unhappy } = openRoom();
  const players = draw(roomPage);
  const ids = [...players.matchAll(/data-meet="(\d+)"/g)].map(([, id]) => Number(id));
  expect(ids.slice(0, 3)).toEqual([asking.id, leaving.id, unhappy.id]);
  expect(players).toContain("Ali &lt;b&gt;");
  expect(players).toContain(
    'role="tab" aria-selected="true" data-sub="players">Players<i class="badge">1</i>',
  );
  // The pattern catches missing values, failed sums and placeholders that were never filled in.
  for (const view of ["ledger", "staff"]) {
    hub.place.view = view;
    expect(draw(roomPage)).not.toMatch(/undefined|NaN|\{\w+\}/);
  }
});

test("the manager answers once, and what he promises stands in his book", () => {
  const { career, hub, go, draw, asking } = openRoom();
  expect(openPlayerMeeting(career, String(asking.id), go)).toMatchObject({ open: { screen: "meet" } });
  expect(draw(meetingPage).match(/data-reply="\w+"/g)).toHaveLength(3);
  // he sees what a new contract would cost before he promises it
  expect(draw(meetingPage)).toMatch(/data-reply="talk".*?he wants €/);
  expect(draw(meetingPage)).not.toContain("wage budget can't pay");
  const { wageBudget } = career.fin;
  // With no budget the same answer has to carry a warning. The old budget is put back before he
  // answers, so the rest runs under normal conditions.
  career.fin.wageBudget = 0;
  expect(draw(meetingPage)).toMatch(/data-reply="talk".*?wage budget can't pay/);
  career.fin.wageBudget = wageBudget;
  const say = (answer: string) => meetingPage.actions["reply"]!(career, answer, go);
  expect(say("later")).toEqual({ changed: true });
  // The first answer is stored in the meeting, so a second one changes nothing and returns
  // undefined.
  expect(say("refuse")).toBeUndefined();
  const answered = draw(meetingPage);
  expect(answered).toContain("a new contract · deadline week 34");
  expect(answered.match(/data-reply="\w+" disabled/g)).toHaveLength(3);
  // His name ends in a tag, so a raw name in front of a colon would show up exactly like this.
  expect(answered).not.toContain("<b>:");
  hub.place.view = "ledger";
  expect(draw(roomPage)).toContain("Ali &lt;b&gt;: a new contract");
});

test("a promise stays open as long as its deadline says", () => {
  const { career, hub, draw, asking } = openRoom();
  career.people!.words = [
    { id: 1, player: asking.id, name: "Ali", kind: "contract", at: 202603, due: 202606, state: "open" },
  ];
  hub.place.view = "ledger";
  // The week is read from the drawn text, which ties what the manager sees to what the game does.
  const deadline = Number(/deadline week (\d+)/.exec(draw(roomPage))![1]);
  while (career.people!.words[0]!.state === "open") {
    expect(career.round).toBeLessThanOrEqual(deadline);
    advanceWeek(career);
  }
  // The promise lasts through the whole deadline week: with week 34 shown, it would close on
  // reaching round 35.
  expect(career.round).toBe(deadline + 1);
});

test("a coach's skill reads as what it does", () => {
  // In the first two rows skill 10 changes nothing and ten points more give +20% and +10%. For
  // decline, injuries and lay-off less is better, so 11 shows a minus, while 9 and 1 show a plus.
  const lines: [Parameters<typeof staffEffectText>, string][] = [
    [["hucum", 10], "Attackers' development <b>±0%</b> · midfield <b>±0%</b>"],
    [["hucum", 20], "Attackers' development <b>+20%</b> · midfield <b>+10%</b>"],
    [["kondisyon", 11], "Physical decline over 30 <b>−4%</b> · injury risk <b>−2%</b>"],
    [["kondisyon", 1], "Physical decline over 30 <b>+32%</b> · injury risk <b>+14%</b>"],
    [["altyapi", 2], "Youth intake potential <b>−10</b> · under-21 development <b>−8%</b>"],
    [["fizyo", 9], "Injury lay-off <b>+3%</b>"],
  ];
  withLanguage("en", () => {
    for (const [skill, line] of lines) expect(staffEffectText(...skill)).toBe(line);
  });
});
