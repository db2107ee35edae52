import "./hub.css";
import { type Career, isUnemployed } from "../career/career.ts";
import { closeSeasonIfDone, isSeasonToClose } from "../career/flow/close_season.ts";
import { isSeasonOver } from "../career/pyramid/league_format.ts";
import { translate } from "../i18n/translate.ts";
import { fitTextToWidth } from "../markup/fit_text.ts";
import { kitColourVariables } from "../markup/markup.ts";
import { redrawScreen } from "../markup/redraw.ts";
import { listenForTaps } from "../markup/taps.ts";
import { showToast } from "../markup/toast.ts";
import type { CareerMountHandlers } from "../match_screen/handlers.ts";
import { findClub } from "../model/club_registry.ts";
import { onResized } from "../platform/page.ts";
import { prepareSearch } from "../profiles/search_players.ts";
import { archiveRefusal, liveCareerCard } from "../storage/live_career.ts";
import { syncForeignLeagues } from "../world_data/in_career/foreign_weeks.ts";
import { isWorldReady, readWorldAhead, worldReady } from "../world_data/in_career/world_in_step.ts";
import { runGeneratorSliced } from "../world_data/living_world/slices.ts";
import { generalActions, hubActions } from "./actions.ts";
import { pendingDrawCup } from "./cups/draw_page.ts";
import { behindCurtain } from "./curtain.ts";
import { renderCareerErrorCard, renderUnreadableCareer, renderUnsoundCareer } from "./error_card.ts";
import { renderHubFrame } from "./frame/hub_frame.ts";
import { newCareerConfirmSheet } from "./frame/new_career_sheet.ts";
import { closeGuidedTour, continueGuidedTour } from "./frame/tour.ts";
import { pendingGalaSeason } from "./gala/gala_page.ts";
import {
  beginCareer,
  careerState,
  conduct,
  enterCareersWorld,
  getCareer,
  loadCareer,
  putCareerAway,
  saveCareer,
} from "./live_career.ts";
import { findLeftMatch } from "./matchday/left_match.ts";
import { watchedMatch } from "./matchday/watched_match.ts";
import { knowMatchScreen } from "./open_match.ts";
import type { Action, HubPage, HubPort, Outcome } from "./page.ts";
import { newCareer, screens, tabs } from "./pages.ts";
import { hubPorts } from "./ports.ts";
import { prepareProfiles, profilePage } from "./profiles/profile_page.ts";
import { topProfile } from "./profiles/stack.ts";
import { ratingOccasion } from "./rating_moment.ts";
import { liveQuickSearch } from "./search/quick_search.ts";
import { type CareerScreen, goTo, newHubState, ownState } from "./state.ts";

/** The page on show, with what it is about already filled in. */
interface ShownPage {
  render(): string;
  actions: ReadonlyMap<string, (value: string) => Outcome | void>;
  live?: (root: HTMLElement) => () => void;
}

const smallestName = 12;
/** Names of one word, which become smaller before they break. */
const wordsToFit = [".hb-menu .entry", ".half .club", ".youth aside .club"]
  .map((place) => `${place} > span`)
  .join();

let root: HTMLElement | undefined;
let hub = newHubState();
let match: CareerMountHandlers;
let page: ShownPage = { render: () => "", actions: new Map() };
let endLive = (): void => undefined;
/** Where the page was last told that the player has come, and which page that was: a draw comes in the hub's place. */
let arrivedAt = "";
let arrivedOn: unknown;

/** Also what the career hands to the rest of the program: the match screen's results come through it. */
export const hubPort: HubPort = {
  get hub() {
    return hub;
  },
  get match() {
    return match;
  },
  open(target) {
    const { screen = "hub", ...place } = target;
    hub.screen = screen;
    if (Object.keys(place).length > 0) goTo(hub, place);
    showCareerScreen();
  },
  redraw: showCareerScreen,
  save: saveCareer,
  conduct,
  begin(career, target) {
    beginCareer(career);
    renewHub("hub");
    hubPort.open(target);
    void makeWorld();
  },
  wait: behindCurtain,
};

/** Another career finds nothing of the one before. */
function renewHub(screen: CareerScreen): void {
  hub = newHubState(screen);
  arrivedAt = "";
}

