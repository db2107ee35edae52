import { escapeHtml } from "../markup/markup.ts";
import { requestFrame } from "../platform/page.ts";

/** Covers everything with a text while something takes its time; it has been painted before the work begins. */
export async function behindCurtain<T>(text: string, work: () => T | Promise<T>): Promise<T> {
  const curtain = document.createElement("div");
  curtain.className = "cover curtain";
  curtain.innerHTML = `<p class="loading" role="status">${escapeHtml(text)}</p>`;
  document.body.append(curtain);
  try {
    await nextFrame();
    await nextFrame();
    return await work();
  } finally {
    curtain.remove();
  }
}

const nextFrame = (): Promise<number> => new Promise((resolve) => requestFrame(resolve));
