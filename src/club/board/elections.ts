/*
 * Runs the elections of club chairmen, from the campaign at the manager's club to the vote at the
 * season's end. The manager's own election is kept in career.election: it is opened with
 * candidates, may get his backing, and is completed with votes and a winner. All other clubs go
 * through candidates, vote and succession in one step and leave only a line of news. The result
 * then decides about the coach, who is dismissed, kept, or left to the end of his contract.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { isRelegated } from "../../career/pyramid/season_outcome.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { listLeagueTiers, listPyramidClubs } from "../../career/pyramid/tiers.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { hasTriumphed, sackClubCoach } from "../manager/coach_changes.ts";
import { sackManager } from "../manager/dismissal.ts";
import { localPersonName } from "../person_name.ts";
import type { Chairman, ChairmanElection } from "../records.ts";
import { backingBonus, electionCandidates, electionResult, runElection } from "./campaign.ts";
import { breakOpenVows, getChairman, keepVow, seatChairman, settleChairmanVows } from "./chairman.ts";
import { addBoardBonus } from "./confidence.ts";
import {
  announceElection,
  type ChairmanChange,
  reportElection,
  reportOtherElections,
} from "./election_letters.ts";
import { rateAiClubSeason, rateOwnSeason, type SeasonRating } from "./season_ratings.ts";

/** A club's candidates at the end of its chairman's term. */
function newElection(career: Career, club: ClubId, rating: SeasonRating): ChairmanElection {
  // Holds candidates only; votes and winner are missing until runElection has been called, and a
  // missing winner is what marks the vote as still open.
  const { season, seed } = career;
  const candidates = electionCandidates(club, season, seed, getChairman(career, club), rating, (random) =>
    localPersonName(career, random),
  );
  return { club, season, candidates };
}

/** This season's at the manager's club, once it has been announced. */
export function ownElection({ election, club, season }: Career): ChairmanElection | undefined {
  // An election left over from a former club or an earlier season is treated as none, so it need
  // not be cleared away.
  return election?.club === club && election.season === season ? election : undefined;
}

/** Weeks before the end of the league. */
const weeksOfCampaign = 6;

/**
 * A league of 34 rounds gives week 28.
 */
export const getCampaignWeek = (career: Career): Week => getLeagueRounds(career) - weeksOfCampaign;

/** If our chairman's term ends with the season. */
export function openClubElection(career: Career, week: Week): void {
  const { club, season } = career;
  // The second check makes repeated calls harmless: an election already announced keeps its
  // candidates and the manager's choice.
  if (isUnemployed(career) || ownElection(career)) return;
  const chairman = getChairman(career, club);
  if (chairman.until !== season) return;
  career.election = newElection(career, club, rateOwnSeason(career, false));
  announceElection(career, week, chairman, career.election);
}

/** Without a candidate the manager is neutral. */
export function backElectionCandidate(career: Career, candidate?: number): void {
  const election = ownElection(career);
  if (!election || election.winner !== undefined) return;
  // An index that matches no candidate withdraws the backing, just as a missing one does.
  if (candidate !== undefined && election.candidates[candidate]) election.backed = candidate;
  else delete election.backed;
}

/** At the season's end, wherever a chairman's term is over. */
export function runClubElections(career: Career, week: Week): void {
  const { world, season, club: own } = career;
  // The leader of each tier's group table; an empty table adds only undefined, which matches no
  // club.
  const champions = new Set(listLeagueTiers(career).map((tier) => computeGroupTable(tier)[0]?.club));
  const changes: ChairmanChange[] = [];
  for (const club of listPyramidClubs(career)) {
    if (!world.clubs[club]) continue;
    const chairman = getChairman(career, club);
    // Stands before the check of the term, so a title counts for a chairman who stays in office as
    // well.
    if (champions.has(club)) keepVow(chairman, "title");
    if (chairman.until !== season) continue;
    // When the manager is unemployed, his last club is handled like any other.
    if (club === own && !isUnemployed(career)) settleOwnElection(career, week, chairman);
    else changes.push(...settleOtherElection(career, week, club, chairman));
  }
  reportOtherElections(career, week, changes);
}

function settleOtherElection(career: Career, week: Week, club: ClubId, chairman: Chairman): ChairmanChange[] {
  const { season, seed, world } = career;
  settleChairmanVows(career, club, false);
  // Vows still open after settling count as broken, and this comes before the vote, which is given
  // the chairman.
  breakOpenVows(chairman);
  const rating = rateAiClubSeason(career, club);
  const election = newElection(career, club, rating);
  const { votes, winner } = runElection(election, chairman, rating, seed);
  const elected = election.candidates[winner]!;
  const successor = electionResult(elected, season, chairman);
  seatChairman(career, club, successor);
  // A re-elected chairman is seated for his new term, but he brings neither news nor a change of
  // coach.
  if (elected.incumbent) return [];
  const hasCoach = world.coaches[club] !== undefined;
  // A wish for change has no effect if the post is vacant or the coach has triumphed.
  const wantsChange = elected.coach === "change" && hasCoach && !hasTriumphed(career, club);
  if (wantsChange) {
    sackClubCoach(career, club, week);
    keepVow(successor, "coach");
  }
  return [{ club, name: elected.name, share: votes[winner]!, wantsChange }];
}

/** Confidence with which any new chairman keeps the manager. */
const safeConfidence = 75;

function settleOwnElection(career: Career, week: Week, chairman: Chairman): void {
  const { club, season, seed, board, deal } = career;
  breakOpenVows(chairman);
  const rating = rateOwnSeason(career, true);
  // Without an announced election for this club and season, candidates are drawn now and the
  // manager counts as neutral.
  const election = ownElection(career) ?? newElection(career, club, rating);
  // Votes and winner are written into the same object, so the manager's backing survives and later
  // calls of backElectionCandidate are refused.
  career.election = Object.assign(election, runElection(election, chairman, rating, seed));
  const elected = election.candidates[election.winner!]!;
  const successor = electionResult(elected, season, chairman);
  seatChairman(career, club, successor);
  const bonus = backingBonus(election);
  if (bonus) addBoardBonus(career, bonus);

  // Confidence is read here, after the bonus for backing has been added, not at the top.
  const isSafe = rating.champion || rating.verdict === "met" || board.conf >= safeConfidence;
  const isKept = elected.coach === "keep" || election.backed === election.winner || isSafe;
  // The winner promised a new manager; keeping the old one costs him that vow.
  if (elected.coach === "change" && isKept) breakVowOfCoach(successor);
  // whoever goes down, or whose contract ends, hears of his own future later
  const isSettled = (!deal || deal.until > season) && !isRelegated(career);
  reportElection(career, week, election, isKept && isSettled);
  if (isKept) return;
  keepVow(successor, "coach");
  // A contract until 2026 in season 2026 is only flagged and runs out, while one until 2030 leads
  // to dismissal at once.
  if (deal && deal.until <= season) election.fire = true;
  else sackManager(career, week, "election");
}

/**
 * Leaves other vows as they are, and does nothing if the coach was not among them.
 */
function breakVowOfCoach({ vows }: Chairman): void {
  for (const promise of vows) if (promise.vow === "coach") promise.broken = true;
}

/** Whether a new chairman lets the manager's contract run out. */
export const isManagerUnwanted = (career: Career): boolean => ownElection(career)?.fire === true;
