import { translateWith } from "../../i18n/translate_with.ts";
import { type InstrumentKind, instrumentSvg } from "../../markup/instruments.ts";
import { escapeHtml, kitColourVariables } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import type { Kit } from "../../model/kits.ts";
import { type HubState, ownState } from "../state.ts";

/* What a manager reads other people by: on his wall the board's barometer, on his desk their clock and the scale. */

interface Motion {
  /** under which the hands go on from where they stood, also on another page */
  key: string;
  /** the style in which they are first seen, where that is another */
  from?: string | undefined;
}

function instrument(
  kind: InstrumentKind,
  name: string,
  captions: readonly string[],
  style: string,
  motion?: Motion,
): string {
  const from = motion?.from ? ` data-from="${motion.from}"` : "";
  const moves = motion ? ` data-moves="${escapeHtml(motion.key)}"${from}` : "";
  const texts = captions.map((text) => `<span>${escapeHtml(text)}</span>`).join("");
  return `<figure class="instrument" style="${style}"${moves}>${instrumentSvg(kind, name)}${texts && `<figcaption>${texts}</figcaption>`}</figure>`;
}

/** Once the page stands: whatever has changed since it was last seen swings there. */
export function moveInstruments(root: HTMLElement, hub: HubState): void {
  const seen = ownState(hub, "instruments", () => new Map<string, string>());
  for (const figure of root.querySelectorAll<HTMLElement>(".instrument[data-moves]")) {
    const { moves, from } = figure.dataset;
    const style = figure.getAttribute("style")!;
    const before = seen.get(moves!) ?? from;
    seen.set(moves!, style);
    if (before === undefined || before === style) continue;
    figure.setAttribute("style", before);
    // the hands have to stand there before they can leave
    figure.getBoundingClientRect();
    figure.setAttribute("style", style);
  }
}

/** Degrees from the middle of the barometer to either end. */
const fullTurn = 135;

const degreesOf = (value: number): string =>
  `${(((clamp(value, 0, 100) - 50) / 50) * fullTurn).toFixed(1)}deg`;

/** The board's mood, 0 to 100, as the weather. The brass hand keeps an earlier one, else it lies behind the other. */
export function drawBoardBarometer(
  value: number,
  before: number | undefined,
  name: string,
  caption = "",
  key?: string,
): string {
  const brass = degreesOf(before ?? value);
  const style = (hand: string) => `--turn:${hand};--before:${brass}`;
  const motion = key === undefined ? undefined : { key, from: style(brass) };
  return instrument("barometer", name, caption ? [caption] : [], style(degreesOf(value)), motion);
}

/** What is left of somebody's patience, 0 to 1. Without any the clock has stopped. */
export function drawAgentClock(share: number, name: string, caption: string, key: string): string {
  const left = clamp(share, 0, 1);
  const style = `--left:${left};--ticks:${left > 0 ? "running" : "paused"}`;
  return instrument("clock", name, [caption], style, { key });
}

/** What a player has beside our offer: to stay at his club, another club's, or any. */
export type OtherPan = "stay" | "rival" | "free";

/** Degrees at a balance of 1. */
const widestTilt = 13;

const insteadOfShirt: Readonly<Record<OtherPan, string>> = {
  stay: "",
  rival: ";--shirt:0;--case:1",
  free: ";--shirt:0;--envelope:1",
};

/**
 * Our offer, 1 to 4 papers, against the other. At a balance of 1 ours is the heavier one, at -1 theirs. `sway`: the
 * degrees by which the beam goes on rocking.
 */
export function renderNegotiationScale(
  papers: number,
  other: OtherPan,
  kit: Kit,
  [ours, theirs]: readonly [ours: string, theirs: string],
  balance: number,
  key: string,
  sway = 0,
): string {
  const tilt = (-widestTilt * clamp(balance, -1, 1)).toFixed(1);
  const pans = `${sway > 0 ? `--rocks:i-rock;--sway:${sway}deg;` : ""}${kitColourVariables(kit)};--papers:${clamp(papers, 1, 4)}${insteadOfShirt[other]}`;
  const name = translateWith("Terazi: {ours} ile {theirs}", "Scale: {ours} against {theirs}", {
    ours,
    theirs,
  });
  const from = `--turn:0deg;${pans}`;
  return instrument("scale", name, [ours, theirs], `--turn:${tilt}deg;${pans}`, { key, from });
}
