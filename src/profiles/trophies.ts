/*
 * Ranks what a club can win and gives it a metal and a name in both languages. One fixed order of
 * greatness serves both for sorting trophies and for picking the one that stands for a season. The
 * league title is no cup, so it joins the ranking and gets its label separately.
 */
import { countryOfForeignClubId } from "../competitions/club_countries.ts";
import type { TrophyEntry } from "../competitions/records.ts";
import { competitionName, nationalCupName, superCupName } from "../i18n/competitions.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import type { ClubId } from "../model/ids.ts";

/** "lig" is the title of a league. */
export type Trophy = TrophyEntry["cup"] | "lig";

export const trophyMetals: Readonly<Record<Trophy, "gold" | "silver" | "bronze">> = {
  lig: "gold",
  kupa: "gold",
  ucl: "gold",
  super: "silver",
  uel: "silver",
  uecl: "bronze",
  sam: "gold",
  asi: "gold",
};

/**
 * An earlier place means a greater trophy. One missing here would get index -1 and sort before
 * "ucl".
 */
const bySize: readonly Trophy[] = ["ucl", "sam", "asi", "lig", "uel", "uecl", "kupa", "super"];

/**
 * Sorts a copy, so the caller's list keeps its order.
 */
export const greatestFirst = <Kind extends Trophy>(won: readonly Kind[]): Kind[] =>
  [...won].sort((a, b) => bySize.indexOf(a) - bySize.indexOf(b));

/** What a season is remembered by; the super cup only opens one. */
export function greatestTrophy(cups: readonly TrophyEntry["cup"][], isChampion: boolean): Trophy | undefined {
  // A champion with "kupa" and "super" gets "lig". "super" ranks last, so it comes first only when
  // nothing else was won.
  const [first] = greatestFirst<Trophy>(isChampion ? [...cups, "lig"] : cups);
  return first === "super" ? undefined : first;
}

/** National cups bear the name of the country in which the club won them. */
export function trophyCompetitionName(cup: TrophyEntry["cup"], club: ClubId): DualTextMarker {
  if (cup === "kupa") return nationalCupName(countryOfForeignClubId(club));
  return cup === "super" ? superCupName(countryOfForeignClubId(club)) : competitionName(cup);
}

/**
 * `tier` matters for the league title alone; left out, it means the top one.
 */
export function trophyLabel(trophy: Trophy, club: ClubId, tier = 1): DualTextMarker {
  if (trophy !== "lig") return trophyCompetitionName(trophy, club);
  return tier > 1
    ? dualWith("{tier}. lig şampiyonu", "{tier:th} tier champions", { tier })
    : dualText("Lig şampiyonu", "League champions");
}
