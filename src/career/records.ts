import type { Background, LicenceCourse } from "../club/manager/records.ts";
import type { IdentityMetrics, VisionTarget } from "../club/records.ts";
import type { EuropeanEntryLists, PlayoffTie, PromotionOutcome } from "../competitions/records.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import type { ClubId, CountryId, PlayerId, TierRound, Week } from "../model/ids.ts";
import type { LeagueAwards } from "../world_data/people/records.ts";

/** What was fixed when the career began. */
export interface Beginning {
  format: "marvane-career/1";
  /** how often the form of a stored career has changed: `saveRevision` */
  rev: number;
  seed: number;
  /** day on which it was created, "2026-08-01" */
  started: string;
  manager: string;
  /** three capitals */
  nat?: string;
  past?: Background;
  start?: "zero" | "dream";
  level?: Difficulty;
  /** the guided tour has been shown */
  guided: boolean;
  madeOf?: WorldSource;
}

export type Difficulty = "kolay" | "normal" | "zor";

/** The world files that the career's people come from. */
export interface WorldSource {
  set: string;
  pack?: string;
  version?: string;
}

export interface SeasonNow {
  /** the year it starts in */
  season: number;
  /** the next week to play; one more than there are when the league season is over */
  round: Week;
  inbox: InboxMessage[];
  close?: SeasonClose;
  archive: SeasonArchive;
  /** texts that have several wordings: the number of the one that came last */
  said?: Record<string, number>;
}

export type InboxSender =
  | "yonetim"
  | "yardimci"
  | "basin"
  | "saglik"
  | "kulup"
  | "tff"
  | "uefa"
  | "kita"
  | "gece"
  | "gozlemci"
  | "oyuncu"
  | "temsilci";

export type LetterVerdict = "accepted" | "rejected" | "expired" | "withdrawn";

export interface InboxMessage extends LetterExtras {
  /** from 1 in each season */
  id: number;
  /** 0 before the first */
  round: Week;
  /** it came before the second of that week's two league games */
  midweek?: true;
  from: InboxSender;
  title: DualTextMarker;
  body: DualTextMarker[];
  read: boolean;
}

/** What makes a letter answerable, or gives it a key. */
export interface LetterExtras {
  dilemma?: {
    id: string;
    pick?: number;
    player?: PlayerId;
    rival?: ClubId;
    /** which of its stories it tells, absent: the first */
    story?: 2;
  };
  /** the board offers a new contract */
  renew?: true;
  /** we may buy this player, who is on loan with us */
  loanOpt?: PlayerId;
  /** one of ours asks to see the manager */
  meet?: PlayerId;
  /** an agent proposes this player */
  pitch?: PlayerId;
  /** a scout's report */
  report?: number;
  /** the other club */
  club?: ClubId;
  /** a bid for one of ours */
  offer?: number;
  job?: ClubId;
  thread?: { ours: DualTextMarker; theirs: DualTextMarker }[];
  natOffer?: { nat: string; season: number };
  course?: LicenceCourse;
  conti?: "sam" | "asi";
  /** the competition whose league phase was drawn */
  draw?: string;
  /** season of the awards night */
  gala?: number;
  /** season of the vote for the player of the year */
  ballot?: number;
  verdict?: LetterVerdict;
  /** targets of the club's vision that the last season settled */
  plan?: VisionTarget[];
  /** tells letters of one kind apart */
  tag?: string;
  /** the club that the letter was written to */
  to?: ClubId;
}

/** Everything that the end of a league season decided. */
export interface SeasonClose {
  awards: LeagueAwards;
  lower: PromotionOutcome;
  relegated: ClubId[];
  /** players let go at the contracts desk */
  released: PlayerId[];
  renewed: PlayerId[];
  lowerDown?: ClubId[];
  deep?: DeepLeagueOutcome[];
  cup?: FinalResult;
  superCup?: FinalResult;
  euro?: EuropeanEntryLists;
  /** how the club lived up to its identity */
  identity?: IdentityMetrics;
}

export interface DeepLeagueOutcome {
  /** league id */
  id: string;
  tier: number;
  group?: string;
  table: PromotionOutcome["table"];
  playoff: PlayoffTie[];
  promoted: ClubId[];
  relegated: ClubId[];
}

export interface FinalResult {
  winner: ClubId;
  runnerUp: ClubId;
  /** the score */
  text: string;
}

/** Every finished season in short. Its keys are short because there are tens of thousands. */
export interface SeasonArchive {
  p: Record<string, PlayerSeasonRow[]>;
  c: Record<ClubId, ClubSeasonRow[]>;
  /** seasons whose rows are stored */
  done: number[];
  x?: ForeignSeasonEntry[];
  eu?: EuropeanFinalsEntry[];
}

export interface PlayerSeasonRow {
  /** season */
  s: number;
  c: ClubId;
  /** appearances, goals, assists */
  a: number;
  g: number;
  as: number;
  /** mean rating, in hundredths */
  r: number;
  /** spent there on loan */
  l?: 1;
}

export interface ClubSeasonRow {
  s: number;
  /** tier */
  lig: number;
  k?: CountryId;
  pos: number;
  pts?: number;
  /** how far it went in the domestic cup */
  cup?: string;
  sup?: true;
}

export interface ForeignSeasonEntry {
  s: number;
  k: Record<CountryId, { l: ForeignLeagueLine[]; cup?: [winner: ClubId, runnerUp: ClubId] }>;
}

export type ForeignLeagueLine = [league: string, tier: number, clubs: ClubId[], points: number[]];

export interface EuropeanFinalsEntry {
  s: number;
  /** by competition; an unknown runner-up is an empty text */
  f: Record<string, [winner: ClubId, runnerUp: ClubId]>;
}

/** The rounds of one league that were or will be played in a week of the top league's calendar. */
export type WeekPlan = readonly (readonly TierRound[])[];
