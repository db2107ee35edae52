import type { Career } from "../career/career.ts";
import { isInboxItemActionable } from "../career/inbox.ts";
import { type NextGame, nextGame } from "../career/next_game.ts";
import { reloadWhenStored } from "../storage/persistence.ts";
import { hasPage } from "./known_pages.ts";
import type { Action, HubPort, HubTarget, Outcome } from "./page.ts";
import { everywhere } from "./pages.ts";
import { goAlong, type HubTab, ownState } from "./state.ts";
import { setUiZoom, uiZoom, zoomStep } from "./zoom.ts";

/** The page of the cups opens where the next game is played. */
const cupViews: Partial<Record<NextGame["kind"], string>> = { avrupa: "euro", kita: "kita" };

/** What every page of a running career answers to, by data attribute. A page's own actions come first. */
export const hubActions: Record<string, Action> = {
  ...everywhere,
  nav: (career, item, go) => {
    if (Object.hasOwn(everywhere, item)) return everywhere[item]!(career, "", go);
    const view = item === "cup" && cupViews[nextGame(career)?.kind ?? "lig"];
    return { open: { tab: item as HubTab, ...(view && { view }) } };
  },
  sub: (_, view) => ({ open: { view } }),
  "go-sub": (_, target) => ({ open: placeOf(target) }),
  "mail-to": (_, id) => ({ open: { tab: "inbox", open: Number(id) } }),
  "squad-player": (_, id) => ({ open: { tab: "squad", profiles: [{ k: "p", id: Number(id) }] } }),
  "inbox-back": closeOpen,
  history: (_, way, { hub }) => void goAlong(hub, way as "back" | "forward"),
  zoom: (_, direction) => setUiZoom(uiZoom + zoomStep * Number(direction)),
  note: (_, __, { hub }) => void delete hub.note,
  continue: pressContinue,
};

/** These need no career. */
export const generalActions: Record<string, Action<unknown>> = {
  back: (_, __, go) => go.match.back(),
  office: () => ({ open: { tab: "home" } }),
  restart: () => void reloadWhenStored(),
};

function placeOf(target: string): HubTarget {
  const [tab, view] = target.split("/") as [HubTab, string?];
  return { tab, ...(view !== undefined && { view }) };
}

function closeOpen(_: Career, __: string, { hub }: HubPort): Outcome {
  return { open: { tab: hub.place.tab } };
}

/**
 * Moves the week on. What waits for the manager comes first: a new letter that wants a decision, once; then the card of
 * the match; from there, and from that letter, the match itself.
 */
function pressContinue(career: Career, _: string, go: HubPort): Outcome | void {
  const { place } = go.hub;
  const led = ownState(go.hub, "continue", () => ({ letter: 0 }));
  const letter = career.inbox.find((mail) => !mail.read && isInboxItemActionable(career, mail));
  if (letter && hasPage("inbox")) {
    led.letter = letter.id;
    return { open: { tab: "inbox", open: letter.id } };
  }
  // who is new here sees his office first
  const isAtLetter =
    career.guided && place.tab === "inbox" && place.open !== undefined && place.open === led.letter;
  if ((place.tab !== "home" || place.profiles.length > 0) && !isAtLetter) return { open: { tab: "home" } };
  return nextGame(career) ? everywhere["play"]?.(career, "watch", go) : everywhere["bye"]?.(career, "", go);
}
