import { halfwayX } from "../engine/constants.ts";
import { eventIndexAfter, toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  areBack,
  carryBefore,
  hasJustLostIt,
  isBehindDefence,
  isLongBall,
  longestFlight,
  missedBy,
  nextOnTheBall,
  turnsBack,
} from "./build_up.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  keeperName,
  minuteAt,
  shotsBetween,
  sideValues,
  sideWord,
  teamName,
  tieMargin,
} from "./composer_state.ts";
import { isSentForward, mostToChase } from "./tactic_lines.ts";
import type { TemplateValues } from "./templates.ts";

/** Seconds after a moment of open play in which a shot would make a remark on it stale: all that is looked at. */
const staleAfter = 2.5;

/** Seconds of silence before a moment of open play can be worth a remark. */
const midfieldPause = 16;

function silenceBefore(c: Composer, t: number): number {
  return t - Math.max(c.lastLineAt, c.lastMidfieldAt);
}

/** Whether a remark has to wait until the engine knows how the moment ends. */
export function isStillOpen(c: Composer, event: MatchEvent, index: number): boolean {
  const { engine } = c;
  if (engine.finished || silenceBefore(c, event.t) < midfieldPause) return false;
  const isReceived =
    !isKick(event) || engine.t >= event.t + longestFlight || nextOnTheBall(c, event) !== undefined;
  const seenToItsEnd = engine.t >= event.t + staleAfter && engine.pendingPass?.ev !== event && isReceived;
  return !seenToItsEnd && !engine.events.slice(index + 1).some(({ type }) => endsPlay.has(type));
}

const isKick = ({ type }: MatchEvent): boolean => type === "pass" || type === "cross";

const endsPlay = new Set<MatchEvent["type"]>(["shot", "halftime", "extratime", "ethalftime", "shootout"]);

/** An occasional remark on a pass, a cross, a tackle or an interception; its words are drawn when it is really said. */
export function midfieldRemark(c: Composer, event: MatchEvent, index: number): (() => string) | undefined {
  const { t } = event;
  const silence = silenceBefore(c, t);
  if (t >= c.shootoutAt || silence < midfieldPause || isOvertaken(c, event, index)) return undefined;
  const play = chance(c, Math.min(0.6, (silence - 10) / 55)) && playWorthTelling(c, event, index);
  return play ? () => c.picker.pick(play.lines, play.values()) : undefined;
}

/** Whether the ball runs on to somebody else, or off the pitch; no frames are recorded while it lies there. */
function isLostAgain({ engine: { frames, events } }: Composer, { t, team }: MatchEvent): boolean {
  const until = t + staleAfter;
  const last = frames[eventIndexAfter(frames, until) - 1];
  if (last && (last.poss !== team || last.t < until - 1.2)) return true;
  const kicks = events.slice(eventIndexAfter(events, t), eventIndexAfter(events, until)).filter(isKick);
  return kicks.some((kick) => kick.team !== team);
}

/** By the flag or the whistle, by a shot, when the ball that was won is lost again, or a cross that was stopped comes straight back. */
function isOvertaken(c: Composer, event: MatchEvent, index: number): boolean {
  const { events } = c.engine;
  if (!isKick(event) && isLostAgain(c, event)) return true;
  if (isKick(event) && !event.ok && events[index + 1]?.type === "offside") return true;
  const isStopped = event.type === "cross" && !event.ok;
  for (let i = index + 1; i < events.length && events[i]!.t <= event.t + staleAfter; i++) {
    const next = events[i]!;
    if (endsPlay.has(next.type) || (isStopped && isKick(next) && next.team === event.team)) return true;
  }
  return false;
}

interface ToldPlay {
  lines: BankLeaf;
  values: () => TemplateValues;
}

/** Metres from his own goal line within which a player plays or wins the ball at the back. */
const atTheBack = 48;
/** and from which on it is up the pitch */
const upThePitch = 62;

/** Metres that a long ball misses its man by. */
const wellOff = 4;

/** Metres across the pitch. */
const toTheOtherWing = 30;

/** Metres with the ball that are worth a word. */
const fewSteps = 4;

/** The minute from which somebody is always in a hurry, unless the match is won: by then who is behind throws everything forward. */
const hurryFrom = 75;

/** The minute from which whoever is behind is. */
export const chaseFrom = 58;

/** Seconds for which a shot is remembered. */
const aMoment = 90;

/** Metres beyond which nobody has played it short. */
const shortWay = 25;

/** Whether the others meant the pass that is cut out for somebody up the pitch. */
function hasGoneForward(c: Composer, { team, t }: MatchEvent, index: number): boolean {
  const pass = c.engine.events
    .slice(Math.max(0, index - 8), index)
    .filter(isKick)
    .at(-1);
  if (pass?.x === undefined || pass.x2 === undefined || pass.team === team || t - pass.t > longestFlight)
    return false;
  const depth = (x: number) => toAttackingCoords(c.engine, pass.team, pass.t, x, 34).ax;
  return depth(pass.x2) > depth(pass.x);
}

/** Whether one of the others' outfield players has the ball next: a keeper may have it for a goal kick. */
function isDefended(c: Composer, { team }: MatchEvent, next: number | undefined): boolean {
  const taker = c.engine.appeared.find(({ def }) => def.id === next);
  return taker !== undefined && taker.team !== team && taker.role !== "GK";
}

