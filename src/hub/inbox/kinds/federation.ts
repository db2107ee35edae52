/*
 * Builds two kinds of letter from the sender "tff": the offer of a national team, and everything
 * else, such as notices, licence results and course invitations. Each look picks its texts, note
 * and keys from the letter's fields and the career as it stands now, so a letter reads differently
 * once it has a verdict. The keys carry the letter's id, and the actions turn it back into a
 * number to settle the answer.
 */
import type { Career } from "../../../career/career.ts";
import { isInboxItemActionable } from "../../../career/inbox.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { coachLicences, licenceOrder } from "../../../club/manager/coach_licences.ts";
import { enrolCourse } from "../../../club/manager/licences.ts";
import type { CoachLicence } from "../../../club/manager/records.ts";
import { countryName } from "../../../i18n/countries.ts";
import { seasonLabel } from "../../../i18n/labels.ts";
import { translate } from "../../../i18n/translate.ts";
import { translateWith } from "../../../i18n/translate_with.ts";
import { flagMarkup } from "../../../markup/flags.ts";
import { escapeHtml } from "../../../markup/markup.ts";
import { answerNationalTeamOffer } from "../../../world_data/in_career/national_job.ts";
import type { Outcome } from "../../page.ts";
import { coachingKey, type LetterKind, letterText } from "../letter_kind.ts";

/** A country wants him as the manager of its national team. */
export const nationalTeamOffer: LetterKind = {
  // federationLetter takes every "tff" letter, so this kind has to be tried before it. look relies
  // on natOffer being set.
  isOf: ({ from, natOffer }) => from === "tff" && natOffer !== undefined,
  look(career, letter) {
    const { nat } = letter.natOffer!;
    const pennant = `<i class="pennant" aria-hidden="true">${flagMarkup(nat)}</i>`;
    return {
      name: translateWith("{country} federasyonu", "{country} federation", { country: countryName(nat) }),
      role: translate("Teklif", "Offer"),
      signature: translate("Federasyon başkanı", "Federation president"),
      text: `<div class="beside">${pennant}<div>${letterText(career, letter)}</div></div>`,
      note: offerNote(career, letter),
      keys: offerKeys(career, letter),
    };
  },
  actions: {
    natyes: (career, letter) => answerOffer(career, letter, true),
    natno: (career, letter) => answerOffer(career, letter, false),
  },
};

/**
 * A refusal travels beside changed: true and doesn't replace it, so a change is reported whether
 * or not the offer went through.
 */
function answerOffer(career: Career, letter: string, isAccepted: boolean): Outcome {
  const refused = answerNationalTeamOffer(career, Number(letter), isAccepted);
  return { changed: true, ...(refused && { refused }) };
}

function offerKeys(career: Career, letter: InboxMessage): string {
  if (!isInboxItemActionable(career, letter)) return "";
  const accept = translate("Görevi kabul et", "Accept the job");
  const decline = translate("Teşekkürler", "No, thanks");
  return `<button type="button" class="key gold" data-natyes="${letter.id}">${accept}</button><button type="button" class="key" data-natno="${letter.id}">${decline}</button>`;
}

/**
 * The verdict counts before the job he holds: "accepted" names the new team, any other verdict
 * closes the offer. With no verdict yet, a note appears only if natJob is set, and it names that
 * team.
 */
function offerNote({ natJob }: Career, { natOffer, verdict }: InboxMessage): string | undefined {
  if (verdict === "accepted") {
    return translateWith("{country} milli takımının teknik direktörüsün.", "You are the {country} manager.", {
      country: countryName(natOffer!.nat),
    });
  }
  if (verdict) return translate("Teklif kapandı.", "The offer is closed.");
  return (
    natJob &&
    translateWith(
      "Zaten {country} milli takımını çalıştırıyorsun; aynı anda tek milli takım.",
      "You already manage {country}; one national team at a time.",
      { country: countryName(natJob.nat) },
    )
  );
}

