/*
 * Turns a career's season history into the chapters of a book. The history is cut into spells,
 * runs of neighbouring entries at one club, and each spell becomes a chapter that opens with the
 * arrival, goes on with its seasons and top scorer, and closes with how it ended. The last entry
 * of one spell also explains the arrival at the next, so entries must be in order of time.
 * Sentences with nothing to say are empty strings, and a spell's empty paragraphs are dropped at
 * the end.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { coachLicences, computeAgeOnDate } from "../../club/manager/coach_licences.ts";
import type { CoachCard, SeasonHistoryEntry } from "../../club/manager/records.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { type BookChapter, paragraph } from "./chapter.ts";
import { writeBookMilestones } from "./milestones.ts";
import { numberWord } from "./number_words.ts";
import { tellSeasons } from "./season_sentences.ts";
import { tallyOf } from "./tally.ts";
import { tell } from "./texts.ts";

/** The manager's story in the current language: a beginning, a chapter for each spell at a club, and what stays. */
export function writeCareerBook(career: Career): BookChapter[] {
  const { history, season, club, coach } = career;
  // No season has ended yet, so there are neither spells nor milestones to write. This return also
  // shields the code below, which reads the first entry and reduces the history without a starting
  // value.
  if (history.length === 0) {
    const job = tell("first.job", {
      manager: nameOf(career),
      season: seasonLabel(season),
      club: getClubName(club),
    });
    const who = [
      bookLicenceSentence(coach, season),
      bookArrivalSentence(club, undefined, coach),
      pastOf(career),
    ];
    return [
      {
        title: tell("chapter.first"),
        years: seasonLabel(season),
        paras: [paragraph(job, ...who), tell("first.next")],
      },
    ];
  }
  const spells = cutIntoSpells(history);
  // A missing tier stands for the top division, so a title in the 2nd tier is passed over here.
  // The result stays undefined if there is none, and then no season is told as the first title.
  const firstTitle = history.find(({ champion, tier }) => champion && tier === undefined)?.season;
  return [
    writeBeginning(career, history[0]!),
    ...spells.map((entries, i) => {
      const isLast = i === spells.length - 1;
      // An ongoing spell closes with an open end instead of a farewell. It takes all three
      // conditions: the same club can stand in an earlier spell, and a manager without a job may
      // still have his last club as the latest entry.
      const isCurrent = isLast && entries[0]!.club === club && !isUnemployed(career);
      // Neighbouring spells are at different clubs, so a match is at least two spells back. For
      // the clubs A, B, A only the third spell is a return.
      const isBack = spells.slice(0, i).some(([first]) => first!.club === entries[0]!.club);
      return writeBookSpellChapter(entries, isCurrent, spells[i - 1]?.at(-1), firstTitle, coach, isBack);
    }),
    writeBookMilestones(career),
  ];
}

const nameOf = ({ manager }: Pick<Career, "manager">): string => manager || tell("manager.none");
const pastOf = ({ past }: Pick<Career, "past">): string => (past ? tell(`past.${past}`) : "");

/** A return to a club after another one is a spell of its own. */
function cutIntoSpells(history: readonly SeasonHistoryEntry[]): SeasonHistoryEntry[][] {
  const spells: SeasonHistoryEntry[][] = [];
  for (const entry of history) {
    const spell = spells.at(-1);
    // Only the spell that is open last is compared, never an earlier one. Two entries of one
    // season at different clubs therefore end up in different spells.
    if (spell?.[0]?.club === entry.club) spell.push(entry);
    else spells.push([entry]);
  }
  return spells;
}

/**
 * Tells who he was before the first season in the history. How he came to that club is left to the
 * chapter of the first spell.
 */
function writeBeginning(career: Career, { season, club }: SeasonHistoryEntry): BookChapter {
  const years = seasonNameAt(club, season);
  const job = { manager: nameOf(career), season: years, club: getClubName(club) };
  return {
    title: tell("chapter.beginning"),
    years,
    paras: [paragraph(tell("beginning.job", job), bookLicenceSentence(career.coach, season), pastOf(career))],
  };
}

/**
 * Expects at least one entry, all of the same club and in order of time. The previous entry
 * belongs to the club before and is missing for the first spell.
 */
