/*
 * Draws the menu screen with the career being played and the archived ones, and handles opening
 * and deleting them. A small state object holds three ids: the career awaiting a yes to its
 * deletion, the one being opened and the one that failed to open. Actions change this state and
 * have the whole screen drawn again, and the cards take their buttons and labels from it. A career
 * that opens ends in a page reload; a failure comes back to the screen with a message.
 */
import "./saved_careers.css";
import { weekLabelLowercase } from "../i18n/labels.ts";
import { languageTag } from "../i18n/language.ts";
import { formatNumber } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clubCrestMarkup } from "../markup/crest_drawing.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables } from "../markup/markup.ts";
import { showToast } from "../markup/toast.ts";
import { findClub } from "../model/club_registry.ts";
import { reloadPage } from "../platform/page.ts";
import type { CareerCard } from "../storage/career_card.ts";
import { liveCareerCard, refusalText } from "../storage/live_career.ts";
import { deleteSaveSlot, listSaveSlots, restoreSaveSlot, type SaveSlotCard } from "../storage/slots.ts";
import { careerSeason } from "./career_season.ts";
import {
  fillMenuScreen,
  hasMenuScreen,
  isMenuScreenOnShow,
  type MenuActions,
  menuBackKeyHtml,
  showMenuScreen,
} from "./menu.ts";

/** Ids of saved careers; empty for none. */
const state = {
  savedCareerDeleteAsk: "",
  opening: "",
  couldNotOpen: "",
};

/**
 * Reads the careers afresh on each call and rebuilds the markup, so a change of state shows up
 * only after another call.
 */
export function renderSavedCareers(): void {
  const live = liveCareerCard();
  const saved = listSaveSlots();
  fillMenuScreen(
    "saves",
    `<header>${menuBackKeyHtml()}<h1>${translate("Kariyerler", "Careers")}</h1>
      <p class="small soft">${translate("sen silmedikçe hiçbir kariyer silinmez", "no career is ever deleted unless you delete it")}</p></header>
    <div class="scroll"><div class="saves">
      ${live ? liveCard(live) : ""}${saved.map(savedCard).join("")}
      ${saved.length > 0 ? "" : `<div class="empty"><p>${noneSaved()}</p></div>`}
      <p class="panel small soft">${translate(
        "Arşivdeki bir kariyere devam edince oynadığın kariyer arşive geçer; hiçbir şey silinmez. Kariyeri cihazın dışına almak için Ayarlar → Yedek.",
        "Continuing an archived career moves the one you are playing into the archive; nothing is deleted. To keep a copy off this device, use Settings → Backup.",
      )}</p>
    </div></div>`,
    actions,
    holdKeys,
  );
}

/**
 * An empty id takes the question back. As one id is held, asking about a second career withdraws
 * the first question.
 */
const askToDelete = (id: string) => {
  state.savedCareerDeleteAsk = id;
  renderSavedCareers();
};

/**
 * The names match the data attributes in the cards' buttons; the attribute's value, a career id
 * where there is one, arrives as the argument.
 */
const actions: MenuActions = {
  "go-career": () => showMenuScreen("career"),
  "drop-ask": askToDelete,
  "drop-no": () => askToDelete(""),
  drop: (id) => void deleteCareer(id),
  load: (id) => void openCareer(id),
};

/** While a career is being opened, only the way back is free. */
function holdKeys(screen: HTMLElement): void {
  // Written for both cases, so the same pass frees the keys when opening has failed.
  for (const key of screen.querySelectorAll<HTMLButtonElement>("button:not([data-back])")) {
    key.disabled = state.opening !== "";
  }
}

async function deleteCareer(id: string): Promise<void> {
  // Withdrawn before the wait, so a redraw in the meantime shows the card's usual keys.
  state.savedCareerDeleteAsk = "";
  const deleted = await deleteSaveSlot(id);
  // With no career left the screen gives way to home, but only if it is still on show: the player
  // may have moved on during the wait.
  if (listSaveSlots().length > 0 || liveCareerCard()) renderSavedCareers();
  else if (isMenuScreenOnShow("saves")) showMenuScreen("home");
  if (!deleted) {
    showToast(refusalText(translate("Kariyer silinemedi.", "The career couldn't be deleted.")));
  }
}

