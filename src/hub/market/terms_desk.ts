/*
 * Draws the desk where a contract is negotiated, with the agent's side next to our paper, and
 * handles the buttons on it. While the talks run the paper is an editable draft; once they have
 * ended it becomes either the signed contract or a notice that they failed. Edits go into the
 * deal's draft, and every drawing reads the terms back through termsOnPaper. Sending an offer,
 * whether our own or the agent's counter, runs through one function that records in the draft how
 * it was received.
 */
import { roundFeeToStep, tiny } from "../../career/money/steps.ts";
import { capitalised, midSentence } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import type { Money } from "../../model/ids.ts";
import { sendPersonalTerms } from "../../transfers/our_bids.ts";
import type { PersonalTerms } from "../../transfers/records.ts";
import { upfrontDealCost, wageBudgetRoom } from "../../transfers/wage_room.ts";
import type { SquadRole } from "../../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import { contractEnd } from "../frame/contract_end.ts";
import { weekInMyLeague } from "../frame/week_label.ts";
import { nextWage } from "../office/contract_desk.ts";
import type { Action, Outcome } from "../page.ts";
import { injuryText, kitOf } from "../squad/player_card.ts";
import { hasDemands, isSigned, renderAgentSide, type Talks, termsOnPaper } from "./agent_side.ts";
import { findDeal, isFree, onPaper } from "./deal.ts";
import { bidSummaryText } from "./fee_desk.ts";
import {
  backToList,
  chipRow,
  moneyStepper,
  nextFee,
  noneOr,
  noteOf,
  pricesWith,
  renderWageBudgetMeter,
} from "./paper.ts";

const roleLabels = makeTranslatedObject<SquadRole>(
  { yildiz: "Yıldız", ilk11: "İlk 11", rotasyon: "Rotasyon", genc: "Genç", yedek: "Yedek" },
  { yildiz: "Star", ilk11: "Starter", rotasyon: "Rotation", genc: "Future star", yedek: "Backup" },
);
/**
 * The order of the keys in the labels is the order of the role chips.
 */
const roles = Object.keys(roleLabels) as SquadRole[];

/**
 * The last age at which the "genc" role is offered: a player of 21 still sees it, one of 22 does
 * not.
 */
const oldestProspect = 21;

/** His agent, and before us the contract. */
export const renderTermsDesk = (deal: Talks): string =>
  renderAgentSide(deal) + (deal.talk.end ? endedPaper(deal) : draftContract(deal));

/**
 * Heads the draft as well as both ended papers, so fee, week, player and injury stay in the same
 * place while only the title changes.
 */
function contractHeader(deal: Talks, title: string): string {
  const { career, talk, player } = deal;
  const injury = injuryText(career, player.id);
  const fee =
    talk.agreed && !isFree(deal)
      ? `${translate("Kulüpler anlaştı", "Clubs agreed")}: ${bidSummaryText(talk.agreed)}`
      : translate("Serbest oyuncu · bonservis yok", "Free agent · no fee");
  return `<header class="ruled"><p class="small"><span>${fee}</span><span>${escapeHtml(weekInMyLeague(career, career.round))} · ${playerNameMarkup(player)}${injury && ` · <b class="bad">${injury}</b>`}</span></p><h1 class="heading">${title}</h1></header>`;
}

/** Of his market value. */
const clauseMultipliers = [0, 1.5, 2.5, 4];

