/*
 * Plays ten seeded matches once, when the module loads, and lets the tests share them. The tests
 * compare their mean figures with the ranges, their statistics with their own events, and their
 * fingerprints with a replay and with the stored matchRules. Nothing here may alter a match, since
 * later tests read the same objects.
 */
import { expect, test } from "vitest";
import type { MatchEvent } from "../src/engine/match_state.ts";
import { hashString } from "../src/model/hashes.ts";
import { matchRules } from "../src/storage/left_match.ts";
import {
  type FootballFigure,
  footballRanges,
  matchFingerprint,
  meanFigures,
  randomMatch,
} from "./match_stats.ts";

/**
 * Seeds 1 to 10; the first two matches are recorded, and every second one, from seed 2 on, is a
 * knockout match.
 */
const matches = Array.from({ length: 10 }, (_, i) =>
  randomMatch(i + 1, { record: i < 2, knockout: i % 2 ? {} : null }).run(),
);

test("it is football", () => {
  const figures = meanFigures(matches);
  for (const [name, [low, high]] of Object.entries(footballRanges)) {
    // ten matches, some with extra time, scatter more than two hundred: the full check is tools/match_stats.mjs
    const room = name === "passShare" ? 0.02 : name === "passes" ? 60 : (low + high) / 5;
    const figure = figures[name as FootballFigure];
    // For goals the room is (2.2 + 3) / 5 = 1.04, so a mean between 1.16 and 4.04 passes.
    expect(figure, name).toBeGreaterThan(low - room);
    expect(figure, name).toBeLessThan(high + room);
  }
});

test("the books balance in every match", () => {
  for (const match of matches) {
    expect(match.events.at(-1)!.type).toBe("fulltime");
    for (const team of [0, 1] as const) {
      const count = (test: (event: MatchEvent) => unknown) =>
        match.events.filter((event) => event.team === team && test(event)).length;
      // A cross counts among the passes as well.
      const kicked = ({ type }: MatchEvent) => type === "pass" || type === "cross";
      expect(match.stats[team]).toMatchObject({
        goals: match.score[team],
        shots: count(({ type }) => type === "shot"),
        onTarget: count(({ type, ok }) => type === "shot" && ok),
        passes: count(kicked),
        passesOk: count((event) => kicked(event) && event.ok),
        saves: count(({ type }) => type === "save"),
        fouls: count(({ type }) => type === "foul"),
        corners: count(({ type }) => type === "corner"),
        offsides: count(({ type }) => type === "offside"),
      });
      expect(count(({ type }) => type === "goal")).toBe(match.score[team]);
      expect(match.subsMade[team]).toBeLessThanOrEqual(match.half > 2 ? 6 : 5);
    }
    // Equal times may follow each other; only a step back in time fails.
    for (const records of [match.events, match.frames]) {
      expect(records.every(({ t }, i) => i === 0 || t >= records[i - 1]!.t)).toBe(true);
    }
  }
});

test("the same match is played again to the last bounce", () => {
  // The options must equal those of the first match above, because the fingerprint covers the
  // recorded frames too.
  const again = randomMatch(1, { record: true, knockout: null }).run();
  expect(matchFingerprint(again)).toBe(matchFingerprint(matches[0]!));
});

test("a match that was left goes on by the rules by which it was begun", () => {
  const played = hashString(matches.map(matchFingerprint).join()).toString(16);
  // changes only with the rules; then look at the figures of two hundred matches before it is written anew
  expect(matchRules, "matchRules of src/storage/left_match.ts").toBe(played);
});
