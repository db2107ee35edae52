/*
 * Sorts news items into labelled, coloured sections, orders them for the page and filters them by
 * tab and chip. Two tables keyed by story kind feed the rest: one has the section names, the other
 * the category and the weight. The kind alone does not settle the category, since the w field
 * moves a money crisis and a high board story elsewhere, and the chaos chip goes by that result.
 * Nothing here writes to the career.
 */
import type { Career } from "../../career/career.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { Week } from "../../model/ids.ts";
import type { NewsItem, NewsKind } from "../records.ts";

/** The colour of a section's name. */
export type NewsCategory =
  | "match"
  | "league"
  | "chaos"
  | "transfer"
  | "rumour"
  | "coach"
  | "gossip"
  | "health"
  | "euro"
  | "world"
  | "money";

/** Its section, in Turkish and English. */
const labels: Readonly<Record<NewsKind, readonly [string, string]>> = {
  derby: ["Derbi", "Derby"],
  rout: ["Maç", "Match"],
  upset: ["Sürpriz", "Upset"],
  hattrick: ["Maç", "Match"],
  leader: ["Lig", "League"],
  clinch: ["Şampiyonluk", "Title"],
  streak: ["Seri", "Run"],
  slump: ["Seri", "Run"],
  scorers: ["Gol krallığı", "Top scorers"],
  champion: ["Şampiyonluk", "Title"],
  down: ["Lig", "League"],
  up: ["Lig", "League"],
  cup: ["Kupa", "Cup"],
  transfer: ["Transfer", "Transfer"],
  digest: ["Transfer", "Transfer"],
  rumour: ["Duyum", "Rumour"],
  coach: ["Hoca", "Manager"],
  hotseat: ["Kaos", "Chaos"],
  unrest: ["Kaos", "Chaos"],
  board: ["Yönetim", "Board"],
  unhappy: ["Dedikodu", "Gossip"],
  wantaway: ["Dedikodu", "Gossip"],
  injury: ["Sağlık", "Fitness||injuries"],
  euro: ["Avrupa", "Europe"],
  eurodigest: ["Avrupa", "Europe"],
  abroad: ["Dünya", "World"],
  "abroad-champ": ["Dünya", "World"],
  "abroad-move": ["Transfer", "Transfer"],
  money: ["Para", "Money||news"],
  sponsor: ["Sponsor", "Sponsor"],
  press: ["Basın toplantısı", "Press conference"],
};

/** Within a week, what weighs more comes first. */
const places: Readonly<Record<NewsKind, readonly [category: NewsCategory, weight: number]>> = {
  derby: ["match", 8],
  rout: ["match", 3],
  upset: ["match", 6],
  hattrick: ["match", 5],
  leader: ["league", 7],
  clinch: ["league", 10],
  streak: ["league", 4],
  slump: ["chaos", 4],
  scorers: ["league", 2],
  champion: ["league", 10],
  down: ["league", 6],
  up: ["league", 6],
  cup: ["league", 9],
  transfer: ["transfer", 8],
  digest: ["transfer", 1],
  rumour: ["rumour", 6],
  coach: ["coach", 9],
  hotseat: ["chaos", 5],
  unrest: ["chaos", 5],
  board: ["chaos", 6],
  unhappy: ["gossip", 4],
  wantaway: ["gossip", 4],
  injury: ["health", 4],
  euro: ["euro", 7],
  eurodigest: ["euro", 3],
  abroad: ["world", 2],
  "abroad-champ": ["world", 5],
  "abroad-move": ["transfer", 4],
  money: ["money", 8],
  sponsor: ["money", 6],
  press: ["league", 7],
};

/**
 * The type of labels demands an entry for every kind, so this list is complete as long as it is
 * read from there.
 */
export const newsKinds = Object.keys(labels) as NewsKind[];

type Told = Pick<NewsItem, "k" | "w">;

const isCrisis = ({ k, w }: Told): boolean => k === "money" && w === "crisis";

function categoryOf(item: Told): NewsCategory {
  if (isCrisis(item)) return "chaos";
  // A high board story is the one board story that is not chaos; it takes the colour of the
  // league.
  return item.k === "board" && item.w === "high" ? "league" : places[item.k][0];
}

/**
 * Name and colour can part ways: a money crisis borrows the hotseat name, while a high board story
 * is still called Board and changes only its colour.
 */
export function newsKindLabel(item: Told): [label: string, category: NewsCategory] {
  return [translate(...labels[isCrisis(item) ? "hotseat" : item.k]), categoryOf(item)];
}

/** Of one week: what is hot, then our own, then by kind, then the newest. */
export function compareNews(a: NewsItem, b: NewsItem): number {
  // A later difference counts only when those before it are 0. With equal heat and neither story
  // ours, a derby goes before a rout: 8 - 3 is positive when b is the derby.
  return (
    b.hot - a.hot ||
    Number(b.scope === "mine") - Number(a.scope === "mine") ||
    places[b.k][1] - places[a.k][1] ||
    b.id - a.id
  );
}

export type NewsTab = "all" | NewsItem["scope"];
export type NewsChip = "all" | "match" | "transfer" | "rumour" | "chaos" | "gossip" | "euro";

/**
 * Chaos has no row because passesChip finds its stories by category, not by kind alone.
 */
const kindsOfChip: Readonly<Record<Exclude<NewsChip, "all" | "chaos">, readonly NewsKind[]>> = {
  match: [
    ...(["derby", "rout", "upset", "hattrick", "leader", "clinch"] as const),
    ...(["streak", "slump", "scorers", "champion", "down", "up", "cup"] as const),
  ],
  transfer: ["transfer", "digest", "abroad-move"],
  rumour: ["rumour"],
  gossip: ["unhappy", "wantaway", "injury"],
  euro: ["euro", "eurodigest"],
};

function passesChip(item: NewsItem, chip: NewsChip): boolean {
  if (chip === "all") return true;
  // Coach stories have a category of their own and are let in by kind. A money crisis gets in
  // through its category.
  if (chip === "chaos") return item.k === "coach" || categoryOf(item) === "chaos";
  return kindsOfChip[chip].includes(item.k);
}

/** In the order in which the paper prints them: the newest week first. */
export function filterNews({ news = [] }: Pick<Career, "news">, tab: NewsTab, chip: NewsChip): NewsItem[] {
  // The filter makes a new array, so the sort leaves career.news in the order of printing, on
  // which store relies when it takes the last item's id. Within a round, midweek stories come
  // after the others.
  return news
    .filter((item) => (tab === "all" || item.scope === tab) && passesChip(item, chip))
    .sort(
      (a, b) =>
        b.season - a.season ||
        b.round - a.round ||
        Number(a.midweek ?? false) - Number(b.midweek ?? false) ||
        compareNews(a, b),
    );
}

/**
 * Round numbers return every season, so the season has to agree as well.
 */
export const isSameWeek = (a: NewsItem, b: NewsItem): boolean =>
  a.season === b.season && a.round === b.round && a.midweek === b.midweek;

/** The paper's name. */
export const paperName = (): string => translate("Marvane Postası", "Marvane Post");

export const afterWeekLabel = (week: Week): string =>
  translateWith("{week}. haftanın ardından", "After week {week}", { week });
