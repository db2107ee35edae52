/*
 * Chooses what a club's crest looks like, as plain data that the drawing code turns into SVG. A
 * request for one club designs its whole league and keeps the results in a map shared by the
 * module; a club found in no league gets a design from its own id instead. Within a league, fixed
 * designs are placed first, and each further club takes the shape and pattern that clash least
 * with those already placed. Hashes of ids take the place of chance, so the same clubs and colours
 * lead to the same crests.
 */
import { lowerTierClubs, secondTierClubs, topTierClubs } from "../model/club_registry.ts";
import { colourDistance } from "../model/colours.ts";
import { hashString, hashToUnit } from "../model/hashes.ts";
import type { Kit } from "../model/kits.ts";
import { type CrestClub, worldLookup } from "../model/world_lookup.ts";

/**
 * The order counts: `loneCrestDesign` picks by index modulo the length, so moving or adding a
 * shape changes crests.
 */
export const crestShapes = [
  "heater",
  "round",
  "ushield",
  "ogee",
  "banner",
  "oval",
  "hex",
  "diamond",
  "cushion",
] as const;

export type CrestShape = (typeof crestShapes)[number];

const crestShapeFamilies: Readonly<Record<CrestShape, string>> = {
  heater: "shield",
  round: "ring",
  ushield: "shield",
  ogee: "shield",
  banner: "banner",
  oval: "ring",
  hex: "angle",
  diamond: "angle",
  cushion: "cushion",
};

/** How readily a shape is chosen, up to 1. */
export const crestShapeWeights: Readonly<Record<CrestShape, number>> = {
  heater: 1,
  round: 1,
  ushield: 1,
  ogee: 0.9,
  banner: 0.7,
  oval: 0.8,
  hex: 0.75,
  diamond: 0.55,
  cushion: 0.8,
};

/**
 * Patterns that share a letter, as pale and stripes do, score 0.9 against each other in
 * `patternSimilarity`; the letters have no other use.
 */
const crestPatternFamilies = {
  plain: "o",
  pale: "v",
  stripes: "v",
  hoops: "h",
  fess: "h",
  bend: "d",
  sash: "d",
  chevron: "w",
  cross: "x",
  quarterly: "q",
  chief: "c",
  saltire: "x",
  bordure: "o",
  checky: "q",
} as const;

export type CrestPattern = keyof typeof crestPatternFamilies;

export const crestPatterns = Object.keys(crestPatternFamilies) as readonly CrestPattern[];

/** How readily a pattern is chosen, up to 1; never at 0. */
export const crestPatternWeights: Readonly<Record<CrestPattern, number>> = {
  plain: 0.55,
  pale: 1,
  stripes: 1,
  hoops: 0.95,
  fess: 0.8,
  bend: 0.9,
  sash: 0.9,
  chevron: 0.85,
  cross: 0,
  quarterly: 0.8,
  chief: 0.8,
  saltire: 0.55,
  bordure: 0.7,
  checky: 0.35,
};

/**
 * Thirteen of the fourteen patterns, as cross has weight 0. An index here is also the index into
 * `likePattern`, and the length is the modulus in `loneCrestDesign`.
 */
const chosenPatterns = crestPatterns.filter((pattern) => crestPatternWeights[pattern] > 0);

/** "rstar" is a roundel that bears a star. */
export type CrestCharge = "letters" | "star" | "ball" | "roundel" | "rstar" | "none" | "bolt";

export type CrestTrim = "dark" | "gold" | "silver" | "club";

export interface CrestDesign {
  shape: CrestShape;
  pattern: CrestPattern;
  /** bands of stripes and hoops, else 0 */
  n: number;
  charge: CrestCharge;
  trim: CrestTrim;
  /** a band across the top, bearing a star */
  chief?: boolean;
}

/**
 * These are placed before the other clubs of a league, which then keep away from them. `n` is
 * given by hand, since `bandCount` is not asked.
 */
export const fixedCrestDesigns: ReadonlyMap<string, CrestDesign> = new Map<string, CrestDesign>([
  ["besiktas", { shape: "heater", pattern: "stripes", n: 5, charge: "none", trim: "silver", chief: true }],
  ["galatasaray", { shape: "round", pattern: "pale", n: 0, charge: "rstar", trim: "gold" }],
  ["fenerbahce", { shape: "ogee", pattern: "hoops", n: 5, charge: "roundel", trim: "gold" }],
  ["trabzonspor", { shape: "ushield", pattern: "stripes", n: 7, charge: "roundel", trim: "dark" }],
  ["samsunspor", { shape: "banner", pattern: "plain", n: 0, charge: "bolt", trim: "dark" }],
]);

