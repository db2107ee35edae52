import { after } from "./page.ts";

// In a browser Back would leave the page and lose the match. One entry more in the history takes the press instead,
// and is at once put back. It comes with a click: browsers pass over entries that no touch has led to.

const isInside = (state: unknown): boolean => state === "inside";
let isLeaving = false;

export function onBrowserBack(pressed: () => void): void {
  addEventListener("click", () => {
    if (!isInside(history.state)) history.pushState("inside", "");
  });
  addEventListener("popstate", ({ state }) => {
    if (isInside(state)) return;
    if (isLeaving) {
      isLeaving = false;
      return;
    }
    history.forward();
    pressed();
  });
}

/** To the page before the game; without one the next press closes the tab. */
export function leaveInBrowser(): void {
  history.go(-2);
  after(300, () => {
    isLeaving = true;
    history.back();
  });
}
