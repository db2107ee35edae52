/*
 * Runs the desk where we bid for a player: it draws our letter beside the club's answers and
 * handles the keys on it. Everything starts from bidOnPaper, which takes the draft, else the last
 * fax, else a first offer. Each edit writes a whole bid into the draft, so from then on the draft
 * decides what is drawn. Sending hands that bid to checkFeeBid, and an accepted one leads through
 * sitDown to the talks with the agent.
 */
import type { Career } from "../../career/career.ts";
import { roundFeeToStep, tiny } from "../../career/money/steps.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { midSentence } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, playerNameMarkup } from "../../markup/markup.ts";
import type { Money } from "../../model/ids.ts";
import { bonusOptions, paymentPlans, sellOnOptions } from "../../transfers/fee_talks.ts";
import { checkFeeBid, expectTerms, startPersonalTerms } from "../../transfers/our_bids.ts";
import type { TransferBid } from "../../transfers/records.ts";
import { faxCostTotal } from "../../transfers/talks.ts";
import { bidInstalments } from "../../transfers/wage_room.ts";
import type { PlayerPlace } from "../../world_data/people/player_places.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import { knownClubCrest } from "../frame/crests.ts";
import type { Action } from "../page.ts";
import { type Deal, findDeal, onPaper, paperHeader } from "./deal.ts";
import { describePatience, renderFaxSide, sendingKey } from "./fax.ts";
import { chipRow, moneyStepper, nextFee, noneOr, shareText } from "./paper.ts";

const plans = [1, 2, 3] as const;

/**
 * Keyed by the plan's number as text, so a plan added to TransferBid without a label here fails to
 * compile.
 */
const planLabels = makeTranslatedObject<`${TransferBid["plan"]}`>(
  { 1: "Peşin", 2: "2 taksit", 3: "3 taksit" },
  { 1: "Up front", 2: "2 instalments", 3: "3 instalments" },
);

/** As the manager left it, else where the talks stand: at the fee that the club has named. */
function bidOnPaper({ draft, talk, player, club, career }: Deal): TransferBid {
  if (draft.bid) return draft.bid;
  const last = talk?.faxes.at(-1);
  if (!last) return { fee: firstFee(career, { player, club }), plan: 1, sellOn: 0, bonus: 0 };
  // The mark of a final offer belongs to one fax and is not carried over to the next bid.
  const { final: _, ...bid } = last.bid;
  // If the club has named no fee, our own last one stays on the paper.
  return { ...bid, fee: last.fee ?? bid.fee };
}

/** His market value; if the budget just bears it, what leaves room for his agent. */
function firstFee(career: Career, place: PlayerPlace): Money {
  const { transferBudget: budget } = career.fin;
  const value = playerMarketValue(place.player, career.season);
  const full = roundFeeToStep(value);
  // The costs are those expected at the full fee, not at the lowered one.
  const most = budget - expectTerms(career, place, full).costs;
  // A player worth more than the whole budget keeps his full price on the paper. Only one within
  // the budget is lowered: with a budget of 10M, a value of 9.5M and costs of 1M, most is 9M.
  if (value > budget || full <= most) return full;
  const fee = roundFeeToStep(Math.max(0, most));
  // Rounding to a step can go up past the limit; one step down then makes room again.
  return fee > most ? nextFee(fee, -1) : fee;
}

/** One line. */
export function bidSummaryText({ fee, plan, sellOn, bonus, final }: TransferBid): string {
  // Plain text of our terms; shares of 0 and an offer that isn't final leave no trace in the line.
  const percent = (share: number): { percent: string } => ({ percent: shareText(share) });
  return [
    formatMoney(fee),
    midSentence(planLabels[plan]),
    sellOn > 0 && translateWith("{percent} satıştan pay", "{percent} sell-on", percent(sellOn)),
    bonus > 0 && translateWith("{percent} bonus", "{percent} bonus", percent(bonus)),
    final && translate("son teklif", "final offer"),
  ]
    .filter(Boolean)
    .join(" · ");
}

