import type { CareerProgram } from "./career_program.ts";
import type { RatingOccasion } from "./hub/rating_moment.ts";
import { startUiZoom } from "./hub/zoom.ts";
import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage, languageTag } from "./i18n/language.ts";
import { installDualTextPatches } from "./i18n/text_sinks.ts";
import { translate } from "./i18n/translate.ts";
import { addCrestDefs } from "./markup/crest_drawing.ts";
import { redrawScreen } from "./markup/redraw.ts";
import { showToast } from "./markup/toast.ts";
import type { MatchProgram } from "./match_program.ts";
import type { CareerMountHandlers, MainMenuHandlers, MatchScreenPorts } from "./match_screen/handlers.ts";
import { worldLookup } from "./model/world_lookup.ts";
import { initNative, native } from "./platform/native.ts";
import { after, pageParams } from "./platform/page.ts";
import { appVersion, catalogueAddress, makerAddress } from "./shell/app_info.ts";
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
  isMenuScreenOnShow,
  openMainMenu,
  queryMainMenu,
  refreshMainMenu,
  showMenuScreen,
} from "./shell/menu.ts";
import { renderModsScreen } from "./shell/mods_screen.ts";
import { modsPort, openModsOnPack } from "./shell/mods_state.ts";
import { showOtherWindowSheet } from "./shell/other_window.ts";
import { setPerfMeterSources } from "./shell/perf_meter.ts";
import { renderQuickMatchSetup } from "./shell/quick_match_screen.ts";
import { preferredHomeClub } from "./shell/quick_prefs.ts";
import { isRatingOpen, openRatingPrompt } from "./shell/rating.ts";
import {
  isRatingMoment,
  markRatingPromptShown,
  ratingPromptAvailable,
  ratingPromptState,
  shouldAskForRating,
} from "./shell/rating_rules.ts";
import { countAppRestarts } from "./shell/restarts.ts";
import { renderSavedCareers } from "./shell/saved_careers.ts";
import { renderSettings } from "./shell/settings.ts";
import { setSkyMood, skyMoodForConfidence } from "./shell/sky.ts";
import { setBoardAddress } from "./stadium/boards.ts";
import { effectiveGfxQuality, frameRateCap, renderPixelRatio } from "./stadium/graphics.ts";
import { initSound, soundEngine } from "./stadium/sound/sound.ts";
import { isMatchLeft } from "./storage/left_match.ts";
import { careerKey, liveCareerPort } from "./storage/live_career.ts";
import { initStorage } from "./storage/persistence.ts";
import { recoverSlots, slotsKey } from "./storage/slots.ts";
import { applyActivePacks } from "./world_data/packs/activation.ts";
import { clubLogo } from "./world_data/packs/club_logos.ts";
import { crestPackList, reloadCrestPictures } from "./world_data/packs/crest_packs.ts";
import { installedPacks } from "./world_data/packs/pack_store.ts";
import { dropUnusedWorlds, showPacksWorld } from "./world_data/packs/pack_worlds.ts";
import { connectWorldLookup } from "./world_data/world_queries.ts";
import { homeCountry, loadCountry } from "./world_data/world_store.ts";

