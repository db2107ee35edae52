/*
 * Draws the panel of one division: a caption with the league's name, progress and schedule note,
 * and under it the standings coloured by zone. The last played round decides both whether there is
 * form to show and whether the rows slide. What has been shown is remembered in the hub's state,
 * so a redraw during the slide still asks for it and a later one does not.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getLeagueName } from "../../career/pyramid/league_names.ts";
import type { LeagueTier } from "../../career/pyramid/records.ts";
import { computeGroupTable, computeTableFormAndMoves } from "../../career/pyramid/tables.ts";
import { lastRoundOf } from "../../career/pyramid/tier_weeks.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { now } from "../../platform/page.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { type HubState, ownState } from "../state.ts";
import { renderStandingsTable } from "./standings_table.ts";
import { leagueZones } from "./zones.ts";

/** Milliseconds that the rows take to their places. */
const slideTime = 600;

export function renderLeagueTable(career: Career, division: LeagueTier, hub: HubState): string {
  const { id, results } = division;
  const played = lastRoundOf(results);
  // Before the first round there is nothing to compare with, so the table goes without form and
  // movement columns.
  const trend = played > 0 ? computeTableFormAndMoves(division) : undefined;
  // The round is part of the key, so each newly played round slides once, and each division and
  // season counts apart.
  const slides = isFreshKey(hub, `${career.season}:${id}:${played}`);
  return `<div class="panel flush scroll" tabindex="0" aria-label="${translate("Puan durumu", "Table")}" data-division="${id}">
    <p class="caption small soft" lang="${namesLanguageOfCountry(getCareerCountry(career))}">${escapeHtml(caption(career, division, played))}</p>
    ${renderStandingsTable(computeGroupTable(division), career.club, leagueZones(career, division), { trend, slides })}
  </div>`;
}

function caption(career: Career, division: LeagueTier, played: number): string {
  // The highest round in the fixtures is the season's length; without fixtures it is 0.
  const last = division.fixtures.reduce((latest, { round }) => Math.max(latest, round), 0);
  const progress =
    played > 0
      ? translateWith("{played}/{last} hafta", "week {played}/{last}", { played, last })
      : translate("sezon başlamadı", "season not started");
  const name = getLeagueName(career, division.tier, division.id);
  return [name, progress, ...scheduleNote(career, division, last)].join(" · ");
}

/** How the weeks of a lower league differ from those of the top one. */
function scheduleNote(career: Career, { tier }: LeagueTier, rounds: number): string[] {
  if (tier === 1) return [];
  if (!career.world.nation) {
    return [translate("dört haftada hafta ortası maçı", "midweek games in four weeks")];
  }
  // With 34 weeks, 38 rounds need midweek games and 30 leave weeks empty; equal numbers give no
  // note.
  const weeks = getLeagueRounds(career);
  if (rounds > weeks) return [translate("bazı haftalarda hafta ortası maçı", "midweek games in some weeks")];
  return rounds < weeks ? [translate("bazı haftalar maçsız", "no game in some weeks")] : [];
}

/** Whether something is shown for the first time, or was a moment ago. */
function isFreshKey(hub: HubState, key: string): boolean {
  const seen = ownState(hub, "tables seen", () => new Map<string, number>());
  // The time is set only at the first showing, so redraws cannot prolong the 600 ms.
  if (!seen.has(key)) seen.set(key, now());
  return now() - seen.get(key)! < slideTime;
}
