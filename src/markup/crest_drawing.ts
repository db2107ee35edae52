/*
 * Turns a club into markup for its picture: a logo if there is one, else an SVG crest, or a plain
 * chip when no club is given. The design comes from `crestDesignOf`, the colours pass through
 * `crestColours`, and the layers are strings joined from back to front. Clips and the sheen are
 * referred to by id, so `addCrestDefs` has to put them in the page before a crest is shown. The
 * small size leaves out lettering and title stars.
 */
import { findClub } from "../model/club_registry.ts";
import { colourDistance, contrastRatio, relativeLuminance, shadeColour } from "../model/colours.ts";
import { builtInClubInfo } from "../model/honours.ts";
import type { Kit } from "../model/kits.ts";
import { worldLookup } from "../model/world_lookup.ts";
import { type CrestDesign, type CrestShape, type CrestTrim, crestDesignOf } from "./crest_design.ts";
import {
  crestChargeAnchors,
  crestLetteringSvg,
  crestPatternSvg,
  crestShapePaths,
  footballChargeSvg,
  outlineSvg,
  scaleAttribute,
  starPath,
} from "./crest_pieces.ts";
import { cssUrl, kitColourVariables, safeColour } from "./markup.ts";
import { addSymbols } from "./symbols.ts";

/** Screens that show a crest large enough for its lettering and title stars. */
const fullSizeClasses = /(^|\s)(hb-bigcrest|pf-crest|ck-pcrest|mo-lcrest|kr-mecrest)(\s|$)/;

/** A club's own logo or crest pack picture, else its drawn crest; a chip in the two colours for no club. */
export function clubCrestMarkup(classes: string, clubId: string, colour1: string, colour2: string): string {
  const kit: Kit = [colour1, colour2];
  const logo = clubId ? worldLookup.clubLogo(clubId) : null;
  if (logo) {
    return `<i class="${classes} logo" style="${kitColourVariables(kit)};--logo:${cssUrl(logo)}"></i>`;
  }
  if (!clubId) return `<i class="${classes}" style="${kitColourVariables(kit)}"></i>`;
  // The club's own colours win over those passed in, which colour the logo and the chip, and the
  // crest only if neither source knows the club.
  const colors = findClub(clubId)?.colors ?? worldLookup.findWorldClub(clubId)?.ref.colors ?? kit;
  return crestSvg(clubId, colors, fullSizeClasses.test(classes) ? "full" : "mini", classes);
}

/** The part of a shape that its rim leaves. */
const fieldScales: Readonly<Partial<Record<CrestShape, number>>> = { round: 0.7, oval: 0.74 };
/**
 * Clip, pattern and inner line share this scale, so they meet at one edge. Rings have a smaller
 * field to leave room for the band: on `round`, with radius 46, it shows from 32.2 to 39.6.
 */
const fieldScaleOf = (shape: CrestShape): number => fieldScales[shape] ?? 0.86;

/** What all crests refer to. A crest that is drawn outside the page has to bring it along. */
export const crestDefs = `<defs>${(Object.keys(crestShapePaths) as CrestShape[])
  .map(
    (shape) =>
      `<clipPath id="crest-${shape}"><path d="${crestShapePaths[shape]}"${scaleAttribute(fieldScaleOf(shape))}/></clipPath>`,
  )
  .join("")}<clipPath id="crest-ball"><circle r="100"/></clipPath>
  <linearGradient id="crest-sheen" x1="0" y1="0" x2=".55" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".3"/><stop offset=".42" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".22"/></linearGradient></defs>`;

/** Once, before the first crest is shown. */
export const addCrestDefs = (): void =>
  addSymbols(
    "crests",
    `<svg width="0" height="0" style="position:absolute" aria-hidden="true">${crestDefs}</svg>`,
  );

/**
 * Later strings paint over earlier ones: rim, ring band, the clipped field with pattern, charge
 * and sheen, then the two outlines, which cover the edges where the layers meet.
 */