/** Runs once, and puts together what must not know each other: match screen, menu and career. */
export async function startProgram(): Promise<void> {
  hookCrashRecorder(appVersion);
  await initNative();
  document.documentElement.lang = languageTag();
  installDualTextPatches();
  await loadDictionary(currentLanguage(), "menu");
  connectWorldLookup();
  connectPacks();
  setBoardAddress(makerAddress);
  initSound();
  startUiZoom();
  addCrestDefs();
  for (const event of ["pointerdown", "keydown"]) {
    addEventListener(event, () => soundEngine.unlock(), { passive: true });
  }

  installMenuScreens({
    home: renderMenuHome,
    career: () => {
      careerShown = showCareer();
    },
    quick: inPacksWorld(renderQuickMatchSetup),
    mods: inPacksWorld(renderModsScreen),
    saves: renderSavedCareers,
    settings: renderSettings,
    credits: renderCredits,
  });
  careerPort.startNewKeepingOld = async () => (await loadCareer())?.startNewKeepingOld() ?? false;
  liveCareerPort.checkCareer = async (text) => (await loadCareer())?.check(text) ?? null;
  wireHardwareBackButton(isMainMenuOpen);
  wireEscapeKey();
  countAppRestarts();
  setPerfMeterSources(
    () => (isMainMenuOpen() ? `menu:${currentMenuScreen}` : `match:${match?.currentView()}`),
    () => ({
      version: appVersion,
      gfx: `${effectiveGfxQuality()} (dpr ${renderPixelRatio()}, cap ${frameRateCap()} fps)`,
      platform: native.platformName(),
    }),
  );
  Object.assign(globalThis, {
    __menu: async (name?: string) => (await loadMatch())?.openMenu(name),
    __menuOpen: isMainMenuOpen,
    __closeMenu: closeMainMenu,
    __crash: (text: string) => reportCrash(new Error(text), appVersion),
  });

  const address = pageParams();
  if (address.has("seed") || address.has("ev")) {
    await loadCountry(homeCountry);
    await showMatch();
    await openStorage();
  } else {
    await openStorage();
    openModsOnPack(address.get("mods"));
    openMenu(firstMenuHandlers, address.has("mods") && hasMenuScreen("mods") ? "mods" : "home");
    uncover();
    void findLostSlots().then(dropUnusedWorlds);
    void updatePacks();
    after(titleSweep, () => void loadMatch().then(loadCareer));
  }
}

// ---- Packs ----

/** Names and crests as the player's packs have them, before anything is drawn. */
function connectPacks(): void {
  applyActivePacks();
  worldLookup.clubLogo = clubLogo;
  modsPort.packsOn = () => installedPacks().filter(({ on }) => on).length;
  void reloadCrestPictures().then(() => {
    if (crestPackList().length > 0) refreshMainMenu();
  });
}

async function updatePacks(): Promise<void> {
  if (!catalogueAddress) return;
  const { updateInstalledPacks } = await import("./world_data/packs/pack_download.ts");
  if (await updateInstalledPacks(catalogueAddress)) refreshMainMenu();
}

/** A career that was just on show may have another world. */
const inPacksWorld = (draw: () => void) => (): void => {
  showPacksWorld();
  draw();
};

/** The menu shows careers, so it waits for them, but not for ever. */
const openStorage = (): Promise<void> =>
  initStorage([careerKey, slotsKey], {
    unsaved: (reason) => showToast(unsavedText(reason)),
    taken: showOtherWindowSheet,
    found: () => {
      refreshMainMenu();
      void findLostSlots();
    },
  });

async function findLostSlots(): Promise<void> {
  if (await recoverSlots()) refreshMainMenu();
}

const unsavedText = (reason: "refused" | "unknown"): string =>
  reason === "refused"
    ? translate(
        "Kariyer kaydedilemedi; depolamada yer aç.",
        "The career couldn't be saved; free some storage.",
      )
    : translate(
        "Cihazın depolaması yanıt vermiyor; kariyer henüz kaydedilmedi.",
        "The device's storage isn't responding; the career isn't saved yet.",
      );

// ---- The match, the larger half of the program: it comes while the menu already stands ----

/** Milliseconds in which the menu's titles light up, undisturbed. */
const titleSweep = 800;

let match: MatchProgram | undefined;
let loading: Promise<MatchProgram | null> | undefined;

/** Null when it could not be fetched; the next call tries again. */
function loadMatch(): Promise<MatchProgram | null> {
  loading ??= fetchMatch().then(
    async ({ startMatchProgram }) => {
      match = await startMatchProgram(ports);
      return match;
    },
    () => {
      loading = undefined;
      return null;
    },
  );
  return loading;
}

async function fetchMatch() {
  const program = await import("./match_program.ts");
  await program.loadMatchTexts();
  return program;
}

async function showMatch(use?: (program: MatchProgram) => void): Promise<void> {
  const program = match ?? (await loadMatch());
  if (program) use?.(program);
  else {
    openMenu(firstMenuHandlers);
    showToast(
      translate(
        "Maç yüklenemedi; bağlantıyı kontrol edip yeniden dene.",
        "The match couldn't be loaded; check the connection and try again.",
      ),
    );
  }
  uncover();
}

