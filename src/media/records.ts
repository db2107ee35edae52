import type { DualTextMarker } from "../i18n/markers.ts";
import type { ByPlayer, ClubId, CountryId, PlayerId, Week, WeekKey } from "../model/ids.ts";

/** What is said about the manager, and to him. */
export interface Media {
  people?: PeopleState;
  press?: PressState;
  /** his standing with the press, -10 to 10, absent: 0 */
  media?: number;
  echoes?: DilemmaEcho[];
  lived?: LivedDilemmas;
  /** oldest first */
  news?: NewsItem[];
  /** ids of the newest item, and of the newest seen */
  newsId?: number;
  newsSeen?: number;
  /** how much has been reported: this season's moves, events of the European calendar */
  newsMoves?: number;
  newsEuro?: number;
  /** whose leagues the paper covers, absent: its own choice */
  follow?: CountryId[];
}

/* Dressing room */

export interface PeopleState {
  /** in the manager's word, 0 to 100 */
  trust: number;
  minds: ByPlayer<PlayerMind>;
  /** newest first */
  words: PlayerPromise[];
  /** players' letters until now */
  letters?: number;
  /** of the next promise */
  nextId: number;
}

/** What a player can ask for, and be promised. */
export type PlayerWish = "minutes" | "contract" | "leave";

export interface PlayerMind {
  /** -1 to 1 */
  happy: number;
  /** his part in the last eight matches he was fit for, newest first: 0, 0.5 or 1 */
  apps: number[];
  /** started most games at the end of last season */
  starter?: true;
  /** still without an answer */
  ask?: { kind: PlayerWish; at: WeekKey };
  /** wants to leave */
  out?: true;
  /** asks for nothing before */
  cool?: WeekKey;
  /** his contract */
  signed?: WeekKey;
  /** last talk */
  met?: WeekKey;
  /** has been told that he gets no new contract */
  refused?: true;
  /** when the transfer list last changed his mood */
  listed?: WeekKey;
  /** how his last letter was worded: a digit for each part */
  wrote?: number;
  /** the manager has decided about his family */
  family?: true;
}

export type PromiseState = "open" | "kept" | "broken" | "lapsed";

export interface PlayerPromise {
  id: number;
  player: PlayerId;
  name: string;
  kind: PlayerWish;
  at: WeekKey;
  due: WeekKey;
  state: PromiseState;
  /** when it was settled */
  end?: WeekKey;
  /** given before the first of the week's two games */
  midweek?: true;
  /** promised minutes: so many starts in so many games */
  need?: number;
  of?: number;
  /** so far */
  games?: number;
  played?: number;
}

/* Press */

export type PressTopic =
  VowTopic | "derbywin" | "derbyloss" | "thrash" | "upset" | "broken" | "behind" | "ahead" | "table";

export interface PressState {
  /** newest first */
  vows: PressVow[];
  /** of the next vow */
  nextId: number;
  /** the fans' mood, -10 to 10 */
  fans: number;
  /** last conference, held or skipped */
  last?: WeekKey;
  /** what it was about */
  topics?: PressTopic[];
  /** when the reporters last asked about a player */
  asked?: ByPlayer<WeekKey>;
}

/** To win a match, keep a player, win the title, sign somebody. */
export type PressVowKind = "win" | "keep" | "title" | "sign";

/** To each of these questions one answer is a vow. */
export type VowTopic =
  | "rout"
  | "derby"
  | "big"
  | "streak"
  | "fav"
  | "under"
  | "routine"
  | "wantaway"
  | "window"
  | "target"
  | "top";

/** What the manager promised in public. His words follow from the topic: `vowText`. */
export interface PressVow {
  id: number;
  kind: PressVowKind;
  topic: VowTopic;
  at: WeekKey;
  due: WeekKey;
  state: PromiseState;
  end?: WeekKey;
  /** as a player's */
  midweek?: true;
  /** whom he will beat */
  opp?: ClubId;
  oppName?: string;
  /** who stays */
  player?: PlayerId;
  name?: string;
}

/* Dilemmas */

/** An answer that will have consequences. */
export interface DilemmaEcho {
  /** of the dilemma */
  id: string;
  /** place of the answer */
  pick: number;
  player?: PlayerId;
  rival?: ClubId;
  due: Week;
  season: number;
}

/** Dilemmas that came up this season. */
export interface LivedDilemmas {
  season: number;
  ids: string[];
}

/* News */

export type NewsKind =
  | "derby"
  | "rout"
  | "upset"
  | "hattrick"
  | "leader"
  | "clinch"
  | "streak"
  | "slump"
  | "scorers"
  | "champion"
  | "down"
  | "up"
  | "cup"
  | "transfer"
  | "digest"
  | "rumour"
  | "coach"
  | "hotseat"
  | "unrest"
  | "board"
  | "unhappy"
  | "wantaway"
  | "injury"
  | "euro"
  | "eurodigest"
  | "abroad"
  | "abroad-champ"
  | "abroad-move"
  | "money"
  | "sponsor"
  | "press";

/** Our club, the country's leagues, or the rest of the world. */
export type NewsScope = "mine" | "league" | "world";

/** Facts, out of which the story is written when it is shown. */
export interface NewsItem {
  id: number;
  season: number;
  /** 0 between two seasons */
  round: Week;
  /** it came before the second of that week's two league games */
  midweek?: true;
  k: NewsKind;
  scope: NewsScope;
  /** 3 for a headline */
  hot: 1 | 2 | 3;
  /** the main one first */
  clubs: ClubId[];
  /** figures, a detail and names, each as the kind has them */
  n?: number[];
  w?: string;
  who?: string[];
  /** number of its wording */
  v?: number;
  /** finished lines of a press conference */
  t?: DualTextMarker[];
}
