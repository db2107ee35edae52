import type { ResultLetter } from "../../career/pyramid/form.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { type TrophyKind, trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { ledIconSvg } from "../../stadium/led/led.ts";
import { hasPage } from "../known_pages.ts";
import { clubLabel } from "./crests.ts";
import { clubFormLetter } from "./form_letters.ts";
import { linkTo } from "./links.ts";
import { countText } from "./menu.ts";

export interface HubTopBarInput {
  club: ClubId;
  /** under the club's name */
  line: string;
  /** its name, and a shorter one for a small screen */
  league: readonly [name: string, short: string];
  /** oldest first */
  form: readonly ResultLetter[];
  week: string;
  day: string;
  unread: number;
  /** the search, as markup */
  find: string;
  /** in the week of a game abroad its cup takes the place of the date */
  cup?: { kind: TrophyKind; name: string; stage: string };
  /** letters that wait for a decision */
  asks: number;
  /** whether there is a way back and forward */
  back: boolean;
  fwd: boolean;
  /** under Continue */
  next: string;
  /** Continue is the page's main key */
  gold: boolean;
}

/** It stands on the club's colours, which the hub's root carries. */
export function renderHubTopBar(input: HubTopBarInput): string {
  const { club, line, league, form, week, day, cup, find, back, fwd, next, gold } = input;
  const letters = form.map(clubFormLetter).join(" ");
  const about = [
    `<span>${escapeHtml(line)}</span>`,
    ...league.map((name, i) => `<span class="${i ? "short" : "long"}">&nbsp;· ${escapeHtml(name)}</span>`),
    letters && `<span class="last-form">&ensp;${escapeHtml(letters)}</span>`,
  ];
  const who = `${clubLabel(club)}<small>${about.join("")}</small>`;
  return `<header class="hb-top">
    <div class="plate">
      ${historyKey("back", "‹", translate("Geri", "Back"), back)}${historyKey("forward", "›", translate("İleri", "Go forward"), fwd)}
      ${linkTo("pc", club, "club", who)}
    </div>
    ${cup ? cupWeek(cup) : `<p class="hb-date">${escapeHtml(week)}<small>${escapeHtml(day)}</small></p>`}
    ${find}
    ${hasPage("inbox") ? mailboxKey(input) : ""}
    <button type="button" class="key ${gold ? "gold " : ""}hb-cont lines" data-continue><b>${translate("Devam", "Continue")}</b><small>${escapeHtml(next)}</small></button>
  </header>`;
}

const cupWeek = ({ kind, name, stage }: NonNullable<HubTopBarInput["cup"]>): string =>
  `<p class="hb-date of-cup">${trophySvg(kind)}<span>${escapeHtml(name)}</span><small>${escapeHtml(stage)}</small></p>`;

const historyKey = (way: string, sign: string, label: string, open: boolean): string =>
  `<button type="button" class="key bare" data-history="${way}" aria-label="${label}"${open ? "" : " disabled"}>${sign}</button>`;

function mailboxKey({ unread, asks }: HubTopBarInput): string {
  const label = [
    translate("Gelen kutusu", "Inbox"),
    ...(asks > 0 ? [translateWith("{asks} karar bekliyor", "{asks} awaiting a decision", { asks })] : []),
    ...(unread > 0 ? [translateWith("{unread} okunmamış", "{unread} unread", { unread })] : []),
  ].join(", ");
  const badge = asks > 0 || unread > 0 ? `<i class="badge">${asks > 0 ? countText(asks) : ""}</i>` : "";
  return `<button type="button" class="key hb-mail" data-nav="inbox" aria-label="${escapeHtml(label)}">${ledIconSvg("gelen")}${badge}</button>`;
}
