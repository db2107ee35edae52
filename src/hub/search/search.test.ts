/*
 * Tests the database page and the quick search together, without a browser page: actions are
 * called directly and the markup is searched as text. One made career with a small world serves
 * all the tests, while openHub gives each a hub of its own where it needs one. The live listeners
 * are not part of it.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { filePlayersAbroad } from "../../profiles/search_index.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { serveSmallWorld } from "../../world_data/testing/small_world.ts";
import type { HubPort, HubTarget } from "../page.ts";
import { goTo, type HubPlace, newHubState } from "../state.ts";
import { databaseView } from "./filter.ts";
import { quickSearch } from "./quick_hits.ts";
import { quickSearchActions, renderQuickSearch } from "./quick_search.ts";
import { searchPage } from "./search_page.ts";

const career = madeCareer();

beforeAll(async () => {
  // The number of cards in sight depends on the screen: 844 × 390 / 24,000 is 13.7, so 14 cards at
  // a zoom of 86, well below the forty of a full batch.
  vi.stubGlobal("innerWidth", 844);
  vi.stubGlobal("innerHeight", 390);
  serveSmallWorld();
  // ninety-five of them for the list
  const { players } = career.world.clubs["galatasaray"]!;
  const [first] = players;
  // Copies of one player, with ids from 900000 to 900094 and names from Quentin 0 to Quentin 94.
  // The rest of the record stays real, so they can be drawn and rated.
  for (let i = 0; i < 95; i++) players.push({ ...first!, id: 900_000 + i, name: `Quentin ${i}`, ovr: 5 });
  await worldReady(career);
  await filePlayersAbroad();
});

/**
 * The port has nothing but its hub, which must suffice for the actions pressed here.
 */
function openHub() {
  const hub = newHubState();
  const go = { hub } as HubPort;
  const press = (action: string, value = "") => {
    // The page's own actions are looked up before those of the top bar. Only an outcome with a
    // place to open moves the hub.
    const run = (searchPage.actions[action] ?? quickSearchActions[action])!;
    const outcome = run(career, value, go);
    if (outcome?.open) goTo(hub, outcome.open as Extract<HubTarget, Partial<HubPlace>>);
  };
  // Sets the text directly, without changeFilter, so the limit and the scroll position stay as
  // they were.
  const write = (q: string) => {
    const view = databaseView(hub);
    view.filter = { ...view.filter, q };
  };
  const page = () => withLanguage("en", () => searchPage.render(career, hub));
  // Draws the page anew at each call and strips the tags. A missing part gives "", which is how a
  // test sees that a button is gone.
  const text = (part: RegExp): string =>
    part
      .exec(page())?.[0]
      .replace(/<[^>]+>/g, "")
      .trim() ?? "";
  const count = () => text(/<p class="count">.*?<\/p>/s);
  const more = () => text(/<button[^>]*data-smore.*?<\/button>/s);
  return { hub, press, write, page, count, more };
}

test("forty cards at a time until all are shown", () => {
  const { hub, press, write, page, count, more } = openHub();
  write("quentin");
  expect(count()).toMatch(/^95 players · first 40/);
  expect(page().match(/data-pp=/g)!.length, "those in sight come first").toBeLessThan(40);
  // A list that has been scrolled is drawn up to its limit at once, no longer just the cards in
  // sight.
  databaseView(hub).top = 700;
  expect(page().match(/data-pp=/g)).toHaveLength(40);
  expect(more()).toBe("40 more");
  press("smore");
  // Of 95 players 80 are shown, so 15 remain. The next press raises the limit to 120, above the
  // total, and both the "first" and the button vanish.
  expect([count(), more()]).toEqual([expect.stringMatching(/first 80/), "15 more"]);
  press("smore");
  expect([count(), more()]).toEqual([expect.not.stringMatching(/first/), ""]);
});

test("a filter that leaves nobody can be cleared; text and kind of card stay", () => {
  const { hub, press, write, page } = openHub();
  // The tag in the query also shows that the text is escaped on the page.
  write("<b>nobody");
  press("sf", "open:1");
  press("sf", "sort:name");
  expect(page()).toContain("data-sreset");
  expect(page()).not.toContain("<b>nobody");
  press("sreset");
  // Clearing puts the sorting back to ovr, while the text and the open panel stay.
  expect(databaseView(hub).filter).toMatchObject({ q: "<b>nobody", open: true, sort: "ovr" });
  expect(page()).not.toContain("data-sreset");
  press("skind", "t");
  expect(databaseView(hub).filter).toMatchObject({ kind: "t", q: "<b>nobody", open: true });
});

test("contracts abroad are unknown, so that filter and that league put each other out", () => {
  const { hub, press } = openHub();
  press("sf", "league:abroad");
  // The choice pressed last wins: here the league gives way, and two lines on the contract filter
  // does.
  press("sf", "ending:1");
  expect(databaseView(hub).filter).toMatchObject({ league: "", ending: true });
  press("sf", "league:abroad");
  expect(databaseView(hub).filter).toMatchObject({ league: "abroad", ending: false });
});

test("the field on top finds a few of each kind, players at home before those abroad", () => {
  const find = (text: string) => withLanguage("en", () => quickSearch(career, text));
  expect(Object.values(find("q")).flat()).toEqual([]);
  expect(find("quentin").players).toHaveLength(6);
  // Eleven bear this text, number 3 and those from 30 to 39, and they are cut to six.
  const few = find("quentin 3").players;
  expect(few).toHaveLength(6);
  expect(find("quentin 33").players).toMatchObject([{ id: "900033", club: "galatasaray" }]);
  expect(find("eng 3").leagues).toMatchObject([{ id: "eng/eng3" }]);
  expect(find("league 2").leagues[0]).toMatchObject({ id: "tur/tur2" });
  expect(find("cup").cups.length).toBeGreaterThan(0);
  // The manager is found among the coaches under the id of his club.
  expect(find(career.manager).coaches[0]).toMatchObject({ id: career.club });
});

test("a hit leads to its page and leaves the field empty", () => {
  const { hub, press } = openHub();
  // Written into the hub's own store with the present tab, since text from another tab would
  // already read as empty and prove nothing.
  const state = (text: string) => hub.own.set("quick search", { text, on: hub.place.tab, isOpen: true });
  const lead = (hit: string) => {
    state("abc");
    press("hit", hit);
    expect(withLanguage("en", () => renderQuickSearch(career, hub))).toContain('value=""');
    return hub.place;
  };
  expect(lead("p:900001")).toMatchObject({ profiles: [{ k: "p", id: 900001 }] });
  // The club is laid over the profile opened just before; leagues and cups then leave no profiles
  // open.
  expect(lead("c:besiktas")).toMatchObject({ profiles: [{ k: "p" }, { k: "c", id: "besiktas" }] });
  expect(lead("l:eng/eng2")).toEqual({ tab: "world", view: "league", open: "eng/eng2", profiles: [] });
  expect(lead("l:tur/tur2")).toEqual({ tab: "league", view: "table", profiles: [] });
  expect(lead("k:euro/uel")).toEqual({ tab: "cup", view: "euro", open: "uel", profiles: [] });
  state(" abc ");
  press("findall");
  expect(hub.place.tab).toBe("search");
  expect(databaseView(hub).filter).toMatchObject({ kind: "p", q: "abc", open: false });
});
