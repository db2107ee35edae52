/*
 * Decides which clubs of the manager's own country ask for him, keeps their offers in
 * `career.jobs` and closes them again. Offers arise in two ways: a batch is picked after he has
 * lost or left a job, or a single club that has just lost its coach tries its luck. An offer made
 * during the season carries `until`, and that field decides whether it can be declined here.
 * Letters in the inbox and talks in `career.offices` belong to the same club id, so closing an
 * offer has to settle all three.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { getLeagueRounds, isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { targetInReach } from "../../career/pyramid/targets.ts";
import { getMyRoundByWeek } from "../../career/pyramid/tier_weeks.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId, TierRound, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { drawClubsByInterest, jobInterestChance } from "../../world_data/people/job_interest.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { coachRandom, replaceInterim } from "./coach_posts.ts";
import { clubsUnderPressure, isStepUp, isWithinReach, jobMarketClubs } from "./job_market.ts";
import type { JobOffer } from "./records.ts";
import { scoreHonoursForJobOffers } from "./reputation.ts";

/** Who asks for a manager that lost or left his job during the season: two clubs in trouble, or at least one. */
export function pickJobOffersAfterExit(career: Career): JobOffer[] {
  const { round, club: own, rep, world } = career;
  // The seed depends only on the season and the round, so asking again in the same week draws the
  // same numbers. `>>> 0` turns the signed result of the XOR into an unsigned one.
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(round, 0x27d4eb2d)) >>> 0);
  const drawn = drawClubsByInterest(jobMarketClubs(career), own, rep, random, {
    keen: clubsUnderPressure(career),
    max: 2,
    only: true,
  });
  // The fallback looks at the last three rows of his own league in table order: in a table of 18
  // it tries place 16 first, then 17, then 18, skipping his own club and clubs without players.
  const last = getMyLeagueTable(career)
    .slice(-3)
    .find(({ club }) => club !== own && world.clubs[club]?.players.length);
  // The list stays empty only when nobody was drawn and none of those three rows fits.
  const clubs = drawn.length || !last ? drawn : [last.club];
  return clubs.map((club) => ({ club, round: round - 1 }));
}

/** So many letters fit on a desk. */
export const mostOffers = 4;

/** Weeks in which a club waits for an answer. */
export const weeksToAnswer = 2;

/** The league's last game before an offer of that week ends, as the manager counts them. */
export const lastGameToAnswer = (career: Career, week: Week): TierRound =>
  getMyRoundByWeek(career, Math.min(week + weeksToAnswer, getLeagueRounds(career)));

/** Whether a club that has just lost its coach, in a place of its league, asks for the manager. */
export function offerJobAfterSacking(
  career: Career,
  club: ClubId,
  week: Week,
  random: SeededRandom,
  pos?: number,
): boolean {
  const { rep, media = 0, jobs = [] } = career;
  const isFree = isUnemployed(career);
  const reputation = clubReputation(club);
  // Out of work, being within reach is enough. In office the club must also be a step up: in the
  // same tier, with his own club at 60, a club at 63 passes and one at 62 does not.
  if (!isWithinReach(career)(club) || (!isFree && !isStepUp(career, club, 3))) return false;
  // Both tests come before the draw, so a full desk or a second offer from the same club takes no
  // number from the caller's `random`.
  if (jobs.length >= mostOffers || jobs.some((offer) => offer.club === club)) return false;
  // Media standing scales the chance: at 10 the factor is 1.3, so 0.5 becomes 0.65.
  const chance = jobInterestChance(rep, reputation, scoreHonoursForJobOffers(career)) * (1 + 0.03 * media);
  if (random.next() >= chance) return false;

  const isAfterSeason = isSeasonOver(career);
  career.jobs = [...jobs, { club, round: week, ...lengthOfOffer(week, isAfterSeason, isFree) }];
  // Only a manager in office during the season gets a letter from here; in the other cases the
  // entry in `career.jobs` is all there is.
  if (!isAfterSeason && !isFree) sendOffer(career, club, week, pos);
  return true;
}

