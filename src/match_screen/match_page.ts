/*
 * Puts the match screen together once: it finds the page elements, prepares a quick match, gathers
 * both with the drawing and timing state in one screen object, and wires the controls to it. Later
 * matches replace only the match inside that object, so handlers must read screen.match when they
 * run and not hold on to the first one. Two pauses split the work so that the browser can handle
 * input in between.
 */
import { after, now, pageParams } from "../platform/page.ts";
import { StandsCrowd } from "../stadium/crowd.ts";
import { labelMatchPage, wireMatchControls } from "./controls.ts";
import type { MatchScreenPorts } from "./handlers.ts";
import { openTacticsPanel } from "./kick_off.ts";
import { prepareMatch, presentMatch } from "./match_start.ts";
import { findMatchPage } from "./page_elements.ts";
import { createCommentaryPanel } from "./panels/feed_panel.ts";
import { createSidePanel } from "./panels/side_panel.ts";
import { planQuickMatch } from "./quick_match.ts";
import { updatePlayKey } from "./rail.ts";
import type { MatchScreen } from "./state.ts";
import { installTestHooks } from "./test_hooks.ts";
import { resizePitchCanvas } from "./views.ts";

/** Lets the menu, which may stand already, answer a tap. */
const pause = (): Promise<void> => new Promise((resolve) => after(0, resolve));

/** Builds the match page with a quick match on it that waits for its kick-off. */
export async function openMatchScreen(ports: MatchScreenPorts, seed?: number): Promise<MatchScreen> {
  const page = findMatchPage();
  const firstMatch = planQuickMatch(ports.preferredHomeClub, pageParams(), seed);
  const screen: MatchScreen = {
    page,
    ports,
    match: prepareMatch(ports, firstMatch),
    pitchContext: page.pitch.getContext("2d", { alpha: false })!,
    canvasPixelRatio: 1,
    pitchDensity: 1,
    pitchFit: null,
    standsCrowd: new StandsCrowd(),
    commentaryPanel: createCommentaryPanel(page.pitch.parentElement!),
    sidePanel: createSidePanel(page.side),
    bandScrollTimer: null,
    subBoardTimer: null,
    currentView: "pitch",
    playbackPaused: false,
    tacticsOpen: false,
    pausedBeforeTactics: false,
    keyMomentsMode: true,
    chosenSpeed: 4,
    scoreLedKey: "",
    clockLedKey: null,
    captionKey: null,
    captionWaits: false,
    frameClock: {
      last: now(),
      begun: 0,
      statsAt: 0,
      pictureWaits: false,
      pictureDue: false,
      pace: 0,
      late: 0,
      dt: 0,
      scale: 1,
    },
  };
  await pause();
  // An element that is not displayed has an offsetWidth of 0, so this notes whether the layout
  // shows the side panel at all.
  screen.sidePanel.visible = page.side.offsetWidth > 0;
  labelMatchPage(screen);
  wireMatchControls(screen);
  updatePlayKey(screen);
  resizePitchCanvas(screen);
  installTestHooks(screen);
  presentMatch(screen);
  await pause();
  // Comes after presentMatch, since it draws from the prepared engine. It also pauses playback,
  // which stays so until kickOff or the closing of the panel sets it again.
  openTacticsPanel(screen, true);
  return screen;
}
