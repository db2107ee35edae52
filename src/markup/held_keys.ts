import { after, cancelTimer } from "../platform/page.ts";
import { drawUnderFinger } from "./redraw.ts";

/** Milliseconds before a held key runs on, then between its steps, each time a little less. */
const patience = 450;
const firstPause = 160;
const shortestPause = 40;
const haste = 0.85;

/** Those beside a sum: it goes up or down for as long as they are held. */
const running = ".stepper > .key";

/** `press` tells whether the key still does something. Returns whether the key that is being let go has run on. */
export function runHeldKeys(
  root: HTMLElement,
  press: (key: Element) => boolean,
  signal: AbortSignal,
): () => boolean {
  let hasRun = false;
  const hold = ({ target, button }: PointerEvent) => {
    hasRun = false;
    const key = (target as Element).closest(running);
    if (!key || button !== 0) return;
    const letGo = new AbortController();
    let pause = firstPause;
    const run = () => {
      hasRun = true;
      if (!press(key)) return;
      drawUnderFinger(root);
      timer = after(pause, run);
      pause = Math.max(shortestPause, haste * pause);
    };
    let timer = after(patience, run);
    const stop = () => {
      cancelTimer(timer);
      letGo.abort();
    };
    for (const type of ["pointerup", "pointercancel"]) {
      addEventListener(type, stop, { capture: true, signal: letGo.signal });
    }
  };
  root.addEventListener("pointerdown", hold, { signal });
  return () => hasRun;
}
