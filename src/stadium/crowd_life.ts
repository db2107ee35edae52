/*
 * Makes fans jump by moving small cut-outs of them over the stands. Building seats the stands
 * once, paints some of the fans onto two transparent sheets per stand and divides the stand into
 * groups. Drawing then only copies each visible group from both sheets, shifted by the height of
 * its jump, so no fan is painted anew in a frame. The sheets belong to this object and are
 * released before a rebuild.
 */
import { halfwayX } from "../engine/constants.ts";
import { type DrawingContext, type OffscreenDrawing, releaseDrawing } from "../platform/canvas.ts";
import { FanPicture } from "./fans.ts";
import { matchLight } from "./light.ts";
import { stadiumLook } from "./look.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { projectedX, projectedY } from "./projection.ts";
import { layOutSeats } from "./seats.ts";
import { speckle } from "./speckle.ts";
import { type StandBlock, type StandSection, standBlocks, type ViewRect } from "./stand_plan.ts";
import { drawRoofShade, seatSeed } from "./stands.ts";

/** Fans who jump together. Whole canvas pixels: such pictures are drawn faster, and stay sharp. */
interface FanGroup {
  /**
   * Counted from the corner of the stand, so the same rectangle cuts the group out of a sheet.
   */
  x: number;
  y: number;
  w: number;
  h: number;
  section: StandSection | undefined;
}

/**
 * The fans of a stand who are on their feet, cut out of the seated crowd. There are two sheets of them, so
 * that some land while others are in the air.
 */
interface LivingStand {
  x: number;
  y: number;
  sheets: (OffscreenDrawing | null)[];
  groups: FanGroup[];
}

/** Metres of stand that jump together. */
const groupLength = 6;

export class CrowdLife {
  private stands: LivingStand[] = [];

  build(fit: PitchFit, width: number, height: number, sections: readonly StandSection[]): void {
    this.clear();
    // A fixed seed: for the same layout the seats come out the same at each build.
    const random = speckle(seatSeed);
    const size = groupSize(fit);
    standBlocks(fit, width, height).forEach((block, i) => {
      if (block.w <= 0 || block.h <= 0 || (i === 1 && stadiumLook?.works)) return;
      const x = Math.floor(block.x);
      const y = Math.floor(block.y);
      // Rounded outwards to whole pixels: a block from 10.4 to 15.7 gets x = 10 and a width of 6.
      const w = Math.ceil(block.x + block.w) - x;
      const h = Math.ceil(block.y + block.h) - y;
      const jumpers = [0, 1].map(() => new FanPicture(x, y, w, h, fit.s, !block.horiz));
      let place = 0;
      layOutSeats(fit, block, sections, random, (seatX, seatY, colour) => {
        place++;
        // nobody stands across the edge of two groups
        const along = block.horiz ? seatX - x : seatY - y;
        // With s = 10 and groups of 60 pixels, a fan at 55 reaches from 54 to 65 and is left out,
        // as a jump would cut him in two; one at 49 ends at 59 and stays.
        if (!colour || Math.floor((along - 1) / size) !== Math.floor((along + fit.s) / size)) return;
        // Remainders 0 and 1 pick a sheet, the other three find none, so at most two fans in five
        // ever jump.
        jumpers[place % 5]?.add(seatX, seatY, colour, 0.95, place);
      });
      const sheets = jumpers.map((fans) => {
        const sheet = fans.toDrawing();
        if (sheet) {
          // Shade falls only where a fan is already painted; the gaps stay transparent.
          sheet.context.globalCompositeOperation = "source-atop";
          // The shade is drawn in canvas coordinates, while the sheet starts at the corner of the
          // stand.
          sheet.context.translate(-x, -y);
          drawRoofShade(sheet.context, fit, block, matchLight());
        }
        return sheet;
      });
      this.stands.push({ x, y, sheets, groups: formGroups(fit, block, x, y, w, h, sections) });
    });
  }

  clear(): void {
    for (const { sheets } of this.stands) for (const sheet of sheets) releaseDrawing(sheet);
    this.stands = [];
  }

  /** `lift` says how high the fans of a section jump, in metres. */
  draw(
    context: DrawingContext,
    s: number,
    view: ViewRect,
    seconds: number,
    lift: (section: StandSection | undefined) => number,
  ): void {
    for (const stand of this.stands) {
      for (let i = 0; i < stand.groups.length; i++) {
        const { x, y, w, h, section } = stand.groups[i]!;
        const left = stand.x + x;
        const top = stand.y + y;
        const seenW = Math.min(left + w, view.x + view.w) - Math.max(left, view.x);
        const seenH = Math.min(top + h, view.y + view.h) - Math.max(top, view.y);
        // nobody can be made out in less than a metre of stand
        if (seenW < s || seenH < s) continue;
        const high = lift(section);
        if (high <= 0.01) continue;
        // Neighbours jump at different speeds, from 4.2 to 6.2: group 0 at 4.2, group 1 at 5.2.
        const pace = 4.2 + 0.5 * ((i * 7) % 5);
        for (let n = 0; n < 2; n++) {
          const sheet = stand.sheets[n];
          if (!sheet) continue;
          const jump = Math.abs(Math.sin(seconds * pace + i * 1.9 + n * 1.6)) * high;
          // The shift follows the projection of a raised point, and is rounded to keep the copy on
          // whole pixels.
          const dx = Math.round((projectedX(halfwayX, jump) - halfwayX) * s);
          const dy = Math.round(projectedY(0, jump) * s);
          context.drawImage(sheet.surface, x, y, w, h, left + dx, top + dy, w, h);
        }
      }
    }
  }
}

/**
 * At least 4 pixels, so that a tiny scale can't bring the step of the loop below down to 0.
 */
const groupSize = (fit: PitchFit): number => Math.max(4, Math.round(groupLength * fit.s));

function formGroups(
  fit: PitchFit,
  { horiz, edge, dir }: StandBlock,
  left: number,
  top: number,
  w: number,
  h: number,
  sections: readonly StandSection[],
): FanGroup[] {
  const size = groupSize(fit);
  const length = horiz ? w : h;
  const groups: FanGroup[] = [];
  for (let at = 0; at < length; at += size) {
    // The last group takes what is left: 130 pixels in steps of 60 give 60, 60 and 10.
    const part = Math.min(size, length - at);
    const middle = (horiz ? left : top) + at + part / 2;
    const x = horiz ? middle : edge + dir;
    const y = horiz ? edge + dir : middle;
    // The middle of the group, just beside the stand's edge, decides for the whole of it. Where no
    // section lies there, the group has none, and the lift function has to cope with that.
    const section = sections.find(
      (one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h,
    );
    groups.push(horiz ? { x: at, y: 0, w: part, h, section } : { x: 0, y: at, w, h: part, section });
  }
  return groups;
}
