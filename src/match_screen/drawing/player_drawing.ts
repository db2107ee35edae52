/*
 * Draws the players, their shadows and labels, and the ball with its trails and the netting before
 * it, for a moment between two frames. Places are first worked out into a shared array, where a
 * player who is not drawn gets NaN as x; the later steps read them from there. The ball is
 * likewise put into one shared point before its trail, spin and nets use it. These buffers are
 * overwritten by the next call, so nothing may keep a reference to them, and the order of the
 * steps in drawPlayersAndBall has to stay.
 */
import { shootoutStartTime } from "../../engine/match_clock.ts";
import type { MatchFrame, MatchState, Point } from "../../engine/match_state.ts";
import { slotPlayerAt } from "../../engine/queries.ts";
import { upperCase } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { clamp } from "../../model/clamp.ts";
import { shortName } from "../../model/match_team.ts";
import type { DrawingContext } from "../../platform/canvas.ts";
import { drawNetInset } from "../../stadium/goals.ts";
import { isInView } from "../../stadium/in_view.ts";
import { matchLight } from "../../stadium/light.ts";
import { pitchToGoalLocal } from "../../stadium/net_mesh.ts";
import { drawPitchLabel } from "../../stadium/pitch_marks.ts";
import { projectedX, projectedY } from "../../stadium/projection.ts";
import { type BallPoint, ballAt, ballPositionAt } from "../playback/ball_flight.ts";
import { isStretchered, isWalkingOff } from "../playback/bridges.ts";
import {
  between,
  distanceToGoal,
  isKeeperSlot,
  playerSlots,
  recentShot,
  teamOfSlot,
} from "../playback/frame_queries.ts";
import { framePlayers, frameVelocity } from "../playback/frames.ts";
import { netSimFor } from "../playback/net_runs.ts";
import type { MatchScreen } from "../state.ts";
import { ballHeightScale, ballScreenRadius, drawBall } from "./ball_drawing.ts";
import { playerRadius } from "./camera.ts";
import { drawShotTrail } from "./shot_drawing.ts";

interface PlayersOptions {
  /** the second frame is another place and time: nothing moves between them but what is asked for */
  cut?: boolean;
  /** places that are not those of the frames; null for a player who is not there */
  pos?: ((slot: number) => Point | null) | null;
  /** a ball that is not that of the frames */
  ball?: BallPoint | null;
  /** match time shown */
  at?: number;
  /** slot of the player who is shown a card: he stands in front, and nobody else is pointed out */
  booked?: number | undefined;
}

/** Trail of the ball: points, and the seconds they reach back. */
const trailPoints = 15;
const trailSeconds = 0.75;
const shotTrailSeconds = 1.2;

/**
 * Two numbers for a slot, x then y. Loops test x alone for NaN, so y means nothing where x is NaN.
 */
const places = Float64Array.from({ length: 2 * playerSlots });
/**
 * Reused from picture to picture, as are the points below, so that drawing does not allocate them
 * anew.
 */
const trail = new Float64Array(2 * trailPoints);
const ball: BallPoint = { x: 0, y: 0, z: 0 };
const past: BallPoint = { x: 0, y: 0, z: 0 };
const stretch = { angle: 0, k: 0 };

