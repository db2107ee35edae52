/*
 * Shows the cups page: a tab for each cup that the career has, a line beside the tabs and the
 * chosen cup below. The cups are described in one table of views, and the page only filters it,
 * picks one view by place.view and calls its functions. The round that the player opened travels
 * as place.open and is passed on untyped, so each view has to make sense of it by itself. Once the
 * markup is in the page, live adjusts what depends on its measured size.
 */
import "./cups.css";
import "./europe.css";
import type { Career } from "../../career/career.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { cupCalendarOf } from "../../competitions/cups/cup_rounds.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";
import { smallestName } from "../home/match_sides.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { continentLine, continentName, findContinentalCup, renderContinent } from "./continental_view.ts";
import { europeLine, renderEurope } from "./europe_view.ts";
import { nationalCupLine, renderNationalCup } from "./national_cup.ts";
import { renderSuperCup, superCupLine } from "./super_cup.ts";

/** One of the cups that the manager's club can play in. */
interface CupView {
  /**
   * Matched against place.view to find the tab on show, so it has to be unique in the table.
   */
  key: string;
  name(career: Career): string;
  /**
   * Decides whether the cup gets a tab at all; the other functions are called only for views that
   * pass.
   */
  isHeld(career: Career): boolean;
  /** beside the tabs; `chosen` is the round that the player has opened, if any */
  line(career: Career, chosen: unknown): string;
  render(career: Career, chosen: unknown): string;
}

/**
 * The order is that of the tabs, and the first held view is also the one shown by default.
 */
const views: readonly CupView[] = [
  {
    key: "kupa",
    name: getCupName,
    // Being held in every career, this view guarantees that held[0] exists in renderCups.
    isHeld: () => true,
    line: nationalCupLine,
    render: renderNationalCup,
  },
  {
    key: "super",
    name: getSuperCupName,
    // Goes by the calendar having a super cup final, not by our club taking part in it.
    isHeld: ({ cup }) => cupCalendarOf(cup).some(({ ev }) => ev === "sfinal"),
    line: superCupLine,
    render: renderSuperCup,
  },
  {
    key: "kita",
    name: continentName,
    isHeld: (career) => findContinentalCup(career) !== undefined,
    line: continentLine,
    render: renderContinent,
  },
  {
    key: "euro",
    name: () => translate("Avrupa", "Europe"),
    isHeld: ({ euro }) => euro !== undefined,
    line: europeLine,
    render: renderEurope,
  },
];

const fittedNames = ".cups .cut, .shown .club > span, :is(.phase, .continent) :is(.row, td) > .club > span";

/**
 * The stage action hands the round back under the name open, which renderCups reads from the place
 * and gives to the view on show.
 */
export const cupsPage: HubPage = {
  render: renderCups,
  actions: { stage: (_, stage) => ({ open: { open: stage } }) },
  live: (root) => {
    // Needs the elements in the document, as names are fitted to the width they really have.
    fitTextToWidth(root.querySelectorAll<HTMLElement>(fittedNames), smallestName, true);
    // Brings the chosen round into sight in a row that may be scrolled, and moves nothing if it is
    // visible already. Views without such a row have no match and are skipped.
    root.querySelector(".rounds > .on")?.scrollIntoView({ block: "nearest", inline: "nearest" });
    return () => undefined;
  },
};

const heldViews = (career: Career): CupView[] => views.filter((view) => view.isHeld(career));

/** What the page has to show: its views, by the names of their cups. */
export const listHeldCups = (career: Career): { key: string; name: string }[] =>
  heldViews(career).map(({ key, name }) => ({ key, name: name(career) }));

function renderCups(career: Career, { place }: HubState): string {
  const held = heldViews(career);
  // A missing key, or that of a cup which is no longer held, falls back to the first tab.
  const shown = held.find(({ key }) => key === place.view) ?? held[0]!;
  const tabs = held.map((view) => ({
    key: view.key,
    label: resolveDualText(view.name(career)),
    on: view === shown,
  }));
  // What line and render return goes in as markup, so escaping is up to each view.
  return `<div class="cups page">
    <div class="page-bar">${renderSubTabs(tabs)}<p class="next">${shown.line(career, place.open)}</p></div>
    <section class="stage panel">${shown.render(career, place.open)}</section>
  </div>`;
}
