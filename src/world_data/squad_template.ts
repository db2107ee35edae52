import type { PositionCode, PositionGroup } from "../model/positions.ts";

/** How an invented squad is made up, for the shipped world and for clubs that join a career later. */

export interface SquadSlot {
  role: PositionCode;
  alsoPlays: readonly PositionCode[];
  /** 0 first choice, 1 rotation, 2 third choice */
  depth: 0 | 1 | 2;
}

// Careers draw one player a slot in this order.
export const squadTemplate: readonly SquadSlot[] = [
  slot("GK", 0),
  slot("GK", 1),
  slot("GK", 2),
  slot("DC", 0),
  slot("DC", 0),
  slot("DC", 1),
  slot("DC", 2, "DM"),
  slot("DL", 0, "ML"),
  slot("DL", 1),
  slot("DR", 0),
  slot("DR", 1),
  slot("DM", 0, "MC"),
  slot("DM", 1, "DC"),
  slot("MC", 0, "DM"),
  slot("MC", 0, "AMC"),
  slot("MC", 1),
  slot("AMC", 0, "MC"),
  slot("AMC", 1, "ST"),
  slot("AML", 0, "ML"),
  slot("AMR", 0, "MR"),
  slot("ML", 1, "AML"),
  slot("MR", 1, "AMR"),
  slot("ST", 0),
  slot("ST", 1, "AMC"),
  slot("ST", 2),
];

/** Strength against the club's level, by depth. */
export const depthLevelOffsets = [0.25, -1.1, -2.4] as const;

export const lineOfRole: Readonly<Record<PositionCode, PositionGroup>> = {
  GK: "GK",
  DL: "DF",
  DC: "DF",
  DR: "DF",
  DM: "MF",
  ML: "MF",
  MC: "MF",
  MR: "MF",
  AMC: "MF",
  AML: "FW",
  AMR: "FW",
  ST: "FW",
};

/** Mean in cm; invented players lie around it with a deviation of 4. */
export const roleHeights: Readonly<Record<PositionCode, number>> = {
  GK: 189,
  DL: 179,
  DC: 186,
  DR: 179,
  DM: 181,
  ML: 176,
  MC: 179,
  MR: 176,
  AML: 175,
  AMC: 179,
  AMR: 175,
  ST: 183,
};

const shirtNumbersByRole: Readonly<Record<PositionCode, readonly number[]>> = {
  GK: [1, 12, 99, 23, 40],
  DL: [3, 33, 13],
  DC: [4, 5, 15, 2, 26, 34],
  DR: [2, 22, 27],
  DM: [6, 16, 28],
  ML: [17, 25, 31],
  MC: [8, 14, 18, 20],
  MR: [21, 24, 37],
  AML: [11, 17, 77],
  AMC: [10, 19, 30],
  AMR: [7, 21, 70],
  ST: [9, 29, 90, 39],
};

/** The best players choose first; who finds his position's numbers worn takes the lowest free one. */
export function giveShirtNumbers(
  players: { ovr: number; roles: readonly PositionCode[]; no?: number }[],
): void {
  const worn = new Set<number>();
  for (const player of [...players].sort((a, b) => b.ovr - a.ovr)) {
    let no = shirtNumbersByRole[player.roles[0]!].find((number) => !worn.has(number)) ?? 2;
    while (worn.has(no)) no++;
    worn.add(no);
    player.no = no;
  }
}

function slot(role: PositionCode, depth: SquadSlot["depth"], ...alsoPlays: PositionCode[]): SquadSlot {
  return { role, alsoPlays, depth };
}
