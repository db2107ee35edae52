import { fixGermanArticles } from "./german_articles.ts";
import { currentLanguage, type UiLanguage } from "./language.ts";
import { fixPortugueseArticles } from "./portuguese_articles.ts";

type Rule = readonly [find: RegExp, write: string];

/** Markup keeps what stands in its tags and style sheets. */
const inText = "(?![^<>]*(?:>|</style))";
const rule = (find: string, write: string): Rule => [new RegExp(find + inText, "gu"), write];

const blank = "[ \\u00a0\\u202f]";
const tags = "((?:<[^<>]*>)*)";

/** "2026-27" stays on one line. */
const years = rule(String.raw`(?<![-\d])(\d{4}-)(?=\d\d(?:\d\d)?(?![-\d]))`, "$1\u2060");

/** Where the line breaks, its dot stays with what comes before. */
const dots = rule(" ·(?= )", "\u00a0·");

/** So do "第12節", "11月9日", "約72%" and "800万€". */
const counted = rule("(?:(?<=[第月約全])(?=\\d)|(?<=\\d)(?=[一-龥])|(?<=[万億])(?=€))", "\u2060");

/** "2.1 xG" */
const expectedGoals = rule(" (?=xG(?!\\p{L}))(?<=\\d )", "\u00a0");

/** "2:1" and "10:9", but "4-3-3" and "26-27". */
const scores = (mark: string) =>
  rule(String.raw`-(?=\d(?![\d-])|\d\d(?![\d-])(?<!\d\d-\d\d))(?<=(?<![\w.,-])\d\d?-)`, mark);

/** No line ends within "2-1". */
const wholeScores = scores("-\u2060");

/** A season is "2026/27". */
const seasons = rule(String.raw`-\u2060?(?=\d\d(?![-\d]))(?<=(?<![-\d])\d{4}-\u2060?)`, "/");

/** Italian numbers that begin with a vowel: otto, ottanta, undici. */
const withVowel = "(?:8|11(?!\\d))";

/** In full or cut to three letters. */
const italianMonths =
  `gen(?:naio)?|feb(?:braio)?|mar(?:zo)?|apr(?:ile)?|mag(?:gio)?|giu(?:gno)?|lug(?:lio)?|ago(?:sto)?|
  set(?:tembre)?|ott(?:obre)?|nov(?:embre)?|dic(?:embre)?`.replace(/\s+/g, "");

/** What a French mark may follow without a blank, and what comes after it in a text. */
const beforeMark = "[\\p{L}\\p{N})»”’%€….]";
const afterMark = "(?=[\\s<»)…]|$)";

/** Letters from before a change of language are in English, where words are small; names among Japanese are not. */
const notEnglish = (mark: string) => `(?!\\p{Ll}+(?!\\p{L}))(?<!(?<!\\p{L})\\p{Ll}+${mark} )`;

/** French clubs by their full name: "l'AS Couriot", "le FC Thiou". */
const withL = `(?=${tags}(?:[AEIOU][A-Z]{1,3} \\p{Lu}\\p{Ll}|Olympique |Avenir ))`;
const withLe = `(?=${tags}(?:(?![AEIOU])[A-Z]{2,4} \\p{Lu}\\p{Ll}|Racing |Stade ))`;

/**
 * How a language writes what stands between words. Each begins with what is rare and looks back last: whole pages pass
 * through.
 */
