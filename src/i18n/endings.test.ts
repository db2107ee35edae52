/*
 * Pins down the grammar that is fitted to names known only at run time: Turkish case endings,
 * Korean particles, and Italian and German articles. Most rows are names whose spelling misleads,
 * such as foreign names, abbreviations and numbers, so a change to one rule can break a row that
 * seems unrelated. The German cases and the last Italian ones go through fillSlots, which shows
 * the fitting inside whole sentences.
 */
import { expect, test } from "vitest";
import { fitItalianArticle } from "./italian_articles.ts";
import { fixKoreanParticles } from "./korean_particles.ts";
import { withLanguage } from "./language.ts";
import { fillSlots } from "./translate_with.ts";
import { type TurkishCase, turkishLocativeParticle, turkishSuffix } from "./turkish_suffix.ts";

// Each row lists just the cases it checks. Endings follow the sound and not the letters: "2026"
// ends in "altı" and takes "dan", "100" is "yüz" and takes "ün", "ABD" is spelled out and ends in
// "de". The silent t of "Jacquet" gives "ye", while "Ahmet" gives "e". Names that already end in a
// possessive, such as "Antep Gücü" or "Türkiye Ligi", put an n before the ending: "ne" and not
// "ye".
test.each<[string, Partial<Record<TurkishCase, string>>]>([
  ["Menteşespor", { gen: "un", dat: "a", loc: "da", abl: "dan", ins: "la", acc: "u" }],
  ["Ulus Gençlik", { gen: "in", loc: "te", abl: "ten" }],
  ["Norveç", { loc: "te" }],
  ["Antep Gücü", { gen: "nün", dat: "ne", acc: "nü", loc: "nde" }],
  ["Hacıoğlu", { gen: "nun", dat: "na", acc: "nu", loc: "nda", abl: "ndan" }],
  ["Türkiye Ligi", { dat: "ne", abl: "nden" }],
  ["Kadıköy SK", { gen: "nın", loc: "da" }],
  ["Yerevan FC", { gen: "nin" }],
  ["TSV", { gen: "ın" }],
  ["Petrol", { gen: "ün" }],
  ["Tirana 1950", { gen: "nin" }],
  ["%62", { poss: "si" }],
  ["%55", { possacc: "ini" }],
  ["2026", { abl: "dan" }],
  ["3-1", { lik: "lik" }],
  ["100", { gen: "ün" }],
  ["Philip Enggård", { gen: "un" }],
  ["Soufiane Krätzig", { gen: "in" }],
  ["André", { dat: "ye", ins: "yle" }],
  ["Jimmy Coulibaly", { acc: "yi", loc: "de" }],
  ["Bruce Castle", { acc: "ı", loc: "da" }],
  ["Bradley Moore", { gen: "un", dat: "a" }],
  ["Archie White", { abl: "tan" }],
  ["Liam Kane", { dat: "e" }],
  ["Ben Galloway", { loc: "de" }],
  ["Joe Spencer", { gen: "ın", loc: "da" }],
  ["Tom Devine", { gen: "in", dat: "e" }],
  ["Sam Oakes", { gen: "un", loc: "ta" }],
  ["Ronnie Sykes", { dat: "a" }],
  ["Stanley Park Rovers", { acc: "ı", abl: "tan" }],
  ["Medlock Athletic", { abl: "ten" }],
  ["1. FC Eigelstein", { dat: "a" }],
  ["Faroe Adaları", { abl: "ndan" }],
  ["ABD", { acc: "yi" }],
  ["João Duarte", { acc: "yi" }],
  ["Olympique Fourvière", { dat: "e", acc: "i" }],
  ["Dominique Tessier", { acc: "yi" }],
  ["Asier", { acc: "i" }],
  ["Hugo Jacquet", { dat: "ye" }],
  ["Ahmet", { dat: "e" }],
  ["Hans Frei", { dat: "a" }],
])("the Turkish endings of %s", (name, endings) => {
  // The slice skips the name and the apostrophe: "Türkiye Ligi'ne" has 12 characters before the
  // mark, so `slice(13)` leaves "ne".
  const made = Object.keys(endings).map((turkishCase) => [
    turkishCase,
    turkishSuffix(name, turkishCase as TurkishCase).slice(name.length + 1),
  ]);
  expect(Object.fromEntries(made)).toEqual(endings);
});

test("a marked name takes its ending after the Turkish text", () => {
  // The Turkish half stands between the first two control characters. The result is plain Turkish
  // text, with the marks and the English half gone.
  expect(turkishSuffix("\u0001Türkiye Ligi\u0002Türkiye League\u0003", "dat")).toBe("Türkiye Ligi'ne");
  expect([turkishLocativeParticle("Menteşespor"), turkishLocativeParticle("Gençlik")]).toEqual(["da", "de"]);
});

