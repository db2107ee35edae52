import type { Career } from "../career.ts";
import type { SeasonClose } from "../records.ts";
import { closeDeepTiers } from "./close_deep_tiers.ts";
import { closeTopTiers } from "./close_top_tiers.ts";
import { isOurs } from "./tier_weeks.ts";

type SeasonOutcome = Pick<SeasonClose, "lower" | "relegated" | "lowerDown" | "deep">;

/** Who goes up and down. It is drawn from the final tables, the same however often that is done. */
export const drawSeasonOutcome = (career: Career): SeasonOutcome =>
  career.close ?? { ...closeTopTiers(career), ...closeDeepTiers(career) };

/** Whether the manager's club goes up, from whatever place. */
export function isPromoted(career: Career): boolean {
  const { lower, deep = [] } = drawSeasonOutcome(career);
  return [lower, ...deep].some(({ promoted }) => promoted.includes(career.club));
}

/** Whether it goes down: a play-off may have cost a place that seemed safe. */
export function isRelegated(career: Career): boolean {
  const { relegated, lowerDown = [], deep = [] } = drawSeasonOutcome(career);
  return [relegated, lowerDown, ...deep.map((league) => league.relegated)].some((clubs) =>
    clubs.includes(career.club),
  );
}

/** Whether the manager's club plays for its league after the last round, above or below. */
export function isInPlayoffs(career: Career): boolean {
  const { lower, deep = [] } = drawSeasonOutcome(career);
  return [lower, ...deep].some(({ playoff }) => playoff.some((tie) => isOurs(career, tie)));
}
