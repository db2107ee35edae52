import { roundFeeToStep, tiny } from "../../career/money/steps.ts";
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { formatWeek, lowerCase } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { clubNameMarkup, escapeHtml, playerNameMarkup } from "../../markup/markup.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import { playerTermsMood, sendPersonalTerms } from "../../transfers/our_bids.ts";
import type { PersonalTerms, TransferTalk } from "../../transfers/records.ts";
import { roleInSentence } from "../../transfers/terms_talks.ts";
import { upfrontDealCost, wageBudgetRoom } from "../../transfers/wage_room.ts";
import type { SquadRole } from "../../world_data/people/records.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import { drawAgentClock, renderNegotiationScale } from "../desk/instruments.ts";
import { nextWage } from "../office/contract_desk.ts";
import type { Action, Outcome } from "../page.ts";
import { kitOf } from "../squad/player_card.ts";
import { type Deal, findDeal, isFree, onPaper } from "./deal.ts";
import { bidSummaryText, noteOf } from "./fee_desk.ts";
import { backToList } from "./loan_desk.ts";
import { chipRow, moneyStepper, nextFee, noneOr, pricesWith, renderWageBudgetMeter } from "./paper.ts";

const roleLabels = makeTranslatedObject<SquadRole>(
  { yildiz: "Yıldız", ilk11: "İlk 11", rotasyon: "Rotasyon", genc: "Genç", yedek: "Yedek" },
  { yildiz: "Star", ilk11: "Starter", rotasyon: "Rotation", genc: "Prospect", yedek: "Backup" },
);
const roles = Object.keys(roleLabels) as SquadRole[];

const oldestProspect = 21;

/** A deal whose player has told what he wants. */
type Talks = Deal & { talk: TransferTalk & Required<Pick<TransferTalk, "want">> };

export const hasDemands = (deal: Deal): deal is Talks => deal.talk?.want !== undefined;

/** As the manager left it, else our last offer, else what his agent has asked for. */
const termsOnPaper = ({ draft, talk }: Talks): PersonalTerms =>
  draft.terms ?? talk.offers.at(-1)?.terms ?? talk.want.ask;

/** Across the table his agent, with the scale and the clock; before us the contract. */
export function renderTermsDesk(deal: Talks): string {
  const { talk } = deal;
  return `<section class="across by-talk">${scale(deal)}${clock(deal)}${agent(deal)}</section>${talk.end ? endedPaper(deal) : draftContract(deal)}`;
}

// ---- The other side ----

const isSigned = ({ talk }: Talks): boolean => talk.end === "signed";

/** When another club has signed him. */
const lostMood = -0.85;

function scale(deal: Talks): string {
  const { career, talk, player, seller } = deal;
  const mood = talk.end === "rival" ? lostMood : playerTermsMood(career, talk.player, termsOnPaper(deal));
  const papers = 1 + Math.floor(1.5 * (mood + 1) + 0.5);
  const ours = translate("Teklifimiz", "Our offer");
  const balance = isSigned(deal) ? 1 : mood;
  const key = `scale ${talk.player}`;
  const kit = kitOf(seller);
  const sway = talk.end === "signed" ? 0 : swayOf(deal);
  const weigh = (other: "stay" | "rival" | "free", name: string): string =>
    renderNegotiationScale(papers, other, kit, [ours, name], balance, key, sway);
  if (talk.rival) return weigh("rival", getClubName(talk.rival.club));
  return isFree({ seller }) || !player
    ? weigh("free", translate("Başka teklif", "Another offer"))
    : weigh("stay", translate("Kulübünde kalmak", "Staying put"));
}

/** Degrees by which the beam rocks: the less we know the club, the more. */
function swayOf({ career, seller }: Deal): number {
  return career.league.includes(seller) || getMyLeagueClubs(career).includes(seller) ? 0.45 : 1.1;
}

function clock(deal: Talks): string {
  const { talk } = deal;
  const { patience } = talk.want;
  const n = Math.max(0, patience - talk.spent);
  const isOver = talk.end !== undefined && !isSigned(deal);
  const left = isOver ? 0 : n / patience;
  const caption = isSigned(deal)
    ? translate("Vaktinde", "In time")
    : left > 0
      ? translateWith("Vakit · {n} teklif", "Time · {n} {n:offer|offers}", { n })
      : translate("Vakit doldu", "Out of time");
  const name = translateWith("Menajerin saati: {caption}", "The agent's clock: {caption}", { caption });
  return drawAgentClock(left, name, caption, `agent ${talk.player}`);
}

function agent(deal: Talks): string {
  const { talk, draft } = deal;
  const { offers, end, note, rival } = talk;
  const last = offers.at(-1);
  const says = end ? (note ?? last?.text ?? translate("Görüşme bitti.", "Talks are over.")) : last?.text;
  const words =
    says === undefined
      ? `<p class="demands">${translateWith("{demands} istiyoruz.", "We want {demands}.", { demands: listDemands(talk.want.ask) })}</p>${rival ? `<p class="demands">${describeRival(rival)}</p>` : ""}`
      : `<p${draft.isAnswered ? ' class="fresh"' : ""}>${escapeHtml(says)}</p>`;
  const agree =
    last?.counter && !end
      ? `<button type="button" class="key small" data-agree>${translate("Bu şartlarla imzala", "Sign on these terms")}</button>`
      : "";
  const verdict = isSigned(deal)
    ? translate("İmzalandı", "Signed")
    : translate("Görüşme bitti", "Talks over");
  const stamp = end ? `<b class="stamp${draft.isAnswered ? " fresh" : ""}">${verdict}</b>` : "";
  return `<article class="agent card paper" data-part="${offers.length} ${end ?? ""}"><div class="scroll" tabindex="0" aria-label="${translate("Oyuncunun menajeri", "The player's agent")}"><h2 class="label">${translate("Oyuncunun menajeri", "The player's agent")}</h2>${words}</div>${agree}${stamp}</article>`;
}

