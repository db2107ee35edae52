import type { Duty } from "./options.ts";

/** Which half of the game the board and the orders show: with the ball or without it. */
export type BoardPhase = "att" | "def";

interface TacticsScreenState {
  /** the player to take off; where the squad can be edited, the first of two who swap */
  selectedOutPlayerId: number | null;
  cardPlayerId: number | null;
  /** the duty that the next tapped player gets */
  pickingTakerKey: Duty | null;
  /** the formation slot whose roles are on offer */
  openRoleSlot: number | null;
  boardPhase: BoardPhase;
}

const initialState: Readonly<TacticsScreenState> = {
  selectedOutPlayerId: null,
  cardPlayerId: null,
  pickingTakerKey: null,
  openRoleSlot: null,
  boardPhase: "att",
};

/** Outlasts every redrawing of the screen, and its closing. */
export const tacticsScreenState: TacticsScreenState = { ...initialState };

export function resetTacticsScreenState(): void {
  Object.assign(tacticsScreenState, initialState);
}
