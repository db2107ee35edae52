/*
 * Draws the panel for an affiliate club abroad and handles its buttons. Without a partner it lists
 * the candidates, each with a button to sign; with one it shows the terms and a button to end
 * them. Ending takes two steps, and whether the question is open is kept in the hub's state, not
 * in the career. The actions change the career through the club's affiliate functions, and the
 * next drawing shows the result.
 */
import type { Career } from "../../career/career.ts";
import {
  affiliateFee,
  endAffiliate,
  hasAffiliatePaid,
  listAffiliateCandidates,
  signAffiliate,
} from "../../club/affiliate.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import { clubLevelOrDefault } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { countryOfClubId, findCountry, worldCountryName } from "../../world_data/world_queries.ts";
import { clubLabel } from "../frame/crests.ts";
import { linkTo } from "../frame/links.ts";
import type { Action } from "../page.ts";
import { type HubState, ownState } from "../state.ts";

/**
 * Hands out the stored object itself, so setting isAsked on it is remembered for the next drawing.
 */
const question = (hub: HubState): { isAsked: boolean } =>
  ownState(hub, "end of affiliate", () => ({ isAsked: false }));

export const affiliateActions: Record<string, Action> = {
  // Signing returns the reason for a refusal, or undefined when it went through, so the test is
  // for undefined and not for an empty value.
  aff(career, club) {
    const refused = signAffiliate(career, club);
    return refused === undefined ? { changed: true } : { refused };
  },
  affend(career, answer, { hub }) {
    // Runs for every answer: "ask" opens the question, and anything else closes it, "yes"
    // included. Only "yes" goes on to end the agreement.
    question(hub).isAsked = answer === "ask";
    if (answer !== "yes") return undefined;
    endAffiliate(career);
    return { changed: true };
  },
};

/** The partner abroad, or who could become one. */
export function renderAffiliate(career: Career, hub: HubState): string {
  const { affiliate } = career;
  // Candidates are looked up only without a partner. If there are none either, the whole panel is
  // left out.
  const candidates = affiliate ? [] : listAffiliateCandidates(career);
  if (!affiliate && !candidates.length) return "";
  // Reckoned from the club's present level, also for an agreement signed in an earlier season.
  const fee = formatMoney(affiliateFee(clubLevelOrDefault(career.club)));
  const title = translate("Kardeş kulüp", "Affiliate club");
  if (affiliate) {
    const end = `<button type="button" class="key small" data-affend="ask">${translate("Bitir", "End")}</button>`;
    const terms = translateWith(
      "Anlaşma {season} sezonundan; her yaz {fee} gelir.",
      "Agreed in the {season} season; it brings in {fee} every summer.",
      { season: seasonLabel(affiliate.since), fee },
    );
    // The question stands behind the section and not inside it, and is part of the markup only
    // while it is asked.
    return `<section class="panel flush"><h2 class="heading">${title}</h2>${partnerRow(affiliate.club, end)}<p class="small soft">${terms}</p></section>${question(hub).isAsked ? endSheet() : ""}`;
  }
  const offer = translateWith(
    "Başka bir ülkeden daha küçük bir kulüple anlaş: her yaz {fee} gelir.",
    "Partner with a smaller club abroad: it brings in {fee} every summer.",
    { fee },
  );
  // Tells someone without a partner that this season's payment has already been made, so that a
  // new agreement is not expected to pay at once.
  const paid = hasAffiliatePaid(career)
    ? ` ${translate("Bu sezonun parası alındı; sıradaki ödeme yazın.", "This season's money is in; the next comes in summer.")}`
    : "";
  const rows = candidates.map((club) =>
    partnerRow(
      club,
      `<button type="button" class="key small" data-aff="${club}">${translate("Anlaş", "Agree")}</button>`,
    ),
  );
  return `<section class="panel flush"><h2 class="heading">${title}</h2><p class="small soft">${offer}${paid}</p>${rows.join("")}</section>`;
}

/**
 * The key is finished markup, either to end or to agree. If the club's country is not found, the
 * line under its name is left out.
 */
function partnerRow(club: ClubId, key: string): string {
  const country = findCountry(countryOfClubId(club));
  const from = country ? `<small>${escapeHtml(worldCountryName(country))}</small>` : "";
  return `<div class="partner">${linkTo("pc", club, "club", `${clubLabel(club)}${from}`)}${key}</div>`;
}

/**
 * The surrounding layer and the cancel button carry the attribute without a value. The action
 * takes that as neither "ask" nor "yes", so it closes the question and the agreement goes on.
 */
const endSheet = (): string => `<div class="sheet" data-affend><div role="dialog" aria-modal="true">
    <h2 class="heading">${translate("Kardeş kulüp", "Affiliate club")}</h2>
    <p>${translate("Kardeş kulüp anlaşmasını bitirmek istediğinden emin misin?", "End the affiliate agreement?")}</p>
    <div class="answers">
      <button type="button" class="key" data-affend>${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key danger" data-affend="yes">${translate("Bitir", "End")}</button>
    </div>
  </div></div>`;
