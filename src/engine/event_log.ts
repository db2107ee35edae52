import type {
  MatchEvent,
  MatchEventFields,
  MatchEventType,
  MatchState,
  TeamMatchStats,
  TeamNumber,
} from "./match_state.ts";

/** The logged event is returned: a pass learns later whether it arrived. */
export function logEvent(
  m: MatchState,
  type: MatchEventType,
  team: TeamNumber,
  fields: MatchEventFields = {},
): MatchEvent {
  // every event has all fields in one order, which keeps readers of the log fast
  const event: MatchEvent = {
    t: m.t,
    type,
    team,
    player: fields.player,
    other: fields.other,
    x: fields.x,
    y: fields.y,
    x2: fields.x2,
    y2: fields.y2,
    ok: fields.ok,
    xg: fields.xg,
    assist: fields.assist,
    detail: fields.detail,
    ctx: fields.ctx,
    tech: fields.tech,
    foot: fields.foot,
    weak: fields.weak,
  };
  m.events.push(event);
  return event;
}

export function newTeamMatchStats(): TeamMatchStats {
  return {
    goals: 0,
    shots: 0,
    onTarget: 0,
    xg: 0,
    passes: 0,
    passesOk: 0,
    crosses: 0,
    fouls: 0,
    yellows: 0,
    reds: 0,
    corners: 0,
    offsides: 0,
    saves: 0,
    tackles: 0,
    possession: 0,
  };
}
