import type { Career } from "../../career/career.ts";
import { rememberedFrom } from "../../career/session.ts";
import { rememberWording, takeWording } from "../../career/wordings.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import type { NewsItem, NewsKind } from "../records.ts";
import { draftOf } from "./stories/story.ts";
import { countWordings, type Draft, headlineMark, wordingsOf } from "./stories/texts.ts";

/** The paper of this season and the last, up to so many stories; all of this season's, so that no headline comes twice. */
const mostItems = 360;

type Facts = Omit<NewsItem, "id" | "season" | "round" | "v" | "t">;

/** Prints a story, unless each of its headlines has been in the paper this season. */
export function addNewsItem(career: Career, round: Week, facts: Facts): void {
  const wording = pickWording(career, { ...facts, round });
  if (wording !== undefined) store(career, { round, ...facts, v: wording });
}

/** Prints what was said: the headline, and a paragraph a line. */
export function addPressNews(
  career: Career,
  round: Week,
  headline: DualTextMarker,
  lines: readonly DualTextMarker[],
  hot: NewsItem["hot"] = 2,
): void {
  store(career, { round, k: "press", scope: "mine", hot, clubs: [career.club], t: [headline, ...lines] });
}

/** What was said in that week before a game leads no paper after it. */
export function coolPressNews(career: Pick<Career, "news" | "season">, week: Week): void {
  for (const item of newsOfSeason(career, "press")) if (item.round === week) item.hot = 1;
}

function store(career: Career, item: Omit<NewsItem, "id" | "season">): void {
  const { season, newsId = 0, newsSeen = 0, news = [] } = career;
  // the numbers may be older than the items, or the other way round, in a career that was mended
  const id = Math.max(newsId, newsSeen, news.at(-1)?.id ?? 0) + 1;
  career.newsId = id;
  career.news = news;
  news.push({ id, season, ...item });
}

export function pruneNews(career: Pick<Career, "news" | "season">): void {
  const { news, season } = career;
  if (!news) return;
  const kept = news.filter((item) => item.season >= season - 1);
  const fresh = kept.filter((item) => item.season === season).length;
  career.news = kept.slice(-Math.max(mostItems, fresh));
}

/** The manager leaves his club: what was news of ours is news of the league now. */
export function disownNews({ news = [] }: Pick<Career, "news">): void {
  for (const item of news) if (item.scope === "mine") item.scope = "league";
}

/** He leaves the country, too: all that has been in the paper is news from abroad. */
export function leaveNewsBehind({ news = [] }: Pick<Career, "news">): void {
  for (const item of news) item.scope = "world";
}

/** This season's, newest last. */
export function newsOfSeason(
  { news = [], season }: Pick<Career, "news" | "season">,
  kind: NewsKind,
): NewsItem[] {
  return news.filter((item) => item.season === season && item.k === kind);
}

/** Whether a club was in such a story less than so many weeks ago. */
export function hasRecentNews(
  career: Career,
  kind: NewsKind,
  club: ClubId,
  round: Week,
  weeks: number,
): boolean {
  return newsOfSeason(career, kind).some((item) => item.clubs[0] === club && item.round > round - weeks);
}

/* One picker for all wordings */

/** Numbers that are tried before a sentence may come twice running. */
const mostTries = 40;

/** The wordings of a headline take turns, so that neighbours on the page differ; so do the sentences below it. */
function pickWording(career: Career, item: Omit<NewsItem, "id" | "season">): number | undefined {
  const { newsId = 0 } = career;
  const printed = headlinesOfSeason(career);
  const draft = withLanguage("tr", () => draftOf(career, item))!;
  const count = countWordings(draft.title);
  const free = Array.from({ length: count }, (_, place) => place).filter(
    (place) => !printed.has(headlineMark(draft, place)),
  );
  if (free.length === 0) return undefined;
  const title = takeWording(career, `news.${draft.title}`, free);
  // all of them stand for this headline, each with other sentences
  const numbers = Array.from({ length: mostTries }, (_, i) => title + (newsId + i) * count);
  const edition = sentencesOfEdition(career, item.round);
  // nor should a club's story read like its earlier ones
  const before = newsOfSeason(career, item.k).filter(({ clubs }) => clubs[0] === item.clubs[0]);
  const told = new Set(before.flatMap((story) => sentencesOfStory(career, story)));
  const countRepeats = (number: number): number =>
    wordingsOf(draft, number).reduce((sum, sentence) => {
      const [text, wording] = sentence;
      const mark = sentence.join();
      const isLast = career.said?.[`news.${text}`] === wording;
      return sum + (isLast ? 1000 : 0) + (edition.has(mark) ? 100 : 0) + (told.has(mark) ? 1 : 0);
    }, 0);
  const repeats = numbers.map(countRepeats);
  const number = numbers[repeats.indexOf(Math.min(...repeats))]!;
  for (const [text, wording] of wordingsOf(draft, number)) rememberWording(career, `news.${text}`, wording);
  for (const mark of sentencesOf(draft, number)) edition.add(mark);
  printed.add(headlineMark(draft, number));
  return number;
}

const sentencesOf = (draft: Draft, number: number): string[] =>
  wordingsOf(draft, number).map((sentence) => sentence.join());

function sentencesOfStory(career: Career, item: NewsItem): string[] {
  const draft = withLanguage("tr", () => draftOf(career, item));
  return draft ? sentencesOf(draft, item.v ?? item.id) : [];
}

/** What the paper of that week says already. */
function sentencesOfEdition(career: Career, round: Week): Set<string> {
  const { season, news = [] } = career;
  return rememberedFrom(career, "edition", [season, round], () => {
    const stories = news.filter((item) => item.season === season && item.round === round);
    return new Set(stories.flatMap((item) => sentencesOfStory(career, item)));
  });
}

function headlinesOfSeason(career: Career): Set<string> {
  const { season, news = [] } = career;
  return rememberedFrom(career, "headlines", [season], () => {
    const ofSeason = news.filter((item) => item.season === season);
    return new Set(
      ofSeason.map((item) => {
        const draft = withLanguage("tr", () => draftOf(career, item));
        return draft ? headlineMark(draft, item.v ?? item.id) : "";
      }),
    );
  });
}
