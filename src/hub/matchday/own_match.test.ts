/*
 * Plays a cup tie through the text match and swaps players for one, to show that cup and league
 * stay apart in the career. Both tests begin with a cup game waiting, which comes before the
 * league fixture.
 */
import { expect, test } from "vitest";
import { recordOwnResult } from "../../career/flow/own_results.ts";
import { nextGame } from "../../career/next_game.ts";
import { findNextLeagueFixture } from "../../career/pyramid/tier_weeks.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { playUntil } from "../../career/testing/play_until.ts";
import { loadCommentaryBanks } from "../../commentary/banks/index.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import { prepareNextMatch, seedOfOwnMatch, setupOwnMatch } from "./own_match.ts";
import { buildSquadAdapter } from "./squad_adapter.ts";
import { beginTextMatch, textMatchResult } from "./text_match.ts";

function careerBeforeCupTie() {
  const career = madeCareer("trabzonspor");
  playUntil(career, () => Boolean(career.cupNext));
  return career;
}

test("a cup tie comes before the league's game of the week, and its result stays in the cup", async () => {
  await loadCommentaryBanks();
  const career = careerBeforeCupTie();
  // Noted before the tie is played, to compare with the fixture that is next afterwards.
  const league = findNextLeagueFixture(career);
  const game = nextGame(career)!;
  const { home, away, story, seed } = prepareNextMatch(career);
  expect([home.club, away.club]).toEqual([game.home, game.away]);
  expect(story).toMatchObject({ cup: true, final: false });
  expect(story).not.toHaveProperty("table");

  const match = beginTextMatch(career);
  match.skipping = true;
  const played = recordOwnResult(career, match.owner, textMatchResult(match));
  expect(played?.cup).toBe(game.kind === "kupa" && game.ev);
  expect(findNextLeagueFixture(career)).toEqual(league);
  // With the tie recorded another game is next, and with it comes another seed.
  expect(seedOfOwnMatch(career)).not.toBe(seed);
  // the same match cannot count twice
  expect(recordOwnResult(career, match.owner, textMatchResult(match))).toBeUndefined();
});

test("a side of its own for the cup leaves the league's alone", () => {
  const career = careerBeforeCupTie();
  // Each call builds the teams anew from the career, so the second board starts from what the
  // first one stored.
  const openBoard = () => {
    const { home, away, me } = setupOwnMatch(career);
    const engine = new MatchEngine(home, away, 1);
    return { squad: buildSquadAdapter(career, engine, me, () => {}), players: engine.teams[me].players };
  };
  // From here on changes go to the cup's line-up; without it the swap below would land in
  // career.lineup.
  openBoard().squad.cup!.setOwn(true);
  const { squad, players } = openBoard();
  const ids = players.map(({ id }) => id);
  // The first of the bench, at index 11, takes the place of the first starter.
  const swapped = [ids[11]!, ...ids.slice(1, 11)];
  squad.set(swapped, [ids[0]!, ...ids.slice(12)]);
  expect(career.cupLineup!.xi).toEqual(swapped);
  expect(career.lineup).toBeUndefined();
});
