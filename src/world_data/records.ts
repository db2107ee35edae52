import type { ContinentalCup, LeagueSplit, Score } from "../competitions/records.ts";
import type { ByPlayer, ClubId, CountryId, Money, PlayerId } from "../model/ids.ts";
import type { Player } from "../model/player.ts";
import type { PositionCode } from "../model/positions.ts";
import type { Caps, PastStint, World, WorldPeople } from "./people/records.ts";

/** Football beyond the manager's club. National teams go by three capitals. */
export interface WorldAround {
  world: World;
  abroad?: Abroad;
  /** countries played match by match, the manager's first */
  playable?: CountryId[];
  ranks: Rankings;
  natJob?: NationalTeamJob;
  /** those that have ended, oldest first */
  natPast?: NationalTeamJob[];
  summer?: SummerOfTournaments;
  tourneys?: TournamentRecord[];
  intlLast?: BreakRecord;
  /** won abroad during the career */
  capsAbroad?: ByPlayer<Caps>;
}

/* Leagues abroad */

export interface Abroad {
  /** of the manager's country */
  season: number;
  seed: number;
  countries: AbroadCountry[];
  conti?: ContinentalCup[];
  /** the manager's country, its top league ranked: who plays in the continent's cup */
  home?: { id: CountryId; ranked: ClubId[] };
  /** the manager's country, if its seasons lie within one calendar year */
  cal?: CountryId;
  closed?: true;
}

export interface AbroadCountry {
  id: CountryId;
  leagues: AbroadLeague[];
  cup: AbroadCup;
  /** played match by match */
  detail?: true;
  stats?: ByPlayer<[apps: number, goals: number, assists: number]>;
  /** its own season and seed, where its year begins at another time than the manager's */
  year?: number;
  seed?: number;
  last?: AbroadSeasonOutcome;
  /** its own season is over, the next has not begun */
  done?: true;
}

export interface AbroadLeague {
  id: string;
  tier: number;
  clubs: ClubId[];
  /** rounds */
  played: number;
  /** parallel to `clubs` */
  rows: AbroadRow[];
  /** match by match only */
  games?: AbroadGame[];
  split?: LeagueSplit;
}

export type AbroadRow = [
  played: number,
  won: number,
  drawn: number,
  lost: number,
  goalsFor: number,
  goalsAgainst: number,
];

export interface AbroadGame {
  /** round */
  r: number;
  /** places of home and away side in the league's `clubs` */
  h: number;
  a: number;
  s: Score;
  g?: AbroadGoal[];
}

/** Side 0 is at home; assist 0: nobody's. */
export type AbroadGoal = [scorer: PlayerId, minute: number, side: 0 | 1, assist: PlayerId];

export interface AbroadCup {
  /** still in, best seeds first */
  alive: ClubId[];
  /** rounds */
  played: number;
  rounds: number;
  final?: { home: ClubId; away: ClubId; winner: ClubId; text: string };
}

export interface AbroadSeasonOutcome {
  /** the top league's final order */
  table: ClubId[];
  /** the winner */
  cup?: ClubId;
  /** into and out of the top league */
  up: ClubId[];
  down: ClubId[];
  /** in the tiers below */
  moves?: [club: ClubId, tier: number][];
  /** the ten best scorers */
  top?: [id: PlayerId, name: string, club: ClubId, goals: number][];
}

/* Rankings */

export interface Rankings {
  /** whose points are the last of each five */
  season: number;
  /** points of five seasons, oldest first */
  assoc: Record<CountryId, number[]>;
  clubs: Record<ClubId, number[]>;
  /** ranks a season ago */
  assocPrev: Record<CountryId, number>;
  clubsPrev: Record<ClubId, number>;
  nations: Record<string, NationRating>;
  /** weeks of international matches since the season's start */
  windows: number;
}

export interface NationRating {
  pts: number;
  elo: number;
  /** rank before the last matches */
  prev: number;
}

/* National teams */

export type TournamentId = "wc" | "euro" | "copa" | "afcon" | "asia" | "gold" | "ofc";

