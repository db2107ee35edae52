/*
 * Draws the chips with which the reader picks foreign leagues for his paper. It takes the
 * countries of the world index except the career's own, marks those he follows and names the top
 * league of each. Nothing is switched here: a chip carries "follow" and the country's id, and the
 * newspaper page's follow action does the rest.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { followedCountries } from "../../media/news/following.ts";
import { worldCountryName } from "../../world_data/world_queries.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";

/**
 * Countries after the first 16 in index order get no chip.
 */
const mostCountries = 16;

/** Whose leagues come in the paper. */
export function renderFollowedLeagues(career: Career): string {
  const home = getCareerCountry(career);
  // A missing index counts as no countries, and the whole section is then left out.
  const countries = getWorldIndex()?.countries.filter(({ id }) => id !== home) ?? [];
  if (!countries.length) return "";
  const followed = followedCountries(career);
  const chips = countries.slice(0, mostCountries).map((country) => {
    const isOn = followed.includes(country.id);
    const league = country.leagues.find(({ tier }) => tier === 1)?.name ?? "";
    return chipMarkup(
      "follow",
      country.id,
      isOn,
      `${escapeHtml(worldCountryName(country))}<small>${escapeHtml(league)}</small>`,
    );
  });
  return `<section class="follow">
    <h3 class="heading">${translate("Takip ettiğin ligler", "Leagues you follow")}</h3>
    <p>${translate(
      "Takip ettiğin liglerin zirvesi, şampiyonu ve yaz transferleri Dünya bölümüne düşer.",
      "Leaders, champions and summer transfers from the leagues you follow appear under World.",
    )}</p>
    <div class="chips">${chips.join("")}</div>
  </section>`;
}
