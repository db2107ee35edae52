/*
 * Presses Continue repeatedly on one career and one hub state, so later steps rely on the place
 * and the remembered letter that earlier ones left.
 */
import { expect, test, vi } from "vitest";
import { pushInbox } from "../career/inbox.ts";
import { madeCareer } from "../career/testing/made_career.ts";
import { hubActions } from "./actions.ts";
import { knowPages } from "./known_pages.ts";
import type { HubPort, Outcome } from "./page.ts";
import { everywhere } from "./pages.ts";
import { goTo, newHubState } from "./state.ts";

test("Continue puts first what needs the manager, and then plays", () => {
  const career = madeCareer();
  const hub = newHubState();
  const go = { hub } as HubPort;
  // The handler looks `play` up on `everywhere` at the press itself, so it meets the spy.
  const play = vi.spyOn(everywhere, "play").mockReturnValue(undefined);
  knowPages(["inbox"]);
  const press = (): Outcome | void => hubActions["continue"]!(career, "", go);

  const letter = pushInbox(career, 1, "tff", "A course", [], { course: { season: 2026, licence: "a" } });
  career.coach = { licence: "b" } as NonNullable<typeof career.coach>;
  expect(press()).toEqual({ open: { tab: "inbox", open: letter.id } });
  goTo(hub, { tab: "inbox", open: letter.id });
  letter.read = true;
  expect(press(), "he is new here").toEqual({ open: { tab: "home" } });
  expect(play).not.toHaveBeenCalled();
  // A read letter no longer stops him, and the hub still stands at the one the first press
  // remembered, so being guided is all that was lacking.
  career.guided = true;
  press();
  expect(play, "he has seen the letter").toHaveBeenCalledOnce();

  goTo(hub, { tab: "squad" });
  expect(press()).toEqual({ open: { tab: "home" } });
  goTo(hub, { tab: "home" });
  press();
  expect(play).toHaveBeenCalledTimes(2);
});
