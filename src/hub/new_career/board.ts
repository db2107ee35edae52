import { translate } from "../../i18n/translate.ts";

/** Something to choose from, laid over the page; a tap beside it closes it. */
export function boardMarkup(name: string, heading: string, remark: string, body: string): string {
  return `<div class="sheet" data-shut><div class="wide pick-board" role="dialog" aria-modal="true" aria-label="${name}">
    <header>
      <h2 class="heading">${heading}</h2>
      <span class="small soft">${remark}</span>
      <button type="button" class="key bare" data-shut aria-label="${translate("Kapat", "Close")}">×</button>
    </header>
    ${body}
  </div></div>`;
}
