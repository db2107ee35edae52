/*
 * Builds the hub's side menu from a fixed list of sections, followed by the keys for interface
 * scale and main menu. An entry appears if the game has its page and the caller does not hide it.
 * The caller also says which entry is lit and which ones carry a mark. Labels are stored as pairs
 * and translated at each render, so a change of language shows with the next redraw. `countText`
 * also serves the top bar, which keeps both badges alike.
 */
import { currentLanguage, type UiLanguage } from "../../i18n/language.ts";
import { formatPercent } from "../../i18n/numbers.ts";
import { type TextPair, textPair, translate } from "../../i18n/translate.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";
import { hasPage } from "../known_pages.ts";

interface HubMenuItem {
  /**
   * Ties the entry together: it is the page name given to `hasPage`, the value of `data-nav`, and
   * the key into `marks` and `hide`.
   */
  id: string;
  label: TextPair;
  icon: string;
  /** where the translation is too long */
  short?: Partial<Record<UiLanguage, string>>;
}

interface HubMenuSection {
  title: TextPair;
  items: readonly HubMenuItem[];
}

/**
 * Sections and entries appear in this order. The icon is a name for `ledIconSvg`, and two entries
 * may share one.
 */
const hubMenu: readonly HubMenuSection[] = [
  {
    title: textPair("Hoca", "Manager"),
    items: [
      {
        id: "home",
        label: textPair("Hocanın odası", "Manager's office"),
        icon: "mac",
        short: { es: "Despacho", fr: "Bureau", it: "Ufficio" },
      },
      {
        id: "inbox",
        label: textPair("Gelen kutusu", "Inbox"),
        icon: "gelen",
        short: { pl: "Poczta" },
      },
      { id: "news", label: textPair("Haberler", "News"), icon: "haber" },
    ],
  },
  {
    title: textPair("Takım", "Team"),
    items: [
      { id: "squad", label: textPair("Kadro", "Squad"), icon: "kadro" },
      {
        id: "room",
        label: textPair("Soyunma odası", "Dressing room"),
        icon: "soyunma",
        short: { ja: "ロッカー" },
      },
      { id: "tactics", label: textPair("Taktik", "Tactics"), icon: "taktik" },
      { id: "transfer", label: textPair("Transfer", "Transfers"), icon: "transfer" },
      { id: "scout", label: textPair("Gözlem\u00adciler", "Scouts"), icon: "gozlemci" },
    ],
  },
  {
    title: textPair("Yarışmalar", "Competitions"),
    items: [
      {
        id: "league",
        label: textPair("Lig ve fikstür", "League & fixtures"),
        icon: "lig",
        short: { fr: "Championnat", it: "Campionato" },
      },
      { id: "cup", label: textPair("Kupalar", "Cups"), icon: "kupa" },
      { id: "world", label: textPair("Dünya", "World"), icon: "dunya" },
    ],
  },
  {
    title: textPair("Kulüp", "Club"),
    items: [
      {
        id: "club",
        label: textPair("Yönetim ve kasa", "Board & funds"),
        icon: "kulup",
        short: { fr: "Direction" },
      },
      { id: "finance", label: textPair("Finans", "Finances"), icon: "finans" },
      { id: "honours", label: textPair("Onur panosu", "Honours"), icon: "onur" },
      { id: "me", label: textPair("Profilim", "My profile"), icon: "kartotek", short: { ja: "経歴" } },
    ],
  },
  {
    title: textPair("Veritabanı", "Database"),
    items: [
      { id: "search", label: textPair("Kartotek", "Database"), icon: "kartotek", short: { ja: "検索" } },
    ],
  },
];

export interface HubMenuInput {
  active: string;
  /** a count, or a plain dot */
  marks: Readonly<Record<string, number | boolean>>;
  /**
   * Ids to leave out even though their page exists.
   */
  hide: readonly string[];
  /** per cent */
  zoom: number;
}

/** Only what the game has. */
export function renderHubMenu({ active, marks, hide, zoom }: HubMenuInput): string {
  // A section whose entries are all filtered out gives an empty string, so no heading is left
  // standing alone.
  const sections = hubMenu.map(({ title, items }) => {
    const shown = items.filter(({ id }) => hasPage(id) && !hide.includes(id));
    const entries = shown.map((item) => entryMarkup(item, item.id === active, marks[item.id]));
    return entries.length > 0 ? `<h2 class="label">${translate(...title)}</h2>${entries.join("")}` : "";
  });
  // `zoom` is in per cent and `formatPercent` gets a fraction: 125 is passed as 1.25. The two
  // scale keys carry only a direction, -1 or 1, not a new size.
  return `<nav class="hb-menu scroll" aria-label="${translate("Hocanın odası", "Manager's office")}">${sections.join("")}
    <footer role="group" aria-label="${translate("Arayüz ölçeği", "Interface scale")}">
      <button type="button" class="key small" data-zoom="-1" aria-label="${translate("Küçült", "Smaller")}">A−</button>
      <span class="num">${formatPercent(zoom / 100)}</span>
      <button type="button" class="key small" data-zoom="1" aria-label="${translate("Büyüt", "Larger")}">A+</button>
      <button type="button" class="key small" data-back aria-label="${translate("Ana menü", "Main menu")}">${translate("Menü", "Menu")}</button>
    </footer>
  </nav>`;
}

function entryMarkup({ id, label, icon, short }: HubMenuItem, on: boolean, mark?: number | boolean): string {
  // The short form wins in a language that has one; all others get the usual translation.
  const text = short?.[currentLanguage()] ?? translate(...label);
  const count = typeof mark === "number" ? countText(mark) : "";
  // `true` gives an empty badge, which is the plain dot, and a number gives its count. Zero, false
  // and a missing mark give no badge.
  const badge = mark ? `<i class="badge">${count}</i>` : "";
  // Closes the class attribute early and leaves the next one open for the template's own quote, so
  // a lit entry reads `class="entry on" aria-current="page"`.
  const state = on ? ' on" aria-current="page' : "";
  return `<button type="button" class="entry${state}" data-nav="${id}">${ledIconSvg(icon)}<span>${text}</span>${badge}</button>`;
}

/**
 * Keeps a badge to three characters: 99 stays "99", 100 becomes "99+".
 */
export const countText = (count: number): string => (count > 99 ? "99+" : String(count));
