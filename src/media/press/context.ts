import type { Career } from "../../career/career.ts";
import { getSeasonEuro } from "../../career/cups/own_games.ts";
import { isHisGame, type RecentResult } from "../../career/cups/recent_games.ts";
import { getNextMatchContext } from "../../career/next_game.ts";
import { getRecentLeagueForm, listRecentResults, resultOf } from "../../career/pyramid/form.ts";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition, getMyLeagueTable, standsAbove } from "../../career/pyramid/tables.ts";
import { getNextRoundNumber } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueGroup, getMyLeagueRounds, getMyTier } from "../../career/pyramid/tiers.ts";
import { buildClubTeam } from "../../career/squad/match_teams.ts";
import { currentWeekKey, makeWeekKey, weeksBetween } from "../../career/week_keys.ts";
import { findOwnPlayer, getOwnSquad } from "../../career/whereabouts.ts";
import { europeanStatusOfClub } from "../../competitions/europe/standing.ts";
import { teamStrength } from "../../competitions/leagues/quick_scores.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { rateMainRole } from "../../model/ability.ts";
import { clubLevelOrDefault, getClubName } from "../../model/club_registry.ts";
import type { ClubId, PlayerId, Week, WeekKey } from "../../model/ids.ts";
import { isTransferListed } from "../../transfers/lists.ts";
import { currentTransferWindow, isWinterPeriod, windowEndWeekKey } from "../../transfers/windows.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { isContractExpiring } from "../../world_data/people/contracts.ts";
import { getPlayerSquadStatus } from "../dressing_room/talk_view.ts";
import type { PressTopic } from "../records.ts";

/** Everything that a conference of the current week may ask about. */
export interface PressContext {
  key: WeekKey;
  manager: DualTextMarker;
  /** the next opponent */
  opp?: string;
  oppId?: ClubId;
  derby: boolean;
  /** what makes the next match an occasion */
  big?: DualTextMarker;
  /** how much stronger we are than the next opponent */
  edge: number;
  /** nor does the table part the two */
  isEven: boolean;
  last?: LastResult;
  /** the place in the league, and the one that the board wants */
  pos: number;
  goal: number;
  /** in the board's words */
  target: DualTextMarker;
  /** it leads to the play-offs, as the board wants, whatever place among those */
  inPlayoffs?: boolean;
  /** where he ended the last season with this club in this league */
  before?: number;
  /** he has come during the season, and the place is not yet his */
  isNew?: boolean;
  /** the title can still be won, and still be lost */
  titleOpen: boolean;
  /** he has promised the title, and it still counts */
  titlePromised: boolean;
  /** the place that the board asks for can still be reached */
  targetOpen: boolean;
  /** defeats in a row */
  streak: number;
  /** the last two league games were lost, whatever came between them */
  isSliding?: boolean;
  /** more defeats than wins in the last five league games, or no win in three */
  isLosing?: boolean;
  wantaway?: NamedPlayer;
  broken?: NamedPlayer;
  /** players can move, and we still wait for one who counts */
  window: boolean;
  windowEnd: WeekKey;
  round: Week;
  rounds: number;
  /** the number of our league's next round */
  next: number;
  seasonEnd: WeekKey;
  /** what the last conference was about, if that is not long ago */
  answered: readonly PressTopic[];
}

export interface LastResult {
  opp: string;
  gf: number;
  ga: number;
  derby: boolean;
  upset: boolean;
}

export interface NamedPlayer {
  id: PlayerId;
  name: string;
}

/** He has no name before he gives himself one. */
export const managerName = ({ manager }: Pick<Career, "manager">): DualTextMarker =>
  manager || dualText("Teknik direktör", "The manager");

