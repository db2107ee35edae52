/*
 * Builds the table of a club's seasons with league, place, points and honours, newest first.
 * renderClubSeasons turns the history into lines through pastRow and puts the line from runningRow
 * on top, unless the running season is already part of the history. Both kinds of line go through
 * rowMarkup, so missing values look the same in old and live seasons.
 */
import type { Career } from "../../career/career.ts";
import { type ClubHistoryRow, getClubHistoryRows, getLeagueDisplayName } from "../../career/club_history.ts";
import { describeCupRun } from "../../career/cups/cup_run.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getClubLeagueName } from "../../career/pyramid/league_names.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { findGroupOfClub } from "../../career/pyramid/tiers.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { localiseCupRoundName } from "../../competitions/cups/round_names.ts";
import { competitionName, superCupName } from "../../i18n/competitions.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { ForeignLeagueInfo } from "../../profiles/club_abroad.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { clubCupRunText } from "./club_overview.ts";
import { inLanguage } from "./pieces.ts";

/** A line for each season that the career knows, the running one on top. */
export function renderClubSeasons(career: Career, club: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  // reverse changes the array it is called on, so getClubHistoryRows has to hand out a fresh one,
  // ordered from oldest to newest.
  const seasons = getClubHistoryRows(career, club.id).reverse();
  // A history row for the career's season with a tier above 0 already covers the league, and a
  // live line would show that season twice. A row with tier 0 does not count. A foreign league
  // with a year of its own skips this test and keeps its live line.
  const isOver = abroad?.year === undefined && seasons.some(({ s, tier }) => s === career.season && tier > 0);
  const past = seasons.map((season) => pastRow(career, club.id, season));
  const rows = (isOver ? "" : runningRow(career, club, abroad)) + past.join("");
  const none = `<tr><td colspan="5">${translate("Henüz sezon yok.", "No seasons yet.")}</td></tr>`;
  return `<table class="table">
    <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Lig", "League")}</th><th class="num">${translate("Sıra", "Place")}</th><th class="num">${translate("Puan", "Pts")}</th><th>${translate("Kupa", "Cup")}</th></tr></thead>
    <tbody>${rows || none}</tbody>
  </table>`;
}

interface Row {
  season: string;
  /** markup */
  league: string;
  /**
   * 0 for no place, shown as a dash.
   */
  place: number;
  pts?: number | undefined;
  /** markup */
  cup: string;
}

/**
 * The strings are inserted as they come, so callers must pass finished markup. Place 0 prints as a
 * dash, but 0 points print as 0, because ?? replaces only a missing number.
 */
function rowMarkup({ season, league, place, pts, cup }: Row, look = ""): string {
  const position = place > 0 ? formatOrdinal(place) : "–";
  return `<tr${look && ` class="${look}"`}><td>${season}</td><td class="wide">${league}</td><td class="num">${position}</td><td class="num">${pts ?? "–"}</td><td class="held">${cup || "–"}</td></tr>`;
}

function runningRow(career: Career, { id }: BuiltInClub, abroad?: ForeignLeagueInfo): string {
  // A foreign league can be in a different year from the career, so its own year names the season
  // when there is one.
  const year = abroad?.year;
  const name = year === undefined ? seasonLabel(career.season) : seasonNameAt(id, year);
  const season = `${name}<small>${translate("sürüyor", "in progress")}</small>`;
  if (abroad) {
    const { title, lang, place, rows } = abroad;
    // Places count from 1 and rows from 0, so place 3 reads rows[2]. The check keeps place 0 from
    // reading index -1.
    const pts = place > 0 ? rows[place - 1]!.pts : undefined;
    const cup = clubCupRunText(abroad, id);
    return rowMarkup({ season, league: inLanguage(lang, title), place, pts, cup }, "live");
  }
  const group = findGroupOfClub(career, id);
  // A club outside the league groups has no running season to show, so the table then holds past
  // lines only.
  if (!group) return "";
  const table = computeGroupTable(group);
  const index = table.findIndex(({ club }) => club === id);
  // Before the first result the place is 0 and shows as a dash, while the points are still taken
  // from the table. A club missing from the table has index -1, which gives place 0 and no points.
  // The super cup is passed on only if this club won its final.
  return rowMarkup(
    {
      season,
      league: inLanguage(namesLanguageOfCountry(getCareerCountry(career)), getClubLeagueName(career, id)),
      place: group.results.length > 0 ? index + 1 : 0,
      pts: table[index]?.pts,
      cup: seasonHonoursText({
        k: getCareerCountry(career),
        cup: describeCupRun(career, id),
        ...(career.superCup?.final?.winner === id && { sup: true }),
      }),
    },
    "live",
  );
}

function pastRow(career: Career, club: ClubId, season: ClubHistoryRow): string {
  const { s, k, tier, league, pos, pts } = season;
  // Tier 0 marks a season without a league, so a dash takes the place of the title. The names
  // follow the language of the row's own country k, not that of the career.
  const title =
    tier > 0 ? inLanguage(namesLanguageOfCountry(k), getLeagueDisplayName(career, k, tier, league)) : "–";
  const name = seasonNameAt(club, s);
  const row = { season: name, league: title, place: pos, pts, cup: seasonHonoursText(season) };
  // Gold is for the title of the top tier; first place in tier 2 gets no special look.
  return rowMarkup(row, tier === 1 && pos === 1 ? "gold" : "");
}

/** What a season has brought besides the league; markup. */
function seasonHonoursText({ k, cup, sup, eu }: Pick<ClubHistoryRow, "k" | "cup" | "sup" | "eu">): string {
  // A European entry that was not won is reported as a final, so eu has to be filled only for
  // clubs that got that far.
  const europe =
    eu &&
    (eu.won
      ? translateWith("{cup} şampiyonu", "{cup} winners", { cup: competitionName(eu.cup) })
      : translateWith("{cup} finali", "{cup} final", { cup: competitionName(eu.cup) }));
  // The parts are still plain text here and are escaped one by one; the empty array makes flatMap
  // drop those that are missing. A season without honours gives an empty result, which rowMarkup
  // shows as a dash.
  return [cup && localiseCupRoundName(cup), sup && superCupName(k), europe]
    .flatMap((text) => (text ? escapeHtml(text) : []))
    .join(" · ");
}
