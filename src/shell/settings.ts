/*
 * Draws the settings screen and carries out what its buttons ask: backup and restore, picture
 * quality, language, sound and formats. A button carries a data attribute made of a setting's
 * short name and a value, and the table of actions turns that pair into a call. Plain options
 * store their value and redraw the whole screen, so the pressed state is read back from the
 * settings and not kept here. A new language or a restored backup ends in a page reload instead. A
 * backup picked for loading waits in backupState until the player answers the question drawn over
 * the panels.
 */
import "./settings.css";
import { formatDatePreference } from "../i18n/dates.ts";
import {
  type CurrencyCode,
  currencyCodes,
  type FormatPreferences,
  formatPreferences,
  saveFormatPreferences,
  withFormatPreferences,
} from "../i18n/format_preferences.ts";
import { weekLabelLowercase } from "../i18n/labels.ts";
import {
  currentLanguage,
  languageInfo,
  languageTag,
  setLanguage,
  type UiLanguage,
  uiLanguages,
} from "../i18n/language.ts";
import { currencyDisplayName, formatMoney } from "../i18n/money.ts";
import { formatNumber } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { typeset } from "../i18n/typography.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../markup/markup.ts";
import { showToast } from "../markup/toast.ts";
import { findClub } from "../model/club_registry.ts";
import { reloadPage } from "../platform/page.ts";
import {
  effectiveGfxQuality,
  gfxChoices,
  gfxQualityLabel,
  setGfxQuality,
  storedGfxQuality,
} from "../stadium/graphics.ts";
import { isSoundOn, setSoundOn } from "../stadium/sound/sound.ts";
import { formatBackupDate } from "../storage/backup.ts";
import type { CareerCard } from "../storage/career_card.ts";
import { liveCareerCard, restoreCareerFromBackup, unsavedText } from "../storage/live_career.ts";
import { settleWrites } from "../storage/persistence.ts";
import {
  backupState,
  exportCareerBackup,
  importCareerBackup,
  type PendingBackupImport,
  readLastBackup,
} from "./backup_flows.ts";
import { careerSeason } from "./career_season.ts";
import { fillMenuScreen, type MenuActions, mainMenuHandlers, menuBackKeyHtml } from "./menu.ts";

export function renderSettings(): void {
  const card = liveCareerCard();
  // A card without a club counts as no career: the folder is drawn empty, the backup key is
  // disabled and the load question leaves out what would be replaced.
  const career = card?.club ? card : null;
  const { pendingBackupLoad } = backupState;
  fillMenuScreen(
    "settings",
    `<header>${menuBackKeyHtml()}<h1>${translate("Ayarlar", "Settings")}</h1></header>
    <div class="scroll"><div class="settings">
      <div class="column">${backupPanel(career)}${qualityPanel()}${languagePanel()}</div>
      <div class="column">${formatsPanel()}${soundPanel()}</div>
    </div></div>
    ${pendingBackupLoad ? loadQuestion(pendingBackupLoad, career) : ""}`,
    actions,
  );
}

/** An option that holds at once. */
const setting =
  <Value extends string>(set: (value: Value) => void) =>
  (value: string) => {
    // Nothing checks the value at run time. The cast holds because the buttons are drawn by
    // option() from the same lists of choices.
    set(value as Value);
    // The whole screen is redrawn because one choice shows in other places too: a new currency,
    // for instance, changes the samples of the money styles.
    renderSettings();
  };

/**
 * The names must equal the data attributes in the markup: bak and in are written out there, the
 * others come from the first argument of option().
 */
