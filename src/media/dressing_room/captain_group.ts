import type { Career } from "../../career/career.ts";
import { getCaptainId } from "../../career/squad/line_up.ts";
import { changeMorale } from "../../career/squad/morale.ts";
import { getOwnSquad, loanedPlayerIds } from "../../career/whereabouts.ts";
import type { PlayerId } from "../../model/ids.ts";

/** To whom the others listen: the captain first, then the two oldest professionals. */
export function listCaptainGroup(career: Career): PlayerId[] {
  const captain = getCaptainId(career);
  const borrowed = loanedPlayerIds(career);
  const elders = getOwnSquad(career)
    .filter(({ id, prof }) => id !== captain && prof >= 13 && !borrowed.has(id))
    .sort((a, b) => (a.born ?? 2000) - (b.born ?? 2000) || a.id - b.id)
    .slice(0, 2)
    .map(({ id }) => id);
  return captain === undefined ? elders : [captain, ...elders];
}

/** A promise has been broken, to whomever. */
export function hitCaptainGroupMorale(career: Career): void {
  for (const id of listCaptainGroup(career)) changeMorale(career, id, -0.05);
}