// The written form holds both variants, and the last sound before it picks one. Numbers count as
// they are read: 10 is "십" and takes "은". "(으)로" treats a final l like a vowel, hence "Arsenal로".
// A bracket after a name is passed over, so "Estafeta (스페인)" follows "Estafeta"; tags and
// quotation marks are passed over too.
test.each([
  ["리그은(는) 리그이(가) 리그(으)로", "리그는 리그가 리그로"],
  ["우승를(을) 우승(으)로", "우승을 우승으로"],
  ["진출이(가) 진출(으)로", "진출이 진출로"],
  ["10은(는) 10(으)로 1,500을(를) 0과(와) 2.5와(과)", "10은 10으로 1,500을 0과 2.5와"],
  ["Arsenal(으)로 Milan은(는) Ried은(는) Málaga를(을)", "Arsenal로 Milan은 Ried는 Málaga를"],
  ["Park이(가) Yook(으)로 Novak이(가)", "Park이 Yook으로 Novak가"],
  ["Athletic은(는) Matić은(는) Hancock이(가) Franck이(가)", "Athletic은 Matić는 Hancock이 Franck가"],
  ["Bennett(으)로 Doyle(으)로 Kane과(와) Simone과(와)", "Bennett으로 Doyle로 Kane과 Simone와"],
  ["Dupont을(를) Grant을(를) Galvão이(가)", "Dupont을 Grant를 Galvão이"],
  ["(우승)은(는) Estafeta (스페인)을(를) 우승(2회)과(와)", "(우승)은 Estafeta (스페인)를 우승(2회)과"],
  ["55%이(가) ₩이(가) R$(으)로 €은(는)", "55%가 ₩이 R$로 €는"],
  ['<b class="x">우승</b>은(는) "리그"은(는)', '<b class="x">우승</b>은 "리그"는'],
  ["우승(이)었다 리그(이)었다 우승(이)다 리그(이)다", "우승이었다 리그였다 우승이다 리그다"],
])("Korean particles of %s", (written, spoken) => {
  expect(fixKoreanParticles(written)).toBe(spoken);
});

test("a particle after nothing stays as written until the line is finished", () => {
  // The slot may still be filled with a name that decides the particle, so both variants must
  // survive. The second argument says that nothing more will come, and the vowel form is taken.
  expect(fixKoreanParticles("{who}은(는)")).toBe("{who}은(는)");
  expect(fixKoreanParticles("은(는)", true)).toBe("는");
});

// Each row holds what becomes of "Il ", " del " and " nel ", joined by "|". The spaces count: an
// elided "dell'" loses the one after it. "Malta" takes no article, so the first form is empty and
// the others become "di" and "in".
test.each([
  ["Brunate", "Il | del | nel "],
  ["Arengario", "L'| dell'| nell'"],
  ["AC Boboli", "L'| dell'| nell'"],
  ["SSC Posillipo", "La | della | nella "],
  ["Stradivari", "Lo | dello | nello "],
  ["Dora Riparia", "La | della | nella "],
  ["Francia", "La | della | nella "],
  ["Paesi Bassi", "I | dei | nei "],
  ["Malta", "| di | in "],
])("the Italian articles of %s", (name, articles) => {
  expect(["Il ", " del ", " nel "].map((before) => fitItalianArticle(before, name)).join("|")).toBe(articles);
});

// The slots name the masculine forms, and the club decides what is written: "TSG" is feminine, so
// "des" becomes "der". "Getafe" takes no article; only the genitive leaves a word, "von".
test.each([
  ["SV Osterdeich", "Der SV Osterdeich, des SV Osterdeich, dem SV Osterdeich, den SV Osterdeich"],
  ["1. FC Humberg", "Der 1. FC Humberg, des 1. FC Humberg, dem 1. FC Humberg, den 1. FC Humberg"],
  ["TSG Steinsberg", "Die TSG Steinsberg, der TSG Steinsberg, der TSG Steinsberg, die TSG Steinsberg"],
  ["<b>Getafe</b>", "<b>Getafe</b>, von <b>Getafe</b>, <b>Getafe</b>, <b>Getafe</b>"],
])("the German articles of %s", (club, articles) => {
  const sentence = "{club:Der}, {club:des}, {club:dem}, {club:den}";
  expect(withLanguage("de", () => fillSlots(sentence, { club }))).toBe(articles);
});

test("an Italian article fits what is filled in, and no part of a name", () => {
  const fill = (text: string, club: string) => withLanguage("it", () => fillSlots(text, { club, n: 8 }));
  // The "del" inside "Torre del Oro" has to stay, though before a vowel the sentence's own article
  // would become "dell'".
  expect(fill("gol del <b>{club}</b>, {club} al {n}", "Torre del Oro")).toBe(
    "gol del <b>Torre del Oro</b>, Torre del Oro al 8",
  );
  // The club's "Al" looks like an Italian article and must not change. The sentence's articles
  // look through the tag to the vowel and keep their own capital or small letter.
  expect(fill("Al {club} e il {club}", "<a>Al Ain</a>")).toBe("All'<a>Al Ain</a> e l'<a>Al Ain</a>");
});
