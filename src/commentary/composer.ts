import { matchPeriod, minuteLabel } from "../engine/match_clock.ts";
import type { MatchEvent, MatchState } from "../engine/match_state.ts";
import { currentLanguage, type UiLanguage, withLanguage } from "../i18n/language.ts";
import { shortName } from "../model/match_team.ts";
import { commentaryBanksFor } from "./banks/index.ts";
import { type ChanceLines, composeChanceLine, composeSaveLine } from "./chance_lines.ts";
import { composerListsFor } from "./composer_lists.ts";
import {
  type CommentaryContext,
  type CommentaryLine,
  type Composer,
  drawNextFiller,
  say,
  sayQueued,
  scheduleLine,
  schedulePunditLine,
  teamName,
} from "./composer_state.ts";
import { composeEventLine, schedulePunditFollowUp } from "./event_lines.ts";
import { advanceSilence, fillerLine } from "./fillers.ts";
import { composeGoalLines } from "./goal_lines.ts";
import { preMatchStory } from "./match_story.ts";
import { isStillOpen, midfieldLine } from "./midfield_lines.ts";
import {
  extraTimeBreakLine,
  extraTimeLine,
  fullTimeLine,
  halfTimeAnalysis,
  halfTimeLine,
  periodStartLine,
  restartLine,
  secondHalfRemark,
  shootoutKickLine,
} from "./period_lines.ts";
import { CommentaryPicker } from "./picker.ts";
import { followTactics, tacticalChangeLine } from "./tactic_lines.ts";
import { xorshiftRandom } from "./xorshift.ts";

export type { CommentaryContext, CommentaryKind, CommentaryLine } from "./composer_state.ts";

export interface MatchCommentary {
  /** grows in order of time */
  lines: CommentaryLine[];
  /** Tells the match up to a match time, infinity once the engine has finished. */
  update(t: number): void;
}

/**
 * The languages whose templates are all there. Everybody else hears English, names of tactics and the like included:
 * a sentence in two languages is worse than a foreign one.
 */
const spokenLanguages: readonly UiLanguage[] = ["tr", "en"];

/** Two voices for one match. Made right after the engine, and then called as the match goes on. */
export function createMatchCommentary(engine: MatchState, context: CommentaryContext = {}): MatchCommentary {
  const language = spokenLanguages.find((spoken) => spoken === currentLanguage()) ?? "en";
  const c = withLanguage(language, () => newComposer(engine, context));
  return { lines: c.lines, update: (t) => withLanguage(language, () => update(c, t)) };
}

function newComposer(engine: MatchState, context: CommentaryContext): Composer {
  const random = xorshiftRandom((Math.imul(engine.seed, 7919) + 17) >>> 0);
  const banks = commentaryBanksFor();
  const c: Composer = {
    engine,
    context,
    banks,
    lists: composerListsFor(),
    random,
    picker: new CommentaryPicker(random, banks.PARTS),
    lines: [],
    queue: [],
    nextEvent: 0,
    lastLineAt: 0,
    nextFillerAt: 0,
    lastPunditLineAt: -999,
    lastPunditTurnAt: -999,
    lastMidfieldAt: -999,
    lastTimeCheckAt: 0,
    lastCrowdAt: 0,
    lastGoalAt: -999,
    shootoutAt: Infinity,
    score: [0, 0],
    pens: [0, 0],
    trailed: [false, false],
    chasing: [false, false],
    goalsOf: new Map(),
    sentOff: new Set(),
    tactics: copyTactics(engine),
    period: 0,
    corners: [0, 0],
    lastKeeperPraise: new Map(),
    topicLastUsed: new Map(),
    prediction: null,
    playerNames: namePlayers(engine),
  };
  drawNextFiller(c);
  return c;
}

function copyTactics({ teams }: MatchState): Composer["tactics"] {
  return [{ ...teams[0].tactics }, { ...teams[1].tactics }];
}

function namePlayers({ teams }: MatchState): Map<number, string> {
  const players = teams.flatMap((team) => team.players);
  const bearers = new Map<string, number>();
  for (const player of players) bearers.set(shortName(player), (bearers.get(shortName(player)) ?? 0) + 1);
  return new Map(
    players.map((player) => {
      const short = shortName(player);
      return [player.id, short && bearers.get(short) === 1 ? short : player.name];
    }),
  );
}

