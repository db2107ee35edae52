import { escapeHtml } from "../markup/markup.ts";

export type Spot = readonly [x: number, y: number];

const height = 4.2;
const pitchWidth = 68;

/** How many Latin letters stand in the same room: a Chinese, Japanese or Korean sign takes that of two. */
const breadthOf = (text: string): number =>
  [...text].length +
  (text.match(/[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}ー]/gu) ?? []).length;

/** A strip with notched ends and a word on it. */
export function tape(
  x: number,
  y: number,
  width: number,
  text: string,
  turn: number,
  classes = "",
  scale = 1,
): string {
  const end = width / 2;
  return (
    `<g class="strip ${classes}" transform="translate(${x} ${y}) rotate(${turn})${scale === 1 ? "" : ` scale(${scale})`}">` +
    `<path d="M${-end} -2.1H${end}L${end - 0.8} -1L${end} 0L${end - 0.8} 1L${end} 2.1H${-end}L${-end + 0.8} 1L${-end} 0L${-end + 0.8} -1Z"/>` +
    `<text y="1.15">${escapeHtml(text)}</text></g>`
  );
}

/** The name of a line, upright at its end. */
export const lineTape = (x: number, y: number, text: string, classes = ""): string =>
  tape(x, y, breadthOf(text) * 1.55 + 2.2, text, -90, classes);

/** The captain's armband, or the short name of a role. */
export function badge(x: number, y: number, turn: number, text: string): string {
  const width = 1.9 + 1.35 * breadthOf(text);
  return (
    `<g class="badge-tape" transform="translate(${x} ${y}) rotate(${turn})">` +
    `<rect x="${-width / 2}" y="-1.45" width="${width}" height="2.9"/><text y=".95">${escapeHtml(text)}</text></g>`
  );
}

/** A phone's board is small, and the names have to be read on it. */
const nameScale = 1.3;

/** The names under the discs that lie at these spots. Neighbours with long names get theirs a little apart. */
export function nameTapes(names: readonly string[], spots: readonly Spot[]): string[] {
  const labels = names.map((whole) => {
    // who goes by his first name as well is known by the last
    const name = whole.length > 12 ? whole.split(" ").at(-1)! : whole;
    const letters = [...name];
    const long = letters.length > 9;
    const text = letters.length > 12 ? `${letters.slice(0, 11).join("").trimEnd()}.` : name;
    return { text, long, width: breadthOf(text) * (long ? 1.22 : 1.55) + 2.2 };
  });
  return labels.map(({ text, long, width }, i) => {
    const [x, y] = spots[i]!;
    let aside = 0;
    spots.forEach(([otherX, otherY], j) => {
      const overlap = (nameScale * (width + labels[j]!.width)) / 2 - Math.abs(x - otherX);
      if (overlap > 0 && Math.abs(y - otherY) < nameScale * height)
        aside += (Math.sign(x - otherX) * overlap) / 2;
    });
    // beside the pitch lie the tapes of the lines
    const half = (nameScale * width) / 2;
    aside = Math.min(Math.max(aside, half + 0.4 - x), pitchWidth - 0.4 - half - x);
    return tape(aside, 7, width, text, ((37 * i) % 7) - 3, long ? "long" : "", nameScale);
  });
}
