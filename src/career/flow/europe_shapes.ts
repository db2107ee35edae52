/*
 * Describes what stored European data must look like: a running season with its competitions, and
 * the list of clubs entered for a coming one. Small shapes for scores, ties and games are built up
 * into one competition, which is then required once for each cup.
 */
import { europeanCalendar, europeanCupIds } from "../../competitions/calendar/european_calendar.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import type {
  EuropeanCompetition,
  EuropeanCupId,
  EuropeanEntry,
  EuropeanStage,
  EuropeanTie,
  EuropeSeason,
  LeaguePhaseGame,
} from "../../competitions/records.ts";
import {
  each,
  list,
  mapOf,
  number,
  oneOf,
  record,
  type Shape,
  such,
  text,
  tuple,
  whole,
  within,
  yes,
} from "./shapes.ts";
import { clubId, clubIdOrNone } from "./world_shapes.ts";

/**
 * Taken from the keys of the stage names, so a stage added there is accepted here too.
 */
export const europeanStage = oneOf(...(Object.keys(europeanStageNames) as EuropeanStage[]));

const score = tuple(whole, whole);
/**
 * Only the two clubs are required, so a tie can be stored before either leg has a score.
 */
const tie = record<EuropeanTie>(
  { home: clubId, away: clubId },
  { a: score, b: score, extra: yes, pens: score, winner: clubId },
);
const game = record<LeaguePhaseGame>({ home: clubId, away: clubId }, { score });

/**
 * The league phase is no round of this list; its pots and match days are kept under `phase`.
 */
const roundStage = oneOf("q1", "q2", "q3", "po", "kpo", "r16", "qf", "sf", "final");
const competition = record<EuropeanCompetition>(
  {
    cup: oneOf(...europeanCupIds),
    entry: mapOf(list(clubId)),
    rounds: list(record({ stage: roundStage, ties: list(tie) }, { path: oneOf("ch", "lp", "mp") })),
  },
  {
    phase: record({ pots: list(list(clubId)), days: list(list(game)), coef: list(list(number)) }),
    winner: clubId,
  },
);
/**
 * Demands an entry for each cup id, not just for some.
 */
const ofEachCup = <T>(shape: Shape<T>) => record<Record<EuropeanCupId, T>>(each(europeanCupIds, shape));

/**
 * `next` is bounded by the calendar's length and not by its last index: with 20 entries the bound
 * is 20, one past index 19.
 */
export const europeSeason = record<EuropeSeason>({
  season: whole,
  seed: whole,
  comps: ofEachCup(competition),
  holders: ofEachCup(clubIdOrNone),
  pts: mapOf(number, clubId),
  next: such(whole, within(0, europeanCalendar.length)),
});

export const europeanEntries = ofEachCup(
  list(
    record<EuropeanEntry>({
      round: oneOf("lp", "po", "q3", "q2", "q1"),
      path: oneOf("", "ch", "lp", "mp"),
      id: clubId,
      via: text,
    }),
  ),
);
