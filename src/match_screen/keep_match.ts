import { onPageHide, onVisibilityChange } from "../platform/page.ts";
import type { MatchRun, MatchScreen } from "./state.ts";

/** Milliseconds between two notes of how far a match has been watched. */
const keepEvery = 5000;

/** A career match outlasts the page: each decision is kept at once, and the place in the match now and then. */
export function keepMatch({ match }: MatchScreen, now: number): void {
  const { kept, playbackTime } = match;
  const decided = countDecisions(match) !== kept.decisions;
  if (!decided && (now < kept.at + keepEvery || playbackTime === kept.t)) return;
  kept.at = now;
  keep(match);
}

export function keepMatchWhenHidden(screen: MatchScreen): void {
  onPageHide(() => keep(screen.match));
  onVisibilityChange((visible) => visible || keep(screen.match));
}

function keep(match: MatchRun): void {
  const { engine, playbackTime: t, scenesDone, talks, kept, matchStarted } = match;
  if (!matchStarted) return;
  kept.decisions = countDecisions(match);
  kept.t = t;
  if (match.isCareerFixture())
    match.careerMatchContext?.keep?.({ orders: engine.orders, t, scenesDone, talk: talks.given });
}

const countDecisions = ({ engine, talks }: MatchRun): number => engine.orders.length + (talks.given ? 1 : 0);
