/*
 * Builds the parts of a player's card that deal with his contract: worth and wage, loan terms, the
 * keys for what can be done with him and the panel for ending his contract. The functions return
 * markup and leave the career alone; a key carries its action's name and value in a data
 * attribute, and playerCardActions does the work. Renewal and termination are asked twice. The
 * open question lives in the hub's state, written by those actions and read here to choose between
 * the first key and the terms.
 */
import type { Career } from "../../career/career.ts";
import type { PlayerFocus } from "../../career/squad/records.ts";
import { focusGroupIds, focusGroupName } from "../../career/squad/training.ts";
import { findLoan, freeAgentClubId } from "../../career/whereabouts.ts";
import { midSentence } from "../../i18n/labels.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { getPlayerTalkTopic } from "../../media/dressing_room/talks.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import { canRenewPlayer, renewalDemand } from "../../transfers/expiring_contracts.ts";
import { hasJustJoined, isLoanListed } from "../../transfers/lists.ts";
import { terminationPayoff } from "../../transfers/player_contracts.ts";
import { squadRoleLabels } from "../../transfers/squad_roles.ts";
import { nextBids } from "../../transfers/windows.ts";
import { contractOf } from "../../world_data/in_career/foreign_clubs.ts";
import type { CareerPlayer, PlayerContract } from "../../world_data/people/records.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import { renderPlayerMoodLine } from "../dressing_room/mood_line.ts";
import { talkKey } from "../dressing_room/players_tab.ts";
import { contractEnd } from "../frame/contract_end.ts";
import { type HubState, ownState } from "../state.ts";
import { loanSpanLabel } from "./squad_table.ts";

/** Which question about whom is open. */
export const cardQuestions = (hub: HubState): { renew?: PlayerId; release?: PlayerId } =>
  ownState(hub, "player card", () => ({}));

/** What he is worth and earns. */
export function valueLine(career: Career, player: CareerPlayer, club: ClubId): string {
  const { id } = player;
  // There may be no contract at all: the wage then reads as 0, the end as a dash, and the extras
  // stay empty.
  const contract = contractOf(career, id);
  const value = fact(
    translate("Değeri", "Value"),
    `~${formatMoney(playerMarketValue(player, career.season))}`,
  );
  // For a free agent one remark replaces both wage and end of contract.
  const terms =
    club === freeAgentClubId
      ? `<span>${translate("bonservissiz", "free transfer")}</span>`
      : fact(
          translate("maaş", "wage"),
          formatMoney(contract?.wage ?? 0),
          `/${translate("yıl", "yr||of a wage")}`,
        ) + fact(translate("sözleşme", "contract"), String(contract?.until ?? "–"));
  return `<p class="tail">${value}${terms}${contractExtras(contract)}</p>`;
}

/** All that the manager can do about him beside his name, where no list of attributes pushes it out of sight. */
export function playerKeys(career: Career, player: CareerPlayer, club: ClubId, hub: HubState): string {
  const { id } = player;
  // A borrowed player stands in our club too, so the club alone is not enough: any loan, in or
  // out, takes away the talk, the lists and the training.
  const isWithUs = club === career.club && !findLoan(career, id);
  // Each builder returns an empty string when its key does not apply, so joining them leaves no
  // gaps, and with no keys at all the wrapper is dropped as well.
  const keys = [
    renewalKey(career, id, club, hub),
    offerKey(career, id, club, hub),
    scoutKey(career, id, club),
    ...(isWithUs
      ? [
          getPlayerTalkTopic(career, id) ? talkKey(career, id, career.people?.minds[id]) : "",
          loanListOrder(career, id),
          transferListOrder(career, id),
          renderIndividualTraining(career, player),
        ]
      : []),
  ].join("");
  return keys && `<div class="doings">${keys}</div>`;
}

/**
 * Puts its arguments into the markup as they are, which lets contractExtras pass a whole span as
 * the unit. Free text has to be escaped by the caller.
 */
const fact = (name: string, value: string, unit = ""): string =>
  `<span><span class="soft">${name}</span> <b>${value}</b>${unit}</span>`;

/**
 * A missing or zero clause shows nothing. The promise shows only with a pledged role, and one
 * broken count is enough to mark it as broken.
 */
function contractExtras({ clause, pledge, kept }: Partial<PlayerContract> = {}): string {
  const release = clause ? fact(translate("serbest kalma", "release clause"), formatMoney(clause)) : "";
  if (!pledge) return release;
  const isBroken = (kept?.broken ?? 0) > 0;
  const broken = isBroken ? ` <span class="bad">${translate("tutulmadı", "broken")}</span>` : "";
  const role = midSentence(resolveDualText(squadRoleLabels[pledge]));
  return release + fact(translate("söz", "promise"), role, broken);
}