/**
 * Filled a league at a time and never emptied. Lone designs are not stored but worked out again on
 * each call.
 */
const designedCrests = new Map<string, CrestDesign>();

/** A club's crest, designed together with those of its league the first time one of them is asked for. */
export function crestDesignOf(clubId: string): CrestDesign {
  if (!designedCrests.has(clubId)) {
    const table = [topTierClubs, secondTierClubs, lowerTierClubs].find((clubs) =>
      clubs.some((club) => club.id === clubId),
    );
    designCrestsOf(table ?? worldLookup.leagueClubsOf(clubId) ?? []);
  }
  return designedCrests.get(clubId) ?? loneCrestDesign(clubId);
}

export function designCrestsOf(clubs: readonly CrestClub[]): void {
  for (const [clubId, design] of designLeagueCrests(clubs)) designedCrests.set(clubId, design);
}

interface PlacedClub {
  design: CrestDesign;
  kit: Kit;
}

/** Clubs of similar colours get dissimilar shapes and patterns. Every choice comes from the clubs' ids. */
export function designLeagueCrests(clubs: readonly CrestClub[]): Map<string, CrestDesign> {
  const designs = new Map<string, CrestDesign>();
  const placed: PlacedClub[] = [];
  const place = (club: CrestClub, design: CrestDesign) => {
    designs.set(club.id, design);
    placed.push({ design, kit: club.colors });
  };

  const open: CrestClub[] = [];
  for (const club of clubs) {
    const fixed = fixedCrestDesigns.get(club.id);
    if (fixed) place(club, fixed);
    else open.push(club);
  }
  // Sorting by hash makes the outcome independent of the order of the list, which would matter
  // because each club reacts to those placed before it. Equal hashes keep the list's order.
  const order = new Map(open.map((club) => [club, hashString(club.id)]));
  open.sort((a, b) => order.get(a)! - order.get(b)!);
  for (const club of open) place(club, designBeside(club, placed));
  return designs;
}

function designBeside(club: CrestClub, placed: readonly PlacedClub[]): CrestDesign {
  const { id } = club;
  const { shape, pattern } = leastAlike(club, placed);
  const ring = shape === "round" || shape === "oval";
  let charge = pickCrestCharge(id, pattern);
  const banded = pattern === "hoops" || pattern === "fess";
  // A ring is not left without a charge, and a star disc on hoops or fess gives way to the bare
  // roundel.
  if (ring && (charge === "none" || (charge === "rstar" && banded))) charge = "roundel";
  return { shape, pattern, n: bandCount(id, pattern, ring), charge, trim: pickCrestTrim(id) };
}

function leastAlike(club: CrestClub, placed: readonly PlacedClub[]): Pick<CrestDesign, "shape" | "pattern"> {
  // From 0.35 for kits with nothing in common to 2 for the same colours, so clubs of unlike
  // colours still push each other apart a little.
  const weights = placed.map((other) => 0.35 + 1.65 * kitSimilarity(club.colors, other.kit));
  const likePattern = chosenPatterns.map((pattern) =>
    placed.map(({ design }) => patternSimilarity(design.pattern, pattern)),
  );
  let best: Pick<CrestDesign, "shape" | "pattern"> = { shape: "heater", pattern: "plain" };
  let lowest = Number.POSITIVE_INFINITY;
  for (const shape of crestShapes) {
    const likeShape = placed.map(({ design }) => shapeSimilarity(design.shape, shape));
    const sameShape = placed.filter(({ design }) => design.shape === shape).length;
    // Each club that already has the shape adds 0.32, which spreads a league over the shapes; a
    // diamond starts with 1.1 × 0.45 = 0.495.
    const shapeCost = [0.32 * sameShape, 1.1 * (1 - crestShapeWeights[shape])] as const;
    const least = conflictOf(weights, likeShape) + shapeCost[0] + shapeCost[1];
    chosenPatterns.forEach((pattern, index) => {
      const patternCost = 1.4 * (1 - crestPatternWeights[pattern]);
      // most pairs cannot win any more, whatever the pattern and the draw add
      if (least + patternCost > lowest + rounding) return;
      const conflict = conflictOf(weights, likeShape, likePattern[index]);
      const known = conflict + shapeCost[0] + shapeCost[1] + patternCost;
      // The draw can only add to the cost, as long as `hashToUnit` is not negative, so a pair at
      // or above the lowest score is out and needs no hash.
      if (known >= lowest) return;
      const score = known + 0.9 * hashToUnit(`${club.id}:${shape}:${pattern}`);
      if (score < lowest) {
        lowest = score;
        best = { shape, pattern };
      }
    });
  }
  return best;
}

