import { competitionName } from "../i18n/competitions.ts";
import { type BuiltInClub, findClub, secondTierClubs, topTierClubs } from "../model/club_registry.ts";
import type { WorldCountry } from "../world_data/world_files.ts";
import { getWorldIndex } from "../world_data/world_store.ts";

// The countries of a quick match: Turkey is built in, the others come with the world's index.

export interface PlayableCountry extends Pick<WorldCountry, "id" | "name" | "en"> {
  leagues: readonly PlayableLeague[];
}

export interface PlayableLeague {
  id: string;
  name: string;
  tier: number;
  clubs: readonly { id: string }[];
}

/** Europe's associations by their coefficient at the start of 2026-27. */
const associationOrder = (
  "eng ita esp ger fra por bel ned tur pol cze gre den nor cyp sui swe hun sco aut rou cro ukr svn isr aze svk bul " +
  "rus srb isl irl arm bih kos kaz fin lva mda fro mkd mlt alb blr ltu gib mne nir lux and geo est wal smr"
).split(" ");

/** The best associations first; then the countries that have no place among them, by their code. */
export function playableCountries(): PlayableCountry[] {
  const rank = ({ id }: PlayableCountry) => associationOrder.indexOf(id) + 1 || 99;
  const abroad = getWorldIndex()?.countries.filter(({ leagues }) => leagues.length > 0) ?? [];
  return [turkey(), ...abroad].sort((a, b) => rank(a) - rank(b) || (a.id < b.id ? -1 : 1));
}

const turkey = (): PlayableCountry => ({
  id: "tur",
  name: "Türkiye",
  en: "Türkiye",
  leagues: [
    { id: "tur1", name: competitionName("tur1"), tier: 1, clubs: topTierClubs },
    { id: "tur2", name: competitionName("tur2"), tier: 2, clubs: secondTierClubs },
  ],
});

export function leagueClubs(league: PlayableLeague | undefined): BuiltInClub[] {
  return (league?.clubs ?? []).flatMap(({ id }) => findClub(id) ?? []);
}