function update(c: Composer, until: number): void {
  const { engine } = c;
  for (
    let event = engine.events[c.nextEvent];
    event && event.t <= until;
    event = engine.events[c.nextEvent]
  ) {
    advanceSilence(c, event.t);
    if (tellers[event.type] === tellOpenPlay && isStillOpen(c, event, c.nextEvent)) return;
    (tellers[event.type] ?? tellRoutine)(c, event, c.nextEvent++);
  }
  if (!engine.finished) advanceSilence(c, Math.min(until, engine.t));
  else if (until === Infinity) while (c.queue.length > 0) sayQueued(c);
}

type Teller = (c: Composer, event: MatchEvent, index: number) => void;

/** The other events are routine, or have no line of their own. */
const tellers: Partial<Record<MatchEvent["type"], Teller>> = {
  kickoff: tellKickoff,
  goal: tellGoal,
  miss: (c, event) => tellChance(c, event, "chance", composeChanceLine(c, event)),
  block: (c, event) => tellChance(c, event, "chance", composeChanceLine(c, event)),
  save: (c, event) => tellChance(c, event, "save", composeSaveLine(c, event)),
  pass: tellOpenPlay,
  cross: tellOpenPlay,
  tackle: tellOpenPlay,
  interception: tellOpenPlay,
  tactic: tellTactic,
  halftime: (c, event) => tellBreak(c, event, halfTimeLine(c, event), halfTimeAnalysis(c, event)),
  extratime: (c, event) => tellBreak(c, event, extraTimeLine(c)),
  ethalftime: (c, event) => tellBreak(c, event, extraTimeBreakLine(c)),
  shootout: tellShootout,
  pen: (c, event) => say(c, event.t, "pen", shootoutKickLine(c, event), event.team, "s", "PEN"),
  fulltime: tellFullTime,
};

function tellKickoff(c: Composer, event: MatchEvent): void {
  const { t, team } = event;
  const period = matchPeriod(c.engine, t);
  if (period === c.period) {
    say(c, t, "info", restartLine(c, event), team);
    return;
  }
  c.period = period;
  // Before the first kick-off tactics change without an event.
  if (period === 1 && c.engine.t < 60) c.tactics = copyTactics(c.engine);
  say(c, t, "info", periodStartLine(c, event));
  if (period === 1) preMatchStory(c, t);
  if (period === 2) schedulePunditLine(c, t + 25, secondHalfRemark(c, event), team);
}

/** Nobody goes on about an earlier moment once the ball is in the net. */
function tellGoal(c: Composer, event: MatchEvent): void {
  const { t, team } = event;
  const { spiker, after, yorumcu } = composeGoalLines(c, event);
  c.queue.length = 0;
  c.lastGoalAt = t;
  say(c, t, "goal", spiker, team);
  scheduleLine(c, { t: t + 4 + c.random() * 2, text: after, kind: "info", team, voice: "s" });
  schedulePunditLine(c, t + 10 + c.random() * 6, yorumcu, team);
}

function tellChance(c: Composer, { t, team }: MatchEvent, kind: "chance" | "save", lines: ChanceLines): void {
  say(c, t, kind, lines.text, team);
  schedulePunditLine(c, t + 6 + c.random() * 5, lines.y, team);
}

function tellOpenPlay(c: Composer, event: MatchEvent, index: number): void {
  const remark = midfieldLine(c, event, index);
  if (remark === "") return;
  fillerLine(c, event.t, remark, event.team);
  c.lastMidfieldAt = event.t;
}

function tellTactic(c: Composer, event: MatchEvent): void {
  followTactics(c.tactics[event.team], event);
  say(c, event.t, "tactic", tacticalChangeLine(c, event), event.team);
}

/** The whistle ends every thought; the pundit sums up before the next period starts, at the same match time. */
function tellBreak(c: Composer, { t }: MatchEvent, text: string, analysis = ""): void {
  const min = minuteLabel(c.engine, t, true);
  c.queue.length = 0;
  say(c, t, "info", text, undefined, "s", min);
  say(c, t, "info", analysis, undefined, "y", min);
}

function tellShootout(c: Composer, { t, team }: MatchEvent): void {
  c.shootoutAt = t;
  c.queue.length = 0;
  say(c, t, "info", c.picker.pick("so", c.lists.shootout, { tm: teamName(c, team) }));
}

function tellFullTime(c: Composer, { t }: MatchEvent): void {
  c.queue.length = 0;
  const min = c.shootoutAt <= t ? "PEN" : minuteLabel(c.engine, t, true);
  say(c, t, "info", fullTimeLine(c), undefined, "s", min);
}

function tellRoutine(c: Composer, event: MatchEvent, index: number): void {
  const line = composeEventLine(c, event, index);
  if (line) say(c, event.t, line.kind, line.text, event.team);
  schedulePunditFollowUp(c, event);
}
