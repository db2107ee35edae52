/*
 * Brings the program up in one run of a single async function. It prepares the ground first (crash
 * recorder, native layer, language, world lookup, sound, drawings), then hands the menu its
 * screens and the other parts their callbacks, and opens something to look at last. The page's
 * parameters decide that last step: a match at once, or the menu after storage has been opened.
 * Match and career code is reached through loaders, and what depends on them copes with a loader
 * that yields nothing. Storage reports back through callbacks that show a toast or draw the menu
 * again.
 */
import { startUiZoom } from "./hub/zoom.ts";
import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage, languageTag } from "./i18n/language.ts";
import { installDualTextPatches } from "./i18n/text_sinks.ts";
import { translate } from "./i18n/translate.ts";
import { addCrestDefs } from "./markup/crest_drawing.ts";
import { addFaceDefs } from "./markup/face_portrait.ts";
import { showToast } from "./markup/toast.ts";
import { initNative, native } from "./platform/native.ts";
import { after, pageParams } from "./platform/page.ts";
import {
  loadCareer,
  loadMatch,
  openFirstMenu,
  showCareer,
  showMatch,
  shownMatchView,
} from "./program_parts.ts";
import { appVersion, makerAddress } from "./shell/app_info.ts";
import { wireEscapeKey, wireHardwareBackButton } from "./shell/back_button.ts";
import { careerPort } from "./shell/career_port.ts";
import { hookCrashRecorder, reportCrash } from "./shell/crash.ts";
import { renderCredits } from "./shell/credits.ts";
import { renderMenuHome } from "./shell/home.ts";
import {
  closeMainMenu,
  currentMenuScreen,
  hasMenuScreen,
  installMenuScreens,
  isMainMenuOpen,
  refreshMainMenu,
} from "./shell/menu.ts";
import { renderModsScreen } from "./shell/mods_screen.ts";
import { openModsOnPack } from "./shell/mods_state.ts";
import { showOtherWindowSheet } from "./shell/other_window.ts";
import { connectPacks, inPacksWorld, updatePacks } from "./shell/packs_in_use.ts";
import { setPerfMeterSources } from "./shell/perf_meter.ts";
import { renderQuickMatchSetup } from "./shell/quick_match_screen.ts";
import { countAppRestarts } from "./shell/restarts.ts";
import { renderSavedCareers } from "./shell/saved_careers.ts";
import { renderSettings } from "./shell/settings.ts";
import { setBoardAddress } from "./stadium/boards.ts";
import { effectiveGfxQuality, frameRateCap, renderPixelRatio } from "./stadium/graphics.ts";
import { initSound, soundEngine } from "./stadium/sound/sound.ts";
import { careerKey, liveCareerPort, unsavedText } from "./storage/live_career.ts";
import { initStorage } from "./storage/persistence.ts";
import { recoverSlots, slotsKey } from "./storage/slots.ts";
import { dropUnusedWorlds } from "./world_data/packs/pack_worlds.ts";
import { connectWorldLookup } from "./world_data/world_queries.ts";
import { homeCountry, loadCountry } from "./world_data/world_store.ts";

/** Milliseconds in which the menu's titles light up, undisturbed. */
const titleSweep = 800;

