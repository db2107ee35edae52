/*
 * Lists the players of a side with their roles, draws the picker for the open one and works out
 * the stored list after a choice. Roles belong to formation slots, so the slot index links the
 * row, the open slot in the screen state and the entry in tactics.roles. A null role leaves the
 * choice to the assistant, both in the picker and in the list that changeSlotRole returns.
 */
import type { EnginePlayer, MatchState, TeamNumber } from "../engine/match_state.ts";
import {
  explicitSlotRole,
  positionRoles,
  type RoleId,
  roleFit,
  roleLibrary,
} from "../engine/role_library.ts";
import { positionAbbreviation } from "../i18n/position_labels.ts";
import { translate } from "../i18n/translate.ts";
import { chipMarkup } from "../markup/chips.ts";
import { shortNameMarkup } from "../markup/markup.ts";
import type { Attributes } from "../model/attributes.ts";
import { formationSlots } from "../model/formations.ts";
import type { Tactics } from "../model/tactics.ts";
import { playersBySlot } from "./lineup.ts";
import { tacticsScreenState as state } from "./screen_state.ts";

/** A row for each player with the role he plays; the open one offers the others. The foremost comes first. */
export function roleListMarkup(
  engine: MatchState,
  team: TeamNumber,
  players: readonly EnginePlayer[],
): string {
  const { tactics } = engine.teams[team];
  // The index is attached before empty slots are dropped and rows are sorted, so data-slot still
  // counts the formation's slots. Players with the same ax are ordered by y.
  return playersBySlot(engine, team, players)
    .flatMap(({ slot, player }, index) => (player ? [{ slot, player, index }] : []))
    .sort((a, b) => b.slot.ax - a.slot.ax || a.slot.y - b.slot.y)
    .map(({ slot, player, index }) => {
      // Null when the user fixed no role here; the row then shows the role the player has now,
      // marked as the assistant's.
      const chosen = explicitSlotRole(tactics, index, slot.role);
      const open = index === state.openRoleSlot;
      const row =
        `<button type="button" class="role-row${open ? " on" : ""}" data-slot="${index}" aria-expanded="${open}">` +
        `<span class="pos">${positionAbbreviation(slot.role)}</span><b class="cut">${shortNameMarkup(player.def)}</b>` +
        `<span class="cut${chosen ? "" : " assistants"}">${player.duties.name}</span></button>`;
      // The picker follows directly after its row, so it opens in the middle of the list.
      return open ? row + rolePicker(player, chosen) : row;
    })
    .join("");
}

function rolePicker({ slot, def, duties: rl }: EnginePlayer, chosen: RoleId | null): string {
  // Null is sent as an empty string, and comparing with chosen marks the assistant's key exactly
  // when no role is fixed.
  const key = (role: RoleId | null, label: string) => chipMarkup("role", role ?? "", role === chosen, label);
  const roles = positionRoles[slot.role].map((role) =>
    key(role, roleLibrary[role].name + suitabilityDots(def.attrs, role)),
  );
  const assistants = chosen
    ? ""
    : ` <i class="assistants">(${translate("yardımcı antrenörün seçimi", "your assistant's choice")})</i>`;
  return (
    `<div class="role-picker"><div class="chips">${roles.join("")}${key(null, translate("Yardımcı seçsin", "Assistant picks"))}</div>` +
    `<p class="small soft">${rl.note}${assistants}</p></div>`
  );
}

function suitabilityDots(attributes: Attributes, role: RoleId): string {
  const dots = roleSuitabilityDots(attributes, role);
  // The dots are drawn by style alone, so the label gives the same figure as text, such as 2/3.
  const label = `${translate("uygunluk", "suitability")} ${dots}/3`;
  return `<span class="dots" role="img" aria-label="${label}" title="${label}" style="--lit:${dots}"></span>`;
}

export function roleSuitabilityDots(attributes: Attributes, role: RoleId): 1 | 2 | 3 {
  const fit = roleFit(attributes, role);
  // A fit of 14 or more lights three dots, 11 up to 14 two, and anything lower still one: 13.9
  // gives two.
  return fit >= 14 ? 3 : fit >= 11 ? 2 : 1;
}

/** The fixed roles after a choice for one slot; none when the assistant picks them all. */
export function changeSlotRole(
  tactics: Readonly<Tactics>,
  slotIndex: number,
  role: string | null,
): (string | null)[] | undefined {
  // Builds a new list with one entry per slot. The other slots are read through explicitSlotRole,
  // just as the rows are, so a choice for one keeps what the list shows for the rest.
  const roles = formationSlots(tactics.formation).map((slot, index) =>
    index === slotIndex ? role : explicitSlotRole(tactics, index, slot.role),
  );
  // Taking back the last fixed role gives undefined instead of a list of nulls, so the tactics
  // look as if no role had been fixed.
  return roles.some((fixed) => fixed !== null) ? roles : undefined;
}