export function crestSvg(clubId: string, kit: Kit, size: "full" | "mini", classes = ""): string {
  const design = crestDesignOf(clubId);
  const full = size === "full";
  const [a, b] = crestColours(kit);
  const path = crestShapePaths[design.shape];
  const ring = design.shape === "round" || design.shape === "oval";
  const fieldScale = fieldScaleOf(design.shape);
  const [rim, innerLine] = trimColours(design.trim, b);
  const titleStars = full ? Math.floor((builtInClubInfo.get(clubId)?.titles?.league ?? 0) / 5) : 0;
  const label = full ? clubShortLabel(clubId) : "";
  const box = (fill: string) => `<path d="M0 0H100V120H0Z" fill="${fill}"/>`;

  // With title stars the crest shrinks to 0.9 and its box begins at y 13, which leaves the top to
  // the stars.
  return (
    `<svg class="${classes} gc" viewBox="0 0 100 120" aria-hidden="true" focusable="false">` +
    `${titleStars ? '<g transform="translate(5 13) scale(.9)">' : ""}<path d="${path}" fill="${rim}"/>` +
    (ring ? ringBandSvg(design, path, a, b, full) : "") +
    `<g clip-path="url(#crest-${design.shape})">${box(a)}` +
    crestPatternSvg(design.pattern, design.n, b, { path, scale: fieldScale }) +
    (design.chief ? chiefBandSvg(a, b) : "") +
    chargeSvg(design, a, b, label, ring) +
    `${box("url(#crest-sheen)")}</g>` +
    outlineSvg(path, fieldScale, innerLine, 1.7) +
    outlineSvg(path, 1, "rgba(0,0,0,0.55)", 1.4) +
    `${titleStars ? "</g>" : ""}${titleStarsSvg(titleStars)}</svg>`
  );
}

export function clubShortLabel(clubId: string): string {
  return findClub(clubId)?.short ?? worldLookup.findWorldClub(clubId)?.ref.short ?? "";
}

function chargeSvg(design: CrestDesign, a: string, b: string, label: string, ring: boolean): string {
  const [cx, cy, anchorRadius] = crestChargeAnchors[design.shape];
  const r = anchorRadius * (ring ? 1.15 : 1);
  // On the chief pattern, whose band reaches down to 38, letters, star and ball move down by 8;
  // the discs and the bolt stay at the anchor.
  const y = cy + (design.pattern === "chief" ? 8 : 0);
  const ink = bestContrastColour(a, b, "#ffffff", "#111417");
  const halo = relativeLuminance(ink) > 0.4 ? "rgba(0,0,0,0.55)" : "rgba(255,255,255,0.35)";
  const disc = `<circle cx="${cx}" cy="${cy}" r="${r.toFixed(1)}" fill="${a}" stroke="${b}" stroke-width="3.2"/>`;
  switch (design.charge) {
    case "roundel":
      // An empty label, as at the small size, leaves the bare disc.
      return disc + (label && crestLetteringSvg(label, cx, cy, r, ink, halo, false));
    case "rstar":
      return `${disc}<path d="${starPath(cx, cy, r * 0.7)}" fill="${ink}"/>`;
    case "letters":
      return label && crestLetteringSvg(label, cx, y, r, ink, halo, true);
    case "star":
      return `<path d="${starPath(cx, y, r * 1.15)}" fill="${ink}" stroke="${halo}" stroke-width="1.4" stroke-linejoin="round"/>`;
    case "ball":
      return footballChargeSvg(cx, y, r * 0.95);
    case "bolt":
      // On the banner, with radius 19, a plain pattern gives 0.95 × 1.45 ≈ 1.38, so the bolt's
      // height of 50 becomes about 69.
      return boltSvg(cx, cy, (r / 20) * (design.pattern === "plain" ? 1.45 : 1), b, a);
    case "none":
      return "";
  }
}

/**
 * Offsets from the centre, in order round the outline; at a unit of 1 the bolt is 26 wide and 50
 * high.
 */
const boltCorners = [
  [-5, -24],
  [11, -24],
  [3, -5],
  [13, -5],
  [-9, 26],
  [-3, 3],
  [-13, 3],
] as const;

