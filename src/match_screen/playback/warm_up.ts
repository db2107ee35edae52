import { MatchEngine } from "../../engine/match_engine.ts";
import type { Pair } from "../../engine/match_state.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { now } from "../../platform/page.ts";

/** By then a browser has compiled the engine, whose first ticks take it twenty times as long. */
const ticksToWarm = 3000;
/** Milliseconds of a frame in which little else is to do. */
const spareTime = 3;

/**
 * Each call plays on a little, unseen, in another match between the same sides: else the first minute of the real
 * one would stutter on a slow phone.
 */
export function newEngineWarmUp(): (teams: Pair<MatchTeam>) => void {
  let ticksLeft = ticksToWarm;
  let match: MatchEngine | null = null;
  return ([home, away]) => {
    if (ticksLeft === 0) return;
    match ??= new MatchEngine(home, away, 1, { record: true });
    const end = now() + spareTime;
    for (; ticksLeft > 0 && now() < end; ticksLeft--) match.step();
    if (ticksLeft === 0) match = null;
  };
}