export function writeBookSpellChapter(
  entries: readonly SeasonHistoryEntry[],
  isCurrent: boolean,
  previous?: SeasonHistoryEntry,
  firstTitle?: number,
  coach?: CoachCard,
  isBack = false,
): BookChapter {
  const [first] = entries;
  const last = entries.at(-1)!;
  const { club } = first!;
  // A spell within one season gives the same name twice. The set below keeps one of them, so the
  // heading reads "2026-27" and not a range.
  const years = [first!, last].map(({ season }) => seasonNameAt(club, season));
  const paras = [
    paragraph(bookArrivalSentence(club, previous, coach, isBack), recordSentence(entries)),
    paragraph(...tellSeasons(entries, firstTitle)),
    scorerSentence(entries),
    isCurrent ? tell("end.current") : endingSentence(last),
  ];
  return {
    title: tell("chapter.spell", { club: getClubName(club) }),
    years: [...new Set(years)].join(" – "),
    paras: paras.filter(Boolean),
  };
}

/**
 * Without a match played there is no rate worth telling, so a spell that ended before its first
 * league game gets a sentence of its own.
 */
function recordSentence(entries: readonly SeasonHistoryEntry[]): string {
  const tally = tallyOf(entries);
  if (tally.games === 0) return tell("record.none");
  const count = numberWord(entries.length);
  return tell(entries.length === 1 ? "record.one" : "record.many", { ...tally, count });
}

function scorerSentence(entries: readonly SeasonHistoryEntry[]): string {
  // Only a higher number replaces the best so far, so the earlier season wins a tie. Entries
  // without a top scorer count as 0 goals.
  const best = entries.reduce((top, entry) =>
    (entry.top?.goals ?? 0) > (top.top?.goals ?? 0) ? entry : top,
  );
  if (!best.top?.goals) return "";
  const { name: player, goals: n } = best.top;
  const values = { player, n, season: seasonNameAt(best.club, best.season) };
  return n === 1 ? tell("scorer.one", values) : tell("scorer", values, `top:${best.club}`);
}

/** How a spell came to its end, and how the way to the next club began. */
function partingOf({ sacked, quit, left }: SeasonHistoryEntry): "quit" | "sacked" | "left" | "contract" {
  // The order matters where more than one mark is set: a resignation outranks a sacking, and both
  // outrank an offer from elsewhere. With no mark at all the contract simply ran out.
  if (quit) return "quit";
  if (sacked) return "sacked";
  return left ? "left" : "contract";
}

const endingSentence = (last: SeasonHistoryEntry): string => {
  const { season, club } = last;
  // Season and club make up the key that picks the wording, so the same farewell reads alike each
  // time the book is opened.
  return tell(`end.${partingOf(last)}`, { season: seasonNameAt(club, season) }, `end:${season}:${club}`);
};

export function bookArrivalSentence(
  club: ClubId,
  previous?: SeasonHistoryEntry,
  coach?: CoachCard,
  isBack = false,
): string {
  const values = {
    club: getClubName(club),
    prev: getClubName(previous?.club ?? ""),
    fav: getClubName(coach?.fav ?? ""),
  };
  // A return comes first, or a manager who goes back to his childhood club would dream of it a
  // second time. Next come the club he is a fan of and its rivals, and only then the way he left
  // the last job.
  if (previous && isBack) return tell("arrival.back", values, `arrival:${previous.season}:${club}`);
  if (coach?.fav === club) return tell("arrival.fan", values);
  if (coach?.fav && isDerby(coach.fav, club)) return tell("arrival.fan.rival", values);
  // The first spell has no earlier job to tell of, so it opens with the record unless he is a fan
  // or a rival.
  return previous ? tell(`arrival.${partingOf(previous)}`, values, `arrival:${previous.season}:${club}`) : "";
}

/** Who he was when it began: how old, with which licence, a fan of which club. */
export function bookLicenceSentence(coach: CoachCard | undefined, season: number): string {
  if (!coach) return "";
  const { born, first, fav } = coach;
  // The age is taken on 1 July of the season's first year: born on 1985-02-03, he is 41 for 2026.
  const age = computeAgeOnDate(born, `${season}-07-01`);
  const fan = fav ? tell("licence.fan", { club: getClubName(fav) }) : "";
  return paragraph(licenceOf(first, age), fan);
}

/**
 * Each of the two facts can be missing, so the wording follows from which are known. "yok" has
 * sentences of its own that name no licence, but its title is looked up before that check, so the
 * licence table needs an entry for it too.
 */
function licenceOf(first: CoachCard["first"], age: number | undefined): string {
  if (!first) return age === undefined ? "" : tell("licence.unknown", { age });
  const licence = coachLicences[first].title;
  if (age === undefined) return tell(first === "yok" ? "licence.yok" : "licence", { licence });
  return tell(first === "yok" ? "licence.age.yok" : "licence.age", { age, licence });
}