export function buildPressContext(career: Career): PressContext {
  const { season, round, club, goal } = career;
  const key = currentWeekKey(career);
  const next = getNextMatchContext(career);
  const pos = Math.max(1, getLeaguePosition(career));
  const last = lastResult(career);
  const wantaway = findWantaway(career, key);
  const broken = findBrokenPromise(career, key);
  const rounds = getLeagueRounds(career);
  const before = placeLastSeason(career);
  const edge = next ? computeStrengthEdge(career, next.opp) : 0;
  // nobody makes much of a European night against a far weaker side
  const isBig = next?.comp !== "avrupa" || edge < clearGap;
  return {
    key,
    manager: managerName(career),
    ...(next && { opp: getClubName(next.opp), oppId: next.opp }),
    derby: next !== undefined && isDerby(club, next.opp),
    ...(next?.big && isBig && { big: next.big }),
    edge,
    isEven: next !== undefined && isEvenInTable(career, next.opp),
    ...(last && { last }),
    pos,
    goal: goal.target,
    target: goal.text,
    inPlayoffs: isPlayoffPlace(goal, pos) && isPlayoffPlace(goal, goal.target),
    ...(before && { before }),
    isNew: career.stintFrom > 1 && round < career.stintFrom + weeksOfGrace,
    titleOpen: isTitleOpen(career),
    titlePromised:
      career.press?.vows.some(({ kind, state }) => kind === "title" && state === "open") ?? false,
    targetOpen: isTargetOpen(career),
    streak: countDefeatsInARow(career),
    isSliding: getRecentLeagueForm(career, 2).join("") === "MM",
    isLosing: isLosing(career),
    ...(wantaway && { wantaway }),
    ...(broken && { broken }),
    window: currentTransferWindow(career) !== undefined && !hasSignedStarter(career),
    windowEnd: windowEndWeekKey(career),
    round,
    rounds,
    next: getNextRoundNumber(career),
    seasonEnd: makeWeekKey(season, rounds),
    answered: listAnswered(career, key),
  };
}

function isLosing(career: Career): boolean {
  const form = getRecentLeagueForm(career, 5).join("");
  const isWinless = form.length > 2 && !getRecentLeagueForm(career, 3).includes("G");
  return isWinless || form.replace(/[^M]/g, "").length > form.replace(/[^G]/g, "").length;
}

const isPlayoffPlace = ({ lower }: Career["goal"], place: number): boolean =>
  lower !== undefined && place > lower.up && place <= (lower.playoff ?? 0);

function placeLastSeason(career: Career): number | undefined {
  const { history, club, season } = career;
  const entry = history.find((past) => past.club === club && past.season === season - 1);
  if (entry) return (entry.tier ?? 1) === getMyTier(career) ? entry.pos : undefined;
  // of a season without him it is known who has come to Europe by it
  const europe = getSeasonEuro(career);
  return europe && europeanStatusOfClub(europe, club) ? lastPlaceForEurope : undefined;
}

const lastPlaceForEurope = 6;

/** For the table that he has found. */
const weeksOfGrace = 4;

function computeStrengthEdge(career: Career, opponent: ClubId): number {
  const { world, club } = career;
  if (!world.clubs[opponent]?.players.length) return clubLevelOrDefault(club) - clubLevelOrDefault(opponent);
  const edge = teamStrength(buildClubTeam(career, club)) - teamStrength(buildClubTeam(career, opponent));
  const [stronger, weaker] = edge > 0 ? [club, opponent] : [opponent, club];
  // nobody calls the sixteenth favourites against the leaders
  return standsAbove(career, weaker, stronger) ? 0 : edge;
}

/** At most a win apart. */
function isEvenInTable(career: Career, opponent: ClubId): boolean {
  const table = getMyLeagueTable(career);
  const [ours, theirs] = [career.club, opponent].map((club) => table.find((row) => row.club === club));
  return ours !== undefined && theirs !== undefined && Math.abs(ours.pts - theirs.pts) <= 3;
}

/** Levels between two clubs whose match has a favourite. */
export const clearGap = 1.2;

/** Nobody asks him about his predecessor's games. */
const listHisResults = (career: Career, n: number): RecentResult[] =>
  listRecentResults(career, career.club, n).filter((game) => isHisGame(career, game));

/** Of the week before, or of a cup since then. */
function lastResult(career: Career): LastResult | undefined {
  const { club, round } = career;
  const [game] = listHisResults(career, 1);
  if (!game || game.when <= round - 2) return undefined;
  const isHome = game.home === club;
  const opponent = isHome ? game.away : game.home;
  const [gf, ga] = isHome ? game.score : [game.score[1], game.score[0]];
  // nobody praises a win that came too late for the tie, or mourns a defeat that was enough for it
  if (game.winner && gf !== ga && (game.winner === club) !== gf > ga) return undefined;
  const ahead = clubLevelOrDefault(club) - clubLevelOrDefault(opponent);
  return {
    opp: getClubName(opponent),
    gf,
    ga,
    derby: isDerby(club, opponent),
    upset:
      (gf < ga && ahead >= clearGap && !standsAbove(career, opponent, club)) ||
      (gf > ga && ahead <= -clearGap && !standsAbove(career, club, opponent)),
  };
}

