/*
 * Builds the checks for what a career holds about the leagues abroad and about players and clubs
 * exchanged with the living world. Small shapes nest into larger ones, from a game through its
 * league and country up to `abroad`, and `such` adds the rules that a field's own shape cannot
 * express. Four shapes are exported; the others serve only inside them.
 */
import type { WorldSwap } from "../../club/manager/records.ts";
import { isValidContiCup } from "../../competitions/cups/continental_checks.ts";
import { positionCodes, positionGroups } from "../../model/positions.ts";
import type { GivenPlayer } from "../../transfers/records.ts";
import type {
  Abroad,
  AbroadCountry,
  AbroadGame,
  AbroadLeague,
  AbroadSeasonOutcome,
  SimPlayer,
} from "../../world_data/records.ts";
import {
  count,
  list,
  listOfFitting,
  mapOf,
  number,
  oneOf,
  record,
  such,
  text,
  tuple,
  whole,
  yes,
} from "./shapes.ts";
import {
  clubId,
  coach,
  countryId,
  leagueId,
  nationality,
  people,
  playerKey,
  seasonYear,
  stint,
  tier,
} from "./world_shapes.ts";

/* The leagues abroad and what the career has exchanged with the living world. */

const game = record<AbroadGame>(
  { r: whole, h: whole, a: whole, s: tuple(whole, whole) },
  { g: list(tuple(whole, whole, oneOf(0, 1), whole)) },
);
/**
 * Each field is checked on its own here. Rules that compare fields with each other are added in
 * `league`, which is the shape to nest.
 */
const leagueParts = record<AbroadLeague>(
  {
    id: leagueId,
    tier,
    clubs: list(clubId),
    played: count,
    rows: list(tuple(whole, whole, whole, whole, whole, whole)),
  },
  { games: list(game), split: record({ top: list(clubId) }, { cut: mapOf(number, clubId) }) },
);
/**
 * Rows and clubs run in parallel, one row for each club, and a game names its sides by their index
 * in `clubs`. With 18 clubs an index of 17 passes and 18 does not. A league without `games` passes
 * that part, since the missing list counts as empty.
 */
const league = such(
  leagueParts,
  ({ clubs, rows, games = [] }) =>
    rows.length === clubs.length && games.every(({ h, a }) => Math.max(h, a) < clubs.length),
);
const outcome = record<AbroadSeasonOutcome>(
  { table: list(clubId), up: list(clubId), down: list(clubId) },
  { cup: clubId, moves: list(tuple(clubId, whole)), top: list(tuple(whole, text, clubId, whole)) },
);
/**
 * `mapOf` takes the shape of the values first and that of the keys second: `stats` holds three
 * whole numbers under a player's key.
 */
const country = record<AbroadCountry>(
  {
    id: countryId,
    leagues: list(league),
    cup: record(
      { alive: list(clubId), played: count, rounds: whole },
      { final: record({ home: clubId, away: clubId, winner: clubId, text }) },
    ),
  },
  {
    detail: yes,
    stats: mapOf(tuple(whole, whole, whole), playerKey),
    year: whole,
    seed: whole,
    last: outcome,
    done: yes,
  },
);

/**
 * A cup may lack its year; getContinentalMatchDay then dates it by the calendar season of the
 * career.
 */
const contiCup = such(isValidContiCup, ({ year }) => year === undefined || seasonYear(year));

export const abroad = record<Abroad>(
  { season: whole, seed: whole, countries: list(country) },
  {
    conti: list(contiCup),
    home: record({ id: countryId, ranked: list(clubId) }),
    cal: countryId,
    closed: yes,
  },
);

/**
 * The permitted positions come from the model's own lists, so a code added there is accepted here
 * without a change.
 */
const simPlayer = record<SimPlayer>(
  {
    lid: whole,
    name: text,
    no: whole,
    pos: oneOf(...positionGroups),
    roles: list(oneOf(...positionCodes), 1),
    born: whole,
    ovr: number,
    pot: number,
  },
  {
    short: text,
    nat: nationality,
    height: number,
    foot: oneOf("R", "L", "B"),
    weak: number,
    career: list(stint),
    intl: record({ team: text, a: number, g: number }),
    full: text,
    place: text,
  },
);

export const given = mapOf(record<GivenPlayer>({ club: clubId, season: whole, p: simPlayer }), playerKey);
export const taken = mapOf(whole, playerKey);
/**
 * Both the players in a swapped club and the free ones must have the same shape as a given player,
 * so a change to `simPlayer` affects all three places.
 */
export const swaps = list(
  record<WorldSwap>(
    {
      season: whole,
      out: list(clubId),
      country: countryId,
      people,
      clubs: list(
        record({
          id: clubId,
          level: number,
          start: number,
          ordinal: whole,
          players: listOfFitting(simPlayer),
        }),
      ),
    },
    { free: listOfFitting(simPlayer), coaches: mapOf(coach, clubId) },
  ),
);
