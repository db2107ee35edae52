/*
 * Carries the engine's events over to the screen as playback gets to them. A cursor in the match
 * marks the next event; each one passed may sound, and then changes the score, the lists, the
 * boards or the tactic labels. Larger changes to the page are queued as page work instead of being
 * made at once. Substitution boards run on timers of their own, so that several changes do not
 * cover each other.
 */
import type { MatchEvent, TeamNumber } from "../engine/match_state.ts";
import { upperCase } from "../i18n/labels.ts";
import { languageTag } from "../i18n/language.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml, nationalityLanguage } from "../markup/markup.ts";
import { clamp } from "../model/clamp.ts";
import { clubNameLanguage } from "../model/club_registry.ts";
import { shortName } from "../model/match_team.ts";
import { native } from "../platform/native.ts";
import { after, cancelTimer, now, windowHeight } from "../platform/page.ts";
import { drawLedText } from "../stadium/led/led.ts";
import { setBoardFlash } from "../stadium/look.ts";
import { isSoundOn, soundEngine } from "../stadium/sound/sound.ts";
import { colours } from "../styles/colours.ts";
import { listEvent } from "./panels/event_list.ts";
import { showGoalBand } from "./panels/goal_band.ts";
import { showTacticLabels, updateScoreLeds } from "./panels/scoreboard.ts";
import { updateSidePanel } from "./panels/side_panel.ts";
import { isPeriodBreak } from "./playback/pacing.ts";
import type { MatchRun, MatchScreen } from "./state.ts";

/** Match seconds after which an event reached in a jump stays silent. */
const soundMemory = 2.5;

/** The screen reacts to each event when playback reaches it. True when the lists tell one: it changes much of the page. */
export function applyReachedEvents(screen: MatchScreen): boolean {
  const { match } = screen;
  // Compared with the length after the loop, to learn whether any event was added to the list.
  const { length } = match.listedEvents;
  const { events } = match.engine;
  for (let event = events[match.eventCursor]; event && isReached(match, event); ) {
    // Moves on before the next test, which looks at the event just behind the cursor.
    match.eventCursor++;
    // An event at 100 sounds while playback is before 102.5. One passed in a longer jump is silent
    // but still applied, so score and lists stay right.
    if (match.playbackTime < event.t + soundMemory) playEventSound(match, event);
    applyEvent(screen, event);
    event = events[match.eventCursor];
  }
  const told = match.listedEvents.length !== length;
  if (told) match.pageWork.push(() => updateSidePanel(screen, true));
  return told;
}

/** The next period's first events have the time of the whistle before it, but come after the break. */
export function isReached(
  { engine, eventCursor, playbackTime, finalKick }: MatchRun,
  { t, type }: MatchEvent,
): boolean {
  // While kicks of the final sequence are left, the end is held back, and with it every event
  // after it.
  if (type === "fulltime" && finalKick && finalKick.left > 0) return false;
  // With half-time and the next kick-off both at 2700, playback at exactly 2700 reaches the
  // whistle only; the kick-off waits until time has moved past it.
  return isPeriodBreak(engine.events[eventCursor - 1]?.type) ? t < playbackTime : t <= playbackTime;
}

function applyEvent(screen: MatchScreen, event: MatchEvent): void {
  const { match } = screen;
  const { type, team } = event;
  // Must come before the score LEDs are updated below.
  if (type === "goal") match.liveScore[team]++;
  listEvent(match, event);
  switch (type) {
    case "goal": {
      updateScoreLeds(screen);
      screen.standsCrowd.goal(team, now());
      // The flash lasts longer the more heated the match is: 5100 ms at a heat of 0.5.
      flashBoards(match, "goal", team, now(), 3800 + 2600 * match.matchAtmosphere.heat);
      const text = `${translate("GOL!", "GOAL!")} ${scorerCapitals(match, event)}`;
      match.pageWork.push(() => showGoalBand(screen, team, text));
      break;
    }
    // A shoot-out kick leaves the live score alone; only one that went in gets a band, shown at
    // once.
    case "pen":
      if (event.ok)
        showGoalBand(screen, team, `${translate("GOL!", "GOAL!")} ${scorerCapitals(match, event)}`, 2000);
      break;
    case "tactic":
      showTacticLabels(screen, team);
      break;
    case "sub":
      match.pageWork.push(() => showSubBoard(screen, event));
      break;
  }
}

