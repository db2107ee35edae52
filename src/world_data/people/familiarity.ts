/*
 * Turns tactics into a short text key and tracks how well a squad knows each key and how far each
 * newcomer has settled in. Reading combines both: the squad's level for the key, helped by similar
 * ones, times the player's own share. The weekly update changes the given record in place, so
 * whoever holds it sees the new levels.
 */
import { clamp } from "../../model/clamp.ts";
import type { PlayerId } from "../../model/ids.ts";
import { type Tactics, tacticSliders } from "../../model/tactics.ts";
import type { Familiarity } from "./records.ts";

/** What of the tactics a squad has to learn: shapes, and each slider in three bands. */
export function tacticSignature(tactics: Tactics): string {
  const bands = tacticSliders.map((slider) => (tactics[slider] < 0.38 ? 0 : tactics[slider] > 0.62 ? 2 : 1));
  // The order matters, as signatureDistance splits the key by position. Without a defensive shape
  // of its own a new formation counts twice, 0.45 + 0.15.
  return [tactics.formation, tactics.dshape ?? tactics.formation, ...bands].join("|");
}

/** 0 to 0.8 */
export function signatureDistance(a: string, b: string): number {
  const [formation, shape, ...bands] = a.split("|");
  const [otherFormation, otherShape, ...otherBands] = b.split("|");
  let distance = 0;
  if (formation !== otherFormation) distance += 0.45;
  if (shape !== otherShape) distance += 0.15;
  bands.forEach((band, i) => {
    distance += 0.07 * Math.abs(Number(band) - Number(otherBands[i]));
  });
  return Math.min(0.8, distance);
}

/** Even strange tactics work a little. */
const lowestLevel = 0.3;

/** How well the squad as a whole knows the tactics; what it knows of similar ones helps. */
export function familiarityLevel(familiarity: Familiarity | undefined, signature: string): number {
  if (!familiarity) return 1;
  const known = familiarity.t[signature];
  if (known !== undefined) return known;
  let best = lowestLevel;
  for (const [other, level] of Object.entries(familiarity.t)) {
    best = Math.max(best, level - signatureDistance(other, signature));
  }
  return best;
}

export function familiarityFactor(
  familiarity: Familiarity | undefined,
  signature: string,
  playerId: PlayerId,
): number {
  // Whoever is missing from p has nothing left to learn and counts in full.
  return familiarityLevel(familiarity, signature) * (familiarity?.p[playerId] ?? 1);
}

export function newFamiliarity(signature: string, squad: readonly PlayerId[], level = 0.75): Familiarity {
  return { t: { [signature]: level }, p: {}, seen: [...squad] };
}

const mostTactics = 4;

/** A week later. Whoever comes new to the squad has everything to learn, boys from the own youth less. */
export function updateFamiliarity(
  familiarity: Familiarity,
  signature: string,
  played: boolean,
  playersWhoPlayed: ReadonlySet<PlayerId>,
  squad: readonly { id: PlayerId; age: number }[],
): void {
  const { t, p } = familiarity;
  // Read before t is replaced below, so that new tactics start from what similar ones have taught.
  const level = familiarityLevel(familiarity, signature);
  const others = Object.entries(t)
    .filter(([other]) => other !== signature)
    .map(([other, known]) => [other, clamp(known - (played ? 0.02 : 0.005), 0, 1)] as const)
    .sort((a, b) => b[1] - a[1])
    .slice(0, mostTactics - 1)
    .filter(([, known]) => known > lowestLevel);
  // Closes a fifth of the gap to 1 in a week with a match: 0.75 becomes 0.8, without one 0.7625.
  familiarity.t = { [signature]: Math.min(1, level + (played ? 0.2 : 0.05) * (1 - level)) };
  for (const [other, known] of others) familiarity.t[other] = known;

  const seen = new Set(familiarity.seen);
  for (const { id, age } of squad) if (!seen.has(id)) p[id] = age <= 18 ? 0.8 : 0.45;
  const ids = new Set(squad.map(({ id }) => id));
  for (const [key, known] of Object.entries(p)) {
    const id = Number(key);
    const next = known + (playersWhoPlayed.has(id) ? 0.2 : 0.04) * (1 - known);
    // From 0.97 on the entry goes and the player counts as 1; who has left the squad is dropped
    // too.
    if (ids.has(id) && next < 0.97) p[id] = next;
    else delete p[id];
  }
  // Only the present squad is remembered, so a man who leaves and returns later starts as a
  // newcomer.
  familiarity.seen = [...ids];
}
