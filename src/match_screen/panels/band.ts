import type { CommentaryLine } from "../../commentary/composer.ts";
import { eventIndexAfter, minuteLabel, periodStarts } from "../../engine/match_clock.ts";
import { translate } from "../../i18n/translate.ts";
import { clamp } from "../../model/clamp.ts";
import { after, cancelTimer, now, windowHeight } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import type { Band, BandLine, MatchRun, MatchScreen } from "../state.ts";
import { readingTime } from "./feed_panel.ts";
import { worthTelling } from "./line_choice.ts";

export const newBand = (): Band => ({ line: null, lineCount: 0, changedAt: 0 });

/** Milliseconds for which a line stays, unless something happens that weighs far more. */
const shortestStay = 1500;
const farMore = 2;
/** Goals and the whistles that end a half wait only for each other. */
export const breakingNews = 5;
/** Match seconds after which a line that has been read is no longer of now. */
const oldNews = 60;
/** Match seconds after which nobody can take a shot or a foul for what is on the pitch. */
const playPasses = 15;
const tellsPlay: ReadonlySet<BandLine["kind"]> = new Set(["flow", "chance", "save", "set", "card"]);
/** A line too long for the band waits, then slides at so many pixels a second. */
const slideAfter = 1100;
const slideSpeed = 70;
/** and rests at its end before it begins anew; milliseconds */
const rest = 900;

/** What it tells of has long been followed by something else. */
export const isPastPlay = ({ kind, t }: BandLine, playbackTime: number): boolean =>
  tellsPlay.has(kind) && playbackTime > t + playPasses;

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
  const { band } = screen.match;
  band.line = line;
  band.changedAt = now();
  writeBandLine(screen, line);
}

/** Also called when its room has changed. */
export function writeBandLine(screen: MatchScreen, line: BandLine | null): void {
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
    const slide = (1000 * overflow) / slideSpeed;
    const duration = slideAfter + slide + rest;
    const end = { transform: `translateX(${-overflow - 6}px)` };
    text.animate(
      [
        { transform: "none" },
        { ...end, offset: slide / duration },
        { ...end, offset: 1 - slideAfter / duration },
        { transform: "none" },
      ],
      { duration, iterations: Infinity },
    );
  });
}

/** Nobody has had the time to read it yet. */
export const hasJustCome = ({ changedAt }: Band, time: number): boolean => time - changedAt < shortestStay;

/** Only other news take the place of news that nobody can have read to the end. */
function mayFollow(line: BandLine, band: Band, time: number): boolean {
  const shown = band.line;
  if (!shown) return true;
  if (hasJustCome(band, time)) return breaksIn(line, shown);
  const isRead = time - band.changedAt >= 1000 * readingTime(shown.text);
  return isRead || shown.weight < breakingNews || line.weight >= breakingNews;
}

/** Takes up the lines that playback has reached; true when there are any. */
export function updateCommentaryBand(screen: MatchScreen, time: number): boolean {
  const { match } = screen;
  const { band, narration } = match;
  const count = linesUpTo(match, match.playbackTime);
  if (band.line && isOldNews(match, band.line, time)) showBandLine(screen, null);
  if (count === band.lineCount) return false;
  if (narration.on || count === 0) {
    band.lineCount = count;
    return false;
  }
  const { lines } = match.matchCommentary;
  const line = weightiestLine(match, count);
  const goalRuns = match.goalBand.until > time && band.line?.kind === "goal";
  if (!line || (goalRuns && line.kind !== "goal")) {
    band.lineCount = count;
    return true;
  }
  if (!mayFollow(line, band, time)) return false;
  // what came with it and matters has its turn after it
  const next = lines.indexOf(line) + 1;
  band.lineCount = lines.slice(next, count).some(({ weight }) => weight >= worthTelling) ? next : count;
  band.changedAt = time;
  band.line = line;
  match.pageWork.push(() => {
    if (band.line === line) writeBandLine(screen, line);
  });
  return true;
}

const breaksIn = ({ weight }: BandLine, shown: BandLine): boolean =>
  weight >= shown.weight + farMore || (weight >= breakingNews && shown.weight < breakingNews);

function isOldNews({ band, playbackTime }: MatchRun, line: BandLine, time: number): boolean {
  const isPast = playbackTime > line.t + oldNews || isPastPlay(line, playbackTime);
  return isPast && time - band.changedAt > 2000 * readingTime(line.text);
}

/** After the final whistle nothing follows that could bring up a line that had to wait. */
export function showLastLine(screen: MatchScreen): void {
  const { match } = screen;
  const last = match.matchCommentary.lines.at(-1);
  match.band.lineCount = match.matchCommentary.lines.length;
  if (last && last !== match.band.line) showBandLine(screen, last);
}

/** Of the newest lines the most important, and the latest of those. One line has no room for half a dialogue. */
function weightiestLine({ matchCommentary, band }: MatchRun, count: number): CommentaryLine | undefined {
  const { lines } = matchCommentary;
  const from = band.lineCount < 0 ? count - 1 : Math.max(band.lineCount, count - 4);
  let best: CommentaryLine | undefined;
  for (const line of lines.slice(from, count)) {
    if (line.turn === "question" || line.turn === "reaction") continue;
    if (!best || line.weight >= best.weight) best = line;
  }
  return best;
}
