/*
 * Holds the starting line-up of the Turkish cup and builds the cup and super cup records of a
 * first season. The seed list is both the ranking for draws and the full field: whoever is not
 * named for the fourth or fifth round enters in the third. The lists are copied into the new cup,
 * so changes to its arrays leave the constants alone.
 */
import type { ClubId } from "../../model/ids.ts";
import type { DomesticCup, SuperCup } from "../records.ts";

/**
 * Without the trim, the line breaks around a template list would yield empty ids.
 */
const clubsOf = (ids: string): ClubId[] => ids.trim().split(/\s+/);

/** The Turkish clubs as they are seeded before a career's first season, tier by tier. */
export const turkishCupSeedOrder: readonly ClubId[] = clubsOf(`
  trabzonspor galatasaray fenerbahce besiktas basaksehir goztepe samsunspor rizespor konyaspor kocaelispor
  alanyaspor gaziantep kasimpasa genclerbirligi eyupspor erzurumspor amedspor corum

  antalyaspor kayserispor karagumruk erokspor bodrum pendikspor kecioerengucu bandirmaspor manisa
  sivasspor istanbulspor sariyer igdir vanspor boluspor umraniyespor bursaspor batman mardin muglaspor

  serikspor sakaryaspor musspor elazigspor aliaga adana01 istiklalspor sanliurfaspor isparta32 ankaragucu
  gebzespor inegolspor iskenderunspor menemen yenicarsi ademirspor ankaraspor aksaray erzincanspor
  trabzon1461 arnavutkoy kastamonuspor fethiyespor karacabey kirklarelispor somaspor kutahyaspor sebatspor
  kafkasspor bingolspor corluspor orduspor52 mersiniy eskisehirspor erciyes38 karsiyaka sinopspor
  ayvalikgucu etimesgut yesilyurt balikesirspor yildirim mazidagi agri silivrispor karakopru pazarspor
  karabukiy sumerbey duzcespor eskanadolu orduspor67 adaletgucu bitlis golcukspor zapspor kars36
`);

/** When a career begins. */
export const turkishCupHolder: ClubId = "trabzonspor";

/** All other clubs enter in the third round. */
const round5Entrants = clubsOf("trabzonspor galatasaray fenerbahce besiktas basaksehir");
const round4Entrants = clubsOf(`
  goztepe samsunspor rizespor konyaspor erzurumspor amedspor corum erokspor bodrum pendikspor
  kecioerengucu bandirmaspor manisa sivasspor bursaspor batman mardin muglaspor
`);

export function newDomesticCup(season = 2026): DomesticCup {
  // The numbers must stay even: 95 seeded clubs less 23 later ones leave 72, their 36 winners and
  // 18 entrants make 54, and 27 winners with 5 more make 32.
  const later = new Set([...round4Entrants, ...round5Entrants]);
  return {
    season,
    holder: turkishCupHolder,
    seed: [...turkishCupSeedOrder],
    entry: {
      r3: turkishCupSeedOrder.filter((club) => !later.has(club)),
      r4: [...round4Entrants],
      r5: [...round5Entrants],
    },
    rounds: [],
  };
}

/**
 * No final yet; it is added when both semi-finals have a winner.
 */
export function newSuperCup(season = 2026): SuperCup {
  return {
    season,
    semis: [
      { home: "galatasaray", away: "konyaspor" },
      { home: "trabzonspor", away: "fenerbahce" },
    ],
  };
}
