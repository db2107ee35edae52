/*
 * Turns a player's stored state of mind into one of six moods, and draws moods, recent matches and
 * the manager's trust as markup strings. The mood is worked out first, from the whole people state
 * or from a single mind, and is then handed to the drawing functions, which take their class and
 * word from it and don't decide it again. Nothing here keeps state or changes what it is given, so
 * the functions can be called in any order.
 */
import "./moods.css";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { findOpenPromise } from "../../media/dressing_room/promises.ts";
import type { PeopleState, PlayerMind } from "../../media/records.ts";
import type { PlayerId } from "../../model/ids.ts";

/* How players feel, in a word, a bar and a row of matches. Whom nobody knows yet is content. */

export type Mood = "delighted" | "happy" | "content" | "unsettled" | "unhappy" | "leaving";

export function moodOf({ happy = 0, out, ask }: Partial<PlayerMind> = {}): Mood {
  // A wish to go outranks happiness: a player at 0.9 who is out still reads as leaving.
  if (out || ask?.kind === "leave") return "leaving";
  // Each bound belongs to the mood further from the middle: exactly 0.15 is happy, exactly -0.15
  // is unsettled and exactly -0.45 is unhappy. A missing figure counts as 0, hence content.
  if (happy >= 0.45) return "delighted";
  if (happy >= 0.15) return "happy";
  if (happy > -0.15) return "content";
  return happy > -0.45 ? "unsettled" : "unhappy";
}

/** Whoever has been promised his move still waits for it. */
export const moodIn = (people: PeopleState, id: PlayerId): Mood =>
  findOpenPromise(people, id, "leave") ? "leaving" : moodOf(people.minds[id]);

const looks: Readonly<Record<Mood, string>> = {
  delighted: " good",
  happy: " good",
  content: "",
  unsettled: " warn",
  unhappy: " bad",
  leaving: " bad out",
};

function moodWord(mood: Mood): string {
  switch (mood) {
    case "delighted":
      return translate("Çok mutlu", "Delighted");
    case "happy":
      return translate("Mutlu", "Happy");
    case "content":
      return translate("İdare eder", "Content");
    case "unsettled":
      return translate("Huzursuz", "Unsettled");
    case "unhappy":
      return translate("Mutsuz", "Unhappy");
    case "leaving":
      return translate("Gitmek istiyor", "Wants to leave");
  }
}

/** The word alone. */
export function moodText(mood: Mood): string {
  return `<b class="mood${looks[mood]}">${moodWord(mood)}</b>`;
}

/** With the bar above it. */
export function moodMark(mood: Mood, mind?: PlayerMind): string {
  // Shifts -1 to 1 onto 0 to 10 whole steps: 0.4 gives 7, and a missing mind gives the middle, 5.
  const steps = Math.round(((mind?.happy ?? 0) + 1) * 5);
  return `<span class="mood${looks[mood]}"><i class="happy" style="--value:${steps}"></i>${moodWord(mood)}</span>`;
}

/** His part in the last matches, the latest on the right. */
export function appearanceDots(mind: PlayerMind | undefined, count = 8): string {
  // The slice is a copy, so reversing it leaves the stored list in its own order, newest first.
  const scores = mind?.apps.slice(0, count).reverse() ?? [];
  if (!scores.length) {
    return `<span class="apps small soft">${translate("seninle bu sezon maçı yok", "no games under you this season")}</span>`;
  }
  const label = translateWith("son {n} maç", "last {n} {n:game|games}", { n: scores.length });
  const dots = scores.map((score) =>
    score >= 1 ? '<i class="f"></i>' : score > 0 ? '<i class="h"></i>' : "<i></i>",
  );
  return `<span class="apps" role="img" aria-label="${label}">${dots.join("")}</span>`;
}

/** Two figures of the drawing, in tenths. */
const point = (radius: number, angle: number): string =>
  `${(50 + radius * Math.cos(angle)).toFixed(1)} ${(50 - radius * Math.sin(angle)).toFixed(1)}`;

const ticks = Array.from({ length: 11 }, (_, tick) => {
  // Tick 0 lies at the left end (angle pi), tick 10 at the right (angle 0). Ticks 0, 5 and 10
  // start further in, at radius 38, and so come out longer: tick 0 becomes "M12.0 50.0L5.0 50.0".
  const angle = (Math.PI * (10 - tick)) / 10;
  return `M${point(tick % 5 === 0 ? 38 : 41, angle)}L${point(45, angle)}`;
}).join("");

/** How much the manager's word counts, 0 to 100. */
export function trustDial(trust: number): string {
  // The needle is drawn pointing left, which is trust 0, and 1.8 degrees a point spread 100 points
  // over the half circle: 50 gives 90deg.
  return `<svg class="dial" viewBox="0 0 100 58" aria-hidden="true"><path class="low" d="M5 50A45 45 0 0 1 22.2 14.6"/><path class="mid" d="M22.2 14.6A45 45 0 0 1 77.8 14.6"/><path class="high" d="M77.8 14.6A45 45 0 0 1 95 50"/><path class="tick" d="${ticks}"/><path class="needle" style="--turn:${Math.round(trust * 1.8)}deg" d="M50 50H14"/><circle cx="50" cy="50" r="3.4"/></svg>`;
}

export function trustWords(trust: number): string {
  // Tested from the top down, so each line needs only its lower bound: 69 falls through to the
  // second.
  if (trust >= 70) return translate("oyuncular sözüne inanıyor", "the players believe you");
  if (trust >= 55) return translate("çoğu sözüne inanıyor", "most of them believe you");
  if (trust >= 40) return translate("sözüne şüpheyle bakıyorlar", "they're wary of your word");
  return translate("sözüne güvenmiyorlar", "they don't trust your word");
}
