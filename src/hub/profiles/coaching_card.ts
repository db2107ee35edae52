/*
 * Turns the manager's coach record into one section of HTML: who he is, a row for each skill, what
 * rose last and the way to his next licence. `renderCoachingCard` reads `coach` and `season` from
 * the career and hands them to small helpers that each return a piece of markup. The count of
 * unspent points, `spare`, steers three places at once: the tag in the header, the plus keys in
 * the rows and the text below them. Nothing here changes the career; the buttons carry data
 * attributes that name the skill or the letter they act on.
 */
import "./coaching_card.css";
import type { Career } from "../../career/career.ts";
import { isInboxItemActionable } from "../../career/inbox.ts";
import { careerSeasonName } from "../../career/past_seasons.ts";
import { coachSkillIds, coachSkillNames, coachSkillNotes } from "../../club/manager/coach_card.ts";
import {
  coachLicences,
  computeAgeOnDate,
  findNextAllowedLicence,
  nextLicence,
} from "../../club/manager/coach_licences.ts";
import type { CoachCard, CoachSkill } from "../../club/manager/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { tacticPresetName } from "../../model/tactics.ts";
import { ageText } from "../frame/people.ts";
import { computeManagerAge } from "../manager_age.ts";

/**
 * At this value a row loses its plus key, and its progress towards the next point is shown as 0.
 */
const highestSkill = 20;
/** Of every skill; a card shows it apart from what he has learnt. */
const freeSkill = 7;

/** What he can do as a coach, what rose last, and points to spend after a new licence. */
export function renderCoachingCard(career: Career): string {
  const { coach, season } = career;
  const title = translate("Antrenörlük karnesi", "Coaching report");
  if (!coach) {
    const none = translate(
      "Bu kariyer hoca dosyasından önce başladı: antrenörlük özellikleri yok.",
      "This career began before manager files: no coaching attributes.",
    );
    return `<section class="coaching card paper"><p class="mg-none">${none}</p></section>`;
  }
  // `spare` may be absent and then counts as 0. `skillRow` and `lastProgress` use the same
  // default, so tag, keys and text agree.
  const { spare = 0, licence, born } = coach;
  // the age that counts for a licence
  const ageInJuly = computeAgeOnDate(born, `${season}-07-01`);
  const points =
    spare > 0
      ? `<b class="tag warn">${translateWith("{n} puan boşta", "{n} {n:point|points} to spend", { n: spare })}</b>`
      : "";
  return `<section class="coaching card paper scroll" tabindex="0" aria-label="${title}">
    <header><h2 class="heading">${title}</h2>${points}<b class="licence">${escapeHtml(coachLicences[licence].title)}</b></header>
    <p class="who small soft">${aboutCoach(coach, computeManagerAge(career))}</p>
    <ul>${coachSkillIds.map((skill) => skillRow(coach, skill)).join("")}</ul>
    <p class="last">${lastProgress(career, coach)}</p>
    ${courseLine(career, coach, ageInJuly)}
  </section>`;
}

/**
 * Style, age and favourite club may each be missing. Without a style the text falls back to the
 * club's game; the other two leave a falsy item that the filter drops, so no stray separator
 * appears.
 */
function aboutCoach({ style, fav }: CoachCard, age: number | undefined): string {
  const game = style
    ? translateWith("oyun anlayışı: {style}", "style: {style}", { style: tacticPresetName(style) })
    : translate("oyun anlayışı: kulübün oyunu", "style: the club's game");
  // The club's name comes as markup and must not be escaped again, so escaping is done item by
  // item and not on the joined text.
  const items = [
    age !== undefined && ageText(age),
    escapeHtml(game),
    fav && translateWith("{club} taraftarı", "{club} fan", { club: clubNameMarkup(fav) }),
  ];
  return items.filter(Boolean).join(" · ");
}

/**
 * The order of the cases matters: a course under way hides any offer, the highest licence gives no
 * line at all, an open letter gives a key to it, and only then comes the general hint.
 */
