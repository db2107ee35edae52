/*
 * Draws the search field of the top bar with its hits, and opens what is chosen from them. The
 * state lies in the hub: liveQuickSearch changes it on input, focus and keys and then redraws only
 * the field's box, while renderQuickSearch reads it and asks quickSearch anew. A pressed hit or a
 * search of the whole database empties the field and gives back the place to go to.
 */
import "./quick_search.css";
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { quoted } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { redrawAs } from "../../markup/redraw.ts";
import { after, cancelTimer } from "../../platform/page.ts";
import { prepareSearch } from "../../profiles/search_players.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";
import { loadCoaches } from "../../world_data/world_store.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { showDivision } from "../league/divisions.ts";
import type { Action, HubPort, HubTarget } from "../page.ts";
import { openProfile } from "../profiles/stack.ts";
import { type HubState, type HubTab, ownState } from "../state.ts";
import { placeOfLeague, worldState } from "../world/world_state.ts";
import { searchField } from "./field.ts";
import { resetFilter } from "./filter.ts";
import { type QuickSearchHit, type QuickSearchHits, quickSearch, shortestQuery } from "./quick_hits.ts";

/** The field in the hub's top bar. */
interface QuickSearchState {
  text: string;
  /** the page on which it was written; the next one begins with an empty field */
  on?: HubTab;
  /** what it has found is on show */
  isOpen: boolean;
}

/**
 * The code here changes this object in place and doesn't replace it, because liveQuickSearch holds
 * on to it for as long as the page lives.
 */
const quickState = (hub: HubState): QuickSearchState =>
  ownState(hub, "quick search", () => ({ text: "", isOpen: false }));

/**
 * The text counts only on the tab where it was written. It is not deleted on a change of tab, just
 * read as empty.
 */
const writtenHere = (hub: HubState): string => {
  const { text, on } = quickState(hub);
  return on === hub.place.tab ? text : "";
};

/**
 * Hits need both an open field and two letters after trimming, so a closed field costs no search.
 */
export function renderQuickSearch(career: Career, hub: HubState): string {
  const { isOpen } = quickState(hub);
  const text = writtenHere(hub);
  const hint = translate("Oyuncu, kulüp, hoca, lig ara", "Search players, clubs, coaches, leagues");
  const hits =
    isOpen && text.trim().length >= shortestQuery ? renderHits(text.trim(), quickSearch(career, text)) : "";
  return `<div class="hb-find">${searchField("find", text, hint)}${hits}</div>`;
}

function renderHits(text: string, hits: QuickSearchHits): string {
  // Escaped at this point because the sentences below become markup with the text inside them.
  const q = escapeHtml(quoted(text));
  const groups = {
    players: translate("Oyuncular", "Players"),
    clubs: translate("Kulüpler", "Clubs"),
    coaches: translate("Teknik direktörler", "Coaches"),
    leagues: translate("Ligler", "Leagues"),
    cups: translate("Kupalar", "Cups"),
  };
  // The order of the groups is that of the page, and a kind without hits leaves no heading either.
  const found = Object.entries(groups).flatMap(([group, title]) => {
    const rows = hits[group as keyof QuickSearchHits];
    return rows.length ? [`<h2 class="label">${title}</h2>${rows.map(hitRow).join("")}`] : [];
  });
  const all = `<button type="button" class="key" data-findall>${translateWith("Kartotekte ara: {q} ›", "Search the database: {q} ›", { q })}</button>`;
  const none = `<p>${translateWith("{q} için kayıt yok.", "No records for {q}.", { q })}</p>`;
  return `<div class="hits scroll" data-found="${escapeHtml(text)}">${found.length ? found.join("") + all : none}</div>`;
}

const icons = { p: "kadro", c: "kulup", t: "soyunma", l: "lig", k: "kupa" } as const;

function hitRow({ kind, id, name, sub, club }: QuickSearchHit): string {
  // A hit without a club, or one whose crest is not known, gets the icon of its kind.
  const mark = (club && knownClubCrest("crest", club)) || ledIconSvg(icons[kind]);
  return `<button type="button" class="row" data-hit="${kind}:${escapeHtml(id)}">${mark}<span class="grow"><b>${escapeHtml(name)}</b><small>${escapeHtml(sub)}</small></span></button>`;
}

