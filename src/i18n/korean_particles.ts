import { withoutAccents } from "./accents.ts";

const koreanParticlePattern =
  /은\(는\)|는\(은\)|이\(가\)|가\(이\)|을\(를\)|를\(을\)|과\(와\)|와\(과\)|\(으\)로|\(이\)었?/g;

/** The form after a final consonant and the form after a vowel, by the pair's Hangul syllables in either order. */
const particleForms: Readonly<Record<string, readonly [string, string]>> = {
  "은(는)": ["은", "는"],
  "는(은)": ["은", "는"],
  "이(가)": ["이", "가"],
  "가(이)": ["이", "가"],
  "을(를)": ["을", "를"],
  "를(을)": ["을", "를"],
  "과(와)": ["과", "와"],
  "와(과)": ["과", "와"],
  "(으)로": ["으로", "로"],
  "(이)었": ["이었", "였"],
  "(이)": ["이", ""],
};

const finalRieul = 8;

const closingCharacters = "\"'”’」』]»";
const openingOrClosingTag = /^<\/?[a-z][^<>]*>$/i;

/** The others that end in a k are not Korean, and take a vowel after it. */
const koreanSurnameInK = /(?:^|\P{L})(?:park|baek|kwak|ok|seok|tak|yook)$/iu;

/** Foreign names whose last letter is not their last sound: Hancock, Bennett, Philip, Doyle, Kane, Dupont. */
const spokenEndings: readonly (readonly [ending: RegExp, finalSound: number])[] = [
  [/(?:[aeiou]ck|ook|[lmnprt]ic)$/i, 1],
  [/(?:[aeo]tt|[^m]itt|elliot)$/i, 19],
  [/(?:philip|shop|ssop|nlop|club)$/i, 17],
  [/(?:y|[bdgkp]|st|tt|da|vil|co|oo|ee)le$/i, finalRieul],
  [/(?:i|y|è|[^v]a|[eiuy]n|[lt]o|[ouy]r|ou)ne$/i, 4],
  [/(?:[mp]ont|laurent|cl[eé]ment|(?:du|g|t)rand|chand|rmand|blanc|ão)$/i, 21],
];

/** The final sound of each digit as it is read aloud: 일, 삼, 육 ... */
const finalSoundOfDigit = [21, 8, 0, 16, 0, 0, 1, 8, 8, 0];

/**
 * Chooses between the two written forms of every particle by the sound before it. A particle after something
 * whose sound cannot be told stays as written, or takes the vowel's form with `unknownIsVowel`.
 */
export function fixKoreanParticles(text: string, unknownIsVowel = false): string {
  if (!text.includes("(")) return text;
  return text.replace(koreanParticlePattern, (pair, offset: number) => {
    const finalSound = finalSoundBefore(text, offset) ?? (unknownIsVowel ? 0 : undefined);
    if (finalSound === undefined) return pair;
    const vowelForm = finalSound === 0 || (pair === "(으)로" && finalSound === finalRieul);
    return particleForms[pair]![vowelForm ? 1 : 0];
  });
}

/**
 * The final consonant of the last syllable, as in Unicode's Hangul blocks: 0 none, 4 ㄴ, 8 ㄹ, 21 ㅇ ... Works backwards
 * from `end`, because a whole screen's markup may stand before it.
 */
function finalSoundBefore(text: string, end: number): number | undefined {
  end = skipClosings(text, end);
  const last = text.charAt(end - 1);
  if (last === "") return undefined;
  if (last >= "가" && last <= "힣") return (last.charCodeAt(0) - 0xac00) % 28;
  if ("%€£₺".includes(last)) return 0;
  if (last === "$") return text.charAt(end - 2) === "R" ? finalRieul : 0;
  if ("¥₩".includes(last)) return 4;
  if (/[\d.,]/.test(last)) return finalSoundOfNumber(text, end);
  return finalSoundOfLetter(text.slice(Math.max(0, end - 8), end));
}

function skipClosings(text: string, end: number): number {
  while (end > 0) {
    const last = text.charAt(end - 1);
    if (closingCharacters.includes(last)) {
      end -= 1;
      continue;
    }
    // what stands in brackets is not spoken: "Estafeta(스페인)를"
    if (last === ")") {
      const word = text.slice(0, Math.max(0, text.lastIndexOf("(", end))).trimEnd().length;
      end = word || end - 1;
      continue;
    }
    const start = last === ">" ? text.lastIndexOf("<", end - 1) : -1;
    if (start < 0 || !openingOrClosingTag.test(text.slice(start, end))) break;
    end = start;
  }
  return end;
}

function finalSoundOfNumber(text: string, end: number): number | undefined {
  let start = end;
  while (/[\d.,]/.test(text.charAt(start - 1))) start -= 1;
  const digits = text.slice(start, end).replace(/[.,]/g, "");
  if (digits === "") return undefined;
  const zeros = digits.length - digits.replace(/0+$/, "").length;
  if (zeros === 0 || zeros === digits.length) return finalSoundOfDigit[Number(digits.at(-1))];
  // 십, 백, then 천 and 만, then 억
  return zeros === 1 ? 17 : zeros >= 3 && zeros <= 7 ? 4 : 1;
}

function finalSoundOfLetter(tail: string): number | undefined {
  for (const [ending, finalSound] of spokenEndings) if (ending.test(tail)) return finalSound;
  const letters = withoutAccents(tail);
  if (!/\p{L}$/u.test(letters)) return undefined;
  if (/l$/i.test(letters)) return finalRieul;
  if (koreanSurnameInK.test(letters)) return 1;
  return /(?:m|n|ng)$/i.test(letters) ? 4 : 0;
}