/** Our fax to his club, beside its answers. */
export function renderFeeDesk(deal: Deal): string {
  const { talk, player } = deal;
  const { stance, faxes = [] } = talk ?? {};
  const bid = bidOnPaper(deal);
  const spent = faxCostTotal(talk);
  // Stays undefined until the club has a stance, which is different from 0: nothing is known of
  // its patience yet.
  const left = stance && Math.max(0, stance.patience - spent);
  // The number of the offer being written, not of those sent. With a patience of 4 and 1 spent it
  // reads 2/4 with 3 left; with all 4 spent it stays at 4/4 instead of 5/4.
  const n = stance ? Math.min(spent + 1, stance.patience) : 1;
  const step = stance
    ? translateWith("{n}/{most}. teklif", "offer {n}/{most}", { n, most: stance.patience })
    : translateWith("{n}. teklif", "offer {n}", { n });
  const title = translateWith("{player} transferi hakkında", "Re: transfer of {player}", {
    player: playerNameMarkup(player),
  });
  // Up front, without a bonus and before any fax, the hint holds no more than the fee itself, so
  // it is marked as brief.
  const isBrief = bid.plan === 1 && bid.bonus === 0 && faxes.length === 0;
  // Before the first fax the market value and the budget already stand in the memo on the other
  // side, so they join the hint only afterwards.
  const hint = [describePayments(deal.career, bid), faxes.length > 0 && describeMarket(deal, left)]
    .filter(Boolean)
    .join("<br>");
  const ourFee = translate("Oyuncunuz için bonservis teklifimiz:", "Our offer for your player:");
  const { costs, fitsWages } = expectTerms(deal.career, deal, bid.fee);
  const onTop = translateWith(
    "menajer ve imza parası ayrıca ~{costs}",
    "plus ~{costs} for his agent and signing-on fee",
    { costs: formatMoney(costs) },
  );
  // Only the first instalment is held against this budget, together with the costs for agent and
  // signing: 5M now and 1M of costs need 6M, however much falls due later. The tiny margin keeps a
  // sum level with the budget from counting as over it.
  const isShort = bidInstalments(bid)[0]! + costs > deal.career.fin.transferBudget + tiny;
  // Wages are named first, and only one reason is shown. It is just a warning: the send key stays
  // usable, and a note about the last sending takes its place.
  const lack = fitsWages
    ? isShort &&
      translate("Menajer ve imza parasıyla bütçeyi aşar.", "Over budget with his agent and signing-on fee.")
    : translate("Maaş bütçesi yetmiyor", "Not enough wage budget");
  const warning = lack ? `<p class="refusal">${lack}</p>` : "";
  // The switch between buying and borrowing is offered only until the first fax is sent.
  return `${renderFeeFaxes(deal)}<section class="ours card paper">
    ${paperHeader(deal, step, title)}
    <div class="scroll" tabindex="0" aria-label="${translate("Teklifimiz", "Our offer")}">
      ${faxes.length > 0 ? "" : renderDealModeSwitch(deal)}
      ${rivalLine(deal)}
      <div class="sum"><div><p class="request">${ourFee}</p><p class="small soft">${onTop}</p></div>${moneyStepper("fee", bid.fee, ourFee)}</div>
      <div class="terms"><span class="label">${translate("Ödeme", "Payment")}</span>${chipRow(
        "plan",
        plans.map((plan) => [plan, planLabels[plan]]),
        bid.plan,
      )}</div>
      <div class="beside">
        <div><span class="label">${translate("Satıştan pay", "Sell-on")}</span>${shares("sellon", sellOnOptions, bid.sellOn)}</div>
        <div><span class="label">${translate("Bonus · 25 maç", "Bonus · 25 apps")}</span>${shares("bonus", bonusOptions, bid.bonus)}</div>
      </div>
      <label class="toggle"><input type="checkbox" data-final${bid.final ? " checked" : ""}><span>${translate("Bu son teklifimizdir", "This is our final offer")}<small>${translate("en az istediklerine ulaşmazsa görüşme biter", "if it falls short of their minimum, talks end")}</small></span></label>
      <p class="small soft${isBrief ? " brief" : ""}">${hint}</p>
    </div>
    ${sendingKey(deal, "send", translate("Teklifi gönder", "Send the offer"), warning)}
  </section>`;
}

/** What we have sent and his club has answered. */
export function renderFeeFaxes(deal: Deal): string {
  const { stance, faxes = [], end } = deal.talk ?? {};
  const count = faxCostTotal(deal.talk);
  const fee = faxes.at(-1)?.fee;
  // Offered only while talks run and the last answer named a fee. The attribute carries the bare
  // number, which the take action reads back.
  const take =
    fee === undefined || end
      ? ""
      : `<button type="button" class="key small" data-take="${fee}">${translate("Bu rakamı yaz", "Use this figure")}</button>`;
  // Ended talks show 0 faxes left even if patience remained; before there is a stance left is
  // undefined, and the machine reads as ready.
  return renderFaxSide(deal, {
    exchanges: faxes.map(({ bid, text }) => ({ ours: bidSummaryText(bid), theirs: text })),
    count,
    key: take,
    left: stance && (end ? 0 : Math.max(0, stance.patience - count)),
  });
}

function describeMarket({ career, player }: Deal, patience: number | undefined): string {
  const { season, fin } = career;
  return [
    `${translate("Piyasa değeri", "Market value")} ~${formatMoney(playerMarketValue(player, season))}`,
    `${translate("bütçe", "budget")} <b>${formatMoney(fin.transferBudget)}</b>`,
    patience !== undefined && describePatience(patience),
  ]
    .filter(Boolean)
    .join(" · ");
}

