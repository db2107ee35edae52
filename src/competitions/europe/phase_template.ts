import type { SeededRandom } from "../../model/random.ts";
import { shuffleInPlace } from "../shuffle.ts";

export const potSize = 9;
export const slotCount = 36;
export const dayCount = 8;

/** Who meets whom and when, by slot: nine for each pot. Both lists have a value for each slot's each day. */
export interface PhaseTemplate {
  opponents: Uint8Array;
  isHome: Uint8Array;
}

/** Until then the first two and the last two days must be split between home and away. */
const strictTries = 30000;
/** After that any order of days will do. */
const mostTries = 60000;
const ordersPerTry = 40;

export function buildLeaguePhaseTemplate(rng: SeededRandom): PhaseTemplate {
  const template = {
    opponents: new Uint8Array(slotCount * dayCount),
    isHome: new Uint8Array(slotCount * dayCount),
  };
  const order = [0, 1, 2, 3, 4, 5, 6, 7];
  for (let tries = 0; ; tries++) {
    fillTemplate(template, rng);
    for (let i = 0; i < ordersPerTry; i++) {
      shuffleInPlace(order, rng);
      if (tries > mostTries || isSoundOrder(template.isHome, order, tries < strictTries)) {
        return inOrder(template, order);
      }
    }
  }
}

function inOrder({ opponents, isHome }: PhaseTemplate, order: readonly number[]): PhaseTemplate {
  const moved = (values: Uint8Array): Uint8Array =>
    values.map((_, i) => values[i - (i % dayCount) + order[i % dayCount]!]!);
  return { opponents: moved(opponents), isHome: moved(isHome) };
}

/** Nobody plays three times in a row at home or away. */
function isSoundOrder(isHome: Uint8Array, order: readonly number[], strict: boolean): boolean {
  for (let first = 0; first < isHome.length; first += dayCount) {
    const at = (day: number): number => isHome[first + order[day]!]!;
    if (strict && (at(0) === at(1) || at(6) === at(7))) return false;
    for (let day = 2; day < dayCount; day++) {
      if (at(day) === at(day - 1) && at(day) === at(day - 2)) return false;
    }
  }
  return true;
}

/** Each pot is a ring of nine, and each two pots are joined twice; the turns keep everybody's days apart. */
function fillTemplate({ opponents, isHome }: PhaseTemplate, rng: SeededRandom): void {
  const pots = shuffleInPlace([0, 1, 2, 3], rng);
  const bit = (): number => Math.floor(rng.next() * 2);
  const slot = (pot: number, t: number): number => pots[pot]! * potSize + (t % potSize);
  const addGame = (day: number, home: number, away: number): void => {
    opponents[home * dayCount + day] = away;
    opponents[away * dayCount + day] = home;
    isHome[home * dayCount + day] = 1;
    isHome[away * dayCount + day] = 0;
  };
  const joinPots = (
    pot: number,
    other: number,
    turns: readonly [first: number, second: number],
    dayOf: (t: number) => readonly [first: number, second: number],
  ): void => {
    const bits = [bit(), bit(), bit()];
    for (let t = 0; t < potSize; t++) {
      const ours = slot(pot, t);
      const [first, second] = turns.map((turn) => slot(other, t + turn)) as [number, number];
      const [firstDay, secondDay] = dayOf(t);
      const isFirstAtHome = bits[t % 3] === 1;
      addGame(firstDay, isFirstAtHome ? ours : first, isFirstAtHome ? first : ours);
      addGame(secondDay, isFirstAtHome ? second : ours, isFirstAtHome ? ours : second);
    }
  };

  for (let pot = 0; pot < 4; pot++) {
    const isTurned = bit() === 1;
    for (let t = 0; t < potSize; t++) {
      const [home, away] = isTurned ? [t + 1, t] : [t, t + 1];
      addGame(t % 3, slot(pot, home), slot(pot, away));
    }
  }
  for (const pot of [0, 2]) {
    const turn = 3 * Math.floor(rng.next() * 3);
    // the ring leaves each club one of the first three days free, and its partner the same
    joinPots(pot, pot + 1, [(turn + 3 + 3 * bit()) % potSize, turn], (t) => [3, (t + 1) % 3]);
  }
  for (const [pot, other, day] of [
    [0, 2, 4],
    [1, 3, 4],
    [0, 3, 6],
    [1, 2, 6],
  ] as const) {
    const turn = Math.floor(rng.next() * potSize);
    joinPots(pot, other, [turn, (turn + 3 + 3 * bit()) % potSize], () => [day, day + 1]);
  }
}
