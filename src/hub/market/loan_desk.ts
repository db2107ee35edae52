/*
 * Draws the paper on which a loan offer is written, beside the faxes already exchanged with the
 * player's club, and handles the taps on it. The terms in hand live in the deal's draft: a tap on
 * a chip or the stepper writes a patch there through changeLoan, and drawing reads them back
 * through termsOnPaper. Sending passes the terms to checkLoanBid, while the answers shown come
 * from the deal's loan talk. Once that talk has an end, a closing note takes the form's place.
 */
import { roundFeeToStep } from "../../career/money/steps.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import type { Money } from "../../model/ids.ts";
import { checkLoanBid } from "../../transfers/loan_talks.ts";
import { loanShareSteps, loanSpan, loanSpanLabels } from "../../transfers/loan_terms.ts";
import type { LoanTerms } from "../../transfers/records.ts";
import { isWinterPeriod } from "../../transfers/windows.ts";
import { contractOf } from "../../world_data/in_career/foreign_clubs.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import type { Action, Outcome } from "../page.ts";
import { type Deal, findDeal, onPaper, paperHeader } from "./deal.ts";
import { describePatience, renderFaxSide, sendingKey } from "./fax.ts";
import { renderDealModeSwitch } from "./fee_desk.ts";
import {
  backToList,
  chipRow,
  moneyStepper,
  nextFee,
  noneOr,
  pricesWith,
  renderWageBudgetMeter,
  shareText,
} from "./paper.ts";

/** Faxes about a loan that a club answers in a window. */
const mostFaxes = 3;

/** In the winter only until the season's end. */
function termsOnPaper({ career, draft }: Deal): LoanTerms {
  // With nothing chosen yet the paper proposes a whole season, half the wages, no fee and no
  // option. These defaults are not stored until a tap or a sending writes draft.loan.
  const terms = draft.loan ?? { span: "season", share: 0.5, fee: 0, option: 0 };
  // A copy, so that drawing the paper in winter leaves the span stored in the draft as it was.
  return isWinterPeriod(career) ? { ...terms, span: "season" } : terms;
}

/** One line, of an offer or of a running loan. */
export function loanTermsText(terms: LoanTerms): string {
  const { share, fee, option } = terms;
  // The two languages use different placeholders: 0.5 goes in as "%50" for the Turkish text and
  // through shareText for the English one.
  const values = { share: `%${Math.round(100 * share)}`, percent: shareText(share) };
  // A fee or option of 0 turns into false here and is filtered out, so no empty part leaves a
  // stray separator.
  return [
    escapeHtml(loanSpanLabels[loanSpan(terms)]),
    translateWith("maaşın {share:poss}", "{percent} of wages", values),
    fee > 0 && translateWith("{fee} bedel", "{fee} fee", { fee: formatMoney(fee) }),
    option > 0 && translateWith("{price} opsiyon", "{price} option", { price: formatMoney(option) }),
  ]
    .filter(Boolean)
    .join(" · ");
}

export function renderLoanDesk(deal: Deal): string {
  const { player, loanTalk } = deal;
  // Before the first offer there is no loanTalk, which then counts as no faxes and no end.
  const { faxes = [], end } = loanTalk ?? {};
  const last = faxes.at(-1);
  // One fax leaves 2 offers, three leave 0. At 0 openPaper shows the way back to the list instead
  // of the send key.
  const left = Math.max(0, mostFaxes - faxes.length);
  // The key needs a counter in the very last fax, the same one that ltake reads when it is tapped.
  const take =
    last?.counter && !end
      ? `<button type="button" class="key small" data-ltake>${translate("Bu şartlarla gönder", "Send on these terms")}</button>`
      : "";
  // Here left stays undefined until a fax exists, and is 0 once the talks have ended, however many
  // offers remained.
  const side = renderFaxSide(deal, {
    exchanges: faxes.map(({ terms, text }) => ({ ours: loanTermsText(terms), theirs: text })),
    count: faxes.length,
    key: take,
    left: last && (end ? 0 : left),
  });
  // Counts the offer being written, not those sent: no faxes give 1/3, two give 3/3, and after the
  // third it stays at 3/3.
  const step = end
    ? translate("sonuç", "result")
    : translateWith("{n}/{most}. teklif", "offer {n}/{most}", {
        n: Math.min(faxes.length + 1, mostFaxes),
        most: mostFaxes,
      });
  const title = translateWith("{player}: kiralık görüşmesi", "Re: loan of {player}", {
    player: playerNameMarkup(player),
  });
  return `${side}<section class="ours card paper">${paperHeader(deal, step, title)}${end ? closedPaper(deal) : openPaper(deal, left)}</section>`;
}

function closedPaper({ loanTalk }: Deal): string {
  const over = translate("Bu dönem kiralık görüşmesi bitti.", "Loan talks are over for this window.");
  return `<div class="scroll" tabindex="0" aria-label="${translate("Cevap", "Reply")}"><p>${escapeHtml(loanTalk?.note ?? over)}</p></div><footer>${backToList()}</footer>`;
}

