/*
 * Draws the report's four pictures on a canvas: shots, pass network, heat map and match flow. The
 * first three share `sizeReportPitch`, which fits the canvas to its room, paints the ground and
 * returns the scale for the figures; the flow chart sizes itself. All of them take a moment of the
 * playback and leave out what comes later, so the report does not tell the score ahead. Positions
 * are metres on a pitch of 105 by 68, turned into canvas pixels by the fit.
 */
import { matchMinute, matchPeriod, toAttackingCoords } from "../../engine/match_clock.ts";
import type { MatchEvent, MatchState, TeamNumber } from "../../engine/match_state.ts";
import {
  heatMap,
  heatMapColumns,
  heatMapRows,
  type MomentumPoint,
  momentumSeries,
  passNetwork,
} from "../../engine/statistics.ts";
import { safeColour } from "../../markup/markup.ts";
import { figureColour } from "../../model/colours.ts";
import { devicePixelRatio } from "../../platform/device.ts";
import { drawStadiumBackground } from "../../stadium/background.ts";
import { floodlight } from "../../stadium/light.ts";
import { withAlpha } from "../../stadium/paint.ts";
import { fitPitchToCanvas, type PitchFit } from "../../stadium/pitch_fit.ts";
import { labelFont, strokeRing } from "../../stadium/pitch_marks.ts";
import { colours } from "../../styles/colours.ts";
import { displayColours, teamDisplayColour } from "../panels/display_colour.ts";
import { buildMatchMoments } from "../playback/moments.ts";

/** Height to width of the drawn pitch. */
const pitchAspect = 74.5 / 110;
/**
 * In page pixels; it wins even where the room is smaller, and the report then has to scroll.
 */
const narrowestPitch = 240;
/** On a small map marks are drawn as on one of so many page pixels to a metre, or nobody could read them. */
const smallestScale = 5;
/**
 * Page pixels as well, multiplied by the device's ratio where it is used.
 */
const smallestNumber = 9;

/** Sizes a canvas to the room that the report leaves it, and draws the ground. */
function sizeReportPitch(canvas: HTMLCanvasElement): {
  context: CanvasRenderingContext2D;
  fit: PitchFit;
  /** pixels to a metre for what is drawn on the map */
  markScale: number;
} {
  const ratio = devicePixelRatio();
  const place = canvas.getBoundingClientRect();
  const body = canvas.closest(".report-body")!.getBoundingClientRect();
  // The height left from the canvas's top to the bottom of the report. Divided by the aspect it
  // becomes a width: 400 pixels of room allow about 591, so a place 900 wide is not filled.
  const room = body.bottom - place.top;
  const width = Math.max(narrowestPitch, Math.min(place.width, room / pitchAspect));
  canvas.style.width = `${width}px`;
  // Setting the size empties a canvas and resets its context, so this comes before any drawing.
  // The bitmap has `ratio` pixels to each page pixel and stays sharp on dense screens.
  canvas.width = Math.round(width * ratio);
  canvas.height = Math.round(width * pitchAspect * ratio);
  const context = canvas.getContext("2d")!;
  const fit = fitPitchToCanvas(canvas.width, canvas.height, 4 * ratio);
  drawStadiumBackground(context, canvas.width, canvas.height, fit, 1, floodlight);
  // the ground steps back behind the figures
  context.fillStyle = "rgba(5,12,8,0.42)";
  context.fillRect(0, 0, canvas.width, canvas.height);
  // With a ratio of 2 the floor is 10 canvas pixels to a metre: a fit of 7 draws its marks at 10,
  // while their places still follow the fit.
  return { context, fit, markScale: Math.max(fit.s, smallestScale * ratio) };
}

/** Every shot where it was taken: the home side attacks the right-hand goal, the away side the left-hand one. */
export function drawShotMap(canvas: HTMLCanvasElement, engine: MatchState, time: number): void {
  const { context, fit, markScale } = sizeReportPitch(canvas);
  const goals = scoredShots(engine.events, time);
  const sides = displayColours(engine);
  const thin = Math.max(1, 0.14 * markScale);
  for (const { t, type, team, x, y, xg = 0.04 } of engine.events) {
    // Relies on the events being in order of time.
    if (t > time) break;
    if (type !== "shot" || x === undefined || y === undefined) continue;
    const { ax, ay } = toAttackingCoords(engine, team, t, x, y);
    // Both sides come out of `toAttackingCoords` attacking to the right. The away side is turned
    // by half a circle, on both axes: 94, 30 becomes 11, 38.
    const px = fit.px(team === 0 ? ax : 105 - ax);
    const py = fit.py(team === 0 ? ay : 68 - ay);
    // The root makes the area, not the radius, grow with the expected goals. At a mark scale of 10
    // a chance of 0.25 gets a radius of 12 and one of 0.04 gets 4.8; 3 pixels is the least.
    const radius = Math.max(3, Math.sqrt(xg) * 2.4 * markScale);
    context.beginPath();
    context.arc(px, py, radius, 0, 2 * Math.PI);
    context.fillStyle = withAlpha(sides[team], 0.78);
    context.strokeStyle = "#1a1a1a";
    context.lineWidth = thin;
    context.fill();
    context.stroke();
    // The shot's own time is the key that links it to its goal.
    if (!goals.has(t)) continue;
    context.strokeStyle = colours.goal;
    context.lineWidth = 3 * thin;
    // Far enough out that the wide ring leaves the circle's dark outline visible.
    strokeRing(context, px, py, radius + 2.5 * thin);
  }
}

