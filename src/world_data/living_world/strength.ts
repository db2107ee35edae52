import type { SimPlayer } from "../records.ts";

const eleven = 11;
/** The best so far, worst first. */
const best = new Float64Array(eleven);

/** Mean of the best eleven, a goalkeeper among them. */
export function simSquadStrength(players: readonly SimPlayer[]): number {
  if (!players.length) return 0;
  best.fill(0);
  let keeper = 0;
  let others = 0;
  for (const { pos, ovr } of players) {
    if (pos === "GK") keeper = Math.max(keeper, ovr);
    else {
      others++;
      if (ovr > best[0]!) insert(ovr);
    }
  }
  // the keeper stands in for the worst of eleven
  let sum = keeper || best[0]!;
  for (let i = 1; i < eleven; i++) sum += best[i]!;
  return sum / Math.min(eleven, others + (keeper ? 1 : 0));
}

function insert(rating: number): void {
  let place = 0;
  while (place < eleven - 1 && best[place + 1]! < rating) {
    best[place] = best[place + 1]!;
    place++;
  }
  best[place] = rating;
}
