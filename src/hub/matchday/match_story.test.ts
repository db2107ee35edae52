/*
 * Checks what buildMatchStory tells about a league match on the first day, after six weeks, with
 * two rounds to go and on the last day. The late cases take leagues played out by endLeagues, cut
 * the last rounds from the results, turn single scores around and set the round to fit. In forms
 * and fates G is a win, B a draw and M a defeat.
 */
import { expect, test } from "vitest";
import { advanceWeek } from "../../career/flow/advance_week.ts";
import { getMyLeagueTable } from "../../career/pyramid/tables.ts";
import { findNextLeagueFixture } from "../../career/pyramid/tier_weeks.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { buildMatchStory } from "./match_story.ts";

test("a story tells what the league has seen so far, and no places before the first games", () => {
  const career = madeCareer();
  const first = findNextLeagueFixture(career)!;
  const opening = buildMatchStory(career, first.home, first.away);
  expect(opening).toMatchObject({ derby: false, form: ["", ""], goals: {}, round: 1, rounds: 34 });
  expect(opening).not.toHaveProperty("table");

  for (let week = 1; week <= 6; week++) advanceWeek(career);
  const { home, away } = findNextLeagueFixture(career)!;
  const { form, goals = {}, table, teams, gate } = buildMatchStory(career, home, away);
  const scored = career.results.reduce((sum, { goals }) => sum + goals.length, 0);
  expect(Object.values(goals!).reduce((sum, count) => sum + count, 0)).toBe(scored);
  expect(teams).toBe(career.league.length);
  expect(table![0].pos).not.toBe(table![1].pos);
  expect(gate!.fill).toBeGreaterThan(0.1);
  // newest last: the voice reads it from left to right
  const latest = career.results.find((game) => game.round === 6 && [game.home, game.away].includes(home))!;
  // The score is home first, so for an away game the difference changes sign: a 1-2 away gives (1
  // - 2) * -1 = 1, a win.
  const lead = (latest.score[0] - latest.score[1]) * (latest.home === home ? 1 : -1);
  expect(form![0].at(-1)).toBe(lead > 0 ? "G" : lead < 0 ? "M" : "B");
  expect(form![0]).toHaveLength(5);
});

test("nobody is in a title race who would have to make up everything in the last two games", () => {
  const career = madeCareer();
  endLeagues(career);
  const { league, results } = career;
  // The round still to be played is noted before its games leave the results.
  const next = results.filter(({ round }) => round === 33);
  // The array is emptied and refilled in place; the filter runs first, as an argument, so it still
  // sees the whole season.
  results.splice(0, results.length, ...results.filter(({ round }) => round < 33));
  career.round = 33;
  // Who stands higher has always won, the second but for this game.
  const slip = results.find((game) => [game.home, game.away].includes(league[1]!) && game.round === 20)!;
  slip.score = [slip.score[1], slip.score[0]];
  const { home, away } = next.find((game) => [game.home, game.away].includes(league[1]!))!;
  const { aims, table } = buildMatchStory(career, home, away);
  const side = home === league[1] ? 0 : 1;
  // Two wins bring six points, so the second could at best draw level and would need two defeats
  // of the leader.
  expect(getMyLeagueTable(career)[0]!.pts - table![side].pts).toBe(6);
  expect(aims![side]).toBeNull();
});

test("on the last day a story knows what the match can still settle", () => {
  const career = madeCareer();
  endLeagues(career);
  const { league, results } = career;
  const last = results.filter(({ round }) => round === 34);
  results.splice(0, results.length, ...results.filter(({ round }) => round < 34));
  career.round = 34;
  const gameOf = (a: number, b: number) =>
    results.find(({ home, away }) => [a, b].every((place) => [home, away].includes(league[place - 1]!)))!;
  const letWin = (winner: number, loser: number, goals: number) => {
    const game = gameOf(winner, loser);
    game.score = game.home === league[winner - 1] ? [goals, 0] : [0, goals];
  };
  // Who stands higher has always won. Now the first two, who meet today, are level, and three points lie between the
  // 15th and the 16th, who was better in their own two games.
  gameOf(1, 2).score = [1, 1];
  // The 15th loses three points here and wins them back from the 14th, while the 16th gains three:
  // the gap shrinks from six to three. Nine goals outweigh the other game of the two.
  letWin(16, 15, 9);
  letWin(15, 14, 1);
  const storyOf = (place: number) => {
    const club = league[place - 1]!;
    const { home, away } = last.find((game) => [game.home, game.away].includes(club))!;
    const { round, aims, fates } = buildMatchStory(career, home, away);
    const side = home === club ? 0 : 1;
    return { round, aim: aims![side], fates: fates![side] };
  };
  expect(storyOf(1)).toEqual({ round: 34, aim: "title", fates: { G: "champion" } });
  // If the 15th loses, a win of the 16th would bring them level and put the 16th ahead, hence
  // waits; a draw already puts the 15th out of reach.
  expect(storyOf(15)).toEqual({ round: 34, aim: "survival", fates: { G: "safe", B: "safe", M: "waits" } });
  expect(storyOf(16)).toEqual({ round: 34, aim: "survival", fates: { G: "waits", B: "down", M: "down" } });
  expect(storyOf(9)).toEqual({ round: 34, aim: null, fates: {} });
  expect(storyOf(18)).toEqual({ round: 34, aim: "lost", fates: {} });
  // as far behind, but the worse in those two games, he can't pass the 15th any more
  letWin(15, 16, 1);
  // Turning that game around widened the gap from three to nine; two defeats of the 15th, three
  // points each, bring it back to three.
  letWin(14, 15, 1);
  letWin(17, 15, 1);
  expect(storyOf(16)).toEqual({ round: 34, aim: "lost", fates: {} });
});

test("what the board asks for is at stake as long as the last games can settle it", () => {
  const career = madeCareer();
  endLeagues(career);
  const { league, results } = career;
  results.splice(0, results.length, ...results.filter(({ round }) => round < 34));
  career.round = 34;
  const place = league.indexOf(career.club) + 1;
  const isOpen = (target: number) => {
    career.goal.target = target;
    return buildMatchStory(career, career.club, league[place === 1 ? 1 : 0]!).isTargetOpen;
  };
  // With one round to go his own place can still be lost, one four places lower can't.
  expect([place, place + 4].map(isOpen)).toEqual([true, false]);
});
