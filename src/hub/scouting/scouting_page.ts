/*
 * Runs the scouting section of the hub, with its tabs for reports, scouts and countries. On
 * arrival it settles which report lies open and marks it read; rendering then draws the chosen tab
 * from the career and the hub state. The action names match data attributes in the markup, and the
 * handlers receive the attribute's value as a string, which they convert or split before use.
 * Choices that concern the screen alone go into scoutingView(hub) and return nothing, while
 * changes to the career return changed: true or a refusal text.
 */
import "./scouting.css";
import type { Career } from "../../career/career.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import type { ScoutBrief, ScoutReport } from "../../transfers/records.ts";
import { dismissScout, hireScout, setScoutBrief, setScoutJob } from "../../transfers/scouting/network.ts";
import { countUnreadReports, findReport } from "../../transfers/scouting/reports.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";
import type { HubPage, Outcome } from "../page.ts";
import type { HubState } from "../state.ts";
import { isWideLayout } from "../zoom.ts";
import { renderBriefSheet, renderBriefStrip } from "./brief.ts";
import { renderCountries } from "./countries.ts";
import { renderReportForm } from "./report_form.ts";
import { filterReports, renderReportList } from "./report_list.ts";
import { renderScouts } from "./scouts.ts";
import { sendScoutTo } from "./send_scout.ts";
import { type ReportFilter, scoutingView } from "./view.ts";

const smallestWishes = 14;

/** The scouts' desk: their reports, their passes, and the map on the wall. */
export const scoutingPage: HubPage = {
  // A picked country and a pending release are dropped on arrival, so neither question is still
  // open when the user comes back. The result reports a change only if an unread report was marked
  // read.
  arrive(career, hub) {
    const view = scoutingView(hub);
    delete view.country;
    delete view.leaving;
    if ((hub.place.view ?? "reports") !== "reports") return undefined;
    // On a wide layout the first report of the filtered pile opens by itself when the open id
    // matches none. A narrow layout picks nothing here, so no report counts as read without having
    // been chosen. This has to happen before openReport, which reads the same hub.place.open.
    if (!findReport(career, Number(hub.place.open)) && isWideLayout()) {
      const [first] = filterReports(career, hub);
      if (first) hub.place.open = first.id;
    }
    const report = openReport(career, hub);
    if (!report || report.read) return undefined;
    report.read = true;
    return { changed: true };
  },
  render(career, hub) {
    const { view = "reports" } = hub.place;
    if (view === "scouts") return page(career, view, renderScouts(career, hub));
    if (view === "countries") return page(career, view, renderCountries(career, hub));
    // The brief strip and sheet are drawn even without reports, so the brief can be set before the
    // first one arrives.
    const reports = career.scouting!.reports.length > 0 ? renderReports(career, hub) : renderNoReports();
    return page(career, view, reports, renderBriefStrip(career)) + renderBriefSheet(career, hub);
  },
  live(root) {
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".brief .hand"), smallestWishes, true);
    root.querySelector(".send")?.scrollIntoView({ block: "nearest" });
    return () => undefined;
  },
  actions: {
    rep: (_, id) => ({ open: { open: Number(id) } }),
    sback: () => ({ open: { tab: "scout" } }),
    sfil: (_, filter, { hub }) => {
      // The string is cast without a check and later picks a function from the filter table, so
      // chips may carry only ReportFilter names.
      scoutingView(hub).filter = filter as ReportFilter;
    },
    sslip: (_, isOpen, { hub }) => {
      scoutingView(hub).isBriefOpen = isOpen === "open";
    },
    brl: (career, line) => changeBrief(career, { line: line as ScoutBrief["line"] }),
    bra: (career, age) => changeBrief(career, { age: Number(age) }),
    brf: (career, fee) => changeBrief(career, { fee: Number(fee) }),
    skeep: (career, id) => {
      const report = findReport(career, Number(id));
      // Taking a report out of the file removes the flag instead of storing false, so after this
      // action keep is either true or absent.
      if (report?.keep) delete report.keep;
      else if (report) report.keep = true;
      return { changed: true };
    },
    swatch: (career, id) => sendScoutTo(career, Number(id)),
    sbid: (_, id) => ({ open: { tab: "transfer", open: Number(id) } }),
    sjob: (career, choice) => {
      // The choice holds scout and job in one string: "7:youth" gives scout 7 the youth job, and
      // "7:" has an empty job, which jobOf turns into undefined to leave him unassigned.
      const [id, job] = choice.split(":");
      setScoutJob(career, Number(id), jobOf(job!));
      return { changed: true };
    },
    sfirea: (_, id, { hub }) => {
      scoutingView(hub).leaving = Number(id);
    },
    sfire: (career, id, { hub }) => {
      // Both answers end the question, so the pending release is cleared first. Cancel sends an
      // empty id and therefore dismisses nobody.
      delete scoutingView(hub).leaving;
      if (id) dismissScout(career, Number(id));
      return { changed: true };
    },
    shire: (career, id) => {
      // hireScout hands back a text when it refuses and something falsy when the scout was hired.
      const refusal = hireScout(career, Number(id));
      return refusal ? { refused: resolveDualText(refusal) } : { changed: true };
    },
    kpick: (_, country, { hub }) => {
      const view = scoutingView(hub);
      // Picking the country that is already picked closes it again.
      if (view.country === country) delete view.country;
      else view.country = country;
    },
    ksend: (career, choice, { hub }) => {
      // Same "scout:job" form as in sjob. The picked country is cleared afterwards, since the
      // scout has been sent and the choice is done.
      const [id, country] = choice.split(":");
      setScoutJob(career, Number(id), jobOf(country!));
      delete scoutingView(hub).country;
      return { changed: true };
    },
  },
};

