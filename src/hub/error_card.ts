/*
 * Builds the screens shown when a career can't be drawn, read or understood. The three cases
 * differ in their words and in the ways out they offer, and they share one frame. Nothing is
 * handled here: the buttons carry data attributes for other code to act on.
 */
import { translate } from "../i18n/translate.ts";
import { escapeHtml } from "../markup/markup.ts";
import { screenHeader } from "./frame/screen_header.ts";

/**
 * Counted on the raw message, which is cut before it is escaped, so the cut can't split an entity
 * such as &amp;. The escaped text may come out longer than this.
 */
const longestMessage = 240;

/** Instead of a screen that could not be drawn. */
export function renderCareerErrorCard(error: unknown): string {
  // Anything can be thrown in JavaScript, not just an Error; other values are shown as plain text,
  // so a thrown "x" reads "x".
  const message = error instanceof Error ? `${error.name}: ${error.message}` : String(error);
  const leave = `<button type="button" class="key" data-back>${translate("Ana menü", "Main menu")}</button>`;
  return troubleScreen(
    translate("Bir aksilik oldu", "Something went wrong"),
    translate("Ekran açılamadı", "The screen couldn't open"),
    `<p class="small soft">${translate("Kariyerin kayıtlı", "Your career is saved")}</p>
    <p>${translate(
      "Bu ekran açılırken bir hata oluştu; kariyerin olduğu gibi duruyor. Hocanın odasına dönebilir ya da ana menüye çıkabilirsin. Bu kartın ekran görüntüsü hatayı bulmamızı kolaylaştırır.",
      "An error occurred while opening this screen; your career is exactly as it was. You can go back to the manager's office or to the main menu. A screenshot of this card helps us find the bug.",
    )}</p>
    <pre>${escapeHtml(message.slice(0, longestMessage))}</pre>`,
    `${leave}<button type="button" class="key gold" data-office>${translate("Hocanın odası", "Manager's office")}</button>`,
  );
}

/** The device does not give it now: nothing may be written over it. */
export function renderUnreadableCareer(): string {
  // Restarting is the one way out offered. A button for a new career, as on the screen for a
  // damaged save, would invite writing while the old career may still come back.
  return troubleScreen(
    translate("Kariyer", "Career"),
    translate("Kariyerin şu an okunamıyor", "Your career can't be read right now"),
    `<p>${translate(
      "Silinmedi; oyunu yeniden açınca geri gelebilir.",
      "It wasn't deleted; it may be back when the game restarts.",
    )}</p>`,
    `<button type="button" class="key gold" data-restart>${translate("Yeniden aç", "Restart")}</button>`,
  );
}

/** It is there, but this version makes nothing of it. */
export function renderUnsoundCareer(): string {
  // Here a restart would meet the same save again, so the way on is a new career, and the text
  // says that the old one is kept.
  return troubleScreen(
    translate("Kariyer", "Career"),
    translate("Bu kariyer açılamadı", "This career couldn't be opened"),
    `<p>${translate(
      "Kaydı bozuk ya da oyunun daha yeni bir sürümünden. Yeni bir kariyere başlarsan silinmez, Kariyerler'de durur.",
      "Its save is damaged or comes from a newer version of the game. If you start a new career, it isn't deleted: it stays under Careers.",
    )}</p>`,
    `<button type="button" class="key gold" data-new-career="yes">${translate("Yeni kariyere başla", "Start a new career")}</button>`,
  );
}

/**
 * The heading, text and keys go in as markup without escaping, so whatever comes from outside must
 * be escaped by the caller, as the error message is.
 */
const troubleScreen = (title: string, heading: string, text: string, keys: string): string =>
  `<div class="screen trouble">${screenHeader(title, "", true)}
    <article class="panel"><h2 class="heading">${heading}</h2>${text}<div class="answers">${keys}</div></article>
  </div>`;
