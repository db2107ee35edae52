/**
 * Defines the positions on the pitch and works out how badly a player fits one. Each position has
 * a depth band and a flank, and the distance between two positions follows from these two tables.
 * A player's own list of roles, or else the defaults of his group, is the starting point, and
 * roleMisfit turns it into a cost.
 */
export const positionCodes = [
  "GK",
  "DL",
  "DC",
  "DR",
  "DM",
  "ML",
  "MC",
  "MR",
  "AML",
  "AMC",
  "AMR",
  "ST",
] as const;
export type PositionCode = (typeof positionCodes)[number];

export const positionGroups = ["GK", "DF", "MF", "FW"] as const;
export type PositionGroup = (typeof positionGroups)[number];

/** Bands from a side's own goal to the other one. */
export const roleDepth: Record<PositionCode, number> = {
  GK: 0,
  DL: 1,
  DC: 1,
  DR: 1,
  DM: 2,
  ML: 3,
  MC: 3,
  MR: 3,
  AML: 4,
  AMC: 4,
  AMR: 4,
  ST: 5,
};

/** -1 for the left flank, 1 for the right one. */
export const roleSide: Record<PositionCode, number> = {
  GK: 0,
  DL: -1,
  DC: 0,
  DR: 1,
  DM: 0,
  ML: -1,
  MC: 0,
  MR: 1,
  AML: -1,
  AMC: 0,
  AMR: 1,
  ST: 0,
};

/**
 * The order counts: the first entry becomes the main position of a player without roles, and the
 * others cost him only as much as a second position.
 */
export const defaultRolesByGroup: Record<PositionGroup, readonly PositionCode[]> = {
  GK: ["GK"],
  DF: ["DC", "DL", "DR"],
  MF: ["MC", "DM", "AMC"],
  FW: ["ST", "AML", "AMR"],
};

/** What tells where a player can play. */
export interface Positioned {
  pos: PositionGroup;
  /**
   * An empty list is treated like a missing one.
   */
  roles?: readonly PositionCode[] | undefined;
}

/** A player's positions, his main one first. */
export function playerRoles(player: Positioned): readonly PositionCode[] {
  return player.roles?.length ? player.roles : defaultRolesByGroup[player.pos];
}

export function mainRole(player: Positioned): PositionCode {
  return playerRoles(player)[0]!;
}

export function isDefenderRole(role: PositionCode): boolean {
  return role === "DL" || role === "DC" || role === "DR";
}

/**
 * AMC counts as attacking though it is central; ML and MR, one band deeper, don't.
 */
export function isAttackingRole(role: PositionCode): boolean {
  return role === "ST" || role === "AML" || role === "AMR" || role === "AMC";
}

export function isWideRole(role: PositionCode): boolean {
  return roleSide[role] !== 0;
}

const SECOND_POSITION = 0.3;
/**
 * Far above the dearest move between field positions, DL or DR to ST: 0.3 + 4 * 0.7 + 1 = 4.1.
 */
const GOAL_AND_FIELD = 30;

/** What it costs to play a man in a position, from 0 up. */
export function roleMisfit(player: Positioned, position: PositionCode): number {
  const roles = playerRoles(player);
  if (roles[0] === position) return 0;
  if (roles.includes(position)) return SECOND_POSITION;
  // Comes after the check of the listed roles, so a keeper who also lists ST plays there for 0.3
  // instead of 30.
  if (position === "GK" || roles[0] === "GK") return GOAL_AND_FIELD;
  let nearest = Infinity;
  // A DR sent to DL stays in his band but changes flanks: 0 + 1.4, and with the 0.3 on top 1.7.
  for (const role of roles) nearest = Math.min(nearest, distance(role, position));
  return SECOND_POSITION + nearest;
}

function distance(a: PositionCode, b: PositionCode): number {
  // The product is negative only for opposite flanks, which cost 1.4; between the centre and a
  // flank it is 0, and the cost is 1.
  const sides = roleSide[a] * roleSide[b];
  const sideCost = roleSide[a] === roleSide[b] ? 0 : sides < 0 ? 1.4 : 1;
  return 0.7 * Math.abs(roleDepth[a] - roleDepth[b]) + sideCost;
}
