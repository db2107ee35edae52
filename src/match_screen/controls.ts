/*
 * Labels the match page and connects its keys, taps and window size to the screen's functions.
 * `labelMatchPage` writes the texts, `wireMatchControls` sets the listeners, and the small
 * functions below decide what an input means in the present state of the match. Taps on the scene
 * and keys of the keyboard end in the same functions, so both ways of skipping or leaving behave
 * alike.
 */
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { ledIconSvg } from "../stadium/led/led.ts";
import type { TalkKind } from "./dressing_room/talk_tables.ts";
import {
  applyExtraTimeTalks,
  applyHalfTimeTalks,
  chooseTalk,
  talkPhaseOf,
} from "./interludes/dressing_rooms.ts";
import { clearInterlude, skipWalkout } from "./interludes/interludes.ts";
import {
  applyPreMatchTalks,
  leaveFinishedMatch,
  openTacticsPanel,
  pressMenuKey,
  pressTacticsKey,
} from "./kick_off.ts";
import { writeBandLine } from "./panels/band.ts";
import { letterGoalBand } from "./panels/goal_band.ts";
import { fitPlateNames, updateMatchClock, updateScoreLeds } from "./panels/scoreboard.ts";
import { updateSidePanel } from "./panels/side_panel.ts";
import { replayDuration } from "./playback/moments.ts";
import { isMatchRunning } from "./playback/playback.ts";
import { markSpeedKey, setPaused } from "./rail.ts";
import type { MatchScreen, MatchView } from "./state.ts";
import { refreshMatchView, resizePitchCanvas, showMatchView, viewKeysMarkup } from "./views.ts";

/** Nobody would guess that the key moments are faster than any speed. */
const minutesToWatch: Readonly<Record<string, number>> = { 1: 70, 4: 20, 16: 7, auto: 3 };

/** The page's fixed texts. */
export function labelMatchPage({ page, currentView }: MatchScreen): void {
  page.views.innerHTML = viewKeysMarkup(currentView);
  // what scrolls must be reached by the keyboard
  for (const [part, name] of [
    [page.vEvents, translate("Olaylar", "Events")],
    [page.vFeed, translate("Anlatım", "Commentary")],
    [page.side, translate("Canlı", "Live")],
  ] as const) {
    part.tabIndex = 0;
    part.ariaLabel = name;
  }
  page.rail.querySelector("h2")!.textContent = translate("Maç hızı", "Match speed");
  const auto = page.keys.querySelector<HTMLElement>('[data-speed="auto"]')!;
  // Must come before the loop, because setting the text would wipe out the minutes that the loop
  // adds to this key.
  auto.textContent = translate("Önemli anlar", "Key moments");
  for (const key of page.keys.querySelectorAll<HTMLElement>("[data-speed]")) {
    // Every `data-speed` on the page needs its entry in `minutesToWatch`. The label is added to
    // what the key already holds, so one run for each page is enough.
    const n = minutesToWatch[key.dataset.speed!]!;
    key.insertAdjacentHTML("beforeend", `<small>${translateWith("{n} dk", "{n} min", { n })}</small>`);
  }
  auto.title = translate(
    "Maçı spiker anlatır, önemli anlarda sahaya dönülür (maç ~3 dakika)",
    "The commentator calls the game; the pitch returns for the key moments (~3 minute match)",
  );
  page.newBtn.innerHTML = `${ledIconSvg("menu")}<span>${translate("Ana menü", "Main menu")}</span>`;
  page.rotate.querySelector("b")!.textContent = translate("Telefonu yan çevir", "Turn your phone sideways");
  page.rotate.querySelector("p")!.textContent = translate(
    "Marvane 11 yatay ekranda oynanır.",
    "Marvane 11 is played in landscape.",
  );
}

/**
 * Call it once for each screen: nothing takes these listeners away, and a second call would make
 * the pause key switch twice.
 */
export function wireMatchControls(screen: MatchScreen): void {
  const { page } = screen;
  onKey(page.views, "[data-view]", ({ dataset }) => showMatchView(screen, dataset.view as MatchView));
  onKey(page.keys, "[data-speed]", (key) => chooseSpeed(screen, key));
  page.playBtn.addEventListener("click", () => setPaused(screen, !screen.playbackPaused));
  page.tacticsBtn.addEventListener("click", () => pressTacticsKey(screen));
  page.newBtn.addEventListener("click", () => pressMenuKey(screen));
  page.pitch.addEventListener("click", () => endReplay(screen));
  page.scene.addEventListener("click", ({ target }) => tapScene(screen, target as Element));
  addEventListener("keydown", (event) => hearKey(screen, event));
  addEventListener("resize", () => fitToWindow(screen));
}

