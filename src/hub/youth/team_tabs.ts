import { translate } from "../../i18n/translate.ts";
import { renderSubTabs } from "../frame/sub_tabs.ts";

/** The two teams that share the squad's page. */
export const renderTeamTabs = (shown: "first" | "u19"): string =>
  renderSubTabs([
    { key: "first", label: translate("A takım", "First team"), on: shown === "first" },
    { key: "u19", label: translate("U19", "U19"), on: shown === "u19" },
  ]);
