/*
 * Draws the home screen of the main menu and acts on its taps. renderMenuHome gathers the career
 * summary, the chosen club and the state of saves and packs, and hands the HTML to fillMenuScreen
 * together with the tap actions. A key's data-go value comes back to go, an answer's data-ask
 * value to answerNewCareer. newCareerAsk, kept between draws, decides whether the question about a
 * new career lies over the screen, so a change to it shows only after another renderMenuHome.
 */
import "./home.css";
import { weekLabelLowercase } from "../i18n/labels.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { fitTextToWidth } from "../markup/fit_text.ts";
import { clubNameMarkup } from "../markup/markup.ts";
import { showToast } from "../markup/toast.ts";
import { archiveRefusal } from "../storage/live_career.ts";
import { isStorageUnreadable, reloadWhenStored } from "../storage/persistence.ts";
import { listSaveSlots } from "../storage/slots.ts";
import { countryOfClubId } from "../world_data/world_queries.ts";
import { getWorldIndex, loadWorldIndex } from "../world_data/world_store.ts";
import { appVersion, makerName } from "./app_info.ts";
import { type CareerSummary, careerPort } from "./career_port.ts";
import { careerSeason } from "./career_season.ts";
import { composeMenuTicker } from "./led_titles.ts";
import {
  closeMainMenu,
  fillMenuScreen,
  hasMenuScreen,
  type MenuScreenName,
  mainMenuHandlers,
  refreshMainMenu,
  showMenuScreen,
} from "./menu.ts";
import { modsPort } from "./mods_state.ts";
import { countPerfMeterTap } from "./perf_meter.ts";
import { accreditationCard, matchPass } from "./press_pass.ts";
import { chosenHomeClub } from "./quick_prefs.ts";
import { tickerStrap } from "./strap.ts";

/** The question that comes before a new career; once answered, the career takes a moment. */
let newCareerAsk: "" | "open" | "answered" = "";

export function renderMenuHome(): void {
  const careers = hasMenuScreen("career");
  const summary = careers ? careerPort.summary() : null;
  const club = chosenHomeClub();
  // a crest from abroad takes its shape from those of its league
  const shown = [club?.id, summary?.club, summary?.next?.opp];
  // The draw doesn't wait for the index: the screen appears now and is drawn again once the index
  // has come. A load that yields nothing asks for no redraw, so it can't set off a round of
  // loading and drawing.
  if (!getWorldIndex() && shown.some((id) => id && countryOfClubId(id))) {
    void loadWorldIndex().then((index) => index && refreshMainMenu());
  }
  // Each name in the actions object answers to the data attribute of the same name in the HTML:
  // data-go, data-ask, data-version. The names on the pass are fitted in the last callback because
  // they can be measured only once the new elements stand in the page.
  fillMenuScreen(
    "home",
    `<div class="mm-passw">${careers ? accreditationCard(summary, mainMenuHandlers.resume === null) : matchPass(club)}</div>
    <h1 class="title-board led" aria-label="Marvane 11">
      <canvas class="mm-t1"></canvas>
      <canvas class="mm-t2"></canvas>
      <i class="rule"></i>
      <canvas class="mm-tick"></canvas>
    </h1>
    <nav class="mm-console">${isStorageUnreadable() ? storageNotice() : ""}${consoleKeys(summary).map(consoleKeyHtml).join("")}</nav>
    <footer>
      <span lang="en">${makerName}</span>
      <span data-version>${translate("Sürüm", "Version")} ${appVersion}</span>
    </footer>
    ${newCareerAsk && summary ? newCareerSheet(summary) : ""}`,
    { go, ask: (answer) => void answerNewCareer(answer === "yes"), version: countPerfMeterTap },
    (home) => fitTextToWidth(home.querySelectorAll<HTMLElement>(".pass strong"), 17, true),
  );
  // The ticker isn't part of the HTML. Its text is set here, and the menu's frame loop paints it
  // on the mm-tick canvas.
  composeMenuTicker(careerPort.headlines(3), tickerStrap(careers, hasMenuScreen("mods"), modsPort.packsOn()));
}

function go(place: string): void {
  if (place === "resume") {
    // The menu closes before the handler runs, so its frame loop has stopped and the match page
    // takes input again by the time the match goes on.
    const { resume } = mainMenuHandlers;
    closeMainMenu();
    resume?.();
  } else if (place === "restart") void reloadWhenStored();
  else if (place === "new") {
    // The sheet is drawn only if there is also a career summary; the key that leads here is
    // offered under the same condition.
    newCareerAsk = "open";
    renderMenuHome();
  } else showMenuScreen(place);
}

/**
 * Takes the question from "open" to its end. A "no" skips the port and goes straight to clearing
 * and redrawing; a "yes" first redraws with both answers disabled, so a second tap can't start the
 * career twice during the wait.
 */
async function answerNewCareer(wanted: boolean): Promise<void> {
  if (wanted) {
    newCareerAsk = "answered";
    renderMenuHome();
  }
  const begins = wanted && (await careerPort.startNewKeepingOld());
  // Cleared before either way out, or the sheet would lie over the home screen at its next draw.
  newCareerAsk = "";
  if (begins) {
    showMenuScreen("career");
    return;
  }
  // Reached with a "yes" only when the port answered false; a player who cancelled gets no
  // message.
  if (wanted) showToast(archiveRefusal());
  renderMenuHome();
}

