import { matchPeriod, minuteLabel } from "../engine/match_clock.ts";
import type { MatchEvent, MatchState, Pair } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import { firstLegLead } from "../engine/queries.ts";
import { setPieceSetupTime } from "../engine/set_pieces.ts";
import { currentLanguage, type UiLanguage } from "../i18n/language.ts";
import { shortName } from "../model/match_team.ts";
import { commentaryBanksFor } from "./banks/index.ts";
import { type ChanceLines, composeChanceLine, composeSaveLine } from "./chance_lines.ts";
import { spokenClubNames } from "./club_names.ts";
import {
  type CommentaryContext,
  type CommentaryKind,
  type CommentaryLine,
  type Composer,
  drawNextFiller,
  minutesLeft,
  say,
  sayQueued,
  scheduleLine,
  schedulePunditLine,
  teamName,
  tieMargin,
  weightOfVerdict,
} from "./composer_state.ts";
import { composeEventLine, schedulePunditFollowUp } from "./event_lines.ts";
import { advanceSilence, fillerLine, isPenaltyDue } from "./fillers.ts";
import { composeGoalLines } from "./goal_lines.ts";
import { preMatchStory } from "./match_story.ts";
import { isStillOpen, midfieldRemark } from "./midfield_lines.ts";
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
  stakesOfKick,
} from "./period_lines.ts";
import { CommentaryPicker } from "./picker.ts";
import { followTactics, tacticalChangeLine } from "./tactic_lines.ts";
import { xorshiftRandom } from "./xorshift.ts";

export type {
  CommentaryContext,
  CommentaryKind,
  CommentaryLine,
  LeagueAim,
} from "./composer_state.ts";

export interface MatchCommentary {
  /** grows in order of time */
  lines: CommentaryLine[];
  /** Tells the match up to a match time, infinity once the engine has finished. */
  update(t: number): void;
}

/** Two voices for one match. Made right after the engine, and then called as the match goes on. */
export function createMatchCommentary(engine: MatchState, context: CommentaryContext = {}): MatchCommentary {
  const c = newComposer(engine, context);
  return { lines: c.lines, update: (t) => update(c, t) };
}

function newComposer(engine: MatchState, context: CommentaryContext): Composer {
  const behind: Pair<boolean> = [firstLegLead(engine, 0) < 0, firstLegLead(engine, 1) < 0];
  const random = xorshiftRandom((Math.imul(engine.seed, 7919) + 17) >>> 0);
  const banks = commentaryBanksFor();
  const clubs = spokenClubNames([engine.teams[0].name, engine.teams[1].name]);
  const c: Composer = {
    engine,
    context,
    banks,
    random,
    picker: new CommentaryPicker(random, banks.fragments, context.round),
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
    trailed: [...behind],
    chasing: [...behind],
    goalsOf: new Map(),
    sentOff: new Set(),
    tactics: tacticsAtKickoff(engine),
    period: 0,
    corners: [0, 0],
    lastKeeperPraise: new Map(),
    topicLastUsed: new Map(),
    prediction: null,
    clubs,
    playerNames: namePlayers(engine, clubs),
  };
  drawNextFiller(c);
  return c;
}

const tacticsAtKickoff = ({ kickoffTactics: [home, away] }: MatchState): Composer["tactics"] => [
  { ...home },
  { ...away },
];

/** Surnames that are words of the game: "Uzun uzun oynadı", "Cross crosses". */
const wordsAsNames: Partial<Record<UiLanguage, string>> = {
  tr: "Uzun Kısa Güzel Temiz Kara Sarı Kırmızı Küçük Büyük Genç Güçlü İnce Sağlam Duran Topal Keskin Usta Uygun Kuru Dinç Çevik Türk Taş Ay Koç Er Uçar Durmaz",
  en: "Young Green Short Long Sharp Cross Little Smart Swift Small Strong Quick Bright Early Free Post Ball Head Hand Wall",
  de: "Lang Kurz Klein Groß Stark Schnell Frei Hoch Scharf",
  fr: "Petit Grand Long Court Rapide Blanc",
  es: "Delgado Bueno Rojo Izquierdo Largo Corto Rápido",
};

/** By his last name, unless that is a word, or another player or one of the clubs is called the same. */
function namePlayers({ teams }: MatchState, clubs: Composer["clubs"]): Map<number, string> {
  const players = teams.flatMap((team) => team.players);
  const bearers = new Map<string, number>(
    clubs.flatMap(({ name, short }) => [
      [name, 1],
      [short, 1],
    ]),
  );
  for (const word of wordsAsNames[currentLanguage()]?.split(" ") ?? []) bearers.set(word, 1);
  for (const player of players) {
    const short = shortName(player);
    // "Lee" doesn't do beside "Jae-Hyun Lee", who is always called so
    for (const name of new Set([short, short.split(" ").at(-1)!])) {
      bearers.set(name, (bearers.get(name) ?? 0) + 1);
    }
  }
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
    // until the kick its taker may still be replaced
    if (event.type === "penalty" && !engine.finished && engine.t < event.t + setPieceSetupTime.penalty)
      return;
    (tellers[event.type] ?? tellRoutine)(c, event, c.nextEvent++);
  }
  if (!engine.finished) advanceSilence(c, Math.min(until, engine.t));
  else if (until === Infinity) while (c.queue.length > 0) sayQueued(c);
}

