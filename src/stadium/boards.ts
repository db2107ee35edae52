import { pitchLength, runOffBehindGoal } from "../engine/constants.ts";
import type { TeamNumber } from "../engine/match_state.ts";
import { upperCase } from "../i18n/labels.ts";
import { lightenColour } from "../model/colours.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { prefersReducedMotion } from "../platform/device.ts";
import { now } from "../platform/page.ts";
import { colours } from "../styles/colours.ts";
import { isInView } from "./in_view.ts";
import type { GroundLight } from "./light.ts";
import { type BoardFlash, boardFlash } from "./look.ts";
import { colourLuminance, withAlpha } from "./paint.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { labelFont, labelWidth } from "./pitch_marks.ts";

export const boardThickness = (fit: PitchFit): number => Math.max(6, 1.5 * fit.s);

/** One panel of a board, in canvas pixels. */
interface BoardPanel {
  x: number;
  y: number;
  w: number;
  h: number;
  /** runs along a goal line, its text turned toward the pitch */
  vertical: boolean;
  /** -1: written upward (left end), 1: downward (right end) */
  turn: -1 | 0 | 1;
  /** place in its row, or the side of its end */
  index: number;
  text: string;
  colour: string;
  /** the same colour as lettering, and as the light at both ends and in the middle of the panel */
  ink: string;
  bright: string;
  faint: string;
  /** and as it is by day */
  matt: string;
}

const endTexts = ["ORVEL GAMES", "MARVANE 11", "ORVEL GAMES"];
const endColours = [colours.cardYellow, "#8fd0ff", colours.ledClock];
const dayInk = "#27332d";
const sideColours = [colours.led, "#8fd0ff", "#d9f26b", "#ff8f7a", "#8ef0c4"];

let makerAddress = "";
let panels: readonly BoardPanel[] = [];
let panelsFit: PitchFit | null = null;

/** The address on the third panel of each side; without one it carries the rest of the title. */
export function setBoardAddress(address: string): void {
  makerAddress = address;
  panelsFit = null;
}

/** Kept for the fit last asked for: a picture asks on every frame. */
export function boardPanels(fit: PitchFit): readonly BoardPanel[] {
  if (panelsFit !== fit) {
    panels = layOutPanels(fit);
    panelsFit = fit;
  }
  return panels;
}

function layOutPanels(fit: PitchFit): BoardPanel[] {
  const { s, px, py } = fit;
  const thick = boardThickness(fit);
  const panels: BoardPanel[] = [];
  const endLength = (52 / 3) * s;
  for (const end of [0, 1] as const) {
    const x = end === 0 ? px(-runOffBehindGoal) - thick : px(pitchLength + runOffBehindGoal);
    for (let i = 0; i < 3; i++) {
      panels.push({
        x,
        y: py(8) + i * endLength,
        w: thick,
        h: endLength,
        vertical: true,
        turn: end === 0 ? -1 : 1,
        index: end,
        text: endTexts[i]!,
        ...lampColours(endColours[i]!),
      });
    }
  }
  const sideTexts = [
    "ORVEL GAMES",
    "MARVANE 11",
    makerAddress || "CLUB MANAGER",
    "ORVEL GAMES",
    "MARVANE 11",
  ];
  for (const y of [-3.2, 69.7]) {
    for (let i = 0; i < 5; i++) {
      panels.push({
        x: px(21 * i) + 1,
        y: py(y),
        w: 21 * s - 2,
        h: thick,
        vertical: false,
        turn: 0,
        index: i,
        text: sideTexts[i]!,
        ...lampColours(sideColours[i]!),
      });
    }
  }
  return panels;
}

/** Mixed once: a near camera has the boards drawn anew in every frame. */
const lampColours = (colour: string): Pick<BoardPanel, "colour" | "ink" | "bright" | "faint" | "matt"> => ({
  colour,
  ink: withAlpha(colour, 0.85),
  bright: withAlpha(colour, 0.42),
  faint: withAlpha(colour, 0.1),
  matt: lightenColour(colour, 0.42),
});

