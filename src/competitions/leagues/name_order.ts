import { withoutAccents } from "../../i18n/accents.ts";

/** Written out because the platform's own order of names differs from device to device. */
const alphabet = "abcçdefgğhıijklmnoöpqrsştuüvwxyz";
const places = new Map([...alphabet].map((letter, place) => [letter, place + 2]));

export function compareNames(a: string, b: string): number {
  const ours = smallTurkish(a);
  const theirs = smallTurkish(b);
  const shared = Math.min(ours.length, theirs.length);
  for (let i = 0; i < shared; i++) {
    if (ours[i] === theirs[i]) continue;
    const difference = placeOf(ours[i]!) - placeOf(theirs[i]!);
    if (difference) return difference;
  }
  return ours.length - theirs.length || (a < b ? -1 : a > b ? 1 : 0);
}

function smallTurkish(name: string): string {
  return name.normalize("NFC").replaceAll("İ", "i").replaceAll("I", "ı").toLowerCase();
}

/** A blank or a dot comes before every letter, a foreign accent counts for nothing. */
function placeOf(letter: string): number {
  return places.get(letter) ?? places.get(withoutAccents(letter)) ?? (letter === " " ? 0 : 1);
}
