import { clamp } from "../../model/clamp.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { Money } from "../../model/ids.ts";
import { retirementChance } from "../people/squad_turnover.ts";
import { marketValueFor } from "../people/values.ts";
import type { SimPlayer } from "../records.ts";
import { gaussNoise } from "./noise.ts";
import { toTenths } from "./scale.ts";

/** What a year does to a player. */
interface Year {
  /** of his age, at most */
  until: number;
  /** usual change, and how far it varies */
  drift: number;
  spread: number;
  /** share of the way to his potential */
  pull: number;
}

const years: readonly Year[] = [
  { until: 21, drift: 0.06, spread: 0.2, pull: 0.28 },
  { until: 24, drift: 0.03, spread: 0.16, pull: 0.3 },
  { until: 28, drift: 0, spread: 0.12, pull: 0.2 },
  { until: 30, drift: -0.05, spread: 0.12, pull: 0 },
  { until: 32, drift: -0.16, spread: 0.12, pull: 0 },
  { until: 34, drift: -0.28, spread: 0.15, pull: 0 },
  { until: 99, drift: -0.45, spread: 0.18, pull: 0 },
];
const yearOfAge = Array.from({ length: 100 }, (_, age) => years.find(({ until }) => age <= until)!);

/** From this age on a player may also fall towards his potential, but no longer leaps up. */
const grownUp = 25;

export function developSimPlayer(player: SimPlayer, season: number, seed: number): void {
  const { lid, born, pot, ovr } = player;
  const age = season - born;
  const { drift, spread, pull } = yearOfAge[clamp(age, 0, 99)]!;
  const gap = age < grownUp ? Math.max(0, pot - ovr) : clamp(pot - ovr, -1, 1.5);
  const change = drift + pull * gap + spread * gaussNoise(seed, lid, season, 1, 7);
  player.ovr = toTenths(clamp(ovr + change, 3, Math.max(ovr, pot + 0.4)));
}

const oldest = 38;
const firstRetirements = 33;

/** Whom his club still needs goes on more often. */
export function retires({ lid, born, ovr }: SimPlayer, season: number, seed: number, level: number): boolean {
  const age = season - born;
  if (age > oldest) return true;
  if (age < firstRetirements) return false;
  return hashNoise(seed, lid, season, 2) < retirementChance(age, ovr) * (ovr >= level ? 0.55 : 1);
}

/** Who is too good for his club, too weak for it or growing old may be had. */
export function transferListChance({ ovr, pot }: SimPlayer, age: number, level: number): number {
  let chance = 0.06 + 0.45 * clamp((ovr - level - 0.3) / 1.2, 0, 1);
  if (age <= 23) chance += 0.12 * clamp((pot - level - 1) / 2, 0, 1);
  if (age >= 21) chance += 0.26 * clamp((level - ovr - 1.3) / 1.4, 0, 1);
  if (age >= 31) chance += 0.06;
  return Math.min(0.6, chance);
}

export function isListed(player: SimPlayer, season: number, seed: number, level: number): boolean {
  const chance = transferListChance(player, season - player.born, level);
  return hashNoise(seed, player.lid, season, 3) < chance;
}

/** 0 where his contract had run out. */
export function simTransferFee({ lid, born, ovr }: SimPlayer, season: number, seed: number): Money {
  if (hashNoise(seed, lid, season, 31) < (season - born >= 31 ? 0.35 : 0.12)) return 0;
  const fee = marketValueFor(ovr, born, season) * (0.75 + 0.6 * hashNoise(seed, lid, season, 32));
  if (fee >= 10) return Math.round(2 * fee) / 2;
  return fee >= 1 ? toTenths(fee) : Math.max(0.05, Math.round(100 * fee) / 100);
}
