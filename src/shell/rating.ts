/*
 * Shows a modal dialog that asks for one to five stars, stores the answer and leads on to the
 * phone's review dialog or the store page. The open dialog is held in two module variables, its
 * layer and its closer, which are set together and cleared together. Clicks on the layer are told
 * apart by data attributes in the markup; a choice is stored through the rules module and then
 * drawn by showRating, which changes the existing elements in place. Work that ends late, after
 * the review or a timer, must not touch a dialog that has closed in the meantime.
 */
import "./rating.css";
import { translate } from "../i18n/translate.ts";
import { kitColourVariables } from "../markup/markup.ts";
import { starsLabel } from "../markup/stars.ts";
import type { Kit } from "../model/kits.ts";
import { native } from "../platform/native.ts";
import { after, cancelTimer, type Timer } from "../platform/page.ts";
import { drawLedText } from "../stadium/led/led.ts";
import { isSoundOn } from "../stadium/sound/sound.ts";
import { colours } from "../styles/colours.ts";
import type { StoreKind } from "./app_info.ts";
import {
  ratingPromptState,
  ratingStoreKind,
  rememberRatingStars,
  storeReviewAddress,
} from "./rating_rules.ts";
import { ratingStarSvg } from "./rating_star.ts";

export interface RatingPromptOptions {
  /** kit of the player's club */
  colors?: Kit;
  /** shows the store's page; a test may stand in */
  openStore?: (address: string) => void;
  /** true when the phone's own review dialog ran */
  review?: () => Promise<boolean>;
  /**
   * Runs once per dialog, as the fade begins. Opening another dialog on top triggers it too.
   */
  closed?: () => void;
}

/** Milliseconds. */
const fadeTime = 200;
/**
 * Wait after the review dialog ran before the texts change to the store page offer.
 */
const reviewRest = 900;

/**
 * Both are null when no dialog is open, and already during the fade, while the old layer is still
 * in the document.
 */
let ratingLayer: HTMLElement | null = null;
let ratingCloser: (() => void) | null = null;

export const isRatingOpen = (): boolean => ratingLayer?.isConnected ?? false;

export const closeRatingPrompt = (): void => ratingCloser?.();

