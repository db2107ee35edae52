/*
 * Moves the open interlude on by one frame and draws it: the walkout, the walk out for the second
 * half, the full-time scene, or the dark ground behind a dressing room. runInterludeScene is the
 * way in; it advances the interlude's clock, picks the drawing by kind, and ends a walk or brings
 * up the full-time card when its time has come. Places, fades and zoom are worked out from that
 * clock, not carried from frame to frame. Both walks need match.walk.to, which has to be set
 * before their first frame. The drawing steps share one canvas context, so transform, opacity and
 * camera angle have to be put back after use.
 */
import { halfwayX } from "../../engine/constants.ts";
import type { Point } from "../../engine/match_state.ts";
import { slotPlayerAt } from "../../engine/queries.ts";
import { ease } from "../../model/ease.ts";
import { drawStadiumBackground } from "../../stadium/background.ts";
import { daylightState, floodlightState } from "../../stadium/floodlights.ts";
import { type MatchOfficials, newMatchOfficials } from "../../stadium/officials.ts";
import { drawMatchOfficials } from "../../stadium/officials_drawing.ts";
import { setCameraAngle } from "../../stadium/projection.ts";
import { drawBall } from "../drawing/ball_drawing.ts";
import { officialsSize, playerRadius } from "../drawing/camera.ts";
import { drawWithDensity, nearDensity } from "../drawing/pitch_density.ts";
import { drawPlayerDisc, tracePlayerShadow } from "../drawing/player_drawing.ts";
import {
  tunnelPosition,
  type WalkoutSlot,
  walkOnPlan,
  walkOnPosition,
  walkOnTiming,
  walkoutBreakPosition,
  walkoutPosition,
  walkoutSlots,
  walkoutTiming,
} from "../dressing_room/walkout.ts";
import { playerSlots, slotPosition, teamOfSlot } from "../playback/frame_queries.ts";
import { drawGoals } from "../playback/net_runs.ts";
import { runEngineAhead, walkoutTicks } from "../playback/playback.ts";
import type { MatchInterlude, MatchScreen } from "../state.ts";
import {
  endSecondHalfWalk,
  endWalkout,
  layOutLineups,
  layOutTitleCard,
  showFullTimeCard,
  titleCardHold,
  winnerOf,
} from "./interludes.ts";
import {
  applySceneCamera,
  neededDensity,
  type SceneCamera,
  sceneViewRect,
  tifoBoardTime,
  tifoHold,
  walkoutCamera,
} from "./scene_camera.ts";

/** Seconds of the walkout after which the line-ups are laid out, unseen yet. */
const lineupsReady = 0.6;

/** Seconds after which the full-time card comes up. */
const cardAfter = 2.6;
const centreSpot: Readonly<Point> = { x: halfwayX, y: 34 };
/** Officials who are still in the tunnel. */
const outOfSight: Readonly<Point> = { x: tunnelPosition.x, y: tunnelPosition.y + 6 };

/** Moves the interlude on and draws it; the match stands still meanwhile. */
export function runInterludeScene(
  screen: MatchScreen,
  interlude: MatchInterlude,
  dt: number,
  now: number,
): void {
  // Without a fitted pitch the clock stands still too, so no part of the scene is lost.
  if (!screen.pitchFit) return;
  const { kind } = interlude;
  interlude.t += dt;
  // The clock has already moved: behind another view time goes on, but laying out, drawing and
  // ending wait until the pitch is back.
  if (screen.currentView !== "pitch") return;
  const { t } = interlude;
  switch (kind) {
    case "pre":
      // each has a frame of its own: the picture behind it stands a moment longer
      if (!interlude.pageShown) {
        layOutTitleCard(screen, interlude);
        break;
      }
      // The line-ups on the page are themselves the mark that this has been done, so it happens
      // once.
      if (t > lineupsReady && !screen.page.scene.querySelector(".lineups")) {
        layOutLineups(screen);
        break;
      }
      runEngineAhead(screen, 0, walkoutTicks);
      showWalkoutCards(screen, t);
      drawWalkout(screen, t, now);
      if (t >= walkoutTiming.end) endWalkout(screen);
      break;
    case "half2":
      drawWithDensity(screen, 1, () => drawSecondHalfWalk(screen, t, now));
      // Ended only after the drawing, which still reads the kind of the interlude to choose the
      // time for the shirt numbers.
      if (t >= walkOnTiming.end) endSecondHalfWalk(screen);
      break;
    case "post":
      drawWithDensity(screen, 1, () => drawFullTimeScene(screen, t, now));
      if (t >= cardAfter && !interlude.pageShown) showFullTimeCard(screen);
      break;
    default:
      // The dressing rooms have no end of their own; they stay until the talks are applied.
      drawWithDensity(screen, 1, () => drawTalkBackdrop(screen, t));
  }
}

