import type { DualTextMarker } from "../i18n/markers.ts";
import type { ByClub, ClubId, CountryId, TierRound, Week } from "../model/ids.ts";

/** Goals or scored kicks, home side first. */
export type Score = [home: number, away: number];

/* Leagues */

export interface Fixture {
  round: TierRound;
  home: ClubId;
  away: ClubId;
}

/** Nobody writes down own goals. */
export interface GoalEntry {
  club: ClubId;
  /** his id as text */
  player: string;
  name: string;
  /** 1 to 120 */
  min: number;
  /** minutes of added time, after the last one of a half */
  added?: number;
}

/** A league match that has been played. */
export interface MatchResult extends Fixture {
  score: Score;
  goals: GoalEntry[];
}

/** One line of a table. */
export interface StandingsRow {
  club: ClubId;
  p: number;
  w: number;
  d: number;
  l: number;
  gf: number;
  ga: number;
  pts: number;
}

/** Where a league parts into a top and a bottom group. */
export interface LeagueSplit {
  /** in the order of the table at the split */
  top: ClubId[];
  /** points taken away, where they are halved */
  cut?: ByClub<number>;
}

/** What is kept of a table once its season is over. */
export interface FinalRow {
  club: ClubId;
  pts: number;
  gd: number;
}

/** Stored in Turkish; `playoffStageLabel` shows it. */
export type PlayoffStage = "Çeyrek final" | "Yarı final" | "Final" | "Baraj";

export interface PlayoffTie {
  stage: PlayoffStage;
  /** at home in the only match or the first leg */
  home: ClubId;
  away: ClubId;
  score: DualTextMarker;
  winner: ClubId;
}

/** Who went up from a league, and how. */
export interface PromotionOutcome {
  table: FinalRow[];
  playoff: PlayoffTie[];
  promoted: ClubId[];
}

/* Domestic cups */

export type CupRoundKey = "q" | "r1" | "r2" | "r3" | "r4" | "r5" | "r16" | "qf" | "sf" | "final";

/** `ssf` and `sfinal` belong to the super cup, `sf1` and `sf2` are the legs of a semi-final. */
export type CupEventCode = CupRoundKey | "sf1" | "sf2" | "ssf" | "sfinal";

export interface CupEvent {
  ev: CupEventCode;
  /** the league round that it follows */
  after: Week;
}

export interface CupTie {
  home: ClubId;
  away: ClubId;
  /** of the only match or the first leg */
  score?: Score;
  /** `away` is at home in the second leg and stands first */
  second?: Score;
  extra?: true;
  /** the home side of the deciding match first */
  pens?: Score;
  winner?: ClubId;
  goals?: GoalEntry[];
}

export interface CupRound {
  stage: CupRoundKey;
  ties: CupTie[];
}

/** What the cup of any country but Turkey follows. */
export interface CupFormat {
  country: CountryId;
  cal: CupEvent[];
  twoLeg: boolean;
  super: "one" | "four";
  /** every round is drawn without seeding */
  open?: true;
}

export interface DomesticCup {
  season: number;
  /** "" for none */
  holder: ClubId;
  seed: ClubId[];
  /** who joins in which round */
  entry: Partial<Record<CupRoundKey, ClubId[]>>;
  /** those drawn so far */
  rounds: CupRound[];
  fmt?: CupFormat;
}

export interface SuperCup {
  season: number;
  /** none where two clubs meet in one match */
  semis: CupTie[];
  final?: CupTie;
}

/** How a match or a tie's deciding leg ended. */
export interface KnockoutResult {
  /** after extra time */
  score: Score;
  extra?: boolean;
  pens?: Score | null;
  goals?: GoalEntry[];
}

/* European cups */

export type EuropeanCupId = "ucl" | "uel" | "uecl";
export type QualifyingStage = "q1" | "q2" | "q3" | "po";
export type EuropeanKnockoutStage = "kpo" | "r16" | "qf" | "sf" | "final";
/** `lp` is the league phase. */
export type EuropeanStage = QualifyingStage | "lp" | EuropeanKnockoutStage;
/** Through qualifying: for champions, for the best of a league, or the only one. */
export type EuropeanPath = "ch" | "lp" | "mp";
export type EuropeanEntryKey = "lp" | `${QualifyingStage}.${EuropeanPath}`;

