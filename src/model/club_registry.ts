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

/** That of an ordinary club where nobody knows it. */
export const clubLevelOrDefault = (clubId: string | undefined): number => findClub(clubId)?.level ?? 10;

/** A club that nobody knows goes by its id. */
export function getClubName(clubId: string): string {
  return findClub(clubId)?.name ?? clubId;
}

/** Adds world clubs; never in place of a built-in one. */
export function registerClubs(clubs: Iterable<BuiltInClub>, replace = true): void {
  for (const club of clubs) {
    if (builtInClubIds.has(club.id)) continue;
    if (!replace && clubRegistry.has(club.id)) continue;
    const level = careerLevels.get(club.id);
    if (level !== undefined) levelsBefore.set(club.id, { own: club.level, base: club.level });
    clubRegistry.set(club.id, level === undefined ? club : { ...club, level });
  }
}

/** Levels that the running career has given to clubs, also to those that join the registry later. */
const careerLevels = new Map<string, number>();
/** What the registry's own records hold, and from where the career counts. */
const levelsBefore = new Map<string, { own: number; base: number }>();

/** States all of a career's levels at once; without any, each club has its own again. */
export function applyLevelOverrides(
  levels: Readonly<Record<string, number>> = {},
  bases: Readonly<Record<string, number>> = {},
): void {
  for (const [id, { own }] of levelsBefore) clubRegistry.get(id)!.level = own;
  levelsBefore.clear();
  careerLevels.clear();
  for (const [id, level] of Object.entries(levels)) {
    careerLevels.set(id, level);
    const club = findClub(id);
    if (!club) continue;
    levelsBefore.set(id, { own: club.level, base: bases[id] ?? club.level });
    club.level = level;
  }
}

export function baseClubLevel(clubId: string): number | undefined {
  return levelsBefore.get(clubId)?.base ?? findClub(clubId)?.level;
}

/** How far the career has moved the club, in hundredths. */
export function clubLevelDelta(clubId: string): number {
  const before = levelsBefore.get(clubId);
  return before ? Math.round((findClub(clubId)!.level - before.base) * 100) / 100 : 0;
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
