/*
 * Gives the views of a league abroad their shared heading with flag, name, country and progress,
 * and defines the bundle of career, country and league that they pass around.
 */
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { flagMarkup } from "../../markup/flags.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { foreignLeagueRoundCount } from "../../world_data/foreign_leagues/schedule.ts";
import type { AbroadCountry, AbroadLeague } from "../../world_data/records.ts";
import { namesLanguageOfCountry, profileCountryName } from "../../world_data/world_queries.ts";
import { rankingsLeagueName } from "./league_names.ts";

/**
 * The league is expected to be one of the country's own, since names and flag come from the
 * country's id and the rest from the league.
 */
export interface ShownLeague {
  career: Career;
  country: AbroadCountry;
  league: AbroadLeague;
}

/** The league's name, and how far it has come. */
export function renderWhere({ country: { id }, league }: ShownLeague): string {
  const { played } = league;
  const rounds = foreignLeagueRoundCount(league);
  // Zero played counts as not started; otherwise 7 of 38 rounds reads as week 7/38.
  const progress = played
    ? translateWith("{played}/{rounds} hafta", "week {played}/{rounds}", { played, rounds })
    : translate("sezon başlamadı", "season not started");
  const name = escapeHtml(rankingsLeagueName(id, league));
  return `<p class="where">${flagMarkup(id)} <b lang="${namesLanguageOfCountry(id)}">${name}</b><small>${escapeHtml(profileCountryName(id))} · ${progress}</small></p>`;
}
