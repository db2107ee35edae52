/*
 * Builds the page of one league abroad: a bar with the way back, the leagues of the country, the
 * views and the playable switch, and below it the table, the results or the scorers.
 * renderForeignLeague resolves the country and league from the open string, then passes them on
 * together as one ShownLeague. The table view also gathers short notes on the leader, the cup,
 * last season and the level of detail; a note with nothing to tell returns an empty string and so
 * vanishes from the page.
 */
import type { Career } from "../../career/career.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { nationalCupName } from "../../i18n/competitions.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import {
  foreignLeagueTable,
  foreignTableFormAndMoves,
} from "../../world_data/foreign_leagues/league_table.ts";
import { foreignLeagueRoundCount } from "../../world_data/foreign_leagues/schedule.ts";
import type { AbroadCountry, AbroadLeague } from "../../world_data/records.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { renderStandingsTable } from "../league/standings_table.ts";
import { nameLink } from "../profiles/links.ts";
import { renderForeignResults } from "./foreign_results.ts";
import { renderForeignScorers } from "./foreign_scorers.ts";
import { renderWhere, type ShownLeague } from "./foreign_where.ts";
import { foreignLeagueZones } from "./foreign_zones.ts";
import { worldTierLabel } from "./league_names.ts";
import { renderLoading, renderStanding } from "./ranking_pieces.ts";
import type { WorldState } from "./world_state.ts";

/** A league abroad, or the news that it is on its way. `open` is a country, and after a slash one of its leagues. */
export function renderForeignLeague(career: Career, open: string, state: WorldState): string {
  // Without a slash leagueId is undefined and matches nothing, so the country's first league
  // opens. An unknown league id ends the same way.
  const [id, leagueId] = open.split("/");
  const country = career.abroad?.countries.find((other) => other.id === id);
  const league = country?.leagues.find((other) => other.id === leagueId) ?? country?.leagues[0];
  // Covers a career without data from abroad, an unknown country and a country with no leagues.
  // Past this point both values are known to exist.
  if (!country || !league) {
    return page(backKey(), renderLoading(translate("Lig geliyor…", "Loading the league…")));
  }
  const shown: ShownLeague = { career, country, league };
  // only a league that is played in full has more than its table
  const view = country.detail ? state.league : "table";
  const bar = `${backKey()}${renderTiers(shown)}${renderViews(country, view)}${playableKey(career, country)}`;
  if (view === "games") return page(bar, renderForeignResults(shown, state.week));
  return page(bar, view === "kings" ? renderForeignScorers(shown) : renderTable(shown));
}

const page = (bar: string, content: string): string =>
  `<div class="abroad page"><div class="page-bar">${bar}</div>${content}</div>`;

const backKey = (): string =>
  `<button type="button" class="key bare" data-wback aria-label="${translate("Ligler", "Leagues")}">‹ <span>${translate("Ligler", "Leagues")}</span></button>`;

function renderTiers({ country: { id, leagues }, league }: ShownLeague): string {
  if (leagues.length < 2) return "";
  // The chip's value joins country and league with a slash, the same form that renderForeignLeague
  // splits.
  const chips = leagues.map((other) =>
    chipMarkup(
      "wtier",
      `${id}/${escapeHtml(other.id)}`,
      other === league,
      escapeHtml(worldTierLabel(id, other)),
    ),
  );
  return `<div class="chips" role="group" aria-label="${translate("Ligler", "Leagues")}">${chips.join("")}</div>`;
}

function renderViews({ detail }: AbroadCountry, view: WorldState["league"]): string {
  const views: [WorldState["league"], string][] = [
    ["table", translate("Puan durumu", "Table")],
    ["games", translate("Maçlar", "Results")],
    ["kings", translate("Golcüler", "Scorers")],
  ];
  // The table has to stay first in the list, because a country without detail keeps just the first
  // entry.
  const tabs = views.slice(0, detail ? 3 : 1).map(([key, label]) => {
    const isOn = key === view;
    return `<button type="button" class="tab${isOn ? " on" : ""}" role="tab" aria-selected="${isOn}" data-wlv="${key}">${label}</button>`;
  });
  return `<div class="tabs" role="tablist">${tabs.join("")}</div>`;
}

/**
 * The texts of playableKey and summaryNote name this limit in words of their own, so they have to
 * change along with it.
 */
const mostPlayable = 10;

function playableKey(career: Career, { id }: AbroadCountry): string {
  const playable = listPlayableCountries(career);
  // Checked before the limit, so a country that is already playable can still be taken off when
  // the list is full.
  if (playable.includes(id)) {
    const about = translate("Oynanabilir ligden çıkar", "Make it non-playable");
    return `<button type="button" class="key small on" title="${about}" aria-pressed="true" data-wplay="${id}">✓ ${translate("Oynanabilir", "Playable")}</button>`;
  }
  // With 10 countries on the list the key is disabled and its title gives the reason; with 9 it
  // still works.
  const isFull = playable.length >= mostPlayable;
  const about = isFull
    ? translate("En çok 10 oynanabilir lig", "At most 10 playable leagues")
    : translate("Oynanabilir lig yap", "Make it playable");
  return `<button type="button" class="key small" title="${about}" aria-pressed="false" data-wplay="${id}"${isFull ? " disabled" : ""}>${translate("Oynanabilir yap", "Make playable")}</button>`;
}

