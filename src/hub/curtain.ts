import { escapeHtml } from "../markup/markup.ts";
import { requestFrame } from "../platform/page.ts";

/** Covers everything with a text while something takes its time; it has been painted before the work begins. */
export async function behindCurtain<T>(text: string, work: () => T | Promise<T>): Promise<T> {
  const curtain = document.createElement("div");
  curtain.className = "cover curtain";
  curtain.innerHTML = `<p class="loading" role="status">${escapeHtml(text)}</p>`;
  const lift = dropCurtain(curtain);
  try {
    await nextFrame();
    await nextFrame();
    return await work();
  } finally {
    lift();
  }
}

/** What is behind the curtain keeps the focus, but nobody presses it. Returns what takes the curtain away. */
export function dropCurtain(curtain: HTMLElement): () => void {
  document.body.append(curtain);
  const keys = new AbortController();
  addEventListener("keydown", holdKey, { capture: true, signal: keys.signal });
  return () => {
    keys.abort();
    curtain.remove();
  };
}

function holdKey(event: KeyboardEvent): void {
  if (!["Enter", " ", "Escape"].includes(event.key)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

const nextFrame = (): Promise<number> => new Promise((resolve) => requestFrame(resolve));
