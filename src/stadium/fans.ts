import { hexToRgb } from "../model/colours.ts";
import { makeDrawing, type OffscreenDrawing } from "../platform/canvas.ts";

const heads = ["#c99f7c", "#2a211b", "#e0bd98", "#4a3526", "#8a6246", "#181513", "#d8cbb0"].map(hexToRgb);

/** Metres of a fan seen from above. */
const shoulders = 0.7;
const depth = 0.56;
const head = 0.25;

/** How much of each pixel of a small picture a fan covers, 0 to 1. */
interface FanShape {
  w: number;
  h: number;
  body: Float32Array;
  head: Float32Array;
}

/**
 * A picture full of fans, seen from above. Thousands are painted at once, so they are written into its pixels:
 * drawing them one by one would hold up the page.
 */
export class FanPicture {
  private readonly data: Uint8ClampedArray<ArrayBuffer>;
  private readonly shape: FanShape;
  private readonly colours = new Map<string, readonly number[]>();

  /** `x` and `y` are the canvas pixels of its corner; `turned` fans sit in rows that run down the picture. */
  constructor(
    private readonly x: number,
    private readonly y: number,
    private readonly w: number,
    private readonly h: number,
    s: number,
    turned: boolean,
  ) {
    this.data = new Uint8ClampedArray(4 * w * h);
    this.shape = fanShape(s, turned);
  }

  add(x: number, y: number, colour: string, alpha: number, place: number): void {
    const { shape, data, w, h } = this;
    const shirt = this.rgb(colour);
    const hair = heads[place % heads.length]!;
    const left = Math.round(x) - this.x;
    const top = Math.round(y) - this.y;
    for (let j = 0; j < shape.h; j++) {
      const row = top + j;
      if (row < 0 || row >= h) continue;
      for (let i = 0; i < shape.w; i++) {
        const column = left + i;
        const cover = shape.body[j * shape.w + i]! * alpha;
        if (cover === 0 || column < 0 || column >= w) continue;
        const at = 4 * (row * w + column);
        const under = (data[at + 3]! / 255) * (1 - cover);
        const all = cover + under;
        const hairy = shape.head[j * shape.w + i]!;
        for (let c = 0; c < 3; c++) {
          const own = shirt[c]! + (hair[c]! - shirt[c]!) * hairy;
          data[at + c] = (own * cover + data[at + c]! * under) / all;
        }
        data[at + 3] = 255 * all;
      }
    }
  }

  toDrawing(): OffscreenDrawing | null {
    const drawing = makeDrawing(this.w, this.h);
    drawing?.context.putImageData(new ImageData(this.data, this.w, this.h), 0, 0);
    return drawing;
  }

  private rgb(colour: string): readonly number[] {
    let rgb = this.colours.get(colour);
    if (!rgb) {
      rgb = hexToRgb(colour);
      this.colours.set(colour, rgb);
    }
    return rgb;
  }
}

function fanShape(s: number, turned: boolean): FanShape {
  const across = Math.max(1.8, (turned ? depth : shoulders) * s);
  const down = Math.max(1.8, (turned ? shoulders : depth) * s);
  const w = Math.ceil(across);
  const h = Math.ceil(down);
  const crown = Math.max(1, head * s);
  return {
    w,
    h,
    body: ovalCover(w, h, across, down),
    head: ovalCover(w, h, crown, crown),
  };
}

/** Sixteen samples a pixel give an oval in the middle its smooth edge. */
function ovalCover(w: number, h: number, across: number, down: number): Float32Array {
  const cover = new Float32Array(w * h);
  for (let j = 0; j < 4 * h; j++) {
    for (let i = 0; i < 4 * w; i++) {
      const x = ((i + 0.5) / 4 - w / 2) / (across / 2);
      const y = ((j + 0.5) / 4 - h / 2) / (down / 2);
      if (x * x + y * y <= 1) cover[(j >> 2) * w + (i >> 2)]! += 1 / 16;
    }
  }
  return cover;
}
