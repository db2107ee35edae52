import type { Career } from "../../career/career.ts";
import { currentTransferWindow } from "../../transfers/windows.ts";
import { type HubState, ownState } from "../state.ts";

const seen = (hub: HubState): { window?: string } => ownState(hub, "seen window", () => ({}));

const windowOf = (career: Career): string | undefined => {
  const open = currentTransferWindow(career);
  return open && `${career.season}/${open.index}`;
};

/** A window is open, and the manager has not been to the market in it. */
export const hasNewWindow = (career: Career, hub: HubState): boolean =>
  windowOf(career) !== undefined && windowOf(career) !== seen(hub).window;

export function markWindowSeen(career: Career, hub: HubState): void {
  const window = windowOf(career);
  if (window) seen(hub).window = window;
}