/** The first tap names what he asks for, the second one agrees to it. */
function renewalKey(career: Career, id: PlayerId, club: ClubId, hub: HubState): string {
  // On loan, the lending club decides instead of the club he plays for: we can extend a man we
  // lent out, but not one we borrowed.
  const loan = findLoan(career, id);
  const isOurs = loan ? loan.from === career.club : club === career.club;
  if (!isOurs || !canRenewPlayer(career, id)) return "";
  // Until the hub's question names this very player, the key shows no terms. Since there is one
  // renew slot, asking about a second player turns the first one's key back.
  if (cardQuestions(hub).renew !== id) return key("renew", id, translate("Uzat", "Extend"));
  // Worked out anew at each rendering, so the terms shown follow the career as it stands.
  const { wage, until, fits } = renewalDemand(career, id);
  const terms = translateWith("{wage}/yıl, {until} · kabul", "{wage}/yr, {until} · accept", {
    wage: formatMoney(wage),
    until: contractEnd(career, until),
  });
  // If the wage does not fit, the same terms stay readable on a disabled button without a data
  // attribute, so there is no second tap to agree with.
  return fits
    ? key("renew", id, terms, " on")
    : `<p><button type="button" class="key small" disabled>${terms}</button><small>${translate("Maaş bütçesi yetmiyor", "Not enough wage budget")}</small></p>`;
}

/** To the talks about him, unless they lie below his card. */
function offerKey(career: Career, id: PlayerId, club: ClubId, { place }: HubState): string {
  // At the transfer tab with no profile open the talks are on the page already, and the key would
  // lead to where the manager is.
  const isAtDesk = place.tab === "transfer" && place.profiles.length === 0;
  // A man we lent out stands in another club's squad, so the loan has to be asked as well, or we
  // could bid for our own player.
  const isOurs = club === career.club || findLoan(career, id)?.from === career.club;
  return isOurs || isAtDesk ? "" : key("bid", id, translate("Teklif yap", "Make an offer"));
}

/**
 * Takes scouting out of the career; the rest is enough to find the loan.
 */
function scoutKey({ scouting, ...career }: Career, id: PlayerId, club: ClubId): string {
  if (club === career.club || findLoan(career, id)?.from === career.club) return "";
  // A scout without a task has no watch and is passed over. Once somebody watches this player, a
  // line with the scout's name takes the place of the key, so no second one can be sent from here.
  const scout = scouting?.scouts.find(({ watch }) => watch?.player === id);
  return scout
    ? `<span>${translateWith("{name} izliyor · raporu yakında", "{name} is watching · report soon", { name: escapeHtml(scout.name) })}</span>`
    : key("scoutp", id, translate("Gözlemci gönder", "Send a scout"));
}

/**
 * The action name becomes the attribute and must match an entry in the page's actions: key("bid",
 * 12, ...) writes data-bid="12", and bid receives "12". The look is appended straight to the class
 * list, so it has to begin with a space.
 */
const key = (action: string, value: string | number, label: string, look = ""): string =>
  `<button type="button" class="key small${look}" data-${action}="${value}">${label}</button>`;

/**
 * Empty without a loan. It is worded from our side: a man we lent is "at" the borrower, while
 * anyone else on loan is "from" his lender.
 */
export function loanLine({ loans, club }: Career, id: PlayerId): string {
  const loan = findLoan({ loans }, id);
  if (!loan) return "";
  const isLentOut = loan.from === club;
  const where = isLentOut
    ? translateWith("{club} kulübünde", "at {club}", { club: clubNameMarkup(loan.to) })
    : translateWith("{club} oyuncusu", "from {club}", { club: clubNameMarkup(loan.from) });
  // The share is a fraction of the wage: 0.6 becomes 60, read as "60% of wages paid by us" when we
  // are the borrower.
  const share = Math.round(loan.share * 100);
  // The share is the borrower's part in both wordings; only the name for the borrower changes.
  // Both forms of the number are passed because the Turkish text needs the percent sign in front
  // and a suffix behind.
  const payer =
    loan.to === club
      ? translateWith("maaşın {share:poss} bizde", "{n}% of wages paid by us", {
          share: `%${share}`,
          n: share,
        })
      : translateWith("maaşın {share:poss} kiralayanda", "{n}% of wages paid by the loan club", {
          share: `%${share}`,
          n: share,
        });
  // An option of 0 means there is none to show.
  const option = loan.option > 0 ? fact(translate("opsiyon", "option"), formatMoney(loan.option)) : "";
  return `<p class="tail"><span><b>${translate("Kiralık", "On loan")}</b> · ${where}</span><span>${loanSpanLabel(loan)}</span><span>${payer}</span>${option}</p>`;
}

/** How a player who is ours and here feels, and the way to part with him. */
export function ordersForOwnPlayer(career: Career, player: CareerPlayer, hub: HubState): string {
  // Nothing here checks whose player he is, so the caller has to ask for this only when he is ours
  // and here.
  return `${renderPlayerMoodLine(career, player)}<div class="tail ending">${renderTerminationPanel(career, player.id, hub)}</div>`;
}

/**
 * Pairs a key with the small note that tells what it leads to or why it is disabled.
 */
const order = (keyMarkup: string, note: string): string => `<p>${keyMarkup}<small>${note}</small></p>`;

