const turkishDatives = ["sıfıra", "bire", "ikiye", "üçe", "dörde", "beşe", "altıya", "yediye"];
const turkishOrdinals = [
  "",
  "ilk",
  "ikinci",
  "üçüncü",
  "dördüncü",
  "beşinci",
  "altıncı",
  "yedinci",
  "sekizinci",
  "dokuzuncu",
  "onuncu",
];
const englishNumbers = [
  "zero",
  "one",
  "two",
  "three",
  "four",
  "five",
  "six",
  "seven",
  "eight",
  "nine",
  "ten",
];

/** The lead to which a goal raises or cuts the score: "farkı ikiye çıkarıyor". */
export function turkishDativeNumber(number: number): string {
  return turkishDatives[number] ?? `${number} farka`;
}

/** Empty for 0. */
export function turkishOrdinal(number: number): string {
  return turkishOrdinals[number] ?? `${number}.`;
}

export function englishNumberWord(number: number): string {
  return englishNumbers[number] ?? String(number);
}
