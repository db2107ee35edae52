/*
 * Picks random spots for flares in the front rows of the end stands and paints the flickering
 * light of one such spot. placeFlares takes its randomness from the caller, and gives each spot a
 * phase that drawFlareGlow later uses to flicker out of step with the others. A single glow
 * picture is shared by all spots.
 */
import { halfwayX } from "../engine/constants.ts";
import type { TeamNumber } from "../engine/match_state.ts";
import type { DrawingContext, OffscreenDrawing } from "../platform/canvas.ts";
import { makeGlow, stampGlow } from "./glow.ts";
import type { PitchFit } from "./pitch_fit.ts";
import type { StandSection } from "./stand_plan.ts";

/** Where a flare may burn, in canvas pixels. */
export interface FlareSpot {
  x: number;
  y: number;
  team: TeamNumber;
  phase: number;
}

/** Along the front rows of both ends, one to nine metres. */
export function placeFlares(
  fit: PitchFit,
  height: number,
  sections: readonly StandSection[],
  random: () => number,
): FlareSpot[] {
  const flares: FlareSpot[] = [];
  for (const { x, y, w, h, team, end } of sections) {
    if (!end || team < 0 || w < 2) continue;
    // Left of halfway the front rows are at a section's right edge, so the distance into the stand
    // is measured from there.
    const left = x < fit.px(halfwayX);
    const top = Math.max(0, y);
    const extent = Math.min(height, y + h) - top;
    if (extent < 2) continue;
    // One flare to about nine metres but never under two: 45 visible metres give five.
    const count = Math.max(2, Math.round(extent / fit.s / 9));
    for (let i = 0; i < count; i++) {
      const into = (0.9 + 3.4 * random()) * fit.s;
      flares.push({
        x: left ? x + w - into : x + into,
        y: top + (extent * (i + 0.3 + 0.4 * random())) / count,
        team: team as TeamNumber,
        phase: 10 * random(),
      });
    }
  }
  return flares;
}

let light: OffscreenDrawing | null = null;

export function drawFlareGlow(
  context: DrawingContext,
  { x, y, phase }: FlareSpot,
  now: number,
  s: number,
  intensity: number,
): void {
  if (intensity <= 0) return;
  light ??= makeGlow(
    [0, "rgba(255,244,190,0.95)"],
    [0.18, "rgba(255,146,48,0.75)"],
    [0.55, "rgba(190,24,14,0.25)"],
    [1, "rgba(150,10,8,0)"],
  );
  // Swings between 0.44 and 1, as the two waves together take off or add at most 0.28.
  const flicker = 0.72 + 0.18 * Math.sin(0.031 * now + phase) + 0.1 * Math.sin(0.087 * now + 3 * phase);
  stampGlow(context, light, x, y, 2.2 * 2.6 * flicker * s, intensity);
}
