/*
 * Draws the newspaper page and answers what the reader does on it. How he reads (tab, chip, open
 * story, mark, limit) is kept in the hub state, while the career holds the stories and the ids
 * newsId and newsSeen. arrive has to run before the first render of a visit: it copies the old
 * newsSeen into the mark and then moves newsSeen up, so fresh stories stay marked while he reads.
 * The actions change the filter in place for the next render to use; follow changes the career
 * instead.
 */
import "./newspaper.css";
import type { Career } from "../../career/career.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, lineMarkup } from "../../markup/markup.ts";
import { toggleFollowedLeague } from "../../media/news/following.ts";
import {
  filterNews,
  isSameWeek,
  type NewsChip,
  type NewsTab,
  newsKindLabel,
  paperName,
} from "../../media/news/kinds.ts";
import { writeNewsStory } from "../../media/news/stories/story.ts";
import type { NewsItem } from "../../media/records.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Kit } from "../../model/kits.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { countText } from "../frame/menu.ts";
import { afterWeekInMyLeague, preSeasonLabel } from "../frame/week_label.ts";
import type { HubPage } from "../page.ts";
import { linkNames } from "../profiles/links.ts";
import { type HubState, ownState } from "../state.ts";
import { renderFollowedLeagues } from "./followed_leagues.ts";

/** How the reader has folded his paper. */
interface NewsFilter {
  tab: NewsTab;
  chip: NewsChip;
  /** id of the story that is open in the list */
  open: number;
  /** what is newer was not there when he last read */
  mark: number;
  /** stories in the list, besides the lead */
  limit: number;
}

/**
 * Both the first length of the list and the step by which it grows: 40, then 80, then 120.
 */
const page = 40;

/**
 * arrive and the actions write into this kept object, so it has to be changed in place; a new
 * object would be lost. The callback gives the starting values.
 */
const newsFilter = (hub: HubState): NewsFilter =>
  ownState(hub, "newspaper", () => ({ tab: "all", chip: "all", open: 0, mark: 0, limit: page }));

const tabLabels: Readonly<Record<NewsTab, readonly [string, string]>> = {
  all: ["Bütün haberler", "All news"],
  mine: ["Kulübümüz", "Our club"],
  league: ["Ligimiz", "Our league"],
  world: ["Dünya", "World"],
};

const chipLabels: Readonly<Record<NewsChip, readonly [string, string]>> = {
  all: ["Hepsi", "All||news"],
  match: ["Maç ve lig", "Match & league"],
  transfer: ["Transfer", "Transfers"],
  rumour: ["Duyum", "Rumours"],
  chaos: ["Kaos", "Chaos"],
  gossip: ["Dedikodu", "Gossip"],
  euro: ["Avrupa", "Europe"],
};

/** The paper, folded open on the desk. */
export const newspaperPage: HubPage = {
  arrive(career, hub) {
    // A career that has neither id yet counts as 0 for both, which means no news and nothing to
    // report.
    const { newsId = 0, newsSeen = 0 } = career;
    const filter = newsFilter(hub);
    // whoever has only looked somebody up reads on where he was
    if (!cameFromProfile(hub)) Object.assign(filter, { open: 0, mark: newsSeen, limit: page });
    // A link to one story has to win over the kept filter, because that story might be hidden
    // under another tab or chip. It comes after the reset above, which would set open back to 0.
    if (hub.place.open !== undefined) {
      Object.assign(filter, { tab: "all", chip: "all", open: Number(hub.place.open) });
    }
    // Undefined reports that the career is unchanged. The filter is already set by now, so a visit
    // without fresh stories still clears the marks of the last one.
    if (newsId === newsSeen) return undefined;
    career.newsSeen = newsId;
    return { changed: true };
  },
  render: renderNewsScreen,
  actions: {
    // Changing the section closes the open story and returns to the first 40 rows but keeps the
    // chip; nwkind does the same and keeps the tab.
    nwtab: (_, tab, { hub }) => void Object.assign(newsFilter(hub), { tab, open: 0, limit: page }),
    nwkind: (_, chip, { hub }) => void Object.assign(newsFilter(hub), { chip, open: 0, limit: page }),
    news(_, id, { hub }) {
      const filter = newsFilter(hub);
      // Pressing the open story again closes it, with 0 standing for none: if 12 is open, 12 gives
      // 0 and 15 gives 15.
      filter.open = filter.open === Number(id) ? 0 : Number(id);
    },
    nwmore(_, __, { hub }) {
      newsFilter(hub).limit += page;
    },
    // Moves just the page's mark. The career's newsSeen was dealt with in arrive, so no change is
    // reported.
    nwread({ newsId = 0 }, _, { hub }) {
      newsFilter(hub).mark = newsId;
    },
    follow(career, country) {
      toggleFollowedLeague(career, country);
      return { changed: true };
    },
  },
  live(root) {
    // The chosen tab, the chosen chip and an open story may lie outside the visible part of their
    // scrolling rows. "nearest" moves them no further than needed and leaves alone what can
    // already be seen.
    for (const chosen of root.querySelectorAll('.daily :is(.sections .on, [aria-expanded="true"])')) {
      chosen.scrollIntoView({ block: "nearest", inline: "nearest" });
    }
    // No listener or timer was set up, so there is nothing to undo.
    return () => undefined;
  },
};

