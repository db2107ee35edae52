import type { RoleId } from "../engine/role_library.ts";
import type { FormationSlot } from "../model/formations.ts";
import type { TacticSliders } from "../model/tactics.ts";

/** Board units across the pitch, and along it: below 0 towards the opponents' goal. */
export type RunVector = readonly [across: number, along: number];

/** Where a player's role and the sliders take him while his side has the ball; null: he holds his place. */
export function roleRunVector(
  role: RoleId,
  slot: FormationSlot,
  sliders: Readonly<TacticSliders>,
): RunVector | null {
  const inward = inwardSign(slot);
  switch (role) {
    case "wb":
      return [0, -(14 + 6 * sliders.mentality)];
    case "dfb":
    case "bwm":
    case "tm":
    case "pf":
      return null;
    case "ifb":
      return [10 * inward, -5];
    case "dlp":
      return [0, 6];
    case "b2b":
      return [1.5 * inward, -14];
    case "ap":
    case "sweeper":
      return [0, -6];
    case "winger":
    case "ss":
      return [0, -13];
    case "invw":
      return [10 * inward, -8];
    case "if":
      return [12 * inward, -13];
    case "f9":
      return [0, 11];
    case "poach":
      return [-2 * inward, -15];
    default:
      return positionRunVector(slot, sliders);
  }
}

export function positionRunVector(
  slot: FormationSlot,
  { mentality, width, tempo, directness }: Readonly<TacticSliders>,
): RunVector | null {
  const inward = inwardSign(slot);
  switch (slot.role) {
    case "DL":
    case "DR": {
      const way = 6 + 16 * Math.max(0, mentality - 0.3) + 8 * (width - 0.5);
      return way > 7 ? [0, -way] : null;
    }
    case "ML":
    case "MR":
      if (width >= 0.65) return [0, -(10 + 6 * mentality)];
      return width <= 0.4 ? [9 * inward, -7] : null;
    case "AML":
    case "AMR":
      return width <= 0.45 ? [11 * inward, -9] : [0, -12];
    case "MC":
      return mentality >= 0.6 ? [1.5 * inward, -11] : null;
    case "AMC":
      return mentality >= 0.45 ? [0, -11] : null;
    case "ST":
      if (directness >= 0.6) return [-2 * inward, -13];
      return directness <= 0.3 && tempo <= 0.5 ? [0, 9] : null;
    default:
      return null;
  }
}

/** Times a positive number, it points to the middle; a lone striker counts as a right-sided player. */
const inwardSign = ({ y }: FormationSlot): 1 | -1 => (y < 34 ? 1 : -1);

/** The arrow of a player who stands at a point of the board. */
export function runArrowPath(x: number, y: number, [across, along]: RunVector, index: number): string {
  if (along > 0) return curvedArrowPath(x + 4.4, y + 1.5, x + 5.5, y + along + 2, index);
  const length = Math.hypot(across, along);
  const startX = x + (4.6 * across) / length;
  const startY = y + (4.6 * along) / length;
  return curvedArrowPath(startX, startY, x + across, y + along, index);
}

/** Drawn by hand, so each bends a little differently. */
export function curvedArrowPath(
  startX: number,
  startY: number,
  endX: number,
  endY: number,
  index: number,
): string {
  const length = Math.hypot(endX - startX, endY - startY) || 1;
  const bend = ((index % 5) - 2) * 0.35 + 0.6;
  const controlX = (startX + endX) / 2 - (bend * (endY - startY)) / length;
  const controlY = (startY + endY) / 2 + (bend * (endX - startX)) / length;
  const headLength = Math.hypot(endX - controlX, endY - controlY) || 1;
  const gx = (endX - controlX) / headLength;
  const gy = (endY - controlY) / headLength;
  const headPoint = (side: 1 | -1) =>
    point(endX - 2.4 * gx - side * 1.32 * gy, endY - 2.4 * gy + side * 1.32 * gx);
  const end = point(endX, endY);
  return `M${point(startX, startY)}Q${point(controlX, controlY)} ${end}M${headPoint(1)}L${end}L${headPoint(-1)}`;
}

const point = (x: number, y: number): string => `${x.toFixed(2)} ${y.toFixed(2)}`;
