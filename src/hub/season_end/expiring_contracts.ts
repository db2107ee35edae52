/*
 * Draws the ledger of contracts at the season's end, with the options to buy loan players at its
 * head, and the sheet that asks about players still undecided. Each row takes its state from the
 * career: close.renewed and close.released for contracts, bought and passed for loans. Nothing is
 * decided here; the buttons only carry the player's id in their data attributes. The ledger takes
 * career.close as present, so it belongs after the season has been closed.
 */
import type { Career } from "../../career/career.ts";
import { computeBudgetPot } from "../../career/money/budgets.ts";
import { getNextSeasonTier } from "../../career/pyramid/movement.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import { findLoan, findPlayer } from "../../career/whereabouts.ts";
import { formatMoney, formatShortMoney } from "../../i18n/money.ts";
import { formatNumber } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, kitColourVariables, playerNameMarkup } from "../../markup/markup.ts";
import { starsSvg } from "../../markup/stars.ts";
import { findOpenPromise } from "../../media/dressing_room/promises.ts";
import { abilityStars, rateMainRole } from "../../model/ability.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import {
  listExpiringPlayers,
  listExtendedPlayers,
  listPromisedContracts,
  nextSeasonWages,
  renewalDemand,
} from "../../transfers/expiring_contracts.ts";
import { listLoanOptions } from "../../transfers/loan_options.ts";
import type { LoanDeal } from "../../transfers/records.ts";
import { averageRating, newPlayerStatus } from "../../world_data/people/player_status.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { budgetFader } from "../finances/budget_split.ts";
import { contractEnd } from "../frame/contract_end.ts";
import { positionNames } from "../squad/player_tables.ts";
import { isGoingDown } from "./job_offers.ts";

/** The ledger on which the manager decides about everybody whose contract ends, and keeps his word to the others. */
export function renderExpiringContracts(career: Career): string {
  const { club } = career;
  const expiring = listExpiringPlayers(career);
  // Worked out once and handed to the budget line and to each contract row, so that all of them
  // measure against the same total.
  const wages = nextSeasonWages(career);
  const promised = listPromisedContracts(career);
  const options = listLoanOptions(career);
  // Loan options stay on top in their own order. The other three lists are merged into a new array
  // and sorted by ovr, highest first, so the source lists keep their order. Whether a player is in
  // the expiring list is passed along, because only he can be released.
  const rows = [
    ...options.map((loan) => optionRow(career, loan)),
    ...[...expiring, ...promised, ...listExtendedPlayers(career)]
      .sort((a, b) => b.ovr - a.ovr)
      .map((player) => row(career, player, wages, expiring.includes(player))),
  ];
  const title = translate("Sözleşmesi bitenler", "Expiring contracts");
  // Three kinds of open business are added up: 2 expiring players not released, 1 promised
  // contract and 1 loan option without an answer make 4.
  const open = listUndecidedPlayers(career).length + promised.length + options.filter(isUndecided).length;
  const waiting = open
    ? translateWith("{n} oyuncu karar bekliyor", "{n} {n:player|players} awaiting a decision", { n: open })
    : translate("karar bekleyen yok", "nothing to decide");
  const none = translate(
    "Bu yaz sözleşmesi biten oyuncu yok. Kadro yeni sezona hazır.",
    "No contracts expire this summer. The squad is ready for the new season.",
  );
  const { colors } = findClub(club) ?? {};
  return `<article class="ledger card paper"${colors ? ` style="${kitColourVariables(colors)}"` : ""}>
    <header>
      <div class="plate"><h2 class="heading">${title}</h2><span class="small">${waiting}</span></div>
      ${renderBudget(career, wages)}
    </header>
    ${rows.length ? `<ol class="scroll" tabindex="0" aria-label="${title}">${rows.join("")}</ol>` : `<p class="none">${none}</p>`}
    <footer class="small soft">${translate(
      "Sözleşmesi biten oyuncu, sen uzatmazsan sezon sonunda serbest kalır.",
      "Anyone whose contract runs out leaves on a free unless you extend it.",
    )}${budgetAhead(career)}</footer>
  </article>`;
}

