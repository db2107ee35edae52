import type { DualTextMarker } from "../../i18n/markers.ts";
import type { Attributes } from "../../model/attributes.ts";
import type { BuiltInClub } from "../../model/club_registry.ts";
import type { ByClub, ByPlayer, ClubId, CountryId, Money, PlayerId, Week } from "../../model/ids.ts";
import type { Kit } from "../../model/kits.ts";
import type { Player } from "../../model/player.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { TacticPresetKey } from "../../model/tactics.ts";
import type { CommunityNames } from "../name_lists.ts";

/** A footballer of a career's own world. */
export interface CareerPlayer extends Player {
  /** floor(id / 100) - 1 is the place, in the country's list of clubs, of the one he began at */
  id: PlayerId;
  /** 0: none */
  no: number;
  /** main position first */
  roles: PositionCode[];
  attrs: Attributes;
  pa: number;
  /** professionalism, 1 to 20 */
  prof: number;
  career?: PastStint[];
  intl?: Caps;
  /** full name and birthplace */
  full?: string;
  place?: string;
  /** first season without a club */
  freeFrom?: number;
}

/** Some years at one club; no appearances are known of a trainee. */
export interface PastStint {
  /** "2019–2023", or "2023–" for where he is now */
  y: string;
  /** name of the club */
  c: string;
  /** appearances, goals */
  a?: number;
  g?: number;
}

export interface Caps {
  team: string;
  /** appearances, goals */
  a: number;
  g: number;
}

/** A career's own country: its squads, free agents and coaches. */
export interface World {
  /** the running one */
  season: number;
  /** where the real squads come from */
  source?: { id: string; title: string };
  clubs: ByClub<ClubSquad>;
  free: CareerPlayer[];
  /** id of the next player who comes up during the career */
  nextId: PlayerId;
  /** none for the manager's own club */
  coaches: ByClub<CoachRecord>;
  freeCoaches: CoachRecord[];
  people: WorldPeople;
  /** absent in Turkey */
  nation?: Nation;
}

/** Whom a country brings forth, as its file had it when the world was built. */
export interface WorldPeople {
  /** the country's own nationality first; shares add up to 1 */
  origins: Origin[];
  /** folded hashes of names that nobody may get */
  taken?: number[];
  /** the share of foreigners with which each club began; who had none is absent */
  foreigners?: ByClub<number>;
}

export interface Origin {
  /** three capitals */
  nat: string;
  share: number;
  names: CommunityNames[];
}

export interface ClubSquad {
  id: ClubId;
  style: TacticPresetKey;
  players: CareerPlayer[];
  captain?: PlayerId;
}

export interface CoachRecord {
  name: string;
  /** three capitals */
  nat?: string;
  born?: number;
  place?: string;
  /** as a coach, oldest first */
  career?: PastStint[];
  playing?: PastStint[];
  fictional?: true;
  /** 5 to 95; absent: about that of his club */
  rep?: number;
  /** the club that he last played for */
  former?: ClubId;
  /** caretaker, until the club has found a coach */
  interim?: true;
  /** season and week in which he came; absent: before the career */
  since?: number;
  at?: Week;
}

/** How rich and how strong a country's top league is. */
export interface LeagueReputation {
  /** that all its money is multiplied by */
  scale: number;
  /** highest level */
  top: number;
  /** mean level */
  avg: number;
}

/** What a career abroad keeps of its country; it stands in for the tables built in for Turkey. */
export interface Nation {
  id: CountryId;
  name: string;
  /** the nationality of most players, three capitals */
  nat: string;
  /** names and ids of the top two leagues; an empty text for a missing second one */
  leagues: [top: string, second: string];
  leagueIds: [top: string, second: string];
  start: StartPyramid;
  deepNames?: Record<string, string>;
  /** from south (negative) to north */
  geo?: ByClub<number>;
  /** in the order that players' ids count */
  clubs: BuiltInClub[];
  fin: ByClub<FinanceProfile>;
  big: ClubId[];
  /** rivals of one town */
  derbies: ClubId[][];
  reserves: ClubId[];
  groups: { id: ClubId; colors: Kit }[][];
  market: LeagueReputation;
}

export interface StartPyramid {
  league: ClubId[];
  lower: ClubId[];
  deep?: StartLeague[];
}

export interface StartLeague {
  id: string;
  tier: number;
  group?: string;
  clubs: ClubId[];
}

export interface PlayerStatus {
  /** match condition, 1: fully fit */
  cond: number;
  /** -1 to 1 */
  morale: number;
  /** his last five match ratings, newest first */
  form: number[];
  /** league cards on the way to the next ban */
  yellows: number;
  /** league games still to serve */
  ban: number;
  /** it's no punishment: the manager has given him the game off */
  leave?: true;
  /** league figures of the season */
  apps: number;
  mins: number;
  goals: number;
  assists: number;
  /** sum of the ratings */
  rsum: number;
  ycards: number;
  reds: number;
  /** of the season, in all cups together */
  cups?: { apps: number; goals: number };
  /** how much of the season's league figures belongs to the clubs that he has left */
  before?: LeagueFigures;
  /** Turkish name, league rounds still to miss */
  inj?: { name: string; weeks: number };
  cupBan?: number;
  /** for Europe and other continents */
  euroBan?: number;
  last?: { season: number; apps: number; goals: number; assists: number; rating: number };
}

export type LeagueFigures = Pick<PlayerStatus, "apps" | "goals" | "assists" | "rsum">;

/** How well the squad knows its tactics; each level from 0 to 1. */
export interface Familiarity {
  /** by tactic signature */
  t: Record<string, number>;
  /** who is absent knows all */
  p: ByPlayer<number>;
  /** the squad when this was last brought up to date */
  seen: PlayerId[];
}

export type SquadRole = "yildiz" | "ilk11" | "rotasyon" | "genc" | "yedek";

export interface PlayerContract {
  /** a year */
  wage: Money;
  /** ends in the summer of this year */
  until: number;
  /** release fee */
  clause?: Money;
  /** the role promised to him, and how the promise is kept */
  pledge?: SquadRole;
  kept?: { games: number; played: number; broken: number };
  /** on loan: the share of the wage that the borrowing club pays */
  lent?: number;
}

/** A club's means, in millions a year but for the ticket. */
export interface FinanceProfile {
  /** seats */
  capacity: number;
  /** following, 1 to 10 */
  fans: number;
  wages: Money;
  /** for transfers; also the cash at the start */
  transfer: Money;
  sponsor: Money;
  /** euros */
  ticket: number;
  /** of the board: what moves its confidence is divided by it */
  patience: number;
  /** the most spectators who come, however large the stadium */
  draw?: number;
  /** absent: follows the fans */
  tv?: Money;
}

export interface LeagueAwards {
  list: LeagueAward[];
  xi: TeamOfSeasonPlace[];
}

export interface LeagueAward {
  id: "golkrali" | "oyuncu" | "genc" | "asist" | "kaleci";
  title: DualTextMarker;
  player: PlayerId;
  name: string;
  club: ClubId;
  note: DualTextMarker;
}

export interface TeamOfSeasonPlace {
  role: PositionCode;
  player: PlayerId;
  /** short */
  name: string;
  club: ClubId;
  /** mean */
  rating: number;
}
