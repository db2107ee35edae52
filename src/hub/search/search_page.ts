import "./search.css";
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { redrawAs } from "../../markup/redraw.ts";
import {
  cardsAtOnce,
  countActiveFilters,
  type DatabaseFilter,
  type SearchKind,
} from "../../profiles/search_filter.ts";
import { prepareSearch } from "../../profiles/search_players.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { loadCoaches, loadedCoaches } from "../../world_data/world_store.ts";
import type { HubPage, HubPort } from "../page.ts";
import { renderPlayerResults } from "./cards.ts";
import { changeFilter, databaseView, resetFilter } from "./filter.ts";
import { renderFilterPanel } from "./filter_panel.ts";

/** The card index of the world's players, clubs and coaches. */
export const searchPage: HubPage = {
  render: (career, hub) => renderDatabase(career, databaseView(hub)),
  actions: {
    skind: (_, kind, { hub }) => {
      const { q, open } = databaseView(hub);
      resetFilter(hub, { kind: kind as SearchKind, q, open });
    },
    sf: (_, choice, { hub }) => {
      const [field, value] = choice.split(":") as [keyof DatabaseFilter, string];
      const isFlag = field === "ending" || field === "open";
      changeFilter(hub, { [field]: isFlag ? value === "1" : value });
      // the contracts of clubs abroad are nobody's business
      const { ending, league } = databaseView(hub);
      if (ending && league === "abroad")
        changeFilter(hub, field === "ending" ? { league: "" } : { ending: false });
    },
    sreset: (_, __, { hub }) => {
      const { kind, q, open } = databaseView(hub);
      resetFilter(hub, { kind, q, open });
    },
    smore: (_, __, { hub }) => {
      databaseView(hub).limit += cardsAtOnce;
    },
  },
  live: liveDatabase,
};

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

export function renderDatabase(career: Career, filter: DatabaseFilter): string {
  const { kind, q } = filter;
  const isOpen = filter.open && kind !== "t";
  const tabs = Object.entries(kinds).map(([key, { name }]) => {
    const isOn = key === kind;
    return `<button type="button" class="tab${isOn ? " on" : ""}" role="tab" aria-selected="${isOn}" data-skind="${key}">${name()}</button>`;
  });
  return `<div class="database page${isOpen ? " open" : ""}">
    <div class="page-bar">
      <h1 class="heading">${translate("Kartotek", "Database")}</h1>
      <div class="tabs" role="tablist">${tabs.join("")}</div>
      <label class="look">${ledIconSvg("ara")}<input class="field" type="search" data-sq value="${escapeHtml(q)}" placeholder="${kinds[kind].hint()}" aria-label="${translate("Ara", "Search")}" autocomplete="off" spellcheck="false"></label>
      ${kind === "t" ? "" : filterKey(filter)}
    </div>
    <div class="finder">${isOpen ? renderFilterPanel(career, filter) : ""}${renderPlayerResults(career, filter)}</div>
  </div>`;
}

function filterKey(filter: DatabaseFilter): string {
  const { open } = filter;
  const count = countActiveFilters(filter);
  const badge = count ? ` <i class="badge">${count}</i>` : "";
  return `<button type="button" class="key${open ? " on" : ""}" aria-expanded="${open}" data-sf="open:${open ? "" : "1"}">${translate("Süzgeç", "Filters")}${badge}</button>`;
}

/** While someone writes, only the cards are drawn. They keep their place while a page lies over them. */
function liveDatabase(root: HTMLElement, go: HubPort, career: Career): () => void {
  const view = databaseView(go.hub);
  const end = new AbortController();
  const list = root.querySelector<HTMLElement>(".database .cards")!;
  if (view.top) list.scrollTop = view.top;
  const keepPlace = ({ target }: Event): void => {
    const scrolled = target as HTMLElement;
    if (scrolled.matches(".cards")) view.top = scrolled.scrollTop;
  };
  root.addEventListener("scroll", keepPlace, { capture: true, passive: true, signal: end.signal });
  const write = ({ target }: Event): void => {
    const field = target as HTMLInputElement;
    if (!field.matches("[data-sq]")) return;
    changeFilter(go.hub, { q: field.value });
    redrawAs(root.querySelector(".database .drawer")!, renderPlayerResults(career, view));
  };
  root.addEventListener("input", write, { signal: end.signal });
  void missingCards(career, view).then((isNew) => {
    if (isNew && !end.signal.aborted) go.redraw();
  });
  return () => end.abort();
}

/** True when some have come that were not there yet. */
async function missingCards(career: Career, { kind }: DatabaseFilter): Promise<boolean> {
  if (kind === "t") return !loadedCoaches() && (await loadCoaches()) !== undefined;
  await worldReady(career);
  return prepareSearch(career);
}
