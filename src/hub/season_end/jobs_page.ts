/*
 * Draws the page on which a manager weighs his offers, and carries out what he presses there. The
 * same screen serves a finished season and a manager out of work; the second also gets the board's
 * parting letter and the open posts. Actions work directly on the career, and the two that keep
 * him at his club also move the season's chain of pages on to the contracts.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { declineRenewal } from "../../career/flow/season_offers.ts";
import { isSeasonOver } from "../../career/pyramid/league_format.ts";
import { openContractTalk, signContractTalk } from "../../club/manager/contract_talks.ts";
import { clearJobOffers } from "../../club/manager/job_offers.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { getClubName } from "../../model/club_registry.ts";
import { weekInMyLeague } from "../frame/week_label.ts";
import { renderInboxMessage } from "../inbox/letter_view.ts";
import { moveToClub } from "../office/move_to_club.ts";
import type { Action } from "../page.ts";
import { applyForJob } from "../profiles/job_seat.ts";
import { renderChainPage, seasonEnd } from "./chain.ts";
import { canStay, renderJobOffers } from "./job_offers.ts";
import { renderOpenPosts } from "./open_posts.ts";

/** The offers to a manager, after the season or while he is out of work. */
export function renderJobOffersScreen(career: Career): string {
  const { club, season, sacked } = career;
  const isOut = isUnemployed(career);
  const stay = canStay(career)
    ? `<button type="button" class="key" data-stay>${translate("Teşekkürler, kulübümde kalıyorum", "Thanks, I'm staying at my club")}</button>`
    : "";
  // The week in the note is read from sacked, so the assertion leans on isUnemployed being true
  // only for a career that has it set.
  return renderChainPage(career, {
    title: isOut ? exitTitle(career) : translate("İş teklifleri", "Job offers"),
    note: `${getClubName(club)} · ${isOut ? weekInMyLeague(career, sacked!) : seasonLabel(season)}`,
    next: stay,
    body: isOut
      ? renderJobOffers(career, lastBoardLetter(career), renderOpenPosts(career))
      : renderJobOffers(career),
    classes: " offers",
  });
}

function exitTitle({ quit, expired }: Career): string {
  if (quit) return translate("İstifa ettin", "You resigned");
  return expired
    ? translate("Sözleşmen bitti", "Your contract has ended")
    : translate("Görevden alındın", "You were sacked");
}

const farewells = ["sacked", "relegated", "quit", "expired"];

/** The one that ended his job. */
function lastBoardLetter(career: Career): string {
  // Letters with another tag, or none, are passed over. Of several matches the last in the inbox
  // wins.
  const letter = career.inbox
    .filter(({ from, tag }) => from === "yonetim" && tag !== undefined && farewells.includes(tag))
    .at(-1);
  return letter ? renderInboxMessage(career, letter) : "";
}

export const jobOfferActions: Record<string, Action> = {
  apply: applyForJob,
  // Only a move made while the season still runs opens the inbox, at its last letter.
  job(career, club, go) {
    const isHere = moveToClub(career, club, go, () => undefined);
    if (!isHere || isSeasonOver(career)) return undefined;
    return { open: { tab: "inbox", open: career.inbox.at(-1)!.id } };
  },
  stay(career, _, { hub }) {
    clearJobOffers(career);
    seasonEnd(hub).step = "contracts";
    return { changed: true };
  },
  // Signs at once for what the chair offers. If the talk can't be opened or the signing fails, the
  // step stays where it was.
  extend(career, _, { hub }) {
    const { club } = career;
    const talk = openContractTalk(career, club, "renew");
    if (!talk || !signContractTalk(career, club, "renew", talk.chair.offer)) return undefined;
    seasonEnd(hub).step = "contracts";
    return { changed: true };
  },
  // The step is left alone here, unlike in stay and extend.
  leave(career) {
    declineRenewal(career);
    return { changed: true };
  },
};
