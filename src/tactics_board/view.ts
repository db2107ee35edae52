import { type AdviceItem, assistantAdvice, keeperAdvice } from "../engine/advice.ts";
import { matchPeriod } from "../engine/match_clock.ts";
import type { MatchEngine } from "../engine/match_engine.ts";
import type { EnginePlayer } from "../engine/match_state.ts";
import { maxSubs } from "../engine/substitutions.ts";
import type { MatchPlayerDef } from "../model/match_team.ts";
import type { ReservePlayer, TacticsScreenOptions } from "./options.ts";
import { tacticsScreenState as state } from "./screen_state.ts";
import { type SideAt, sideAt } from "./side_at.ts";

/** What one drawing of the screen is made from: the side as playback shows it. Orders go to the engine as it is now. */
export interface TacticsView extends Omit<SideAt, "subsMade"> {
  root: HTMLElement;
  engine: MatchEngine;
  options: TacticsScreenOptions;
  /** match time on the screen */
  at: number;
  /** substitutions that the side can still ask for */
  subsLeft: number;
  advice: readonly AdviceItem[];
  /** 0 to 1; only where the squad can be edited */
  familiarity: number | undefined;
  redraw(): void;
}

/** What a tap does, by the name of the control's data attribute; it gets the attribute's value. */
export type TacticsActions = Readonly<Record<string, (value: string, element: HTMLElement) => void>>;

export function lookAtTactics(
  root: HTMLElement,
  engine: MatchEngine,
  options: TacticsScreenOptions,
  redraw: () => void,
): TacticsView {
  const { team, prematch, squad, playbackTime: at = engine.t } = options;
  const { subsMade, ...side } = sideAt(engine, team, at);
  const advice = prematch ? keeperAdvice(engine, team) : assistantAdvice(engine, team, at);
  squad?.refam();
  const view: TacticsView = {
    root,
    engine,
    options,
    at,
    ...side,
    subsLeft: Math.max(0, maxSubs({ half: matchPeriod(engine, at) }) - subsMade - side.pending.size),
    advice,
    familiarity: squad?.fam(engine.teams[team].tactics),
    redraw,
  };
  forgetTheGone(view);
  return view;
}

/** The selection outlasts the screen; its player may have left the pitch or the club meanwhile. */
function forgetTheGone(view: TacticsView): void {
  const { squad } = view.options;
  const isGone = (id: number | null) =>
    id !== null && !starterOf(view, id) && !(squad && (benchPlayerOf(view, id) || reserveOf(view, id)));
  if (isGone(state.selectedOutPlayerId)) state.selectedOutPlayerId = null;
  if (!squad || isGone(state.cardPlayerId)) state.cardPlayerId = null;
  if (!squad) state.pickingTakerKey = null;
}

export const starterOf = ({ players }: TacticsView, id: number): EnginePlayer | undefined =>
  players.find(({ def }) => def.id === id);

export const benchPlayerOf = ({ bench }: TacticsView, id: number): MatchPlayerDef | undefined =>
  bench.find((def) => def.id === id);

export const reserveOf = ({ options }: TacticsView, id: number): ReservePlayer | undefined =>
  options.squad?.reserves.find((player) => player.id === id);

export const canPlay = ({ inj, ban }: ReservePlayer): boolean => !inj && !ban;
