import type { Tactics } from "../model/tactics.ts";
import type { TeamNumber } from "./match_state.ts";

/** What a coach asked of his side, and at which time of the match; it has one of the parts below. It can be stored. */
export interface Order {
  t: number;
  team: TeamNumber;
  /** null clears what undefined would clear */
  tactics?: { [Name in keyof Tactics]?: Tactics[Name] | (undefined extends Tactics[Name] ? null : never) };
  label?: string | undefined;
  sub?: { out: number; in: number };
  talk?: { morale: number; aggression: number; players: Readonly<Record<number, number>> };
  /** whether the assistant may make substitutions */
  assistant?: boolean;
}

/** A text keeps no undefined. */
export const storableTactics = (change: Partial<Tactics>): NonNullable<Order["tactics"]> =>
  Object.fromEntries(Object.entries(change).map(([name, value]) => [name, value ?? null]));