const actions: MenuActions = {
  bak: (way) => {
    // Both flows are handed the redraw function, since the panel and the load question show
    // backupState and nothing here redraws them when it changes.
    if (way === "save") void exportCareerBackup(renderSettings);
    else importCareerBackup(renderSettings);
  },
  // Any answer other than yes counts as no.
  in: (answer) => void answerLoad(answer === "yes"),
  lang: (language) => void changeLanguage(language as UiLanguage),
  gfx: setting(setGfxQuality),
  snd: setting((on) => setSoundOn(on === "1")),
  cur: setting((cur: CurrencyCode) => saveFormatPreferences({ cur })),
  mon: setting((money: FormatPreferences["money"]) => saveFormatPreferences({ money })),
  num: setting((num: FormatPreferences["num"]) => saveFormatPreferences({ num })),
  date: setting((date: FormatPreferences["date"]) => saveFormatPreferences({ date })),
};

/**
 * Pressing the language already in use costs no restart. If the open writes can't be settled, the
 * language stays as it was.
 */
async function changeLanguage(language: UiLanguage): Promise<void> {
  // The page starts anew: what cannot be saved now would be lost, and the player has been told
  if (language === currentLanguage() || !(await settleWrites())) return;
  // Set before the reload, because the new page has to find the choice already made.
  setLanguage(language);
  reloadPage();
}

/** The question stays, without its keys, until the backup is loaded. */
let isLoading = false;

async function answerLoad(load: boolean): Promise<void> {
  // Held in a local variable, so the restore works on the backup the player was asked about.
  const pending = backupState.pendingBackupLoad;
  if (load && pending) {
    // The redraw that follows disables both answers. Otherwise a second yes could start another
    // restore while the first is still running.
    isLoading = true;
    renderSettings();
    // The result is null on success, otherwise the text to show the player.
    const refusal = await restoreCareerFromBackup(pending.data);
    isLoading = false;
    if (refusal === null) {
      reloadPage();
      return;
    }
    showToast(refusal);
  }
  // Reached after a no and after a failed restore. The question goes away in both cases, so
  // another try begins with picking the backup again.
  backupState.pendingBackupLoad = null;
  renderSettings();
}

// ---- Backup ----

function backupPanel(career: CareerCard | null): string {
  // A backup in progress disables both keys. A missing career disables only saving, as loading is
  // the way to get one back.
  const { backupInProgress } = backupState;
  const last = readLastBackup();
  const lastLine = last
    ? `${translate("Son yedek", "Last backup")} <b>${escapeHtml(formatBackupDate(last.at))}</b>`
    : translate("Henüz yedek alınmadı", "No backup yet");
  const save = backupInProgress ? translate("Hazırlanıyor…", "Preparing…") : translate("Yedekle", "Back up");
  // The leading space lets the result follow an attribute's closing quote directly.
  const disabled = (when: boolean) => (when ? " disabled" : "");
  return panel(
    translate("Kariyer yedeği", "Career backup"),
    `<div class="backup">
      ${career ? careerFolder(career) : emptyFolder()}
      <div class="keys">
        <button type="button" class="key" data-bak="save"${disabled(!career || backupInProgress)}>${save}</button>
        <button type="button" class="key" data-bak="load"${disabled(backupInProgress)}>${translate("Yedeği yükle", "Load backup")}</button>
      </div>
    </div>
    <p class="small">${lastLine}</p>`,
    unsavedText(
      translate(
        "Kariyer bu cihazda saklanır; oyun silinirse ya da cihaz değişirse gider. Yedeği Dosyalar'a ya da buluta kaydet: istediğin an geri yüklersin.",
        "Your career is stored on this device; it's lost if the game is deleted or you change devices. Save a backup to Files or the cloud and restore it whenever you like.",
      ),
    ),
  );
}

function careerFolder(career: CareerCard): string {
  const { club, clubName, manager, round } = career;
  // Grey tones stand in for a club that the registry doesn't know.
  const [main, second] = findClub(club)?.colors ?? ["#333333", "#eeeeee"];
  // An empty manager is dropped, so the line then starts with the week and not with a separator.
  // The joined line is escaped as a whole below.
  const line = [manager, weekLabelLowercase(round)].filter(Boolean).join(" · ");
  return `<div class="folder" data-tab="${typeset(careerSeason(career))}" style="${kitColourVariables([main, second])}">
    <span class="club">${clubCrestMarkup("crest", club, main, second)}
      <span class="name">${clubNameMarkup(club, clubName)}</span><small>${escapeHtml(line)}</small></span>
  </div>`;
}

