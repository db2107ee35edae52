import { escapeHtml } from "../../markup/markup.ts";

export interface SubTab {
  /** the view of the page */
  key: string;
  label: string;
  on: boolean;
  /** of a name in the label */
  lang?: string;
  /** a plain mark, or a count */
  mark?: true | string;
}

export const renderSubTabs = (tabs: readonly SubTab[]): string =>
  `<div class="tabs" role="tablist">${tabs.map(subTabMarkup).join("")}</div>`;

function subTabMarkup({ key, label, on, lang, mark }: SubTab): string {
  const badge = mark === undefined ? "" : `<i class="badge">${mark === true ? "" : escapeHtml(mark)}</i>`;
  const language = lang ? ` lang="${lang}"` : "";
  return `<button type="button" class="tab${on ? " on" : ""}" role="tab" aria-selected="${on}" data-sub="${key}"${language}>${escapeHtml(label)}${badge}</button>`;
}