/** Called whenever the menu shows the career's screen. */
export async function mountCareer(element: HTMLElement, handlers: CareerMountHandlers): Promise<void> {
  match = {
    watch: (context) => leave(() => handlers.watch(context)),
    get resume() {
      const resume = handlers.resume ?? wayBackToLeftMatch();
      return resume && (() => leave(resume));
    },
    back: () => leave(handlers.back),
  };
  knowMatchScreen(match);
  if (root !== element) {
    root = element;
    listenForTaps(root, act, (name) => page.actions.has(name));
    // names are fitted to their places
    onResized(() => {
      if (element.checkVisibility()) showCareerScreen();
    });
  }
  // its clubs may be others by now
  if (enterCareersWorld()) hub.own.delete("new career");
  if (careerState() === "unreadable" || careerState() === "unread") {
    await behindCurtain(translate("Kariyer açılıyor…", "Opening your career…"), loadCareer);
  }
  const career = getCareer();
  if (career && isSeasonToClose(career)) {
    await waitForWorld(career);
    beginAbroad(career);
    conduct(closeSeasonIfDone);
  }
  showCareerScreen();
  void makeWorld();
}

/** A match that has outlasted the page is open, too. */
function wayBackToLeftMatch(): (() => void) | null {
  const career = getCareer();
  const left = career && findLeftMatch(career);
  if (!left) return null;
  const text = translate("Maç açılıyor…", "Opening the match…");
  return () => void behindCurtain(text, () => match.watch(watchedMatch(career, saveCareer, left)));
}

/** For the main menu: straight into the match. Where none can go on, the career is on show. */
export function returnToMatch(): void {
  if (match.resume) act("play", "watch");
}

/** In slices, while the player looks round his office. Then the leagues abroad begin, if they have not yet. */
async function makeWorld(): Promise<void> {
  const career = getCareer();
  if (!career) return readWorldAhead();
  const stands = await worldReady(career);
  if (career !== getCareer()) return;
  beginAbroad(career);
  if (!stands) return;
  await runGeneratorSliced(prepareProfiles(career));
  if (career === getCareer()) void prepareSearch(career);
}

function beginAbroad({ abroad, season }: Career): void {
  if (abroad?.season === season) return;
  conduct((career) => {
    syncForeignLeagues(career);
  });
}

/** Nothing of the career moves while another screen lies over it. */
function leave(to: () => void): void {
  endLive();
  endLive = () => undefined;
  closeGuidedTour();
  to();
}

/** What moves the career on. */
const greatSteps: readonly string[] = ["play", "bye"];

function act(name: string, value: string): void {
  const career = getCareer();
  if (!career || !greatSteps.includes(name) || isWorldReady(career)) {
    follow(name, value);
    return;
  }
  // without its files the week is played all the same
  void waitForWorld(career).then(() => follow(name, value));
}

const waitForWorld = (career: Career): Promise<boolean> =>
  behindCurtain(translate("Dünyanın kadroları kuruluyor…", "Building the world's squads…"), () =>
    worldReady(career),
  );

function follow(name: string, value: string): void {
  const outcome = page.actions.get(name)!(value);
  if (outcome?.changed) saveCareer();
  if (outcome?.refused) showToast(outcome.refused);
  if (outcome?.open) hubPort.open(outcome.open);
  else showCareerScreen();
}

export async function startNewCareerKeepingOld(): Promise<boolean> {
  const club = getCareer()?.club ?? liveCareerCard()?.club;
  if (!(await putCareerAway())) return false;
  renewHub("pick");
  if (club) hub.lastClub = club;
  return true;
}

async function answerNewCareer(answer: string): Promise<void> {
  hub.asksNewCareer = answer === "ask";
  if (answer === "yes" && !(await startNewCareerKeepingOld())) showToast(archiveRefusal());
  showCareerScreen();
}

// ---- Drawing ----

