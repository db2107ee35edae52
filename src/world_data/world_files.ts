import type { PositionCode, PositionGroup } from "../model/positions.ts";

/** The files of a world: an index, one file a country, and the list of coaches. */

export const worldIndexFormat = "marvane-world-index/1";
export const countryFileFormat = "marvane-world/1";
export const coachesFileFormat = "marvane-coaches/1";
export const namesFileFormat = "marvane-names/1";

export interface WorldIndex {
  format: string;
  /** "2026-27" */
  season: string;
  version: string;
  countries: WorldCountry[];
}

interface CountryHead {
  /** three letters in lower case; also the name of the country's file */
  id: string;
  /** in Turkish */
  name: string;
  en?: string;
  /** none for Europe */
  conf?: string;
}

export interface WorldCountry extends CountryHead {
  /** top tier first */
  leagues: WorldLeague[];
}

interface LeagueHead {
  /** "eng1"; a regional league has a letter behind it: "eng6n" */
  id: string;
  name: string;
  tier: number;
  group?: string;
}

export interface WorldLeague extends LeagueHead {
  clubs: IndexClub[];
}

interface ClubHead {
  name: string;
  short: string;
  /** shirt, then trim */
  colors: [string, string];
  /** 1 to 20, as players' */
  level: number;
  /** where the players come from */
  squad: "real" | "generated" | "mixed";
  /** from south (negative) to north within the country */
  geo?: number;
}

export interface IndexClub extends ClubHead {
  id: string;
}

export interface WorldCountryFile extends CountryHead {
  format: string;
  /** "year" where a season lies within one calendar year */
  calendar?: string;
  season: string;
  version: string;
  license: string;
  notice: string;
  sources: { name: string; license: string; url: string }[];
  leagues: CountryLeague[];
  clubs: Record<string, CountryClub>;
  /** folded hashes of names that no invented player of the country may bear */
  taken?: number[];
  /** what newcomers of the country are called */
  names?: CommunityNames[];
  /** where its youth comes from */
  youth?: YouthOrigin[];
}

export interface YouthOrigin {
  /** three capitals */
  nat: string;
  /** the shares of a country add up to 1 */
  share: number;
}

export interface NameLists {
  /** given names; as in every list, the frequent ones first */
  first: string[];
  last: string[];
}

/** People who take both names from the same lists. */
export interface CommunityNames extends NameLists {
  /** of the nation; the shares of a nation add up to 1 */
  share: number;
  /** given names of an older generation, for coaches and chairmen */
  elders?: string[];
  /** a handful of surnames serves most of the people */
  clans?: true;
  /** folded hashes of the actual people's names that the lists would give */
  taken?: number[];
}

/** Every nation's names, those without a league too. */
export interface NamesFile {
  format: string;
  /** by three capitals */
  nations: Record<string, CommunityNames[]>;
}

export interface CountryLeague extends LeagueHead {
  clubs: string[];
}

export interface CountryClub extends ClubHead {
  city?: string;
  league: string;
  stadium?: string;
  capacity?: number;
  founded?: number;
  coach?: { name: string; nat: string };
  president?: string;
  players: CountryPlayer[];
}

export interface CountryPlayer {
  name: string;
  short: string;
  no?: number;
  pos: PositionGroup;
  /** main position first */
  roles: PositionCode[];
  /** three capitals */
  nat: string;
  born?: number;
  /** cm */
  height?: number;
  /** 1 to 20 */
  ovr: number;
}

export type CoachRow = [clubId: string, name: string, nat: string];

export interface CoachesFile {
  format: string;
  season: string;
  notice: string;
  coaches: CoachRow[];
}
