/*
 * Stands in for a canvas context through a proxy over a plain object. Assigned properties land in
 * that object and read back; a name not found there reads as a function that logs its call with
 * the colours and alpha of that moment.
 */
import type { DrawingContext } from "../../platform/canvas.ts";

interface RecordedCall {
  name: string;
  args: unknown[];
  /** fill and line colour at the time */
  fill: unknown;
  stroke: unknown;
  alpha: number;
}

/** For tests: a context that draws nothing and remembers what it was asked to draw. */
export function recordingContext(
  width = 1000,
  height = 640,
): { context: DrawingContext; calls: RecordedCall[] } {
  const calls: RecordedCall[] = [];
  const state: Record<string, unknown> = { canvas: { width, height }, globalAlpha: 1 };
  // Results for callers that go on to use them; other methods return undefined. `save` and
  // `restore` are merely logged and leave the colours as they are.
  const answers: Record<string, unknown> = {
    getTransform: { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 },
    measureText: { width: 40 },
    createRadialGradient: { addColorStop: () => undefined },
    createLinearGradient: { addColorStop: () => undefined },
  };
  const context = new Proxy(state, {
    get: (_, name: string) =>
      name in state
        ? state[name]
        : (...args: unknown[]) => {
            const { fillStyle: fill, strokeStyle: stroke, globalAlpha } = state;
            calls.push({ name, args, fill, stroke, alpha: globalAlpha as number });
            return answers[name];
          },
  });
  return { context: context as unknown as DrawingContext, calls };
}
