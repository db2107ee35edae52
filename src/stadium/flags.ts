import type { TeamNumber } from "../engine/match_state.ts";
import { clamp } from "../model/clamp.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  paintNow,
  releaseDrawing,
} from "../platform/canvas.ts";
import { cameraAngle } from "./projection.ts";

/** Metres of cloth, and pixels per metre of the pictures kept of it. */
const clothWidth = 3.6;
const clothHeight = 2.4;
const scale = 16;
/** Metres by which the free edge flaps, and from the fan's hands to the lower edge of the cloth. */
const flap = 0.3;
const pole = 1.2;
/** Pictures of one wave, side by side. */
const frames = 16;
const frameWidth = Math.round(clothWidth * scale);
const frameHeight = (clothHeight + 2 * flap) * scale;

/** A big flag in an end, in canvas pixels. */
export interface FanFlag {
  x: number;
  y: number;
  team: TeamNumber;
  phase: number;
  cloth: number;
}

type Pattern = (context: DrawingContext, w: number, h: number) => void;

const patterns: readonly Pattern[] = [
  (context, w, h) => context.fillRect(0, h / 2, w, h / 2),
  (context, w, h) => {
    for (let i = 1; i < 5; i += 2) context.fillRect(0, (i * h) / 5, w, h / 5);
  },
  (context, w, h) => {
    context.fillRect(0.4 * w, 0, 0.2 * w, h);
    context.fillRect(0, 0.35 * h, w, 0.3 * h);
  },
  (context, w, h) => {
    context.beginPath();
    context.moveTo(0, 0);
    context.lineTo(w, h);
    context.lineTo(0, h);
    context.fill();
  },
];

/** The cloths of one side, each as a strip of pictures of its wave. */
export function makeFlagCloths(kit: readonly string[]): (OffscreenDrawing | null)[] {
  const flat = makeDrawing(frameWidth, clothHeight * scale);
  if (!flat) return [];
  const cloths = patterns.map((paint) => {
    const { context, surface } = flat;
    context.fillStyle = kit[0] ?? "#c9cfd6";
    context.fillRect(0, 0, surface.width, surface.height);
    context.fillStyle = kit[1] ?? "#e9e9e2";
    paint(context, surface.width, surface.height);
    return waveCloth(flat);
  });
  releaseDrawing(flat);
  return cloths;
}

function waveCloth({ surface }: OffscreenDrawing): OffscreenDrawing | null {
  const strip = makeDrawing(frames * frameWidth, frameHeight);
  if (!strip) return null;
  const { context } = strip;
  const { width, height } = surface;
  for (let frame = 0; frame < frames; frame++) {
    for (let x = 0; x < width; x += 2) {
      const along = x / width;
      const angle = (2 * Math.PI * frame) / frames - 5 * along;
      const y = (flap + Math.sin(angle) * flap * (0.2 + 0.8 * along)) * scale;
      context.drawImage(surface, x, 0, 2, height, frame * width + x, y, 2, height);
      context.fillStyle = `rgba(0,0,0,${0.14 - 0.14 * Math.cos(angle)})`;
      context.fillRect(frame * width + x, y, 2, height);
    }
  }
  paintNow(strip);
  return strip;
}

/** `up` is how far it is raised, 0 to 1. */
export function drawFanFlag(
  context: DrawingContext,
  flag: FanFlag,
  cloths: readonly (OffscreenDrawing | null)[],
  s: number,
  seconds: number,
  up: number,
): void {
  const cloth = cloths[flag.cloth % patterns.length];
  if (!cloth || up <= 0.02) return;
  const swing = seconds * 1.7 + flag.phase;
  const tipX = 1.5 * Math.sin(swing) * up * s;
  const tipY = -(pole + clothHeight) * up * s;
  context.save();
  context.translate(flag.x, flag.y);
  context.rotate(-cameraAngle);
  context.strokeStyle = "rgba(222,214,190,0.8)";
  context.lineWidth = Math.max(0.8, 0.09 * s);
  context.beginPath();
  context.moveTo(0, 0);
  context.lineTo(tipX, tipY);
  context.stroke();

  context.translate(tipX, tipY - flap * s);
  // the cloth trails behind the swinging pole, and is seen from its edge as that turns back
  context.scale(-clamp(2.5 * Math.cos(swing), -1, 1) * up, 1);
  const frame = Math.floor((((seconds * 1.1 + flag.phase) % 1) + 1) * frames) % frames;
  const h = cloth.surface.height;
  context.drawImage(
    cloth.surface,
    frame * frameWidth,
    0,
    frameWidth,
    h,
    0,
    0,
    clothWidth * s,
    (h / scale) * s,
  );
  context.restore();
}
