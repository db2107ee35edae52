import { logEvent } from "./event_log.ts";
import type { MatchState, TeamNumber } from "./match_state.ts";
import { firstLegLead } from "./queries.ts";

/** The final whistle. */
export function end(m: MatchState): void {
  if (m.knockout) m.winner = knockoutWinner(m);
  logEvent(m, "fulltime", 0);
  m.finished = true;
}

/** Goals of both legs decide, then the shoot-out; away goals do not count. */
function knockoutWinner(m: MatchState): TeamNumber {
  const { score, pens } = m;
  const lead = score[0] - score[1] + firstLegLead(m, 0) || pens[0] - pens[1];
  return lead > 0 ? 0 : 1;
}
