/*
 * Puts the dressing-room page together: a bar of three tabs, the tab chosen by the hub's place,
 * and the actions behind the coaching staff's buttons. Drawing reads the career, while hiring and
 * dismissing change it and report that back. Dismissal takes two steps, joined by the question
 * kept in the hub state: one action asks, the next answers.
 */
import "./room.css";
import type { Career } from "../../career/career.ts";
import type { StaffRole } from "../../club/records.ts";
import { dismissStaff, hireStaff } from "../../club/staff.ts";
import { translate } from "../../i18n/translate.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";
import type { HubPage } from "../page.ts";
import type { HubState } from "../state.ts";
import { openAskCount } from "./dressing_room.ts";
import { renderDressingRoomPlayers } from "./players_tab.ts";
import { renderPromiseBook } from "./promise_book.ts";
import { renderStaffTab, staffQuestion } from "./staff_tab.ts";

/** How the players feel, what they were promised, and who coaches them. */
export const roomPage: HubPage = {
  render(career, hub) {
    const { view = "players" } = hub.place;
    const asks = openAskCount(career);
    // The mark with the number of asks is added only above 0, so a quiet room shows no "0".
    const tabs = [
      { key: "players", label: translate("Oyuncular", "Players"), ...(asks > 0 && { mark: String(asks) }) },
      { key: "ledger", label: translate("Söz defteri", "Promises") },
      { key: "staff", label: translate("Antrenör ekibi", "Coaching staff") },
    ].map((tab) => ({ ...tab, on: tab.key === view }));
    return `<div class="page lockers"><div class="page-bar">${renderSubTabs(tabs)}</div>${renderDressingRoomTab(career, hub, view)}</div>`;
  },
  actions: {
    stfirea(_, role, { hub }) {
      staffQuestion(hub).fire = role as StaffRole;
    },
    stfire(career, role, { hub }) {
      // The question is closed before the role is looked at, so a cancel, which arrives with an
      // empty role, clears it too and leaves the career alone.
      delete staffQuestion(hub).fire;
      if (!role) return undefined;
      dismissStaff(career, role as StaffRole);
      return { changed: true };
    },
    sthire(career, id) {
      // An undefined result means the coach was hired; anything else is the refusal, passed on to
      // the caller.
      const refused = hireStaff(career, Number(id));
      return refused === undefined ? { changed: true } : { refused };
    },
  },
};

/**
 * A view that matches neither of the other tabs shows the players.
 */
function renderDressingRoomTab(career: Career, hub: HubState, view: string): string {
  if (view === "ledger") return renderPromiseBook(career);
  return view === "staff" ? renderStaffTab(career, hub) : renderDressingRoomPlayers(career);
}
