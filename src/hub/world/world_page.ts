/*
 * Draws the world tab of the hub: four sub-tabs for managers, clubs, leagues and national teams,
 * and the page of a single league or national team when one is open. Rendering builds a string
 * from the career, the hub's place and the remembered world state, and shows a loading text where
 * data has not come yet. The actions write a choice into that state or return a place to open.
 * Once the markup is on show, live fits and scrolls it, asks for the first piece of data still
 * missing and redraws when that arrives.
 */
import "./world.css";
import "./foreign_league.css";
import "./nations.css";
import type { Career } from "../../career/career.ts";
import { getCareerCountry, isUefaCountry } from "../../career/pyramid/league_format.ts";
import { countryName } from "../../i18n/countries.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { togglePlayableCountry } from "../../world_data/in_career/foreign_weeks.ts";
import { isWorldReady, worldReady } from "../../world_data/in_career/world_in_step.ts";
import { getWorldIndex, loadCoaches, loadedCoaches, loadWorldIndex } from "../../world_data/world_store.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";
import type { Action, HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { renderAssociations } from "./associations.ts";
import { renderClubCoefficients, renderClubMoney } from "./clubs.ts";
import { renderForeignLeague } from "./foreign_league.ts";
import { followLongRows } from "./long_rows.ts";
import { renderManagerRanking } from "./managers.ts";
import { renderNationalSquad } from "./national_squad.ts";
import { renderTournaments } from "./national_tournaments.ts";
import { renderNationRanking } from "./nations.ts";
import { hasFarLeagues, renderOutsideEurope } from "./outside_europe.ts";
import { drawPlaces, renderLoading } from "./ranking_pieces.ts";
import { placeOfLeague, type WorldState, worldState } from "./world_state.ts";

/**
 * The order here is the order of the tabs, and the type of a view is derived from it.
 */
const views = ["mgr", "club", "league", "nation"] as const;

type View = (typeof views)[number];

/**
 * A missing or unknown view falls back to the managers.
 */
const viewOf = ({ place }: HubState): View => views.find((view) => view === place.view) ?? "mgr";

/** Where the manager, his club, his league and his country stand in the world. */
export const worldPage: HubPage = {
  // Forgets how far the long ranking had been unrolled, so that it begins with its few first rows
  // again. Redraws in between keep the count.
  arrive(_, hub) {
    delete worldState(hub).long;
  },
  render(career, hub) {
    const view = viewOf(hub);
    const state = worldState(hub);
    const { open } = hub.place;
    // Only leagues and national teams have a page of their own here. With another view, an open
    // place is passed over and the tab is drawn.
    if (open !== undefined) {
      if (view === "league") return renderForeignLeague(career, String(open), state);
      if (view === "nation") return renderNationalSquad(career, String(open));
    }
    const { look = "world", filters = "", content } = tabs[view](career, state);
    return `<div class="${look} page"><div class="page-bar">${renderTabs(view)}${filters}</div>${content}</div>`;
  },
  actions: {
    wscope: choose("managers"),
    wcv: choose("metric"),
    wcont: choose("leagues"),
    wnv: choose("nations"),
    wlv: choose("league"),
    // The week arrives as text from the markup, while the state keeps a number in which 0 means
    // the last one played.
    wwk: (_, week, { hub }) => {
      worldState(hub).week = Number(week);
    },
    // The chosen part and week are shared by all leagues, so both are reset here. Otherwise week
    // 20 picked in one league would still be set in the next.
    wl: (_, country, { hub }) => {
      Object.assign(worldState(hub), { league: "table", week: 0 });
      return { open: placeOfLeague(country) };
    },
    // Another tier of the same page keeps the part on show, such as the games, and resets only the
    // week.
    wtier: (_, league, { hub }) => {
      worldState(hub).week = 0;
      return { open: { open: league } };
    },
    wn: (_, code) => ({ open: { open: code } }),
    wback: () => ({ open: { tab: "world" } }),
    // Reports a change only if the toggle says that it made one.
    wplay: (career, country) => (togglePlayableCountry(career, country) ? { changed: true } : undefined),
  },
  live(root, go, career) {
    drawPlaces(root);
    // Rows of a long ranking are added after the first fitting below, so each new batch has its
    // names fitted as it comes.
    const endRows = followLongRows(root, go.hub, (rows) => {
      for (const row of rows) fitNames(row);
    });
    fitNames(root);
    root.querySelector(".chip.on")?.scrollIntoView({ block: "nearest", inline: "nearest" });
    showNewestSeason(root);
    let isOpen = true;
    // Loading may outlast the page. The flag cleared in the returned function keeps a late answer
    // from redrawing a page that has been left, and an empty answer causes no redraw either.
    void missingData(career, go.hub)?.().then((data) => data && isOpen && go.redraw());
    return () => {
      endRows();
      isOpen = false;
    };
  },
};

/** Where not all of them find room. */
function showNewestSeason(root: HTMLElement): void {
  // Scrolls to the far end only while the list is still at its start, so a position chosen by hand
  // is kept. The browser limits the value to what can be scrolled, so a list that fits does not
  // move.
  const list = root.querySelector(".seasons")?.parentElement;
  if (list?.scrollLeft === 0) list.scrollLeft = list.scrollWidth;
}

const fitNames = (within: Element): void =>
  fitTextToWidth(within.querySelectorAll<HTMLElement>(namesToFit), smallestName, true);
/**
 * These selectors are matched against the whole document, even when the search is within one row.
 * So ".world .name" still finds names in a new row whose .world ancestor lies outside it. A page
 * with another class needs its own entry here.
 */
const namesToFit =
  ".world :is(.name, .nation-name, .wide .club > span, .groups .club > span, .halves .team .club > span, .conti .fixture .club > span), .abroad :is(.name, .fixture .club > span), .nations :is(.name, .groups span, .bracket .club > span, .champions span)";
const smallestName = 12;

/**
 * Makes an action that stores the pressed value in one field of the state. With "metric", pressing
 * "rev" sets metric to "rev". The cast checks nothing at run time, so the chips must use exactly
 * the values that the field allows. This has to stay a hoisted function, because the actions above
 * call it while the module loads.
 */
function choose<Key extends keyof WorldState>(key: Key): Action {
  return (_, value, { hub }) => {
    worldState(hub)[key] = value as WorldState[Key];
  };
}

/** What the place on show still waits for. */
function missingData(career: Career, hub: HubState): (() => Promise<unknown>) | undefined {
  const view = viewOf(hub);
  // Names one missing piece at a time, the index first. The loaders are returned uncalled, so that
  // asking what is missing starts nothing.
  if (!getWorldIndex()) return loadWorldIndex;
  if (view === "mgr" && !loadedCoaches()) return loadCoaches;
  // Club coefficients are the one ranking of people or clubs that does without the built world. On
  // the clubs tab "coef" gives false and "value" gives true, unless something is open.
  const showsPeople =
    hub.place.open !== undefined || view === "mgr" || (view === "club" && worldState(hub).metric !== "coef");
  return showsPeople && !isWorldReady(career) ? () => worldReady(career) : undefined;
}

/**
 * The labels are made on each call and not once for the module, so they follow the language in use
 * at that moment.
 */
function renderTabs(shown: View): string {
  const labels: Readonly<Record<View, string>> = {
    mgr: translate("Hocalar", "Managers"),
    club: translate("Kulüpler", "Clubs"),
    league: translate("Ligler", "Leagues"),
    nation: translate("Milli takımlar", "National teams"),
  };
  return renderSubTabs(views.map((key) => ({ key, label: labels[key], on: key === shown })));
}

/**
 * What a tab hands to render, which wraps it in the page and its bar. Without a look the page gets
 * the class "world", on which the name fitting relies.
 */
interface Tab {
  /** class of the page */
  look?: "nations";
  /** beside the tabs */
  filters?: string;
  content: string;
}

/**
 * The type demands an entry for every view, so a new view does not compile until it has a
 * renderer.
 */
const tabs: Readonly<Record<View, (career: Career, state: WorldState) => Tab>> = {
  mgr: renderManagers,
  club: renderClubs,
  league: renderLeagues,
  nation: renderNations,
};

function renderManagers(career: Career, state: WorldState): Tab {
  const { nat } = career;
  if (!getWorldIndex() || !loadedCoaches()) {
    return { content: renderLoading(translate("Teknik direktörler geliyor…", "Loading coaches…")) };
  }
  // Without a country of his own the world is the only scope, whatever the state remembers.
  // Spreading the missing value below adds no second chip.
  const scope = nat ? state.managers : "world";
  const scopes = { world: translate("Dünya", "World"), ...(nat && { nat: countryName(nat) }) };
  const about = translate(
    "Dünya itibarı: kulübün büyüklüğü ve başarı",
    "World reputation: club stature and success",
  );
  return {
    filters: `${renderChips("wscope", scopes, scope)}<small class="about">${about}</small>`,
    content: renderManagerRanking(career, state, scope === "nat" ? nat : undefined),
  };
}

function renderClubs(career: Career, state: WorldState): Tab {
  const { metric } = state;
  const metrics = {
    coef: translate("Katsayı", "Coefficient"),
    value: translate("Piyasa değeri", "Squad value"),
    rev: translate("Gelir", "Revenue"),
  };
  // Made before the checks for data, so another measure can be picked while this one is still
  // loading.
  const filters = renderChips("wcv", metrics, metric);
  if (!getWorldIndex()) {
    return { filters, content: renderLoading(translate("Kulüpler geliyor…", "Loading clubs…")) };
  }
  // Comes before the check of the world because coefficients need only the index. It also narrows
  // the metric to "value" or "rev" for the call below.
  if (metric === "coef") return { filters, content: renderClubCoefficients(career, state) };
  if (isWorldReady(career)) return { filters, content: renderClubMoney(career, state, metric) };
  const text = translate("Dünyanın kadroları kuruluyor…", "Building the world's squads…");
  return { filters, content: renderLoading(text) };
}

function renderLeagues(career: Career, state: WorldState): Tab {
  if (!getWorldIndex()) {
    return { content: renderLoading(translate("Ligler geliyor…", "Loading leagues…")) };
  }
  // Until a continent has been chosen, the career's own country decides: a UEFA country opens on
  // Europe, another one outside it.
  const shown = state.leagues ?? (isUefaCountry(getCareerCountry(career)) ? "europe" : "outside");
  const continents = {
    europe: translate("Avrupa", "Europe"),
    outside: translate("Avrupa dışı", "Outside Europe"),
  };
  // With nothing to show outside Europe there are no chips, and a remembered "outside" has no
  // effect.
  if (!hasFarLeagues()) return { content: renderAssociations(career, state) };
  return {
    filters: renderChips("wcont", continents, shown),
    content: shown === "europe" ? renderAssociations(career, state) : renderOutsideEurope(career),
  };
}

function renderNations(career: Career, state: WorldState): Tab {
  const { nations } = state;
  // Before the first tournament there is nothing to choose between, so the ranking is shown even
  // if the state says "cups".
  if (!career.tourneys?.length) return { content: renderNationRanking(career, state) };
  const shown = {
    rank: translate("Sıralama", "Ranking"),
    cups: translate("Turnuvalar", "Tournaments"),
  };
  const filters = renderChips("wnv", shown, nations);
  return nations === "cups"
    ? { look: "nations", filters, content: renderTournaments(career) }
    : { filters, content: renderNationRanking(career, state) };
}

/**
 * The name must be that of an action of the page, and each key is the value handed to it. Texts
 * are escaped here, so callers pass them plain.
 */
function renderChips(name: string, texts: Readonly<Record<string, string>>, shown: string): string {
  const chips = Object.entries(texts).map(([key, text]) =>
    chipMarkup(name, key, key === shown, escapeHtml(text)),
  );
  return `<div class="chips">${chips.join("")}</div>`;
}