function showCareerScreen(): void {
  if (!root || careerState() === "stopped") return;
  const career = getCareer();
  let html: string;
  try {
    page = choosePage(career);
    html = page.render();
    if (career && hub.asksNewCareer) html += newCareerConfirmSheet(career);
  } catch (error) {
    console.error(error);
    page = textPage(renderCareerErrorCard(error));
    html = page.render();
  }
  const { live } = page;
  wearColours(career);
  redrawScreen(root, html, () => {
    endLive();
    endLive = live?.(root!) ?? (() => undefined);
    fitTextToWidth(root!.querySelectorAll<HTMLElement>(wordsToFit), smallestName);
    fitTextToWidth(root!.querySelectorAll<HTMLElement>(".hb-top .club > span"), smallestName, true);
  });
}

/** The whole screen's style is worked out anew when they change. */
function wearColours(career: Career | null): void {
  const colors = career && findClub(career.club)?.colors;
  const style = colors ? kitColourVariables(colors) : "";
  if (root!.getAttribute("style") !== style) root!.setAttribute("style", style);
}

function choosePage(career: Career | null): ShownPage {
  if (!career) {
    if (careerState() === "unreadable") return textPage(renderUnreadableCareer());
    if (careerState() === "unsound") return textPage(renderUnsoundCareer());
    return pageOf(
      newCareer.page,
      ownState(hub, "new career", () => newCareer.begin(hub)),
    );
  }
  const screen = screenOf(career);
  const isVisit = screen !== "hub" && hub.screen === "hub" && topProfile(hub) !== undefined;
  if (isVisit) return visitedProfile(career);
  if (screen !== "hub") return pageOf(screens[screen]!, career, hubActions);
  const shown = pageOf(topProfile(hub) ? profilePage : tabs[hub.place.tab]!, career, hubActions);
  return {
    ...shown,
    render: () => renderHubFrame(career, hub, shown.render()),
    live(element) {
      hubPorts.setMood(career.board.conf);
      continueGuidedTour(element, career, hub, saveCareer);
      hubPorts.askForRating(ratingOccasion(career));
      const ends = [liveQuickSearch(element, hubPort, career), shown.live?.(element)];
      return () => {
        for (const end of ends) end?.();
      };
    },
  };
}

/** Whoever is tapped on at the season's end, when there is no hub around his page. */
function visitedProfile(career: Career): ShownPage {
  const shown = pageOf(profilePage, career, hubActions);
  const back = `<header><button type="button" class="key bare" data-prof-back>‹ ${translate("Geri", "Back")}</button></header>`;
  return {
    ...shown,
    render() {
      const page = shown.render();
      return `<div class="screen visit">${page.includes("data-prof-back") ? "" : back}${page}</div>`;
    },
  };
}

/** These are for managers in office. */
const forOffice: readonly CareerScreen[] = ["meet", "press"];

/** A full screen that the player has opened; else what has become of the career; else the hub. */
function screenOf(career: Career): CareerScreen {
  const { screen } = hub;
  const isOpen = screen !== "hub" && !(isUnemployed(career) && forOffice.includes(screen));
  if (isOpen && screens[screen]) return screen;
  if (career.close && isSeasonOver(career) && screens.season) {
    return pendingGalaSeason(career) === undefined ? "season" : "gala";
  }
  if (isUnemployed(career) && screens.over) return "over";
  return pendingDrawCup(career) ? "draw" : "hub";
}

function pageOf<Of>(shown: HubPage<Of>, of: Of, general: Record<string, Action<Of>> = {}): ShownPage {
  const place = JSON.stringify([hub.screen, hub.place]);
  if (place !== arrivedAt || shown !== arrivedOn) {
    if (shown.arrive?.(of, hub)?.changed) saveCareer();
    // the page may have opened something by itself
    arrivedAt = JSON.stringify([hub.screen, hub.place]);
    arrivedOn = shown;
  }
  const actions = Object.entries({ ...generalActions, ...general, ...shown.actions });
  return {
    render: () => shown.render(of, hub),
    actions: new Map([
      ["new-career", (answer) => void answerNewCareer(answer)],
      ...actions.map(([name, action]) => [name, (value: string) => action(of, value, hubPort)] as const),
    ]),
    ...(shown.live && { live: (element) => shown.live!(element, hubPort, of) }),
  };
}

const textPage = (html: string): ShownPage => pageOf({ render: () => html, actions: {} }, undefined);