const told = ({ t, team }: MatchEvent, kind: CommentaryKind) => ({ t, team, kind });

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
  pen: tellKick,
  fulltime: tellFullTime,
};

function tellKickoff(c: Composer, event: MatchEvent): void {
  const { t, team } = event;
  const period = matchPeriod(c.engine, t);
  if (period === c.period) {
    say(c, { t, kind: "info", text: restartLine(c, event), team, weight: 1 });
    return;
  }
  c.period = period;
  // they may have been changed since the commentary was made
  if (period === 1) c.tactics = tacticsAtKickoff(c.engine);
  say(c, { t, kind: "info", text: periodStartLine(c, event), weight: 3 });
  if (period === 1) preMatchStory(c, t);
  if (period === 2) schedulePunditLine(c, { t: t + 25, text: secondHalfRemark(c, event), team });
}

/** Nobody goes on about an earlier moment once the ball is in the net. */
function tellGoal(c: Composer, event: MatchEvent): void {
  const { t, team } = event;
  const { commentator, after, pundit } = composeGoalLines(c, event);
  c.queue.length = 0;
  c.lastGoalAt = t;
  say(c, { t, kind: "goal", text: commentator, team });
  scheduleLine(c, { t: t + 4 + c.random() * 2, text: after, kind: "info", team });
  schedulePunditLine(c, { t: t + 10 + c.random() * 6, text: pundit, team, weight: weightOfVerdict });
}

/** Goals of a lead that one more chance does not change. */
const decided = 3;

/** The pundit speaks of what may come of it, so it has to be able to. */
function tellChance(c: Composer, { t, team }: MatchEvent, kind: "chance" | "save", lines: ChanceLines): void {
  say(c, { t, kind, text: lines.text, team });
  // a substitution is forgotten over it, and so is the chance before
  if (lines.text) c.queue = c.queue.filter(({ about }) => about === undefined);
  const answer = { t: t + 6 + c.random() * 5, text: lines.pundit, team, about: lines.about };
  if (Math.abs(tieMargin(c, team)) < decided && minutesLeft(c, t) > 0) schedulePunditLine(c, answer);
}

function tellOpenPlay(c: Composer, event: MatchEvent, index: number): void {
  const remark = midfieldRemark(c, event, index);
  if (!remark) return;
  fillerLine(c, event.t, remark, event.team);
  c.lastMidfieldAt = event.t;
}

function tellTactic(c: Composer, event: MatchEvent): void {
  followTactics(c.tactics[event.team], event);
  if (isPenaltyDue(c, event.t)) return;
  say(c, { ...told(event, "tactic"), text: tacticalChangeLine(c, event) });
}

/** The whistle ends every thought; the pundit sums up before the next period starts, at the same match time. */
function tellBreak(c: Composer, { t }: MatchEvent, text: string, analysis = ""): void {
  const min = minuteLabel(c.engine, t, true);
  c.queue.length = 0;
  say(c, { t, kind: "info", text, min, weight: 5 });
  say(c, { t, kind: "info", text: analysis, min, voice: "pundit", weight: weightOfVerdict });
}

/** The lines are said as the players walk up, well before the kick. */
const walkToTheSpot = 9;

function tellKick(c: Composer, event: MatchEvent): void {
  const { t, team } = event;
  say(c, { ...told(event, "pen"), text: shootoutKickLine(c, event), min: "PEN" });
  const next = otherTeam(team);
  say(c, {
    t: t + walkToTheSpot,
    kind: "info",
    text: stakesOfKick(c, event, next),
    team: next,
    min: "PEN",
    weight: 5,
  });
}

function tellShootout(c: Composer, { t, team }: MatchEvent): void {
  c.shootoutAt = t;
  c.queue.length = 0;
  const text = c.picker.pick(c.banks.incidents.shootout, { tm: teamName(c, team) });
  say(c, { t, kind: "info", text, weight: 5 });
}

function tellFullTime(c: Composer, { t }: MatchEvent): void {
  c.queue.length = 0;
  const min = c.shootoutAt <= t ? "PEN" : minuteLabel(c.engine, t, true);
  say(c, { t, kind: "info", text: fullTimeLine(c), min, weight: 6 });
}

/** Seconds for which a goal is celebrated before anybody looks at the benches. */
const joy = 7;

function tellRoutine(c: Composer, event: MatchEvent, index: number): void {
  const { t, team, type } = event;
  const line = composeEventLine(c, event, index);
  if (line && type === "sub" && t - c.lastGoalAt < joy) {
    scheduleLine(c, { ...line, t: c.lastGoalAt + joy, team });
  } else if (line) say(c, { t, team, ...line });
  schedulePunditFollowUp(c, event);
}
