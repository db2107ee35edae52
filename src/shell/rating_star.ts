const rows = [
  ".......#.......",
  ".......#.......",
  "......###......",
  "......###......",
  ".....#####.....",
  "###############",
  ".#############.",
  "..###########..",
  "...#########...",
  "...#########...",
  "..#####.#####..",
  "..####...####..",
  ".###.......###.",
  ".##.........##.",
];

/** A star of LED dots. Each dot carries its column and its distance from the middle (0 to 1) for the light to spread by. */
export function ratingStarSvg(): string {
  const dots = rows.flatMap((row, y) =>
    [...row].flatMap((dot, x) => {
      if (dot !== "#") return [];
      const distance = Math.min(1, Math.hypot(x + 0.5 - 7.5, y + 0.5 - 7.2) / 8);
      return `<circle cx="${x + 0.5}" cy="${y + 1}" r=".37" style="--x:${x};--d:${distance.toFixed(2)}"/>`;
    }),
  );
  return `<svg viewBox="0 0 15 15" aria-hidden="true">${dots.join("")}</svg>`;
}
