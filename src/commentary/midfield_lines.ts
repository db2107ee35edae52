import { halfwayX } from "../engine/constants.ts";
import { toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import { longestFlight, nextOnTheBall } from "./build_up.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  keeperName,
  sideValues,
  sideWord,
  teamName,
} from "./composer_state.ts";
import type { TemplateValues } from "./templates.ts";

/** Seconds after a moment of open play in which a shot, or a flag, would make a remark on it stale. */
const staleAfter = 3;

/** Seconds of silence before a moment of open play can be worth a remark. */
const midfieldPause = 35;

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

/** An occasional remark on play that leads somewhere; its words are drawn when it is really said. */
export function midfieldRemark(c: Composer, event: MatchEvent, index: number): (() => string) | undefined {
  const { t, team } = event;
  if (t >= c.shootoutAt || silenceBefore(c, t) < midfieldPause) return undefined;
  const { events } = c.engine;
  for (let i = index + 1; i < events.length && events[i]!.t <= t + staleAfter; i++) {
    const next = events[i]!;
    if (next.type === "shot" || (next.type === "offside" && next.team === team)) return undefined;
  }
  const play = playWorthTelling(c, event, index);
  if (!play || !chance(c, 0.5)) return undefined;
  return () => {
    if (play.lines === c.banks.play.RUN) c.lastRunAt = t;
    return c.picker.pick(play.lines, play.values());
  };
}

interface ToldPlay {
  lines: BankLeaf;
  values: () => TemplateValues;
}

/** A side keeps the ball for so many passes before anybody counts. */
const longRun = 14;
const runPause = 900;

/** Metres from his own goal line within which a player plays or wins the ball at the back. */
const atTheBack = 48;

/** Metres across the pitch. */
const toTheOtherWing = 30;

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
    gk: type === "pass" && !ok && commentaryPlayerName(c, next) !== keeper ? "" : keeper,
    side: Math.abs(to.ay - 34) > 10 ? sideWord(to.ay > 34) : "",
    ...sideValues(c, team),
    // the side, when it can break from there
    own: from.ax < atTheBack ? teamName(c, team) : "",
  });
  const received = () => ({ ...values(), who: commentaryPlayerName(c, other ?? player) });
  switch (type) {
    case "tackle":
    case "interception":
      // won at the edge of his own box, or in the others' half
      if (ok === false || (from.ax > 25 && from.ax < 60)) return undefined;
      if (type === "interception") return { lines: play.INTERCEPT, values };
      return { lines: from.ax < atTheBack ? [...play.TACKLE, ...play.TACKLE_BACK] : play.TACKLE, values };
    case "cross":
      return { lines: ok ? play.CROSS_MET : play.CROSS_CLEARED, values };
  }
  if (detail === "through") return { lines: ok ? play.THROUGH_OK : play.THROUGH_FAIL, values };
  if (detail === "long" && to.ax > 62) {
    const up = from.ax < atTheBack ? play.LONG_UP : [];
    const across = Math.abs(to.ay - from.ay) > toTheOtherWing ? play.LONG_ACROSS : [];
    return { lines: ok ? [...play.LONG_OK, ...up, ...across] : play.LONG_FAIL, values };
  }
  if (!ok) return undefined;
  if (to.ax > 78) return { lines: play.ATTACK, values: received };
  if (to.ax > 66 && Math.abs(to.ay - 34) > 22) return { lines: play.WING, values: received };
  if (t - c.lastRunAt < runPause) return undefined;
  const n = passesInARow(c, team, index);
  return n >= longRun ? { lines: play.RUN, values: () => ({ ...sideValues(c, team), n }) } : undefined;
}

function passesInARow({ engine }: Composer, team: TeamNumber, index: number): number {
  let n = 0;
  for (let i = index; i >= 0; i--) {
    const { type, team: side, ok } = engine.events[i]!;
    if (side !== team || type !== "pass" || !ok) break;
    n++;
  }
  return n;
}
