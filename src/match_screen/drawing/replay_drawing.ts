/*
 * Draws the picture of a replay in two passes: drawReplayFrame paints the pitch at one moment of
 * match time, and drawReplayOverlay lays the dark edges, the badge and the wipe over it. Both draw
 * straight to the screen's pitch context, so the order of calls is the order of layers. What gets
 * marked depends on the kind of moment: offside gets a line, rings and a distance, a shot gets its
 * trail and outcome, a foul gets a ring. Match time steers these marks, while the clock `now`, in
 * milliseconds, drives the pulsing and blinking. Two module variables, the officials and the
 * badge, are kept between frames.
 */
import { halfwayX } from "../../engine/constants.ts";
import type { Point } from "../../engine/match_state.ts";
import { upperCase } from "../../i18n/labels.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { prefersReducedMotion } from "../../platform/device.ts";
import { drawStadiumBackground } from "../../stadium/background.ts";
import { drawCameraFlash } from "../../stadium/goals.ts";
import { drawLedMatrix, ledTextRows } from "../../stadium/led/led.ts";
import { newMatchOfficials } from "../../stadium/officials.ts";
import { drawMatchOfficials } from "../../stadium/officials_drawing.ts";
import { drawPitchLabel, fillRoundedRect, strokeRing } from "../../stadium/pitch_marks.ts";
import { colours } from "../../styles/colours.ts";
import {
  between,
  lastKnownPosition,
  playerSlots,
  slotOfPlayer,
  slotPosition,
  teamOfSlot,
} from "../playback/frame_queries.ts";
import { frameIndexAt, framePlayers, isFrameCut } from "../playback/frames.ts";
import { type MatchMoment, replayDuration } from "../playback/moments.ts";
import { ballInNetAt, ballOnBoundaryAtCut, drawGoals, shotEndFrame } from "../playback/net_runs.ts";
import { officialsAt } from "../playback/officials_history.ts";
import type { ReplayFrame } from "../playback/replays.ts";
import type { ActiveReplay, MatchScreen } from "../state.ts";
import { officialsSize, playerRadius } from "./camera.ts";
import { drawOffsideLine } from "./decision_drawing.ts";
import { drawPlayersAndBall } from "./player_drawing.ts";
import { drawShotOutcome, drawShotTrail } from "./shot_drawing.ts";

/**
 * One object handed to officialsAt for each frame; it is drawn only if that call reports success,
 * so its contents must not be read elsewhere.
 */
const officials = newMatchOfficials();

/** Real seconds in which a band in the side's colour wipes over the picture. */
const wipe = 0.35;

/**
 * Paints from the ground up: stadium, nets, officials, offside line, players and ball, then the
 * marks that must lie over the players. The fit has to be set before the call.
 */
