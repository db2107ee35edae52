import type { Attributes } from "./attributes.ts";
import type { Kit } from "./kits.ts";
import type { PositionCode } from "./positions.ts";
import { type AttackingFormation, balancedSliders, type TacticPresetKey, type Tactics } from "./tactics.ts";

export type Foot = "R" | "L" | "B";

/** One player of a side for a match. */
export interface MatchPlayerDef {
  /** unique among the players of both sides */
  id: number;
  name: string;
  short?: string;
  number: number;
  /** nationality, three capitals */
  nat?: string;
  /** of the first eleven: the position of the slot he fills; of a substitute: his main position */
  role: PositionCode;
  attrs: Attributes;
  foot?: Foot;
  weakFoot?: number;
  /** familiarity with the side's tactics, 0 to 1 */
  fam?: number;
  /** -1 to 1 */
  morale?: number;
  /** fitness at kick-off, 0 to 1 */
  condition?: number;
}

export interface SetPieceTakers {
  pen?: number;
  fk?: number;
  ck?: number;
}

export interface SetPieceRoutine {
  ck?: "near" | "far" | "mix";
  /** men sent into the box at a corner */
  box?: 3 | 5 | 7;
  /** men left up */
  up?: 0 | 1 | 2;
}

/** One side of a match: the first eleven players start, in the order of the formation's slots. */
export interface MatchTeam {
  name: string;
  short: string;
  color: string;
  color2: string;
  players: MatchPlayerDef[];
  tactics: Tactics;
  takers?: SetPieceTakers;
  setp?: SetPieceRoutine;
  style?: TacticPresetKey;
  captain?: number;
  /** nobody who can play has learnt to keep goal: the first of the eleven stands in */
  noKeeper?: true;
  club?: string;
  /** the goalkeeper's kit colour */
  keeper?: string;
}

/** What a person or a club is called where room is short. */
export function shortName(named: { name: string; short?: string | undefined }): string {
  return named.short ?? named.name.trim().split(/\s+/).at(-1)!;
}

/** In short, unless another of his team is called the same: who reads "Gómez" must know which. */
export function nameAmong(
  player: { name: string; short?: string | undefined },
  team: readonly { name: string; short?: string | undefined }[],
): string {
  const short = shortName(player);
  return team.some((other) => other.name !== player.name && shortName(other) === short) ? player.name : short;
}

/** A side that stands for no club yet. Given tactics replace the balanced ones field by field. */
export function createMatchTeam(
  name: string,
  players: MatchPlayerDef[],
  formation: AttackingFormation,
  tactics: Partial<Tactics>,
  [color, color2]: Kit,
): MatchTeam {
  const short = [...name].slice(0, 3).join("").toLocaleUpperCase("tr");
  return { name, short, color, color2, players, tactics: { formation, ...balancedSliders, ...tactics } };
}
