/*
 * Supplies the names of leagues and tiers for the world pages. The home country takes its names
 * from the competition texts by tier, other countries from the world data by league id.
 */
import { competitionName, leagueIdOfTier } from "../../i18n/competitions.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { CountryId } from "../../model/ids.ts";
import {
  findCountry,
  namesLanguageOfCountry,
  profileCountryName,
  worldLeagueName,
} from "../../world_data/world_queries.ts";
import { homeCountry } from "../../world_data/world_store.ts";

/** In the language of its country. */
export const rankingsLeagueName = (country: CountryId, league: { id: string; tier: number }): string =>
  country === homeCountry
    ? competitionName(leagueIdOfTier(league.tier))
    : (worldLeagueName(country, league.id) ?? league.id);

/** The country's first league as markup; a country without one plays a cup. */
export function topLeagueMarkup(country: CountryId): string {
  // The home country's league is built by hand, as rankingsLeagueName looks only at the tier there
  // and ignores the id.
  const league = country === homeCountry ? { id: "tur1", tier: 1 } : findCountry(country)?.leagues[0];
  return league
    ? `<span class="nation-name cut" lang="${namesLanguageOfCountry(country)}">${escapeHtml(rankingsLeagueName(country, league))}</span>`
    : `<span class="nation-name cut">${escapeHtml(translateWith("{country} · kupa", "{country} · cup", { country: profileCountryName(country) }))}</span>`;
}

/**
 * Functions and not finished strings, so the language is read when a label is drawn and not once
 * when the module loads.
 */
const regions: Readonly<Record<string, () => string>> = {
  North: () => translate("Kuzey", "North"),
  South: () => translate("Güney", "South"),
};

/** "Tier 6 · North" */
export function worldTierLabel(country: CountryId, { id, tier }: { id: string; tier: number }): string {
  const name = translateWith("{tier}. lig", "Tier {tier}", { tier });
  // The group is looked up by league id, as the argument carries only id and tier. Without one the
  // label is just the tier, such as Tier 2; a group not listed in regions is shown as stored.
  const group = findCountry(country)?.leagues.find((league) => league.id === id)?.group;
  return group ? `${name} · ${regions[group]?.() ?? group}` : name;
}
