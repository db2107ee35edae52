import { newTeamMatchStats } from "../../engine/event_log.ts";
import { eventIndexAfter } from "../../engine/match_clock.ts";
import type { MatchEvent, Pair, TeamMatchStats } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import type { MatchRun } from "../state.ts";
import { playbackFinished } from "./playback.ts";

/**
 * Both sides' statistics as far as the match has been shown. The engine is ahead, so this is its last copy from
 * before the playback time, with what has happened since: a goal must not stand beside no shots.
 */
export function statsNow(match: MatchRun): Readonly<Pair<TeamMatchStats>> {
  const { playbackTime, engine } = match;
  const { stats, statsAt, events } = engine;
  if (playbackFinished(match)) return stats;
  const copy = statsAt[eventIndexAfter(statsAt, playbackTime) - 1];
  const live: Pair<TeamMatchStats> = copy
    ? [{ ...copy.stats[0] }, { ...copy.stats[1] }]
    : [newTeamMatchStats(), newTeamMatchStats()];
  /** shots since the copy that may still be on target: the copy knows of its own */
  const open: Pair<boolean> = [false, false];
  for (let i = eventIndexAfter(events, (copy?.t ?? 0) - 1e-6); i < events.length; i++) {
    if (events[i]!.t > playbackTime) break;
    countEvent(live, open, events[i]!);
  }
  return live;
}

function countEvent(
  live: Pair<TeamMatchStats>,
  open: Pair<boolean>,
  { type, team, xg = 0 }: MatchEvent,
): void {
  const own = live[team];
  switch (type) {
    case "shot":
      own.shots++;
      own.xg += xg;
      open[team] = true;
      break;
    case "goal":
      own.goals++;
      endShot(live, open, team);
      break;
    case "save":
      own.saves++;
      endShot(live, open, otherTeam(team));
      break;
    case "corner":
      own.corners++;
      break;
    case "foul":
      own.fouls++;
      break;
    case "yellow":
      own.yellows++;
      break;
    case "red":
      own.reds++;
      break;
    case "offside":
      own.offsides++;
      break;
  }
}

function endShot(live: Pair<TeamMatchStats>, open: Pair<boolean>, team: 0 | 1): void {
  if (open[team]) live[team].onTarget++;
  open[team] = false;
}
