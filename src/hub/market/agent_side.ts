/*
 * Draws the far side of the table in contract talks as markup: a weighing scale, the agent's clock
 * and a card with his words. hasDemands is the gate: it narrows a Deal to Talks, the type that the
 * drawing starts from. The terms returned by termsOnPaper feed the player's mood, and the mood
 * tips the scale. How the talks ended, if they did, then overrides the mood, the clock and the
 * words. Nothing here writes to the deal; its draft is only read.
 */
import { getMyLeagueClubs } from "../../career/pyramid/tiers.ts";
import { formatMoney } from "../../i18n/money.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Money } from "../../model/ids.ts";
import { playerTermsMood } from "../../transfers/our_bids.ts";
import type { PersonalTerms, TransferTalk } from "../../transfers/records.ts";
import { roleInSentence } from "../../transfers/terms_talks.ts";
import { drawAgentClock, renderNegotiationScale } from "../desk/instruments.ts";
import { kitOf } from "../squad/player_card.ts";
import { type Deal, isFree } from "./deal.ts";

/** A deal whose player has told what he wants. */
export type Talks = Deal & { talk: TransferTalk & Required<Pick<TransferTalk, "want">> };

/**
 * Before the player has named his demands there may already be a talk about the fee, so the test
 * is on want and not on talk.
 */
export const hasDemands = (deal: Deal): deal is Talks => deal.talk?.want !== undefined;

/** As the manager left it, else our last offer, else what his agent has asked for. */
export const termsOnPaper = ({ draft, talk }: Talks): PersonalTerms =>
  draft.terms ?? talk.offers.at(-1)?.terms ?? talk.want.ask;

/** Across the table: what weighs with him, how long his agent will sit there, and what he says. */
export const renderAgentSide = (deal: Talks): string =>
  `<section class="across by-talk">${scale(deal)}${clock(deal)}${agent(deal)}</section>`;

/**
 * Signing is an end like the others, so code that tests end alone must ask this too, or a signed
 * deal looks like a failed one.
 */
export const isSigned = ({ talk }: Talks): boolean => talk.end === "signed";

/** When another club has signed him. */
const lostMood = -0.85;

/**
 * The scale weighs our offer against one alternative: a rival club, another offer for a free
 * agent, or staying where he is.
 */
function scale(deal: Talks): string {
  const { career, talk, seller } = deal;
  // A deal lost to a rival no longer depends on the terms on paper, so the mood is fixed there
  // instead of being worked out.
  const mood = talk.end === "rival" ? lostMood : playerTermsMood(career, talk.player, termsOnPaper(deal));
  // Turns the mood into a number of papers, rounded to the nearest: -1 gives 1, 0 gives 1 +
  // floor(2) = 3, and 1 gives 1 + floor(3.5) = 4. The fixed mood of a lost deal, -0.85, gives 1 +
  // floor(0.725) = 1.
  const papers = 1 + Math.floor(1.5 * (mood + 1) + 0.5);
  const ours = translate("Teklifimiz", "Our offer");
  // A signature tips the beam fully to our side, whatever the mood; the papers still follow the
  // mood.
  const balance = isSigned(deal) ? 1 : mood;
  const key = `scale ${talk.player}`;
  const kit = kitOf(seller);
  const sway = isSigned(deal) ? 0 : swayOf(deal);
  const weigh = (other: "stay" | "rival" | "free", name: string): string =>
    renderNegotiationScale(papers, other, kit, [ours, name], balance, key, sway);
  // The rival comes first, so a free agent with a rival club at the table is weighed against that
  // club by name.
  if (talk.rival) return weigh("rival", getClubName(talk.rival.club));
  return isFree(deal)
    ? weigh("free", translate("Başka teklif", "Another offer"))
    : weigh("stay", translate("Kulübünde kalmak", "Staying put"));
}

/** Degrees by which the beam rocks: the less we know the club, the more. */
function swayOf({ career, seller }: Deal): number {
  // Clubs of the career's league list and of our own league count as known and rock by 0.45,
  // others by 1.1.
  return career.league.includes(seller) || getMyLeagueClubs(career).includes(seller) ? 0.45 : 1.1;
}