export function drawPlayersAndBall(
  screen: MatchScreen,
  a: MatchFrame,
  b: MatchFrame | null | undefined,
  k: number,
  options: PlayersOptions = {},
): void {
  const { match, pitchContext: context, canvasPixelRatio } = screen;
  const fit = screen.pitchFit!;
  const { engine } = match;
  // Slot 0 is a real player, so -1 stands for nobody, and later tests ask for >= 0 instead of
  // truth.
  const { cut = false, pos, at = match.playbackTime, booked = -1 } = options;
  const zoom = Math.max(1, match.cameraState.z);
  const r = playerRadius(fit, canvasPixelRatio, zoom);
  placePlayers(screen, a, b, k, pos);
  // The margin of 6 r leaves room for what reaches beyond the disc, such as the owner's ring at
  // 1.55 r and his name 2.6 r above the centre.
  if (zoom > 1.05) leaveOutUnseen(context, 6 * r);

  context.fillStyle = "rgba(0,0,0,0.32)";
  // The shadows share one path and one fill, so where two overlap the grass gets no darker than
  // under one.
  context.beginPath();
  for (let slot = 0; slot < playerSlots; slot++) {
    const x = places[2 * slot]!;
    if (Number.isNaN(x)) continue;
    tracePlayerShadow(context, x, places[2 * slot + 1]!, r);
  }
  context.fill();

  // The ball's owner is taken from the nearer frame, as an owner cannot be blended: at k 0.4 it is
  // that of a, at 0.5 that of b.
  const owner = booked >= 0 ? -1 : k < 0.5 || !b ? a.owner : b.owner;
  // A dive is read from the movement between the two frames, which says nothing across a cut or
  // when the places come from elsewhere.
  const dives = b && !cut && !pos ? b : null;
  for (let slot = 0; slot < playerSlots; slot++) {
    const x = places[2 * slot]!;
    const y = places[2 * slot + 1]!;
    if (Number.isNaN(x)) continue;
    if (slot === owner) {
      context.strokeStyle = "rgba(255,184,61,0.95)";
      // The context is already magnified by the zoom, so dividing by its root lets the line grow
      // more slowly than the picture: at zoom 4 it looks twice as thick, not four times.
      context.lineWidth = Math.max(2, 0.2 * fit.s) / Math.sqrt(zoom);
      context.beginPath();
      context.arc(x, y, 1.55 * r, 0, 2 * Math.PI);
      context.stroke();
    }
    const number = shirtNumber(engine, slot, a.t);
    const dive = dives && isKeeperSlot(slot) ? diveOf(engine, a, dives, slot, at) : null;
    drawPlayerDisc(screen, slot, x, y, r, number, zoom, dive);
  }
  // The booked player is painted a second time, over the others who may stand on him.
  if (booked >= 0 && !Number.isNaN(places[2 * booked]!)) {
    const number = shirtNumber(engine, booked, a.t);
    drawPlayerDisc(screen, booked, places[2 * booked]!, places[2 * booked + 1]!, r, number, zoom);
  }
  // Names come after the discs, so that no player covers them.
  if (owner >= 0 && !Number.isNaN(places[2 * owner]!)) drawOwnerName(screen, owner, a.t, r);
  drawTechniqueTag(screen, at, r);

  // Has to run before the ball is drawn, since the trail, the spin and the nets read the shared
  // point it fills.
  takeBall(a, b, k, cut, at, options.ball);
  // Across a cut the ball fades out and in again around k 0.5, where takeBall changes frames, so
  // its jump is not seen: opacity is 1 at k 0, 0.6 at 0.25 and 0 at 0.5.
  drawBallWithTrails(screen, a, at, cut, cut ? Math.min(1, Math.abs(k - 0.5) * 2.4) : 1);
}

function drawBallWithTrails(
  screen: MatchScreen,
  a: MatchFrame,
  at: number,
  cut: boolean,
  opacity: number,
): void {
  const { match, pitchContext: context, canvasPixelRatio } = screen;
  const fit = screen.pitchFit!;
  const zoom = Math.max(1, match.cameraState.z);
  // Trails would join places on both sides of a cut, so there are none during one.
  if (!cut) {
    drawBallTrail(screen, a, at);
    const shot = match.momentLog.moments.find(
      ({ kind, x, t, end }) => kind === "shot" && x !== undefined && t <= at && at <= end + 0.05,
    );
    if (shot) drawShotTrail(screen, shot, at, 0.95);
  }
  match.ballSpin.update(ball, screen.frameClock.dt);
  const radius = ballScreenRadius(fit, zoom, canvasPixelRatio);
  drawBall(context, fit, ball, radius, match.ballSpin, opacity);
  // Comes after the ball, for the netting has to cover it.
  drawNetInsets(screen, radius, zoom);
}

/** Into a path that may hold others. */
export function tracePlayerShadow(context: DrawingContext, x: number, y: number, r: number): void {
  const [dx, dy, rx, ry, turn] = matchLight().shadow;
  const middleX = x + dx * r;
  const middleY = y + dy * r;
  // Moves to the point where the ellipse starts; otherwise a line would join it to the shadow
  // traced before.
  context.moveTo(middleX + rx * r * Math.cos(turn), middleY + rx * r * Math.sin(turn));
  context.ellipse(middleX, middleY, rx * r, ry * r, turn, 0, 2 * Math.PI);
}

const shirtNumber = (engine: MatchState, slot: number, t: number): number =>
  slotPlayerAt(engine, slot, t)?.number ?? 0;

