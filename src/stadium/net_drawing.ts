/*
 * Turns the node positions of a goal net into canvas pixels and strokes its strings, their shadows
 * and the highlights of strained strings. Both projections write to the same list of pixels, and
 * the strokes read whatever was put there last. So project first, draw everything that belongs to
 * that projection, and only then project the other goal or the shadow.
 */
import { pitchCentreY, pitchLength } from "../engine/constants.ts";
import { clamp } from "../model/clamp.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { type GoalSide, goalNetMesh, type NetPanel } from "./net_mesh.ts";
import { type GoalNetSim, netStep } from "./net_sim.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { projectedX, projectedY } from "./projection.ts";

/**
 * Two numbers for each node, x then y, under the node numbers of the mesh.
 */
const nodePixels = new Float64Array(2 * goalNetMesh.n);
const strains = new Float64Array(goalNetMesh.n);

export const pitchX = (side: GoalSide, u: number): number => (side === 1 ? pitchLength + u : -u);

/** Canvas pixels of a point in goal-local metres. */
export const screenX = (fit: PitchFit, side: GoalSide, u: number, z: number): number =>
  fit.px(projectedX(pitchX(side, u), z));

export const screenY = (fit: PitchFit, v: number, z: number): number =>
  fit.py(projectedY(pitchCentreY + v, z));

/** How fine the net is drawn: pixels of a cell, every how-manieth line, and how strongly lines between them. */
export function netDetail(fit: PitchFit, zoom: number): { cell: number; step: number; midlines: number } {
  // A cell is 0.3 metres wide. At 10 pixels a metre and zoom 1 it takes 3 pixels, so every second
  // line is drawn and no midlines; at zoom 3 it takes 9, which gives every line and midlines at
  // 0.4.
  const cell = 0.3 * fit.s * zoom;
  return { cell, step: cell < 2.2 ? 3 : cell < 4 ? 2 : 1, midlines: clamp((cell - 7) / 5, 0, 1) };
}

/** The same for the shadows on the grass, shifted by so much for a metre of height. */
export function projectNetShadow(
  fit: PitchFit,
  side: GoalSide,
  positions: Float64Array,
  skew: { x: number; y: number },
): void {
  // Height becomes a shift along the ground: with a skew of 0.5 in x, a node 2 metres up casts its
  // shadow 1 metre to the right.
  for (let node = 0; node < goalNetMesh.n; node++) {
    const z = positions[3 * node + 2]!;
    nodePixels[2 * node] = fit.px(pitchX(side, positions[3 * node]!) + skew.x * z);
    nodePixels[2 * node + 1] = fit.py(pitchCentreY + positions[3 * node + 1]! + skew.y * z);
  }
}

/** Works out where the nodes lie on the canvas, for the strings drawn next. */
export function projectNetNodes(fit: PitchFit, side: GoalSide, positions: Float64Array): void {
  for (let node = 0; node < goalNetMesh.n; node++) {
    const z = positions[3 * node + 2]!;
    nodePixels[2 * node] = screenX(fit, side, positions[3 * node]!, z);
    nodePixels[2 * node + 1] = screenY(fit, positions[3 * node + 1]!, z);
  }
}

type PanelParts = "lines" | "midlines" | "both";

/**
 * The line width is left to the caller; only the colour is set here.
 */
export function strokeNetPanel(
  context: DrawingContext,
  panel: NetPanel,
  step: number,
  parts: PanelParts,
  colour: string,
): void {
  tracePanel(context, panel, step, parts);
  context.strokeStyle = colour;
  context.stroke();
}

function tracePanel(context: DrawingContext, panel: NetPanel, step: number, parts: PanelParts): void {
  const { cols, rows } = panel;
  context.beginPath();
  if (parts !== "midlines") {
    // Along a row the grid index grows by 1, along a column by the number of columns.
    for (let j = 0; j < rows; j = nextLine(j, rows, step)) traceLine(context, panel, j * cols, 1, cols, 0);
    for (let i = 0; i < cols; i = nextLine(i, cols, step)) traceLine(context, panel, i, cols, rows, 0);
  }
  if (parts !== "lines") {
    // The step is ignored here: each gap between neighbouring lines gets its midline, and the last
    // line has no neighbour to pair with.
    for (let j = 0; j + 1 < rows; j++) traceLine(context, panel, j * cols, 1, cols, cols);
    for (let i = 0; i + 1 < cols; i++) traceLine(context, panel, i, cols, rows, 1);
  }
}

