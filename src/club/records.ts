import type { StandingsRow } from "../competitions/records.ts";
import type { DualTextMarker } from "../i18n/markers.ts";
import type { ByClub, ByPlayer, ClubId, CountryId, Money, PlayerId, Week } from "../model/ids.ts";
import type { PositionGroup } from "../model/positions.ts";

/** The club around the manager, and what the others need of the same. */
export interface ClubAffairs {
  board: BoardConfidence;
  chairs?: ByClub<Chairman>;
  /** this season's, at our club */
  election?: ChairmanElection;
  asked?: BoardRequest[];
  works?: ByClub<ClubWorks>;
  cultures?: ByClub<ClubCulture>;
  vision?: ClubVision;
  /** at most one for each role */
  staff?: StaffMember[];
  /** who can be hired */
  staffPool?: StaffMember[];
  /** id of the next one */
  staffNext?: number;
  /** whose the staff is */
  staffClub?: ClubId;
  u19?: U19Squad;
  affiliate?: AffiliateDeal;
  /** season in which the affiliate last paid */
  affiliatePaid?: number;
  /** the window of the last agent's letter: "2026:4", its last round behind the season */
  pitched?: string;
  worldVote?: AwardBallot;
  /** the last 12 seasons, oldest first */
  worldAwards?: SeasonAwards[];
}

/* Board */

export interface BoardConfidence {
  /** 0 to 100 */
  conf: number;
  /** a warning has been sent since it was last at 40 */
  warned: boolean;
  /** league points above what was expected: all season, and in the last five matches, newest first */
  cum: number;
  recent: number[];
  /** everything else that counts */
  bonus: number;
  /** a week ago */
  prev?: number;
  /** factor of the difficulty, absent: 1 */
  ease?: number;
  /** weeks in a row at 0 */
  strikes?: number;
}

export type ChairmanTrait = "spender" | "prudent" | "builder" | "populist";
export type ChairmanVowKind = "budget" | "stadium" | "academy" | "title" | "coach" | "debt" | "star";

export interface Chairman {
  name: string;
  /** first season in office */
  since: number;
  /** the current term's first and last season; absent: `since` */
  from?: number;
  until: number;
  trait: ChairmanTrait;
  vows: ChairmanVow[];
  /** number of the current term, from 1 */
  terms: number;
}

/** Neither kept nor broken: still open. */
export interface ChairmanVow {
  vow: ChairmanVowKind;
  kept?: true;
  broken?: true;
}

export interface ChairmanElection {
  club: ClubId;
  season: number;
  candidates: ElectionCandidate[];
  /** whom the manager backs; the numbers are places in `candidates` */
  backed?: number;
  /** shares of the vote */
  votes?: number[];
  winner?: number;
  /** the manager's contract will not be renewed */
  fire?: true;
}

export interface ElectionCandidate {
  name: string;
  trait: ChairmanTrait;
  vows: ChairmanVowKind[];
  /** what he wants to do with the manager */
  coach: "keep" | "change";
  /** in office now */
  incumbent?: true;
}

export type BoardRequestKind = "transfer" | "wages" | "stadium" | "training" | "youth";

export interface BoardRequest {
  kind: BoardRequestKind;
  season: number;
  round: Week;
  ok: boolean;
  /** granted, but less than asked */
  part?: true;
  text: DualTextMarker;
}

/* Club */

export interface ClubWorks {
  /** levels 1 to 5; absent: what the club's level gives */
  training?: number;
  youth?: number;
  /** added by finished stands */
  seats?: number;
  /** left over from when the club was larger */
  kept?: number;
  build?: WorksBuild[];
}

export interface WorksBuild {
  kind: "stadium" | "training" | "youth";
  /** seats, or the new level */
  add: number;
  /** opens at the start of this season */
  ready: number;
  cost: Money;
  /** seats out of use until then */
  closed?: number;
  /** a chairman's promise */
  vow?: true;
  /** nobody asked for it */
  board?: true;
}

export type CulturePlay = "attack" | "balance" | "counter";

export interface ClubCulture {
  play: CulturePlay;
  /** faith in youth, taste for stars; 0 to 1 */
  youth: number;
  stars: number;
  /** seasons in a row that went against it */
  strain?: { youth: number; play: number };
}

/** A season as the club's identity sees it. */
export interface IdentityMetrics {
  /** of all minutes, by players up to 23 */
  youthShare: number;
  /** stars bought and sold */
  starsIn: number;
  starsOut: number;
  play: CulturePlay;
  /** the target was reached */
  met: boolean;
  /** where the club's level went */
  grew: -1 | 0 | 1;
}

export type VisionKind = "title" | "euro" | "top" | "promote" | "stay" | "youth" | "profit";

export interface ClubVision {
  /** season in which it was drawn up */
  since: number;
  items: VisionTarget[];
}

/** Neither done nor failed: still open. */
export interface VisionTarget {
  kind: VisionKind;
  /** places that count as `top` */
  n?: number;
  /** the last season for it */
  by: number;
  /** the season */
  done?: number;
  failed?: number;
}

export type StaffRole = "hucum" | "savunma" | "kondisyon" | "kaleci" | "altyapi" | "fizyo";

export interface StaffMember {
  id: number;
  name: string;
  /** three capitals */
  nat: string;
  born: number;
  role: StaffRole;
  /** 1 to 20 */
  skill: number;
  /** a year */
  wage: Money;
  /** the last season covered */
  until: number;
  /** season */
  joined: number;
}

/* Youth */

export interface U19Squad {
  season: number;
  /** in the order in which they joined; some may have left the club */
  ids: PlayerId[];
  table: U19Row[];
  stats: ByPlayer<[apps: number, goals: number]>;
  /** our last game; goals: ours first */
  last?: { vs: ClubId; home: boolean; g: [ours: number, theirs: number] };
  /** the last ten, oldest first */
  champs?: { season: number; club: ClubId }[];
}

export type U19Row = Omit<StandingsRow, "pts">;

export interface AffiliateDeal {
  club: ClubId;
  /** season */
  since: number;
}

/* Awards */

export interface AwardEntry {
  /** "w" and the id of a player of the career's country, "l" and that of one abroad */
  key: string;
  name: string;
  club: ClubId;
  /** where he plays */
  country: CountryId;
  /** three capitals */
  nat?: string;
  pos: PositionGroup;
  age: number;
  pts: number;
  /** first places on the jurors' lists */
  firsts?: number;
  /** of the season, where they are known */
  apps?: number;
  goals?: number;
  assists?: number;
  honours?: DualTextMarker[];
}

/** All lists with the winner first. */
export interface SeasonAwards {
  season: number;
  player: AwardEntry[];
  young: AwardEntry[];
  xi: AwardEntry[];
  /** how many voted */
  voters: number;
  /** keys that the manager voted for */
  ballot?: string[];
}

export interface AwardBallot {
  season: number;
  list: AwardEntry[];
  /** up to three keys, best first */
  picks: string[];
}
