/*
 * Decides whether the manager can ask another club for its job, and settles the application within
 * the same call. getApplicationStatus rules clubs out and gives the ground on which one is open;
 * applyToClub checks it, records the application, draws for a press leak and then for the answer,
 * and ends in refuse or invite, which both write to the inbox. Success only lists an offer in
 * career.jobs; the manager's own club stays as it is. The career passed in is changed in place,
 * and a recorded application closes that club to him until the season changes.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { computeGroupTable } from "../../career/pyramid/tables.ts";
import { computeClubSeasonTarget } from "../../career/pyramid/targets.ts";
import { findGroupOfClub } from "../../career/pyramid/tiers.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId, Week } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { jobInterest } from "../../world_data/people/job_interest.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { addBoardBonus } from "../board/confidence.ts";
import { sackCoachForInterim } from "./coach_changes.ts";
import { hasNewCoach, isInForm, isWithinReach } from "./job_market.ts";
import { lastGameToAnswer, weeksToAnswer } from "./job_offers.ts";
import type { JobApplication } from "./records.ts";
import { scoreHonoursForJobOffers } from "./reputation.ts";

/* The manager need not wait until he is called. */

/** A club without a coach, or one that may soon be. */
export type ApplicationStatus = "vacant" | "shaky";

/** The season's first weeks say little about a coach. */
const firstShakyRound = 6;

/** Whether and why he can apply to a club of his country. */
export function getApplicationStatus(career: Career, club: ClubId): ApplicationStatus | undefined {
  const { world, jobs = [], round } = career;
  const group = findGroupOfClub(career, club);
  if (club === career.club || !group || !world.clubs[club] || !isWithinReach(career)(club)) return undefined;
  // A standing offer or an application of this season closes the club, so the same job can't be
  // asked for twice.
  if (jobs.some((offer) => offer.club === club) || findApplication(career, club)) return undefined;
  const coach = world.coaches[club];
  // A caretaker counts as no coach. This comes before hasNewCoach, so a club under a caretaker is
  // vacant whatever that check would say.
  if (!coach || coach.interim) return "vacant";
  if (hasNewCoach(career, club)) return undefined;
  // The target is worked out from a copy without `close`, so the result can't depend on it.
  const { close: _, ...running } = career;
  const table = computeGroupTable(group);
  const place = table.findIndex((row) => row.club === club) + 1;
  const gap = place - computeClubSeasonTarget(running, club).target;
  // The gap needed grows with the table but never falls below 4. With 20 clubs it is 5, so a club
  // with target 8 must be 13th or lower; with 12 clubs a quarter would be 3, and 4 applies.
  const isFarBehind = gap >= Math.max(4, Math.round(table.length / 4));
  return round >= firstShakyRound && isFarBehind && !isInForm(career, club) ? "shaky" : undefined;
}

/** This season's. */
export function findApplication({ applied = [], season }: Career, club: ClubId): JobApplication | undefined {
  // The season is compared because nothing here removes older entries from the list; last season's
  // application must not block a new one.
  return applied.find((application) => application.club === club && application.season === season);
}

export interface ApplicationAnswer {
  ok: boolean;
  text: DualTextMarker;
}

/**
 * `ok` is false both when he can't apply and when he is turned down. Only the second leaves a
 * record and an inbox message.
 */
export function applyToClub(career: Career, club: ClubId): ApplicationAnswer {
  const status = getApplicationStatus(career, club);
  if (!status) {
    return {
      ok: false,
      text: dualText("Bu kulübe şu an başvurulamaz.", "You can't apply to this club right now."),
    };
  }
  const { season, round, rep } = career;
  // Season, club and round fix the seed, so repeating the same application in the same round draws
  // the same numbers. `>>> 0` makes the signed result of the XOR unsigned.
  const salt = hashString(club) ^ Math.imul(round + 11, 0x9e3779b1);
  const random = new SeededRandom((getSeasonSeed(career) ^ salt) >>> 0);
  const application: JobApplication = { club, season };
  // Recorded before the draws, so a refusal uses up the season's application too. The list holds
  // this very object, which is why setting `ok` on it further down is enough.
  career.applied = [...(career.applied ?? []), application];
  // The week just played: 9 in round 10. Round 0 gives 0 instead of -1.
  const week = Math.max(0, round - 1);
  // A leak can happen whether or not the club says yes. An unemployed manager has no board to
  // upset and draws no number here, so his first draw already decides the answer.
  if (!isUnemployed(career) && random.next() < 0.25) leak(career, club, week);
  // With a reputation of 50, a club of 58 is still within his class and one of 59 is too big.
  const isTooBig = clubReputation(club) > rep + 8;
  if (random.next() >= chanceOf(career, club, status, isTooBig)) {
    const text = isTooBig
      ? dualText(
          "Yönetim daha tecrübeli, kupalı bir isim arıyor.",
          "The board want a more experienced name with trophies.",
        )
      : reasons[status]();
    refuse(career, club, week, text);
    return { ok: false, text };
  }
  application.ok = true;
  invite(career, club, week, status);
  return {
    ok: true,
    text: dualText(
      "Başvurun kabul edildi: koltuk masada.",
      "Your application was accepted: the job is on the table.",
    ),
  };
}

