/*
 * Presents a letter from "gozlemci" and, when its report can be found, names who wrote it and adds
 * a key that opens it. The key carries the report's id and leads to the scouts' tab; the action
 * only navigates and reports no change.
 */
import type { Career } from "../../../career/career.ts";
import type { InboxMessage } from "../../../career/records.ts";
import { translate } from "../../../i18n/translate.ts";
import type { ScoutReport } from "../../../transfers/records.ts";
import { findReport } from "../../../transfers/scouting/reports.ts";
import type { LetterKind } from "../letter_kind.ts";

/** Recommends a player; the report itself lies in the scouts' room. */
export const scoutingLetter: LetterKind = {
  isOf: ({ from }) => from === "gozlemci",
  look(career, letter) {
    // Undefined for a letter addressed to another club: its number could match a different report
    // of ours, so no lookup is made.
    const report = reportOf(career, letter);
    const network = translate("Gözlemci ağı", "Scouting network");
    return {
      name: network,
      role: report ? `${report.by} · ${translate("rapor", "report")}` : translate("Rapor", "Report"),
      signature: network,
      ...(report && {
        keys: `<button type="button" class="key gold" data-sread="${report.id}">${translate("Raporu oku", "Read the report")}</button>`,
      }),
    };
  },
  actions: {
    sread: (_, id) => ({ open: { tab: "scout", view: "reports", open: Number(id) } }),
  },
};

/** Another club's scouts count their reports from 1 again. */
const reportOf = (career: Career, { report, to = career.club }: InboxMessage): ScoutReport | undefined =>
  to === career.club ? findReport(career, report) : undefined;
