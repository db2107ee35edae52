/*
 * Paints the shirts once as small offscreen pictures and copies them onto the pitch, with the
 * number written over them separately. makePlayerDiscs picks the colours of both kinds of shirt
 * for a team; a disc then paints a sprite when a size is first asked for and keeps it. The sprites
 * stay until releasePlayerDiscs gives them back, and a disc drawn after that paints anew.
 */
import { safeColour } from "../../markup/markup.ts";
import { colourDistance, figureColour, lightenColour } from "../../model/colours.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import {
  type DrawingContext,
  makeDrawing,
  type OffscreenDrawing,
  releaseDrawing,
} from "../../platform/canvas.ts";
import { colourLuminance } from "../../stadium/paint.ts";
import { fillLabel } from "../../stadium/pitch_marks.ts";
import { colours } from "../../styles/colours.ts";

const keeperColours = ["#f2c230", "#7fd34e"] as const;
const keeperInk = "#111111";

/** The shirts of one kind as seen from above, painted once for every size on the screen. */
class PlayerDisc {
  /** by radius in half device pixels */
  private readonly sprites = new Map<number, OffscreenDrawing | null>();

  constructor(
    readonly colour: string,
    readonly rim: string,
    readonly ink: string,
  ) {}

  /** `stretch` makes it longer along an angle: a keeper who dives. */
  draw(
    context: DrawingContext,
    x: number,
    y: number,
    r: number,
    scale: number,
    stretch?: { angle: number; k: number } | null,
  ): void {
    // The key is the diameter in device pixels, at least 2, so radii that round to the same size
    // share a sprite.
    const size = Math.max(2, Math.round(2 * r * scale));
    let sprite = this.sprites.get(size);
    if (sprite === undefined) {
      sprite = paintDisc(size / 2, this.colour, this.rim);
      this.sprites.set(size, sprite);
    }
    // A failed painting is kept as null, unlike the undefined of a new size, so it is not tried
    // again at the next picture.
    if (!sprite) return;
    // The surface is wider than the disc, for its rim. With r 10 and scale 1.5 the size is 30 and
    // the surface 34, so half is 11.33 and the disc itself still comes out with radius 10.
    const half = (r * sprite.surface.width) / size;
    if (!stretch) {
      context.drawImage(sprite.surface, x - half, y - half, 2 * half, 2 * half);
      return;
    }
    context.save();
    context.translate(x, y);
    context.rotate(stretch.angle);
    // Longer along the angle and a fifth narrower across it; the number is drawn apart and stays
    // upright.
    context.scale(1 + stretch.k, 0.8);
    context.drawImage(sprite.surface, -half, -half, 2 * half, 2 * half);
    context.restore();
  }

  drawNumber(context: DrawingContext, x: number, y: number, r: number, number: number): void {
    context.fillStyle = this.ink;
    fillLabel(context, String(number), x, y, 1.3 * r, 700);
  }

  release(): void {
    for (const sprite of this.sprites.values()) releaseDrawing(sprite);
    this.sprites.clear();
  }
}

function paintDisc(r: number, colour: string, rim: string): OffscreenDrawing | null {
  const width = Math.max(1.4, 0.13 * r);
  // Half of the rim lies outside the radius, and one more pixel leaves room for its smoothed edge.
  const half = Math.ceil(r + width / 2 + 1);
  const drawing = makeDrawing(2 * half, 2 * half);
  if (!drawing) return null;
  const { context } = drawing;
  const shade = context.createRadialGradient(half - 0.35 * r, half - 0.4 * r, 0, half, half, r);
  shade.addColorStop(0, lightenColour(colour, 0.35));
  shade.addColorStop(1, colour);
  context.fillStyle = shade;
  context.strokeStyle = rim;
  context.lineWidth = width;
  context.beginPath();
  context.arc(half, half, r, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
  return drawing;
}

/** Of both sides: the field players' disc and the keeper's. */
export type PlayerDiscs = [field: PlayerDisc, keeper: PlayerDisc][];

export function makePlayerDiscs(teams: readonly MatchTeam[]): PlayerDiscs {
  return teams.map((team, side) => {
    const colour = safeColour(team.color);
    const edge = safeColour(team.color2);
    // The second colour is the rim unless both colours would be lost on the grass; one that stands
    // out is enough.
    const rim = sinksIntoGrass(colour) && sinksIntoGrass(edge) ? colours.floodlit : edge;
    const keeper = safeColour(team.keeper ?? keeperColours[side === 0 ? 0 : 1]);
    // The order matters: drawPlayerDisc takes entry 0 for field players and 1 for keepers, and
    // finds the pair by team.
    return [
      new PlayerDisc(colour, rim, figureColour(colour, rim)),
      new PlayerDisc(keeper, keeperInk, keeperInk),
    ];
  });
}

/** Near its green, or darker than it. */
const sinksIntoGrass = (colour: string): boolean =>
  colourDistance(colour, colours.grass) < 90 || colourLuminance(colour) < colourLuminance(colours.grass);

export function releasePlayerDiscs(discs: PlayerDiscs): void {
  for (const pair of discs) for (const disc of pair) disc.release();
}
