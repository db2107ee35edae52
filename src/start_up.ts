import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage, languageTag } from "./i18n/language.ts";
import { installDualTextPatches } from "./i18n/text_sinks.ts";
import { translate } from "./i18n/translate.ts";
import { startFrameLoop } from "./match_screen/frame_loop.ts";
import { effectiveGfxQuality, frameRateCap, renderPixelRatio } from "./match_screen/graphics.ts";
import type { MatchScreenPorts, QuickMatchWorld } from "./match_screen/handlers.ts";
import { openMenuFromMatch, startQuickMatch } from "./match_screen/kick_off.ts";
import { openMatchScreen } from "./match_screen/match_page.ts";
import { initSound, soundEngine } from "./match_screen/sound/sound.ts";
import { clearPitchCache } from "./match_screen/stadium/background.ts";
import type { MatchScreen } from "./match_screen/state.ts";
import { resizePitchCanvas } from "./match_screen/views.ts";
import { findClub } from "./model/club_registry.ts";
import { initNative, native } from "./platform/native.ts";
import { fontsReady, pageParams } from "./platform/page.ts";
import { appVersion } from "./shell/app_info.ts";
import { wireHardwareBackButton } from "./shell/back_button.ts";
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
import { setPerfMeterSources } from "./shell/perf_meter.ts";
import { renderQuickMatchSetup } from "./shell/quick_match_screen.ts";
import { preferredHomeClub } from "./shell/quick_prefs.ts";
import { countAppRestarts } from "./shell/restarts.ts";
import { renderSavedCareers } from "./shell/saved_careers.ts";
import { renderSettings } from "./shell/settings.ts";
import { careerKey } from "./shell/storage/live_career.ts";
import { initStorage } from "./shell/storage/persistence.ts";
import { recoverSlots, slotsKey } from "./shell/storage/slots.ts";
import { isDerby, registerCountryDerbies } from "./world_data/derbies.ts";
import {
  clubSquadData,
  connectWorldLookup,
  countryOfClubId,
  leagueClubsOf,
} from "./world_data/world_queries.ts";
import { loadCountry, loadedCountry, loadWorldIndex } from "./world_data/world_store.ts";

/** Runs once, and puts together what must not know each other: match screen, menu and career. */
export async function startProgram(): Promise<void> {
  hookCrashRecorder(appVersion);
  await initNative();
  document.documentElement.lang = languageTag();
  installDualTextPatches();
  await loadDictionary(currentLanguage());
  connectWorldLookup();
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
  const address = pageParams();
  const seed = seedOf(address.get("seed"));
  const screen = openMatchScreen(ports, seed);
  void restartWithLoadedClubs(screen, address, seed);
  void openMenuWhenStored(screen, address);
  countAppRestarts();
  setPerfMeterSources(
    () => (isMainMenuOpen() ? `menu:${currentMenuScreen}` : `match:${screen.currentView}`),
    () => ({
      version: appVersion,
      gfx: `${effectiveGfxQuality()} (dpr ${renderPixelRatio()}, cap ${frameRateCap()} fps)`,
      platform: native.platformName(),
    }),
  );
  installStartHooks(screen);
  wireHardwareBackButton(isMainMenuOpen);
  void letterBoards(screen);
  startFrameLoop(screen);
}

/** Anything but a number leaves the seed to chance. */
export function seedOf(text: string | null): number | undefined {
  const seed = text?.trim() ? Number(text) : Number.NaN;
  return Number.isFinite(seed) ? seed >>> 0 : undefined;
}

/** Clubs of the address that come with a country's file replace the prepared match, unless the user has gone on. */
async function restartWithLoadedClubs(
  screen: MatchScreen,
  address: URLSearchParams,
  seed: number | undefined,
): Promise<void> {
  const prepared = screen.match;
  const countries = [address.get("ev"), address.get("dep")].flatMap((club) => {
    const country = club && !findClub(club) ? countryOfClubId(club) : undefined;
    return country ? [country] : [];
  });
  if (countries.length === 0) return;
  await loadWorldIndex();
  await Promise.all(countries.map(loadCountry));
  if (screen.match === prepared && !prepared.matchStarted && !prepared.matchInterlude) {
    startQuickMatch(screen, seed);
  }
}

/** The menu shows careers, so it waits for them; a match that the address asks for is there at once. */
async function openMenuWhenStored(screen: MatchScreen, address: URLSearchParams): Promise<void> {
  const matchFirst = address.has("seed") || address.has("ev");
  if (matchFirst) uncover();
  await initStorage([careerKey, slotsKey], () => showToast(refusedWrite()));
  await recoverSlots();
  if (matchFirst) return;
  openMenuFromMatch(screen, address.has("mods") && hasMenuScreen("mods") ? "mods" : "home");
  uncover();
}

/** Until then nobody sees the match page, and painting it would only hold up the menu. */
let covered = true;

function uncover(): void {
  covered = false;
  document.getElementById("cover")?.remove();
}

const refusedWrite = (): string =>
  translate("Kariyer kaydedilemedi; depolamada yer aç.", "The career couldn't be saved; free some storage.");

/** The boards around the pitch are painted once, in typefaces that may come later. */
async function letterBoards(screen: MatchScreen): Promise<void> {
  await fontsReady('600 16px "Caveat"', '700 16px "Barlow Condensed"', '800 16px "Barlow Condensed"');
  clearPitchCache();
  resizePitchCanvas(screen);
}

function installStartHooks(screen: MatchScreen): void {
  Object.assign(globalThis, {
    __menu: (name?: string) => openMenuFromMatch(screen, name),
    __menuOpen: isMainMenuOpen,
    __closeMenu: closeMainMenu,
    __crash: (text: string) => reportCrash(new Error(text), appVersion),
  });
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
  isMenuOpen: () => covered || isMainMenuOpen(),
  // the career sets these two when it is there
  recordWatchedMatchResult: () => undefined,
  holdCareerFixture: () => () => true,
};
