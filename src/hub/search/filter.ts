import { type DatabaseFilter, defaultDatabaseFilter } from "../../profiles/search_filter.ts";
import { type HubState, ownState } from "../state.ts";

/** The drawer as the manager has left it. */
export interface DatabaseView extends DatabaseFilter {
  /** how far its cards are scrolled, in pixels */
  top: number;
}

export const databaseView = (hub: HubState): DatabaseView =>
  ownState(hub, "database", () => ({ ...defaultDatabaseFilter, top: 0 }));

/** Other cards begin at the top. */
export function changeFilter(hub: HubState, change: Partial<DatabaseFilter>): void {
  Object.assign(databaseView(hub), { limit: defaultDatabaseFilter.limit, top: 0 }, change);
}

/** A fresh filter, with what is left of the old one. */
export function resetFilter(hub: HubState, change: Partial<DatabaseFilter>): void {
  changeFilter(hub, { ...defaultDatabaseFilter, ...change });
}
