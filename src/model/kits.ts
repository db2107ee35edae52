import { colourDistance, hexToRgb } from "./colours.ts";

/** Main and second colour. */
export type Kit = readonly [string, string];

/** The smallest distance at which two colours count as different kits. */
export const kitClashDistance = 140;

const NEAR_WHITE = "#f4f4f4";
const NEAR_BLACK = "#141414";

/** The home side keeps its kit; the away side changes when the main colours are too close. */
export function resolveKitClash(home: Kit, away: Kit): { home: Kit; away: Kit } {
  return { home, away: awayKit(home[0], away) };
}

function awayKit(homeMain: string, [main, second]: Kit): Kit {
  if (differs(homeMain, main)) return [main, second];
  if (differs(homeMain, second)) return [second, main];
  if (!differs(homeMain, NEAR_WHITE)) return [NEAR_BLACK, NEAR_WHITE];
  return [NEAR_WHITE, differs(main, NEAR_WHITE) ? main : NEAR_BLACK];
}

function differs(a: string, b: string): boolean {
  return colourDistance(a, b) >= kitClashDistance;
}

const goalkeeperColours = ["#f2c230", "#7fd34e", "#ff8a1f", "#3fd0e0", "#b08cff"];

/** Shirts for the two goalkeepers, the home one's first, that stand apart from both sides and each other. */
export function pickHighlightColours(homeMain: string, awayMain: string): [string, string] {
  const home = farthestFrom([homeMain, awayMain]);
  return [home, farthestFrom([homeMain, awayMain, home])];
}

function farthestFrom(colours: string[]): string {
  let best = "";
  let bestDistance = -1;
  for (const candidate of goalkeeperColours) {
    const distance = Math.min(...colours.map((colour) => colourDistance(candidate, colour)));
    if (distance > bestDistance) {
      best = candidate;
      bestDistance = distance;
    }
  }
  return best;
}

/** The kit in Turkish colour words: "siyah-beyaz". */
export function kitColourWords([main, second]: Kit): string {
  const first = colourWord(main);
  const other = colourWord(second);
  return first === other ? first : `${first}-${other}`;
}

function colourWord(colour: string): string {
  const [red, green, blue] = hexToRgb(colour);
  const most = Math.max(red, green, blue);
  const spread = most - Math.min(red, green, blue);
  const lightness = (2 * most - spread) / 510;
  if (spread < 40) return lightness > 0.7 ? "beyaz" : lightness < 0.3 ? "siyah" : "gri";
  const hue =
    60 *
    (most === red
      ? ((green - blue) / spread + 6) % 6
      : most === green
        ? (blue - red) / spread + 2
        : (red - green) / spread + 4);
  if (hue < 15 || hue >= 340) return lightness < 0.33 ? "bordo" : "kırmızı";
  if (hue < 40) return "turuncu";
  if (hue < 70) return "sarı";
  if (hue < 170) return "yeşil";
  if (hue < 200) return "turkuaz";
  if (hue < 255) return lightness < 0.3 ? "lacivert" : "mavi";
  if (hue < 300) return "mor";
  return lightness < 0.36 ? "bordo" : "pembe";
}
