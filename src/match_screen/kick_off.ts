import { repeatOrders } from "../engine/repeat_orders.ts";
import { translate } from "../i18n/translate.ts";
import type { Tactics } from "../model/tactics.ts";
import { pageParams } from "../platform/page.ts";
import { renderTacticsScreen } from "../tactics_board/screen.ts";
import type { CareerMatchContext, MainMenuHandlers, MatchProgress } from "./handlers.ts";
import { applyTalks, openPreMatchRoom } from "./interludes/dressing_rooms.ts";
import { clearInterlude, startWalkoutScene } from "./interludes/interludes.ts";
import { jumpTo } from "./jump.ts";
import { startMatch } from "./match_start.ts";
import { showBandLine } from "./panels/band.ts";
import { showTacticLabels } from "./panels/scoreboard.ts";
import { isMatchRunning, playbackFinished, runEngineAhead } from "./playback/playback.ts";
import { planQuickMatch, type QuickMatchClubs } from "./quick_match.ts";
import { setPaused, setTacticsKeyMode } from "./rail.ts";
import type { MatchPlan, MatchRun, MatchScreen } from "./state.ts";

// The doors of the match screen: how a match comes onto it, kicks off, and is left.

// ---- In ----

export function startQuickMatch(screen: MatchScreen, seed?: number, clubs?: QuickMatchClubs): void {
  beginMatch(screen, planQuickMatch(screen.ports.preferredHomeClub, pageParams(), seed, clubs));
}

export function watchCareerMatch(screen: MatchScreen, context: CareerMatchContext): void {
  const { home, away, seed, me, progress } = context;
  const plan = { home, away, seed, myTeam: me, careerMatchContext: context };
  if (progress) continueMatch(screen, plan, progress);
  else beginMatch(screen, plan);
}

function beginMatch(screen: MatchScreen, plan: MatchPlan): void {
  startMatch(screen, plan);
  openTacticsPanel(screen, true);
}

/** The match is played again, unseen, up to where it was left. */
function continueMatch(screen: MatchScreen, plan: MatchPlan, progress: MatchProgress): void {
  const { orders, t, scenesDone, talk } = progress;
  startMatch(screen, plan);
  const { match } = screen;
  repeatOrders(match.engine, orders);
  match.kickoffReported = true;
  match.scenesDone = { ...scenesDone };
  match.talks.given = talk;
  kickOff(screen);
  // it still announces the kick-off
  showBandLine(screen, null);
  if (t > 0) jumpTo(screen, t);
}

/** Another line-up before kick-off makes another match of the same fixture. A talk given already still counts. */
function restartWithNewSquad(screen: MatchScreen): void {
  const { careerMatchContext: context, talks } = screen.match;
  const teams = context?.teams?.();
  if (!context || !teams) return;
  Object.assign(context, teams);
  watchCareerMatch(screen, context);
  screen.match.talks.given = talks.given;
}

// ---- The tactics panel ----

export function openTacticsPanel(screen: MatchScreen, prematch: boolean): void {
  const { match, page } = screen;
  const { engine, myTeam, careerMatchContext: context } = match;
  const { tacticsPanel } = page;
  // a key held down opens it twice
  if (!screen.tacticsOpen) screen.pausedBeforeTactics = screen.playbackPaused;
  setPaused(screen, true);
  showTacticsPanel(screen, true);
  renderTacticsScreen(tacticsPanel, engine, {
    team: myTeam,
    prematch,
    playbackTime: match.playbackTime,
    onStart: () => startPreMatchTalk(screen),
    onClose: () => {
      closeTacticsPanel(screen);
      setPaused(screen, screen.pausedBeforeTactics);
      showTacticLabels(screen, myTeam);
    },
    back: {
      label: context ? translate("Hocanın odası", "Manager's office") : translate("Ana menü", "Main menu"),
      run: () => leaveMatchFromTactics(screen),
    },
    letAssistant: (substitute) => context?.assistant?.allow(substitute),
    squad: prematch ? context?.squad?.(engine, () => restartWithNewSquad(screen)) : undefined,
  });
}

function closeTacticsPanel(screen: MatchScreen): void {
  showTacticsPanel(screen, false);
  screen.page.tacticsPanel.replaceChildren();
}

/** The page under it must not answer the keyboard. */
function showTacticsPanel(screen: MatchScreen, open: boolean): void {
  const { tacticsPanel, root } = screen.page;
  screen.tacticsOpen = open;
  tacticsPanel.className = open ? "open" : "";
  root.inert = open;
}

