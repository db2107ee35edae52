/** Of what, and what kind of league: "Puchar Anglii", "II liga angielska". Keyed by the Polish name. */
const forms: Readonly<Record<string, readonly [genitive: string, adjective: string]>> = {
  Albania: ["Albanii", "albańska"],
  Andora: ["Andory", "andorska"],
  Anglia: ["Anglii", "angielska"],
  "Arabia Saudyjska": ["Arabii Saudyjskiej", "saudyjska"],
  Argentyna: ["Argentyny", "argentyńska"],
  Armenia: ["Armenii", "armeńska"],
  Austria: ["Austrii", "austriacka"],
  Azerbejdżan: ["Azerbejdżanu", "azerska"],
  Belgia: ["Belgii", "belgijska"],
  Białoruś: ["Białorusi", "białoruska"],
  "Bośnia i Hercegowina": ["Bośni i Hercegowiny", "bośniacka"],
  Brazylia: ["Brazylii", "brazylijska"],
  Bułgaria: ["Bułgarii", "bułgarska"],
  Chile: ["Chile", "chilijska"],
  Chorwacja: ["Chorwacji", "chorwacka"],
  Cypr: ["Cypru", "cypryjska"],
  Czarnogóra: ["Czarnogóry", "czarnogórska"],
  Czechy: ["Czech", "czeska"],
  Dania: ["Danii", "duńska"],
  Estonia: ["Estonii", "estońska"],
  Finlandia: ["Finlandii", "fińska"],
  Francja: ["Francji", "francuska"],
  Gibraltar: ["Gibraltaru", "gibraltarska"],
  Grecja: ["Grecji", "grecka"],
  Gruzja: ["Gruzji", "gruzińska"],
  Hiszpania: ["Hiszpanii", "hiszpańska"],
  Holandia: ["Holandii", "holenderska"],
  Irlandia: ["Irlandii", "irlandzka"],
  "Irlandia Północna": ["Irlandii Północnej", "północnoirlandzka"],
  Islandia: ["Islandii", "islandzka"],
  Izrael: ["Izraela", "izraelska"],
  Japonia: ["Japonii", "japońska"],
  Kazachstan: ["Kazachstanu", "kazachska"],
  Kolumbia: ["Kolumbii", "kolumbijska"],
  "Korea Południowa": ["Korei Południowej", "koreańska"],
  Kosowo: ["Kosowa", "kosowska"],
  Litwa: ["Litwy", "litewska"],
  Luksemburg: ["Luksemburga", "luksemburska"],
  Łotwa: ["Łotwy", "łotewska"],
  "Macedonia Północna": ["Macedonii Północnej", "macedońska"],
  Malta: ["Malty", "maltańska"],
  Mołdawia: ["Mołdawii", "mołdawska"],
  Niemcy: ["Niemiec", "niemiecka"],
  Norwegia: ["Norwegii", "norweska"],
  Polska: ["Polski", "polska"],
  Portugalia: ["Portugalii", "portugalska"],
  Rosja: ["Rosji", "rosyjska"],
  Rumunia: ["Rumunii", "rumuńska"],
  "San Marino": ["San Marino", "sanmaryńska"],
  Serbia: ["Serbii", "serbska"],
  Słowacja: ["Słowacji", "słowacka"],
  Słowenia: ["Słowenii", "słoweńska"],
  Szkocja: ["Szkocji", "szkocka"],
  Szwajcaria: ["Szwajcarii", "szwajcarska"],
  Szwecja: ["Szwecji", "szwedzka"],
  Turcja: ["Turcji", "turecka"],
  Ukraina: ["Ukrainy", "ukraińska"],
  Urugwaj: ["Urugwaju", "urugwajska"],
  Walia: ["Walii", "walijska"],
  Węgry: ["Węgier", "węgierska"],
  Włochy: ["Włoch", "włoska"],
  "Wyspy Owcze": ["Wysp Owczych", "farerska"],
};

/**
 * Names the cup with the genitive from the table: "Anglia" gives "Puchar Anglii", or "Superpuchar
 * Anglii" for the super cup. A country that isn't in the table can't be declined, so its name
 * stands unchanged in brackets: "Puchar krajowy (Narnia)". Keys must match the Polish country name
 * exactly, capitals and accents included.
 */
export function polishCup(country: string, superCup: boolean): string {
  const cup = superCup ? "Superpuchar" : "Puchar";
  const genitive = forms[country]?.[0];
  return genitive ? `${cup} ${genitive}` : `${cup} krajowy (${country})`;
}

/**
 * Index 0 is the first league, hence `number - 1` below. Past ten the plain number is written:
 * tier 11 gives "11 liga".
 */
const romanNumerals = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];

/** Only in Poland is "I liga" the second one. */
export function polishLeague(country: string, tier: number): string {
  const number = country === "Polska" ? tier - 1 : tier;
  // The test is on `tier`, not `number`: Poland's second tier also has number 1 and must not be
  // called the top league. It also keeps Poland's tier 1, whose number is 0, away from the
  // numerals.
  const league = tier === 1 ? "Najwyższa liga" : `${romanNumerals[number - 1] ?? number} liga`;
  const adjective = forms[country]?.[1];
  // The adjectives are feminine to agree with "liga". Without one the country follows in brackets,
  // as in "II liga (Narnia)".
  return adjective ? `${league} ${adjective}` : `${league} (${country})`;
}