/** The flash in force at a time of the clock, and how strongly it shows. */
export function flashInForce(time: number): { flash: BoardFlash; alpha: number } | null {
  if (!boardFlash || time < boardFlash.from || time >= boardFlash.until) return null;
  return {
    flash: boardFlash,
    alpha: Math.min(1, (time - boardFlash.from) / 220, (boardFlash.until - time) / 500),
  };
}

/** The boards with whatever runs over them. */
export function drawPitchsideBoards(context: DrawingContext, fit: PitchFit, light: GroundLight): void {
  // a flash at full strength hides them
  if ((flashInForce(now())?.alpha ?? 0) < 1) drawStillBoards(context, fit, light);
  drawBoardFlash(context, fit);
}

export function drawStillBoards(context: DrawingContext, fit: PitchFit, { night }: GroundLight): void {
  for (const panel of boardPanels(fit)) {
    if (isPanelInView(context, panel)) drawBoard(context, panel, night);
  }
}

export function drawBoardFlash(context: DrawingContext, fit: PitchFit): void {
  const time = now();
  const running = flashInForce(time);
  if (!running) return;
  const { flash, alpha } = running;
  for (const panel of boardPanels(fit)) {
    if (!isPanelInView(context, panel)) continue;
    const team = flash.kind === "goal" ? flash.team : ((panel.index % 2) as TeamNumber);
    drawBoardFlashPanel(context, panel, team, flash, alpha, time);
  }
}

const isPanelInView = (context: DrawingContext, { x, y, w, h }: BoardPanel): boolean =>
  isInView(context, x + w / 2, y + h / 2, Math.max(w, h));

/** The sun outshines their lamps: what is left is dark lettering on a matt colour. */
function drawBoard(context: DrawingContext, panel: BoardPanel, night: boolean): void {
  const { x, y, w, h, vertical, ink, bright, faint } = panel;
  context.fillStyle = night ? colours.ledGround : panel.matt;
  context.fillRect(x, y, w, h);
  if (night) {
    const lamps = vertical
      ? context.createLinearGradient(0, y, 0, y + h)
      : context.createLinearGradient(x, 0, x + w, 0);
    lamps.addColorStop(0, bright);
    lamps.addColorStop(0.3, faint);
    lamps.addColorStop(0.7, faint);
    lamps.addColorStop(1, bright);
    context.fillStyle = lamps;
    context.fillRect(x, y, w, h);
  }
  context.fillStyle = night ? ink : dayInk;
  const thick = vertical ? w : h;
  writeOnPanel(context, panel, panel.text, 0.78 * thick, vertical ? 0.8 * h : 0.86 * w);
}

/** What the boards throw on the grass in the dark. */
export function drawBoardLight(context: DrawingContext, fit: PitchFit): void {
  const reach = 4.5 * fit.s;
  for (const { x, y, w, h, vertical, colour } of boardPanels(fit)) {
    context.save();
    context.globalCompositeOperation = "lighter";
    context.translate(x + w / 2, y + h / 2);
    context.scale(vertical ? reach : 0.62 * w, vertical ? 0.62 * h : reach);
    const light = context.createRadialGradient(0, 0, 0, 0, 0, 1);
    light.addColorStop(0, withAlpha(colour, 0.2));
    light.addColorStop(0.4, withAlpha(colour, 0.1));
    light.addColorStop(1, withAlpha(colour, 0));
    context.fillStyle = light;
    context.fillRect(-1, -1, 2, 2);
    context.restore();
  }
}

/** The player's device asks for less motion: no strobe. Asked once. */
let stillness: boolean | undefined;

