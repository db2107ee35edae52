import type { CountryId, TierRound, Week } from "../../model/ids.ts";
import { leagueRoundCount } from "./fixtures.ts";
import { splitLeagueFormat, splitRoundCount } from "./split.ts";
import { type BarrageRules, getTierRules, type PlayoffRules, turkishPlayoffRules } from "./tier_rules.ts";

/** How a country plays its two upper tiers. */
export interface LeagueFormat {
  country: CountryId;
  /** of the top tier */
  rounds: number;
  /** round after which the second half begins */
  half: number;
  /** rounds of the second tier, 0 without one */
  lower: number;
  /** the second tier's rounds in each week of the top tier */
  lowerAt: TierRound[][];
  down: number;
  up: number;
  playoff: PlayoffRules | null;
  barrage: BarrageRules | null;
  cup: "tff" | "own";
}

/** The Turkish second tier has more rounds than the first; these weeks hold two of them. */
const secondTierDoubleWeeks: readonly Week[] = [5, 12, 27, 32];

/** Worked out anew at each call: the season keeps it. */
export function countryLeagueFormat(country: CountryId, topCount: number, secondCount: number): LeagueFormat {
  if (country === "tur") {
    return {
      country,
      rounds: 34,
      half: 17,
      lower: 38,
      lowerAt: lowerRoundsSchedule(34, 38, secondTierDoubleWeeks),
      down: 3,
      up: 2,
      playoff: turkishPlayoffRules,
      barrage: null,
      cup: "tff",
    };
  }
  const split = splitLeagueFormat(country, topCount);
  const rounds = split ? splitRoundCount(split, topCount) : leagueRoundCount(topCount);
  const half = Math.floor(rounds / 2);
  const lower = secondCount >= 4 ? leagueRoundCount(secondCount) : 0;
  const usual = topCount >= 18 ? 3 : topCount >= 12 ? 2 : 1;
  const rules = lower ? getTierRules(country, 2) : undefined;
  return {
    country,
    rounds,
    half,
    lower,
    lowerAt: lowerRoundsSchedule(rounds, lower),
    down: lower ? (getTierRules(country, 1)?.down ?? usual) : 0,
    up: lower ? (rules?.up ?? usual) : 0,
    playoff: rules?.playoff ?? null,
    barrage: rules?.barrage ?? null,
    cup: "own",
  };
}

/** Which rounds of a lower tier each week of the top tier holds, evenly spread or one more in the given weeks. */
export function lowerRoundsSchedule(
  weeks: number,
  rounds: number,
  doubleWeeks: readonly Week[] = [],
): TierRound[][] {
  if (!doubleWeeks.length) return lowerRoundsWeeks(weeks, rounds);
  let round = 0;
  return Array.from({ length: weeks }, (_, i) =>
    doubleWeeks.includes(i + 1) ? [++round, ++round] : [++round],
  );
}

/** The same over a season that leaves weeks out; weeks to keep single get two rounds only when others are too few. */
export function lowerRoundsWeeks(
  weeks: number,
  rounds: number,
  skipped: readonly Week[] = [],
  single: readonly Week[] = [],
): TierRound[][] {
  const plan: TierRound[][] = Array.from({ length: weeks }, () => []);
  const usable = plan.filter((_, i) => !skipped.includes(i + 1));
  if (!usable.length) return plan;
  const extra = rounds - usable.length;
  if (extra <= 0 || !single.length) {
    for (let r = 1; r <= rounds; r++) {
      usable[Math.min(usable.length, Math.ceil((r * usable.length) / rounds)) - 1]!.push(r);
    }
    return plan;
  }
  const free = plan.filter((week, i) => usable.includes(week) && !single.includes(i + 1));
  const candidates = free.length < extra ? usable : free;
  const doubled = new Set<TierRound[]>();
  for (let k = 0; k < Math.min(extra, candidates.length); k++) {
    doubled.add(candidates[Math.floor(((k + 0.5) * candidates.length) / extra)]!);
  }
  let round = 0;
  for (const week of usable) {
    if (doubled.has(week) && round < rounds - 1) week.push(++round);
    if (round < rounds) week.push(++round);
  }
  while (round < rounds) usable.at(-1)!.push(++round);
  return plan;
}
