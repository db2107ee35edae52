import { eventIndexAfter, periodStarts, toAttackingCoords } from "../engine/match_clock.ts";
import type { TeamNumber } from "../engine/match_state.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  minuteAt,
  sideValues,
  sideWord,
} from "./composer_state.ts";

const flowWindow = 75;

/** Almost half of the pitch lies outside the middle, so only a far greater share of play is worth a word. */
const mostlyWide = 0.62;

/** Reads the play of the last seconds from the recorded positions. */
export function readPlayFlow(c: Composer, t: number): string {
  const { engine, picker } = c;
  if (periodStarts(engine).some((start) => start > 0 && start <= t && t - start < 40)) return "";
  const frames = engine.frames.slice(
    eventIndexAfter(engine.frames, t - flowWindow),
    eventIndexAfter(engine.frames, t),
  );
  if (frames.length < 5) return "";

  const possession = [0, 0];
  let depth = 0;
  let wide = 0;
  let balance = 0;
  for (const { t: at, poss, data } of frames) {
    const { ax, ay } = toAttackingCoords(engine, poss, at, data[0]!, data[1]!);
    possession[poss]!++;
    depth += ax;
    if (Math.abs(ay - 34) > 18) {
      wide++;
      balance += ay > 34 ? 1 : -1;
    }
  }
  const team: TeamNumber = possession[0]! >= possession[1]! ? 0 : 1;
  const share = possession[team]! / frames.length;
  depth /= frames.length;

  const events = engine.events.slice(
    eventIndexAfter(engine.events, t - flowWindow),
    eventIndexAfter(engine.events, t),
  );
  const passes = events.filter((e) => e.type === "pass" && e.ok);
  const own = passes.filter((e) => e.team === team);
  const longPasses = passes.filter((e) => e.detail === "long").length;
  const shots = events.filter((e) => e.type === "shot");

  const key = (() => {
    if (shots.length >= 2 && shots.some((e) => e.team !== team)) return "tempo";
    if (minuteAt(c, t) > 72 && chance(c, 0.25)) return "tired";
    if (share > 0.68 && own.length > 10) return "poss";
    if (share > 0.58 && depth > 64) return "press";
    if (wide / frames.length > mostlyWide) return "wide";
    if (longPasses >= 5) return "long";
    return depth < 45 && share > 0.55 ? "deep" : "mid";
  })();
  // nothing much happens, and silence can say so too
  if (key === "mid" && chance(c, 0.35)) return "";
  const last = own.at(-1);
  return picker.pick(c.banks.play.FLOW[key], {
    ...sideValues(c, team),
    who: commentaryPlayerName(c, last?.other ?? last?.player),
    side: sideWord(balance >= 0),
  });
}
