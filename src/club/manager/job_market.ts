import { type Career, isUnemployed } from "../../career/career.ts";
import { getRecentForm, getRecentLeagueForm, type ResultLetter } from "../../career/pyramid/form.ts";
import {
  buildNextTopLeague,
  getNextSeasonTier,
  listNextSeasonLowerClubs,
} from "../../career/pyramid/movement.ts";
import { computeGroupTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { computeClubSeasonTarget } from "../../career/pyramid/targets.ts";
import { getMyTier, listLeagueTiers } from "../../career/pyramid/tiers.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";

/** The clubs that can offer him a job: those of his country within his reach that have players and didn't just part with him. */
export function jobMarketClubs(career: Career): ClubId[] {
  const below = [...listNextSeasonLowerClubs(career), ...(career.deep ?? []).flatMap(({ clubs }) => clubs)];
  const hasPlayers = (club: ClubId): boolean => Boolean(career.world.clubs[club]?.players.length);
  const clubs = new Set([...buildNextTopLeague(career), ...below.filter(hasPlayers)]);
  const left = career.history.filter(({ sacked, season }) => sacked && season >= career.season - 1);
  return [...clubs].filter(isWithinReach(career)).filter((id) => left.every(({ club }) => club !== id));
}

/** From here on the whole country knows him. */
const leastKnown = 35;
const leastTrusted = 45;

/**
 * Nobody climbs by failing: whom few people know hears nothing from higher up than he has been. While he is in office,
 * and his own board content, the next tier notices him.
 */
export function isWithinReach(career: Career): (club: ClubId) => boolean {
  const tier = tierOfManager(career);
  const highest = Math.min(
    isUnemployed(career) || career.board.conf < leastTrusted ? tier : tier - 1,
    ...career.history.map((season) => season.tier ?? 1),
  );
  return (club) => career.rep >= leastKnown || getNextSeasonTier(career, club) >= highest;
}

/** Whoever takes a club up is taken for a man of its new tier, but nobody goes down with his club. */
function tierOfManager(career: Career): number {
  return Math.min(getMyTier(career), getNextSeasonTier(career, career.club));
}

/** A higher tier always is, and a lower one never, whatever the club's name. */
export function isStepUp(career: Career, club: ClubId, least: number): boolean {
  const rise = tierOfManager(career) - getNextSeasonTier(career, club);
  return rise === 0 ? clubReputation(club) >= clubReputation(career.club) + least : rise > 0;
}

/** The last resort of a manager whom nobody else wants. */
export function humblestClub(career: Career): ClubId | undefined {
  const others = jobMarketClubs(career).filter((club) => club !== career.club);
  return others.sort((a, b) => clubReputation(a) - clubReputation(b))[0];
}

const firstWeeks = 6;

/** Nobody replaces a man whom he has just appointed. */
export function hasNewCoach({ world, season, round }: Career, club: ClubId): boolean {
  const coach = world.coaches[club];
  if (!coach || coach.interim || coach.since !== season) return false;
  return round - (coach.at ?? 0) < firstWeeks;
}

/** Those far down their tables, or far below what they hoped for, look around for another coach. */
export function clubsUnderPressure(career: Career): Set<ClubId> {
  const inDanger = (table: LeagueTable): ClubId[] =>
    table
      .map(({ club }) => club)
      .filter((club, i) => {
        const place = i + 1;
        const isLow = place >= table.length - 5 || place >= computeClubSeasonTarget(career, club).target + 3;
        return isLow && !hasNewCoach(career, club);
      });
  return new Set(listLeagueTiers(career).flatMap((league) => inDanger(computeGroupTable(league))));
}

/**
 * Nobody goes on the day of a win, nor while his team doesn't lose or wins more often than not, in the league or over all
 * competitions.
 */
export function isInForm(career: Career, club: ClubId): boolean {
  const all = getRecentForm(career, 5, club);
  return all[0] === "G" || [all, getRecentLeagueForm(career, 5, club)].some(isGoodForm);
}

const isGoodForm = (form: readonly ResultLetter[]): boolean =>
  form.filter((letter) => letter === "G").length >= 3 || (form.length > 0 && !form.includes("M"));
