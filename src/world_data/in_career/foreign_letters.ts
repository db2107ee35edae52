/*
 * Writes the news from abroad into the manager's inbox: the champions once Europe's season is
 * over, and the transfers between two seasons. The champions are picked from the last closed
 * season of each country, so the letter depends on those seasons having been closed before it is
 * asked for. The transfer letter works only on the season log handed to it. Names that vary with
 * the language are passed as functions, not as finished text.
 */
import type { Career } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, CountryId, Week } from "../../model/ids.ts";
import { associationRank } from "../rankings/coefficients.ts";
import type { Abroad, AbroadCountry, SimSeasonLog } from "../records.ts";
import { findCountry } from "../world_queries.ts";
import { homeCountry } from "../world_store.ts";

interface ForeignChampion {
  country: CountryId;
  league: DualTextMarker;
  club: ClubId;
  /** who won the country's cup */
  cup?: ClubId;
}

/**
 * Applied after sorting by association rank, so these are the best-ranked countries that have a
 * fresh result, not the first six of the list.
 */
const mostChampions = 6;

/** Of the best-ranked countries whose leagues end in Europe's spring, once that season is closed. */
export function listEuropeanChampions({ abroad, ranks }: Career, season: number): ForeignChampion[] {
  if (!abroad) return [];
  return abroad.countries
    .flatMap((country) => {
      const { id, last } = country;
      const rank = associationRank(ranks, id);
      // A result from an earlier year is not news: the country's last finished season must be
      // exactly the one asked for.
      const isFresh = !calendarYearLeague(id) && lastSeasonOf(country, abroad) === season;
      // Dropping empty tables here is what lets the champion be read from the first place further
      // down without a check. Countries without a rank cannot be ordered and fall out too.
      return isFresh && last?.table.length && rank !== undefined ? [{ id, last, rank }] : [];
    })
    .sort((a, b) => a.rank - b.rank)
    .slice(0, mostChampions)
    .map(({ id, last: { table, cup } }) => ({
      country: id,
      league: topLeagueName(id),
      club: table[0]!,
      ...(cup && { cup }),
    }));
}

/** The one whose outcome is known. */
function lastSeasonOf({ year, done }: AbroadCountry, { season, closed }: Abroad): number {
  // A country with a year of its own is over when it is done, the others when the whole season
  // abroad is closed. In season 2025 the answer is 2025 once closed and 2024 while it is still
  // being played.
  const isOver = year === undefined ? closed : done;
  return (year ?? season) - (isOver ? 0 : 1);
}

/**
 * The home league has its name from the competitions, the others from the world's data; if no
 * first tier is found there, the country's id in capitals has to do.
 */
function topLeagueName(country: CountryId): DualTextMarker {
  if (country === homeCountry) return dualFromFunction(() => competitionName("tur1"));
  return findCountry(country)?.leagues.find(({ tier }) => tier === 1)?.name ?? country.toUpperCase();
}

/** When Europe's year turns. */
export function postEuropeSeasonOver(career: Career, round: Week, season: number): void {
  const champions = listEuropeanChampions(career, season);
  // No letter goes out without a champion to name.
  if (!champions.length) return;
  pushInbox(
    career,
    round,
    "basin",
    dualText("Avrupa'da sezon bitti", "The season is over across Europe"),
    champions.map(({ league, club, cup }) => {
      // Without a known cup winner this comparison fails, and the last of the three texts, which
      // leaves the cup out, is used.
      if (cup === club) {
        return dualWith(
          "{league}: {club} lig ve kupa şampiyonu oldu.",
          "{league}: {club} did the double, league and cup.",
          { league, club: getClubName(club) },
        );
      }
      // The empty cup name only fills the object; the text chosen in that case has no place for
      // it.
      const names = { league, club: getClubName(club), cup: cup ? getClubName(cup) : "" };
      return cup
        ? dualWith(
            "{league}: {club} şampiyon; kupayı {cup} kazandı.",
            "{league}: {club} are champions; {cup} won the cup.",
            names,
          )
        : dualWith("{league}: {club} şampiyon.", "{league}: {club} are champions.", names);
    }),
  );
}

/** What the papers write about the transfers abroad. */
export function postTransfersAbroad(career: Career, { moves, retired, youth }: SimSeasonLog): void {
  // Sorts a copy, so the log keeps its order.
  const best = <T extends { ovr: number }>(list: readonly T[], most: number): T[] =>
    [...list].sort((a, b) => b.ovr - a.ovr).slice(0, most);
  // Only the list of names is cut to six; the number of moves at the end of the letter counts them
  // all.
  const big = best(moves, 6);
  const stars = best(retired, 4);
  // Youngsters alone are no reason for a letter: there has to be a move or a retirement to tell
  // of.
  if (!big.length && !stars.length) return;
  // Put together inside a function because the Turkish wording needs case endings on the club
  // names and the English one does not.
  const listMoves = dualFromFunction(() =>
    big
      .map(({ name, age, from, to }) =>
        translateWith("{name} ({age}), {from:abl} {to:dat}", "{name} ({age}), {from} to {to}", {
          name,
          age,
          from: getClubName(from),
          to: getClubName(to),
        }),
      )
      .join("; "),
  );
  // Names, ages and clubs read the same in both languages, so a finished string is enough here.
  const listStars = stars.map(({ name, age, club }) => `${name} (${age}, ${getClubName(club)})`).join(", ");
  pushInbox(career, 0, "basin", dualText("Yurt dışında transferler", "Transfers abroad"), [
    ...(big.length
      ? [dualWith("Büyük transferler: {list}.", "The big moves: {list}.", { list: listMoves })]
      : []),
    ...(stars.length
      ? [dualWith("Futbolu bırakan yıldızlar: {list}.", "Stars who retired: {list}.", { list: listStars })]
      : []),
    dualWith(
      "Yurt dışındaki altyapılardan {youth} genç A takımlara yükseldi; {moves} oyuncu kulüp değiştirdi.",
      "{youth} youngsters came through academies abroad; {moves} players changed clubs.",
      {
        youth: dualFromFunction(() => formatNumber(youth)),
        moves: dualFromFunction(() => formatNumber(moves.length)),
      },
    ),
  ]);
}
