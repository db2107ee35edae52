import type { MatchEvent, MatchEventType, Point, TeamNumber } from "../../engine/match_state.ts";
import { leavesInjured } from "../../engine/queries.ts";
import { clamp } from "../../model/clamp.ts";
import { ease } from "../../model/ease.ts";
import type { OfficialsOverride } from "../../stadium/officials.ts";
import type { MatchRun, MatchScreen } from "../state.ts";
import { celebrationLayout, easeToward } from "./celebration.ts";
import {
  isKeeperSlot,
  lastKnownPosition,
  offsideLineAt,
  type PlayedMoment,
  playerSlots,
  slotOfPlayer,
  slotPosition,
  teamOfSlot,
} from "./frame_queries.ts";
import { frameIndexAt } from "./frames.ts";
import {
  computeReplayWindow,
  type MatchMoment,
  passToOffside,
  pickReplay,
  type ReplayWindow,
} from "./moments.ts";
import {
  activeMoment,
  eventPause,
  holdAfterMiss,
  injuryHoldSeconds,
  isPeriodBreak,
  minMoveSeconds,
} from "./pacing.ts";
import { refreshMatchMoments, startBridgeReplay, stepReplay } from "./replays.ts";

type DecisionKind =
  | "red"
  | "yellow"
  | "penalty"
  | "offside"
  | "goal"
  | "halftime"
  | "extratime"
  | "ethalftime"
  | "shootout"
  | "pen"
  | "injury";

/** A player at a stoppage: his slot, id and place. */
interface StoppedPlayer {
  slot: number;
  id: number | undefined;
  pos: Point;
}

export interface ShownCard {
  colour: "yellow" | "red";
  /** the second yellow card, and so a red one */
  second: boolean;
  team: TeamNumber;
  slot: number;
  id: number | undefined;
}

/** Why play has stopped, as it is shown. */
export interface StoppageDecision {
  kind: DecisionKind;
  /** the side carded, awarded, offside, scoring, kicking or hurt */
  team: TeamNumber;
  slot?: number;
  id?: number | undefined;
  card?: ShownCard;
  /** of the player it is about, as play stopped */
  pos?: Point;
  /** of the penalty */
  spot?: Point;
  /** where the offside player and the line were when the ball was played to him */
  ghost?: Point;
  line?: number;
  /** an injury may join any other decision; who has no replacement is not carried off */
  hurt?: StoppedPlayer & { team: TeamNumber; carried: boolean };
  /** the shoot-out kick */
  kick?: MatchEvent;
  /** where the referee stands for it, found when it is first needed */
  refAt?: Point;
}

export interface CelebrationPlan {
  from: (Point | null)[];
  to: (Point | null)[];
  speeds: number[];
  scorer: number;
  scoring: TeamNumber;
  /** goal line behind the ball, and where the ball crossed it */
  goalX: number;
  ballY: number;
  goal: MatchEvent;
  moment: MatchMoment | null;
}

/** How playback crosses a cut between two recorded frames. */
export interface StoppageBridge {
  /** the frame before the cut */
  i: number;
  /** real seconds into it, without pauses and replays; for which it stands still; for which it moves on */
  elapsed: number;
  hold: number;
  move: number;
  /** match time at which play stopped, and the seconds from there to the next frame */
  from: number;
  gap: number;
  decision: StoppageDecision | null;
  /** the dressing room that belongs to the break */
  room: "half" | "et" | null;
  replay: ReplayWindow | null;
  replayDone: boolean;
  celebration: CelebrationPlan | null;
}

