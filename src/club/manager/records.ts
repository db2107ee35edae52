import type { TrainingFocus } from "../../career/squad/records.ts";
import type { ContinentalProgress } from "../../competitions/cups/continental_cup.ts";
import type {
  ContinentalCupId,
  EuropeanCupId,
  EuropeanStage,
  TrophyEntry,
} from "../../competitions/records.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { ByClub, ClubId, CountryId, Money, Week } from "../../model/ids.ts";
import type { TacticPresetKey } from "../../model/tactics.ts";
import type { CoachRecord, WorldPeople } from "../../world_data/people/records.ts";
import type { SimClub, SimPlayer } from "../../world_data/records.ts";

/** The manager's own career. */
export interface ManagerLife {
  /** the last one while he is out of work */
  club: ClubId;
  /** reputation, 5 to 95 */
  rep: number;
  /** wages and compensation so far */
  earned: Money;
  /** his first week at the club this season */
  stintFrom: Week;
  history: SeasonHistoryEntry[];
  /** none while he is out of work */
  deal?: ManagerDeal;
  /** with a manager file only, as are the deeds */
  coach?: CoachCard;
  deeds?: CoachDeeds;
  /** the last 80 changes of coach */
  coachNews?: CoachNewsEntry[];
  jobs?: JobOffer[];
  /** contract talks */
  offices?: ContractTalk[];
  applied?: JobApplication[];
  /** out of work since this week, however it ended */
  sacked?: Week;
  quit?: true;
  expired?: true;
  /** season of the last move abroad */
  moved?: number;
  /** where the career began */
  home0?: CountryId;
  /** players who have gone over to the living world with their country */
  swapNext?: number;
  swaps?: WorldSwap[];
}

/** As a player: never, as an amateur, a professional, for his country. */
export type Background = "none" | "amateur" | "pro" | "intl";

/* Contract */

export interface ManagerTerms {
  /** a year */
  wage: Money;
  years: number;
  /** the least transfer budget of every summer, 0 for no pledge */
  budget: Money;
  /** share of the wages still to come that a dismissal costs the club */
  release: 0 | 0.5 | 1;
  /** steps up the ladder of targets */
  ambition: -1 | 0 | 1;
}

export interface ManagerDeal extends ManagerTerms {
  /** first season at the club */
  since: number;
  /** the last season covered */
  until: number;
  /** the place that a renewal names for the next season, in the league where the club was to play */
  next?: { target: number; tier: number };
}

/** `walk` ends the talks. */
export interface ChairAnswer {
  kind: "accept" | "counter" | "walk";
  text: DualTextMarker;
  /** what he offers instead */
  terms?: ManagerTerms;
}

export interface ContractTalk {
  club: ClubId;
  kind: "job" | "renew";
  chair: ChairStance;
  offers: { terms: ManagerTerms; reply: ChairAnswer }[];
  /** the chairman's counter-offers so far */
  spent: number;
  end?: "walked";
}

/** The club's side, fixed when the talks open. */
export interface ChairStance {
  offer: ManagerTerms;
  /** the widest gap it accepts */
  slack: number;
  /** 2 to 4 */
  patience: number;
  /** place in the league, before any ambition */
  target: number;
  /** transfer budget of a summer */
  usual: Money;
  /** his name is at least as good as the club's */
  proven: boolean;
  /** places that can be asked for, best first */
  ladder?: number[];
  /** of a lower tier */
  lower?: PromotionRule;
  club: ClubId;
}

/** How many go up from a lower tier. */
export interface PromotionRule {
  up: number;
  /** the last place that leads to the play-offs */
  playoff?: number;
  country: CountryId;
}

/* Jobs */

export interface JobOffer {
  club: ClubId;
  round: Week;
  /** last week of an offer made during the season */
  until?: Week;
  /** made to a manager who has a job */
  poach?: true;
  /** abroad */
  country?: CountryId;
  /** from his own board */
  renew?: true;
}

export interface JobApplication {
  club: ClubId;
  season: number;
  /** it led to an offer */
  ok?: true;
}

export interface CoachNewsEntry {
  /** 0 in the summer */
  round: Week;
  season: number;
  club: ClubId;
  /** names of who came and who went */
  in?: string;
  out?: string;
  why: "sacked" | "left" | "appointed";
  /** the club's place in the league */
  pos?: number;
}

/* Past */

/** The final place against the target: reached, up to 2 or 5 places below, or worse. */
export type TargetVerdict = "met" | "close" | "missed" | "far";

/** A season at a club, or what he had of it. */
export interface SeasonHistoryEntry {
  season: number;
  club: ClubId;
  from: Week;
  to: Week;
  /** 0 when the club was in no table */
  pos: number;
  pts: number;
  /** his league matches */
  w: number;
  d: number;
  l: number;
  target: number;
  top?: { name: string; goals: number };
  /** cups won */
  cups?: TrophyEntry["cup"][];
  /** how far the domestic cup went, in Turkish */
  cupRun?: string;
  /** absent in the top tier */
  tier?: number;
  /** league id, from tier 3 down */
  league?: string;
  euroRun?: { cup: EuropeanCupId; stage: EuropeanStage; champion?: true };
  /** in the cup of another continent */
  contiRun?: { cup: ContinentalCupId } & Omit<ContinentalProgress, "out">;
  /** lost the job or gave it up; `quit` tells the latter */
  sacked?: true;
  quit?: true;
  /** for another job */
  left?: true;
  verdict?: TargetVerdict;
  relegated?: true;
  champion?: true;
  promoted?: true;
  /** played for promotion after the league, in vain */
  playoff?: true;
}

/** What a move abroad exchanged between the career and the living world. */
export interface WorldSwap {
  season: number;
  /** clubs of the new country, which the living world lost */
  out: ClubId[];
  /** the country he left, its people and clubs */
  country: CountryId;
  people: WorldPeople;
  clubs: Omit<SimClub, "coach">[];
  /** players without a club */
  free?: SimPlayer[];
  /** who led the clubs when he left */
  coaches?: ByClub<CoachRecord>;
}

/* Coaching */

export type CoachLicence = "yok" | "c" | "b" | "a" | "pro";

export type CoachSkill =
  "hucum" | "savunma" | "kondisyon" | "kaleci" | "genc" | "motivasyon" | "insan" | "goz";

/** Each 1 to 20. */
export type CoachSkills = Record<CoachSkill, number>;

export interface CoachCard {
  /** "1988-01-31" */
  born: string;
  licence: CoachLicence;
  /** the licence with which he began */
  first?: CoachLicence;
  skills: CoachSkills;
  /** towards the next point, 0 to 0.99 */
  xp?: Partial<CoachSkills>;
  /** what rose at the end of the last season */
  last?: { season: number; ups: SkillRise[] };
  course?: LicenceCourse;
  /** points still to give out */
  spare?: number;
  /** absent: the club's */
  style?: TacticPresetKey;
  /** favourite club */
  fav?: ClubId;
}

export interface SkillRise {
  skill: CoachSkill;
  from: number;
  to: number;
  why: DualTextMarker;
}

export interface LicenceCourse {
  /** the one it leads to */
  licence: CoachLicence;
  /** in which it runs */
  season: number;
}

/** What he did this season; his skills grow from it. */
export interface CoachDeeds {
  /** league weeks by what was trained */
  weeks: Partial<Record<TrainingFocus, number>>;
  /** league minutes of players up to 21 */
  youth: number;
  /** team talks that helped, and that did harm */
  up: number;
  down: number;
  /** players bought or borrowed */
  signed: number;
}
