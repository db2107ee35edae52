import {
  eventIndexAfter,
  matchMinute,
  shootoutStartTime,
  toAttackingCoords,
} from "../../engine/match_clock.ts";
import type { Pair } from "../../engine/match_state.ts";
import { shortName } from "../../model/match_team.ts";
import { activeMoment, momentAround } from "../playback/pacing.ts";
import { playbackFinished } from "../playback/playback.ts";
import type { MatchRun, MatchScreen, MatchSetup } from "../state.ts";
import { linesUpTo, priorityOf, showBandLine } from "./band.ts";
import {
  appendCommentaryLine,
  clearCommentaryFeed,
  drawMomentumPulse,
  type PanelName,
  readingTime,
} from "./feed_panel.ts";

// Between the key moments the commentator carries the match: the pitch goes dark, and his lines come one by one.

/** Match seconds after which an unread line of little weight is left out, and the feed is begun anew. */
const staleLine = 120;
const longSilence = 12;
/** Match seconds: before a moment that comes sooner, the pitch would only flicker. */
const shortestDimming = 30;

function narrationWanted(screen: MatchScreen): boolean {
  const { match, currentView, keyMomentsMode } = screen;
  const { playbackTime, engine, activeStoppage } = match;
  const { moments } = match.momentLog;
  const level = match.reduction.replays;
  const moment = match.narrationOn
    ? activeMoment(playbackTime, moments, level)
    : momentAround(playbackTime, moments, level, shortestDimming);
  return (
    keyMomentsMode &&
    match.matchStarted &&
    !match.matchInterlude &&
    !match.activeReplay &&
    currentView === "saha" &&
    !playbackFinished(match) &&
    playbackTime < shootoutStartTime(engine) &&
    !(activeStoppage && (activeStoppage.dec || activeStoppage.replay || activeStoppage.hold > 0.5)) &&
    !moment
  );
}

/** True when the panel came, went or has a new line: work enough for one frame. */
export function updateNarrationMode(screen: MatchScreen, now: number, dt: number): boolean {
  const { match, commentaryPanel: panel } = screen;
  const wanted = narrationWanted(screen);
  const switches = wanted !== match.narrationOn;
  if (switches) switchNarration(screen, wanted, now);
  match.narrationDim += ((wanted ? 1 : 0) - match.narrationDim) * (1 - Math.exp(-dt / (wanted ? 0.38 : 0.2)));
  if (!wanted) return switches;

  if (now - match.pulseBarsAt >= 500) {
    match.pulseBars = narrationPulseBars(match);
    match.pulseBarsAt = now;
  }
  drawMomentumPulse(panel, match.pulseBars, match.displayColours, now);
  const count = linesUpTo(match, match.playbackTime);
  if (count <= match.narrationNextLine || now < match.narrationNextAt) return switches;
  const index = nextLine(match, count);
  const line = match.matchCommentary.lines[index]!;
  appendCommentaryLine(panel, line, match.narrationNames);
  match.narrationNextLine = index + 1;
  match.lastNarratedLine = line;
  match.narrationNextAt = now + 1000 * readingTime(line.text);
  return true;
}

/** What was said before a break is not told after it. */
export function dropSpokenLines(match: MatchRun): void {
  match.narrationNextLine = linesUpTo(match, match.playbackTime);
  match.bandLineCount = match.narrationNextLine;
}

function switchNarration(screen: MatchScreen, on: boolean, now: number): void {
  const { match, commentaryPanel: panel } = screen;
  const { playbackTime, lastNarratedLine, matchCommentary } = match;
  match.narrationOn = on;
  panel.root.classList.toggle("on", on);
  if (!on) {
    showBandLine(screen, matchCommentary.lines[linesUpTo(match, playbackTime) - 1] ?? null);
    return;
  }
  if (lastNarratedLine && lastNarratedLine.t < playbackTime - longSilence) clearCommentaryFeed(panel);
  match.narrationNextLine = Math.max(match.narrationNextLine, linesUpTo(match, playbackTime - 4));
  match.narrationNextAt = Math.max(match.narrationNextAt, now + 350);
  showBandLine(screen, null);
}

/** Leaves out what is old and of little weight, but not the pundit's answer to the last line. */
function nextLine(
  { matchCommentary, narrationNextLine, playbackTime, lastNarratedLine }: MatchRun,
  count: number,
): number {
  let i = narrationNextLine;
  for (; i < count - 1; i++) {
    const line = matchCommentary.lines[i]!;
    if (line.t >= playbackTime - staleLine || priorityOf(line) >= 4) break;
    if (line.voice === "y" && lastNarratedLine && line.t - lastNarratedLine.t < 25) break;
  }
  return i;
}

/** Teams and players as the commentary calls them, the longest first, so that a full name wins over a part of it. */
export function namesForNarration({ teams }: MatchSetup["engine"]): PanelName[] {
  const names = new Map<string, PanelName>();
  for (const team of [0, 1] as const) {
    const { name, players } = teams[team];
    for (const one of [name, ...players.flatMap((player) => [player.name, shortName(player)])]) {
      if (one && !names.has(one)) names.set(one, { name: one, team });
    }
  }
  return [...names.values()].sort((a, b) => b.name.length - a.name.length);
}

/** Pressure of both sides in each of the last minutes, 0 to 1, oldest first. */
function narrationPulseBars({ engine, playbackTime }: MatchRun): Pair<number>[] {
  const { events } = engine;
  const minute = Math.floor(matchMinute(engine, playbackTime));
  const first = Math.max(0, minute - 15);
  const bars = Array.from({ length: minute - first + 1 }, (): Pair<number> => [0, 0]);
  for (let i = eventIndexAfter(events, playbackTime) - 1; i >= 0; i--) {
    const { type, team, t, xg = 0, ok, x2, y2 } = events[i]!;
    const minutesIn = Math.floor(matchMinute(engine, t)) - first;
    if (minutesIn < 0) break;
    const bar = bars[minutesIn];
    if (!bar) continue; // added time, which the next period's minutes run through again
    if (type === "shot") bar[team] += 3 * xg + 0.15;
    else if (type === "corner") bar[team] += 0.12;
    else if ((type === "pass" || type === "cross") && ok && x2 !== undefined && y2 !== undefined) {
      if (toAttackingCoords(engine, team, t, x2, y2).ax > 75) bar[team] += 0.03;
    }
  }
  return bars.map(([home, away]) => [pulseHeight(home), pulseHeight(away)]);
}

const pulseHeight = (sum: number): number => Math.min(1, Math.sqrt(sum / 0.9));
