import { eventIndexAfter } from "../../engine/match_clock.ts";
import type { MatchEventType, MatchState } from "../../engine/match_state.ts";
import { prefersReducedMotion } from "../../platform/device.ts";
import { effectiveGfxQuality } from "../../stadium/graphics.ts";
import type { PitchFit } from "../../stadium/pitch_fit.ts";
import { Rainfall, type RainStrength, type RainView } from "../../stadium/rain.ts";
import { type BallPoint, ballAt } from "../playback/ball_flight.ts";
import type { MatchScreen } from "../state.ts";

const rainfall = new Rainfall();
const strength: RainStrength = { drops: 0, splashesPerSecond: 0, slant: 0.22, alpha: 1.15 };
/** On a large screen more of them, yet not so many as its area would ask for. */
const dropsPerPagePixel = 0.43;
const mostDrops = 340;

let stillness: boolean | undefined;

const isSpared = (): boolean => {
  stillness ??= prefersReducedMotion();
  return stillness || effectiveGfxQuality() === "low";
};

const view = {} as RainView;

/** Falls before the picture, whatever the camera does. */
export function drawRain(screen: MatchScreen): void {
  if (!screen.match.matchAtmosphere.rain) return;
  view.context = screen.pitchContext;
  view.width = screen.pitchFit!.width;
  view.height = screen.pitchFit!.height;
  view.ratio = screen.canvasPixelRatio;
  view.dt = screen.frameClock.dt;
  const drops = Math.min(mostDrops, (dropsPerPagePixel * Math.sqrt(view.width * view.height)) / view.ratio);
  strength.drops = Math.round(isSpared() ? drops / 3 : drops);
  strength.splashesPerSecond = isSpared() ? 0 : drops / 5;
  rainfall.draw(view, strength);
}

/** Drops that the ball throws up behind it: points of its way, the seconds they reach back, drops at each. */
const wake = { points: 9, seconds: 0.42, drops: 4 } as const;
/** Metres from one point to the next, from which on a ball throws up water. */
const slowest = 0.16;
/** Who slides, and for how many seconds the water flies. */
const slides: readonly MatchEventType[] = ["tackle", "foul", "save"];
const slideSeconds = 0.55;
const slideDrops = 22;

const place: BallPoint = { x: 0, y: 0, z: 0 };

/** Water from the grass at a rolling ball and a sliding man, at a match time: the same whenever it is shown. */
export function drawSpray({ match, pitchContext: context, pitchFit }: MatchScreen, at: number): void {
  if (!match.matchAtmosphere.rain || isSpared()) return;
  const fit = pitchFit!;
  context.fillStyle = "rgba(226,240,248,0.7)";
  context.beginPath();
  traceWake(context, fit, match.engine, at);
  traceSlides(context, fit, match.engine, at);
  context.fill();
}

function traceWake(context: CanvasRenderingContext2D, fit: PitchFit, engine: MatchState, at: number): void {
  const step = wake.seconds / wake.points;
  // the points keep their times, so that the drops stay where they were thrown up
  const last = Math.floor(at / step);
  let x = Number.NaN;
  let y = 0;
  for (let n = last - wake.points; n <= last; n++) {
    if (n < 0 || !ballAt(engine.frames, n * step, place)) continue;
    const way = Math.hypot(place.x - x, place.y - y);
    if (way > slowest && way < 3 && place.z < 0.12) {
      const age = (at - n * step) / wake.seconds;
      for (let i = 0; i < wake.drops; i++) {
        const seed = 7 * n + i;
        const away = (0.4 + 1.5 * scatter(seed)) * age * Math.min(1.3, 2.2 * way);
        traceDrop(context, fit, place.x, place.y, 2 * Math.PI * scatter(seed + 0.5), away, age);
      }
    }
    x = place.x;
    y = place.y;
  }
}

function traceSlides(context: CanvasRenderingContext2D, fit: PitchFit, engine: MatchState, at: number): void {
  const { events } = engine;
  for (let i = eventIndexAfter(events, at) - 1; i >= 0 && events[i]!.t > at - slideSeconds; i--) {
    const { type, t, x, y } = events[i]!;
    if (x === undefined || y === undefined || !slides.includes(type)) continue;
    const age = (at - t) / slideSeconds;
    for (let n = 0; n < slideDrops; n++) {
      const away = 1.2 + (0.6 + 2.2 * scatter(t + n)) * Math.sqrt(age);
      traceDrop(context, fit, x, y, 2 * Math.PI * scatter(t + n + 0.5), away, age);
    }
  }
}

/** It flies up and away, and is smaller the longer it flies. */
function traceDrop(
  context: CanvasRenderingContext2D,
  { px, py, s }: PitchFit,
  x: number,
  y: number,
  angle: number,
  away: number,
  age: number,
): void {
  const size = 0.34 * s * (1 - age);
  const rise = 1.6 * age * (1 - age);
  if (size < 0.3) return;
  context.rect(px(x + away * Math.cos(angle)), py(y + 0.7 * away * Math.sin(angle) - rise), size, size);
}

/** 0 to 1, the same for the same number. */
function scatter(seed: number): number {
  const value = Math.sin(12.9898 * seed) * 43758.5453;
  return value - Math.floor(value);
}
