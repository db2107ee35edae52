/*
 * Starts the career part of the program and hands its caller the few functions needed to show and
 * steer it. Ports and known pages are set up before anything is mounted, since the screens work
 * through them. Texts are loaded apart from this, by an asynchronous function of their own.
 */
import { loadCommentaryBanks } from "./commentary/banks/index.ts";
import type { MatchState } from "./engine/match_state.ts";
import { knowPages } from "./hub/known_pages.ts";
import { checkStoredCareer, saveWhenHidden } from "./hub/live_career.ts";
import { recordWatchedMatchResult } from "./hub/matchday/watched_result.ts";
import { holdCareerFixture } from "./hub/open_match.ts";
import { everywhere, screens, tabs } from "./hub/pages.ts";
import { type HubPorts, hubPorts } from "./hub/ports.ts";
import { hubPort, mountCareer, returnToMatch, startNewCareerKeepingOld } from "./hub/router.ts";
import { installCareerHooks } from "./hub/test_hooks.ts";
import { loadDictionary } from "./i18n/dictionary/index.ts";
import { currentLanguage } from "./i18n/language.ts";
import { addInstruments } from "./markup/instruments.ts";
import { addTrophies } from "./markup/trophies.ts";
import { liveCareerCard } from "./storage/live_career.ts";
import { readWorldAhead } from "./world_data/in_career/world_in_step.ts";

/** Fetches the career's texts and the lines in which matches are told. */
export async function loadCareerTexts(): Promise<void> {
  // Both loads run side by side, and if either fails the whole promise is rejected.
  await Promise.all([loadDictionary(currentLanguage(), "career"), loadCommentaryBanks()]);
}

export type CareerProgram = ReturnType<typeof startCareerProgram>;

/** Prepares the career's screens; the career itself is read when they are first shown. */
export function startCareerProgram(ports: HubPorts) {
  // Fills the shared object in place, so modules that have already imported it see the ports.
  Object.assign(hubPorts, ports);
  knowPages([tabs, screens, everywhere].flatMap(Object.keys));
  addTrophies();
  addInstruments();
  saveWhenHidden();
  installCareerHooks(hubPort);
  // Not awaited: with a live career present, the world is read in the background while the start
  // goes on.
  if (liveCareerCard()) void readWorldAhead();
  return {
    mount: mountCareer,
    returnToMatch,
    startNewKeepingOld: startNewCareerKeepingOld,
    check: checkStoredCareer,
    recordWatchedMatchResult: (engine: MatchState): void => recordWatchedMatchResult(engine, hubPort),
    holdCareerFixture,
  };
}
