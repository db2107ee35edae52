/** Articles of a name, alone and joined: "a" and "da, à, na, pela"; `undefined` for names that take none. */
type Ending = "a" | "os" | "as" | undefined;

/**
 * Turns a comma-separated list, line breaks included, into one pattern for the start of a name. No
 * letter or hyphen may follow, so "Guiné" does not take "Guiné-Bissau", but further words may:
 * "Ilhas" covers "Ilhas Faroé". Entries go in unescaped.
 */
const words = (list: string) => new RegExp(`^(?:${list.trim().replace(/,\s+/g, "|")})(?![\\p{L}-])`, "u");

/** The first that fits; every other name takes "o", as clubs do unless people say otherwise. */
const endings: readonly (readonly [names: RegExp, ending: Ending])[] = [
  [
    words(`Andorra, Angola, Antígua, Aruba, Bangladesh, Barbados, Belize, Botsuana, Burquina Faso, Cabo Verde, Camarões, Chipre,
      Cuba, Curaçao, Djibuti, El Salvador, Essuatíni, Fiji, Gana, Gibraltar, Guam, Honduras, Hong Kong, Israel, Liechtenstein,
      Luxemburgo, Macau, Madagascar, Malta, Mianmar, Mônaco, Moçambique, Montenegro, Montserrat, Omã, Papua-Nova Guiné, Porto Rico,
      Portugal, Ruanda, Samoa, San Marino, Santa Lúcia, São Cristóvão e Névis, São Tomé e Príncipe, São Vicente e Granadinas,
      Serra Leoa, Singapura, Taipé, Timor-Leste, Tonga, Trinidad e Tobago, Uganda, Vanuatu`),
    undefined,
  ],
  [words("Emirados Árabes Unidos, Estados Unidos"), "os"],
  [words("Bahamas, Bermudas, Comores, Filipinas, Ilhas, Maldivas, Seicheles"), "as"],
  [
    words(`África do Sul, Albânia, Alemanha, Anguila, Arábia Saudita, Argélia, Argentina, Armênia, Austrália, Áustria, Bélgica, Bielorrússia,
      Bolívia, Bósnia, Bulgária, China, Colômbia, Coreia, Costa do Marfim, Costa Rica, Croácia, Dinamarca, Dominica, Eritreia,
      Escócia, Eslováquia, Eslovênia, Espanha, Estônia, Etiópia, Finlândia, França, Gâmbia, Geórgia, Grécia, Guatemala, Guiana,
      Guiné, Guiné-Bissau, Holanda, Hungria, Índia, Indonésia, Inglaterra, Irlanda, Islândia, Itália, Jamaica, Jordânia,
      Letônia, Libéria, Líbia, Lituânia, Macedônia, Malásia, Mauritânia, Moldávia, Mongólia, Namíbia, Nicarágua, Nigéria,
      Noruega, Nova Caledônia, Nova Zelândia, Palestina, Polônia, RD Congo, República, Romênia, Rússia, Sérvia, Síria, Somália,
      Suécia, Suíça, Tailândia, Tanzânia, Tchéquia, Tunísia, Turquia, Ucrânia, Venezuela, Zâmbia,
      Atalanta, Chapecoense, Città Alta, Collegiata, Cremonese, Dora Riparia, Ferroviária, Fiorentina, Garisenda, Ghirlandina,
      Internazionale, Juventus, Lanterna, Lazio, Malatestiana, Ponte Preta, Portuguesa, Reggiana, Roma, Salernitana, Sampdoria,
      Udinese, Virtus`),
    "a",
  ],
];

/**
 * Finds an article, alone or joined to a preposition, before a capitalised name, with tags allowed
 * between them. The name is only looked at, not consumed. The last part refuses a match inside a
 * tag or in the text of a style element.
 */
const beforeName =
  /(?<!\p{L})(O|o|[Dd]o|[Nn]o|[Aa]o|[Pp]elo) ((?:<[^<>]*>)*)(?=(\p{Lu}[^<>]{0,30}))(?![^<>]*(?:>|<\/style))/gu;

/**
 * Has no entry for "o": without its article nothing is left of that word.
 */
const plain: Readonly<Record<string, string>> = { do: "de", no: "em", ao: "a", pelo: "por" };

/** Dictionaries write "o" before every name: "O {club} vence o {opponent}", "a torcida do {club}". */
export function fixPortugueseArticles(text: string): string {
  return text.replace(beforeName, (written, article: string, tags: string, name: string) => {
    const found = endings.find(([names]) => names.test(name));
    // Names in no list are masculine singular, which is how the text is already written.
    if (!found) return written;
    const small = article.toLowerCase();
    const ending = found[1];
    const word = ending ? joined(small, ending) : plain[small];
    // "O Portugal" becomes "Portugal": article and space go, the tags stay.
    if (!word) return tags;
    // A capital is carried over: "Do Turquia" becomes "Da Turquia".
    return `${small === article ? word : word.charAt(0).toUpperCase() + word.slice(1)} ${tags}`;
  });
}

function joined(article: string, ending: "a" | "os" | "as"): string {
  // Elsewhere the final "o" is swapped, as in "pelo" to "pela". "ao" would give "aa" that way, so
  // it becomes "à", "às" or "aos" here.
  if (article === "ao") return ending === "os" ? "aos" : ending.replace("a", "à");
  return article.slice(0, -1) + ending;
}