function rivalLine({ career, talk }: Deal): string {
  const rival = talk?.rival;
  if (!rival) return "";
  // In round 12, a rival until round 13 has the end of next week, and one until round 12 the end
  // of this week.
  const until =
    rival.until > career.round
      ? translate("gelecek haftanın sonuna kadar", "until the end of next week")
      : translate("bu haftanın sonuna kadar", "until the end of this week");
  const after = translateWith(
    "<b>{club}</b> da bu oyuncunun peşinde",
    "<b>{club}</b> are also after this player",
    { club: clubNameMarkup(rival.club) },
  );
  return `<p class="small">${knownClubCrest("crest", rival.club)} ${after} · ${until}</p>`;
}

const shares = (action: string, options: readonly number[], chosen: number): string =>
  chipRow(
    action,
    options.map((share) => [share, noneOr(share, shareText)]),
    chosen,
  );

function describePayments(career: Career, { fee, plan, bonus }: TransferBid): string {
  // Leagues that play by the calendar year have no summer between seasons, so the later payments
  // are named by season instead.
  const later = calendarYearLeague(getCareerCountry(career))
    ? [translate("gelecek sezon", "next season"), translate("ondan sonraki sezon", "the season after")]
    : [translate("gelecek yaz", "next summer"), translate("ondan sonraki yaz", "the summer after")];
  const when = [translate("Bu sezon", "This season"), ...later];
  // The share's place in the plan picks its phrase, so a plan may have at most three payments. The
  // bonus comes on top: a share of 0.1 on a fee of 10M adds 1M.
  const payments = paymentPlans[plan].map((share, i) => `${when[i]} <b>${formatMoney(fee * share)}</b>`);
  const more =
    bonus > 0
      ? ` · ${translateWith("25 maça çıkarsa +{amount}", "+{amount} after 25 apps", { amount: formatMoney(fee * bonus) })}`
      : "";
  return payments.join(", ") + more;
}

/** To buy him or to borrow him. */
export function renderDealModeSwitch({ draft, loanTalk }: Deal): string {
  // Must agree with the default in chooseDesk: with no fax sent, a loan talk means loan there too,
  // so the marked chip matches the desk on show.
  const mode = draft.mode ?? (loanTalk ? "loan" : "buy");
  return `<div class="terms"><span class="label">${translate("Teklif", "Offer")}</span>${chipRow(
    "dmode",
    [
      ["buy", translate("Bonservisle transfer", "Permanent transfer")],
      ["loan", translate("Kiralık", "Loan")],
    ],
    mode,
  )}</div>`;
}

/**
 * Makes an action from a function that returns only the changed fields. Through onPaper each such
 * edit also clears the old note and the mark of a fresh answer.
 */
const changeBid = (write: (bid: TransferBid, value: number) => Partial<TransferBid>): Action =>
  onPaper((deal, value) => {
    const bid = bidOnPaper(deal);
    // The whole bid is stored, not just the change, because a draft bid replaces the last fax and
    // the first offer entirely.
    deal.draft.bid = { ...bid, ...write(bid, Number(value)) };
  });

/**
 * The fee action gets a direction for one step, while the others get the new value itself. Taking
 * the club's figure also removes the mark of a final offer.
 */
export const feeDeskActions: Record<string, Action> = {
  fee: changeBid(({ fee }, direction) => ({ fee: nextFee(fee, direction) })),
  plan: changeBid((_, plan) => ({ plan: plan as TransferBid["plan"] })),
  sellon: changeBid((_, sellOn) => ({ sellOn })),
  bonus: changeBid((_, bonus) => ({ bonus })),
  take: changeBid((_, fee) => ({ fee, final: false })),
  final: onPaper((deal, on) => {
    deal.draft.bid = { ...bidOnPaper(deal), final: on !== "" };
  }),
  dmode: onPaper(({ draft }, mode) => {
    draft.mode = mode as "buy" | "loan";
  }),
  send: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    if (!deal) return undefined;
    const { draft, player } = deal;
    // The mark is split off because the fax needs it but the draft must not keep it: the next
    // offer would be final too.
    const { final, ...bid } = bidOnPaper(deal);
    const { kind, text } = checkFeeBid(career, player.id, { ...bid, ...(final && { final }) });
    delete draft.note;
    // Our own figure stays on the paper after a counter; the club's gets there by the take action.
    draft.bid = bid;
    // Only these two are answers from the club that the page shows as fresh. Other outcomes leave
    // their text as a note beside the send key, except for acceptance, which moves on to the
    // agent.
    draft.isAnswered = kind === "counter" || kind === "walk";
    // Comes after the old note was deleted, since sitDown may leave a new one.
    if (kind === "accept") sitDown(deal);
    else if (!draft.isAnswered) draft.note = text;
    return { changed: true };
  },
  sit: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    if (!deal) return undefined;
    sitDown(deal);
    return { changed: true };
  },
};

/** With his agent. */
function sitDown({ career, player, draft }: Deal): void {
  // Either begins the personal terms or says why not. A refusal stays on the paper as a note, and
  // the view is turned to the desk only when the talks have begun.
  const started = startPersonalTerms(career, player.id);
  if ("refused" in started) draft.note = started.refused;
  else {
    delete draft.note;
    draft.lookAt = "desk";
  }
}
