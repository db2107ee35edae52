import { stripMarkerCharacters } from "../i18n/markers.ts";
import { findClub } from "../model/club_registry.ts";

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
}

const formatTag = "marvane-career/1";
const longestName = 80;

/** Careers come back from files that anyone can make: their names must neither tear a page nor fill it. */
export const plainName = (value: unknown): string =>
  typeof value === "string" ? stripMarkerCharacters(value).slice(0, longestName) : "";

/** A whole career is parsed for it, and screens ask again at every redraw. */
let last: { text: string; card: CareerCard; sound: boolean } | undefined;

/** From a career's text, as far as it can be read. */
export const readCareerCard = (text: string): CareerCard => describe(text).card;

/** Whether the text has what makes a career. */
export const isCareerText = (text: string): boolean => describe(text).sound;

function describe(text: string) {
  if (last?.text !== text) last = { text, ...examine(text) };
  return last;
}

function examine(text: string): { card: CareerCard; sound: boolean } {
  let record: Record<string, unknown> = {};
  try {
    record = Object(JSON.parse(text));
  } catch {
    // Not even a record: a card without names
  }
  const { format, manager, club, season, round, world } = record;
  const clubs = (world as { clubs?: unknown } | undefined)?.clubs;
  const id = plainName(club);
  return {
    card: {
      manager: plainName(manager),
      club: id,
      clubName: findClub(id)?.name ?? id,
      season: Number.isInteger(season) ? Number(season) : 0,
      round: Number.isInteger(round) ? Number(round) : 0,
    },
    sound:
      format === formatTag &&
      id !== "" &&
      Number.isInteger(season) &&
      Number.isInteger(round) &&
      typeof clubs === "object" &&
      clubs !== null,
  };
}
