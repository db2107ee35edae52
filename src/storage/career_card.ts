import { stripMarkerCharacters } from "../i18n/markers.ts";
import { findClub } from "../model/club_registry.ts";
import { parseForeign } from "../model/foreign_json.ts";
import type { Kit } from "../model/kits.ts";

/** What tells one career from another. */
export interface CareerCard {
  manager: string;
  /** club id */
  club: string;
  clubName: string;
  /** the year it starts in */
  season: number;
  /** league week */
  round: number;
  /** set of the data pack's world that it was made in */
  world?: string;
}

/** The career in short, as the menu shows it. Its texts may carry their languages. */
export interface CareerSummary extends CareerCard {
  /** the manager's, if his papers say it */
  age?: number;
  colors: Kit;
  /** the league season is over */
  over: boolean;
  /** the manager is out of a job */
  sacked: boolean;
  league: string;
  /** place among so many clubs; 0 before the first game */
  pos: number;
  teams: number;
  /** the board's confidence, 0 to 100 */
  conf: number;
  /** 0.5 to 5 */
  stars: number;
  next: NextMatch | null;
  /** titles of the newest stories, the newest first */
  headlines?: string[];
}

export interface NextMatch {
  /** club id */
  opp: string;
  oppName: string;
  colors: Kit;
  home: boolean;
  comp: "lig" | "kupa" | "avrupa" | "kita";
  /** what makes it a big game */
  big?: string;
}

/** As it lies beside the career's text, so that nobody has to open that. */
export type StoredCard = CareerCard &
  Partial<Omit<CareerSummary, keyof CareerCard>> & {
    /** letters of the career's text */
    size?: number;
  };

const formatTag = "marvane-career/1";
const longestName = 80;

/** Careers come back from files that anyone can make: their names must neither tear a page nor fill it. */
export const plainName = (value: unknown): string =>
  typeof value === "string" ? stripMarkerCharacters(value).slice(0, longestName) : "";

/** Letters, of a text in several languages. */
const longestNote = 2000;

const isNote = (value: unknown): boolean => typeof value === "string" && value.length <= longestNote;
const isKit = (value: unknown): boolean => Array.isArray(value) && value.length === 2 && value.every(isNote);

/** How a card has to be beside its names, where it says so much. */
const marks: Readonly<Record<Exclude<keyof StoredCard, keyof CareerCard>, (value: unknown) => boolean>> = {
  age: Number.isFinite,
  colors: isKit,
  over: (value) => typeof value === "boolean",
  sacked: (value) => typeof value === "boolean",
  league: isNote,
  pos: Number.isFinite,
  teams: Number.isFinite,
  conf: Number.isFinite,
  stars: Number.isFinite,
  next: (value) => {
    if (value === null) return true;
    const { opp, oppName, colors, big = "" } = Object(value);
    return [opp, oppName, big].every(isNote) && isKit(colors);
  },
  headlines: (value) => Array.isArray(value) && value.every(isNote),
  size: Number.isFinite,
};

/** The menu opens whatever stands on a card: what it could not show is left out. */
export function soundCard(card: StoredCard): StoredCard {
  const known = Object.entries(marks).flatMap(([mark, isSound]) => {
    const value: unknown = Object(card)[mark];
    return isSound(value) ? [[mark, value]] : [];
  });
  const { manager, club, clubName, season, round, world } = card;
  return {
    ...Object.fromEntries(known),
    manager: plainName(manager),
    club: plainName(club),
    clubName: plainName(clubName),
    season: Number.isInteger(season) ? season : 0,
    round: Number.isInteger(round) ? round : 0,
    ...worldOf(world),
  };
}

/** From a career's text, as far as it can be read. Without a club: it has not what makes a career. Slow for a large one. */
export function readCareerCard(text: string): CareerCard {
  // Not even a record: a card without names
  const record: Record<string, unknown> = Object(parseForeign(text));
  const { format, manager, season, round, world, madeOf } = record;
  const clubs = (world as { clubs?: unknown } | undefined)?.clubs;
  const sound =
    format === formatTag &&
    typeof clubs === "object" &&
    clubs !== null &&
    Number.isInteger(season) &&
    Number.isInteger(round);
  const club = sound ? plainName(record["club"]) : "";
  return {
    manager: plainName(manager),
    club,
    clubName: findClub(club)?.name ?? club,
    season: Number.isInteger(season) ? Number(season) : 0,
    round: Number.isInteger(round) ? Number(round) : 0,
    ...worldOf(Object(madeOf).set),
  };
}

export const worldOf = (set: unknown): Pick<CareerCard, "world"> =>
  typeof set === "string" ? { world: set } : {};
