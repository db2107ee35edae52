/*
 * Plays one career through a world whose names are wrapped in `<u>` tags and fails when a drawn
 * page contains such a tag unescaped. The tags get in through a stubbed fetch and, for names made
 * later, by a walk over the career. A small driver then draws pages, presses keys found in their
 * HTML and hands each result to `look`, which collects leaks in `found`. The stages share the
 * career, the driver and `found`, so they must run in order, and a leak found in one stage also
 * fails those after it.
 */
import { afterAll, expect, test, vi } from "vitest";
import { type Career, isUnemployed } from "../career/career.ts";
import { createCareer } from "../career/flow/create_career.ts";
import { startNewSeason } from "../career/flow/new_season.ts";
import { playUntil } from "../career/testing/play_until.ts";
import { sackManager } from "../club/manager/dismissal.ts";
import { anyPage } from "../platform/testing/any_page.ts";
import { worldReady } from "../world_data/in_career/world_in_step.ts";
import { buildNationWorld } from "../world_data/people/nation.ts";
import { serveSmallWorld } from "../world_data/testing/small_world.ts";
import { clearWorldCaches, loadCountry, loadWorldIndex, loadWorldNames } from "../world_data/world_store.ts";
import { generalActions, hubActions } from "./actions.ts";
import { renderHubFrame } from "./frame/hub_frame.ts";
import { knowPages } from "./known_pages.ts";
import type { Action, HubPage, HubPort, HubTarget } from "./page.ts";
import { newCareer, screens, tabs } from "./pages.ts";
import { profilePage } from "./profiles/profile_page.ts";
import { topProfile } from "./profiles/stack.ts";
import { type CareerScreen, goTo, type HubTab, newHubState } from "./state.ts";

vi.stubGlobal("document", anyPage);
vi.stubGlobal("getComputedStyle", () => ({ getPropertyValue: () => "" }));
vi.stubGlobal("innerWidth", 844);
vi.stubGlobal("innerHeight", 390);
// The loaded world holds the tagged names, so its caches go together with the stubs.
afterAll(() => {
  vi.unstubAllGlobals();
  clearWorldCaches();
});

/** Each word of it, since a part of a name can stand alone. */
const asMarkup = (name: string): string => name.replace(/\S+/g, "<u>$&</u>");

/**
 * Both the fetch stub and `nameEverybody` tag only string values under these keys.
 */
const namedFields = ["name", "en", "short", "group", "city", "stadium", "president", "by"];

/** A career in a world in which everything is called so: its people, clubs, towns, leagues and countries. */
async function careerOfMarkup(): Promise<Career> {
  serveSmallWorld();
  // Taken before the stub replaces it: reading the global inside the stub would make it call
  // itself.
  const serve = fetch;
  vi.stubGlobal("fetch", async (path: string) => {
    // The reviver sees each key with its value. Strings inside an array have an index as their
    // key, so they stay as they are.
    const file = JSON.parse(await (await serve(path)).text(), (field, value) =>
      namedFields.includes(field) && typeof value === "string" ? asMarkup(value) : value,
    );
    return new Response(JSON.stringify(file));
  });
  await Promise.all([loadWorldIndex(), loadWorldNames()]);
  const file = (await loadCountry("eng"))!;
  const [club] = file.leagues[0]!.clubs;
  return createCareer(
    club!,
    asMarkup("Ada Deniz"),
    buildNationWorld(7, file),
    7,
    new Date(Date.UTC(2026, 7, 1)),
  );
}

/** What leaves the page, or moves the career on. */
const leftAlone = [
  "new-career",
  "restart",
  "back",
  "history",
  "play",
  "bye",
  "continue",
  "tactics",
  "start-season",
];

/** Also of those whom the career brings forth by itself. */
function nameEverybody(record: object): void {
  // Text that already has a tag is skipped, so the walk can be repeated on the same career. It
  // keeps no list of visited objects, so the career must not contain a cycle.
  for (const [field, value] of Object.entries(record)) {
    // an injury's name is a key of the texts
    if (field === "inj") continue;
    if (typeof value === "object" && value) nameEverybody(value);
    else if (namedFields.includes(field) && typeof value === "string" && !value.includes("<u>")) {
      Object.assign(record, { [field]: asMarkup(value) });
    }
  }
}

/**
 * Goes to a page and presses on from there whatever is on show, what has been pressed least first. `look` sees every page
 * that comes of it.
 */
