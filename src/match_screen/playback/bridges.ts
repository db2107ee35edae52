/*
 * Carries playback over a gap between two recorded frames while play is stopped. A bridge is
 * planned once from the events around the gap: what was decided, how long to hold the picture, how
 * long to move on, and whether a replay, a celebration or a dressing room belongs to it. It then
 * lives in `match.activeStoppage`, where each step advances either the replay or `elapsed` and
 * derives the playback time from it. The time runs through the hold first and the move second, and
 * the functions at the end read the same values to tell what is to be seen.
 */
import type { MatchEvent, MatchEventType } from "../../engine/match_state.ts";
import { leavesInjured } from "../../engine/queries.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import type { MatchRun, MatchScreen } from "../state.ts";
import { planCelebration } from "./celebration.ts";
import { lastKnownPosition, offsideLineAt, slotOfPlayer } from "./frame_queries.ts";
import { frameIndexAt } from "./frames.ts";
import { computeReplayWindow, type MatchMoment, passToOffside, pickReplay } from "./moments.ts";
import {
  activeMoment,
  eventPause,
  holdAfterMiss,
  injuryHoldSeconds,
  isPeriodBreak,
  minMoveSeconds,
} from "./pacing.ts";
import { refreshMatchMoments, startBridgeReplay, stepReplay } from "./replays.ts";
import type { DecisionKind, StoppageBridge, StoppageDecision } from "./stoppage.ts";

/**
 * Plans the bridge from frame `i` to the next; both frames must exist. Nothing is stored here,
 * that is left to `stepStoppageBridge`.
 */
export function buildStoppageBridge(screen: MatchScreen, i: number): StoppageBridge {
  const { match, keyMomentsMode, chosenSpeed } = screen;
  // Has to come before the moments are read, as both the hold after a miss and the replay are
  // chosen from them.
  refreshMatchMoments(match);
  const { engine, momentLog } = match;
  const { moments, replayed: seen } = momentLog;
  const from = engine.frames[i]!.t;
  const to = engine.frames[i + 1]!.t;
  const stop = eventsOfStop(match, from, to);
  let decision = findDecision(match, i, stop);
  const { replays: level, late } = match.pace.reduction;
  let { hold, move } = eventPause(decision?.kind, keyMomentsMode, chosenSpeed, late);
  if (!decision) hold = Math.max(hold, holdAfterMiss(moments, from));

  // A break gets no replay when it is the decision itself. When a card in the same stop outweighs
  // it, the replay is still possible.
  const replayable = !decision || !(isPeriodBreak(decision.kind) || decision.kind === "pen");
  const replayed = replayable ? pickReplay(moments, from, to, seen, level) : null;
  const replay = replayed && computeReplayWindow(replayed, late);
  // the whistle of a break may come after the last frame, and has to be heard before the dressing room opens
  const whistle = stop.halftime ?? stop.extratime ?? stop.ethalftime;
  // With a last frame at 100 and a whistle at 100.1 the bridge starts at 100.1. The clamp keeps a
  // whistle from outside the gap from moving the start beyond either frame.
  const stoppedAt = clamp(whistle?.t ?? from, from, to);
  if (decision?.hurt) hold = Math.max(hold, injuryHoldSeconds);

  if (keyMomentsMode && !replay && !isBigStop(moments, from, to, level)) {
    // a routine stop is not worth anybody's time
    if ((decision?.kind === "yellow" || decision?.kind === "offside") && !decision.hurt) {
      decision = null;
      hold = 0;
    }
    // Also reached by stops that had no decision from the start; a hold of more than half a
    // second, as after a miss, keeps its normal move.
    if (!decision && hold <= 0.5) move = minMoveSeconds;
  }
  return {
    i,
    elapsed: 0,
    hold,
    move,
    from: stoppedAt,
    gap: to - stoppedAt,
    decision,
    room: stop.halftime ? "half" : stop.extratime ? "et" : null,
    replay,
    replayDone: false,
    celebration: decision?.kind === "goal" ? planCelebration(match, i, stop.goal!) : null,
  };
}

const isBigStop = (moments: readonly MatchMoment[], from: number, to: number, level: number): boolean =>
  activeMoment(to, moments, level) !== null || activeMoment(from, moments, level) !== null;

type EventsOfStop = Partial<Record<MatchEventType, MatchEvent>>;

