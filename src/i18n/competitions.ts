/*
 * Gives the names of leagues and cups as texts that hold every language at once, so the language
 * is chosen when a text is resolved and not here. A lookup first asks the overrides, one map
 * shared by the whole module, and then the built-in tables. Cups of other countries stand in no
 * table and are composed from the country's name in each language.
 */
import { countryName } from "./countries.ts";
import { cupNameIn } from "./cup_names.ts";
import { type DualTextMarker, dualPerLanguage, dualText, resolveDualText } from "./markers.ts";
import { type TurkishCase, turkishSuffix } from "./turkish_suffix.ts";

/**
 * The keys define CompetitionId and decide what isCompetitionId accepts, so a new competition
 * starts here. The English table then fails to type-check until it has the same key; the short
 * names may leave it out.
 */
export const competitionNamesTurkish = {
  tur1: "Türkiye Ligi",
  tur2: "Türkiye 2. Ligi",
  tur3: "Türkiye 3. Ligi",
  tur4: "Türkiye 4. Ligi",
  tur5: "Türkiye Amatör Ligi",
  trcup: "Federasyon Kupası",
  trsuper: "Açılış Kupası",
  ucl: "Şampiyonlar Kupası",
  uel: "Avrupa Kupası",
  uecl: "Kıta Kupası",
  sam: "Güney Amerika Kupası",
  asi: "Asya Şampiyonlar Kupası",
} as const;

export type CompetitionId = keyof typeof competitionNamesTurkish;

export const competitionNamesEnglish: Readonly<Record<CompetitionId, string>> = {
  tur1: "Türkiye League",
  tur2: "Türkiye League 2",
  tur3: "Türkiye League 3",
  tur4: "Türkiye League 4",
  tur5: "Türkiye Amateur League",
  trcup: "Federation Cup",
  trsuper: "Opening Cup",
  ucl: "Champions Cup",
  uel: "Europe Cup",
  uecl: "Continental Cup",
  sam: "South American Cup",
  asi: "Asian Champions Cup",
};

/**
 * An id needs its entry in both short tables, or competitionShortName ignores the one it has.
 * "trcup" and "trsuper" are in neither and appear with their full names.
 */
export const competitionShortNamesTurkish: Readonly<Partial<Record<CompetitionId, string>>> = {
  tur1: "1. Lig",
  tur2: "2. Lig",
  tur3: "3. Lig",
  tur4: "4. Lig",
  tur5: "Amatör Lig",
  ucl: "ŞK",
  uel: "AK",
  uecl: "KK",
  sam: "G. Amerika",
  asi: "Asya",
};

export const competitionShortNamesEnglish: Readonly<Partial<Record<CompetitionId, string>>> = {
  tur1: "Lg 1",
  tur2: "Lg 2",
  tur3: "Lg 3",
  tur4: "Lg 4",
  tur5: "Amateur",
  ucl: "CC",
  uel: "EC",
  uecl: "CoC",
  sam: "S. America",
  asi: "Asia",
};

/**
 * leagueIdOfTier finds a tier by its position here, tier 1 at index 0, and repeats the length as
 * its upper bound of 5.
 */
const turkishLeagues: readonly CompetitionId[] = ["tur1", "tur2", "tur3", "tur4", "tur5"];

/** Names that data packs give, shown as they are in every language. */
let competitionOverrides: ReadonlyMap<string, string> = new Map();

/**
 * Replaces all names given before. Keys: a competition id; that and ".short"; a country id and ".cup" or ".super";
 * "t." and the id of an international tournament.
 */
export function setCompetitionOverrides(names?: Readonly<Record<string, string>> | null): void {
  competitionOverrides = new Map(Object.entries(names ?? {}));
}

export function competitionOverride(key: string): string | undefined {
  // With `||` an empty name in a pack counts as none, and callers fall back on the built-in one.
  return competitionOverrides.get(key) || undefined;
}

/** As the game calls it, whatever a pack says. */
export function ownCompetitionName(id: string): string | undefined {
  return isCompetitionId(id) ? dualText(competitionNamesTurkish[id], competitionNamesEnglish[id]) : undefined;
}

export function competitionName(id: CompetitionId): string;
export function competitionName(id: string): string | undefined;
export function competitionName(id: string): string | undefined {
  return competitionOverride(id) ?? ownCompetitionName(id);
}

export function competitionShortName(id: CompetitionId): string;
export function competitionShortName(id: string): string | undefined;
export function competitionShortName(id: string): string | undefined {
  // A pack's full name does not replace a built-in short one: with "tur1" renamed but no
  // "tur1.short", Turkish still shows "1. Lig".
  const named = competitionOverride(`${id}.short`);
  if (named) return named;
  const turkish = competitionShortNamesTurkish[id as CompetitionId];
  const english = competitionShortNamesEnglish[id as CompetitionId];
  return turkish && english ? dualText(turkish, english) : competitionName(id);
}

/** For Turkish sentences. */
export function competitionNameWithSuffix(id: CompetitionId, turkishCase: TurkishCase): string {
  return turkishSuffix(competitionName(id), turkishCase);
}

/** The Turkish league of a tier; what lies outside the pyramid counts as its top or bottom. */
export function leagueIdOfTier(tier: number): CompetitionId {
  // Tier 0 gives "tur1" and tier 9 "tur5"; for whole numbers the index stays within 0 to 4, which
  // the `!` relies on.
  return turkishLeagues[Math.min(5, Math.max(1, tier)) - 1]!;
}

/** By the three-letter id of a country. */
export function nationalCupName(countryId: string): DualTextMarker {
  // Turkish cups have ids of their own, so the key "trcup" renames this one and "tur.cup" is not
  // asked for.
  return countryId === "tur" ? competitionName("trcup") : nameOfCup(countryId, false);
}

export function superCupName(countryId: string): DualTextMarker {
  return countryId === "tur" ? competitionName("trsuper") : nameOfCup(countryId, true);
}

function nameOfCup(countryId: string, superCup: boolean): DualTextMarker {
  const named = competitionOverride(`${countryId}.${superCup ? "super" : "cup"}`);
  if (named) return named;
  const country = countryName(countryId);
  // The country is resolved to a single language first, because cupNameIn picks article and word
  // order by the spelling in that language.
  return dualPerLanguage((language) => cupNameIn(language, resolveDualText(country, language), superCup));
}

function isCompetitionId(id: string): id is CompetitionId {
  // `Object.hasOwn` keeps inherited names such as "toString" from passing as ids.
  return Object.hasOwn(competitionNamesTurkish, id);
}