/** Every so-manieth grid line, and always the last one. */
export function nextLine(line: number, count: number, step: number): number {
  // With 9 lines and a step of 3 this visits 0, 3, 6 and 8, then returns 9, which ends the loop.
  // The edge of a panel is thus drawn at any step.
  return line < count - 1 ? Math.min(line + step, count - 1) : count;
}

/** A line through grid points; with a neighbour offset, halfway between two lines. */
function traceLine(
  context: DrawingContext,
  { ids }: NetPanel,
  first: number,
  stride: number,
  count: number,
  neighbour: number,
): void {
  // A neighbour offset of 0 averages a point with itself and so gives the grid line.
  for (let k = 0, at = first; k < count; k++, at += stride) {
    const a = 2 * ids[at]!;
    const b = 2 * ids[at + neighbour]!;
    const x = (nodePixels[a]! + nodePixels[b]!) / 2;
    const y = (nodePixels[a + 1]! + nodePixels[b + 1]!) / 2;
    if (k === 0) context.moveTo(x, y);
    else context.lineTo(x, y);
  }
}

/**
 * Opacities of the highlights, which also serve to sort strings into levels, so they must rise.
 */
const strainLevels = [0.12, 0.25, 0.42, 0.65] as const;

/** Strings that move or are stretched catch the light. */
export function drawNetStrain(context: DrawingContext, sim: GoalNetSim, step: number, width: number): void {
  if (!measureStrain(sim)) return;
  context.lineWidth = 1.35 * width;
  // Each level walks the whole net again but needs only one stroke, as a path can have just one
  // colour.
  for (let level = 0; level < strainLevels.length; level++) {
    context.beginPath();
    for (const { ids, cols, rows } of goalNetMesh.panels) {
      for (let j = 0; j < rows; j = nextLine(j, rows, step)) {
        for (let i = 0; i + 1 < cols; i++)
          traceStrained(context, ids[j * cols + i]!, ids[j * cols + i + 1]!, level);
      }
      for (let i = 0; i < cols; i = nextLine(i, cols, step)) {
        for (let j = 0; j + 1 < rows; j++) {
          traceStrained(context, ids[j * cols + i]!, ids[(j + 1) * cols + i]!, level);
        }
      }
    }
    context.strokeStyle = `rgba(255,246,220,${strainLevels[level]})`;
    context.stroke();
  }
}

function traceStrained(context: DrawingContext, a: number, b: number, level: number): void {
  const strain = (strains[a]! + strains[b]!) / 2;
  if (strain < 0.06 || strainLevel(strain) !== level) return;
  context.moveTo(nodePixels[2 * a]!, nodePixels[2 * a + 1]!);
  context.lineTo(nodePixels[2 * b]!, nodePixels[2 * b + 1]!);
}

function strainLevel(strain: number): number {
  let level = 0;
  // The limits lie 0.08 above the opacities: a strain of 0.4 passes 0.20 and 0.33 but not 0.50,
  // and lands on level 2.
  while (level < strainLevels.length - 1 && strainLevels[level]! + 0.08 < strain) level++;
  return level;
}

/** False when the whole net hangs still. */
function measureStrain({ pos, prev, sh }: GoalNetSim): boolean {
  let any = false;
  for (let node = 0; node < sh.n; node++) {
    const i = 3 * node;
    const speed =
      length(pos[i]! - prev[i]!, pos[i + 1]! - prev[i + 1]!, pos[i + 2]! - prev[i + 2]!) / netStep;
    const away = length(pos[i]! - sh.rest[i]!, pos[i + 1]! - sh.rest[i + 1]!, pos[i + 2]! - sh.rest[i + 2]!);
    // Speed counts up to 0.65 and distance from rest up to 0.35, so the sum never exceeds 1. A
    // node at 1.6 metres a second and 0.09 metres away gets 0.325 + 0.07 = 0.395.
    const strain = Math.min(1, speed / 3.2) * 0.65 + Math.min(1, away / 0.45) * 0.35;
    strains[node] = strain;
    // Below the 0.06 at which a string is drawn, so a net reported as still has no string to show.
    if (strain > 0.05) any = true;
  }
  return any;
}

const length = (u: number, v: number, z: number): number => Math.sqrt(u * u + v * v + z * z);
