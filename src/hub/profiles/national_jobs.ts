/*
 * Renders the national team jobs as a table of seasons, nation and record, with the current job on
 * top and the past ones below it, newest first. The key for stepping down only opens a question.
 * Whether that question is open is kept in the hub's own state: the natleave action in
 * profile_page.ts writes it, and the render here reads it to add the sheet.
 */
import type { Career } from "../../career/career.ts";
import { countryName } from "../../i18n/countries.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { tournamentName } from "../../world_data/rankings/tournaments.ts";
import type { NationalTeamJob, NotedReach } from "../../world_data/records.ts";
import { type HubState, ownState } from "../state.ts";

const reachWords = makeTranslatedObject<NotedReach>(
  {
    q: "katılamadı",
    g: "grup",
    ko32: "son 32",
    ko16: "son 16",
    qf: "çeyrek final",
    sf: "yarı final",
    f: "final",
    c: "şampiyon",
  },
  {
    q: "did not qualify",
    g: "group",
    ko32: "last 32",
    ko16: "last 16",
    qf: "quarter-final",
    sf: "semi-final",
    f: "final",
    c: "champion",
  },
);

/** Whether the question before he leaves his country's team is open. */
export const leavingCountry = (hub: HubState): { isAsked: boolean } =>
  ownState(hub, "national team", () => ({ isAsked: false }));

/** The national teams that he has led; nothing for who has led none. */
export function renderNationalTeamJobs({ natJob, natPast = [] }: Career, hub: HubState): string {
  // The copy matters, since reverse works in place and would otherwise turn round the list kept in
  // the career.
  const past = [...natPast].reverse().map((job) => jobRow(job, pastSeasons(job)));
  // The current job has no end yet, so its label stops at the dash, such as "2027-28 –".
  const rows = [...(natJob ? [jobRow(natJob, `${seasonLabel(natJob.since)} –`)] : []), ...past];
  if (rows.length === 0) return "";
  const leave = natJob
    ? `<button type="button" class="key small" data-natleave="ask">${translate("Görevden ayrıl", "Step down")}</button>`
    : "";
  // The sheet needs both a current job and the open question, so a flag left on without a job
  // shows nothing.
  return `<div class="country"><h2 class="heading">${translate("Milli takım", "National team")}</h2>${leave}</div>
    <table class="table">
      <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Ülke", "Nation")}</th><th class="num">${translate("G-B-M", "W-D-L")}</th></tr></thead>
      <tbody>${rows.join("")}</tbody>
    </table>${natJob && leavingCountry(hub).isAsked ? leaveSheet() : ""}`;
}

/** Whom the federation has dismissed after a summer's tournament has not led them in the season that follows. */
function pastSeasons({ since, until = since, cups = [] }: NationalTeamJob): string {
  // Years name the season that starts in them. With until 2030 and a last cup of 2030, the final
  // season is 2029, shown as 2029-30. Only the last cup is looked at, so cups must be in order of
  // time.
  const last = cups.at(-1)?.year === until ? until - 1 : until;
  // Hired and dismissed within 2030, he would get 2029 as his last year; the maximum lifts it back
  // to 2030. The set then merges two equal labels, so one season is not written as a range.
  return [...new Set([since, Math.max(since, last)].map(seasonLabel))].join(" – ");
}

/**
 * The seasons go in as they are, so callers must pass text that is fit for markup. The tournaments
 * and the country's name are escaped here.
 */
function jobRow({ nat, w, d, l, cups = [] }: NationalTeamJob, since: string): string {
  const tournaments = cups.map(
    ({ id, year, reach }) => `${tournamentName(id)} ${year}: ${reachWords[reach]}`,
  );
  const list =
    tournaments.length > 0
      ? ` <small class="small soft">· ${escapeHtml(tournaments.join(" · "))}</small>`
      : "";
  return `<tr><td>${since}</td><td class="wide">${flagMarkup(nat)} <b class="name">${escapeHtml(countryName(nat))}</b>${list}</td><td class="num">${w}-${d}-${l}</td></tr>`;
}

/**
 * The backdrop carries the same answer as the cancel key. Any answer but "ask" closes the
 * question, and only "yes" ends the job as well.
 */
const leaveSheet = (): string => `<div class="sheet" data-natleave="no"><div role="dialog" aria-modal="true">
    <p>${translate("Milli takım görevinden ayrılmak istediğinden emin misin?", "Are you sure you want to leave the national team job?")}</p>
    <div class="answers">
      <button type="button" class="key" data-natleave="no">${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key danger" data-natleave="yes">${translate("Görevden ayrıl", "Step down")}</button>
    </div>
  </div></div>`;
