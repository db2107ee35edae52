/*
 * Makes the draws of the European cups when they fall due, from qualifying ties to the final.
 * Clubs come from the entry lists, or in the knockout stage from the league table and the winners
 * of the round before, and the outcome is kept as a round or a league phase on the competition.
 * What is already kept there stops a second draw. Earlier events must be closed first, because
 * closing fills the entry lists. The random numbers depend on the season's seed and the event, so
 * the same state gives the same draw.
 */
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { europeanCalendar, europeanCupIds } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId, mustStayApart } from "../club_countries.ts";
import { sortByValue } from "../club_order.ts";
import type {
  EuropeanCompetition,
  EuropeanCupId,
  EuropeanKnockoutStage,
  EuropeanPath,
  EuropeanTie,
  EuropeSeason,
  QualifyingStage,
} from "../records.ts";
import { shuffleInPlace } from "../shuffle.ts";
import { drawLeaguePhase } from "./league_phase.ts";
import { type CoefficientOf, leaguePhaseTable } from "./phase_table.ts";
import { slotCount } from "./phase_template.ts";
import { advanceToNextEntry, isQualifyingStage, roundsOfStage } from "./season.ts";

const paths: readonly EuropeanPath[] = ["ch", "lp", "mp"];

/** Draws what is due at the event. A second call draws nothing anew. */
export function drawEuropeanEvent(season: EuropeSeason, event: number, coefficientOf: CoefficientOf): void {
  const { ev, stage, leg, day } = europeanCalendar[event]!;
  // A second leg reuses the ties of the first, and day one draws the whole league phase.
  if (leg === 2 || (day && day > 1)) return;
  // The event code gives each event its own sequence; the shift makes the signed result of the XOR
  // unsigned.
  const rng = new SeededRandom((season.seed ^ hashString(`kura:${ev}`)) >>> 0);
  // The order of the cups matters: they share one generator, and filling a league phase changes
  // the entry list of the cup below, which has to be drawn afterwards.
  for (const cup of europeanCupIds) {
    const comp = season.comps[cup];
    if (isQualifyingStage(stage)) {
      for (const path of paths) drawQualifyingRound(comp, stage, path, coefficientOf, rng);
    } else if (stage !== "lp") {
      const ties = roundsOfStage(comp, stage).length
        ? []
        : drawKnockoutRound(comp, stage, coefficientOf, rng);
      if (ties.length) comp.rounds.push({ stage, ties });
    } else if (!comp.phase) {
      const clubs = leaguePhaseEntrants(season, cup, coefficientOf);
      const holder = cup === "ucl" ? season.holders.ucl : undefined;
      if (clubs.length === slotCount) comp.phase = drawLeaguePhase(clubs, coefficientOf, rng, holder);
    }
  }
}

function drawQualifyingRound(
  comp: EuropeanCompetition,
  stage: QualifyingStage,
  path: EuropeanPath,
  coefficientOf: CoefficientOf,
  rng: SeededRandom,
): void {
  const key = `${stage}.${path}` as const;
  const clubs = comp.entry[key];
  if (!clubs || roundsOfStage(comp, stage).some((round) => round.path === path)) return;
  // The list is used up here, so these clubs cannot be drawn from it again.
  delete comp.entry[key];
  if (!clubs.length) return;
  const { ties, bye } = drawSeededTies(clubs, coefficientOf, rng);
  comp.rounds.push({ stage, path, ties });
  if (bye) advanceToNextEntry(comp, stage, path, bye);
}

/** After so many draws the last one stands, whoever meets. */
const mostShuffles = 152;

/** The better half meets the other; of an odd number the best has no opponent. */
export function drawSeededTies(
  clubs: readonly ClubId[],
  coefficientOf: CoefficientOf,
  rng: SeededRandom,
): { ties: EuropeanTie[]; bye: ClubId | undefined } {
  const ranked = sortByValue(clubs, coefficientOf);
  // Of seven clubs the best goes through without a tie, and the next three are seeded against the
  // last three.
  const bye = ranked.length % 2 ? ranked.shift() : undefined;
  const seeded = ranked.slice(0, ranked.length / 2);
  const others = ranked.slice(ranked.length / 2);
  // Reads `others` as it stands after the latest shuffle, so it tests the current pairing.
  const isAllowed = (club: ClubId, i: number): boolean =>
    !mustStayApart(countryOfForeignClubId(club), countryOfForeignClubId(others[i]!));
  let shuffles = 0;
  // Only this half is reshuffled; the pairs are fixed by index.
  do shuffleInPlace(others, rng);
  while (++shuffles < mostShuffles && !seeded.every(isAllowed));
  const ties = seeded.map((club, i) =>
    rng.next() < 0.5 ? { home: club, away: others[i]! } : { home: others[i]!, away: club },
  );
  // Otherwise the ties would be listed in order of seeding.
  return { ties: shuffleInPlace(ties, rng), bye };
}

