import type { Career } from "../career/career.ts";
import { changeMorale } from "../career/squad/morale.ts";
import { getOwnSquad } from "../career/whereabouts.ts";
import { addBoardBonus } from "../club/board/confidence.ts";
import { clamp } from "../model/clamp.ts";
import type { ClubId, PlayerId } from "../model/ids.ts";
import { clubFinanceProfile } from "../world_data/people/club_finances.ts";
import { changeHappiness, changeTrust, ensurePeople, getPlayerMind } from "./dressing_room/people.ts";
import { ensurePress } from "./press/state.ts";

/** What the manager's words do: those in public, and those in his office. */
export interface EffectBundle {
  /** morale of all his players, -1 to 1 */
  team?: number;
  /** points of the board's confidence, before its patience */
  board?: number;
  /** mood of the stands, -10 to 10 */
  fans?: number;
  /** the dressing room's trust, 0 to 100 */
  trust?: number;
  /** morale of the club that he plays next */
  rival?: number;
  player?: { id: PlayerId; morale?: number; happy?: number };
}

export function applyEffectBundle(
  career: Career,
  { team, board, fans, trust, rival, player }: EffectBundle,
  rivalClub?: ClubId,
): void {
  if (team) for (const { id } of getOwnSquad(career)) changeMorale(career, id, team);
  if (player) {
    const { id, morale = 0, happy } = player;
    changeMorale(career, id, morale);
    if (happy) changeHappiness(getPlayerMind(ensurePeople(career), id), happy);
  }
  if (board) addBoardBonus(career, board / clubFinanceProfile(career.club).patience);
  if (fans) changeFans(career, fans);
  if (rival && rivalClub !== undefined) {
    for (const { id } of career.world.clubs[rivalClub]?.players ?? []) changeMorale(career, id, rival);
  }
  if (trust && career.people) changeTrust(career.people, trust);
}

function changeFans(career: Career, change: number): void {
  const press = ensurePress(career);
  press.fans = clamp(Math.round((press.fans + change) * 100) / 100, -10, 10);
}
