/*
 * Checks what is said after the final whistle: the assistant's verdicts, the mood of the stands
 * and the full-time card. No match is played; `finished` builds an engine and writes the result,
 * statistics and events into it, and the texts are then made from that. Most expectations match
 * only a telling part of a sentence, while toEqual on a list also fixes the order and number of
 * verdicts. The helpers fix the language, since the wording depends on it.
 */
import { expect, test } from "vitest";
import type { LeagueFates } from "../../commentary/composer_state.ts";
import { minuteLabel } from "../../engine/match_clock.ts";
import { MatchEngine } from "../../engine/match_engine.ts";
import type { MatchEvent, MatchOptions, Pair, TeamNumber } from "../../engine/match_state.ts";
import { withLanguage } from "../../i18n/language.ts";
import { randomTeam } from "../../model/random_team.ts";
import { renderFullTimeCard } from "./full_time.ts";
import { postMatchVerdicts, standsMoodLine } from "./verdicts.ts";

/**
 * A result in short form, on top of the engine's own options. Pairs put the home side first;
 * `saves` and `reds` belong to the home side alone.
 */
interface Result extends MatchOptions {
  score: Pair<number>;
  xg?: Pair<number>;
  pens?: Pair<number>;
  winner?: TeamNumber;
  possession?: Pair<number>;
  saves?: number;
  reds?: number;
  events?: Partial<MatchEvent>[];
}

/** A match that ended like this after 5,700 seconds; the user has the home side. */
function finished({
  score,
  xg = [1, 1],
  pens = [0, 0],
  possession = [50, 50],
  ...result
}: Result): MatchEngine {
  const engine = new MatchEngine(randomTeam(1, "Ev", 12), randomTeam(2, "Konuk", 12), 1, result);
  // An event left empty is a home goal after 600 s, so tests name only what differs.
  const events = (result.events ?? []).map(
    (event) => ({ t: 600, type: "goal", team: 0, ...event }) as MatchEvent,
  );
  engine.events.push(...events);
  // Set straight on the engine after it is built. Without a winner in the result the field is
  // null, as after a league match.
  Object.assign(engine, { score, pens, t: 5700, finished: true, winner: result.winner ?? null });
  for (const side of [0, 1] as const)
    Object.assign(engine.stats[side], { xg: xg[side], possession: possession[side] });
  // The reds here are only the count; a test that needs the time of a sending-off must add a red
  // event as well.
  Object.assign(engine.stats[0], { saves: result.saves ?? 0, reds: result.reds ?? 0 });
  return engine;
}

/**
 * The text has to be made inside the callback, as that is where the language holds.
 */
const inEnglish = <T>(write: () => T): T => withLanguage("en", write);
const verdicts = (result: Result) => inEnglish(() => postMatchVerdicts(finished(result), 0));
/**
 * Kicks are the opponents' by default, so one with the detail "save" was stopped by the home
 * keeper.
 */
const shootout = (...kicks: Partial<MatchEvent>[]): Partial<MatchEvent>[] => [
  { t: 5400, type: "shootout" },
  ...kicks.map((kick) => ({ t: 5500, type: "pen" as const, team: 1 as const, ...kick })),
];

test("the assistant says the weightiest things, three at most", () => {
  // Satisfies more than three conditions at once, so the exact list shows which are kept and in
  // what order.
  const rout = { score: [4, 0], xg: [3, 1], possession: [58, 42], saves: 5, reds: 1 } satisfies Result;
  expect(verdicts(rout)).toEqual([
    expect.stringMatching(/^We deserved to win.*3\.0–\u20601\.0 xG/),
    "We had 58% of the ball.",
    expect.stringContaining("with 5 saves"),
  ]);
  // A goal at 5400 s, the 90-minute mark, already counts as late.
  expect(verdicts({ score: [1, 1], events: [{ t: 5400 }] })).toEqual([
    expect.stringContaining("chances were even"),
    "Our late goal earned the draw.",
  ]);
});

test("a red card and a late goal come before possession and the keeper", () => {
  const figures = { possession: [30, 70], saves: 5, reds: 1 } satisfies Partial<Result>;
  const events: Result["events"] = [
    { t: 400, type: "red" },
    { t: 5690, team: 1 },
  ];
  // The first verdict, on the chances, is cut off. The 30% of the ball and the 5 saves qualify
  // too, but the red card and the late goal take the two places left.
  expect(verdicts({ score: [1, 1], ...figures, events }).slice(1)).toEqual([
    expect.stringContaining("red card"),
    "The late goal we conceded hurt.",
  ]);
});

