/*
 * Draws all titles and cups of a manager's career as shelves, with a line of totals above them.
 * League titles are taken from his season history and the other cups from his list of trophies;
 * both become the same kind of item and are sorted together. The totals and the shelves then read
 * that one list. A career without any shows a single empty shelf.
 */
import { seasonNameAt } from "../../competitions/calendar/season_names.ts";
import "./trophy_room.css";
import type { Career } from "../../career/career.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { trophySvg } from "../../markup/trophies.ts";
import type { ClubId } from "../../model/ids.ts";
import { type Trophy, trophyLabel, trophyMetals } from "../../profiles/trophies.ts";

interface TrophyShelfItem {
  kind: Trophy;
  season: number;
  club: ClubId;
  tier?: number;
}

/** All that he has won, the newest first. */
export function renderTrophyRoom(career: Career): string {
  const items = trophiesOf(career);
  if (items.length === 0) {
    return `<section class="mg-room"><div class="mg-shelves bare"><p>${translate("Raf boş: ilk kupanı bekliyor.", "The shelf is empty: waiting for your first trophy.")}</p></div></section>`;
  }
  return `<section class="mg-room"><div class="scroll" tabindex="0" aria-label="${translate("Kupa odası", "Trophy room")}">
    <p class="mg-roomsum">${summary(items)}</p>
    <div class="mg-shelves">${items.map(shelfPlace).join("")}</div>
  </div></section>`;
}

/** Within a season the league title stands before the cups. */
function trophiesOf({ history, trophies = [] }: Career): TrophyShelfItem[] {
  // A title needs the champion mark in the history. The tier is copied only if there is one, and
  // the label uses it later.
  const titles = history
    .filter(({ champion }) => champion)
    .map(({ season, club, tier }): TrophyShelfItem => ({ kind: "lig", season, club, ...(tier && { tier }) }));
  const cups = trophies.map(({ season, club, cup }): TrophyShelfItem => ({ kind: cup, season, club }));
  // The sort is stable and compares seasons alone. Titles were put in first, so they stay ahead of
  // the cups of the same season.
  return [...titles, ...cups].sort((a, b) => b.season - a.season);
}

/**
 * Sets the order of the totals. A kind that is not listed here would still get its place on the
 * shelf, but no count.
 */
const counted: readonly Trophy[] = ["lig", "kupa", "super", "ucl", "uel", "uecl"];

function summary(items: readonly TrophyShelfItem[]): string {
  const counts = counted.flatMap((kind) => {
    const won = items.filter((item) => item.kind === kind);
    if (won.length === 0) return [];
    // a national cup has another name in every country where he won it
    const names = new Set(won.map(({ club }) => resolveDualText(trophyLabel(kind, club))));
    const label =
      kind === "lig"
        ? translateWith("lig şampiyonluğu", "league {n:title|titles}", { n: won.length })
        : [...names].join(", ");
    return [`<span><b>${won.length}</b> ${escapeHtml(label)}</span>`];
  });
  return counts.join("");
}

/**
 * The index comes from map and goes into the style as the place's number. The season's name
 * depends on the club as well as on the year.
 */
function shelfPlace({ kind, season, club, tier }: TrophyShelfItem, i: number): string {
  const label = escapeHtml(trophyLabel(kind, club, tier));
  return `<figure class="mg-tro ${trophyMetals[kind]}" style="--i:${i}">${trophySvg(kind)}<figcaption><b class="cut">${label}</b><span class="cut">${seasonNameAt(club, season)}</span><span class="cut">${clubNameMarkup(club)}</span></figcaption></figure>`;
}