/** The times of the shots that went in, as far as the match has been watched. A rebound counts for the second shot. */
export function scoredShots(events: readonly MatchEvent[], time: number): ReadonlySet<number> {
  // A moment starts at its shot and ends later, and the end is what must have been seen. A shot at
  // 12 with its goal at 12.6 counts from 12.6 on, under the key 12.
  const moments = buildMatchMoments(events);
  return new Set(moments.filter(({ outcome, end }) => outcome === "goal" && end <= time).map(({ t }) => t));
}

/** Links of fewer passes are chance. */
const fewestPasses = 3;

/** Where the players of a side stood with the ball, and who played to whom. */
export function drawPassNetwork(
  canvas: HTMLCanvasElement,
  engine: MatchState,
  team: TeamNumber,
  time: number,
): void {
  const { context, fit, markScale } = sizeReportPitch(canvas);
  const { nodes, links } = passNetwork(engine, team, time);
  const byId = new Map(nodes.map((node) => [node.id, node]));
  // The 1 keeps the division below sound when there are no links at all.
  const mostLinked = Math.max(1, ...links.map(({ n }) => n));
  context.strokeStyle = "#ffffff";
  for (const { a, b, n } of links) {
    const from = byId.get(a);
    const to = byId.get(b);
    if (n < fewestPasses || !from || !to) continue;
    // The busiest link has share 1. If that one has 12 passes, 6 give 0.5: an opacity of about
    // 0.41 and, at a mark scale of 10, a width of 5.5.
    const share = n / mostLinked;
    context.globalAlpha = 0.75 * (0.25 + 0.6 * share);
    context.lineWidth = 1 + share * 0.9 * markScale;
    context.beginPath();
    context.moveTo(fit.px(from.ax), fit.py(from.ay));
    context.lineTo(fit.px(to.ax), fit.py(to.ay));
    context.stroke();
  }
  // Without this the circles would be as faint as the last link. They are drawn after the lines
  // and cover their ends.
  context.globalAlpha = 1;

  // The real kit colours will do here, as one side is alone on the map and need not be told from
  // the other.
  const color = safeColour(engine.teams[team].color);
  const trim = safeColour(engine.teams[team].color2);
  const figures = figureColour(color, trim);
  const mostPasses = Math.max(1, ...nodes.map(({ passes }) => passes));
  context.textAlign = "center";
  context.textBaseline = "middle";
  context.lineWidth = Math.max(1.5, 0.18 * markScale);
  for (const { ax, ay, passes, number } of nodes) {
    // From 1.1 metres without a pass to 2.3 for the player with the most; half as many as his give
    // 1.7.
    const radius = (1.1 + (1.2 * passes) / mostPasses) * markScale;
    context.beginPath();
    context.arc(fit.px(ax), fit.py(ay), radius, 0, 2 * Math.PI);
    context.fillStyle = color;
    context.strokeStyle = trim;
    context.fill();
    context.stroke();
    context.fillStyle = figures;
    // The number grows with its circle but never falls below the smallest legible size.
    context.font = labelFont(Math.max(1.05 * radius, smallestNumber * devicePixelRatio()), 700);
    context.fillText(String(number), fit.px(ax), fit.py(ay));
  }
}

/** From here on a cell glows in this colour. */
const heatColours = [
  [0.66, "255,90,40"],
  [0.33, "255,190,40"],
  [0, "120,220,90"],
] as const;

