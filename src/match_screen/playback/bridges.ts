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
  pi: number;
  id: number | undefined;
  pos: Point;
}

export interface ShownCard {
  colour: "yellow" | "red";
  /** the second yellow card, and so a red one */
  second: boolean;
  team: TeamNumber;
  pi: number;
  id: number | undefined;
}

/** Why play has stopped, as it is shown. */
export interface StoppageDecision {
  kind: DecisionKind;
  /** the side carded, awarded, offside, scoring, kicking or hurt */
  team: TeamNumber;
  pi?: number;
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

interface CelebrationPlan {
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
  el: number;
  hold: number;
  move: number;
  /** match time at which play stopped, and the seconds from there to the next frame */
  from: number;
  gap: number;
  dec: StoppageDecision | null;
  /** the dressing room that belongs to the break */
  room: "half" | "et" | null;
  replay: ReplayWindow | null;
  replayDone: boolean;
  celeb: CelebrationPlan | null;
}

export function buildStoppageBridge(screen: MatchScreen, i: number): StoppageBridge {
  const { match, keyMomentsMode, chosenSpeed } = screen;
  refreshMatchMoments(match);
  const { engine, momentLog, replayedMoments } = match;
  const { moments } = momentLog;
  const from = engine.frames[i]!.t;
  const to = engine.frames[i + 1]!.t;
  const stop = eventsOfStop(match, from, to);
  let dec = findDecision(match, i, stop);
  const { replays: level, late } = match.reduction;
  let { hold, move } = eventPause(dec?.kind, keyMomentsMode, chosenSpeed, late);
  if (!dec) hold = Math.max(hold, holdAfterMiss(moments, from));

  const replayable = !dec || !(isPeriodBreak(dec.kind) || dec.kind === "pen");
  const replayed = replayable ? pickReplay(moments, from, to, replayedMoments, level) : null;
  const replay = replayed && computeReplayWindow(replayed, late);
  // the whistle of a break may come after the last frame, and has to be heard before the dressing room opens
  const whistle = stop.halftime ?? stop.extratime ?? stop.ethalftime;
  const stoppedAt = clamp(whistle?.t ?? from, from, to);
  if (dec?.hurt) hold = Math.max(hold, injuryHoldSeconds);

  if (keyMomentsMode && !replay && !isBigStop(moments, from, to, level)) {
    // a routine stop is not worth anybody's time
    if ((dec?.kind === "yellow" || dec?.kind === "offside") && !dec.hurt) {
      dec = null;
      hold = 0;
    }
    if (!dec && hold <= 0.5) move = minMoveSeconds;
  }
  return {
    i,
    el: 0,
    hold,
    move,
    from: stoppedAt,
    gap: to - stoppedAt,
    dec,
    room: stop.halftime ? "half" : stop.extratime ? "et" : null,
    replay,
    replayDone: false,
    celeb: dec?.kind === "goal" ? planCelebration(match, i, stop.goal!) : null,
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
    const pi = slotOfPlayer(engine, player);
    return { pi, id: player, pos: lastKnownPosition(frames, i, pi) };
  };
  const withPlace = (event: MatchEvent) => {
    const { pi, id, pos } = stopped(event);
    return { pi, id, ...(pos && { pos }) };
  };

  let dec: StoppageDecision | null = null;
  const card = stop.red ?? stop.yellow;
  if (card) {
    const place = withPlace(card);
    const colour = stop.red ? "red" : "yellow";
    const second = stop.red !== undefined && stop.yellow?.player === stop.red.player;
    const { pi, id } = place;
    dec = { kind: colour, team: card.team, ...place, card: { colour, second, team: card.team, pi, id } };
  }
  const { penalty, offside, goal, halftime, pen, injury } = stop;
  const breakEvent = stop.extratime ?? stop.ethalftime ?? stop.shootout;
  if (penalty && penalty.x !== undefined && penalty.y !== undefined) {
    dec = { ...dec, kind: "penalty", team: penalty.team, spot: { x: penalty.x, y: penalty.y } };
  } else if (dec) {
    // the card says it all
  } else if (offside) {
    const pass = passToOffside(engine.events, engine.events.indexOf(offside));
    const t = pass?.t ?? frames[i]!.t;
    const place = withPlace(offside);
    const ghost = lastKnownPosition(frames, frameIndexAt(frames, t), place.pi);
    dec = {
      kind: "offside",
      team: offside.team,
      ...place,
      ...(ghost && { ghost }),
      line: offsideLineAt(engine, offside.team, t),
    };
  } else if (goal) dec = { kind: "goal", team: goal.team };
  else if (halftime) dec = { kind: "halftime", team: 0 };
  else if (breakEvent) dec = { kind: breakEvent.type as DecisionKind, team: breakEvent.team };
  else if (pen) dec = { kind: "pen", team: pen.team, id: pen.player, kick: pen };

  if (injury) {
    const { pi, id, pos } = stopped(injury);
    if (pos) {
      const hurt = { pi, id, pos, team: injury.team, carried: leavesInjured(engine, injury) };
      dec = dec ? { ...dec, hurt } : { kind: "injury", team: injury.team, pi, id, pos, hurt };
    }
  }
  return dec;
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
  const { celeb, el, hold, move, i } = bridge;
  if (!celeb) return null;
  const ran = clamp(Math.min(el, hold) - 0.35, 0, Infinity);
  const there = easeToward(celeb.from[slot]!, celeb.to[slot]!, celeb.speeds[slot]!, ran);
  const back = el > hold ? slotPosition(match.engine.frames[i + 1], slot) : null;
  if (!there || !back) return there;
  const share = ease((el - hold) / move);
  return { x: there.x + (back.x - there.x) * share, y: there.y + (back.y - there.y) * share };
}

// ---- Running it ----

/** Share of the gap that is crossed. A break jumps while the picture is dark. */
export function bridgeProgress({ dec, el, hold, move }: StoppageBridge): number {
  if (isPeriodBreak(dec?.kind)) return el >= hold + move / 2 ? 1 : 0;
  const moved = ease((el - hold) / move);
  return hold > 0 ? 0.08 * Math.min(1, el / hold) + 0.92 * moved : moved;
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
    else bridge.el += dt;
    if (!match.activeReplay && !bridge.replayDone && bridge.el >= bridge.hold) {
      startBridgeReplay(match, bridge);
    }
  }
  match.playbackTime = bridge.from + bridge.gap * bridgeProgress(bridge);
  return due;
}

