import { settleChairmanVows } from "../../club/board/chairman.ts";
import { addBoardBonus, newBoard } from "../../club/board/confidence.ts";
import { difficultyOf } from "../../club/board/difficulty.ts";
import { getCampaignWeek, openClubElection } from "../../club/board/elections.ts";
import { prepareClub } from "../../club/first_day.ts";
import { computeFavouriteClubBonus } from "../../club/manager/coach_card.ts";
import { appointCoach, coachRandom, releaseCoach, replaceInterim } from "../../club/manager/coach_posts.ts";
import { datedManagerDeal, describeManagerContract } from "../../club/manager/contract.ts";
import {
  buildJobTalkChair,
  findContractTalk,
  hardBargainNote,
  penalizeHardBargain,
  type SignedTerms,
} from "../../club/manager/contract_talks.ts";
import { recordSeasonHistory } from "../../club/manager/history.ts";
import { advanceCupRounds } from "../../competitions/in_career/cup_rounds.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import { postOwnArrival, postOwnExit } from "../../media/news/coach_news.ts";
import { disownNews } from "../../media/news/items.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { leaveMarket } from "../../transfers/state.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { newFamiliarity, tacticSignature } from "../../world_data/people/familiarity.ts";
import { type Career, isUnemployed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { newClubAccounts } from "../money/accounts.ts";
import { generateSponsorDeals } from "../money/sponsors.ts";
import { isSeasonOver } from "../pyramid/league_format.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import { adjustGoalForAmbition, computeClubSeasonTarget } from "../pyramid/targets.ts";
import { forgetAll } from "../session.ts";
import { makeTacticsForStyle } from "../squad/match_teams.ts";
import { getOwnSquad } from "../whereabouts.ts";
import { runSteps, type Step } from "./steps.ts";

/** What the steps of a change hand on. */
interface ChangeRun extends SignedTerms {
  from: ClubId;
  to: ClubId;
  /** the last one played */
  week: Week;
  hadJob: boolean;
  /** he begins with the new season */
  isAfterSeason: boolean;
}

const steps: readonly Step<ChangeRun>[] = [
  endStint,
  fillOtherPosts,
  answerOffers,
  swapCoaches,
  leaveClub,
  signContract,
  meetBoard,
  meetSquad,
  meetPeople,
  tellPaper,
  joinSeason,
];

/** Between the last league round and a cup final he still belongs to his club. */
export const canChangeClub = (career: Career): boolean => !isSeasonOver(career) || career.close !== undefined;

/** The manager takes a club's offer, as it was made or on the terms of a talk. False: he could not. */
export function takeJob(career: Career, club: ClubId, signed = firstOffer(career, club)): boolean {
  const { jobs = [], world, round } = career;
  const isOffered = jobs.some((offer) => offer.club === club && !offer.renew);
  if (!isOffered || !world.clubs[club]?.players.length || !canChangeClub(career)) return false;
  const week = Math.max(0, round - 1);
  runSteps(steps, career, {
    ...signed,
    from: career.club,
    to: club,
    week,
    hadJob: !isUnemployed(career),
    isAfterSeason: isSeasonOver(career),
  });
  return true;
}

/** It stands even after the chairman has left the table. */
function firstOffer(career: Career, club: ClubId): SignedTerms {
  const talk = findContractTalk(career, club, "job");
  const { offer: terms } = talk?.chair ?? buildJobTalkChair(career, club);
  return { terms, walkedOut: talk?.end === "walked" };
}

function endStint(career: Career, { week, isAfterSeason }: ChangeRun): void {
  postOwnExit(career, week);
  if (isAfterSeason || isUnemployed(career)) return;
  recordSeasonHistory(career, Math.max(career.stintFrom, week), { left: true });
}

/** Who had waited for him looks for somebody else. */
function fillOtherPosts(career: Career, { to, week }: ChangeRun): void {
  const random = coachRandom(career, Math.imul(career.round + 5, 0x1b873593));
  for (const { club } of career.jobs ?? []) if (club !== to) replaceInterim(career, club, week, random);
}

function answerOffers({ inbox }: Career, { to }: ChangeRun): void {
  for (const letter of inbox) if (letter.job) letter.verdict ??= letter.job === to ? "accepted" : "expired";
}

function swapCoaches(career: Career, { from, to, week }: ChangeRun): void {
  const { coaches } = career.world;
  const random = coachRandom(career, Math.imul(career.round + 5, 0x1b873593) ^ 1);
  const successor = appointCoach(career, from, week, random);
  if (coaches[to] && !coaches[to].interim) releaseCoach(career, to, week, "left");
  delete coaches[to];
  const values = { club: getClubName(from), coach: successor.name };
  const title = dualWith("{club} yeni teknik direktörünü buldu", "{club} find a new manager", values);
  pushInbox(career, week, "basin", title, [
    dualWith("{club}, {coach} ile anlaştı.", "{club} have appointed {coach}.", values),
  ]);
}

/** What belongs to the club stays behind, also the games that it still has to play. */
export function leaveClub(career: Career): void {
  const { inbox, club, people } = career;
  for (const letter of inbox) {
    letter.to ??= club;
    if (letter.offer !== undefined || letter.renew) letter.verdict ??= "expired";
  }
  for (const field of ofTheClub) delete career[field];
  career.locks = {};
  career.growth = {};
  // his word counts everywhere
  if (people) career.people = { trust: people.trust, minds: {}, words: [], nextId: 1 };
  leaveMarket(career);
  disownNews(career);
  forgetAll(career);
}

const ofTheClub = [
  ...(["sacked", "quit", "expired", "deal", "jobs", "offices"] as const),
  ...(["lineup", "cupLineup", "captain", "takers", "focus"] as const),
  ...(["u19", "vision", "affiliate", "affiliatePaid", "scouting", "asked", "election"] as const),
  ...(["press", "echoes"] as const),
  ...(["cupNext", "euroNext", "contiNext"] as const),
];

function signContract(career: Career, { to, terms, isAfterSeason }: ChangeRun): void {
  const { season, round } = career;
  career.club = to;
  career.deal = datedManagerDeal(terms, isAfterSeason ? season + 1 : season);
  career.stintFrom = isAfterSeason ? 1 : round;
}

function meetBoard(career: Career, { to, walkedOut }: ChangeRun): void {
  const { ease, money } = difficultyOf(career);
  career.board = newBoard(ease);
  addBoardBonus(career, computeFavouriteClubBonus(career.coach, to));
  settleChairmanVows(career, to, true);
  if (walkedOut) penalizeHardBargain(career);
  career.fin = newClubAccounts(to, money);
  career.fin.deals = generateSponsorDeals(career);
}

function meetSquad(career: Career, { to }: ChangeRun): void {
  career.tactics = makeTacticsForStyle(career.coach, career.world.clubs[to]!.style);
  const squad = getOwnSquad(career).map(({ id }) => id);
  career.fam = newFamiliarity(tacticSignature(career.tactics), squad);
}

function meetPeople(career: Career): void {
  prepareClub(career);
}

function tellPaper(career: Career, { week, from, hadJob }: ChangeRun): void {
  postOwnArrival(career, week, hadJob ? from : undefined);
}

/** The target and the budgets of a new season come with it. */
function joinSeason(career: Career, { to, terms, walkedOut, week, isAfterSeason }: ChangeRun): void {
  if (isAfterSeason) return;
  const { fin, deal } = career;
  advanceCupRounds(career);
  advanceEuropeanRounds(career);
  syncForeignLeagues(career);
  career.goal = adjustGoalForAmbition(computeClubSeasonTarget(career, to), terms.ambition, to);
  fin.transferBudget = Math.max(fin.transferBudget, terms.budget);
  const values = {
    club: getClubName(to),
    pos: getLeaguePosition(career),
    target: career.goal.text,
    contract: describeManagerContract(deal!),
  };
  pushInbox(career, week, "yonetim", dualText("Hoş geldin hocam", "Welcome, boss"), [
    dualWith(
      "{club} ailesine hoş geldin. Takım {pos}. sırada; sezonun geri kalanında hedefimiz {target}. Sözleşmen {contract}.",
      "Welcome to the {club} family. The team is {pos:th}; for the rest of the season our target is {target}. Your contract {contract}.",
      values,
    ),
    ...(walkedOut ? [hardBargainNote()] : []),
    dualText(
      "Kadroyu yardımcı antrenörünle tanı, taktiği maç öncesi tahtada kur. Kolay gelsin.",
      "Get to know the squad with your assistant and set the tactics on the board before kick-off. Good luck.",
    ),
  ]);
  if (week >= getCampaignWeek(career)) openClubElection(career, week);
}
