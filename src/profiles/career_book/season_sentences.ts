/*
 * Turns the seasons of one spell into sentences, each made of a lead and a list of clauses.
 * League, domestic cups and Europe add at most one clause each, and a season without any is
 * skipped. The loop carries two things from season to season: how many top titles came in a row
 * and which season was told last.
 */
import type { SeasonHistoryEntry } from "../../club/manager/records.ts";
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import { joinList } from "../../i18n/labels.ts";
import { currentLanguage } from "../../i18n/language.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { trophyCompetitionName } from "../trophies.ts";
import { ordinalWord } from "./number_words.ts";
import { tell } from "./texts.ts";

/** The seasons of one spell at a club that have something to tell, a sentence each. */
export function tellSeasons(entries: readonly SeasonHistoryEntry[], firstTitle?: number): string[] {
  const sentences: string[] = [];
  let titlesRunning = 0;
  let lastTold: number | undefined;
  for (const entry of entries) {
    const { season, club, tier = 1 } = entry;
    // Counted before silent seasons are skipped, because a year without a title must end the row
    // even if nothing is told of it. Titles in lower tiers set it back to 0 as well.
    titlesRunning = entry.champion && tier === 1 ? titlesRunning + 1 : 0;
    const clauses = bookSeasonSentences(
      entry,
      titlesRunning,
      entry.champion === true && season === firstTitle,
    );
    if (clauses.length === 0) continue;
    // "The following season" is right only if the year before was told. After 2026 and 2027, a
    // told 2029 gets a lead with its full name.
    const isNext = lastTold === season - 1;
    // The year itself is the occasion, so the wordings alternate from one year to the next.
    const lead = tell(isNext ? "lead.next" : "lead", { season: seasonNameAt(club, season) }, season);
    sentences.push(
      translateWith("{lead} {clauses}.", "{lead} {clauses}.", { lead, clauses: joinList(clauses) }),
    );
    lastTold = season;
  }
  return sentences;
}

/** League, domestic cups, Europe: predicates, with the club as their subject. */
export function bookSeasonSentences(
  entry: SeasonHistoryEntry,
  titlesRunning: number,
  isFirstTitle: boolean,
): string[] {
  // The league clause is made first because the cups clause depends on its words.
  const league = bookSeasonSentence(entry, titlesRunning, isFirstTitle);
  return [league, cupsClause(entry, league), europeanClause(entry)].filter(Boolean);
}

/** What the league brought; nothing of a season that he did not finish. */
export function bookSeasonSentence(
  {
    season,
    champion,
    tier = 1,
    pts: points,
    l: lost,
    pos,
    promoted,
    relegated,
    playoff,
    verdict,
  }: SeasonHistoryEntry,
  titlesRunning: number,
  isFirstTitle: boolean,
): string {
  if (champion) {
    // From the strongest fact to the weakest: a lower tier, the first top title, a row of titles,
    // an unbeaten season, a plain title. A second title in a row that was also unbeaten is told as
    // the second in a row.
    if (tier > 1) return tell("clause.title.tier", { tier, points });
    if (isFirstTitle) return tell("clause.title.first", { points });
    if (titlesRunning > 1)
      return tell("clause.title.running", { nth: ordinalWord(titlesRunning), n: titlesRunning });
    return tell(lost === 0 ? "clause.title.unbeaten" : "clause.title", { points }, season);
  }
  const place = formatOrdinal(pos);
  // Promotion, relegation and lost play-offs each say more than the verdict on the target, so the
  // verdict speaks only when none of them applies.
  if (promoted) return tell("clause.promoted", { place });
  if (relegated) return tell("clause.relegated", {}, season);
  if (playoff) return tell("clause.playoff", { place });
  return verdict ? tell(`clause.${verdict}`, { place }, season) : "";
}

function cupsClause({ cups = [], club }: SeasonHistoryEntry, league: string): string {
  // Other cups in the entry are passed over without a word.
  const domestic = cups.filter((cup) => cup === "kupa" || cup === "super");
  if (domestic.length === 0) return "";
  const names = domestic.map((cup) => tell("clause.cups.item", { cup: trophyCompetitionName(cup, club) }));
  // in Turkish only to keep the verb from coming twice
  const isMore = currentLanguage() === "tr" ? league.endsWith("kazandı") : league !== "";
  // In Turkish the plain cups text ends with the same verb as the sentence on the first title, so
  // the other text steps in after it. In English any league clause before it brings the "also".
  return tell(isMore ? "clause.cups.also" : "clause.cups", { cups: joinList(names) });
}

function europeanClause({ euroRun, season, club }: SeasonHistoryEntry): string {
  if (!euroRun) return "";
  const { champion, stage } = euroRun;
  const cup = trophyCompetitionName(euroRun.cup, club);
  if (champion) return tell("clause.europe.won", { cup }, `${season}:euro`);
  // Runs that ended before the quarter-finals get no clause here.
  return stage === "final" || stage === "sf" || stage === "qf" ? tell(`clause.europe.${stage}`, { cup }) : "";
}
