/*
 * Shows another club's offer for one of our players inside its letter and handles the answers to
 * it. The parts for player, price and keys all ask openOffer first, so they vanish together once
 * the offer is settled. Haggling goes from `haggle`, which sets a first price, over `askfee`,
 * which moves it, to `asksend`, which puts it to the club. The price being named lives in the hub
 * under "haggle" and reaches the career only with `asksend`.
 */
import type { Career } from "../../../career/career.ts";
import { isInboxItemActionable } from "../../../career/inbox.ts";
import { roundFeeToStep } from "../../../career/money/steps.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { findOwnPlayer } from "../../../career/whereabouts.ts";
import { formatMoney } from "../../../i18n/money.ts";
import { formatPercent } from "../../../i18n/numbers.ts";
import { positionAbbreviation } from "../../../i18n/position_labels.ts";
import { translate } from "../../../i18n/translate.ts";
import { translateWith } from "../../../i18n/translate_with.ts";
import { escapeHtml } from "../../../markup/markup.ts";
import { shownSquadStatus } from "../../../media/dressing_room/talk_view.ts";
import type { Money } from "../../../model/ids.ts";
import { spendableShare } from "../../../transfers/bookings.ts";
import { loanSpan, loanSpanLabels } from "../../../transfers/loan_terms.ts";
import type { TransferOffer } from "../../../transfers/records.ts";
import { answerTransferOffer, counterTransferOffer } from "../../../transfers/sales.ts";
import { squadRoleLabels } from "../../../transfers/squad_roles.ts";
import { ageIn, playerMarketValue } from "../../../world_data/people/values.ts";
import { ageText } from "../../frame/people.ts";
import { moneyStepper, nextFee } from "../../market/paper.ts";
import type { Action, Outcome } from "../../page.ts";
import { type HubState, ownState } from "../../state.ts";

/* What another club offers for one of ours: yes, no, or more. */

/** The offer that we want more for, and what we ask. */
const haggling = (hub: HubState): { offer?: number; fee: Money } =>
  ownState(hub, "haggle", () => ({ fee: 0 }));

/**
 * The letter holds only an id; the offer itself is in the transfer list. The result is undefined
 * when the letter has none, is no longer open to an answer, or names an offer that has left the
 * list.
 */
const openOffer = (career: Career, letter: InboxMessage): TransferOffer | undefined =>
  letter.offer !== undefined && isInboxItemActionable(career, letter)
    ? career.transfers.offers.find(({ id }) => id === letter.offer)
    : undefined;

/**
 * The hub remembers one offer at a time, so starting on another ends the first. As a type guard it
 * also assures the callers that `hub` is there.
 */
const isHaggling = (offer: TransferOffer | undefined, hub?: HubState): hub is HubState =>
  offer !== undefined && hub !== undefined && haggling(hub).offer === offer.id;

/** Whom we would lose, and what he is worth. */
export function wantedPlayer(career: Career, letter: InboxMessage): string {
  const offer = openOffer(career, letter);
  // The player may be missing even with an open offer; then the whole line is left out.
  const player = offer && findOwnPlayer(career, offer.player);
  if (!player) return "";
  const about = [
    positionAbbreviation(player.roles[0]!),
    ageText(ageIn(career.season, player)),
    escapeHtml(squadRoleLabels[shownSquadStatus(career, player)]),
    `${translate("Piyasa değeri", "Market value")} ~${formatMoney(playerMarketValue(player, career.season))}`,
  ];
  // The share goes into the sentence about the budget, which is printed only for a fee above 0.
  const share = formatPercent(spendableShare);
  const budget = translateWith(
    "Gelirin {share:poss} transfer bütçesine girer.",
    "{share} of the income goes into the transfer budget.",
    { share },
  );
  return `<p class="small soft">${about.join(" · ")}${offer.fee > 0 ? `<br>${budget}` : ""}</p>`;
}

