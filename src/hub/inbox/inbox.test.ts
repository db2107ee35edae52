/*
 * Runs the inbox page on careers from madeCareer and checks the markup and the state that come
 * out. Letters go in through pushInbox; the tests then render the page or one letter, let the page
 * arrive, or call its actions, and look for Turkish texts, data attributes and their order. Some
 * steps lean on earlier ones within a test: the office must still be unknown for the first look at
 * the board's offer, and the bid goes from haggling through a last word to the sale on one career
 * and one hub.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Career } from "../../career/career.ts";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { pushInbox } from "../../career/inbox.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { playUntil } from "../../career/testing/play_until.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { knowPages } from "../known_pages.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { inboxPage } from "./inbox_page.ts";
import { sortInboxForList } from "./letter_list.ts";
import { renderInboxMessage } from "./letter_view.ts";
import { inboxRoundLabel } from "./senders.ts";

// The stubbed innerWidth would otherwise go on deciding the layout in tests that follow.
afterEach(() => vi.unstubAllGlobals());

/**
 * Three unread letters: one from before the season and two from week 26. The title with tags in it
 * shows whether the list escapes what it prints.
 */
function careerWithMail(): Career {
  const career = madeCareer();
  career.inbox = [];
  career.round = 27;
  // The deal ends with the running season, and the tests below count on the renewal being open to
  // a decision.
  career.deal!.until = career.season;
  pushInbox(career, 0, "yardimci", "Kadro", ["Hazır."]);
  pushInbox(career, 26, "yonetim", "Masa", ["Gel."], { renew: true });
  pushInbox(career, 26, "basin", "<b>Manşet</b>", ["2-1"]);
  return career;
}

test("what waits for a decision lies on top of the tray, all else by week", () => {
  const career = careerWithMail();
  // Ids follow the order of the pushes: Kadro 1, Masa 2, Manşet 3. Masa leads because it waits for
  // a decision, though Manşet bears the same week.
  expect(sortInboxForList(career).map(({ id }) => id)).toEqual([2, 3, 1]);
  const page = inboxPage.render(career, newHubState());
  const order = [
    "3</b> okunmamış",
    "Karar bekleyenler · 1",
    "Masa",
    "Tüm mesajlar",
    "26. hafta</h3>",
    "&lt;b&gt;Manşet",
    "Sezon öncesi</h3>",
    "Kadro",
  ];
  const places = order.map((text) => page.indexOf(text));
  // Each text must lie further on than the one before it. A missing text has place -1 and fails
  // too, and the joined places tell which one it was.
  expect(
    places.every((place, i) => place > (places[i - 1] ?? 0)),
    places.join(),
  ).toBe(true);
});

test("what comes of a midweek game lies among the letters of the new week", () => {
  const career = madeCareer();
  career.inbox = [];
  // The weeks alternate on purpose: a new heading at each change of week would give four, where
  // two are expected, the later week first.
  for (const week of [18, 19, 18, 19]) pushInbox(career, week, "basin", "Haber", []);
  const page = inboxPage.render(career, newHubState());
  expect([...page.matchAll(/(\d+)\. hafta<\/h3>/g)].map(([, week]) => week)).toEqual(["19", "18"]);
});

test("where the league plays twice in a week, a letter bears for good the number of the game before it", () => {
  const career = madeCareer("boluspor");
  playUntil(career, () => career.round === 5);
  const headings = () =>
    [...inboxPage.render(career, newHubState()).matchAll(/(\d+)\. hafta<\/h3>/g)].map(([, week]) => week);
  advanceWeek(career);
  // Whatever the advance itself has posted is thrown out, so that the headings come from the two
  // letters pushed here alone.
  career.inbox = [];
  pushInbox(career, 5, "basin", "Haber", []);
  // a draw bears the week before
  pushInbox(career, 4, "uefa", "Kura", []);
  expect(headings()).toEqual(["5"]);
  advanceWeek(career);
  // New letters go to the end, so this keeps the two pushed above and drops what the second
  // advance may have added.
  career.inbox.splice(2);
  expect(headings()).toEqual(["5"]);
  // The week handed over is 5, as for the first letter, yet the heading is 6: the number depends
  // on when the letter is pushed, and the old heading 5 must stay beside it.
  pushInbox(career, 5, "basin", "Haber", []);
  expect(headings()).toEqual(["6", "5"]);
});