export interface EuropeSeason {
  /** the year in which it begins */
  season: number;
  seed: number;
  comps: Record<EuropeanCupId, EuropeanCompetition>;
  /** last season's winners, "" for none */
  holders: Record<EuropeanCupId, ClubId>;
  /** coefficient points of this season */
  pts: ByClub<number>;
  /** the next event of `europeanCalendar`; 25 when all is over */
  next: number;
}

export interface EuropeanCompetition {
  cup: EuropeanCupId;
  /** who waits where */
  entry: Partial<Record<EuropeanEntryKey, ClubId[]>>;
  /** in the order in which they were drawn */
  rounds: EuropeanRound[];
  phase?: LeaguePhase;
  winner?: ClubId;
}

export interface EuropeanRound {
  stage: QualifyingStage | EuropeanKnockoutStage;
  /** of a qualifying round */
  path?: EuropeanPath;
  ties: EuropeanTie[];
}

export interface EuropeanTie {
  /** at home in the only game or the first leg */
  home: ClubId;
  away: ClubId;
  /** first leg, or the only game */
  a?: Score;
  /** second leg, `away` first: it is at home */
  b?: Score;
  extra?: true;
  /** the home side of the deciding match first */
  pens?: Score;
  winner?: ClubId;
}

export interface LeaguePhase {
  /** four of nine clubs */
  pots: ClubId[][];
  /** eight of eighteen games */
  days: LeaguePhaseGame[][];
  /** parallel to `pots` */
  coef: number[][];
}

export interface LeaguePhaseGame {
  home: ClubId;
  away: ClubId;
  score?: Score;
}

/** Made on demand, never stored. */
export interface EuropeanFixture {
  cup: EuropeanCupId;
  stage: EuropeanStage;
  path?: EuropeanPath;
  home: ClubId;
  away: ClubId;
  /** of the league phase; any other has a tie */
  game?: LeaguePhaseGame;
  tie?: EuropeanTie;
  /** a second leg's first, turned to this home side */
  first?: Score;
  /** decides the tie */
  knockout?: true;
  neutral?: true;
  played: boolean;
}

export interface EuropeanClubStatus {
  cup: EuropeanCupId;
  stage: EuropeanStage;
  path?: EuropeanPath;
  out: boolean;
  champion: boolean;
}

/** Where a club enters next season's cup, and by what right: "1st", "CW" for a cup winner. */
export interface EuropeanEntry {
  round: "lp" | QualifyingStage;
  /** "" for the league phase */
  path: EuropeanPath | "";
  id: ClubId;
  via: string;
}

export type EuropeanEntryLists = Record<EuropeanCupId, EuropeanEntry[]>;

/* Cups of other continents */

/** South America, Asia. */
export type ContinentalCupId = "sam" | "asi";
export type ContinentalStage = "r16" | "qf" | "sf" | "final";

export interface ContinentalCup {
  id: ContinentalCupId;
  groups: ContinentalGroup[];
  /** group matchdays played, 0 to 6 */
  md: number;
  /** knock-out rounds drawn so far */
  ko: ContinentalTie[][];
  /** of the record's form */
  v: 2;
  /** the next step to play */
  st: number;
  /** the last 30 finals, oldest first */
  hist?: ContinentalFinal[];
  champ?: ClubId;
  /** its own season, where its calendar is not that of home */
  year?: number;
}

export interface ContinentalGroup {
  clubs: ClubId[];
  /** a club each: played, won, drawn, lost, goals for, goals against */
  rows: number[][];
  /** a matchday each: home and away goals of its two games */
  sc?: number[][];
}

export interface ContinentalFinal {
  /** season */
  s: number;
  w: ClubId;
  /** runner-up */
  r: ClubId;
}

export interface ContinentalTie extends EuropeanTie {
  /** the score, "" before the first game */
  text: DualTextMarker;
}

/** Made on demand, never stored. */
export interface ContinentalFixture {
  id: ContinentalCupId;
  step: number;
  /** group, pairing of the matchday, places of the two clubs in the group */
  group?: { g: number; k: number; h: number; a: number };
  /** leg 0 is an only game */
  ko?: { r: number; stage: ContinentalStage; leg: 0 | 1 | 2 };
  home: ClubId;
  away: ClubId;
  /** a second leg's first, turned to this home side */
  first?: Score;
  /** decides the tie */
  knockout?: true;
  neutral?: true;
  tie?: ContinentalTie;
  played: boolean;
}

/** A cup that a club has won. */
export interface TrophyEntry {
  season: number;
  club: ClubId;
  cup: "kupa" | "super" | EuropeanCupId | ContinentalCupId;
}
