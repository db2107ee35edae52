import { enlargementOf, prefersReducedMotion } from "../platform/device.ts";

export function scrollToPart(root: HTMLElement, selector: string): void {
  root.querySelector(selector)?.scrollIntoView({ block: "nearest", behavior: scrollBehavior() });
}

/** After a choice of the player to take off, unless the substitutes can be seen already. */
export function scrollToSubstitutes(root: HTMLElement): void {
  const sheet = root.querySelector<HTMLElement>(".team-sheet .scroll")!;
  const { top, bottom } = sheet.getBoundingClientRect();
  const head = root.querySelector(".bench-head")!.getBoundingClientRect().top;
  if (head > bottom - 60)
    sheet.scrollBy({ top: (head - top) / enlargementOf(sheet) - 6, behavior: scrollBehavior() });
}

const scrollBehavior = (): ScrollBehavior => (prefersReducedMotion() ? "auto" : "smooth");