/** Canvas pixels; not a number for players who are not drawn. */
function placePlayers(
  { match, pitchFit }: MatchScreen,
  a: MatchFrame,
  b: MatchFrame | null | undefined,
  k: number,
  pos: PlayersOptions["pos"],
): void {
  const fit = pitchFit!;
  // Without a next frame both ends are the same data, and the players stand still whatever k is.
  const next = b?.data ?? a.data;
  for (let slot = 0; slot < playerSlots; slot++) {
    const at = framePlayers + 2 * slot;
    let x = Number.NaN;
    let y = Number.NaN;
    if (!isStretchered(match, slot) && !isWalkingOff(match, slot)) {
      // With `pos` given, a null from it leaves the player out; his place in the frames is no
      // fallback.
      const place = pos?.(slot);
      if (place) {
        x = fit.px(place.x);
        y = fit.py(place.y);
      } else if (!pos) {
        x = fit.px(between(a.data, next, at, k));
        y = fit.py(between(a.data, next, at + 1, k));
      }
    }
    places[2 * slot] = x;
    places[2 * slot + 1] = y;
  }
}

/** A near camera shows half of the players; the others would cost as much. */
function leaveOutUnseen(context: DrawingContext, reach: number): void {
  for (let slot = 0; slot < playerSlots; slot++) {
    // A player already left out keeps his NaN whatever the answer is.
    if (!isInView(context, places[2 * slot]!, places[2 * slot + 1]!, reach)) places[2 * slot] = Number.NaN;
  }
}

export function drawPlayerDisc(
  screen: MatchScreen,
  slot: number,
  x: number,
  y: number,
  r: number,
  number: number,
  /** by which the picture is magnified */
  zoom = 1,
  dive: { angle: number; k: number } | null = null,
): void {
  const { pitchContext: context, match } = screen;
  const disc = match.playerDiscs[teamOfSlot(slot)]![isKeeperSlot(slot) ? 1 : 0];
  disc.draw(context, x, y, r, zoom, dive);
  disc.drawNumber(context, x, y, r, number);
}

/** A fast keeper is in the air while a shot comes at him; else he only runs. */
function diveOf(
  engine: MatchState,
  a: MatchFrame,
  b: MatchFrame,
  slot: number,
  t: number,
): typeof stretch | null {
  const at = framePlayers + 2 * slot;
  const dx = b.data[at]! - a.data[at]!;
  const dy = b.data[at + 1]! - a.data[at + 1]!;
  // The lower limit on the time step keeps frames that lie at the same time from dividing by zero.
  const speed = Math.hypot(dx, dy) / Math.max(0.01, b.t - a.t);
  if (!(speed > 3.5 && facesShot(engine, a, slot, t))) return null;
  stretch.angle = Math.atan2(dy, dx);
  // Grows with the speed above 3.5 and stops at 0.7: speed 6 gives 0.4, and from about 7.9 on it
  // no longer changes.
  stretch.k = Math.min(0.7, (speed - 3.5) * 0.16);
  // The one shared object is returned, so it must be drawn before the next keeper is asked about.
  return stretch;
}

function facesShot(engine: MatchState, { data }: MatchFrame, slot: number, t: number): boolean {
  // a shoot-out's kicks are no shots in the log, but nothing else moves its ball
  if (t >= shootoutStartTime(engine)) return data[frameVelocity] !== 0;
  const shot = recentShot(engine.events, t);
  // A keeper does not dive for a shot of his own team.
  return shot !== null && shot.team !== teamOfSlot(slot);
}

function drawOwnerName({ pitchContext, match }: MatchScreen, slot: number, t: number, r: number): void {
  const player = slotPlayerAt(match.engine, slot, t);
  if (!player) return;
  drawPitchLabel(pitchContext, {
    text: shortName(player),
    x: places[2 * slot]!,
    y: places[2 * slot + 1]! - 2.6 * r,
    size: 1.15 * r,
    h: 1.7 * r,
    padding: 1.2 * r,
    colour: "#ffffff",
    weight: 700,
  });
}

function drawTechniqueTag({ pitchContext, pitchFit, match }: MatchScreen, at: number, r: number): void {
  const { engine } = match;
  const shot = recentShot(engine.events, at);
  if (shot?.x === undefined || shot.y === undefined) return;
  // The distance is passed as a function because just the power shot needs it.
  const tag = techniqueTag(shot.tech, () => distanceToGoal(engine, shot));
  if (!tag) return;
  const age = at - shot.t;
  // Fully visible for 0.6 s after the shot, half at 1.1 s and gone at 1.6 s, while the tag climbs
  // 0.6 r during the first second.
  pitchContext.globalAlpha = clamp(1.6 - age, 0, 1);
  drawPitchLabel(pitchContext, {
    text: upperCase(tag),
    x: pitchFit!.px(shot.x),
    y: pitchFit!.py(shot.y) - 3.3 * r - 0.6 * r * Math.min(1, age),
    size: 1.05 * r,
    h: 1.7 * r,
    padding: 1.2 * r,
    colour: "#ffcf6a",
  });
  // The alpha belongs to the shared context, and the ball drawn next would fade with it.
  pitchContext.globalAlpha = 1;
}

