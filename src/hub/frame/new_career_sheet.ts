/*
 * Renders the dialog that asks whether to leave the current career for a new one, telling the
 * manager that the old one is kept. It only returns markup; both answers carry `data-new-career`,
 * with "no" or "yes" for whoever handles the press.
 */
import type { Career } from "../../career/career.ts";
import { weekLabelLowercase } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import { thisWeekNumber } from "./week_label.ts";

/** Comes before a new career, over whatever screen asked for it. */
export function newCareerConfirmSheet(career: Career): string {
  // The translations contain tags and go into the paragraph unescaped, which is why the club's
  // name comes from `clubNameMarkup`.
  const text = translateWith(
    "Şimdiki kariyerin silinmez: {club}, {week}, ana menüdeki <b>Kariyerler</b>'e kaldırılır; oradan istediğin an devam edersin.",
    "Your current career is not deleted: {club}, {week} is kept under <b>Careers</b> in the main menu, ready to pick up whenever you like.",
    { club: `<b>${clubNameMarkup(career.club)}</b>`, week: weekLabelLowercase(thisWeekNumber(career)) },
  );
  return `<div class="sheet ck-veil"><div class="ck-sheet" role="dialog" aria-modal="true">
    <h2 class="heading">${translate("Yeni kariyer", "New career")}</h2>
    <p>${text}</p>
    <div class="answers">
      <button type="button" class="key ck-cno" data-new-career="no">${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key gold" data-new-career="yes">${translate("Yeni kariyere başla", "Start a new career")}</button>
    </div>
  </div></div>`;
}
