/*
 * Checks scouting from the judgement of a player through the grade and the written notes to the
 * letter on a scout's accuracy. Small builders give a plain player and scout, and each test
 * changes only what it is about. Seeds and hashed numbers take the place of chance, so a failure
 * can be repeated. Many checks look for pieces of the English phrases; whoever rewords a phrase
 * has to change the patterns with it, or they no longer watch over it.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { withLanguage } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { type Attributes, attributeNames } from "../../model/attributes.ts";
import { hashNoise } from "../../model/hashes.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { Scout, ScoutReport, ScoutTasteId } from "../records.ts";
import type { ScoutCandidate } from "./candidates.ts";
import { scoutJudgement, scoutVerdict } from "./judgement.ts";
import { matchingStrengths, strengthText, strengthWordings } from "./phrases.ts";
import { writeScoutNotes } from "./report_notes.ts";
import { sendScoutAccuracyMail } from "./reports.ts";

/**
 * The default of 12 lies above the limit for a weakness, so a player has none unless a test gives
 * him low values.
 */
const attributes = (given: Partial<Attributes>): Attributes => ({
  ...(Object.fromEntries(attributeNames.map((name) => [name, 12])) as Attributes),
  ...given,
});

/**
 * Ability is 120 here, the number that the test of errors subtracts again.
 */
const player = (role: PositionCode, age: number, given: Partial<Attributes> = {}): ScoutCandidate => ({
  id: 17,
  name: "Ali Kaya",
  club: "corum",
  country: "tur",
  role,
  born: 2026 - age,
  age,
  attrs: attributes(given),
  ca: 120,
  pa: 140,
  value: 2,
});

/**
 * The default taste adds no last word to a report, and one number sets both the scout's ability
 * and his potential.
 */
const scout = (taste: ScoutTasteId = "dengeli", skill = 20): Scout => ({
  id: 3,
  name: "Hakan Tuna",
  nat: "TUR",
  born: 1980,
  ca: skill,
  pa: skill,
  taste,
  prog: 0,
  joined: 2026,
});

