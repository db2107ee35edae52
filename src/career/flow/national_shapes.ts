import { nationalTournaments, tournamentStages } from "../../world_data/rankings/tournaments.ts";
import { list, mapOf, matching, number, oneOf, record, text, tuple, whole } from "./shapes.ts";
import { nationality, playerKey } from "./world_shapes.ts";

/* National teams. */

const tournament = oneOf(...Object.keys(nationalTournaments));
const score = tuple(whole, whole);

export const natOffer = record({ nat: nationality, season: whole });

export const nationalJob = record(
  { nat: nationality, since: whole, w: whole, d: whole, l: whole },
  { cups: list(record({ id: tournament, year: whole, reach: oneOf(...tournamentStages) })) },
);

const game = record(
  { s: matching(/^(g\d+|ko32|ko16|qf|sf|f)$/), a: nationality, b: nationality, g: score },
  { p: score },
);
const result = record(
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
export const summer = record({ year: whole, results: list(result) });

export const tournamentRecord = record(
  { id: tournament, year: whole, champ: nationality, second: nationality },
  { final: score, pens: score, boot: tuple(text, nationality, whole) },
);

export const lastBreak = record({
  season: whole,
  round: whole,
  squads: mapOf(list(tuple(whole, whole, whole)), nationality),
});

export const caps = mapOf(record({ team: text, a: number, g: number }), playerKey);
