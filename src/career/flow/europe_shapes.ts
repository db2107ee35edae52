import { europeanCalendar, europeanCupIds } from "../../competitions/calendar/european_calendar.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import { list, mapOf, number, oneOf, record, type Shape, text, tuple, whole, within, yes } from "./shapes.ts";
import { clubId } from "./world_shapes.ts";

export const europeanStage = oneOf(...Object.keys(europeanStageNames));

const score = tuple(whole, whole);
const clubOrNone: Shape = (value) => value === "" || clubId(value);
const tie = record(
  { home: clubId, away: clubId },
  { a: score, b: score, extra: yes, pens: score, winner: clubId },
);
const game = record({ home: clubId, away: clubId }, { score });

const competition = record(
  {
    cup: oneOf(...europeanCupIds),
    entry: mapOf(list(clubId)),
    rounds: list(record({ stage: europeanStage, ties: list(tie) }, { path: oneOf("ch", "lp", "mp") })),
  },
  {
    phase: record({ pots: list(list(clubId)), days: list(list(game)), coef: list(list(number)) }),
    winner: clubId,
  },
);
const ofEachCup = (shape: Shape): Shape =>
  record(Object.fromEntries(europeanCupIds.map((cup) => [cup, shape])));

export const europeSeason = record({
  season: whole,
  seed: whole,
  comps: ofEachCup(competition),
  holders: ofEachCup(clubOrNone),
  pts: mapOf(number, clubId),
  next: (value) => whole(value) && within(0, europeanCalendar.length)(value),
});

export const europeanEntries = ofEachCup(
  list(
    record({
      round: oneOf("lp", "po", "q3", "q2", "q1"),
      path: oneOf("", "ch", "lp", "mp"),
      id: clubId,
      via: text,
    }),
  ),
);
