/*
 * Switches the match page between its views and fills the chosen one with markup built from the
 * engine, the commentary and the playback time. Showing a view first toggles the elements, then
 * measures the side panel and, for the pitch, the canvas, because their sizes depend on what is
 * visible. A refresh rewrites only the current view, and the analysis only when forced. Resizing
 * the canvas also renews the pixel ratio and pitch fit with which pitch positions are converted.
 */
import { minuteLabel } from "../engine/match_clock.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml, lineMarkup } from "../markup/markup.ts";
import { renderPixelRatio } from "../stadium/graphics.ts";
import { ledIconSvg } from "../stadium/led/led.ts";
import { fieldView, fitPitchToCanvas, groundView } from "../stadium/pitch_fit.ts";
import { renderMatchReport } from "./analysis/analysis.ts";
import { setPitchDensity } from "./drawing/pitch_density.ts";
import { linesUpTo } from "./panels/band.ts";
import { eventListMarkup } from "./panels/event_list.ts";
import { updateSidePanel } from "./panels/side_panel.ts";
import { matchStatsBars } from "./panels/statistics_bars.ts";
import { statsNow } from "./playback/live_stats.ts";
import { playbackFinished } from "./playback/playback.ts";
import type { MatchScreen, MatchView } from "./state.ts";

const viewIcons: Readonly<Record<MatchView, string>> = {
  pitch: "saha",
  stats: "istatistik",
  events: "olaylar",
  commentary: "anlatim",
  analysis: "analiz",
};
/**
 * Keys keep the order in which they are written above, so that order is also the order of the
 * buttons.
 */
const matchViews = Object.keys(viewIcons) as MatchView[];

function matchViewName(view: MatchView): string {
  switch (view) {
    case "pitch":
      return translate("Saha", "Pitch");
    case "stats":
      return translate("İstatistik", "Stats");
    case "events":
      return translate("Olaylar", "Events");
    case "commentary":
      return translate("Anlatım", "Commentary");
    case "analysis":
      return translate("Analiz", "Analysis");
  }
}

export function viewKeysMarkup(current: MatchView): string {
  return matchViews
    .map((view) => {
      const classes = `key${view === "pitch" ? " wide" : ""}${view === current ? " on" : ""}`;
      return `<button type="button" class="${classes}" data-view="${view}">${ledIconSvg(viewIcons[view])}<span>${matchViewName(view)}</span></button>`;
    })
    .join("");
}

export function showMatchView(screen: MatchScreen, view: MatchView): void {
  const { views, stage, root, side } = screen.page;
  screen.currentView = view;
  root.dataset.view = view;
  for (const element of [...views.children, ...stage.children] as HTMLElement[]) {
    element.classList.toggle("on", element.dataset.view === view);
  }
  // Reading offsetWidth after the classes have changed gives the width under the new view; it is 0
  // when the panel is not laid out.
  screen.sidePanel.visible = side.offsetWidth > 0;
  updateSidePanel(screen, true);
  // While the pitch was hidden, a resize may have returned early and left the old size, so the
  // canvas is measured again once it is visible.
  if (view === "pitch") resizePitchCanvas(screen);
  refreshMatchView(screen, true);
}

/** The report is drawn only when it is asked for; the others follow the match. */
export function refreshMatchView(screen: MatchScreen, force = false): void {
  const { match, page } = screen;
  switch (screen.currentView) {
    case "stats": {
      // The label does not run past the engine's clock: with playback at 5405 and the engine at
      // 5400, it is made for 5400.
      const minute = minuteLabel(match.engine, Math.min(match.playbackTime, match.engine.t));
      const title = translate("Maç istatistikleri", "Match stats");
      page.vStats.innerHTML = `${heading(`${title} · ${minute}`)}${matchStatsBars(match.engine, statsNow(match))}`;
      break;
    }
    case "events":
      page.vEvents.innerHTML = `${heading(translate("Maçın olayları", "Match events"))}${eventListMarkup(match)}`;
      break;
    case "commentary":
      page.vFeed.innerHTML = `${heading(translate("Spiker", "Commentator"))}${spokenLines(screen)}`;
      break;
    case "analysis":
      if (force) {
        // The engine is ahead of the screen, so until playback has finished the report stops at
        // playback time and does not give away what is still to be shown.
        const until = playbackFinished(match) ? Infinity : match.playbackTime;
        renderMatchReport(page.vReport, match.engine, until);
      }
      break;
    case "pitch":
      break;
  }
}

const heading = (text: string): string => `<h2 class="heading">${text}</h2>`;

function spokenLines({ match }: MatchScreen): string {
  const { lines } = match.matchCommentary;
  let markup = "";
  // Newest first: with three lines due, the indexes run 2, 1, 0; with none due, the markup stays
  // empty.
  for (let i = linesUpTo(match, match.playbackTime) - 1; i >= 0; i--) {
    const { kind, voice, min, text } = lines[i]!;
    markup += `<p class="said k-${kind} v-${voice}"><time class="num">${escapeHtml(min)}</time><span>${lineMarkup(text)}</span></p>`;
  }
  return markup;
}

/** Page pixels: a stage that is higher has room for the spectators. */
const tallStage = 600;

/** Sizes the canvas to its box; a hidden one keeps what it has. */
export function resizePitchCanvas(screen: MatchScreen): void {
  const { pitch } = screen.page;
  // The parent's box is measured, in page pixels, and the canvas buffer is then set to that size
  // times the ratio: 400 wide at ratio 2 makes 800.
  const { width, height } = pitch.parentElement!.getBoundingClientRect();
  if (width < 10) return;
  const ratio = renderPixelRatio();
  screen.canvasPixelRatio = ratio;
  setPitchDensity(screen, 1);
  // Assigning a canvas size clears the drawing even when the number is unchanged.
  pitch.width = Math.round(width * ratio);
  pitch.height = Math.round(height * ratio);
  // it is empty now
  screen.frameClock.pictureWaits = true;
  // Compared in page pixels, so the pixel ratio has no say in the choice; a height of exactly 600
  // still gets fieldView.
  const view = height > tallStage ? groundView : fieldView;
  screen.pitchFit = fitPitchToCanvas(pitch.width, pitch.height, 6 * ratio, view);
}