/** First what the occasion is, then who plays. */
function showWalkoutCards({ match, page }: MatchScreen, t: number): void {
  const { label, tifo } = match.matchAtmosphere;
  const cardUntil = tifo ? tifoHold : titleCardHold;
  page.scene.classList.toggle("mcard", label !== null && t > 0.2 && t < cardUntil);
  // The line-ups wait for what comes before them: with a tifo until 3.0 s (2.15 + 0.85), with only
  // a title card until 2.05 s, a tenth of a second after it has gone.
  const from = tifo ? tifoBoardTime : label ? titleCardHold + 0.1 : walkoutTiming.boardIn;
  // Where the board comes in later it also stays longer, so that there is time to read it.
  const until = walkoutTiming.boardOut + (tifo ? 1.1 : label ? 0.6 : 0);
  page.scene.querySelector(".lineups")?.classList.toggle("show", t > from && t < until);
}

function drawWalkout(screen: MatchScreen, t: number, now: number): void {
  const { match, pitchFit, canvasPixelRatio } = screen;
  const { width, height } = pitchFit!;
  const { boardOut, hold } = walkoutTiming;
  const { tifo } = match.matchAtmosphere;
  // Zooms from 1 to 1.1 within 0.8 s, starting 0.3 s before the board goes, and from hold on eases
  // back to 1 within 0.9 s. The product of the two curves lets the second undo the first.
  const closer = 1 + 0.1 * ease((t - boardOut + 0.3) / 0.8) * (1 - ease((t - hold) / 0.9));
  const camera = walkoutCamera(pitchFit!, width, height, t, closer, tifo);
  // The smaller of the two shares wins. With a zoom of 3 and a pixel ratio of 2 the camera needs a
  // third, which is raised to a half, the density of the page.
  const density = Math.min(neededDensity(camera, canvasPixelRatio), nearDensity(screen, camera.z > 1));
  drawWithDensity(screen, density, () => drawWalkoutPicture(screen, camera, t, now));
}