/** Sums of the same numbers in another order differ by less. */
const rounding = 1e-9;

/** With the club that it is most alike, and a little with all. */
function conflictOf(
  weights: readonly number[],
  likeShape: readonly number[],
  likePattern?: readonly number[],
): number {
  // Conflicts of 2 and 1 give 2 + 0.04 × 3 = 2.12; with nobody placed the result is 0.
  let worst = 0;
  let sum = 0;
  for (let i = 0; i < weights.length; i++) {
    const conflict = (likeShape[i]! + (likePattern?.[i] ?? 0)) * weights[i]!;
    if (conflict > worst) worst = conflict;
    sum += conflict;
  }
  return worst + 0.04 * sum;
}

function shapeSimilarity(a: CrestShape, b: CrestShape): number {
  if (a === b) return 2;
  return crestShapeFamilies[a] === crestShapeFamilies[b] ? 1.5 : 0;
}

function patternSimilarity(a: CrestPattern, b: CrestPattern): number {
  if (a === b) return 1.4;
  return crestPatternFamilies[a] === crestPatternFamilies[b] ? 0.9 : 0;
}

/**
 * Colours at a distance of 150 or more count as unlike, at 75 as half alike. The kits are also
 * compared with their colours swapped, so an exact swap still counts for at least 0.85.
 */
function kitSimilarity([a1, a2]: Kit, [b1, b2]: Kit): number {
  const near = (a: string, b: string) => Math.max(0, 1 - colourDistance(a, b) / 150);
  const straight = (near(a1, b1) + near(a2, b2)) / 2;
  const crossed = (near(a1, b2) + near(a2, b1)) / 2;
  return Math.max(straight, 0.85 * crossed);
}

/**
 * Odd numbers leave the first colour at both edges, as `bandsPath` paints every second band from
 * index 1. A ring with hoops gets 5 without a draw.
 */
function bandCount(clubId: string, pattern: CrestPattern, ring: boolean): number {
  if (pattern === "stripes") return hashToUnit(`${clubId}:n`) < 0.55 ? 5 : 7;
  if (pattern === "hoops") return ring || hashToUnit(`${clubId}:n`) < 0.6 ? 5 : 3;
  return 0;
}

/**
 * The range of `u` is cut into shares: 0.5 gives a star on plain but a roundel on stripes. Letters
 * and bare stars are kept to the first three patterns, and a bolt comes only from a fixed design.
 */
export function pickCrestCharge(clubId: string, pattern: CrestPattern): CrestCharge {
  const u = hashToUnit(`${clubId}:charge`);
  if (pattern === "plain" || pattern === "bordure" || pattern === "chief") {
    return u < 0.46 ? "letters" : u < 0.76 ? "star" : u < 0.86 ? "ball" : "roundel";
  }
  return u < 0.54 ? "roundel" : u < 0.8 ? "rstar" : u < 0.94 ? "none" : "ball";
}

export function pickCrestTrim(clubId: string): CrestTrim {
  const u = hashToUnit(`${clubId}:trim`);
  return u < 0.45 ? "dark" : u < 0.7 ? "gold" : u < 0.85 ? "silver" : "club";
}

/** For a club without a league, such as a national team. */
function loneCrestDesign(clubId: string): CrestDesign {
  const fixed = fixedCrestDesigns.get(clubId);
  if (fixed) return fixed;
  // Each draw hashes the id with its own ending, so that pattern, shape, charge and trim do not
  // move together.
  const pattern = chosenPatterns[hashString(`${clubId}:p`) % chosenPatterns.length]!;
  return {
    shape: crestShapes[hashString(`${clubId}:s`) % crestShapes.length]!,
    pattern,
    n: pattern === "stripes" ? 5 : pattern === "hoops" ? 3 : 0,
    charge: pickCrestCharge(clubId, pattern),
    trim: pickCrestTrim(clubId),
  };
}
