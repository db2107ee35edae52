import { halfwayX } from "../../engine/constants.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import { type PitchFit, pitchViewBox } from "../../stadium/pitch_fit.ts";
import { standGeometry, type ViewRect } from "../../stadium/stand_plan.ts";
import { tifoArea } from "../../stadium/tifo.ts";
import { holdInView } from "../drawing/camera.ts";
import { walkoutTiming } from "../dressing_room/walkout.ts";

/** Focus in canvas pixels, zoom, and turn in radians. */
export interface SceneCamera {
  fx: number;
  fy: number;
  z: number;
  angle: number;
}

/** Seconds on the tifo, of the turn away from it, and into that the beginning and length of the way back out. */
const tifoCameraTiming = { hold: 2.15, turn: 1, outFrom: 0.55, out: 0.7 } as const;

/** When the line-up board follows a tifo. */
export const tifoBoardTime = tifoCameraTiming.hold + 0.85 * tifoCameraTiming.turn;
export const tifoHold = tifoCameraTiming.hold;

/** The camera of the walkout; with a tifo it begins on the home end, turned so that the stand fills the picture. */
export function walkoutCamera(
  fit: PitchFit,
  width: number,
  height: number,
  t: number,
  zoom: number,
  tifo: boolean,
): SceneCamera {
  const { x0, x1, y0, y1 } = pitchViewBox;
  const camera: SceneCamera = { fx: width / 2, fy: height / 2, z: zoom, angle: 0 };
  if (zoom > 1.001) {
    camera.fx = holdInView(fit.px(halfwayX), fit.px(x0), fit.px(x1), width / (2 * zoom));
    camera.fy = holdInView(fit.py(walkoutTiming.lineY - 2), fit.py(y0), fit.py(y1), height / (2 * zoom));
  }
  if (!tifo) return camera;
  const { s } = fit;
  const standZoom = tifoZoom(fit);
  const outer = fit.px(x0) - (standGeometry.apron + standGeometry.depth) * s;
  const standX = outer + height / (2 * standZoom) - 1.6 * s;
  const standY = fit.py((tifoArea.y0 + tifoArea.y1) / 2);
  const { hold, turn, outFrom, out } = tifoCameraTiming;
  const turned = ease((t - hold) / turn);
  const away = ease((t - hold - outFrom) / out);
  camera.fx = standX + (camera.fx - standX) * turned;
  camera.fy = standY + (camera.fy - standY) * turned;
  camera.z = standZoom + (zoom - standZoom) * away;
  camera.angle = (Math.PI / 2) * (1 - turned);
  return camera;
}

/** Magnified so far, the home end fills the width of the canvas. */
const tifoZoom = ({ width, s }: PitchFit): number => width / ((tifoArea.y1 - tifoArea.y0 + 5) * s);

/**
 * The share of the canvas's pixels, along each side, that the picture needs while the camera of the walkout leaves
 * the tifo: it magnifies pictures painted for the whole ground. More pixels would show no more of them, and a turned
 * picture is dear to draw.
 */
export const neededDensity = ({ z, angle }: SceneCamera, canvasPixelRatio: number): number =>
  // never coarser than the page itself
  z > 1.2 || angle > 0 ? clamp(1 / z, 1 / canvasPixelRatio, 1) : 1;

/** Scales and turns the picture about the focus, which comes to the middle of the canvas. */
export function applySceneCamera(
  context: CanvasRenderingContext2D,
  { width, height }: PitchFit,
  { fx, fy, z, angle }: SceneCamera,
  density: number,
): void {
  const a = density * z * Math.cos(angle);
  const b = density * z * Math.sin(angle);
  const x = (density * width) / 2;
  const y = (density * height) / 2;
  context.setTransform(a, b, -b, a, x - a * fx + b * fy, y - b * fx - a * fy);
}

/** What the camera shows, as a box in canvas pixels. */
export function sceneViewRect(width: number, height: number, { fx, fy, z, angle }: SceneCamera): ViewRect {
  const halfWidth = width / (2 * z);
  const halfHeight = height / (2 * z);
  const cos = Math.abs(Math.cos(angle));
  const sin = Math.abs(Math.sin(angle));
  const w = cos * halfWidth + sin * halfHeight;
  const h = sin * halfWidth + cos * halfHeight;
  return { x: fx - w, y: fy - h, w: 2 * w, h: 2 * h };
}
