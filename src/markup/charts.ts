/** A line over a plot of 100 by 100. With `low` above `high` it runs upside down, as places in a table do. */
function linePath(values: readonly number[], low: number, high: number): string {
  const step = 100 / Math.max(1, values.length - 1);
  return values
    .map((value, i) => `${i ? "L" : "M"}${rounded(i * step)} ${heightOf(value, low, high)}`)
    .join("");
}

/** The last point of that line, to be drawn as a dot. */
const endPath = (values: readonly number[], low: number, high: number): string =>
  values.length > 0 ? `M100 ${heightOf(values.at(-1)!, low, high)}h0` : "";

/** A shape round the centre of a radar of 100 by 100; the shares run from 0 to 1, the first points up. */
function radarPath(shares: readonly number[]): string {
  const turn = (2 * Math.PI) / shares.length;
  const points = shares.map((share, i) => [
    50 * share * Math.sin(i * turn),
    -50 * share * Math.cos(i * turn),
  ]);
  return `${points.map(([x, y], i) => `${i ? "L" : "M"}${rounded(x!)} ${rounded(y!)}`).join("")}Z`;
}

/** The lines of a `.chart`, each in the colour of its part, and a dotted one where they should get to. */
export function plotSvg(
  lines: readonly (readonly number[])[],
  low: number,
  high: number,
  aim?: number,
): string {
  const aimed = aim === undefined ? "" : `<path class="aim" d="M0 ${heightOf(aim, low, high)}H100"/>`;
  const drawn = lines.map((values, i) => lineWithEnd(values, low, high, `p${i + 1}`));
  return `<svg class="plot" ${stretched}>${aimed}${drawn.join("")}</svg>`;
}

/** A line as long as a word. */
export const sparkSvg = (values: readonly number[], low: number, high: number): string =>
  `<svg class="spark" ${stretched}>${lineWithEnd(values, low, high, "")}</svg>`;

/** The drawing inside a `.radar`: three rings, and a shape for each side. */
export function radarSvg(sides: readonly (readonly number[])[]): string {
  const spokes = sides[0] ?? [];
  const rings = [1, 0.67, 0.33].map(
    (ring) => `<path class="ring" d="${radarPath(spokes.map(() => ring))}"/>`,
  );
  const shapes = sides.map((shares, i) => `<path class="shape p${i + 1}" d="${radarPath(shares)}"/>`);
  return `<svg viewBox="-50 -50 100 100" aria-hidden="true">${rings.join("")}${shapes.join("")}</svg>`;
}

const stretched = 'viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden="true"';

const lineWithEnd = (values: readonly number[], low: number, high: number, part: string): string =>
  `<path class="${part}" d="${linePath(values, low, high)}"/><path class="end ${part}" d="${endPath(values, low, high)}"/>`;

const heightOf = (value: number, low: number, high: number): number =>
  rounded((100 * (high - value)) / (high - low || 1));

const rounded = (value: number): number => Math.round(value * 100) / 100;