/** The first event of each type around the cut. */
function eventsOfStop({ engine, eventCursor }: MatchRun, from: number, to: number): EventsOfStop {
  const found: EventsOfStop = {};
  // Begins a few events before the cursor, because events of this stop may already have been
  // passed. Leaving the loop at the first late event relies on the events being in order of time.
  for (let i = Math.max(0, eventCursor - 12); i < engine.events.length; i++) {
    const event = engine.events[i]!;
    if (event.t > to + 0.05) break;
    // An event up to 0.25 s before the last frame still belongs to the stop: 99.9 counts for a
    // frame at 100.
    if (event.t >= from - 0.25) found[event.type] ??= event;
  }
  return found;
}

/**
 * Chooses one decision by rank: a penalty with a place, then a card, offside, goal, half time, the
 * other breaks and last `pen`. An injury is added to whichever was found, or stands alone.
 */
function findDecision(match: MatchRun, i: number, stop: EventsOfStop): StoppageDecision | null {
  const { engine } = match;
  const { frames } = engine;
  const stopped = ({ player }: MatchEvent) => {
    const slot = slotOfPlayer(engine, player);
    // Searches back over earlier frames, since a player sent off or replaced may be missing from
    // frame `i`.
    return { slot, id: player, pos: lastKnownPosition(frames, i, slot) };
  };
  const withPlace = (event: MatchEvent) => {
    const { slot, id, pos } = stopped(event);
    // Without a known position the key `pos` is left out altogether, not set to null.
    return { slot, id, ...(pos && { pos }) };
  };

  let decision: StoppageDecision | null = null;
  const card = stop.red ?? stop.yellow;
  if (card) {
    const place = withPlace(card);
    const colour = stop.red ? "red" : "yellow";
    const second = stop.red !== undefined && stop.yellow?.player === stop.red.player;
    const { slot, id } = place;
    decision = {
      kind: colour,
      team: card.team,
      ...place,
      card: { colour, second, team: card.team, slot, id },
    };
  }
  const { penalty, offside, goal, halftime, pen, injury } = stop;
  const breakEvent = stop.extratime ?? stop.ethalftime ?? stop.shootout;
  if (penalty && penalty.x !== undefined && penalty.y !== undefined) {
    // Spreading the earlier decision keeps the card and its player, while kind and team now come
    // from the penalty.
    decision = { ...decision, kind: "penalty", team: penalty.team, spot: { x: penalty.x, y: penalty.y } };
  } else if (decision) {
    // the card says it all
  } else if (offside) {
    const pass = passToOffside(engine.events, engine.events.indexOf(offside));
    // Offside is judged when the ball is played, so line and ghost are taken at the time of the
    // pass; without a pass the last frame before the gap serves.
    const t = pass?.t ?? frames[i]!.t;
    const place = withPlace(offside);
    const ghost = lastKnownPosition(frames, frameIndexAt(frames, t), place.slot);
    decision = {
      kind: "offside",
      team: offside.team,
      ...place,
      ...(ghost && { ghost }),
      line: offsideLineAt(engine, offside.team, t),
    };
  } else if (goal) decision = { kind: "goal", team: goal.team };
  else if (halftime) decision = { kind: "halftime", team: 0 };
  else if (breakEvent) decision = { kind: breakEvent.type as DecisionKind, team: breakEvent.team };
  else if (pen) decision = { kind: "pen", team: pen.team, id: pen.player, kick: pen };

  if (injury) {
    const { slot, id, pos } = stopped(injury);
    // An injured player whose position is unknown adds nothing to the decision.
    if (pos) {
      const hurt = { slot, id, pos, team: injury.team, carried: leavesInjured(engine, injury) };
      decision = decision
        ? { ...decision, hurt }
        : { kind: "injury", team: injury.team, slot, id, pos, hurt };
    }
  }
  return decision;
}

// ---- Running it ----

/** Share of the gap that is crossed. A break jumps while the picture is dark. */
export function bridgeProgress({ decision, elapsed, hold, move }: StoppageBridge): number {
  // The jump comes at the middle of the move, exactly when `breakDarkness` is at its peak, so the
  // change of places is hidden.
  if (isPeriodBreak(decision?.kind)) return elapsed >= hold + move / 2 ? 1 : 0;
  const moved = ease((elapsed - hold) / move);
  // While the decision is held, 8 % of the gap creeps by, so the picture is not frozen: 1 s into a
  // hold of 2 s this part is 0.04. The move brings the other 92 %.
  return hold > 0 ? 0.08 * Math.min(1, elapsed / hold) + 0.92 * moved : moved;
}