/** What could not be read is not lost, but nothing may be written over it. */
function storageNotice(): string {
  const text = translate(
    "Kayıtlı kariyerlerin okunamadı. Hiçbiri silinmedi; oyunu yeniden açınca geri gelebilirler.",
    "Your saved careers couldn't be read. None was deleted; they may be back when the game restarts.",
  );
  // The button carries data-go like the console keys, so go handles it too and calls
  // reloadWhenStored.
  return `<p class="trouble">${text} <button type="button" class="key small" data-go="restart">${translate("Yeniden aç", "Restart")}</button></p>`;
}

/**
 * One key of the console. `go` is written to data-go and is what the function go receives on a
 * tap; `state` ends up as a CSS class, and a missing one counts as "".
 */
interface ConsoleKey {
  go: MenuScreenName | "resume" | "new";
  title: string;
  line: string;
  state?: "gold" | "on" | "";
}

/** Each only when there is something behind it. */
function consoleKeys(summary: CareerSummary | null): ConsoleKey[] {
  // The order of the pushes is the order on the screen. With no match to resume, no career, no
  // saves and no mods screen, three keys remain: quick match, settings and credits.
  const keys: ConsoleKey[] = [];
  const slots = listSaveSlots().length;
  const resumable = mainMenuHandlers.resume !== null;
  if (resumable) {
    keys.push({
      go: "resume",
      title: translate("Maça dön", "Back to match"),
      line: translate("yarım kalan maç", "match in progress"),
      state: "gold",
    });
  }
  if (summary) {
    keys.push({
      go: "new",
      title: translate("Yeni kariyer", "New career"),
      line: translate("başka bir kulüp", "another club"),
    });
  }
  if (slots > 0) {
    keys.push({ go: "saves", title: translate("Kariyerler", "Careers"), line: savedCareersText(slots) });
  }
  // Gold marks the key to try first. Quick match gets it only when there is neither a match to
  // resume nor a career screen, so two keys are never gold at once.
  keys.push({
    go: "quick",
    title: translate("Hızlı maç", "Quick match"),
    line: translate("iki kulüp, tek maç", "two clubs, one match"),
    state: resumable || hasMenuScreen("career") ? "" : "gold",
  });
  // One number of packs decides both the line and the lit state: with 2 packs the line gives their
  // number and the key is "on", with 0 it says what the screen offers.
  if (hasMenuScreen("mods")) {
    const packs = modsPort.packsOn();
    const line = packs > 0 ? packsText(packs) : translate("veri paketleri · armalar", "data packs · crests");
    keys.push({ go: "mods", title: translate("Modlar", "Mods"), line, state: packs > 0 ? "on" : "" });
  }
  keys.push(
    {
      go: "settings",
      title: translate("Ayarlar", "Settings"),
      line: translate("yedek · görüntü · dil", "backup · display · language"),
    },
    { go: "credits", title: translate("Künye", "Credits"), line: translate("kaynaklar", "sources") },
  );
  return keys;
}

/**
 * Title and line go into the HTML as they are, so they must be texts of the game or numbers, not
 * names a player or a pack can choose.
 */
const consoleKeyHtml = ({ go, title, line, state }: ConsoleKey): string =>
  `<button type="button" class="key lines ${state ?? ""}" data-go="${go}"><b>${title}</b><small>${line}</small></button>`;

/**
 * The English text holds both forms of the noun and n chooses between them: "1 saved career", "3
 * saved careers". Turkish needs only one form after a number.
 */
function savedCareersText(n: number): string {
  return translateWith("{n} kayıtlı kariyer", "{n} saved {n:career|careers}", { n });
}

function packsText(n: number): string {
  return translateWith("{n} paket kurulu", "{n} {n:pack|packs} installed", { n });
}

function newCareerSheet(career: CareerSummary): string {
  const { club, clubName, round } = career;
  const name = `<b>${clubNameMarkup(club, clubName)}</b>`;
  const text = translateWith(
    "Şimdiki kariyerin silinmez: {name}, {season} · {week} <b>Kariyerler</b>'e kaldırılır; oradan istediğin an devam edersin.",
    "Your current career is not deleted: {name}, {season} · {week} is kept under <b>Careers</b>, ready to pick up whenever you like.",
    { name, season: careerSeason(career), week: weekLabelLowercase(round) },
  );
  // The leading space lets the word follow the closing quote of data-ask directly. Both buttons
  // take it, so the answer can't be changed while the career is being set up.
  const disabled = newCareerAsk === "answered" ? " disabled" : "";
  return `<div class="mm-ask sheet"><div role="dialog" aria-modal="true">
    <h2 class="heading">${translate("Yeni kariyer", "New career")}</h2>
    <p>${text}</p>
    <div class="answers">
      <button type="button" class="key" data-ask="no"${disabled}>${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key gold" data-ask="yes"${disabled}>${translate("Yeni kariyere başla", "Start a new career")}</button>
    </div>
  </div></div>`;
}
