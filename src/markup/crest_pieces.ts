/*
 * Builds the parts of a crest as strings of SVG: outlines, patterns, stars, a football and
 * lettering. Nothing here knows about clubs; colours, places and sizes come from the caller.
 * Patterns may reach past the outline and rely on the caller's clip to cut them to the field. The
 * checky path and the football are built once, while the module loads, and reused.
 */
import type { CrestPattern, CrestShape } from "./crest_design.ts";

// Crests are drawn in a box of 100 by 120 units.

export const crestShapePaths: Readonly<Record<CrestShape, string>> = {
  heater: "M8 6H92V60C92 88 73 105 50 116C27 105 8 88 8 60Z",
  round: "M50 14A46 46 0 1 1 50 106A46 46 0 1 1 50 14Z",
  ushield: "M8 6H92V64C92 93 74 114 50 114C26 114 8 93 8 64Z",
  ogee: "M8 17C25 17 40 13 50 4C60 13 75 17 92 17V62C92 90 72 106 50 116C28 106 8 90 8 62Z",
  banner: "M10 6H90V113L50 95L10 113Z",
  oval: "M50 6A40 54 0 1 1 50 114A40 54 0 1 1 50 6Z",
  hex: "M50 4L93 28V92L50 116L7 92V28Z",
  diamond: "M50 3L95 60L50 117L5 60Z",
  cushion: "M24 8H76Q92 8 92 24V96Q92 112 76 112H24Q8 112 8 96V24Q8 8 24 8Z",
};

/** Centre and radius of the charge. */
export const crestChargeAnchors: Readonly<Record<CrestShape, readonly [number, number, number]>> = {
  heater: [50, 56, 19],
  round: [50, 60, 15],
  ushield: [50, 58, 20],
  ogee: [50, 60, 19],
  banner: [50, 52, 19],
  oval: [50, 60, 17],
  hex: [50, 60, 19],
  diamond: [50, 60, 15],
  cushion: [50, 60, 21],
};

/**
 * A pattern without an entry here needs its own branch in `crestPatternSvg`, as stripes, hoops,
 * plain and bordure have; otherwise its `d` would read `undefined`.
 */
const plainFields: Partial<Record<CrestPattern, string>> = {
  pale: "M50 0H100V120H50Z",
  fess: "M0 60H100V120H0Z",
  bend: "M0 0L100 120H0Z",
  sash: "M-10 6L6 -10L110 114L94 130Z",
  chevron: "M0 98L50 46L100 98V122L50 70L0 122Z",
  cross: "M41 0H59V120H41ZM0 47H100V65H0Z",
  quarterly: "M50 0H100V60H50ZM0 60H50V120H0Z",
  chief: "M0 0H100V38H0Z",
  saltire: "M-6 6L6 -6L106 114L94 126ZM94 -6L106 6L6 126L-6 114Z",
  checky: checkyPath(),
};

/** The pattern in the second colour; `field` is the outline, already scaled to the field. */
export function crestPatternSvg(
  pattern: CrestPattern,
  n: number,
  colour: string,
  field: { path: string; scale: number },
): string {
  if (pattern === "plain") return outlineSvg(field.path, field.scale * 0.84, colour, 3.4);
  // The stroke scales with the outline, 22 × 0.86 ≈ 18.9, and the clip cuts off its outer half,
  // which leaves a border of about 9.5.
  if (pattern === "bordure") return outlineSvg(field.path, field.scale, colour, 22);
  const path = pattern === "stripes" || pattern === "hoops" ? bandsPath(pattern, n) : plainFields[pattern];
  return `<path d="${path}" fill="${colour}"/>`;
}

export function outlineSvg(path: string, scale: number, colour: string, width: number): string {
  return `<path d="${path}"${scaleAttribute(scale)} fill="none" stroke="${colour}" stroke-width="${width}"/>`;
}

/** Scales about the middle of the box. */
export function scaleAttribute(scale: number): string {
  // A scale of 0.86 gives `translate(7 8.4) scale(0.86)`, which leaves the point 50, 60 where it
  // is; a scale of 1 needs no attribute.
  if (scale === 1) return "";
  return ` transform="translate(${round(50 * (1 - scale), 3)} ${round(60 * (1 - scale), 3)}) scale(${round(scale, 4)})"`;
}

/**
 * Five stripes are 20 wide each, and those from 20 to 40 and from 60 to 80 are painted; the rest
 * stays in the first colour.
 */
function bandsPath(pattern: "stripes" | "hoops", n: number): string {
  const size = (pattern === "stripes" ? 100 : 120) / n;
  let path = "";
  for (let i = 1; i < n; i += 2) {
    const from = round(i * size, 2);
    const to = round((i + 1) * size, 2);
    path += pattern === "stripes" ? `M${from} 0H${to}V120H${from}Z` : `M0 ${from}H100V${to}H0Z`;
  }
  return path;
}

