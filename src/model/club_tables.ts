/** A club of the registry: the clubs of the Turkish pyramid below, and those that the world's files add. */
export interface BuiltInClub {
  /** a slug; clubs of the world carry their country before it: "alb.dinamo-city" */
  id: string;
  /**
   * Not fixed: applyClubRenames overwrites it in place on the built-in records, and an empty new
   * name falls back to the table's. The registry copies the table's names when it loads, so
   * builtInClubName can still return them.
   */
  name: string;
  /**
   * Three capital letters in the rows below, Turkish ones such as İ and Ğ included, though the
   * type accepts any text. A rename that gives only the name leaves this at its table value.
   */
  short: string;
  /**
   * In the rows below this is the province, not the town: "bodrum" has Muğla and "alanyaspor" has
   * Antalya. Renames don't touch it.
   */
  city: string;
  /** shirt, then trim; "#" and six hex digits */
  colors: [string, string];
  /** strength on the 1 to 20 scale of players; a career keeps it up to date */
  level: number;
  /** only below the second tier */
  tier?: number;
}

/**
 * The order matters: the labels are only documentation, and six strings stand side by side, so
 * swapping name and short or main and trim still compiles. The tier has no place here because
 * clubsOf adds it for a whole table.
 */
type ClubRow = [
  id: string,
  name: string,
  short: string,
  city: string,
  main: string,
  trim: string,
  level: number,
];

// A new career's leagues stand in the order of these rows.

export const topTierClubs: readonly BuiltInClub[] = clubsOf([
  ["besiktas", "Dolmabahçe SK", "DOL", "İstanbul", "#141414", "#f4f4f4", 12.9],
  ["galatasaray", "Florya SK", "FLO", "İstanbul", "#a90432", "#fdb912", 13.6],
  ["fenerbahce", "Kadıköy SK", "KAD", "İstanbul", "#0a2d6e", "#ffe000", 13.4],
  ["trabzonspor", "Karadeniz FK", "KAR", "Trabzon", "#7b1e3c", "#6cb4e4", 12.9],
  ["basaksehir", "İkitelli FK", "İKİ", "İstanbul", "#f26522", "#0b2341", 12.5],
  ["samsunspor", "Canik FK", "CAN", "Samsun", "#e30613", "#ffffff", 11.9],
  ["goztepe", "Güzelyalı SK", "GÜZ", "İzmir", "#ffd200", "#c8102e", 11.9],
  ["kasimpasa", "Haliç SK", "HAL", "İstanbul", "#1d2c5b", "#ffffff", 11.4],
  ["eyupspor", "Alibeyköyspor", "ALB", "İstanbul", "#5b2c83", "#fdd20a", 11.4],
  ["genclerbirligi", "Ulus Gençlik", "ULS", "Ankara", "#d2102b", "#111111", 11.4],
  ["konyaspor", "Meramspor", "MER", "Konya", "#00843d", "#ffffff", 11.8],
  ["alanyaspor", "Kızılkule SK", "KZK", "Antalya", "#f47b20", "#004d2a", 11.6],
  ["kocaelispor", "İzmit FK", "İZM", "Kocaeli", "#009a44", "#111111", 11.5],
  ["gaziantep", "Antep Gücü", "ANG", "Gaziantep", "#e1251b", "#111111", 11.6],
  ["rizespor", "Kaçkarspor", "KAÇ", "Rize", "#00a859", "#0b2a5a", 11.8],
  ["erzurumspor", "Palandökenspor", "PAL", "Erzurum", "#1b75bc", "#ffffff", 11.4],
  ["amedspor", "Dicle FK", "DİC", "Diyarbakır", "#00843d", "#c8102e", 11.4],
  ["corum", "Hitit FK", "HİT", "Çorum", "#c8102e", "#ffffff", 11.6],
]);

/**
 * Levels run down from 11.3 to 10.4, just under the top tier's lowest of 11.4. No tier is passed,
 * so these records lack the field, as those of the top tier do; only the array tells the two
 * apart.
 */
