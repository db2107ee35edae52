/** What stands in place of "il", and what follows the stem of "del", "al", "dal", "nel" and "sul". */
type Article = readonly [il: string, joined: string];

const words = (list: string) => new RegExp(`^(?:${list.trim().replace(/,\s+/g, "|")})(?!\\p{L})`, "u");

/** The first that fits; every other name takes "il", as clubs do unless people say otherwise. */
const articles: readonly (readonly [names: RegExp, article: Article | undefined])[] = [
  [
    words(`Andorra, Anguilla, Antigua, Aruba, Barbados, Capo Verde, Cipro, Cuba, Curaçao, Dominica, El Salvador, Gibilterra,
      Gibuti, Grenada, Guam, Haiti, Hong Kong, Israele, Macao, Malta, Mauritius, Montserrat, Portorico, Saint Kitts,
      Saint Lucia, Saint Vincent, Samoa, San Marino, São Tomé, Singapore, Tahiti, Taipei, Timor Est, Tonga, Trinidad,
      Vanuatu`),
    undefined,
  ],
  [words("Stati Uniti, Emirati Arabi Uniti"), ["gli ", "gli "]],
  [words("Paesi"), ["i ", "i "]],
  [words("Bahamas, Bermuda, Comore, Figi, Filippine, Isole, Maldive, Seychelles"), ["le ", "lle "]],
  [
    words(`Bielorussia, Bolivia, Bosnia, Bulgaria, Cambogia, Cechia, Cina, Colombia, Corea, Costa, Croazia, Danimarca,
      Finlandia, Francia, Georgia, Germania, Giamaica, Giordania, Grecia, Guinea, Guyana, Lettonia, Liberia, Libia,
      Lituania, Macedonia, Malaysia, Mauritania, Moldavia, Mongolia, Namibia, Nigeria, Norvegia, Nuova, Palestina, Papua,
      Polonia, Repubblica, Romania, Russia, Scozia, Serbia, Sierra, Siria, Slovacchia, Slovenia, Somalia, Spagna, Svezia,
      Svizzera, Tanzania, Thailandia, Tunisia, Turchia, Zambia,
      Città, Collegiata, Cremonese, Dinamo, Dora, Fiorentina, Garisenda, Ghirlandina, Gran Madre, Juventus, Lanterna, Lazio,
      Lokomotiv, Malatestiana, Porta, Pro, Reggiana, Reggina, Roma, Salernitana, Sampdoria, SS, SSC, Stella, Virtus`),
    ["la ", "lla "],
  ],
  // "l'Empoli", "l'Hajduk", and "l'FC" after the letters' names
  [/^[AEIOUÀ-ÆÈ-ÏÒ-ÖØ-Üİ][\p{Ll}'’-]|^H\p{Ll}|^[AEFHILMNORSUX]\p{Lu}{1,2}(?!\p{L})/u, ["l'", "ll'"]],
  [/^(?:S[^\p{Lu}aeiouyà-üāīō .'-]|[ZŽŻŹXŠŞŚ]\p{Ll}|Y[aeiou]|Ps|Gn)/u, ["lo ", "llo "]],
];

const beforeName = /(?<!\p{L})(?:([Ii])|([Aa]|[Dd][ae]|[Nn]e|[Ss]u))l $/u;

/**
 * Dictionaries write "il" before every name: "Il {club} batte il {opponent}", "i tifosi del {club}". This is what stands
 * before a slot, with the article that the name in it takes.
 */
export function fitItalianArticle(before: string, name: string): string {
  return before.replace(beforeName, (written, il: string, stem: string) => {
    const found = articles.find(([names]) => names.test(name));
    if (!found) return written;
    const [alone, joined] = found[1] ?? ["", " "];
    if (il) return il === "I" ? alone.charAt(0).toUpperCase() + alone.slice(1) : alone;
    return (found[1] ? stem : stem.replace(/e$/, "i").replace(/^ni/, "in").replace(/^Ni/, "In")) + joined;
  });
}