export function drawReplayFrame(
  screen: MatchScreen,
  { plan, line }: ActiveReplay,
  { replayTime, frameIndex, k }: ReplayFrame,
  now: number,
): void {
  const { match, pitchContext: context, pitchDensity, canvasPixelRatio } = screen;
  const fit = screen.pitchFit!;
  const { frames } = match.engine;
  const { moment, slow } = plan;
  const { width, height } = fit;
  const zoom = Math.max(1, match.cameraState.z);
  const r = playerRadius(fit, canvasPixelRatio, zoom);
  drawStadiumBackground(context, width, height, fit, pitchDensity);
  drawGoals(context, fit, match.goalNets, zoom, true);
  // The replay may run on past the end of the moment, and the flash begins there. Dividing by
  // `slow` turns match seconds into seconds as watched: at 0.5, a point 0.2 s past the end gives
  // an age of 0.4 s.
  const scored = moment.outcome === "goal" && replayTime >= moment.end;
  if (scored)
    drawCameraFlash(context, fit, goalSideOf(screen, moment), (replayTime - moment.end) / slow, zoom);
  if (officialsAt(match.officials.history, replayTime, officials)) {
    const kit = match.officialsKitColour;
    drawMatchOfficials(context, fit, officials, { kit, r: officialsSize * r, now: now / 1000, card: null });
  }
  // The line appears 0.05 s before the pass, and needs a line that was worked out. The same flag
  // later decides on the rings, so the two can't appear apart.
  const judged = moment.kind === "offside" && line !== null && replayTime >= moment.t - 0.05;
  if (judged) drawOffsideLine(screen, line);

  const frame = frames[frameIndex]!;
  // At a cut the next frame doesn't carry on the ball's path. If the ball was on the boundary
  // there, its place is worked out from the net run and the time since the frame.
  const overLine = ballOnBoundaryAtCut(frames, frameIndex) && replayTime > frame.t;
  const ball = overLine ? ballInNetAt(match.goalNets, frames, frameIndex, replayTime - frame.t, true) : null;
  // Without a following frame, players aren't blended across a cut, which would make them slide to
  // unrelated places.
  drawPlayersAndBall(screen, frame, isFrameCut(frames, frameIndex) ? null : frames[frameIndex + 1], k, {
    ball,
    at: replayTime,
  });

  // Called after the players so that the rings lie over them, while the line drawn above lies
  // beneath.
  if (judged) drawOffsideReplay(screen, moment, line, frameIndex, k, replayTime, now, r);
  if (moment.kind === "shot" && replayTime >= moment.end) {
    // Infinity is harmless as a limit, since drawShotTrail stops at the goal by itself. For the
    // other outcomes the age is held at 1.8, where the opacity in drawShotOutcome is still 1, so
    // the label stays until the replay ends.
    if (scored) drawShotTrail(screen, moment, Infinity, 0.9);
    else drawShotOutcome(screen, moment, Math.min(1.8, (replayTime - moment.end) / slow));
  }
  if (moment.kind === "foul" && replayTime >= moment.t - 0.35) ringFouler(screen, moment, frameIndex, now, r);
}

/**
 * Prefers the side found with the shot's last frame. Failing that, it takes the ball's x at the
 * end of the moment: beyond halfway is side 1, anything else side 0.
 */
function goalSideOf({ match }: MatchScreen, moment: MatchMoment): 0 | 1 {
  const { frames } = match.engine;
  const end = shotEndFrame(frames, moment);
  return end?.side ?? (frames[frameIndexAt(frames, moment.end)]!.data[0]! > halfwayX ? 1 : 0);
}

/**
 * The ring sits at the last known position, so a player who has no position in this frame can
 * still be marked. If none was ever found, nothing is drawn.
 */
function ringFouler(
  screen: MatchScreen,
  moment: MatchMoment,
  frameIndex: number,
  now: number,
  r: number,
): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const place = lastKnownPosition(match.engine.frames, frameIndex, slotOfPlayer(match.engine, moment.player));
  if (!place) return;
  const fit = pitchFit!;
  // Red goes before penalty: a foul that is both gets the red ring.
  context.strokeStyle = moment.red ? colours.cardRed : moment.penalty ? "#ffffff" : colours.cardYellow;
  // The root tempers the zoom: at a zoom of 4 the line is drawn at half its width.
  context.lineWidth = Math.max(2, 0.25 * fit.s) / Math.sqrt(Math.max(1, match.cameraState.z));
  // The radius swings between 1.5 and 1.8 times r, about once in 0.75 s.
  strokeRing(context, fit.px(place.x), fit.py(place.y), r * (1.5 + 0.3 * (0.5 + 0.5 * Math.sin(now / 120))));
}