export const secondTierClubs: readonly BuiltInClub[] = clubsOf([
  ["kayserispor", "Kocasinanspor", "KCS", "Kayseri", "#ffd200", "#c8102e", 11.3],
  ["antalyaspor", "Kaleiçi SK", "KLÇ", "Antalya", "#e30613", "#ffffff", 11.2],
  ["karagumruk", "Edirnekapı SK", "EDİ", "İstanbul", "#c8102e", "#111111", 11.1],
  ["bursaspor", "Uludağspor", "ULU", "Bursa", "#00a651", "#ffffff", 11.1],
  ["sivasspor", "Kızılırmakspor", "KZL", "Sivas", "#e2001a", "#ffffff", 11],
  ["igdir", "Aras FK", "ARS", "Iğdır", "#008c45", "#ffffff", 11],
  ["bodrum", "Halikarnas FK", "HLK", "Muğla", "#00843d", "#ffffff", 10.9],
  ["kecioerengucu", "Etlik Gücü", "ETL", "Ankara", "#7b4fa0", "#ffffff", 10.9],
  ["bandirmaspor", "Kapıdağspor", "KPD", "Balıkesir", "#7a1e2e", "#ffffff", 10.9],
  ["sariyer", "Büyükdere SK", "BÜY", "İstanbul", "#1d2c5b", "#ffffff", 10.8],
  ["batman", "Raman SK", "RAM", "Batman", "#c8102e", "#ffffff", 10.8],
  ["mardin", "Dara FK", "DAR", "Mardin", "#e4002b", "#0b1a3a", 10.7],
  ["manisa", "Spil FK", "SPİ", "Manisa", "#141414", "#f4f4f4", 10.7],
  ["pendikspor", "Kurtköyspor", "KUR", "İstanbul", "#e30613", "#ffffff", 10.7],
  ["muglaspor", "Menteşespor", "MNT", "Muğla", "#1a7f3c", "#ffffff", 10.6],
  ["erokspor", "Davutpaşa SK", "DAV", "İstanbul", "#007a3d", "#ffd200", 10.6],
  ["vanspor", "Akdamarspor", "AKD", "Van", "#d71920", "#111111", 10.6],
  ["umraniyespor", "Dudullu SK", "DUD", "İstanbul", "#d0021b", "#ffffff", 10.5],
  ["istanbulspor", "Esenyurt FK", "ESY", "İstanbul", "#ffd700", "#111111", 10.5],
  ["boluspor", "Abantspor", "ABA", "Bolu", "#d2232a", "#ffffff", 10.4],
]);

/**
 * Raw rows, since the tier is added when lowerTierClubs is built. That happens while the module
 * loads, so these constants have to stand above it. Levels lie between 9 and 9.6, under the 10
 * that clubLevelOrDefault gives an unknown club.
 */