/**
 * For a vacant post with interest 0.5, two honours points and media 1, the chance is (0.25 + 0.3 +
 * 0.08) * 1.03, about 0.65. A shaky club starts lower, at 0.1 + 0.225, as it still has a coach. A
 * club too big for him skips all this and gives 3 in 100; elsewhere 0.9 is the ceiling.
 */
function chanceOf(career: Career, club: ClubId, status: ApplicationStatus, isTooBig: boolean): number {
  if (isTooBig) return 0.03;
  const { rep, media = 0 } = career;
  const interest = jobInterest(rep, clubReputation(club));
  // Points beyond 6 add nothing, so honours bring 0.24 at most.
  const honours = 0.04 * Math.min(6, scoreHonoursForJobOffers(career));
  const chance = status === "vacant" ? 0.25 + 0.6 * interest : 0.1 + 0.45 * interest;
  return Math.min(0.9, (chance + honours) * (1 + 0.03 * media));
}

function leak(career: Career, club: ClubId, week: Week): void {
  addBoardBonus(career, -6);
  const values = { manager: career.manager, club: getClubName(club) };
  const title = dualWith(
    "Manşet: {manager} {club:dat} göz kırptı",
    "Headline: {manager} flirts with {club}",
    values,
  );
  pushInbox(career, week, "basin", title, [
    dualWith(
      "Hocanın {club:dat} başvurduğu basına sızdı. Yönetim rahatsız; taraftar soruyor: kalacak mı, gidecek mi?",
      "Word has leaked that the manager applied to {club}. The board are unhappy; the fans are asking: staying or going?",
      values,
    ),
  ]);
}

/**
 * Keyed by status, so a new status without a reason doesn't compile. They are used only when the
 * club isn't too big for him.
 */
const reasons: Readonly<Record<ApplicationStatus, () => DualTextMarker>> = {
  shaky: () =>
    dualText(
      "Yönetim şimdilik hocasının arkasında duruyor.",
      "The board are standing by their manager for now.",
    ),
  vacant: () =>
    dualText("Yönetim başka bir adayla anlaştı.", "The board have agreed terms with another candidate."),
};

function refuse(career: Career, club: ClubId, week: Week, reason: DualTextMarker): void {
  const title = dualWith("{club} başvuruna cevap verdi", "{club} have answered your application", {
    club: getClubName(club),
  });
  const thanks = dualText(
    "Başvurun için teşekkür ederiz hocam; bu sefer olmadı.",
    "Thank you for your application, boss; not this time.",
  );
  pushInbox(career, week, "kulup", title, [thanks, reason], { club });
}

function invite(career: Career, club: ClubId, week: Week, status: ApplicationStatus): void {
  // A shaky club still has its coach; he has to go before the job can be offered.
  if (status === "shaky") sackCoachForInterim(career, club, week);
  const isAfterSeason = isSeasonOver(career);
  const until = week + weeksToAnswer;
  // After the season the offer gets no `until` at all, since spreading `false` adds no key. During
  // it, the last week is counted from the week of the offer, and the letter below makes the same
  // distinction.
  career.jobs = [...(career.jobs ?? []), { club, round: week, ...(!isAfterSeason && { until }) }];
  const title = dualWith("{club} seni masaya çağırıyor", "{club} invite you to the table", {
    club: getClubName(club),
  });
  const body = [
    status === "shaky"
      ? dualText(
          "Hocam, başvurun yönetim kurulunda olumlu karşılandı. Kulüp teknik direktörüyle yollarını ayırdı; koltuk senin olabilir.",
          "Boss, the board welcomed your application. The club have parted ways with their manager; the job is yours if you want it.",
        )
      : dualText(
          "Hocam, başvurun yönetim kurulunda olumlu karşılandı. Koltuk senin olabilir.",
          "Boss, the board welcomed your application. The job is yours if you want it.",
        ),
    isAfterSeason
      ? dualText(
          "Şartları iş teklifleri ekranında konuşabiliriz.",
          "We can talk terms on the job offers screen.",
        )
      : dualWith(
          "Teklif {last}. haftanın maçına kadar geçerli.",
          "The offer stands until the week {last} game.",
          { last: lastGameToAnswer(career, week) },
        ),
  ];
  // `job` ties the letter to the offer; a refusal carries only `club`.
  pushInbox(career, week, "kulup", title, body, { club, job: club });
}
