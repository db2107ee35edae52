import type { Tactics } from "../model/tactics.ts";
import type { MatchEngine } from "./match_engine.ts";
import type { Order } from "./orders.ts";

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
