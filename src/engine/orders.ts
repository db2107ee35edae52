import type { Tactics } from "../model/tactics.ts";
import type { MatchEngine } from "./match_engine.ts";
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

const tacticsOf = (stored: NonNullable<Order["tactics"]>): Partial<Tactics> =>
  Object.fromEntries(Object.entries(stored).map(([name, value]) => [name, value ?? undefined]));

/** Plays a new match up to the last of these orders: each at its tick, so that it is the match in which they were given. */
export function repeatOrders(engine: MatchEngine, orders: readonly Order[]): void {
  for (const { t, team, tactics, label, sub, talk, assistant } of orders) {
    while (engine.t < t && !engine.finished) engine.step();
    if (tactics) engine.setTactics(team, tacticsOf(tactics), label);
    if (sub) engine.requestSub(team, sub.out, sub.in);
    if (talk) engine.teamTalk(team, talk.morale, talk.aggression, talk.players);
    if (assistant !== undefined) engine.letAssistantSubstitute(team, assistant);
  }
}
