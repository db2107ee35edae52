import { readKey, removeKey, writeKey } from "../platform/key_value.ts";
import { holdsCareers } from "./latest_page.ts";
import { liveCareerCard } from "./live_career.ts";
import { settleWrites } from "./persistence.ts";

/**
 * The career's match that is being watched, as far as it has got. It lies among the settings, which are written at once,
 * however the game ends.
 */
const leftMatchKey = "marvane.match";

/**
 * Stands for what the match engine's rules make of a few matches: by other rules a left match would go on as another one.
 * It changes with them; `tools/match_stats.test.ts` tells to what.
 */
export const matchRules = "7c2562e1";

export interface LeftMatchTag {
  /** by which it was begun */
  rules: string;
  /** the manager's club, and its matchday, which begins with the season */
  owner: { club: string; key: string };
}

let isGivenUp = false;

export function storeLeftMatch(match: LeftMatchTag): void {
  if (!isGivenUp && holdsCareers()) writeKey(leftMatchKey, JSON.stringify(match));
}

/** As it was stored, not checked; null when there is none. */
export function readLeftMatch(): unknown {
  try {
    return JSON.parse(readKey(leftMatchKey) ?? "null");
  } catch {
    return null;
  }
}

/** As far as can be told while the career is not open. */
export function isMatchLeft(): boolean {
  const left = readLeftMatch() as Partial<LeftMatchTag> | null;
  const card = left && liveCareerCard();
  return (
    left?.rules === matchRules &&
    left.owner?.club === card?.club &&
    String(left.owner?.key).startsWith(`${card?.season}:`)
  );
}

/** After an error: played again, the match could only stumble again. Until the game restarts, nothing is stored. */
export function giveUpLeftMatch(): void {
  isGivenUp = true;
  removeKey(leftMatchKey);
}

/** Not before the career is stored as it is now: without either, the match would have to be played anew. */
export async function forgetLeftMatch(): Promise<void> {
  if (readKey(leftMatchKey) !== null && (await settleWrites())) removeKey(leftMatchKey);
}
