import "./feed_panel.css";
import type { CommentaryLine } from "../../commentary/composer_state.ts";
import type { Pair, TeamNumber } from "../../engine/match_state.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml, lineMarkup } from "../../markup/markup.ts";
import { after, requestFrame } from "../../platform/page.ts";
import { renderPixelRatio } from "../../stadium/graphics.ts";

/** The commentary over the dimmed pitch. */
export interface CommentaryPanel {
  root: HTMLElement;
  feed: HTMLElement;
  pulse: HTMLCanvasElement;
  /** of the pulse on the page; kept here because it is drawn in every frame */
  pulseSize: { width: number; height: number };
}

/** A name that stands out in the lines. */
export interface PanelName {
  name: string;
  team: TeamNumber;
}

export function createCommentaryPanel(container: HTMLElement): CommentaryPanel {
  const root = document.createElement("div");
  root.id = "narr";
  root.ariaLive = "polite";
  root.innerHTML =
    `<div class="booth"><p class="on-air label">${translate("Canlı anlatım", "Live commentary")}</p>` +
    `<div class="feed"></div></div><canvas aria-hidden="true"></canvas>`;
  container.append(root);
  const panel: CommentaryPanel = {
    root,
    feed: root.querySelector<HTMLElement>(".feed")!,
    pulse: root.querySelector("canvas")!,
    pulseSize: { width: 0, height: 0 },
  };
  new ResizeObserver(([entry]) => {
    panel.pulseSize = entry!.contentRect;
  }).observe(panel.pulse);
  return panel;
}

export function clearCommentaryFeed({ feed }: CommentaryPanel): void {
  feed.replaceChildren();
}

/** In these scripts a sign takes as long to read as two letters. */
const denseSigns = /[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}]/gu;

/** Seconds that a line needs before the next may come. */
export const readingTime = (text: string): number =>
  1.5 + (text.length + (text.match(denseSigns)?.length ?? 0)) / 21;

/** Lines this many places back leave the feed. */
const oldestAge = 3;
/** Milliseconds, as long as the style sheet lets a line fade. */
const leaving = 450;

export function appendCommentaryLine(
  { feed }: CommentaryPanel,
  { voice, kind, min, text }: CommentaryLine,
  names: readonly PanelName[],
): void {
  const speaker = voice === "pundit" ? translate("Yorumcu", "Pundit") : translate("Spiker", "Commentator");
  const line = document.createElement("div");
  line.className = `line v-${voice} k-${kind}`;
  line.innerHTML = `<span class="label">${speaker} · ${escapeHtml(min)}</span><p>${highlightNames(text, names)}</p>`;
  feed.append(line);
  requestFrame(() => line.classList.add("in"));

  const lines = [...feed.children] as HTMLElement[];
  lines.forEach((other, i) => {
    const age = Math.min(oldestAge, lines.length - 1 - i);
    other.dataset.age = String(age);
    if (age < oldestAge || other.classList.contains("out")) return;
    other.classList.add("out");
    after(leaving, () => other.remove());
  });
}

/** A letter that would carry on a word; Asian scripts write on without a space after a name. */
const wordLetter = /^(?![\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}])\p{Letter}$/u;

/** Sets the names in a line apart; the first name that fits wins, so the longest must come first. */
export function highlightNames(text: string, names: readonly PanelName[]): string {
  let markup = "";
  let plainFrom = 0;
  for (let i = 0; i < text.length; ) {
    const found = wordLetter.test(text.charAt(i - 1))
      ? undefined
      : names.find(({ name }) => text.startsWith(name, i) && !wordLetter.test(text.charAt(i + name.length)));
    if (!found?.name) {
      i++;
      continue;
    }
    markup += `${lineMarkup(text.slice(plainFrom, i))}<b class="t${found.team}">${escapeHtml(found.name)}</b>`;
    i += found.name.length;
    plainFrom = i;
  }
  return markup + lineMarkup(text.slice(plainFrom));
}

/** The strip is never divided into fewer columns. */
const fewestColumns = 18;

/** Pressure minute by minute, the newest at the right edge: home upwards, away downwards. */
export function drawMomentumPulse(
  { pulse, pulseSize }: CommentaryPanel,
  bars: readonly Readonly<Pair<number>>[],
  colours: Readonly<Pair<string>>,
  now: number,
): void {
  const ratio = renderPixelRatio();
  const width = Math.round(pulseSize.width * ratio);
  const height = Math.round(pulseSize.height * ratio);
  const context = pulse.getContext("2d");
  if (!context || width < 4 || height < 4) return;
  if (pulse.width !== width || pulse.height !== height) {
    pulse.width = width;
    pulse.height = height;
  }
  context.clearRect(0, 0, width, height);
  const middle = height / 2;
  context.fillStyle = "rgba(255,255,255,0.08)";
  context.fillRect(0, middle - ratio / 2, width, ratio);

  const column = width / Math.max(fewestColumns, bars.length);
  const newest = bars.length - 1;
  bars.forEach(([home, away], i) => {
    const x = width - (bars.length - i) * column + 0.18 * column;
    const breath = i === newest ? 0.85 + 0.15 * Math.sin(now / 140) : 1;
    const heightOf = (value: number) => Math.max(ratio, value * (middle - 2 * ratio) * breath);
    context.globalAlpha = 0.35 + (0.65 * (newest > 0 ? i : 1)) / Math.max(1, newest);
    context.fillStyle = colours[0];
    context.fillRect(x, middle - heightOf(home), 0.64 * column, heightOf(home));
    context.fillStyle = colours[1];
    context.fillRect(x, middle, 0.64 * column, heightOf(away));
  });
  context.globalAlpha = 1;
}
