/*
 * Builds the trophy shelves of a club by joining two sources: titles fixed before the career and
 * seasons won since. Domestic seasons come from the club's history rows, plus the running season's
 * cups while it has no row yet. Continental ones come from the same rows or, for two trophies,
 * from the list of finals kept for the world abroad. Nothing is stored here; each call works the
 * shelves out again from the career.
 */
import type { Career } from "../career/career.ts";
import { type ClubHistoryRow, getClubHistoryRows, getLeagueDisplayName } from "../career/club_history.ts";
import { cupWon } from "../career/cups/cup_run.ts";
import { getCountryOfClub } from "../career/whereabouts.ts";
import { cupFinalResult } from "../competitions/cups/cup_rounds.ts";
import type { ContinentalCupId } from "../competitions/records.ts";
import { competitionName, nationalCupName, superCupName } from "../i18n/competitions.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import {
  type ClubTitles,
  type ContinentalTrophyId,
  clubTitles,
  continentalTitles,
  continentalTrophyIds,
} from "../model/honours.ts";
import type { ClubId } from "../model/ids.ts";
import { homeCountry } from "../world_data/world_store.ts";
import type { Trophy } from "./trophies.ts";

/** One cup of a club's museum, as often as it has been won. */
export interface TrophyShelf {
  /** as which it is drawn */
  trophy: Trophy;
  label: DualTextMarker;
  /** won before the career */
  before: number;
  /** seasons of the career in which it was won */
  seasons: number[];
}

/** The league and the national cup always have theirs, others once they have been won. */
export function listTrophyShelves(career: Career, club: ClubId): TrophyShelf[] {
  // The country is the one the club plays in now, and the league and cup labels follow from it.
  const country = getCountryOfClub(career, club);
  const rows = getClubHistoryRows(career, club);
  const { league = 0, cup = 0, super: superCups = 0 } = clubTitles(club);
  // Once the running season has its row, that row already holds the cups, so nothing is added
  // here; otherwise a cup won this season would be counted twice.
  const running = rows.some(({ s }) => s === career.season) ? {} : cupsOfSeason(career, club);
  // A row counts only if it was played in the club's present country. The parameter hides the
  // module's isWon within this function; the shelves below use the outer one.
  const seasonsOf = (isWon: (row: Partial<ClubHistoryRow>) => boolean): number[] => [
    ...rows.filter((row) => row.k === country && isWon(row)).map(({ s }) => s),
    ...(isWon(running) ? [career.season] : []),
  ];
  // The running season never adds a league title, since its record has neither tier nor pos; the
  // title appears with the season's row.
  const titles = seasonsOf(({ tier, pos }) => tier === 1 && pos === 1);
  const ofSuperCup = {
    trophy: "super",
    label: superCupName(country),
    before: superCups,
    seasons: seasonsOf(({ sup }) => sup === true),
  } as const;
  // The number in the league label covers both spans: 3 titles before the career and seasons
  // [2026, 2028] give n = 5.
  return [
    {
      trophy: "lig",
      label: dualWith("{league} şampiyonluğu", "{league} {n:title|titles}", {
        league: getLeagueDisplayName(career, country, 1),
        n: league + titles.length,
      }),
      before: league,
      seasons: titles,
    },
    {
      trophy: "kupa",
      label: nationalCupName(country),
      before: cup,
      seasons: seasonsOf((row) => row.cup === cupWon),
    },
    ...(country === homeCountry || isWon(ofSuperCup) ? [ofSuperCup] : []),
    ...continentalShelves(career, club, rows),
  ];
}

/** Those of its country, before the career and since. */
export function countDomesticTitles(career: Career, club: ClubId): ClubTitles {
  const shelves = listTrophyShelves(career, club);
  const count = (trophy: Trophy): number => {
    const { before = 0, seasons = [] } = shelves.find((shelf) => shelf.trophy === trophy) ?? {};
    return before + seasons.length;
  };
  return { league: count("lig"), cup: count("kupa"), super: count("super") };
}

/** Won before the season's end writes them down. */
function cupsOfSeason({ cup, superCup }: Career, club: ClubId): Pick<ClubHistoryRow, "cup" | "sup"> {
  // A condition that fails spreads false, which adds no key. Before a final has a winner,
  // undefined equals no club id.
  return {
    ...(cupFinalResult(cup)?.winner === club && { cup: cupWon }),
    ...(superCup?.final?.winner === club && { sup: true }),
  };
}

const isWon = ({ before, seasons }: Pick<TrophyShelf, "before" | "seasons">): boolean =>
  before + seasons.length > 0;

/**
 * Trophies listed here take their seasons from the finals abroad under the id on the right; the
 * others are looked up in the club's own rows.
 */
const otherContinents: Partial<Record<ContinentalTrophyId, ContinentalCupId>> = { lib: "sam", acl: "asi" };

function continentalShelves(
  { abroad }: Career,
  club: ClubId,
  rows: readonly ClubHistoryRow[],
): TrophyShelf[] {
  const before = continentalTitles(club);
  const seasonsOf = (id: ContinentalTrophyId): number[] => {
    const cup = otherContinents[id];
    if (!cup) return rows.flatMap(({ s, eu }) => (eu?.won && eu.cup === id ? [s] : []));
    const finals = abroad?.conti?.find((other) => other.id === cup)?.hist ?? [];
    return finals.flatMap(({ s, w }) => (w === club ? [s] : []));
  };
  // Spreading an entry runs its label getter, so each shelf leaves with a plain label made during
  // this call.
  return continentalTrophyIds
    .map((id) => ({
      ...continentalTrophies[id],
      before: before[id] ?? 0,
      seasons: seasonsOf(id),
    }))
    .filter(isWon);
}

const shelfOf = (trophy: Trophy, label: () => DualTextMarker) => ({
  trophy,
  // As a getter, the label is not built when the module loads but when a shelf is made.
  get label() {
    return label();
  },
});

/**
 * Several honours share one drawing, such as cwc and sud with uel, so the trophy does not identify
 * a continental shelf; the key does.
 */
const continentalTrophies: Readonly<Record<ContinentalTrophyId, Pick<TrophyShelf, "trophy" | "label">>> = {
  ucl: shelfOf("ucl", () => competitionName("ucl")),
  uel: shelfOf("uel", () => competitionName("uel")),
  uecl: shelfOf("uecl", () => competitionName("uecl")),
  cwc: shelfOf("uel", () => dualText("Kupa Galipleri Kupası", "Cup Winners' Cup")),
  usc: shelfOf("super", () => dualText("Avrupa Süper Kupası", "European Super Cup")),
  lib: shelfOf("sam", () => competitionName("sam")),
  sud: shelfOf("uel", () => dualText("Güney Amerika 2. Kupası", "South American Cup II")),
  acl: shelfOf("asi", () => competitionName("asi")),
};
