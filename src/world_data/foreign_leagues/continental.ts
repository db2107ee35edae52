/*
 * Sets up the continental cups and plays them up to a given day. Entrants come from the ranking of
 * each country's top league, and a cup whose calendar turns at another time than the manager's
 * carries a year of its own. Such a cup is followed by its next edition while the manager's season
 * is still running; the others stay as they are once played. The cups live in abroad.conti, which
 * advancing replaces with new arrays.
 */
import { continentalCalendar } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { seasonFractionOfDay, seasonOfDay, seasonSpan } from "../../competitions/calendar/season_days.ts";
import { sortByValue } from "../../competitions/club_order.ts";
import { migrateContinentalCup } from "../../competitions/cups/continental_checks.ts";
import { continentalCupIds } from "../../competitions/cups/continental_configs.ts";
import { playContiUntil } from "../../competitions/cups/continental_cup.ts";
import { continentalEntrants, createContinentalCup } from "../../competitions/cups/continental_draws.ts";
import type { ContinentalCup, ContinentalCupId } from "../../competitions/records.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { Abroad } from "../records.ts";
import { homeStartDay, isOffset } from "./calendar.ts";
import { foreignClubStrength } from "./strength.ts";

/** The continents' new cups; those of before hand on who won them. */
export function createContiCups(
  abroad: Abroad,
  previous: readonly ContinentalCup[] = [],
  year?: number,
): ContinentalCup[] {
  // A cup with too few entrants gives undefined, which becomes an empty list here and so vanishes
  // from the result.
  return continentalCupIds.flatMap(
    (id) =>
      createCup(
        abroad,
        id,
        previous.find((cup) => cup.id === id),
        year,
      ) ?? [],
  );
}

function createCup(
  abroad: Abroad,
  id: ContinentalCupId,
  previous?: ContinentalCup,
  year?: number,
): ContinentalCup | undefined {
  const { home, countries, season, seed } = abroad;
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, season);
  const entrants = continentalEntrants(id, rankedClubs, strengthOf);
  // The field is cut to 16 or 8: with 13 entrants the first 8 play, and with fewer than 8 there is
  // no cup.
  const size = entrants.length >= 16 ? 16 : entrants.length >= 8 ? 8 : 0;
  if (!size) return undefined;
  const calendar = continentalCalendar(id);
  // A year that was passed in counts only for an offset calendar; without one, it is the cup
  // season in which the manager's season starts.
  const ownYear = isOffset(abroad, calendar)
    ? (year ?? seasonOfDay(calendar, homeStartDay(abroad)))
    : undefined;
  const cup = createContinentalCup(id, entrants.slice(0, size), ownYear ?? season, seed, previous?.hist);
  return ownYear === undefined ? cup : { ...cup, year: ownYear };

  /** In the order of the last season, as far as they still play in the top league. */
  function rankedClubs(country: CountryId): readonly ClubId[] {
    if (country === home?.id) return home.ranked;
    const foreign = countries.find((other) => other.id === country);
    const top = foreign?.leagues.find(({ tier }) => tier === 1)?.clubs ?? [];
    // Filtering last season's table keeps its order but cannot add anyone: a club in the top
    // league that is missing from that table is not ranked. Strength decides only where no last
    // season is recorded.
    return foreign?.last?.table.filter((club) => top.includes(club)) ?? sortByValue(top, strengthOf);
  }
}

/** Plays all of them up to the day. Gives the first in which the manager's club has a game to play. */
export function advanceContiCups(
  abroad: Abroad,
  day: Day,
  userClub: ClubId | undefined,
): ContinentalCupId | undefined {
  let due: ContinentalCupId | undefined;
  abroad.conti = abroad.conti?.map(migrateContinentalCup);
  // advanceCup may put a new array into abroad.conti, so the loop keeps to the cups that stood
  // there at the start; a following edition is played within the same call.
  for (const cup of [...(abroad.conti ?? [])]) {
    // There is no early exit: the remaining cups must still reach the day after one is found
    // waiting.
    if (advanceCup(abroad, cup, day, userClub)) due ??= cup.id;
  }
  return due;
}

/** True when it waits for the manager's club. */
function advanceCup(abroad: Abroad, cup: ContinentalCup, day: Day, userClub?: ClubId): boolean {
  const { season, seed } = abroad;
  const calendar = continentalCalendar(cup.id);
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, season);
  const start = homeStartDay(abroad);
  if (isOffset(abroad, calendar)) cup.year ??= seasonOfDay(calendar, start);
  if (cup.year === undefined) {
    // The day becomes a share of the cup's own season, since playContiUntil measures progress in
    // shares and not in dates.
    const until = seasonFractionOfDay(calendar, seasonOfDay(calendar, start), day);
    return playContiUntil(cup, until, season, seed, strengthOf, userClub);
  }
  const { year } = cup;
  const shareBy = (date: Day): number => seasonFractionOfDay(calendar, year, date);
  // what was played before the manager's season began is over
  if (playContiUntil(cup, shareBy(day), year, seed, strengthOf, userClub, shareBy(start))) return true;
  // The next edition needs both a champion and the day on which its season begins: a cup of 2027
  // stays until the first day of the 2028 season.
  if (!cup.champ || day < seasonSpan(calendar, year + 1)[0]) return false;
  const next = createCup(abroad, cup.id, cup, year + 1);
  if (!next) return false;
  // The new edition takes the old one's place, so the order of the cups, which decides the one
  // reported as due, is kept.
  abroad.conti = abroad.conti!.map((other) => (other === cup ? next : other));
  // The day may already lie some way into the new edition, so that is played up to it as well.
  return advanceCup(abroad, next, day, userClub);
}
