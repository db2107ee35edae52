/*
 * Works out where the seats of a stand block lie and how each looks, and hands them to a visitor
 * instead of drawing them. The walk goes row by row from the block's edge; the section under a
 * seat picks the palette, which comes from the current stadium look or falls back to neutral
 * colours.
 */
import { halfwayX } from "../engine/constants.ts";
import { stadiumLook } from "./look.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { isStairAisle, type StandBlock, type StandSection, standGeometry, standRows } from "./stand_plan.ts";

/** A seat at its place on the canvas: who wears what, and how strongly it shows; null is an empty seat. */
type SeatVisitor = (x: number, y: number, colour: string | null, alpha: number) => void;

interface SeatColours {
  home: readonly string[];
  away: readonly string[];
  mixed: readonly string[];
}

const white = "#e9e9e2";
const grey = "#8a8f99";
const neutralSeats = [
  "#c9cfd6",
  "#8a8f99",
  "#e9e9e2",
  "#7d8a96",
  "#a9b1a6",
  "#6f7c86",
  "#b7ad9c",
  "#d5d8d0",
] as const;

/** What the fans of a side wear: mostly its first colour. */
function seatPalette(kit: readonly string[]): string[] {
  const first = kit[0] ?? "#c9cfd6";
  const second = kit[1] ?? kit[0] ?? white;
  // Repeats act as weights in an even pick: half first colour, three in ten second. A kit of one
  // colour fills eight of the ten places with it.
  return [first, first, first, first, first, second, second, second, white, grey];
}

/** Visits the seats of a stand. The same random numbers seat the same crowd. */
export function layOutSeats(
  fit: PitchFit,
  block: StandBlock,
  sections: readonly StandSection[],
  random: () => number,
  visit: SeatVisitor,
): void {
  const { s } = fit;
  const { horiz, edge, dir } = block;
  const row = standGeometry.row * s;
  const from = horiz ? block.x : block.y;
  const to = from + (horiz ? block.w : block.h);
  const centre = horiz ? fit.px(halfwayX) : fit.py(34);
  const seats = seatColours();
  const fill = stadiumLook?.fill ?? 0.82;
  const [least, more] = stadiumLook ? [0.22, 0.2] : [0.16, 0.16];
  const spacing = Math.max(2, 0.55 * s);

  for (let r = 0, rows = standRows(block, s); r < rows; r++) {
    // The side of the row with the smaller coordinate, whichever way the rows grow: for the other
    // direction row 0 spans edge - row to edge.
    const near = dir === 1 ? edge + r * row : edge - (r + 1) * row;
    for (let at = from + random() * spacing; at < to; at += spacing * (0.7 + 0.6 * random())) {
      const across = near + (0.1 + 0.3 * random()) * row;
      const empty = random() > fill;
      // Tested after the draws above, so an aisle place uses up random numbers too. Moving this
      // test would reseat the rest of the crowd.
      if (isStairAisle((at - centre) / s)) continue;
      const x = horiz ? at : across;
      const y = horiz ? across : at;
      if (empty) {
        visit(x, y, null, 0.1);
        continue;
      }
      const team = teamAt(sections, x, y);
      const palette = team === 0 ? seats.home : team === 1 ? seats.away : seats.mixed;
      visit(x, y, palette[Math.floor(random() * palette.length)] ?? white, least + more * random());
    }
  }
}

function seatColours(): SeatColours {
  if (!stadiumLook) return { home: neutralSeats, away: neutralSeats, mixed: neutralSeats };
  const home = seatPalette(stadiumLook.home);
  const away = seatPalette(stadiumLook.away);
  // Two home seats to each away seat: 20 and 10 of the 32 entries.
  return { home, away, mixed: [...home, ...home, ...away, grey, "#5d646c"] };
}

function teamAt(sections: readonly StandSection[], x: number, y: number): number {
  for (const { x: left, y: top, w, h, team } of sections) {
    // The far sides are excluded, so a seat on a shared border falls to one section. Outside them
    // all, -1 leads to the mixed palette.
    if (x >= left && x < left + w && y >= top && y < top + h) return team;
  }
  return -1;
}