/** The new one is set with the new season. */
function budgetAhead(career: Career): string {
  const { club } = career;
  // Relegation is tested first, then a smaller tier number, which means a higher league: from 2 to
  // 1 is going up. What is left is staying in the same tier, where the text promises nothing.
  if (isGoingDown(career, club)) {
    const text = translate(
      "Küme düştük: yeni sezonda maaş bütçesi küçülebilir.",
      "We have been relegated: next season's wage budget may be smaller.",
    );
    return ` <b>${text}</b>`;
  }
  const text =
    getNextSeasonTier(career, club) < getMyTier(career)
      ? translate(
          "Yükseldik: yeni sezonda maaş bütçesi büyüyebilir.",
          "We're going up: next season's wage budget may be larger.",
        )
      : translate(
          "Yeni maaş bütçesi yeni sezonla belli olur.",
          "The new wage budget is set with the new season.",
        );
  return ` <b>${text}</b>`;
}

/** Whoever has become too dear for the wages can still be paid for: with money for transfers, or by giving up others. */
function renderBudget(career: Career, wages: Money): string {
  // The wages are next season's, but they stand against the wage budget of today, since a new one
  // does not exist yet. The same wages go into the pot behind the fader, so both parts of the line
  // start from one figure.
  const budget = `<output data-of="wages">${formatShortMoney(career.fin.wageBudget)}</output>`;
  const fees = `<output data-of="fees">${formatShortMoney(career.fin.transferBudget)}</output>`;
  return `<div class="budget small">
    <span>${translate("Gelecek sezon maaşlar", "Next season's wages")} <b>${formatShortMoney(wages)}</b> / ${translate("bütçe", "budget")} ${budget}</span>
    <span>${translate("Transfer", "Transfers")} ${fees}</span>${budgetFader(computeBudgetPot(career, wages))}
  </div>`;
}

/**
 * Released players are taken out by id. The filter also makes a new array, which listLeavers can
 * then sort in place without disturbing the list it came from.
 */
const listUndecidedPlayers = (career: Career): CareerPlayer[] =>
  listExpiringPlayers(career).filter(({ id }) => !career.close!.released.includes(id));

/** They leave with the old season, best first. */
export const listLeavers = (career: Career): CareerPlayer[] =>
  listUndecidedPlayers(career).sort((a, b) => b.ovr - a.ovr);

/** Before the new season takes them away. */
export function renderLeaversSheet(career: Career): string {
  const leavers = listLeavers(career);
  // One count drives the sentence, the heading and the key, so they agree: 1 gives "him" and "he
  // leaves", 3 gives "them" and "they leave".
  const count = { n: leavers.length };
  const text = translateWith(
    "Sözleşmesi biten {n} oyuncu için karar vermedin: {names}. Şimdi başlarsan bedelsiz {n:gider|giderler}.",
    "You haven't decided on {n} {n:player whose contract ends|players whose contracts end}: {names}. If you start now, {n:he leaves|they leave} on a free.",
    { ...count, names: `<b>${leavers.map((player) => playerNameMarkup(player)).join(", ")}</b>` },
  );
  return `<div class="sheet"><div role="alertdialog" aria-modal="true" aria-label="${translate("Sözleşmesi bitenler", "Expiring contracts")}">
    <h2 class="heading">${translateWith("{n:Gitsin|Gitsinler} mi?", "Let {n:him|them} go?", count)}</h2>
    <p>${text}</p>
    <div class="answers">
      <button type="button" class="key" data-start-season="yes">${translateWith("{n:Gitsin|Gitsinler}, başla", "Let {n:him|them} go and start", count)}</button>
      <button type="button" class="key gold" data-start-season="no">${translate("Önce karar vereyim", "Let me decide first")}</button>
    </div>
  </div></div>`;
}

function row(career: Career, player: CareerPlayer, wages: Money, isExpiring: boolean): string {
  const { id } = player;
  const { close } = career;
  // The renewed list is asked first and wins if an id should be in both. An empty state means that
  // the decision is still open.
  const state = close!.renewed.includes(id) ? "kept" : close!.released.includes(id) ? "freed" : "";
  // Only a kept player shows finished terms. Released and undecided players both go through
  // decision, which shows the stamp for the one and the keys for the other.
  return `<li class="${state}">
    ${person(career, player)}
    ${state === "kept" ? newTerms(career, player) : decision(career, player, wages, state === "freed", isExpiring)}
  </li>`;
}

function person(career: Career, player: CareerPlayer): string {
  // The first role is the one shown, so a player needs at least one.
  const about = translateWith("{role} · {n} yaş", "{role} · age {n}", {
    role: positionNames[player.roles[0]!],
    n: ageIn(career.season, player),
  });
  // A dash replaces the shirt number if a loan is found for the player, and also if he has no
  // number or the number is 0.
  return `<span class="player"><b>${(!findLoan(career, player.id) && player.no) || "–"}</b><span>${playerNameMarkup(player)} ${starsSvg(abilityStars(rateMainRole(player)))}</span><small>${about}</small></span>
    <span class="played small soft">${seasonFigures(career, player)}</span>`;
}

