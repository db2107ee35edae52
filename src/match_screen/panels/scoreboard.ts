/*
 * Keeps the plates, tactic labels, score, clock and shoot-out board in step with the match. The
 * updaters for score, clock and shoot-out boil what they show down to a key, compare it with the
 * one last drawn and return when it is the same, so frequent calls cost little. The keys for score
 * and clock are kept on the screen, the count of kicks on the match. The plates and tactic labels
 * have no such check and are written at each call.
 */
import {
  eventIndexAfter,
  matchMinute,
  matchPeriod,
  minuteLabel,
  shootoutStartTime,
} from "../../engine/match_clock.ts";
import type { TeamNumber } from "../../engine/match_state.ts";
import { translate } from "../../i18n/translate.ts";
import { clubCrestMarkup } from "../../markup/crest_drawing.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { clubNameLanguage } from "../../model/club_registry.ts";
import { windowHeight } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { formationLabel, tacticStyleName } from "../../tactics_board/names.ts";
import { playbackFinished } from "../playback/playback.ts";
import type { MatchRun, MatchScreen } from "../state.ts";

const sides = [0, 1] as const;

/** Dresses both plates for the match. */
export function dressPlates({ match, page }: MatchScreen): void {
  for (const side of sides) {
    const { name, club = "", color, color2 } = match.engine.teams[side];
    const plate = page.plates[side];
    const label = page.names[side];
    label.textContent = name;
    // Lets the browser follow the rules of the name's own language, such as the Turkish capital of
    // i, wherever it changes the case.
    label.lang = clubNameLanguage(club);
    plate.style.cssText = kitColourVariables([color, color2]);
    // The whole crest element is replaced, so it is looked up afresh each time; a reference kept
    // from before would point to a removed node.
    plate.querySelector(".crest")!.outerHTML = clubCrestMarkup("crest", club, color, color2);
  }
  // Only after both names are in place, as the fitting works on the two together.
  fitPlateNames(page);
}

export const fitPlateNames = ({ names }: MatchScreen["page"]): void => fitTextToWidth(names, 12);

/** Shape and style, as they are now; of one side, or of both. */
export function showTacticLabels({ match, page }: MatchScreen, only?: TeamNumber): void {
  for (const side of sides) {
    if (only !== undefined && side !== only) continue;
    const { tactics } = match.engine.teams[side];
    page.tactics[side].textContent = `${formationLabel(tactics)} · ${tacticStyleName(tactics)}`;
  }
}

export function updateScoreLeds(screen: MatchScreen): void {
  const { match, page } = screen;
  const key = match.liveScore.join("-");
  // The lamp size is not part of the key: after a change of window height the score is redrawn
  // only with a new score or a cleared key.
  if (key === screen.scoreLedKey) return;
  screen.scoreLedKey = key;
  const dot = clamp(2.2 + 0.0028 * windowHeight(), 3, 8);
  for (const side of sides)
    drawLedText(page.scores[side], String(match.liveScore[side]), dot, colours.led, 5);
}

type ClockState = "play" | "over" | "pre" | "half" | "et" | "pens";
/**
 * A state's place here goes into the clock key, so every state needs its own.
 */
const clockStates: readonly ClockState[] = ["play", "over", "pre", "half", "et", "pens"];

export function updateMatchClock(screen: MatchScreen): void {
  const { match, page } = screen;
  const { engine } = match;
  const t = clockTime(match);
  const inShootout = t >= shootoutStartTime(engine);
  // The clock shows nothing later than the engine's own time, even if playback is further on.
  const shown = Math.min(t, engine.t);
  const period = matchPeriod(engine, shown, true);
  const state = clockState(match, inShootout);
  // a number, so that no text is made in the many frames that change nothing
  const minute = inShootout ? 999 : Math.floor(matchMinute(engine, shown, true));
  // State, period and minute in one number: play in period 2 at minute 63 gives 2063, the break
  // after period 1 at minute 45 gives 31045. The parts stay apart as long as the period is below
  // 10 and the minute below 1000.
  const key = (clockStates.indexOf(state) * 10 + period) * 1000 + minute;
  if (key === screen.clockLedKey) return;
  screen.clockLedKey = key;
  const label = inShootout ? "PEN" : minuteLabel(engine, shown, true);
  drawLedText(page.clock, label, clamp(1.5 + 0.0015 * windowHeight(), 2, 5), colours.ledClock, 27);
  page.half.textContent = periodText(state, period);
}

