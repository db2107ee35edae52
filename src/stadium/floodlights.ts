import { clamp } from "../model/clamp.ts";

/** How dark the ground is and how strong the flash of a bank of lamps, each 0 to 1. */
interface FloodlightState {
  dark: number;
  flash: number;
}

/** Seconds from the first lamp to full light. */
export const floodlightsFull = 1.3;

/** When each bank of lamps comes on, and the darkness it leaves. */
export const lampBanks = [
  { at: 0.3, dark: 0.62 },
  { at: 0.65, dark: 0.34 },
  { at: 1, dark: 0.12 },
] as const;
const darkness = 0.9;
const lampFlash = { strength: 0.1, seconds: 0.25 } as const;

export function floodlightState(t: number): FloodlightState {
  let dark: number = darkness;
  let flash = 0;
  for (const bank of lampBanks) {
    if (t < bank.at) break;
    dark = bank.dark;
    flash = Math.max(flash, lampFlash.strength * (1 - (t - bank.at) / lampFlash.seconds));
  }
  const last = lampBanks[2];
  if (t > last.at) dark = last.dark * clamp((floodlightsFull - t) / (floodlightsFull - last.at), 0, 1);
  return { dark, flash };
}

/** A match by day only comes out of the dark of the page before it. */
export const daylightState = (t: number): FloodlightState => ({
  dark: darkness * clamp(1 - t / lampBanks[1].at, 0, 1),
  flash: 0,
});
