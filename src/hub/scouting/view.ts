import type { CountryId } from "../../model/ids.ts";
import { type HubState, ownState } from "../state.ts";

export type ReportFilter = "all" | "new" | "keep" | "A";

interface ScoutingView {
  filter: ReportFilter;
  isBriefOpen?: boolean;
  /** picked among the countries */
  country?: CountryId;
  /** the scout whose release waits for a yes */
  leaving?: number;
}

export const scoutingView = (hub: HubState): ScoutingView =>
  ownState(hub, "scouting", () => ({ filter: "all" }));