function drawWalkoutPicture(screen: MatchScreen, camera: SceneCamera, t: number, now: number): void {
  const { match, pitchContext: context, pitchDensity: density, frameClock, standsCrowd } = screen;
  const fit = screen.pitchFit!;
  const { width, height } = fit;
  const { lights, hold, breakEnd, whistle } = walkoutTiming;
  // side by side they need more room than in play
  const r = 0.78 * sceneRadius(screen);

  applySceneCamera(context, fit, camera, density);
  // The angle outlives this call, so it is set back to 0 below; otherwise later drawings would be
  // made for a turned camera.
  setCameraAngle(camera.angle);
  drawStadiumBackground(context, width, height, fit, density);
  // Rises from 0 to 1 between 0.7 s and 1.95 s, while the next value falls from 1 to 0 in the 1.2
  // s after hold; both go to the crowd's drawing.
  const raised = ease((t - 0.7) / 1.25);
  const shown = 1 - ease((t - hold) / 1.2);
  const view = sceneViewRect(width, height, camera);
  standsCrowd.draw(context, fit, width, height, now, frameClock.dt, shown, raised, view);
  drawGoals(context, fit, match.goalNets, Math.max(1, camera.z));

  const { officials, home, away } = walkoutSlots(playerSlots / 2, playerSlots / 2);
  const snapshot = match.walk.to!;
  const spots = officialPlaces(snapshot.officials);
  // Slots and spots are matched by index, so both lists have to begin with the referee.
  const places = officials.map((slot, i) => walkerPosition(slot, spots[i]!, t));
  drawOfficialsAt(screen, places, r, now);
  // Home before away makes i the slot number that the snapshot and drawSceneWalker expect; another
  // order would mix up the players.
  [...home, ...away].forEach((slot, i) => {
    const place = walkerPosition(slot, snapshot.players[i] ?? null, t);
    if (place) drawSceneWalker(screen, i, place, r, density * camera.z);
  });
  if (t >= breakEnd - 0.4) drawSpotBall(screen, centreSpot, r);
  if (places[0]) drawWhistleRing(screen, places[0], t - whistle, r);
  // Back to plain canvas pixels, so that the darkness covers the whole picture however the camera
  // is turned.
  context.setTransform(density, 0, 0, density, 0, 0);

  const { night } = match.matchAtmosphere;
  const { dark, flash } = night ? floodlightState(t) : daylightState(t);
  if (dark > 0) {
    context.fillStyle = `rgba(2,4,3,${dark.toFixed(3)})`;
    context.fillRect(0, 0, width, height);
    // The glow belongs to the stands and needs the camera again; it is drawn over the darkness so
    // as not to be dimmed by it.
    applySceneCamera(context, fit, camera, density);
    standsCrowd.glow(context, fit, width, height, now, dark / 0.9);
    context.setTransform(density, 0, 0, density, 0, 0);
  }
  setCameraAngle(0);
  if (night && t < lights + 0.8) drawLampBursts(context, width, height, t);
  if (flash > 0) {
    context.fillStyle = `rgba(255,248,226,${flash.toFixed(3)})`;
    context.fillRect(0, 0, width, height);
  }
  // Leaves the context without scaling for whatever is drawn next.
  context.setTransform(1, 0, 0, 1, 0, 0);
}

/** Out of the tunnel and into the line, then from the line to his place for the kick-off. */
function walkerPosition(slot: WalkoutSlot, spot: Point | null, t: number): Point | null {
  // Until hold the slot alone gives the place. After it a slot without a spot yields null, and
  // nobody is drawn there.
  if (t < walkoutTiming.hold) return walkoutPosition(slot, t);
  return spot && walkoutBreakPosition({ x: slot.rowX, y: walkoutTiming.lineY }, spot, t);
}

/**
 * The referee comes first; the whistle rings are drawn around the first place in the list.
 */
const officialPlaces = ({ ref, ar }: MatchOfficials): Point[] => [ref, ...ar];

/** The banks of lamps light up one after another, each in its corner of the picture. */
const lampCorners = [
  { at: 0.3, x: 0, y: 0 },
  { at: 0.42, x: 1, y: 1 },
  { at: 0.65, x: 1, y: 0 },
  { at: 0.77, x: 0, y: 1 },
] as const;

