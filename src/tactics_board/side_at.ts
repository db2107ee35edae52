import { eventIndexAfter } from "../engine/match_clock.ts";
import type { MatchEngine } from "../engine/match_engine.ts";
import type { EnginePlayer, MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { slotPlayerAt } from "../engine/queries.ts";
import type { MatchPlayerDef } from "../model/match_team.ts";

/** A side at a moment that the engine, which runs ahead of the screen, has left behind. */
export interface SideAt {
  /** on the pitch, in the engine's order */
  players: readonly EnginePlayer[];
  bench: readonly MatchPlayerDef[];
  /** from the players who are to go off to those who come on */
  pending: ReadonlyMap<number, number>;
  subsMade: number;
}

export function sideAt(engine: MatchEngine, team: TeamNumber, at: number): SideAt {
  const requests = engine.pendingFor(team);
  const subsMade = engine.subsMade[team];
  const ahead = engine.events
    .slice(eventIndexAfter(engine.events, at))
    .filter((event) => event.team === team);
  const made = ahead.flatMap(({ type, other, player }) =>
    type === "sub" ? [{ outId: other!, inId: player! }] : [],
  );
  // a change of players can be known before it is made, but not one that an injury will force
  const known = [...made, ...requests].filter(({ outId }) => !ahead.some(isOf("injury", outId)));
  return {
    players: engine.players.flatMap((player) =>
      player.team === team ? (playerAt(engine, player, at, ahead) ?? []) : [],
    ),
    bench: engine.teams[team].players.filter(
      (def) => engine.bench[team].includes(def) || made.some(({ inId }) => inId === def.id),
    ),
    pending: new Map(known.map(({ outId, inId }) => [outId, inId])),
    subsMade: subsMade - made.length,
  };
}

/** The player in the slot at that time; null when he had been sent off. */
function playerAt(
  engine: MatchEngine,
  player: EnginePlayer,
  at: number,
  ahead: readonly MatchEvent[],
): EnginePlayer | null {
  const def = slotPlayerAt(engine, player.index, at)!;
  const isStillOn = def === player.def;
  const isYetToBe = (type: MatchEvent["type"]) => ahead.some(isOf(type, def.id));
  if (isStillOn && player.off && !isYetToBe("red")) return null;
  const keepsStamina = isStillOn && !isYetToBe("injury");
  if (keepsStamina && !player.off && !isYetToBe("yellow")) return player;
  return {
    ...player,
    def,
    off: false,
    yellow: engine.events.filter((event) => event.t <= at && isOf("yellow", def.id)(event)).length,
    stamina: keepsStamina ? player.stamina : staminaBefore(engine, player, def, isYetToBe("injury")),
  };
}

const isOf =
  (wanted: MatchEvent["type"], id: number) =>
  ({ type, player }: MatchEvent): boolean =>
    type === wanted && player === id;

/** Of a player who has gone off since. What an injury has left him tells of it: he is shown as the most tired of the others. */
function staminaBefore(
  { active, appeared }: MatchEngine,
  { team }: EnginePlayer,
  def: MatchPlayerDef,
  isHurt: boolean,
): number {
  const left = appeared.find((stay) => stay.def === def)?.left;
  return isHurt || left === undefined ? Math.min(...active[team].map(({ stamina }) => stamina)) : left;
}
