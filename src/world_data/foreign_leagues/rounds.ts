/*
 * Plays the leagues and cups of countries abroad up to a given day. Leagues go round by round from
 * their own played count to the number the calendar has due, so a second call for the same day
 * replays no league round; the cup then follows the top league's progress. Scores go into the two
 * clubs' rows, and where a country has detail the game itself is kept with its scorers. A country
 * with its own year also closes its seasons and opens the next ones here.
 */
import { countryCalendar } from "../../competitions/calendar/country_calendars.ts";
import type { Day } from "../../competitions/calendar/days.ts";
import { seasonSpan } from "../../competitions/calendar/season_days.ts";
import { simulateScore } from "../../competitions/leagues/quick_scores.ts";
import { splitFirstPhaseRounds, splitPoint } from "../../competitions/leagues/split.ts";
import type { ClubId, TierRound } from "../../model/ids.ts";
import type { Abroad, AbroadCountry, AbroadGame, AbroadLeague } from "../records.ts";
import { abroadRoundsPlayedBy, setOwnYear } from "./calendar.ts";
import { abroadCupRoundFraction, playAbroadCupRound } from "./country_cup.ts";
import { addResult, foreignLeagueTable } from "./league_table.ts";
import { abroadSchedule, abroadSplitFormat, foreignLeagueRoundCount } from "./schedule.ts";
import { addScorers, type SquadLookup } from "./scorers.ts";
import { closeAbroadCountrySeason, startAbroadCountrySeason } from "./season_end.ts";
import { foreignCountrySeed, randomForPurpose } from "./seeds.ts";
import { foreignClubStrength } from "./strength.ts";

export const noSquads: SquadLookup = () => undefined;

/** Plays leagues and cup up to the day. True when the season is over. */
export function playAbroadCountryTo(
  country: AbroadCountry,
  abroad: Abroad,
  year: number,
  day: Day,
  squadOf: SquadLookup,
): boolean {
  // Part of the top league's rounds that is played, which holds back the cup: after 17 of 34
  // rounds it is 0.5, and cup rounds with a higher fraction wait. Without a top league it stays 1.
  let share = 1;
  let isOver = true;
  for (const league of country.leagues) {
    const rounds = foreignLeagueRoundCount(league);
    const due = abroadRoundsPlayedBy(country.id, league, year, day);
    while (league.played < due) {
      splitIfDue(league);
      playAbroadRound(league, abroad, league.played + 1, country, squadOf);
    }
    if (league.played < rounds) isOver = false;
    if (league.tier === 1 && rounds) share = league.played / rounds;
  }
  const { cup } = country;
  while (cup.played < cup.rounds && share >= abroadCupRoundFraction(cup.played + 1, cup.rounds)) {
    playAbroadCupRound(country, abroad);
  }
  return isOver && cup.played >= cup.rounds;
}

function splitIfDue(league: AbroadLeague): void {
  const format = abroadSplitFormat(league);
  // The split is fixed once, from the table right after the first phase. It must be set before the
  // next round is looked up, as the schedule holds no second-phase fixtures without it.
  if (!format || league.split || league.played !== splitFirstPhaseRounds(format, league.clubs.length)) return;
  league.split = splitPoint(format, foreignLeagueTable(league));
}

function playAbroadRound(
  league: AbroadLeague,
  abroad: Abroad,
  round: TierRound,
  country: AbroadCountry,
  squadOf: SquadLookup,
): void {
  const { id, clubs, rows } = league;
  const seed = foreignCountrySeed(abroad, country);
  // League and round are part of the seed text, so the draws do not depend on how many rounds one
  // call plays.
  const random = randomForPurpose(seed, `hafta:${id}:${round}`);
  const strengthOf = (club: ClubId): number => foreignClubStrength(club, abroad.season);
  for (const { home, away } of abroadSchedule(league, seed)[round - 1]!) {
    const s = simulateScore(strengthOf(home), strengthOf(away), random);
    const [h, a] = [clubs.indexOf(home), clubs.indexOf(away)];
    addResult(rows[h]!, s[0], s[1]);
    addResult(rows[a]!, s[1], s[0]);
    // The rows are complete without detail. Scorers draw from a stream of their own, so keeping
    // games leaves the scores unchanged.
    if (!country.detail) continue;
    const game: AbroadGame = { r: round, h, a, s };
    addScorers(
      country,
      game,
      [squadOf(home), squadOf(away)],
      randomForPurpose(seed, `gol:${id}:${round}:${home}`),
    );
    (league.games ??= []).push(game);
  }
  league.played = round;
}

/** The years that a country can be behind at most: a long summer holds the end of one and the start of the next. */
const mostTurns = 4;

/** Of a country whose year turns at another time: it ends and begins its seasons by itself. */
export function catchUpAbroadCountry(
  country: AbroadCountry,
  abroad: Abroad,
  day: Day,
  squadOf: SquadLookup,
): void {
  for (let turn = 0; turn < mostTurns; turn++) {
    const year = country.year!;
    if (!playAbroadCountryTo(country, abroad, year, day, squadOf)) return;
    // The flag keeps a finished season from being closed again while the country waits, perhaps
    // over several calls, for its next first day.
    if (!country.done) {
      country.last = closeAbroadCountrySeason(country, abroad, squadOf);
      country.done = true;
    }
    if (day < seasonSpan(countryCalendar(country.id), year + 1)[0]) return;
    startAbroadCountrySeason(country, country.last);
    setOwnYear(country, abroad, year + 1);
    delete country.done;
  }
}