function boltSvg(cx: number, cy: number, unit: number, fill: string, stroke: string): string {
  const points = boltCorners.map(([x, y]) => `${(cx + x * unit).toFixed(1)},${(cy + y * unit).toFixed(1)}`);
  return `<polygon points="${points.join(" ")}" fill="${fill}" stroke="${stroke}" stroke-width="2.6" stroke-linejoin="round"/>`;
}

function ringBandSvg(design: CrestDesign, path: string, a: string, b: string, full: boolean): string {
  // A colour that is nearly black has no visible darker shade, so the band takes the second colour
  // instead.
  const band = relativeLuminance(a) > 0.04 ? shadeColour(a, -0.42) : b;
  const ring = `<path d="${path}"${scaleAttribute(0.86)} fill="${band}"/>`;
  if (!full) return ring;
  // The middle of the visible band: on `round` halfway between 46 × 0.7 = 32.2 and 46 × 0.86 =
  // 39.6, on `oval` between 29.6 and 34.4.
  const side = design.shape === "round" ? 35.9 : 32;
  const stars = starPath(50 - side, 60, 4.2) + starPath(50 + side, 60, 4.2);
  return `${ring}<path d="${stars}" fill="${bestContrastColour(band, a, "#ffffff", "#111417")}"/>`;
}

/**
 * Goes over the pattern and under the charge. The lower strip starts at 35, one unit inside the
 * band, so no gap shows between them.
 */
function chiefBandSvg(a: string, b: string): string {
  return (
    `<path d="M0 0H100V36H0Z" fill="${a}"/><path d="${starPath(50, 22, 9.5)}" fill="${b}"/>` +
    `<path d="M0 35H100V37.2H0Z" fill="${b}" opacity=".9"/>`
  );
}

/** One star above the crest for every five league titles. */
function titleStarsSvg(count: number): string {
  let path = "";
  for (let i = 0; i < count; i++) {
    // Five stars stand at -2 to 2 from the middle: x runs from 24 to 76, and y from 8 in the
    // middle to 11.2 at the ends, a shallow arch.
    const fromMiddle = i - (count - 1) / 2;
    path += starPath(50 + fromMiddle * 13, 8 + Math.abs(fromMiddle) * 1.6, 5.6);
  }
  return (
    path &&
    `<path d="${path}" fill="#f2c94c" stroke="#1f1606" stroke-width="2.2" stroke-linejoin="round" paint-order="stroke"/>`
  );
}

/** Rim and inner line. */
const crestTrimColours = {
  dark: ["#0d1013", "rgba(255,255,255,0.42)"],
  gold: ["#b98d2c", "rgba(255,240,190,0.85)"],
  silver: ["#9aa5ad", "rgba(255,255,255,0.8)"],
} as const;

/**
 * For "club" a light second colour is darkened by 0.35 and any other lightened by 0.1, which sets
 * the rim off from that colour in the field.
 */
function trimColours(trim: CrestTrim, second: string): readonly [string, string] {
  if (trim !== "club") return crestTrimColours[trim];
  return [shadeColour(second, relativeLuminance(second) > 0.5 ? -0.35 : 0.1), "rgba(255,255,255,0.5)"];
}

/** A second colour too near the first gives way to near-black or near-white. */
export function crestColours(kit: Kit): [string, string] {
  const main = safeColour(kit[0]);
  const second = safeColour(kit[1]);
  // `#f4f4f4` with `#ffffff` is too close and becomes `#f4f4f4` with `#141414`; a pattern in the
  // old second colour would hardly show on the field.
  if (colourDistance(main, second) >= 70) return [main, second];
  return [main, relativeLuminance(main) > 0.35 ? "#141414" : "#f4f4f4"];
}

/**
 * Equal contrast keeps the earlier candidate, so the colour passed first wins a tie. The type asks
 * for at least one, as `reduce` without a start value throws on an empty list.
 */
export function bestContrastColour(base: string, ...candidates: [string, ...string[]]): string {
  return candidates.reduce((best, colour) =>
    contrastRatio(base, colour) > contrastRatio(base, best) ? colour : best,
  );
}