function renderTable(shown: ShownLeague): string {
  const { career, country, league } = shown;
  const rows = foreignLeagueTable(league);
  // The zones are worked out from places, so the clubs are passed in the order of the table rows.
  const zones = foreignLeagueZones(
    career,
    country,
    league,
    rows.map(({ club }) => club),
  );
  const trend = foreignTableFormAndMoves(league);
  // Before the first round no one leads, so that part is left out. Once games are played, the
  // first row is taken as given, which needs a league with at least one club.
  const ours = `${league.played ? renderLeader(league, rows[0]!.club) : ""}${renderWhere(shown)}${cupNote(country)}${lastSeasonNote(career, country)}${summaryNote(country)}`;
  const table = renderStandingsTable(rows, career.club, zones, { trend });
  return renderStanding(ours, table, translate("Puan durumu", "Table"), league.id);
}

function renderLeader(league: AbroadLeague, club: ClubId): string {
  // The top club is called leader until the last round has been played, then champion: in a league
  // of 38 rounds, 37 played still says leaders.
  const isOver = league.played >= foreignLeagueRoundCount(league);
  const state = isOver ? translate("şampiyon", "champions") : translate("lider", "leaders");
  const colors = findClub(club)?.colors;
  const inner = `${knownClubCrest("crest", club)}<small>${state}</small><b>${clubNameMarkup(club)}</b>`;
  return linkTo("pc", club, "leader", inner, colors ? kitColourVariables(colors) : "");
}

const note = (title: string, text: string): string =>
  `<p class="note"><b class="label">${escapeHtml(title)}</b>${text}</p>`;

function cupNote({ id, cup }: AbroadCountry): string {
  const { alive, played, final } = cup;
  // Without a final result there must be at least two clubs left for the progress text to make
  // sense. A final that has been played is described however many clubs are listed as alive.
  if (!final && alive.length < 2) return "";
  return note(nationalCupName(id), final ? describeFinal(final) : describeProgress(alive.length, played));
}

/**
 * The record names the two finalists by ground, so the loser is found as the one who is not the
 * winner. If the away club won, the home club is the loser.
 */
function describeFinal({ home, away, winner, text }: NonNullable<AbroadCountry["cup"]["final"]>): string {
  return translateWith(
    "{winner} kazandı · finalde {loser}, {score}",
    "{winner} won · beat {loser} in the final, {score}",
    {
      winner: `<b>${clubNameMarkup(winner)}</b>`,
      loser: clubNameMarkup(winner === home ? away : home),
      score: escapeHtml(text),
    },
  );
}

/**
 * A count of zero played means the cup has yet to start, so n is then the size of the field; later
 * it is the number of clubs left.
 */
const describeProgress = (n: number, played: number): string =>
  played
    ? translateWith(
        "son {n} kulüp · final sezonun sonunda",
        "last {n} clubs · final at the end of the season",
        { n },
      )
    : translateWith(
        "{n} kulüp · ilk tur sezonun başında",
        "{n} clubs · first round at the start of the season",
        { n },
      );

function lastSeasonNote({ abroad }: Career, { last, done }: AbroadCountry): string {
  // The first row of last season's table is its champion. With no last season, or an empty table,
  // there is no note.
  const champion = last?.table[0];
  // until the next one begins it is the season on show
  if (!champion || done || abroad?.closed) return "";
  const { cup, top = [] } = last;
  const name = clubNameMarkup(champion);
  // A cup won by the champion is told as the double; any other winner gets a part of its own
  // below, so the cup is never mentioned twice. With no cup winner recorded, both checks fail and
  // just the title is told.
  const won =
    cup === champion
      ? translate("duble yaptı: lig ve kupa", "did the double: league and cup")
      : translate("şampiyon", "champions");
  const other = cup && cup !== champion ? ` · ${translate("kupa", "cup")} ${clubNameMarkup(cup)}` : "";
  // Only the first entry of the list is used, and it may be absent. In it, index 0 is the player's
  // id, 1 the name and 3 the goals.
  const [scorer] = top;
  const best = scorer
    ? ` · ${translateWith("gol kralı {name} ({goals})", "top scorer {name} ({goals})", {
        name: nameLink("p", scorer[0], escapeHtml(scorer[1])),
        goals: scorer[3],
      })}`
    : "";
  return note(translate("Geçen sezon", "Last season"), `${name} ${won}${other}${best}`);
}

function summaryNote({ detail }: AbroadCountry): string {
  if (detail) return "";
  return note(
    translate("Ayrıntısız lig", "Summary league"),
    translate(
      "Yalnız puan durumu ve kupa. Oynanabilir yaparsan maçları, golcüleri ve kulüplerinin teklifleri gelir (en çok 10 lig).",
      "Table and cup only. Make it playable to get its results, scorers and job offers from its clubs (up to 10 leagues).",
    ),
  );
}
