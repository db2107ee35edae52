/*
 * The database page: tabs for the kind of card, a search field, the filter panel and the cards.
 * The actions change only the view kept in the hub, and rendering starts from that view.
 * liveDatabase handles what happens between full drawings: on each letter it draws the cards in
 * sight, with the others following after a pause, and it remembers the scroll position. Data that
 * arrives late brings a redrawing of the whole page.
 */
import "./search.css";
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { redrawAs } from "../../markup/redraw.ts";
import { after, cancelTimer, type Timer } from "../../platform/page.ts";
import {
  cardsAtOnce,
  countActiveFilters,
  type DatabaseFilter,
  type SearchKind,
} from "../../profiles/search_filter.ts";
import { prepareSearch } from "../../profiles/search_players.ts";
import { isWorldReady, worldReady } from "../../world_data/in_career/world_in_step.ts";
import { loadCoaches, loadedCoaches } from "../../world_data/world_store.ts";
import type { HubPage, HubPort } from "../page.ts";
import { uiZoom } from "../zoom.ts";
import { renderPlayerResults } from "./cards.ts";
import { searchField } from "./field.ts";
import { changeFilter, type DatabaseView, databaseView, resetFilter } from "./filter.ts";
import { renderFilterPanel } from "./filter_panel.ts";

/** The card index of the world's players, clubs and coaches. */
export const searchPage: HubPage = {
  render: (career, hub) => renderDatabase(career, databaseView(hub)),
  actions: {
    // The text and the open panel outlive the change of kind. The other fields must not, as a
    // value such as league "free" means something else for clubs than for players.
    skind: (_, kind, { hub }) => {
      const { q, open } = databaseView(hub).filter;
      resetFilter(hub, { kind: kind as SearchKind, q, open });
    },
    sf: (_, choice, { hub }) => {
      const [field, value] = choice.split(":") as [keyof DatabaseFilter, string];
      // Flags travel as text: "ending:1" becomes true and "ending:" false, while "age:u21" is
      // stored as it stands.
      const isFlag = field === "ending" || field === "open";
      changeFilter(hub, { [field]: isFlag ? value === "1" : value });
      // nobody knows the contracts of clubs abroad: the last word counts
      const { ending, league } = databaseView(hub).filter;
      if (!ending || league !== "abroad") return;
      // With the league abroad chosen, "ending:1" clears the league; with ending on,
      // "league:abroad" switches ending off.
      changeFilter(hub, field === "ending" ? { league: "" } : { ending: false });
    },
    sreset: (_, __, { hub }) => {
      const { kind, q, open } = databaseView(hub).filter;
      resetFilter(hub, { kind, q, open });
    },
    smore: (_, __, { hub }) => {
      const view = databaseView(hub);
      // changeFilter would put the limit and the scroll position back. The filter is copied
      // because a new view holds the default filter itself, and a change in place would alter the
      // defaults for everyone.
      view.filter = { ...view.filter, limit: view.filter.limit + cardsAtOnce };
    },
  },
  live: liveDatabase,
};

/**
 * The names are functions so that they are translated at each drawing, in the language then set.
 */
const kinds: Readonly<Record<SearchKind, { name(): string; hint(): string }>> = {
  p: {
    name: () => translate("Oyuncular", "Players"),
    hint: () => translate("oyuncu ya da kulüp adı", "player or club name"),
  },
  c: {
    name: () => translate("Kulüpler", "Clubs"),
    hint: () => translate("kulüp, şehir ya da ülke", "club, city or country"),
  },
  t: {
    name: () => translate("Teknik adamlar", "Coaches"),
    hint: () => translate("teknik adam ya da kulüp", "coach or club"),
  },
};