function drawLampBursts(context: CanvasRenderingContext2D, width: number, height: number, t: number): void {
  const radius = 0.32 * Math.max(width, height);
  // Full until the lights time and gone 0.8 s later, which is also when drawWalkoutPicture stops
  // calling this.
  const fading = 1 - ease((t - walkoutTiming.lights) / 0.8);
  for (const corner of lampCorners) {
    // Each bank reaches its peak of 0.55 within 0.08 s: the first, at 0.3, has 0.275 at 0.34 s as
    // long as the fading has not begun. Before its moment the value is negative and the bank is
    // skipped.
    const strength = Math.min(1, (t - corner.at) / 0.08) * fading * 0.55;
    if (strength <= 0) continue;
    const x = corner.x * width;
    const y = corner.y * height;
    const glow = context.createRadialGradient(x, y, 0, x, y, radius);
    glow.addColorStop(0, `rgba(255,248,226,${strength.toFixed(3)})`);
    glow.addColorStop(1, "rgba(255,248,226,0)");
    context.fillStyle = glow;
    context.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
}

function drawSecondHalfWalk(screen: MatchScreen, t: number, now: number): void {
  const { match } = screen;
  const snapshot = match.walk.to!;
  drawGround(screen);
  // Worked out on the first frame and kept, so the walkers follow one plan throughout;
  // applyHalfTimeTalks clears it for a new walk.
  match.walk.plan ??= walkOnPlan(snapshot.players, officialPlaces(snapshot.officials));
  const { players, officials } = match.walk.plan;
  const r = sceneRadius(screen);
  const places = officials.map((entry) => walkOnPosition(entry, t));
  drawOfficialsAt(screen, places, r, now);
  players.forEach((entry, slot) => {
    // An empty slot has no entry in the plan and is passed over.
    const place = entry && walkOnPosition(entry, t);
    if (place) drawSceneWalker(screen, slot, place, r);
  });
  if (t >= walkOnTiming.whistle - 0.4) drawSpotBall(screen, centreSpot, r);
  if (places[0]) drawWhistleRing(screen, places[0], t - walkOnTiming.whistle, r);
}

/** The winners jump, the losers shrink away. */
function drawFullTimeScene(screen: MatchScreen, t: number, now: number): void {
  const { match, page, pitchContext: context, frameClock, standsCrowd } = screen;
  const fit = screen.pitchFit!;
  const { width, height } = page.pitch;
  const { frames } = match.engine;
  const last = frames.at(-1)!;
  const r = sceneRadius(screen);
  drawStadiumBackground(context, width, height, fit);
  standsCrowd.draw(context, fit, width, height, now, frameClock.dt);
  drawGoals(context, fit, match.goalNets, 1);
  const kit = match.officialsKitColour;
  drawMatchOfficials(context, fit, match.officials.now, {
    kit,
    r: officialsSize * r,
    now: now / 1000,
    card: null,
  });

  const winner = winnerOf(match);
  // The jumping dies down between 2.2 s and 2.6 s, so the winners stand still when the card comes
  // up.
  const joy = 1 - ease((t - 2.2) / 0.4);
  const grief = ease(t / 0.8);
  for (let slot = 0; slot < playerSlots; slot++) {
    const place = slotPosition(last, slot);
    if (!place) continue;
    if (winner === null) drawSceneWalker(screen, slot, place, r);
    else if (teamOfSlot(slot) === winner) {
      // The absolute sine gives bounces of at most 0.6 of the radius, and the share of the slot
      // number keeps the players from jumping in step.
      const lift = Math.abs(Math.sin(7.5 * t + 1.7 * slot)) * 0.6 * r * joy;
      drawSceneWalker(screen, slot, place, r, 1, lift, 1.04);
    } else {
      // The losers fade to 0.72 and shrink to 0.9 of their size within 0.8 s. The opacity has to
      // be set back afterwards, or it would carry over to the next player.
      context.globalAlpha = 1 - 0.28 * grief;
      drawSceneWalker(screen, slot, place, r, 1, 0, 1 - 0.1 * grief);
      context.globalAlpha = 1;
    }
  }
  drawSpotBall(screen, { x: last.data[0]!, y: last.data[1]! }, r);
  // Three whistles 0.45 s apart. Each ring lives for 0.7 s, so they overlap: at 0.5 s the first
  // and the second are both visible.
  for (const late of [0, 0.45, 0.9]) drawWhistleRing(screen, match.officials.now.ref, t - late, r);
  standsCrowd.drawConfetti(context, height, frameClock.dt);
}

/** The dark stadium behind a dressing room. */
function drawTalkBackdrop(screen: MatchScreen, t: number): void {
  const { page, pitchContext: context, standsCrowd } = screen;
  drawGround(screen);
  // the walkout need not wait for the crowd, nor the room for all of the stadium
  if (t > 0.3) standsCrowd.prepare(screen.pitchFit!, page.pitch.width, page.pitch.height);
  context.fillStyle = "rgba(3,6,4,0.82)";
  context.fillRect(0, 0, page.pitch.width, page.pitch.height);
}

function drawGround({ match, page, pitchContext, pitchFit }: MatchScreen): void {
  const { width, height } = page.pitch;
  drawStadiumBackground(pitchContext, width, height, pitchFit!);
  drawGoals(pitchContext, pitchFit!, match.goalNets, 1);
}

const sceneRadius = ({ canvasPixelRatio, pitchFit }: MatchScreen): number =>
  playerRadius(pitchFit!, canvasPixelRatio, 1);

/**
 * One set of officials, reused and overwritten at each call, so that the scenes do not disturb
 * match.officials.now.
 */
const still = newMatchOfficials();

function drawOfficialsAt(
  screen: MatchScreen,
  places: readonly (Point | null)[],
  r: number,
  now: number,
): void {
  const { match, pitchContext, pitchFit } = screen;
  [still.ref, ...still.ar].forEach((official, i) => {
    // An official without a place yet is put deep in the tunnel, because the drawing expects the
    // full set.
    const { x, y } = places[i] ?? outOfSight;
    official.x = x;
    official.y = y;
  });
  const kit = match.officialsKitColour;
  drawMatchOfficials(pitchContext, pitchFit!, still, {
    kit,
    r: officialsSize * r,
    now: now / 1000,
    card: null,
  });
}

function drawSceneWalker(
  screen: MatchScreen,
  slot: number,
  place: Point,
  r: number,
  zoom = 1,
  lift = 0,
  scale = 1,
): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const x = pitchFit!.px(place.x);
  const y = pitchFit!.py(place.y);
  context.fillStyle = "rgba(0,0,0,0.32)";
  context.beginPath();
  // The shadow stays on the ground while the disc below is raised by the lift; the gap between
  // them shows the jump.
  tracePlayerShadow(context, x, y, r * scale);
  context.fill();
  // who comes on at the break walks out with the others, a moment before the log has him
  const at = match.matchInterlude?.kind === "half2" ? match.engine.t : match.playbackTime;
  // The number is looked up by slot and time, so a substitute wears his own; a slot without a
  // player falls back on 0.
  const number = slotPlayerAt(match.engine, slot, at)?.number ?? 0;
  drawPlayerDisc(screen, slot, x, y - lift, r * scale, number, zoom);
}

function drawSpotBall({ pitchContext, pitchFit }: MatchScreen, { x, y }: Point, r: number): void {
  drawBall(pitchContext, pitchFit!, { x, y, z: 0 }, r / 2, null);
}

function drawWhistleRing(
  { pitchContext: context, pitchFit }: MatchScreen,
  { x, y }: Point,
  age: number,
  r: number,
): void {
  // Callers pass the time since the whistle without a check, so a negative age means that it has
  // not been blown yet.
  if (age < 0 || age > 0.7) return;
  // Halfway, at 0.35 s, the ring has 2.4 times the radius handed in and an opacity of 0.425; it
  // grows from 0.8 to 4 times while it fades out.
  const grown = age / 0.7;
  context.strokeStyle = `rgba(255,255,255,${(0.85 * (1 - grown)).toFixed(3)})`;
  context.lineWidth = Math.max(1.5, 0.18 * r);
  context.beginPath();
  context.arc(pitchFit!.px(x), pitchFit!.py(y), r * (0.8 + 3.2 * grown), 0, 2 * Math.PI);
  context.stroke();
}