function loanListOrder(career: Career, id: PlayerId): string {
  // The key toggles, so one action serves both states. When no bids can come now, that note goes
  // before the usual one in either state.
  return isLoanListed(career, id)
    ? order(
        key("loanlist", id, translate("Kiralık listesinde · çıkar", "Loan listed · remove"), " on"),
        noBidsNow(career) ??
          translate("dönem açıkken kulüpler teklif eder", "clubs bid while the window is open"),
      )
    : order(
        key("loanlist", id, translate("Kiralığa çıkar", "Offer for loan")),
        noBidsNow(career) ??
          translate(
            "forma vereceği kulüpler kiralık teklif eder",
            "clubs that would play him make loan offers",
          ),
      );
}

/**
 * Undefined means bids can come now, so that callers can fall back to their own note with ??.
 * Otherwise it tells whether waiting for the next window helps or the season has no more bids.
 */
function noBidsNow(career: Career): string | undefined {
  const bids = nextBids(career);
  if (bids === "now") return undefined;
  return bids === "later"
    ? translate("kulüpler bir sonraki dönemde teklif eder", "clubs bid once the next window opens")
    : translate("bu sezon artık teklif gelmez", "no more bids this season");
}

function transferListOrder(career: Career, id: PlayerId): string {
  // The list may not exist yet, which counts as not listed.
  const isListed = career.transfers.listed?.includes(id);
  const label = translate("Transfer listesine koy", "Transfer list");
  // Holds back only the listing of a newcomer. Whoever is on the list already keeps a working key
  // to come off it.
  if (!isListed && hasJustJoined(career, id)) {
    return order(
      `<button type="button" class="key small" disabled>${label}</button>`,
      translate(
        "yeni geldi; sonraki transfer döneminde listeye koyabilirsin",
        "he has only just joined; you can list him in the next window",
      ),
    );
  }
  // Only the listed state speaks of when bids come; before listing, the note warns of how the
  // player will take it.
  return isListed
    ? order(
        key("salelist", id, translate("Transfer listesinde · çıkar", "Transfer listed · remove"), " on"),
        noBidsNow(career) ??
          translate(
            "kulüpler daha sık ve daha az değerliyse de teklif eder",
            "clubs bid more often, even below his value",
          ),
      )
    : order(
        key("salelist", id, label),
        translate(
          "satılık olduğunu duyur; oyuncu bundan hoşlanmaz",
          "announce he's for sale; the player won't like it",
        ),
      );
}

function renderIndividualTraining({ focus }: Career, { id, roles }: CareerPlayer): string {
  // Undefined stands for training with the team, both here and in the option without a group.
  const chosen = focus?.[id];
  // The goalkeepers' group is offered only to a player whose first role is GK; a later role does
  // not count.
  const groups = focusGroupIds.filter((group) => group !== "kaleci" || roles[0] === "GK");
  // The value is what the focus action splits again: "12:kaleci" for a group, "12:" for the team.
  // With nothing chosen, the missing group equals the missing choice, and the team option is the
  // selected one.
  const option = (label: string, group?: PlayerFocus): string =>
    `<option value="${id}:${group ?? ""}"${group === chosen ? " selected" : ""}>${escapeHtml(label)}</option>`;
  const options = groups.map((group) => option(focusGroupName(group), group));
  const note = chosen
    ? translate(
        "seçilen özellikler daha hızlı gelişir, ötekiler yavaşlar",
        "the chosen attributes develop faster, the rest slower",
      )
    : translate("takımın haftalık antrenmanına uyar", "follows the team's weekly training");
  const title = translate("Bireysel antrenman", "Individual training");
  return `<label><span class="label">${title}</span><select class="field" data-focus><optgroup label="${title}">${option(translate("Takımla", "With team"))}${options.join("")}</optgroup></select><small>${note}</small></label>`;
}

function renderTerminationPanel(career: Career, id: PlayerId, hub: HubState): string {
  // Needed in both states, so the manager sees the price before he opens the question and again on
  // the key that settles it.
  const amount = formatMoney(terminationPayoff(career, id));
  // As with renewal, the question must name this player, or the panel shows just the first key.
  if (cardQuestions(hub).release !== id) {
    return order(
      key("release", id, translate("Sözleşmesini feshet", "Terminate contract"), " danger"),
      translateWith(
        "tazminat {amount} · oyuncu serbest kalır",
        "compensation {amount} · the player leaves on a free",
        { amount },
      ),
    );
  }
  const text = translateWith(
    "Sözleşmesini feshedersen <b>{amount}</b> tazminat kasadan ödenir; oyuncu serbest kalır, başka kulüple anlaşabilir.",
    "If you terminate his contract, <b>{amount}</b> in compensation comes out of the club's funds; the player becomes a free agent and can sign for another club.",
    { amount },
  );
  // The confirming key carries the id itself, since its action does not read it from the open
  // question. Cancel needs no value because relno clears whatever is open.
  return `<p class="sure"><span>${text}</span>${key("relyes", id, `${translate("Feshet", "Terminate")} · ${amount}`, " danger")}${key("relno", "", translate("Vazgeç", "Cancel"))}</p>`;
}
