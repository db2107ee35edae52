import { pitchCentreY, pitchLength } from "../../engine/constants.ts";
import { attacksUpfield, eventIndexAfter, toAttackingCoords } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchFrame, MatchState, Point, TeamNumber } from "../../engine/match_state.ts";
import type { OfficialsFrame } from "../../stadium/officials.ts";
import { frameIndexAt, framePlayers } from "./frames.ts";

/** Places in a frame; the home side has the first half. */
export const playerSlots = 22;
const slotsOfSide = playerSlots / 2;

export const teamOfSlot = (slot: number): TeamNumber => (slot < slotsOfSide ? 0 : 1);

/** A formation's first slot is its goal. */
export const isKeeperSlot = (slot: number): boolean => slot % slotsOfSide === 0;

const shotMemory = 1.6;

/** The latest shot that is still fresh in mind. */
export function recentShot(events: readonly MatchEvent[], t: number): MatchEvent | null {
  for (let i = eventIndexAfter(events, t) - 1; i >= 0 && events[i]!.t >= t - shotMemory; i--) {
    if (events[i]!.type === "shot") return events[i]!;
  }
  return null;
}

export function slotOfPlayer({ appeared }: MatchState, id: number | undefined): number {
  return appeared.find(({ def }) => def.id === id)?.idx ?? -1;
}

/** Where the player stood in the frame, or in the last few before it when he had left the pitch by then. */
export function lastKnownPosition(frames: readonly MatchFrame[], index: number, slot: number): Point | null {
  if (slot < 0) return null;
  for (let i = index; i >= Math.max(0, index - 8); i--) {
    const position = slotPosition(frames[i], slot);
    if (position) return position;
  }
  return null;
}

/** Null for a slot that is off the pitch. */
export function slotPosition(frame: MatchFrame | undefined, slot: number): Point | null {
  const x = frame?.data[framePlayers + 2 * slot];
  const y = frame?.data[framePlayers + 2 * slot + 1];
  return x === undefined || y === undefined || Number.isNaN(x) ? null : { x, y };
}

/** x of the goal line that the side attacks. */
export const attackedGoalX = (engine: MatchState, side: TeamNumber, t: number): number =>
  attacksUpfield(engine, side, t) ? pitchLength : 0;

/** x of the second-last opponent when the side attacks. */
export function offsideLineAt(engine: MatchState, side: TeamNumber, t: number): number {
  const frame = engine.frames[frameIndexAt(engine.frames, t)];
  const toward = attacksUpfield(engine, side, t) ? 1 : -1;
  let last = -Infinity;
  let secondLast = -Infinity;
  const first = side === 0 ? slotsOfSide : 0;
  for (let slot = first; slot < first + slotsOfSide; slot++) {
    const x = (frame?.data[framePlayers + 2 * slot] ?? Number.NaN) * toward;
    if (x > last) {
      secondLast = last;
      last = x;
    } else if (x > secondLast) secondLast = x;
  }
  return secondLast === -Infinity ? pitchLength / 2 : secondLast * toward;
}

/** Metres to the centre of the goal that the event's side attacks; 99 when the event has no place. */
export function distanceToGoal(engine: MatchState, { team, t, x, y }: MatchEvent): number {
  if (x === undefined || y === undefined) return 99;
  const { ax, ay } = toAttackingCoords(engine, team, t, x, y);
  return Math.hypot(pitchLength - ax, pitchCentreY - ay);
}

/** A moment between two frames, with room for every player. */
export interface PlayedMoment extends OfficialsFrame {
  ball: Point;
  players: ({ x: number; y: number; team: TeamNumber } | null)[];
  /** the records behind `players`, kept while a player is off */
  places: { x: number; y: number; team: TeamNumber }[];
}

export function newPlayedMoment(): PlayedMoment {
  const places = Array.from({ length: playerSlots }, (_, slot) => ({ x: 0, y: 0, team: teamOfSlot(slot) }));
  return { ball: { x: 0, y: 0 }, players: [...places], places, rightDef: 1 };
}

/** A value missing in the second frame keeps that of the first. */
export function interpolateFrame(
  engine: MatchState,
  frame: MatchFrame,
  next: MatchFrame | null | undefined,
  k: number,
  out: PlayedMoment = newPlayedMoment(),
): PlayedMoment {
  const a = frame.data;
  const b = next?.data ?? a;
  out.ball.x = between(a, b, 0, k);
  out.ball.y = between(a, b, 1, k);
  for (let slot = 0; slot < playerSlots; slot++) {
    const at = framePlayers + 2 * slot;
    const place = out.places[slot]!;
    out.players[slot] = Number.isNaN(a[at]!) ? null : place;
    place.x = between(a, b, at, k);
    place.y = between(a, b, at + 1, k);
  }
  out.rightDef = attacksUpfield(engine, 0, frame.t) ? 1 : 0;
  return out;
}

export function between(a: Float32Array, b: Float32Array, index: number, k: number): number {
  const from = a[index]!;
  const way = b[index]! - from;
  return Number.isNaN(way) ? from : from + way * k;
}
