import { fontsReady } from "../../platform/page.ts";
import type { MatchRun, MatchScreen } from "../state.ts";

/** The layer over the pitch for dressing rooms, title card and full-time card. */
export function showScene(screen: MatchScreen, markup: string, kind: "pre" | "half" | "post"): void {
  const { scene } = screen.page;
  const hadFocus = scene.contains(document.activeElement);
  scene.className = `on ${kind}`;
  scene.innerHTML = markup;
  // whoever goes by the keyboard goes on from the main key
  if (hadFocus) scene.querySelector<HTMLElement>(".gold")?.focus();
  holdCoveredParts(screen);
}

export function clearScene(screen: MatchScreen): void {
  const { scene } = screen.page;
  scene.className = "";
  scene.replaceChildren();
  holdCoveredParts(screen);
}

/**
 * Keeps the keyboard off the keys that lie under a dressing room or the full-time card. The browser styles the whole
 * page anew for it.
 */
function holdCoveredParts({ match, page: { root, scene } }: MatchScreen): void {
  match.pageWork.push(() => {
    const held = scene.matches(".half, .post");
    for (const part of root.children) if (part !== scene) part.toggleAttribute("inert", held);
  });
}

/** What stands on each part comes in a frame of its own: all of it at once would take a slow phone too long. */
export function writeInTurn({ pageWork }: MatchRun, ...parts: HTMLElement[]): void {
  for (const { style } of parts) {
    style.contentVisibility = "hidden";
    pageWork.push(() => {
      style.contentVisibility = "";
    });
  }
}

/** Makes a handwritten list fit its clipboard: smaller type, then fewer notes, then less room for what stands above. */
export function fitNotes(clip: HTMLElement | null, list: HTMLElement | null): void {
  if (!clip || !list) return;
  const notes = list.innerHTML;
  const said = [...clip.querySelectorAll<HTMLElement>("p.hand")];
  const squeeze = () => {
    if (!list.isConnected) return;
    if (list.innerHTML !== notes) list.innerHTML = notes;
    for (const { style } of [list, ...said]) style.fontSize = "";
    const fits = () => clip.scrollHeight <= clip.clientHeight + 1;
    if (fits()) return;
    shrinkTo(list, 12, fits);
    while (list.children.length > 1 && !fits()) list.lastElementChild!.remove();
    if (!fits()) shrinkTo(list, 11, fits);
    for (const sentence of said) if (!fits()) shrinkTo(sentence, 11, fits);
  };
  squeeze();
  const height = clip.scrollHeight;
  void fontsReady('600 16px "Caveat"').then(() => {
    if (clip.scrollHeight !== height) squeeze();
  });
}

/** To the largest type that fits, in half pixels; each look at the page lays it out anew, so halve the range. */
function shrinkTo(text: HTMLElement, least: number, fits: () => boolean): void {
  let steps = Math.ceil(2 * (Number.parseFloat(getComputedStyle(text).fontSize) - least));
  let fitting = 0;
  const tryStep = (step: number) => {
    text.style.fontSize = `${least + step / 2}px`;
  };
  while (steps - fitting > 1) {
    const middle = (fitting + steps) >> 1;
    tryStep(middle);
    if (fits()) fitting = middle;
    else steps = middle;
  }
  tryStep(fitting);
}
