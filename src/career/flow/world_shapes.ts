/*
 * Builds the shapes that world data has to fit, out of the small combinators in shapes.ts. They
 * nest: the patterns for ids, tiers and colours go into players, squads, coaches and the nation,
 * and these go into the shape of the whole world. A change to one small pattern therefore reaches
 * each shape that uses it. The shapes are constants evaluated as the module loads, so one has to
 * stand above those that use it.
 */
import { attributeNames } from "../../model/attributes.ts";
import { worldDataYear } from "../../model/derive_attributes.ts";
import type { Kit } from "../../model/kits.ts";
import { positionCodes, positionGroups } from "../../model/positions.ts";
import { tacticPresetKeys } from "../../model/tactics.ts";
import type { CommunityNames } from "../../world_data/name_lists.ts";
import type {
  CareerPlayer,
  ClubSquad,
  CoachRecord,
  FinanceProfile,
  Nation,
  PastStint,
  StartLeague,
  World,
  WorldPeople,
} from "../../world_data/people/records.ts";
import {
  each,
  either,
  list,
  listOfFitting,
  mapOf,
  matching,
  number,
  oneOf,
  record,
  such,
  text,
  tuple,
  whole,
  within,
  yes,
} from "./shapes.ts";

/** Years: after loading, the world passes through all of them. */
const longestCareer = 200;
/**
 * Both ends are counted from the year of the world data, so the range moves along when that year
 * changes.
 */
export const seasonYear = such(whole, within(worldDataYear, worldDataYear + longestCareer));

/**
 * Lower-case letters, digits, dots and hyphens, with a letter or digit in front: "corum" fits,
 * "Corum" and "-corum" do not.
 */
export const clubId = matching(/^[a-z0-9][a-z0-9.-]*$/);
export const countryId = matching(/^[a-z]{3}$/);
/** None: a country may have no second league. */
export const leagueId = matching(/^([a-z]{3}\d[a-z0-9]{0,3})?$/);
/**
 * Three capitals, where a country id has three small letters, so neither can pass for the other.
 */
export const nationality = matching(/^[A-Z]{3}$/);
/** In the maps' keys. */
export const playerKey = matching(/^\d+$/);
/** Of a league in its country. */
export const tier = oneOf<number>(1, 2, 3, 4, 5, 6, 7, 8, 9);
export const clubIdOrNone = either(clubId, oneOf(""));
/**
 * Six hex digits in either case after the hash; "#fff" does not match.
 */
const colour = matching(/^#[0-9a-f]{6}$/i);

export const stint = record<PastStint>({ y: text, c: text }, { a: number, g: number });

/**
 * Positions, roles and attributes take their names from the model's own tables, so a name changed
 * there also changes which data fits here.
 */
const player = record<CareerPlayer, "pa" | "prof">(
  {
    id: whole,
    name: text,
    no: whole,
    pos: oneOf(...positionGroups),
    roles: list(oneOf(...positionCodes), 1),
    ovr: number,
    attrs: record(each(attributeNames, within(0, 25))),
  },
  {
    short: text,
    nat: nationality,
    born: whole,
    height: number,
    foot: oneOf("R", "L", "B"),
    weak: number,
    pa: number,
    prof: number,
    career: list(stint),
    intl: record({ team: text, a: number, g: number }),
    full: text,
    place: text,
    freeFrom: whole,
  },
);

/**
 * Both lists of stints use the shape that a player's career has; a change to it reaches all three.
 */
export const coach = record<CoachRecord>(
  { name: text },
  {
    nat: nationality,
    born: whole,
    place: text,
    career: list(stint),
    playing: list(stint),
    fictional: yes,
    rep: number,
    former: clubId,
    interim: yes,
    since: whole,
    at: whole,
  },
);

/**
 * The captain is a whole number here and is not compared with the ids of the players.
 */
const squad = record<ClubSquad>(
  { id: clubId, style: oneOf(...tacticPresetKeys), players: listOfFitting(player) },
  { captain: whole },
);

const names = record<CommunityNames>(
  { share: number, first: list(text, 1), last: list(text, 1) },
  { elders: list(text), clans: yes, taken: list(whole) },
);

/**
 * `tier` is the exported shape above, passed by its short name.
 */
const startLeague = record<StartLeague>({ id: leagueId, tier, clubs: list(clubId) }, { group: text });

const financeProfile = record<FinanceProfile>(
  {
    capacity: number,
    fans: number,
    wages: number,
    transfer: number,
    sponsor: number,
    ticket: number,
    patience: number,
  },
  { draw: number, tv: number },
);

/**
 * `leagueIds` has two places even in a country with one league, which is why the pattern of a
 * league id also lets none through.
 */
const nation = record<Nation>(
  {
    id: countryId,
    name: text,
    nat: nationality,
    leagues: tuple(text, text),
    leagueIds: tuple(leagueId, leagueId),
    start: record({ league: list(clubId), lower: list(clubId) }, { deep: list(startLeague) }),
    clubs: list(
      record(
        { id: clubId, name: text, short: text, city: text, colors: tuple(colour, colour), level: number },
        { tier },
      ),
      1,
    ),
    fin: mapOf(financeProfile, clubId),
    big: list(clubId),
    derbies: list(list(clubId)),
    reserves: list(clubId),
    groups: list(list(record({ id: clubId, colors: tuple<Kit>(colour, colour) }))),
    market: record({ scale: number, top: number, avg: number }),
  },
  { deepNames: mapOf(text), geo: mapOf(number, clubId) },
);

/**
 * The foreigners of a club are a fraction, not a count: 0.4 fits, 4 does not.
 */
export const people = record<WorldPeople>(
  { origins: list(record({ nat: nationality, share: number, names: list(names, 1) }), 1) },
  { taken: list(whole), foreigners: mapOf(within(0, 1), clubId) },
);

export const world = record<World, "free" | "nextId" | "coaches" | "freeCoaches" | "people">(
  { season: whole, clubs: mapOf(squad, clubId) },
  {
    source: record({ id: text, title: text }),
    free: listOfFitting(player),
    nextId: whole,
    coaches: mapOf(coach, clubId),
    freeCoaches: listOfFitting(coach),
    people,
    nation,
  },
);
