/*
 * Puts a whole picture together, from the ground up to the darkness over it. drawMatchPicture
 * finds the frames to show, either at the playback cursor or in a replay, moves the camera, and
 * then draws the scene under the camera's transform. What belongs to the screen and not to the
 * pitch, such as the dimming and the replay's overlay, follows once that transform is taken off.
 * Within drawPlay the order of the calls is the order of the layers, so moving a call changes what
 * covers what.
 */
import type { Point } from "../../engine/match_state.ts";
import { clamp } from "../../model/clamp.ts";
import { drawStadiumBackground } from "../../stadium/background.ts";
import { drawCameraFlash } from "../../stadium/goals.ts";
import { drawMatchOfficials, drawRefereeCard, type OfficialsStyle } from "../../stadium/officials_drawing.ts";
import { breakDarkness, decisionOverlayAlpha } from "../playback/bridges.ts";
import { celebrationPosition } from "../playback/celebration.ts";
import { between } from "../playback/frame_queries.ts";
import { ballInNetAt, drawGoals } from "../playback/net_runs.ts";
import { currentSetPiece, isOpenCut } from "../playback/playback.ts";
import { type ReplayFrame, replayFrameState } from "../playback/replays.ts";
import type { StoppageBridge } from "../playback/stoppage.ts";
import type { MatchScreen } from "../state.ts";
import { cameraTransform, officialsSize, playerRadius, stepCamera } from "./camera.ts";
import { cardColour, drawDecisionOverlay, drawFreeKickLine, drawScorerGlow } from "./decision_drawing.ts";
import { drawPlayersAndBall } from "./player_drawing.ts";
import { drawReplayFrame, drawReplayOverlay } from "./replay_drawing.ts";
import { drawMissedShotTrails, drawShotTrail } from "./shot_drawing.ts";

/**
 * Filled again for each picture. drawReplayFrame is handed this object, so replayFrameState has to
 * run before it.
 */
const replayFrame: ReplayFrame = { replayTime: 0, frameIndex: 0, k: 0 };
const officialsStyle: OfficialsStyle = { kit: "", r: 0, now: 0, card: null };

/** The empty ground, before kick-off. */
export function drawWaitingPitch({ page, pitchContext, pitchFit, match }: MatchScreen): void {
  const { width, height } = page.pitch;
  drawStadiumBackground(pitchContext, width, height, pitchFit!);
  drawGoals(pitchContext, pitchFit!, match.goalNets, 1);
}

/** The pitch at the playback time, or the replay on show. `k` is the way from the cursor's frame to the next. */
export function drawMatchPicture(screen: MatchScreen, k: number, now: number): void {
  const { match, pitchContext: context, pitchDensity: density, frameClock } = screen;
  const { width, height } = screen.pitchFit!;
  const { frames } = match.engine;
  const { activeReplay, activeStoppage, cameraState } = match;
  const replay = activeReplay ? replayFrameState(match, activeReplay, replayFrame) : null;
  const index = replay ? replay.frameIndex : match.frameIndex;
  // Across an open cut the camera stays with the first frame, as a point between two unrelated
  // places would show neither. The players still get the true k.
  const share = replay ? replay.k : isOpenCut(match, index) ? 0 : k;
  const a = frames[index]!.data;
  // The last frame has no successor and is blended with itself.
  const b = frames[index + 1]?.data ?? a;
  // Steps before the transform is asked for and the zoom is read, so that both belong to this
  // picture.
  stepCamera(
    match,
    between(a, b, 0, share),
    between(a, b, 1, share),
    replay?.replayTime ?? match.playbackTime,
    frameClock.dt,
  );

  // Drawing code keeps using full-size coordinates: at density 0.6 an x of 1000 lands on pixel
  // 600, and the stretched canvas shows it at 1000 again.
  context.setTransform(density, 0, 0, density, 0, 0);
  const camera = cameraTransform(screen);
  if (camera) {
    const { z, fx, fy } = camera;
    // Brings the camera's point to the middle: with z 2, width 1000 and fx 300, x 300 lands on 500
    // and x 400 on 700.
    context.transform(z, 0, 0, z, width / 2 - z * fx, height / 2 - z * fy);
  }
  if (activeReplay) drawReplayFrame(screen, activeReplay, replayFrame, now);
  else drawPlay(screen, k, now, Math.max(1, cameraState.z));
  // Drops the camera but keeps the density, so that the overlays cover the screen without being
  // magnified.
  context.setTransform(density, 0, 0, density, 0, 0);

  drawNarrationDim(screen);
  if (activeReplay) drawReplayOverlay(screen, activeReplay, now);
  // Laid on after the replay's overlay, so the break darkens that too.
  const darkness = activeStoppage ? breakDarkness(activeStoppage) : 0;
  if (darkness > 0) {
    context.fillStyle = `rgba(3,6,4,${darkness.toFixed(3)})`;
    context.fillRect(0, 0, width, height);
  }
  context.setTransform(1, 0, 0, 1, 0, 0);
}