/** More than a season has. */
const mostGames = 99;

function countDefeatsInARow(career: Career): number {
  const form = listHisResults(career, mostGames).map((game) => resultOf(career.club, game));
  const end = form.findIndex((letter) => letter !== "M");
  return end < 0 ? form.length : end;
}

function isTitleOpen(career: Career): boolean {
  const { club } = career;
  const { split } = getMyLeagueGroup(career);
  const rounds = getMyLeagueRounds(career);
  const [leader, ...others] = getMyLeagueTable(career);
  if (!leader || (split && !split.top.includes(club))) return false;
  const canGain = (perGame: number, { pts, p }: typeof leader): boolean =>
    pts + perGame * (rounds - p) >= leader.pts;
  if (leader.club === club) return others.some((row) => canGain(3, row));
  // further behind, he would only be laughed at
  return others.some((row) => row.club === club && canGain(1, row));
}

function isTargetOpen(career: Career): boolean {
  const { club, goal } = career;
  const table = getMyLeagueTable(career);
  const own = table.find((row) => row.club === club);
  const other = table[goal.target - 1];
  return !own || !other || own.pts + 3 * (getMyLeagueRounds(career) - own.p) >= other.pts;
}

/** Reporters wait so many weeks before they ask about the same man again. */
const weeksOfPeace = 4;

function listAnswered(career: Career, key: WeekKey): readonly PressTopic[] {
  const { last, topics = [] } = career.press ?? {};
  return last !== undefined && weeksBetween(career, last, key) < weeksOfPeace ? topics : [];
}

export function wasAskedAbout(career: Career, id: PlayerId, key: WeekKey): boolean {
  const asked = career.press?.asked?.[id];
  return asked !== undefined && weeksBetween(career, asked, key) < weeksOfPeace;
}

/** This week or last: nobody asks for reinforcements with the new man at the next table. */
function hasSignedStarter(career: Career): boolean {
  const { transfers, club, round } = career;
  return transfers.moves.some((move) => {
    if (move.to !== club || move.from === club || move.round < round - 1) return false;
    const player = findOwnPlayer(career, move.player);
    return player !== undefined && ["yildiz", "ilk11"].includes(getPlayerSquadStatus(career, player));
  });
}

/** After which a man without a game is nobody's talk. */
const roundsToPlay = 10;

/** The best of those who want to leave; the papers don't care about reserves, nor ask what the transfer list tells. */
function findWantaway(career: Career, key: WeekKey): NamedPlayer | undefined {
  const { people, season } = career;
  const isLastWindowShut = isWinterPeriod(career) && !currentTransferWindow(career);
  const leaving = getOwnSquad(career).filter((player) => {
    const mind = people?.minds[player.id];
    if (!(mind?.out || mind?.ask?.kind === "leave") || wasAskedAbout(career, player.id, key)) return false;
    if (isTransferListed(career, player.id)) return false;
    // nobody can be sold any more whose contract ends before the next window
    if (isLastWindowShut && isContractExpiring(career.contracts, player.id, season)) return false;
    const role = getPlayerSquadStatus(career, player);
    const isForgotten = role === "rotasyon" && career.round > roundsToPlay && !career.status[player.id]?.apps;
    return !isForgotten && !["genc", "yedek"].includes(role);
  });
  const rated = leaving.map((player) => ({ player, rating: rateMainRole(player, season) }));
  const best = rated.sort((a, b) => b.rating - a.rating)[0]?.player;
  return best && { id: best.id, name: best.name };
}

const weeksOfTalk = 3;

function findBrokenPromise(career: Career, key: WeekKey): NamedPlayer | undefined {
  const squad = new Set(getOwnSquad(career).map(({ id }) => id));
  const promise = career.people?.words.find(
    ({ state, end, player }) =>
      state === "broken" &&
      end !== undefined &&
      weeksBetween(career, end, key) <= weeksOfTalk &&
      squad.has(player) &&
      !wasAskedAbout(career, player, key),
  );
  return promise && { id: promise.player, name: promise.name };
}
