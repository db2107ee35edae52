/*
 * Moves a manager to another club of the country by running a fixed list of steps over the career.
 * First the old club is dealt with: his stint is recorded, offers are settled, a successor is
 * appointed and what belongs to the club is removed. Then the arrival steps set up the new club,
 * and the last step fits him into the season under way. `career.club` changes in the middle of the
 * list, so the same call means the old club before that point and the new one after it.
 */
import { getCampaignWeek, openClubElection } from "../../club/board/elections.ts";
import { appointCoach, coachRandom, releaseCoach, replaceInterim } from "../../club/manager/coach_posts.ts";
import { describeManagerContract } from "../../club/manager/contract.ts";
import { hardBargainNote, type SignedTerms } from "../../club/manager/contract_talks.ts";
import { recordSeasonHistory } from "../../club/manager/history.ts";
import { advanceCupRounds } from "../../competitions/in_career/cup_rounds.ts";
import { postReturnLegNews } from "../../competitions/in_career/europe_letters.ts";
import { advanceEuropeanRounds } from "../../competitions/in_career/europe_rounds.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import { postOwnExit } from "../../media/news/coach_news.ts";
import { disownNews } from "../../media/news/items.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { leaveMarket } from "../../transfers/state.ts";
import { syncForeignLeagues } from "../../world_data/in_career/foreign_weeks.ts";
import { type Career, isUnemployed } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { isSeasonOver } from "../pyramid/league_format.ts";
import { getLeaguePosition } from "../pyramid/tables.ts";
import { adjustGoalForAmbition, targetInReach } from "../pyramid/targets.ts";
import { getMyLeagueResults } from "../pyramid/tiers.ts";
import { forgetAll } from "../session.ts";
import { type Arrival, arrival, arrivalAt } from "./arrive_at_club.ts";
import { runSteps, type Step } from "./steps.ts";

/**
 * Offers must be handled before `leaveClub`, which deletes `jobs`. The successor's letter is also
 * sent before it, so that it gets filed under the old club. `joinSeason` needs the new deal and
 * accounts, hence its place at the end.
 */
const steps: readonly Step<Arrival>[] = [
  endStint,
  fillOtherPosts,
  answerOffers,
  swapCoaches,
  leaveClub,
  ...arrival,
  joinSeason,
];

/** Between the last league round and a cup final he still belongs to his club. */
export const canChangeClub = (career: Career): boolean => !isSeasonOver(career) || career.close !== undefined;

/** To another club of the country. */
export function changeClub(career: Career, club: ClubId, signed: SignedTerms): boolean {
  const { jobs = [], world } = career;
  // An offer to renew comes from his own club and is no ground for a move.
  const isOffered = jobs.some((offer) => offer.club === club && !offer.renew);
  // The optional chain turns down both an unknown club and one whose list of players is empty.
  if (!isOffered || !world.clubs[club]?.players.length || !canChangeClub(career)) return false;
  runSteps(steps, career, arrivalAt(career, club, signed));
  return true;
}

/**
 * After the season its closing has already written the history, and a manager without a job had
 * his stint recorded when he left.
 */
export function endStint(career: Career, { week, isAfterSeason }: Arrival): void {
  if (isAfterSeason || isUnemployed(career)) return;
  // If he came before round 12 and goes before playing it, the week is 11 but the stint began at
  // 12; the maximum keeps the end from falling before the start.
  recordSeasonHistory(career, Math.max(career.stintFrom, week), { left: true });
}

/** Who had waited for him looks for somebody else. */
function fillOtherPosts(career: Career, { to, week }: Arrival): void {
  const random = coachRandom(career, Math.imul(career.round + 5, 0x1b873593));
  for (const { club } of career.jobs ?? []) if (club !== to) replaceInterim(career, club, week, random);
}