/** A side's colours and name over one panel. */
export function drawBoardFlashPanel(
  context: DrawingContext,
  panel: BoardPanel,
  team: TeamNumber,
  flash: BoardFlash,
  alpha: number,
  time: number,
): void {
  const { x, y, w, h, vertical } = panel;
  const [base, stripe, ink] = flashColours(flash.colors[team]);
  const thick = vertical ? w : h;
  const length = vertical ? h : w;
  const seconds = (time - flash.from) / 1000;

  context.save();
  context.beginPath();
  context.rect(x, y, w, h);
  context.clip();
  context.globalAlpha = alpha;
  context.fillStyle = base;
  context.fillRect(x, y, w, h);

  context.globalAlpha = 0.28 * alpha;
  context.fillStyle = stripe;
  const spacing = 2.2 * thick;
  const scroll = (seconds * (flash.kind === "goal" ? 9 : 3.5) * thick) % spacing;
  context.beginPath();
  for (let at = scroll - 2 * spacing; at < length + spacing; at += spacing) {
    traceStripe(context, panel, at, 0.8 * thick);
  }
  context.fill();

  context.globalAlpha = alpha;
  context.fillStyle = ink;
  writeOnPanel(context, panel, upperCase(flash.names[team]), 0.74 * thick, 0.84 * length);

  stillness ??= prefersReducedMotion();
  if (flash.kind === "goal") {
    if (!stillness && seconds < 0.9 && Math.floor(seconds / 0.15) % 2 === 0) {
      context.globalAlpha = 0.75 * alpha;
      context.fillStyle = "#ffffff";
      context.fillRect(x, y, w, h);
    }
    drawGlint(context, panel, ((seconds * 0.9) % 1) * (length + 6 * thick) - 3 * thick, 3 * thick, alpha);
  }
  context.restore();
}

/** Ground, stripes and lettering from a side's kit. */
export function flashColours(kit: readonly string[]): [base: string, stripe: string, ink: string] {
  const base = kit[0] ?? "#d8dde4";
  const light = colourLuminance(base) > 0.5;
  const plain = light ? "#141414" : "#f4f4ee";
  const stripe = kit[1] && kit[1] !== base ? kit[1] : plain;
  const readable = Math.abs(colourLuminance(stripe) - colourLuminance(base)) > 0.28;
  return [base, stripe, readable ? stripe : plain];
}

function traceStripe(context: DrawingContext, panel: BoardPanel, at: number, width: number): void {
  const { x, y, w, h } = panel;
  if (panel.vertical) {
    context.moveTo(x, y + at);
    context.lineTo(x, y + at + width);
    context.lineTo(x + w, y + at + 2 * width);
    context.lineTo(x + w, y + at + width);
  } else {
    context.moveTo(x + at, y + h);
    context.lineTo(x + at + width, y + h);
    context.lineTo(x + at + 2 * width, y);
    context.lineTo(x + at + width, y);
  }
  context.closePath();
}

function drawGlint(
  context: DrawingContext,
  { x, y, w, h, vertical }: BoardPanel,
  centre: number,
  reach: number,
  alpha: number,
): void {
  const from = (vertical ? y : x) + centre - reach;
  const to = from + 2 * reach;
  const light = vertical
    ? context.createLinearGradient(0, from, 0, to)
    : context.createLinearGradient(from, 0, to, 0);
  light.addColorStop(0, "rgba(255,255,255,0)");
  light.addColorStop(0.5, "rgba(255,255,255,0.35)");
  light.addColorStop(1, "rgba(255,255,255,0)");
  context.globalAlpha = alpha;
  context.fillStyle = light;
  context.fillRect(x, y, w, h);
}

function writeOnPanel(
  context: DrawingContext,
  { x, y, w, h, vertical, turn }: BoardPanel,
  text: string,
  size: number,
  width: number,
): void {
  if (!text) return;
  context.font = labelFont(fitBoardFontSize(context, text, size, width), 800);
  context.textAlign = "center";
  context.textBaseline = "middle";
  if (!vertical) {
    context.fillText(text, x + w / 2, y + 0.54 * h);
    return;
  }
  context.save();
  context.translate(x + w / 2, y + h / 2);
  context.rotate((turn * Math.PI) / 2);
  context.fillText(text, 0, 0.04 * w);
  context.restore();
}

/** The size asked for, or the one at which the text just fits the width. */
function fitBoardFontSize(context: DrawingContext, text: string, size: number, width: number): number {
  const measured = labelWidth(context, text, size, 800);
  return measured <= width ? size : Math.max(4, Math.floor((size * width) / measured));
}
