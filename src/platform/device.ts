/** What the browser tells about the device. */

export interface DeviceFacts {
  /** GB; absent where it is not told */
  memory?: number | undefined;
  processors?: number | undefined;
  agent: string;
  platform: string;
  touchPoints: number;
}

/** Null where there is no browser to ask. */
export function deviceFacts(): DeviceFacts | null {
  if (typeof window === "undefined" || typeof navigator === "undefined") return null;
  const told = navigator as Navigator & { deviceMemory?: number };
  return {
    memory: told.deviceMemory,
    processors: told.hardwareConcurrency || undefined,
    agent: told.userAgent ?? "",
    platform: told.platform ?? "",
    touchPoints: told.maxTouchPoints ?? 0,
  };
}

/** Device pixels to a page pixel. */
export function devicePixelRatio(): number {
  const ratio = typeof window === "undefined" ? 0 : window.devicePixelRatio;
  return ratio > 0 ? ratio : 1;
}

let enlargement = 0;

/** How much larger the style sheets draw the menu and the career on a large window. */
export function windowEnlargement(): number {
  if (typeof document === "undefined") return 1;
  enlargement ||= Number(getComputedStyle(document.documentElement).getPropertyValue("--window")) || 1;
  return enlargement;
}

/** How many pixels of the window one of the element's own takes. */
export const enlargementOf = (element: HTMLElement): number =>
  element.getBoundingClientRect().width / element.offsetWidth || 1;

/** Zoomed elements are measured in pixels of the window, and all that is in them grows alike. */
export const hasStandardZoom = (): boolean => "currentCSSZoom" in Element.prototype;

if (typeof window !== "undefined") {
  addEventListener("resize", () => {
    enlargement = 0;
  });
}

export const prefersReducedMotion = (): boolean =>
  typeof matchMedia === "function" && matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Its `matches` follows the window. */
export const mediaQuery = (query: string): { readonly matches: boolean } =>
  typeof matchMedia === "function" ? matchMedia(query) : { matches: false };
