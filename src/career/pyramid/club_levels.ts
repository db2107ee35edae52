/*
 * Turns a finished season into new club levels. The final tables of the two upper tiers yield a
 * record per club, which is weighed against the club's base level and the highest base of both
 * tiers; the drifted levels are kept as overrides on the career and handed to the club registry at
 * the end. The caller gets back the change at the manager's club and the money events elsewhere.
 * The same highest base also serves to class a club's stature.
 */
import { sortByValue } from "../../competitions/club_order.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import {
  type ClubLevelEvent,
  type ClubSeasonRecord,
  competitionWeights,
  driftClubLevel,
  europeanCoefficientPoints,
} from "../../competitions/leagues/level_drift.ts";
import { type ClubStature, clubStature } from "../../competitions/leagues/stature.ts";
import {
  applyLevelOverrides,
  baseClubLevel,
  clubLevelOrDefault,
  findClub,
} from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { getSeasonEuro } from "../cups/own_games.ts";
import type { SeasonClose } from "../records.ts";
import { careerConfederation } from "./league_format.ts";
import { getTopLeagueTable } from "./tables.ts";

/** What a season has done to the clubs. */
export interface LevelDrift {
  /** money that came or went at other clubs */
  events: ClubLevelEvent[];
  /** the manager's own club */
  mine?: OwnDrift;
}

/**
 * `from` and `to` are the levels before and after the drift; `budgets` stays unset when the drift
 * is made here.
 */
export interface OwnDrift {
  from: number;
  to: number;
  event?: ClubLevelEvent;
  /** by what part an event has changed the budgets */
  budgets?: number;
}

/** The highest base level of the two upper tiers. */
export function topBaseLevel({ league, lower }: Pick<Career, "league" | "lower">): number {
  // The leading 0 is the result for two empty leagues, where Math.max alone would give -Infinity;
  // a club without a base level counts as 0.
  return Math.max(0, ...[...league, ...lower].map((club) => baseClubLevel(club) ?? 0));
}

export function getClubLevelLabel(career: Career, club: ClubId): ClubStature {
  return clubStature(clubLevelOrDefault(club), topBaseLevel(career), careerConfederation(career));
}

/** Moves the levels of the two upper tiers by what their clubs made of the season. */
export function driftClubLevels(career: Career, close: SeasonClose): LevelDrift {
  const drift: LevelDrift = { events: [] };
  const topBase = topBaseLevel(career);
  // Copies, so clubs outside the two tables keep their entries and the career holds its old levels
  // until the loop is through.
  const levels = { ...career.levels };
  const levelBase = { ...career.levelBase };
  for (const record of seasonRecords(career, close)) {
    const { club } = record;
    const from = findClub(club)?.level;
    if (from === undefined) continue;
    const base = baseClubLevel(club) ?? from;
    const { level: to, event } = driftClubLevel(from, base, topBase, record, career.seed, career.season);
    if (club === career.club) drift.mine = { from, to, ...(event && { event }) };
    else if (event) drift.events.push(event);
    // Back within 0.005 of its base, a club loses its override: with a base of 12, a level of
    // 12.004 is dropped, while 12.01 is stored along with the 12.
    if (Math.abs(to - base) < 0.005) {
      delete levels[club];
      delete levelBase[club];
    } else {
      levels[club] = to;
      levelBase[club] = base;
    }
  }
  career.levels = levels;
  career.levelBase = levelBase;
  applyLevelOverrides(levels, levelBase);
  return drift;
}

/** In the order of the final tables. */
function seasonRecords(career: Career, close: SeasonClose): ClubSeasonRecord[] {
  const tables = [getTopLeagueTable(career), close.lower.table].map((table) => table.map(({ club }) => club));
  return tables.flatMap((clubs, i) => {
    // The expected place is the rank by level within the same table: the strongest club, finishing
    // fourth, gets expected 1 and pos 4.
    const expected = sortByValue(clubs, clubLevelOrDefault);
    return clubs.map((club, place) => ({
      club,
      tier: i === 0 ? 1 : 2,
      n: clubs.length,
      expected: expected.indexOf(club) + 1,
      pos: place + 1,
      promoted: close.lower.promoted.includes(club),
      relegated: close.relegated.includes(club),
      cup: close.cup?.winner === club,
      ...europeanSeason(career, club),
    }));
  });
}

function europeanSeason(career: Career, club: ClubId): Pick<ClubSeasonRecord, "euro" | "euroWin"> {
  const europe = getSeasonEuro(career);
  const status = europe && europeanStatusOfClub(europe, club);
  // Without a European campaign `euro` is left out altogether, while `euroWin` is 0, as for a club
  // that took part and did not win.
  if (!status) return { euroWin: 0 };
  const { cup, stage, champion } = status;
  return {
    euro: europeanCoefficientPoints(cup, stage, champion),
    euroWin: champion ? competitionWeights[cup] : 0,
  };
}
