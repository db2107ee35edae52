import { type DatabaseFilter, defaultDatabaseFilter } from "../../profiles/search_filter.ts";
import { type HubState, ownState } from "../state.ts";

/** The drawer as the manager has left it. */
export interface DatabaseView {
  filter: DatabaseFilter;
  /** how far its cards are scrolled, in pixels */
  top: number;
}

export const databaseView = (hub: HubState): DatabaseView =>
  ownState(hub, "database", () => ({ filter: defaultDatabaseFilter, top: 0 }));

/** Other cards begin at the top. */
export function changeFilter(hub: HubState, change: Partial<DatabaseFilter>): void {
  const view = databaseView(hub);
  view.filter = { ...view.filter, limit: defaultDatabaseFilter.limit, ...change };
  view.top = 0;
}

/** A fresh filter, with what is left of the old one. */
export const resetFilter = (hub: HubState, change: Partial<DatabaseFilter>): void =>
  changeFilter(hub, { ...defaultDatabaseFilter, ...change });
