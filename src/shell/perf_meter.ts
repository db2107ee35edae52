/*
 * Measures the time between animation frames and shows the figures in an overlay that quick taps
 * open and close. While the meter exists, each frame requests the next and feeds two stores: a
 * short window for the overlay and longer lists per screen for the report. Closing it ends the
 * loop and discards both.
 */
import "./perf_meter.css";
import { deviceFacts, devicePixelRatio } from "../platform/device.ts";
import { native } from "../platform/native.ts";
import { after, cancelFrame, now, requestFrame } from "../platform/page.ts";
import { buildPerformanceReport, frameStats, type PerfScreenStats } from "./frame_stats.ts";
import { restartCount } from "./restarts.ts";

// A hidden tool for players who report that the game stutters. Its words are English in every language.

const tapsToToggle = 5;
/** Milliseconds. */
const tapWindow = 2000;
const recentWindow = 2000;
const overlayEvery = 500;
/** A longer interval is a rest in the background, no frame. */
const longestFrame = 1000;
/**
 * Kept per screen; at 60 frames a second this is the last 30 seconds.
 */
const perfFramesKept = 1800;

let screenKey = (): string => "?";
let extraInfo = (): Readonly<Record<string, unknown>> => ({});

/** The start-up tells which screen is on show and what else the report should say. */
export function setPerfMeterSources(screen: typeof screenKey, extra: typeof extraInfo): void {
  screenKey = screen;
  extraInfo = extra;
}

let taps: number[] = [];

/** Five quick taps show or hide the meter. */
export function countPerfMeterTap(): void {
  const tap = now();
  // Taps 400 ms apart reach five within 1600 ms. At 600 ms apart the first has expired by the
  // fifth, so the count never gets beyond four.
  taps = [...taps.filter((earlier) => tap - earlier <= tapWindow), tap];
  if (taps.length < tapsToToggle) return;
  taps = [];
  togglePerformanceMeter();
}

interface Meter {
  overlay: HTMLElement;
  text: HTMLElement;
  samples: Map<string, PerfScreenStats>;
  /** the intervals of the last two seconds, and their sum */
  recent: number[];
  recentSum: number;
  /**
   * Zero until the first frame, which has no predecessor to measure from.
   */
  lastFrameAt: number;
  shownAt: number;
  frame: number;
}

let meter: Meter | null = null;

export function togglePerformanceMeter(): void {
  if (meter) {
    // Without this the frame already requested would stay pending; if the meter were reopened
    // before it ran, two loops would go on side by side.
    cancelFrame(meter.frame);
    meter.overlay.remove();
    meter = null;
    return;
  }
  const overlay = document.createElement("aside");
  overlay.className = "perf-meter";
  overlay.lang = "en";
  overlay.innerHTML = `<pre></pre>
    <button type="button" class="key small" data-copy>Copy report</button>
    <button type="button" class="key small" aria-label="Close">×</button>`;
  // Relies on the order of the buttons in the markup above.
  const [copy, close] = overlay.querySelectorAll("button");
  copy!.onclick = () => void copyReport(copy!);
  close!.onclick = togglePerformanceMeter;
  document.body.append(overlay);
  meter = {
    overlay,
    text: overlay.querySelector("pre")!,
    samples: new Map(),
    recent: [],
    recentSum: 0,
    lastFrameAt: 0,
    shownAt: 0,
    frame: requestFrame(samplePerformanceFrame),
  };
}

function samplePerformanceFrame(time: number): void {
  if (!meter) return;
  const interval = meter.lastFrameAt ? time - meter.lastFrameAt : 0;
  meter.lastFrameAt = time;
  if (interval > 0 && interval < longestFrame) addSample(meter, interval);
  if (time - meter.shownAt > overlayEvery) {
    meter.shownAt = time;
    showFigures(meter);
  }
  meter.frame = requestFrame(samplePerformanceFrame);
}

function addSample(meter: Meter, interval: number): void {
  // An interval is credited to the screen on show when it ends.
  const key = screenKey();
  let screen = meter.samples.get(key);
  if (!screen) {
    screen = { frames: [], ms: 0 };
    meter.samples.set(key, screen);
  }
  screen.frames.push(interval);
  if (screen.frames.length > perfFramesKept) screen.frames.shift();
  // This total keeps growing after old frames are dropped, so it covers more time than the list
  // does.
  screen.ms += interval;

  meter.recent.push(interval);
  meter.recentSum += interval;
  // Drops the oldest until the sum fits, but keeps at least one. At 1990 ms, a new interval of 30
  // makes 2020; removing two of 16 leaves 1988.
  while (meter.recentSum > recentWindow && meter.recent.length > 1) meter.recentSum -= meter.recent.shift()!;
}

function showFigures({ overlay, text, recent }: Meter): void {
  const { fps, p50, p95, max, long } = frameStats(recent);
  text.textContent = [
    `${fps} FPS  ${screenKey()}`,
    `median ${p50} ms · p95 ${p95} · max ${max}`,
    `long ${long} · anim ${runningAnimationCount()}`,
    canvasSummary(),
  ].join("\n");
  overlay.classList.toggle("slow", fps > 0 && fps < 50);
}

async function copyReport(key: HTMLElement): Promise<void> {
  const report = buildPerformanceReport(collectDeviceInfo(), meter?.samples ?? new Map());
  // If copying fails, the report is offered in a prompt and the button keeps its label.
  if (!(await native.copyText(report))) {
    await native.promptText("Copy report", report);
    return;
  }
  key.textContent = "Copied ✓";
  after(1600, () => {
    key.textContent = "Copy report";
  });
}

function collectDeviceInfo(): Readonly<Record<string, unknown>> {
  const facts = deviceFacts();
  return {
    restarts: restartCount,
    ua: facts?.agent ?? "?",
    screen: `${innerWidth}x${innerHeight} css, dpr ${devicePixelRatio()}`,
    cores: facts?.processors ?? "?",
    memory: facts?.memory ?? "?",
    canvases: canvasSummary(),
    animations: runningAnimationCount(),
    ...extraInfo(),
  };
}

/** -1 where the browser cannot tell. */
const runningAnimationCount = (): number => document.getAnimations?.().length ?? -1;

/**
 * Canvases without a layout box are skipped. Pixels are those of the drawing buffer, not the CSS
 * size: 1920 by 1080 gives 2.1 Mpx.
 */
function canvasSummary(): string {
  const shown = [...document.querySelectorAll("canvas")].filter(
    (canvas) => canvas.getClientRects().length > 0,
  );
  const pixels = shown.reduce((total, { width, height }) => total + width * height, 0);
  return `${shown.length} visible, ${(pixels / 1e6).toFixed(1)} Mpx`;
}
