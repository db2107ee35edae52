import { prefersReducedMotion } from "../platform/device.ts";

// The screen is drawn anew after every action; these lead the user to where he was, or wants to be.

/** Finds the control in focus again after the next drawing. */
export function focusedControl(root: HTMLElement): string | null {
  const element = document.activeElement;
  if (!element || !root.contains(element)) return null;
  const mark = [...element.attributes].find(({ name }) => name.startsWith("data-"));
  return mark ? `[${mark.name}="${CSS.escape(mark.value)}"]` : null;
}

export function focusOn(root: HTMLElement, selector: string): void {
  const element = root.querySelector<HTMLElement>(selector);
  if (element !== document.activeElement) element?.focus({ preventScroll: true });
}

export function scrollToPart(root: HTMLElement, selector: string): void {
  root.querySelector(selector)?.scrollIntoView({ block: "nearest", behavior: scrollBehavior() });
}

/** After a choice of the player to take off, unless the substitutes can be seen already. */
export function scrollToSubstitutes(root: HTMLElement): void {
  const sheet = root.querySelector(".team-sheet .scroll")!;
  const { top, bottom } = sheet.getBoundingClientRect();
  const head = root.querySelector(".bench-head")!.getBoundingClientRect().top;
  if (head > bottom - 60) sheet.scrollBy({ top: head - top - 6, behavior: scrollBehavior() });
}

const scrollBehavior = (): ScrollBehavior => (prefersReducedMotion() ? "auto" : "smooth");