export const federationLetter: LetterKind = {
  isOf: ({ from }) => from === "tff",
  look(career, letter) {
    const { course, tag } = letter;
    // False for any other tag and "" without a coach record. Both are falsy, so the spread below
    // adds nothing, and the signature is the competitions directorate's unless there is a course.
    const certificate = tag === "licence" && renderCertificate(career);
    const educationBoard = translate("Antrenör eğitim kurulu", "Coach education board");
    return {
      name: translate("Federasyon", "Federation"),
      role: translate("Resmî bildiri", "Official notice"),
      signature:
        course || certificate ? educationBoard : translate("Müsabaka müdürlüğü", "Competitions directorate"),
      ...(certificate && { text: certificate + letterText(career, letter), keys: coachingKey() }),
      ...(course && {
        text: licenceLadder(career, course.licence as CoachLicence) + letterText(career, letter),
        note: courseNote(career, letter),
        keys: enrolKey(career, letter),
      }),
    };
  },
  actions: {
    // Declining touches only the letter: its verdict turns the note to the "rejected" text. The id
    // must belong to a letter in the inbox.
    nocourse({ inbox }, letter) {
      inbox.find(({ id }) => id === Number(letter))!.verdict = "rejected";
      return { changed: true };
    },
    // Unlike a refused national team offer, a refused enrolment reports no change, only the
    // reason.
    course(career, letter) {
      const refused = enrolCourse(career, Number(letter));
      return refused === undefined ? { changed: true } : { refused };
    },
  },
};

const enrolKey = (career: Career, letter: InboxMessage): string =>
  isInboxItemActionable(career, letter)
    ? `<button type="button" class="key gold" data-course="${letter.id}">${translate("Kursa yazıl", "Enrol")}</button><button type="button" class="key" data-nocourse="${letter.id}">${translate("Teşekkürler", "No, thanks")}</button>`
    : "";

/** Engraved, sealed, and meant for a wall: of the exam in the season before. */
function renderCertificate({ coach, manager, season }: Career): string {
  if (!coach) return "";
  const { title, short } = coachLicences[coach.licence];
  return `<figure class="enclosed certificate">
    <p class="label">${translate("Antrenör eğitim kurulu", "Coach education board")}</p>
    <p class="grade-of">${escapeHtml(title)}</p>
    <p class="hand">${escapeHtml(manager)}</p>
    <p class="small">${translate("sınavı geçti", "examination passed")} · ${seasonLabel(season - 1)}</p>
    <i class="seal" aria-hidden="true">${escapeHtml(short)}</i>
  </figure>`;
}

/** The licences that he holds, and the one that is offered. */
function licenceLadder({ coach }: Career, offered: CoachLicence): string {
  // The place of his licence in the order; a career without a coach record counts as "yok".
  const held = licenceOrder.indexOf(coach?.licence ?? "yok");
  // slice(1) leaves out the first entry, so rung i is licenceOrder[i + 1], and i < held means at
  // or below his own licence. With held = 2, rungs 0 and 1 are held; of the rest, the offered one
  // is ringed and the others get no text.
  const rungs = licenceOrder.slice(1).map((licence, i) => {
    const [look, text] =
      i < held
        ? ["held", translate("alındı", "held")]
        : licence === offered
          ? ["ringed", translate("bu sezon", "this season")]
          : ["later", ""];
    return `<li class="${look}"><b>${escapeHtml(coachLicences[licence].short)}</b><small>${text}</small></li>`;
  });
  return `<ol class="ladder">${rungs.join("")}</ol>`;
}

function courseNote(career: Career, { course, verdict }: InboxMessage): string | undefined {
  if (verdict === "accepted") {
    return translate(
      "Kursa yazıldın: sezonun sonunda sınav, hemen ardından belge.",
      "You're enrolled: exam at the end of the season, certificate soon after.",
    );
  }
  if (verdict === "rejected") {
    return translate("Bu sezon kursa gitmiyorsun.", "You're not taking a course this season.");
  }
  // An unanswered letter from an earlier season counts as closed, as does any verdict not handled
  // above. The order matters: an accepted course of a past season still says that he enrolled.
  if (verdict || course!.season < career.season) {
    return translate("Bu dönemin kaydı kapandı.", "Enrolment for this term has closed.");
  }
  return career.coach?.course && translate("Şu an başka bir kurstasın.", "You're already on another course.");
}
