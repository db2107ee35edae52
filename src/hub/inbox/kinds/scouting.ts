import { translate } from "../../../i18n/translate.ts";
import type { LetterKind } from "../letter_kind.ts";

export const scoutingLetter: LetterKind = {
  isOf: ({ from }) => from === "gozlemci",
  look({ scouting }, letter) {
    const report = scouting?.reports.find(({ id }) => id === letter.report);
    return {
      name: translate("Gözlemci ağı", "Scouting network"),
      role: report ? `${report.by} · ${translate("rapor", "report")}` : translate("Rapor", "Report"),
      signature: translate("Gözlemci ağı", "Scouting network"),
    };
  },
};
