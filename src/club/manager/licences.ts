/*
 * Moves the manager up the licence ladder and lets his skills grow from a season's work. A course
 * goes through three stages: a letter offers it, enrolling copies it onto the coach card, and the
 * first yearly step of a later season ends it and offers the next. The report at the season's end
 * is separate and rests on the recorded deeds, clean sheets and morale. Both replace
 * `career.coach` with a new card, so a reference to the card taken earlier goes stale.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { coachSkillNames } from "./coach_card.ts";
import { type CoachingYear, growCoachSkills } from "./coach_growth.ts";
import {
  coachLicences,
  completeLicenceCourse,
  computeAgeOnDate,
  findNextAllowedLicence,
  nextLicence,
} from "./coach_licences.ts";
import { listHisLeagueGames } from "./history.ts";
import { changeReputation } from "./reputation.ts";

/* How the manager learns: a course a season, and from what he did. */

/** The federation offers the next licence, if he is old enough for it. */
export function offerLicenceCourse(career: Career, week: Week): void {
  const { coach, season } = career;
  // A course still on the card blocks the next offer, so the old one has to be ended first.
  if (!coach || coach.course) return;
  // His age is taken on 1 July of the season: born on 2007-07-02, he still counts as 18 in 2026.
  const licence = findNextAllowedLicence(coach, computeAgeOnDate(coach.born, `${season}-07-01`));
  if (!licence) return;
  // The entries hold totals for each licence, so the letter names the difference: with pools of 10
  // and 16 it would promise 6 points.
  const [held, next] = [coachLicences[coach.licence], coachLicences[licence]];
  const values = {
    licence: next.title,
    season: seasonLabel(season),
    rep: next.rep - held.rep,
    points: next.pool - held.pool,
  };
  const title = dualWith("{licence} kursu açılıyor", "{licence} course opening", values);
  pushInbox(
    career,
    week,
    "tff",
    title,
    [
      dualWith(
        "Federasyonun antrenör eğitim kurulu {season} döneminin {licence} kursunu açıyor. Kurs sezon boyunca hafta arası derslerle sürer, sezonun sonunda sınavla biter; belge hemen ardından gelir.",
        "The federation's coach education board is opening the {season} {licence} course. Classes run midweek all season, with an exam at the end; the certificate arrives soon after.",
        values,
      ),
      dualWith(
        "Yeni lisans itibarına +{rep} katar, antrenörlük karnene dağıtacağın {points} puan getirir. Lisanslar sırayla alınır; her sezon bir kurs.",
        "The new licence adds +{rep} reputation and {points} points for your coaching report. Licences come in order; one course per season.",
        values,
      ),
    ],
    { course: { licence, season } },
  );
}

/** Gives the reason when there is no place for him. */
export function enrolCourse(career: Career, letterId: number): DualTextMarker | undefined {
  const { inbox, coach, season } = career;
  const letter = inbox.find(({ id }) => id === letterId);
  const course = letter?.course;
  if (!course || !coach) return dualText("Kurs bulunamadı.", "Course not found.");
  // Three things close a letter: a new season, a verdict already given, and the end of the running
  // season. This keeps an old letter from starting a course in the wrong year.
  if (course.season !== season || letter.verdict || isSeasonOver(career)) {
    return dualText("Bu kursun kaydı kapandı.", "Enrolment for this course has closed.");
  }
  if (coach.course) return dualText("Zaten bir kurstasın.", "You are already on a course.");
  // Checked against the card as it is now, since the letter only tells what was next when it was
  // written.
  if (course.licence !== nextLicence(coach.licence)) {
    return dualText("Lisanslar sırayla alınır.", "Licences are taken in order.");
  }
  // A copy, so that the card and the letter do not share one object.
  coach.course = { ...course };
  letter.verdict = "accepted";
  return undefined;
}

/** With the new season: the certificate of the last course, and the next offer. */
export function processLicenceCourses(career: Career): void {
  const { coach, season } = career;
  if (!coach) return;
  // Ending comes before offering: the offer is skipped while a course is on the card, and the next
  // licence depends on the one just gained. The strict comparison leaves a course of the running
  // season alone.
  if (coach.course && coach.course.season < season) endCourse(career);
  offerLicenceCourse(career, 0);
}

