import type { DualTextMarker } from "../i18n/markers.ts";
import type { ByPlayer, ClubId, CountryId, Money, PlayerId, Week, WeekKey } from "../model/ids.ts";
import type { PositionCode, PositionGroup } from "../model/positions.ts";
import type { PlayerContract, SquadRole } from "../world_data/people/records.ts";
import type { SimPlayer } from "../world_data/records.ts";

/** The player market. A free agent's club is "serbest". */
export interface Market {
  /** of every club of the country */
  contracts: ByPlayer<PlayerContract>;
  transfers: TransfersState;
  /** running now, between any two clubs */
  loans?: LoanDeal[];
  /** moves of past seasons, and of the summer before this one */
  xfers?: PastMove[];
  /** who left for a club abroad, by his new id there */
  given?: ByPlayer<GivenPlayer>;
  /** who came from a club abroad, by his old id: the season */
  taken?: ByPlayer<number>;
  scouting?: ScoutingState;
}

/** This season's market. */
export interface TransfersState {
  /** open ones, for our players */
  offers: TransferOffer[];
  /** bids for our players that came to nothing in this window */
  refused?: TransferOffer[];
  moves: TransferMove[];
  /** when a player's agent walked out on us; he won't talk again in this window */
  walked: ByPlayer<Week>;
  /** of the next offer */
  nextId: number;
  talks?: TransferTalk[];
  loanTalks?: LoanTalk[];
  /** our players on the loan list and on the transfer list */
  loanList?: PlayerId[];
  listed?: PlayerId[];
  /** what former clubs get of our next fee */
  sellOn?: ByPlayer<SellOnShare>;
  bonuses?: DealBonus[];
}

export interface TransferOffer {
  id: number;
  player: PlayerId;
  /** who wants him */
  club: ClubId;
  /** for a loan the loan fee */
  fee: Money;
  round: Week;
  loan?: LoanTerms;
  /** the buyer won't raise it again */
  final?: true;
}

export interface TransferMove {
  player: PlayerId;
  name: string;
  from: ClubId;
  to: ClubId;
  fee: Money;
  round: Week;
  /** the start of a loan */
  loan?: true;
  /** by his release clause: his club was not asked */
  clause?: true;
}

/** From a club abroad that nobody knows, `from` is empty. */
export interface PastMove extends TransferMove {
  season: number;
}

export interface SellOnShare {
  club: ClubId;
  /** 0 to 1 */
  pct: number;
}

/** Owed to the seller once the player has made 25 league appearances. */
export interface DealBonus {
  player: PlayerId;
  club: ClubId;
  amount: Money;
  apps: number;
}

export interface GivenPlayer {
  club: ClubId;
  season: number;
  p: SimPlayer;
}

/* Loans */

export interface LoanTerms {
  /** until mid-season or the season's end */
  span: "half" | "season";
  /** of his wage, paid by the borrower: 0.25, 0.5, 0.75 or 1 */
  share: number;
  fee: Money;
  /** price of the option to buy, 0 for none */
  option: Money;
}

export interface LoanDeal extends LoanTerms {
  player: PlayerId;
  from: ClubId;
  to: ClubId;
  /** when it began */
  season: number;
  round: Week;
  /** he came from a club abroad and goes back there */
  live?: true;
  /** the option was taken up, or declined */
  bought?: true;
  passed?: true;
}

export interface LoanTalk {
  player: PlayerId;
  from: ClubId;
  faxes: LoanFax[];
  /** ended by the owner or the player, or the loan has begun */
  end?: "club" | "player" | "done";
  note?: DualTextMarker;
  /** his new id, if he came from abroad */
  to?: PlayerId;
}

export interface LoanFax {
  terms: LoanTerms;
  kind: "accept" | "counter" | "reject";
  text: DualTextMarker;
  counter?: LoanTerms;
}

/* Negotiations */

/** The other side's answer to one offer. */
export interface NegotiationAnswer<Terms = PersonalTerms> {
  /** `walk` ends the talks; `reject` is for loans alone */
  kind: "accept" | "counter" | "walk" | "reject";
  text: DualTextMarker;
  /** what it would take instead */
  fee?: Money;
  terms?: Terms;
  /** patience used up, 1 or 2 */
  cost?: number;
}

