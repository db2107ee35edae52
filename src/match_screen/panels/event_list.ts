/*
 * Keeps the list of events worth telling and writes it as markup. listEvent appends each event
 * with the score of that moment, and eventListMarkup later walks the list from its end, one line
 * per entry. Lines depend on their neighbours: a second yellow and its red share a time and a
 * player, and are told as one. Events must therefore be listed in the order they happen, the
 * yellow directly before its red.
 */
import { minuteLabel } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchEventType } from "../../engine/match_state.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { iconImage } from "../../markup/icons.ts";
import { escapeHtml, playerNameMarkup, shortNameMarkup } from "../../markup/markup.ts";
import type { ListedEvent, MatchRun } from "../state.ts";

/**
 * "pen" is a kick of the shoot-out. Anything added here needs its own case in eventIconAndText,
 * whose default tells a shoot-out kick.
 */
const listed: ReadonlySet<MatchEventType> = new Set<MatchEventType>([
  "goal",
  "yellow",
  "red",
  "injury",
  "sub",
  "halftime",
  "extratime",
  "shootout",
  "pen",
]);

/** False when the event is none that the lists tell. */
export function listEvent({ listedEvents, liveScore }: MatchRun, event: MatchEvent): boolean {
  if (!listed.has(event.type)) return false;
  // A copy of the score, so that older lines keep theirs when liveScore changes.
  listedEvents.push({ event, score: [...liveScore] });
  return true;
}

/** Newest first; only what follows the first `told`. */
export function eventListMarkup(match: MatchRun, told = 0): string {
  const { listedEvents } = match;
  // Asks for the whole list, not for what is new: when all entries are already told, the result is
  // empty markup and not this sentence.
  if (listedEvents.length === 0) {
    return `<p class="soft">${translate("Henüz olay yok.", "No events yet.")}</p>`;
  }
  let markup = "";
  // With five entries and told = 2, the indices 4, 3 and 2 are written. Skipped yellows count
  // towards told as well, because it is a place in the list.
  for (let i = listedEvents.length - 1; i >= told; i--) {
    if (!isToldByRed(listedEvents, i)) markup += eventLineMarkup(match, i);
  }
  return markup;
}

/** The red card that follows a second yellow shows both. */
function isToldByRed(all: readonly ListedEvent[], index: number): boolean {
  // The last entry has no next one, so a yellow shows by itself until its red has been listed.
  const [{ event }, next] = [all[index]!, all[index + 1]?.event];
  return (
    event.type === "yellow" && next?.type === "red" && next.player === event.player && next.t === event.t
  );
}

function eventLineMarkup(match: MatchRun, index: number): string {
  const { engine, displayColours, listedEvents } = match;
  const { event, score } = listedEvents[index]!;
  const [icon, text] = eventIconAndText(
    match,
    index,
    `<span class="score">${joinScore(score[0], score[1])}</span>`,
  );
  const breakLabel = breakLabels(event.type);
  const { name } = engine.teams[event.team];
  // A break keeps an empty chip, so that every line has the same elements.
  const chip = breakLabel
    ? "<i></i>"
    : `<i style="background:${displayColours[event.team]}" title="${escapeHtml(name)}"></i>`;
  // Kicks of the shoot-out carry a fixed mark in place of a minute.
  const minute = breakLabel ?? (event.type === "pen" ? "PEN" : minuteLabel(engine, event.t));
  const image = iconImage(icon, "art-ico ev-ico");
  return `<p class="event"><time class="num">${minute}</time>${chip}${image}<span>${text}</span></p>`;
}

/** The breaks belong to no side. */
function breakLabels(type: MatchEventType): string | null {
  switch (type) {
    case "halftime":
      return translate("İY", "HT");
    case "extratime":
      return translate("NS", "FT");
    case "shootout":
      return translate("UZ", "AET");
    default:
      return null;
  }
}

function eventIconAndText(match: MatchRun, index: number, score: string): [icon: string, text: string] {
  const { engine, listedEvents } = match;
  const { event } = listedEvents[index]!;
  // An unknown player becomes empty text here and in short, so the rest of the line still stands.
  const full = (id: number | undefined) => {
    const player = engine.who(id);
    return player ? `<b>${playerNameMarkup(player)}</b>` : "";
  };
  const short = (id: number | undefined) => {
    const player = engine.who(id);
    return player ? shortNameMarkup(player) : "";
  };
  switch (event.type) {
    case "goal": {
      // The unlucky player is in event.other, as in goalCaption.
      if (event.detail === "own") {
        return ["owngoal", `${full(event.other)} (${translate("kendi kalesine", "own goal")}) ${score}`];
      }
      // Compared with undefined, since an id of 0 would fail a plain truth test.
      const assist =
        event.assist === undefined ? "" : ` · ${translate("asist", "assist")} ${short(event.assist)}`;
      return ["goal", `${full(event.player)}${assist} ${score}`];
    }
    case "yellow":
      return ["yellow", full(event.player)];
    case "red":
      // Looks for a yellow of the same player at the same time, the very one that isToldByRed
      // hides. An earlier yellow does not count.
      return [isSecondYellow(listedEvents, event) ? "secondyellow" : "red", full(event.player)];
    case "injury":
      return ["injury", `${full(event.player)} ${translate("sakatlandı", "injured")}`];
    // player comes on, other goes off.
    case "sub":
      return [
        "sub",
        `<b>${short(event.player)}</b> ${translate("girdi", "on")} · ${short(event.other)} ${translate("çıktı", "off")}`,
      ];
    case "halftime":
      return ["halftime", `${translate("Devre arası", "Half-time")} · ${score}`];
    case "extratime":
      return ["extratime", normalTimeOver(score)];
    case "shootout":
      return ["shootout", extraTimeOver(score)];
    default:
      return shootoutKick(event, short);
  }
}

const isSecondYellow = (all: readonly ListedEvent[], { t, player }: MatchEvent): boolean =>
  all.some(({ event }) => event.type === "yellow" && event.player === player && event.t === t);

/**
 * Looks at ok first, then at detail: a save also names the keeper, from other, and whatever is
 * neither save nor post counts as off target.
 */
function shootoutKick(
  { ok, detail, player, other }: MatchEvent,
  short: (id: number | undefined) => string,
): [icon: string, text: string] {
  const taker = `<b>${short(player)}</b>`;
  if (ok) return ["penalty", `${taker} ${translate("gol", "scored")}`];
  if (detail === "save") return ["pensaved", savedBy(taker, short(other))];
  return [
    "penmiss",
    `${taker} ${detail === "post" ? translate("direk", "hit the post") : translate("kaçtı", "off target")}`,
  ];
}

/**
 * Whole sentences with places for the names, because word order differs between the languages.
 */
const savedBy = (taker: string, keeper: string): string =>
  translateWith("{taker} · {keeper} kurtardı", "{taker} saved by {keeper}", { taker, keeper });

const normalTimeOver = (score: string): string =>
  translateWith("Normal süre · {score} · uzatmalar", "Full time · {score} · extra time", { score });

const extraTimeOver = (score: string): string =>
  translateWith("Uzatmalar · {score} · seri penaltılar", "Extra time · {score} · penalties", { score });