function draftContract(deal: Talks): string {
  const { career, player, draft, talk } = deal;
  const terms = termsOnPaper(deal);
  const { wage, sign, years, agent: fee, role, clause } = terms;
  const value = playerMarketValue(player, career.season);
  const sum = (action: string, amount: Money, name: string): string =>
    `<div><span class="label">${name}</span>${moneyStepper(action, amount, name)}</div>`;
  const offered = roles.filter((key) => key !== "genc" || ageIn(career.season, player) <= oldestProspect);
  // With a market value of 2,000,000 the factors give 0, 3,000,000, 5,000,000 and 8,000,000 before
  // rounding to a step. The 0 stands for no clause.
  const clauses = clauseMultipliers.map((factor) => roundFeeToStep(factor * value));
  // Room is what the wage budget leaves with this wage included. Using it up exactly is allowed,
  // and an overrun no larger than `tiny` is ignored, as in the transfer budget test below.
  const isTooDear = wageBudgetRoom(career, wage) < -tiny;
  const cost = upfrontDealCost(talk.agreed, terms);
  const budget = career.fin.transferBudget;
  const isShort = cost > budget + tiny;
  // One message at most: if both budgets fall short, only the wages are named. Any text here
  // disables the offer button and takes the place of the draft's note; otherwise this is false and
  // the note may show.
  const lack = isTooDear
    ? translate("Maaş bütçesi yetmiyor", "Not enough wage budget")
    : isShort && translate("Transfer bütçesi yetmiyor", "Not enough transfer budget");
  const title = translate("Sözleşme taslağı", "Draft contract");
  return `<section class="ours card paper">
    ${contractHeader(deal, `${title} · ${clubNameMarkup(career.club)}`)}
    <div class="scroll" tabindex="0" aria-label="${title}">
      <div class="sums">
        ${sum("wage", wage, translate("Yıllık maaş", "Wage a year"))}
        ${sum("sign", sign, translate("İmza parası", "Signing-on fee"))}
        ${sum("agent", fee, translate("Menajer ücreti", "Agent fee"))}
      </div>
      <div class="terms">
        <span class="label">${translate("Süre", "Length")}</span>${chipRow(
          "years",
          [1, 2, 3, 4, 5].map((n) => [n, translateWith("{n} yıl", "{n} yr", { n })]),
          years,
        )}
        <span class="label">${translate("Kadro rolü", "Squad role")}</span>${chipRow(
          "role",
          offered.map((key) => [key, roleLabels[key]]),
          role,
        )}
        <span class="label">${translate("Serbest kalma", "Release clause")}</span>${chipRow(
          "clause",
          pricesWith(clauses, clause).map((price) => [price, noneOr(price, formatMoney)]),
          clause,
        )}
      </div>
      ${renderWageBudgetMeter(career, wage, translate("bu sözleşme", "this contract"))}
      <p class="small soft">${capitalised(contractEnd(career, career.season + years))} · ${translateWith(
        "Bu sezon transfer bütçesinden <b>{cost}</b> · transfer bütçesi <b>{budget}</b>",
        "<b>{cost}</b> from this season's transfer budget · transfer budget <b>{budget}</b>",
        { cost: formatMoney(cost), budget: formatMoney(budget) },
      )}</p>
    </div>
    <footer>${lack ? `<p class="refusal">${lack}</p>` : noteOf(draft.note)}<button type="button" class="key" data-market-back>${translate("Listeye dön", "Back to the list")}</button><button type="button" class="key gold" data-propose${lack ? " disabled" : ""}>${translate("Teklifi sun", "Make the offer")}</button></footer>
  </section>`;
}

