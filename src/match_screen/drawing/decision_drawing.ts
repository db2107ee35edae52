/*
 * Marks decisions on the pitch: the stretcher, the offside line, card rings, the spot of a
 * restart, the free-kick distance and the glow around a scorer. `drawDecisionOverlay` picks the
 * marks from the stoppage's decision and hands the larger ones to helpers, which share its context
 * and opacity. The free-kick line and the glow stand apart and are called on their own. The
 * drawing functions need a `pitchFit` that is already set. Line widths are mostly divided by the
 * root of the zoom, so that strokes thicken more slowly than the picture grows.
 */
import { restartDistance } from "../../engine/constants.ts";
import type { MatchEvent } from "../../engine/match_state.ts";
import { ease } from "../../model/ease.ts";
import { strokeRing } from "../../stadium/pitch_marks.ts";
import { colours } from "../../styles/colours.ts";
import { decisionOverlayAlpha, isWalkingOff } from "../playback/bridges.ts";
import { attackedGoalX, distanceToGoal, slotPosition } from "../playback/frame_queries.ts";
import { dangerousFreeKick } from "../playback/playback.ts";
import type { ShownCard, StoppageBridge } from "../playback/stoppage.ts";
import type { MatchScreen } from "../state.ts";
import { playerRadius } from "./camera.ts";
import { drawPlayerDisc } from "./player_drawing.ts";
import { drawStretcher } from "./stretcher.ts";

export const cardColour = ({ colour }: Pick<ShownCard, "colour">): string =>
  colour === "red" ? colours.cardRed : colours.cardYellow;

/** What a stoppage marks on the pitch; drawn over the players. `seconds` of the clock. */
export function drawDecisionOverlay(screen: MatchScreen, bridge: StoppageBridge, seconds: number): void {
  const { match, pitchContext: context, pitchFit, canvasPixelRatio } = screen;
  const { decision } = bridge;
  if (!decision) return;
  const fit = pitchFit!;
  const zoom = Math.max(1, match.cameraState.z);
  const r = playerRadius(fit, canvasPixelRatio, zoom);
  // The recorded frame at which the stoppage cuts in; the red card below asks it whether the
  // player is still there.
  const frame = match.engine.frames[bridge.i]!;
  if (decision.hurt) {
    const { slot, id, pos } = decision.hurt;
    // his replacement has the slot already
    const number = match.engine.who(id)?.number ?? 0;
    const standing = match.shown.players[slot] ?? pos;
    // Comes before the opacity check below, so the stretcher is drawn even while the other marks
    // are invisible.
    drawStretcher(context, fit, bridge, r, seconds, standing, (x, y) =>
      drawPlayerDisc(screen, slot, x, y, r, number, zoom),
    );
  }
  const alpha = decisionOverlayAlpha(bridge);
  if (alpha <= 0) return;
  // Swings between 0 and 1, about once in 0.9 seconds.
  const pulse = 0.5 + 0.5 * Math.sin(7 * seconds);
  context.save();
  context.globalAlpha = alpha;
  if (decision.kind === "offside" && decision.line !== undefined) {
    drawOffsideLine(screen, decision.line);
    if (decision.ghost) {
      context.strokeStyle = "#ffffff";
      context.lineWidth = Math.max(1.5, 0.18 * fit.s) / Math.sqrt(zoom);
      context.setLineDash([0.5 * fit.s, 0.35 * fit.s]);
      strokeRing(context, fit.px(decision.ghost.x), fit.py(decision.ghost.y), r);
      // Back to solid strokes, or the rings below would be dashed too.
      context.setLineDash([]);
    }
  }
  if (decision.card && decision.pos) {
    const x = fit.px(decision.pos.x);
    const y = fit.py(decision.pos.y);
    const { colour, slot } = decision.card;
    // the last frame may still have him, and then he stands among the others until he goes
    if (colour === "red" && (isWalkingOff(match, slot) || !slotPosition(frame, slot))) {
      walkOff(screen, bridge, decision.card, y, r, zoom, alpha);
    }
    context.strokeStyle = cardColour(decision.card);
    context.lineWidth = Math.max(2, 0.25 * fit.s) / Math.sqrt(zoom);
    // The ring stays at the place of the offence, between 1.5 and 1.75 radii, while a player sent
    // off moves away from it.
    strokeRing(context, x, y, r * (1.5 + 0.25 * pulse));
  }
  if (decision.spot)
    drawSpotRings(screen, fit.px(decision.spot.x), fit.py(decision.spot.y), r, seconds, alpha);
  context.restore();
}

/** A player who is sent off leaves toward the near touchline. */
function walkOff(
  screen: MatchScreen,
  { decision, elapsed, hold, move }: StoppageBridge,
  { slot, id }: ShownCard,
  y: number,
  r: number,
  zoom: number,
  alpha: number,
): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const fit = pitchFit!;
  const { pos } = decision!;
  // 0 at the end of the hold and 1 when the move is over, if the easing keeps its ends.
  const gone = ease((elapsed - hold) / move);
  // One metre outside the pitch, on the side of the halfway height of 34 where he stands.
  const touchline = fit.py(pos!.y < 34 ? -1 : 69);
  const number = match.engine.who(id)?.number ?? 0;
  // Opacity reaches 0 at 1 / 1.1, about 0.91 of the walk, so he has vanished before he stops. The
  // factor 0.35 below means that he covers only about a third of the way to the touchline.
  context.globalAlpha = alpha * Math.max(0, 1 - 1.1 * gone);
  drawPlayerDisc(screen, slot, fit.px(pos!.x), y + 0.35 * gone * (touchline - y), r, number, zoom);
  // The card's ring is stroked next and must not fade with him.
  context.globalAlpha = alpha;
}