async function openCareer(id: string): Promise<void> {
  // Set before the redraw, which locks the keys and labels this card as opening while the restore
  // runs.
  state.opening = id;
  renderSavedCareers();
  // On success opening stays set, so the keys remain locked until the new page takes over.
  if (await restoreSaveSlot(id)) {
    reloadPage();
    return;
  }
  // Frees the keys again. The failed id is kept until another career fails or the page reloads,
  // and its key can be pressed for a new try.
  state.opening = "";
  state.couldNotOpen = id;
  renderSavedCareers();
  showToast(
    refusalText(
      translate(
        "Kariyer açılamadı. Hiçbir şey silinmedi: depolamada yer açıp yeniden dene.",
        "The career couldn't be opened. Nothing was lost: free some storage and try again.",
      ),
    ),
  );
}

const noneSaved = (): string =>
  translate(
    "Arşivde kariyer yok. Yeni kariyere başladığında eskisi buraya kaldırılır.",
    "No archived careers. When you start a new career, the old one is kept here.",
  );

function liveCard(career: CareerCard): string {
  // Without a career screen in the menu there is nowhere to continue to, so the card has no key.
  const keys = hasMenuScreen("career")
    ? `<button type="button" class="key gold" data-go-career>${translate("Devam et", "Continue")}</button>`
    : "";
  return careerCard(
    career,
    translate("Oynanan", "Playing"),
    translate("şu an oynadığın kariyer", "the career you are playing now"),
    keys,
  );
}

function savedCard(career: SaveSlotCard): string {
  // Escaped for use in the attributes; comparisons with state need the raw id.
  const id = escapeHtml(career.id);
  const keys =
    state.savedCareerDeleteAsk === career.id
      ? `<button type="button" class="key" data-drop-no>${translate("Vazgeç", "Cancel")}</button>
        <button type="button" class="key danger" data-drop="${id}">${translate("Evet, sil", "Yes, delete")}</button>`
      : `<button type="button" class="key danger" data-drop-ask="${id}">${translate("Sil", "Delete")}</button>
        <button type="button" class="key" data-load="${id}">${loadLabel(career.id)}</button>`;
  return careerCard(career, translate("Arşivde", "Archived"), putAwayNote(career), keys);
}

function loadLabel(id: string): string {
  // Tested before the failure, so a second try at a career that couldn't be opened reads as
  // opening again.
  if (state.opening === id) return translate("Açılıyor…", "Opening…");
  if (state.couldNotOpen === id) return translate("Açılamadı", "Could not open");
  return translate("Devam et", "Continue");
}

/**
 * The place, note and keys go into the markup as they are, so callers must hand over finished
 * markup. The manager's name is escaped here.
 */
function careerCard(career: CareerCard, place: string, note: string, keys: string): string {
  const { club, clubName, manager, season, round } = career;
  // A club missing from the registry gets neutral greys, so the crest and card can still be drawn.
  const [main, second] = findClub(club)?.colors ?? ["#4a5260", "#d8dde4"];
  // An empty club stands for a career that couldn't be read. Otherwise the name saved with the
  // career comes before the registry's.
  const name = club
    ? clubNameMarkup(club, clubName || findClub(club)?.name)
    : translate("Bu sürümün okuyamadığı bir kariyer", "A career this version can't read");
  return `<article class="card paper" style="${kitColourVariables([main, second])}">
    <header><b class="label">${place}</b><span class="small">${season ? careerSeason(career) : ""}</span></header>
    <div class="holder">${clubCrestMarkup("crest", club, main, second)}
      <p><small>${translate("Teknik direktör", "Head coach")}</small>
        <b class="name cut">${escapeHtml(manager) || translate("Teknik Direktör", "Head Coach")}</b>
        <span>${name}${round ? ` · <i>${weekLabelLowercase(round)}</i>` : ""}</span></p></div>
    <footer><small>${note}</small>${keys}</footer>
  </article>`;
}

/** With its size: a full device wants room. */
function putAwayNote({ at, size }: SaveSlotCard): string {
  const date = new Intl.DateTimeFormat(languageTag(), {
    day: "numeric",
    month: "short",
    year: "numeric",
  }).format(at);
  const note = translateWith("{date} tarihinde kaldırıldı", "archived {date}", { date });
  // A size of 2,400,000 is given as 2.4 MB; 0 or a missing size leaves the date alone.
  return size ? `${note} · ${formatNumber(size / 1e6, 1)} MB` : note;
}
