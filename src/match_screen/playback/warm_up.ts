import { createMatchCommentary } from "../../commentary/composer.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import type { Pair } from "../../engine/match_state.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { now } from "../../platform/page.ts";
import { GoalNetSim } from "../../stadium/net_sim.ts";

// A browser compiles code only when it has seen it run for a while: until then a tick takes it twenty times as long.

/** After so many it has compiled them. */
const ticks = 3000;
const netSteps = 120;

/** Milliseconds of a frame in which little else is to do. */
const spareTime = 3;

/**
 * Each call plays on a little, unseen, in another match between the same sides, and at last scores. Else the first
 * minute of the real match, and its first goal, would stutter on a slow phone.
 */
export function newWarmUp(): (teams: Pair<MatchTeam>) => void {
  let rehearsal: Iterator<void> | null = null;
  return (teams) => {
    rehearsal ??= rehearse(teams);
    const end = now() + spareTime;
    while (now() < end && !rehearsal.next().done);
  };
}

function* rehearse([home, away]: Pair<MatchTeam>): Generator<void> {
  const match = new MatchEngine(home, away, 1, { record: true });
  const commentary = createMatchCommentary(match);
  for (let i = 0; i < ticks; i++) {
    yield match.step();
    if (i % 50 === 0) yield commentary.update(match.t);
  }
  const net = new GoalNetSim();
  net.start({ u: 0, v: 1, z: 1, vu: 20, vv: 2, vz: 1 }, null);
  for (let i = 0; i < netSteps; i++) yield net.step();
}
