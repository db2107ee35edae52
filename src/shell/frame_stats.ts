export interface FrameStats {
  fps: number;
  /** milliseconds: median, 95th percentile, longest */
  p50: number;
  p95: number;
  max: number;
  /** how many took over 34 ms, and of how many */
  long: number;
  n: number;
}

export interface PerfScreenStats {
  /** the latest frame intervals in milliseconds */
  frames: number[];
  /** all the time measured on the screen, in milliseconds */
  ms: number;
}

/** A screen seen for fewer frames tells nothing. */
const fewestFrames = 10;

/** Of frame intervals in milliseconds. */
export function frameStats(intervals: readonly number[]): FrameStats {
  const kept = intervals.filter((ms) => ms > 0 && ms < 2000).sort((a, b) => a - b);
  const n = kept.length;
  const sum = kept.reduce((total, ms) => total + ms, 0);
  const percentile = (share: number) =>
    Math.round(10 * (kept[Math.min(n - 1, Math.floor(n * share))] ?? 0)) / 10;
  return {
    fps: sum > 0 ? Math.round((1000 * n) / sum) : 0,
    p50: percentile(0.5),
    p95: percentile(0.95),
    max: Math.round(kept.at(-1) ?? 0),
    long: kept.filter((ms) => ms > 34).length,
    n,
  };
}

export function buildPerformanceReport(
  facts: Readonly<Record<string, unknown>>,
  samples: ReadonlyMap<string, PerfScreenStats>,
): string {
  const screens = [...samples]
    .filter(([, { frames }]) => frames.length >= fewestFrames)
    .sort(([, a], [, b]) => b.ms - a.ms)
    .map(([screen, { frames, ms }]) => {
      const { fps, p50, p95, max, long, n } = frameStats(frames);
      const times = `median ${p50} ms · p95 ${p95} ms · max ${max} ms`;
      return `${screen} (${Math.round(ms / 1000)} s): ${fps} fps · ${times} · long ${long}/${n}`;
    });
  return [
    "Marvane 11 performance report",
    ...Object.entries(facts).map(([name, value]) => `${name}: ${value}`),
    "",
    ...(screens.length > 0 ? screens : ["(no screen measured for long enough)"]),
  ].join("\n");
}