/** While the sides walk out for the second half, it has already begun on the clock. */
function clockTime({ matchInterlude, activeStoppage, engine, playbackTime }: MatchRun): number {
  const ahead = matchInterlude?.kind === "half2" && activeStoppage;
  // Reads the time of the frame after the stoppage's, so there has to be one.
  return ahead ? engine.frames[ahead.i + 1]!.t : playbackTime;
}

function clockState(match: MatchRun, inShootout: boolean): ClockState {
  // Asked before the interlude, so a finished playback outranks it. After a final kick the clock
  // stays on penalties until the post-match page has been shown.
  if (playbackFinished(match)) return match.finalKick && !match.postMatchShown ? "pens" : "over";
  switch (match.matchInterlude?.kind) {
    case "talk":
    case "pre":
      return "pre";
    case "half":
      return "half";
    case "et":
      return "et";
    default:
      return inShootout ? "pens" : "play";
  }
}

/**
 * The period counts only during play; in the other states the state alone decides.
 */
function periodText(state: ClockState, period: number): string {
  switch (state) {
    case "over":
      return translate("MAÇ SONU", "FULL TIME");
    case "pre":
      return translate("MAÇ ÖNCESİ", "PRE-MATCH");
    case "half":
      return translate("DEVRE ARASI", "HALF-TIME");
    case "et":
      return translate("UZATMALAR", "EXTRA TIME");
    case "pens":
      return translate("PENALTILAR", "PENALTIES");
    case "play":
      if (period === 1) return translate("1. YARI", "1ST HALF");
      if (period === 2) return translate("2. YARI", "2ND HALF");
      return period === 3 ? translate("1. UZATMA", "ET 1ST HALF") : translate("2. UZATMA", "ET 2ND HALF");
  }
}

/** One lamp for each kick, over the pitch, until the full-time card is up. */
export function updateShootoutBoard({ match, page }: MatchScreen): void {
  const { engine, playbackTime, matchInterlude } = match;
  const start = shootoutStartTime(engine);
  const shown = playbackTime >= start && !(matchInterlude?.kind === "post" && matchInterlude.pageShown);
  const last = shown ? eventIndexAfter(engine.events, playbackTime) : 0;
  // -1 stands for a hidden board and 0 for one without kicks, so the board also appears before the
  // first kick.
  let kicks = shown ? 0 : -1;
  // Goes backwards from the latest event and stops at the first one before the shoot-out, which
  // spares a walk through the whole match.
  for (let i = last - 1; i >= 0 && engine.events[i]!.t >= start; i--) {
    if (engine.events[i]!.type === "pen") kicks++;
  }
  if (kicks === match.shootoutKicksShown) return;
  // Read before the count is overwritten. A board that has only just appeared marks no kick as
  // new, even if several have been taken.
  const wasShown = match.shootoutKicksShown >= 0;
  match.shootoutKicksShown = kicks;
  page.penboard.classList.toggle("on", shown);
  if (!shown) return;

  const taken = engine.events.slice(0, last).filter(({ type }) => type === "pen");
  const of = (side: TeamNumber) => taken.filter(({ team }) => team === side);
  // At least five lamps a side, and both rows grow together: after six kicks against five each has
  // six.
  const lamps = Math.max(5, of(0).length, of(1).length);
  const rows = sides.map((side) => {
    const { short, name } = engine.teams[side];
    const own = of(side);
    const marks = Array.from({ length: lamps }, (_, i) => {
      const kick = own[i];
      const latest = wasShown && kick !== undefined && kick === taken.at(-1);
      // A kick still to come leaves the class empty; a taken one is marked by whether it went in.
      return `<i class="${kick ? (kick.ok ? "ok" : "no") : ""}${latest ? " new" : ""}"></i>`;
    }).join("");
    // The name is escaped because the row ends up in innerHTML. The last figure counts only the
    // kicks that went in.
    return `<p class="pr" style="--c:${match.displayColours[side]}"><b>${escapeHtml(short || name)}</b><span>${marks}</span><b class="num">${own.filter(({ ok }) => ok).length}</b></p>`;
  });
  const title = translate("Seri penaltılar", "Penalty shoot-out");
  page.penboard.innerHTML = `<h3 class="label">${title}</h3>${rows.join("")}`;
}