/**
 * The id is converted on both paths, arrival and rendering, through this one helper, so the report
 * marked as read is the one drawn on the desk.
 */
const openReport = (career: Career, { place }: HubState): ScoutReport | undefined =>
  findReport(career, Number(place.open));

/** The pile, and the one that lies open on the desk. */
function renderReports(career: Career, hub: HubState): string {
  const report = openReport(career, hub);
  const desk = report ? renderReportForm(career, report) : "<div></div>";
  return `<div class="split${report ? " open" : ""}">${renderReportList(career, hub)}${desk}</div>`;
}

const renderNoReports = (): string =>
  `<div class="panel empty"><p>${translate(
    "Henüz rapor yok. Gözlemciler görevlerine göre haftada bir iki rapor yazar; ilk raporlar birkaç hafta içinde gelir.",
    "No reports yet. Scouts file one or two reports a week depending on their assignment; the first ones arrive within a few weeks.",
  )}</p></div>`;

/**
 * With no unread reports the spread adds nothing, so the tab has no mark at all instead of a "0".
 */
function page(career: Career, view: string, content: string, more = ""): string {
  const unread = countUnreadReports(career);
  const tabs = Object.entries({
    reports: translate("Raporlar", "Reports"),
    scouts: translate("Gözlemciler", "Scouts"),
    countries: translate("Ülkeler", "Countries"),
  }).map(([key, label]) => ({
    key,
    label,
    on: key === view,
    ...(key === "reports" && unread > 0 && { mark: String(unread) }),
  }));
  return `<div class="scouting page"><div class="page-bar">${renderSubTabs(tabs)}${more}</div>${content}</div>`;
}

function changeBrief(career: Career, change: Partial<ScoutBrief>): Outcome {
  setScoutBrief(career, change);
  return { changed: true };
}

/**
 * "youth" is a reserved word among the choices, tested before countries; any other non-empty
 * string is taken as a country id, and an empty one means no job.
 */
const jobOf = (choice: string) =>
  choice === "youth"
    ? { kind: "youth" as const }
    : choice
      ? { kind: "country" as const, country: choice }
      : undefined;
