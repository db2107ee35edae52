import { halfwayX } from "../engine/constants.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../platform/canvas.ts";
import type { PitchFit } from "../stadium/pitch_fit.ts";
import { disc, type MenuPicture } from "./picture.ts";

/** Places in pitch metres, and the angles between which each one turns. */
const menuSprinklers = [
  { x: 30, y: 22, from: -2.6, to: 0.9 },
  { x: 75, y: 46, from: 0.5, to: 4 },
  { x: halfwayX, y: 9, from: 0.25, to: 2.9 },
] as const;

const firstWater = 1.4;
const dropsPerSecond = 95;
/** Seconds of its flight that a drop is drawn as. */
const tailTime = 0.05;
/** Wet grass dries by this share every few seconds; without that it would be black after some minutes. */
const drying = { every: 5, share: 0.08 };

interface WaterDrop {
  x: number;
  y: number;
  vx: number;
  vy: number;
  age: number;
  life: number;
}

/** The first `flying` of them are in the air, the others wait to be used again. */
const sprinklerDrops: WaterDrop[] = [];
let flying = 0;

let wetMarks: OffscreenDrawing | null = null;
let wetMarksKey = "";
let dryingIn: number = drying.every;

/** The drawing area may be turned against the canvas, so its size is given. */
export function drawSprinklers(
  { context, ratio, t, dt }: MenuPicture,
  width: number,
  height: number,
  fit: PitchFit,
  running: boolean,
): void {
  const marks = wetMarksFor(width, height);
  if (marks) {
    dryWetMarks(marks, dt);
    context.drawImage(marks.surface, 0, 0);
  }
  if (running && t > firstWater) spray(t, dt);

  context.globalCompositeOperation = "lighter";
  context.strokeStyle = "#d2ecff";
  context.lineWidth = Math.max(0.7 * ratio, 0.09 * fit.s);
  for (let i = 0; i < flying; i++) {
    const drop = sprinklerDrops[i]!;
    drop.age += dt;
    drop.x += drop.vx * dt;
    drop.y += drop.vy * dt;
    if (drop.age >= drop.life) {
      if (marks) wet(marks.context, fit, drop);
      sprinklerDrops[i--] = sprinklerDrops[--flying]!;
      sprinklerDrops[flying] = drop;
      continue;
    }
    const rise = heightOf(drop, drop.age);
    const tail = Math.min(tailTime, drop.age);
    context.globalAlpha = 0.18 + 0.32 * rise;
    context.beginPath();
    context.moveTo(fit.px(drop.x), fit.py(drop.y) - 0.9 * fit.s * rise);
    context.lineTo(
      fit.px(drop.x - tail * drop.vx),
      fit.py(drop.y - tail * drop.vy) - 0.9 * fit.s * heightOf(drop, drop.age - tail),
    );
    context.stroke();
  }
  context.globalAlpha = 1;
  context.globalCompositeOperation = "source-over";

  for (const { x, y } of menuSprinklers) {
    context.fillStyle = "#1b1f1c";
    disc(context, fit.px(x), fit.py(y), Math.max(1.5 * ratio, 0.32 * fit.s));
    context.fillStyle = "rgb(220 230 220 / 0.5)";
    disc(context, fit.px(x), fit.py(y), Math.max(0.8 * ratio, 0.14 * fit.s));
  }
}

/** 0 at the nozzle and on the grass, 1 halfway. */
const heightOf = ({ life }: WaterDrop, age: number): number => Math.sin((Math.PI * age) / life);

function spray(t: number, dt: number): void {
  const count = Math.round(dropsPerSecond * dt);
  menuSprinklers.forEach(({ x, y, from, to }, n) => {
    const turn = Math.floor((9 * t + 7 * n) % 80);
    const nozzle = from + ((to - from) * (turn < 40 ? turn : 80 - turn)) / 40;
    for (let i = 0; i < count; i++) {
      const speed = 8.5 + 3.2 * Math.random();
      const angle = nozzle + (Math.random() - 0.5) * 0.07;
      const drop = (sprinklerDrops[flying] ??= { x, y, vx: 0, vy: 0, age: 0, life: 0 });
      flying++;
      drop.vx = speed * Math.cos(angle);
      drop.vy = speed * Math.sin(angle);
      // a frame's drops have left one after the other
      drop.age = dt * Math.random();
      drop.x = x + drop.age * drop.vx;
      drop.y = y + drop.age * drop.vy;
      drop.life = 0.75 + 0.45 * Math.random();
    }
  });
}

function wetMarksFor(width: number, height: number): OffscreenDrawing | null {
  const key = `${width}x${height}`;
  if (key !== wetMarksKey) {
    releaseDrawing(wetMarks);
    wetMarks = makeDrawing(width, height);
    wetMarksKey = key;
    flying = 0;
  }
  return wetMarks;
}

function wet(context: DrawingContext, fit: PitchFit, { x, y }: WaterDrop): void {
  context.fillStyle = "rgb(0 18 6 / 0.05)";
  disc(context, fit.px(x), fit.py(y), 0.35 * fit.s);
}

function dryWetMarks({ context, surface }: OffscreenDrawing, dt: number): void {
  dryingIn -= dt;
  if (dryingIn > 0) return;
  dryingIn = drying.every;
  context.globalCompositeOperation = "destination-out";
  context.fillStyle = `rgb(0 0 0 / ${drying.share})`;
  context.fillRect(0, 0, surface.width, surface.height);
  context.globalCompositeOperation = "source-over";
}