function roomDue(match: MatchRun, { room, dec, el, hold }: StoppageBridge): "half" | "et" | null {
  if (match.activeReplay) return null;
  if (room === "half" && !match.halfTimeSceneDone && (dec?.kind === "halftime" || el >= hold)) return "half";
  return room === "et" && !match.extraTimeSceneDone && el >= hold ? "et" : null;
}

/** Lets playback run on when the gap is crossed. */
export function endCrossedBridge(match: MatchRun): void {
  const bridge = match.activeStoppage;
  if (bridge && bridge.el >= bridge.hold + bridge.move && !match.activeReplay) leaveBridge(match, bridge);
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
  const dec = activeStoppage?.dec;
  if (!dec || activeStoppage.el > activeStoppage.hold) return null;
  if (!dec.refAt) {
    if (dec.spot) dec.refAt = refereeStandOff(shown, dec.spot, 3.2);
    else if (dec.card && dec.pos) dec.refAt = refereeStandOff(shown, dec.pos, 3);
  }
  override.ref = dec.refAt;
  override.flag =
    dec.kind === "offside" && dec.line !== undefined
      ? { side: dec.line < 52.5 ? 0 : 1, x: dec.line }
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
  const hurt = activeStoppage?.dec?.hurt;
  return (
    hurt?.pi === slot && hurt.carried && activeStoppage!.el < activeStoppage!.hold + activeStoppage!.move
  );
}

/** 1 while the decision is held, then fading over half the move. */
export function decisionOverlayAlpha({ el, hold, move }: StoppageBridge): number {
  return el <= hold ? 1 : clamp(1 - (el - hold) / (move / 2), 0, 1);
}

/** How dark the picture is while the sides change ends. */
export function breakDarkness({ dec, el, hold, move }: StoppageBridge): number {
  if (!isPeriodBreak(dec?.kind) || el <= hold) return 0;
  return 0.92 * (1 - Math.abs(2 * Math.min(1, (el - hold) / move) - 1));
}
