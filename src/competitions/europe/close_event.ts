/*
 * Settles a European event after its matches: clubs move on or drop into another cup, coefficient
 * points are awarded and a final's winner is recorded. The calendar entry decides whether the
 * league phase is closed or the rounds of a knockout or qualifying stage are gone through. The
 * cups are handled on one shared season object, because a loser in one may become an entrant in
 * another. Nothing here guards against repetition, so an event is to be closed once.
 */
import type { ClubId } from "../../model/ids.ts";
import { europeanCalendar, europeanCupIds } from "../calendar/european_calendar.ts";
import { sortByValue } from "../club_order.ts";
import type {
  EuropeanCompetition,
  EuropeanCupId,
  EuropeanEntryKey,
  EuropeanRound,
  EuropeSeason,
} from "../records.ts";
import { type CoefficientOf, leaguePhaseTable } from "./phase_table.ts";
import { addEntrant, addPoints, advanceToNextEntry, isQualifyingStage, roundsOfStage } from "./season.ts";

type FallRule = readonly [cup: EuropeanCupId, key: EuropeanEntryKey];

/** Where the losers of a qualifying round go on; all others are out. */
const europeanFallThrough = new Map<string, FallRule>([
  ["ucl.q1.ch", ["uecl", "q2.ch"]],
  ["ucl.q2.ch", ["uel", "q3.ch"]],
  ["ucl.q2.lp", ["uel", "q3.mp"]],
  ["ucl.q3.ch", ["uel", "po.mp"]],
  ["ucl.q3.lp", ["uel", "lp"]],
  ["ucl.po.ch", ["uel", "lp"]],
  ["ucl.po.lp", ["uel", "lp"]],
  ["uel.q1.mp", ["uecl", "q2.mp"]],
  ["uel.q2.mp", ["uecl", "q3.mp"]],
  ["uel.q3.ch", ["uecl", "po.ch"]],
  ["uel.q3.mp", ["uecl", "po.mp"]],
  ["uel.po.mp", ["uecl", "lp"]],
]);

/** Coefficient points for playing the league phase, and for reaching the last 16. */
const leaguePhaseBasePoints: Readonly<Record<EuropeanCupId, number>> = { ucl: 6, uel: 4, uecl: 2.5 };
/**
 * Used twice: for the first eight of the league phase and for winners of the knockout play-off, so
 * both ways into the last 16 earn the same bonus.
 */
const topEightBonus: Readonly<Record<EuropeanCupId, number>> = { ucl: 1.5, uel: 1, uecl: 0.5 };

/** Once every game of the event is played. Gives the clubs whose cup ended there. */
export function closeEuropeanEvent(
  season: EuropeSeason,
  event: number,
  coefficientOf: CoefficientOf,
): Record<EuropeanCupId, ClubId[]> {
  const { ev, stage, leg, day } = europeanCalendar[event]!;
  const out: Record<EuropeanCupId, ClubId[]> = { ucl: [], uel: [], uecl: [] };
  for (const cup of europeanCupIds) {
    const comp = season.comps[cup];
    if (day === 8) out[cup] = closeLeaguePhase(season, comp, coefficientOf);
    // League days before the eighth and first legs decide nothing yet.
    if (day || leg === 1) continue;
    for (const round of roundsOfStage(comp, stage)) out[cup].push(...closeRound(season, comp, round));
  }
  // Must follow the loop, which has just put the losers of the first cup's opening round on this
  // list.
  if (ev === "q1b") spareBestLosers(season.comps.uecl, coefficientOf);
  return out;
}

function closeLeaguePhase(
  season: EuropeSeason,
  { cup, phase }: EuropeanCompetition,
  coefficientOf: CoefficientOf,
): ClubId[] {
  if (!phase) return [];
  const table = leaguePhaseTable(phase, coefficientOf).map((row) => row.club);
  table.forEach((club, i) => {
    // In `ucl` the first eight get 6 + 2 + 1.5 = 9.5, places 9 to 24 get 7 and the rest 6.
    const placing = i < 8 ? 2 + topEightBonus[cup] : i < 24 ? 1 : 0;
    addPoints(season, club, leaguePhaseBasePoints[cup] + placing);
  });
  return table.slice(24);
}

function closeRound(season: EuropeSeason, comp: EuropeanCompetition, round: EuropeanRound): ClubId[] {
  const { stage, path = "mp" } = round;
  return round.ties.flatMap(({ home, away, winner }) => {
    if (!winner) return [];
    const loser = winner === home ? away : home;
    if (isQualifyingStage(stage)) {
      advanceToNextEntry(comp, stage, path, winner);
      // A loser who goes on elsewhere is still returned, since his run in this cup is over.
      const fall = europeanFallThrough.get(`${comp.cup}.${stage}.${path}`);
      if (fall) addEntrant(season.comps[fall[0]], fall[1], loser);
    } else {
      addPoints(season, winner, stage === "kpo" ? topEightBonus[comp.cup] : 1);
      if (stage === "final") comp.winner = winner;
    }
    return [loser];
  });
}

/** The champions' path of the lowest cup has room for so many in its second round; the best skip it. */
function spareBestLosers(comp: EuropeanCompetition, coefficientOf: CoefficientOf): void {
  const waiting = comp.entry["q2.ch"] ?? [];
  // Of 14 waiting clubs two are spared; the other 12 play six ties, and 6 + 2 make eight for the
  // third round. With 13, three are spared and ten play, so the number playing stays even.
  const spared = sortByValue(waiting, coefficientOf).slice(0, Math.max(0, 16 - waiting.length));
  if (!spared.length) return;
  comp.entry["q2.ch"] = waiting.filter((club) => !spared.includes(club));
  for (const club of spared) addEntrant(comp, "q3.ch", club);
}