test("a scout errs by his skill and his leaning, and always in the same way", () => {
  // Each seed gives one sample of the same scout judging the same player, and what is left after
  // taking off the real ability is his error.
  const errors = (taste: ScoutTasteId, skill: number): number[] =>
    Array.from(
      { length: 400 },
      (_, seed) => scoutJudgement(scout(taste, skill), player("MC", 22), seed).ca - 120,
    );
  const mean = (values: number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length;
  // Errors of +8 and -8 have a mean of 0 but a size of 8. The mean shows a leaning, the size a
  // lack of skill, so both are needed.
  const size = (values: number[]): number => mean(values.map(Math.abs));
  expect(Math.abs(mean(errors("dengeli", 20)))).toBeLessThan(0.5);
  expect(size(errors("dengeli", 3))).toBeGreaterThan(3 * size(errors("dengeli", 20)));
  expect(mean(errors("iyimser", 20))).toBeGreaterThan(5);
  expect(mean(errors("temkinli", 20))).toBeLessThan(-5);
  // The same seeds must give the same errors, or a scout would change his mind about a player
  // between two looks.
  expect(errors("fizik", 9)).toEqual(errors("fizik", 9));
  for (let seed = 0; seed < 200; seed++) {
    // At 27 potential must equal ability exactly, even for a scout with little skill and a love of
    // youth.
    const grown = scoutJudgement(scout("genc", 3), player("MC", 27), seed);
    expect(grown.pa).toBe(grown.ca);
    // One point of room, a pessimist and the lowest skill: the case where an error could most
    // easily push potential below ability.
    const young = scoutJudgement(scout("temkinli", 1), { ...player("MC", 19), pa: 121 }, seed);
    expect(young.pa).toBeGreaterThanOrEqual(young.ca);
  }
});

// The rows come in pairs on either side of a border. In the first three pairs one more year costs
// a grade, and in the last one point of ability does.
test.each([
  [110, 110, 31, "A"],
  [110, 110, 32, "B"],
  [100, 130, 23, "A"],
  [100, 130, 24, "B"],
  [90, 120, 22, "B"],
  [90, 120, 23, "C"],
  [85, 85, 30, "C"],
  [84, 84, 30, "D"],
])("ability %i and potential %i at %i are worth the grade %s", (ca, pa, age, grade) => {
  // The measures for worst and best are fixed, so the grade depends on the row alone.
  expect(scoutVerdict({ ca, pa }, age, { worst: 100, best: 120 })).toBe(grade);
});

/**
 * The remembered wordings steer the draws: with them the next test gets the first phrase for
 * vision, for passing and for a young player. This default is built anew for each call, so calls
 * don't affect each other unless a test passes its own career. The judged room of 12 points is
 * just enough to count as young at 21.
 */
const notesOn = (
  candidate: ScoutCandidate,
  taste: ScoutTasteId = "dengeli",
  career: Pick<Career, "seed" | "said"> = {
    seed: 1,
    said: { "scout.vision": 1, "scout.passing": 1, "scout.young": 4 },
  },
  judged = { ca: 120, pa: 132 },
): string[] =>
  withLanguage("en", () =>
    writeScoutNotes(career, scout(taste), candidate, judged, "B").map((note) => resolveDualText(note)),
  );

test("a report names the best, the last weakness that is not among it, the age and what the scout always says", () => {
  const low = { stamina: 8, composure: 9, longShots: 3 };
  const [, strengths, age, taste] = notesOn(
    player("MC", 21, { vision: 17, passing: 16, ...low }),
    "temkinli",
  );
  expect(strengths).toBe(
    "Sees a run before it starts, passes with spotless accuracy, but he hurries the ball away when he is pressed.",
  );
  expect(age).toContain("Only 21");
  expect(taste).toContain("let's not rush");
  // At 26 with 12 points to go he is neither young, veteran nor finished, and a balanced scout has
  // no last word, which leaves the opening and the strengths.
  expect(notesOn(player("MC", 26))).toHaveLength(2);
  expect(notesOn(player("MC", 26))[1]).not.toContain("but");
  // weak everywhere: what he does best is no weakness all the same
  const weak = Object.fromEntries(attributeNames.map((name) => [name, 5])) as Attributes;
  expect(notesOn(player("GK", 26, { ...weak, reflexes: 4, handling: 4 }))[1]).not.toMatch(
    /Stops.*he reacts late/,
  );
});

test("whoever has nothing left to learn is nobody's future star", () => {
  const star = /world star/;
  expect(notesOn(player("MC", 24), "iyimser").at(-1)).toMatch(star);
  // With one point left to grow he is finished, and the optimist calls him better than he looks
  // instead. That is why there are still four notes.
  const finished = notesOn(player("MC", 24), "iyimser", { seed: 1 }, { ca: 120, pa: 121 });
  expect(finished).toHaveLength(4);
  expect(finished.at(-1)).not.toMatch(star);
});

test("no report takes back what it has said", () => {
  // In each pair a report may match one side or the other, but not both.
  const contradictions: [RegExp, RegExp][] = [
    [/can't miss|Get the contract|convinced, boss|before somebody else|closed my notebook/, /let's not rush/],
    [/Not one for today|Too soon to sign/, /Getting on|long term|grown player|a chance|have them for years/],
    [/nothing more|won't change our season/, /better than he looks|find the net/],
    [/nothing more/, /world star|high ceiling|three years/],
    [
      /our level|would stretch him|in our shirt/,
      /with us;|with us\.|three years|a job for|find the net|for years/,
    ],
    [/finished article|No surprises/, /better than he looks|watch him again/],
    [/hurries the ball away/, /take his man on|when to wait/],
    [/often spills/, /in vain/],
  ];
  // One career serves all the reports, so the remembered wordings move on and many combinations
  // come up.
  const career = { seed: 1 };
  const tastes: ScoutTasteId[] = ["golcu", "iyimser", "temkinli", "genc", "dengeli"];
  const faults = new Set<string>();
  for (let i = 0; i < 6000; i++) {
    // The salt keeps the draws for one player apart. Attributes use their index, which stays below
    // 50, and age, ability and potential use 50 to 52.
    const draw = (salt: number, count: number): number => Math.floor(hashNoise(i, salt, 1, 1) * count);
    // Values run from 6 to 17, on both sides of the limit for a weakness.
    const attrs = Object.fromEntries(attributeNames.map((name, salt) => [name, 6 + draw(salt, 12)]));
    const age = 17 + draw(50, 18);
    const ca = 90 + draw(51, 40);
    // From 27 on potential is set to ability, as a scout's judgement would have it.
    const judged = { ca, pa: age < 27 ? ca + draw(52, 40) : ca };
    const grade = scoutVerdict(judged, age, { worst: 105, best: 120 });
    // Four roles and five tastes share no factor, so taking both from i brings up all twenty
    // pairs.
    const candidate = player((["GK", "DC", "MC", "ST"] as const)[i % 4]!, age, attrs);
    const text = withLanguage("en", () =>
      writeScoutNotes(career, scout(tastes[i % 5]), candidate, judged, grade).join(" "),
    );
    // Keeps the whole text of a report that contradicts itself, so that a failure shows the
    // sentences side by side.
    for (const pair of contradictions) if (pair.every((part) => part.test(text))) faults.add(text);
  }
  expect([...faults]).toEqual([]);
});

test("about the next man a scout finds other words", () => {
  const career = { seed: 1 };
  const boy = player("DC", 20, { tackling: 17, marking: 16 });
  // All four reports share one career; with a fresh one each time the scout would not know what he
  // had said.
  const reports = Array.from({ length: 4 }, () => notesOn(boy, "genc", career));
  for (const [i, notes] of reports.entries()) {
    expect(notes).toHaveLength(4);
    // Compares each report only with the one before it. A phrase may return later, as some lists
    // are short.
    if (i > 0) expect(notes.filter((note) => reports[i - 1]!.includes(note))).toEqual([]);
  }
});

test("two strengths in one Turkish sentence never sound alike", () => {
  withLanguage("tr", () => {
    const faults = attributeNames.flatMap((first) =>
      strengthWordings(first).flatMap((which) =>
        attributeNames.flatMap((second) => {
          if (first === second) return [];
          const said = strengthText(first, which);
          const others = matchingStrengths(first, which, second).map((place) => strengthText(second, place));
          const alike = others.filter((text) => [said, text].every((one) => one.split(" ").includes("çok")));
          // Having no phrase left counts as a fault too, because the report would then have
          // nothing to choose from for the second strength.
          return others.length ? alike : [`${said}: nothing goes with it`];
        }),
      ),
    );
    expect(faults).toEqual([]);
  });
});

test.each([
  ["iyimser", 0, /hardly showed with these 3/],
  ["iyimser", 5, /5.0 points optimistic/],
  ["temkinli", 1, /hardly showed/],
  ["temkinli", -4, /4.0 points pessimistic/],
  ["dengeli", 0, /sound/],
] as const)("the letter on a scout (%s, mean error %i) does not contradict itself", (taste, error, words) => {
  const career = madeCareer();
  const proven = { ca: error, season: 2026, how: "home" } as const;
  career.scouting!.scouts = [scout(taste)];
  // All three reports name the scout by his id, 3, and carry the same error, so their mean is
  // exactly the number in the row.
  career.scouting!.reports = [1, 2, 3].map((id) => ({ id, scout: 3, proven }) as ScoutReport);
  withLanguage("en", () => sendScoutAccuracyMail(career, 5, 3));
  expect(career.inbox.at(-1)!.body.at(-1)).toMatch(words);
});
