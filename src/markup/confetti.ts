/** Pieces for the kit's `.confetti`; where each falls follows from its number. */
export function confettiMarkup(pieces: number): string {
  const papers = Array.from(
    { length: pieces },
    (_, n) => `<i style="--n:${n};--left:${(n * 37 + 9) % 100}%;--turn:${(n * 67) % 180}deg"></i>`,
  );
  return `<div class="confetti" aria-hidden="true">${papers.join("")}</div>`;
}
