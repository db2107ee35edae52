/*
 * Renders a table of the manager's seasons with a headline of his totals above it. The running
 * season and the finished ones are both brought into the shape of `Row` and drawn by `rowMarkup`,
 * so they share their columns and fallbacks. `liveRow` works its figures out from the present
 * table and cups, while `pastRow` takes them from the stored history entry. For finished seasons
 * the last column is composed by `seasonNote`, which rests on `seasonVerdictLabel` for the plain
 * outcome. Everything is returned as strings and the career is only read.
 */
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { surnameOf } from "../../world_data/people/newcomers.ts";
import "./honours.css";
import type { Career } from "../../career/career.ts";
import { cupWon, describeCupRun } from "../../career/cups/cup_run.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getLastPlayedRound, getMyRoundByWeek } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup } from "../../career/pyramid/tiers.ts";
import { getCountryOfClub } from "../../career/whereabouts.ts";
import { hasPlayedInCup } from "../../club/manager/history.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { describeReputation } from "../../club/manager/reputation.ts";
import { localiseCupRoundName } from "../../competitions/cups/round_names.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { continentalStageText } from "../../competitions/in_career/continental_letters.ts";
import type { EuropeanStage, TrophyEntry } from "../../competitions/records.ts";
import { competitionShortName } from "../../i18n/competitions.ts";
import { weekLabelLowercase } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { greatestFirst, greatestTrophy, trophyCompetitionName } from "../../profiles/trophies.ts";
import { findCountry, namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { clubLabel } from "../frame/crests.ts";
import { rowLink } from "../frame/links.ts";
import type { HubPage } from "../page.ts";
import { rankingsLeagueName } from "../world/league_names.ts";
import { inLanguage } from "./pieces.ts";

/** The board in the corridor: a line for everything that he has finished, the running season on top. */
export const honoursPage: HubPage = { render: renderRollOfHonour, actions: {} };

export function renderRollOfHonour(career: Career): string {
  const title = translate("Onur panosu", "Roll of honour");
  // The history is copied before it is reversed, because `reverse` works in place and would
  // otherwise turn the career's own record round at each rendering.
  const rows =
    liveRow(career) +
    [...career.history]
      .reverse()
      .map((entry) => pastRow(career, entry))
      .join("");
  // Used when there is neither a running row nor a past one. Its `colspan` must match the six
  // header cells.
  const none = `<tr class="none"><td colspan="6">${translate("İlk sezonun bitince adın buraya yaldızla yazılır.", "When your first season ends your name is gilded here.")}</td></tr>`;
  return `<article class="honours board">
    <header><h1>${title}</h1><p class="small">${headline(career)}</p></header>
    <div class="scroll" tabindex="0" aria-label="${title}"><table class="table">
      <thead><tr><th>${translate("Sezon", "Season")}</th><th class="wide">${translate("Kulüp", "Club")}</th><th class="num">${translate("Sıra", "Pos||in a league")}</th><th class="num">${translate("Puan", "Pts")}</th><th>${translate("Kupa", "Cup")}</th><th></th></tr></thead>
      <tbody>${rows || none}</tbody>
    </table></div>
  </article>`;
}

/**
 * Titles are counted from the champion flags in the history, cups from the trophy list. Counts of
 * zero and earnings of exactly 0 are left out; negative earnings would still be shown.
 */
function headline({ manager, rep, history, trophies = [], earned }: Career): string {
  const titles = history.filter(({ champion }) => champion).length;
  const cups = trophies.length;
  const items = [
    manager,
    `${translate("itibar", "reputation")} ${rep} (${describeReputation(rep)})`,
    titles > 0 && translateWith("{n} şampiyonluk", "{n} {n:title|titles}", { n: titles }),
    cups > 0 && translateWith("{n} kupa", "{n} {n:cup|cups}", { n: cups }),
    earned !== 0 && `${translate("kazanç", "earnings")} ${formatMoney(earned)}`,
  ];
  // Drops the empty items and escapes the others in one pass, as the manager's name is among them.
  return items.flatMap((item) => (item ? escapeHtml(item) : [])).join(" · ");
}

/**
 * Common ground of a running and a finished season. `pos` 0 means no known place, and a missing
 * `tier` counts as the top one.
 */
interface Row {
  season: number;
  club: ClubId;
  tier?: number | undefined;
  league?: string | undefined;
  pos: number;
  pts: number;
  cups: readonly TrophyEntry["cup"][];
  cupRun?: string | undefined;
  /** markup */
  note: string;
}

function rowMarkup(career: Career, row: Row, look: string): string {
  // With the default of 1, no division is named under the club; only lower tiers get the small
  // line.
  const { season, club, tier = 1, league, pos, pts, cups, cupRun, note } = row;
  const division = tier > 1 ? `<small>${divisionName(career, club, tier, league)}</small>` : "";
  const place = pos > 0 ? formatOrdinal(pos) : "–";
  return `<tr${look && ` class="${look}"`}${rowLink("pc", club)}><td>${seasonNameAt(club, season)}</td><td class="wide"><span class="club">${clubLabel(club)}${division}</span></td><td class="num">${place}</td><td class="num">${pts}</td>${honoursCupsCell(club, cups, cupRun)}<td class="note">${note}</td></tr>`;
}

/** As markup; of a club that he had in another country, one of its leagues. */
function divisionName(career: Career, club: ClubId, tier: number, league?: string): string {
  // Clubs in the country of the present career take the career's own league names. Others go
  // through the world's league names, so a second tier abroad is not given the name of the home
  // one.
  const country = getCountryOfClub(career, club);
  const isHere = country === getCareerCountry(career);
  // Without a stored league, the first one of that tier in the club's country is taken, and an
  // empty id if there is none.
  const id = league ?? findCountry(country)?.leagues.find((other) => other.tier === tier)?.id ?? "";
  const name = isHere ? getLeagueName(career, tier, league) : rankingsLeagueName(country, { id, tier });
  return inLanguage(namesLanguageOfCountry(country), name);
}

/** The cups won, and how far he came in the national one. */
function honoursCupsCell(club: ClubId, cups: readonly TrophyEntry["cup"][], cupRun = ""): string {
  const icons = greatestFirst(cups).map((cup) => trophySvg(cup, { name: trophyCompetitionName(cup, club) }));
  // The round is left blank when the national cup was won, since the trophy already says so.
  // "Final" beside a different trophy stays, giving icon and text together.
  const round = cups.includes("kupa") || cupRun === cupWon ? "" : escapeHtml(localiseCupRoundName(cupRun));
  // The dash appears only when there is neither a trophy nor a round to show.
  return `<td class="cups-won">${icons.join("")}${round || (icons.length > 0 ? "" : "–")}</td>`;
}

/**
 * Gives an empty string before the first round is over and once the season is closed.
 */
function liveRow(career: Career): string {
  const { round, season, club, close, trophies = [] } = career;
  // after the league's last game a final may still be to come
  if (round <= 1 || close) return "";
  const { tier, id } = getMyLeagueGroup(career);
  const table = getMyLeagueTable(career);
  // If the club is not in the table this is -1: the place becomes 0, drawn as a dash, and the
  // points fall back to 0.
  const place = table.findIndex((row) => row.club === club);
  // the first of the present week's two games may be over
  const last = Math.max(getMyRoundByWeek(career, round - 1), getLastPlayedRound(career));
  // Trophies have to match both the season and the club, so one won elsewhere earlier in the same
  // season stays out of this row.
  const row: Row = {
    season,
    club,
    tier,
    league: id,
    pos: place + 1,
    pts: table[place]?.pts ?? 0,
    cups: trophies.filter((won) => won.season === season && won.club === club).map(({ cup }) => cup),
    cupRun: hasPlayedInCup(career) ? describeCupRun(career, club) : "",
    note: `${translate("sürüyor", "in progress")} · ${weekLabelLowercase(last)}`,
  };
  return rowMarkup(career, row, "on");
}

function pastRow(career: Career, entry: SeasonHistoryEntry): string {
  const { champion, sacked, relegated, cups = [] } = entry;
  // `false` is passed for the league title, so this asks about the cups alone; champions are dealt
  // with first in the next line.
  const isGreat = greatestTrophy(cups, false) !== undefined;
  // Order decides the look: a champion is gold even if he was sacked, while a great cup does not
  // gild a season that ended in the sack or relegation.
  const look = champion ? "gold" : sacked || relegated ? "dim" : isGreat ? "gold" : "";
  return rowMarkup(career, { ...entry, cups, note: seasonNote(entry) }, look);
}

/**
 * The greatest cup becomes the main text and pushes the verdict into the small print; without one
 * the verdict leads. A missed target with a won "ucl" thus reads as winners first, "Target missed"
 * below.
 */
function seasonNote(entry: SeasonHistoryEntry): string {
  const { euroRun, contiRun, top, club, cups = [], champion = false } = entry;
  const greatest = greatestTrophy(cups, champion);
  // If the league title is the greatest, no cup headline is made, and the verdict label names the
  // champions instead.
  const cup = greatest === "lig" ? undefined : greatest;
  // A European run is preferred when both kinds are present.
  const run = euroRun ?? contiRun;
  // Left out when the headline already names the same competition.
  const abroad =
    run &&
    run.cup !== cup &&
    `${competitionShortName(run.cup)} · ${run.champion ? translate("şampiyon", "winners") : stageText(run.stage)}`;
  // Shows the surname only: "Ali Can Peker" with one goal gives "Peker · 1 goal".
  const scorer =
    top &&
    translateWith("{name} · {n} gol", "{name} · {n} {n:goal|goals}", {
      name: surnameOf(top.name),
      n: top.goals,
    });
  const verdict = seasonVerdictLabel(entry);
  // The verdict is repeated here only if a cup took its place as headline. `flatMap` drops missing
  // texts and escapes the rest before wrapping them.
  const more = [cup && verdict, abroad, scorer].flatMap((text) =>
    text ? `<small>${escapeHtml(text)}</small>` : [],
  );
  const title =
    cup && translateWith("{cup} şampiyonu", "{cup} winners", { cup: trophyCompetitionName(cup, club) });
  return (title ? escapeHtml(title) : verdict) + more.join("");
}

/**
 * "group" is not one of the European stages, so it cannot be looked up in their names.
 */
const stageText = (stage: "group" | EuropeanStage): string =>
  stage === "group" ? continentalStageText(stage) : europeanStageNames[stage];

/** What a season was in the end; "" for one of which nothing can be said. */
export function seasonVerdictLabel(entry: SeasonHistoryEntry): string {
  // The first matching flag wins, so the order of the checks is the rule: what happened to the
  // club comes before how he left, and the target is judged only if none of that applies. An entry
  // both relegated and sacked reads "Relegated".
  const { champion, promoted, relegated, quit, sacked, left, verdict } = entry;
  if (champion) {
    return promoted
      ? translate("Şampiyon · yükseldi", "Champions · promoted")
      : translate("Şampiyon", "Champions");
  }
  if (promoted) return translate("Yükseldi", "Promoted||one club");
  if (relegated) return translate("Küme düştü", "Relegated||one club");
  if (quit) return translate("İstifa etti", "Resigned");
  if (sacked) return translate("Görevden alındı", "Sacked");
  if (left) return translate("Teklifle ayrıldı", "Left for another job");
  if (!verdict) return "";
  if (verdict === "met") return translate("Hedef tuttu", "Target met");
  return verdict === "close"
    ? translate("Hedefe yakın", "Near the target")
    : translate("Hedef tutmadı", "Target missed");
}
