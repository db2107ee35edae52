import { goalHalfWidth, goalHeight } from "../engine/constants.ts";
import type { Point } from "../engine/match_state.ts";

/**
 * Goal-local metres: u behind the goal line, v across from the middle of the goal, z height. Number lists
 * hold them in this order, three to a point.
 */
export const goalDepth = 2;

/** Side 0 is the goal at x 0, side 1 the goal at x 105. */
export type GoalSide = 0 | 1;

export const pitchToGoalLocal = (side: GoalSide, x: number, y: number): { u: number; v: number } => ({
  u: side === 1 ? x - 105 : -x,
  v: y - 34,
});

export const goalLocalToPitch = (side: GoalSide, u: number, v: number): Point => ({
  x: side === 1 ? 105 + u : -u,
  y: 34 + v,
});

export interface NetPanel {
  name: "back" | "roof" | "left" | "right";
  cols: number;
  rows: number;
  /** node of each grid point, row by row */
  ids: Int32Array;
  /** the axis it faces (0 u, 1 v, 2 z), which way is out, and where it stands on that axis */
  n: number;
  sign: 1 | -1;
  plane: number;
  /** the two axes in its plane with their ranges */
  a: number;
  b: number;
  a0: number;
  a1: number;
  b0: number;
  b1: number;
}

export interface GoalNetMesh {
  /** number of nodes */
  n: number;
  rest: Float64Array;
  /** 1 for a free node, 0 for one tied to the frame or the ground */
  w: Float64Array;
  /** pairs of nodes; with the slack and the straight length of each string */
  edges: Int32Array;
  len: Float64Array;
  len0: Float64Array;
  panels: readonly NetPanel[];
}

/** Metres between grid lines, about. */
const netSpacing = 0.3;
/** A string's slack length, as a multiple of its straight length. */
const netSlack = 1.22;

const panelPlans = [
  { name: "back", n: 0, sign: 1, plane: goalDepth, a: 1, b: 2, sag: [0.07, 0, 0] },
  { name: "roof", n: 2, sign: 1, plane: goalHeight, a: 0, b: 1, sag: [0, 0, -0.09] },
  { name: "left", n: 1, sign: -1, plane: -goalHalfWidth, a: 0, b: 2, sag: [0, -0.03, 0] },
  { name: "right", n: 1, sign: 1, plane: goalHalfWidth, a: 0, b: 2, sag: [0, 0.03, 0] },
] as const;

const axisRanges = [
  [0, goalDepth],
  [-goalHalfWidth, goalHalfWidth],
  [0, goalHeight],
] as const;

export const goalNetMesh = buildGoalNetMesh();

function buildGoalNetMesh(): GoalNetMesh {
  const nodeAt = new Map<string, number>();
  const rest: number[] = [];
  const w: number[] = [];

  const panels = panelPlans.map((plan): NetPanel => {
    const [a0, a1] = axisRanges[plan.a];
    const [b0, b1] = axisRanges[plan.b];
    const cols = gridLines(a1 - a0);
    const rows = gridLines(b1 - b0);
    const ids = new Int32Array(cols * rows);
    for (let j = 0; j < rows; j++) {
      for (let i = 0; i < cols; i++) {
        const point: [number, number, number] = [0, 0, 0];
        point[plan.n] = plan.plane;
        point[plan.a] = a0 + ((a1 - a0) * i) / (cols - 1);
        point[plan.b] = b0 + ((b1 - b0) * j) / (rows - 1);
        const key = point.map((value) => Math.round(value * 1000)).join();
        let node = nodeAt.get(key);
        const border = i === 0 || j === 0 || i === cols - 1 || j === rows - 1;
        if (node === undefined) {
          node = w.length;
          nodeAt.set(key, node);
          const hang = border
            ? 0
            : Math.sin((Math.PI * i) / (cols - 1)) * Math.sin((Math.PI * j) / (rows - 1));
          rest.push(...point.map((value, axis) => value + plan.sag[axis]! * hang));
          w.push(1);
        }
        if (border && !onRearSeam(point)) w[node] = 0;
        ids[j * cols + i] = node;
      }
    }
    const { name, n, sign, plane, a, b } = plan;
    return { name, cols, rows, ids, n, sign, plane, a, b, a0, a1, b0, b1 };
  });

  const edges = tieStrings(panels, w);
  const len0 = Float64Array.from({ length: edges.length / 2 }, (_, i) =>
    distance(rest, edges[2 * i]!, edges[2 * i + 1]!),
  );
  return {
    n: w.length,
    rest: Float64Array.from(rest),
    w: Float64Array.from(w),
    edges: Int32Array.from(edges),
    len: len0.map((length) => length * netSlack),
    len0,
    panels,
  };
}

function gridLines(length: number): number {
  return Math.max(2, Math.round(length / netSpacing) + 1);
}

/** Where the roof meets the back net nothing holds it up. */
function onRearSeam([u, v, z]: [number, number, number]): boolean {
  return u > goalDepth - 1e-6 && z > goalHeight - 1e-6 && Math.abs(v) < goalHalfWidth - 1e-6;
}

function tieStrings(panels: readonly NetPanel[], w: readonly number[]): number[] {
  const edges: number[] = [];
  const tied = new Set<number>();
  const tie = (a: number, b: number) => {
    const key = Math.min(a, b) * w.length + Math.max(a, b);
    if (tied.has(key) || w[a]! + w[b]! === 0) return;
    tied.add(key);
    edges.push(a, b);
  };
  for (const { ids, cols, rows } of panels) {
    for (let j = 0; j < rows; j++) {
      for (let i = 0; i < cols; i++) {
        const node = ids[j * cols + i]!;
        if (i + 1 < cols) tie(node, ids[j * cols + i + 1]!);
        if (j + 1 < rows) tie(node, ids[(j + 1) * cols + i]!);
      }
    }
  }
  return edges;
}

function distance(points: readonly number[], a: number, b: number): number {
  return Math.hypot(
    points[3 * a]! - points[3 * b]!,
    points[3 * a + 1]! - points[3 * b + 1]!,
    points[3 * a + 2]! - points[3 * b + 2]!,
  );
}
