/** Domestic titles; a missing field means none. */
export interface ClubTitles {
  /**
   * When a club has no titles in builtInClubInfo, clubTitles fills this from the field l of its
   * honours. Zero counts are dropped there, so readers must take a missing field as none and not
   * expect a 0.
   */
  league?: number;
  cup?: number;
  super?: number;
}

/**
 * What is known of a club beyond its honours row. clubTitles looks here first and takes the titles
 * as a whole, without filling gaps from clubHonours: a row with nothing but a cup count reports no
 * league titles, whatever the other table says.
 */
export interface ClubInfo {
  founded: number;
  /**
   * Without this field the club's counts come from clubHonours, as for "istanbulspor", whose
   * single league title stands only there.
   */
  titles?: ClubTitles;
  /** club ids */
  rivals?: readonly string[];
}

/** In the order of the trophy room. */
export const continentalTrophyIds = ["ucl", "uel", "uecl", "cwc", "usc", "lib", "sud", "acl"] as const;

/**
 * Derived from the list above, so a trophy added there is allowed here at once. The "as const" on
 * the list is needed for this: without it the type would widen to any string.
 */
export type ContinentalTrophyId = (typeof continentalTrophyIds)[number];

/**
 * Partial because a club lists just the trophies it has won. Read-only because continentalTitles
 * hands out the stored object itself, not a copy.
 */
export type ContinentalTitles = Readonly<Partial<Record<ContinentalTrophyId, number>>>;

/** League titles, domestic cups, super cups and continental titles up to the summer of 2026. */
export interface ClubHonours {
  /**
   * Becomes league in clubTitles, as c becomes cup and s becomes super: { l: 1, c: 2, s: 1 } turns
   * into { league: 1, cup: 2, super: 1 }.
   */
  l?: number;
  c?: number;
  s?: number;
  /**
   * Kept apart from the domestic counts so that it can be returned as it stands. A club may have
   * this field alone; its domestic titles are then an empty object.
   */
  e?: ContinentalTitles;
}

/** The clubs of the two top Turkish tiers. */
export const builtInClubInfo: ReadonlyMap<string, ClubInfo> = new Map<string, ClubInfo>([
  [
    "besiktas",
    { founded: 1903, titles: { league: 16, cup: 11, super: 10 }, rivals: ["galatasaray", "fenerbahce"] },
  ],
  [
    "galatasaray",
    { founded: 1905, titles: { league: 26, cup: 19, super: 17 }, rivals: ["fenerbahce", "besiktas"] },
  ],
  [
    "fenerbahce",
    {
      founded: 1907,
      titles: { league: 19, cup: 7, super: 10 },
      rivals: ["galatasaray", "besiktas", "trabzonspor"],
    },
  ],
  ["trabzonspor", { founded: 1967, titles: { league: 7, cup: 10, super: 10 }, rivals: ["fenerbahce"] }],
  ["basaksehir", { founded: 1990, titles: { league: 1 } }],
  ["samsunspor", { founded: 1965 }],
  ["goztepe", { founded: 1925, titles: { cup: 2, super: 1 }, rivals: ["karsiyaka"] }],
  ["kasimpasa", { founded: 1921 }],
  ["eyupspor", { founded: 1919 }],
  ["genclerbirligi", { founded: 1923, titles: { cup: 2 }, rivals: ["ankaragucu"] }],
  ["konyaspor", { founded: 1922, titles: { cup: 1, super: 1 } }],
  ["alanyaspor", { founded: 1948 }],
  ["kocaelispor", { founded: 1966, titles: { cup: 2 }, rivals: ["sakaryaspor"] }],
  ["gaziantep", { founded: 1988 }],
  ["rizespor", { founded: 1953 }],
  ["erzurumspor", { founded: 1972 }],
  ["amedspor", { founded: 1972 }],
  ["corum", { founded: 1997 }],
  ["kayserispor", { founded: 1966, titles: { cup: 1 } }],
  ["antalyaspor", { founded: 1966 }],
  ["karagumruk", { founded: 1926 }],
  ["bursaspor", { founded: 1963, titles: { league: 1, cup: 1 } }],
  ["sivasspor", { founded: 1967, titles: { cup: 1 } }],
  ["igdir", { founded: 2016 }],
  ["bodrum", { founded: 1931 }],
  ["kecioerengucu", { founded: 1987 }],
  ["bandirmaspor", { founded: 1965 }],
  ["sariyer", { founded: 1920 }],
  ["batman", { founded: 1960 }],
  ["mardin", { founded: 2015 }],
  ["manisa", { founded: 1994 }],
  ["pendikspor", { founded: 1950 }],
  ["muglaspor", { founded: 1967 }],
  ["erokspor", { founded: 1959 }],
  ["vanspor", { founded: 1982 }],
  ["umraniyespor", { founded: 1938 }],
  ["istanbulspor", { founded: 1926 }],
  ["boluspor", { founded: 1965 }],
]);

/** By club id, ascending. A count of none is left out. */
export const clubHonours: ReadonlyMap<string, ClubHonours> = new Map<string, ClubHonours>([
  ["alb.besa", { c: 2, s: 1 }],
  ["ankaragucu", { l: 1, c: 2, s: 1 }],
  ["arg.defensa-y-justicia", { e: { sud: 1 } }],
  ["arg.independiente", { l: 16, e: { lib: 7, sud: 2 } }],
  ["basaksehir", { l: 1 }],
  ["besiktas", { l: 16, c: 11, s: 10 }],
  ["bursaspor", { l: 1, c: 1 }],
  ["eng.chelsea", { l: 6, c: 8, s: 4, e: { ucl: 2, uel: 2, uecl: 1, cwc: 2, usc: 2 } }],
  ["eskisehirspor", { c: 1, s: 1 }],
  ["esp.real-madrid", { l: 36, c: 20, s: 13, e: { ucl: 15, uel: 2, usc: 6 } }],
  ["fenerbahce", { l: 19, c: 7, s: 10 }],
  ["galatasaray", { l: 27, c: 19, s: 17, e: { uel: 1, usc: 1 } }],
  ["genclerbirligi", { c: 2 }],
  ["goztepe", { c: 2, s: 1 }],
  ["istanbulspor", { l: 1 }],
  ["kayserispor", { c: 1 }],
  ["kocaelispor", { c: 2 }],
  ["konyaspor", { c: 1, s: 1 }],
  ["ksa.al-hilal", { l: 21, c: 10, e: { acl: 4 } }],
  ["nir.linfield", { l: 9, c: 44 }],
  ["por.porto", { l: 31, c: 20, s: 25, e: { ucl: 2, uel: 2, usc: 1 } }],
  ["sakaryaspor", { c: 1 }],
  ["sco.celtic", { l: 56, c: 43, e: { ucl: 1 } }],
  ["sivasspor", { c: 1 }],
  ["trabzonspor", { l: 7, c: 10, s: 10 }],
]);