const thirdTier: ClubRow[] = [
  ["musspor", "Kurtikspor", "KRT", "Muş", "#d3202d", "#0f7a3a", 9.1],
  ["elazigspor", "Harput FK", "HRP", "Elazığ", "#7a1230", "#ffffff", 9.5],
  ["aliaga", "Kyme FK", "KYM", "İzmir", "#1b75bc", "#ffd200", 9.2],
  ["adana01", "Tepebağ FK", "TEP", "Adana", "#f37021", "#ffffff", 9.3],
  ["istiklalspor", "Ahırdağıspor", "AHR", "Kahramanmaraş", "#c8102e", "#ffffff", 9.2],
  ["sanliurfaspor", "Göbeklitepe SK", "GÖB", "Şanlıurfa", "#ffd200", "#00843d", 9.5],
  ["isparta32", "Davrazspor", "DVZ", "Isparta", "#d4276b", "#0b6b3a", 9.3],
  ["ankaragucu", "Cebeci Gücü", "CEB", "Ankara", "#ffe600", "#0a1f5c", 9.6],
  ["gebzespor", "Eskihisar SK", "ESH", "Kocaeli", "#14285a", "#f4f4f4", 9.1],
  ["inegolspor", "Oylatspor", "OYL", "Bursa", "#9b1b30", "#111111", 9.2],
  ["iskenderunspor", "Amanos FK", "AMN", "Hatay", "#f47b20", "#0b2341", 9.4],
  ["menemen", "Dumanlıdağ FK", "DUM", "İzmir", "#ffd200", "#0a2d6e", 9.3],
  ["yenicarsi", "Kuledibi SK", "KLD", "İstanbul", "#111111", "#c8102e", 9.1],
  ["ademirspor", "Vardaspor", "VRD", "Adana", "#4aa3df", "#0b2a5a", 9.6],
  ["ankaraspor", "Eymir SK", "EYM", "Ankara", "#0057b8", "#ffffff", 9.3],
  ["aksaray", "Ihlaraspor", "IHL", "Aksaray", "#00843d", "#ffffff", 9.2],
  ["erzincanspor", "Girlevikspor", "GİR", "Erzincan", "#d2102b", "#111111", 9.2],
  ["trabzon1461", "Ganita FK", "GNT", "Trabzon", "#6cb4e4", "#7b1e3c", 9.3],
  ["arnavutkoy", "Durusu FK", "DRS", "İstanbul", "#f26522", "#111111", 9],
  ["kastamonuspor", "Ilgazspor", "ILG", "Kastamonu", "#14532d", "#d9a441", 9.1],
  ["kutahyaspor", "Germiyanspor", "GRM", "Kütahya", "#1d4f91", "#40c1c7", 9.1],
  ["sebatspor", "Hıdırnebi SK", "HID", "Trabzon", "#e30613", "#ffffff", 9.1],
  ["kafkasspor", "Boğazova FK", "BOĞ", "Bursa", "#f4f4f4", "#006b3f", 9],
  ["bingolspor", "Yüzenada FK", "YÜZ", "Bingöl", "#0b2a5a", "#f47b20", 9.1],
  ["corluspor", "Ganos SK", "GNS", "Tekirdağ", "#5a1846", "#f4d35e", 9.2],
  ["orduspor52", "Boztepespor", "BOZ", "Ordu", "#6a2c91", "#ffffff", 9.2],
  ["serikspor", "Aspendos FK", "ASP", "Antalya", "#0098c8", "#ffffff", 9.5],
  ["sakaryaspor", "Sapancaspor", "SAP", "Sakarya", "#00843d", "#111111", 9.6],
  ["kirklarelispor", "Dupnisa FK", "DUP", "Kırklareli", "#1e8e3e", "#f7e017", 9.2],
  ["somaspor", "Darkalespor", "DRK", "Manisa", "#1a1a1a", "#f2a900", 9],
  ["karacabey", "Uluabatspor", "ULB", "Bursa", "#d71920", "#1d2c5b", 9],
  ["fethiyespor", "Kayaköyspor", "KYK", "Muğla", "#00a3a1", "#0b2341", 9.3],
];

/**
 * Levels lie between 8.4 and 8.9, so even the strongest club here starts below the third tier's
 * weakest at 9. The rows aren't sorted by level.
 */
