/*
 * Builds the HTML of the report pile: a strip of filter chips with counts, then one button per
 * report that passes the chosen filter. A single table of tests serves both the counts and the
 * filtering, so chips and rows agree on what a filter means. The chosen filter is read from the
 * scouting view of the hub and the open report from hub.place.open; neither is changed here. Age,
 * potential and the date text are worked out from the stored report at each rendering.
 */
import type { Career } from "../../career/career.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { positionAbbreviations } from "../../i18n/position_labels.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ScoutGrade, ScoutReport } from "../../transfers/records.ts";
import { scoutVerdictLabels } from "../../transfers/scouting/judgement.ts";
import { reportedPotential } from "../../transfers/scouting/reported_potential.ts";
import { clubOrFreeAgent } from "../../transfers/scouting/scouting_week.ts";
import { ageText } from "../frame/people.ts";
import { weekInMyLeague } from "../frame/week_label.ts";
import { potentialText } from "../squad/ability_view.ts";
import type { HubState } from "../state.ts";
import { type ReportFilter, scoutingView } from "./view.ts";

const filterLabels = makeTranslatedObject<ReportFilter>(
  { all: "Hepsi", new: "Yeni", keep: "Dosyadakiler", A: "A önerisi" },
  { all: "All||reports", new: "New", keep: "Filed", A: "Grade A" },
);
/**
 * Key order of the labels is the order of the chips on screen.
 */
const filters = Object.keys(filterLabels) as ReportFilter[];

const passes: Readonly<Record<ReportFilter, (report: ScoutReport) => boolean>> = {
  all: () => true,
  new: ({ read }) => !read,
  keep: ({ keep }) => keep === true,
  A: ({ grade }) => grade === "A",
};

const longestList = 80;

/** The newest that pass; the one that lies open stays among the unread. */
export function filterReports({ scouting }: Career, hub: HubState): ScoutReport[] {
  const { filter } = scoutingView(hub);
  // A report is marked read as soon as it opens, so under "new" it would drop out of the pile
  // while still being looked at; the id test keeps it. The chip counts without that exception: of
  // 3 unread reports with one just opened, the chip says 2 and the pile shows 3.
  const isShown = (report: ScoutReport): boolean =>
    passes[filter](report) || (filter === "new" && report.id === hub.place.open);
  // Nothing is sorted here, so newest first rests on the order of the stored array. The cut comes
  // after the filter: with 95 matches the chip says 95 and 80 rows are drawn.
  return scouting!.reports.filter(isShown).slice(0, longestList);
}

export function renderReportList(career: Career, hub: HubState): string {
  const { filter } = scoutingView(hub);
  const { reports } = career.scouting!;
  const chips = filters.map((name) => {
    const count = reports.filter(passes[name]).length;
    return chipMarkup("sfil", name, name === filter, `${filterLabels[name]} ${count}`);
  });
  const rows = filterReports(career, hub).map((report) =>
    reportRow(career, report, report.id === hub.place.open),
  );
  const list =
    rows.join("") ||
    `<p class="empty">${translate("Bu süzgeçte rapor yok.", "No reports match this filter.")}</p>`;
  return `<div class="list"><div class="chips">${chips.join("")}</div>
    <div class="panel flush scroll" tabindex="0" aria-label="${translate("Raporlar", "Reports")}" data-filter="${filter}">${list}</div></div>`;
}

function reportRow(career: Career, report: ScoutReport, isOpen: boolean): string {
  const { id, grade, name, club, born, role, ca, by, season, round, read, keep } = report;
  // Age in the season of the report, so an old report keeps the age the player had then.
  const age = season - born;
  const about = [resolveDualText(clubOrFreeAgent(club)), ageText(age), positionAbbreviations[role] ?? role];
  const [paLo, paHi] = reportedPotential(career, report, age);
  const reach = potentialText({ ca, paLo, paHi });
  const potential = paLo === paHi ? reach : `${translate("pot.", "pot.")} ${reach}`;
  // Conditions that fail leave false or undefined in the array, and filter(Boolean) drops them: an
  // open, read and kept report gets "on kept".
  const looks = [isOpen && "on", !read && "new", keep && "kept"].filter(Boolean).join(" ");
  // A round number tells the week only within the running season; older reports show their season
  // instead.
  const when = season === career.season ? weekInMyLeague(career, round) : seasonLabel(season);
  return `<button type="button" class="row ${looks}" data-rep="${id}">${gradeBadge(grade)}<span class="club grow"><span>${escapeHtml(name)}</span><small>${escapeHtml(about.join(" · "))}</small></span><b class="num">${ca}<small>${potential}</small></b><small class="by soft">${escapeHtml(withInitial(by))}<br>${escapeHtml(when)}</small></button>`;
}

const gradeLooks: Readonly<Record<ScoutGrade, string>> = { A: "g5", B: "g4", C: "g3", D: "g1" };

const gradeBadge = (grade: ScoutGrade): string =>
  `<b class="grade ${gradeLooks[grade]}" title="${escapeHtml(resolveDualText(scoutVerdictLabels[grade]))}">${grade}</b>`;

/** "H. Tuna" */
export function withInitial(name: string): string {
  // Only the first word is shortened: "Ali Can Tuna" becomes "A. Can Tuna", and a name of one word
  // stays whole.
  const [first, ...others] = name.split(" ");
  return others.length > 0 ? `${first!.charAt(0)}. ${others.join(" ")}` : name;
}