/** Lies below the letter while we name our price. */
export function askingFee(career: Career, letter: InboxMessage, hub?: HubState): string {
  // The test covers a missing hub too, so a letter drawn without one has no price line.
  if (!isHaggling(openOffer(career, letter), hub)) return "";
  const name = translate("İstediğimiz bonservis:", "Our asking fee:");
  return `<div class="asking"><span>${name}</span>${moneyStepper("askfee", haggling(hub).fee, name)}</div>`;
}

export function offerKeys(career: Career, letter: InboxMessage, hub?: HubState): string {
  const offer = openOffer(career, letter);
  if (!offer) return "";
  const { id, fee, loan } = offer;
  // `look` is glued to the class name, so it has to begin with a space.
  const key = (action: string, label: string, look = ""): string =>
    `<button type="button" class="key${look}" data-${action}="${id}">${label}</button>`;
  const accept = (label: string, what: string): string =>
    key("bidyes", `<b>${label}</b><small>${escapeHtml(what)}</small>`, " gold lines");
  // While a price is being named, send and cancel take the place of yes, no and negotiate, so the
  // bid cannot be accepted halfway through.
  if (isHaggling(offer, hub)) {
    return (
      key("asksend", translate("Teklifi gönder", "Send the offer"), " gold") +
      key("haggleno", translate("Vazgeç", "Cancel"))
    );
  }
  const no = key("bidno", translate("Reddet", "Reject"));
  // A loan shows its span instead of a fee and has no key to negotiate.
  if (loan) return accept(translate("Kiraya ver", "Loan out"), loanSpanLabels[loanSpan(loan)]) + no;
  const haggle = key("haggle", translate("Pazarlık et", "Negotiate"));
  return accept(translate("Kabul et", "Accept"), formatMoney(fee)) + haggle + no;
}

/** We begin by asking for so much more. */
const firstDemand = 1.25;
/**
 * The lowest price that the stepper can reach, so that we never ask for nothing.
 */
const leastFee = 0.05;

/**
 * Serves both yes and no. Haggling ends first, whatever comes of the answer, and a text returned
 * by answerTransferOffer is handed on as `refused` beside the change.
 */
function answer(career: Career, id: string, hub: HubState, isAccepted: boolean): Outcome {
  delete haggling(hub).offer;
  const refused = answerTransferOffer(career, Number(id), isAccepted);
  return { changed: true, ...(refused && { refused }) };
}

export const offerActions: Record<string, Action> = {
  bidyes: (career, id, { hub }) => answer(career, id, hub, true),
  bidno: (career, id, { hub }) => answer(career, id, hub, false),
  // Looks the offer up by number, since the id arrives as text. A bid of 4 starts at 5 before
  // rounding to a step. Nothing in the career changes yet, so no outcome is returned.
  haggle: ({ transfers }, id, { hub }) => {
    const offer = transfers.offers.find((open) => open.id === Number(id));
    if (offer)
      Object.assign(haggling(hub), { offer: offer.id, fee: roundFeeToStep(firstDemand * offer.fee) });
  },
  // The old fee may stay behind: without an offer it is not shown, and the next `haggle`
  // overwrites it.
  haggleno: (_, __, { hub }) => {
    delete haggling(hub).offer;
  },
  askfee: (_, direction, { hub }) => {
    const asked = haggling(hub);
    // The direction comes as text, "1" being a step up. Steps down end at 0.05.
    asked.fee = Math.max(leastFee, nextFee(asked.fee, Number(direction)));
  },
  // The naming of a price ends with the reply, whichever it is. If the offer is still open, the
  // usual keys return and we can ask again; only an error is reported as refused.
  asksend: (career, id, { hub }) => {
    const { kind, text } = counterTransferOffer(career, Number(id), haggling(hub).fee);
    delete haggling(hub).offer;
    return { changed: true, ...(kind === "error" && { refused: text }) };
  },
};
