import { prefersReducedMotion } from "../platform/device.ts";

/** Each player's disc by his id, and where it stood. */
export type DiscPlaces = ReadonlyMap<string, { disc: Element; transform: string }>;

export function discPlaces(root: HTMLElement): DiscPlaces {
  // computed, so that a disc on its way goes on from where it is
  return new Map(
    discsOf(root).map((disc) => [disc.dataset.out!, { disc, transform: getComputedStyle(disc).transform }]),
  );
}

/** A disc glides to its new spot by itself; players who changed places come from where they stood. */
export function animateBoardChange(root: HTMLElement, before: DiscPlaces): void {
  if (prefersReducedMotion()) return;
  for (const disc of discsOf(root)) {
    const last = before.get(disc.dataset.out!);
    if (!last || last.disc === disc) continue;
    disc.animate([{ transform: last.transform }, {}], {
      duration: 550,
      easing: "cubic-bezier(.25,.8,.25,1)",
    });
  }
}

const discsOf = (root: HTMLElement) => [...root.querySelectorAll<SVGElement>(".tactics-board .marker")];