export function answerOffers({ inbox }: Career, { to }: Arrival): void {
  // A verdict given earlier stays, as `??=` fills in missing ones only.
  for (const letter of inbox) if (letter.job) letter.verdict ??= letter.job === to ? "accepted" : "expired";
}

function swapCoaches(career: Career, { from, to, week }: Arrival): void {
  const { coaches } = career.world;
  // The same round would give the same number as in `fillOtherPosts`; flipping the last bit sets
  // this draw apart.
  const random = coachRandom(career, Math.imul(career.round + 5, 0x1b873593) ^ 1);
  const successor = appointCoach(career, from, week, random);
  postOwnExit(career, week, successor.name);
  // A regular coach is released to look for work, an interim one just loses the post. The entry
  // goes in both cases, because the manager now holds the job himself.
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
  // Must run while `career.club` is still the old club, whose id is put on the letters.
  const { inbox, club, people } = career;
  for (const letter of inbox) {
    // Letters from earlier clubs keep their address, so a second move does not claim them.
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

/**
 * The literal types let `delete career[field]` be checked against the career's optional fields. A
 * new optional field that is tied to one club belongs in this list, or it would follow him to the
 * next.
 */
const ofTheClub = [
  ...(["sacked", "quit", "expired", "deal", "jobs", "offices"] as const),
  ...(["lineup", "cupLineup", "captain", "takers", "focus"] as const),
  ...(["u19", "vision", "affiliate", "affiliatePaid", "scouting", "asked", "election"] as const),
  ...(["press", "echoes"] as const),
  ...(["cupNext", "euroNext", "contiNext"] as const),
];

/** The budgets of a new season come with it. */
function joinSeason(career: Career, { to, terms, walkedOut, week, isAfterSeason }: Arrival): void {
  // Set before the early return, because the target agreed after a season has to hold for the next
  // one.
  career.goal = adjustGoalForAmbition(targetInReach(career, to), terms.ambition, to);
  if (isAfterSeason) return;
  const { fin, deal } = career;
  // `leaveClub` has removed the pending ties, so the competitions are brought up to date for the
  // new club, which may have a tie of its own waiting.
  advanceCupRounds(career);
  postReturnLegNews(career);
  advanceEuropeanRounds(career);
  syncForeignLeagues(career);
  // The offer's budget is a lower bound: accounts of 3 with 5 promised give 5, while accounts of 8
  // stay at 8.
  fin.transferBudget = Math.max(fin.transferBudget, terms.budget);
  const values = {
    club: getClubName(to),
    pos: getLeaguePosition(career),
    target: career.goal.text,
    contract: describeManagerContract(deal!),
  };
  pushInbox(career, week, "yonetim", dualText("Hoş geldin hocam", "Welcome, boss"), [
    ...(getMyLeagueResults(career).length === 0
      ? [
          dualWith("{club} ailesine hoş geldin.", "Welcome to the {club} family.", values),
          dualWith(
            "Bu sezon senden beklentimiz: {goal}. Sözleşmen {contract}.",
            "What we expect this season: {goal}. Your contract {contract}.",
            { goal: career.goal.text, contract: values.contract },
          ),
        ]
      : [
          dualWith(
            "{club} ailesine hoş geldin. Takım {pos}. sırada; sezonun geri kalanında hedefimiz {target}. Sözleşmen {contract}.",
            "Welcome to the {club} family. The team is {pos:th}; for the rest of the season our target is {target}. Your contract {contract}.",
            values,
          ),
        ]),
    ...(walkedOut ? [hardBargainNote()] : []),
    dualText(
      "Kadroyu yardımcı antrenörünle tanı, taktiği maç öncesi tahtada kur. Kolay gelsin.",
      "Get to know the squad with your assistant and set the tactics on the board before kick-off. Good luck.",
    ),
  ]);
  // The old club's election was dropped on leaving; if the campaign weeks have begun, the new
  // club's has to be opened here.
  if (week >= getCampaignWeek(career)) openClubElection(career, week);
}
