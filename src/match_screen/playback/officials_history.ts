import { type MatchOfficials, type MovingOfficial, newMatchOfficials } from "../../stadium/officials.ts";

/** The referee and his assistants, as they are and as they were. */
export interface OfficialsOnShow {
  now: MatchOfficials;
  /** playback time of their last move; -1 lets them jump into place */
  movedAt: number;
  history: OfficialsHistory;
}

export const newOfficialsOnShow = (): OfficialsOnShow => ({
  now: newMatchOfficials(),
  movedAt: 0,
  history: newOfficialsHistory(),
});

// Replays show the officials where they were. The last places are kept as plain numbers in a ring.

const places = 3000;
const secondsKept = 40;
/** time, then x and y of the referee and both assistants, then both flags */
const numbers = 9;

export interface OfficialsHistory {
  data: Float64Array;
  first: number;
  count: number;
}

export const newOfficialsHistory = (): OfficialsHistory => ({
  data: new Float64Array(places * numbers),
  first: 0,
  count: 0,
});

export function clearOfficialsHistory(history: OfficialsHistory): void {
  history.first = 0;
  history.count = 0;
}

/** Times must not fall. While playback stands still, one place serves, or a long pause would fill the ring. */
export function recordOfficials(history: OfficialsHistory, t: number, officials: MatchOfficials): void {
  const { data } = history;
  const last = (history.first + history.count - 1 + places) % places;
  if (history.count > 0 && data[last * numbers] === t) history.count--;
  if (history.count === places) dropFirst(history);
  const at = ((history.first + history.count) % places) * numbers;
  const { ref, ar, flag } = officials;
  data[at] = t;
  data[at + 1] = ref.x;
  data[at + 2] = ref.y;
  data[at + 3] = ar[0].x;
  data[at + 4] = ar[0].y;
  data[at + 5] = ar[1].x;
  data[at + 6] = ar[1].y;
  data[at + 7] = flag[0];
  data[at + 8] = flag[1];
  history.count++;
  while (history.count > 0 && data[history.first * numbers]! < t - secondsKept) dropFirst(history);
}

/** The officials at the last time kept that is not later, written into `out`; null when there is none. */
export function officialsAt(
  history: OfficialsHistory,
  t: number,
  out: MatchOfficials,
): MatchOfficials | null {
  const { data, first, count } = history;
  const timeOf = (i: number) => data[((first + i) % places) * numbers]!;
  let low = 0;
  let high = count;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (timeOf(middle) <= t) low = middle + 1;
    else high = middle;
  }
  if (low === 0) return null;
  const at = ((first + low - 1) % places) * numbers;
  put(out.ref, data, at + 1);
  put(out.ar[0], data, at + 3);
  put(out.ar[1], data, at + 5);
  out.flag[0] = data[at + 7]!;
  out.flag[1] = data[at + 8]!;
  return out;
}

function dropFirst(history: OfficialsHistory): void {
  history.first = (history.first + 1) % places;
  history.count--;
}

function put(official: MovingOfficial, data: Float64Array, at: number): void {
  official.x = data[at]!;
  official.y = data[at + 1]!;
}
