import type { Career } from "../../career/career.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { rememberedFrom } from "../../career/session.ts";
import type { CountryId } from "../../model/ids.ts";
import { associationTable } from "../../world_data/rankings/coefficients.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";

/* How well the club knows the players of a country, from 0 to 100. */

const inPlayedLeagues = 45;
const inGreatLeagues = 35;
const elsewhere = 15;

const greatCountries = 5;

/** The best of Europe. */
export const topRankedCountries = ({ ranks }: Pick<Career, "ranks">): CountryId[] =>
  associationTable(ranks)
    .slice(0, greatCountries)
    .map(({ id }) => id);

/** What everybody hears of a country: without scouts there it is forgotten down to this. */
export function baseKnowledge(career: Career, country: CountryId): number {
  const { ranks, playable } = career;
  const bases = rememberedFrom(career, "base knowledge", [ranks, playable, getWorldIndex()], () => {
    return new Map([
      ...topRankedCountries(career).map((id) => [id, inGreatLeagues] as const),
      ...listPlayableCountries(career).map((id) => [id, inPlayedLeagues] as const),
      [getCareerCountry(career), 100] as const,
    ]);
  });
  return bases.get(country) ?? elsewhere;
}

/** A whole number. */
export function getCountryKnowledge(career: Career, country: CountryId): number {
  if (country === getCareerCountry(career)) return 100;
  return Math.round(career.scouting?.know[country] ?? baseKnowledge(career, country));
}
