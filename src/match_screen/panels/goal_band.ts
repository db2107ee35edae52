/*
 * Covers the band with a team's text as LED lettering that runs from right to left over slanted,
 * drifting stripes. showGoalBand stores the text and its end time in `match.goalBand` and has
 * letterGoalBand size the canvas and prepare an off-screen drawing. After that drawGoalBand paints
 * each frame from those two, and calls hideGoalBand once the time is up. An `until` of 0 means
 * that nothing is on show, and both drawing functions return on it. The off-screen drawing is held
 * in one module variable, so there is one lettering at a time.
 */
import type { TeamNumber } from "../../engine/match_state.ts";
import { safeColour } from "../../markup/markup.ts";
import { colourDistance, contrastRatio, lightenColour, shadeColour } from "../../model/colours.ts";
import { makeDrawing, type OffscreenDrawing, releaseDrawing } from "../../platform/canvas.ts";
import { prefersReducedMotion } from "../../platform/device.ts";
import { now } from "../../platform/page.ts";
import { drawLedMatrix, type LedMatrix, ledTextRows } from "../../stadium/led/led.ts";
import { colourLuminance } from "../../stadium/paint.ts";
import { colours } from "../../styles/colours.ts";
import type { GoalBand, MatchRun, MatchScreen } from "../state.ts";

// A goal runs through the commentary band as LED lettering over stripes in the scorers' colour.

export const newGoalBand = (): GoalBand => ({ until: 0, team: 0, text: "", duration: 4200 });

/** The lettering of the goal on show. It runs in from the right, and is painted just ahead of that. */
interface Lettering {
  drawing: OffscreenDrawing;
  rows: LedMatrix;
  /**
   * Canvas pixels from one lamp to the next; it holds only for the band height it was worked out
   * from.
   */
  pitch: number;
  stripes: string;
  colour: string;
  /** columns that are there */
  done: number;
}

/**
 * Null while no goal is on show, and also when no drawing could be made: then the stripes run
 * without lettering.
 */
let lettering: Lettering | null = null;
/**
 * Asked once, in the first frame that needs it, and kept from then on.
 */
let stillness: boolean | undefined;

/** In each frame; twice as many as come into the picture. */
const columnsAtOnce = 12;

export function showGoalBand(screen: MatchScreen, team: TeamNumber, text: string, milliseconds = 4200): void {
  const { match, page } = screen;
  // `until` is on the clock of `now()`, so the `time` given to drawGoalBand has to come from the
  // same clock.
  match.goalBand = { until: now() + milliseconds, team, text, duration: milliseconds };
  // The class goes on before letterGoalBand measures the band, so the canvas gets the size that
  // the band has with it.
  page.band.classList.add("fx");
  letterGoalBand(screen);
}

/** Paints the lettering for the size that the band has now. */
export function letterGoalBand({ match, page, canvasPixelRatio }: MatchScreen): void {
  const { goalBand } = match;
  if (goalBand.until === 0) return;
  const { band, bandFx } = page;
  bandFx.width = Math.round(band.clientWidth * canvasPixelRatio);
  bandFx.height = Math.round(band.clientHeight * canvasPixelRatio);

  const rows = ledTextRows(goalBand.text);
  // The 1.5 pitches beyond the rows are the margin: letterOn begins 0.75 down, which leaves 0.75
  // below. Seven rows in a height of 85 would give a pitch of 10.
  const pitch = bandFx.height / (rows.length + 1.5);
  releaseDrawing(lettering?.drawing);
  // Four columns more than the text: two stay empty before it and two after it.
  const drawing = makeDrawing((rows[0]!.length + 4) * pitch, bandFx.height);
  const { stripes, colour } = bandColours(match, goalBand.team);
  lettering = drawing && { drawing, rows, pitch, stripes, colour, done: 0 };
}

const readable = 4.5;
/**
 * Least colour distance between lamps and stripes; anything nearer counts as the same colour.
 */
const lookAlike = 140;