/** Asks for stars. There is one dialog at a time. */
export function openRatingPrompt(options: RatingPromptOptions = {}): void {
  // The earlier dialog goes first, so its key listener and timer are gone and its closed callback
  // has run before the new one is built.
  closeRatingPrompt();
  const openStore = options.openStore ?? native.openAddress;
  const review = options.review ?? native.requestReview;
  const layer = document.createElement("div");
  layer.className = "cover rt-layer";
  if (options.colors) layer.style.cssText = kitColourVariables(options.colors);
  layer.innerHTML = ratingDialogMarkup();
  const dialog = layer.querySelector<HTMLElement>(".rt-case")!;
  let rating = 0;
  let reviewAsked = false;
  let timer: Timer | null = null;

  const show = (stars: number, animated: boolean) => {
    rating = stars;
    showRating(dialog, stars, animated, reviewAsked);
  };

  const close = () => {
    // A second call, such as a click during the fade, ends here. Without the check an old dialog
    // could clear the state of a newer one.
    if (ratingLayer !== layer) return;
    ratingLayer = ratingCloser = null;
    cancelTimer(timer);
    // The capture flag has to match the one given at registration, or the listener would stay on
    // the window.
    removeEventListener("keydown", onKey, true);
    layer.classList.add("gone");
    after(fadeTime, () => layer.remove());
    options.closed?.();
  };

  const onKey = (event: KeyboardEvent) => {
    if (event.key !== "Escape") return;
    // In the capture phase the window sees the key before the elements do, so one Escape doesn't
    // also close what lies beneath.
    event.stopImmediatePropagation();
    close();
  };

  const choose = (stars: number) => {
    // A tap on the star already set is neither stored nor felt again.
    if (stars === rating) return;
    rememberRatingStars(stars);
    if (isSoundOn()) vibrateFor(stars);
    show(stars, true);
  };

  const go = async () => {
    const address = storeReviewAddress();
    if (reviewAsked) {
      if (address) openStore(address);
      return;
    }
    // Set before the wait, so a second press can't request the review twice; from here on the
    // button opens the store page.
    reviewAsked = true;
    const ran = await review();
    // The player may have closed the dialog during the wait. Then the store must not open and no
    // timer may start.
    if (ratingLayer !== layer) return;
    if (!ran && address) openStore(address);
    // The callback reads rating when it fires, so a star chosen during the rest is kept.
    timer = after(ran ? reviewRest : 0, () => show(rating, false));
  };

  // One handler serves the whole layer. A click on a bare part of the case finds no marked
  // ancestor, so both values stay undefined and nothing happens.
  layer.onclick = ({ target }) => {
    const { star, rt } = (target as Element).closest<HTMLElement>("[data-star], [data-rt]")?.dataset ?? {};
    if (star) choose(Number(star));
    else if (rt === "go") void go();
    else if (rt === "shut") close();
  };
  // Until a first choice, the stars up to the one under the pointer are marked as a preview.
  // Anything else passes 0, which clears the marks.
  layer.onpointerover = layer.onpointerdown = ({ target }) => {
    const star = (target as Element).closest<HTMLElement>("[data-star]")?.dataset["star"];
    previewStars(dialog, rating === 0 && star ? Number(star) : 0);
  };

  document.body.append(layer);
  ratingLayer = layer;
  ratingCloser = close;
  addEventListener("keydown", onKey, true);
  // An answer from before is drawn without animation; 0 leaves the dialog as its markup made it.
  const { stars } = ratingPromptState();
  if (stars) show(stars, false);
  dialog.focus({ preventScroll: true });
}

/**
 * Up to three stars give one pulse; from four on a second, longer one follows 58 ms after the
 * first began.
 */
function vibrateFor(stars: number): void {
  if (stars < 4) {
    native.vibrate(12);
    return;
  }
  native.vibrate(18);
  after(58, () => native.vibrate(28));
}

// ---- What it shows ----

export function ratingTexts(
  stars: number,
  store: StoreKind = ratingStoreKind(),
): { head: string; body: string; go: string } {
  const apple = store === "appstore";
  // The same limit of four stops further asking in shouldAskForRating and turns on the high look
  // in showRating.
  if (stars >= 4) {
    return {
      head: translate("Teşekkürler, hocam!", "Thanks, boss!"),
      body: apple
        ? translate(
            "Küçük bir stüdyoyuz: App Store'daki her puan, oyunun yeni hocalara ulaşmasını sağlıyor.",
            "We're a small studio: every rating on the App Store helps new managers find the game.",
          )
        : translate(
            "Küçük bir stüdyoyuz: Google Play'deki her puan, oyunun yeni hocalara ulaşmasını sağlıyor.",
            "We're a small studio: every rating on Google Play helps new managers find the game.",
          ),
      go: keepStoreName(
        apple
          ? translate("App Store'da puan ver", "Rate on the App Store")
          : translate("Google Play'de puan ver", "Rate on Google Play"),
      ),
    };
  }
  // Reached below four stars. The button still leads to the same review and store page; its words
  // differ.
  return {
    head: translate("Anlaşıldı, hocam", "Understood, boss"),
    body: translate(
      "Önce neyi düzeltelim? Yorumuna yaz: her yorumu okuyoruz.",
      "What should we fix first? Put it in your review: we read every one.",
    ),
    go: keepStoreName(
      apple
        ? translate("App Store'da yorum yaz", "Write a review on the App Store")
        : translate("Google Play'de yorum yaz", "Write a review on Google Play"),
    ),
  };
}

export const storeButtonLabel = (store: StoreKind): string =>
  keepStoreName(
    store === "appstore"
      ? translate("App Store'u aç", "Open the App Store")
      : translate("Google Play'i aç", "Open Google Play"),
  );

