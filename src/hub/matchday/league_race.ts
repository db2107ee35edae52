import type { Career } from "../../career/career.ts";
import { getLeagueFormat } from "../../career/pyramid/league_format.ts";
import { getTierMovement } from "../../career/pyramid/movement.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { getNextRoundNumber } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup, getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import type { LeagueAim } from "../../commentary/composer.ts";
import { compareMutual, rankLeagueTable } from "../../competitions/leagues/tables.ts";
import type { Fixture } from "../../competitions/records.ts";
import type { MatchStory } from "../../match_screen/handlers.ts";
import type { ClubId } from "../../model/ids.ts";

type Race = Required<Pick<MatchStory, "aims" | "fates" | "isTargetOpen">>;
type Fates = Race["fates"][number];

/** A club in the order of the table, with the fewest and the most points that it can end with. */
interface Prospects {
  club: ClubId;
  least: number;
  most: number;
  /** a reserve team takes nobody's promotion */
  canRise: boolean;
  /** over both their games: that counts first for two who end level */
  hasBeaten(rival: ClubId): boolean;
}

type Games = Pick<ReturnType<typeof getMyLeagueGroup>, "fixtures" | "results">;

/** How many places are played for. */
interface Places {
  /** the title, or in a lower league promotion */
  top: number;
  down: number;
  /** with whoever has to play on to stay up */
  danger: number;
}

/** For the club and for its opponents. */
const pointsFor = { G: [3, 0], B: [1, 1], M: [0, 3] } as const;

/** Points beyond which a gap belongs to the table, not to a race. */
const withinReach = 6;
/** Points that a side can hope to make up in the rounds that are left. */
const canMakeUp = (left: number): number => Math.min(withinReach, 1 + 2 * left);
/** Points above those in danger, and places, at which nobody feels safe yet. */
const closeAbove = 3;

/** What the two still play for in the manager's league, and what their match makes certain, whatever the others do. */
export function leagueRace(career: Career, home: ClubId, away: ClubId): Race {
  const group = getMyLeagueGroup(career);
  const { tier, split } = group;
  const rounds = getMyLeagueRounds(career);
  const left = rounds - getNextRoundNumber(career) + 1;
  const isTop = split?.top.includes(home);
  const reserves = tier > 1 ? (career.world.nation?.reserves ?? []) : [];
  const table = getMyLeagueTable(career)
    .filter(({ club }) => !split || split.top.includes(club) === isTop)
    .map(({ club, pts, p }) => ({
      club,
      least: pts,
      most: pts + 3 * (rounds - p),
      canRise: !reserves.includes(club),
      hasBeaten: (rival: ClubId) => hasBeaten(group, club, rival),
    }));
  const places = placesOf(career, tier, isTop);
  const title = { ...places, top: Math.min(1, places.top) };

  const lookAt = (club: ClubId, rival: ClubId): [LeagueAim | null, Fates] => {
    const first = standingOf(club, table, title);
    // whoever is up already still wants to be champion
    const isUp = tier > 1 && standingOf(club, table, places).hasWon && first.canWin;
    const goal = isUp ? title : places;
    const before = standingOf(club, table, goal);
    const wants = !before.hasWon && before.canWin && isInReach(club, table, goal, left);
    const fears = !before.isSafe && !before.isDown && isInDanger(club, table, places);
    const fates: Fates = {};
    for (const result of ["G", "B", "M"] as const) {
      const [own, theirs] = pointsFor[result];
      const gained = new Map([
        [club, own],
        [rival, theirs],
      ]);
      const played = afterMatch(table, gained, left - 1);
      const after = standingOf(club, played, goal);
      const isOpen = (wants && after.canWin) || (fears && !after.isDown);
      if (!first.hasWon && standingOf(club, played, title).hasWon) fates[result] = "champion";
      else if (after.hasWon && !before.hasWon) fates[result] = "up";
      else if (after.isDown && !before.isDown) fates[result] = "down";
      else if (fears && after.isSafe) fates[result] = "safe";
      else if (left === 1 && isOpen && after.isWatched) fates[result] = "waits";
    }
    const prize = tier === 1 || isUp ? "title" : "promotion";
    const settled = before.hasWon ? "won" : before.isDown ? "lost" : null;
    return [settled ?? (wants ? prize : fears ? "survival" : null), fates];
  };
  const [ours, theirs] = [lookAt(home, away), lookAt(away, home)];
  return {
    aims: [ours[0], theirs[0]],
    fates: [ours[1], theirs[1]],
    isTargetOpen: isTargetOpen(career, left),
  };
}

