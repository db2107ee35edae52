/*
 * Fills the menu screen that names the maker, the version, the sources and the licences.
 * renderCredits puts the page together from small functions that each return a piece of HTML, and
 * hands it over together with the action for the rating key. Their texts are built anew at each
 * drawing, so they follow the language of that moment.
 */
import "./credits.css";
import { currentLanguage } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { native } from "../platform/native.ts";
import { isLocalHost } from "../platform/page.ts";
import { ledIconSvg } from "../stadium/led/led.ts";
import { appVersion, makerAddress, makerName } from "./app_info.ts";
import { careerPort } from "./career_port.ts";
import { fillMenuScreen, menuBackKeyHtml } from "./menu.ts";
import { openRatingPrompt } from "./rating.ts";
import { ratingPromptAvailable } from "./rating_rules.ts";

export function renderCredits(): void {
  // The rate action belongs to the key with data-rate. It looks up the club colours only when
  // pressed, and passes undefined if there is no career to summarise.
  fillMenuScreen(
    "credits",
    `<header>${menuBackKeyHtml()}<h1>${translate("Künye", "Credits")}</h1>${rateKey()}</header>
    <div class="scroll"><article class="credits card paper">
      <header>
        <div><h2>Marvane 11</h2><p class="soft">${imprint()}</p></div>
        ${links()}
      </header>
      <div class="columns">
        ${section(translate("Bağlantı notu", "Affiliation"), affiliation())}
        ${section(translate("Veri kaynakları", "Data sources"), dataSources(), dataSet)}
        ${section(translate("Yazı tipleri", "Typefaces"), typefaces())}
        ${section(translate("Çizimler ve yazılım", "Pictures and software"), software())}
      </div>
    </article></div>`,
    { rate: () => openRatingPrompt({ colors: careerPort.summary()?.colors }) },
  );
}

/**
 * On a local host the key shows even when the rating rules would hide it. Otherwise the result is
 * an empty string, and the header simply has no key.
 */
const rateKey = (): string =>
  ratingPromptAvailable() || isLocalHost()
    ? `<button type="button" class="key" data-rate>${ledIconSvg("onur")}${translate("Oyunu puanla", "Rate the game")}</button>`
    : "";

function imprint(): string {
  const maker = `<span lang="en">${makerName}</span>`;
  // Only the host is shown, without scheme or path. An empty address gives an empty list, so no
  // loose dot is left at the end; any other must be a complete address, since the URL constructor
  // throws on a partial one.
  const site = makerAddress ? [new URL(makerAddress).host] : [];
  return [maker, `${translate("Sürüm", "Version")} ${appVersion}`, ...site].join(" · ");
}

/**
 * Title and text go in as markup without escaping, so they must be the game's own words, not
 * input. What is passed as below stands after the paragraph, because the data set is itself a
 * paragraph and HTML does not allow one inside another.
 */
const section = (title: string, text: string, below = ""): string =>
  `<section><h3 class="heading">${title}</h3><p>${text}</p>${below}</section>`;

/**
 * A function and not a constant: translate has to run at each drawing, or the text would keep the
 * language in use when the module was loaded.
 */
const affiliation = (): string =>
  translate(
    "Oyundaki kulüp, lig, kupa, stadyum, oyuncu ve teknik direktör adları kurgusaldır. Hiçbir kulüp, oyuncu ya da ligle resmî bağlantımız yok; resmî arma, logo ya da sponsor kullanılmaz. Armalar, kulüp renkleriyle oyunun kendi çizimidir. Oyuncu değerleri oyunun kendi tahminidir.",
    "The clubs, leagues, cups, stadiums, players and coaches in the game have fictional names. There is no official connection with any club, player or league, and no official crests, logos or sponsors are used: the crests are the game's own drawings in club colours. Player ratings are the game's own estimates.",
  );

const dataSources = (): string =>
  translate(
    "Maç motoru, 2019'da CC BY 4.0 lisansıyla yayımlanan açık bir maç olayı veri kümesine (1.826 maç) göre ayarlandı.",
    "The match engine is calibrated to an open data set of match events (1,826 matches), published in 2019 under CC BY 4.0.",
  );

/**
 * A constant will do here, since nothing in it is translated; it is marked as English for readers
 * in another language.
 */
const dataSet = `<p class="links" lang="en">
  <a class="key" href="https://doi.org/10.6084/m9.figshare.c.4415000" target="_blank" rel="noopener">Soccer match event dataset</a>
  <span>Luca Pappalardo<br>Emanuele Massucco</span>
</p>`;

const typefaces = (): string =>
  translate(
    "Barlow ve Barlow Condensed (Jeremy Tribby), Caveat (Pablo Impallari). Üçü de SIL Open Font License 1.1 ile.",
    "Barlow and Barlow Condensed by Jeremy Tribby, Caveat by Pablo Impallari. All three under the SIL Open Font License 1.1.",
  );

const software = (): string =>
  translate(
    "Bayraklar: flag-icons (Panayiotis Lipiridis), MIT lisansı. Telefon uygulaması: Capacitor (Ionic), MIT lisansı. Simgeler oyunun kendi çizimidir.",
    "Flags: flag-icons by Panayiotis Lipiridis, MIT licence. Phone app: Capacitor by Ionic, MIT licence. The icons are the game's own drawings.",
  );

/** The phone app has no second page to open them in. */
function links(): string {
  if (native.platformName() !== "web") return "";
  // The addresses are relative, so the pages are looked for beside the page of the game. Each
  // opens in a tab of its own, and the game stays where it is.
  const link = (address: string, label: string) =>
    `<a class="key" href="./${address}" target="_blank" rel="noopener">${label}</a>`;
  // The part after the hash names the language: tr for Turkish, en for whatever else the game is
  // set to.
  return `<p class="links">
    ${link(`privacy.html#${currentLanguage() === "tr" ? "tr" : "en"}`, translate("Gizlilik politikası", "Privacy policy"))}
    ${link("licences.txt", translate("Lisans metinleri", "Licence texts"))}
  </p>`;
}
