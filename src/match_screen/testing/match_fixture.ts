import { loadCommentaryBanks } from "../../commentary/banks/index.ts";
import type { Appearance, MatchEvent, MatchFrame, MatchState, Pair } from "../../engine/match_state.ts";
import { topTierClubs } from "../../model/club_registry.ts";
import { freshMatchRun } from "../fresh_match.ts";
import type { MatchScreenPorts } from "../handlers.ts";
import { prepareMatch } from "../match_start.ts";
import { planQuickMatch } from "../quick_match.ts";
import type { MatchRun, MatchScreen } from "../state.ts";

// For tests: matches without a page.

await loadCommentaryBanks();

export const testPorts: MatchScreenPorts = {
  preferredHomeClub: () => topTierClubs[0]!,
  openMenu: () => undefined,
  closeMenu: () => undefined,
  isMenuOpen: () => false,
  recordWatchedMatchResult: () => undefined,
  holdCareerFixture: () => () => true,
};

/** A real match, before its kick-off. */
export function newTestMatch(seed: number, address = ""): MatchRun {
  return prepareMatch(
    testPorts,
    planQuickMatch(testPorts.preferredHomeClub, new URLSearchParams(address), seed),
  );
}

/** The part of the screen that is no page. */
export function screenOf(match: MatchRun, settings: Partial<MatchScreen> = {}): MatchScreen {
  return { match, keyMomentsMode: true, chosenSpeed: 4, playbackPaused: false, ...settings } as MatchScreen;
}

/** A frame with everybody on his own spot; `x` moves them all. */
export function frameAt(t: number, x = 0, ball: Pair<number> = [52.5, 34], poss: 0 | 1 = 0): MatchFrame {
  const data = new Float32Array(52);
  data[0] = ball[0];
  data[1] = ball[1];
  for (let slot = 0; slot < 22; slot++) {
    data[3 + 2 * slot] = 20 + 3 * slot + x;
    data[4 + 2 * slot] = 10 + 2 * slot;
  }
  return { t, data, owner: -1, poss };
}

/** The same match with another past: player ids are the slots. */
export function withHistory(match: MatchRun, frames: MatchFrame[], events: Partial<MatchEvent>[]): MatchRun {
  const appeared = match.engine.appeared.map(
    (one, idx): Appearance => ({ ...one, def: { ...one.def, id: idx } }),
  );
  const engine = Object.create(match.engine) as MatchState;
  Object.assign(engine, { frames, events, appeared, who: (id: number) => appeared[id]?.def });
  return freshMatchRun({ ...match, engine: engine as MatchRun["engine"] });
}
