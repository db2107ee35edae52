import type { Career } from "../career/career.ts";
import { findLoan, findOwnPlayer } from "../career/whereabouts.ts";
import { clamp } from "../model/clamp.ts";
import type { PlayerId } from "../model/ids.ts";
import { isWinterPeriod } from "./windows.ts";

export const isTransferListed = ({ transfers }: Pick<Career, "transfers">, id: PlayerId): boolean =>
  transfers.listed?.includes(id) ?? false;

export const isLoanListed = ({ transfers }: Pick<Career, "transfers">, id: PlayerId): boolean =>
  transfers.loanList?.includes(id) ?? false;

/** Nobody pays for a man whom he could have had himself a few weeks ago. */
export function hasJustJoined(career: Career, id: PlayerId): boolean {
  const { transfers, club } = career;
  return transfers.moves.some(
    ({ player, to, loan, round }) =>
      player === id && to === club && !loan && isWinterPeriod(career, round) === isWinterPeriod(career),
  );
}

/** Whether we could sell him or lend him: he is here, and not on loan. */
const canDealWith = (career: Career, id: PlayerId): boolean =>
  findOwnPlayer(career, id) !== undefined && !findLoan(career, id);

export function toggleTransferList(career: Career, id: PlayerId): void {
  if (!canDealWith(career, id)) return;
  career.transfers.listed = toggled(career.transfers.listed, id);
  if (isTransferListed(career, id)) feelListed(career, id);
}

/** At his own wish: it doesn't hurt him. */
export function putOnTransferList(career: Career, id: PlayerId): void {
  const { transfers } = career;
  if (canDealWith(career, id) && !isTransferListed(career, id)) {
    transfers.listed = [...(transfers.listed ?? []), id];
  }
}

export function toggleLoanList(career: Career, id: PlayerId): void {
  if (canDealWith(career, id)) career.transfers.loanList = toggled(career.transfers.loanList, id);
}

const toggled = (list: readonly PlayerId[] = [], id: PlayerId): PlayerId[] =>
  list.includes(id) ? list.filter((other) => other !== id) : [...list, id];

/** It moves him once a window, however often he is put on the list and taken off. */
function feelListed(career: Career, id: PlayerId): void {
  const { people, season, round } = career;
  const mind = people?.minds[id];
  if (!mind) return;
  const { listed = 0 } = mind;
  const isSameWindow =
    Math.floor(listed / 100) === season && isWinterPeriod(career, listed % 100) === isWinterPeriod(career);
  if (isSameWindow) return;
  mind.listed = 100 * season + round;
  mind.happy = clamp(mind.happy + (mind.ask?.kind === "leave" ? 0.1 : -0.1), -1, 1);
}
