/*
 * Draws the papers that offer no choice of terms: talks that are over, a free agent, a finished
 * loan and a player who is on loan. Each of the four exported functions puts its texts into a
 * Paper and hands it to renderPaper, which adds the header, the footer key and the other half of
 * the desk. What a Paper leaves out is filled with defaults: a key back to the list and the
 * player's portrait.
 */
import { findLoan } from "../../career/whereabouts.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { loanSpan, loanSpanLabels } from "../../transfers/loan_terms.ts";
import type { LoanDeal } from "../../transfers/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { kitOf } from "../squad/player_card.ts";
import { type Deal, paperHeader } from "./deal.ts";
import { playerPlate } from "./fax.ts";
import { renderFeeFaxes } from "./fee_desk.ts";
import { loanTermsText } from "./loan_desk.ts";
import { backToList, noteOf } from "./paper.ts";

/* Papers on which there is nothing to fill in. */

interface Paper {
  label: string;
  title: string;
  /** markup */
  text: string;
  /**
   * Markup placed after the paragraph, not inside it, so it may hold paragraphs of its own.
   */
  more?: string;
  /** its only key; without one it leads back to the list */
  key?: string;
  /** markup of the other side; without it his picture lies there */
  side?: string;
}

/**
 * The defaults also apply to a field that is undefined, and the portrait is drawn only when no
 * side is given.
 */
function renderPaper(
  deal: Deal,
  { label, title, text, more = "", key = backToList(), side = picture(deal) }: Paper,
): string {
  return `${side}<section class="ours card paper">
    ${paperHeader(deal, label, title)}
    <div class="scroll" tabindex="0" aria-label="${title}"><p>${text}</p>${more}</div>
    <footer>${key}</footer>
  </section>`;
}

function picture(deal: Deal): string {
  const { career, player, club } = deal;
  // The portrait depends on the club's kit and on his age in the current season, so it can change
  // from one season to the next.
  const face = drawFacePortrait(player.id, kitOf(club), ageIn(career.season, player));
  return `<section class="across by-fax">${playerPlate(deal)}<i class="face">${face}</i></section>`;
}

/**
 * A function and not a constant, so the word is looked up when the paper is drawn, in the language
 * of that moment.
 */
const result = (): string => translate("sonuç", "result");

export function renderTalksOver(deal: Deal): string {
  const { talk, player } = deal;
  // With no talk or no faxes the spread adds nothing, so side stays unset and the portrait
  // appears; otherwise the exchanged faxes remain readable. A note kept in the talk takes
  // precedence over the general sentence.
  return renderPaper(deal, {
    ...(talk?.faxes.length && { side: renderFeeFaxes(deal) }),
    label: result(),
    title: translate("Görüşme bitti", "Talks over"),
    text: talk?.note
      ? escapeHtml(talk.note)
      : translateWith(
          "{player} bu transfer döneminde bizimle görüşmeyecek.",
          "{player} won't talk to us again this window.",
          { player: playerNameMarkup(player) },
        ),
  });
}

export function renderFreeAgent(deal: Deal): string {
  const { player, draft } = deal;
  // The key leads straight to the agent, as there is no club to pay. If a note is in the draft, it
  // is shown below the text.
  return renderPaper(deal, {
    label: result(),
    title: translate("Serbest oyuncu: bonservis yok", "Free agent: no fee"),
    text: translateWith(
      "{player} kulüpsüz; menajeriyle doğrudan sözleşme konuşulur.",
      "{player} has no club; you talk contract terms directly with his agent.",
      { player: playerNameMarkup(player) },
    ),
    more: noteOf(draft.note),
    key: `<button type="button" class="key gold" data-sit>${translate("Menajerle masaya otur", "Sit down with the agent")}</button>`,
  });
}

export function renderLoanComplete(deal: Deal): string {
  const { player, loanTalk } = deal;
  // Needs a loan talk with at least one fax. The last one holds the terms that were agreed, since
  // earlier faxes may carry other offers.
  const terms = loanTalk!.faxes.at(-1)!.terms;
  const text = translateWith("{player} {span} bizde.", "{player} is ours {span}.", {
    player: playerNameMarkup(player),
    span: escapeHtml(loanSpanLabels[loanSpan(terms)]),
  });
  return renderPaper(deal, {
    label: result(),
    title: translate("Kiralık tamamlandı", "Loan complete"),
    text,
    more: `<p class="small soft">${loanTermsText(terms)}</p><b class="stamp">${translate("Kiralandı", "Loaned")}</b>`,
  });
}

/** Whoever is on loan, also one of ours, cannot be had. */
export function renderOnLoan(deal: Deal): string {
  const { career, player } = deal;
  // The caller must have made sure that he is on loan, because a missing loan would fail at the
  // next line.
  const loan = findLoan(career, player.id)!;
  // The loan record carries the same fields as an offer, so the line that describes offers serves
  // here too.
  const terms = `${translate("Kiralık şartları", "Loan terms")}: ${loanTermsText(loan)}.`;
  return renderPaper(deal, {
    label: translate("kiralık", "loan"),
    title: translateWith("{player} kiralıkta", "{player} is on loan", { player: playerNameMarkup(player) }),
    text: describeLoan(loan, career.club),
    more: `<p class="small soft">${terms}</p>`,
  });
}

function describeLoan(loan: LoanDeal, ours: string): string {
  // Both sentences share these values; the one about our own player has no use for the owner.
  const values = {
    owner: clubNameMarkup(loan.from),
    club: clubNameMarkup(loan.to),
    back:
      loanSpan(loan) === "half"
        ? translate("devre arasında", "at mid-season")
        : translate("sezonun sonunda", "at the end of the season"),
  };
  // Asks who owns him, not where he plays: lent out by us he is "our player", while in a loan
  // between two other clubs, or one to us, the owner is named.
  return loan.from === ours
    ? translateWith(
        "Oyuncumuz {club} kulübünde kiralık; {back} döner.",
        "Our player is on loan at {club}; he returns {back}.",
        values,
      )
    : translateWith(
        "{owner} oyuncusu, {club} kulübünde kiralık; {back} kulübüne döner.",
        "On loan at {club} from {owner}; he returns to his club {back}.",
        values,
      );
}
