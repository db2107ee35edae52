import type { ClubId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { Fixture } from "../records.ts";
import { shuffleInPlace } from "../shuffle.ts";

/** Stands in for the opponent that one club of an odd league lacks in each round. */
const bye: ClubId = "";

/** Meetings of each pair. */
export function roundRobinLegs(clubCount: number): number {
  if (clubCount >= 14) return 2;
  return clubCount >= 11 ? 3 : 4;
}

export function leagueRoundCount(clubCount: number): number {
  return roundRobinLegs(clubCount) * (clubCount % 2 ? clubCount : clubCount - 1);
}

/** Every pair meets once at each ground, by the circle method; the second half mirrors the first. */
export function doubleRoundRobin(clubs: readonly ClubId[], rng: SeededRandom): Fixture[] {
  if (clubs.length % 2) throw new Error("takım sayısı çift olmalı");
  const places = shuffleInPlace([...clubs], rng);
  const circle = places.length - 1;
  const first: Fixture[] = [];
  for (let e = 0; e < circle; e++) {
    const add = (home: ClubId, away: ClubId, turned: boolean): void => {
      first.push(turned ? { round: e + 1, home: away, away: home } : { round: e + 1, home, away });
    };
    add(places[circle]!, places[e]!, e % 2 === 1);
    for (let t = 1; t < places.length / 2; t++) {
      add(places[(e + t) % circle]!, places[(e - t + circle) % circle]!, t % 2 === 0);
    }
  }
  const second = first.map(({ round, home, away }) => ({ round: round + circle, home: away, away: home }));
  return [...first, ...second];
}

/** Any number of clubs and meetings; each pair of meetings is drawn anew. */
export function multiLegRoundRobin(clubs: readonly ClubId[], rng: SeededRandom, legs = 2): Fixture[] {
  if (clubs.length < 2) return [];
  const padded = clubs.length % 2 ? [...clubs, bye] : clubs;
  const circle = padded.length - 1;
  const fixtures: Fixture[] = [];
  for (let leg = 0; leg < legs; leg += 2) {
    for (const { round, home, away } of doubleRoundRobin(padded, rng)) {
      if (home === bye || away === bye || leg * circle + round > legs * circle) continue;
      fixtures.push({ round: leg * circle + round, home, away });
    }
  }
  return fixtures;
}
