import { afterEach, expect, test } from "vitest";
import type { Score } from "../../competitions/records.ts";
import type { Career } from "../career.ts";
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
  career.lower = [...others.slice(0, 3), career.club, ...others.slice(3)];
  endLeagues(career);
  career.cup.rounds = [];
  for (const cup of ["cupNext", "euroNext"] as const) delete career[cup];
  expect(openOwnPlayoffs(career)).toBe(true);
  return career;
}

/** Each game by so many goals for us; tells who met whom. */
function play(career: Career, leads: readonly number[]): string[] {
  return leads.map((lead) => {
    closeSeasonIfDone(career);
    expect(career.close).toBeUndefined();
    const game = nextCupGame(career)!;
    const isHome = game.home === career.club;
    const score: Score = lead > 0 === isHome ? [Math.abs(lead), 0] : [0, Math.abs(lead)];
    playCupGame(career, game, { score, goals: [], lines: [] });
    return `${game.home}-${game.away}`;
  });
}

test("the club plays for promotion itself, and the season ends when its last game is over", () => {
  const career = fourth();
  const games = play(career, [1, -1, 2, 1]);
  closeSeasonIfDone(career);
  const { promoted, playoff } = career.close!.lower;
  expect(promoted).toContain(career.club);
  expect(games[1]!.split("-").reverse().join("-")).toBe(games[2]);
  const own = playoff.filter(({ home, away }) => [home, away].includes(career.club));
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
  play(won, [1, 1, 1, -1]);
  closeSeasonIfDone(won);
  const firstRound = ({ close, club }: Career) =>
    close!.lower.playoff.filter(
      ({ stage, home, away }) => stage === "Çeyrek final" && home !== club && away !== club,
    );
  expect(firstRound(lost)).toEqual(firstRound(won));
});

test("while they run, a saved career goes on where it was", () => {
  const career = fourth();
  play(career, [2]);
  const copy: Career = JSON.parse(JSON.stringify(career));
  expect(nextCupGame(copy)).toEqual(nextCupGame(career));
});
