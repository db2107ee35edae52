import "./match_screen/match.css";
import { loadCommentaryBanks } from "./commentary/banks/index.ts";
import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage } from "./i18n/language.ts";
import { startFrameLoop } from "./match_screen/frame_loop.ts";
import type { CareerMatchContext, MatchScreenPorts } from "./match_screen/handlers.ts";
import { openMenuFromMatch, startQuickMatch, watchCareerMatch } from "./match_screen/kick_off.ts";
import { openMatchScreen } from "./match_screen/match_page.ts";
import { fetchCaptionIcons } from "./match_screen/panels/captions.ts";
import { fitPlateNames } from "./match_screen/panels/scoreboard.ts";
import type { MatchScreen, MatchView } from "./match_screen/state.ts";
import { resizePitchCanvas } from "./match_screen/views.ts";
import { type BuiltInClub, findClub } from "./model/club_registry.ts";
import { fontsReady, pageParams } from "./platform/page.ts";
import { clearPitchCache } from "./stadium/background.ts";
import { countryOfClubId } from "./world_data/world_queries.ts";
import { loadCountry, loadWorldIndex } from "./world_data/world_store.ts";

/** What the start-up can ask of the match page. */
export interface MatchProgram {
  start(home: BuiltInClub, away: BuiltInClub): void;
  watch(context: CareerMatchContext): void;
  openMenu(screen?: string): void;
  currentView(): MatchView;
}

/** Fetches the match's texts and the lines of its two voices: the program starts with them. */
export async function loadMatchTexts(): Promise<void> {
  await Promise.all([loadDictionary(currentLanguage(), "match"), loadCommentaryBanks()]);
}

/** Builds the match page, with a quick match on it that the address may choose, and starts its frames. */
export async function startMatchProgram(ports: MatchScreenPorts): Promise<MatchProgram> {
  const address = pageParams();
  const seed = seedOf(address.get("seed"));
  const screen = await openMatchScreen(ports, seed);
  startFrameLoop(screen);
  void restartWithLoadedClubs(screen, address, seed);
  void letterBoards(screen);
  fetchCaptionIcons();
  return {
    start: (home, away) => startQuickMatch(screen, undefined, { home, away }),
    watch: (context) => watchCareerMatch(screen, context),
    openMenu: (name) => openMenuFromMatch(screen, name),
    currentView: () => screen.currentView,
  };
}

/** Anything but a number leaves the seed to chance. */
function seedOf(text: string | null): number | undefined {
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

/** Boards are painted and names are fitted once, in typefaces that may come later. */
async function letterBoards(screen: MatchScreen): Promise<void> {
  await fontsReady('600 16px "Caveat"', '700 16px "Barlow Condensed"', '800 16px "Barlow Condensed"');
  clearPitchCache();
  resizePitchCanvas(screen);
  fitPlateNames(screen.page);
}
