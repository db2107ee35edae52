import { withoutAccents } from "../../i18n/accents.ts";

/** Written out because the platform's own order of names differs from device to device. */
const alphabet = "abcçdefgğhıijklmnoöpqrsştuüvwxyz";
const places = new Map([...alphabet].map((letter, place) => [letter, place + 2]));
/** Letters that are no other letter with an accent stand where one would look for them. */
for (const [foreign, like] of ["əe", "øo", "łl", "đd", "ðd", "ħh", "æa", "œo", "ßs", "þt"]) {
  places.set(foreign!, places.get(like!)!);
}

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

/** More letters would not fit into a number. */
const lettersOfKey = 10;
const placesOfKey = alphabet.length + 2;

/** The beginning of a name as a number: where there are many names, it compares faster than they do. */
export function nameKey(name: string): number {
  const small = smallTurkish(name);
  let key = 0;
  for (let i = 0; i < lettersOfKey; i++)
    key = key * placesOfKey + (i < small.length ? placeOf(small[i]!) : 0);
  return key;
}

function smallTurkish(name: string): string {
  return name.normalize("NFC").replaceAll("İ", "i").replaceAll("I", "ı").toLowerCase();
}

/** A blank or a dot comes before every letter, a foreign accent counts for nothing. */
function placeOf(letter: string): number {
  return places.get(letter) ?? places.get(withoutAccents(letter)) ?? (letter === " " ? 0 : 1);
}
