/*
 * Builds the hub's small news panel from at most two stories, both of the same week as the first
 * one in the list. With no stories it returns an empty string and no panel appears.
 */
import type { Career } from "../../career/career.ts";
import { lineMarkup } from "../../markup/markup.ts";
import { filterNews, isSameWeek, newsKindLabel, paperName } from "../../media/news/kinds.ts";
import { writeNewsStory } from "../../media/news/stories/story.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { renderHubPanel } from "../frame/panel.ts";

const headlines = 2;

/** The paper as it lies beside the next match: the first of what it has from home. */
export function renderHubNewsStrip(career: Career): string {
  // World stories go out before the week is taken from the first story; otherwise a foreign one on
  // top could set a week without home news.
  const stories = filterNews(career, "all", "all").filter(({ scope }) => scope !== "world");
  const rows = stories
    .filter((item) => isSameWeek(item, stories[0]!))
    .slice(0, headlines)
    .map((item) => {
      const [label] = newsKindLabel(item);
      const crest = knownClubCrest("crest", item.clubs[0] ?? "") || "<i></i>";
      return `<button type="button" class="headline" data-home-news="${item.id}">${crest}<span class="label">${label}</span><span>${lineMarkup(writeNewsStory(career, item).title)}</span></button>`;
    });
  return rows.length ? renderHubPanel(paperName(), rows.join(""), "news") : "";
}
