import { frameRateCap, storedGfxQuality } from "../graphics.ts";
import type { MatchScreen } from "../state.ts";
import { cameraTransform } from "./camera.ts";

/** Share of the canvas's pixels, along each side, that a device which falls behind draws a near picture with. */
const nearShare = 0.6;

/** Seconds from frame to frame that tell of a device which falls behind. */
const slowPace = (): number => Math.max(0.021, 1.3 / frameRateCap());

/** A device that has fallen behind once is spared in the rest of the match, before it does so again. */
export function watchPace(screen: MatchScreen, passed: number): void {
  screen.pace += (passed - screen.pace) * 0.06;
  if (screen.match.matchStarted && screen.pace > slowPace()) screen.match.strainsDevice = true;
}

/** For the match's own camera: when it is near, it magnifies the painted ground, which fewer pixels show as well. */
export const nearDensity = (screen: MatchScreen): number =>
  screen.match.strainsDevice && cameraTransform(screen) && storedGfxQuality() === "auto" ? nearShare : 1;

/**
 * Draws with a share of the canvas's pixels, along each side, which are stretched over its place. The canvas keeps
 * its size: a browser takes long to make a new one.
 */
export function drawWithDensity(screen: MatchScreen, density: number, draw: () => void): void {
  const { pitchContext: context, page } = screen;
  if (density !== screen.pitchDensity) {
    screen.pitchDensity = density;
    page.pitch.style.transform = density < 1 ? `scale(${1 / density})` : "";
  }
  context.save();
  if (density < 1) {
    // a pixel more, for the edge is smoothed with what lies behind it
    const { width, height } = page.pitch;
    context.resetTransform();
    context.beginPath();
    context.rect(0, 0, Math.ceil(density * width) + 1, Math.ceil(density * height) + 1);
    context.clip();
  }
  try {
    draw();
  } finally {
    context.restore();
  }
}
