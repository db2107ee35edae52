import type { ClubId, PlayerId } from "../model/ids.ts";

/** The pages of the side menu. */
export type HubTab =
  | "home"
  | "inbox"
  | "news"
  | "squad"
  | "room"
  | "transfer"
  | "scout"
  | "league"
  | "cup"
  | "world"
  | "club"
  | "finance"
  | "honours"
  | "search";

export type CareerScreen =
  | "hub"
  | "pick"
  | "sim"
  | "fast"
  | "results"
  | "cupres"
  | "eures"
  | "kres"
  | "office"
  | "meet"
  | "press"
  | "draw"
  | "gala"
  | "season"
  | "over";

/** Where the player stands in the hub; the back and forward keys lead through these. */
export interface HubPlace {
  tab: HubTab;
  /** the page's sub-tab; absent: its first */
  view?: string;
  /** the letter, player, report or story that is open */
  open?: number | string;
  /** profile pages laid over it; the last is on show */
  profiles: readonly ProfileEntry[];
}

export type ProfileEntry =
  | { k: "p"; id: PlayerId; side?: "back" }
  | { k: "c"; id: ClubId; part?: string }
  /** a coach, by his club; the manager himself by his own */
  | { k: "t"; id: ClubId; part?: string };

/** What the hub shows of one career. Another career gets another one, so that nothing of the old shines through. */
export interface HubState {
  screen: CareerScreen;
  place: HubPlace;
  /** newest last */
  back: HubPlace[];
  forward: HubPlace[];
  /** the sub-tab in which each page was left */
  views: Partial<Record<HubTab, string>>;
  /** what pages keep for themselves, by name */
  own: Map<string, unknown>;
  /** over the page, until the player has read it or gone on: why a fast run has stopped */
  note?: string;
  /** the question before a new career is open */
  asksNewCareer?: boolean;
  /** of the career that made room for a new one */
  lastClub?: ClubId;
}

const longestHistory = 60;

export function newHubState(screen: CareerScreen = "hub"): HubState {
  return { screen, place: { tab: "home", profiles: [] }, back: [], forward: [], views: {}, own: new Map() };
}

/** A page's own state: filters, sorting, a form being filled in. It lives as long as the career is on show. */
export function ownState<T>(hub: HubState, name: string, make: () => T): T {
  if (!hub.own.has(name)) hub.own.set(name, make());
  return hub.own.get(name) as T;
}

export function goTo(hub: HubState, target: Partial<HubPlace>): void {
  const tab = target.tab ?? hub.place.tab;
  const view = target.view ?? hub.views[tab];
  const next: HubPlace = { tab, profiles: target.profiles ?? [] };
  if (view !== undefined) next.view = view;
  if (target.open !== undefined) next.open = target.open;
  if (samePlace(next, hub.place)) return;
  hub.back.push(hub.place);
  if (hub.back.length > longestHistory) hub.back.shift();
  hub.forward = [];
  stand(hub, next);
}

/** One step through the history; false when there is none that way. */
export function goAlong(hub: HubState, way: "back" | "forward"): boolean {
  const next = hub[way].pop();
  if (!next) return false;
  hub[way === "back" ? "forward" : "back"].push(hub.place);
  stand(hub, next);
  return true;
}

/** Letters and players of another season have other numbers. */
export function forgetHistory(hub: HubState): void {
  hub.back = [];
  hub.forward = [];
}

function stand(hub: HubState, place: HubPlace): void {
  hub.place = place;
  delete hub.note;
  if (place.view !== undefined) hub.views[place.tab] = place.view;
}

const samePlace = (a: HubPlace, b: HubPlace): boolean => JSON.stringify(a) === JSON.stringify(b);
