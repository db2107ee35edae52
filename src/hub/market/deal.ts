import type { Career } from "../../career/career.ts";
import { getNextEventDay } from "../../career/next_game.ts";
import { translate } from "../../i18n/translate.ts";
import { clubNameMarkup, escapeHtml } from "../../markup/markup.ts";
import type { ClubId, PlayerId } from "../../model/ids.ts";
import type { LoanTalk, TransferTalk } from "../../transfers/records.ts";
import { findLoanTalk, findTransferTalk } from "../../transfers/talks.ts";
import { currentTransferWindow, getTransferWindowDays } from "../../transfers/windows.ts";
import { findAnyPlayer } from "../../world_data/in_career/foreign_clubs.ts";
import { freeAgentClubId } from "../../world_data/people/player_places.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { weekInMyLeague } from "../frame/week_label.ts";
import type { Action } from "../page.ts";
import type { HubState } from "../state.ts";
import { type DealDraft, dealDraft } from "./view.ts";

/** One player whom we would like to have: who he is, where he plays, what has been said, what lies on our desk. */
export interface Deal {
  career: Career;
  player: CareerPlayer;
  club: ClubId;
  /** with whom we talk; he himself may be ours by now */
  seller: ClubId;
  talk: TransferTalk | undefined;
  loanTalk: LoanTalk | undefined;
  draft: DealDraft;
}

/** Nothing for whoever has left the game, or is ours and was not talked about. */
export function findDeal(career: Career, hub: HubState): Deal | undefined {
  const id = Number(hub.place.open);
  const talk = findTransferTalk(career, id);
  const loanTalk = findLoanTalk(career, id);
  const place = findPlayerNow(career, [id, talk?.to, loanTalk?.to]);
  if (!place || (place.club === career.club && !talk && !loanTalk)) return undefined;
  const seller = talk?.from ?? loanTalk?.from ?? place.club;
  return { career, ...place, seller, talk, loanTalk, draft: dealDraft(career, hub) };
}

/** Who changes worlds gets a new id. */
function findPlayerNow(career: Career, ids: readonly (PlayerId | undefined)[]) {
  for (const id of ids) {
    const place = id === undefined ? undefined : findAnyPlayer(career, id);
    if (place) return place;
  }
  return undefined;
}

export const isFree = ({ seller }: Pick<Deal, "seller">): boolean => seller === freeAgentClubId;

/** What was said about the paper before no longer holds once something on it changes. */
export const onPaper =
  (write: (deal: Deal, value: string) => void): Action =>
  (career, value, { hub }) => {
    const deal = findDeal(career, hub);
    if (!deal) return;
    delete deal.draft.note;
    deal.draft.isAnswered = false;
    write(deal, value);
  };

/** The two lines on top of our papers; `label` tells how far the talks are. */
export function paperHeader({ career, seller }: Deal, label: string, title: string): string {
  const { club } = career;
  const other =
    seller === freeAgentClubId
      ? translate("Oyuncunun menajeri", "The player's agent")
      : clubNameMarkup(seller);
  const when = [escapeHtml(weekInMyLeague(career, career.round)), deadlineMark(career), label];
  return `<header class="ruled"><p class="small"><span>${translate("Teklif", "Offer")} · ${clubNameMarkup(club)} → ${other}</span><span>${when.filter(Boolean).join(" · ")}</span></p><h1 class="heading">${title}</h1></header>`;
}

/** A last week with a midweek game begins days before the window's end. */
function deadlineMark(career: Career): string {
  const window = currentTransferWindow(career);
  if (window?.left !== 1) return "";
  const isLastDay = getNextEventDay(career) > getTransferWindowDays(career, window.index)[1];
  const text = isLastDay ? translate("SON GÜN", "DEADLINE DAY") : translate("son hafta", "final week");
  return `<b class="bad">${text}</b>`;
}
