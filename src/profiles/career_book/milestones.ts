/*
 * Sums up the whole career across its spells in one chapter with two paragraphs. The first holds
 * the record and the first title, the second the finest season, the cups, the best European run
 * and today's reputation. Several of these come from a single pass that keeps the best entry so
 * far, which needs a history with at least one entry.
 */
import type { Career } from "../../career/career.ts";
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { europeanStageNames } from "../../competitions/europe/stage_names.ts";
import type { EuropeanStage } from "../../competitions/records.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { trophyCompetitionName } from "../trophies.ts";
import { type BookChapter, paragraph } from "./chapter.ts";
import { numberWord } from "./number_words.ts";
import { tallyOf } from "./tally.ts";
import { type BookText, tell } from "./texts.ts";

/** What stays of all spells together. */
export function writeBookMilestones({ history, trophies = [], rep }: Career): BookChapter {
  // A change of club in mid-season leaves two entries for the same year, so years are counted and
  // not entries: 2026, 2027, 2027, 2028, 2029 make four seasons.
  const seasons = new Set(history.map(({ season }) => season)).size;
  const record = { ...tallyOf(history), count: numberWord(seasons) };
  const cups = { count: numberWord(trophies.length) };
  return {
    title: tell("chapter.milestones"),
    years: "",
    paras: [
      paragraph(
        tell(seasons === 1 ? "milestone.record.one" : "milestone.record.many", record),
        firstTitleSentence(history),
      ),
      paragraph(
        seasons > 1 ? finestSeasonSentence(history) : "",
        trophies.length
          ? tell(trophies.length === 1 ? "milestone.trophies.one" : "milestone.trophies.many", cups)
          : "",
        europeanNightSentence(history),
        bookReputationSentence(rep),
      ),
    ],
  };
}

function firstTitleSentence(history: readonly SeasonHistoryEntry[]): string {
  // Titles of every tier count here, unlike the first top-division title that the spell chapters
  // point out. A title in the 2nd tier and one at the top make "two".
  const titles = history.filter(({ champion }) => champion);
  const [first] = titles;
  if (!first) return tell("milestone.title.none");
  const values = {
    season: seasonNameAt(first.club, first.season),
    club: getClubName(first.club),
    count: numberWord(titles.length),
  };
  return tell(titles.length === 1 ? "milestone.title.one" : "milestone.title.many", values);
}

/**
 * Most points win, and on equal points the better place does. If both are equal, the earlier
 * season stays. One season alone has nothing to be compared with, so the caller asks only from two
 * seasons on.
 */
function finestSeasonSentence(history: readonly SeasonHistoryEntry[]): string {
  const {
    season,
    club,
    pts: points,
    pos,
  } = history.reduce((best, entry) =>
    entry.pts > best.pts || (entry.pts === best.pts && entry.pos < best.pos) ? entry : best,
  );
  const values = { season: seasonNameAt(club, season), club: getClubName(club), points };
  // A place of 0 means that none is known, as for a season left early, so the sentence without a
  // place is used.
  return pos
    ? tell("milestone.finest", { ...values, place: formatOrdinal(pos) })
    : tell("milestone.finest.noplace", values);
}

/**
 * The order of the keys serves as a ranking, so the names must be listed from the earliest round
 * to the final.
 */
const stages = Object.keys(europeanStageNames) as EuropeanStage[];
/**
 * Typed over all stages, so a stage added to the type won't compile until it has a text here.
 */
const nights: Readonly<Record<EuropeanStage, BookText>> = {
  q1: "milestone.europe.qualifying",
  q2: "milestone.europe.qualifying",
  q3: "milestone.europe.qualifying",
  po: "milestone.europe.qualifying",
  lp: "milestone.europe.league",
  kpo: "milestone.europe.knockout",
  r16: "milestone.europe.knockout",
  qf: "milestone.europe.qf",
  sf: "milestone.europe.sf",
  final: "milestone.europe.final",
};

function europeanNightSentence(history: readonly SeasonHistoryEntry[]): string {
  // No run ranks -1, below the first stage at 0. A won cup ranks one above the last stage, since
  // the stage alone can't tell a winner from a beaten finalist.
  const rankOf = ({ euroRun }: SeasonHistoryEntry): number =>
    euroRun ? (euroRun.champion ? stages.length : stages.indexOf(euroRun.stage)) : -1;
  const { season, club, euroRun } = history.reduce((best, entry) =>
    rankOf(entry) > rankOf(best) ? entry : best,
  );
  // If even the best entry has no run, none of them has.
  if (!euroRun) return "";
  const { cup, stage, champion } = euroRun;
  return tell(champion ? "milestone.europe.won" : nights[stage], {
    season: seasonNameAt(club, season),
    cup: trophyCompetitionName(cup, club),
  });
}

export function bookReputationSentence(rep: number): string {
  // Takes the highest step that the reputation reaches: 54 misses 75 and 55 and lands on 35.
  // Anything below 0 falls back to the lowest step. Each step needs a text whose key ends in that
  // number.
  const least = ([75, 55, 35, 20, 0] as const).find((limit) => rep >= limit) ?? 0;
  return tell(`reputation.${least}`, { rep });
}