function playWorthTelling(c: Composer, event: MatchEvent, index: number): ToldPlay | undefined {
  const { type, t, team, player, other, ok, detail, x = halfwayX, y = 34, x2 = Number.NaN, y2 = 34 } = event;
  const { play } = c.banks;
  // the whistle came while the ball was in the air
  if (isKick(event) && ok === undefined) return undefined;
  const next = isKick(event) ? nextOnTheBall(c, event) : undefined;
  if (ok && next !== undefined && next !== other) return undefined;
  const keeper = keeperName(c, otherTeam(team), t);
  const from = toAttackingCoords(c.engine, team, t, x, y);
  const to = toAttackingCoords(c.engine, team, t, x2, y2);
  const values = () => ({
    who: commentaryPlayerName(c, player),
    oth: commentaryPlayerName(c, other),
    // a bad pass is the keeper's ball only when he gets it
    gk: isKick(event) && !ok && commentaryPlayerName(c, next) !== keeper ? "" : keeper,
    side: Math.abs(to.ay - 34) > 10 ? sideWord(to.ay > 34) : "",
    ...sideValues(c, team),
    // the side, when it can break from there
    own: from.ax < atTheBack ? teamName(c, team) : "",
    // the others, when they are told to wait, and have not just come forward
    idle:
      c.tactics[otherTeam(team)].pressing < 0.5 && shotsBetween(c, t - aMoment, t)[otherTeam(team)] === 0
        ? teamName(c, otherTeam(team))
        : "",
  });
  const received = () => ({ ...values(), who: commentaryPlayerName(c, other ?? player) });
  switch (type) {
    case "tackle":
      if (!ok) return undefined;
      // a keeper is robbed in front of his goal: nobody builds from there, or gets back
      if (commentaryPlayerName(c, other) === keeper) {
        const lines = play.TACKLE.filter((line) => line.includes("{oth"));
        return { lines, values: () => ({ ...values(), tm: "", opp: "", own: "" }) };
      }
      return { lines: from.ax < atTheBack ? [...play.TACKLE, ...play.TACKLE_BACK] : play.TACKLE, values };
    case "interception": {
      const lines = hasGoneForward(c, event, index)
        ? [...play.INTERCEPT, ...play.INTERCEPT_FORWARD]
        : play.INTERCEPT;
      const last = c.lines.at(-1);
      // a listener still has his side on the ball: then the line has to say whose pass it was
      const isTheirs = last?.kind === "flow" && last.team === team;
      return {
        lines: [
          ...(isTheirs ? lines.filter((line) => line.includes("{opp")) : lines),
          ...(hasJustLostIt(c, event) ? play.INTERCEPT_BACK : []),
        ],
        values,
      };
    }
    case "cross":
      if (ok) return { lines: play.CROSS_MET, values };
      // it may have run across the box and out
      return {
        lines: play.CROSS_CLEARED,
        values: () => ({ ...values(), ...(!isDefended(c, event, next) && { opp: "" }) }),
      };
  }
  if (detail === "through") {
    if (!ok) return { lines: play.THROUGH_FAIL, values };
    const behind = isBehindDefence(c, event) ? play.THROUGH_BEHIND : [];
    return { lines: [...play.THROUGH_OK, ...behind], values };
  }
  if (isLongBall(c, event)) {
    const isUp = to.ax > Math.max(upThePitch, from.ax);
    if (!ok) {
      const missed = missedBy(c, event);
      const where = missed > wellOff ? play.LONG_FAIL_OVER : missed < -wellOff ? play.LONG_FAIL_SHORT : [];
      return { lines: [...play.LONG_FAIL, ...where, ...(isUp ? play.LONG_FAIL_UP : [])], values };
    }
    const up = isUp && from.ax < atTheBack ? play.LONG_UP : [];
    const across = Math.abs(to.ay - from.ay) > toTheOtherWing ? play.LONG_ACROSS : [];
    return { lines: [...play.LONG_OK, ...up, ...across], values };
  }
  if (!ok) return undefined;
  const lead = tieMargin(c, team);
  const hasTime =
    lead < 0 ? minuteAt(c, t) < chaseFrom && !isSentForward(c, team, t) : minuteAt(c, t) < hurryFrom;
  const isCalm = hasTime || lead > 2 || lead < -mostToChase;
  if (to.ax > 55 && Math.abs(to.ay - 34) > 22) {
    if (turnsBack(c, event, t + staleAfter)) return undefined;
    return { lines: isCalm ? [...play.WING, ...play.WING_CALM] : play.WING, values: received };
  }
  // who has lost the ball on his way up doesn't defend in numbers
  const attacked = () => ({ ...received(), ...(!areBack(c, event) && { opp: "" }) });
  if (to.ax > 78) return { lines: play.ATTACK, values: attacked };
  // what was lifted isn't played short, and who needs a goal doesn't take his time
  if (to.ax >= 35 || detail === "long" || (!isCalm && lead < 0)) return undefined;
  if ((to.ax - from.ax) ** 2 + (to.ay - from.ay) ** 2 > shortWay ** 2) return undefined;
  if (!chance(c, 0.4)) return undefined;
  const carry = carryBefore(c, event).metres >= fewSteps ? play.BUILD_CARRY : [];
  const calm = isCalm ? [...play.BUILD_CALM, ...carry] : [];
  // nobody waits for the others any more
  const back = isCalm ? play.BUILD_BACK : [];
  const way = to.ax > from.ax ? play.BUILD_ON : back;
  return { lines: [...play.BUILD, ...calm, ...way], values };
}
