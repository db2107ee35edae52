/*
 * Changes tactics and asks for substitutions, for each side that has these switched on. Tactics
 * follow the lead over both legs, the minute and balls lost in the own third; substitutions follow
 * stamina and bookings. The match log serves as memory: the late changes for attack, all-in and
 * defence are looked up there by label before they are made.
 */
import { isDefenderRole } from "../model/positions.ts";
import type { Tactics } from "../model/tactics.ts";
import { staminaScale } from "./constants.ts";
import { matchMinute } from "./match_clock.ts";
import type { EnginePlayer, MatchState, TeamNumber } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";
import { firstLegLead } from "./queries.ts";
import { ownThirdLosses } from "./statistics.ts";
import { findReplacement, maxSubs, pendingFor, requestSub } from "./substitutions.ts";
import { setTactics } from "./tactic_changes.ts";

/** The built-in manager's look at the match, once a minute. */
export function aiManage(m: MatchState): void {
  // the kick that decides a shoot-out ends the match before he looks
  if (m.shootout || m.finished) return;
  const minute = matchMinute(m, m.t);
  for (const team of [0, 1] as const) {
    if (m.ai.tactics[team]) adaptTactics(m, team, minute);
    if (m.ai.subs[team]) bringFreshLegs(m, team, minute);
  }
}

/** At most one change at a time. */
function adaptTactics(m: MatchState, team: TeamNumber, minute: number): void {
  const { mentality, pressing, line, tempo, directness } = m.teams[team].tactics;
  // After a first leg lost by one, a 1-0 lead counts as level and sets off neither attack nor
  // defence.
  const lead = m.score[team] - m.score[otherTeam(team)] + firstLegLead(m, team);
  const change = (label: string, tactics: Partial<Tactics>) => setTactics(m, team, tactics, label);

  // The order matters: a side that falls behind in minute 80 gets this change first and goes all
  // in at a later look.
  if (minute >= 60 && lead < 0 && !hasChanged(m, team, "ai-attack")) {
    change("ai-attack", {
      mentality: Math.min(0.95, mentality + 0.25),
      tempo: Math.min(0.95, tempo + 0.15),
      pressing: Math.min(0.95, pressing + 0.15),
    });
  } else if (minute >= 75 && lead < 0 && !hasChanged(m, team, "ai-allin")) {
    change("ai-allin", {
      mentality: 0.95,
      directness: Math.min(0.9, directness + 0.25),
      line: Math.min(0.9, line + 0.15),
    });
  } else if (minute >= 80 && lead === 1 && !hasChanged(m, team, "ai-defend")) {
    change("ai-defend", {
      mentality: Math.max(0.05, mentality - 0.3),
      line: Math.max(0.05, line - 0.2),
      tempo: Math.max(0.1, tempo - 0.15),
    });
  } else if (
    minute >= 15 &&
    m.t - m.lastAdapt[team] > 600 &&
    directness < 0.7 &&
    ownThirdLosses(m, team, m.t - 900, m.t) >= 6
  ) {
    // This change may come again, more than ten minutes later and while directness is below 0.7:
    // 0.3 goes to 0.6, then to 0.9.
    m.lastAdapt[team] = m.t;
    change("directness:+", { directness: Math.min(0.9, directness + 0.3) });
  }
}

/**
 * The label must match the one handed to setTactics exactly, or the change would be made again at
 * the next look.
 */
function hasChanged({ events }: MatchState, team: TeamNumber, label: string): boolean {
  return events.some((event) => event.type === "tactic" && event.team === team && event.detail === label);
}

function bringFreshLegs(m: MatchState, team: TeamNumber, minute: number): void {
  const windows = m.subWindows[team];
  // Without a window so far, the six-minute wait counts as over.
  const lastWindow = windows[windows.length - 1] ?? -Infinity;
  if (minute < 58 || m.t - lastWindow < 360) return;
  if (m.subsMade[team] >= maxSubs(m) || pendingFor(m, team).length > 0) return;
  // filter makes a new array, so the sort leaves m.active in its order.
  const tired = m.active[team]
    .filter((player) => !player.keeper && needsRest(player, minute))
    .sort((one, other) => one.stamina - other.stamina)
    .slice(0, minute > 75 ? 2 : 1);
  for (const player of tired) {
    const substitute = findReplacement(m, player);
    if (substitute) requestSub(m, team, player.def.id, substitute.id);
  }
}

function needsRest({ stamina, yellow, slot }: EnginePlayer, minute: number): boolean {
  // After minute 65 a booked defender qualifies however fresh he is.
  return stamina < 1 - 0.32 * staminaScale || (minute > 65 && yellow > 0 && isDefenderRole(slot.role));
}