/**
 * Listens on the container, so keys whose markup is written anew go on working. `closest` finds
 * the key when the tap hits the small text inside it; taps between keys do nothing.
 */
function onKey(place: HTMLElement, selector: string, pressed: (key: HTMLElement) => void): void {
  place.addEventListener("click", ({ target }) => {
    const key = (target as Element).closest<HTMLElement>(selector);
    if (key) pressed(key);
  });
}

function chooseSpeed(screen: MatchScreen, key: HTMLElement): void {
  const { speed } = key.dataset;
  // Key moments are a mode of their own and leave the last chosen speed as it was. Any choice also
  // ends a pause.
  screen.keyMomentsMode = speed === "auto";
  if (speed !== "auto") screen.chosenSpeed = Number(speed);
  setPaused(screen, false);
  markSpeedKey(screen, key);
}

function endReplay({ match }: MatchScreen): void {
  const { activeReplay } = match;
  // The replay is not removed here; its clock is merely set to the full length of its plan.
  if (activeReplay) activeReplay.elapsed = replayDuration(activeReplay.plan);
}

/**
 * What a tap skips, Escape skips too, and Enter where it presses no key. There Space pauses. After the match Escape
 * leads on, as the phone's back button does.
 */
function hearKey(screen: MatchScreen, { key, target, repeat }: KeyboardEvent): void {
  // The body is the target when nothing has the focus. On a focused button Space and Enter are
  // left to the browser, or one press would act twice.
  const onPage = target === document.body;
  // While the tactics or the menu are open, keys belong to them. A held key counts once, or Space
  // would flicker between pause and play.
  if (repeat || screen.tacticsOpen || screen.ports.isMenuOpen()) return;
  if (key === " " && onPage && isMatchRunning(screen.match)) setPaused(screen, !screen.playbackPaused);
  if (key !== "Escape" && !(key === "Enter" && onPage)) return;
  // Found on the full-time card alone. The click made here bubbles up to the scene, where
  // `tapScene` handles it like a real tap.
  const wayOn = key === "Escape" && screen.page.scene.querySelector<HTMLElement>(".ft-menu, .ft-new");
  if (wayOn) {
    wayOn.click();
    return;
  }
  skipWalkout(screen);
  endReplay(screen);
}

/** Dressing room, walkout and full-time card share one layer. */
function tapScene(screen: MatchScreen, target: Element): void {
  const { match } = screen;
  // Looks upwards from what was hit, so a tap on an icon or a word within a button counts for the
  // button. Whatever is none of these falls through to the last branch and skips the walkout.
  const talk = target.closest<HTMLElement>(".tk");
  if (talk) chooseTalk(screen, talk.dataset.talk as TalkKind);
  else if (target.closest(".dr-tac")) openTacticsPanel(screen, talkPhaseOf(match) === "pre");
  else if (target.closest(".dr-go")) leaveDressingRoom(screen);
  else if (target.closest(".ft-new")) leaveFinishedMatch(screen);
  else if (target.closest(".ft-menu, .dr-menu")) pressMenuKey(screen);
  else if (target.closest(".ft-an")) {
    // The card lies in the layer over the page and has to go before the analysis is shown.
    clearInterlude(screen);
    showMatchView(screen, "analysis");
  } else skipWalkout(screen);
}

/** The teams come out when somebody looks at the pitch. */
function leaveDressingRoom(screen: MatchScreen): void {
  // Read once before any talk is applied. In no phase at all no talk is applied, but the pitch is
  // still shown.
  const phase = talkPhaseOf(screen.match);
  if (phase === "pre") applyPreMatchTalks(screen);
  else if (phase === "half") applyHalfTimeTalks(screen);
  else if (phase === "et") applyExtraTimeTalks(screen);
  if (screen.currentView !== "pitch") showMatchView(screen, "pitch");
}

function fitToWindow(screen: MatchScreen): void {
  const { sidePanel, page } = screen;
  resizePitchCanvas(screen);
  // A panel hidden by the layout has no width. This is measured afresh before `updateSidePanel`
  // runs below.
  sidePanel.visible = page.side.offsetWidth > 0;
  // Both keys are emptied ahead of the two updates, so that score and clock are lettered again
  // though their values have not changed.
  screen.scoreLedKey = "";
  screen.clockLedKey = null;
  updateScoreLeds(screen);
  updateMatchClock(screen);
  fitPlateNames(page);
  letterGoalBand(screen);
  // The same line once more: its text stays, but its room may be another.
  writeBandLine(screen, screen.match.band.line);
  updateSidePanel(screen, true);
  refreshMatchView(screen, true);
}