const emptyFolder = (): string =>
  `<div class="folder empty-folder" data-tab="${translate("Arşiv", "Archive")}">
    <b class="name">${translate("Kayıtlı kariyer yok", "No saved career")}</b>
    <small>${translate("Yedekten geri yükleyebilirsin", "You can restore one from a backup")}</small>
  </div>`;

function loadQuestion({ label, when, newer }: PendingBackupImport, career: CareerCard | null): string {
  // The brackets belong to the date: when it is empty, they are left out with it.
  const date = when && ` (${translate("yedek", "backed up")}: ${escapeHtml(when)})`;
  const heading = translate("Yedeği yükle", "Load backup");
  // Both answers are locked, the no as well, since a restore that has begun can't be called off
  // from here.
  const disabled = isLoading ? " disabled" : "";
  return `<div class="sheet mm-ask"><div role="alertdialog" aria-modal="true" aria-label="${heading}">
    <h2 class="heading">${heading}</h2>
    <p>${translate("Yedekteki kariyer", "Career in the backup")}: <b>${escapeHtml(label)}</b>${date}.</p>
    ${career ? `<p>${replacedSentence(clubNameMarkup(career.club, career.clubName), career.round)}</p>` : ""}
    ${newer ? `<p class="warn">${newerSentence(escapeHtml(newer))}</p>` : ""}
    <div class="answers">
      <button type="button" class="key" data-in="no"${disabled}>${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key gold" data-in="yes"${disabled}>${heading}</button>
    </div>
  </div></div>`;
}

/**
 * The club comes in as finished markup, so it must not be escaped a second time.
 */
const replacedSentence = (club: string, week: number): string =>
  translateWith(
    "Şu anki kariyerinin ({club}, {week}) yerine geçecek; o da arşive taşınacak.",
    "It will replace your current career ({club}, {week}), which moves into the archive.",
    { club, week: weekLabelLowercase(week) },
  );

/**
 * The sentence goes into the markup as it is, so the caller has to escape the version, which was
 * read from the backup.
 */
const newerSentence = (version: string): string =>
  translateWith(
    "Bu yedek oyunun daha yeni bir sürümüyle ({version}) alınmış; bazı bilgiler okunamayabilir. Önce oyunu güncellemen iyi olur.",
    "This backup was made with a newer version of the game ({version}); some details may not load. Updating the game first is a good idea.",
    { version },
  );

// ---- Options ----

function qualityPanel(): string {
  // The stored choice may be auto and decides which option is pressed; the line below names the
  // quality in effect, which auto leaves open.
  const stored = storedGfxQuality();
  // The label function gives a pair, spread here into the option's bold label and the small line
  // under it.
  const options = gfxChoices.map((choice) => option("gfx", choice, stored, ...gfxQualityLabel(choice)));
  const [now] = gfxQualityLabel(effectiveGfxQuality());
  const chosenFor = stored === "auto" ? ` · ${translate("cihazına göre", "for your device")}` : "";
  return panel(
    translate("Görüntü kalitesi", "Display quality"),
    `${optionGrid(options, "9em")}<p class="small">${translate("Şu an", "Now||picture quality")} <b>${now}</b>${chosenFor}</p>`,
    translate(
      "Maç ekranının keskinliği ve akıcılığı. Cihaz ısınıyorsa ya da maç takılıyorsa Dengeli ya da Pil dostu seç.",
      "Sharpness and smoothness of the match screen. If your device gets warm or the match stutters, choose Balanced or Battery saver.",
    ),
  );
}

