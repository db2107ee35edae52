import type { ManagerLife } from "../club/manager/records.ts";
import type { ClubAffairs } from "../club/records.ts";
import type { Cups } from "../competitions/in_career/records.ts";
import type { Media } from "../media/records.ts";
import type { Market } from "../transfers/records.ts";
import type { WorldAround } from "../world_data/records.ts";
import type { Money } from "./money/records.ts";
import type { Pyramid } from "./pyramid/records.ts";
import type { Beginning, SeasonNow } from "./records.ts";
import type { OwnTeam } from "./squad/records.ts";

/**
 * A running career: everything in it is saved, nothing else is. Each subject's fields are declared in its owner's
 * folder, whose functions change them; a rule asks only for the part that it needs.
 */
export interface Career
  extends Beginning,
    SeasonNow,
    Pyramid,
    OwnTeam,
    Money,
    WorldAround,
    Cups,
    Market,
    ManagerLife,
    ClubAffairs,
    Media {}

/** Every draw of a season comes from it; in the first one it is the career's own seed. */
export function getSeasonSeed({ seed, season }: Pick<Career, "seed" | "season">): number {
  return (seed ^ Math.imul(season - 2026, 0x9e3779b1)) >>> 0;
}

export const isUnemployed = ({ sacked }: Pick<Career, "sacked">): boolean => sacked !== undefined;
