/*
 * Moves the European season forward beside the league's rounds. `euro.next` points at the event in
 * progress: it is drawn, played and closed, and only then does the pointer move on. When the
 * manager's own game comes up, its event is left in `euroNext` and the work stops, to be resumed
 * at the same event by the next call.
 */
import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { mapEuroEventsToRounds } from "../../career/cups/event_dates.ts";
import { findOwnEuroGame } from "../../career/cups/own_games.ts";
import { hasGameUntil } from "../../career/next_game.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { SeededRandom } from "../../model/random.ts";
import { clubCoefficientLookup } from "../../world_data/rankings/coefficients.ts";
import { getWorldIndex } from "../../world_data/world_store.ts";
import { calendarYearLeague } from "../calendar/country_calendars.ts";
import { europeanCalendar, europeanCupIds, europeanEventDay } from "../calendar/european_calendar.ts";
import { drawEuropeanEvent } from "../europe/draws.ts";
import { europeanFixturesForEvent, playEuropeanGame } from "../europe/season.ts";
import type { EuropeSeason } from "../records.ts";
import { postEuropeanDrawNews, postEuropeIntro, postReturnLegNews } from "./europe_letters.ts";
import { applyEuropeanRoundResults } from "./europe_prizes.ts";
import { rollEuropeanSeason } from "./europe_season.ts";
import { makeEuroStrength } from "./europe_strength.ts";

/** On a season's first day: some games are played before the league's. */
export function openEurope(career: Career): void {
  if (!calendarYearLeague(getCareerCountry(career))) postEuropeIntro(career);
  // Written before the advance, which may carry `euro.next` past the second leg.
  postReturnLegNews(career);
  advanceEuropeanRounds(career);
}

/**
 * Draws and plays the European evenings that are due, up to the manager's next game: his own waits in `euroNext`.
 * Silently, or while he is out of work, no game is his.
 */
export function advanceEuropeanRounds(career: Career, silent = false): void {
  // Found anew at each call, so an old event cannot linger once its game has been played.
  delete career.euroNext;
  if (!career.euro || !getWorldIndex()) return;
  const isSilent = silent || isUnemployed(career);
  playDueEvents(career, career.euro, isSilent);
  // A finished season may give way to a new one with events already due, so this repeats until a
  // game of the manager's waits or nothing rolls over.
  while (career.euroNext === undefined && rollEuropeanSeason(career)) {
    if (!isSilent) postEuropeIntro(career);
    playDueEvents(career, career.euro, isSilent);
  }
}

function playDueEvents(career: Career, euro: EuropeSeason, silent: boolean): void {
  const coefficientOf = clubCoefficientLookup(career.ranks);
  // An event mapped to round 5 is due once the career stands at round 6.
  const isDue = (event: number): boolean => mapEuroEventsToRounds(career)[event]! < career.round;
  let strengthOf: ReturnType<typeof makeEuroStrength> | undefined;
  for (; euro.next < europeanCalendar.length && isDue(euro.next); euro.next++) {
    const event = euro.next;
    // An event can be visited again after a stop. Comparing the number of draws before and after
    // keeps its news from being posted twice.
    const draws = countDraws(euro);
    drawEuropeanEvent(euro, event, coefficientOf);
    if (!silent && countDraws(euro) > draws) postEuropeanDrawNews(career, event);
    if (hasGameUntil(career, europeanEventDay(euro.season, event))) return;
    if (!silent && findOwnEuroGame(career, event)) {
      career.euroNext = event;
      return;
    }
    // Worked out only when there are games to play, then kept for the later events of this call.
    strengthOf ??= makeEuroStrength(career);
    const random = eventRandom(career, event);
    for (const game of europeanFixturesForEvent(euro, event)) {
      if (!game.played) playEuropeanGame(euro, game, strengthOf, random);
    }
    applyEuropeanRoundResults(career, event, coefficientOf, silent);
  }
}

const countDraws = ({ comps }: EuropeSeason): number =>
  europeanCupIds.reduce((sum, cup) => sum + comps[cup].rounds.length + (comps[cup].phase ? 1 : 0), 0);

/** The same at each call: the manager's own result does not change the others'. */
const eventRandom = (career: Career, event: number): SeededRandom =>
  new SeededRandom((getSeasonSeed(career) ^ 0x6a09e667 ^ Math.imul(event + 1, 2246822507)) >>> 0);
