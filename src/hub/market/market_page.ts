/*
 * Joins the market's two views, the player list and the talks about one player, into a page of the
 * hub. The open id in hub.place decides between them: with a deal for it the talks are drawn,
 * otherwise the list. Actions change the filter, the draft or the place, and the next drawing
 * shows the result. After drawing, live attaches the scrolling and loading that the markup cannot
 * do itself, and returns the function that ends it.
 */
import "./market.css";
import type { Career } from "../../career/career.ts";
import { formatShortMoney } from "../../i18n/money.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { ensureForeignCache, isWorldReady } from "../../world_data/in_career/world_in_step.ts";
import { moveInstruments } from "../desk/instruments.ts";
import type { Action, HubPage, HubPort } from "../page.ts";
import { playerCardActions } from "../squad/player_card_actions.ts";
import { nextSortState } from "../squad/sorting.ts";
import { findDeal } from "./deal.ts";
import { renderDealPage } from "./deal_page.ts";
import { feeDeskActions } from "./fee_desk.ts";
import { loanDeskActions } from "./loan_desk.ts";
import { renderPlayerTable } from "./player_table.ts";
import { marketSortDirections } from "./search.ts";
import { termsDeskActions } from "./terms_desk.ts";
import {
  dealDraft,
  dropDealDraft,
  listTop,
  type MarketColumn,
  type MarketFilter,
  marketFilter,
  rowsDrawnAtOnce,
} from "./view.ts";
import { renderWanted } from "./wanted.ts";

/** Millions; as wide as most in the list. */
const usualPrice = 8.8;

/** Whom we could sign; a tap on one opens the talks about him in the list's place. */
export const marketPage: HubPage = {
  // The order matters: an id without a deal is dropped first, so that the second check sees the
  // list and drops the old draft too.
  arrive(career, hub) {
    if (hub.place.open !== undefined && !findDeal(career, hub)) delete hub.place.open;
    if (hub.place.open === undefined) dropDealDraft(hub);
  },
  render(career, hub) {
    const deal = hub.place.open === undefined ? undefined : findDeal(career, hub);
    if (deal) return renderDealPage(deal, hub);
    const filter = marketFilter(hub);
    // The length of a usual price as text is handed to the stylesheet as a number of digits.
    return `<div class="market" style="--digits:${formatShortMoney(usualPrice).length}">${renderWanted(career, filter)}${renderPlayerTable(career, filter)}</div>`;
  },
  actions: {
    ...playerCardActions,
    ...feeDeskActions,
    ...loanDeskActions,
    ...termsDeskActions,
    market: (_, id) => ({ open: { open: Number(id) } }),
    "market-back": () => ({ open: { tab: "transfer" } }),
    // Only notes where to look; liveDeal does the scrolling after the page is drawn.
    look: (career, at, { hub }) => {
      dealDraft(career, hub).lookAt = at as "card" | "desk";
    },
    mline: find((_, line) => ({ line: line as MarketFilter["line"] })),
    mfits: find((_, on) => ({ fits: on !== "" })),
    mscope: find((_, scope) => ({ scope: scope as MarketFilter["scope"] })),
    mcountry: find((_, country) => ({ country })),
    mcol: find(({ sort }, column) => {
      const key = column as MarketColumn;
      return { sort: nextSortState(sort, key, marketSortDirections[key])! };
    }),
  },
  live(root, go, career) {
    // The list's panel exists only in the list view, so its absence means that a deal is on
    // screen.
    const list = root.querySelector<HTMLElement>(".market > .panel");
    return list ? liveList(list, go, career) : liveDeal(root, go, career);
  },
};

/** Other players begin at the top. */
function find(change: (filter: MarketFilter, value: string) => Partial<MarketFilter>): Action {
  return (_, value, { hub }) => {
    const filter = marketFilter(hub);
    // Changes the hub's filter in place. listTop comes last, so it wins over the change and over
    // the old scroll position.
    Object.assign(filter, change(filter, value), listTop);
  };
}

/** Keeps its place while a player's page is open, and takes in the players abroad once they are there. */
function liveList(list: HTMLElement, go: HubPort, career: Career): () => void {
  const filter = marketFilter(go.hub);
  // One abort both removes the scroll listener and tells a late answer from ensureForeignCache
  // that this list is gone.
  const end = new AbortController();
  // asking for it makes the browser measure the whole list
  if (filter.top > 0) list.scrollTop = filter.top;
  const keepPlace = () => {
    filter.top = list.scrollTop;
  };
  list.addEventListener("scroll", keepPlace, { passive: true, signal: end.signal });
  const rest = list.querySelector(".rest");
  // Once the .rest element comes within one list height of the visible part, more rows are allowed
  // and the page is redrawn, so they are there before the reader reaches the end.
  const reader = new IntersectionObserver(
    ([seen]) => {
      if (!seen?.isIntersecting) return;
      filter.drawn += rowsDrawnAtOnce;
      go.redraw();
    },
    { root: list, rootMargin: "100%" },
  );
  if (rest) reader.observe(rest);
  if (!isWorldReady(career)) {
    void ensureForeignCache(career).then((isNew) => {
      // Redraws only if the loading brought something new and this list is still the one on
      // screen.
      if (isNew && !end.signal.aborted) go.redraw();
    });
  }
  return () => {
    end.abort();
    reader.disconnect();
  };
}

const smallestName = 15;

function liveDeal(root: HTMLElement, { hub }: HubPort, career: Career): () => void {
  moveInstruments(root, hub);
  fitTextToWidth(root.querySelectorAll<HTMLElement>(".profile h1 > b"), smallestName, true);
  const roll = root.querySelector(".roll");
  // Jumps to the bottom of the roll at once, without a visible scroll.
  roll?.scrollTo({ top: roll.scrollHeight, behavior: "instant" });
  const draft = dealDraft(career, hub);
  if (draft.lookAt) {
    const target = draft.lookAt === "card" ? ".deal > .profile" : ".deal > .desk";
    root.querySelector(target)?.scrollIntoView({ block: "start" });
    // Forgotten after one use, or each later redraw would scroll the page again.
    delete draft.lookAt;
  }
  return () => undefined;
}