/**
 * Looks at both ends of the history, since he can return in either direction. After a step back
 * from a profile opened in the paper, that profile is the last entry of forward. A place counts if
 * it is on the news tab with at least one profile open.
 */
const cameFromProfile = ({ back, forward }: HubState): boolean =>
  [back.at(-1), forward.at(-1)].some((place) => place?.tab === "news" && place.profiles.length > 0);

function renderNewsScreen(career: Career, hub: HubState): string {
  const filter = newsFilter(hub);
  const { tab, chip } = filter;
  const stories = filterNews(career, tab, chip);
  const edition = getLatestWeek(career)
    ? afterWeekInMyLeague(career, { round: career.round })
    : preSeasonLabel();
  // Has to be decided before shift takes the lead off: with a single story the rest would be empty
  // and the page would claim there is no news.
  const nothing = stories.length ? "" : renderNothing(career);
  // Under any other chip there is no lead and the first story stays in the list.
  const lead = chip === "all" ? stories.shift() : undefined;
  // Shown under World even when it has no stories, so that he can choose leagues there to begin
  // with.
  const leagues = tab === "world" ? renderFollowedLeagues(career) : "";
  // Empty when the lead is the only story and no league chips follow; the list section is then
  // dropped.
  const list = nothing + renderList(career, stories, filter) + leagues;
  // another section begins at its top
  const shown = `data-shown="${tab}/${chip}"`;
  return `<article class="daily newspaper card paper">
    <header class="masthead"><b>${paperName()}</b>${renderReadKey(career, filter)}<small>${translate("Spor gazetesi", "Sports paper")} · ${edition}</small></header>
    <nav class="sections" aria-label="${translate("Bölümler", "Sections")}">${renderTabs(career, filter)}${renderChips(chip)}</nav>
    ${lead ? renderLead(career, lead, filter, shown) : ""}
    ${list ? `<section class="more scroll" tabindex="0" aria-label="${translate("Haberler", "News")}" ${shown}>${list}</section>` : ""}
  </article>`;
}

function renderNothing({ news = [] }: Career): string {
  // The unfiltered news decides, which tells a filter that lets nothing through from a paper not
  // yet printed.
  const text = news.length
    ? translate("Bu süzgeçte haber yok.", "No news matches this filter.")
    : translate(
        "Henüz haber yok. İlk hafta oynanınca Marvane Postası çıkar.",
        "No news yet. The Marvane Post comes out after the first week.",
      );
  return `<div class="empty"><p>${text}</p></div>`;
}

/**
 * nwread raises the mark to newsId, and that makes this button disappear.
 */
const renderReadKey = ({ newsId = 0 }: Career, { mark }: NewsFilter): string =>
  newsId > mark
    ? `<button type="button" class="key bare" data-nwread>${translate("Hepsi okundu", "Mark all read")}</button>`
    : "";

function renderTabs({ news = [] }: Career, filter: NewsFilter): string {
  const unread = news.filter(({ id }) => id > filter.mark);
  const tabs = (Object.keys(tabLabels) as NewsTab[]).map((tab) => {
    // Badges ignore the chosen chip. With 3 unread stories of our club, 2 of the league and 1 of
    // the world they read 6, 3, 2 and 1; a count of 0 gets no badge.
    const count = tab === "all" ? unread.length : unread.filter(({ scope }) => scope === tab).length;
    const isOn = tab === filter.tab;
    return `<button type="button" class="tab${isOn ? " on" : ""}" role="tab" aria-selected="${isOn}" data-nwtab="${tab}">${translate(...tabLabels[tab])}${count ? ` <i class="badge">${countText(count)}</i>` : ""}</button>`;
  });
  return `<div class="tabs" role="tablist">${tabs.join("")}</div>`;
}

