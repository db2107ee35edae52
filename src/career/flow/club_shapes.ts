/*
 * Describes, as checkable shapes, the part of a stored career that concerns the club around the
 * manager. Small building blocks such as shares, vows, traits and awards come first and are
 * combined into larger records, ending in the table of club affairs. They are constants evaluated
 * from top to bottom, so a block has to stand above the shapes that use it. In the records, a
 * second group of fields holds those that may be absent.
 */
import type {
  AwardEntry,
  Chairman,
  ClubAffairs,
  ElectionCandidate,
  IdentityMetrics,
  StaffMember,
  VisionTarget,
  WorksBuild,
} from "../../club/records.ts";
import { positionGroups } from "../../model/positions.ts";
import {
  type Fields,
  flag,
  list,
  listOfFitting,
  mapOf,
  matching,
  number,
  oneOf,
  record,
  text,
  tuple,
  whole,
  within,
  yes,
} from "./shapes.ts";
import { clubId, countryId, nationality, playerKey } from "./world_shapes.ts";

/* The club around the manager: its chairmen and their plans, staff, boys, and the year's awards. */

const notNegative = within(0, Infinity);
/**
 * A fraction and not a percentage: 0.25 fits, 25 does not.
 */
const share = within(0, 1);

/**
 * The names are written into saves, so renaming one here would make older careers fail the check.
 * The same holds for the other lists of words.
 */
const vow = oneOf("budget", "stadium", "academy", "title", "coach", "debt", "star");
const trait = oneOf("spender", "prudent", "builder", "populist");
/**
 * A chairman's vows are records that can be marked kept or broken, while a candidate's are bare
 * names, since he has had no term to keep them in.
 */
const chairman = record<Chairman>(
  {
    name: text,
    since: whole,
    until: whole,
    trait,
    vows: list(record({ vow }, { kept: yes, broken: yes })),
    terms: whole,
  },
  { from: whole },
);
const candidate = record<ElectionCandidate>(
  { name: text, trait, vows: list(vow), coach: oneOf("keep", "change") },
  { incumbent: yes },
);

const play = oneOf("attack", "balance", "counter");
/**
 * The field grew takes just a direction: -1, 0 or 1.
 */
export const identity = record<IdentityMetrics>({
  youthShare: share,
  starsIn: whole,
  starsOut: whole,
  play,
  met: flag,
  grew: oneOf(-1, 0, 1),
});

/**
 * The type argument widens the five levels to plain numbers, so the shape fits fields typed as
 * number.
 */
const facility = oneOf<number>(1, 2, 3, 4, 5);
/**
 * Covers three kinds of building work. Requests to the board have a wider list, which adds
 * transfer and wages.
 */
const build = record<WorksBuild>(
  { kind: oneOf("stadium", "training", "youth"), add: notNegative, ready: whole, cost: notNegative },
  { closed: notNegative, vow: yes, board: yes },
);

/**
 * One shape serves both the club's own staff and the pool, so a change to it applies to both
 * lists.
 */
const staff = list(
  record<StaffMember>({
    id: whole,
    name: text,
    nat: nationality,
    born: whole,
    role: oneOf("hucum", "savunma", "kondisyon", "kaleci", "altyapi", "fizyo"),
    skill: within(1, 20),
    wage: notNegative,
    until: whole,
    joined: whole,
  }),
);

/**
 * The key is the letter l or w followed by at least one digit: "l12" and "w7" fit, "l" and "x12"
 * don't. Positions come from the model's own groups, so a group added there is accepted here too.
 */
const award = record<AwardEntry>(
  {
    key: matching(/^[lw]\d+$/),
    name: text,
    club: clubId,
    country: countryId,
    pos: oneOf(...positionGroups),
    age: whole,
    pts: number,
  },
  { nat: nationality, firsts: whole, apps: whole, goals: whole, assists: whole, honours: list(text) },
);

export const visionTarget = record<VisionTarget>(
  { kind: oneOf("title", "euro", "top", "promote", "stay", "youth", "profit"), by: whole },
  { n: whole, done: whole, failed: whole },
);

/**
 * The fields board and pitched are taken out of the type, so this table does not describe them.
 * Flags that must be present use flag, and marks that may be missing use yes. Clubs' works and
 * cultures are keyed by club id, so each club can have its own entry.
 */
export const clubAffairs: Fields<Omit<ClubAffairs, "board" | "pitched">> = {
  chairs: mapOf(chairman, clubId),
  election: record(
    { club: clubId, season: whole, candidates: list(candidate, 1) },
    { backed: whole, votes: list(share), winner: whole, fire: yes },
  ),
  asked: list(
    record(
      {
        kind: oneOf("transfer", "wages", "stadium", "training", "youth"),
        season: whole,
        round: whole,
        ok: flag,
        text,
      },
      { part: yes },
    ),
  ),
  works: mapOf(
    record({}, { training: facility, youth: facility, seats: notNegative, kept: whole, build: list(build) }),
    clubId,
  ),
  cultures: mapOf(
    record({ play, youth: share, stars: share }, { strain: record({ youth: whole, play: whole }) }),
    clubId,
  ),
  vision: record({
    since: whole,
    items: list(visionTarget, 1),
  }),
  staff,
  staffPool: staff,
  staffNext: whole,
  staffClub: clubId,
  u19: record(
    {
      season: whole,
      ids: list(whole),
      table: list(record({ club: clubId, p: whole, w: whole, d: whole, l: whole, gf: whole, ga: whole }), 1),
      stats: mapOf(tuple(whole, whole), playerKey),
    },
    {
      last: record({ vs: clubId, home: flag, g: tuple(whole, whole) }),
      champs: list(record({ season: whole, club: clubId })),
    },
  ),
  affiliate: record({ club: clubId, since: whole }),
  affiliatePaid: whole,
  worldVote: record({ season: whole, list: list(award), picks: list(text) }),
  worldAwards: listOfFitting(
    record(
      { season: whole, player: list(award, 1), young: list(award), xi: list(award), voters: whole },
      { ballot: list(text) },
    ),
  ),
};
