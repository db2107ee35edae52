/*
 * Shows where shots went and what became of them, both in replays and in running play. In play,
 * collectMissedShotTrails first gathers the shots that playback has passed, then
 * drawMissedShotTrails draws each by its age; a replay calls the drawing functions directly. A
 * label, a trail and, for woodwork, a flash make up one outcome. Positions come from the recorded
 * frames each time, so a stored trail holds just its moment and the time it was taken up.
 */
import { goalHalfWidth, goalHeight, halfwayX, pitchCentreY } from "../../engine/constants.ts";
import { upperCase } from "../../i18n/labels.ts";
import { makeTranslatedObject } from "../../i18n/translate.ts";
import { clamp } from "../../model/clamp.ts";
import { drawPitchLabel } from "../../stadium/pitch_marks.ts";
import { projectedX, projectedY } from "../../stadium/projection.ts";
import { colours } from "../../styles/colours.ts";
import { type BallPoint, ballAt } from "../playback/ball_flight.ts";
import type { MatchMoment, MomentOutcome } from "../playback/moments.ts";
import { shotEndFrame } from "../playback/net_runs.ts";
import { isBigMoment, momentNear, momentWindow } from "../playback/pacing.ts";
import type { MatchScreen, MissedShots } from "../state.ts";
import { playerRadius } from "./camera.ts";

export const newMissedShots = (): MissedShots => ({ trails: [], seenUntil: 0 });

/** Milliseconds for which the way of a missed shot stays on the pitch. */
const trailLife = 2400;

const shotOutcomeLabels: Readonly<Record<MomentOutcome, string>> = makeTranslatedObject(
  {
    goal: "Gol",
    save: "Kurtarış",
    woodwork: "Direk!",
    post: "Direğin dibinden aut",
    bar: "Üst direği yaladı",
    wide: "Dışarı",
    over: "Üstten aut",
    block: "Blok",
    side: "Yan ağlarda",
    roof: "Üst filede",
  },
  {
    goal: "Goal",
    save: "Saved",
    woodwork: "Woodwork!",
    post: "Just wide of the post",
    bar: "Skims the bar",
    wide: "Off target",
    over: "Over the bar",
    block: "Blocked",
    side: "Side netting",
    roof: "Roof of the net",
  },
);

/**
 * Shared scratch that ballAt fills. drawShotTrail overwrites it, so drawShotOutcome has to call
 * ballAt again after drawing the trail.
 */
const point: BallPoint = { x: 0, y: 0, z: 0 };

/** The glowing way of a shot, up to a time but not beyond the goal line. */
export function drawShotTrail(
  screen: MatchScreen,
  moment: MatchMoment,
  until: number,
  opacity: number,
): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const { frames } = match.engine;
  if (moment.x === undefined || moment.y === undefined || opacity <= 0.01) return;
  const fit = pitchFit!;
  const end = shotEndFrame(frames, moment);
  // The trail ends at whichever comes first: the time asked for, or the frame in which the shot
  // ended. Without such a frame the moment's own end counts.
  const last = Math.min(until, end ? frames[end.frameIndex]!.t : moment.end);
  let points = 1;
  context.beginPath();
  context.moveTo(fit.px(moment.x), fit.py(moment.y));
  // Samples the flight 40 times a second: a shot of 0.5 s gives 20 points after the start.
  for (let t = moment.t + 0.02; t <= last; t += 0.025) {
    // Where the ball can't be placed, the trail ends with what it has.
    if (!ballAt(frames, t, point)) break;
    // Height is projected into the picture, so a lofted shot shows as a curve.
    context.lineTo(fit.px(projectedX(point.x, point.z)), fit.py(projectedY(point.y, point.z)));
    points++;
  }
  if (points < 2) return;
  const thin = Math.sqrt(Math.max(1, match.cameraState.z));
  const before = context.globalAlpha;
  // Multiplied rather than set, so that a fade already on the context is kept; it is put back
  // below.
  context.globalAlpha = before * opacity;
  context.lineJoin = "round";
  context.lineCap = "round";
  // The same path is stroked twice: wide and faint for the glow, then narrow and bright for the
  // core.
  context.strokeStyle = "rgba(255,200,70,0.3)";
  context.lineWidth = Math.max(4, 0.75 * fit.s) / thin;
  context.stroke();
  context.strokeStyle = "#ffe08a";
  context.lineWidth = Math.max(1.5, 0.22 * fit.s) / thin;
  context.stroke();
  context.globalAlpha = before;
}