function soundPanel(): string {
  // Options compare strings, so the switch becomes 1 or 0; the snd action turns 1 back into true.
  const on = isSoundOn() ? "1" : "0";
  return panel(
    translate("Stadyum sesi", "Stadium sound"),
    optionGrid(
      [
        option(
          "snd",
          "1",
          on,
          translate("Açık", "On"),
          translate("uğultu, gol, düdük, titreşim", "crowd, goals, whistle, buzz"),
        ),
        option("snd", "0", on, translate("Kapalı", "Off"), translate("sessiz maç", "silent matches")),
      ],
      "max(9em, 40%)",
    ),
    translate(
      "Tribünün sesi maçın önemine ve doluluğuna göre: derbide stat inler, boş tribünde sesler yankılanır.",
      "The crowd sounds as big as the match and the attendance: a derby roars, an empty ground echoes.",
    ),
  );
}

/** Each option shows what it would make of the same amount, number or day. */
function formatsPanel(): string {
  const chosen = formatPreferences();
  // The samples are functions, not finished texts: withFormatPreferences has to call them while
  // the option's own preference is in force. A text made here would look the same on all options.
  const amount = () => formatMoney(2.4);
  // This number has both thousands and a decimal, so a sample shows both separators.
  const number = () => formatNumber(1234.5, 1);
  const languageDefault = translate("Dilin biçimi", "Language default");
  const dayFirst = translate("Gün önce", "Day first");

  // The samples are held to the short style even when the player chose full, so these options
  // differ by currency alone.
  const currencies = currencyCodes.map((cur) =>
    option(
      "cur",
      cur,
      chosen.cur,
      withFormatPreferences({ cur, money: "short" }, amount),
      `${cur} · ${escapeHtml(currencyDisplayName(cur))}`,
    ),
  );
  // These samples keep the chosen currency and vary the style.
  const moneyStyles = (
    [
      ["short", translate("Kısa", "Short")],
      ["full", translate("Tam", "Full")],
    ] as const
  ).map(([money, line]) =>
    option("mon", money, chosen.money, withFormatPreferences({ money }, amount), line),
  );
  const numberStyles = (
    [
      ["auto", languageDefault],
      ["comma", translate("Ondalık virgül", "Decimal comma")],
      ["point", translate("Ondalık nokta", "Decimal point")],
      ["space", translate("Boşlukla", "Space separated")],
    ] as const
  ).map(([num, line]) => option("num", num, chosen.num, withFormatPreferences({ num }, number), line));
  // Two options share the words for day first; their sample dates tell them apart.
  const dateStyles = (
    [
      ["auto", languageDefault],
      ["dot", dayFirst],
      ["slash", dayFirst],
      ["us", translate("Ay önce", "Month first")],
      ["iso", "ISO"],
    ] as const
  ).map(([date, line]) =>
    option("date", date, chosen.date, withFormatPreferences({ date }, sampleDay), line),
  );

  return panel(
    translate("Biçimler", "Formats"),
    `<h3 class="label">${translate("Para birimi", "Currency")}</h3>${optionGrid(currencies, "max(8.5em, 34%)")}
    <h3 class="label">${translate("Para yazımı", "Money")}</h3>${optionGrid(moneyStyles)}
    <h3 class="label">${translate("Sayılar", "Numbers")}</h3>${optionGrid(numberStyles)}
    <h3 class="label">${translate("Tarih", "Date")}</h3>${optionGrid(dateStyles)}`,
    translate(
      "Oyunun parası avrodur; seçtiğin birime oyun içi sabit kurla çevrilir (Kasım 2026). Eski mektuplar da seçtiğin birimle görünür.",
      "The game's money is the euro; it is converted to your currency at a fixed in-game rate (November 2026). Older letters show in your currency too.",
    ),
  );
}

