/*
 * Lists the leagues outside Europe with the club on top of each, and the continental cups beside
 * them. The countries come from the loaded world index, while the state of play comes from the
 * career: our own league from its table and round, the others from `career.abroad`. Countries are
 * grouped by confederation and, within one, the league with the stronger clubs comes first.
 */
import type { Career } from "../../career/career.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { getCareerCountry, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { compareIds } from "../../competitions/club_order.ts";
import { weekLabelLowercase } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { foreignLeagueTable } from "../../world_data/foreign_leagues/league_table.ts";
import { foreignLeagueRoundCount } from "../../world_data/foreign_leagues/schedule.ts";
import type { WorldCountry } from "../../world_data/world_files.ts";
import { isUefaNation } from "../../world_data/world_queries.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";
import { clubLabel } from "../frame/crests.ts";
import { leagueCell, leagueLink } from "./associations.ts";
import { renderContinentalSummary } from "./continental_summary.ts";

/**
 * Read afresh on each call, so the list is empty until the world index is loaded and fills up
 * afterwards without any reset.
 */
const farCountries = (): WorldCountry[] =>
  (getWorldIndex()?.countries ?? []).filter((country) => !isUefaNation(country));

export const hasFarLeagues = (): boolean => farCountries().length > 0;

/** The leagues of the other continents, and their clubs' cups beside them. */
export function renderOutsideEurope(career: Career): string {
  const playable = new Set(listPlayableCountries(career));
  const own = getCareerCountry(career);
  // The level is worked out once per country before sorting, not at each comparison. The sort
  // takes for granted that whatever `isUefaNation` leaves over has a `conf`.
  const rows = farCountries()
    .map((country) => ({ ...country, level: meanLevel(country) }))
    .sort((a, b) => compareIds(a.conf!, b.conf!) || b.level - a.level)
    .map(
      ({ id, conf }) =>
        `<tr${id === own ? ' class="me"' : ""}${leagueLink(career, id)}><td class="wide">${leagueCell(id, playable.has(id))}</td><td class="small soft c3 region">${escapeHtml(regionName(conf!))}</td><td class="team">${leaderCell(career, id)}</td></tr>`,
    );
  const caption = translate(
    "Avrupa dışı · Avrupa ülke puanına ve Avrupa kupalarına girmez · lige dokun: puan durumu",
    "Outside Europe · no European association points or places · tap a league for its table",
  );
  const head = (turkish: string, english: string, look = ""): string =>
    `<th${look && ` class="${look}"`}>${translate(turkish, english)}</th>`;
  const cups = (career.abroad?.conti ?? []).map((cup) => renderContinentalSummary(career, cup));
  return `<div class="halves unfolds">
    <div class="panel flush scroll" tabindex="0" aria-label="${translate("Avrupa dışı", "Outside Europe")}">
      <p class="caption">${caption}</p>
      <table class="table"><thead><tr>${head("Lig", "League", "wide")}${head("Kıta", "Region", "c3")}${head("Lider", "Leader")}</tr></thead><tbody>${rows.join("")}</tbody></table>
    </div>
    <div class="continents scroll" tabindex="0" aria-label="${translate("Kıta kupaları", "Continental cups")}">${cups.join("")}</div>
  </div>`;
}

/**
 * The plain mean over the clubs of the first league listed: levels 70, 74 and 78 give 222 / 3 =
 * 74. A country without clubs is divided by 1 instead of 0 and gets 0, which sorts it last in its
 * confederation; a NaN would upset the order.
 */
function meanLevel({ leagues }: WorldCountry): number {
  const clubs = leagues[0]?.clubs ?? [];
  return clubs.reduce((sum, { level }) => sum + level, 0) / Math.max(1, clubs.length);
}

/**
 * Confederations other than these two are shown by their code.
 */
function regionName(confederation: string): string {
  if (confederation === "CONMEBOL") return translate("Güney Amerika", "South America");
  return confederation === "AFC" ? translate("Asya", "Asia") : confederation;
}

/** Who leads the league, or has won it. */
function leaderCell(career: Career, country: CountryId): string {
  const leader = findLeader(career, country);
  if (!leader) return `<small class="soft">${translate("sezon başlamadı", "not started")}</small>`;
  const { club, played, rounds } = leader;
  // The leader counts as champion once all rounds are played. With 34 rounds, 33 played still
  // gives the week and 34 gives the title.
  const state = played >= rounds ? translate("şampiyon", "champions") : weekLabelLowercase(played);
  return `<span class="club">${clubLabel(club)}<small>${state}</small></span>`;
}

/**
 * Gives nothing until a round has been played, since the top of an untouched table says nothing
 * about who leads. Both branches take the first row of the table, so a league that has started
 * must have clubs in it.
 */
function findLeader(
  career: Career,
  country: CountryId,
): { club: ClubId; played: number; rounds: number } | undefined {
  if (country === getCareerCountry(career)) {
    // `career.round` is the round to come, so one less has been played: round 1 means the season
    // has not started, and round 35 that 34 are done.
    const played = career.round - 1;
    return played > 0
      ? { club: getTopLeagueTable(career)[0]!.club, played, rounds: getLeagueRounds(career) }
      : undefined;
  }
  // The first league listed is the one followed. A country missing from `career.abroad` reads the
  // same as a league that has not begun.
  const league = career.abroad?.countries.find(({ id }) => id === country)?.leagues[0];
  return league?.played
    ? {
        club: foreignLeagueTable(league)[0]!.club,
        played: league.played,
        rounds: foreignLeagueRoundCount(league),
      }
    : undefined;
}
