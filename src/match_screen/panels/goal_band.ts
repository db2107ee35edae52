import type { TeamNumber } from "../../engine/match_state.ts";
import { makeDrawing, type OffscreenDrawing, releaseDrawing } from "../../platform/canvas.ts";
import { now } from "../../platform/page.ts";
import { drawLedMatrix, type LedMatrix, ledTextRows } from "../../stadium/led/led.ts";
import { colourLuminance } from "../../stadium/paint.ts";
import { colours } from "../../styles/colours.ts";
import type { MatchScreen } from "../state.ts";

// A goal runs through the commentary band as LED lettering over stripes in the scorers' colour.

/** The lettering of the goal on show. It runs in from the right, and is painted just ahead of that. */
interface Lettering {
  drawing: OffscreenDrawing;
  rows: LedMatrix;
  pitch: number;
  colour: string;
  /** columns that are there */
  done: number;
}

let lettering: Lettering | null = null;

/** In each frame; twice as many as come into the picture. */
const columnsAtOnce = 12;

export function showGoalBand(screen: MatchScreen, team: TeamNumber, text: string, milliseconds = 4200): void {
  const { match, page } = screen;
  match.goalBandTeam = team;
  match.goalBandText = text;
  match.goalBandDuration = milliseconds;
  match.goalBandUntil = now() + milliseconds;
  page.band.classList.add("fx");
  letterGoalBand(screen);
}

/** Paints the lettering for the size that the band has now. */
export function letterGoalBand({ match, page, canvasPixelRatio }: MatchScreen): void {
  const { goalBandUntil, goalBandTeam, goalBandText, engine } = match;
  if (goalBandUntil === 0) return;
  const { band, bandFx } = page;
  bandFx.width = Math.round(band.clientWidth * canvasPixelRatio);
  bandFx.height = Math.round(band.clientHeight * canvasPixelRatio);

  const { color2 } = engine.teams[goalBandTeam];
  const rows = ledTextRows(goalBandText);
  const pitch = bandFx.height / (rows.length + 1.5);
  releaseDrawing(lettering?.drawing);
  const drawing = makeDrawing((rows[0]!.length + 4) * pitch, bandFx.height);
  // dark lamps could not be read
  const colour = color2 === "#f4f4f4" || colourLuminance(color2) < 0.25 ? "#fffdf2" : color2;
  lettering = drawing && { drawing, rows, pitch, colour, done: 0 };
}

function letterOn(letters: Lettering): void {
  const { drawing, rows, pitch, colour: on, done } = letters;
  if (done >= rows[0]!.length) return;
  const part = rows.map((row) => row.slice(done, done + columnsAtOnce));
  const left = (2 + done) * pitch;
  drawLedMatrix(drawing.context, part, left, 0.75 * pitch, { pitch, on, glow: 1.4 * pitch });
  letters.done += columnsAtOnce;
}

export function hideGoalBand({ match, page }: MatchScreen): void {
  match.goalBandUntil = 0;
  page.band.classList.remove("fx");
  releaseDrawing(lettering?.drawing);
  lettering = null;
}

/** Once a frame; `time` of the high-resolution clock. */
export function drawGoalBand(screen: MatchScreen, time: number): void {
  const { match, page } = screen;
  const { goalBandUntil, goalBandDuration, goalBandTeam, displayColours } = match;
  if (goalBandUntil === 0) return;
  if (time >= goalBandUntil) {
    hideGoalBand(screen);
    return;
  }
  const { width, height } = page.bandFx;
  const context = page.bandFx.getContext("2d");
  if (!context || height < 1) return;
  const progress = 1 - (goalBandUntil - time) / goalBandDuration;
  context.fillStyle = colours.ledGround;
  context.fillRect(0, 0, width, height);
  context.globalAlpha = 0.55;
  context.fillStyle = displayColours[goalBandTeam];
  const stripe = 0.9 * height;
  context.beginPath();
  for (let x = ((time / 12) % (2 * stripe)) - 4 * stripe; x < width; x += 2 * stripe) {
    context.moveTo(x, height);
    context.lineTo(x + stripe, height);
    context.lineTo(x + 1.6 * stripe, 0);
    context.lineTo(x + 0.6 * stripe, 0);
  }
  context.fill();
  context.globalAlpha = 1;

  const blinksOff = progress < 0.25 && Math.floor(time / 120) % 2 === 0;
  if (lettering) letterOn(lettering);
  if (lettering && !blinksOff) {
    const { surface } = lettering.drawing;
    const way = width + surface.width;
    context.drawImage(surface, Math.round(width - ((way * Math.min(1, 1.25 * progress)) % way)), 0);
  }
  const dot = height / 10.5;
  context.fillStyle = "rgba(0,0,0,0.35)";
  const line = Math.max(1, 0.18 * dot);
  for (let y = 0; y < height; y += dot) context.fillRect(0, y, width, line);
}
