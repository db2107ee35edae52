import { clamp } from "../model/clamp.ts";
import { cachedLayerCanvas, type MenuPicture } from "./picture.ts";
import { skyState } from "./sky.ts";

interface RainDrop {
  x: number;
  y: number;
  /** pixels a second */
  v: number;
  length: number;
  alpha: number;
}

interface Splash {
  x: number;
  y: number;
  age: number;
}

const splashLife = 0.4;
const flashEnd = 0.7;

const rainDrops: RainDrop[] = [];
let rainSplashes: Splash[] = [];
/** Follows the sky's mood. */
let menuSkyLevel = 1;
/** Seconds of menu time, and of the flash that runs (-1: none). */
let nextLightningAt = 6;
let lightningPhase = -1;
let lastTime = 0;

export const skyLevel = (): number => menuSkyLevel;

export function drawMenuWeather(picture: MenuPicture): void {
  const { context, width, height, t, dt, still } = picture;
  menuSkyLevel += (skyState.sky - menuSkyLevel) * Math.min(1, 1.6 * dt);
  const clouds = clamp(menuSkyLevel - 1.2, 0, 1);
  const rain = clamp(menuSkyLevel - 2.2, 0, 1);
  const storm = clamp(menuSkyLevel - 3.2, 0, 1);

  if (menuSkyLevel < 0.9) drawSun(picture, 0.9 - menuSkyLevel);
  if (clouds > 0) drawClouds(picture, clouds);
  fillRain(picture, rain, storm);
  if (rainDrops.length > 0) {
    drawRain(picture, rain, storm);
    if (!still) drawSplashes(picture, 24 * rain + 50 * storm);
    context.fillStyle = `rgb(30 58 86 / ${0.1 * rain})`;
    context.fillRect(0, 0, width, height);
  } else rainSplashes = [];

  // the menu's clock starts anew when it opens again
  if (t < lastTime) nextLightningAt = Math.min(nextLightningAt, t + 6);
  lastTime = t;
  if (storm > 0.5 && !still) drawLightning(picture, storm);
  else if (lightningPhase >= 0 || nextLightningAt < t) {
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
    const x = Math.trunc((((t * (0.012 + 0.003 * i) + 0.27 * i) % 1.6) - 0.3) * width);
    const y = height * (0.18 + 0.17 * i) + 0.05 * height * Math.sin(0.07 * t + i);
    context.drawImage(shadow, x - radius, y - radius, 2 * radius, 2 * radius);
  }
  context.globalAlpha = 1;
}

function fillRain({ width, height, ratio, still }: MenuPicture, rain: number, storm: number): void {
  const wanted = rain === 0 ? 0 : Math.round(still ? 50 * rain + 60 * storm : 130 * rain + 230 * storm);
  while (rainDrops.length < wanted) {
    rainDrops.push({
      x: 1.3 * width * Math.random(),
      y: height * Math.random(),
      v: height * (1.1 + 0.6 * Math.random()),
      length: (14 + 14 * Math.random()) * ratio,
      alpha: 0.18 + 0.22 * Math.random(),
    });
  }
  rainDrops.length = wanted;
}

function drawRain({ context, width, height, ratio, dt }: MenuPicture, rain: number, storm: number): void {
  const slant = 0.26 + 0.22 * storm;
  context.lineCap = "round";
  context.lineWidth = Math.max(1, 1.1 * ratio);
  context.strokeStyle = "#c4dcf0";
  for (const drop of rainDrops) {
    drop.y += drop.v * dt;
    drop.x -= drop.v * dt * slant;
    if (drop.y > height + drop.length || drop.x < -drop.length) {
      drop.y = -drop.length - 0.2 * height * Math.random();
      drop.x = 1.3 * width * Math.random();
    }
    context.globalAlpha = drop.alpha * (0.6 + 0.4 * rain);
    context.beginPath();
    context.moveTo(drop.x, drop.y);
    context.lineTo(drop.x + drop.length * slant, drop.y - drop.length);
    context.stroke();
  }
  context.globalAlpha = 1;
}

function drawSplashes({ context, width, height, ratio, dt }: MenuPicture, perSecond: number): void {
  const expected = perSecond * dt;
  const count = Math.floor(expected) + (Math.random() < expected % 1 ? 1 : 0);
  for (let i = 0; i < count; i++) {
    rainSplashes.push({ x: width * Math.random(), y: height * Math.random(), age: 0 });
  }
  context.lineWidth = Math.max(1, 0.9 * ratio);
  context.strokeStyle = "#cee4f4";
  for (const splash of rainSplashes) {
    splash.age += dt;
    const k = Math.min(1, splash.age / splashLife);
    context.globalAlpha = 0.32 * (1 - k);
    context.beginPath();
    context.ellipse(splash.x, splash.y, (2 + 7 * k) * ratio, (1.2 + 4 * k) * ratio, 0, 0, 2 * Math.PI);
    context.stroke();
  }
  context.globalAlpha = 1;
  // they are in the order of their age
  while (rainSplashes[0] && rainSplashes[0].age >= splashLife) rainSplashes.shift();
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