/** In the kit's own colours: stripes dark enough for bright lamps, and lamps that can be read on them. */
function bandColours({ engine, displayColours }: MatchRun, team: TeamNumber) {
  const { color, color2 } = engine.teams[team];
  // The second colour stands first, so both searches below prefer it.
  const kit = [color2, color].map(safeColour);
  const shown = displayColours[team];
  const isBright = colourLuminance(shown) > 0.6;
  // A dark colour too near the ground is passed over, as its stripes would hardly show there.
  const dark = kit.find((one) => colourLuminance(one) < 0.5 && colourDistance(one, colours.ledGround) >= 60);
  // A team colour that is not bright is used as it is. A bright one gives way to a dark kit
  // colour, slightly lightened, or is itself darkened when the kit has none.
  const stripes = !isBright ? shown : dark ? lightenColour(dark, 0.12) : shadeColour(shown, -0.55);
  const colour = kit.find(
    (one) => contrastRatio(one, colours.ledGround) >= readable && colourDistance(one, stripes) >= lookAlike,
  );
  return { stripes, colour: colour ?? "#fffdf2" };
}

/**
 * Paints the next twelve columns into the off-screen drawing, which spreads the work over frames.
 * A text of 30 columns takes three calls, with `done` going 0, 12, 24, 36; later calls return at
 * once.
 */
function letterOn(letters: Lettering): void {
  const { drawing, rows, pitch, colour: on, done } = letters;
  if (done >= rows[0]!.length) return;
  const part = rows.map((row) => row.slice(done, done + columnsAtOnce));
  const left = (2 + done) * pitch;
  drawLedMatrix(drawing.context, part, left, 0.75 * pitch, { pitch, on, glow: 1.4 * pitch });
  letters.done += columnsAtOnce;
}

export function hideGoalBand({ match, page }: MatchScreen): void {
  match.goalBand.until = 0;
  page.band.classList.remove("fx");
  releaseDrawing(lettering?.drawing);
  lettering = null;
}

/** Once a frame; `time` of the high-resolution clock. */
export function drawGoalBand(screen: MatchScreen, time: number): void {
  const { match, page } = screen;
  const { goalBand } = match;
  if (goalBand.until === 0) return;
  if (time >= goalBand.until) {
    hideGoalBand(screen);
    return;
  }
  const { width, height } = page.bandFx;
  const context = page.bandFx.getContext("2d");
  if (!context || height < 1) return;
  // Runs from 0 to 1 over the showing: with 3150 of 4200 milliseconds left it is 0.25.
  const progress = 1 - (goalBand.until - time) / goalBand.duration;
  context.fillStyle = colours.ledGround;
  context.fillRect(0, 0, width, height);
  // The ground shines through the stripes; the value goes back to 1 before the lettering, which
  // would be faint otherwise.
  context.globalAlpha = 0.7;
  context.fillStyle = lettering?.stripes ?? match.displayColours[goalBand.team];
  const stripe = 0.9 * height;
  context.beginPath();
  // The pattern repeats every two stripe widths and the offset wraps at just that, so the drift
  // never jumps. At a height of 100 a stripe is 90 wide and the offset wraps at 180, every 2160
  // milliseconds. Beginning four widths to the left keeps the slanted edge covered.
  for (let x = ((time / 12) % (2 * stripe)) - 4 * stripe; x < width; x += 2 * stripe) {
    context.moveTo(x, height);
    context.lineTo(x + stripe, height);
    context.lineTo(x + 1.6 * stripe, 0);
    context.lineTo(x + 0.6 * stripe, 0);
  }
  context.fill();
  context.globalAlpha = 1;

  stillness ??= prefersReducedMotion();
  // In the first quarter the lettering blinks, 120 milliseconds on and 120 off, unless reduced
  // motion is asked for.
  const blinksOff = !stillness && progress < 0.25 && Math.floor(time / 120) % 2 === 0;
  // Goes on in the dark blinks too, so that the painting stays ahead of the run.
  if (lettering) letterOn(lettering);
  if (lettering && !blinksOff) {
    const { surface } = lettering.drawing;
    const way = width + surface.width;
    // The run is over after four fifths of the time. With a band of 1000 and a drawing of 600 the
    // way is 1600, so at progress 0.4 the left edge is at 200. At 0.8 the remainder falls to 0,
    // which puts the drawing just beyond the right edge for the rest.
    context.drawImage(surface, Math.round(width - ((way * Math.min(1, 1.25 * progress)) % way)), 0);
  }
  const dot = height / 10.5;
  context.fillStyle = "rgba(0,0,0,0.35)";
  const line = Math.max(1, 0.18 * dot);
  // Dark lines across stripes and lettering alike, hence drawn last.
  for (let y = 0; y < height; y += dot) context.fillRect(0, y, width, line);
}
