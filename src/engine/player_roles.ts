import { formationSlots } from "../model/formations.ts";
import type { MatchState, TeamNumber } from "./match_state.ts";
import { autoRole, explicitSlotRole, roleLibrary } from "./role_library.ts";

/** Gives every player of the side his role: the one the tactics fix for his slot, else the one that suits him. */
export function refreshRoles(m: MatchState, team: TeamNumber): void {
  const { tactics, style } = m.teams[team];
  const slots = formationSlots(tactics.formation);
  for (const player of m.players) {
    if (player.team !== team) continue;
    const { role, ax, y } = player.slot;
    const index = slots.findIndex((slot) => slot.role === role && slot.ax === ax && slot.y === y);
    player.duties =
      roleLibrary[explicitSlotRole(tactics, index, role) ?? autoRole(player.def.attrs, role, style)];
  }
}
