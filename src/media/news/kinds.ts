import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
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

interface Section {
  /** Turkish, English */
  label: readonly [string, string];
  category: NewsCategory;
  /** within a week, what weighs more comes first */
  weight: number;
}

const section = (turkish: string, english: string, category: NewsCategory, weight: number): Section => ({
  label: [turkish, english],
  category,
  weight,
});

const sections: Readonly<Record<NewsKind, Section>> = {
  match: section("Maç", "Match", "match", 5),
  tie: section("Kupa", "Cup", "league", 6),
  derby: section("Derbi", "Derby", "match", 8),
  rout: section("Maç", "Match", "match", 3),
  upset: section("Sürpriz", "Upset", "match", 6),
  hattrick: section("Maç", "Match", "match", 5),
  leader: section("Lig", "League", "league", 7),
  clinch: section("Şampiyonluk", "Title", "league", 10),
  streak: section("Seri", "Run", "league", 4),
  slump: section("Seri", "Run", "chaos", 4),
  scorers: section("Gol krallığı", "Top scorers", "league", 2),
  champion: section("Şampiyonluk", "Title", "league", 10),
  down: section("Lig", "League", "league", 6),
  up: section("Lig", "League", "league", 6),
  cup: section("Kupa", "Cup", "league", 9),
  transfer: section("Transfer", "Transfer", "transfer", 8),
  digest: section("Transfer", "Transfer", "transfer", 1),
  rumour: section("Duyum", "Rumour", "rumour", 6),
  coach: section("Hoca", "Manager", "coach", 9),
  hotseat: section("Kaos", "Chaos", "chaos", 5),
  unrest: section("Kaos", "Chaos", "chaos", 5),
  board: section("Yönetim", "Board", "chaos", 6),
  unhappy: section("Dedikodu", "Gossip", "gossip", 4),
  wantaway: section("Dedikodu", "Gossip", "gossip", 4),
  injury: section("Sağlık", "Fitness", "health", 4),
  euro: section("Avrupa", "Europe", "euro", 7),
  eurodigest: section("Avrupa", "Europe", "euro", 3),
  abroad: section("Dünya", "World", "world", 2),
  "abroad-champ": section("Dünya", "World", "world", 5),
  "abroad-move": section("Transfer", "Transfer", "transfer", 4),
  money: section("Para", "Money", "money", 8),
  sponsor: section("Sponsor", "Sponsor", "money", 6),
  press: section("Basın toplantısı", "Press conference", "league", 7),
};

export const newsKinds = Object.keys(sections) as NewsKind[];

function sectionOf({ k, w }: Pick<NewsItem, "k" | "w">): Section {
  if (k === "money" && w === "crisis") return { ...sections.hotseat, weight: sections.money.weight };
  if (k === "board" && w === "high") return { ...sections.board, category: "league" };
  return sections[k];
}

export function newsKindLabel(item: Pick<NewsItem, "k" | "w">): [label: string, category: NewsCategory] {
  const { label, category } = sectionOf(item);
  return [translate(...label), category];
}

/** Of one week: what is hot, then our own, then by kind, then the newest. */
export function compareNews(a: NewsItem, b: NewsItem): number {
  return (
    b.hot - a.hot ||
    Number(b.scope === "mine") - Number(a.scope === "mine") ||
    sections[b.k].weight - sections[a.k].weight ||
    b.id - a.id
  );
}

export type NewsTab = "all" | NewsItem["scope"];
export type NewsChip = "all" | "match" | "transfer" | "rumour" | "chaos" | "gossip" | "euro";

const kindsOfChip: Readonly<Record<Exclude<NewsChip, "all" | "chaos">, readonly NewsKind[]>> = {
  match: [
    ...(["match", "tie", "derby", "rout", "upset", "hattrick", "leader", "clinch"] as const),
    ...(["streak", "slump", "scorers", "champion", "down", "up", "cup"] as const),
  ],
  transfer: ["transfer", "digest", "abroad-move"],
  rumour: ["rumour"],
  gossip: ["unhappy", "wantaway", "injury"],
  euro: ["euro", "eurodigest"],
};

function passesChip(item: NewsItem, chip: NewsChip): boolean {
  if (chip === "all") return true;
  if (chip === "chaos") return item.k === "coach" || sectionOf(item).category === "chaos";
  return kindsOfChip[chip].includes(item.k);
}

/** In the order in which the paper prints them: the newest week first. */
export function filterNews({ news = [] }: Pick<Career, "news">, tab: NewsTab, chip: NewsChip): NewsItem[] {
  return news
    .filter((item) => (tab === "all" || item.scope === tab) && passesChip(item, chip))
    .sort((a, b) => b.season - a.season || b.round - a.round || compareNews(a, b));
}

export const isSameWeek = (a: NewsItem, b: NewsItem): boolean => a.season === b.season && a.round === b.round;

/** The paper's name. */
export const paperName = (): string => translate("Marvane Postası", "Marvane Post");

export const afterWeekLabel = (week: Week): string =>
  translateWith("{week}. haftanın ardından", "After week {week}", { week });

/** Week 0, before a season's first; where a season lies within one year that is in the winter. */
export const betweenSeasonsLabel = (career: Pick<Career, "world">): string =>
  calendarYearLeague(getCareerCountry(career))
    ? translate("Sezon arası", "Between seasons")
    : translate("Yaz arası", "Summer break");