/** Signed: the photograph that everybody takes. Otherwise it has come to nothing. */
function endedPaper(deal: Talks): string {
  const { career, player, club } = deal;
  const { manager, contracts } = career;
  const face = `<i class="face">${drawFacePortrait(player.id, kitOf(club), ageIn(career.season, player))}</i>`;
  const name = `<h1>${playerNameMarkup(player)}</h1>`;
  // Failed talks stop here with face, name and club. The contract is looked up only below this
  // point, for a player who has signed.
  if (!isSigned(deal)) {
    const title = translate("Görüşme bitti", "Talks over");
    return `<section class="ours signed card paper">${contractHeader(deal, title)}<div class="scroll" tabindex="0" aria-label="${title}">${face}<div>${name}<p>${clubNameMarkup(club)}</p></div></div><footer>${backToList()}</footer></section>`;
  }
  const contract = contracts[player.id];
  // Without a contract on record the line of terms is left out altogether. A clause of 0 or a
  // missing pledge yields a falsy entry, which the filter drops before joining, so no stray
  // separator appears.
  const terms = contract && [
    translateWith("Yıllık <b>{wage}</b>", "<b>{wage}</b> a year", { wage: formatMoney(contract.wage) }),
    contractEnd(career, `<b>${contract.until}</b>`),
    contract.clause &&
      `${translate("serbest kalma", "release clause")} <b>${formatMoney(contract.clause)}</b>`,
    contract.pledge && `${translate("söz", "promise")}: <b>${midSentence(roleLabels[contract.pledge])}</b>`,
  ];
  // Begins with the verb because the player's name stands as the heading directly above.
  const news = translateWith("artık {club} oyuncusu.", "has signed for {club}.", {
    club: clubNameMarkup(career.club),
  });
  const title = translate("Transfer tamamlandı", "Transfer complete");
  return `<section class="ours signed card paper">
    ${contractHeader(deal, title)}
    <div class="scroll" tabindex="0" aria-label="${title}">
      ${face}<div>${name}<p>${news}</p>${terms ? `<p>${terms.filter(Boolean).join(" · ")}</p>` : ""}</div>
      <p class="hand"><span>${playerNameMarkup(player)}</span><span>${escapeHtml(manager)}</span></p>
    </div>
    <footer>${backToList()}</footer>
  </section>`;
}

// ---- What the manager does ----

const changeTerms = (write: (terms: PersonalTerms, value: number) => Partial<PersonalTerms>): Action =>
  onPaper((deal, value) => {
    // Until the agent has named demands there are no terms to start from, so the press is ignored.
    if (!hasDemands(deal)) return;
    // Starts from the terms now on paper, not from the draft, which may hold none yet. The first
    // change therefore stores a full set: altering only the years also keeps the wage, fees, role
    // and clause that were shown.
    const terms = termsOnPaper(deal);
    // Writes a new object instead of altering the one that was read, which may belong to the
    // talks. The value is turned into a number here for all terms but the role.
    deal.draft.terms = { ...terms, ...write(terms, Number(value)) };
  });

/**
 * The number means different things by key. For wage, signing-on fee and agent fee it is the
 * direction of a step from the present amount; for years and clause it is the chosen value itself.
 * The role is text and so bypasses changeTerms.
 */
export const termsDeskActions: Record<string, Action> = {
  wage: changeTerms(({ wage }, direction) => ({ wage: nextWage(wage, direction) })),
  years: changeTerms((_, years) => ({ years })),
  sign: changeTerms(({ sign }, direction) => ({ sign: nextFee(sign, direction) })),
  agent: changeTerms(({ agent: fee }, direction) => ({ agent: nextFee(fee, direction) })),
  clause: changeTerms((_, clause) => ({ clause })),
  role: onPaper((deal, role) => {
    if (hasDemands(deal)) deal.draft.terms = { ...termsOnPaper(deal), role: role as SquadRole };
  }),
  propose: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    return deal && hasDemands(deal) ? propose(deal, termsOnPaper(deal)) : undefined;
  },
  // Accepts the agent's latest counter by sending it back as our own offer, whatever the draft
  // says. Without an offer, or without a counter to the last one, nothing happens.
  agree: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    const counter = deal?.talk?.offers.at(-1)?.counter;
    return deal && counter && hasDemands(deal) ? propose(deal, counter) : undefined;
  },
};

/**
 * The terms are copied once for sending and once for the draft, so that neither shares an object
 * with the counter or the paper they came from.
 */
function propose({ career, player, draft }: Talks, terms: PersonalTerms): Outcome {
  const { kind, text } = sendPersonalTerms(career, player.id, { ...terms });
  // Removed before the new result is known, so an old reason cannot stay beside a fresh answer.
  delete draft.note;
  Object.assign(draft, {
    terms: { ...terms },
    isAnswered: kind === "accept" || kind === "counter" || kind === "walk",
  });
  // Accepting, countering and walking away count as answers. Any other result leaves its text as
  // the note, which the draft's footer shows when no budget is lacking.
  if (!draft.isAnswered) draft.note = text;
  // A change is reported even when no answer came, because the draft has a new note to show.
  return { changed: true };
}