function endCourse(career: Career): void {
  const result = completeLicenceCourse(career.coach!);
  if (!result) {
    // With no result the course is still taken off, or it would block every later offer.
    delete career.coach!.course;
    return;
  }
  const { card, rep } = result;
  // The new card is stored first; the reputation is changed on the career, not on the card.
  career.coach = card;
  changeReputation(career, rep);
  // with those that he has not spent yet
  const values = { licence: coachLicences[card.licence].title, rep, points: card.spare! };
  const title = dualWith("{licence} belgen geldi", "Your {licence} has arrived", values);
  pushInbox(
    career,
    0,
    "tff",
    title,
    [
      dualWith(
        "Tebrikler hocam, {licence} sınavını geçtin; belgen ekte. Artık {licence} sahibisin.",
        "Congratulations, boss: you passed the {licence} exam and your certificate is attached. You now hold the {licence}.",
        values,
      ),
      dualWith(
        "İtibarına +{rep} eklendi. Antrenörlük karnende dağıtacağın {points} puan var: profilindeki Antrenörlük bölümünden dağıt.",
        "+{rep} reputation added. You have {points} points to spend on your coaching report, from the Coaching section of your profile.",
        values,
      ),
    ],
    { tag: "licence" },
  );
}

/** At the season's end his assistant tells what he has become better at. */
export function sendCoachingReport(career: Career, week: Week): void {
  const { coach, deeds } = career;
  // Without a card, recorded deeds or a job there is neither growth nor a letter.
  if (!coach || !deeds || isUnemployed(career)) return;
  const { card, ups } = growCoachSkills(coach, deeds, coachingYear(career));
  // Stored before looking at `ups`, so what the new card holds is kept even in a season when no
  // skill rose.
  career.coach = card;
  if (!ups.length) {
    pushInbox(
      career,
      week,
      "yardimci",
      dualText("Sezonun antrenörlük karnesi", "Your coaching report for the season"),
      [
        dualText(
          "Bu sezon antrenörlük özelliklerin yerinde saydı. Bir antrenmana haftalarca yüklenmek, gençlere süre vermek, soyunma odasını ayağa kaldırmak seni geliştirir.",
          "Your coaching attributes stood still this season. Weeks of focused training, minutes for youngsters and rousing the dressing room will improve you.",
        ),
      ],
    );
    return;
  }
  pushInbox(
    career,
    week,
    "yardimci",
    dualText("Hocam, sen de geliştin", "Boss, you've improved too"),
    [
      dualText(
        "Bu sezon yalnız oyuncular değil, sen de geliştin. Antrenörlük dosyana işledim:",
        "It wasn't just the players who improved this season, you did too. I've updated your coaching file:",
      ),
      ...ups.map(({ skill, from, to, why }) => `${coachSkillNames[skill]} ${from} → ${to}: ${why}.`),
      dualText(
        "Ne yaparsan onda ustalaşırsın; dosyan profilinde.",
        "You master what you practise; your file is in your profile.",
      ),
    ],
    { tag: "coaching" },
  );
}

function coachingYear(career: Career): CoachingYear {
  const { club, season, status } = career;
  // `score` has the home side's goals first, so this reads what the opponents scored: index 1 when
  // his club was at home, index 0 when it was away. A 2-0 at home and a 0-2 away both count as
  // clean sheets.
  const clean = listHisLeagueGames(career).filter(({ home, score }) => score[home === club ? 1 : 0] === 0);
  const squad = getOwnSquad(career);
  // A player without a recorded morale counts as 0 and pulls the average down: 60, 80 and one
  // missing give 140 / 3, about 46.7.
  const morale = squad.reduce((sum, { id }) => sum + (status[id]?.morale ?? 0), 0);
  // The divisor is at least 1, so an empty squad gives 0 instead of NaN.
  return { season, clean: clean.length, morale: morale / Math.max(1, squad.length) };
}