test("he never says what is not so", () => {
  // The last verdict for a match with one goal at 5400 s by the given side.
  const late = (score: Pair<number>, team: TeamNumber) =>
    verdicts({ score, events: [{ t: 5400, team }] }).at(-1);
  expect(verdicts({ score: [1, 2] })[0]).toContain("on the details");
  expect(verdicts({ score: [2, 5] })[0]).toContain("they took theirs");
  expect(late([1, 2], 0)).toBe("Our late goal wasn't enough.");
  // Won 3-2 on the day but lost 4-5 over both legs, so the late goal must be judged by the tie and
  // not by the match.
  const tie = { score: [3, 2], knockout: { first: [1, 3] }, winner: 1 } satisfies Result;
  expect(verdicts({ ...tie, events: [{ t: 5400 }] })).toEqual([
    expect.stringContaining("The chances were even ("),
    "Our late goal wasn't enough.",
  ]);
  expect(late([2, 1], 1)).toContain("nervy finish");
  // At 3-1 the late goal against changed little, so it goes unmentioned.
  expect(late([3, 1], 1)).not.toContain("late");
  const sentOff = (t: number, ...events: Partial<MatchEvent>[]) =>
    verdicts({ score: [1, 1], reds: 1, events: [{ t, type: "red" }, ...events] }).join();
  // With a red at 2000 s most of the match was played a man short. At 5500 s only 200 s were left,
  // and an opponent sent off at 2100 s soon made the numbers even.
  expect(sentOff(2000)).toContain("ten after the red card");
  expect(sentOff(5500)).not.toContain("red card");
  expect(sentOff(2000, { t: 2100, type: "red", team: 1 })).not.toContain("red card");
  expect(verdicts({ score: [0, 2], saves: 6 }).join()).toContain("with 6 saves");
  // The same 6 saves earn praise with 2 conceded, but not with 6.
  expect(verdicts({ score: [1, 6], saves: 6 }).join()).not.toContain("saves");
  // most were made by the man he came on for
  const others = Array.from({ length: 4 }, () => ({ type: "save", player: -1 }) as const);
  // Four of the 6 saves carry another player's id, which leaves too few for the keeper to be
  // praised.
  expect(verdicts({ score: [0, 2], saves: 6, events: others }).join()).not.toContain("saves");
  const lucky = { score: [1, 1], xg: [0.2, 1.9] } satisfies Result;
  expect(verdicts(lucky)[0]).toContain("take the point");
  // A level score in a knockout match yields no point, so the phrase must vanish although the
  // figures are the same.
  expect(verdicts({ ...lucky, knockout: {}, winner: 1 })[0]).not.toContain("point");
});

test("a shoot-out comes first, its score as on the card", () => {
  const tie = { score: [1, 1], pens: [4, 3], knockout: {}, winner: 0 } satisfies Result;
  const save = { detail: "save" };
  // The wording follows the number of saves: two are counted, one is told by itself, and none
  // leaves it to nerve.
  expect(verdicts({ ...tie, events: shootout(save, save) })[0]).toMatch(
    /won us the shoot-out with 2 saves: 4-3/,
  );
  expect(verdicts({ ...tie, events: shootout(save) })[0]).toMatch(/^A save by .*4-3/);
  expect(verdicts({ ...tie, events: shootout() })[0]).toMatch(/nerve/);
  const away = finished({ ...tie, events: shootout() });
  // Seen from the away side the score still reads 4-3, home side first, as on the card.
  expect(inEnglish(() => postMatchVerdicts(away, 1))[0]).toMatch(/lottery.*4-3/);
  const lost = finished({ ...tie, pens: [2, 4], winner: 1, events: shootout() });
  // German writes the score with a colon, so the separator must come from the language too.
  expect(withLanguage("de", () => postMatchVerdicts(lost, 0))[0]).toContain("2:4");
});

// Each row gives a result, the pieces of markup the card must hold, and a phrase from the stands.
// In the second leg, 0-1 after a 2-0 makes the 2-1 on aggregate.
test.each<[string, Result, string[], string]>([
  ["a league win", { score: [2, 0] }, ['class="rw">Win'], "standing ovation"],
  [
    "a cup tie won in normal time",
    { score: [2, 1], knockout: {}, winner: 0 },
    ['class="rw">Through'],
    "ovation",
  ],
  [
    "a second leg lost, the tie won",
    { score: [0, 1], knockout: { first: [2, 0] }, winner: 0 },
    ['class="rw">Through', "Aggregate <b>2-1</b>"],
    "we're through",
  ],
  [
    "a final lost on penalties",
    { score: [0, 0], pens: [1, 3], knockout: { final: true }, winner: 1, events: shootout() },
    ['class="rl">Final lost', "Penalties <b>1-3</b>"],
    "applaud the players anyway",
  ],
])("the card and the fans agree: %s", (_, result, parts, mood) => {
  const engine = finished(result);
  const card = inEnglish(() => renderFullTimeCard(engine, 0, minuteLabel));
  for (const part of parts) expect(card).toContain(part);
  // Only rows with an aggregate or penalties list a second piece, so this also proves that the tie
  // line is absent from the others.
  expect(card.includes('class="tie"')).toBe(parts.length > 1);
  expect(inEnglish(() => standsMoodLine(engine, 0))).toContain(mood);
});

