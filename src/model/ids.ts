/** A built-in club's short name, or a country's three letters, a dot and the club's: "eng.northgate". */
export type ClubId = string;
/** Three small letters, as the world's files are named. */
export type CountryId = string;
export type PlayerId = number;

/** A week of the top league's calendar, from 1. */
export type Week = number;
/** A round of one league's own fixtures, from 1. */
export type TierRound = number;

/** A week of a certain season: season x 100 + week. */
export type WeekKey = number;

/** Millions of euros. */
export type Money = number;

/** By the decimal text of the player's id. */
export type ByPlayer<T> = Record<string, T>;
export type ByClub<T> = Record<ClubId, T>;