/** Marks who made the line, who was beyond it, and by how much. */
function drawOffsideReplay(
  screen: MatchScreen,
  moment: MatchMoment,
  line: number,
  frameIndex: number,
  k: number,
  replayTime: number,
  now: number,
  r: number,
): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const { frames } = match.engine;
  const fit = pitchFit!;
  const slot = slotOfPlayer(match.engine, moment.player);
  // Two times are in play: `then` and the defender belong to the pass, the player's own ring to
  // the frame now shown.
  const passFrame = frameIndexAt(frames, moment.t);
  const then = lastKnownPosition(frames, passFrame, slot);
  const { data } = frames[frameIndex]!;
  // Player coordinates lie in pairs after the first framePlayers values: x at this index, y at the
  // next.
  const at = framePlayers + 2 * slot;
  // NaN stands for a player without a position in this frame; going on would pass it into the
  // ring's coordinates.
  if (!then || slot < 0 || Number.isNaN(data[at]!)) return;
  // On the last frame the data is blended with itself, so the ring simply stands still.
  const next = frames[frameIndex + 1]?.data ?? data;
  const defender = lineDefender(screen, passFrame, moment.team, line);

  context.save();
  context.lineWidth = Math.max(2, 0.2 * fit.s) / Math.sqrt(Math.max(1, match.cameraState.z));
  if (defender) {
    context.strokeStyle = "#ffffff";
    context.setLineDash([0.6 * fit.s, 0.4 * fit.s]);
    strokeRing(context, fit.px(defender.x), fit.py(defender.y), 1.55 * r);
    // The dashes are for the defender only; without this reset the player's ring would be dashed
    // too.
    context.setLineDash([]);
  }
  context.strokeStyle = "#ff4d3a";
  const x = fit.px(between(data, next, at, k));
  const y = fit.py(between(data, next, at + 1, k));
  strokeRing(context, x, y, r * (1.5 + 0.25 * (0.5 + 0.5 * Math.sin(now / 140))));
  // The distance holds for the moment of the pass, so it disappears 0.35 s later, when the players
  // have moved on.
  if (replayTime <= moment.t + 0.35) drawOffsideDistance(screen, then, line, r);
  context.restore();
}

/**
 * Finds the opponent of `side` whose x is the line's to within 0.0001; the tolerance absorbs
 * rounding. With two on the same line the lower slot wins. Null means that no opponent stands on
 * it, and then only the offside player is ringed.
 */
function lineDefender({ match }: MatchScreen, index: number, side: number, line: number): Point | null {
  for (let slot = 0; slot < playerSlots; slot++) {
    const place = teamOfSlot(slot) === side ? null : slotPosition(match.engine.frames[index], slot);
    if (place && Math.abs(place.x - line) < 1e-4) return place;
  }
  return null;
}

function drawOffsideDistance(
  { pitchContext: context, pitchFit }: MatchScreen,
  then: Point,
  line: number,
  r: number,
): void {
  const fit = pitchFit!;
  // The measure goes on the side of greater y, but from 52 on it flips, so that the label isn't
  // pushed over that edge of the pitch.
  const down = then.y < 52 ? 1 : -1;
  const y = fit.py(then.y) + 1.9 * r * down;
  const from = fit.px(line);
  const to = fit.px(then.x);
  context.strokeStyle = "#ffe066";
  context.beginPath();
  context.moveTo(from, y);
  context.lineTo(to, y);
  // A short tick at either end, added to the same path so that one stroke draws the whole measure.
  for (const x of [from, to]) {
    context.moveTo(x, y - 0.45 * r);
    context.lineTo(x, y + 0.45 * r);
  }
  context.stroke();
  // Never less than 0.1: a player 0.03 m beyond the line would otherwise be shown as 0.0 m
  // offside.
  const metres = formatNumber(Math.max(0.1, Math.abs(then.x - line)), 1);
  drawPitchLabel(context, {
    text: `${upperCase(translate("Ofsayt", "Offside"))} · ${metres} m`,
    x: (from + to) / 2,
    y: y + 1.7 * r * down,
    size: 1.1 * r,
    h: 1.8 * r,
    padding: 1.2 * r,
    colour: "#ffe066",
    bar: "#ff4d3a",
  });
}