/** Runs once, and puts together what must not know each other: match screen, menu and career. */
export async function startProgram(): Promise<void> {
  // Stands before the first await, so the recorder is already hooked while the later steps run.
  hookCrashRecorder(appVersion);
  await initNative();
  document.documentElement.lang = languageTag();
  installDualTextPatches();
  // Awaited, because the screens opened further down need their words; only the "menu" part is
  // loaded here.
  await loadDictionary(currentLanguage(), "menu");
  connectWorldLookup();
  connectPacks();
  setBoardAddress(makerAddress);
  initSound();
  startUiZoom();
  addCrestDefs();
  addFaceDefs();
  // a finger counts for some browsers only when it is lifted
  for (const event of ["pointerdown", "touchend", "click", "keydown"]) {
    // The listeners are never taken off, so unlock is called again on later touches and keys and
    // has to bear that.
    addEventListener(event, () => soundEngine.unlock(), { passive: true });
  }

  // Has to come before hasMenuScreen and openFirstMenu below, which ask for these screens by the
  // same names.
  installMenuScreens({
    home: renderMenuHome,
    career: showCareer,
    quick: inPacksWorld(renderQuickMatchSetup),
    mods: inPacksWorld(renderModsScreen),
    saves: renderSavedCareers,
    settings: renderSettings,
    credits: renderCredits,
  });
  // Loads the career part only when called. If that part can't be had, the answer is false, as if
  // no new career was started.
  careerPort.startNewKeepingOld = async () => (await loadCareer())?.startNewKeepingOld() ?? false;
  // Null stands both for a career part that didn't load and for a check without a result.
  liveCareerPort.checkCareer = async (text) => (await loadCareer())?.check(text) ?? null;
  wireHardwareBackButton(isMainMenuOpen);
  wireEscapeKey();
  countAppRestarts();
  // Functions instead of values, so each reading is fresh: with the home screen open the first
  // gives "menu:home", later perhaps "match:" and a view. The imported currentMenuScreen is a live
  // binding and follows the menu too.
  setPerfMeterSources(
    () => (isMainMenuOpen() ? `menu:${currentMenuScreen}` : `match:${shownMatchView()}`),
    () => ({
      version: appVersion,
      gfx: `${effectiveGfxQuality()} (dpr ${renderPixelRatio()}, cap ${frameRateCap()} fps)`,
      platform: native.platformName(),
    }),
  );
  // Makes these callable by name from outside the modules, for example __menu("settings").
  Object.assign(globalThis, {
    __menu: async (name?: string) => (await loadMatch())?.openMenu(name),
    __menuOpen: isMainMenuOpen,
    __closeMenu: closeMainMenu,
    // Hands a made-up error straight to the reporter; nothing is thrown, so the program runs on.
    __crash: (text: string) => reportCrash(new Error(text), appVersion),
  });

  const address = pageParams();
  // Presence decides, not the value: "?seed=" is enough to go to the match.
  if (address.has("seed") || address.has("ev")) {
    // The match needs its country first. Storage comes last here, so that a slow device doesn't
    // hold the match up.
    await loadCountry(homeCountry);
    await showMatch();
    await openStorage();
  } else {
    await openStorage();
    openModsOnPack(address.get("mods"));
    // With "?mods" in a program that has no such screen, the home screen opens instead.
    openFirstMenu(address.has("mods") && hasMenuScreen("mods") ? "mods" : "home");
    // Unused worlds are dropped only after the search for lost slots has ended; if that search
    // fails, nothing is dropped.
    void findLostSlots().then(dropUnusedWorlds);
    void updatePacks();
    // Loads both parts ahead of need, the career only after the match, and neither while the
    // titles are still moving.
    after(titleSweep, () => void loadMatch().then(loadCareer));
  }
}

/** The menu shows careers, so it waits for them, but not for ever. */
const openStorage = (): Promise<void> =>
  initStorage([careerKey, slotsKey], {
    unsaved: (reason) => showToast(lossText(reason)),
    taken: showOtherWindowSheet,
    // Draws the menu with what was found at once; the slot search may draw it a second time.
    found: () => {
      refreshMainMenu();
      void findLostSlots();
    },
  });

/**
 * Can run more than once in a session, from the menu start and from the found callback, and
 * redraws only if something was recovered.
 */
async function findLostSlots(): Promise<void> {
  if (await recoverSlots()) refreshMainMenu();
}

/**
 * "refused" asks the player to make room; "unknown" only says that the career isn't saved yet,
 * since the device has given no answer.
 */
const lossText = (reason: "refused" | "unknown"): string =>
  reason === "refused"
    ? unsavedText(
        translate(
          "Kariyer kaydedilemedi; depolamada yer aç.",
          "The career couldn't be saved; free some storage.",
        ),
      )
    : translate(
        "Cihazın depolaması yanıt vermiyor; kariyer henüz kaydedilmedi.",
        "The device's storage isn't responding; the career isn't saved yet.",
      );