/** In the capitals of the language that the name is written in. */
function scorerCapitals({ engine }: MatchRun, { team, player, detail }: MatchEvent): string {
  if (detail === "own") return upperCase(translate("kendi kalesine", "own goal"));
  const scorer = engine.who(player);
  // The language matters for the letters: Turkish turns "i" into "İ", English into "I". Without a
  // known scorer the team's name stands in.
  if (scorer) return shortName(scorer).toLocaleUpperCase(nationalityLanguage(scorer.nat));
  const { name, club = "" } = engine.teams[team];
  return name.toLocaleUpperCase(club ? clubNameLanguage(club) : languageTag());
}

/**
 * Events not named here make no sound. A chance is heard from an xg of 0.12 on, and a missing xg
 * counts as 0. Cards are booed only for side 0, and not on neutral ground.
 */
function playEventSound({ neutral, myTeam }: MatchRun, { type, team, xg = 0 }: MatchEvent): void {
  switch (type) {
    case "kickoff":
    case "foul":
    case "offside":
      soundEngine.whistle("short");
      break;
    case "halftime":
    case "ethalftime":
      soundEngine.whistle("half");
      break;
    case "fulltime":
      soundEngine.whistle("full");
      break;
    case "penalty":
      soundEngine.whistle("long");
      break;
    case "goal":
      soundEngine.goal(team === 0, neutral);
      // Only for a goal of the user's own side, and not when the sound is off.
      if (team === myTeam && isSoundOn()) vibrateForGoal();
      break;
    case "save":
    case "miss":
    case "block":
      if (xg >= 0.12) soundEngine.ooh(xg);
      break;
    case "yellow":
    case "red":
      if (team === 0 && !neutral) soundEngine.boo();
      break;
  }
}

/**
 * Two pulses, the second starting 120 ms after the first and lasting longer.
 */
function vibrateForGoal(): void {
  native.vibrate(70);
  after(120, () => native.vibrate(160));
}

/** The boards beside the pitch flash in a side's colours; milliseconds. */
export function flashBoards(
  { engine, teamColours }: MatchRun,
  kind: "goal" | "pre",
  team: TeamNumber,
  from: number,
  duration: number,
): void {
  const [home, away] = engine.teams;
  setBoardFlash({
    kind,
    team,
    from,
    until: from + duration,
    colors: [...teamColours],
    names: [home.name, away.name],
  });
}

/** Milliseconds: the last board of a stoppage, and each before it. */
const subBoardShown = 3300;
/**
 * Shorter than the time a board is shown, so the next change takes over the board of the one
 * before.
 */
const subBoardTurn = 1200;

/** The fourth official's board: who goes off, and who comes on. Several changes follow one another. */
function showSubBoard(screen: MatchScreen, event: MatchEvent): void {
  const { match } = screen;
  // Three changes at the same instant wait 0, 1200 and 2400 ms, and the next free time becomes
  // 3600 ms from then.
  const wait = Math.max(0, match.subBoardFreeAt - now());
  match.subBoardFreeAt = now() + wait + subBoardTurn;
  // By the time the wait is over another match may be on the screen, whose board must not show
  // this change.
  if (wait > 0) after(wait, () => match === screen.match && holdUpBoard(screen, event));
  else holdUpBoard(screen, event);
}

function holdUpBoard(screen: MatchScreen, { team, player, other }: MatchEvent): void {
  const { engine } = screen.match;
  const on = engine.who(player);
  const off = engine.who(other);
  // A board needs both players; with one unknown nothing is shown and the present board stays.
  if (!on || !off) return;
  const { subboard } = screen.page;
  subboard.className = "";
  // The team's name goes in as markup and so has to be escaped. The first canvas is for the player
  // going off, the second for the one coming on.
  subboard.innerHTML = `<div class="led"><b class="name">${escapeHtml(engine.teams[team].short)}</b><canvas></canvas><canvas></canvas></div>`;
  // A window 400 high gives dots of 2.88; from about 417 up they stay at 3.
  const dot = clamp(windowHeight() * 0.0072, 2, 3);
  const [offLeds, onLeds] = subboard.querySelectorAll("canvas");
  drawLedText(offLeds!, String(off.number), dot, colours.ledOff, 11);
  drawLedText(onLeds!, String(on.number), dot, colours.ledOn, 11);
  subboard.className = "show";
  // Else the timer of the board before would take this one down early, after 2100 ms when they
  // follow at the usual interval.
  cancelTimer(screen.subBoardTimer);
  screen.subBoardTimer = after(subBoardShown, () => subboard.classList.remove("show"));
}