function drawPlay(screen: MatchScreen, k: number, now: number, zoom: number): void {
  const { match, pitchContext: context, pitchDensity, canvasPixelRatio, frameClock } = screen;
  const fit = screen.pitchFit!;
  const { width, height } = fit;
  const { engine, activeStoppage: bridge, goalNets, frameIndex } = match;
  const { frames } = engine;
  drawStadiumBackground(context, width, height, fit, pitchDensity);
  screen.standsCrowd.draw(context, fit, width, height, now, frameClock.dt);
  drawGoals(context, fit, goalNets, zoom);

  const celebration = bridge?.celebration;
  if (celebration) {
    drawCameraFlash(context, fit, celebration.goalX > 0 ? 1 : 0, bridge.elapsed, zoom);
    const { moment } = celebration;
    // The trail of the goal fades while it is celebrated: 0.45 after 1.2 s, nothing from 2.4 s on.
    // Infinity puts the time shown past the shot's end.
    if (moment) drawShotTrail(screen, moment, Infinity, Math.max(0, 1 - bridge.elapsed / 2.4) * 0.9);
  }
  const setPiece = currentSetPiece(match);
  if (setPiece) drawFreeKickLine(screen, setPiece);

  // The style is shared by the officials and the card, and has to be filled before either is
  // drawn.
  officialsStyle.kit = match.officialsKitColour;
  officialsStyle.r = officialsSize * playerRadius(fit, canvasPixelRatio, zoom);
  officialsStyle.now = now / 1000;
  officialsStyle.card = bridge ? shownCard(bridge) : null;
  // While a decision that places the referee is on show, the officials are drawn after the players
  // instead of before them, never twice.
  const refereeInFront = bridge?.decision?.refAt !== undefined && decisionOverlayAlpha(bridge) > 0;
  if (!refereeInFront) drawMatchOfficials(context, fit, match.officials.now, officialsStyle);

  const cut = isOpenCut(match, frameIndex);
  let pos: ((slot: number) => Point | null) | null = null;
  if (celebration) {
    // During a celebration these places replace those of the frames, and a null leaves the player
    // out.
    pos = (slot) => celebrationPosition(match, bridge, slot);
    const scorer = bridge.elapsed < bridge.hold ? pos(celebration.scorer) : null;
    if (scorer)
      drawScorerGlow(screen, scorer.x, scorer.y, match.displayColours[celebration.scoring], bridge.elapsed);
  }
  // Null lets the ball come from the frames.
  const ball = cut && bridge ? ballInNetAt(goalNets, frames, frameIndex, bridge.elapsed) : null;
  // Undefined, not null, when nobody is booked: the default of -1 in drawPlayersAndBall applies
  // just to undefined.
  const booked = bridge && decisionOverlayAlpha(bridge) > 0 ? bridge.decision?.card?.slot : undefined;
  drawPlayersAndBall(screen, frames[frameIndex]!, frames[frameIndex + 1], k, { cut, pos, ball, booked });
  drawMissedShotTrails(screen, now);
  if (bridge) drawDecisionOverlay(screen, bridge, now / 1000);
  if (refereeInFront) drawMatchOfficials(context, fit, match.officials.now, officialsStyle);
  drawRefereeCard(context, fit, match.officials.now, officialsStyle);
}

/** The referee lifts the card when he has come to the player. */
function shownCard(bridge: StoppageBridge): OfficialsStyle["card"] {
  const { decision, elapsed, hold } = bridge;
  if (!decision?.card || elapsed >= hold + 0.3) return null;
  return {
    color: cardColour(decision.card),
    up: clamp((elapsed - 0.45) / 0.25, 0, 1) * decisionOverlayAlpha(bridge),
  };
}

/** While the voice carries the match, the pitch stands back. */
function drawNarrationDim({ match, pitchFit, pitchContext: context }: MatchScreen): void {
  const { dim } = match.narration;
  if (dim < 0.01) return;
  const { width, height } = pitchFit!;
  const top = 0.22 * dim;
  // The lower edge gets darker than the top: a dim of 1 gives 0.22 above and 0.532 below, a dim of
  // 0.5 gives 0.11 and 0.288.
  const bottom = top + (1 - top) * 0.4 * dim;
  // Above 35% of the height the shade keeps the top's strength; from there it deepens downwards.
  const shade = context.createLinearGradient(0, 0.35 * height, 0, height);
  shade.addColorStop(0, `rgba(4,7,5,${top.toFixed(3)})`);
  shade.addColorStop(1, `rgba(4,7,5,${bottom.toFixed(3)})`);
  context.fillStyle = shade;
  context.fillRect(0, 0, width, height);
}