/** How a shot was struck, where that is worth a word. */
function techniqueTag(tech: string | undefined, distance: () => number): string | null {
  switch (tech) {
    case "placed":
      return translate("Plase", "Side-footed");
    case "chip":
      return translate("Aşırtma", "Chip");
    case "curl":
      return translate("Falso", "Curled");
    case "header":
      return translate("Kafa", "Header");
    case "power":
      return distance() > 18 ? translate("Sert şut", "Power shot") : null;
    default:
      return null;
  }
}

function takeBall(
  a: MatchFrame,
  b: MatchFrame | null | undefined,
  k: number,
  cut: boolean,
  at: number,
  override: BallPoint | null | undefined,
): void {
  // A given ball wins over the frames, but across a cut just for the first half; then the second
  // frame's ball takes over.
  if (override && (!cut || k < 0.5)) {
    ball.x = override.x;
    ball.y = override.y;
    ball.z = override.z;
  } else if (cut) ballPositionAt(k < 0.5 || !b ? a : b, null, at, ball);
  else ballPositionAt(a, b, b ? a.t + (b.t - a.t) * k : at, ball);
}

function drawBallTrail(
  { pitchContext: context, pitchFit, match }: MatchScreen,
  a: MatchFrame,
  at: number,
): void {
  const fit = pitchFit!;
  const { events, frames } = match.engine;
  const seconds = recentShot(events, at) ? shotTrailSeconds : trailSeconds;
  let count = 0;
  for (let i = 0; i < trailPoints - 1; i++) {
    const t = at - seconds * (1 - i / (trailPoints - 1));
    // A time without a ball is skipped without raising the count, so the points that are kept stay
    // next to each other in the buffer.
    if (t < 0 || t < a.t - seconds || !ballAt(frames, t, past)) continue;
    trail[2 * count] = fit.px(projectedX(past.x, past.z));
    trail[2 * count + 1] = fit.py(projectedY(past.y, past.z));
    count++;
  }
  // The ball as drawn closes the trail. At most 14 earlier points come before it, so this fits as
  // the fifteenth.
  trail[2 * count] = fit.px(projectedX(ball.x, ball.z));
  trail[2 * count + 1] = fit.py(projectedY(ball.y, ball.z));
  // A longer piece is taken for a jump of the ball, not a flight, and is left out.
  const farthest = 12 * fit.s;
  context.lineCap = "round";
  for (let i = 1; i <= count; i++) {
    const x0 = trail[2 * i - 2]!;
    const y0 = trail[2 * i - 1]!;
    const x1 = trail[2 * i]!;
    const y1 = trail[2 * i + 1]!;
    if (Math.abs(x1 - x0) + Math.abs(y1 - y0) < 0.3 || Math.hypot(x1 - x0, y1 - y0) > farthest) continue;
    // Pieces get stronger and thicker towards the ball: with 14 of them the opacity runs from 0.02
    // to 0.28.
    const share = i / (count + 1);
    context.strokeStyle = `rgba(255,255,255,${(0.3 * share).toFixed(3)})`;
    context.lineWidth = Math.max(1, 0.32 * fit.s * share);
    context.beginPath();
    context.moveTo(x0, y0);
    context.lineTo(x1, y1);
    context.stroke();
  }
}

/** Roof and side netting hang between the camera and a ball in the goal. */
function drawNetInsets({ pitchContext, pitchFit, match }: MatchScreen, radius: number, zoom: number): void {
  const fit = pitchFit!;
  for (const side of [0, 1] as const) {
    const { u, v } = pitchToGoalLocal(side, ball.x, ball.y);
    // Outside these bounds around the goal, or above them, the netting does not hide the ball and
    // the costly inset is spared.
    if (u < -0.15 || u > 3.2 || Math.abs(v) > 4.26 || ball.z > 3.04) continue;
    const sim = netSimFor(match.goalNets, side, match.activeReplay !== null);
    drawNetInset(
      pitchContext,
      fit,
      { side, sim, zoom, wobble: null },
      {
        x: fit.px(projectedX(ball.x, ball.z)),
        y: fit.py(projectedY(ball.y, ball.z)),
        r: 1.7 * radius * ballHeightScale(ball.z),
      },
    );
  }
}