function renderChips(chosen: NewsChip): string {
  // Object.keys follows the order in which the labels are written, so that is the order of the
  // chips on screen.
  const chips = (Object.keys(chipLabels) as NewsChip[]).map((chip) =>
    chipMarkup("nwkind", chip, chip === chosen, escapeHtml(translate(...chipLabels[chip]))),
  );
  return `<div class="chips tabs">${chips.join("")}</div>`;
}

/**
 * Greys for a lead that names no club, or one the registry doesn't know.
 */
const unknownKit: Kit = ["#333333", "#999999"];

/**
 * The lead shows its whole body at once and takes no notice of the open story.
 */
function renderLead(career: Career, item: NewsItem, { mark }: NewsFilter, shown: string): string {
  const [label, category] = newsKindLabel(item);
  const club = item.clubs[0] ?? "";
  const { title, body } = writeNewsStory(career, item);
  const colours = kitColourVariables(findClub(club)?.colors ?? unknownKit);
  return `<section class="lead story scroll${item.id > mark ? " new" : ""}" tabindex="0" aria-label="${translate("Manşet", "Lead story")}" ${shown} style="${colours}">
    <b class="kicker k-${category}">${label} · ${weekOf(career, item)}</b>
    <h2 class="heading">${lineMarkup(title)}</h2>
    <div class="text"><figure class="halftone">${knownClubCrest("crest", club)}</figure>${renderBody(career, item, body)}</div>
  </section>`;
}

/**
 * A round that is 0 or missing is falsy and falls under pre-season.
 */
const weekOf = (career: Career, item: NewsItem): string =>
  item.round ? afterWeekInMyLeague(career, item) : preSeasonLabel();

function renderBody(career: Career, { clubs }: NewsItem, body: readonly string[]): string {
  // A club named twice gets one chip, and ids the registry doesn't know get none. The paragraphs
  // below still receive the full list for linking names.
  const known = [...new Set(clubs)].filter((club) => findClub(club));
  const names = known.map((club) =>
    linkTo("pc", club, "chip", `${knownClubCrest("crest", club)}${clubNameMarkup(club)}`),
  );
  return `${body.map((text) => `<p>${linkNames(career, text, clubs)}</p>`).join("")}${names.length ? `<div class="names">${names.join("")}</div>` : ""}`;
}

function renderList(career: Career, stories: readonly NewsItem[], filter: NewsFilter): string {
  const rows = stories.slice(0, filter.limit).map((item, i) => {
    // A heading stands above the first row and wherever the week differs from the row before:
    // weeks 7, 7, 6 give headings above the first and third rows. This needs stories of one week
    // to stand together.
    const isNewDay = i === 0 || !isSameWeek(item, stories[i - 1]!);
    const day = isNewDay ? `<h3 class="label day">${weekOf(career, item)}</h3>` : "";
    return day + renderStory(career, item, filter);
  });
  // With exactly 40 stories and a limit of 40 nothing is left over and the button stays away; the
  // 41st brings it in.
  const more =
    stories.length > filter.limit
      ? `<button type="button" class="key small older" data-nwmore>${translate("Daha eski haberler", "Older news")}</button>`
      : "";
  return rows.join("") + more;
}

function renderStory(career: Career, item: NewsItem, { tab, open, mark }: NewsFilter): string {
  const { id, hot, scope, clubs } = item;
  const [label, category] = newsKindLabel(item);
  const { title, body } = writeNewsStory(career, item);
  const isOpen = id === open;
  // Under "all", a story of our club or the world also names its section. Elsewhere from falls
  // back to the label, which makes the next line leave the section out, as it does when both words
  // are the same.
  const from = tab === "all" && scope !== "league" ? translate(...tabLabels[scope]) : label;
  const section = from === label ? "" : ` <span class="scope">${from}</span>`;
  const crest = knownClubCrest("crest", clubs[0] ?? "") || "<i></i>";
  // The body is built for the open story alone and follows the button rather than sitting inside
  // it, because it holds links of its own.
  return `<button type="button" class="item h${hot}${id > mark ? " new" : ""}" data-news="${id}" aria-expanded="${isOpen}">${crest}<span><b class="kicker k-${category}">${label}${section}</b>${lineMarkup(title)}</span></button>${isOpen ? `<div class="body">${renderBody(career, item, body)}</div>` : ""}`;
}
