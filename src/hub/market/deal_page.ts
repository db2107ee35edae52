/*
 * Builds the page of one deal from two parts, the player's card and one desk. chooseDesk maps the
 * state of the talks to a stage and its markup, and the stage then decides the button's label, the
 * desk's class and the order of the parts. The page keeps no state of its own, so the desk follows
 * the deal at each rendering.
 */
import "./deal.css";
import { findLoan } from "../../career/whereabouts.ts";
import { translate } from "../../i18n/translate.ts";
import { freeAgentClubId } from "../../world_data/people/player_places.ts";
import { renderPlayerCard } from "../squad/player_card.ts";
import type { HubState } from "../state.ts";
import { hasDemands } from "./agent_side.ts";
import type { Deal } from "./deal.ts";
import { renderFeeDesk } from "./fee_desk.ts";
import { renderLoanDesk } from "./loan_desk.ts";
import { renderFreeAgent, renderLoanComplete, renderOnLoan, renderTalksOver } from "./other_papers.ts";
import { renderTermsDesk } from "./terms_desk.ts";

/** His card, and the desk of the stage that the talks have reached. Once he sits at the table himself, that comes first. */
export function renderDealPage(deal: Deal, hub: HubState): string {
  const { career, player } = deal;
  const back = { action: "market-back", label: translate("Transfer", "Transfers") };
  const [stage, paper] = chooseDesk(deal);
  const toDesk =
    stage === "fee" ? translate("Teklif yap", "Make an offer") : translate("Masaya", "To the desk");
  const title = `<h2 class="heading">${translate("Oyuncu kartı", "Player card")}</h2><button type="button" class="key small" data-look="desk">${toDesk}</button>`;
  const card = renderPlayerCard(career, player.id, { hub, back, title });
  const desk = `<div class="desk ${stage}" data-part="${stage}">${paper}</div>`;
  // The order is that of the markup itself, so at the contract stage the desk also comes first for
  // keyboard and screen reader.
  const parts = stage === "contract" ? desk + card : card + desk;
  return `<div class="deal scroll" tabindex="0" aria-label="${translate("Transfer görüşmesi", "Transfer talks")}" data-about="${deal.draft.player}">${parts}</div>`;
}

/**
 * The first match wins, so the order of the tests is the rule: personal terms, then talks that are
 * over, then where the player is now, and last the choice between buying and borrowing.
 */
function chooseDesk(deal: Deal): [stage: "contract" | "fee" | "loan" | "result", markup: string] {
  const { career, talk, loanTalk, draft, club, player } = deal;
  const { end } = talk ?? {};
  // These ends belong to the talks with the agent, so their outcome is still shown at his table.
  // Another end goes on to the result paper.
  const isWithAgent = !end || end === "signed" || end === "agent" || end === "rival";
  if (hasDemands(deal) && isWithAgent) return ["contract", renderTermsDesk(deal)];
  // Compared with undefined, since a recorded value of 0 counts as well.
  if (end || career.transfers.walked[player.id] !== undefined) return ["result", renderTalksOver(deal)];
  if (club === freeAgentClubId) return ["result", renderFreeAgent(deal)];
  if (loanTalk?.end === "done") return ["result", renderLoanComplete(deal)];
  if (findLoan(career, player.id)) return ["result", renderOnLoan(deal)];
  // The manager's own choice wins. Without one, a loan talk opens the loan desk only as long as no
  // fax about a fee was sent.
  const isLoan = draft.mode ? draft.mode === "loan" : !talk?.faxes.length && loanTalk !== undefined;
  return isLoan ? ["loan", renderLoanDesk(deal)] : ["fee", renderFeeDesk(deal)];
}
