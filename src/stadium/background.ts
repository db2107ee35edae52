import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  paintNow,
  releaseDrawing,
} from "../platform/canvas.ts";
import { colours } from "../styles/colours.ts";
import { drawBoardFlash, drawBoardLight, drawPitchsideBoards, drawStillBoards } from "./boards.ts";
import { type GroundLight, matchLight } from "./light.ts";
import { stadiumLookKey } from "./look.ts";
import { drawPitchMarkings } from "./markings.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { forgetLabelWidths } from "./pitch_marks.ts";
import { drawnArea, type Edges, standOverhang } from "./stand_plan.ts";
import { paintStands } from "./stands.ts";
import { drawStadiumLight, drawTurf } from "./turf.ts";

/** The painted ground for one size of canvas, overhang included. */
interface PitchPicture {
  width: number;
  height: number;
  s: number;
  look: string;
  light: GroundLight;
  /** grass and stands; boards and markings are drawn over it when they must be sharp or move */
  ground: OffscreenDrawing | null;
  /** what is still to be painted of it, if anything */
  steps: Generator<void> | null;
  /** of a canvas that can wait for the next one */
  waits: Omit<StandIn, "drawing"> | null;
  /** the same with boards and markings, for the plain view */
  complete: OffscreenDrawing | null;
  /** the frame that paints the ground has enough to do: the complete picture comes with the next */
  shown: boolean;
  /** the camera that last looked at it */
  camera: DOMMatrix | null;
  /** what that camera sees, once it stands still */
  still: OffscreenDrawing | null;
}

/** Match, menu and analysis each have their size. */
const mostPictures = 3;

const pictures: PitchPicture[] = [];

/** The last whole ground of a canvas that can wait for its next one, and how much of it lies left of and above it. */
interface StandIn {
  drawing: OffscreenDrawing;
  width: number;
  height: number;
  left: number;
  top: number;
}

let standIn: StandIn | null = null;
/** until then the canvas is dark anyway */
let hasWaited = false;

/** Also called when the typefaces have arrived: the boards are lettered with them. */
export function clearPitchCache(): void {
  for (const { ground, complete, still, waits } of pictures) {
    if (waits && complete) {
      releaseDrawing(standIn?.drawing);
      standIn = { drawing: complete, ...waits };
    } else releaseDrawing(complete);
    releaseDrawing(ground);
    releaseDrawing(still);
  }
  pictures.length = 0;
  forgetLabelWidths();
}

/**
 * `density` is the share of the canvas, along each side, that is drawn on. A new ground takes a slow phone long: where it
 * may come `later`, each call paints a part of it, and the old one stands until it is whole.
 */
export function drawStadiumBackground(
  context: DrawingContext,
  width: number,
  height: number,
  fit: PitchFit,
  density = 1,
  light = matchLight(),
  later = false,
): void {
  const picture = pictureFor(width, height, fit, light);
  const old = standIn?.width === width && standIn.height === height ? standIn : null;
  if (!isPainted(picture, later && (old !== null || !hasWaited))) {
    if (old) context.drawImage(old.drawing.surface, -old.left, -old.top);
    else {
      context.fillStyle = colours.nightOutside;
      context.fillRect(0, 0, width, height);
    }
    return;
  }
  if (standIn) {
    releaseDrawing(standIn.drawing);
    standIn = null;
  }
  if (later && !picture.waits) {
    const { l, t } = standOverhang(fit, height);
    picture.waits = { width, height, left: l, top: t };
    hasWaited = true;
  }
  const camera = context.getTransform();
  if (stands(camera, picture.camera)) {
    picture.still ??= whatCameraSees(density * width + 1, density * height + 1, camera, picture, fit);
    if (picture.still) {
      context.resetTransform();
      context.drawImage(picture.still.surface, 0, 0);
      context.setTransform(camera);
      drawBoardFlash(context, fit);
      return;
    }
  }
  releaseDrawing(picture.still);
  picture.still = null;
  picture.camera = camera;
  drawGround(context, camera, picture, fit, true);
}

function isPainted(picture: PitchPicture, later: boolean): boolean {
  while (picture.steps) {
    if (picture.steps.next().done) picture.steps = null;
    else if (later) {
      paintNow(picture.ground);
      return false;
    }
  }
  return true;
}

/**
 * The whole ground in its own pixels is a picture already. A turned view is not kept: making the picture would hold
 * up the walkout.
 */
