import type { Career } from "../../career/career.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { CountryId, PlayerId, Week } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import type { LoanTerms, PersonalTerms, TransferBid } from "../../transfers/records.ts";
import type { SortState } from "../squad/sorting.ts";
import { type HubState, ownState } from "../state.ts";

export type MarketLine = "all" | PositionGroup | "free";
export type MarketColumn = "name" | "club" | "pos" | "age" | "ovr" | "value";
/** Everywhere, in the career's country or abroad. */
export type MarketScope = "all" | "home" | "europe";

/** Whom the manager looks for. */
export interface MarketFilter {
  line: MarketLine;
  /** only whom the transfer budget could pay */
  fits: boolean;
  scope: MarketScope;
  /** one country abroad, "" for all */
  country: CountryId;
  sort: SortState<MarketColumn>;
  /** rows that have been drawn: the rest follows as the player reads on */
  drawn: number;
  /** how far it is scrolled, in pixels */
  top: number;
}

export const rowsDrawnAtOnce = 20;

/** Where every new list begins. */
export const listTop = { drawn: rowsDrawnAtOnce, top: 0 };

const newFilter = (): MarketFilter => ({
  line: "all",
  fits: true,
  scope: "all",
  country: "",
  sort: { key: "ovr", direction: -1 },
  ...listTop,
});

export const marketFilter = (hub: HubState): MarketFilter => ownState(hub, "market", newFilter);

/** What the manager has put on his papers about one player and not sent. What is absent follows from the talks. */
export interface DealDraft {
  player: PlayerId;
  round: Week;
  mode?: "buy" | "loan";
  bid?: TransferBid;
  loan?: LoanTerms;
  terms?: PersonalTerms;
  /** why the last paper was not sent */
  note?: DualTextMarker | undefined;
  /** the other side has just answered */
  isAnswered?: boolean;
  /** what the page shall lead to once it stands */
  lookAt?: "card" | "desk";
}

const drafts = (hub: HubState): { open?: DealDraft } => ownState(hub, "deal", () => ({}));

/** Of the player whose page is open. Another player, or another week, finds clean papers. */
export function dealDraft({ round }: Career, hub: HubState): DealDraft {
  const desk = drafts(hub);
  const player = Number(hub.place.open);
  if (desk.open?.player !== player || desk.open.round !== round) desk.open = { player, round };
  return desk.open;
}

export function dropDealDraft(hub: HubState): void {
  delete drafts(hub).open;
}
