import type { SimPlayer } from "../records.ts";

/** Players to be had, the best first; who is taken is skipped from then on. */
export class PlayerPool<Entry extends { player: SimPlayer }> {
  /** for each place the next that may be free, itself if it is */
  private readonly next: Int32Array;

  constructor(private readonly entries: readonly Entry[]) {
    this.next = Int32Array.from({ length: entries.length + 1 }, (_, i) => i);
  }

  /** The place of the best of the band, if there is one. */
  peek(lowest: number, highest: number): number | undefined {
    let from = 0;
    let to = this.entries.length;
    while (from < to) {
      const middle = (from + to) >> 1;
      if (this.entries[middle]!.player.ovr > highest) from = middle + 1;
      else to = middle;
    }
    const place = this.find(from);
    const entry = this.entries[place];
    return entry && entry.player.ovr >= lowest ? place : undefined;
  }

  entryAt(place: number): Entry {
    return this.entries[place]!;
  }

  takeAt(place: number): Entry {
    this.next[place] = place + 1;
    return this.entries[place]!;
  }

  rest(): Entry[] {
    return this.entries.filter((_, place) => this.next[place] === place);
  }

  /** The first free place from the given one; the way there is short the next time. */
  private find(place: number): number {
    const { next } = this;
    let free = place;
    while (next[free]! !== free) free = next[free]!;
    for (let at = place; at !== free; ) {
      const following = next[at]!;
      next[at] = free;
      at = following;
    }
    return free;
  }
}

/** By strength, then by who came first. */
export function compareSimPlayers(a: SimPlayer, b: SimPlayer): number {
  return b.ovr - a.ovr || a.lid - b.lid;
}
