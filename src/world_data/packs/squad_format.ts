/*
 * Reads one club of a data pack into a checked copy, or refuses the pack with the club and the
 * fault. readSquad looks at the list of players as a whole, then reads players, coach and club
 * through tables of fields. A table pairs a reader with the word for its fault: a wrong value with
 * a word refuses the pack, one without a word is dropped.
 */
import { translate } from "../../i18n/translate.ts";
import { attributeNames } from "../../model/attributes.ts";
import type { Player } from "../../model/player.ts";
import { positionCodes, positionGroups } from "../../model/positions.ts";
import type { Caps, CoachRecord, PastStint } from "../people/records.ts";
import {
  type Fields,
  isRecord,
  listOf,
  matching,
  name,
  number,
  oneOf,
  ownValue,
  readFields,
  record,
  text,
  whole,
} from "./parts.ts";
import { refusePack, shownKey } from "./refusal.ts";

/** A club as data packs bring it. */
export interface PackSquad {
  players: PackPlayer[];
  coach?: PackCoach;
  /** a name among the players */
  captain?: string;
  president?: string;
  /** day on which the squad was like this, "2026-10-28" */
  updated?: string;
}

/**
 * Packs bring no id for a player, so the type leaves it out.
 */
export interface PackPlayer extends Omit<Player, "id"> {
  career?: PastStint[];
  intl?: Caps;
  full?: string;
  place?: string;
}

type PackCoach = Pick<CoachRecord, "name" | "career" | "playing" | "nat" | "place" | "born">;

const longestName = 40;
const longestPlace = 60;
const longestDetail = 80;
const fewestPlayers = 14;
const mostPlayers = 99;
const mostGames = 9999;

/** Refuses the pack when something is wrong with the club. */
export function readSquad(value: unknown, club: string): PackSquad {
  const players = isRecord(value) ? ownValue(value, "players") : undefined;
  if (!Array.isArray(players)) refusePack(club, translate("oyuncu listesi yok", "no list of players"));
  // Runs before the players are read, so an entry may still be anything. Object(null) is an empty
  // object, so a null in the list gives no goalkeeper instead of an error.
  if (players.length < fewestPlayers || !players.some((player) => Object(player).pos === "GK")) {
    refusePack(club, translate("kadro çok kısa", "too few players, or no goalkeeper"));
  }
  if (players.length > mostPlayers) {
    refusePack(club, translate("kadro çok kalabalık", "too many players"));
  }
  const refuse = (fault: string) => refusePack(club, fault);
  // The cast holds because a list of players was found, which takes a record.
  const coach = ownValue(value as object, "coach");
  return {
    players: players.map((player) => readPlayer(player, club)),
    ...(coach !== undefined && { coach: readFields(coach, coachFields, refuse, "name") }),
    ...readFields(value, clubFields, refuse),
  };
}

function readPlayer(value: unknown, club: string): PackPlayer {
  // The name stands first in playerFields, so it has been read by the time a later field fails:
  // "Ali Veli güç". When the name itself is wrong, the fault stands alone.
  const refuse = (fault: string, player: Partial<PackPlayer>) =>
    refusePack(club, player.name ? `${player.name} ${fault}` : fault);
  return readFields(value, playerFields, refuse, "name", "pos", "ovr");
}

/**
 * Both texts may be empty, but a stint without one of them makes the whole career wrong.
 */
const stint = { y: text(longestName), c: text(longestPlace) };
const games = whole(0, mostGames);
const playingYears = listOf<PastStint>(record({ ...stint, a: games, g: games }, "y", "c"), 60);
const coachingYears = listOf<PastStint>(record<Pick<PastStint, "y" | "c">>(stint, "y", "c"), 60);
const nation = matching(/^[A-Z]{3}$/);
const details = () => translate("künye", "details");

/**
 * The order counts: fields are read from top to bottom, and the first fault is the one that is
 * told.
 */
const playerFields: Fields<PackPlayer> = {
  name: [name(longestName), () => translate("oyuncu adı", "player's name")],
  pos: [oneOf(positionGroups), () => translate("mevki", "position")],
  ovr: [number(1, 20), () => translate("güç", "strength")],
  roles: [listOf(oneOf(positionCodes), positionCodes.length), () => translate("görev", "roles")],
  no: [whole(1, 99), () => translate("numara", "shirt number")],
  attrs: [
    (value) => (findWrongAttribute(value) === undefined ? { ...(value as object) } : undefined),
    (value) => {
      // A key gives "özellik speed"; the "" for a value that is no record is falsy and gives the
      // general word.
      const wrong = findWrongAttribute(value);
      return wrong
        ? `${translate("özellik", "attribute")} ${shownKey(wrong)}`
        : translate("özellikler", "attributes");
    },
  ],
  career: [playingYears, () => translate("kariyer", "career")],
  pa: [whole(1, 200), () => translate("potansiyel", "potential")],
  foot: [oneOf(["R", "L", "B"] as const), () => translate("ayak", "foot")],
  weak: [whole(1, 20), () => translate("ayak", "foot")],
  intl: [
    record({ team: text(longestPlace), a: games, g: games }, "team", "a", "g"),
    () => translate("milli takım", "national team"),
  ],
  full: [text(longestDetail), details],
  place: [text(longestDetail), details],
  born: [whole(1950, 2020)],
  height: [number(140, 230)],
  short: [name(longestName)],
  nat: [nation],
};

/** One that does not exist, or is no whole number from 1 to 20; "" when there are no attributes at all. */
function findWrongAttribute(value: unknown): string | undefined {
  if (!isRecord(value)) return "";
  const known: readonly string[] = attributeNames;
  // With { pace: 12, speed: 9 } pace passes and speed is returned as unknown; { pace: 21 } would
  // return pace, as 21 is out of range.
  return Object.keys(value).find((each) => !known.includes(each) || !whole(1, 20)(value[each]));
}

const coachDetails = () => translate("teknik direktörün künyesi", "coach's details");

/**
 * In contrast to a player's, a wrong birth year or nation of a coach has a word and so refuses the
 * pack.
 */
const coachFields: Fields<PackCoach> = {
  name: [name(longestName), () => translate("teknik direktör adı", "coach's name")],
  career: [coachingYears, () => translate("teknik direktör kariyeri", "coach's career")],
  playing: [playingYears, () => translate("teknik direktörün futbolculuğu", "coach's playing career")],
  nat: [text(3), coachDetails],
  place: [text(longestDetail), coachDetails],
  born: [whole(1900, 2020), coachDetails],
};

/**
 * Players and coach are left out of the table because readSquad reads them itself.
 */
const clubFields: Fields<Omit<PackSquad, "players" | "coach">> = {
  captain: [text(longestName), () => translate("kaptan", "captain")],
  president: [text(longestPlace), () => translate("başkan", "chairman")],
  updated: [matching(/^\d{4}-\d\d-\d\d$/)],
};
