/*
 * Picks a cup's clubs, draws them into groups and later pairs them for each knock-out round. The
 * entrants' order of strength matters, because the group draw cuts its pots from it. Group rows
 * start at zero, and the knock-out draw reads them again to find who goes through and who is at
 * home first. Rounds are appended to `cup.ko` one by one, each from the winners of the round
 * before.
 */
import { hashString } from "../../model/hashes.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { countryOfForeignClubId } from "../club_countries.ts";
import { sortByValue } from "../club_order.ts";
import type {
  ContinentalCup,
  ContinentalCupId,
  ContinentalFinal,
  ContinentalGroup,
  ContinentalTie,
} from "../records.ts";
import { shuffleInPlace } from "../shuffle.ts";
import { continentalCupConfigs } from "./continental_configs.ts";
import { continentalGroupTable } from "./continental_tables.ts";

/** The strongest first. */
export function continentalEntrants(
  id: ContinentalCupId,
  tableOf: (country: CountryId) => readonly ClubId[],
  strengthOf: (club: ClubId) => number,
): ClubId[] {
  const clubs = continentalCupConfigs[id].quota.flatMap(([country, count]) =>
    tableOf(country).slice(0, count),
  );
  return sortByValue(clubs, strengthOf);
}

const groupSize = 4;
const mostRedraws = 64;

/** Draws the groups anew while clubs of one country share one, and keeps the best draw. */
export function createContinentalCup(
  id: ContinentalCupId,
  entrants: readonly ClubId[],
  season: number,
  seed: number,
  history: readonly ContinentalFinal[] = [],
): ContinentalCup {
  const rng = new SeededRandom((seed ^ hashString(`conti:${id}:${season}`)) >>> 0);
  let groups = drawGroups(entrants, rng);
  // Redraws go on with the same random stream, so each differs but the whole is repeatable. It
  // ends at the first draw without a clash or after 64 more, and a tie in clashes keeps the
  // earlier draw.
  for (let i = 0; i < mostRedraws && countryClashes(groups) > 0; i++) {
    const other = drawGroups(entrants, rng);
    if (countryClashes(other) < countryClashes(groups)) groups = other;
  }
  return {
    id,
    groups: groups.map((clubs): ContinentalGroup => ({ clubs, rows: clubs.map(() => [0, 0, 0, 0, 0, 0]) })),
    md: 0,
    ko: [],
    v: 2,
    st: 0,
    ...(history.length && { hist: [...history] }),
  };
}

function drawGroups(entrants: readonly ClubId[], rng: SeededRandom): ClubId[][] {
  // Expects a multiple of four entrants: `Array.from` drops a fraction, so 10 entrants give two
  // groups and the last two clubs get no place.
  const groups: ClubId[][] = Array.from({ length: entrants.length / groupSize }, () => []);
  for (let pot = 0; pot < groupSize; pot++) {
    const clubs = entrants.slice(pot * groups.length, (pot + 1) * groups.length);
    for (const club of shuffleInPlace(clubs, rng)) {
      // Groups that have no club of this pot yet. With 32 entrants there are 8 groups, and pot 1
      // holds places 8 to 15.
      const open = groups.filter((group) => group.length === pot);
      const country = countryOfForeignClubId(club);
      const free = open.find((group) => group.every((other) => countryOfForeignClubId(other) !== country));
      // If each open group already has a club of that country, the first takes it, and the clash
      // is counted by `countryClashes`.
      (free ?? open[0]!).push(club);
    }
  }
  return groups;
}

/**
 * Counts the clubs beyond the first of their country: three of one country and one of another give
 * 4 - 2 = 2.
 */
function countryClashes(groups: readonly (readonly ClubId[])[]): number {
  return groups.reduce(
    (sum, clubs) => sum + clubs.length - new Set(clubs.map(countryOfForeignClubId)).size,
    0,
  );
}

/** Nothing unless it is the next round's turn. Who did better in the groups has the second leg at home. */
export function drawContiKnockout(cup: ContinentalCup, round: number): void {
  if (cup.ko.length !== round) return;
  const clubs = round === 0 ? groupQualifiers(cup) : cup.ko[round - 1]!.flatMap(({ winner }) => winner ?? []);
  // A single game, such as the final, has no second leg to award.
  const isTurned = continentalCupConfigs[cup.id].legs === 2 && clubs.length > 2;
  const ties = Array.from({ length: clubs.length / 2 }, (_, i): ContinentalTie => {
    const [one, other] = [clubs[2 * i]!, clubs[2 * i + 1]!];
    return isTurned && groupScore(cup, one) > groupScore(cup, other)
      ? { home: other, away: one, text: "" }
      : { home: one, away: other, text: "" };
  });
  cup.ko.push(ties);
}

/** Each group's winner, then the second of the group beside it. */
function groupQualifiers({ groups }: ContinentalCup): ClubId[] {
  const tables = groups.map((group) => continentalGroupTable(group).map((row) => row.club));
  // Groups pair up as 0 with 1, 2 with 3: the list runs A1, B2, B1, A2, and neighbours in it meet.
  // A last group without a partner supplies its own second.
  return tables.flatMap((table, i) => [table[0]!, (tables[i % 2 ? i - 1 : i + 1] ?? table)[1]!]);
}

function groupScore({ groups }: ContinentalCup, club: ClubId): number {
  for (const { clubs, rows } of groups) {
    const row = rows[clubs.indexOf(club)];
    // Goal difference only splits equal points: 3 wins, 1 draw and goals 8-3 give 10.05. A club
    // outside this group has index -1 and so no row.
    if (row) return 3 * row[1]! + row[2]! + (row[4]! - row[5]!) / 100;
  }
  return 0;
}
