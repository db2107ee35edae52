import type { CommentaryKind } from "../../commentary/composer.ts";
import { eventIndexAfter, minuteLabel, periodStarts } from "../../engine/match_clock.ts";
import { translate } from "../../i18n/translate.ts";
import { clamp } from "../../model/clamp.ts";
import { after, cancelTimer, windowHeight } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import type { BandLine, MatchRun, MatchScreen } from "../state.ts";

const linePriority: Readonly<Record<CommentaryKind, number>> = {
  goal: 6,
  pen: 6,
  card: 5,
  tactic: 4,
  chance: 3,
  save: 3,
  set: 2,
  info: 1,
  flow: 0,
};

export const priorityOf = (line: BandLine): number => linePriority[line.kind] ?? 0;

/** Milliseconds for which a line stays in the key-moments mode before one of the same weight may follow. */
const shortestStay = 1200;
/** A line too long for the band waits, then slides at so many pixels a second. */
const slideAfter = 1100;
const slideSpeed = 70;

/** How many commentary lines have been spoken by a time. */
export function linesUpTo({ matchCommentary, engine }: MatchRun, t: number): number {
  const { lines } = matchCommentary;
  let count = eventIndexAfter(lines, t);
  if (!periodStarts(engine).includes(t)) return count;
  // the whistle that ends a period has the time of the next one's kick-off, which nobody has seen yet
  const begun = minuteLabel(engine, t);
  while (count > 0 && lines[count - 1]!.t === t && lines[count - 1]!.min === begun) count--;
  return count;
}

/** One line of commentary along the bottom; null empties it. */
export function showBandLine(screen: MatchScreen, line: BandLine | null): void {
  screen.match.bandLine = line;
  writeBandLine(screen, line);
}

function writeBandLine(screen: MatchScreen, line: BandLine | null): void {
  const { match, page } = screen;
  page.bandTxt.className = `band-txt k-${line?.kind ?? "info"}`;
  const waiting = match.matchStarted ? "" : translate("Maç birazdan başlıyor", "Kick-off shortly");
  const text = document.createElement("span");
  text.textContent = line?.text ?? waiting;
  text.className = "in";
  page.bandTxt.replaceChildren(text);
  drawLedText(page.bandMin, line?.min ?? "", clamp(windowHeight() * 0.005, 1.5, 2.1), colours.led, 27);
  cancelTimer(screen.bandScrollTimer);
  screen.bandScrollTimer = after(slideAfter, () => {
    const overflow = text.offsetWidth - page.bandTxt.clientWidth;
    if (overflow <= 4) return;
    text.style.transition = `transform ${((overflow + 6) / slideSpeed).toFixed(2)}s linear`;
    text.style.transform = `translateX(${-overflow - 6}px)`;
  });
}

/** Takes up the lines that playback has reached; true when there are any. */
export function updateCommentaryBand(screen: MatchScreen, now: number): boolean {
  const { match } = screen;
  const { bandLine, bandLineCount } = match;
  const count = linesUpTo(match, match.playbackTime);
  if (count === bandLineCount) return false;
  if (match.narrationOn || count === 0) {
    match.bandLineCount = count;
    if (bandLine) showBandLine(screen, null);
    return false;
  }
  const line = weightiestLine(match, count);
  const goalRuns = match.goalBandUntil > now && bandLine?.kind === "goal";
  if (goalRuns && line.kind !== "goal") {
    match.bandLineCount = count;
    return true;
  }
  const fresh = screen.keyMomentsMode && bandLine !== null && now - match.bandChangedAt < shortestStay;
  if (fresh && priorityOf(line) <= priorityOf(bandLine)) return false;
  match.bandLineCount = count;
  match.bandChangedAt = now;
  match.bandLine = line;
  match.pageWork.push(() => {
    if (match.bandLine === line) writeBandLine(screen, line);
  });
  return true;
}

/** After the final whistle nothing follows that could bring up a line that had to wait. */
export function showLastLine(screen: MatchScreen): void {
  const { match } = screen;
  const last = match.matchCommentary.lines.at(-1);
  match.bandLineCount = match.matchCommentary.lines.length;
  if (last && last !== match.bandLine) showBandLine(screen, last);
}

/** Of the newest lines the most important, and the latest of those. */
function weightiestLine({ matchCommentary, bandLineCount }: MatchRun, count: number): BandLine {
  const { lines } = matchCommentary;
  let best = lines[count - 1]!;
  if (bandLineCount < 0) return best;
  for (let i = count - 2; i >= Math.max(bandLineCount, count - 4); i--) {
    if (priorityOf(lines[i]!) > priorityOf(best)) best = lines[i]!;
  }
  return best;
}
