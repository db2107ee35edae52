import type { Fixture, LeagueSplit, MatchResult } from "../../competitions/records.ts";
import type { ByClub, ClubId, Week } from "../../model/ids.ts";
import type { WeekPlan } from "../records.ts";

/** The leagues of the manager's country. */
export interface Pyramid {
  /** the top league's clubs, then the second one's */
  league: ClubId[];
  lower: ClubId[];
  deep?: DeepLeague[];
  fixtures: Fixture[];
  results: MatchResult[];
  lowerFixtures: Fixture[];
  lowerResults: MatchResult[];
  lowerPlan?: LowerTierPlan;
  split?: LeagueSplit;
  /** club levels that differ from the world's files, and what they were at first */
  levels?: ByClub<number>;
  levelBase?: ByClub<number>;
  /** the last season's final order and cup winner */
  prevTable?: ClubId[];
  prevCup?: ClubId;
}

/** A league below the second tier. */
export interface DeepLeague {
  id: string;
  tier: number;
  group?: string;
  clubs: ClubId[];
  fixtures: Fixture[];
  results: MatchResult[];
}

/** Weeks in which the lower leagues play one round instead of two, and those they sit out. */
export interface LowerTierPlan {
  single: Week[];
  skip?: Week[];
}

/** One league of the pyramid; its lists are the career's own. */
export interface LeagueTier {
  tier: number;
  /** league id */
  id: string;
  group?: string;
  clubs: ClubId[];
  fixtures: Fixture[];
  results: MatchResult[];
  /** its rounds in each week; the top league has one a week */
  at?: WeekPlan;
  salt: number;
  split?: LeagueSplit;
}