/** Whether it was the better in the two games that they play, once both are over. */
function hasBeaten({ fixtures, results }: Games, club: ClubId, rival: ClubId): boolean {
  const isTheirs = ({ home, away }: Pick<Fixture, "home" | "away">) =>
    (home === club && away === rival) || (home === rival && away === club);
  const games = results.filter(isTheirs);
  if (games.length !== 2 || fixtures.filter(isTheirs).length !== 2) return false;
  const [first, second] = rankLeagueTable([club, rival], games);
  return first!.club === club && compareMutual(first!, second!) !== 0;
}

/** After a split the upper half plays for the title, the lower one against going down. */
function placesOf(career: Career, tier: number, isTop?: boolean): Places {
  const { up, down } = getTierMovement(career, tier);
  const playsOn = tier === 1 ? (getLeagueFormat(career).barrage?.vs ?? 0) : 0;
  return {
    top: isTop === false ? 0 : tier === 1 ? 1 : up,
    down: isTop ? 0 : down,
    danger: isTop ? 0 : Math.max(down, playsOn),
  };
}

const afterMatch = (
  table: readonly Prospects[],
  played: ReadonlyMap<ClubId, number>,
  left: number,
): Prospects[] =>
  table.map((row) => {
    const points = played.get(row.club);
    if (points === undefined) return row;
    const least = row.least + points;
    return { ...row, least, most: least + 3 * left };
  });

interface Standing {
  hasWon: boolean;
  canWin: boolean;
  isSafe: boolean;
  isDown: boolean;
  /** somebody who is level or close still plays */
  isWatched: boolean;
}

/** Level on points little is certain: only two who are level alone are parted by their own games. */
function isSurelyAbove(upper: Prospects, lower: Prospects, table: readonly Prospects[]): boolean {
  if (upper.least !== lower.most) return upper.least > lower.most;
  const points = upper.least;
  const mayJoin = (row: Prospects) =>
    row !== upper && row !== lower && row.least <= points && row.most >= points;
  return !table.some(mayJoin) && upper.hasBeaten(lower.club);
}

function standingOf(club: ClubId, table: readonly Prospects[], { top, down, danger }: Places): Standing {
  const own = table.find((row) => row.club === club)!;
  const others = table.filter((row) => row !== own);
  const count = (test: (row: Prospects) => boolean) => others.filter(test).length;
  return {
    hasWon: own.canRise && count((row) => row.canRise && !isSurelyAbove(own, row, table)) < top,
    canWin: own.canRise && count((row) => row.canRise && isSurelyAbove(row, own, table)) < top,
    isSafe: count((row) => isSurelyAbove(own, row, table)) >= danger,
    isDown: down > 0 && count((row) => isSurelyAbove(row, own, table)) >= table.length - down,
    isWatched: others.some(({ least, most }) => least < most && least <= own.least && most >= own.least),
  };
}

/** Whether the gap to the others, before or behind it, can still close. */
function isInReach(club: ClubId, table: readonly Prospects[], { top }: Places, left: number): boolean {
  const rivals = table.filter((row) => row.canRise || row.club === club);
  const place = rivals.findIndex((row) => row.club === club);
  const points = rivals.map(({ least }) => least);
  return top > 0 && isLineInReach(points, place, top, left);
}

/** Between the last of the places that count and the next one. */
function isLineInReach(points: readonly number[], place: number, top: number, left: number): boolean {
  const other = points[place < top ? top : top - 1];
  return other !== undefined && Math.abs(points[place]! - other) <= canMakeUp(left);
}

function isTargetOpen(career: Career, left: number): boolean {
  const table = getMyLeagueTable(career);
  const place = table.findIndex(({ club }) => club === career.club);
  const points = table.map(({ pts }) => pts);
  return isLineInReach(points, place, career.goal.target, left);
}

function isInDanger(club: ClubId, table: readonly Prospects[], { danger }: Places): boolean {
  const place = table.findIndex((row) => row.club === club);
  const line = table.length - danger;
  if (danger === 0 || place >= line) return danger > 0;
  return place >= line - closeAbove && table[place]!.least - table[line]!.least <= closeAbove;
}