/** Plays a frame of the stoppage after frame `i`. A dressing room that is due is returned, not opened. */
export function stepStoppageBridge(screen: MatchScreen, i: number, dt: number): "half" | "et" | null {
  const { match } = screen;
  let bridge = match.activeStoppage;
  // True for a missing bridge as well as for one left from another gap; otherwise the plan is
  // kept, with its elapsed time.
  if (bridge?.i !== i) {
    bridge = buildStoppageBridge(screen, i);
    match.activeStoppage = bridge;
  }
  // Asked before the time advances: while a room is due the bridge stands still, until the scene
  // is marked in `scenesDone`.
  const due = roomDue(match, bridge);
  if (!due && !screen.playbackPaused) {
    if (match.activeReplay) stepReplay(match, dt);
    else bridge.elapsed += dt;
    // The replay comes between hold and move. `elapsed` does not grow while it runs, so the move
    // follows afterwards in full.
    if (!match.activeReplay && !bridge.replayDone && bridge.elapsed >= bridge.hold) {
      startBridgeReplay(match, bridge);
    }
  }
  match.playbackTime = bridge.from + bridge.gap * bridgeProgress(bridge);
  return due;
}

function roomDue(match: MatchRun, { room, decision, elapsed, hold }: StoppageBridge): "half" | "et" | null {
  if (match.activeReplay) return null;
  // Half time as the decision opens its room at once. Behind another decision, such as a red card,
  // it waits until the hold is over, as extra time does in any case.
  if (room === "half" && !match.scenesDone.halfTime && (decision?.kind === "halftime" || elapsed >= hold))
    return "half";
  return room === "et" && !match.scenesDone.extraTime && elapsed >= hold ? "et" : null;
}

/** Lets playback run on when the gap is crossed. */
export function endCrossedBridge(match: MatchRun): void {
  const bridge = match.activeStoppage;
  if (bridge && bridge.elapsed >= bridge.hold + bridge.move && !match.activeReplay)
    leaveBridge(match, bridge);
}

export function leaveBridge(match: MatchRun, bridge: StoppageBridge): void {
  // Takes the recorded time itself, so that playback goes on exactly at the frame after the gap;
  // `bridgedCut` notes which gap has been dealt with.
  match.playbackTime = match.engine.frames[bridge.i + 1]!.t;
  match.bridgedCut = bridge.i;
  match.activeStoppage = null;
}

// ---- What is seen of it ----

/** The stretcher carries him. */
export function isStretchered({ activeStoppage, activeReplay }: MatchRun, slot: number): boolean {
  const hurt = activeStoppage?.decision?.hurt;
  // Holds through hold and move alike, but not during a replay, which shows the play before the
  // stop.
  return (
    hurt?.slot === slot &&
    hurt.carried &&
    !activeReplay &&
    activeStoppage!.elapsed < activeStoppage!.hold + activeStoppage!.move
  );
}

/** Sent off, he leaves while the others take their places for the free kick. */
export function isWalkingOff({ activeStoppage, activeReplay }: MatchRun, slot: number): boolean {
  const card = activeStoppage?.decision?.card;
  return (
    card?.slot === slot &&
    card.colour === "red" &&
    !activeReplay &&
    activeStoppage!.elapsed > activeStoppage!.hold
  );
}

/** 1 while the decision is held, then fading over half the move. */
export function decisionOverlayAlpha({ elapsed, hold, move }: StoppageBridge): number {
  // With a hold of 2 s and a move of 1 s, the value at 2.25 s is 0.5.
  return elapsed <= hold ? 1 : clamp(1 - (elapsed - hold) / (move / 2), 0, 1);
}

/** How dark the picture is while the sides change ends. */
export function breakDarkness({ decision, elapsed, hold, move }: StoppageBridge): number {
  if (!isPeriodBreak(decision?.kind) || elapsed <= hold) return 0;
  // Rises evenly from 0 at the end of the hold to 0.92 at half the move and falls back to 0; a
  // quarter of the way in it is 0.46.
  return 0.92 * (1 - Math.abs(2 * Math.min(1, (elapsed - hold) / move) - 1));
}
