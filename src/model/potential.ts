import { rateMainRole } from "./ability.ts";
import { pow } from "./exact_math.ts";
import { hashString } from "./hashes.ts";
import type { Player } from "./player.ts";
import { SeededRandom } from "./random.ts";

type Range = [low: number, high: number];

export const rangeText = ([low, high]: Readonly<Range>): string =>
  low === high ? String(low) : `${low}–${high}`;

const HIGHEST_RATING = 200;
/** Rating points that a player may still gain, from the age of 17 on. */
const growthByAge = [55, 50, 43, 36, 29, 22, 15, 10, 5, 2];

/** The ratings that a player may reach one day. */
export function potentialRange(
  ability: number,
  age: number,
  { caps = 0, level = 0 }: { caps?: number; level?: number } = {},
): Range {
  const growth = growthByAge[Math.max(0, age - 17)] ?? 0;
  const high = ability + 1.6 * growth + 3;
  let low = ability + 0.3 * growth;
  if (caps >= 5 && age <= 23) low += 6;
  if (level >= 13 && age <= 21) low += 3;
  low = Math.max(ability, Math.min(low, high - 2));
  return [
    Math.round(Math.min(HIGHEST_RATING, low)),
    Math.round(Math.min(HIGHEST_RATING, Math.max(ability + 1, high))),
  ];
}

/** One of the range's ratings, more often a low one. The key names the person. */
export function drawPotential([low, high]: Readonly<Range>, key: string, salt: number): number {
  const u = new SeededRandom(hashString("pa:" + key) ^ Math.imul(salt, 0x9e3779b1)).next();
  return Math.round(low + (high - low) * pow(u, 1.6));
}

/** What a scout can say of a potential: a range in fives, around the truth but rarely with it in the middle. */
export function scoutAbilityRange(
  playerId: number | string,
  ability: number,
  potential: number,
  age: number,
  salt: number,
  width: number,
  factor = 1,
): Range {
  if (age >= 27 || (age >= 24 && potential - ability < 3)) {
    const known = Math.round(Math.max(ability, potential));
    return [known, known];
  }
  const spread = (age <= 19 ? width + 8 : width) * factor;
  const u = new SeededRandom(hashString("tahmin:" + playerId) ^ Math.imul(salt, 0x85ebca6b)).next();
  const centre = potential + (u - 0.5) * spread * 0.6;
  const low = Math.max(
    Math.min(5 * Math.round((centre - spread / 2) / 5), 5 * Math.floor(potential / 5)),
    5 * Math.floor(ability / 5),
  );
  const high = Math.max(5 * Math.round((centre + spread / 2) / 5), 5 * Math.ceil(potential / 5), low + 5);
  return [low, Math.min(HIGHEST_RATING, high)];
}

export function scoutRangeForPlayer(
  player: Player,
  seasonYear: number,
  salt: number,
  knowledge: string,
  factor = 1,
): Range {
  const ability = rateMainRole(player, seasonYear);
  const age = player.born ? seasonYear - player.born : 25;
  const width = knowledge === "own" ? 10 : knowledge === "near" ? 18 : 28;
  // whoever has stopped growing won't reach it any more
  const reach = age >= 27 ? ability : (player.pa ?? ability);
  return scoutAbilityRange(player.id, ability, reach, age, salt, width, factor);
}
