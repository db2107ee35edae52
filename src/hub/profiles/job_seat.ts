/*
 * Tells how a club's bench stands for the manager and lets him apply for it. `jobSeatNote` joins
 * the note and the key, both drawn from the state of his application and of the job, while
 * `applyForJob` is the action that sends the application.
 */
import type { Career } from "../../career/career.ts";
import { applyToClub, findApplication, getApplicationStatus } from "../../club/manager/applications.ts";
import { translate } from "../../i18n/translate.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Action } from "../page.ts";

/** What the manager can make of a club's bench: after its coach's name. */
export const jobSeatNote = (career: Career, club: ClubId): string =>
  `${seatNote(career, club)} ${applyKey(career, club)}`.trimEnd();

/**
 * An application already made hides the state of the job. An accepted one is mentioned only while
 * that club's offer is still among `career.jobs`; after that the note is empty.
 */
export function seatNote(career: Career, club: ClubId): string {
  const application = findApplication(career, club);
  if (application) {
    if (!application.ok) return note("bad", translate("başvurun geri çevrildi", "application turned down"));
    const isWaiting = career.jobs?.some((offer) => offer.club === club);
    return isWaiting
      ? note("good", translate("başvurun kabul edildi · gelen kutusu", "application accepted · inbox"))
      : "";
  }
  const status = getApplicationStatus(career, club);
  if (!status) return "";
  const text =
    status === "vacant"
      ? translate("koltuk boş", "job vacant")
      : translate("hoca sallantıda", "manager under pressure");
  return note("warn", text);
}

export const applyKey = (career: Career, club: ClubId): string =>
  getApplicationStatus(career, club)
    ? `<button type="button" class="key small" data-apply="${club}">${translate("Başvur", "Apply")}</button>`
    : "";

/**
 * Reports a change even when the application is turned down; the `refused` key is added only in
 * that case and carries the reason.
 */
export const applyForJob: Action = (career, club) => {
  const { ok, text } = applyToClub(career, club);
  return { changed: true, ...(!ok && { refused: text }) };
};

/**
 * The leading space sets the note off from the name before it.
 */
const note = (look: string, text: string): string => ` <small class="${look}">${text}</small>`;
