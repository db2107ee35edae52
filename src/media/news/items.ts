import { type Career, getSeasonSeed } from "../../career/career.ts";
import { rememberedFrom } from "../../career/session.ts";
import { withLanguage } from "../../i18n/language.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import type { NewsItem, NewsKind } from "../records.ts";
import { draftOf } from "./stories/story.ts";
import { countWordings, headlineMark } from "./stories/texts.ts";

/** The paper of this season and the last, up to so many stories; all of this season's, so that no headline comes twice. */
const mostItems = 360;

type Facts = Omit<NewsItem, "id" | "season" | "round" | "v" | "t">;

/** Prints a story, unless each of its headlines has been in the paper this season. */
export function addNewsItem(career: Career, round: Week, facts: Facts): void {
  const wording = pickWording(career, { ...facts, round });
  if (wording !== undefined) store(career, { round, ...facts, v: wording });
}

/**
 * Prints what was said: the headline, and a paragraph a line. Where the headline has been in the paper this season, the
 * first line that has not takes its place.
 */
export function addPressNews(
  career: Career,
  round: Week,
  headline: DualTextMarker,
  lines: readonly DualTextMarker[],
  hot: NewsItem["hot"] = 2,
): void {
  const { marks } = headlinesOfSeason(career);
  const texts = [headline, ...lines];
  const title = texts.find((text) => !marks.has(text));
  if (title === undefined) return;
  marks.add(title);
  const t = [title, ...texts.filter((text) => text !== title && text !== headline)];
  store(career, { round, k: "press", scope: "mine", hot, clubs: [career.club], t });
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

interface Headlines {
  marks: Set<string>;
  /** the last wording of each */
  last: Map<string, number>;
}

/** The wordings of a headline take turns, so that neighbours on the page differ. */
function pickWording(career: Career, item: Omit<NewsItem, "id" | "season">): number | undefined {
  const { marks, last } = headlinesOfSeason(career);
  const draft = withLanguage("tr", () => draftOf(career, item))!;
  const first = (last.get(draft.title) ?? getSeasonSeed(career) % 60) + 1;
  const numbers = Array.from({ length: countWordings(draft.title) }, (_, i) => first + i);
  const wording = numbers.find((number) => !marks.has(headlineMark(draft, number)));
  if (wording === undefined) return undefined;
  marks.add(headlineMark(draft, wording));
  last.set(draft.title, wording);
  return wording;
}

function headlinesOfSeason(career: Career): Headlines {
  const { season, news = [] } = career;
  return rememberedFrom(career, "headlines", [season], () => {
    const headlines: Headlines = { marks: new Set(), last: new Map() };
    for (const item of news) {
      if (item.season !== season) continue;
      const draft = withLanguage("tr", () => draftOf(career, item));
      const number = item.v ?? item.id;
      headlines.marks.add(draft ? headlineMark(draft, number) : (item.t?.[0] ?? ""));
      if (draft) headlines.last.set(draft.title, number);
    }
    return headlines;
  });
}
