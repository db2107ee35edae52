/*
 * Paints the menu's weather on a frame, from a faint sun through clouds and rain to lightning. The
 * level kept between frames glides toward the mood in skyState, and the layers take their
 * strengths from that one number, so they fade into each other. Lightning is timed in menu time,
 * which drawMenuWeather must set right before drawLightning reads it.
 */
import { clamp } from "../model/clamp.ts";
import { cachedLayerCanvas, type MenuPicture } from "./picture.ts";
import { Rainfall } from "./rain.ts";
import { skyState } from "./sky.ts";

/**
 * Just past the 0.24 + 0.45 = 0.69 seconds at which flashStrength reaches 0, so a flash does not
 * end with a jump.
 */
const flashEnd = 0.7;

const rainfall = new Rainfall();
/** Follows the sky's mood. */
let menuSkyLevel = 1;
/** Seconds of menu time, and of the flash that runs (-1: none). */
let nextLightningAt = 6;
let lightningPhase = -1;
let lastTime = 0;

export const skyLevel = (): number => menuSkyLevel;

export function drawMenuWeather(picture: MenuPicture): void {
  const { context, width, height, t, dt, still } = picture;
  // Goes a share of the remaining way, about 0.027 at 60 frames a second; the cap at 1 keeps a
  // long frame from shooting past the mood.
  menuSkyLevel += (skyState.sky - menuSkyLevel) * Math.min(1, 1.6 * dt);
  // The layers set in one level apart: at 3 the clouds are full, rain is at 0.8 and storm still at
  // 0.
  const clouds = clamp(menuSkyLevel - 1.2, 0, 1);
  const rain = clamp(menuSkyLevel - 2.2, 0, 1);
  const storm = clamp(menuSkyLevel - 3.2, 0, 1);

  if (menuSkyLevel < 0.9) drawSun(picture, 0.9 - menuSkyLevel);
  if (clouds > 0) drawClouds(picture, clouds);
  if (rain > 0) {
    rainfall.draw(picture, {
      drops: Math.round(still ? 50 * rain + 60 * storm : 130 * rain + 230 * storm),
      splashesPerSecond: still ? 0 : 24 * rain + 50 * storm,
      slant: 0.26 + 0.22 * storm,
      alpha: 0.6 + 0.4 * rain,
    });
    context.fillStyle = `rgb(30 58 86 / ${0.1 * rain})`;
    context.fillRect(0, 0, width, height);
  }

  // the menu's clock starts anew when it opens again
  if (t < lastTime) nextLightningAt = Math.min(nextLightningAt, t + 6);
  lastTime = t;
  if (storm > 0.5 && !still) drawLightning(picture, storm);
  else if (lightningPhase >= 0 || nextLightningAt < t) {
    // Drops a flash cut short and keeps the next one up to 4 seconds ahead, so that a gathering
    // storm does not open with one long overdue.
    lightningPhase = -1;
    nextLightningAt = t + 4;
  }
}

/** A soft round spot in one colour, stretched over whatever it lights or darkens. */
function softSpot(kind: string, colour: string) {
  const size = 256;
  return cachedLayerCanvas(kind, colour, size, size, (layer) => {
    const half = size / 2;
    const light = layer.createRadialGradient(half, half, 0, half, half, half);
    light.addColorStop(0, `rgb(${colour})`);
    light.addColorStop(1, `rgb(${colour} / 0)`);
    layer.fillStyle = light;
    layer.fillRect(0, 0, size, size);
  });
}

function drawSun({ context, width, height }: MenuPicture, strength: number): void {
  const glow = softSpot("sun", "255 236 190");
  if (!glow) return;
  const radius = 0.6 * Math.max(width, height);
  context.globalAlpha = 0.09 * strength;
  context.drawImage(glow, width / 2 - radius, 0.45 * height - radius, 2 * radius, 2 * radius);
  context.globalAlpha = 1;
}

function drawClouds({ context, width, height, t }: MenuPicture, amount: number): void {
  const shadow = softSpot("cloud", "4 7 10");
  if (!shadow) return;
  context.globalAlpha = 0.34 * amount;
  for (let i = 0; i < 5; i++) {
    const radius = Math.max(width, height) * (0.32 + 0.09 * (i % 3));
    // The centre drifts from -0.3 to 1.3 widths and starts again at the left. At t = 0 cloud 2
    // stands at 0.54 - 0.3 = 0.24 of the width.
    const x = Math.trunc((((t * (0.012 + 0.003 * i) + 0.27 * i) % 1.6) - 0.3) * width);
    const y = height * (0.18 + 0.17 * i) + 0.05 * height * Math.sin(0.07 * t + i);
    context.drawImage(shadow, x - radius, y - radius, 2 * radius, 2 * radius);
  }
  context.globalAlpha = 1;
}

function drawLightning({ context, width, height, t, dt }: MenuPicture, storm: number): void {
  if (lightningPhase < 0) {
    if (t <= nextLightningAt) return;
    lightningPhase = 0;
  }
  lightningPhase += dt;
  context.fillStyle = `rgb(232 240 255 / ${flashStrength(lightningPhase) * storm})`;
  context.fillRect(0, 0, width, height);
  if (lightningPhase >= flashEnd) {
    lightningPhase = -1;
    nextLightningAt = t + 5 + 6 * Math.random();
  }
}

/** Two strokes and an afterglow. */
function flashStrength(phase: number): number {
  if (phase < 0.07) return 0.5;
  if (phase < 0.13) return 0.05;
  if (phase < 0.24) return 0.36;
  return Math.max(0, 0.36 * (1 - (phase - 0.24) / 0.45));
}
