import { formatMoney } from "../../i18n/money.ts";
import { positionAbbreviation } from "../../i18n/position_labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { drawFacePortrait } from "../../markup/face_portrait.ts";
import { instrumentSvg } from "../../markup/instruments.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, playerNameMarkup } from "../../markup/markup.ts";
import { currentTransferWindow, windowClosedText } from "../../transfers/windows.ts";
import { ageIn, playerMarketValue } from "../../world_data/people/values.ts";
import { fact } from "../frame/facts.ts";
import { clubMarkup, injuryText, kitOf } from "../squad/player_card.ts";
import type { Deal } from "./deal.ts";
import { noteOf } from "./paper.ts";

/** One fax of ours and what came back. */
interface Exchange {
  /** markup */
  ours: string;
  theirs: string;
}

interface FaxSide {
  exchanges: readonly Exchange[];
  /** of our offers that his club has counted: a poor one counts twice */
  count: number;
  /** markup below the last answer */
  key?: string;
  /** faxes that it still waits for; absent before the first one */
  left?: number | undefined;
}

/** The other club: whose player it is, what it has written, and how long it will go on. */
export function renderFaxSide(deal: Deal, { exchanges, count, key = "", left }: FaxSide): string {
  const { seller, draft } = deal;
  const last = exchanges.at(-1);
  const past = exchanges
    .slice(0, -1)
    .map(
      ({ ours, theirs }) =>
        `${translate("Biz", "Us")}: ${ours}<br>${clubNameMarkup(seller)}: ${escapeHtml(theirs)}`,
    );
  const title = translate("Cevap", "Reply");
  const answer = translateWith("{n}. teklife", "to offer {n}", { n: count });
  const roll = last
    ? `<article class="roll paper scroll" tabindex="0" aria-label="${title}" data-part="${exchanges.length}">
        ${past.length ? `<p class="past small soft">${past.join("<br>")}</p>` : ""}
        <h2 class="label"><span>${title} · ${clubNameMarkup(seller)}</span> <small>${answer}</small></h2>
        <p${draft.isAnswered ? ' class="fresh"' : ""}>${escapeHtml(last.theirs)}</p>${key}
      </article>`
    : renderMemo(deal);
  return `<section class="across by-fax">${playerPlate(deal)}${roll}${machine(deal, left)}</section>`;
}

/** Before the first answer: what we know of the price. */
function renderMemo({ career, player }: Deal): string {
  const value = fact(
    translate("Piyasa değeri", "Market value"),
    `~${formatMoney(playerMarketValue(player, career.season))}`,
  );
  const budget = fact(
    translate("Transfer bütçesi", "Transfer budget"),
    formatMoney(career.fin.transferBudget),
  );
  return `<dl class="memo card paper facts lines">${value}${budget}</dl>`;
}

/** Who is talked about; leads up to his card. */
export function playerPlate({ career, player, club }: Deal): string {
  const injury = injuryText(career, player.id);
  const about = `${positionAbbreviation(player.roles[0]!)} · ${ageIn(career.season, player)} · ${clubMarkup(club)}`;
  const kit = kitOf(club);
  return `<button type="button" class="plate" style="${kitColourVariables(kit)}" data-look="card"><i class="face">${drawFacePortrait(player.id, kit, ageIn(career.season, player))}</i><span><b>${playerNameMarkup(player)}</b><small>${about}</small>${injury && `<i class="tag bad paper">${injury}</i>`}</span></button>`;
}

function machine({ career }: Deal, left: number | undefined): string {
  const text = !currentTransferWindow(career)
    ? translate("KAPALI", "CLOSED")
    : left === undefined
      ? translate("HAZIR", "READY")
      : translateWith("{n} FAKS DAHA", "{n} MORE {n:FAX|FAXES}", { n: left });
  const name = translate("Faks makinesi", "Fax machine");
  return `<figure class="instrument machine">${instrumentSvg("fax", name, text)}</figure>`;
}

/** Our letter's last line: it cannot be sent before a window opens; otherwise why the last one was not sent. */
export function sendingKey({ career, draft }: Deal, action: string, label: string, warning = ""): string {
  const isClosed = !currentTransferWindow(career);
  const note = isClosed ? windowClosedText(career) : draft.note;
  return `<footer>${noteOf(note) || warning}<button type="button" class="key gold" data-${action}${isClosed ? " disabled" : ""}>${label}</button></footer>`;
}

export const describePatience = (n: number): string =>
  translateWith("kulüp {n} faks daha bekler", "the club will wait for {n} more {n:fax|faxes}", { n });