/** The way of a shot that was no goal, and what became of it; `age` in seconds. */
export function drawShotOutcome(screen: MatchScreen, moment: MatchMoment, age: number): void {
  // Fades in over 0.12 s, is full until 1.9 s and gone at 2.4 s, which is trailLife. At 2.15 s it
  // is 0.5. Change the two together, or trails will be cut off or kept unseen.
  const opacity = Math.min(1, age / 0.12, (2.4 - age) / 0.5);
  const { outcome, end, team } = moment;
  if (opacity <= 0 || !outcome) return;
  const { match, pitchContext: context, pitchFit, canvasPixelRatio } = screen;
  drawShotTrail(screen, moment, Infinity, 0.8 * opacity);
  if (outcome === "woodwork") drawWoodworkFlash(screen, moment, age);
  if (!ballAt(match.engine.frames, end, point)) return;
  const fit = pitchFit!;
  const r = playerRadius(fit, canvasPixelRatio, match.cameraState.z);
  context.globalAlpha = opacity;
  // The label stands 8 m from the ball towards halfway and is kept inside the pitch: for a ball at
  // x 104 it is centred on 96. It rises by half of r in the first quarter second.
  drawPitchLabel(context, {
    text: upperCase(shotOutcomeLabels[outcome]),
    x: fit.px(clamp(point.x + (point.x > halfwayX ? -8 : 8), 8, 97)),
    y: fit.py(clamp(point.y, 7, 61)) - 0.5 * r * Math.min(1, age / 0.25),
    size: 1.12 * r,
    h: 1.9 * r,
    padding: 1.3 * r,
    colour: outcome === "woodwork" ? colours.woodwork : outcome === "save" ? colours.save : "#ffffff",
    bar: match.displayColours[team],
  });
  context.globalAlpha = 1;
}