/** "€1.2M a year, 3 years, a starter promise" */
function listDemands({ wage, years, sign, role, clause, agent: fee }: PersonalTerms): string {
  const money = (amount: Money): string => `<b>${formatMoney(amount)}</b>`;
  return [
    translateWith("Yıllık {wage}", "{wage} a year", { wage: money(wage) }),
    translateWith("{years} yıl", "{years} {years:year|years}", { years }),
    sign > 0 && translateWith("imza parası {fee}", "a {fee} signing-on fee", { fee: money(sign) }),
    role !== "yedek" &&
      translateWith("{role} sözü", "a {role} promise", { role: resolveDualText(roleInSentence(role)) }),
    clause > 0 &&
      translateWith("serbest kalma {clause}", "a {clause} release clause", { clause: money(clause) }),
    translateWith("menajerime {fee}", "{fee} for me as his agent", { fee: money(fee) }),
  ]
    .filter(Boolean)
    .join(", ");
}

const describeRival = ({ club, wage, role }: NonNullable<TransferTalk["rival"]>): string =>
  translateWith(
    "{club} da masada: yıllık ~{wage}, {role} sözü.",
    "{club} are at the table too: ~{wage} a year, a {role} promise.",
    {
      club: clubNameMarkup(club),
      wage: formatMoney(wage),
      role: resolveDualText(roleInSentence(role)),
    },
  );

// ---- Our paper ----

function contractHeader(deal: Talks, title: string): string {
  const { career, talk, player } = deal;
  const fee =
    talk.agreed && !isFree(deal)
      ? `${translate("Kulüpler anlaştı", "Clubs agreed")}: ${bidSummaryText(talk.agreed)}`
      : translate("Serbest oyuncu · bonservis yok", "Free agent · no fee");
  return `<header class="ruled"><p class="small"><span>${fee}</span><span>${escapeHtml(formatWeek(career.round))} · ${playerNameMarkup(player)}</span></p><h1 class="heading">${title}</h1></header>`;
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
  const clauses = clauseMultipliers.map((factor) => roundFeeToStep(factor * value));
  const isTooDear = wageBudgetRoom(career, wage) < -tiny;
  const cost = upfrontDealCost(talk.agreed, terms);
  const budget = career.fin.transferBudget;
  const isShort = cost > budget + tiny;
  const lack = isTooDear
    ? translate("maaş bütçesi yetmiyor", "not enough wage budget")
    : isShort && translate("transfer bütçesi yetmiyor", "not enough transfer budget");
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
      <p class="small soft">${translateWith(
        "Bu sezon transfer bütçesinden <b>{cost}</b> · transfer bütçesi <b>{budget}</b>",
        "<b>{cost}</b> from this season's transfer budget · transfer budget <b>{budget}</b>",
        { cost: formatMoney(cost), budget: formatMoney(budget) },
      )}${lack ? ` · <b class="bad">${lack}</b>` : ""}</p>
    </div>
    <footer>${noteOf(draft.note)}<button type="button" class="key" data-market-back>${translate("Listeye dön", "Back to the list")}</button><button type="button" class="key gold" data-propose${lack ? " disabled" : ""}>${translate("Teklifi sun", "Make the offer")}</button></footer>
  </section>`;
}

/** Signed: the photograph that everybody takes. Otherwise it has come to nothing. */
function endedPaper(deal: Talks): string {
  const { career, player, club } = deal;
  const { manager, contracts } = career;
  const face = `<i class="face">${drawFacePortrait(player.id, kitOf(club))}</i>`;
  const name = `<h1>${playerNameMarkup(player)}</h1>`;
  if (!isSigned(deal)) {
    const title = translate("Görüşme bitti", "Talks over");
    return `<section class="ours signed card paper">${contractHeader(deal, title)}<div class="scroll">${face}<div>${name}<p>${clubNameMarkup(club)}</p></div></div><footer>${backToList()}</footer></section>`;
  }
  const contract = contracts[player.id];
  const terms = contract && [
    translateWith("Yıllık <b>{wage}</b>", "<b>{wage}</b> a year", { wage: formatMoney(contract.wage) }),
    translateWith("<b>{year}</b> yazına kadar", "until summer <b>{year}</b>", { year: contract.until }),
    contract.clause &&
      `${translate("serbest kalma", "release clause")} <b>${formatMoney(contract.clause)}</b>`,
    contract.pledge && `${translate("söz", "promise")}: <b>${lowerCase(roleLabels[contract.pledge])}</b>`,
  ];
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
    if (!hasDemands(deal)) return;
    const terms = termsOnPaper(deal);
    deal.draft.terms = { ...terms, ...write(terms, Number(value)) };
  });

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
  agree: (career, _, { hub }) => {
    const deal = findDeal(career, hub);
    const counter = deal?.talk?.offers.at(-1)?.counter;
    return deal && counter && hasDemands(deal) ? propose(deal, counter) : undefined;
  },
};

function propose({ career, player, draft }: Talks, terms: PersonalTerms): Outcome {
  const { kind, text } = sendPersonalTerms(career, player.id, { ...terms });
  delete draft.note;
  Object.assign(draft, {
    terms: { ...terms },
    isAnswered: kind === "accept" || kind === "counter" || kind === "walk",
  });
  if (!draft.isAnswered) draft.note = text;
  return { changed: true };
}
