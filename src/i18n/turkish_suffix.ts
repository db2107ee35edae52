import { withoutAccents } from "./accents.ts";
import { resolveDualText } from "./markers.ts";

/** Genitive, accusative, dative, locative, ablative, instrumental, possessive, possessive accusative, "-lik". */
export type TurkishCase = "gen" | "acc" | "dat" | "loc" | "abl" | "ins" | "poss" | "possacc" | "lik";

const turkishVowels = "aeıioöuü";
const turkishFrontVowels = "eiöü";
const roundedVowels = "ouöü";
const turkishVoicelessConsonants = "çfhkpsştx";

/** Compound nouns that already carry a possessive ending. */
const turkishCompoundPattern =
  /(?:gücü|birliği|ligi|kupası|turnuvası|şampiyonası|yurdu|adaları|sahili|cumhuriyeti|emirlikleri|ginesi|samoası|oğlu)$/;

const foreignLetterFolding: Readonly<Record<string, string>> = {
  ä: "e",
  ë: "e",
  æ: "e",
  ï: "i",
  ÿ: "i",
  ý: "i",
  ø: "ö",
  œ: "ö",
  ő: "ö",
  ű: "ü",
  å: "o",
  č: "ç",
  ć: "ç",
  š: "ş",
  ž: "j",
  ß: "s",
};

/** Foreign names that end otherwise than they are written: Moore, Castle, White, Kane, Jones, Rovers. */
const spokenEndings: readonly (readonly [ending: RegExp, spoken: string])[] = [
  [
    /(?<=oor|[lnt]mor|[aou]rk|[ar]nc|renc|nich|penc|llac|ston|malon|hous|byrn|[oe]yl|cliff|calf|idg|\bros|ool|orn|[uy]nn|clur|ipp|ett|eorg|omt|roch|fabr|favr|bvr|ierr|\b(?:de|ir|le)vin|ier|rech)e$/,
    "",
  ],
  [/(?<=st|tt|rd|g)le$/, "ıl"],
  [/(?<!\b(?:[bm]a|me|ramse|kr|as|o|jav|xa[bv]))ier$/, "iye"],
  [/(?<=qu|hu|gou|nn|run|vin|cad|end|cel|ner|mor|ers|uch|ll|rr|ss|tt)et$/, "e"],
  [/(?<=\bfr)ei$/, "ay"],
  [/(?:white|pr[iy]ce|ight)$/, "ayt"],
  [/(?<=st)ein$/, "ayn"],
  [/(?:\b(?:blake|drake|gayle|gray|kane|lane|murray|payne|wade)|way)$/, "ey"],
  [/(?<=\b(?:brook|charl|hugh|jon|park|stok))es$/, "s"],
  [/\boakes$/, "oks"],
  [/\bcoates$/, "kots"],
  [/(?<=\b[ds])ykes$/, "ayks"],
  [
    /\b(?:baker|butler|carter|cooper|fisher|foster|fowler|palmer|parker|porter|ryder|spencer|taylor|turner|walker)$/,
    "ır",
  ],
  [/(?<=rang|rov|walt|wander)ers$/, "ırs"],
  [/(?<=unit)ed$/, "ıd"],
  [/^abd$/, "abede"],
  [/(?<=nep|seneg)al$/, "el"],
  // Athletic, Tariq
  [/[cq]$/, "k"],
];

/** How the letters of an abbreviation are spoken, where that is not the letter and an "e". */
const turkishLetterNames: Readonly<Record<string, string>> = {
  A: "a",
  E: "e",
  I: "ı",
  İ: "i",
  K: "ka",
  O: "o",
  Ö: "ö",
  Q: "kü",
  U: "u",
  Ü: "ü",
  X: "iks",
};

const turkishNumberUnits = ["bir", "iki", "üç", "dört", "beş", "altı", "yedi", "sekiz", "dokuz"];
const turkishNumberTens = ["on", "yirmi", "otuz", "kırk", "elli", "altmış", "yetmiş", "seksen", "doksan"];

/** A name with an apostrophe and the case ending that its sounds ask for. */
export function turkishSuffix(name: string, turkishCase: TurkishCase): string {
  const turkishName = resolveDualText(name, "tr");
  return `${turkishName}'${caseEnding(foldForTurkishSuffix(turkishName), turkishCase)}`;
}

/** "too", a word of its own after a name. */
export function turkishLocativeParticle(name: string): "de" | "da" {
  const vowel = lastTurkishVowel(foldForTurkishSuffix(resolveDualText(name, "tr")));
  return turkishFrontVowels.includes(vowel) ? "de" : "da";
}

function caseEnding(spoken: string, turkishCase: TurkishCase): string {
  const vowel = lastTurkishVowel(spoken);
  const front = turkishFrontVowels.includes(vowel);
  const i = roundedVowels.includes(vowel) ? (front ? "ü" : "u") : front ? "i" : "ı";
  const a = front ? "e" : "a";
  const isCompound = turkishCompoundPattern.test(spoken);
  const endsInVowel = turkishVowels.includes(spoken.at(-1) ?? "-");
  const buffer = isCompound ? "n" : endsInVowel ? "y" : "";
  const d = isCompound ? "nd" : turkishVoicelessConsonants.includes(spoken.at(-1) ?? "-") ? "t" : "d";
  switch (turkishCase) {
    case "gen":
      return `${endsInVowel ? "n" : ""}${i}n`;
    case "acc":
      return buffer + i;
    case "dat":
      return buffer + a;
    case "loc":
      return d + a;
    case "ins":
      return `${endsInVowel ? "y" : ""}l${a}`;
    case "poss":
      return `${endsInVowel ? "s" : ""}${i}`;
    case "possacc":
      return `${endsInVowel ? "s" : ""}${i}n${i}`;
    case "lik":
      return `l${i}k`;
    default:
      return `${d}${a}n`;
  }
}

/** A name as a Turkish speaker reads it aloud, as far as its ending goes. */
export function foldForTurkishSuffix(name: string): string {
  const words = name.trim().split(/\s+/);
  const last = words.at(-1)!;
  if (words.length > 1 && /^[A-ZÇĞİÖŞÜ]{2,5}$/.test(last)) {
    words[words.length - 1] = [...last].map((letter) => turkishLetterNames[letter] ?? `${letter}e`).join("");
  }
  const letters = words
    .join(" ")
    .toLocaleLowerCase("tr")
    .replace(/\d+$/, (digits) => turkishNumberEnding(Number(digits)))
    .replace(/[^a-zçğıöşü]/g, (letter) => foreignLetterFolding[letter] ?? withoutAccents(letter))
    // no Turkish word ends so: "Coulibaly'yi"
    .replace(/(?<=[^aeıioöuü])y$/, "i");
  const foreign = spokenEndings.find(([ending]) => ending.test(letters));
  return foreign ? letters.replace(...foreign) : letters;
}

export function lastTurkishVowel(spoken: string): string {
  // These two take front endings in spite of their "o".
  if (/(?:petrol|gol)$/.test(spoken)) return "ö";
  return /[aeıioöuü](?=[^aeıioöuü]*$)/.exec(spoken)?.[0] ?? "a";
}

/** The last word of a number as it is spoken. */
export function turkishNumberEnding(number: number): string {
  if (number === 0) return "sıfır";
  if (number % 1000 === 0) return "bin";
  if (number % 100 === 0) return "yüz";
  return number % 10 === 0
    ? turkishNumberTens[(number % 100) / 10 - 1]!
    : turkishNumberUnits[(number % 10) - 1]!;
}