const fourthTier: ClubRow[] = [
  ["bitlis", "Süphanspor", "SÜP", "Bitlis", "#1b75bc", "#ffffff", 8.6],
  ["karsiyaka", "Bostanlı SK", "BOS", "İzmir", "#00843d", "#d3202d", 8.9],
  ["adaletgucu", "Beytepe Gücü", "BEY", "Ankara", "#7a1230", "#f2c230", 8.5],
  ["karakopru", "Maşuk FK", "MAŞ", "Şanlıurfa", "#f47b20", "#111111", 8.6],
  ["mazidagi", "Zinciriye SK", "ZİN", "Mardin", "#d8a640", "#2a1a12", 8.5],
  ["agri", "İshakpaşa FK", "İSH", "Ağrı", "#c45a1e", "#f4f4f4", 8.5],
  ["mersiniy", "Soli İY", "SOL", "Mersin", "#000080", "#ff4040", 8.7],
  ["pazarspor", "Fırtınaspor", "FIR", "Rize", "#3aa6dd", "#0d3b66", 8.6],
  ["etimesgut", "Eryaman SK", "ERY", "Ankara", "#f4f4f4", "#e4002b", 8.7],
  ["duzcespor", "Eftenispor", "EFT", "Düzce", "#c8102e", "#1b4fa0", 8.6],
  ["balikesirspor", "Zağnos SK", "ZAĞ", "Balıkesir", "#e30613", "#ffffff", 8.8],
  ["yildirim", "Irgandı SK", "IRG", "Bursa", "#00843d", "#ffffff", 8.5],
  ["eskanadolu", "Porsuk FK", "POR", "Eskişehir", "#ffd200", "#111111", 8.4],
  ["sumerbey", "Pamukkale FK", "PAM", "Denizli", "#f4f4f4", "#3fb8c4", 8.6],
  ["golcukspor", "Değirmendere SK", "DEĞ", "Kocaeli", "#0b2341", "#ffd200", 8.5],
  ["sinopspor", "İnceburunspor", "İNC", "Sinop", "#ffd200", "#c8102e", 8.4],
  ["silivrispor", "Gümüşyaka SK", "GÜM", "İstanbul", "#1c2b4a", "#c9ced6", 8.6],
  ["ayvalikgucu", "Cunda Gücü", "CUN", "Balıkesir", "#6f7d1e", "#f7f3e3", 8.5],
  ["karabukiy", "Yenice İY", "YNC", "Karabük", "#c8102e", "#ffffff", 8.5],
  ["yesilyurt", "Arslantepespor", "ARL", "Malatya", "#f2921d", "#7a1230", 8.7],
  ["eskisehirspor", "Odunpazarı FK", "ODU", "Eskişehir", "#e8090b", "#111111", 8.9],
  ["erciyes38", "Gesi SK", "GES", "Kayseri", "#2e7d32", "#6a1b4d", 8.5],
  ["orduspor67", "Yason FK", "YAS", "Ordu", "#6a2c91", "#f4f4f4", 8.7],
];

/**
 * A row added here gets tier 5 with no further change, but its id must be new across all the
 * tables: the registry's map would keep only the last record of a repeated id, while builtInClubs
 * would list both.
 */
const fifthTier: ClubRow[] = [
  ["zapspor", "Cilospor", "CİL", "Hakkari", "#0f7a3a", "#ffd200", 8.3],
  ["kars36", "Ani FK", "ANİ", "Kars", "#008000", "#ffffff", 8.2],
];

/**
 * One flat list in tier order. The registry holds these same objects, so a level or name changed
 * through it shows here too; readonly protects only the array, not the records in it.
 */
export const lowerTierClubs: readonly BuiltInClub[] = [
  ...clubsOf(thirdTier, 3),
  ...clubsOf(fourthTier, 4),
  ...clubsOf(fifthTier, 5),
];

/**
 * A function declaration is hoisted, which lets the tables above call it while the module loads; a
 * const arrow in this place would throw there.
 */
function clubsOf(rows: ClubRow[], tier?: number): BuiltInClub[] {
  return rows.map(([id, name, short, city, main, trim, level]) => {
    // The two colour columns become one pair, shirt first: the row of "bitlis" gives colors
    // ["#1b75bc", "#ffffff"] and level 8.6, and the call then adds tier 4.
    const club: BuiltInClub = { id, name, short, city, colors: [main, trim], level };
    // Without a tier the key is left out rather than set to undefined. A tier of 0 would count as
    // none as well.
    return tier ? { ...club, tier } : club;
  });
}
