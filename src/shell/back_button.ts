import { native } from "../platform/native.ts";
import { settleWrites } from "../storage/persistence.ts";

/** Keys that close what lies on top, the topmost first. The back button presses them, so there is one way back. */
const backCloserSelectors = [
  '.crash [data-crash="back"]',
  ".rt-layer .rt-x",
  ".ck-veil .ck-cno",
  '.mm-ask [data-ask="no"]',
  '.mm-ask [data-in="no"]',
  ".mq-board .mq-shut",
  ".pick-board header [data-shut]",
  "[data-prof-back]",
  "[data-inbox-back]",
  "[data-jback]",
  "[data-to-start]",
  ".tactics-screen [data-pclose]",
  ".tactics-screen .tc-back",
  ".tactics-screen .tc-go",
];

export function wireHardwareBackButton(isMenuOpen: () => boolean): void {
  native.onBackButton(() => goBack(isMenuOpen()));
}

/** A screen of the menu, but not the career, which has its own ways. */
const menuBackSelector = '.mm-screen.on:not([data-screen="career"]) [data-back]';

/** Escape closes the sheet on top, else it leads from the menu's screens to its first. */
export function wireEscapeKey(): void {
  addEventListener("keydown", ({ key }) => {
    if (key !== "Escape") return;
    const closer = backCloserSelectors.map(firstVisibleElement).find((element) => element);
    if (!closer) firstVisibleElement(menuBackSelector)?.click();
    else if (closer.closest(".sheet")) closer.click();
  });
}

function goBack(menuOpen: boolean): void {
  const steps = menuOpen
    ? [...backCloserSelectors, '.hb-menu [data-nav="home"]:not(.on)', ".mm-screen.on [data-back]"]
    : [...backCloserSelectors, "#newBtn", ".dr-menu", ".ft-menu", ".ft-new"];
  for (const selector of steps) {
    const key = firstVisibleElement(selector);
    if (key) {
      key.click();
      return;
    }
  }
  if (menuOpen && firstVisibleElement('.mm-screen.on[data-screen="home"]')) {
    void settleWrites().then(() => native.exitApp());
  }
}

/** On the page, neither disabled nor behind what lies over it. */
function firstVisibleElement(selector: string): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(selector)].find(
    (element) => element.getClientRects().length > 0 && !element.matches(":disabled, [inert] *"),
  );
}
