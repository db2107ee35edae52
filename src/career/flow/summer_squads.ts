import { teachGraduates, useAcademies } from "../../club/academy.ts";
import type { SeasonHistoryEntry, TargetVerdict } from "../../club/manager/records.ts";
import { expireStaffContracts } from "../../club/staff.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import type { ByClub, ByPlayer, ClubId, PlayerId } from "../../model/ids.ts";
import type { SeededRandom } from "../../model/random.ts";
import type { TransferMove } from "../../transfers/records.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { signFreeAgentsAI } from "../../world_data/people/computer_market.ts";
import { averageRating, newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { CareerPlayer, PlayerStatus } from "../../world_data/people/records.ts";
import {
  addYouthIntake,
  fillShortSquads,
  refreshFreeAgents,
  relegatedClubsReleaseStars,
  renewOrReleaseContracts,
  retirePlayers,
  type SquadChange,
  strengthenWeakSquads,
  trimSquads,
} from "../../world_data/people/squad_turnover.ts";
import { type Career, getSeasonSeed } from "../career.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { listPyramidClubs } from "../pyramid/tiers.ts";
import { summerWeeks } from "../squad/injuries.ts";
import { getOwnSquad } from "../whereabouts.ts";

/** Who came and went between two seasons. */
export interface SummerSquads {
  /** at the end of their contracts */
  released: SquadChange[];
  /** stars of relegated clubs */
  freed: SquadChange[];
  retired: SquadChange[];
  /** boys from the clubs' own youth */
  intake: ByClub<CareerPlayer[]>;
  /** how many of ours came up only because the squad was too small */
  fillers: number;
  /** whom clubs of the top league found outside the country */
  arrivals: SquadChange[];
  /** who had no club for a season and found one abroad */
  gone: CareerPlayer[];
  /** computer clubs' new men */
  moves: TransferMove[];
}

export const newSummerSquads = (): SummerSquads => ({
  released: [],
  freed: [],
  retired: [],
  intake: {},
  fillers: 0,
  arrivals: [],
  gone: [],
  moves: [],
});

/** With the season that has ended. */
export function endPlayerContracts(career: Career, relegated: readonly ClubId[], squads: SummerSquads): void {
  const { world, contracts, club, season } = career;
  squads.released = renewOrReleaseContracts(world, contracts, club, season);
  squads.freed = relegatedClubsReleaseStars(world, contracts, relegated, club, season);
}

/** Whom their clubs have let go, and which clubs those were. */
export const clubsLeft = ({ released, freed }: SummerSquads): Map<PlayerId, ClubId> =>
  new Map([...released, ...freed].map(({ player, club }) => [player.id, club]));

/** The old stop, the young come, and the computer clubs put their squads in order. */
export function turnOverSquads(career: Career, squads: SummerSquads, random: SeededRandom): void {
  const { world, contracts, club, season, league } = career;
  const clubs = listPyramidClubs(career).filter((id) => world.clubs[id]);
  const lastClubs = clubsLeft(squads);
  squads.retired = retirePlayers(world, contracts, season, random, lastClubs);
  squads.intake = addYouthIntake(world, contracts, clubs, season, random);
  teachGraduates(career, squads.intake);
  expireStaffContracts(career, random);
  useAcademies(career, squads.intake, random);
  trimSquads(world, contracts, clubs, club, season);
  const market = {
    clubs,
    ownClub: club,
    season,
    round: 0,
    seasonSeed: getSeasonSeed(career),
    windows: getTransferWindows(career),
  };
  const agents = signFreeAgentsAI(world, contracts, market, random, true);
  const signed = strengthenWeakSquads(world, contracts, clubs, club, season, random);
  squads.arrivals = signed.filter((arrival) => league.includes(arrival.club));
  const { [club]: fillers = [] } = fillShortSquads(world, contracts, clubs, season, random);
  squads.fillers = fillers.length;
  squads.intake[club]!.push(...fillers);
  trimSquads(world, contracts, clubs, club, season);
  const moves = [...agents, ...signed.map(fromAbroad)];
  squads.moves = moves.filter(({ player, to }) => world.clubs[to]!.players.some(({ id }) => id === player));
  squads.gone = refreshFreeAgents(world, season, random, club);
}

/** Nobody knows where he has played. */
const fromAbroad = ({ player: { id, name }, club }: SquadChange): TransferMove => ({
  player: id,
  name,
  from: "",
  to: club,
  fee: 0,
  round: 0,
});

const verdictMorale: Readonly<Record<TargetVerdict, number>> = { met: 0.2, close: 0.1, missed: 0, far: -0.1 };

/** Everybody starts afresh, but for bans and long injuries; ours remember how the last season went. */
export function startStatuses(career: Career, own: SeasonHistoryEntry | undefined): void {
  const { world, status: old, season } = career;
  const ours = new Set(getOwnSquad(career).map(({ id }) => id));
  const bonus = own?.champion ? 0.35 : own?.verdict ? verdictMorale[own.verdict] : 0;
  const isInEurope = isStillInEurope(career);
  const status: ByPlayer<PlayerStatus> = {};
  for (const { id } of [...Object.values(world.clubs).flatMap(({ players }) => players), ...world.free]) {
    const next = Object.assign(newPlayerStatus(), carriedOver(old[id], season - 1));
    if (ours.has(id)) next.morale = Math.round((next.morale + bonus) * 100) / 100;
    if (isInEurope && old[id]?.euroBan) next.euroBan = old[id].euroBan;
    status[id] = next;
  }
  career.status = status;
}

/** Where the league's year ends in winter, Europe's goes on with the bans that its games have brought. */
const isStillInEurope = (career: Career): boolean =>
  calendarYearLeague(getCareerCountry(career)) &&
  career.euro !== undefined &&
  europeanStatusOfClub(career.euro, career.club)?.out === false;

function carriedOver(old: PlayerStatus | undefined, season: number): Partial<PlayerStatus> {
  if (!old) return {};
  const { ban, inj, apps, goals, assists } = old;
  const rating = Math.round(averageRating(old) * 100) / 100;
  return {
    ban,
    ...(inj && inj.weeks > summerWeeks && { inj: { ...inj, weeks: inj.weeks - summerWeeks } }),
    ...(apps && { last: { season, apps, goals, assists, rating } }),
  };
}
