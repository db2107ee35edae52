/*
 * Plays a second-tier club through its promotion play-offs and checks what follows for the season,
 * the board, the chairman's election, saving and the newspaper. fourth builds a career that stands
 * just before the first game, and play feeds it one result after another. play does not close the
 * season after its last game, so a test that needs the ending calls closeSeasonIfDone itself.
 */
import { afterEach, expect, test } from "vitest";
import { getChairman } from "../../club/board/chairman.ts";
import { newBoard, updateBoardAfterRound } from "../../club/board/confidence.ts";
import { openClubElection } from "../../club/board/elections.ts";
import type { Score } from "../../competitions/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { writeNewsStory } from "../../media/news/stories/story.ts";
import type { Career } from "../career.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import { openOwnPlayoffs } from "../pyramid/own_playoffs.ts";
import { endLeagues, madeCareer } from "../testing/made_career.ts";
import { activateCareer } from "./activate_career.ts";
import { closeSeasonIfDone } from "./close_season.ts";
import { nextCupGame, playCupGame } from "./cup_games.ts";

afterEach(() => activateCareer());

/** Of a club of the second tier that has come fourth: two rounds and a final lie before it. */
function fourth(): Career {
  const career = madeCareer("bodrum");
  const others = career.lower.filter((club) => club !== career.club);
  // Three clubs go before ours, which puts it at index 3 and so in fourth place.
  career.lower = [...others.slice(0, 3), career.club, ...others.slice(3)];
  endLeagues(career);
  // The other cups are cleared here and in the next line, so that nextCupGame can offer nothing
  // but play-off games.
  career.cup.rounds = [];
  for (const cup of ["cupNext", "euroNext"] as const) delete career[cup];
  expect(openOwnPlayoffs(career)).toBe(true);
  return career;
}

/** Each game by so many goals for us; tells who met whom. */
function play(career: Career, leads: readonly number[]): string[] {
  return leads.map((lead) => {
    closeSeasonIfDone(career);
    // The season must still be open before each game; a list with more leads than the club has
    // games fails here.
    expect(career.close).toBeUndefined();
    const game = nextCupGame(career)!;
    const isHome = game.home === career.club;
    // The home side's goals come first. A lead of 2 away gives [0, 2], and a lead of -1 away gives
    // [1, 0].
    const score: Score = lead > 0 === isHome ? [Math.abs(lead), 0] : [0, Math.abs(lead)];
    playCupGame(career, game, { score, goals: [], lines: [] });
    return `${game.home}-${game.away}`;
  });
}

test("the club plays for promotion itself, and the season ends when its last game is over", () => {
  const career = fourth();
  // One quarter-final, two legs of a semi-final and a final. The semi-final is lost by one and won
  // by two, so the club goes through by one goal on aggregate.
  const games = play(career, [1, -1, 2, 1]);
  closeSeasonIfDone(career);
  const { promoted, playoff } = career.close!.lower;
  expect(promoted).toContain(career.club);
  // The second leg is the first with the sides swapped. Splitting at the hyphen works only while
  // the club ids contain none.
  expect(games[1]!.split("-").reverse().join("-")).toBe(games[2]);
  const own = playoff.filter(({ home, away }) => [home, away].includes(career.club));
  // Four games make three entries, because the two legs of the semi-final count as one tie.
  expect(own.map(({ stage, winner }) => [stage, winner])).toEqual([
    ["Çeyrek final", career.club],
    ["Yarı final", career.club],
    ["Final", career.club],
  ]);
  expect(career.playoffs).toBeUndefined();
});

test("who loses is out, and what others do does not depend on it", () => {
  const [lost, won] = [fourth(), fourth()];
  play(lost, [-3]);
  closeSeasonIfDone(lost);
  expect(lost.close!.lower.promoted).not.toContain(lost.club);
  expect(lost.inbox.map(({ title }) => title)).toContain("Sezon bitti");
  play(won, [1, 1, 1, -1]);
  closeSeasonIfDone(won);
  // Leaves the quarter-finals in which our club has no part. They must be equal in both careers,
  // although one club lost its own by three and the other won.
  const firstRound = ({ close, club }: Career) =>
    close!.lower.playoff.filter(
      ({ stage, home, away }) => stage === "Çeyrek final" && home !== club && away !== club,
    );
  expect(firstRound(lost)).toEqual(firstRound(won));
});

test("a new chairman keeps the manager who has just gone up, from whichever place", () => {
  const outcomes = [[1, 1, 1, 1], [-3]].map((leads) => {
    const career = fourth();
    // Fourth place misses this target, so only the promotion can save the manager.
    career.goal.target = 1;
    career.history.push({ season: 2025, club: career.club } as never);
    Object.assign(getChairman(career, career.club), { until: career.season, terms: 3 });
    openClubElection(career, 28);
    // Whoever wins the election wants another coach, so the outcome does not hang on which
    // candidate is chosen.
    for (const candidate of career.election!.candidates) candidate.coach = "change";
    play(career, leads);
    closeSeasonIfDone(career);
    return career.sacked !== undefined;
  });
  // Four wins bring promotion and he stays; the defeat in the quarter-final costs him his job.
  expect(outcomes).toEqual([false, true]);
});

test("the board is as pleased with a promotion by the play-offs as if it had asked for no more", () => {
  const confidences = [1, 4].map((target) => {
    const career = fourth();
    career.goal.target = target;
    career.board = { ...newBoard(), bonus: -30 };
    updateBoardAfterRound(career, getLeagueRounds(career));
    play(career, [1, 1, 1, 1]);
    closeSeasonIfDone(career);
    return career.board.conf;
  });
  // Compared to six decimals, since the two sums may differ by a rounding error.
  expect(confidences[0]).toBeCloseTo(confidences[1]!, 6);
});

test("while they run, a saved career goes on where it was", () => {
  const career = fourth();
  play(career, [2]);
  // JSON keeps only plain data, so the state of the play-offs must not rest on functions or class
  // instances.
  const copy: Career = JSON.parse(JSON.stringify(career));
  expect(nextCupGame(copy)).toEqual(nextCupGame(career));
});

test("the paper knows that a play-off is no league game: a draw may be the greatest win", () => {
  const career = fourth();
  const game = nextCupGame(career)!;
  // Like the score, the penalties name the home side first, so our club wins them 4-2 at home or
  // away.
  const pens: Score = game.home === career.club ? [4, 2] : [2, 4];
  const goals = [{ club: career.club, player: "1", name: "Ali Kaya", min: 80 }];
  playCupGame(career, game, { score: [1, 1], goals, lines: [], extra: true, pens });
  const { title, body } = withLanguage("en", () => writeNewsStory(career, career.news!.at(-1)!));
  expect(title).toMatch(/Play-off joy|see off/);
  // The shoot-out may read 4-2 or 2-4, depending on who was at home, hence the loose pattern at
  // its end.
  expect(body.join()).toMatch(
    /^Play-off · Quarter-final: .* 1-1 .*Ali Kaya.*Penalties had the last word: [24]-[24]/,
  );
});
