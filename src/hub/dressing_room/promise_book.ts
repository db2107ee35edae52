/*
 * Draws the promise book: promises to players, split into open and settled, and vows made in
 * public, beside the trust panel. Both kinds of record end up in the same row function, which
 * shows when the word was given, what was said, and either a deadline or the day and stamp of the
 * outcome. Dates are week keys that hold season and round in one number, and they become text in
 * one place, so that weeks of another season are named alike throughout.
 */
import type { Career } from "../../career/career.ts";
import { lastWeekKey } from "../../career/week_keys.ts";
import { midSentence, quoted, seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { ensurePeople } from "../../media/dressing_room/people.ts";
import { describePlayerPromise } from "../../media/dressing_room/promises.ts";
import { talkText } from "../../media/dressing_room/texts.ts";
import { vowText } from "../../media/press/vow_texts.ts";
import type { PlayerPromise, PressVow, PromiseState } from "../../media/records.ts";
import type { WeekKey } from "../../model/ids.ts";
import { weekInMyLeague, weekOfOtherSeason, weekOfRecord } from "../frame/week_label.ts";
import { linkNames } from "../profiles/links.ts";
import { renderTrustPanel } from "./trust_panel.ts";

/** What the manager has promised, to players and in public, and what became of it. */
export function renderPromiseBook(career: Career): string {
  const { words } = ensurePeople(career);
  // A career without press records simply has no vows.
  const vows = career.press?.vows ?? [];
  const title = translate("Söz defteri", "Promise book");
  const open = section(
    translate("Açık sözler", "Open promises"),
    words.filter(({ state }) => state === "open").map((promise) => promiseRow(career, promise)),
  );
  const settled = section(
    translate("Sonuçlananlar", "Settled"),
    words.filter(({ state }) => state !== "open").map((promise) => promiseRow(career, promise)),
  );
  const inPublic = section(
    translate("Kamuoyuna verilen sözler", "Public promises"),
    vows.map((vow) => vowRow(career, vow)),
  );
  // An empty section is an empty string, so this test asks whether there are vows. With vows, both
  // lists of players' promises share the left page; without them, open and settled get a page
  // each.
  const [left, right] = inPublic ? [open + settled, inPublic] : [open, settled];
  const pages =
    words.length || vows.length
      ? `<div>${left}</div><div>${right}</div>`
      : `<p class="none">${talkText("book.empty")}</p>`;
  return `<div class="two">${renderTrustPanel(career)}
    <article class="book card paper scroll" tabindex="0" aria-label="${title}">
      <header class="ruled"><h2 class="heading">${title}</h2><small>${escapeHtml(career.manager)} · ${seasonLabel(career.season)}</small></header>
      ${pages}
    </article>
  </div>`;
}

/**
 * No rows means no heading either, and callers rely on the empty result to choose the layout.
 */
const section = (title: string, rows: readonly string[]): string =>
  rows.length ? `<h3 class="label">${title}</h3><ul>${rows.join("")}</ul>` : "";

/** Of another season it names the season too. */
export function promiseDateText(career: Career, key: WeekKey, midweek?: true): string {
  // A key is season times 100 plus round: 312 is round 12 of season 3.
  const [season, round] = [Math.floor(key / 100), key % 100];
  // The midweek field is left out altogether unless it is set, rather than passed on as undefined.
  const dated = { round, ...(midweek && { midweek }) };
  if (season !== career.season) return weekOfOtherSeason(career, season, dated);
  return midweek ? weekOfRecord(career, dated) : weekInMyLeague(career, round);
}

const deadlineText = (career: Career, due: WeekKey): string =>
  `${translate("en geç", "deadline")} ${midSentence(promiseDateText(career, due))}`;

/**
 * A player waits through the week after as well, though not beyond the season; a way out closes with the window.
 * Promised games are mostly over sooner.
 */
export function playersDeadlineText(
  career: Career,
  { kind, due }: Pick<PlayerPromise, "kind" | "due">,
): string {
  // The extra week is added only while due lies before the last week of the season, so due + 1
  // stays within the season's rounds. With a last week of 334, due 310 is shown as 311, while 334
  // stays 334; a promise to let a player leave keeps its own week.
  const isLater = kind !== "leave" && due < lastWeekKey(career);
  const key = isLater ? due + 1 : due;
  // Promised games get the wording "at the latest", since they can be settled before that week.
  if (kind !== "minutes") return deadlineText(career, key);
  const week = midSentence(promiseDateText(career, key));
  return translateWith("en geç {week}", "{week} at the latest", { week });
}

/**
 * Common to promises and vows. A missing end falls back to due, and a caller that passes no
 * deadline gets the plain one for due. The words, the note about them and the deadline go into the
 * markup as they are, so escaping is up to the caller.
 */
function line(
  career: Career,
  { state, at, due, end = due, midweek }: Pick<PlayerPromise, "state" | "at" | "due" | "end" | "midweek">,
  words: string,
  about = "",
  deadline = deadlineText(career, due),
): string {
  const isOpen = state === "open";
  // The midweek mark belongs to the day the word was given. It is reused for the outcome only when
  // both fall in the same week; otherwise the outcome is dated by its week alone.
  const date = isOpen ? deadline : promiseDateText(career, end, end === at ? midweek : undefined);
  const stamp = isOpen ? "" : `<b class="stamp">${stampText(state)}</b>`;
  return `<li class="${state}"><small>${promiseDateText(career, at, midweek)}</small><span class="hand">${words}</span><small>${about && `${about} · `}${date}</small>${stamp}</li>`;
}

/**
 * Whatever is neither kept nor broken is stamped as lapsed; open promises are ruled out by the
 * type, as they carry no stamp.
 */
function stampText(state: Exclude<PromiseState, "open">): string {
  if (state === "kept") return translate("Tutuldu", "Kept");
  return state === "broken" ? translate("Tutulmadı", "Broken") : translate("Düştü", "Lapsed");
}

function promiseRow(career: Career, promise: PlayerPromise): string {
  const { name, kind, state, games = 0, played = 0 } = promise;
  const words = linkNames(career, `${name}: ${describePlayerPromise(promise)}`, [career.club]);
  // The count of starts is shown only while a promise of games is open; once settled, the stamp
  // tells the result. Missing counts read as 0.
  const progress =
    kind === "minutes" && state === "open"
      ? translateWith("{games} maçta {played} kez ilk 11", "started {played} of {games}", { games, played })
      : "";
  return line(career, promise, words, progress, playersDeadlineText(career, promise));
}

/** A game that he will win is the next one: its promise has no later day. */
const vowRow = (career: Career, vow: PressVow): string =>
  line(
    career,
    vow.kind === "win" ? { ...vow, due: vow.at } : vow,
    escapeHtml(quoted(vowText(vow))),
    escapeHtml(vowSubject(vow)),
  );

/**
 * Names may be missing from a vow, so a win without an opponent speaks of the next game, and a vow
 * to keep someone falls back to "the player".
 */
function vowSubject({ kind, oppName, name }: PressVow): string {
  switch (kind) {
    case "win":
      return oppName
        ? translateWith("{club} maçı", "the {club} game", { club: oppName })
        : translate("sıradaki maç", "the next game");
    case "keep":
      return translateWith("{player} takımda kalacak", "{player} stays", {
        player: name ?? translate("oyuncu", "the player"),
      });
    case "title":
      return translate("şampiyonluk", "the title");
    case "sign":
      return translate("takviye", "new signings");
  }
}
