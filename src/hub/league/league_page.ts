/*
 * Renders the league page in one of four views, chosen by the hub's place, with the table as
 * default. Table and scorers follow the league on show and get the switcher; fixtures and calendar
 * are drawn from the career and go without it. The actions change what is shown, and live works on
 * the page's elements.
 */
import "../home/match_cards.css";
import "./league.css";
import { translate } from "../../i18n/translate.ts";
import { fitAgendaNames, renderAgendaMonth, turnMonth } from "../calendar/agenda_month.ts";
import { renderCareerCalendar, showNextFixture } from "../calendar/fixture_card.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";
import type { HubPage } from "../page.ts";
import { renderDivisionSwitcher, showDivision, shownDivision } from "./divisions.ts";
import { renderLeagueTable } from "./league_table.ts";
import { drawTallies, renderTopScorers } from "./scorers.ts";

/** The manager's league: its table and scorers, and the club's own season on paper. */
export const leaguePage: HubPage = {
  render(career, hub) {
    const view = hub.place.view ?? "table";
    const division = shownDivision(career, hub);
    if (view === "fixtures") return page(view, "season", renderCareerCalendar(career));
    if (view === "agenda") return page(view, "season", renderAgendaMonth(career, hub));
    const chips = renderDivisionSwitcher(career, division.id);
    return view === "scorers"
      ? page(view, "kings", renderTopScorers(career, division), chips)
      : page(view, "league-table", renderLeagueTable(career, division, hub), chips);
  },
  actions: {
    div: (career, id, go) => showDivision(career, id, go),
    agm: (career, step, go) => turnMonth(career, Number(step), go.hub),
  },
  live(root) {
    drawTallies(root);
    showNextFixture(root);
    fitAgendaNames(root);
    // The fixtures and calendar views have no league chips, hence the optional call.
    root.querySelector(".chip.on")?.scrollIntoView({ block: "nearest", inline: "nearest" });
    return () => undefined;
  },
};

function page(view: string, look: string, content: string, filters = ""): string {
  // The keys are the view names that render tests for, so a tab and its branch must be renamed
  // together. An unknown view shows the table with no tab marked.
  const tabs = Object.entries({
    table: translate("Puan durumu", "Table"),
    fixtures: translate("Fikstür", "Fixtures"),
    agenda: translate("Takvim", "Calendar"),
    scorers: translate("Gol ve asist", "Goals & assists"),
  }).map(([key, label]) => ({ key, label, on: key === view }));
  return `<div class="${look} page"><div class="page-bar">${renderSubTabs(tabs)}${filters}</div>${content}</div>`;
}