function pressAround(career: Career, look: (html: string) => void) {
  const hub = newHubState();
  // Of this port only `open`, `conduct` and `wait` do something; saving, redrawing and matches are
  // left empty, since `draw` is called by hand.
  const go: HubPort = {
    hub,
    open({ screen = "hub", ...place }) {
      hub.screen = screen;
      if (Object.keys(place).length > 0) goTo(hub, place);
    },
    redraw: () => undefined,
    save: () => undefined,
    conduct(step) {
      step(career);
      return true;
    },
    begin: () => undefined,
    wait: async (_, work) => work(),
    match: { watch: () => undefined, resume: null, back: () => undefined },
  };
  /** Out of work or out of season there is no hub. */
  const screen = (): CareerScreen => {
    // An open profile is shown inside the hub even when the manager is out of work, so it is
    // tested before the career's own state.
    if (hub.screen !== "hub" || topProfile(hub)) return hub.screen;
    return isUnemployed(career) ? "over" : career.close ? "season" : "hub";
  };
  const shown = (): HubPage =>
    screen() !== "hub" ? screens[screen()]! : topProfile(hub) ? profilePage : tabs[hub.place.tab]!;
  const draw = (): string => {
    shown().arrive?.(career, hub);
    const page = shown().render(career, hub);
    const html = screen() === "hub" ? renderHubFrame(career, hub, page) : page;
    look(html);
    return html;
  };
  // Later spreads win, so a page's own action replaces a general one of the same name.
  const actionsNow = (): Record<string, Action> => ({ ...generalActions, ...hubActions, ...shown().actions });
  const press = (name: string, value: string): void => {
    const outcome = actionsNow()[name]!(career, value, go);
    if (outcome && outcome !== anyPage && outcome.open) go.open(outcome.open);
  };

  const pressed = new Map<string, number>();
  const timesOf = (part = ""): number => pressed.get(part) ?? 0;
  const chooseKey = (html: string): RegExpExecArray | undefined => {
    const actions = actionsNow();
    // A key pressed before counts three times, its action's name once. After one press of
    // `data-sub="a"` that key weighs 4, `data-sub="b"` weighs 1 and an action not yet used 0.
    // Equal weights keep the order of the page.
    const weightOf = ([key, name]: RegExpExecArray): number => timesOf(name) + 3 * timesOf(key);
    // An attribute counts only if an action answers to its name. `leftAlone` is compared with name
    // and value alike, so `data-nav="tactics"` is passed over because of its value.
    return [...html.matchAll(/ data-([a-z-]+)(?:="([^"]*)")?(?=[ >])/g)]
      .filter(
        ([, name, value]) =>
          Object.hasOwn(actions, name!) && !leftAlone.some((left) => [name, value].includes(left)),
      )
      .sort((a, b) => weightOf(a) - weightOf(b))[0];
  };
  // The page is drawn once even with `times` at 0. The counts in `pressed` outlive a call, so a
  // later visit prefers keys that earlier ones left out.
  return (target: HubTarget, times = 0, first?: [name: string, value: string]): void => {
    go.open(target);
    if (first) press(...first);
    let html = draw();
    for (let i = 0; i < times; i++) {
      const next = chooseKey(html);
      if (!next) return;
      const [key, name, value = ""] = next;
      for (const part of [key, name!]) pressed.set(part, timesOf(part) + 1);
      press(name!, value);
      html = draw();
    }
  };
}

let career: Career;
const found = new Set<string>();
const look = (html: string): void => {
  // Keeps up to 80 characters before the tag to show where it stands. The start is held at 0,
  // since a negative one would count from the end of the page.
  for (const { index } of html.matchAll(/<u>/g)) found.add(html.slice(Math.max(0, index - 80), index + 20));
};
let pressFrom: ReturnType<typeof pressAround>;

function pressAll(): void {
  // Comes first, so that people the game has created since the last round carry tags too.
  nameEverybody(career);
  for (const tab of Object.keys(tabs)) pressFrom({ tab: tab as HubTab }, 40);
  for (const { id } of career.inbox) pressFrom({ tab: "inbox", open: id });
}

/** One career lives through them, in this order. */
const times: [string, () => void | Promise<void>][] = [
  [
    "in the first weeks",
    async () => {
      career = await careerOfMarkup();
      await worldReady(career);
      // Must precede the first draw, because menu entries and some headings appear only for pages
      // that `hasPage` knows.
      knowPages([...Object.keys(tabs), ...Object.keys(screens), ...Object.keys(hubActions)]);
      pressFrom = pressAround(career, look);
      playUntil(career, () => career.round === 3);
      pressAll();
      pressFrom({ tab: "home" }, 5, ["press", ""]);
      // `chooseKey` passes over "bye", so it is pressed by name here.
      pressFrom({ tab: "home" }, 5, ["bye", ""]);
    },
  ],
  [
    "at the season's end",
    () => {
      playUntil(career, () => Boolean(career.close));
      pressFrom({ screen: "gala" });
      pressFrom({ screen: "season" }, 3);
      for (let step = 0; step < 3; step++) pressFrom({ screen: "season" }, 3, ["next", ""]);
    },
  ],
  [
    "in the next season",
    () => {
      startNewSeason(career);
      pressAll();
    },
  ],
  [
    "out of work, and before a new career",
    () => {
      sackManager(career, career.round, "conf");
      for (const { club } of career.jobs!) pressFrom({ screen: "over" }, 0, ["office", `job:${club}`]);
      pressFrom({ screen: "over" }, 20);
      // Draws the same screen once more for a manager without any job offers.
      delete career.jobs;
      pressFrom({ screen: "over" });
      const hub = newHubState("pick");
      look(newCareer.page.render(newCareer.begin(hub), hub));
    },
  ],
];

test.each(times)("no name becomes markup, whatever page or letter it stands on: %s", async (_, live) => {
  await live();
  expect([...found]).toEqual([]);
});