/**
 * An option is closed by either answer, whether he was bought or passed over.
 */
const isUndecided = ({ bought, passed }: LoanDeal): boolean => !bought && !passed;

/** He has been with us on loan, and we may buy him. */
function optionRow(career: Career, loan: LoanDeal): string {
  const { player: id, from, option, bought } = loan;
  const player = findPlayer(career.world, id)?.player;
  // An option on a player who can no longer be found in the world gives no row.
  if (!player) return "";
  const price = `${translate("Satın alma opsiyonu", "Option to buy")} <b>${formatMoney(option)}</b>`;
  const owner = `<br><span class="small soft">${translate("kulübü", "his club")}: ${clubNameMarkup(from)}</span>`;
  const key = (action: string, label: string): string =>
    `<button type="button" class="key" data-${action}="${id}">${label}</button>`;
  // Three outcomes share this place: two keys while the option is open, then a stamp for bought or
  // for going back. The class of the row below follows the same three cases.
  const end = isUndecided(loan)
    ? `<span class="keys">${key("optyes", translate("Satın al", "Buy"))}${key("optno", translate("Kullanma", "Decline"))}</span>`
    : stamp(bought ? translate("Alındı", "Bought") : translate("Dönüyor", "Returns"));
  return `<li class="${bought ? "kept" : isUndecided(loan) ? "" : "freed"}">${person(career, player)}<span class="wage">${price}${owner}</span>${end}</li>`;
}

function seasonFigures({ status }: Career, { id }: CareerPlayer): string {
  // A player without figures yet gets a fresh set, so the row can be written in the same way for
  // him.
  const figures = status[id] ?? newPlayerStatus();
  const { apps, goals } = figures;
  // Without appearances there is no rating to average, so a dash is shown instead of a number.
  const text = translateWith(
    "Sezon {apps} maç · {goals} gol · ort. {avg}",
    "Season {apps} {apps:app|apps} · {goals} {goals:goal|goals} · avg {avg}",
    { apps, goals, avg: apps ? formatNumber(averageRating(figures), 2) : "–" },
  );
  return text;
}

const stamp = (text: string): string => `<b class="stamp">${text}</b>`;

function newTerms(career: Career, { id }: CareerPlayer): string {
  // The contract already holds the new terms by now, so wage and end are read straight from it.
  // This needs a renewed player, because a missing contract is not provided for.
  const { wage, until } = career.contracts[id]!;
  const money = translateWith("Yeni maaş <b>{wage}</b>", "New wage <b>{wage}</b>", {
    wage: formatMoney(wage),
  });
  return `<span class="wage">${money}<br><span class="small soft">${contractEnd(career, until)}</span></span>${stamp(translate("Uzatıldı", "Extended"))}`;
}

function decision(
  career: Career,
  { id }: CareerPlayer,
  wages: Money,
  isFreed: boolean,
  isExpiring: boolean,
): string {
  // The demand is checked against next season's wages as a whole, and fits tells whether there is
  // room for it. It both locks the key to extend and brings up the warning.
  const { wage, until, fits } = renewalDemand(career, id, wages);
  // A released player gets no warning, since his wage no longer has to be found.
  const tooDear =
    isFreed || fits
      ? ""
      : `<br><span class="small bad">${translate("Maaş bütçesi yetmiyor", "Not enough wage budget")}</span>`;
  const promise = findOpenPromise(career.people, id, "contract")
    ? `<br><span class="small">${translate("yeni sözleşme sözü verdin", "you promised him a new contract")}</span>`
    : "";
  const extend = `<button type="button" class="key" data-keep="${id}"${fits ? "" : " disabled"}>${translate("Uzat", "Extend")}</button>`;
  const release = `<button type="button" class="key" data-free="${id}">${translate("Bırak", "Release")}</button>`;
  // Releasing is offered only if the contract is really ending. A player who is here because of a
  // promise can be extended, but not let go from this ledger.
  const keys = `<span class="keys">${extend}${isExpiring ? release : ""}</span>`;
  // The old wage stands before the arrow and the demand after it; without a contract the old one
  // counts as 0. A released player keeps these figures, with a stamp in place of the keys.
  return `<span class="wage">${translate("Maaş", "Wage")} ${formatMoney(career.contracts[id]?.wage ?? 0)} → <b>${formatMoney(wage)}</b><br><span class="small soft">${contractEnd(career, until)}</span>${promise}${tooDear}</span>${isFreed ? stamp(translate("Serbest", "Released")) : keys}`;
}
