/*
 * Gives the career its season of Europe and replaces it with the next one. createEuropeanSeason
 * takes the winners out of career.euro before it overwrites that field, so whatever still needs
 * the finished season must read it first or keep its own reference. rollEuropeanSeason does both
 * for leagues that run within a calendar year: it checks whether the change is due, settles
 * entries and rankings from the old season, and then calls createEuropeanSeason.
 */
import { archiveEuropeanFinals } from "../../career/archive.ts";
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { getCurrentRoundDay } from "../../career/pyramid/dates.ts";
import { getCareerCountry, isUefaCountry } from "../../career/pyramid/league_format.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { postEuropeSeasonOver } from "../../world_data/in_career/foreign_letters.ts";
import { endNationalSummer, playNationalSummer } from "../../world_data/in_career/summer_tournaments.ts";
import { calendarYearLeague } from "../calendar/country_calendars.ts";
import { dayNumber } from "../calendar/days.ts";
import { europeanEntryLists, europeanTitleHolders } from "../europe/first_season.ts";
import { newEuropeSeason } from "../europe/season.ts";
import type { EuropeanCupId, EuropeanEntryLists } from "../records.ts";
import { euroEntryOrder, isEuropeOver, rankEurope } from "./europe_entries.ts";

/**
 * XOR yields a signed 32-bit number in JavaScript; the shift by zero makes it unsigned, so -1
 * would become 4294967295.
 */
const getEuroSeed = (career: Career): number => (getSeasonSeed(career) ^ 0x6a09e667) >>> 0;

/** Europe as it stands when a career begins. */
export function createFirstEuropeanSeason(career: Career): void {
  const { season } = career;
  career.euro = newEuropeSeason(season, getEuroSeed(career), europeanEntryLists, europeanTitleHolders);
}

/** The old season's finals go into the archive, and its winners have a title to defend. */
export function createEuropeanSeason(
  career: Career,
  season: number,
  entries: EuropeanEntryLists,
  seed = getEuroSeed(career),
): void {
  // Just the season directly before hands on its winners: for 2027, a career.euro of 2026 counts,
  // while one of 2025 is neither archived nor asked for title holders.
  const last = career.euro?.season === season - 1 ? career.euro : undefined;
  if (last) archiveEuropeanFinals(career);
  const winnerOf = (cup: EuropeanCupId): ClubId => last?.comps[cup].winner ?? "";
  const holders = { ucl: winnerOf("ucl"), uel: winnerOf("uel"), uecl: winnerOf("uecl") };
  career.euro = newEuropeSeason(season, seed, entries, holders);
  // A place in the old season's calendar would point at the wrong game in the new one.
  delete career.euroNext;
}

/**
 * Where a league's season lies within one year, Europe's turns in its middle: in July the next one takes the place of
 * the finished one. Tells whether it did.
 */
export function rollEuropeanSeason(career: Career): boolean {
  const { euro, season } = career;
  const country = getCareerCountry(career);
  if (!calendarYearLeague(country) || !isEuropeOver(euro)) return false;
  const next = euro.season + 1;
  // With Europe's 2026 finished and the career in 2026, next is 2027 and the change waits for 1
  // July 2027. With the career already in 2027 it happens at once.
  const isLater = next > season && getCurrentRoundDay(career) < dayNumber(next, 7, 1);
  // Europe may run one season ahead of the career, not two.
  if (next > season + 1 || isLater) return false;
  // The entry lists are drawn up before rankEurope runs. The summer and the ranking then share one
  // generator, so swapping those two calls would change what each of them draws.
  const entries = euroEntryOrder(career, undefined, euro);
  const random = new SeededRandom((getSeasonSeed(career) ^ Math.imul(next, 1370192941)) >>> 0);
  const nations = playNationalSummer(career, next, random);
  rankEurope(career, random);
  if (isUefaCountry(country)) {
    // createEuropeanSeason is about to overwrite career.euro, so the finished season is kept here
    // to be read later.
    career.euroPrev = euro;
    for (const status of Object.values(career.status)) delete status.euroBan;
  }
  // Mixing in the year keeps this draw apart from one made with the default seed in the same
  // career season.
  const seed = (getEuroSeed(career) ^ Math.imul(next, 0x2545f491)) >>> 0;
  createEuropeanSeason(career, next, entries, seed);
  postEuropeSeasonOver(career, Math.max(0, career.round - 1), euro.season);
  endNationalSummer(career, nations);
  return true;
}