function drawSpotRings(
  { pitchContext: context, pitchFit }: MatchScreen,
  x: number,
  y: number,
  r: number,
  seconds: number,
  alpha: number,
): void {
  context.fillStyle = "#ffffff";
  context.shadowColor = "#ffffff";
  context.shadowBlur = r;
  context.beginPath();
  context.arc(x, y, 0.3 * r, 0, 2 * Math.PI);
  context.fill();
  // The glow belongs to the dot alone; left on, it would blur the rings as well.
  context.shadowBlur = 0;
  context.strokeStyle = "#ffffff";
  context.lineWidth = Math.max(1.5, 0.16 * pitchFit!.s);
  // Two rings half a cycle apart, so one is well under way when the other starts. Each grows from
  // 0.4 to 2 radii in about 0.9 seconds and fades to nothing, which hides the jump back.
  for (const late of [0, 0.5]) {
    const grown = (1.1 * seconds + late) % 1;
    context.globalAlpha = alpha * (1 - grown);
    strokeRing(context, x, y, r * (0.4 + 1.6 * grown));
  }
  context.globalAlpha = alpha;
}

export function drawOffsideLine({ pitchContext: context, pitchFit, match }: MatchScreen, x: number): void {
  const fit = pitchFit!;
  // Sets no opacity of its own, so inside the overlay the line fades with the caller's
  // `globalAlpha`. Saving and restoring keeps dash and shadow from leaking into later marks.
  context.save();
  context.strokeStyle = "rgba(255,226,102,0.9)";
  context.lineWidth = Math.max(1.5, 0.22 * fit.s) / Math.sqrt(Math.max(1, match.cameraState.z));
  context.setLineDash([1.3 * fit.s, 0.7 * fit.s]);
  context.shadowColor = "rgba(255,226,102,0.8)";
  context.shadowBlur = 0.8 * fit.s;
  context.beginPath();
  context.moveTo(fit.px(x), fit.py(0));
  context.lineTo(fit.px(x), fit.py(68));
  context.stroke();
  context.restore();
}

/** The distance that the wall has to keep, at a free kick near the goal. */
export function drawFreeKickLine(
  { match, pitchContext: context, pitchFit }: MatchScreen,
  event: MatchEvent,
): void {
  const { engine } = match;
  if (event.type !== "freekick" || event.x === undefined || event.y === undefined) return;
  if (distanceToGoal(engine, event) >= dangerousFreeKick) return;
  const fit = pitchFit!;
  const goalX = attackedGoalX(engine, event.team, event.t);
  // A ball exactly on the middle of the goal gives a length of 0; 1 then stands in for it and
  // avoids a division by zero.
  const away = Math.hypot(goalX - event.x, 34 - event.y) || 1;
  const ux = (goalX - event.x) / away;
  const uy = (34 - event.y) / away;
  const x = event.x + wallDistance * ux;
  const y = event.y + wallDistance * uy;
  context.save();
  context.strokeStyle = "rgba(255,255,255,0.75)";
  context.lineWidth = Math.max(1.5, 0.22 * fit.s) / Math.sqrt(Math.max(1, match.cameraState.z));
  context.setLineDash([0.5 * fit.s, 0.35 * fit.s]);
  context.beginPath();
  // The line runs across the direction to the goal: (-uy, ux) is that direction turned by a right
  // angle. With ux = 1 and uy = 0 it goes from y + 5.5 to y - 5.5 at the same x.
  context.moveTo(fit.px(x - wallHalf * uy), fit.py(y + wallHalf * ux));
  context.lineTo(fit.px(x + wallHalf * uy), fit.py(y - wallHalf * ux));
  context.stroke();
  context.setLineDash([]);
  strokeRing(context, fit.px(event.x), fit.py(event.y), 0.9 * fit.s);
  context.restore();
}

/** Metres: from the ball to the line, and half of its length. */
const wallDistance = restartDistance;
/**
 * The line is 11 m long in all. Both constants may stand below the function because it reads them
 * only when called, after the module has loaded.
 */
const wallHalf = 5.5;

/** The light around the scorer; `elapsed` real seconds since the goal. */
export function drawScorerGlow(
  screen: MatchScreen,
  x: number,
  y: number,
  colour: string,
  elapsed: number,
): void {
  // Nothing for the first 0.35 seconds, then a rise to full strength at 0.65; at 0.5 it is half.
  const strength = Math.min(1, (elapsed - 0.35) / 0.3);
  if (strength <= 0) return;
  const { match, pitchContext: context, pitchFit, canvasPixelRatio } = screen;
  const fit = pitchFit!;
  const zoom = Math.max(1, match.cameraState.z);
  const r = playerRadius(fit, canvasPixelRatio, zoom);
  const px = fit.px(x);
  const py = fit.py(y);
  context.save();
  context.globalAlpha = 0.55 * strength;
  const glow = context.createRadialGradient(px, py, 0.8 * r, px, py, 3.4 * r);
  glow.addColorStop(0, colour);
  // Appending 00 makes the same colour fully transparent, which needs `colour` as # and six hex
  // digits; a name or rgb() would become an invalid colour, and `addColorStop` throws on that.
  glow.addColorStop(1, `${colour}00`);
  context.fillStyle = glow;
  context.beginPath();
  context.arc(px, py, 3.4 * r, 0, 2 * Math.PI);
  context.fill();
  context.globalAlpha = strength;
  context.strokeStyle = "#ffffff";
  context.lineWidth = Math.max(2, 0.22 * fit.s) / Math.sqrt(zoom);
  // Pulses between 1.45 and 1.7 radii, timed by the seconds since the goal and not by the
  // overlay's clock.
  strokeRing(context, px, py, r * (1.45 + 0.25 * (0.5 + 0.5 * Math.sin(9 * elapsed))));
  context.restore();
}