function clock(deal: Talks): string {
  const { talk } = deal;
  const { patience } = talk.want;
  // With a patience of 4 and 1 spent, 3 offers remain and the clock stands at 3/4. The floor of 0
  // matters when more was spent than he had patience for.
  const n = Math.max(0, patience - talk.spent);
  // Talks that ended without a signature empty the clock, even if he had patience left.
  const isOver = talk.end !== undefined && !isSigned(deal);
  const left = isOver ? 0 : n / patience;
  // Signed is asked first: a deal closed with the very last offer has nothing left, yet must not
  // read as out of time.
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
  // Once talks are over, the closing note goes before his last answer, with a stock sentence if
  // there is neither. While they run, says stays undefined until the first offer, and his demands
  // are shown instead.
  const says = end ? (note ?? last?.text ?? translate("Görüşme bitti.", "Talks are over.")) : last?.text;
  // The demands are already markup, with their parts escaped where they are built, while says is
  // plain text and is escaped here. The rival is described only along with the opening demands,
  // not beside a later answer.
  const words =
    says === undefined
      ? `<p class="demands">${translateWith("{demands} istiyoruz.", "We want {demands}.", { demands: listDemands(talk.want.ask) })}</p>${rival ? `<p class="demands">${describeRival(rival)}</p>` : ""}`
      : `<p${draft.isAnswered ? ' class="fresh"' : ""}>${escapeHtml(says)}</p>`;
  // Can be pressed only while talks are open and his last answer held a counter; there are no
  // terms to agree to otherwise.
  const agree =
    last?.counter && !end
      ? `<button type="button" class="key small" data-agree>${translate("Bu şartlarla imzala", "Sign on these terms")}</button>`
      : "";
  const verdict = isSigned(deal)
    ? translate("İmzalandı", "Signed")
    : translate("Görüşme bitti", "Talks over");
  const stamp = end ? `<b class="stamp${draft.isAnswered ? " fresh" : ""}">${verdict}</b>` : "";
  // data-part changes with each offer and with the end, for example from "2 " to "3 signed".
  return `<article class="agent card paper" data-part="${offers.length} ${end ?? ""}"><div class="scroll" tabindex="0" aria-label="${translate("Oyuncunun menajeri", "The player's agent")}"><h2 class="label">${translate("Oyuncunun menajeri", "The player's agent")}</h2>${words}</div>${agree}${stamp}</article>`;
}

/** "€1.2M a year, 3 years, starter status" */
function listDemands({ wage, years, sign, role, clause, agent: fee }: PersonalTerms): string {
  const money = (amount: Money): string => `<b>${formatMoney(amount)}</b>`;
  // Parts that don't apply become false and are filtered out: no signing fee, no release clause,
  // or the role "yedek", which is not worth a promise. The wage, the years and the agent's fee are
  // listed whatever their amount.
  return [
    translateWith("Yıllık {wage}", "{wage} a year", { wage: money(wage) }),
    translateWith("{years} yıl", "{years} {years:year|years}", { years }),
    sign > 0 && translateWith("imza parası {fee}", "{fee} on signing", { fee: money(sign) }),
    role !== "yedek" &&
      translateWith("{role} sözü", "{role} status", { role: escapeHtml(roleInSentence(role)) }),
    clause > 0 &&
      translateWith("serbest kalma {clause}", "release clause {clause}", { clause: money(clause) }),
    translateWith("menajerlik ücreti {fee}", "{fee} for me as his agent", { fee: money(fee) }),
  ]
    .filter(Boolean)
    .join(", ");
}

/**
 * Returns markup, so the role is escaped here and the caller must not escape the whole again.
 */
const describeRival = ({ club, wage, role }: NonNullable<TransferTalk["rival"]>): string =>
  translateWith(
    "{club} da masada: yıllık ~{wage}, {role} sözü.",
    "{club} are at the table too: ~{wage} a year, {role} status.",
    {
      club: clubNameMarkup(club),
      wage: formatMoney(wage),
      role: escapeHtml(roleInSentence(role)),
    },
  );
