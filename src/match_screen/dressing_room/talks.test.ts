/*
 * Pins down the numbers and the wording of team talks. Base effects are checked against a table of
 * situations, then whole talks are run with a random source that adds no noise, so exact results
 * can be expected. Further tests cover which talk is recommended and which reason goes with it.
 * Most situations are small changes to one neutral half-time context. The wording is checked by
 * pieces of the Turkish texts, so rewording those can fail tests here.
 */
import { expect, test } from "vitest";
import { SeededRandom } from "../../model/random.ts";
import { type TeamTalkContext, teamTalkBaseEffect } from "./talk_effects.ts";
import type { TalkKind } from "./talk_tables.ts";
import { teamTalkAdviceReason } from "./talk_texts.ts";
import { adviseTeamTalk, applyTeamTalk, pickAiTeamTalk } from "./talks.ts";

/**
 * The neutral starting point: level at half-time, equal sides, no heat and no morale either way.
 * Tests spread it and change just what they are about.
 */
const level: TeamTalkContext = { phase: "half", diff: 0, xgDiff: 0, strength: 0, heat: 0, morale: 0 };

/**
 * The defaults stand for an ordinary listener. Tests that need someone to react differently pass
 * other values for prof and composure.
 */
const player = (id: number, prof = 12, composure = 10) => ({ id, name: `P${id}`, prof, composure });
/**
 * Ids run from 0 to 10, so 99 is free for the odd one out.
 */
const squad = Array.from({ length: 11 }, (_, id) => player(id));

/** No noise: every draw is in the middle. */
const steady = { next: () => 0.5 } as SeededRandom;

// A row names only the kinds that matter to its situation; kinds left out aren't checked.
test.each<[string, Partial<TeamTalkContext>, Partial<Record<TalkKind, number>>]>([
  [
    "level with the better chances",
    { xgDiff: 0.5 },
    { calm: 0.15, praise: 0.26, warn: 0.05, demand: 0.28, angry: -0.2, freedom: 0.02 },
  ],
  ["the same in a hot ground", { xgDiff: 0.5, heat: 1 }, { calm: 0.27, demand: 0.13 }],
  ["one behind", { diff: -1 }, { calm: 0.12, angry: 0.3, freedom: 0.06 }],
  ["one behind with the better chances", { diff: -1, xgDiff: 0.5 }, { angry: -0.15, praise: 0.14 }],
  ["an outsider far behind", { diff: -5, strength: -1 }, { freedom: 0.28, angry: 0.08 }],
  ["one ahead, but second best", { diff: 1, xgDiff: -0.5 }, { praise: 0.02, warn: 0.26, angry: -0.35 }],
  [
    "a favourite before a second leg that starts a goal ahead",
    { phase: "pre", diff: 1, strength: 1.2 },
    { warn: 0.44, praise: -0.16, freedom: -0.35 },
  ],
  ["a broken team before kick-off", { phase: "pre", morale: -0.8 }, { angry: 0.0275, praise: 0.3 }],
])("what the talks are worth: %s", (_, situation, expected) => {
  for (const [kind, morale] of Object.entries(expected)) {
    // Goes straight to the base effect, so neither the listeners nor the coach's power nor noise
    // play a part.
    const effect = teamTalkBaseEffect(kind as TalkKind, { ...level, ...situation });
    expect(effect.morale, kind).toBeCloseTo(morale, 9);
  }
});

test("a gifted coach makes good talks better and bad ones milder", () => {
  // Power multiplies a good effect and divides a bad one. The base of "demand" is 0.28 here, and
  // 0.28 × 1.25 = 0.35; that of "angry" is -0.2, and -0.2 / 1.25 = -0.16.
  const gifted = { ...level, power: 1.25, xgDiff: 0 };
  expect(applyTeamTalk("demand", gifted, squad, steady)).toMatchObject({ aggression: 0.2, mood: "up" });
  expect(applyTeamTalk("demand", gifted, squad, steady).morale).toBeCloseTo(0.35, 9);
  expect(applyTeamTalk("angry", gifted, squad, steady).morale).toBeCloseTo(-0.16, 9);
});