/**
 * Made in week 10 of a running season, an offer gets `until` 12. After the season there is no
 * deadline, and `poach` marks the man who still has a job.
 */
function lengthOfOffer(week: Week, isAfterSeason: boolean, isFree: boolean): Partial<JobOffer> {
  if (!isAfterSeason) return { until: week + weeksToAnswer };
  return isFree ? {} : { poach: true };
}

function sendOffer(career: Career, club: ClubId, week: Week, pos?: number): void {
  const values = {
    club: getClubName(club),
    pos: pos ?? 0,
    target: targetInReach(career, club).text,
    last: lastGameToAnswer(career, week),
  };
  // A missing place and 0 both lead to the sentence without a place, so the 0 put into `values` is
  // not shown.
  const standing = pos
    ? dualWith(
        "Kulüp ligde {pos}. sırada; senden beklentisi {target}.",
        "The club are {pos:th} in the league; their target is {target}.",
        values,
      )
    : dualWith("Kulübün senden beklentisi {target}.", "The club's target is {target}.", values);
  const limit = dualWith(
    "Teklif {last}. haftanın maçına kadar geçerli; kabul edersen sezonun geri kalanında {club} teknik direktörüsün.",
    "The offer stands until the week {last} game; accept and you manage {club} for the rest of the season.",
    values,
  );
  const title = dualWith("{club} seninle görüşmek istiyor", "{club} want to talk to you", values);
  const body = [
    dualWith(
      "Hocam, {club} yönetim kurulu teknik direktörüyle yollarını ayırdı ve koltuğu sana teklif ediyor.",
      "Boss, the {club} board have parted ways with their manager and are offering you the job.",
      values,
    ),
    `${standing} ${limit}`,
    dualText(
      "Masaya oturup şartları konuşabilir ya da teşekkür edip geri çevirebilirsin.",
      "You can sit down and talk terms, or thank them and decline.",
    ),
  ];
  // `job` ties the letter to the offer; `declineJobOffer` finds it by this id to set the verdict.
  pushInbox(career, week, "kulup", title, body, { club, job: club });
}

/** Ends an offer of the running season, by the manager's word or because he gave none. */
export function declineJobOffer(
  career: Career,
  club: ClubId,
  verdict: "rejected" | "expired" = "rejected",
): void {
  const { jobs = [], offices = [], round, inbox } = career;
  // Without an offer that has `until` nothing happens, so a second call for the same club neither
  // changes a letter nor touches the coach's post again.
  if (!jobs.some((offer) => offer.club === club && offer.until !== undefined)) return;
  keepOrDrop(
    career,
    "jobs",
    jobs.filter((offer) => offer.club !== club),
  );
  // Only talks about a job at this club go; a renewal with the same club would stay.
  keepOrDrop(
    career,
    "offices",
    offices.filter((talk) => talk.club !== club || talk.kind !== "job"),
  );
  // `??=` keeps a verdict that the letter already has.
  for (const letter of inbox) if (letter.job === club) letter.verdict ??= verdict;
  const random = coachRandom(career, Math.imul(round + 3, 0x2545f491));
  // The week handed on is the one before the current round, held at 0 so that round 0 does not
  // give -1.
  replaceInterim(career, club, Math.max(0, round - 1), random);
}

/** An empty list is stored as none. */
function keepOrDrop<Key extends "jobs" | "offices">(
  career: Career,
  key: Key,
  list: Career[Key] & object,
): void {
  if (list.length) career[key] = list;
  else delete career[key];
}

/** After the season he stays where he is; his own board's offer wants another answer. */
export function clearJobOffers(career: Career): void {
  // One renewal among the offers keeps both lists whole, with the offers of other clubs too.
  if (isUnemployed(career) || career.jobs?.some(({ renew }) => renew)) return;
  delete career.jobs;
  delete career.offices;
}