export function renderDatabase(career: Career, { filter, top }: DatabaseView): string {
  const { kind, q } = filter;
  // Coaches have no panel, but the flag stays in the filter, so the panel is open again on
  // returning to players or clubs.
  const isOpen = filter.open && kind !== "t";
  const tabs = Object.entries(kinds).map(([key, { name }]) => {
    const isOn = key === kind;
    return `<button type="button" class="tab${isOn ? " on" : ""}" role="tab" aria-selected="${isOn}" data-skind="${key}">${name()}</button>`;
  });
  return `<div class="database page${isOpen ? " open" : ""}">
    <div class="page-bar">
      <h1 class="heading">${translate("Kartotek", "Database")}</h1>
      <div class="tabs" role="tablist">${tabs.join("")}</div>
      <label class="look">${searchField("sq", q, kinds[kind].hint())}</label>
      ${kind === "t" ? "" : filterKey(filter)}
    </div>
    <div class="finder">${isOpen ? renderFilterPanel(career, filter) : ""}${renderPlayerResults(career, filter, top ? undefined : cardsInSight())}</div>
  </div>`;
}

/**
 * The key asks for the opposite of the present state, "open:" while the panel is open. A count of
 * zero shows no badge.
 */
function filterKey(filter: DatabaseFilter): string {
  const { open } = filter;
  const count = countActiveFilters(filter);
  const badge = count ? ` <i class="badge">${count}</i>` : "";
  return `<button type="button" class="key${open ? " on" : ""}" aria-expanded="${open}" data-sf="open:${open ? "" : "1"}">${translate("Süzgeç", "Filters")}${badge}</button>`;
}

/** About how many fit on the screen. */
const cardsInSight = (): number => Math.ceil((innerWidth * innerHeight) / (24_000 * (uiZoom / 86) ** 2));

/** Milliseconds after which the cards out of sight follow, unless another letter comes first. */
const pause = 150;

/** While someone writes, only the cards are drawn. They keep their place while a page lies over them. */
function liveDatabase(root: HTMLElement, go: HubPort, career: Career): () => void {
  // The view can be held on to, as changeFilter replaces the filter inside it and not the view.
  // Later drawings read view.filter afresh for that reason.
  const view = databaseView(go.hub);
  const end = new AbortController();
  // Scroll events from an element don't bubble, so the root hears those of the list only by
  // capturing.
  const listen = (type: string, listener: (target: HTMLInputElement) => void): void =>
    root.addEventListener(type, ({ target }) => listener(target as HTMLInputElement), {
      capture: true,
      passive: true,
      signal: end.signal,
    });
  const draw = (most?: number): void =>
    redrawAs(root.querySelector(".database .drawer")!, renderPlayerResults(career, view.filter, most));
  const follow = (): Timer =>
    after(pause, () => {
      // Fewer cards than fit on the screen means that there are no more to come: with room for 14
      // and three found, nothing is drawn again.
      if (root.querySelector(".database .cards")!.childElementCount >= cardsInSight()) draw();
    });
  let rest = follow();

  // This works because a view with a scroll position was rendered without the cut to the cards in
  // sight; a shorter list could not be scrolled that far.
  if (view.top) root.querySelector(".database .cards")!.scrollTop = view.top;
  listen("scroll", (list) => {
    if (list.matches(".cards")) view.top = list.scrollTop;
  });
  listen("input", (field) => {
    if (!field.matches("[data-sq]")) return;
    // The cards due for the last letter are called off first, so a pause counts from the newest
    // one.
    cancelTimer(rest);
    changeFilter(go.hub, { q: field.value });
    draw(cardsInSight());
    rest = follow();
  });
  // The data may come after the page has been left, and then it must not be redrawn.
  void missingCards(career, view.filter).then((isNew) => {
    if (isNew && !end.signal.aborted) go.redraw();
  });
  return () => {
    cancelTimer(rest);
    end.abort();
  };
}

/** True when some have come that were not there yet. */
async function missingCards(career: Career, { kind }: DatabaseFilter): Promise<boolean> {
  if (kind === "t") {
    // who has moved since is known to the living world
    const sources = (): number => Number(loadedCoaches() !== undefined) + Number(isWorldReady(career));
    // Counted before the wait and again after it: a rise from 1 to 2 means something new to show,
    // while two sources already there cause no redrawing.
    const known = sources();
    await Promise.all([loadCoaches(), worldReady(career)]);
    return sources() > known;
  }
  // The world has to be ready before the search is prepared, whose answer tells whether anything
  // is new.
  await worldReady(career);
  return prepareSearch(career);
}
