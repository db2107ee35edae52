import { archiveForeignSeason } from "../../career/archive.ts";
import { type Career, isUnemployed } from "../../career/career.ts";
import { getContinentalMatchDay } from "../../career/cups/event_dates.ts";
import { listPlayableCountries } from "../../career/followed_countries.ts";
import { getAbroadSeed, getCurrentRoundDay, getRoundDay } from "../../career/pyramid/dates.ts";
import { getCareerCountry, getLeagueRounds, isSeasonOver } from "../../career/pyramid/league_format.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { postContinentalDrawNews } from "../../competitions/in_career/continental_letters.ts";
import type { ContinentalCupId } from "../../competitions/records.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { setCountryDetail } from "../foreign_leagues/countries.ts";
import {
  addAbroadCountries,
  advanceAbroad,
  buildAbroad,
  closeAbroadSeason,
  startAbroadSeason,
} from "../foreign_leagues/seasons.ts";
import { playableCountries } from "../playable_countries.ts";
import type { Abroad } from "../records.ts";
import { getWorldIndex } from "../world_store.ts";
import { foreignSquadLookup } from "./world_in_step.ts";

/**
 * Plays all leagues and cups abroad up to the day of the last round at home. True when anything has changed, so that
 * the career has to be saved.
 */
export function syncForeignLeagues(career: Career): boolean {
  const known = career.abroad;
  const abroad = getAbroad(career);
  if (!abroad) return false;
  const before = progressOf(career, abroad);
  const isWider = addAbroadCountries(abroad, getCareerCountry(career));
  const isCloser = setCountryDetail(abroad.countries, listPlayableCountries(career));
  const share = Math.min(1, (career.round - 1) / getLeagueRounds(career));
  const club = isUnemployed(career) ? undefined : career.club;
  const next = nextRoundDay(career);
  const squads = foreignSquadLookup(career);
  const due = advanceAbroad(abroad, share, squads, club, lastRoundDay(career), next + mostDaysMoved);
  if (due && dayOfNextStep(career, due) < next) career.contiNext = due;
  else delete career.contiNext;
  postContinentalDrawNews(career);
  // a season that ended while the world's files were missing
  const isClosed = career.close !== undefined && closeForeignSeason(career);
  return abroad !== known || isWider || isCloser || isClosed || progressOf(career, abroad) !== before;
}

/** Those of the running season, made now if there are none. */
function getAbroad(career: Career): Abroad | undefined {
  if (!getWorldIndex()) return undefined;
  if (career.abroad?.season !== career.season) {
    const home = { id: getCareerCountry(career), ranked: homeLeagueByLevel(career) };
    const abroad = buildAbroad(career.season, getAbroadSeed(career), home, listPlayableCountries(career));
    if (abroad) career.abroad = abroad;
  }
  return career.abroad;
}

/** Changes with every round that is played abroad. */
function progressOf({ contiNext }: Career, { countries, conti = [] }: Abroad): string {
  const rounds = countries.reduce(
    (sum, { leagues, cup }) => leagues.reduce((played, league) => played + league.played, sum + cup.played),
    0,
  );
  return [rounds, contiNext, ...conti.map(({ st, year }) => `${year}/${st}`)].join(":");
}

export const homeLeagueByLevel = ({ league }: Pick<Career, "league">): ClubId[] =>
  sortByValue(league, (club) => findClub(club)?.level ?? 0);

/** The day before the season while no round has been played. */
export function lastRoundDay(career: Career): Day {
  const played = Math.min(career.round - 1, getLeagueRounds(career));
  return played > 0 ? getRoundDay(career, played) : getRoundDay(career, 1) - 1;
}

/** By so much a continental evening may lie before its place in the cup's season. */
const mostDaysMoved = 3;

const dayOfNextStep = (career: Career, id: ContinentalCupId): Day => {
  const cup = career.abroad!.conti!.find((other) => other.id === id)!;
  return getContinentalMatchDay(career, cup, cup.st);
};

/** What lies before it is played first. After the last round it is the next season's. */
const nextRoundDay = (career: Career): Day =>
  isSeasonOver(career) ? getRoundDay(career, 1) + 364 : getCurrentRoundDay(career);

/** With the season at home. True when that was to be done. */
export function closeForeignSeason(career: Career): boolean {
  const { abroad } = career;
  if (!abroad || abroad.closed || abroad.season !== career.season || !getWorldIndex()) return false;
  closeAbroadSeason(abroad, foreignSquadLookup(career));
  archiveForeignSeason(career);
  return true;
}

/** Once the year has turned. The old table tells who plays in the continent's cup. */
export function startForeignSeason(career: Career, oldTable: readonly ClubId[]): void {
  const { abroad, season, league } = career;
  if (!abroad || !getWorldIndex()) return;
  const ranked = oldTable.filter((club) => league.includes(club));
  startAbroadSeason(abroad, season, getAbroadSeed(career), { id: getCareerCountry(career), ranked });
}

const mostPlayable = 10;

/** Follows a country match by match from now on, or no longer. False when that cannot be. */
export function togglePlayableCountry(career: Career, country: CountryId): boolean {
  const [home, ...others] = listPlayableCountries(career);
  const isPlayable = others.includes(country);
  if (country === home || (!isPlayable && others.length + 1 >= mostPlayable)) return false;
  if (!playableCountries().some(({ id }) => id === country)) return false;
  career.playable = [
    home!,
    ...(isPlayable ? others.filter((other) => other !== country) : [...others, country]),
  ];
  setCountryDetail(career.abroad?.countries ?? [], career.playable);
  return true;
}