export const quickSearchActions: Record<string, Action> = {
  // The hit string alone says where to go, so the field can be emptied first.
  hit: (career, hit, go) => {
    empty(go.hub);
    return { open: placeOfHit(career, hit, go) };
  },
  findall: (_, __, { hub }) => ({ open: openDatabaseSearch(hub) }),
};

/**
 * Takes apart what hitRow has written: one letter, a colon, then the id. From "k:euro/uel" come k
 * and "euro/uel", which opens uel in the view euro; a cup without a slash gets no open at all.
 */
function placeOfHit(career: Career, hit: string, go: HubPort): HubTarget {
  const { hub } = go;
  const kind = hit.slice(0, 1) as QuickSearchHit["kind"];
  const id = hit.slice(2);
  switch (kind) {
    case "p":
      return openProfile(hub, { k: "p", id: Number(id) });
    case "c":
    case "t":
      return openProfile(hub, { k: kind, id });
    case "k": {
      const [view, open] = id.split("/") as [string, string?];
      return { tab: "cup", view, ...(open && { open }) };
    }
    case "l": {
      const [country, league] = id.split("/") as [string, string];
      // A league abroad is shown on the world's page, with its week set back to 0. One at home has
      // its division chosen first, then the table opens.
      if (country !== getCareerCountry(career)) {
        worldState(hub).week = 0;
        return placeOfLeague(country, league);
      }
      showDivision(career, league, go);
      return { tab: "league", view: "table" };
    }
  }
}

/** The whole database, with what has been written in the field. */
function openDatabaseSearch(hub: HubState): HubTarget {
  // The text has to be read before the field is emptied, or the database would open with no query.
  // Other filters go back to their defaults.
  resetFilter(hub, { q: writtenHere(hub).trim() });
  empty(hub);
  return { tab: "search" };
}

function empty(hub: HubState): void {
  Object.assign(quickState(hub), { text: "", isOpen: false });
}

/** Milliseconds without a tap, after which there is time for other things. */
const calm = 300;

/** While someone writes, only the field and its hits are drawn. They stay until he turns to something else. */
export function liveQuickSearch(root: HTMLElement, go: HubPort, career: Career): () => void {
  const { hub } = go;
  const state = quickState(hub);
  const end = new AbortController();
  // The listeners sit on the root, so they outlast every redrawing of the field, and the one
  // signal takes them all off together.
  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ): void => root.addEventListener(type, listener, { capture: true, signal: end.signal });
  // The state changes before the drawing, which reads it from the hub.
  const show = (change: Partial<QuickSearchState>): void => {
    Object.assign(state, change);
    redrawAs(root.querySelector(".hb-find")!, renderQuickSearch(career, hub));
  };
  const isField = (target: EventTarget | null): target is HTMLInputElement =>
    target instanceof HTMLElement && target.matches("[data-find]");
  // A tap within the box doesn't close it, otherwise a hit would be gone before it could be
  // pressed.
  const leave = ({ target }: Event): void => {
    if (state.isOpen && !(target as Element).closest(".hb-find")) show({ isOpen: false });
  };

  listen("input", ({ target }) => {
    // The tab is stored along with the text; without it writtenHere would give back an empty
    // field.
    if (isField(target)) show({ text: target.value, on: hub.place.tab, isOpen: true });
  });
  listen("focusin", (event) => {
    // Focus on anything else counts as turning away. Coaches are asked for when the field is
    // entered, and nobody waits for them.
    if (!isField(event.target)) return leave(event);
    void loadCoaches();
    if (!state.isOpen) show({ isOpen: true });
  });
  listen("pointerdown", leave);
  listen("keydown", (event) => {
    // While an input method is composing, Enter and Escape belong to it and must not open or clear
    // the search.
    if (!isField(event.target) || event.isComposing) return;
    if (event.key === "Enter") {
      event.target.blur();
      go.open(openDatabaseSearch(hub));
    } else if (event.key === "Escape") {
      event.target.blur();
      show({ text: "", isOpen: false });
    }
  });
  const prepare = async (): Promise<void> => {
    // What has newly arrived may add hits, so an open field is drawn again with its text
    // unchanged. The page may have been left during the wait, hence the look at the signal.
    const isNew = await prepareSearch(career);
    if (isNew && state.isOpen && !end.signal.aborted) show({});
  };
  const timer = after(calm, () => void prepare());
  // The timer covers a page left before the preparing began, the signal one left during it.
  return () => {
    cancelTimer(timer);
    end.abort();
  };
}
