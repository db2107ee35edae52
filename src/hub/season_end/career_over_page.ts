/*
 * Shows the manager without a job either the offers he has or the end of his career, with a key to
 * start a new one. The career alone decides which, and the mailbox is wrapped around both.
 */
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup } from "../../markup/markup.ts";
import { screenHeader } from "../frame/screen_header.ts";
import { weekInMyLeague } from "../frame/week_label.ts";
import { hubPorts } from "../ports.ts";
import { jobOfferActions, renderJobOffersScreen } from "./jobs_page.ts";
import { withMailbox } from "./mailbox.ts";
import { renderSackedScreen } from "./sacked_page.ts";
import "./season_end.css";

/** For a manager who has lost his job in mid-season: what he is offered, or how it ended. */
export const careerOverPage = withMailbox({
  render(career) {
    const { quit, club, sacked } = career;
    // Offers come before everything else, even after a resignation.
    if (career.jobs) return renderJobOffersScreen(career);
    const title = quit
      ? translate("İstifa ettin", "You resigned")
      : translate("Kariyer bitti", "Career over");
    // Without a week of dismissal, week 0 is used.
    const note = `${clubNameMarkup(club)} · ${weekInMyLeague(career, sacked ?? 0)}`;
    const next = `<button type="button" class="key gold" data-new-career="ask">${translate("Yeni kariyer", "New career")}</button>`;
    return `<div class="screen season-end">${screenHeader(title, `<span class="small soft cut">${note}</span>${next}`, true)}${renderSackedScreen(career)}</div>`;
  },
  actions: jobOfferActions,
  // Sets the mood once and leaves nothing to undo on departure.
  live: () => {
    hubPorts.setMood(0);
    return () => undefined;
  },
});
