/**
 * Letters. What is larger than 64 kB does not travel with the message that stores it but is fetched from the page later,
 * and a page that is being closed is no longer there.
 */
const longestPiece = 30_000;
/** Leaves room: a text that changes a little is still cut at the same places. */
const usualPiece = 24_000;

/** In pieces that are stored safely while the page closes. */
export function cutText(text: string): string[] {
  const pieces: string[] = [];
  for (let from = 0; from < text.length; ) {
    let to = text.length - from > longestPiece ? from + usualPiece : text.length;
    // Never between the halves of a letter
    if (to < text.length && isFirstHalf(text.charCodeAt(to - 1))) to--;
    pieces.push(text.slice(from, to));
    from = to;
  }
  return pieces;
}

const isFirstHalf = (code: number): boolean => code >= 0xd800 && code < 0xdc00;
