/*
 * Decides what a tap or a drag on a player means. With an editable squad a tap gives a duty,
 * completes a swap, opens a card or selects, depending on the shared screen state; during a match
 * without one it chooses who goes off and who comes on. Drags and second taps end in the same
 * swapPlayers, which passes the new lists to the squad adapter.
 */
import { safeColour } from "../markup/markup.ts";
import { inkColour } from "../model/colours.ts";
import { shortName } from "../model/match_team.ts";
import { type DragHandler, isTapAfterDrag } from "./drag.ts";
import { playersBySlot, swapLineupPlayers } from "./lineup.ts";
import type { SquadAdapter } from "./options.ts";
import { scrollToSubstitutes } from "./places.ts";
import { tacticsScreenState as state } from "./screen_state.ts";
import { refusalText } from "./substitution_note.ts";
import { playerToTakeOff } from "./team_sheet.ts";
import { benchPlayerOf, reserveOf, starterOf, type TacticsActions, type TacticsView } from "./view.ts";

/** What a tap on a player does, in a list or on the board. */
export function playerActions(view: TacticsView): TacticsActions {
  const { squad } = view.options;
  if (squad) {
    const tap = (id: string) => tapSquadPlayer(view, squad, Number(id));
    return { out: tap, in: tap, res: tap };
  }
  // Without an editable squad there is nothing to change before kick-off, so taps have no
  // handlers.
  if (view.options.prematch) return {};
  return { out: (id) => selectPlayerToTakeOff(view, Number(id)), in: (id) => bringOn(view, Number(id)) };
}

function selectPlayerToTakeOff({ root, redraw }: TacticsView, id: number): void {
  state.selectedOutPlayerId = state.selectedOutPlayerId === id ? null : id;
  redraw();
  // Only after a selection, not when a second tap has just cleared it.
  if (state.selectedOutPlayerId !== null) scrollToSubstitutes(root);
}

function bringOn(view: TacticsView, id: number): void {
  const leaving = playerToTakeOff(view);
  if (!leaving) return;
  const { root, engine, options, redraw } = view;
  const leavingId = leaving.def.id;
  // A finished match refuses without asking the engine for the substitution.
  const isAccepted = !engine.finished && engine.requestSub(options.team, leavingId, id);
  if (isAccepted) state.selectedOutPlayerId = null;
  redraw();
  // Written after the redraw, which would otherwise replace the note. The player stays selected,
  // so another substitute can be tried at once.
  if (!isAccepted) root.querySelector(".sub-note")!.textContent = refusalText(view, leavingId);
}

function tapSquadPlayer(view: TacticsView, squad: SquadAdapter, id: number): void {
  const { selectedOutPlayerId: selected, pickingTakerKey: duty } = state;
  if (isTapAfterDrag()) return;
  // An open duty comes before any selection. A tap on someone outside the eleven is ignored and
  // the picking goes on.
  if (duty) {
    if (!starterOf(view, id)) return;
    state.pickingTakerKey = null;
    squad.setRole(duty, id);
  } else if (selected === id) {
    state.selectedOutPlayerId = null;
    view.redraw();
  } else if (selected !== null) {
    swapPlayers(view, selected, id);
  } else {
    // Where cards are available the first tap opens one; otherwise it selects the player for a
    // swap.
    if (squad.profile) state.cardPlayerId = id;
    else state.selectedOutPlayerId = id;
    view.redraw();
  }
}

function swapPlayers(view: TacticsView, a: number, b: number): void {
  const { engine, options, bench, redraw } = view;
  state.selectedOutPlayerId = null;
  // The list follows the formation's slots, and -1 holds the place of an empty one so that later
  // players do not move up a slot.
  const eleven = playersBySlot(engine, options.team).map(({ player }) => player?.def.id ?? -1);
  const substitutes = bench.map(({ id }) => id);
  const swapped = swapLineupPlayers(eleven, substitutes, a, b);
  // The adapter's set redraws by itself. When neither player has a place, as with two reserves,
  // the redraw here still removes the cleared selection.
  if (swapped) options.squad?.set(swapped.xi, swapped.bench);
  else redraw();
}

export function closeCard({ redraw }: TacticsView): void {
  state.cardPlayerId = null;
  redraw();
}

/** Players are dragged where the squad can be edited. */
export function dragHandler(view: TacticsView): DragHandler {
  const { engine, options } = view;
  return {
    // Dragging rests while a taker is being picked or a card is open.
    on: () => options.squad !== undefined && state.pickingTakerKey === null && state.cardPlayerId === null,
    swap: (dragged, target) => {
      if (dragged !== target) swapPlayers(view, dragged, target);
    },
    label: (id) => {
      // A dragged player is a starter, a substitute or a reserve, so the last lookup is expected
      // to find him.
      const player = starterOf(view, id)?.def ?? benchPlayerOf(view, id) ?? reserveOf(view, id)!;
      const { color, color2 } = engine.teams[options.team];
      const background = safeColour(color);
      return {
        number: player.number,
        name: shortName(player),
        background,
        ink: inkColour(background, safeColour(color2)),
      };
    },
  };
}
