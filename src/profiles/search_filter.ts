import type { Foot } from "../model/match_team.ts";
import type { PositionGroup } from "../model/positions.ts";

/** Players, clubs or coaches. */
export type SearchKind = "p" | "c" | "t";

/** What the manager looks for in the database. */
export interface DatabaseFilter {
  kind: SearchKind;
  q: string;
  pos: "" | PositionGroup;
  /** at most 21; at least 30 */
  age: "" | "u21" | "mid" | "old";
  /** a tier, all below the second, other countries, or no club; of clubs "free" are all below the second too */
  league: "" | "1" | "2" | "deep" | "abroad" | "free";
  /** of the career's country, or not */
  nat: "" | "tr" | "foreign";
  /** whose contracts end with the season */
  ending: boolean;
  /** least potential */
  pot: "" | "150" | "170";
  foot: "" | Foot;
  sort: "ovr" | "value" | "age" | "name";
  /** cards shown */
  limit: number;
  /** the filters are on show */
  open: boolean;
}

/** As many more come with each tap. */
export const cardsAtOnce = 40;

export const defaultDatabaseFilter: Readonly<DatabaseFilter> = {
  kind: "p",
  q: "",
  pos: "",
  age: "",
  league: "",
  nat: "",
  ending: false,
  pot: "",
  foot: "",
  sort: "ovr",
  limit: cardsAtOnce,
  open: false,
};

export function countActiveFilters(filter: DatabaseFilter): number {
  const { kind, pos, age, league, nat, ending, pot, foot, sort } = filter;
  if (kind === "t") return 0;
  if (kind === "c") return league ? 1 : 0;
  return [pos, age, league, nat, ending, pot, foot, sort !== "ovr"].filter(Boolean).length;
}

/** The first ones that were found, and how many there are. */
export interface Found<Row> {
  rows: Row[];
  total: number;
}
