/*
 * Builds the pools of first names and surnames for invented players, and tells whether a full name
 * is barred. Each pool joins two space-separated lists into one array. The lists turkishFirstNames
 * and turkishSurnames serve twice: they open the general pools and close the Turkish ones. Barred
 * names are held as folded hashes, so a name goes through the same folding before it is looked up.
 */
import { foldedNameHash } from "./hashes.ts";

// The order of every table fixes what a seed draws.

const turkishFirstNames =
  "Mehmet Mustafa Ahmet Ali Emre Burak Hakan Kerem Yusuf Ömer Onur Serkan Barış Tolga Volkan Cem Deniz Umut Okan Sinan";
const moreTurkishFirstNames =
  "Arda Berk Çağlar Doruk Efe Furkan Gökhan Halil İlker Kaan Levent Mert Murat Oğuz Ozan Selim Taylan Tuna Yiğit Enes";
const otherFirstNames =
  "João Álvaro Matteo Étienne Lukas Søren Jakub Tomáš Miloš Luka András Andrei Nikos Ruben Kwame Moussa Ousmane Emeka Ibrahima Seydou";
const turkishSurnames =
  "Yılmaz Kaya Demir Çelik Şahin Yıldız Öztürk Aydın Arslan Doğan Kılıç Bilgin Kurt Özdemir Polat Tekin Aksoy Güneş Korkmaz Yavuz";
const moreTurkishSurnames =
  "Acar Bayrak Çetin Duman Ergin Gürbüz Işık Karaca Keskin Özkan Sarı Taş Tuncer Uçar Ünal Yalçın Bozkurt Akın Toprak Erdem";
const otherSurnames =
  "Meireles Navarro Marchetti Moreau Lindner Haugen Wójcik Novotný Petrović Horvat Szabó Ionescu Papadakis Verhoeven Mensah Okafor Badji Kaboré Sawadogo Ndour";

/**
 * SeededRandom.pick takes the index floor(u * length). With 40 names, u = 0.5 gives index 20,
 * which is "João" here but "Mehmet" in turkishFirstNamePool, so adding or moving a name changes
 * what old seeds yield.
 */
export const firstNamePool: readonly string[] = words(turkishFirstNames, otherFirstNames);
export const surnamePool: readonly string[] = words(turkishSurnames, otherSurnames);
export const turkishFirstNamePool: readonly string[] = words(moreTurkishFirstNames, turkishFirstNames);
export const turkishSurnamePool: readonly string[] = words(moreTurkishSurnames, turkishSurnames);

/**
 * Splits at each single space: a doubled space, or one at either end of a list, would put an empty
 * name into the pool.
 */
function words(...lists: string[]): string[] {
  return lists.join(" ").split(" ");
}

/** Names of well-known people, kept as hashes only. */
const blockedNameHashes: ReadonlySet<number> = new Set([
  47984, 341012, 467002, 574636, 601557, 1444978, 1548235, 2100470, 2105365, 2501101, 2653564, 2763049,
  2772557, 2852966, 3460108, 3772696, 3809698, 3974820, 4147371, 4911118, 4968148, 5402274, 5455820, 5557557,
  5634879, 6087190, 6306165, 6444748, 6461148, 6957931, 7536365, 7702396, 7914277, 8081233, 8558673, 8567088,
  8672352, 9179828, 9191929, 9717125, 10308114, 10604213, 11248421, 11265891, 11644866, 11807790, 12109759,
  12115590, 12586159, 12880658, 13021184, 13637957, 13660982, 14143417, 14464196, 14493152, 14627602,
  15525900, 15870588, 16343384, 16441735, 16479239,
]);

/** Whether no invented player may bear this full name. */
export function isBlockedName(name: string, ...more: readonly (readonly number[] | undefined)[]): boolean {
  const hash = foldedNameHash(name);
  // The caller may bring further hash lists; an undefined one counts as empty.
  return blockedNameHashes.has(hash) || more.some((hashes) => hashes?.includes(hash));
}
