import { minuteLabel } from "../engine/match_clock.ts";
import { translate } from "../i18n/translate.ts";
import { escapeHtml, lineMarkup } from "../markup/markup.ts";
import { renderPixelRatio } from "../stadium/graphics.ts";
import { ledIconSvg } from "../stadium/led/led.ts";
import { fitPitchToCanvas } from "../stadium/pitch_fit.ts";
import { renderMatchReport } from "./analysis/analysis.ts";
import { setPitchDensity } from "./drawing/pitch_density.ts";
import { linesUpTo } from "./panels/band.ts";
import { eventListMarkup } from "./panels/event_list.ts";
import { matchStatsBars } from "./panels/statistics_bars.ts";
import { statsNow } from "./playback/live_stats.ts";
import { playbackFinished } from "./playback/playback.ts";
import type { MatchScreen, MatchView } from "./state.ts";

const matchViews: readonly MatchView[] = ["saha", "istatistik", "olaylar", "anlatim", "analiz"];

function matchViewName(view: MatchView): string {
  switch (view) {
    case "saha":
      return translate("Saha", "Pitch");
    case "istatistik":
      return translate("İstatistik", "Stats");
    case "olaylar":
      return translate("Olaylar", "Events");
    case "anlatim":
      return translate("Anlatım", "Commentary");
    case "analiz":
      return translate("Analiz", "Analysis");
  }
}

export function viewKeysMarkup(current: MatchView): string {
  return matchViews
    .map((view) => {
      const classes = `key${view === "saha" ? " wide" : ""}${view === current ? " on" : ""}`;
      return `<button type="button" class="${classes}" data-view="${view}">${ledIconSvg(view)}<span>${matchViewName(view)}</span></button>`;
    })
    .join("");
}

export function showMatchView(screen: MatchScreen, view: MatchView): void {
  const { views, stage } = screen.page;
  screen.currentView = view;
  for (const element of [...views.children, ...stage.children] as HTMLElement[]) {
    element.classList.toggle("on", element.dataset.view === view);
  }
  if (view === "saha") resizePitchCanvas(screen);
  refreshMatchView(screen, true);
}

/** The report is drawn only when it is asked for; the others follow the match. */
export function refreshMatchView(screen: MatchScreen, force = false): void {
  const { match, page } = screen;
  switch (screen.currentView) {
    case "istatistik": {
      const minute = minuteLabel(match.engine, Math.min(match.playbackTime, match.engine.t));
      const title = translate("Maç istatistikleri", "Match stats");
      page.vStats.innerHTML = `${heading(`${title} · ${minute}`)}${matchStatsBars(match.engine, statsNow(match))}`;
      break;
    }
    case "olaylar":
      page.vEvents.innerHTML = `${heading(translate("Maçın olayları", "Match events"))}${eventListMarkup(match)}`;
      break;
    case "anlatim":
      page.vFeed.innerHTML = `${heading(translate("Spiker", "Commentator"))}${spokenLines(screen)}`;
      break;
    case "analiz":
      if (force) {
        const until = playbackFinished(match) ? Infinity : match.playbackTime;
        renderMatchReport(page.vReport, match.engine, until);
      }
      break;
    case "saha":
      break;
  }
}

const heading = (text: string): string => `<h2 class="heading">${text}</h2>`;

function spokenLines({ match }: MatchScreen): string {
  const { lines } = match.matchCommentary;
  let markup = "";
  for (let i = linesUpTo(match, match.playbackTime) - 1; i >= 0; i--) {
    const { kind, voice, min, text } = lines[i]!;
    markup += `<p class="said k-${kind} v-${voice}"><time class="num">${escapeHtml(min)}</time><span>${lineMarkup(text)}</span></p>`;
  }
  return markup;
}

/** Sizes the canvas to its box; a hidden one keeps what it has. */
export function resizePitchCanvas(screen: MatchScreen): void {
  const { pitch } = screen.page;
  const { width, height } = pitch.parentElement!.getBoundingClientRect();
  if (width < 10) return;
  const ratio = renderPixelRatio();
  screen.canvasPixelRatio = ratio;
  setPitchDensity(screen, 1);
  pitch.width = Math.round(width * ratio);
  pitch.height = Math.round(height * ratio);
  // it is empty now
  screen.pictureWaits = true;
  screen.pitchFit = fitPitchToCanvas(pitch.width, pitch.height, 6 * ratio);
}