/** The post or the crossbar rings where the ball has struck it. */
function drawWoodworkFlash(screen: MatchScreen, moment: MatchMoment, age: number): void {
  const { match, pitchContext: context, pitchFit } = screen;
  const { frames } = match.engine;
  // The flash lasts 1.3 s; outside that, no search for the shot's end is made.
  const end = age >= 0 && age <= 1.3 ? shotEndFrame(frames, moment) : null;
  if (!end) return;
  const fit = pitchFit!;
  const { data } = frames[end.frameIndex]!;
  // Across the goal, measured from its centre, so the sign tells the posts apart.
  const v = data[1]! - pitchCentreY;
  const z = data[2]!;
  const lineX = end.side === 1 ? 105 : 0;
  // The bar counts as struck only if the ball is near its height and at least 0.2 m inside the
  // posts; anything else is put down to the nearer post.
  const onBar = z > goalHeight - 0.3 && Math.abs(v) < goalHalfWidth - 0.2;
  const postV = v < 0 ? -goalHalfWidth : goalHalfWidth;
  const px = (height: number) => fit.px(projectedX(lineX, height));
  const py = (across: number, height: number) => fit.py(projectedY(pitchCentreY + across, height));
  // A hit on a post is kept 0.2 below the bar, so that the two can be told apart.
  const hitZ = onBar ? goalHeight : Math.min(z, goalHeight - 0.2);
  const x = px(hitZ);
  const y = py(onBar ? v : postV, hitZ);
  // Falls quickly at first: halfway through, at 0.65 s, about 0.35 is left.
  const strength = (1 - age / 1.3) ** 1.5;
  const zoom = Math.max(1, match.cameraState.z);
  const { s } = fit;

  context.save();
  const glow = context.createRadialGradient(x, y, 0, x, y, 2.4 * s);
  glow.addColorStop(0, `rgba(255,240,200,${0.8 * strength})`);
  glow.addColorStop(1, "rgba(255,240,200,0)");
  context.fillStyle = glow;
  context.fillRect(x - 2.4 * s, y - 2.4 * s, 4.8 * s, 4.8 * s);
  for (let i = 0; i < 3; i++) {
    // Three rings, each 0.18 behind the one before, or some 0.11 s. Each lives 0.625 s and grows
    // from 0.5 to 3.5 times the scale.
    const q = 1.6 * age - 0.18 * i;
    if (q <= 0 || q >= 1) continue;
    context.strokeStyle = `rgba(255,246,220,${0.8 * (1 - q) * strength})`;
    context.lineWidth = Math.max(1.5, 0.14 * s * zoom) / zoom;
    context.beginPath();
    context.arc(x, y, s * (0.5 + 3 * q), 0, 2 * Math.PI);
    context.stroke();
  }
  context.lineCap = "round";
  context.strokeStyle = `rgba(255,255,255,${0.95 * strength})`;
  context.lineWidth = Math.max(3, 0.3 * s) / Math.sqrt(zoom);
  context.shadowColor = "rgba(255,214,120,0.9)";
  context.shadowBlur = 1.2 * s;
  context.beginPath();
  // Lights the whole piece that was struck: post to post along the bar, or from the foot of one
  // post to its top.
  context.moveTo(px(onBar ? goalHeight : 0), py(onBar ? -goalHalfWidth : postV, onBar ? goalHeight : 0));
  context.lineTo(px(goalHeight), py(onBar ? goalHalfWidth : postV, goalHeight));
  context.stroke();
  // Also takes off the shadow, which would otherwise blur whatever is drawn next.
  context.restore();
}

/** Takes up the missed shots that playback has passed; the time is of the high-resolution clock. */
export function collectMissedShotTrails({ match, keyMomentsMode }: MatchScreen, now: number): void {
  const { momentLog, playbackTime, missedShots } = match;
  const { moments } = momentLog;
  const level = match.pace.reduction.replays;
  if (playbackTime > missedShots.seenUntil) {
    for (const moment of moments) {
      if (moment.kind !== "shot" || !moment.outcome || moment.outcome === "goal") continue;
      // Takes ends after seenUntil and up to playbackTime. From 100 to 103, a shot ending at 100
      // was handled before, and one at 103 is taken now.
      if (moment.end <= missedShots.seenUntil || moment.end > playbackTime) continue;
      if (!keyMomentsMode || isBigMoment(moment, level)) missedShots.trails.push({ moment, born: now });
    }
    // Moves on even past shots that were left out, so each is judged once. It isn't lowered here
    // when playback goes back, which keeps a shot from being taken up twice.
    missedShots.seenUntil = playbackTime;
  }
  if (missedShots.trails.length === 0) return;
  const near = keyMomentsMode ? momentNear(playbackTime, moments, level) : null;
  // In key moments mode, shots that ended before the current moment's window are dropped, so they
  // don't linger after a jump. With no moment near, age alone decides.
  const earliest = near ? momentWindow(near, level).from : -Infinity;
  missedShots.trails = missedShots.trails.filter(
    ({ moment, born }) => now - born < trailLife && moment.end >= earliest,
  );
}

/**
 * Ages come from the same millisecond clock that set `born`, turned into the seconds that
 * drawShotOutcome expects.
 */
export function drawMissedShotTrails(screen: MatchScreen, now: number): void {
  for (const { moment, born } of screen.match.missedShots.trails)
    drawShotOutcome(screen, moment, (now - born) / 1000);
}