test("after a move to another league the old letters keep their weeks", () => {
  const career = madeCareer("galatasaray");
  playUntil(career, () => career.round === 9);
  career.inbox = [];
  const letter = pushInbox(career, 5, "basin", "Haber", []);
  const label = inboxRoundLabel(career, letter);
  // Without `to`, the label is worked out for the present club and so changes with the move.
  // Naming the old club in `to` brings the first label back.
  career.club = "boluspor";
  expect(inboxRoundLabel(career, letter)).not.toBe(label);
  letter.to = "galatasaray";
  expect(inboxRoundLabel(career, letter)).toBe(label);
});

test("a letter is read by opening it; where there is room, the first lies open", () => {
  const career = careerWithMail();
  const hub = newHubState();
  hub.place = { tab: "inbox", profiles: [] };
  // At 640 the layout is narrow and nothing opens by itself; at 844 it is wide and the top letter
  // does.
  vi.stubGlobal("innerWidth", 640);
  expect(inboxPage.arrive!(career, hub)).toBeUndefined();
  expect(hub.place.open).toBeUndefined();
  vi.stubGlobal("innerWidth", 844);
  expect(inboxPage.arrive!(career, hub)).toEqual({ changed: true });
  // The top of the sorted list is letter 2, which is second in the inbox itself; that is why the
  // middle flag below is the one that turns true.
  expect(hub.place.open).toBe(2);
  expect(career.inbox.map(({ read }) => read)).toEqual([false, true, false]);
});

test("the board's offer is answered in the chairman's office, if there is one, and once", () => {
  const career = careerWithMail();
  const letter = career.inbox[1]!;
  expect(renderInboxMessage(career, letter)).not.toContain("<button");
  // Until the office is a known page the letter has no key, so the look without a button has to
  // come before this.
  knowPages(["office"]);
  expect(renderInboxMessage(career, letter)).toContain('data-office="renew:besiktas">Masaya otur');
  // A verdict takes the key away and puts the stamp in its place.
  letter.verdict = "accepted";
  const answered = renderInboxMessage(career, letter);
  expect(answered).toContain("İmzalandı");
  expect(answered).not.toContain("<button");
});

test("a bid is taken, turned down or raised; a settled one has no keys", () => {
  const career = madeCareer();
  const hub = newHubState();
  const player = getOwnSquad(career)[20]!;
  const letter = pushInbox(career, 1, "kulup", "Teklif", ["Merhaba"], { club: "goztepe", offer: 5 });
  // The id must equal the letter's `offer`, since the keys are drawn only if the offer is found by
  // it.
  career.transfers.offers.push({ id: 5, player: player.id, club: "goztepe", fee: 1, round: 1 });
  // The bid actions read nothing but `hub` from the port, so a port with that alone will do.
  const tap = (action: string, value = "5") => inboxPage.actions[action]!(career, value, { hub } as HubPort);
  const page = () => renderInboxMessage(career, letter, hub);
  expect(page()).toMatch(/Piyasa değeri ~.*data-bidyes="5".*data-haggle="5".*data-bidno="5"/s);
  tap("haggle");
  // The first demand is 1.25 times the fee of 1, which is shown as 1,3.
  expect(page()).toMatch(/<output>1,3 M €.*data-asksend="5"/s);
  // Sixty steps up take the price far above the bid, so the club answers with a last word and the
  // offer stays open, with all its keys back.
  for (let i = 0; i < 60; i++) tap("askfee", "1");
  tap("asksend");
  const lastWord = /class="thread".*son teklifimizdir.*data-bidyes="5".*data-haggle="5"/s;
  expect(page(), "a last word can be a little more").toMatch(lastWord);
  tap("bidyes");
  // The yes sells him at once: he is gone from the squad, and the letter keeps a stamp but no
  // keys.
  expect(findOwnPlayer(career, player.id)).toBeUndefined();
  expect(page()).toContain("Kabul edildi");
  expect(page()).not.toContain("data-bid");
});