export type KnockoutStage = "ko32" | "ko16" | "qf" | "sf" | "f";

/** How far a team came: `g` is the group stage, `c` the title. */
export type TournamentReach = "g" | KnockoutStage | "c";

/** `q` for one that it did not qualify for: older careers have noted those too. */
export type NotedReach = "q" | TournamentReach;

export interface NationalTeamJob {
  nat: string;
  /** season */
  since: number;
  /** the season in which they parted */
  until?: number;
  w: number;
  d: number;
  l: number;
  cups?: { id: TournamentId; year: number; reach: NotedReach }[];
}

export interface SummerOfTournaments {
  year: number;
  results: Omit<TournamentResult, "apps">[];
}

export interface TournamentResult {
  id: TournamentId;
  year: number;
  teams: string[];
  /** in their final order */
  groups: string[][];
  games: TournamentGame[];
  champ: string;
  second: string;
  boot?: [player: PlayerId, goals: number];
  apps: ByPlayer<[apps: number, goals: number]>;
}

export interface TournamentGame {
  /** "g0" is the first group */
  s: `g${number}` | KnockoutStage;
  a: string;
  b: string;
  g: Score;
  /** shoot-out */
  p?: Score;
}

/** What is kept of a tournament for good; the champion's goals come first. */
export interface TournamentRecord {
  id: TournamentId;
  year: number;
  champ: string;
  second: string;
  final?: Score;
  pens?: Score;
  boot?: [name: string, nat: string, goals: number];
}

/** The last international break. */
export interface BreakRecord {
  season: number;
  /** the league round before it */
  round: number;
  squads: Record<string, [player: PlayerId, caps: number, goals: number][]>;
}

/* Living world: the clubs and players of all other countries */

/** No save holds it: it follows from the seed, the world's files and what the career has exchanged with it. */
export interface SimWorld {
  /** of the career that it belongs to */
  key: string;
  seed: number;
  /** up to which it has lived */
  season: number;
  /** in the order in which they came */
  clubs: Map<ClubId, LivingClub>;
  /** the number of each club that was ever in it */
  ordinals: Map<ClubId, number>;
  /** whom each country brings forth */
  people: Map<CountryId, WorldPeople>;
  free: SimPlayer[];
  /** the last three summers */
  log: SimSeasonLog[];
  /** which exchanges with the career it has seen */
  crossed: Set<string>;
}

export interface SimPlayer extends Omit<Player, "id" | "attrs" | "pa"> {
  /** from 1,000,000 */
  lid: PlayerId;
  /** 0: none */
  no: number;
  roles: PositionCode[];
  born: number;
  /** potential, on the scale of `ovr` */
  pot: number;
  career?: PastStint[];
  intl?: Caps;
  /** full name and birthplace */
  full?: string;
  place?: string;
}

/** A club as it comes into the living world. */
export interface SimClub {
  id: ClubId;
  level: number;
  /** level when it came */
  start: number;
  /** its number there */
  ordinal: number;
  players: SimPlayer[];
}

export interface LivingClub extends SimClub {
  country: CountryId;
  /** strength of the squad with which it came */
  base: number;
  /** where money for young players of Europe is scarce, or plentiful */
  market?: "sell" | "buy";
  /** shirts of who has gone to the career this season: nobody gets them before the summer, in whatever order they went */
  left?: number[];
}

/** What happened in the living world before a season. */
export interface SimSeasonLog {
  season: number;
  moves: SimMove[];
  retired: SimRetirement[];
  /** boys who came up */
  youth: number;
  /** new owners and empty tills, with the change of the club's level */
  events: { club: ClubId; kind: "invest" | "crisis"; delta: number }[];
}

interface LoggedPlayer {
  name: string;
  nat?: string | undefined;
  ovr: number;
  age: number;
}

export interface SimMove extends LoggedPlayer {
  from: ClubId;
  to: ClubId;
  fee: Money;
}

export interface SimRetirement extends LoggedPlayer {
  club: ClubId;
}
