import { translate } from "../../i18n/translate.ts";

/** The head of a full screen; its key back leads to the main menu. */
export function screenHeader(titleMarkup: string, extraMarkup = "", withBack = false): string {
  const back = withBack
    ? `<button type="button" class="key bare" data-back aria-label="${translate("Ana menü", "Main menu")}">‹</button>`
    : "";
  return `<header>${back}<h1 class="cut">${titleMarkup}</h1>${extraMarkup}</header>`;
}

export const continueKey = (): string =>
  `<button type="button" class="key gold" data-next>${translate("Devam", "Continue")}</button>`;

export const mainMenuBackButton = (): string =>
  `<button type="button" class="key bare" data-back>‹ ${translate("Ana menü", "Main menu")}</button>`;
