import { type Career, getSeasonSeed, isUnemployed } from "../../career/career.ts";
import { computeCupCalendar } from "../../career/cups/cup_calendar.ts";
import { findOwnCupTie } from "../../career/cups/own_games.ts";
import { hasGameUntil } from "../../career/next_game.ts";
import { getClubStrength } from "../../career/pyramid/club_strength.ts";
import { SeededRandom } from "../../model/random.ts";
import {
  cupCalendarOf,
  cupStageOfEvent,
  findCupRound,
  isCupEventDone,
  isTieDecided,
} from "../cups/cup_rounds.ts";
import { cupTiesForEvent, playCupTie } from "../cups/domestic_cup.ts";
import type { CupEventCode } from "../records.ts";
import { postCupDrawNews, postCupsIntro } from "./cup_letters.ts";

/** On a season's first day: some cups begin before the league does. */
export function openCups(career: Career): void {
  postCupsIntro(career);
  advanceCupRounds(career);
}

/**
 * Draws and plays the rounds of the domestic cups that are due, up to the manager's next game: his own tie waits in
 * `cupNext`. Silently, or while he is out of work, no tie is his.
 */
export function advanceCupRounds(career: Career, silent = false): void {
  const { cup, superCup, round } = career;
  delete career.cupNext;
  for (const { ev, after, day } of computeCupCalendar(career)) {
    if (after >= round) return;
    if (isCupEventDone(cup, superCup, ev)) continue;
    const stage = cupStageOfEvent(ev);
    const wasDrawn = !stage || findCupRound(cup, stage) !== undefined;
    const random = cupRandom(career, ev);
    const ties = cupTiesForEvent(cup, superCup, ev, random);
    const isSilent = silent || isUnemployed(career);
    if (!isSilent && !wasDrawn) postCupDrawNews(career, ev, ties, after, day);
    if (hasGameUntil(career, day)) return;
    if (!isSilent && findOwnCupTie(career, ev, ties)) {
      career.cupNext = ev;
      return;
    }
    for (const tie of ties) {
      if (!isTieDecided(tie, ev)) playCupTie(tie, ev, (club) => getClubStrength(career, club), random, cup);
    }
  }
}

/** The same at each call: the manager's own result does not change the others'. */
function cupRandom(career: Career, ev: CupEventCode): SeededRandom {
  const place = cupCalendarOf(career.cup).findIndex((event) => event.ev === ev);
  return new SeededRandom((getSeasonSeed(career) ^ Math.imul(place + 1, 2246822507)) >>> 0);
}