function sampleDay(): string {
  // Months count from 0, so this is 9 August 2026. As the day and the month differ, 9 and 8, the
  // sample reveals which comes first.
  const day = new Date(Date.UTC(2026, 7, 9));
  // Where the preference yields no text, the language's own format steps in. It prints in UTC
  // because the day was built in UTC; a time zone west of it would otherwise show 8 August.
  return (
    formatDatePreference(day) ??
    new Intl.DateTimeFormat(languageTag(), {
      day: "numeric",
      month: "short",
      year: "numeric",
      timeZone: "UTC",
    }).format(day)
  );
}

/**
 * The record type demands an entry for each interface language, so adding one without a label
 * fails the type check. The labels are left untranslated, to be recognised by readers of that
 * language whatever the current one is.
 */
const languageRegionLabels: Readonly<Record<UiLanguage, string>> = {
  tr: "Türkiye",
  en: "International",
  pt: "Brasil",
  es: "España · Latinoamérica",
  fr: "France",
  de: "Deutschland",
  it: "Italia",
  pl: "Polska",
  ja: "日本",
  ko: "대한민국",
};

function languagePanel(): string {
  const current = currentLanguage();
  const options = uiLanguages.map((language) => {
    // Cuts the name from the first space before a bracket, so a name such as "Name (Region)"
    // becomes "Name"; the region has its own line.
    const name = languageInfo[language].name.replace(/ \(.*/, "");
    // The language tag marks the button's text as being in its own language, not the page's, which
    // matters to screen readers and the choice of glyphs.
    return option("lang", language, current, name, languageRegionLabels[language], languageTag(language));
  });
  // Gives the English word to someone stuck in a language he can't read. In English the heading
  // already says it.
  const forStrangers = current === "en" ? "" : ` · <bdi lang="en">Language</bdi>`;
  // A warning is added to this note when the menu's resume handler isn't the career's own, as the
  // restart would then end the match in progress.
  const note = translate(
    "Oyun yeniden açılır; kariyerin olduğu yerde kalır.",
    "The game restarts; your career stays where it is.",
  );
  // a career's match goes on where it was
  const loss =
    mainMenuHandlers.resume !== mainMenuHandlers.career.resume
      ? ` <b>${translate("Yarım kalan maç silinir.", "The match in progress will be lost.")}</b>`
      : "";
  // The note is part of the body here; given as the third argument it would land below the
  // options.
  return panel(
    `<span>${translate("Dil", "Language")}${forStrangers}</span>`,
    // to be read before a key is pressed, on small screens too
    panelNote(note + loss) + optionGrid(options, "max(8em, 18%)"),
  );
}

/**
 * The heading, body and note are inserted as markup, so text from a save or a backup has to be
 * escaped by the caller.
 */
const panel = (heading: string, body: string, note?: string): string =>
  `<section class="panel"><h2 class="heading">${heading}</h2>${body}${note ? panelNote(note) : ""}</section>`;

const panelNote = (text: string): string => `<p class="small soft">${text}</p>`;

/**
 * The least width is a CSS length passed on as a custom property. Callers with longer lines ask
 * for more than the default.
 */
const optionGrid = (options: readonly string[], least = "8em"): string =>
  `<div class="options" style="--least:${least}">${options.join("")}</div>`;

/**
 * Draws one choice as a toggle button. The setting becomes part of the attribute's name, so it has
 * to be a key of actions, and the value is what that action receives. Label and line are inserted
 * as markup.
 */
function option(
  setting: string,
  value: string,
  chosen: string,
  label: string,
  line: string,
  language?: string,
): string {
  // Exact string comparison: a stored value that isn't among the choices leaves the whole group
  // without a pressed button.
  const on = value === chosen;
  return `<button type="button" class="key lines${on ? " on" : ""}" data-${setting}="${value}" aria-pressed="${on}"${
    language ? ` lang="${language}"` : ""
  }><b>${label}</b><small>${line}</small></button>`;
}
