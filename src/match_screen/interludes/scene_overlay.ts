import { fontsReady } from "../../platform/page.ts";
import type { MatchScreen } from "../state.ts";

/** The layer over the pitch for dressing rooms, title card and full-time card. */
export function showScene({ page }: MatchScreen, markup: string, kind: "pre" | "half" | "post"): void {
  page.scene.className = `on ${kind}`;
  page.scene.innerHTML = markup;
}

export function clearScene({ page }: MatchScreen): void {
  page.scene.className = "";
  page.scene.replaceChildren();
}

/** Makes a handwritten list fit its clipboard: smaller type, then fewer notes. */
export function fitNotes(clip: HTMLElement | null, list: HTMLElement | null): void {
  if (!clip || !list) return;
  const notes = list.innerHTML;
  const squeeze = () => {
    if (!list.isConnected) return;
    list.innerHTML = notes;
    list.style.fontSize = "";
    let size = Number.parseFloat(getComputedStyle(list).fontSize);
    const overflows = () => clip.scrollHeight > clip.clientHeight + 1;
    const shrinkTo = (least: number) => {
      while (size > least && overflows()) {
        size = Math.max(least, size - 0.5);
        list.style.fontSize = `${size}px`;
      }
    };
    shrinkTo(12);
    while (list.children.length > 1 && overflows()) list.lastElementChild!.remove();
    shrinkTo(11);
  };
  squeeze();
  void fontsReady('600 16px "Caveat"').then(squeeze);
}
