import { toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import type { BankLeaf } from "./banks/bank_types.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  keeperName,
  sideValues,
  sideWord,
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
  const seenToItsEnd = engine.t >= event.t + staleAfter && engine.pendingPass?.ev !== event;
  return !seenToItsEnd && !engine.events.slice(index + 1).some(({ type }) => endsPlay.has(type));
}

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
  return () => c.picker.pick(play.lines, play.values());
}

interface ToldPlay {
  lines: BankLeaf;
  values: () => TemplateValues;
}

/** A side keeps the ball for so many passes before anybody counts. */
const longRun = 14;

function playWorthTelling(c: Composer, event: MatchEvent, index: number): ToldPlay | undefined {
  const { type, t, team, player, other, ok, detail, x = 52.5, y = 34, x2 = Number.NaN, y2 = 34 } = event;
  const { play } = c.banks;
  const from = toAttackingCoords(c.engine, team, t, x, y);
  const to = toAttackingCoords(c.engine, team, t, x2, y2);
  const values = () => ({
    who: commentaryPlayerName(c, player),
    oth: commentaryPlayerName(c, other),
    gk: keeperName(c, otherTeam(team), t),
    side: sideWord(to.ay > 34),
    ...sideValues(c, team),
  });
  const received = () => ({ ...values(), who: commentaryPlayerName(c, other ?? player) });
  switch (type) {
    case "tackle":
    case "interception":
      // won at the edge of his own box, or in the others' half
      if (ok === false || (from.ax > 25 && from.ax < 60)) return undefined;
      return { lines: type === "tackle" ? play.TACKLE : play.INTERCEPT, values };
    case "cross":
      return { lines: ok && other !== undefined ? play.CROSS_MET : play.CROSS_CLEARED, values };
  }
  if (detail === "through") return { lines: ok ? play.THROUGH_OK : play.THROUGH_FAIL, values };
  if (detail === "long" && to.ax > 62) return { lines: ok ? play.LONG_OK : play.LONG_FAIL, values };
  if (!ok) return undefined;
  if (to.ax > 78) return { lines: play.ATTACK, values: received };
  if (to.ax > 66 && Math.abs(to.ay - 34) > 22) return { lines: play.WING, values: received };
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
