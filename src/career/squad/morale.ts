import { clamp } from "../../model/clamp.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { OwnTeam } from "./records.ts";

/** Of a player of any club; the scale runs from -1 to 1. */
export function changeMorale({ status }: Pick<OwnTeam, "status">, id: PlayerId, change: number): void {
  const player = status[id];
  if (player && change) player.morale = clamp(Math.round((player.morale + change) * 1000) / 1000, -1, 1);
}