function openPaper(deal: Deal, left: number): string {
  const { career, player, loanTalk } = deal;
  const terms = termsOnPaper(deal);
  const { share, fee, option } = terms;
  // Without a contract the wage counts as 0, so the shares and the budget meter still have a
  // number to work with.
  const wage = contractOf(career, player.id)?.wage ?? 0;
  const value = playerMarketValue(player, career.season);
  const spans: [LoanTerms["span"], string][] = [
    ["half", translate("Devre arasına kadar", "Until mid-season")],
    ["season", translate("Sezon sonuna kadar", "Until the end of the season")],
  ];
  const wageNote = translateWith("yıllık maaşı {wage}", "wage {wage} a year", { wage: formatMoney(wage) });
  const feeName = translate("Kiralama bedeli", "Loan fee");
  const price = `${translate("Piyasa değeri", "Market value")} ~${formatMoney(value)} · ${translate("bütçe", "budget")} <b>${formatMoney(career.fin.transferBudget)}</b> · `;
  // Market value and transfer budget are quoted only once a fax has been exchanged; before that
  // the hint is about patience alone.
  const hint = (loanTalk?.faxes.length ? price : "") + describePatience(left);
  const untilSummer =
    option > 0
      ? `${translate("Opsiyonlu kiralık sezon sonuna kadar sürer.", "A loan with an option runs until the end of the season.")}<br>`
      : "";
  return `<div class="scroll" tabindex="0" aria-label="${translate("Şartlarımız", "Our terms")}">
      ${renderDealModeSwitch(deal)}
      <p class="request">${translate("Oyuncunuzu kiralamak istiyoruz:", "We would like to take your player on loan:")}</p>
      <div class="terms">
        <span class="label">${translate("Süre", "Length")}</span>${chipRow("lspan", spans, loanSpan(terms), isWinterPeriod(career) ? ["half"] : [])}
        <span class="label">${translate("Maaşın payı", "Wage share")}<small>${wageNote}</small></span><div class="shares">${chipRow(
          "lshare",
          loanShareSteps.map((step) => [
            step,
            `${shareText(step)}<small>${formatMoney(wage * step)}</small>`,
          ]),
          share,
        )}</div>
      </div>
      ${renderWageBudgetMeter(career, wage * share, translate("bu kiralık", "this loan"))}
      <div class="terms">
        <span class="label">${translate("Satın alma opsiyonu", "Option to buy")}</span>${chipRow(
          "lopt",
          pricesWith(optionPrices(value), option).map((price) => [price, noneOr(price, formatMoney)]),
          option,
        )}
        <span class="label">${feeName}</span><div>${moneyStepper("lfee", fee, feeName)}</div>
      </div>
      <p class="small soft">${untilSummer}${hint}</p>
    </div>
    ${left > 0 ? sendingKey(deal, "lsend", translate("Kiralık teklifini gönder", "Send the loan offer")) : `<footer>${backToList()}</footer>`}`;
}

/** Of his market value. */
const optionMultipliers = [1, 1.25, 1.6];

/**
 * The 0 is the "None" chip. The floor of 0.05 keeps the other prices above zero, since a price of
 * 0 would read as no option; repeats at the floor are merged by pricesWith.
 */
const optionPrices = (value: Money): Money[] => [
  0,
  ...optionMultipliers.map((factor) => Math.max(0.05, roundFeeToStep(value * factor))),
];

/**
 * The patch is laid over termsOnPaper, not over the raw draft, so the first tap also stores the
 * defaults, and in winter the season span.
 */
const changeLoan = (write: (terms: LoanTerms, value: string) => Partial<LoanTerms>): Action =>
  onPaper((deal, value) => {
    const terms = termsOnPaper(deal);
    deal.draft.loan = { ...terms, ...write(terms, value) };
  });

/**
 * The keys match the data attributes of the chips and keys drawn above. Values arrive as text,
 * hence the Number calls; a price above 0 also moves the span to the whole season.
 */
export const loanDeskActions: Record<string, Action> = {
  lspan: changeLoan((_, span) => ({ span: span as LoanTerms["span"] })),
  lshare: changeLoan((_, share) => ({ share: Number(share) })),
  lopt: changeLoan(({ span }, price) => ({
    option: Number(price),
    span: Number(price) > 0 ? "season" : span,
  })),
  lfee: changeLoan(({ fee }, direction) => ({ fee: nextFee(fee, Number(direction)) })),
  lsend: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    return deal && send(deal, termsOnPaper(deal));
  },
  // Sends the club's own terms instead of those on the paper. The copy keeps the draft from
  // sharing an object with the fax.
  ltake: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    const counter = deal?.loanTalk?.faxes.at(-1)?.counter;
    return deal && counter && send(deal, { ...counter });
  },
};

/** These are told on our own side: his club has not heard of the offer. */
const ownRefusals = ["closed", "squad", "budget", "wages"];

function send({ career, player, draft }: Deal, terms: LoanTerms): Outcome {
  const { kind, text } = checkLoanBid(career, player.id, terms);
  // Clears the reason for an earlier refusal, which would otherwise still stand beside an offer
  // that went out.
  delete draft.note;
  // The terms are stored whatever the result, so after ltake the draft holds the club's terms.
  // With kind "budget", isAnswered is false and the text becomes the note; a kind outside
  // ownRefusals counts as answered.
  Object.assign(draft, { loan: terms, isAnswered: !ownRefusals.includes(kind) });
  if (!draft.isAnswered) draft.note = text;
  return { changed: true };
}