test("nobody boos a point that was saved late, or won against a stronger side", () => {
  // A 1-1 with far fewer chances than the opponents; only the order of the goals or the strength
  // of the sides varies.
  const mood = (events: Partial<MatchEvent>[], theirStrength = 1) => {
    const engine = finished({ score: [1, 1], xg: [0.3, 2], events });
    // The attributes are changed in place, so anything else that holds the same definitions still
    // sees 12 against 10 after the away players are given a home player's definition below.
    for (const { def, team } of engine.players) {
      for (const key of Object.keys(def.attrs))
        Object.assign(def.attrs, { [key]: team === 0 ? 10 : 10 * theirStrength });
    }
    // their best have gone off by now
    for (const player of engine.players.filter(({ team }) => team === 1)) player.def = engine.players[0]!.def;
    return inEnglish(() => standsMoodLine(engine, 0));
  };
  // Same score, opposite feeling: the side that equalises at 5690 s gets an ovation, the one that
  // is caught then gets boos.
  expect(mood([{ team: 1 }, { t: 5690 }])).toContain("ovation");
  expect(mood([{}, { t: 5690, team: 1 }])).toContain("boos");
  expect(mood([{}], 1.2)).toContain("Half our fans");
});

test("the fans feel what the match has settled, not the match alone", () => {
  const mood = (result: Result, fates?: LeagueFates) =>
    inEnglish(() => standsMoodLine(finished(result), 0, fates));
  const draw = { score: [1, 1], xg: [2, 1] } satisfies Result;
  // One draw, with and without league fates: the first fate leaves the mood as it was, the second
  // turns it to the title.
  expect(mood(draw)).toContain("bittersweet");
  expect(mood(draw, { G: "champion" })).toContain("bittersweet");
  expect(mood(draw, { B: "champion" })).toContain("title");
  // Even a 3-0 win can't lift the mood once the fates say "down".
  expect(mood({ score: [3, 0] }, { G: "down" })).toContain("we're down");
  const final = { knockout: { final: true }, xg: [0, 1] } satisfies Partial<Result>;
  expect(mood({ ...final, score: [1, 0], winner: 0 })).toContain("fireworks");
});

test("nobody is content with a draw after a clear lead", () => {
  // All goals fall at 600 s, so only their order in the list tells who led. 0, 0, 1, 1 is a lead
  // of 2-0 thrown away; the reverse is a comeback.
  const drawn = (...teams: TeamNumber[]) =>
    verdicts({ score: [2, 2], xg: [1, 2], events: teams.map((team) => ({ team })) })[0];
  expect(drawn(0, 0, 1, 1)).toContain("let it slip");
  expect(drawn(1, 1, 0, 0)).toContain("We'll take the point");
});

test("goals stand under the side they count for, and names from outside stay text", () => {
  const engine = finished({ score: [2, 0] });
  const [scorer] = engine.teams[0].players;
  const [unlucky] = engine.teams[1].players;
  Object.assign(scorer!, { name: "<i>X", short: "<i>X" });
  // The own goal has team 0, the side it counts for, and names the away player under `other`.
  engine.events.push(
    { t: 700, type: "goal", team: 0, player: scorer!.id, detail: "penalty" },
    { t: 60, type: "goal", team: 0, other: unlucky!.id, detail: "own" },
  );
  const card = inEnglish(() => renderFullTimeCard(engine, 0, minuteLabel));
  // Both goals must be in the first list, in the order logged, with a dash alone in the second. A
  // goal at 700 s falls in the 12th minute.
  expect(card).toMatch(
    /12'<\/span> <bdi lang="tr">&lt;i&gt;X<\/bdi> \(pen\.\)<\/li><li>.*\(o\.g\.\)<\/li><\/ul><ul><li>—/,
  );
  // The scorer's name is itself markup; it must reach the card escaped, or it would turn the text
  // italic.
  expect(card).not.toContain("<i>X");
});