/** Our talks about one player, with his club and then his agent. */
export interface TransferTalk {
  player: PlayerId;
  from: ClubId;
  round: Week;
  /** none for a free agent */
  stance?: FeeStance;
  faxes: FeeFax[];
  offers: TermsRound[];
  /** of the agent's patience */
  spent: number;
  rival?: RivalBid;
  want?: TermsDemand;
  /** the bid that his club accepted */
  agreed?: Omit<TransferBid, "final">;
  /** ended by his club or agent, he signed for us or a rival, or has moved elsewhere */
  end?: "club" | "agent" | "signed" | "rival" | "gone";
  note?: DualTextMarker;
  /** his new id, if he came from abroad */
  to?: PlayerId;
}

/** The selling club's position, drawn once. */
export interface FeeStance {
  asking: Money;
  /** the least it takes */
  floor: Money;
  /** 2 to 5 */
  patience: number;
  /** need of cash, 0 to 1: lowers the worth of later instalments */
  cash: number;
}

export interface TransferBid {
  fee: Money;
  /** at once, or in two or three summers */
  plan: 1 | 2 | 3;
  /** share of the next fee */
  sellOn: number;
  /** share of the fee, paid after 25 league appearances */
  bonus: number;
  final?: boolean;
}

export interface FeeFax {
  bid: TransferBid;
  kind: "accept" | "counter" | "walk";
  text: DualTextMarker;
  /** patience used up */
  cost: number;
  /** what the club would take */
  fee?: Money;
}

export interface PersonalTerms {
  /** a year */
  wage: Money;
  years: number;
  /** signing-on fee */
  sign: Money;
  role: SquadRole;
  /** release fee, 0 for none */
  clause: Money;
  /** the agent's fee */
  agent: Money;
}

/** The player's position, drawn once. */
export interface TermsDemand {
  /** what he asks for at first */
  ask: PersonalTerms;
  /** the wage by which offers are measured */
  base: Money;
  /** for the agent */
  fee: Money;
  /** 3 to 5 */
  patience: number;
  expect: SquadRole;
  years: number;
  /** of his acceptance line, -0.03 to 0.03 */
  noise: number;
}

export interface TermsRound {
  terms: PersonalTerms;
  kind: "accept" | "counter" | "walk";
  text: DualTextMarker;
  counter?: PersonalTerms;
}

export interface RivalBid {
  club: ClubId;
  /** 0 for a free agent */
  fee: Money;
  /** its package against the player's base, 1.01 to 1.1 */
  score: number;
  wage: Money;
  role: SquadRole;
  /** settled after this week */
  until: Week;
}

/* Scouting */

export interface ScoutingState {
  /** in the order in which they were hired */
  scouts: Scout[];
  /** knowledge of a country, 0 to 100 */
  know: Record<CountryId, number>;
  /** newest first */
  reports: ScoutReport[];
  brief: ScoutBrief;
  /** places for scouts, 1 to 7 */
  slots: number;
  /** who can be hired */
  pool: Scout[];
  /** of the next scout or report */
  nextId: number;
}

export type ScoutTasteId = "dengeli" | "fizik" | "teknik" | "genc" | "golcu" | "temkinli" | "iyimser";

export interface Scout {
  id: number;
  name: string;
  /** three capitals */
  nat: string;
  born: number;
  /** how well he judges ability and potential, 1 to 20 */
  ca: number;
  pa: number;
  taste: ScoutTasteId;
  /** towards the next report; 1 is one report */
  prog: number;
  /** season */
  joined: number;
  job?: ScoutJob;
  /** comes before his job */
  watch?: WatchOrder;
  /** his taste is known */
  known?: true;
}

export type ScoutJob = { kind: "country"; country: CountryId } | { kind: "youth" };

export interface WatchOrder {
  player: PlayerId;
  since: WeekKey;
}

/** Whom the scouts shall look for. */
export interface ScoutBrief {
  /** "" for any */
  line: PositionGroup | "";
  /** the highest, 0 for any */
  age: number;
  /** the highest value, 0 for what the budget allows */
  fee: Money;
}

export type ScoutGrade = "A" | "B" | "C" | "D";

export interface ScoutReport {
  id: number;
  player: PlayerId;
  name: string;
  club: ClubId;
  country: CountryId;
  role: PositionCode;
  born: number;
  scout: number;
  /** the scout's name */
  by: string;
  season: number;
  round: Week;
  /** ability and potential as he judged them, 1 to 200 */
  ca: number;
  pa: number;
  /** as they were */
  ca0: number;
  pa0: number;
  grade: ScoutGrade;
  notes: DualTextMarker[];
  value: Money;
  read?: true;
  /** filed by the manager */
  keep?: true;
  proven?: ReportProof;
}

/** By how much the scout was wrong; above 0 he saw too much. */
export interface ReportProof {
  ca: number;
  /** only of a player whom we signed */
  pa?: number;
  season: number;
  how: "home" | "signed";
}