/** Where the outfield players of a side spent the match. */
export function drawHeatMap(
  canvas: HTMLCanvasElement,
  engine: MatchState,
  team: TeamNumber,
  time: number,
): void {
  const { context, fit } = sizeReportPitch(canvas);
  const cells = heatMap(engine, team, null, time);
  // The tiny floor avoids dividing by zero: an empty grid gives a heat of 0 everywhere and nothing
  // is drawn.
  const hottest = Math.max(1e-6, ...cells);
  const width = (105 / heatMapColumns) * fit.s;
  const height = (68 / heatMapRows) * fit.s;
  // Wider than a cell, so that neighbouring glows run into each other and no grid shows.
  const radius = 1.35 * Math.max(width, height);
  // Overlapping glows add up to a brighter spot. The mode has to be set back at the end, or later
  // drawing on this context would add up too.
  context.globalCompositeOperation = "lighter";
  cells.forEach((cell, i) => {
    const heat = cell / hottest;
    // Besides sparing faint cells, this keeps the heat above 0, so the search in `heatColours`
    // below finds an entry.
    if (heat < 0.04) return;
    // Cells run row by row, and the half leads to the middle of one: index `heatMapColumns` + 2
    // lies 2.5 widths from the left and 1.5 heights from the top.
    const x = fit.px(0) + ((i % heatMapColumns) + 0.5) * width;
    const y = fit.py(0) + (Math.floor(i / heatMapColumns) + 0.5) * height;
    // The first limit that the heat exceeds wins, so the list must run from hot to cool. A heat of
    // 0.5 takes the middle colour.
    const colour = heatColours.find(([from]) => heat > from)![1];
    const glow = context.createRadialGradient(x, y, 0, x, y, radius);
    glow.addColorStop(0, `rgba(${colour},${0.12 + 0.45 * heat})`);
    glow.addColorStop(1, `rgba(${colour},0)`);
    context.fillStyle = glow;
    context.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  });
  context.globalCompositeOperation = "source-over";
}

/** Pressure over the minutes: the home side upwards, the away side downwards. */
export function drawMatchFlow(canvas: HTMLCanvasElement, engine: MatchState, time: number): void {
  const pixels = devicePixelRatio();
  // on a desk minutes and goals grow with the chart
  const ratio = pixels * Math.max(1, canvas.clientWidth / 800);
  canvas.width = Math.round(canvas.clientWidth * pixels);
  canvas.height = Math.round(0.36 * canvas.width);
  const { width, height } = canvas;
  const context = canvas.getContext("2d")!;
  const margin = 18 * ratio;
  const middle = height / 2;
  // The time can be infinity, so it is capped at the engine's own. The axis grows from 95 to 125
  // minutes once the watched part has gone beyond the second period.
  const lastMinute = matchPeriod(engine, Math.min(time, engine.t)) > 2 ? 125 : 95;
  const atMinute = (minute: number) => margin + (minute / lastMinute) * (width - 2 * margin);

  context.fillStyle = colours.chartGround;
  context.fillRect(0, 0, width, height);
  context.font = labelFont(11 * ratio, 600);
  context.textAlign = "center";
  for (let minute = 15; minute < lastMinute; minute += 15) {
    context.fillStyle = "rgba(255,255,255,0.12)";
    context.fillRect(atMinute(minute) - ratio / 2, 0, ratio, height);
    context.fillStyle = "rgba(255,255,255,0.4)";
    context.fillText(`${minute}'`, atMinute(minute), height - 4 * ratio);
  }

  const series = momentumSeries(engine, time);
  // The outline starts and ends on the middle line, so that the fill closes along it. With no
  // points yet it shrinks to nothing at minute 0.
  const area = (team: TeamNumber, heightOf: (point: MomentumPoint) => number) => {
    context.beginPath();
    context.moveTo(atMinute(0), middle);
    for (const point of series) context.lineTo(atMinute(point.minute), heightOf(point));
    context.lineTo(atMinute(series.at(-1)?.minute ?? 0), middle);
    context.fillStyle = withAlpha(teamDisplayColour(engine, team), 0.8);
    context.fill();
  };
  // Positive values belong to the home side, negative ones to the away side; each area lies flat
  // on the middle line while the other presses. In a chart 360 high with a margin of 18, a value
  // of 0.5 reaches up to 99.
  area(0, ({ value }) => middle - Math.max(0, value) * (middle - margin));
  area(1, ({ value }) => middle + Math.max(0, -value) * (middle - margin));
  context.fillStyle = "rgba(255,255,255,0.5)";
  context.fillRect(margin, middle - ratio / 2, width - 2 * margin, ratio);

  for (const { type, t, team } of engine.events) {
    if (t > time) break;
    if (type !== "goal") continue;
    // The lower balls stay further from the edge, clear of the minutes written there.
    const y = team === 0 ? 0.9 * margin : height - 1.5 * margin;
    drawBallIcon(context, atMinute(matchMinute(engine, t)), y, 6 * ratio);
  }
}

function drawBallIcon(context: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.fillStyle = "#ffffff";
  context.strokeStyle = "#111111";
  context.lineWidth = 1;
  context.fill();
  context.stroke();
  context.beginPath();
  for (let corner = 0; corner < 5; corner++) {
    // Steps of 72 degrees from straight up: -90, -18, 54, 126 and 198, a pentagon standing on its
    // flat side.
    const angle = ((4 * corner - 5) * Math.PI) / 10;
    context.lineTo(x + 0.45 * radius * Math.cos(angle), y + 0.45 * radius * Math.sin(angle));
  }
  context.fillStyle = "#111111";
  context.fill();
}
