/*
 * Draws a league phase: ranks the clubs, has them placed into a random template of slots and days,
 * and turns the slots back into club ids. Pots are consecutive runs of nine in the ranking. All
 * chance comes from the rng passed in.
 */
import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import { sortByValue } from "../club_order.ts";
import type { LeaguePhase } from "../records.ts";
import { shuffleInPlace } from "../shuffle.ts";
import { countriesOf, placeClubs } from "./phase_placement.ts";
import type { CoefficientOf } from "./phase_table.ts";
import { buildLeaguePhaseTemplate, dayCount, potSize } from "./phase_template.ts";

/**
 * Tries stop at the first placement of cost 0; failing that, the cheapest is kept, so some
 * conflict may remain.
 */
const attempts = 8;

/**
 * 36 clubs in four pots; each plays two of every pot, one at home. The holder is in the first pot whatever its
 * coefficient.
 */
export function drawLeaguePhase(
  clubs: readonly ClubId[],
  coefficientOf: CoefficientOf,
  rng: SeededRandom,
  holder?: ClubId,
): LeaguePhase {
  const ranked = sortByValue(clubs, (club) => (club === holder ? Infinity : coefficientOf(club)));
  const countries = countriesOf(ranked);
  const place = () => placeClubs(buildLeaguePhaseTemplate(rng), countries, rng);
  let best = place();
  for (let i = 1; i < attempts && best.cost > 0; i++) {
    const other = place();
    if (other.cost < best.cost) best = other;
  }
  const { clubAt, opponents, isHome } = best;
  // Two steps: a slot holds a rank, and the rank gives the club.
  const clubIn = (slot: number): ClubId => ranked[clubAt[slot]!]!;
  const days = Array.from({ length: dayCount }, (_, day) => {
    const homeSlots = [...clubAt.keys()].filter((slot) => isHome[slot * dayCount + day]);
    const games = homeSlots.map((slot) => ({
      home: clubIn(slot),
      away: clubIn(opponents[slot * dayCount + day]!),
    }));
    return shuffleInPlace(games, rng);
  });
  const pots = [0, 1, 2, 3].map((pot) => ranked.slice(pot * potSize, (pot + 1) * potSize));
  // The holder keeps its real coefficient here, not the Infinity used for ranking.
  const coef = pots.map((pot) => pot.map((club) => Math.round(coefficientOf(club) * 1000) / 1000));
  return { pots, days, coef };
}