test("the player who took it differently is named, and what is said of him fits his own mood", () => {
  // One ordinary player makes way for P99, so there are still eleven. His low values set him far
  // enough from the mean to be mentioned.
  const nervous = [...squad.slice(1), player(99, 1, 1)];
  const { reaction, players, mood } = applyTeamTalk("angry", { ...level, diff: 1 }, nervous, steady);
  expect(mood).toBe("down");
  expect(players.at(-1)).toMatchObject({ id: 99, mood: "down" });
  expect(reaction).toContain("P99 başını eğdi");
  // happy himself, only less than the others
  const easily = [...Array.from({ length: 10 }, (_, id) => player(id, 4)), player(99, 20)];
  const praised = applyTeamTalk("calm", { ...level, diff: 1, heat: 1, power: 1.25 }, easily, steady);
  expect(praised.players.at(-1)!.mood).toBe("up");
  expect(praised.reaction).toContain("P99 ötekilere göre daha sessiz");
  // Identical players without noise all sit at the mean, so no sentence on a single one is added.
  // The names start with a capital P, which the reaction itself lacks.
  expect(applyTeamTalk("calm", level, squad, steady).reaction).not.toContain("P");
});

test("advice and the computer's coach take the best talk, the earlier one of equals", () => {
  // "demand" comes second to none in the level situation, though the search begins with "calm".
  expect(adviseTeamTalk(level, squad).id).toBe("demand");
  expect(adviseTeamTalk({ ...level, diff: -1 }, squad).id).toBe("angry");
  // for an outsider freedom is worth as much as demanding more
  expect(adviseTeamTalk({ ...level, strength: -1 }, squad).id).toBe("demand");
  // Two fresh generators with the same seed are needed, since a shared one would have moved on by
  // the second call. Equality also shows that choosing a talk uses up no draws.
  const picked = pickAiTeamTalk({ ...level, diff: -1 }, squad, new SeededRandom(5));
  expect(picked).toEqual(applyTeamTalk("angry", { ...level, diff: -1 }, squad, new SeededRandom(5)));
});

test("the assistant calls nobody a favourite whom the sheet beside him calls even", () => {
  // The two values enclose favouriteGap: 0.5 must not pass it and 0.7 must.
  const reason = (strength: number) => teamTalkAdviceReason("warn", { ...level, phase: "pre", strength });
  expect(reason(0.5)).not.toContain("favori");
  expect(reason(0.7)).toContain("favori");
});

test("no league game is a big one only because both clubs are", () => {
  // The values lie on either side of the 0.4 from which a game counts as big. The second also
  // needs enough nerves for the text to appear.
  const reason = (heat: number) => teamTalkAdviceReason("calm", { ...level, phase: "pre", heat });
  expect(reason(0.37)).not.toContain("Büyük maç");
  expect(reason(0.45)).toContain("Büyük maç");
});

test("nobody has nothing to lose when the season is decided", () => {
  // Without "as const" the phase would widen to string and no longer fit TeamTalkContext.
  const outsiders = { ...level, phase: "pre" as const, strength: -2 };
  expect(adviseTeamTalk(outsiders, squad).id).toBe("freedom");
  expect(adviseTeamTalk({ ...outsiders, isDecisive: true }, squad).id).not.toBe("freedom");
});

test("the assistant scolds a side that is behind for its play only if that was the worse", () => {
  // The side is one behind in all three cases. Only the chances and the strength on paper decide
  // whether its play is blamed.
  const reason = (xgDiff: number, strength = 0) =>
    teamTalkAdviceReason("angry", { ...level, diff: -1, xgDiff, strength });
  expect(reason(0.2)).not.toContain("kabul edilemez");
  expect(reason(-0.8)).toContain("kabul edilemez");
  // The same poor chances as before, but at strength -1 the side counts as a clear outsider, so
  // the score is given as the reason.
  expect(reason(-0.8, -1)).not.toContain("kabul edilemez");
});
