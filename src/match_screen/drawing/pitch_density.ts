import { frameRateCap, storedGfxQuality } from "../../stadium/graphics.ts";
import type { MatchScreen } from "../state.ts";

/** Share of the canvas's pixels, along each side, that a device which falls behind draws a near picture with. */
const nearShare = 0.6;

/** Seconds for which a device must fall behind, to be spared in the rest of the match; a longer stall says nothing. */
const patience = 0.5;
const stall = 0.1;

/** `passed` is the time from one picture of the device to the next, in seconds. */
export function watchPace(screen: MatchScreen, passed: number): void {
  const { match, tacticsOpen, ports, frameClock } = screen;
  if (passed > stall || !match.matchStarted || tacticsOpen || ports.isMenuOpen()) return;
  const due = Math.max(1 / 60, 1 / frameRateCap());
  // one long frame says little either
  frameClock.pace += (Math.min(passed, 2.5 * due) - frameClock.pace) * 0.03;
  frameClock.late = frameClock.pace > 1.15 * due ? frameClock.late + passed : 0;
  if (frameClock.late > patience) match.strainsDevice = true;
}

/** A camera that is near magnifies the painted ground, which fewer pixels show as well. */
export const nearDensity = ({ match }: MatchScreen, isNear: boolean): number =>
  isNear && match.strainsDevice && storedGfxQuality() === "auto" ? nearShare : 1;

export function setPitchDensity(screen: MatchScreen, density: number): void {
  if (density === screen.pitchDensity) return;
  screen.pitchDensity = density;
  screen.page.pitch.style.transform = density < 1 ? `scale(${1 / density})` : "";
}

/**
 * Draws with a share of the canvas's pixels, along each side, which are stretched over its place. The canvas keeps
 * its size: a browser takes long to make a new one.
 */
export function drawWithDensity(screen: MatchScreen, density: number, draw: () => void): void {
  const { pitchContext: context, page } = screen;
  setPitchDensity(screen, density);
  const { width, height } = page.pitch;
  context.save();
  if (density < 1) {
    // a pixel more, for the edge is smoothed with what lies behind it
    context.resetTransform();
    context.beginPath();
    context.rect(0, 0, Math.ceil(density * width) + 1, Math.ceil(density * height) + 1);
    context.clip();
  }
  try {
    draw();
  } catch (error) {
    // a canvas that is given its size forgets every state that the error has left on it
    page.pitch.width = width;
    throw error;
  }
  context.restore();
}
