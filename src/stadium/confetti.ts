/*
 * Scatters paper scraps above the picture in up to two kit colours and two others, then lets them
 * flutter down frame by frame. The caller keeps the array between frames: drawing moves the papers
 * and shortens that same array, so once it is empty the shower is over.
 */
import type { DrawingContext } from "../platform/canvas.ts";
import { colours } from "../styles/colours.ts";
import { renderPixelRatio } from "./graphics.ts";

/** Canvas pixels, pixels a second, radians. */
export interface ConfettiPaper {
  x: number;
  y: number;
  vx: number;
  vy: number;
  rot: number;
  spin: number;
  w: number;
  color: string;
}

export function throwConfetti(
  kit: readonly string[],
  width: number,
  height: number,
  random: () => number,
): ConfettiPaper[] {
  const colors = [...kit.slice(0, 2), "#f4f4ee", colours.goal];
  // A canvas of 2400 by 1080 gets 140 + 288 = 428 papers.
  return Array.from({ length: Math.round(140 + (width * height) / 9000) }, () => ({
    x: random() * width,
    y: -random() * 0.9 * height,
    vx: (random() - 0.5) * 30,
    vy: 40 + 70 * random(),
    rot: random() * Math.PI,
    spin: (random() - 0.5) * 8,
    w: 3 + 4 * random(),
    color: colors[Math.floor(random() * colors.length)] ?? colours.goal,
  }));
}

/** Moves and draws the papers, and drops those that have fallen out of view. */
export function drawConfettiPapers(
  context: DrawingContext,
  papers: ConfettiPaper[],
  height: number,
  dt: number,
): void {
  const ratio = renderPixelRatio();
  // Translate, rotate and scale add up, so the caller's transform is put back after each paper.
  const { a, b, c, d, e, f } = context.getTransform();
  let left = 0;
  for (const paper of papers) {
    paper.vy = Math.min(120, paper.vy + 30 * dt);
    paper.x += (paper.vx + 18 * Math.sin(1.7 * paper.rot)) * dt * ratio;
    paper.y += paper.vy * dt * ratio;
    paper.rot += paper.spin * dt;
    if (paper.y > height + 20) continue;
    // Papers still in view close up towards the front, in order; cutting the length afterwards
    // drops the rest.
    papers[left++] = paper;
    context.translate(paper.x, paper.y);
    context.rotate(paper.rot);
    context.scale(1, Math.abs(Math.cos(1.3 * paper.rot)) * 0.8 + 0.2);
    context.fillStyle = paper.color;
    context.fillRect((-paper.w * ratio) / 2, -1.2 * ratio, paper.w * ratio, 2.4 * ratio);
    context.setTransform(a, b, c, d, e, f);
  }
  papers.length = left;
}