const cupBelow: Readonly<Partial<Record<EuropeanCupId, EuropeanCupId>>> = { ucl: "uel", uel: "uecl" };

/** Too many clubs move down a cup, and missing ones come up from it. */
function leaguePhaseEntrants(
  season: EuropeSeason,
  cup: EuropeanCupId,
  coefficientOf: CoefficientOf,
): ClubId[] {
  const comp = season.comps[cup];
  const holder = cup === "ucl" ? season.holders.ucl : undefined;
  // The title holder counts as the best, which keeps him out of the surplus. The set drops clubs
  // entered twice.
  const ranked = (clubs: readonly ClubId[] = []): ClubId[] =>
    sortByValue([...new Set(clubs)], (club) => (club === holder ? Infinity : coefficientOf(club)));
  const clubs = ranked(comp.entry.lp);
  delete comp.entry.lp;
  const below = cupBelow[cup];
  const lower = below && season.comps[below];
  // Cuts the list to the available places and returns those beyond them.
  const surplus = clubs.splice(slotCount);
  const missing = slotCount - clubs.length;
  // The lowest cup has none below to draw on, so it fills gaps with the best losers of its
  // play-off.
  if (!lower) {
    const losers = roundsOfStage(comp, "po").flatMap(({ ties }) =>
      ties.flatMap(({ home, away, winner }) => (winner ? [winner === home ? away : home] : [])),
    );
    return [...clubs, ...ranked(losers.filter((club) => !clubs.includes(club))).slice(0, missing)];
  }
  const waiting = [...(lower.entry.lp ?? []), ...surplus];
  // With a surplus nothing is missing, so nobody rises and the extra clubs stay on the lower cup's
  // list.
  const risen = ranked(waiting).slice(0, missing);
  lower.entry.lp = waiting.filter((club) => !risen.includes(club));
  return [...clubs, ...risen];
}

const stageBefore = { r16: "kpo", qf: "r16", sf: "qf", final: "sf" } as const;

/** Who stands better after the league phase has the second leg at home. No country is kept apart any more. */
function drawKnockoutRound(
  comp: EuropeanCompetition,
  stage: EuropeanKnockoutStage,
  coefficientOf: CoefficientOf,
  rng: SeededRandom,
): EuropeanTie[] {
  if (!comp.phase) return [];
  const table = leaguePhaseTable(comp.phase, coefficientOf).map((row) => row.club);
  const inAnyOrder = (a: ClubId, b: ClubId): [ClubId, ClubId] => (rng.next() < 0.5 ? [a, b] : [b, a]);
  /** places count from 0 */
  const meetPlaces = (place: number, lower: readonly [ClubId, ClubId]): EuropeanTie[] =>
    inAnyOrder(...lower).map((home, i) => ({ home, away: table[place + i]! }));
  // Counting from 0, places 8 and 9 meet 22 and 23, and 14 and 15 meet 16 and 17. The lower-placed
  // club is at home first.
  if (stage === "kpo") {
    return [8, 10, 12, 14].flatMap((place) => meetPlaces(place, [table[30 - place]!, table[31 - place]!]));
  }
  const before = roundsOfStage(comp, stageBefore[stage])[0]?.ties ?? [];
  const winners = before.flatMap(({ winner }) => winner ?? []);
  // Waits until the whole round before is decided, since the pairings below go by its index.
  if (!before.length || winners.length < before.length) return [];
  // Relies on the play-off's tie order: the two best clubs meet winners 6 and 7, who come from
  // places 14 to 17.
  if (stage === "r16") {
    return [0, 2, 4, 6].flatMap((place) => meetPlaces(place, [winners[6 - place]!, winners[7 - place]!]));
  }
  if (stage === "final") return [{ home: winners[0]!, away: winners[1]! }];
  // The two best of the table sit in last-16 ties 0 and 1, which these pairs send into different
  // halves, so they can meet only in the final.
  const pairs = stage === "qf" ? [0, 7, 3, 4, 1, 6, 2, 5] : [0, 1, 2, 3];
  return Array.from({ length: pairs.length / 2 }, (_, i) => {
    const [one, other] = [winners[pairs[2 * i]!]!, winners[pairs[2 * i + 1]!]!];
    return table.indexOf(one) < table.indexOf(other)
      ? { home: other, away: one }
      : { home: one, away: other };
  });
}
