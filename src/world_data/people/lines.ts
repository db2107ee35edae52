import type { PositionCode, PositionGroup } from "../../model/positions.ts";
import { lineOfRole } from "../squad_template.ts";
import type { CareerPlayer, ClubSquad } from "./records.ts";

/** Starters of each line. */
export const lineQuota: Readonly<Record<PositionGroup, number>> = { GK: 1, DF: 4, MF: 4, FW: 2 };

export const lines: readonly PositionGroup[] = ["GK", "DF", "MF", "FW"];

export const lineOf = (player: Pick<CareerPlayer, "roles">): PositionGroup => lineOfRole[player.roles[0]!];

export const isGoalkeeper = (player: Pick<CareerPlayer, "roles">): boolean => lineOf(player) === "GK";

/** Ratings of a line, best first. */
export function lineRatings(
  players: readonly CareerPlayer[],
  line: PositionGroup,
  rate = ({ ovr }: CareerPlayer): number => ovr,
): number[] {
  return players
    .filter((player) => lineOf(player) === line)
    .map(rate)
    .sort((a, b) => b - a);
}

/** Below everybody else's where starters are missing. */
export function meanOfStarters(
  players: readonly CareerPlayer[],
  line: PositionGroup,
  rate?: (player: CareerPlayer) => number,
): number {
  const starters = lineRatings(players, line, rate).slice(0, lineQuota[line]);
  if (starters.length < lineQuota[line]) return -Infinity;
  return starters.reduce((sum, rating) => sum + rating, 0) / starters.length;
}

/** The line with the weakest starters; one that is short of them comes first. */
export function findWeakestLine(players: readonly CareerPlayer[]): PositionGroup {
  let weakest = lines[0]!;
  let lowest = Infinity;
  for (const line of lines) {
    const mean = meanOfStarters(players, line);
    if (mean < lowest) {
      lowest = mean;
      weakest = line;
    }
  }
  return weakest;
}

/** Whom nobody from another position replaces well. */
const specialists: readonly PositionCode[] = ["GK", "DL", "DR", "DC", "ST"];

/** A position for which a squad has nobody. */
export function missingRole(players: readonly Pick<CareerPlayer, "roles">[]): PositionCode | undefined {
  return specialists.find((role) => players.every(({ roles }) => !roles.includes(role)));
}

/** Whether the squad would have nobody for a position without him. */
export function isAlone({ players }: ClubSquad, player: CareerPlayer): boolean {
  const role = missingRole(players.filter((other) => other !== player));
  return role !== undefined && player.roles.includes(role);
}

const fewestGoalkeepers = 2;

const countGoalkeepers = ({ players }: ClubSquad): number => players.filter(isGoalkeeper).length;

export const lacksGoalkeeper = (squad: ClubSquad): boolean => countGoalkeepers(squad) < fewestGoalkeepers;

/** Whether a computer club can do without him: it never gives away its last goalkeepers. */
export function canSpare(squad: ClubSquad, player: CareerPlayer): boolean {
  return !isGoalkeeper(player) || countGoalkeepers(squad) > fewestGoalkeepers;
}