function checkyPath(): string {
  let path = "";
  for (let row = 0; row < 6; row++) {
    // Row 0 begins at column 1 and row 1 at column 0, so the squares alternate and the top left
    // one stays unpainted.
    for (let column = (row + 1) % 2; column < 5; column += 2)
      path += `M${column * 20} ${row * 20}h20v20h-20Z`;
  }
  return path;
}

export function starPath(cx: number, cy: number, r: number): string {
  return ringPath(cx, cy, 10, -90, (i) => (i % 2 ? r * 0.42 : r));
}

export function pentagonPath(cx: number, cy: number, r: number, firstAngle = -90): string {
  return ringPath(cx, cy, 5, firstAngle, () => r);
}

/**
 * The result begins with its own M and closes with Z, so several can be joined into one `d`.
 */
function ringPath(
  cx: number,
  cy: number,
  corners: number,
  firstAngle: number,
  radius: (i: number) => number,
) {
  const points = Array.from({ length: corners }, (_, i) => {
    const [x, y] = around(cx, cy, radius(i), firstAngle + (360 / corners) * i);
    return `${x.toFixed(1)} ${y.toFixed(1)}`;
  });
  return `M${points.join("L")}Z`;
}

/**
 * Degrees run clockwise, as y grows downwards: -90 is straight up, 0 to the right.
 */
function around(cx: number, cy: number, r: number, degrees: number): [number, number] {
  const angle = (degrees * Math.PI) / 180;
  return [cx + r * Math.cos(angle), cy + r * Math.sin(angle)];
}

/**
 * The ball refers to the clip `crest-ball`, which has to be in the page with the other
 * definitions.
 */
export const footballChargeSvg = (cx: number, cy: number, r: number): string =>
  `<g transform="translate(${cx} ${cy}) scale(${round(r / 100, 4)})">${football}</g>`;

/** With a radius of 100. */
const football = drawFootball();

function drawFootball(): string {
  const dark = "#16191c";
  let patches = pentagonPath(0, 0, 38);
  let seams = "";
  for (let angle = -90; angle < 270; angle += 72) {
    const [x, y] = around(0, 0, 98, angle);
    // The centre lies almost on the ball's edge, so the clip cuts the patch. Turned by 36, it
    // points a corner at the middle, at 98 - 34 = 64, facing a corner of the centre patch at 38;
    // the seam from 36 to 70 overlaps both.
    patches += pentagonPath(x, y, 34, angle + 36);
    const ends = [36, 70].map((distance) => around(0, 0, distance, angle).map((value) => value.toFixed(1)));
    seams += `M${ends.map((point) => point.join(" ")).join("L")}`;
  }
  return (
    `<circle r="100" fill="#f6f6f2"/><g clip-path="url(#crest-ball)"><path d="${patches}" fill="${dark}"/>` +
    `<path d="${seams}" fill="none" stroke="${dark}" stroke-width="8"/></g>` +
    `<circle r="100" fill="none" stroke="${dark}" stroke-width="10"/>`
  );
}

const compactSizes = [2.1, 1.75, 1.42, 1.12] as const;
const roundelSizes = [1.6, 1.32, 1.08, 0.86] as const;

/** Up to four letters fill the space; `compact` when nothing but the field is around them. */
export function crestLetteringSvg(
  text: string,
  x: number,
  y: number,
  size: number,
  fill: string,
  stroke: string,
  compact: boolean,
): string {
  // Counts characters, not UTF-16 units. An empty text counts as one letter, and a longer one gets
  // the size for four without being cut.
  const length = Math.min(Math.max([...text].length, 1), 4);
  const fontSize = size * (compact ? compactSizes : roundelSizes)[length - 1]!;
  // `paint-order` puts the stroke behind the fill, so the halo does not thin the letters.
  // Ampersands and angle brackets are dropped from the text, not escaped.
  return (
    `<text x="${x}" y="${y}" dy=".36em" text-anchor="middle" font-family="'Barlow Condensed', 'Arial Narrow', sans-serif" ` +
    `font-weight="800" font-size="${fontSize.toFixed(1)}" letter-spacing="${round(0.02 * fontSize, 2)}" fill="${fill}" ` +
    `stroke="${stroke}" stroke-width="${round(0.07 * fontSize, 2)}" paint-order="stroke">${text.replace(/[&<>]/g, "")}</text>`
  );
}

function round(value: number, digits: number): number {
  return Number(value.toFixed(digits));
}
