/*
 * Brings in the match and the career when they are first needed and ties both to the main menu. A
 * program that has started is kept in a variable here, and the ports and handlers reach it through
 * that variable, so they work before it exists. The handlers the menu was last opened with are
 * kept as well, because the career starts and resumes matches through them. When a fetch fails,
 * the player is led back to a menu with a toast.
 */
import type { CareerProgram } from "./career_program.ts";
import type { RatingOccasion } from "./hub/rating_moment.ts";
import { translate } from "./i18n/translate.ts";
import { redrawScreen } from "./markup/redraw.ts";
import { showToast } from "./markup/toast.ts";
import type { MatchProgram } from "./match_program.ts";
import type { CareerMountHandlers, MainMenuHandlers, MatchScreenPorts } from "./match_screen/handlers.ts";
import { pageParams } from "./platform/page.ts";
import {
  closeMainMenu,
  isMainMenuOpen,
  isMenuScreenOnShow,
  openMainMenu,
  queryMainMenu,
  showMenuScreen,
} from "./shell/menu.ts";
import { preferredHomeClub } from "./shell/quick_prefs.ts";
import { isRatingOpen, openRatingPrompt } from "./shell/rating.ts";
import {
  isRatingMoment,
  markRatingPromptShown,
  ratingPromptAvailable,
  ratingPromptState,
  shouldAskForRating,
} from "./shell/rating_rules.ts";
import { setSkyMood, skyMoodForConfidence } from "./shell/sky.ts";
import { isMatchLeft } from "./storage/left_match.ts";

// Match and career, the larger part of the program: they come while the menu already stands.

let match: MatchProgram | undefined;
let career: CareerProgram | undefined;

/** Fetches and starts at the first call. Undefined when it could not be fetched; the next call tries again. */
function loadOnce<Fetched, Program>(
  fetch: () => Promise<Fetched>,
  start: (fetched: Fetched) => Program | Promise<Program>,
): () => Promise<Program | undefined> {
  // Calls made during loading share this promise, and after a success it stays, so the program is
  // started once.
  let loading: Promise<Program | undefined> | undefined;
  return () => {
    loading ??= fetch().then(start, () => {
      // Cleared so that the next call fetches again instead of getting the failed promise back.
      loading = undefined;
      return undefined;
    });
    return loading;
  };
}

// ---- The match ----

export const loadMatch = loadOnce(fetchMatch, async ({ startMatchProgram }) => {
  // Stored before the promise resolves, so whoever awaited the load can also read `match`
  // directly.
  match = await startMatchProgram(ports);
  return match;
});

async function fetchMatch() {
  const program = await import("./match_program.ts");
  // The texts belong to the fetch: if they fail to load, the program counts as not fetched and is
  // not started.
  await program.loadMatchTexts();
  return program;
}

export const shownMatchView = (): string | undefined => match?.currentView();

export async function showMatch(use?: (program: MatchProgram) => void): Promise<void> {
  const program = match ?? (await loadMatch());
  if (program) use?.(program);
  else {
    // Without a match program there are no handlers of its own, so the menu opens with the first
    // ones.
    openMenu(firstMenuHandlers);
    showToast(
      translate(
        "Maç yüklenemedi; bağlantıyı kontrol edip yeniden dene.",
        "The match couldn't be loaded; check the connection and try again.",
      ),
    );
  }
  // Reached after success and after a failed fetch alike, so the cover does not stay over the menu
  // and its toast.
  uncover();
}

export function openFirstMenu(screen: string): void {
  openMenu(firstMenuHandlers, screen);
  uncover();
}

/** Until a match has opened the menu itself. */
const firstMenuHandlers: MainMenuHandlers = {
  start: (home, away) => {
    // The cover goes up before loading, which can take a while on the first call.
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
  // Kept for the career, which looks here for the way to watch or resume a match.
  matchHandlers = handlers;
  const { start, career } = handlers;
  const left = () => (isMatchLeft() ? returnToLeftMatch : null);
  openMainMenu(
    {
      start,
      // A getter, so whether a match was left is asked at each reading and not fixed when the menu
      // opens. A match the handlers can resume themselves goes first.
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
  // The career must be mounted before it can return to its match.
  await careerShown;
  // The player may have gone to another screen during the wait; then nothing is resumed.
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
  // The cover counts as an open menu, so the match screen is told so during loading too.
  isMenuOpen: () => !coverElement().hidden || isMainMenuOpen(),
  recordWatchedMatchResult: (engine) => career?.recordWatchedMatchResult(engine),
  // With no career loaded there is no fixture to hold, and the match gets a function that answers
  // false.
  holdCareerFixture: () => career?.holdCareerFixture() ?? (() => false),
};

// ---- The career ----

export const loadCareer = loadOnce(fetchCareer, (program) => {
  career = program;
  return career;
});

async function fetchCareer(): Promise<CareerProgram> {
  const program = await import("./career_program.ts");
  await program.loadCareerTexts();
  return program.startCareerProgram({
    setMood: (confidence) => {
      // The sky belongs to the whole menu, so the career may colour it only while its own screen
      // is on show.
      if (isMenuScreenOnShow("career")) setSkyMood(skyMoodForConfidence(confidence));
    },
    askForRating,
  });
}

let careerShown: Promise<void> | undefined;

export function showCareer(): void {
  // The promise is kept so that returning to a left match can wait for the mounting.
  careerShown = mountCareer();
}

async function mountCareer(): Promise<void> {
  const screen = queryMainMenu('[data-screen="career"]')!;
  // The loading text appears only before the career has been loaded; later visits mount it
  // straight away.
  if (!career) {
    const text = translate("Kariyer açılıyor…", "Opening your career…");
    redrawScreen(screen, `<div class="cover"><p class="loading" role="status">${text}</p></div>`);
    await loadCareer();
    // The player has left the screen in the meantime. The loaded career stays in `career` for the
    // next visit.
    if (!isMenuScreenOnShow("career")) return;
  }
  // `loadCareer` sets this variable, so if it is still undefined here the fetch failed and the way
  // leads home.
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
  // Looked up at the moment of the call, since `openMenu` can replace the handlers after the
  // career was mounted.
  watch: (context) => matchHandlers.career.watch(context),
  get resume() {
    return matchHandlers.career.resume;
  },
  back: () => showMenuScreen("home"),
};

/** On a phone from a store; on a developer's machine with `?rate`. */
function askForRating({ previous, moment, gamesPlayed, colors }: RatingOccasion): void {
  const isAvailable = ratingPromptAvailable() || (import.meta.env.DEV && pageParams().has("rate"));
  // The moment is judged before the stored state of the prompt is read.
  if (!isAvailable || isRatingOpen() || !isRatingMoment(previous, moment)) return;
  if (!shouldAskForRating(ratingPromptState(), gamesPlayed)) return;
  // Noted only once every condition has passed, so an occasion that was turned down does not count
  // as shown.
  markRatingPromptShown();
  openRatingPrompt(colors && { colors });
}
