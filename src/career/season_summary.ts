/*
 * Sums up a top league season from its final table and, where it exists, the stored close:
 * champion, relegated and promoted clubs, and next season's continental places. Stored decisions
 * win over the table, which only fills in while they are absent. European places therefore come
 * from the real entry lists once these are known, and until then from `givePlaces`, which hands
 * the country's places out by table position and cup victory. Cups of other continents are worked
 * out apart and joined only for the manager's own club.
 */
import { europeanCupIds } from "../competitions/calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../competitions/club_countries.ts";
import { continentalPlacesOf } from "../competitions/cups/continental_configs.ts";
import { cupFinalResult } from "../competitions/cups/cup_rounds.ts";
import {
  associationSlots,
  type EuropeanPlace,
  europeanPlaceLabel,
  placesOfAssociation,
} from "../competitions/europe/association_places.ts";
import { formatEuroRoundLabel } from "../competitions/europe/stage_names.ts";
import type { EuropeanEntry, EuropeanEntryLists } from "../competitions/records.ts";
import { competitionName } from "../i18n/competitions.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import type { ClubId } from "../model/ids.ts";
import { associationRank } from "../world_data/rankings/coefficients.ts";
import type { Career } from "./career.ts";
import { getCareerCountry, getLeagueFormat } from "./pyramid/league_format.ts";
import { getTopLeagueTable } from "./pyramid/tables.ts";

/** What the top league's season decided. */
export interface SeasonCloseSummary {
  champion: ClubId;
  /** the country's clubs in next season's European cups, and where they begin */
  europe: { club: ClubId; cup: DualTextMarker }[];
  relegated: ClubId[];
  promoted: ClubId[];
}

export function buildSeasonCloseSummary(career: Career): SeasonCloseSummary {
  const { close } = career;
  const order = getTopLeagueTable(career).map(({ club }) => club);
  // Counting from the length keeps 0 relegated clubs right: `slice(-0)` would return the whole
  // table. With 18 clubs and 3 down, the slice starts at index 15 and holds the last three.
  const { down } = getLeagueFormat(career);
  return {
    champion: order[0]!,
    europe: close?.euro ? enteredClubs(career, close.euro) : qualifiedClubs(career, order),
    relegated: close?.relegated ?? order.slice(order.length - down),
    promoted: close?.lower.promoted ?? [],
  };
}

/** The country's clubs in the next cup of a continent other than Europe. */
export function listContinentalPlaces(career: Career): SeasonCloseSummary["europe"] {
  const next = continentalPlacesOf(getCareerCountry(career));
  if (!next) return [];
  const clubs = getTopLeagueTable(career).slice(0, next.places);
  return clubs.map(({ club }) => ({ club, cup: competitionName(next.cup) }));
}

/** Whether the manager's club plays in Europe or in the cup of its continent next season. */
export const hasContinentalPlace = (career: Career): boolean =>
  [...buildSeasonCloseSummary(career).europe, ...listContinentalPlaces(career)].some(
    ({ club }) => club === career.club,
  );

/**
 * The position here is the sort key in `enteredClubs`: within a cup, a club entering at "lp" is
 * listed before one that starts in "q1".
 */
const entryRounds: readonly EuropeanEntry["round"][] = ["lp", "po", "q3", "q2", "q1"];

function enteredClubs(career: Career, entries: EuropeanEntryLists): SeasonCloseSummary["europe"] {
  const country = getCareerCountry(career);
  // Cups keep the order of `europeanCupIds`; clubs are sorted only within each. `filter` makes a
  // new array, so the sort leaves the stored entry lists in their order.
  return europeanCupIds.flatMap((cup) =>
    entries[cup]
      .filter(({ id }) => countryOfForeignClubId(id) === country)
      .sort((a, b) => entryRounds.indexOf(a.round) - entryRounds.indexOf(b.round))
      .map(({ id, round, path }) => ({ club: id, cup: formatEuroRoundLabel(cup, round, path || undefined) })),
  );
}

const qualifiedClubs = (career: Career, order: readonly ClubId[]): SeasonCloseSummary["europe"] =>
  givePlaces(career, order).map(({ club, place }) => ({ club, cup: europeanPlaceLabel(place) }));

/** Before the entries are known: the country's places, given to the table from the top and to the cup's winner. */
export function givePlaces(
  career: Career,
  order: readonly ClubId[],
): { club: ClubId; place: EuropeanPlace }[] {
  const rank = associationRank(career.ranks, getCareerCountry(career));
  if (rank === undefined) return [];
  // Read in step with the places below: slot `i` says whether place `i` belongs to the cup's
  // winner, so both lists must keep the same order.
  const slots = associationSlots(rank);
  const cupWinner = cupFinalResult(career.cup)?.winner;
  const taken = new Set<ClubId>();
  return placesOfAssociation(rank).flatMap((place, i) => {
    // No club gets two places. Say the table runs A, B, C, D and only the third place is the
    // cup's: if D won the cup, D takes it; if A did, A already holds the first, and it passes to
    // C. The same happens while the cup has no winner.
    const isCupWinners = slots[i]!.cup && cupWinner !== undefined && !taken.has(cupWinner);
    const club = isCupWinners ? cupWinner : order.find((other) => !taken.has(other));
    // When the table has no free club left, the place is dropped.
    if (club === undefined) return [];
    taken.add(club);
    return [{ club, place }];
  });
}
