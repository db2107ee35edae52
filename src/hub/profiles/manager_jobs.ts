/*
 * Lists the clubs the manager has worked for as a table, newest first, with the season in progress
 * on top. Finished seasons come straight from the history, and `runningJob` builds a matching
 * entry from the present league table and his own results. As long as the history is empty and he
 * has a club, `renderFirstSeason` adds his target, the board's mood and the next licence. The
 * national team jobs follow in the same section.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { boardMoodWord } from "../../club/board/confidence.ts";
import { coachLicences, nextLicence } from "../../club/manager/coach_licences.ts";
import { countOwnResults } from "../../club/manager/history.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubCell } from "../frame/crests.ts";
import { renderFacts } from "../frame/facts.ts";
import { rowLink } from "../frame/links.ts";
import type { HubState } from "../state.ts";
import { renderNationalTeamJobs } from "./national_jobs.ts";

/** Every club that he has served. */
export function renderManagerJobs(career: Career, hub: HubState): string {
  const { history } = career;
  const title = translate("Görevleri", "Jobs");
  // `reverse` acts on a copy so that the career's history keeps its order. The arrow around
  // `jobRow` matters: passed directly, it would receive the index from `map` as its note.
  const rows = [...runningJob(career), ...[...history].reverse().map((entry) => jobRow(entry))];
  const list =
    rows.length > 0
      ? `<table class="table">
      <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Kulüp", "Club")}</th><th class="num">${translate("Sıra", "Place")}</th><th class="num">${translate("G-B-M", "W-D-L")}</th></tr></thead>
      <tbody>${rows.join("")}</tbody>
    </table>`
      : `<p class="soft">${translate("İlk sezonun bitince görevlerin burada.", "Your jobs appear here once your first season ends.")}</p>`;
  return `<section class="jobs card paper scroll" tabindex="0" aria-label="${title}"><h2 class="heading first">${title}</h2>${list}${renderFirstSeason(career)}${renderNationalTeamJobs(career, hub)}</section>`;
}

/** While there is nothing to look back on: what he works for. */
function renderFirstSeason(career: Career): string {
  const { history, goal, board, coach } = career;
  // Shown only to a manager with a club and no finished season.
  if (history.length > 0 || isUnemployed(career)) return "";
  // Without a coach record, or with no licence left to gain, this is falsy and stands in place of
  // the third fact.
  const next = coach && nextLicence(coach.licence);
  // Rounded once so that word and figure are based on the same number: 59.6 gives the mood for 60
  // and shows 60.
  const confidence = Math.round(board.conf);
  return renderFacts(
    [
      [translate("Hedef", "Target"), escapeHtml(goal.text)],
      [translate("Yönetim", "Board"), `${escapeHtml(boardMoodWord(confidence))} · ${confidence}`],
      next && [translate("Sıradaki lisans", "Next licence"), escapeHtml(coachLicences[next].title)],
    ],
    " outlook",
  );
}

/**
 * The fields that a history entry and the running season have in common, so one function can draw
 * both.
 */
type Job = Pick<SeasonHistoryEntry, "season" | "club" | "pos" | "w" | "d" | "l">;

/** The season in progress, until it is history. */
function runningJob(career: Career): string[] {
  // Returns a list of no or one row, which the caller spreads into the table.
  const { season, club, history, close } = career;
  // what his new club did in a season that is over was without him
  if (close || isUnemployed(career)) return [];
  // Once this season with this club is in the history, a running row would show it twice.
  if (history.some((entry) => entry.season === season && entry.club === club)) return [];
  const table = getMyLeagueTable(career);
  // A club missing from the table gives 0, and `table[-1]` is then undefined, so no row is made.
  const pos = table.findIndex((row) => row.club === club) + 1;
  const row = table[pos - 1];
  // No row before the club's first match. The place is the club's, but wins, draws and losses are
  // counted for him alone.
  return row?.p
    ? [jobRow({ season, club, pos, ...countOwnResults(career) }, translate("sürüyor", "in progress"))]
    : [];
}

/**
 * A place of 0 is drawn as a dash.
 */
const jobRow = ({ season, club, pos, w, d, l }: Job, note = ""): string =>
  `<tr${rowLink("pc", club)}><td>${seasonNameAt(club, season)}${note && `<small>${note}</small>`}</td><td class="wide">${clubCell(club)}</td><td class="num">${pos > 0 ? formatOrdinal(pos) : "–"}</td><td class="num">${w}-${d}-${l}</td></tr>`;
