/*
 * Paints one frame of the night stadium in layers, and the order matters. The pitch with its
 * sprinklers comes first, then a dark shade, then the lamps and beams added as light, and the
 * weather on top. Because the lights come after the shade, it does not dim them. Shapes that cost
 * much to paint are asked for as cached canvases under keys made of their sizes, while the time t
 * moves only what is cheap: opacity, angle and the moment a lamp starts.
 */
import { halfwayX } from "../engine/constants.ts";
import type { DrawingContext } from "../platform/canvas.ts";
import { drawStadiumBackground } from "../stadium/background.ts";
import { floodlightState, lampBanks } from "../stadium/floodlights.ts";
import { floodlight } from "../stadium/light.ts";
import { type PitchFit, pitchFitOfScale } from "../stadium/pitch_fit.ts";
import { colours } from "../styles/colours.ts";
import { cachedLayerCanvas, disc, type MenuPicture } from "./picture.ts";
import { drawSprinklers } from "./sprinklers.ts";
import { drawMenuWeather, skyLevel } from "./weather.ts";

/** When the lamps come on: top left, top right, then both at the bottom. Seconds. */
const lampTimes = [lampBanks[0].at, lampBanks[1].at, lampBanks[2].at, lampBanks[2].at] as const;

/** The stadium at night behind every screen of the menu. `dim` is how much more the shade covers. */
export function drawMenuBackground(picture: MenuPicture, dim: number): void {
  const { context, width, height, t } = picture;
  context.save();
  if (height > width) {
    // the long side of the stadium runs along the long side of the screen
    context.translate(width, 0);
    // With the shift before it, this sends a point (x, y) to (width - y, x). On a 400 by 800
    // canvas the ground is drawn as 800 by 400, and its far corner (800, 400) lands on (0, 800).
    // The restore below undoes the turn, so shade, lights and weather use upright coordinates.
    context.rotate(Math.PI / 2);
  }
  drawGround(picture, Math.max(width, height), Math.min(width, height));
  context.restore();

  // Time is held at 3 here, so darkness and flash keep their value from that second on; the lamps
  // go on with the real t.
  const { dark, flash } = floodlightState(Math.min(t, 3));
  // With dark at 0 and dim at 0 the strength is 0.5; with dark at 1 it would be 0.96 and is capped
  // at 0.93, so the pitch still shows through.
  drawShade(picture, Math.min(0.93, 0.5 + 0.46 * dark + dim));
  context.globalCompositeOperation = "lighter";
  drawLights(picture);
  if (flash > 0) {
    context.fillStyle = `rgb(255 250 235 / ${flash})`;
    context.fillRect(0, 0, width, height);
  }
  // Back to normal painting, or the weather would be added as light too.
  context.globalCompositeOperation = "source-over";
  drawMenuWeather(picture);
}

/** The pitch fills the canvas; of the stands only the edge is seen. */
export function coverPitchToCanvas(width: number, height: number): PitchFit {
  // The larger ratio wins, so neither side is left uncovered: 1140 by 600 gives 10 and about 7.9,
  // and at 10 the height needs 760 and is cropped.
  return pitchFitOfScale(width, height, Math.max(width / 114, height / 76));
}

function drawGround(picture: MenuPicture, width: number, height: number): void {
  const { context, still } = picture;
  const fit = coverPitchToCanvas(width, height);
  drawStadiumBackground(context, width, height, fit, 1, floodlight, true);
  drawSprinklers(picture, width, height, fit, skyLevel() < 2.5 && !still);

  const { s } = fit;
  const x = fit.px(halfwayX);
  const y = fit.py(34);
  // The shadow goes down first, shifted right and down, and the disc covers part of it. All sizes
  // are multiples of s, so they follow the scale of the pitch.
  context.fillStyle = "rgb(0 0 0 / 0.35)";
  context.beginPath();
  context.ellipse(x + 0.25 * s, y + 0.3 * s, 0.55 * s, 0.38 * s, 0, 0, 2 * Math.PI);
  context.fill();
  context.fillStyle = colours.floodlit;
  disc(context, x, y, 0.5 * s);
}

function drawShade({ context, width, height }: MenuPicture, strength: number): void {
  // Rounded because it is part of the cache key: 0.731 and 0.734 ask for the same picture. The
  // painter uses the rounded text as well, so picture and key agree.
  const alpha = strength.toFixed(2);
  const shade = cachedLayerCanvas("shade", `${width}x${height}x${alpha}`, width, height, (layer) => {
    layer.fillStyle = `rgb(2 4 3 / ${alpha})`;
    layer.fillRect(0, 0, width, height);
    const x = width / 2;
    const y = 0.58 * height;
    const inner = 0.3 * Math.min(width, height);
    // On 1000 by 600 the centre is (500, 348); it is clear up to 180 and would be darkest at 700.
    // The farthest corner is about 609 away, so even there the edge stays below 0.72.
    const edge = layer.createRadialGradient(x, y, inner, x, y, 0.7 * Math.max(width, height));
    edge.addColorStop(0, "rgb(0 0 0 / 0)");
    edge.addColorStop(1, "rgb(0 0 0 / 0.72)");
    layer.fillStyle = edge;
    layer.fillRect(0, 0, width, height);
  });
  if (shade) context.drawImage(shade, 0, 0);
}

/** A picture of the lights alone, in its own pixels. */
interface LightPicture {
  context: DrawingContext;
  width: number;
  height: number;
  t: number;
}

