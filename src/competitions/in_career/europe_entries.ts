import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getTopLeagueTable } from "../../career/pyramid/tables.ts";
import { buildSeasonCloseSummary } from "../../career/season_summary.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { countryReserveTeams } from "../../world_data/foreign_leagues/country_cup.ts";
import { associationTable, clubCoefficientLookup } from "../../world_data/rankings/coefficients.ts";
import { advanceCoefficients, type EuropeanPoints } from "../../world_data/rankings/season_update.ts";
import type { AbroadSeasonOutcome, Rankings } from "../../world_data/records.ts";
import { calendarYearLeague } from "../calendar/country_calendars.ts";
import { europeanCalendar, europeanCupIds } from "../calendar/european_calendar.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { cupFinalResult } from "../cups/cup_rounds.ts";
import { placesOfAssociation } from "../europe/association_places.ts";
import { europeanEntries, qualifiedFromCountry } from "../europe/entries.ts";
import { europeanEntryLists, excludedCountries } from "../europe/first_season.ts";
import { associationAverage, europeanClubIds } from "../europe/standing.ts";
import type { EuropeanCupId, EuropeanEntryLists, EuropeSeason } from "../records.ts";

export const isEuropeOver = (euro: EuropeSeason | undefined): euro is EuropeSeason =>
  euro?.next === europeanCalendar.length;

const pointsOf = (euro: EuropeSeason): EuropeanPoints => ({ pts: euro.pts, clubs: europeanClubIds(euro) });

const levelOf = (club: ClubId): number | undefined => findClub(club)?.level;

/** Books the season that Europe has played; one that the career did not see is drawn. */
export function rankEurope(career: Career, random: SeededRandom): void {
  const { ranks, euro } = career;
  if (isEuropeOver(euro)) advanceCoefficients(ranks, random, levelOf, {}, pointsOf(euro));
  else advanceCoefficients(ranks, random, levelOf, listEntrants(career));
}

/** The clubs that were good enough for Europe, in each country whose season is known. */
function listEntrants(career: Career): Record<CountryId, ClubId[]> {
  const { ranks, abroad } = career;
  const ranked = associationTable(ranks).map(({ id }) => id);
  const foreign = abroad?.countries.flatMap(({ id, last }): [CountryId, ClubId[]][] => {
    if (!last || !ranked.includes(id)) return [];
    const places = placesOfAssociation(ranked.indexOf(id) + 1).length;
    return [[id, qualifiedFromCountry(id, last.table, last.cup, places)]];
  });
  const ours = buildSeasonCloseSummary(career).europe.map(({ club }) => club);
  return { ...Object.fromEntries(foreign ?? []), [getCareerCountry(career)]: ours };
}

/** Of the career's season, once it has been played to its end. */
export function finishedEurope({ euro, season }: Career): EuropeSeason | undefined {
  return euro?.season === season && isEuropeOver(euro) ? euro : undefined;
}

/**
 * Who plays in Europe next season, and from where on: each country has the places for which its clubs have played all
 * year. Without rankings the finished season counts in the clubs' own.
 */
export function euroEntryOrder(
  career: Career,
  rankings?: Rankings,
  finished = finishedEurope(career),
): EuropeanEntryLists {
  const ranks = rankings ?? rankingsAfter(career.ranks, finished);
  const tables = new Map<CountryId, readonly ClubId[]>();
  for (const { id } of associationTable(career.ranks)) {
    const table = excludedCountries.includes(id) ? [] : finalTable(career, id);
    if (table.length) tables.set(id, table);
  }
  const order = [...tables.keys()];
  return europeanEntries({
    order,
    table: (country) => tables.get(country)!,
    cup: (country) => cupWinnerOf(career, country),
    eps: finished ? bestOfSeason(finished, order) : [],
    holders: finished ? winnersOf(finished) : {},
    coef: clubCoefficientLookup(ranks),
  });
}

function rankingsAfter(ranks: Rankings, finished?: EuropeSeason): Rankings {
  if (!finished) return ranks;
  const next = structuredClone(ranks);
  advanceCoefficients(next, new SeededRandom(1), levelOf, {}, pointsOf(finished));
  return next;
}

/** Without reserve sides. Of a country whose seasons nobody has seen yet, the clubs that entered when the career began. */
function finalTable(career: Career, country: CountryId): readonly ClubId[] {
  const isHome = country === getCareerCountry(career);
  const clubs = isHome ? homeTable(career) : (lastSeasonOf(career, country)?.table ?? []);
  const reserves = isHome ? new Set(career.world.nation?.reserves) : countryReserveTeams(country);
  const entitled = clubs.filter((club) => !reserves.has(club));
  return entitled.length ? entitled : firstEntrantsOf(country);
}

const lastSeasonOf = ({ abroad }: Career, country: CountryId): AbroadSeasonOutcome | undefined =>
  abroad?.countries.find(({ id }) => id === country)?.last;

/** Where the league's season is under way when Europe's begins, its last one counts. */
const isWithinOneYear = (career: Career): boolean => calendarYearLeague(getCareerCountry(career));

const homeTable = (career: Career): readonly ClubId[] =>
  isWithinOneYear(career) ? (career.prevTable ?? []) : getTopLeagueTable(career).map(({ club }) => club);

function cupWinnerOf(career: Career, country: CountryId): ClubId | undefined {
  if (country !== getCareerCountry(career)) return lastSeasonOf(career, country)?.cup;
  return isWithinOneYear(career) ? career.prevCup : cupFinalResult(career.cup)?.winner;
}

function firstEntrantsOf(country: CountryId): ClubId[] {
  const clubs = europeanCupIds.flatMap((cup) => europeanEntryLists[cup].map(({ id }) => id));
  return [...new Set(clubs)].filter((club) => countryOfForeignClubId(club) === country);
}

/** The two countries whose clubs have won most in the season send one club more. */
function bestOfSeason(finished: EuropeSeason, order: readonly CountryId[]): CountryId[] {
  const points = associationAverage(finished);
  return [...order].sort((a, b) => (points[b] ?? 0) - (points[a] ?? 0)).slice(0, 2);
}

const winnersOf = ({ comps }: EuropeSeason): Partial<Record<EuropeanCupId, ClubId>> =>
  Object.fromEntries(europeanCupIds.flatMap((cup) => (comps[cup].winner ? [[cup, comps[cup].winner]] : [])));
