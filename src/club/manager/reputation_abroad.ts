/*
 * Converts a manager's reputation into what it is worth in another country, by comparing the
 * strongest top-league club of his own country with the strongest one there. Both sides go through
 * the same strength lookup, which reads the career's own league at home and the tier 1 league of
 * `abroad` elsewhere. Where either strength is missing, the reputation stays as it is.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { findClub } from "../../model/club_registry.ts";
import type { CountryId } from "../../model/ids.ts";
import { clubCoefficientLookup } from "../../world_data/rankings/coefficients.ts";
import { clubPrestige } from "../../world_data/rankings/prestige.ts";
import { clampReputation } from "./reputation.ts";

type Observer = Pick<Career, "world" | "league" | "abroad" | "ranks">;

/** What the world thinks of a country's strongest club; nothing of a country that nobody knows. */
export function countryLeagueStrength(career: Observer, country: CountryId): number | undefined {
  const clubs = country === getCareerCountry(career) ? career.league : topLeagueAbroad(career, country);
  // Ids that the registry does not find drop out here, so an empty or wholly unknown league ends
  // as undefined.
  const known = clubs.flatMap((id) => findClub(id) ?? []);
  const [first, ...others] = known;
  if (!first) return undefined;
  // Of clubs on the same level the one listed first stays.
  const best = others.reduce((strongest, club) => (club.level > strongest.level ? club : strongest), first);
  return clubPrestige(best.level, clubCoefficientLookup(career.ranks)(best.id));
}

const topLeagueAbroad = ({ abroad }: Observer, country: CountryId): readonly string[] =>
  abroad?.countries.find(({ id }) => id === country)?.leagues.find(({ tier }) => tier === 1)?.clubs ?? [];

/** The manager's reputation as another country sees it: great names of small leagues count for less. */
export function adjustRepForCountry(career: Observer & Pick<Career, "rep">, country: CountryId): number {
  const { rep } = career;
  if (country === getCareerCountry(career)) return rep;
  const [home, there] = [getCareerCountry(career), country].map((id) => countryLeagueStrength(career, id));
  // With 60 at home and 80 there, a reputation of 40 becomes 30; the other way round it rises to
  // 53.
  return home && there ? clampReputation((rep * home) / there) : rep;
}
