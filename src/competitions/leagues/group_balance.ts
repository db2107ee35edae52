import type { ClubId } from "../../model/ids.ts";
import { compareIds } from "../club_order.ts";

type Groups = [north: ClubId[], south: ClubId[]];

/**
 * Two regional groups with the clubs that come in, of even size. A club's value grows from south to north; nobody knows
 * where one without a value lies.
 */
export function balanceTwoGroups(
  groups: readonly [north: readonly ClubId[], south: readonly ClubId[]],
  incoming: readonly ClubId[],
  northness: (club: ClubId) => number | undefined,
): Groups {
  const [north, south]: Groups = [[...groups[0]], [...groups[1]]];
  for (const club of incoming) {
    const value = northness(club) ?? south.length - north.length;
    (value >= 0 ? north : south).push(club);
  }
  while (Math.abs(north.length - south.length) > 1) {
    const [from, to, sign] = north.length > south.length ? [north, south, 1] : [south, north, -1];
    const nearness = (club: ClubId): number => sign * (northness(club) ?? 0);
    const moved = from.reduce((best, club) =>
      (nearness(club) - nearness(best) || compareIds(club, best)) < 0 ? club : best,
    );
    from.splice(from.indexOf(moved), 1);
    to.push(moved);
  }
  return [north, south];
}

/** A top tier needs an even number of clubs: it takes the best of the second, or drops its own last. */
export function evenOutGroup(
  top: readonly ClubId[],
  second: readonly ClubId[],
  valueOfClub: (club: ClubId) => number,
): { top: ClubId[]; second: ClubId[] } {
  if (top.length % 2 === 0) return { top: [...top], second: [...second] };
  const extreme = (clubs: readonly ClubId[], sign: number): ClubId =>
    clubs.reduce((best, club) => (sign * (valueOfClub(club) - valueOfClub(best)) > 0 ? club : best));
  if (second.length) {
    const risen = extreme(second, 1);
    return { top: [...top, risen], second: second.filter((club) => club !== risen) };
  }
  const dropped = extreme(top, -1);
  return { top: top.filter((club) => club !== dropped), second: [] };
}
