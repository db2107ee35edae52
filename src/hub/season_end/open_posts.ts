/*
 * Finds the clubs to which a manager without a job can apply and draws them as a list. A club must
 * be within reach of his reputation, and either have an application status or have turned him
 * down. An empty list draws nothing at all.
 */
import type { Career } from "../../career/career.ts";
import { listPyramidClubs } from "../../career/pyramid/tiers.ts";
import { findApplication, getApplicationStatus } from "../../club/manager/applications.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { ClubId } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { clubLabel } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import { applyKey, seatNote } from "../profiles/job_seat.ts";
import { leagueLine } from "./job_offers.ts";

const mostPosts = 8;
/** Boards of greater clubs hardly read his letter. */
const reach = 8;

/** Where a manager without a club could ask, the best first; and where he has asked in vain. */
export function listOpenPosts(career: Career): ClubId[] {
  const { rep, jobs = [] } = career;
  // A refusal keeps its row only while that club is not among his offers. With no offers the check
  // over the empty list holds, so the refusal counts.
  const hasAskedInVain = (club: ClubId): boolean => {
    const application = findApplication(career, club);
    return application !== undefined && !application.ok && jobs.every((offer) => offer.club !== club);
  };
  const isOpen = (club: ClubId): boolean =>
    getApplicationStatus(career, club) !== undefined || hasAskedInVain(club);
  // A reputation of 60 admits clubs up to and including 68. The cut comes after sorting, so the
  // least reputed drop out.
  return listPyramidClubs(career)
    .filter((club) => clubReputation(club) <= rep + reach && isOpen(club))
    .sort((a, b) => clubReputation(b) - clubReputation(a))
    .slice(0, mostPosts);
}

export function renderOpenPosts(career: Career): string {
  const posts = listOpenPosts(career);
  if (posts.length === 0) return "";
  const title = translate("Başvurabileceğin kulüpler", "Clubs you can apply to");
  const rows = posts.map((club) => {
    const note = seatNote(career, club);
    const isAnswered = findApplication(career, club) !== undefined;
    // Once he has applied, the note alone tells the outcome. Before that the league line stands,
    // joined by the note only for a vacant seat. The note goes in unescaped, so it has to be
    // markup.
    const text = isAnswered
      ? note
      : escapeHtml(leagueLine(career, club)) + (isVacant(career, club) ? note : "");
    const where = `<br><span class="small">${text}</span>`;
    const name = linkTo("pc", club, "club", clubLabel(club));
    return `<li class="row"><span class="grow">${name}${where}</span>${applyKey(career, club)}</li>`;
  });
  return `<article class="offer letter card paper"><div class="scroll" tabindex="0" aria-label="${title}"><h2>${title}</h2><ul>${rows.join("")}</ul></div></article>`;
}

/** A coach under pressure is the rule here. */
const isVacant = (career: Career, club: ClubId): boolean => getApplicationStatus(career, club) === "vacant";
