import { halfwayX } from "../engine/constants.ts";
import type { TeamNumber } from "../engine/match_state.ts";
import { clamp } from "../model/clamp.ts";
import { stadiumLook } from "./look.ts";
import { type PitchFit, pitchViewBox } from "./pitch_fit.ts";

/** Metres: the dark band round the grass, a row of seats, a full stand, stair aisles and their spacing. */
export const standGeometry = { apron: 1.2, row: 0.85, depth: 26, aisle: 12.5, stair: 1.1 } as const;

export const standRowCount = Math.round(standGeometry.depth / standGeometry.row);

/** Who sits where, in canvas pixels. */
export interface StandSection {
  x: number;
  y: number;
  w: number;
  h: number;
  /** -1: fans of both sides */
  team: TeamNumber | -1;
  /** an end of standing, singing fans */
  end: boolean;
}

/** One of the four stands, in canvas pixels. */
export interface StandBlock {
  x: number;
  y: number;
  w: number;
  h: number;
  /** above or below the pitch: its rows run along x */
  horiz: boolean;
  /** where it meets the apron */
  edge: number;
  /** -1: the rows climb toward smaller coordinates */
  dir: 1 | -1;
}

/** A part of the canvas, in its pixels. */
export interface ViewRect {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Canvas pixels. */
export interface Edges {
  l: number;
  t: number;
  r: number;
  b: number;
}

/** Whether a distance along a stand, in metres from its centre line, lies on a stair aisle. */
export function isStairAisle(along: number): boolean {
  const { aisle, stair } = standGeometry;
  const t = (((Math.abs(along) - aisle / 2) % aisle) + aisle) % aisle;
  return Math.min(t, aisle - t) < stair / 2;
}

/** How far the stadium is drawn beyond the edges of the canvas, for cameras that look there. */
export function standOverhang(fit: PitchFit, height: number): Edges {
  const width = 2 * fit.px(halfwayX);
  const beyond = (pixels: number) => Math.max(0, Math.ceil(pixels));
  const r = beyond(fit.px(119) - width);
  if (!stadiumLook?.wide) return { l: beyond(-fit.px(-14)), t: 0, r, b: 0 };
  return { l: beyond(-fit.px(-44)), t: beyond(-fit.py(-10)), r, b: beyond(fit.py(78) - height) };
}

/** The grass with its apron, which the stands surround. */
export function pitchBlock(fit: PitchFit): Edges {
  const { apron } = standGeometry;
  return {
    l: fit.px(pitchViewBox.x0 - apron),
    t: fit.py(pitchViewBox.y0 - apron),
    r: fit.px(pitchViewBox.x1 + apron),
    b: fit.py(pitchViewBox.y1 + apron),
  };
}

/** Everything that is drawn, overhang included. */
export function drawnArea(fit: PitchFit, width: number, height: number): Edges {
  const { l, t, r, b } = standOverhang(fit, height);
  return { l: -l, t: -t, r: width + r, b: height + b };
}

/** Above, below, left and right of the pitch, in the order in which they are painted. */
export function standBlocks(fit: PitchFit, width: number, height: number): StandBlock[] {
  const pitch = pitchBlock(fit);
  const area = drawnArea(fit, width, height);
  const across = { x: area.l, w: area.r - area.l, horiz: true };
  const down = { y: area.t, h: area.b - area.t, horiz: false };
  return [
    { ...across, y: area.t, h: pitch.t - area.t, edge: pitch.t, dir: -1 },
    { ...across, y: pitch.b, h: area.b - pitch.b, edge: pitch.b, dir: 1 },
    { ...down, x: area.l, w: pitch.l - area.l, edge: pitch.l, dir: -1 },
    { ...down, x: pitch.r, w: area.r - pitch.r, edge: pitch.r, dir: 1 },
  ];
}

/** Rows that fit into a stand, the last one perhaps in part. */
export function standRows(block: StandBlock, s: number): number {
  const depth = block.horiz ? block.h : block.w;
  return Math.min(Math.ceil(depth / (standGeometry.row * s)), standRowCount);
}

export function standSections(fit: PitchFit, width: number, height: number): StandSection[] {
  const area = drawnArea(fit, width, height);
  const pitch = pitchBlock(fit);
  const tall = area.b - area.t;
  const sections: StandSection[] = [];
  if (pitch.l > area.l) {
    sections.push({ x: area.l, y: area.t, w: pitch.l - area.l, h: tall, team: 0, end: true });
  }
  if (pitch.r < area.r) {
    const right = { x: pitch.r, w: area.r - pitch.r };
    if (stadiumLook?.neutral) {
      sections.push({ ...right, y: area.t, h: tall, team: 1, end: true });
    } else {
      const share = stadiumLook?.share ?? 0.1;
      const split = clamp(height * share * 3, 0.22 * height, 0.6 * height);
      sections.push({ ...right, y: area.t, h: split - area.t, team: 1, end: true });
      sections.push({ ...right, y: split, h: area.b - split, team: 0, end: false });
    }
  }
  const side = { x: pitch.l, w: pitch.r - pitch.l, team: -1, end: false } as const;
  if (pitch.t > area.t) sections.push({ ...side, y: area.t, h: pitch.t - area.t });
  if (pitch.b < area.b) sections.push({ ...side, y: pitch.b, h: area.b - pitch.b });
  return sections;
}
