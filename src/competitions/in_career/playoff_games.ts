/*
 * Takes the manager's play-off game from setup to its consequences. A game played automatically
 * and one with an outcome from elsewhere meet in applyPlayoffResult, which works out who did what,
 * records the score in career.playoffs and writes to the manager. That list is the shared state:
 * its length feeds the match seed, and the next fixture is looked up after the new score has been
 * added. The opening letter uses the same announcement of the next game.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { type NextGameOf, nextGameOf } from "../../career/next_game.ts";
import { getPlayoffDay, nextPlayoffFixture, playoffWinner } from "../../career/pyramid/own_playoffs.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { getMyTier } from "../../career/pyramid/tiers.ts";
import type { MatchOutcome } from "../../career/squad/live_result.ts";
import { seedOfGame, setupMatch } from "../../career/squad/match_teams.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import { formatDayInWords } from "../calendar/day_texts.ts";
import { playoffStageLabel } from "../leagues/play_offs.ts";
import { endingText } from "../score_texts.ts";
import { sellCupTickets } from "./cup_crowd.ts";
import { buildCupTeam } from "./cup_match.ts";
import { type CupMatchSetup, feelCupMatch, simulateCupMatch, tellCupMatch } from "./own_cup_game.ts";

/** The manager's game for promotion, or against relegation. Cautions count as in the cup. */
export type PlayoffMatch = NextGameOf<"playoff">;

export function buildPlayoffMatchSetup(career: Career, game: PlayoffMatch): CupMatchSetup {
  const { leg, first, neutral = false } = game.match;
  // A first leg gets no knockout options and so ends after ninety minutes. A single game gets an
  // empty object, which still counts as a knockout; a return leg also carries the first score, so
  // that the tie is decided over both games.
  return {
    ...setupMatch(career, game, (club, colours) => buildCupTeam(career, club, colours)),
    ...(leg !== 1 && { knockout: first ? { first } : {} }),
    neutral,
  };
}

/** However the match is played. */
export const getPlayoffMatchSeed = (career: Career): number =>
  seedOfGame(career, 400 + (career.playoffs?.length ?? 0));

export function autoPlayPlayoffMatch(career: Career): void {
  const game = nextGameOf(career, "playoff");
  // An unemployed manager has no game of his own to play, so nothing is recorded here.
  if (!game || isUnemployed(career)) return;
  applyPlayoffResult(
    career,
    simulateCupMatch(buildPlayoffMatchSetup(career, game), getPlayoffMatchSeed(career)),
  );
}

/** Writes down how the manager's game ended, with all that follows from it. */
export function applyPlayoffResult(career: Career, outcome: MatchOutcome): void {
  const game = nextGameOf(career, "playoff");
  if (!game) return;
  const { home, away, match } = game;
  const { score, extra, pens } = outcome;
  // The seed depends on how many play-off games are on record: 402 goes into it after two of them.
  // It has to be read before the push below, or it would differ from the one the match was
  // simulated with.
  const seed = getPlayoffMatchSeed(career);
  const told = tellCupMatch(career, game, outcome, (club) => buildCupTeam(career, club), seed);
  const played = { home, away, score, ...(extra && { extra }), ...(pens && { pens }) };
  // A first leg decides nothing. The winner stays undefined, and the players' mood then follows
  // the score of the night.
  const winner = match.leg === 1 ? undefined : playoffWinner(played, match.first);
  // Gate money comes from home games alone, and a neutral ground is nobody's home even for the
  // club named first.
  if (home === career.club && !match.neutral) {
    const cup = dualText("Play-off", "Play-off");
    sellCupTickets(career, { cup, pull: 1.3, price: 1.4, seed, category: "bilet" });
  }
  // This must come before announceNext, which would otherwise look for the next fixture without
  // knowing this result.
  career.playoffs!.push(played);
  feelCupMatch(career, game, told, winner, "cup");
  const ending = endingText(extra, pens);
  const result = `${getClubName(home)} ${score.join("-")} ${getClubName(away)}${ending && ` · ${ending}`}`;
  // The next game takes precedence over the verdict: a won semi-final with a final to come
  // announces the final, and the words of triumph or defeat wait until no fixture is left.
  pushInbox(career, career.round - 1, "yardimci", result, [
    announceNext(career) ??
      (winner === career.club
        ? dualText("Başardık hocam: play-off'u kazandık!", "We did it, boss: the play-offs are won!")
        : dualText(
            "Kaybettik hocam; play-off bizim için bitti.",
            "We lost, boss. The play-offs are over for us.",
          )),
  ]);
}

function announceNext(career: Career): DualTextMarker | undefined {
  const next = nextPlayoffFixture(career);
  if (!next) return undefined;
  // The day is fixed when the letter is written; the callback below merely puts it into words.
  const day = getPlayoffDay(career);
  return dualWith("{stage}: {home} - {away}, {date}.", "{stage}: {home} v {away}, {date}.", {
    stage: dualFromFunction(() => playoffStageLabel(next.stage)),
    home: getClubName(next.home),
    away: getClubName(next.away),
    date: dualFromFunction(() => formatDayInWords(day, true)),
  });
}

/** The league is over, the season is not. */
export function sendPlayoffOpening(career: Career): void {
  // Call this once the play-off fixtures are known: the last paragraph relies on announceNext
  // finding a game. In the top tier the letter speaks of staying up, in the others of promotion.
  const title = dualText("Sezon bitmedi: play-off var!", "It isn't over: we're in the play-offs!");
  pushInbox(career, career.round - 1, "yardimci", title, [
    dualWith("Ligi {pos}. sırada bitirdik.", "We finished the league {pos:th}.", {
      pos: getLeaguePosition(career),
    }),
    getMyTier(career) === 1
      ? dualText(
          "Hocam, ligde kalmak için play-off'u kazanmamız gerek.",
          "Boss, to stay up we have to win the play-off.",
        )
      : dualText(
          "Hocam, bir üst lige çıkmak için play-off'u kazanmamız gerek.",
          "Boss, to go up we have to win the play-offs.",
        ),
    announceNext(career)!,
  ]);
}