/** Light is soft: it is painted this many times smaller and stretched once, not lamp by lamp. */
const coarseness = 4;

function drawLights({ context, width, height, t }: MenuPicture): void {
  // Rounded up so that the stretched layer never falls short of the edge: a width of 1001 gives
  // 251, which is painted 1004 wide.
  const w = Math.ceil(width / coarseness);
  const h = Math.ceil(height / coarseness);
  const layer = cachedLayerCanvas("lights", `${w}x${h}`, w, h, () => undefined);
  const pen = layer?.getContext("2d") as DrawingContext | null | undefined;
  if (!layer || !pen) return;
  // The key holds only the size, so the same layer may come back with the last frame on it. Since
  // light is added up here, it would grow brighter with each frame if it were not wiped.
  pen.clearRect(0, 0, w, h);
  pen.globalCompositeOperation = "lighter";
  const lights = { context: pen, width: w, height: h, t };
  drawLamps(lights);
  drawBeams(lights);
  context.drawImage(layer, 0, 0, w * coarseness, h * coarseness);
}

function drawLamps({ context, width, height, t }: LightPicture): void {
  const radius = Math.round(0.55 * Math.max(width, height));
  const lampWidth = Math.min(radius, width);
  const lampHeight = Math.min(radius, height);
  // One quarter of a glow, with its centre in the top left corner. It is mirrored into the other
  // corners below.
  const lamp = cachedLayerCanvas("lamp", `${lampWidth}x${lampHeight}`, lampWidth, lampHeight, (layer) => {
    const light = layer.createRadialGradient(0, 0, 0, 0, 0, radius);
    light.addColorStop(0, "rgb(255 246 214 / 0.2)");
    light.addColorStop(0.45, "rgb(255 240 200 / 0.05)");
    light.addColorStop(1, "rgb(255 240 200 / 0)");
    layer.fillStyle = light;
    layer.fillRect(0, 0, lampWidth, lampHeight);
  });
  if (!lamp) return;
  const sky = skyLevel();
  // Only under a sky level above 3.4. The product of two uneven sine waves, cut off below zero,
  // gives irregular dips of at most 0.18.
  const flicker = sky > 3.4 ? 0.18 * Math.max(0, Math.sin(23 * t) * Math.sin(7.1 * t)) : 0;
  const power = 1.12 - 0.1 * sky - flicker;
  lampTimes.forEach((from, i) => {
    if (t < from) return;
    // The first factor stays between 0.84 and 1. The index shifts speed and phase, so the four
    // lamps do not waver together.
    const intensity = (0.92 + 0.08 * Math.sin(t * (7 + i) + 2 * i) * Math.sin(2.3 * t + i)) * power;
    const right = i % 2 === 1;
    const bottom = i > 1;
    context.save();
    context.translate(right ? width : 0, bottom ? height : 0);
    context.scale(right ? -1 : 1, bottom ? -1 : 1);
    context.globalAlpha = Math.min(1, intensity);
    context.drawImage(lamp, 0, 0);
    // Opacity ends at 1, so the rest is painted a second time: 1.1 becomes one full lamp and one
    // at 0.1, which add up in the lighter mode.
    if (intensity > 1) {
      context.globalAlpha = intensity - 1;
      context.drawImage(lamp, 0, 0);
    }
    context.restore();
  });
}

/**
 * Half the opening angle of a beam, in radians.
 */
const beamSpread = 0.13;

/** Two beams that cross over the pitch. */
function drawBeams({ context, width, height, t }: LightPicture): void {
  const length = Math.round(1.1 * Math.hypot(width, height));
  const half = Math.ceil(length * Math.tan(beamSpread));
  const beam = cachedLayerCanvas("beam", `${length}`, length, 2 * half, (layer) => {
    const across = layer.createConicGradient(-beamSpread, 0, half);
    // Stops of a conic gradient are parts of a full turn. The beam opens 0.26 of 2π, about 0.041;
    // its brightest line lies at half of that, along the axis.
    const share = beamSpread / Math.PI;
    across.addColorStop(0, "rgb(255 244 215 / 0)");
    across.addColorStop(share / 2, "rgb(255 244 215 / 0.14)");
    across.addColorStop(share, "rgb(255 244 215 / 0)");
    layer.fillStyle = across;
    layer.fillRect(0, 0, length, 2 * half);
    const along = layer.createLinearGradient(0, 0, length, 0);
    along.addColorStop(0, "#000");
    along.addColorStop(0.6, "rgb(0 0 0 / 0.36)");
    along.addColorStop(1, "transparent");
    // Keeps what is painted and multiplies it by the opacity of the new fill, so the beam fades
    // along its length; the black itself is not seen.
    layer.globalCompositeOperation = "destination-in";
    layer.fillStyle = along;
    layer.fillRect(0, 0, length, 2 * half);
  });
  if (!beam) return;
  for (const side of [-1, 1]) {
    if (t < lampTimes[side < 0 ? 0 : 1]) continue;
    context.save();
    context.translate(side < 0 ? -0.05 * width : 1.05 * width, -0.05 * height);
    // A quarter turn points straight down. The left beam (side -1) turns less and leans right, the
    // right one leans left, so they cross; each sways by 0.04 around 0.62.
    context.rotate(Math.PI / 2 + side * (0.62 + 0.04 * Math.sin(0.21 * t + side)));
    context.drawImage(beam, 0, -half);
    context.restore();
  }
}