/** Until a match has opened the menu itself. */
const firstMenuHandlers: MainMenuHandlers = {
  start: (home, away) => {
    cover();
    void showMatch((program) => program.start(home, away));
  },
  resume: null,
  career: {
    watch: (context) => {
      cover();
      closeMainMenu();
      void showMatch((program) => program.watch(context));
    },
    resume: null,
  },
};

/** What the match screen says of its match; the career knows by itself of one that has outlasted the page. */
let matchHandlers = firstMenuHandlers;

function openMenu(handlers: MainMenuHandlers, screen?: string): void {
  matchHandlers = handlers;
  const { start, career } = handlers;
  const left = () => (isMatchLeft() ? returnToLeftMatch : null);
  openMainMenu(
    {
      start,
      get resume() {
        return handlers.resume ?? left();
      },
      career: {
        watch: career.watch,
        get resume() {
          return career.resume ?? left();
        },
      },
    },
    screen,
  );
}

async function returnToLeftMatch(): Promise<void> {
  openMenu(matchHandlers, "career");
  await careerShown;
  if (isMenuScreenOnShow("career")) career?.returnToMatch();
}

/** It lies over everything until there is something to see, so that nothing half-made is. */
const coverElement = (): HTMLElement => document.getElementById("cover")!;

function cover(): void {
  coverElement().hidden = false;
}

function uncover(): void {
  coverElement().hidden = true;
}

const ports: MatchScreenPorts = {
  preferredHomeClub,
  openMenu,
  closeMenu: closeMainMenu,
  isMenuOpen: () => !coverElement().hidden || isMainMenuOpen(),
  recordWatchedMatchResult: (engine) => career?.recordWatchedMatchResult(engine),
  holdCareerFixture: () => career?.holdCareerFixture() ?? (() => false),
};

// ---- The career: it comes after the match, or when it is asked for ----

let career: CareerProgram | undefined;
let careerShown: Promise<void> | undefined;
let loadingCareer: Promise<CareerProgram | null> | undefined;

/** Null when it could not be fetched; the next call tries again. */
function loadCareer(): Promise<CareerProgram | null> {
  loadingCareer ??= fetchCareer().then(
    (program) => {
      career = program;
      return program;
    },
    () => {
      loadingCareer = undefined;
      return null;
    },
  );
  return loadingCareer;
}

async function fetchCareer(): Promise<CareerProgram> {
  const program = await import("./career_program.ts");
  await program.loadCareerTexts();
  return program.startCareerProgram({
    setMood: (confidence) => {
      if (isMenuScreenOnShow("career")) setSkyMood(skyMoodForConfidence(confidence));
    },
    askForRating,
  });
}

async function showCareer(): Promise<void> {
  const screen = queryMainMenu('[data-screen="career"]')!;
  if (!career) {
    const text = translate("Kariyer açılıyor…", "Opening your career…");
    redrawScreen(screen, `<div class="cover"><p class="loading" role="status">${text}</p></div>`);
    await loadCareer();
    if (!isMenuScreenOnShow("career")) return;
  }
  if (career) {
    await career.mount(screen, careerHandlers);
    return;
  }
  showMenuScreen("home");
  showToast(
    translate(
      "Kariyer yüklenemedi; bağlantıyı kontrol edip yeniden dene.",
      "The career couldn't be loaded; check the connection and try again.",
    ),
  );
}

const careerHandlers: CareerMountHandlers = {
  watch: (context) => matchHandlers.career.watch(context),
  get resume() {
    return matchHandlers.career.resume;
  },
  back: () => showMenuScreen("home"),
};

/** On a phone from a store; on a developer's machine with `?rate`. */
function askForRating({ previous, moment, gamesPlayed, colors }: RatingOccasion): void {
  const isAvailable = ratingPromptAvailable() || (import.meta.env.DEV && pageParams().has("rate"));
  if (!isAvailable || isRatingOpen() || !isRatingMoment(previous, moment)) return;
  if (!shouldAskForRating(ratingPromptState(), gamesPlayed)) return;
  markRatingPromptShown();
  openRatingPrompt(colors && { colors });
}
