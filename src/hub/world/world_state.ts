import type { CountryId } from "../../model/ids.ts";
import type { HubPlace, HubState } from "../state.ts";
import { ownState } from "../state.ts";

/** A ranking of up to hundreds of rows: how each is written, and how many are there by now. */
export interface LongRows {
  /** which ranking it is */
  of: string;
  rows: readonly (() => string)[];
  /** place of our row among them, or -1 */
  own: number;
  shown: number;
}

/** What the tabs remember while the career is on show. What is open in them is the hub's place. */
export interface WorldState {
  managers: "world" | "nat";
  metric: "coef" | "value" | "rev";
  /** of a league's page */
  league: "table" | "games" | "kings";
  /** whose results are shown; 0: the last played */
  week: number;
  leagues?: "europe" | "outside";
  nations: "rank" | "cups";
  /** the ranking on show */
  long?: LongRows;
}

export const worldState = (hub: HubState): WorldState =>
  ownState(hub, "world", () => ({
    managers: "world",
    metric: "coef",
    league: "table",
    week: 0,
    nations: "rank",
  }));

/** The page of a league abroad; without one, of the country's first. For whoever leads there. */
export const placeOfLeague = (country: CountryId, league?: string): Partial<HubPlace> => ({
  tab: "world",
  view: "league",
  open: league ? `${country}/${league}` : country,
});
