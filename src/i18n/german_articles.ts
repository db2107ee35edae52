/*
 * Puts the German definite article before club names that take one. A name is sorted by its
 * opening abbreviation into masculine, feminine or neither, and articleOf turns that into the
 * article for the wanted case. One entry point handles a single name, the other scans finished
 * text for prepositions standing right before such a name.
 */
import { resolveDualText } from "./markers.ts";

/** What stands for "der" and its cases before names like "TSG Steinsberg". */
const feminine = { der: "die", des: "der", dem: "der", den: "die" } as const;

type Article = keyof typeof feminine;

/**
 * The order of the words does not matter: what follows each list in a pattern forces "AC" to give
 * way to "ACF" where that is written.
 */
const anyOf = (words: string) => `(?:${words.trim().replace(/\s+/g, "|")})`;

const masculineNames = [
  `(?:\\d\\. )?${anyOf(`AC ACF ACS AFC AFK AK AO ASK BFC BSC BV CA CD CE CF CFR CR CS CSC CSD CSM DFK DSC DSV EC FBC FC FK
    FKS FSV GC GD GFK GKS GNK GS HNK HŠK IFK KF KFC KRC KS KSC KSV KV KVC MFK MKS MŠK MSV ND NK NŠ OFK OGC OKS OSC PAS RC RCD
    RFC RKS RSC SC SCR SFC SK SKU SKV SSC SSV SV ŠK TSV TuS VfB VfL VfR WKS`)} [\\p{Lu}\\d]`,
  // "First Kahlenberg FC"
  `${anyOf("First Berliner Chemnitzer Grazer Hamburger Karlsruher Wiener Wuppertaler")} [\\p{L} ]*\\p{Lu}{2}(?!\\p{L})`,
].join("|");
const feminineNames = `${anyOf("AJ AS SD SG SpVg SpVgg TSG UC UD UE US WSG")} [\\p{Lu}\\d]`;

/** All others stand alone: "Eintracht Okeraue", "Getafe". */
const namesWithArticle = new RegExp(`^(?:(${masculineNames})|${feminineNames})`, "u");

/** With the article that fits the name, in the case of the one given; a capital begins a sentence. */
export function withGermanArticle(name: string, article: string): string {
  const small = article.toLowerCase() as Article;
  // "des Getafe" would be wrong, so a name without an article takes "von"; in the other cases it
  // comes back unchanged.
  const alone = small === "des" ? "von" : undefined;
  // The pattern is anchored at the start, so markers and leading tags must go first. Only this
  // copy loses them.
  const word = articleOf(resolveDualText(name, "de").replace(/^(?:<[^<>]*>)+/, ""), small) ?? alone;
  if (!word) return name;
  return `${small === article ? word : word.charAt(0).toUpperCase() + word.slice(1)} ${name}`;
}

function articleOf(name: string, article: Article): string | undefined {
  const found = namesWithArticle.exec(name);
  return found ? (found[1] ? article : feminine[article]) : undefined;
}

const cases: Readonly<Record<string, Article>> = {
  gegen: "den",
  für: "den",
  über: "den",
  um: "den",
  durch: "den",
  ohne: "den",
  auf: "den",
  an: "den",
  bei: "dem",
  mit: "dem",
  von: "dem",
  zu: "dem",
  aus: "dem",
  nach: "dem",
  vor: "dem",
  hinter: "dem",
  neben: "dem",
};

const joined: Readonly<Record<string, string>> = {
  "bei dem": "beim",
  "von dem": "vom",
  "zu dem": "zum",
  "zu der": "zur",
};

/**
 * Both cases of the first letter are spelled out, because an "i" flag would also let \p{Lu} match
 * small letters.
 */
const preposition = Object.keys(cases)
  .map((word) => `[${word.charAt(0)}${word.charAt(0).toUpperCase()}]${word.slice(1)}`)
  .join("|");
/**
 * The name is only looked at, not consumed. The last lookahead skips matches inside a tag or a
 * style element.
 */
const beforeName = new RegExp(
  `(?<!\\p{L})(${preposition}) ((?:<[^<>]*>)*)(?=(${masculineNames}|${feminineNames}))(?![^<>]*(?:>|</style))`,
  "gu",
);

/** Dictionaries write only the preposition before a name: "gegen {opponent}", "geht zu {club}". */
export function fixGermanArticles(text: string): string {
  return text.replace(beforeName, (_, before: string, tags: string, name: string) => {
    const small = before.toLowerCase();
    const article = articleOf(name, cases[small]!)!;
    const words = joined[`${small} ${article}`] ?? `${small} ${article}`;
    // "Zu TSG Steinsberg": "dem" becomes "der", "zu der" joins to "zur", and the written "Z" is
    // kept: "Zur TSG Steinsberg".
    return `${before.charAt(0)}${words.slice(1)} ${tags}`;
  });
}
