import type { DrawingContext } from "../platform/canvas.ts";
import type { StandSection } from "./stand_plan.ts";

/** Blocks of cards in both home colours, held up in the home stands beside the tifo. */
export function drawCardStunt(
  context: DrawingContext,
  sections: readonly StandSection[],
  kit: readonly string[],
  s: number,
  strength: number,
): void {
  const cards = [kit[0] ?? "#c9cfd6", kit[1] ?? "#e9e9e2"];
  for (const { x, y, w, h, team, end } of sections) {
    if (end || team === 1) continue;
    const wide = w > h;
    const length = wide ? w : h;
    /** A rectangle given along the stand and across it. */
    const paint = (along: number, across: number, long: number, deep: number) =>
      wide
        ? context.fillRect(x + along, y + across, long, deep)
        : context.fillRect(x + across, y + along, deep, long);

    const block = (wide ? 4.2 : 3.4) * s;
    context.globalAlpha = 0.62 * strength;
    for (let at = 0, i = 0; at < length; at += block, i++) {
      context.fillStyle = cards[i % 2]!;
      paint(at, 0, Math.min(block, length - at), wide ? h : w);
    }
    context.globalAlpha = 0.18 * strength;
    context.fillStyle = "#000000";
    const row = Math.max(2, 0.7 * s);
    for (let at = 0; at < (wide ? h : w); at += row) paint(0, at, length, 1);
  }
}
