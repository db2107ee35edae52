import { solveAssignment } from "../../model/assignment.ts";
import { attackingFormations } from "../../model/formations.ts";
import type { ByPlayer, PlayerId } from "../../model/ids.ts";
import { benchRoleGroups } from "../../model/lineup.ts";
import { positionCodes, roleMisfit } from "../../model/positions.ts";
import type { AttackingFormation } from "../../model/tactics.ts";
import type { CareerPlayer, PlayerStatus } from "./records.ts";
import { rateAllRoles, roleCount } from "./role_ratings.ts";

// The same choice as `pickBestXi` makes, for squads that are picked by the hundred every week.

/** Ids by the formation's slots; who is not there leaves his place to the best other man. */
export interface StoredLineup {
  xi: readonly PlayerId[];
  bench: readonly PlayerId[];
}

export interface SelectionOptions {
  status?: ByPlayer<PlayerStatus>;
  /** starts for certain, or does not play */
  locks?: ByPlayer<"xi" | "out">;
  /** rests those who have played most */
  rotate?: boolean;
  /** they sit on the bench */
  waiting?: ReadonlySet<PlayerId>;
}

const longestBench = 7;

/** What the players of a pool are worth, by their place in it. */
interface Worths {
  /** of each player in each of `positionCodes`: rating and bonus, less what he lacks of the position */
  fit: Float64Array;
  /** what he lacks of each position */
  misfits: readonly Float64Array[];
  /** for the bench, whatever he is worth */
  isWaiting?: readonly boolean[];
}

/** More than any difference between two players. */
const certain = 20;

/** Used by every pick in turn: new typed arrays would take longer than the pick. */
let fitOfPool = new Float64Array(40 * roleCount);

export function assess(
  pool: readonly CareerPlayer[],
  squad: readonly CareerPlayer[],
  options: SelectionOptions,
): Worths {
  if (fitOfPool.length < pool.length * roleCount) fitOfPool = new Float64Array(pool.length * roleCount);
  const fit = fitOfPool;
  const misfits = new Array<Float64Array>(pool.length);
  const mostMinutes = options.rotate
    ? Math.max(1, ...squad.map(({ id }) => options.status?.[id]?.mins ?? 0))
    : Infinity;
  for (let k = 0; k < pool.length; k++) {
    const player = pool[k]!;
    const bonus = selectionBonus(player, options, mostMinutes);
    const misfit = misfitsOf(player);
    rateAllRoles(player.attrs, fit, k * roleCount);
    for (let r = 0; r < roleCount; r++) fit[k * roleCount + r]! += bonus - misfit[r]!;
    misfits[k] = misfit;
  }
  const { waiting } = options;
  return { fit, misfits, ...(waiting?.size && { isWaiting: pool.map(({ id }) => waiting.has(id)) }) };
}

function selectionBonus(
  { id, roles }: CareerPlayer,
  { status, locks }: SelectionOptions,
  mostMinutes: number,
): number {
  const now = status?.[id];
  let bonus = locks?.[id] === "xi" ? certain : 0;
  if (!now) return bonus;
  if (roles[0] !== "GK") bonus -= 4 * (1 - now.cond);
  return bonus + 0.02 * Math.min(10, now.apps) - (2 * now.mins) / mostMinutes;
}

/** By the player's positions, of which there are few combinations. */
const knownMisfits = new Map<number, Float64Array>();

function misfitsOf(player: CareerPlayer): Float64Array {
  let key = positionCodes.indexOf(player.roles[0]!);
  for (const role of player.roles) key |= 16 << positionCodes.indexOf(role);
  let misfits = knownMisfits.get(key);
  if (!misfits) {
    misfits = Float64Array.from(positionCodes, (position) => roleMisfit(player, position));
    knownMisfits.set(key, misfits);
  }
  return misfits;
}

/** The eleven, by slot, and the bench, as places in the pool; -1 for an empty slot. */
export interface Picked {
  xi: number[];
  bench: number[];
}

function slotRoles(formation: AttackingFormation): number[] {
  return attackingFormations[formation].map(([role]) => positionCodes.indexOf(role));
}

export function pickBest(
  pool: readonly CareerPlayer[],
  worths: Worths,
  formation: AttackingFormation,
): Picked {
  const costs = slotRoles(formation).map((role) => {
    const row = new Array<number>(pool.length);
    for (let k = 0; k < row.length; k++) {
      row[k] = (worths.isWaiting?.[k] ? certain : 0) - worths.fit[k * roleCount + role]!;
    }
    return row;
  });
  const xi = solveAssignment(costs);
  const bench: number[] = [];
  const placed = new Uint8Array(pool.length);
  for (const k of xi) placed[k] = 1;
  for (const group of benchRoles) addSubstitute(bench, placed, worths, group);
  return { xi, bench };
}

const benchRoles = benchRoleGroups.map((group) => group.map((role) => positionCodes.indexOf(role)));

function addSubstitute(
  bench: number[],
  placed: Uint8Array,
  { fit, misfits, isWaiting }: Worths,
  group: readonly number[],
): void {
  let best = -1;
  let bestWorth = -Infinity;
  for (let k = 0; k < placed.length; k++) {
    if (placed[k]) continue;
    for (const role of group) {
      const misfit = misfits[k]![role]!;
      const worth = fit[k * roleCount + role]! - misfit + (isWaiting?.[k] && misfit === 0 ? certain : 0);
      if (worth > bestWorth) {
        best = k;
        bestWorth = worth;
      }
    }
  }
  if (best < 0) return;
  placed[best] = 1;
  bench.push(best);
}

/** Keeps to the manager's choice and fills its gaps with whoever fits best. */
export function fillFormationSlots(
  pool: readonly CareerPlayer[],
  worths: Worths,
  stored: StoredLineup,
  formation: AttackingFormation,
): Picked {
  const placed = new Uint8Array(pool.length);
  const places = new Map(pool.map(({ id }, k) => [id, k]));
  const place = (id: PlayerId | undefined): number => {
    const k = places.get(id ?? -1) ?? -1;
    if (k < 0 || placed[k]) return -1;
    placed[k] = 1;
    return k;
  };
  const roles = slotRoles(formation);
  const xi = roles.map((_, slot) => place(stored.xi[slot]));
  xi.forEach((k, slot) => {
    if (k >= 0) return;
    const best = bestFree(placed, (free) => worths.fit[free * roleCount + roles[slot]!]!);
    if (best >= 0) placed[best] = 1;
    xi[slot] = best;
  });

  const bench: number[] = [];
  for (const id of stored.bench) {
    const k = bench.length < longestBench ? place(id) : -1;
    if (k >= 0) bench.push(k);
  }
  for (const group of benchRoles) {
    if (bench.length === longestBench) break;
    const isCovered = bench.some((k) => group.includes(positionCodes.indexOf(pool[k]!.roles[0]!)));
    if (!isCovered) addSubstitute(bench, placed, worths, group);
  }
  while (bench.length < longestBench) {
    const best = bestFree(
      placed,
      (k) => worths.fit[k * roleCount + positionCodes.indexOf(pool[k]!.roles[0]!)]!,
    );
    if (best < 0) break;
    placed[best] = 1;
    bench.push(best);
  }
  return { xi, bench };
}

/** The first of the best, -1 when all have a place. */
function bestFree(placed: Uint8Array, worthOf: (k: number) => number): number {
  let best = -1;
  let bestWorth = -Infinity;
  for (let k = 0; k < placed.length; k++) {
    const worth = placed[k] ? -Infinity : worthOf(k);
    if (worth > bestWorth) {
      best = k;
      bestWorth = worth;
    }
  }
  return best;
}