function courseLine(career: Career, card: CoachCard, age: number | undefined): string {
  const { course, licence } = card;
  // `rest` goes in unescaped because it may hold a button; it also brings its own punctuation.
  const line = (label: string, of: typeof licence, rest: string): string =>
    `<p class="course">${label}: <b>${escapeHtml(coachLicences[of].title)}</b>${rest}</p>`;
  if (course) {
    const exam = translate(
      "Sezonun sonunda sınav, hemen ardından belge.",
      "Exam at the end of the season, certificate soon after.",
    );
    return line(translate("Kursta", "On course"), course.licence, `. ${exam}`);
  }
  const next = nextLicence(licence);
  if (!next) return "";
  // Takes the first letter that is about a course and can still be acted on, so an old invitation
  // does not offer a key.
  const offer = career.inbox.find((letter) => letter.course && isInboxItemActionable(career, letter));
  if (offer) {
    const key = `<button type="button" class="key small" data-mail-to="${offer.id}">${translate("Kayıt açık", "Enrolment is open")}</button>`;
    return line(translate("Sıradaki", "Next up"), next, ` ${key}`);
  }
  // Worked out with his age on 1 July of the season, not today's age. When no licence is allowed
  // yet, the text names the minimum age of the next one.
  const isAllowed = findNextAllowedLicence(card, age) !== undefined;
  const how = isAllowed
    ? `. ${translate("Federasyon her sezon kursu açar; gelen kutusundan yazıl.", "The federation opens a course every season; enrol from your inbox.")}`
    : `, ${translateWith("{age} yaşından sonra", "from age {age}", { age: coachLicences[next].minAge })}.`;
  return line(translate("Sıradaki", "Next up"), next, how);
}

function skillRow({ skills, xp, spare = 0, last }: CoachCard, skill: CoachSkill): string {
  const value = skills[skill];
  const name = escapeHtml(coachSkillNames[skill]);
  // 15 and above looks good, 5 and below bad; 6 to 14 gets no extra class.
  const look = value >= 15 ? " good" : value <= 5 ? " bad" : "";
  // Progress is a fraction of the next point. The cap of 0.99 keeps it short of a full point that
  // `value` does not count yet; missing progress is 0.
  const towards = value < highestSkill ? clamp(xp?.[skill] ?? 0, 0, 0.99) : 0;
  const rise = last?.ups.find((up) => up.skill === skill);
  const key = `<button type="button" class="key small" data-cspend="${skill}" aria-label="${name} ${translate("artır", "increase")}">+</button>`;
  const risen = rise && `<b class="up good" title="${escapeHtml(rise.why)}">+${rise.to - rise.from}</b>`;
  // Points to spend take precedence over the last rise. With spare points a skill below 20 gets
  // the plus key and one at 20 gets nothing; without them a skill that went from 11 to 13 shows
  // "+2".
  const action = spare > 0 ? value < highestSkill && key : risen;
  // `--xp` is rounded to two decimals, so 0.456 becomes 0.46. The empty `<i>` stands in when there
  // is no action, so that every row has the same number of children.
  return `<li><span class="what"><b>${name}</b><small>${escapeHtml(coachSkillNotes[skill])}</small></span><i class="pips" style="--value:${value};--base:${freeSkill};--xp:${Math.round(100 * towards) / 100}"></i><b class="num${look}">${value}</b>${action || "<i></i>"}</li>`;
}

function lastProgress(career: Career, { spare = 0, last }: CoachCard): string {
  if (spare > 0) {
    return `<b>${translate("Yeni lisansın puanları", "Points from your new licence")}</b> ${translate("Artıya dokunarak dağıt; her dokunuş bir puan.", "Tap plus to spend; one point per tap.")}`;
  }
  // A `last` record whose list of rises is empty falls through to the general advice, as a missing
  // one does.
  if (last?.ups.length) {
    const rises = last.ups.map(
      ({ skill, from, to, why }) =>
        `${escapeHtml(coachSkillNames[skill])} ${from} → ${to}: ${escapeHtml(why)}.`,
    );
    const season = careerSeasonName(career, last.season);
    return `<b>${translateWith("{season} sezonunda gelişim", "Progress in {season}", { season })}</b> ${rises.join(" ")}`;
  }
  const how = translate(
    "Bir antrenmanı haftalarca sürdür, gençlere süre ver, soyunma odasını ayağa kaldır, kalene gol yeme, yeni oyuncular getir. Gelişimin sezon sonunda sayılır.",
    "Focused weeks in training, minutes for young players, a fired-up dressing room, clean sheets, new signings: your progress is added up at the end of the season.",
  );
  return `<b>${translate("Yaparak öğrenirsin", "You learn by doing")}</b> ${how}`;
}
