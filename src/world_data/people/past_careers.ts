/*
 * Invents the earlier clubs, games and goals of players who have no recorded past. Nothing is
 * stored: the random numbers start from the player's name and club, so asking again gives the same
 * rows. generateCareerHistory walks from the year he was 18 up to the season, and
 * generateFormerCareer first picks a last club for a free agent and then goes the same way.
 */
import { builtInClubs, lowerTierClubs } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { SeededRandom } from "../../model/random.ts";
import type { CareerPlayer, PastStint } from "./records.ts";
import { ageIn } from "./values.ts";

const goalsPerGame: Readonly<Record<PositionGroup, number>> = { GK: 0, DF: 0.04, MF: 0.12, FW: 0.35 };

/** "2019–2023"; without an end, "2019–" */
export function yearSpan(from: number, to?: number): string {
  return `${from}–${to ?? ""}`;
}

/** Where an invented player of a Turkish club has played; the same at every call. */
export function generateCareerHistory(
  player: Pick<CareerPlayer, "name" | "pos" | "ovr" | "born">,
  club: { id: string; name: string },
  season: number,
): PastStint[] {
  const random = new SeededRandom(
    hashString("kariyer:" + player.name) ^ Math.imul(club.id.length + 7, 0x85ebca6b),
  );
  const firstYear = season - ageIn(season, player) + 18;
  if (firstYear >= season) return [{ y: yearSpan(season), c: club.name }];
  const candidates = clubsOfHisSize(player).filter(({ id }) => id !== club.id);
  // Between half and one and a half times the usual rate. Each call takes a number from the same
  // row as the rest, so moving a call changes all that follows.
  const goalsIn = (games: number): number =>
    Math.round(games * goalsPerGame[player.pos] * (0.5 + random.next()));

  const rows: PastStint[] = [];
  // One spell for every three and a half years, the present club included, four at most. From 2019
  // to 2026 that is three, so two earlier clubs.
  const clubsBefore = Math.min(4, 1 + Math.floor((season - firstYear) / 3.5)) - 1;
  let year = firstYear;
  let came = year;
  while (rows.length < clubsBefore && year < season - 1) {
    // One to four years, but the last year before the season is left for the present club.
    const years = Math.max(1, Math.min(season - 1 - year, 1 + Math.floor(random.next() * 4)));
    const a = Math.round(years * (10 + random.next() * 22));
    const c = random.pick(candidates.length ? candidates : lowerTierClubs)!.name;
    const g = goalsIn(a);
    const last = rows.at(-1);
    // The same club drawn twice running becomes one longer spell: 2019–2021 and 2021–2022 give
    // 2019–2022.
    if (last?.c === c) {
      Object.assign(last, { y: yearSpan(came, year + years), a: last.a! + a, g: last.g! + g });
    } else {
      rows.push({ y: yearSpan(year, year + years), c, a, g });
      came = year;
    }
    year += years;
  }
  const a = Math.round((season - year) * (10 + random.next() * 20));
  rows.push({ y: yearSpan(year), c: club.name, a, g: goalsIn(a) });
  return rows;
}

const clubsOfHisSize = ({ ovr }: Pick<CareerPlayer, "ovr">) =>
  builtInClubs.filter(({ level }) => Math.abs(level - ovr) < 1.6);

/** The same for one who is between clubs: the last has let him go. */
export function generateFormerCareer(player: CareerPlayer, season: number): PastStint[] {
  const clubs = clubsOfHisSize(player);
  const candidates = clubs.length ? clubs : lowerTierClubs;
  return generateCareerHistory(player, candidates[hashString(player.name) % candidates.length]!, season);
}