/**
 * The LED rows are kept between frames and rebuilt only when the text differs, as after a change
 * of language.
 */
let badge: { text: string; rows: ReturnType<typeof ledTextRows> } | null = null;

/** What tells a replay from play: edges in the dark, a blinking badge, and a wipe at both ends. */
export function drawReplayOverlay(screen: MatchScreen, { plan, elapsed }: ActiveReplay, now: number): void {
  const { match, pitchContext: context, canvasPixelRatio: ratio } = screen;
  const { width, height } = screen.pitchFit!;
  // On a canvas of 1600 by 900 the middle is clear up to 315 px, and the corners, about 918 px
  // out, reach some 0.36 of black.
  const edge = context.createRadialGradient(
    width / 2,
    height / 2,
    0.35 * Math.min(width, height),
    width / 2,
    height / 2,
    0.72 * Math.max(width, height),
  );
  edge.addColorStop(0, "rgba(0,0,0,0)");
  edge.addColorStop(1, "rgba(0,0,0,0.5)");
  context.fillStyle = edge;
  context.fillRect(0, 0, width, height);
  drawBadge(context, ratio, height, now);

  const left = replayDuration(plan) - elapsed;
  // Runs from 0 to 1 in both wipes: with 0.07 s left it is 0.8. Between them -1 means no wipe. In
  // a replay too short for both, the opening one goes first.
  const share = elapsed < wipe ? elapsed / wipe : left < wipe ? 1 - left / wipe : -1;
  // Reduced motion drops only the wipe; the badge and the edges still tell the replay from play.
  if (share >= 0 && !prefersReducedMotion())
    drawWipe(context, width, height, match.displayColours[plan.moment.team], share);
}

function drawBadge(context: CanvasRenderingContext2D, ratio: number, height: number, now: number): void {
  const text = translate("TEKRAR", "REPLAY");
  if (badge?.text !== text) badge = { text, rows: ledTextRows(text) };
  const { rows } = badge;
  // One LED dot, from which the rest of the badge is measured. At a ratio of 1 and a height of 240
  // it is 2.52 px; larger canvases stop at 3.1.
  const dot = Math.max(2 * ratio, Math.min(3.1 * ratio, 0.0105 * height));
  const x = 12 * ratio;
  const y = 10 * ratio;
  const lamp = 7 * dot;
  context.fillStyle = "rgba(2,3,2,0.86)";
  fillRoundedRect(context, x, y, lamp + (rows[0]!.length + 2) * dot, 11 * dot, 3 * ratio);
  // The lamp changes every 450 ms.
  context.fillStyle = Math.floor(now / 450) % 2 ? "#5c1713" : colours.ledOff;
  context.beginPath();
  context.arc(x + lamp / 2, y + 5.5 * dot, 1.4 * dot, 0, 2 * Math.PI);
  context.fill();
  drawLedMatrix(context, rows, x + lamp, y + dot, { pitch: dot, on: colours.led, glow: 1.2 * dot });
}

function drawWipe(
  context: CanvasRenderingContext2D,
  width: number,
  height: number,
  colour: string,
  share: number,
): void {
  const band = 0.42 * width;
  const lean = height / 2;
  // Starts and ends with the band out of sight. At 1000 by 600 the band is 420 and the lean 300,
  // so x goes from -720, where its top right corner touches the left edge, to 1000.
  const x = -band - lean + (width + band + lean) * share;
  const stripe = 0.025 * width;
  const slanted = (from: number, wide: number) => {
    context.beginPath();
    context.moveTo(from + lean, 0);
    context.lineTo(from + lean + wide, 0);
    context.lineTo(from + wide, height);
    context.lineTo(from, height);
    context.fill();
  };
  context.fillStyle = colour;
  slanted(x, band);
  context.fillStyle = "rgba(255,255,255,0.85)";
  slanted(x + band, stripe);
}
