import { type BuiltInClub, lowerTierClubs, secondTierClubs, topTierClubs } from "./club_tables.ts";

export { type BuiltInClub, lowerTierClubs, secondTierClubs, topTierClubs } from "./club_tables.ts";

export interface ClubRename {
  name?: string;
  short?: string;
}

export const builtInClubs: readonly BuiltInClub[] = [...topTierClubs, ...secondTierClubs, ...lowerTierClubs];

export const builtInClubIds: ReadonlySet<string> = new Set(builtInClubs.map((club) => club.id));

const clubRegistry = new Map(builtInClubs.map((club) => [club.id, club]));

/** Names before any pack renames them. */
const tableClubNames: ReadonlyMap<string, Readonly<Required<ClubRename>>> = new Map(
  builtInClubs.map(({ id, name, short }) => [id, { name, short }]),
);

export function findClub(clubId: string | null | undefined): BuiltInClub | undefined {
  return clubId ? clubRegistry.get(clubId) : undefined;
}

/** Adds world clubs; never in place of a built-in one. */
export function registerClubs(clubs: Iterable<BuiltInClub>, replace = true): void {
  for (const club of clubs) {
    if (builtInClubIds.has(club.id)) continue;
    if (replace || !clubRegistry.has(club.id)) clubRegistry.set(club.id, club);
  }
}

/** States all renames at once: a club that the map leaves out gets its own name back. */
export function applyClubRenames(renames: Readonly<Record<string, ClubRename>> = {}): void {
  for (const club of builtInClubs) {
    const own = tableClubNames.get(club.id)!;
    const rename = Object.hasOwn(renames, club.id) ? renames[club.id] : undefined;
    club.name = rename?.name || own.name;
    club.short = rename?.short || own.short;
  }
}

/** The name that no pack changes, for what is named after the club. */
export function builtInClubName(clubId: string): string {
  return tableClubNames.get(clubId)?.name ?? findClub(clubId)?.name ?? clubId;
}

/** The language in which a club's name is written. Ids without a country prefix are Turkish. */
export function clubNameLanguage(clubId: string): "tr" | "az" | "en" {
  const country = /^([a-z]{3})\./.exec(clubId)?.[1];
  if (!country || country === "tur") return "tr";
  return country === "aze" ? "az" : "en";
}
