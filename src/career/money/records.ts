import type { PromotionRule } from "../../club/manager/records.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { Money as Millions, Week } from "../../model/ids.ts";

export interface Money {
  fin: ClubAccounts;
  goal: SeasonTarget;
}

/** All amounts in millions of euros, to three decimals. */
export interface ClubAccounts {
  balance: Millions;
  /** a year */
  wageBudget: Millions;
  transferBudget: Millions;
  /** the last 60 postings, oldest first */
  ledger: LedgerEntry[];
  /** this season's totals; costs are negative */
  year: FinanceYear;
  /** what the board granted before the manager moved money */
  boardWage?: Millions;
  boardTransfer?: Millions;
  /** what it has added to this season's wage budget since */
  addedWage?: Millions;
  past?: { season: number; year: FinanceYear; balance: Millions }[];
  deals?: SponsorDeal[];
  /** spectators of the last home match */
  crowd?: number;
  /** how full the ground was at each home match of the league, 0 to 1 */
  fills?: number[];
  /** instalments still to pay */
  due?: { season: number; amount: Millions; text: DualTextMarker }[];
}

export interface LedgerEntry {
  /** 0 in the summer */
  round: Week;
  /** it came before the second of that week's two league games */
  midweek?: true;
  text: DualTextMarker;
  amount: Millions;
}

export type FinanceCategory =
  | "bilet"
  | "yayin"
  | "sponsor"
  | "odul"
  | "kupa"
  | "avrupa"
  | "satis"
  | "maas"
  | "hoca"
  | "transfer"
  | "imza"
  | "menajer"
  | "bonus"
  | "diger";

export type FinanceYear = Partial<Record<FinanceCategory, Millions>>;

export type SponsorSlot = "shirt" | "kit" | "sleeve" | "stadium" | "training";

export interface SponsorDeal {
  slot: SponsorSlot;
  brand: string;
  /** in Turkish */
  sector: string;
  /** a season */
  value: Millions;
  from: number;
  /** the last season covered */
  until: number;
  bonus: { title: Millions; euro: Millions; cup: Millions };
  /** lowered by a performance clause */
  cut?: boolean;
}

/** What the board expects of the season. */
export interface SeasonTarget {
  /** place in the league */
  target: number;
  text: DualTextMarker;
  ladder?: number[];
  lower?: PromotionRule;
}