const stands = (camera: DOMMatrix, before: DOMMatrix | null): boolean =>
  before !== null &&
  !camera.isIdentity &&
  camera.b === 0 &&
  camera.a === before.a &&
  camera.b === before.b &&
  camera.e === before.e &&
  camera.f === before.f;

function whatCameraSees(
  width: number,
  height: number,
  camera: DOMMatrix,
  picture: PitchPicture,
  fit: PitchFit,
): OffscreenDrawing | null {
  const drawing = makeDrawing(width, height);
  if (drawing) drawGround(drawing.context, camera, picture, fit, false);
  return drawing;
}

/** Leaves the context with the camera's transform. */
function drawGround(
  context: DrawingContext,
  camera: DOMMatrix,
  picture: PitchPicture,
  fit: PitchFit,
  flashes: boolean,
): void {
  const { l, t } = standOverhang(fit, picture.height);
  if (!picture.ground || !covers(picture.ground, l, t, camera, context)) {
    context.resetTransform();
    context.fillStyle = colours.nightOutside;
    context.fillRect(0, 0, context.canvas.width, context.canvas.height);
  }
  context.setTransform(camera);
  if (!picture.ground) return;

  const magnified = Math.hypot(camera.a, camera.b) > 1.005;
  if (!magnified && picture.shown) {
    picture.complete ??= completePicture(picture.ground, fit, l, t, picture.light);
    if (picture.complete) {
      context.drawImage(picture.complete.surface, -l, -t);
      if (flashes) drawBoardFlash(context, fit);
      return;
    }
  }
  picture.shown = true;
  context.drawImage(picture.ground.surface, -l, -t);
  if (flashes) drawPitchsideBoards(context, fit, picture.light);
  else drawStillBoards(context, fit, picture.light);
  drawPitchMarkings(context, fit);
}

/** Whether the ground, with so much of it left of and above the canvas, fills all that the camera shows. */
function covers(
  { surface }: OffscreenDrawing,
  left: number,
  top: number,
  { a, b, c, d, e, f }: DOMMatrix,
  { canvas }: DrawingContext,
): boolean {
  return (
    b === 0 &&
    c === 0 &&
    e <= a * left &&
    f <= d * top &&
    a * (surface.width - left) + e >= canvas.width &&
    d * (surface.height - top) + f >= canvas.height
  );
}

function pictureFor(width: number, height: number, fit: PitchFit, light: GroundLight): PitchPicture {
  for (const picture of pictures) {
    if (
      picture.width === width &&
      picture.height === height &&
      Math.abs(picture.s - fit.s) < 0.0005 &&
      picture.look === stadiumLookKey &&
      picture.light === light
    ) {
      return picture;
    }
  }
  if (pictures.length >= mostPictures || pictures.some(({ look }) => look !== stadiumLookKey))
    clearPitchCache();
  const area = drawnArea(fit, width, height);
  const ground = makeDrawing(area.r - area.l, area.b - area.t);
  const picture: PitchPicture = {
    width,
    height,
    s: fit.s,
    look: stadiumLookKey,
    light,
    ground,
    waits: null,
    steps: ground && paintGround(ground.context, area, width, height, fit, light),
    complete: null,
    shown: false,
    camera: null,
    still: null,
  };
  pictures.push(picture);
  return picture;
}

/** Its origin lies at the left and top overhang, so that the canvas sees the same coordinates. */
function* paintGround(
  context: DrawingContext,
  area: Edges,
  width: number,
  height: number,
  fit: PitchFit,
  light: GroundLight,
): Generator<void> {
  context.translate(-area.l, -area.t);
  const dark = context.createLinearGradient(0, area.t, 0, area.b);
  dark.addColorStop(0, "#0d1a13");
  dark.addColorStop(1, "#08110c");
  context.fillStyle = dark;
  context.fillRect(area.l, area.t, area.r - area.l, area.b - area.t);
  yield* paintStands(context, fit, width, height, light);
  drawTurf(context, fit, light);
  yield;
  drawStadiumLight(context, fit, width, height, light);
  if (light.night) drawBoardLight(context, fit);
}

function completePicture(
  ground: OffscreenDrawing,
  fit: PitchFit,
  left: number,
  top: number,
  light: GroundLight,
): OffscreenDrawing | null {
  const drawing = makeDrawing(ground.surface.width, ground.surface.height);
  if (!drawing) return null;
  const { context } = drawing;
  context.drawImage(ground.surface, 0, 0);
  context.translate(left, top);
  drawStillBoards(context, fit, light);
  drawPitchMarkings(context, fit);
  return drawing;
}
