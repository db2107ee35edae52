/*
 * Describes the shape of a career's national team data, built from the small checkers of
 * shapes.ts. Nationality, tournament and score are shared parts that the larger records are put
 * together from, up to whole summers of results. In a record the first group of fields is required
 * and the second may be missing.
 */
import type { Caps } from "../../world_data/people/records.ts";
import { nationalTournaments, tournamentStages } from "../../world_data/rankings/tournaments.ts";
import type {
  BreakRecord,
  NationalTeamJob,
  SummerOfTournaments,
  TournamentGame,
  TournamentId,
  TournamentRecord,
  TournamentResult,
} from "../../world_data/records.ts";
import { list, mapOf, matching, number, oneOf, record, text, tuple, whole } from "./shapes.ts";
import { nationality, playerKey } from "./world_shapes.ts";

/* National teams. */

const tournament = oneOf(...(Object.keys(nationalTournaments) as TournamentId[]));
/**
 * A pair of whole numbers, used for a game's g and p as well as for final and pens.
 */
const score = tuple(whole, whole);

export const natOffer = record<{ nat: string; season: number }>({ nat: nationality, season: whole });

export const nationalJob = record<NationalTeamJob>(
  { nat: nationality, since: whole, w: whole, d: whole, l: whole },
  {
    until: whole,
    cups: list(record({ id: tournament, year: whole, reach: oneOf("q", ...tournamentStages) })),
  },
);

/**
 * The pattern is anchored at both ends: g1 or g12 passes, while a bare g or ko8 does not.
 */
const game = record<TournamentGame>(
  {
    s: matching<TournamentGame["s"]>(/^(g\d+|ko32|ko16|qf|sf|f)$/),
    a: nationality,
    b: nationality,
    g: score,
  },
  { p: score },
);
/**
 * apps is left out of the type, so this shape does not describe that field.
 */
const result = record<Omit<TournamentResult, "apps">>(
  {
    id: tournament,
    year: whole,
    teams: list(nationality),
    groups: list(list(nationality)),
    games: list(game),
    champ: nationality,
    second: nationality,
  },
  { boot: tuple(whole, whole) },
);
export const summer = record<SummerOfTournaments>({ year: whole, results: list(result) });

export const tournamentRecord = record<TournamentRecord>(
  { id: tournament, year: whole, champ: nationality, second: nationality },
  { final: score, pens: score, boot: tuple(text, nationality, whole) },
);

/**
 * mapOf takes the shape of the values first and that of the keys second: lists of triples under a
 * nationality.
 */
export const lastBreak = record<BreakRecord>({
  season: whole,
  round: whole,
  squads: mapOf(list(tuple(whole, whole, whole)), nationality),
});

export const caps = mapOf(record<Caps>({ team: text, a: number, g: number }), playerKey);
