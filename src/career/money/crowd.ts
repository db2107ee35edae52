import { clamp } from "../../model/clamp.ts";
import { findClub } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { builtSeats, clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { getRecentForm, getRecentLeagueForm, type ResultLetter } from "../pyramid/form.ts";
import { getMyLeagueTable } from "../pyramid/tables.ts";

/** How far a club's crowd stays, whatever the team does: 0.12 to 0.95, the same for ever. */
export function clubLoyalty(club: ClubId): number {
  const { fans } = clubFinanceProfile(club);
  return clamp(0.18 + 0.045 * fans + (0.42 * (hashString(`loyal:${club}`) % 1000)) / 1000, 0.12, 0.95);
}

/** Out of use while a stand is being built. */
export function countClosedSeats({ works, club: own }: Pick<Career, "works" | "club">, club = own): number {
  const builds = works?.[club]?.build ?? [];
  return builds.reduce((sum, { kind, closed = 0 }) => sum + (kind === "stadium" ? closed : 0), 0);
}

export interface CrowdFactors {
  /** newest first */
  form?: readonly ResultLetter[];
  /** the visitors' level */
  opp?: number | undefined;
  /** seats */
  closed?: number;
}

/** Spectators of a home match, in tens. The noise is any whole number. */
export function estimateAttendance(
  club: ClubId,
  place: number,
  derby: boolean,
  noise: number,
  clubCount = 18,
  { form = [], opp, closed = 0 }: CrowdFactors = {},
): number {
  const { fans, capacity, draw = Infinity } = clubFinanceProfile(club);
  const loyalty = clubLoyalty(club);
  const fill =
    0.22 +
    0.06 * fans +
    (place <= 3 ? 0.08 : place >= clubCount - 3 ? -0.05 : 0) +
    (derby ? 0.3 : 0) +
    (opp === undefined ? 0 : clamp((opp - 11) * 0.03, 0, 0.12)) +
    ((noise % 100) / 100 - 0.5) * 0.1 +
    formScore(form) * (0.08 + 0.3 * (1 - loyalty));
  const faithful = 0.06 + 0.7 * loyalty * (0.45 + 0.055 * fans);
  const open = Math.max(0, capacity - closed);
  // a larger ground draws new people for half of its new seats: no town fills ever larger ones
  const expected = Math.max(faithful, fill) * (open - Math.max(0, builtSeats(club)) / 2);
  return toTens(Math.min(open, expected, draw));
}

const toTens = (crowd: number): number => Math.round(crowd / 10) * 10;

/** -1 to 1; the last match counts most. */
function formScore(form: readonly ResultLetter[]): number {
  let score = 0;
  let weights = 0;
  form.slice(0, 5).forEach((letter, i) => {
    const weight = 1 - 0.15 * i;
    score += letter === "G" ? weight : letter === "M" ? -weight : 0;
    weights += weight;
  });
  return weights && score / weights;
}

/** Fans who are angry with the manager stay away, and those who love him bring their friends. */
export function adjustCrowdForFans({ press, club }: Pick<Career, "press" | "club">, crowd: number): number {
  if (!press?.fans) return crowd;
  const factor = 1 + 0.015 * clamp(press.fans, -10, 10);
  return Math.min(clubFinanceProfile(club).capacity, toTens(crowd * factor));
}

/**
 * Spectators of the manager's league match at home, which has been stored by now; the accounts keep how full the ground
 * was, if all of it was open.
 */
export function computeMatchGate(
  career: Career,
  opponent: ClubId,
  place: number,
  derby: boolean,
  noise: number,
  clubCount: number,
): number {
  const { club, fin } = career;
  const closed = countClosedSeats(career);
  const expected = estimateAttendance(club, place, derby, noise, clubCount, {
    // nobody knew the result when he bought his ticket
    form: getRecentLeagueForm(career, 6).slice(1),
    opp: findClub(opponent)?.level,
    closed,
  });
  const open = Math.max(0, clubFinanceProfile(club).capacity - closed);
  const gate = Math.min(adjustCrowdForFans(career, expected), open);
  // of the whole ground: half of one is always full, which is no reason to build again
  if (open > 0) (fin.fills ??= []).push(Math.round((gate / (open + closed)) * 100) / 100);
  return gate;
}

export interface StadiumFill {
  /** 0 to 1 */
  fill: number;
  /** a stand is being built */
  works: boolean;
}

/** How the stands look when a club of the manager's league plays at home this week. */
export function projectStadiumFill(career: Career, club: ClubId, opponent: ClubId): StadiumFill | undefined {
  const { capacity } = clubFinanceProfile(club);
  if (!capacity) return undefined;
  const table = getMyLeagueTable(career);
  const clubCount = table.length || 18;
  const place = table.findIndex((row) => row.club === club) + 1 || Math.ceil(clubCount / 2);
  const noise = (getSeasonSeed(career) + career.round * 7919) >>> 0;
  const closed = countClosedSeats(career, club);
  const expected = estimateAttendance(club, place, isDerby(club, opponent), noise, clubCount, {
    form: getRecentForm(career, 5, club),
    opp: findClub(opponent)?.level,
    closed,
  });
  const crowd = club === career.club ? adjustCrowdForFans(career, expected) : expected;
  return { fill: Math.min(1, crowd / Math.max(1, capacity - closed)), works: closed > 0 };
}
