import { spokenClubNames } from "../../commentary/club_names.ts";
import type { CommentaryLine } from "../../commentary/composer.ts";
import {
  eventIndexAfter,
  matchMinute,
  shootoutStartTime,
  toAttackingCoords,
} from "../../engine/match_clock.ts";
import type { Pair } from "../../engine/match_state.ts";
import { shortName } from "../../model/match_team.ts";
import { activeMoment, momentAround, nextMomentStart } from "../playback/pacing.ts";
import { playbackFinished } from "../playback/playback.ts";
import type { MatchRun, MatchScreen, MatchSetup, Narration } from "../state.ts";
import { breakingNews, hasJustCome, isPastPlay, linesUpTo, showBandLine } from "./band.ts";
import {
  appendCommentaryLine,
  clearCommentaryFeed,
  drawMomentumPulse,
  type PanelName,
  readingTime,
} from "./feed_panel.ts";
import { chooseLine, worthTelling } from "./line_choice.ts";

// Between the key moments the commentator carries the match: the pitch stands back, and his lines come one by one.

export const newNarration = (names: PanelName[]): Narration => ({
  on: false,
  hasSpoken: false,
  dim: 0,
  nextLine: 0,
  nextAt: 0,
  lastLine: null,
  unread: 0,
  names,
  pulseBars: [],
  pulseBarsAt: 0,
});

/** Match seconds after which the feed is begun anew. */
const longSilence = 12;
/** Match seconds: before a moment that comes sooner, the pitch would only flicker. */
const shortestDimming = 30;

/** How far the pitch stands back while nothing has been said yet. */
const wordless = 0.35;

/** Milliseconds of play before the first line: a moment that comes sooner is not interrupted. */
const firstPause = 900;

/** Match seconds before a moment in which no line is begun: the band has it then. */
const tooLate = 8;

/** Half read, a line can be left; nobody waits longer than so many seconds for that. */
const longestWait = 2.5;

/** Seconds after which the next line may come: a long one stays above it and can be read to its end. */
const longestPause = 6;

/** Small talk waits so many milliseconds for something better. */
const patience = 1800;

function narrationWanted(screen: MatchScreen): boolean {
  const { match, currentView, keyMomentsMode } = screen;
  const { playbackTime, engine, activeStoppage } = match;
  const { moments } = match.momentLog;
  const level = match.pace.reduction.replays;
  const moment = match.narration.on
    ? activeMoment(playbackTime, moments, level)
    : momentAround(playbackTime, moments, level, shortestDimming);
  return (
    keyMomentsMode &&
    match.matchStarted &&
    !match.matchInterlude &&
    !match.activeReplay &&
    currentView === "pitch" &&
    !playbackFinished(match) &&
    playbackTime < shootoutStartTime(engine) &&
    !(activeStoppage && (activeStoppage.decision || activeStoppage.replay || activeStoppage.hold > 0.5)) &&
    !moment
  );
}

/** True when the panel came, went or has a new line: work enough for one frame. */
export function updateNarrationMode(screen: MatchScreen, now: number, dt: number): boolean {
  const { match, commentaryPanel: panel } = screen;
  const { narration } = match;
  const wanted = narrationWanted(screen);
  const switches = wanted !== narration.on;
  if (switches) switchNarration(screen, wanted, now);
  const dimmed = !wanted ? 0 : panel.feed.childElementCount > 0 ? 1 : wordless;
  narration.dim += (dimmed - narration.dim) * (1 - Math.exp(-dt / (wanted ? 0.38 : 0.2)));
  narration.unread = wanted ? Math.max(0, narration.unread - dt) : 0;
  if (!wanted) return switches;

  if (now - narration.pulseBarsAt >= 500) {
    narration.pulseBars = narrationPulseBars(match);
    narration.pulseBarsAt = now;
  }
  drawMomentumPulse(panel, narration.pulseBars, match.displayColours, now);
  const { playbackTime, momentLog, pace } = match;
  const nextMoment = nextMomentStart(playbackTime, momentLog.moments, pace.reduction.replays);
  if (now < narration.nextAt || nextMoment < playbackTime + tooLate) return switches;
  const { lines } = match.matchCommentary;
  const least = now - narration.nextAt < patience ? worthTelling : 0;
  const index = chooseLine(lines, narration.nextLine, linesUpTo(match, playbackTime), playbackTime, least);
  const line = lines[index];
  if (!line) return switches;
  appendCommentaryLine(panel, line, narration.names);
  panel.root.classList.add("on");
  if (match.band.line) showBandLine(screen, null);
  narration.hasSpoken = true;
  narration.nextLine = index + 1;
  narration.lastLine = line;
  narration.nextAt = now + 1000 * Math.min(longestPause, readingTime(line.text));
  narration.unread = Math.min(longestWait, readingTime(line.text) / 2);
  return true;
}

/** What was said before a break is not told after it. */
export function dropSpokenLines(match: MatchRun): void {
  match.narration.nextLine = linesUpTo(match, match.playbackTime);
  match.band.lineCount = match.narration.nextLine;
}

function switchNarration(screen: MatchScreen, on: boolean, now: number): void {
  const { match, commentaryPanel: panel } = screen;
  const { narration, band, playbackTime } = match;
  const { lastLine } = narration;
  narration.on = on;
  if (!on) {
    panel.root.classList.remove("on");
    // who has only begun to read a line finds it again in the band
    const isUnread =
      narration.hasSpoken && lastLine !== null && now < narration.nextAt - 500 * readingTime(lastLine.text);
    const line = lineBesidePlay(match, isUnread ? lastLine : null);
    if (line && !(band.line && hasJustCome(band, now))) showBandLine(screen, line);
    return;
  }
  narration.hasSpoken = false;
  if (lastLine && (lastLine === band.line || lastLine.t < playbackTime - longSilence)) {
    clearCommentaryFeed(panel);
  }
  panel.root.classList.toggle("on", panel.feed.childElementCount > 0);
  narration.nextLine = Math.max(narration.nextLine, band.lineCount);
  narration.nextAt = Math.max(narration.nextAt, now + firstPause);
}

/** What suits a moment: an earlier shot would be taken for the one that is coming, and a question has no answer here. */
function lineBesidePlay(match: MatchRun, unread: CommentaryLine | null): CommentaryLine | undefined {
  const { narration, matchCommentary, playbackTime } = match;
  const suits = (line: CommentaryLine) => line.turn !== "question" && !isPastPlay(line, playbackTime);
  const lines = matchCommentary.lines.slice(narration.nextLine, linesUpTo(match, playbackTime)).filter(suits);
  const next = lines[chooseLine(lines, 0, lines.length, playbackTime, worthTelling)];
  const isNews = next !== undefined && next.weight >= breakingNews;
  return unread && suits(unread) && !isNews ? unread : next;
}

/** Teams and players as the commentary calls them, the longest first, so that a full name wins over a part of it. */
export function namesForNarration({ teams }: MatchSetup["engine"]): PanelName[] {
  const names = new Map<string, PanelName>();
  const clubs = spokenClubNames([teams[0].name, teams[1].name]);
  for (const team of [0, 1] as const) {
    const { name, players } = teams[team];
    const spoken = clubs[team];
    for (const one of [
      name,
      spoken.name,
      spoken.short,
      ...players.flatMap((player) => [player.name, shortName(player)]),
    ]) {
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
