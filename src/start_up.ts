import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage, languageTag } from "./i18n/language.ts";
import { installDualTextPatches } from "./i18n/text_sinks.ts";
import { translate } from "./i18n/translate.ts";
import type { MatchProgram } from "./match_program.ts";
import type { MainMenuHandlers, MatchScreenPorts, QuickMatchWorld } from "./match_screen/handlers.ts";
import { findClub } from "./model/club_registry.ts";
import { initNative, native } from "./platform/native.ts";
import { after, pageParams } from "./platform/page.ts";
import { appVersion, makerAddress } from "./shell/app_info.ts";
import { wireEscapeKey, wireHardwareBackButton } from "./shell/back_button.ts";
import { hookCrashRecorder, reportCrash } from "./shell/crash.ts";
import { renderCredits } from "./shell/credits.ts";
import { renderMenuHome } from "./shell/home.ts";
import {
  closeMainMenu,
  currentMenuScreen,
  hasMenuScreen,
  installMenuScreens,
  isMainMenuOpen,
  openMainMenu,
  showToast,
} from "./shell/menu.ts";
import { showOtherWindowSheet } from "./shell/other_window.ts";
import { setPerfMeterSources } from "./shell/perf_meter.ts";
import { renderQuickMatchSetup } from "./shell/quick_match_screen.ts";
import { preferredHomeClub } from "./shell/quick_prefs.ts";
import { countAppRestarts } from "./shell/restarts.ts";
import { renderSavedCareers } from "./shell/saved_careers.ts";
import { renderSettings } from "./shell/settings.ts";
import { setBoardAddress } from "./stadium/boards.ts";
import { effectiveGfxQuality, frameRateCap, renderPixelRatio } from "./stadium/graphics.ts";
import { initSound, soundEngine } from "./stadium/sound/sound.ts";
import { careerKey } from "./storage/live_career.ts";
import { initStorage } from "./storage/persistence.ts";
import { recoverSlots, slotsKey } from "./storage/slots.ts";
import { isDerby, registerCountryDerbies } from "./world_data/derbies.ts";
import {
  clubSquadData,
  connectWorldLookup,
  countryOfClubId,
  leagueClubsOf,
} from "./world_data/world_queries.ts";
import { loadedCountry } from "./world_data/world_store.ts";

/** Runs once, and puts together what must not know each other: match screen, menu and career. */
export async function startProgram(): Promise<void> {
  hookCrashRecorder(appVersion);
  await initNative();
  document.documentElement.lang = languageTag();
  installDualTextPatches();
  await loadDictionary(currentLanguage());
  connectWorldLookup();
  setBoardAddress(makerAddress);
  initSound();
  for (const event of ["pointerdown", "keydown"]) {
    addEventListener(event, () => soundEngine.unlock(), { passive: true });
  }

  installMenuScreens({
    home: renderMenuHome,
    quick: renderQuickMatchSetup,
    saves: renderSavedCareers,
    settings: renderSettings,
    credits: renderCredits,
  });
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
    await showMatch();
    await openStorage();
  } else {
    await openStorage();
    openMainMenu(firstMenuHandlers, address.has("mods") && hasMenuScreen("mods") ? "mods" : "home");
    uncover();
    after(titleSweep, loadMatch);
  }
}

/** The menu shows careers, so it waits for them. */
async function openStorage(): Promise<void> {
  await initStorage([careerKey, slotsKey], () => showToast(refusedWrite()), showOtherWindowSheet);
  await recoverSlots();
}

const refusedWrite = (): string =>
  translate("Kariyer kaydedilemedi; depolamada yer aç.", "The career couldn't be saved; free some storage.");

// ---- The match, the larger half of the program: it comes while the menu already stands ----

/** Milliseconds in which the menu's titles light up, undisturbed. */
const titleSweep = 800;

let match: MatchProgram | undefined;
let loading: Promise<MatchProgram | null> | undefined;

/** Null when it could not be fetched; the next call tries again. */
function loadMatch(): Promise<MatchProgram | null> {
  loading ??= import("./match_program.ts").then(
    ({ startMatchProgram }) => {
      match = startMatchProgram(ports);
      return match;
    },
    () => {
      loading = undefined;
      return null;
    },
  );
  return loading;
}

async function showMatch(use?: (program: MatchProgram) => void): Promise<void> {
  const program = match ?? (await loadMatch());
  if (program) use?.(program);
  else {
    openMainMenu(firstMenuHandlers);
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

/** It lies over everything until there is something to see, so that nothing half-made is. */
const coverElement = (): HTMLElement => document.getElementById("cover")!;

function cover(): void {
  coverElement().hidden = false;
}

function uncover(): void {
  coverElement().hidden = true;
}

const world: QuickMatchWorld = {
  findClub: (clubId) => findClub(clubId),
  preferredHomeClub,
  leagueClubsOf: (clubId) => (leagueClubsOf(clubId) ?? []).flatMap(({ id }) => findClub(id) ?? []),
  squadOf: (clubId) => clubSquadData(clubId)?.players.map((player, id) => ({ ...player, id })),
  isDerby: (clubId, otherId) => {
    for (const id of [clubId, otherId]) {
      const country = loadedCountry(countryOfClubId(id) ?? "");
      if (country) registerCountryDerbies(country);
    }
    return isDerby(clubId, otherId);
  },
};

const ports: MatchScreenPorts = {
  world,
  openMenu: openMainMenu,
  closeMenu: closeMainMenu,
  isMenuOpen: () => !coverElement().hidden || isMainMenuOpen(),
  // the career sets these two when it is there
  recordWatchedMatchResult: () => undefined,
  holdCareerFixture: () => () => true,
};