/** On one line. */
const keepStoreName = (text: string): string => text.replace(/(App|Google) (Store|Play)/, "$1\u00a0$2");

/**
 * Builds the state before a choice. The band's texts and the label of its button are empty until
 * showRating fills them.
 */
function ratingDialogMarkup(): string {
  const stars = [1, 2, 3, 4, 5].map(
    (star) =>
      `<button type="button" role="radio" aria-checked="false" aria-label="${starsLabel(star)}" data-star="${star}" style="--i:${star - 1}">${ratingStarSvg()}</button>`,
  );
  const title = translate("Puan sırası sende", "Your turn to rate");
  return `<div class="rt-veil" data-rt="shut"></div>
  <div class="rt-case" role="dialog" aria-modal="true" aria-labelledby="rt-title" tabindex="-1">
    <i class="screw"></i><i class="screw"></i><i class="screw"></i><i class="screw"></i>
    <header><b class="label">Marvane 11</b>
      <button type="button" class="key bare rt-x" data-rt="shut" aria-label="${translate("Kapat", "Close")}">×</button></header>
    <div class="rt-panel led">
      <h2 id="rt-title" class="heading">${title}</h2>
      <p class="rt-lead"><span>${translate("Her hafta biz seni puanlıyoruz. Bu kez sen bizi puanla.", "Every week we rate you. This time, you rate us.")}</span></p>
      <div class="rt-stars" role="radiogroup" aria-labelledby="rt-title">${stars.join("")}</div>
      <div class="rt-read"><span>${translate("Bir yıldıza dokun", "Tap a star")}</span><canvas></canvas></div>
    </div>
    <div class="rt-band" aria-live="polite"><div>
      <p><b class="name"></b><span></span></p>
      <button type="button" class="key" data-rt="go"></button>
    </div></div>
    <footer><button type="button" class="key bare" data-rt="shut">${translate("Şimdi değil", "Not now")}</button></footer>
  </div>`;
}

function showRating(dialog: HTMLElement, stars: number, animated: boolean, reviewAsked: boolean): void {
  const high = stars >= 4;
  // A remembered five is drawn with animated false, so it gets the class still and not five.
  const states = { set: stars > 0, high, five: stars === 5 && animated, still: !animated };
  for (const [name, on] of Object.entries(states)) dialog.classList.toggle(name, on);
  previewStars(dialog, 0);
  // The index starts at 0: for 3 stars, indexes 0 to 2 are lit and index 2 alone is checked, as a
  // radio group needs.
  dialog.querySelectorAll("[data-star]").forEach((star, i) => {
    star.classList.toggle("lit", i < stars);
    star.ariaChecked = String(i === stars - 1);
  });
  if (stars === 0) return;

  const store = ratingStoreKind();
  const address = storeReviewAddress();
  const texts = ratingTexts(stars, store);
  const [head, body] = dialog.querySelectorAll(".rt-band p > *");
  head!.textContent = texts.head;
  body!.textContent =
    reviewAsked && address
      ? translate(
          "Pencere açılmadıysa mağaza sayfasından da puan verebilirsin.",
          "If no window opened, you can rate on the store page too.",
        )
      : texts.body;
  const go = dialog.querySelector<HTMLElement>('[data-rt="go"]')!;
  // Once the review was requested, the button can lead nowhere but to the store page, so without
  // an address it is hidden.
  go.hidden = reviewAsked && !address;
  go.textContent = reviewAsked ? storeButtonLabel(store) : texts.go;
  go.classList.toggle("gold", high && !reviewAsked);
  dialog.querySelector("footer .key")!.textContent = translate("Kapat", "Close");
  drawLedText(dialog.querySelector("canvas")!, `${stars}/5`, 2.4, high ? colours.led : "#c9cfd2");
}

function previewStars(dialog: HTMLElement, stars: number): void {
  dialog.querySelectorAll("[data-star]").forEach((star, i) => {
    star.classList.toggle("pre", i < stars);
  });
}
