/*
 * Presses the keys of the press room through the page's actions and checks what each way of
 * leaving does to the career. Every run gets a new hub state, while the career is passed in, so
 * two runs on the same career show what the first one left behind.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { restoreCareer } from "../../career/flow/restore_career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { listPressQuestions } from "../../media/press/conference.ts";
import { newspaperPage } from "../newspaper/newspaper_page.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { openPressRoom, pressConferenceStrip, pressPage } from "./press_page.ts";

/** The manager sits down, then presses these keys. */
function hold(career: Career, ...keys: [name: string, value?: string][]): string {
  const hub = newHubState();
  const go = { hub } as HubPort;
  expect(openPressRoom(career, "", go)).toEqual({ open: { screen: "press" } });
  // The outcomes of the actions are ignored, so the hub keeps its conference even after he has
  // left, and the last render can still show the closing page.
  for (const [name, value = ""] of keys) pressPage.actions[name]!(career, value, go);
  return pressPage.render(career, hub);
}

const pick = (place: number): [string, string] => ["pa", String(place)];

test("what he has said counts once, however he leaves the room", () => {
  const all = madeCareer();
  const count = listPressQuestions(all).length;
  // Each question takes two keys, one to pick the first card and one to say it; the flattening
  // makes one list of keys.
  const answers = Array.from({ length: count }, () => [pick(0), ["psay"]] as [string, string?][]).flat();
  // The additional `psay` finds no question left, and `pback` after the end must not apply the
  // answers again, hence the single piece of news.
  const end = hold(all, ...answers, ["psay"], ["pback"]);
  expect(end).toContain("data-pdone");
  expect(all.news).toHaveLength(1);
  expect(pressConferenceStrip(all)).toEqual({});

  // a second tap on the card says it; his assistant answers the rest
  const some = madeCareer();
  // The first two taps only change the card and the third says it. The last card is held but not
  // said when the assistant takes over.
  hold(some, pick(1), pick(0), pick(0), pick(1), ["pskip"]);
  expect(some.news![0]!.t).toHaveLength(2);

  const left = madeCareer();
  hold(left, pick(0), ["psay"], pick(1), ["pback"]);
  expect(left.news![0]!.t).toHaveLength(1 + 1);
  expect(pressConferenceStrip(left)).toEqual({});

  // the same morning has one name in the press room and in the paper
  const paper = newspaperPage.render(all, newHubState());
  for (const page of [end, paper]) expect(page).toMatch(/Sezon öncesi/);
  expect(end + paper).not.toMatch(/1\. hafta|Yaz arası/);

  const none = madeCareer();
  // A held card alone is no answer, so going back leaves the press waiting. Sending the assistant
  // settles the questions, though without any news.
  hold(none, pick(0), ["pback"]);
  expect(none.press).toBeUndefined();
  expect(pressConferenceStrip(none).press).toBeTruthy();
  hold(none, ["pskip"]);
  expect(none.news ?? []).toEqual([]);
  expect(pressConferenceStrip(none)).toEqual({});

  // and nothing of it is lost in a save
  const { press } = all;
  expect(restoreCareer(JSON.parse(JSON.stringify(all)))!.press).toEqual(press);
});
