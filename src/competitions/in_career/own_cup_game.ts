import type { Career } from "../../career/career.ts";
import { cupBanView, europeanBanView } from "../../career/cups/bans.ts";
import { pushInbox } from "../../career/inbox.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { partMinutes, playOutScore } from "../../career/pyramid/other_results.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import type { InboxSender } from "../../career/records.ts";
import { postInjuryAndBanReport } from "../../career/squad/absence_letters.ts";
import { applyCupMatchAftermath, type CupKind } from "../../career/squad/aftermath.ts";
import { getPlayerFitnessInfo } from "../../career/squad/injuries.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import type { PlayerMatchLine } from "../../career/squad/match_lines.ts";
import type { MatchSetup } from "../../career/squad/match_teams.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { addBoardBonus } from "../../club/board/confidence.ts";
import { makeInjuryModifiers, makeRecoveryRateFn } from "../../club/manager/weekly_care.ts";
import type { KnockoutOptions } from "../../engine/match_state.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { TextValues } from "../../i18n/translate_with.ts";
import { recordTalkAppearances } from "../../media/dressing_room/people_week.ts";
import { answerForResult } from "../../media/press/vows.ts";
import type { ClubId, Money, PlayerId } from "../../model/ids.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { isAvailable } from "../../world_data/people/player_status.ts";
import { simulateTie } from "../leagues/knockout_ties.ts";
import { simulateScore, teamStrength } from "../leagues/quick_scores.ts";
import type { GoalEntry, Score } from "../records.ts";

/* What the manager's games in all cups have in common, at home, in Europe and on the other continents. */

export interface CupMatchSetup extends MatchSetup {
  /** absent in a first leg or a group: ninety minutes, whatever the score */
  knockout?: KnockoutOptions;
  neutral: boolean;
}

interface CupGame {
  home: ClubId;
  away: ClubId;
}

/** The score alone: who scored is found out afterwards. */
export function simulateCupMatch(setup: CupMatchSetup, seed: number): MatchOutcome {
  const { home, away, knockout, neutral } = setup;
  const [ours, theirs] = [teamStrength(home), teamStrength(away)];
  const random = new SeededRandom(seed);
  if (!knockout) return { score: simulateScore(ours, theirs, random), goals: [] };
  const { first } = knockout;
  const { winner: _, ...ending } = simulateTie(ours, theirs, random, { neutral, ...(first && { first }) });
  return { goals: [], ...ending };
}

/** A match of which is known who did what. */
interface ToldMatch {
  score: Readonly<Score>;
  goals: GoalEntry[];
  lines: PlayerMatchLine[];
  /** goes on drawing for what the match leaves behind */
  random: SeededRandom;
}

/** Who did what, also where only the score is known. */
export function tellCupMatch(
  career: Career,
  { home, away }: CupGame,
  { score, goals, lines, late = [0, 0] }: MatchOutcome,
  buildTeam: (club: ClubId) => MatchTeam,
  seed: number,
): ToldMatch {
  const random = new SeededRandom((seed ^ 0x2545f491) >>> 0);
  if (lines) return { score, goals, lines, random };
  const fixture = { round: career.round, home, away };
  const played = playOutScore(fixture, buildTeam(home), buildTeam(away), score, random);
  const { goals: scored } = played.result;
  moveToExtraTime(scored, { [home]: late[0], [away]: late[1] });
  return { score, goals: scored, lines: played.lines, random };
}

/** So many of each club's last goals. */
function moveToExtraTime(goals: GoalEntry[], late: Readonly<Record<ClubId, number>>): void {
  const moved = Object.entries(late).flatMap(([scorer, count]) =>
    count > 0 ? goals.filter(({ club }) => club === scorer).slice(-count) : [],
  );
  for (const goal of moved) goal.min = 91 + Math.floor((goal.min - 1) / 3);
  partMinutes(moved, 90, 120);
  goals.sort((a, b) => a.min - b.min);
}

/** 1 when the manager's club came out of it well, -1 when it did not. In a decided tie the tie counts. */
function fortuneIn({ club }: Career, { home }: CupGame, { score }: ToldMatch, winner?: ClubId): number {
  if (winner !== undefined) return winner === club ? 1 : -1;
  return Math.sign(score[0] - score[1]) * (home === club ? 1 : -1);
}

/**
 * What the match does to the players of both sides, and to what the manager has promised. In the last game that his club
 * has in these cups nobody is banned for another: cup bans end with the season.
 */
export function feelCupMatch(
  career: Career,
  game: CupGame,
  told: ToldMatch,
  winner: ClubId | undefined,
  kind: CupKind,
  isLast: boolean,
): void {
  const { home, away } = game;
  const { lines, random } = told;
  const { world, status } = career;
  const fortune = fortuneIn(career, game, told, winner);
  const own = new Set(getOwnSquad(career).map(({ id }) => id));
  const banView = kind === "cup" ? cupBanView : europeanBanView;
  const available = [...own].filter((id) => !status[id] || isAvailable(banView(status[id])));
  recordTalkAppearances(career, lines, new Set(available));
  const squads = [home, away].flatMap((side) => world.clubs[side]?.players ?? []);
  const outcomes = new Map<PlayerId, number>(squads.map(({ id }) => [id, own.has(id) ? fortune : -fortune]));
  const absences = applyCupMatchAftermath(
    status,
    // those of other worlds live there
    lines.filter(({ id }) => outcomes.has(id)),
    squads.map(({ id }) => id),
    outcomes,
    (id) => getPlayerFitnessInfo(career, id),
    random,
    makeRecoveryRateFn(career, own),
    kind,
    makeInjuryModifiers(career, own),
    getLatestWeek(career) === 0,
  );
  postInjuryAndBanReport(
    career,
    getLatestWeek(career),
    absences.filter(({ id, why }) => own.has(id) && !(isLast && why !== "injury")),
  );
  const onTheNight = fortuneIn(career, game, told);
  answerForResult(career, home === career.club ? away : home, onTheNight, fortune);
}

/** Of a cup outside the country. */
export function payPrize(career: Career, text: DualTextMarker, amount: Money): void {
  addFinanceEntry(career, getLatestWeek(career), text, amount, "avrupa");
}

export function writeAfterGame(
  career: Career,
  from: InboxSender,
  title: DualTextMarker,
  ...body: DualTextMarker[]
): void {
  pushInbox(career, getLatestWeek(career), from, title, body);
}

/** Of the values it takes the score, the club and the cup. */
export function writeLostFinal(career: Career, values: TextValues): void {
  writeAfterGame(
    career,
    "basin",
    dualText("Finalde kaybettik", "Beaten in the final"),
    dualWith("{score}. {club} {cup} finalini kaybetti.", "{score}. {club} lost the {cup} final.", values),
  );
}

/** A patient board is moved less. */
export function moveBoard(career: Career, points: number): void {
  addBoardBonus(career, points / clubFinanceProfile(career.club).patience);
}
