/*
 * Keeps the labels, icons and lit state of the match screen's keys in step with playback.
 */
import { translate } from "../i18n/translate.ts";
import { ledIconSvg } from "../stadium/led/led.ts";
import type { MatchScreen } from "./state.ts";

/**
 * Names what a press will do, not the present state: while paused it offers to play. The key is
 * lit while playback runs.
 */
export function updatePlayKey({ page, playbackPaused }: MatchScreen): void {
  const { playBtn } = page;
  const label = playbackPaused ? translate("Oynat", "Play") : translate("Duraklat", "Pause");
  playBtn.innerHTML = `${ledIconSvg(playbackPaused ? "oynat" : "dur")}<span>${label}</span>`;
  playBtn.classList.toggle("on", !playbackPaused);
  playBtn.ariaLabel = label;
}

/**
 * The flag has to change first, because the key is drawn from it.
 */
export function setPaused(screen: MatchScreen, paused: boolean): void {
  screen.playbackPaused = paused;
  updatePlayKey(screen);
}

/** After the end the tactics key leads on. */
export function setTacticsKeyMode({ page, match }: MatchScreen, afterFullTime: boolean): void {
  const label = !afterFullTime
    ? translate("Taktik", "Tactics")
    : match.careerMatchContext
      ? translate("Devam", "Continue")
      : translate("Yeni maç", "New match");
  page.tacticsBtn.innerHTML = `${ledIconSvg(afterFullTime ? "oynat" : "taktik")}<span>${label}</span>`;
  page.tacticsBtn.classList.toggle("post", afterFullTime);
}

/**
 * Goes over every speed key, so the one lit before goes out.
 */
export function markSpeedKey({ page }: MatchScreen, chosen: Element): void {
  for (const key of page.keys.querySelectorAll("[data-speed]")) key.classList.toggle("on", key === chosen);
}
