import { sortByValue } from "../../competitions/club_order.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubReputation } from "../../world_data/people/values.ts";

/** The clubs that offer a newcomer a job, the most famous first. Those who know him least look to the lower pool. */
export function pickJobOfferClubs(
  clubs: readonly ClubId[],
  reputation: number,
  seed: number,
  count = 3,
  lowerClubs: readonly ClubId[] = [],
): ClubId[] {
  const fromBelow = lowerClubs.length ? Math.min(count - 1, reputation < 20 ? 2 : 1) : 0;
  return sortByValue(
    [
      ...drawClubs(clubs, reputation, count - fromBelow, seed ^ 0x2f6b5e3d),
      ...drawClubs(lowerClubs, reputation, fromBelow, seed ^ 0x51a7c3e9),
    ],
    clubReputation,
  );
}

/** He can hope for clubs somewhat above him, and always for the humblest. */
function drawClubs(clubs: readonly ClubId[], reputation: number, count: number, seed: number): ClubId[] {
  const humblestFirst = sortByValue(clubs, (club) => -clubReputation(club));
  const last = humblestFirst[Math.min(count, clubs.length) - 1];
  if (last === undefined) return [];
  const ceiling = Math.max(clubReputation(last), reputation + 22);
  const candidates = humblestFirst.filter((club) => clubReputation(club) <= ceiling);
  const random = new SeededRandom(seed >>> 0);
  const drawn: ClubId[] = [];
  while (drawn.length < count && candidates.length) {
    drawn.push(...candidates.splice(Math.floor(random.next() * candidates.length), 1));
  }
  return drawn;
}
