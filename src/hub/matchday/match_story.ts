/*
 * Builds the facts that are told about a match: the form of both clubs, then either the stage of a
 * cup or the standings of the league. buildMatchStory adds a cup or a league part depending on
 * whether a cup event is given, while buildAbroadMatchStory works from the description of a game
 * abroad. What is told is read from the career at the moment of the call, and most facts that
 * don't apply are left out as keys.
 */
import type { Career } from "../../career/career.ts";
import { getCupName, getSuperCupName } from "../../career/cups/own_games.ts";
import { projectStadiumFill } from "../../career/money/crowd.ts";
import { getRecentForm } from "../../career/pyramid/form.ts";
import { getMyLeagueTable, type LeagueTable } from "../../career/pyramid/tables.ts";
import { getNextRoundNumber } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueResults, getMyLeagueRounds } from "../../career/pyramid/tiers.ts";
import { isContinentalCup } from "../../competitions/cups/continental_configs.ts";
import { dayCount } from "../../competitions/europe/phase_template.ts";
import type { CupEventCode, MatchResult } from "../../competitions/records.ts";
import { competitionName } from "../../i18n/competitions.ts";
import type { MatchStory } from "../../match_screen/handlers.ts";
import type { ClubId } from "../../model/ids.ts";
import { areTownRivals, isDerby } from "../../world_data/derbies.ts";
import type { AbroadGame } from "../cups/abroad_game.ts";
import { leagueRace } from "./league_race.ts";

/** What a match means on the day it is played: of the manager's league, or a tie of the country's cups. */
export function buildMatchStory(career: Career, home: ClubId, away: ClubId, ev?: CupEventCode): MatchStory {
  const occasion = {
    derby: isDerby(home, away),
    townDerby: areTownRivals(home, away),
    form: [formOf(career, home), formOf(career, away)],
  } satisfies MatchStory;
  return { ...occasion, ...(ev ? cupStory(career, home, away, ev) : leagueStory(career, home, away)) };
}

/** A European night, or one in the cup of another continent. */
export function buildAbroadMatchStory(
  career: Career,
  { cup, home, away, isFinal, isSemiFinal, matchday, leg }: AbroadGame,
): MatchStory {
  const isEuropean = !isContinentalCup(cup);
  // A game without a leg also counts as first here, so conti below asks for the leg before it uses
  // this word.
  const way = leg === 2 ? "second" : "first";
  // Matchday 3 of a European cup gives euro lp, round 3 and rounds dayCount; a second leg there
  // gives euro second and no round. A final has neither euro nor conti.
  return {
    cup: true,
    trophy: competitionName(cup),
    form: [formOf(career, home), formOf(career, away)],
    ...(isFinal && { final: true }),
    ...(isSemiFinal && { semi: true }),
    ...(!isFinal && isEuropean && { euro: matchday ? "lp" : way }),
    ...(isEuropean && matchday && { round: matchday, rounds: dayCount }),
    ...(!isFinal && !isEuropean && { conti: matchday ? "group" : leg ? way : "single" }),
  };
}

const semiFinals: ReadonlySet<CupEventCode> = new Set(["sf", "sf1", "sf2", "ssf"]);

function cupStory(career: Career, home: ClubId, away: ClubId, ev: CupEventCode): MatchStory {
  const isSuperCup = ev === "ssf" || ev === "sfinal";
  const gate = isSuperCup || ev === "final" ? undefined : projectStadiumFill(career, home, away);
  // The key final is there even when false; the other marks appear when they hold. Thus sf2 gives
  // semi and leg second, while ssf gives semi and the super cup's trophy, but not superCup.
  return {
    cup: true,
    final: ev === "final" || ev === "sfinal",
    ...(ev === "sfinal" && { superCup: true }),
    ...(semiFinals.has(ev) && { semi: true }),
    ...(ev === "sf1" && { leg: "first" }),
    ...(ev === "sf2" && { leg: "second" }),
    trophy: isSuperCup ? getSuperCupName(career) : getCupName(career),
    ...(gate && { gate }),
  };
}

function leagueStory(career: Career, home: ClubId, away: ClubId): MatchStory {
  const table = getMyLeagueTable(career);
  const results = getMyLeagueResults(career);
  const gate = projectStadiumFill(career, home, away);
  // The home club's first result decides for both sides whether standings and race are told.
  const hasPlayed = results.some((result) => result.home === home || result.away === home);
  return {
    goals: countGoals(results),
    round: getNextRoundNumber(career),
    rounds: getMyLeagueRounds(career),
    ...(gate && { gate }),
    ...(hasPlayed && {
      table: [placeOf(table, home), placeOf(table, away)],
      teams: table.length,
      ...leagueRace(career, home, away),
    }),
  };
}

/** Newest last, as it is read out. */
const formOf = (career: Career, club: ClubId): string => getRecentForm(career, 5, club).reverse().join("");

/**
 * A player who has not scored has no entry, so a reader must allow for a missing id.
 */
function countGoals(results: readonly MatchResult[]): Record<number, number> {
  const goals: Record<number, number> = {};
  for (const { player } of results.flatMap((result) => result.goals)) {
    const id = Number(player);
    goals[id] = (goals[id] ?? 0) + 1;
  }
  return goals;
}

function placeOf(table: LeagueTable, club: ClubId): { pos: number; pts: number } {
  const index = table.findIndex((row) => row.club === club);
  // A club missing from the table gets place 0 and no points, as findIndex gives -1.
  return { pos: index + 1, pts: table[index]?.pts ?? 0 };
}
