/*
 * Runs the awards night through the page's own render, actions and live hook, with fake timers in
 * place of real waiting. A helper builds a career with one season's awards and the unread letter
 * that announces them, and the presses and timers then move one shared hub state from scene to
 * scene. The last test covers a season without a winner.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pushInbox } from "../../career/inbox.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import type { AwardEntry, SeasonAwards } from "../../club/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { HubPort } from "../page.ts";
import { newHubState } from "../state.ts";
import { galaPage, pendingGalaSeason } from "./gala_page.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const entry = (id: number, pts: number, more: Partial<AwardEntry> = {}): AwardEntry => ({
  key: `w${id}`,
  name: `Ada ${id}`,
  club: "besiktas",
  country: "tur",
  pos: "FW",
  age: 20,
  pts,
  ...more,
});

/**
 * The given awards are spread last, so a test can replace any default. The port has only the hub
 * and a redraw spy, which is all that the gala page uses of it.
 */
function atTheGala(awards: Partial<SeasonAwards> = {}) {
  const career = madeCareer();
  const { season } = career;
  // The forward's 0 goals must still be listed, and 50 points against 100 give the second meter
  // its 50%.
  const player = [entry(1, 100, { apps: 30, goals: 0, honours: ["champions"] }), entry(2, 50)];
  career.worldAwards = [{ season, player, young: [], xi: player, voters: 31, ballot: ["w2"], ...awards }];
  pushInbox(career, 34, "gece", "", [], { gala: season });
  const hub = newHubState();
  const go = { hub, redraw: vi.fn() } as unknown as HubPort;
  return {
    career,
    go,
    press: (action: string) => galaPage.actions[action]!(career, "", go),
    page: () => withLanguage("en", () => galaPage.render(career, hub)),
  };
}

test("the night goes on by itself, or faster, and is seen once", () => {
  const { career, go, press, page } = atTheGala();
  expect(page()).toMatch(/Team of the Year.*data-next/s);
  const end = galaPage.live!({} as HTMLElement, go, career);
  // Exactly the time of the first scene, so one step is due and no second one.
  vi.advanceTimersByTime(4600);
  expect(go.redraw).toHaveBeenCalledOnce();
  end();
  expect(page()).toContain("Young Player of the Year");
  // Started and stopped at once: the cancelled timer must not add a redraw to the one already
  // counted.
  galaPage.live!({} as HTMLElement, go, career)();
  vi.runAllTimers();
  expect(go.redraw, "whoever has left the hall hears no more").toHaveBeenCalledOnce();

  press("next");
  // Second place comes first in the markup because the podium has the winner in the middle. The s
  // flag lets the dots run across line breaks.
  expect(page()).toMatch(/place-2.*50 points.*place-1.*30 apps · 0 goals · champions.*100 points/s);
  press("skip");
  expect(page()).toMatch(/Ada 1.*--value:100%.*Ada 2.*Your vote">1<.*--value:50%.*data-done/s);
  // The last scene starts no timer, so the redraw count stays at one.
  galaPage.live!({} as HTMLElement, go, career);
  vi.runAllTimers();
  expect(go.redraw).toHaveBeenCalledOnce();
  expect(press("done")).toMatchObject({ changed: true, open: { screen: "hub" } });
  expect(pendingGalaSeason(career)).toBeUndefined();
});

test("without a winner there is no gala", () => {
  // The letter is there and unread, but an empty player list counts as no awards.
  expect(pendingGalaSeason(atTheGala({ player: [] }).career)).toBeUndefined();
});
