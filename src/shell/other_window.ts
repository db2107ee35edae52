/*
 * Lays a modal sheet over the page when another window has taken over the careers. Its single
 * button reloads this page, and there is no other way here to close the sheet.
 */
import { translate } from "../i18n/translate.ts";
import { reloadPage } from "../platform/page.ts";

/** The careers went to a window that was opened later; playing on here would save nothing. */
export function showOtherWindowSheet(): void {
  const heading = translate("Oyun başka bir pencerede açık", "The game is open in another window");
  const sheet = document.createElement("div");
  sheet.className = "sheet";
  sheet.innerHTML = `<div role="alertdialog" aria-modal="true" aria-label="${heading}">
    <h2 class="heading">${heading}</h2>
    <p>${translate(
      "Kariyerlerin şimdi orada. Buradan devam edersen o pencere bekler.",
      "Your careers are there now. If you go on here, that window will wait.",
    )}</p>
    <div class="answers"><button type="button" class="key gold">${translate("Burada oyna", "Play here")}</button></div>
  </div>`;
  const here = sheet.querySelector("button")!;
  here.onclick = reloadPage;
  document.body.append(sheet);
  // An element can take the focus only once it is in the document, so this follows the append.
  here.focus();
}
