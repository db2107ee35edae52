import type { SeededRandom } from "../model/random.ts";
import { communityAt } from "./name_lists.ts";
import type { WorldCountryFile, YouthOrigin } from "./world_files.ts";

export type { YouthOrigin } from "./world_files.ts";

/** oldest age of a youth player */
const youthAge = 20;

/**
 * Where a country's youth comes from; where its file doesn't say so, its young players do. Nations without a league
 * live on by it, so it must not be worked out anew from those who came later: small ones would die out by chance.
 */
export function youthOrigins({ id, season, clubs, youth }: WorldCountryFile): YouthOrigin[] {
  if (youth?.length) return youth;
  const home = id.toUpperCase();
  const earliest = Number.parseInt(season, 10) - youthAge;
  const counts = new Map([[home, 0]]);
  let all = 0;
  for (const { players } of Object.values(clubs)) {
    for (const { nat, born } of players) {
      if (!nat || born === undefined || born < earliest) continue;
      counts.set(nat, (counts.get(nat) ?? 0) + 1);
      all++;
    }
  }
  if (!all) return [{ nat: home, share: 1 }];
  return [...counts].filter(([, count]) => count > 0).map(([nat, count]) => ({ nat, share: count / all }));
}

export function drawYouthNation(origins: readonly YouthOrigin[], random: SeededRandom): string {
  return youthNationAt(origins, random.next());
}

/** The nation at a place from 0 to below 1. */
const youthNationAt = (origins: readonly YouthOrigin[], place: number): string =>
  communityAt(origins, place).nat;