/** The tactics key leads on once the match is over. */
export function pressTacticsKey(screen: MatchScreen): void {
  const { match } = screen;
  if (!playbackFinished(match)) openTacticsPanel(screen, !match.matchStarted);
  else if (match.postMatchShown) leaveFinishedMatch(screen);
}

// ---- Kick-off ----

/** From the tactics to the dressing room, or straight on when that is behind the players. */
function startPreMatchTalk(screen: MatchScreen): void {
  const { match } = screen;
  if (match.matchStarted || match.scenesDone.walkout) {
    kickOff(screen);
    return;
  }
  closeTacticsPanel(screen);
  showTacticLabels(screen);
  openPreMatchRoom(screen);
}

export function applyPreMatchTalks(screen: MatchScreen): void {
  if (screen.match.matchInterlude?.kind !== "talk") return;
  applyTalks(screen.match);
  clearInterlude(screen);
  kickOff(screen);
}

export function kickOff(screen: MatchScreen): void {
  const { match } = screen;
  const { engine, careerMatchContext: context } = match;
  if (context && !match.kickoffReported) {
    match.kickoffReported = true;
    context.sync(engine);
    context.kickoff(ownTactics(match));
  }
  match.matchStarted = true;
  setPaused(screen, false);
  showTacticLabels(screen);
  closeTacticsPanel(screen);
  const walksOut = !match.matchInterlude && match.playbackTime === 0 && !match.scenesDone.walkout;
  // the first frame says where everybody stands; the engine gets ahead while the teams walk out
  runEngineAhead(screen, 0, walksOut ? 1 : Infinity);
  if (walksOut) startWalkoutScene(screen);
}

const ownTactics = ({ engine, myTeam }: MatchRun): Tactics => ({ ...engine.teams[myTeam].tactics });

// ---- Out ----

/** Before the end: a career match is given up, a quick match waits behind the menu. */
function leaveMatchFromTactics(screen: MatchScreen): void {
  const { match } = screen;
  const { careerMatchContext: context, engine } = match;
  if (!context) {
    openMenuFromMatch(screen);
    return;
  }
  if (match.isCareerFixture()) {
    context.sync(engine);
    context.leave(ownTactics(match));
  }
  abandon(match);
  closeTacticsPanel(screen);
  openMenuFromMatch(screen, "career");
}

/** After the end: the career takes the result, or another quick match begins. */
export function leaveFinishedMatch(screen: MatchScreen): void {
  const { match, ports } = screen;
  if (!match.careerMatchContext) {
    startQuickMatch(screen);
    return;
  }
  const stillAwaited = match.isCareerFixture();
  // first of all, so that no error can let a result be recorded twice
  abandon(match);
  setTacticsKeyMode(screen, false);
  if (stillAwaited) ports.recordWatchedMatchResult(match.engine);
  openMenuFromMatch(screen, "career");
}

function abandon(match: MatchRun): void {
  match.careerMatchContext = null;
  match.abandoned = true;
}

export function pressMenuKey(screen: MatchScreen): void {
  const { match } = screen;
  if (match.careerMatchContext && playbackFinished(match)) leaveFinishedMatch(screen);
  else openMenuFromMatch(screen);
}

/** The menu lies over the match; a running one waits for the way back. */
export function openMenuFromMatch(screen: MatchScreen, menuScreen = "home"): void {
  const pausedBefore = screen.playbackPaused;
  const wasRunning = isMatchRunning(screen.match);
  if (wasRunning) setPaused(screen, true);
  screen.ports.openMenu(menuHandlers(screen, wasRunning ? pausedBefore : null), menuScreen);
}

/** The ways back are looked up when they are asked for: another career may have begun while the menu was open. */
function menuHandlers(screen: MatchScreen, pausedBefore: boolean | null): MainMenuHandlers {
  const { ports, match } = screen;
  const comeBack = () => {
    ports.closeMenu();
    screen.page.root.inert = screen.tacticsOpen;
    if (pausedBefore !== null) setPaused(screen, pausedBefore);
  };
  const isStillThere = () => {
    if (match.careerMatchContext && !match.isCareerFixture()) abandon(match);
    return match === screen.match && !match.abandoned && !playbackFinished(match);
  };
  return {
    start: (home, away) => startQuickMatch(screen, undefined, { home, away }),
    get resume() {
      return isStillThere() ? comeBack : null;
    },
    career: {
      watch: (context) => {
        ports.closeMenu();
        watchCareerMatch(screen, context);
      },
      get resume() {
        return isStillThere() && match.careerMatchContext ? comeBack : null;
      },
    },
  };
}