export function buildStoppageBridge(screen: MatchScreen, i: number): StoppageBridge {
  const { match, keyMomentsMode, chosenSpeed } = screen;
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

  const replayable = !decision || !(isPeriodBreak(decision.kind) || decision.kind === "pen");
  const replayed = replayable ? pickReplay(moments, from, to, seen, level) : null;
  const replay = replayed && computeReplayWindow(replayed, late);
  // the whistle of a break may come after the last frame, and has to be heard before the dressing room opens
  const whistle = stop.halftime ?? stop.extratime ?? stop.ethalftime;
  const stoppedAt = clamp(whistle?.t ?? from, from, to);
  if (decision?.hurt) hold = Math.max(hold, injuryHoldSeconds);

  if (keyMomentsMode && !replay && !isBigStop(moments, from, to, level)) {
    // a routine stop is not worth anybody's time
    if ((decision?.kind === "yellow" || decision?.kind === "offside") && !decision.hurt) {
      decision = null;
      hold = 0;
    }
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
  for (let i = Math.max(0, eventCursor - 12); i < engine.events.length; i++) {
    const event = engine.events[i]!;
    if (event.t > to + 0.05) break;
    if (event.t >= from - 0.25) found[event.type] ??= event;
  }
  return found;
}

function findDecision(match: MatchRun, i: number, stop: EventsOfStop): StoppageDecision | null {
  const { engine } = match;
  const { frames } = engine;
  const stopped = ({ player }: MatchEvent) => {
    const slot = slotOfPlayer(engine, player);
    return { slot, id: player, pos: lastKnownPosition(frames, i, slot) };
  };
  const withPlace = (event: MatchEvent) => {
    const { slot, id, pos } = stopped(event);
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
    decision = { ...decision, kind: "penalty", team: penalty.team, spot: { x: penalty.x, y: penalty.y } };
  } else if (decision) {
    // the card says it all
  } else if (offside) {
    const pass = passToOffside(engine.events, engine.events.indexOf(offside));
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
    if (pos) {
      const hurt = { slot, id, pos, team: injury.team, carried: leavesInjured(engine, injury) };
      decision = decision
        ? { ...decision, hurt }
        : { kind: "injury", team: injury.team, slot, id, pos, hurt };
    }
  }
  return decision;
}

// ---- The celebration ----

function planCelebration({ engine, momentLog }: MatchRun, i: number, goal: MatchEvent): CelebrationPlan {
  const frame = engine.frames[i]!;
  const slots = Array.from({ length: playerSlots }, (_, slot) => slot);
  const from = slots.map((slot) => slotPosition(frame, slot));
  const ball = { x: frame.data[0]!, y: frame.data[1]! };
  const goalX = ball.x > 52.5 ? 105 : 0;
  const scorer = scorerSlot(engine, from, goal, ball);
  const to = celebrationLayout(from, slots.map(teamOfSlot), slots.map(isKeeperSlot), scorer, goalX);
  const speeds = slots.map((slot) => {
    const a = from[slot];
    const b = to[slot];
    return a && b ? clamp(Math.hypot(b.x - a.x, b.y - a.y) / 1.9, 1.5, 8.5) : 0;
  });
  const moment = momentLog.moments.find(
    ({ kind, outcome, end }) => kind === "shot" && outcome === "goal" && Math.abs(end - goal.t) <= 0.05,
  );
  return {
    from,
    to,
    speeds,
    scorer,
    scoring: goal.team,
    goalX,
    ballY: ball.y,
    goal,
    moment: moment ?? null,
  };
}

/** After an own goal, the nearest player of the side that profits runs off to celebrate. */
function scorerSlot(
  engine: MatchRun["engine"],
  from: readonly (Point | null)[],
  { team, player }: MatchEvent,
  ball: Point,
): number {
  const slot = slotOfPlayer(engine, player);
  if (slot >= 0 && from[slot] && teamOfSlot(slot) === team) return slot;
  let nearest = -1;
  let least = Infinity;
  from.forEach((position, candidate) => {
    if (!position || teamOfSlot(candidate) !== team || isKeeperSlot(candidate)) return;
    const distance = Math.hypot(position.x - ball.x, position.y - ball.y);
    if (distance >= least) return;
    least = distance;
    nearest = candidate;
  });
  return nearest;
}

/** Where a player is while a goal is celebrated, and on the way back to the restart. */
export function celebrationPosition(match: MatchRun, bridge: StoppageBridge, slot: number): Point | null {
  const { celebration, elapsed, hold, move, i } = bridge;
  if (!celebration) return null;
  const ran = clamp(Math.min(elapsed, hold) - 0.35, 0, Infinity);
  const there = easeToward(celebration.from[slot]!, celebration.to[slot]!, celebration.speeds[slot]!, ran);
  const back = elapsed > hold ? slotPosition(match.engine.frames[i + 1], slot) : null;
  if (!there || !back) return there;
  const share = ease((elapsed - hold) / move);
  return { x: there.x + (back.x - there.x) * share, y: there.y + (back.y - there.y) * share };
}

// ---- Running it ----

/** Share of the gap that is crossed. A break jumps while the picture is dark. */
export function bridgeProgress({ decision, elapsed, hold, move }: StoppageBridge): number {
  if (isPeriodBreak(decision?.kind)) return elapsed >= hold + move / 2 ? 1 : 0;
  const moved = ease((elapsed - hold) / move);
  return hold > 0 ? 0.08 * Math.min(1, elapsed / hold) + 0.92 * moved : moved;
}

/** Plays a frame of the stoppage after frame `i`. A dressing room that is due is returned, not opened. */
export function stepStoppageBridge(screen: MatchScreen, i: number, dt: number): "half" | "et" | null {
  const { match } = screen;
  let bridge = match.activeStoppage;
  if (bridge?.i !== i) {
    bridge = buildStoppageBridge(screen, i);
    match.activeStoppage = bridge;
  }
  const due = roomDue(match, bridge);
  if (!due && !screen.playbackPaused) {
    if (match.activeReplay) stepReplay(match, dt);
    else bridge.elapsed += dt;
    if (!match.activeReplay && !bridge.replayDone && bridge.elapsed >= bridge.hold) {
      startBridgeReplay(match, bridge);
    }
  }
  match.playbackTime = bridge.from + bridge.gap * bridgeProgress(bridge);
  return due;
}

function roomDue(match: MatchRun, { room, decision, elapsed, hold }: StoppageBridge): "half" | "et" | null {
  if (match.activeReplay) return null;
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
  match.playbackTime = match.engine.frames[bridge.i + 1]!.t;
  match.bridgedCut = bridge.i;
  match.activeStoppage = null;
}

// ---- The officials at a stoppage ----

const override: OfficialsOverride = {};

/** What the decision asks of referee and assistants while it is shown. */
export function officialsOverride({ activeStoppage, shown }: MatchRun): OfficialsOverride | null {
  const decision = activeStoppage?.decision;
  if (!decision || activeStoppage.elapsed > activeStoppage.hold) return null;
  if (!decision.refAt) {
    if (decision.spot) decision.refAt = refereeStandOff(shown, decision.spot, 3.2);
    else if (decision.card && decision.pos) decision.refAt = refereeStandOff(shown, decision.pos, 3);
  }
  override.ref = decision.refAt;
  override.flag =
    decision.kind === "offside" && decision.line !== undefined
      ? { side: decision.line < 52.5 ? 0 : 1, x: decision.line }
      : undefined;
  return override;
}

/** Toward the middle of the pitch, and aside where somebody stands in the way. */
export function refereeStandOff(
  { players }: Pick<PlayedMoment, "players">,
  spot: Point,
  distance: number,
): Point {
  const straight = Math.atan2(34 - spot.y, 52.5 - spot.x);
  let first: Point | null = null;
  for (let turn = 0; turn < 12; turn++) {
    const angle = straight + (turn % 2 ? 1 : -1) * Math.ceil(turn / 2) * (Math.PI / 6);
    const point = {
      x: clamp(spot.x + distance * Math.cos(angle), 0.5, 104.5),
      y: clamp(spot.y + distance * Math.sin(angle), 0.5, 67.5),
    };
    first ??= point;
    if (!players.some((player) => player && Math.hypot(player.x - point.x, player.y - point.y) < 1.5))
      return point;
  }
  return first!;
}

/** Match seconds by which the officials move while the gap is crossed. */
export const officialsSpeed = ({ gap, hold, move }: StoppageBridge): number =>
  Math.max(5, gap / (hold + move));

/** The stretcher carries him. */
export function isStretchered({ activeStoppage }: MatchRun, slot: number): boolean {
  const hurt = activeStoppage?.decision?.hurt;
  return (
    hurt?.slot === slot &&
    hurt.carried &&
    activeStoppage!.elapsed < activeStoppage!.hold + activeStoppage!.move
  );
}

/** 1 while the decision is held, then fading over half the move. */
export function decisionOverlayAlpha({ elapsed, hold, move }: StoppageBridge): number {
  return elapsed <= hold ? 1 : clamp(1 - (elapsed - hold) / (move / 2), 0, 1);
}

/** How dark the picture is while the sides change ends. */
export function breakDarkness({ decision, elapsed, hold, move }: StoppageBridge): number {
  if (!isPeriodBreak(decision?.kind) || elapsed <= hold) return 0;
  return 0.92 * (1 - Math.abs(2 * Math.min(1, (elapsed - hold) / move) - 1));
}
