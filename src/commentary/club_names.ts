import type { Pair } from "../engine/match_state.ts";

/** A club as people speak of it, and in one word where that can mean no other on the pitch. */
export interface SpokenName {
  name: string;
  short: string;
}

/** What stands before and after a name on paper only: "1. FC", "SK", "VfL", a year. */
const before = /^(?:1\.\s+)?(?:\p{Lu}{2,5}|Vf[BLR]|SpVgg|TuS)\s+/u;
const after = /\s+(?:\p{Lu}{2,5}|\d{2}|\d{4})$/u;
/** The second team of a club. */
const reserves = /\s(?:II|B|U\d\d)$/;

const namesakes = new Set([
  "Albion",
  "Athletic",
  "Celtic",
  "City",
  "County",
  "Rangers",
  "Rovers",
  "Swifts",
  "Thistle",
  "Town",
  "United",
  "Wanderers",
]);

export function spokenClubNames([home, away]: Readonly<Pair<string>>): Pair<SpokenName> {
  let names: Pair<string> = [plainName(home), plainName(away)];
  if (names[0] === names[1]) names = [home, away];
  const words = names.map((name) => name.split(" ").at(-1)!);
  const spoken = (side: 0 | 1): SpokenName => {
    const name = names[side];
    const word = words[side]!;
    const isClear = name !== word && namesakes.has(word) && word !== words[1 - side];
    return { name, short: isClear ? word : name };
  };
  return [spoken(0), spoken(1)];
}

function plainName(written: string): string {
  if (reserves.test(written)) return written;
  let name = written.replace(before, "");
  while (after.test(name)) name = name.replace(after, "");
  return name;
}
