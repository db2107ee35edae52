import type { ByPlayer, PlayerId } from "../../model/ids.ts";
import type { PositionCode, PositionGroup } from "../../model/positions.ts";
import type { SeededRandom } from "../../model/random.ts";
import { lineQuota } from "../people/lines.ts";
import { lineOfRole } from "../squad_template.ts";
import { groupInOrder } from "./national_teams.ts";

/** A player as a national coach sees him. */
export interface NationalSquadEntry {
  id: PlayerId;
  nat: string;
  /** ability, 1 to 200 */
  a: number;
  /** his main one */
  role: PositionCode;
}

const goalkeepers = 3;
const lines = Object.keys(lineQuota) as PositionGroup[];

/**
 * Whom each nation calls up: first an eleven that could play, then the best of the others, the spare goalkeepers last.
 * By ability alone one nation in ten would have no goalkeeper.
 */
export function nationalSquads(
  candidates: readonly NationalSquadEntry[],
  size = 23,
): Map<string, NationalSquadEntry[]> {
  const nations = groupInOrder(candidates, ({ nat }) => nat);
  return new Map([...nations].map(([nat, players]) => [nat, callUp(players, size)]));
}

function callUp(candidates: readonly NationalSquadEntry[], size: number): NationalSquadEntry[] {
  const ranked = [...candidates].sort((a, b) => b.a - a.a || a.id - b.id);
  const byLine = groupInOrder(ranked, ({ role }) => lineOfRole[role]);
  const eleven = lines.flatMap((line) => byLine.get(line)?.slice(0, lineQuota[line]) ?? []);
  const [keeper, ...spare] = byLine.get("GK")?.slice(0, goalkeepers) ?? [];
  const chosen = new Set([...eleven, keeper]);
  const others = ranked.filter((player) => lineOfRole[player.role] !== "GK" && !chosen.has(player));
  return [...eleven, ...others.slice(0, size - eleven.length - spare.length), ...spare];
}

const goalWeights: Readonly<Partial<Record<PositionCode, number>>> = {
  ST: 0.32,
  AMC: 0.16,
  AML: 0.14,
  AMR: 0.14,
  ML: 0.07,
  MR: 0.07,
  MC: 0.07,
  DM: 0.03,
  DC: 0.03,
  DL: 0.02,
  DR: 0.02,
};

/** The chance to score in a match. */
export const goalWeight = (role: PositionCode): number => goalWeights[role] ?? 0;

/** Of a squad in an international break: who has played, and how often he has scored. */
export function nationalCapsAndGoals(
  squad: readonly NationalSquadEntry[],
  random: SeededRandom,
  games = 2,
): ByPlayer<[apps: number, goals: number]> {
  const played: ByPlayer<[number, number]> = {};
  squad.slice(0, 18).forEach(({ id, role }, i) => {
    for (let game = 0; game < games; game++) {
      if (i >= 11 && random.next() >= 0.55) continue;
      const tally = (played[id] ??= [0, 0]);
      tally[0]++;
      if (random.next() < goalWeight(role)) tally[1]++;
    }
  });
  return played;
}