const rules: Readonly<Partial<Record<UiLanguage, readonly Rule[]>>> = {
  de: [
    scores(":"),
    seasons,
    rule(String.raw` (?=(?:Mio|Mrd|Tsd)\.)(?<=\d )`, "\u00a0"),
    rule(String.raw` (?=\p{Sc})(?<=(?:Mio|Mrd|Tsd)\. )`, "\u00a0"),
    // "1. Juli"
    rule(String.raw` (?=(?:Jan|Feb|März|Apr|Mai|Jun|Jul|Aug|Sep|Okt|Nov|Dez))(?<=\d\. )`, "\u00a0"),
  ],
  fr: [
    // "les supporters du FC Thiou", "contre l'AS Couriot"
    rule(` ${withL}(?<=(?<!\\p{L})(?:[dD]e|[àÀ]|[qQ]ue|contre|pour|chez|avec|par|sur) )`, " l'"),
    rule(`e ${withLe}(?<=(?<!\\p{L})[dD]e )`, "u "),
    rule(`à ${withLe}(?<=(?<!\\p{L})à )`, "au "),
    rule(`À ${withLe}`, "Au "),
    rule(` ${withLe}(?<=(?<!\\p{L})(?:contre|pour|chez|avec|par|sur) )`, " le "),
    // "l'arrêt d'Ali"
    rule(`e (?=${tags}[AEIİOÖUÜÀÂÉÈÊÎÔÛ][\\p{Ll}.])(?<=(?<!\\p{L})(?:[dD]|[qQ]u)e )`, "'"),
    rule(`${blank}+([!?;]+)${afterMark}`, "\u202f$1"),
    // not the end of "&amp;"
    rule(`([!?;]+)${afterMark}(?<=(?:${beforeMark}|</\\w+>)[!?;]+)(?<!&#?\\w+;)`, "\u202f$1"),
    rule(`${blank}+:(?=[\\s<]|$)`, "\u00a0:"),
    rule(`:(?=[\\s<]|$)(?<=(?:${beforeMark}|[!?>]):)`, "\u00a0:"),
    rule(`«${blank}*`, "«\u00a0"),
    rule(`${blank}*»`, "\u00a0»"),
  ],
  es: [
    rule(`y (?=${tags}(?:[IÍİ]|H[ií](?![ae])))(?<=[\\s>]y )`, "e "),
    rule(`o (?=${tags}(?:[OÓÖ]|H[oó]))(?<=[\\s>]o )`, "u "),
    // "miércoles 9 de septiembre"
    rule(
      String.raw`,(?= \d\d? (?:de|ene|feb|mar|abr|may|jun|jul|ago|sep|oct|nov|dic))(?<=(?<!\p{L})(?:lunes|martes|miércoles|jueves|viernes|sábado|domingo|lun|mar|mié|jue|vie|sáb|dom),)`,
      "",
    ),
    // "3,6 mill. €", "790 mil €"
    rule(String.raw` (?=mil(?:l\.)? )(?<=\d |mil )`, "\u00a0"),
    rule(String.raw` (?=\p{Sc})(?<=mil(?:l\.)? )`, "\u00a0"),
  ],
  tr: [
    // "3,6 M €", "790 bin €"
    rule(String.raw` (?=(?:bin|M|milyar) \p{Sc})(?<=\d )`, "\u00a0"),
    rule(String.raw` (?=\p{Sc})(?<=\d\u00a0(?:bin|M|milyar) )`, "\u00a0"),
  ],
  it: [
    // "3,6 mln €"
    rule(String.raw` (?=(?:mila|mln|mld) )(?<=\d )`, "\u00a0"),
    rule(String.raw` (?=\p{Sc})(?<=(?:mila|mln|mld) )`, "\u00a0"),
    // "1º settembre"
    rule(`1(?= (?:${italianMonths})(?!\\p{L}))(?<=(?<![\\d.,])1)`, "1º"),
    // "l'8 gennaio", "all'11º posto"
    rule(`il (?=${tags}${withVowel})(?<=(?<!\\p{L})il )`, "l'"),
    rule(`l (?=${tags}${withVowel})(?<=(?<!\\p{L})(?:a|da|de|ne|su)l )`, "ll'"),
    // "ed Empoli", "Ad Aydın", but "Serie A Aydın"
    rule(`([aA]) (?=${tags}[AÀÁÂÄ])(?<=(?:(?<![\\p{L}\\p{N}])a|(?:^|[.!?…] )A) )`, "$1d "),
    rule(`([eE]) (?=${tags}[EÈÉÊË])(?<=(?:(?<![\\p{L}\\p{N}])e|(?:^|[.!?…] )E) )`, "$1d "),
  ],
  pt: [
    // "Bahia 2x1 Vitória"
    scores("x"),
    seasons,
    // "€ 3,6 mi"
    rule(String.raw` (?=\d)(?<=\p{Sc} )`, "\u00a0"),
    rule(String.raw` (?=(?:bi|mil?)(?!\p{L}))(?<=\p{Sc}\u00a0[\d.,]+ )`, "\u00a0"),
    // "1º de julho"
    rule(String.raw`1(?= de (?:jan|fev|mar|abr|mai|jun|jul|ago|set|out|nov|dez))(?<=(?<![\d.,])1)`, "1º"),
  ],
  pl: [
    scores(":"),
    seasons,
    // "3,6 mln €"
    rule(String.raw` (?=(?:mld|mln|tys\.) )(?<=\d )`, "\u00a0"),
    rule(String.raw` (?=\p{Sc}|zł)(?<=(?:mld|mln|tys\.) )`, "\u00a0"),
    // a word of one letter never ends a line
    rule("([aiouwzAIOUWZ]) (?=[^ ])(?<=(?<![\\p{L}\\p{N}.,&;'’-])[aiouwzAIOUWZ] )", "$1\u00a0"),
  ],
  ja: [
    rule("(?<=[。！？]): ", ""),
    rule(`: ${notEnglish(":")}`, "："),
    rule(`, ${notEnglish(",")}`, "、"),
    rule("(?<=です|ます|せん|した); ", "。"),
    rule(`; ${notEnglish(";")}`, "／"),
    rule("(?<=[ぁ-ヿ一-龥々）」]|\\d-\\d+)\\.(?=[\\s<]|$)", "。"),
    // "48,754人"
    rule(" (?=人|クラブ)(?<=\\d(?:</b>)? )", ""),
    // but "6 (1)"
    rule(" ?\\((?<!\\d \\((?=\\d+\\)))", "（"),
    rule("\\)(?<!\\d \\(\\d+\\))", "）"),
    rule(`([、。！？：）」])${tags} +(?=[\\p{L}\\p{N}<「（])`, "$1$2"),
  ],
  ko: [
    rule(" \\((?<=[\\p{L}\\p{N}>] \\()", "("),
    // "48,754명", "14경기"
    rule(" (?=(?:명|개 클럽|경기)(?!\\p{L}))(?<=[ >,]\\d+(?:</b>)? )", ""),
    // "왼발", but "왼쪽 발목"
    rule("쪽 (?=발(?!목))(?<=[왼른]쪽 )", ""),
    // "약 78%"
    rule(" (?=\\d)(?<=(?<!\\p{L})약 )", "\u00a0"),
  ],
};

const fixArticles: Readonly<Partial<Record<UiLanguage, (text: string) => string>>> = {
  de: fixGermanArticles,
  pt: fixPortugueseArticles,
};

/** A text or markup with the blanks, marks and vowels that the language asks for. */
export function punctuate(text: string, language: UiLanguage = currentLanguage()): string {
  let written = fixArticles[language]?.(text) ?? text;
  for (const each of rules[language] ?? []) written = written.replace(...each);
  return written;
}

/**
 * As it is set in type. Whatever reaches the page passes through here, so dictionaries and code write plain blanks,
 * commas, colons and brackets between their pieces.
 */
export function typeset(text: string, language?: UiLanguage): string {
  return punctuate(
    text
      .replace(...years)
      .replace(...counted)
      .replace(...expectedGoals)
      .replace(...dots),
    language,
  ).replace(...wholeScores);
}
