import { cos, log } from "./exact_math.ts";

/** The generator behind every draw that shapes the game (Mulberry32). */
export class SeededRandom {
  /** set at once: a field that was ever undefined would put each new state on the heap */
  private state = 0;

  constructor(seed: number) {
    this.state = seed >>> 0 || 1;
  }

  /** 0 to below 1 */
  next(): number {
    const s = (this.state + 0x6d2b79f5) >>> 0;
    this.state = s;
    let e = Math.imul(s ^ (s >>> 15), s | 1);
    e ^= e + Math.imul(e ^ (e >>> 7), e | 61);
    return ((e ^ (e >>> 14)) >>> 0) / 4294967296;
  }

  range(a: number, b: number): number {
    return a + (b - a) * this.next();
  }

  chance(p: number): boolean {
    return this.next() < p;
  }

  /** A standard normal value; always takes two draws. */
  gauss(): number {
    const u = Math.max(1e-12, this.next());
    const v = this.next();
    return Math.sqrt(-2 * log(u)) * cos(2 * Math.PI * v);
  }

  pick<T>(list: readonly [T, ...T[]]): T;
  pick<T>(list: readonly T[]): T | undefined;
  pick<T>(list: readonly T[]): T | undefined {
    return list[Math.floor(this.next() * list.length)];
  }
}
