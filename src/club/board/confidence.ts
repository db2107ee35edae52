import { type Career, isUnemployed } from "../../career/career.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { computeLeaguePrize } from "../../career/money/league_prize.ts";
import { getLeagueFormat, getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { targetVerdict } from "../../career/pyramid/targets.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { expectedGoals, scoreMatrix } from "../../competitions/leagues/quick_scores.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { compensationGraceWeeks, compensationNow } from "../manager/contract.ts";
import { sackManager } from "../manager/dismissal.ts";
import type { BoardConfidence } from "../records.ts";
import { sendLastChance, sendWarning } from "./board_letters.ts";

/** The ease is that of the career's difficulty. */
export function newBoard(ease = 1): BoardConfidence {
  return { conf: 60, warned: false, cum: 0, recent: [], bonus: 0, ...(ease !== 1 && { ease }) };
}

/** What moves a board that has seen much is divided by this. */
const patienceOf = (club: ClubId, { ease = 1 }: BoardConfidence): number =>
  clubFinanceProfile(club).patience * ease;

const fullTrust = 100;

function sumTrust(board: BoardConfidence, club: ClubId): number {
  const lately = board.recent.reduce((sum, delta) => sum + delta, 0);
  return 60 + (1.7 * board.cum + 2.5 * lately) / patienceOf(club, board) + board.bonus;
}

/** 0 to 100, worked out anew from all that the board remembers. */
export const computeBoardConfidence = (board: BoardConfidence, club: ClubId): number =>
  clamp(sumTrust(board, club), 0, fullTrust);

/** Nobody saves up more than full trust: the next defeat costs some. */
function settleConfidence(board: BoardConfidence, club: ClubId): void {
  board.bonus -= Math.max(0, sumTrust(board, club) - fullTrust);
  board.conf = computeBoardConfidence(board, club);
}

type BoardOfClub = Pick<Career, "board" | "club">;

export function refreshConfidence({ board, club }: BoardOfClub): void {
  settleConfidence(board, club);
}

/** Everything but a league match that pleases or angers the board. The trust of last week stays in its memory. */
export function addBoardBonus(career: BoardOfClub, points: number): void {
  career.board.bonus += points;
  refreshConfidence(career);
}

/** One league match. */
export function updateBoard(
  board: BoardConfidence,
  club: ClubId,
  points: number,
  expected: number,
  derby: boolean,
): void {
  const delta = points - expected;
  board.prev = board.conf;
  board.cum += delta;
  board.recent = [delta, ...board.recent].slice(0, 5);
  if (derby) board.bonus += (1.6 * delta) / patienceOf(club, board);
  settleConfidence(board, club);
}

/** Points that a side of such strength can hope for. */
export function expectedPoints(own: number, opponent: number, isHome: boolean): number {
  const [home, away] = isHome ? [own, opponent] : [opponent, own];
  let points = 0;
  scoreMatrix(...expectedGoals(home, away)).forEach((row, homeGoals) => {
    row.forEach((chance, awayGoals) => {
      const lead = isHome ? homeGoals - awayGoals : awayGoals - homeGoals;
      points += chance * (lead > 0 ? 3 : lead === 0 ? 1 : 0);
    });
  });
  return points;
}

/** Confidence as the weather on the barometer. */
export function boardMoodWord(confidence: number): DualTextMarker {
  if (confidence >= 80) return dualText("Çok güzel", "Glorious");
  if (confidence >= 60) return dualText("Güzel", "Fair");
  if (confidence >= 40) return dualText("Değişken", "Changeable");
  return confidence >= 20 ? dualText("Yağmurlu", "Rainy") : dualText("Fırtına", "Stormy");
}

export interface BoardsMatch {
  pts: number;
  exp: number;
  derby: boolean;
}

const halfwayBonus = { met: 6, close: 0, missed: -4, far: -10 };
const finalBonus = { met: 15, close: -3, missed: -10, far: -20 };

/**
 * The board's week: the match, if there was one, its verdict at the half and at the end, the league's prize, and what it
 * does when its trust is gone. The first of two rounds in a week is no whole one: it only changes the trust.
 */
export function updateBoardAfterRound(
  career: Career,
  week: Week,
  match?: BoardsMatch,
  isWholeWeek = true,
): void {
  const { board, club, goal } = career;
  // whom it has dismissed it does not judge again
  if (isUnemployed(career)) return;
  if (match) updateBoard(board, club, match.pts, match.exp, match.derby);
  else board.prev = board.conf;
  if (isWholeWeek) {
    const { half, rounds } = getLeagueFormat(career);
    const verdict = targetVerdict(getLeaguePosition(career), goal.target);
    if (week === half) board.bonus += halfwayBonus[verdict];
    if (week === rounds) {
      board.bonus += finalBonus[verdict];
      postLeaguePrize(career, week);
    }
  }
  refreshConfidence(career);
  if (isWholeWeek) {
    if (board.conf > 0) board.strikes = 0;
    else if (loseTrust(career, week) === "sacked") return;
  }
  warn(career, week);
}

/** Whoever has taken the club up did what was asked, though he came only fifth. */
export function forgivePlace(career: Career, place: number): void {
  const verdict = targetVerdict(place, career.goal.target);
  addBoardBonus(career, finalBonus.met - finalBonus[verdict]);
}

function postLeaguePrize(career: Career, week: Week): void {
  const position = getLeaguePosition(career);
  const text = dualWith("Derece ödülü · {position}. sıra", "Prize money · {position:th} place", { position });
  addFinanceEntry(career, week, text, computeLeaguePrize(career, position, getMyTier(career)), "odul");
}

/** A dear contract makes the board wait a week or two, as long as there are matches to come. */
function loseTrust(career: Career, week: Week): "sacked" | void {
  const { board, deal } = career;
  const left = getLeagueRounds(career) - week;
  const isDear = compensationNow(career, week) > 0;
  const grace = left > 0 && isDear ? compensationGraceWeeks(deal) : 0;
  board.strikes = (board.strikes ?? 0) + 1;
  if (board.strikes > grace) {
    sackManager(career, week, "conf");
    return "sacked";
  }
  if (board.strikes > 1) return;
  sendLastChance(career, week, Math.min(grace, left));
  // a milder letter in the same week would take it back
  board.warned = true;
}

/** Once for each time that its trust falls, as long as there are matches to come. */
function warn(career: Career, week: Week): void {
  const { board } = career;
  if (board.conf < 25 && !board.warned && week < getLeagueRounds(career)) {
    board.warned = true;
    sendWarning(career, week);
  }
  if (board.conf >= 40) board.warned = false;
}
