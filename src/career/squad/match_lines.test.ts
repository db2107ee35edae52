/*
 * Checks the player lines and results of matches that nobody watches or that are skipped part of
 * the way through. Unwatched sides get their lines straight from quickMatchPlayerLines; the others
 * start in a live engine and are handed to finishLiveMatchBySim. Many tests loop over fixed seeds,
 * so that a rule is tried on many random courses and a failure can be repeated.
 */
import { expect, test } from "vitest";
import { MatchEngine } from "../../engine/match_engine.ts";
import { startShootout } from "../../engine/shootout.ts";
import { SeededRandom } from "../../model/random.ts";
import { madeCareer } from "../testing/made_career.ts";
import { summarizeLiveResult } from "./live_result.ts";
import { quickMatchPlayerLines } from "./match_lines.ts";
import { setupNextMatch } from "./match_teams.ts";
import { finishLiveMatchBySim } from "./skip_to_end.ts";

/**
 * Shared by all the tests below: the two sides are built once, and each test starts its own
 * matches from them.
 */
const career = madeCareer();
const { home, away } = setupNextMatch(career);

const sumOf = (
  lines: readonly { [key in "mins" | "goals" | "assists"]: number }[],
  key: "mins" | "goals" | "assists",
) => lines.reduce((sum, line) => sum + line[key], 0);

test("an unwatched match has eleven men on the pitch at any time and credits its scorers", () => {
  for (let seed = 1; seed <= 40; seed++) {
    const scorers = [home.players[9]!.id, home.players[9]!.id, home.players[10]!.id];
    const lines = quickMatchPlayerLines(home, scorers, 1, new SeededRandom(seed));
    expect(lines).toHaveLength(14);
    // A substitute gets exactly the minutes that the man he replaces gives up, for example 72 and
    // 18, so the sum stays at 990.
    expect(sumOf(lines, "mins")).toBe(11 * 90);
    expect(sumOf(lines, "goals")).toBe(3);
    expect(sumOf(lines, "assists")).toBeLessThanOrEqual(3);
  }
  // Three men sit on this bench, but a goalkeeper never comes on for an outfield player, which
  // leaves two changes and 13 lines.
  const twoOnTheBench = { players: [...home.players.slice(0, 11), ...home.players.slice(11, 14)] };
  expect(quickMatchPlayerLines(twoOnTheBench, [], 0, new SeededRandom(1))).toHaveLength(13);
});

test("a match that the manager skips keeps what he has seen of it", () => {
  for (const seed of [3, 4]) {
    const match = new MatchEngine(home, away, seed);
    while (match.t < 70 * 60) match.step();
    const [victim] = match.active[0].slice(-1);
    // Stages a sending-off by hand. The copied event keeps the time of the latest one, which is
    // where the victim's minutes end; he must also leave the active players, as done below.
    match.events.push({
      ...match.events.at(-1)!,
      type: "red",
      team: 0,
      player: victim!.def.id,
      detail: undefined,
    });
    match.active[0] = match.active[0].filter((player) => player !== victim);
    const seen = summarizeLiveResult(match);
    const whole = finishLiveMatchBySim(match, seed);

    expect(whole.goals.slice(0, seen.goals.length)).toEqual(seen.goals);
    expect(whole.score[0]).toBeGreaterThanOrEqual(seen.score[0]);
    // The lines of both sides are in one list, so their goals add up to both halves of the score.
    expect(sumOf(whole.lines, "goals")).toBe(whole.score[0] + whole.score[1]);
    const sentOff = whole.lines.find(({ id }) => id === victim!.def.id)!;
    // A precision of -0.5 allows a difference of about 1.58, so 69, 70 and 71 minutes pass.
    expect(sentOff).toMatchObject({ red: true, mins: expect.closeTo(70, -0.5) });
    for (const line of seen.lines) {
      const after = whole.lines.find(({ id }) => id === line.id)!;
      expect(after.yellow).toBeGreaterThanOrEqual(line.yellow);
      expect(after.mins).toBeLessThanOrEqual(95);
    }
  }
});

test("nobody scores in the same minute as another, however much of a match is skipped", () => {
  for (const start of [0, 48, 70]) {
    const match = new MatchEngine(home, away, 5, { knockout: {} });
    while (match.t < start * 60) match.step();
    // One match serves all sixty seeds, so finishing it must not alter what the next run starts
    // from.
    for (let seed = 1; seed <= 60; seed++) {
      const minutes = finishLiveMatchBySim(match, seed).goals.map(({ min }) => min);
      // Catches repeated and unordered minutes alike: [12, 12, 40] would be compared with [12,
      // 40].
      expect(minutes).toEqual([...new Set(minutes)].sort((a, b) => a - b));
    }
  }
});

test("a tie that is skipped has a winner, and a shoot-out under way is taken to its end", () => {
  for (let seed = 1; seed <= 20; seed++) {
    const match = new MatchEngine(home, away, seed, { knockout: {} });
    const { score, extra, pens } = finishLiveMatchBySim(match, seed);
    // Penalties appear exactly when the score is level, and then extra time must have been played
    // and one side must lead the shoot-out.
    expect(pens !== null).toBe(score[0] === score[1]);
    if (pens) expect([extra, pens[0] === pens[1]]).toEqual([true, false]);
  }
  const shootout = new MatchEngine(home, away, 2, { knockout: {} });
  startShootout(shootout);
  // Four penalties already scored must still count at the end, so a shoot-out begun afresh could
  // fall short.
  shootout.pens[0] = 4;
  expect(finishLiveMatchBySim(shootout, 2).pens![0]).toBeGreaterThanOrEqual(4);
});

test("where the assistant makes the changes, a match that is skipped early has some", () => {
  const linesOf = (ownSubs: boolean, start = 0) => {
    const match = new MatchEngine(home, away, 5);
    // Turns off the automatic changes of the first side, which is the home side whose lines are
    // counted here.
    if (ownSubs) match.ai.subs[0] = false;
    while (match.t < start * 60) match.step();
    const ids = new Set(home.players.map(({ id }) => id));
    return finishLiveMatchBySim(match, 7).lines.filter(({ id, mins }) => ids.has(id) && mins > 0);
  };
  const lines = linesOf(false);
  // Eleven starters and three substitutes; without automatic changes only the eleven remain.
  expect(lines).toHaveLength(14);
  expect(sumOf(lines, "mins")).toBe(11 * 90);
  expect(linesOf(true)).toHaveLength(11);
});
