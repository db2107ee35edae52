import { toAttackingCoords } from "../engine/match_clock.ts";
import type { MatchEvent } from "../engine/match_state.ts";
import { otherTeam } from "../engine/pitch.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  keeperName,
  sideValues,
  sideWord,
} from "./composer_state.ts";

/** Seconds after a moment of open play in which a shot would make a remark on it stale. */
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
  const seenToItsEnd = engine.t >= event.t + staleAfter && engine.pendingPass?.ev !== event;
  return !seenToItsEnd && !engine.events.slice(index + 1).some(({ type }) => endsPlay.has(type));
}

const endsPlay = new Set<MatchEvent["type"]>(["shot", "halftime", "extratime", "ethalftime", "shootout"]);

/** An occasional remark on a pass, a cross, a tackle or an interception. */
export function midfieldLine(c: Composer, event: MatchEvent, index: number): string {
  const { t } = event;
  const silence = silenceBefore(c, t);
  if (t >= c.shootoutAt || silence < midfieldPause || shotFollows(c, t, index)) return "";
  return chance(c, Math.min(0.6, (silence - 10) / 55)) ? describePlay(c, event) : "";
}

function shotFollows(c: Composer, t: number, index: number): boolean {
  const { events } = c.engine;
  for (let i = index + 1; i < events.length && events[i]!.t <= t + staleAfter; i++) {
    if (events[i]!.type === "shot") return true;
  }
  return false;
}

function describePlay(c: Composer, { type, t, team, player, other, ok, detail, x2, y2 }: MatchEvent): string {
  const { picker } = c;
  const { P } = c.banks;
  const target = toAttackingCoords(c.engine, team, t, x2 ?? Number.NaN, y2 ?? 34);
  const values = {
    who: commentaryPlayerName(c, player),
    oth: commentaryPlayerName(c, other),
    gk: keeperName(c, otherTeam(team), t),
    ...sideValues(c, team),
  };
  const withSide = { ...values, side: sideWord(target.ay > 34) };

  switch (type) {
    case "tackle":
      return ok ? picker.pick("mc-tk", P.TACKLE, values) : "";
    case "interception":
      return picker.pick("mc-in", P.INTERCEPT, values);
    case "cross":
      return ok && values.oth
        ? picker.pick("mc-cr-ok", P.CROSS_MET, values)
        : picker.pick("mc-cr-no", P.CROSS_CLEARED, values);
  }
  if (detail === "through") {
    return ok
      ? picker.pick("mc-th-ok", P.THROUGH_OK, values)
      : picker.pick("mc-th-no", P.THROUGH_FAIL, values);
  }
  if (detail === "long" && y2 !== undefined) {
    return ok ? picker.pick("mc-lg-ok", P.LONG_OK, withSide) : picker.pick("mc-lg-no", P.LONG_FAIL, withSide);
  }
  if (!ok) return "";
  const received = { ...withSide, who: values.oth || values.who };
  if (target.ax > 78) return picker.pick("mc-at", P.ATTACK, received);
  if (target.ax > 55 && Math.abs(target.ay - 34) > 22) return picker.pick("mc-wg", P.WING, received);
  if (target.ax < 35) return picker.maybe(0.4, "mc-bd", P.BUILD, values);
  return "";
}
