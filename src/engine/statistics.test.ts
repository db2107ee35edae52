/*
 * Checks the match statistics and the assistant's advice against matches whose events and frames
 * are written by hand, so each expected figure can be worked out on paper. Each test starts from
 * its own emptyPitch, appends events in code, sets the clock m.t and then calls the reader under
 * test. Nothing simulates play in between, so a goal exists only as an event unless a test also
 * changes m.score. Advice is asked for at a time of its own, which may lie before m.t. Ids carry
 * the side and the slot: 109 is players[9] of side 0, 202 belongs to side 1.
 */
import { expect, test } from "vitest";
import { uiLanguages, withLanguage } from "../i18n/language.ts";
import { assistantAdvice, clampSlider } from "./advice.ts";
import type { MatchEngine } from "./match_engine.ts";
import { emptyPitch, place } from "./match_fixture.ts";
import type { MatchEvent } from "./match_state.ts";
import { pushFrame } from "./recording.ts";
import { heatMap, momentumSeries, passNetwork, playerMatchRatings, windowStats } from "./statistics.ts";

/**
 * Appends one event and touches neither the score nor the clock. The readers stop at the first
 * event past their limit, so the order of the calls matters as much as the times given.
 */
function logged(
  m: MatchEngine,
  t: number,
  type: MatchEvent["type"],
  team: 0 | 1,
  fields: Partial<MatchEvent> = {},
) {
  m.events.push({ t, type, team, ...fields });
}

// The expected marks come from the 6.2 every row starts with. Player 109 gets 0.015 + 0.5 * 0.4 +
// 0.04 for the shot, 0.75 for the goal and 0.3 for the win, 7.505 in all. Player 106 gets 0.06 +
// 0.4 * 0.4 for the key pass, 0.55 for the assist and 0.3, which makes 7.27.
test("ratings reward what players did, and the result only at the end", () => {
  const m = emptyPitch();
  logged(m, 100, "shot", 0, { player: 109, assist: 106, xg: 0.4, ok: true });
  logged(m, 101, "goal", 0, { player: 109, assist: 106 });
  logged(m, 200, "red", 1, { player: 202 });
  logged(m, 300, "goal", 0, { player: 110 });
  m.t = 5700;
  const rating = (id: number, upTo?: number) =>
    playerMatchRatings(m, upTo).find((row) => row.id === id)?.rating;
  expect(rating(109)).toBe(7.5);
  expect(rating(106)).toBe(7.3);
  // With nothing conceded the keeper adds 0.6, the defender 0.4 and the midfielder 0, and all
  // three add 0.3 for winning.
  expect([rating(100), rating(101), rating(107)]).toEqual([7.1, 6.9, 6.5]);
  // one goal before his red card, none after it
  expect([rating(202), rating(203), rating(200)]).toEqual([4.6, 5.7, 5.3]);
  // Limit 400 lies before m.t, so the result isn't counted yet and the mark is still the starting
  // 6.2.
  expect(rating(107, 400)).toBe(6.2);
  expect(playerMatchRatings(m)).toHaveLength(22);
});

// Halfway through, the halftime event turns the ends round. The spot 25, 48 in the second stretch
// is then the same attacking spot as 80, 20 in the first, so the mean must come out as exactly 80,
// 20. Without the turn the two stretches would average out near midfield.
test("positions are counted in attacking coordinates for the man who was on", () => {
  const m = emptyPitch({ record: true });
  m.lastPossession = 0;
  m.frames.length = 0;
  for (let t = 0; t < 60; t++) {
    m.t = 100 + t;
    // The event has to be in the log before the frame of the same second is taken, so that all 30
    // later positions fall after the break.
    if (t === 30) logged(m, 130, "halftime", 0);
    place(m.players[9]!, t < 30 ? 80 : 25, t < 30 ? 20 : 48);
    pushFrame(m);
  }
  // The man in slot 10 keeps 40 samples, from 100 to 139, while his substitute gets only the 20
  // from 140 to 159. That is under the 25 a node needs, hence eleven nodes and not twelve.
  m.appeared.find(({ idx }) => idx === 10)!.off = 140;
  m.appeared.push({ ...m.appeared[0]!, def: m.bench[0][6]!, on: 140, idx: 10 });
  logged(m, 150, "pass", 0, { player: 109, other: 106, ok: true });
  logged(m, 151, "pass", 0, { player: 106, other: 109, ok: true });
  logged(m, 152, "cross", 0, { player: 106, other: 109, ok: true });
  const { nodes, links } = passNetwork(m, 0);
  expect(nodes.find(({ id }) => id === 109)).toMatchObject({ ax: 80, ay: 20, passes: 1 });
  // the newcomer has too few samples
  expect(nodes).toHaveLength(11);
  // Passes in both directions fall into one link, with the smaller id first. The cross is left
  // out, otherwise n would be 3.
  expect(links).toEqual([{ a: 106, b: 109, n: 2 }]);

  const map = heatMap(m, 0, 109);
  // The grid has 21 columns, so this is row 4, column 16. All samples of 109 lie there, which
  // gives the cell a share of 1.
  expect(map[4 * 21 + 16]).toBeCloseTo(1);
  // Player 100 keeps goal, and the heat map leaves keepers out even when one is asked for by id.
  expect(heatMap(m, 0, 100).every((cell) => cell === 0)).toBe(true);
});

// Seven minutes need three buckets of three. The first shot weighs 3 * 0.5 + 0.15 = 1.65, so the
// first value is 0.55 * 1.65 / 1.9, about 0.48. In the second bucket 1.77 stands against it, and
// with 0.45 of the old value carried over the result is about -0.27.
test("momentum leans to the side that threatens", () => {
  const m = emptyPitch();
  m.t = 420;
  logged(m, 10, "shot", 0, { xg: 0.5 });
  logged(m, 200, "shot", 1, { xg: 0.5 });
  logged(m, 210, "corner", 1);
  const series = momentumSeries(m);
  expect(series.map(({ minute }) => minute)).toEqual([3, 6, 9]);
  expect(series[0]!.value).toBeGreaterThan(0.4);
  expect(series[1]!.value).toBeLessThan(-0.1);
});

test("a window counts what lies in it", () => {
  const m = emptyPitch();
  const lost = { ok: false, x: 20, y: 30 };
  // Both ends of a window belong to it: from 100 to 200 the losses at 100, 150 and 200 count,
  // those at 99 and 201 don't. The lost cross at 210 never counts, because only passes do.
  for (const t of [99, 100, 150, 200, 201]) logged(m, t, "pass", 0, lost);
  logged(m, 210, "cross", 0, lost);
  // Side 1 attacks towards x = 0 here, so a ball aimed at x2 = 8 ends deep in its final third.
  logged(m, 220, "cross", 1, { x: 20, y: 5, x2: 8, y2: 30, ok: true });
  logged(m, 230, "shot", 1, { xg: 0.3 });
  expect(windowStats(m, 0, 100, 200).ownThirdLosses).toBe(3);
  // No frame lies in the window, so possession and oppLine show their fallbacks of 0.5 and 30.
  expect(windowStats(m, 0, 100, 300)).toMatchObject({
    ownThirdLosses: 4,
    crossesAgainst: 1,
    oppFinalThird: 1,
    shotsAgainst: 1,
    xgAgainst: 0.3,
    possession: 0.5,
    oppLine: 30,
  });
});

test("the assistant advises on what the user has seen, in every language", () => {
  const m = emptyPitch();
  // long ago, but the sheet beside his advice has it
  logged(m, 1000, "cross", 1);
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  const advice = (at: number) => assistantAdvice(m, 0, at).map(({ apply }) => apply?.label);
  m.t = 5100;
  logged(m, 5080, "goal", 1);
  m.score[1] = 1;
  expect(assistantAdvice(m, 0, 479)).toHaveLength(1);
  // The goal at 5080 is already in the log and in m.score, yet at 5070 the advice must not know of
  // it.
  expect(advice(5070)).toEqual([undefined]);
  expect(advice(5090)).toEqual(["mentality:+"]);
  for (let i = 0; i < 8; i++) {
    logged(m, 5090, "pass", 0, { ok: false, x: 85, y: 30 });
    logged(m, 5090, "cross", 1);
  }
  m.teams[0].tactics.width = 0.5;
  const items = assistantAdvice(m, 0, 5100);
  // The proposals carry target values and not steps: width goes from 0.5 to 0.75.
  expect(items.map(({ apply }) => apply?.t)).toEqual([
    { mentality: 0.8, tempo: 0.7 },
    { directness: 0.7 },
    { width: 0.75 },
  ]);
  // who stands off presses nobody, however often we lose the ball
  m.teams[1].tactics.pressing = 0.3;
  expect(advice(5100)).not.toContain("directness:+");
  m.teams[1].tactics.pressing = 0.5;
  for (const language of uiLanguages) {
    const texts = withLanguage(language, () => assistantAdvice(m, 0, 5100).map(({ text }) => text));
    // The first number in each text must survive translation. At 5100 there are 300 seconds to
    // 5400, hence 5 minutes, and the 9 is the eight late crosses plus the one at 1000.
    expect(
      texts.map((text) => text.match(/\d+/)?.[0]),
      language,
    ).toEqual(["5", expect.anything(), "9"]);
  }
  // The sums are 0.82, 1.25 and -0.13, so the helper rounds as well as keeping the value between 0
  // and 1.
  expect([0.52 + 0.3, 0.95 + 0.3, 0.12 - 0.25].map(clampSlider)).toEqual([0.8, 1, 0]);
});

// One match grows event by event, and each expectation depends on all that was logged before it.
// The patterns tell two openings apart by punctuation: "behind" with a full stop offers no
// comfort, "behind, but" does.
test("behind or a man short, the assistant never says that all is well", () => {
  const m = emptyPitch();
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  const advice = (at: number) => withLanguage("en", () => assistantAdvice(m, 0, at));
  m.t = 3600;
  logged(m, 3000, "shot", 0, { xg: 0.3 });
  expect(advice(3400)[0]!.text).toMatch(/^The plan has been working/);
  logged(m, 3450, "goal", 1);
  // a single chance is no spell
  expect(advice(3500)[0]!.text).toMatch(/^We're behind\. /);
  logged(m, 3490, "shot", 0, { xg: 0.1 });
  expect(advice(3500)[0]!.text).toMatch(/^We're behind, but/);
  logged(m, 3510, "shot", 1, { xg: 0.9 });
  expect(advice(3520)[0]!.text).toMatch(/^We're behind\. /);
  // whoever has just scored isn't told to change
  logged(m, 3511, "goal", 1);
  logged(m, 3512, "goal", 0);
  expect(advice(3520)[0]!.text).toMatch(/^We're behind, but/);

  logged(m, 3550, "red", 0);
  // The card at 3550 is logged already but lies after 3540, so it has no say yet.
  expect(advice(3540)[0]!.apply).toBeUndefined();
  expect(advice(3560)[0]!.text).toMatch(/^We're a man short/);
  logged(m, 3565, "red", 0);
  expect(advice(3566)[0]!.text).toMatch(/^We're 2 men short/);
  // With pressing already this low, the remark about being short gives way to the one about the
  // score.
  m.teams[0].tactics.pressing = 0.25;
  expect(advice(3560)[0]!.text).toMatch(/^We're behind/);
  // Two cards for the opponents make the numbers equal again, so even with pressing back at 0.5
  // the score comes first.
  logged(m, 3570, "red", 1);
  logged(m, 3570, "red", 1);
  m.teams[0].tactics.pressing = 0.5;
  expect(advice(3580)[0]!.text).toMatch(/^We're behind/);
});

test("with ten men, after their goal, for a penalty or next to no chance he doesn't praise the plan", () => {
  // Builds a fresh match for every call and spaces the events one second apart from 1000, so the
  // order of the arguments is the order of play.
  const advice = (...events: [MatchEvent["type"], 0 | 1, Partial<MatchEvent>?][]) => {
    const m = emptyPitch();
    m.t = 1500;
    // a side that counters presses little
    m.teams[0].tactics.pressing = 0.3;
    events.forEach(([type, team, fields], i) => {
      logged(m, 1000 + i, type, team, fields);
    });
    return withLanguage("en", () => assistantAdvice(m, 0, 1500)[0]!.text);
  };
  const chance = ["shot", 0, { xg: 0.3 }] as const;
  // The spread turns the readonly tuple made by "as const" into a mutable one, which the parameter
  // type requires.
  expect(advice([...chance])).toMatch(/^The plan has been working/);
  expect(advice([...chance], ["red", 0])).toMatch(/^We're short-handed/);
  expect(advice([...chance], ["goal", 0], ["goal", 1])).toMatch(/^An even spell/);
  expect(advice(["shot", 0, { xg: 0.76, detail: "penalty" }])).toMatch(/^An even spell/);
  expect(advice(["shot", 0, { xg: 0.06 }])).toMatch(/^An even spell/);
  expect(advice(["shot", 0, { xg: 0.06 }], ["goal", 0])).toMatch(/^The plan has been working/);
  const half = ["shot", 0, { xg: 0.1 }] as const;
  // Two chances of 0.1 aren't enough, three are. The four shots below also add up to only 0.2 and
  // do suffice, so the number of shots counts beside their quality.
  expect(advice(["goal", 1], [...half], [...half])).toMatch(/^We're behind\. /);
  expect(advice(["goal", 1], [...half], [...half], [...half])).toMatch(/^We're behind, but/);
  // a siege of small chances is one too, while nothing comes back
  const siege = [1, 2, 3, 4].map((): ["shot", 0, { xg: number }] => ["shot", 0, { xg: 0.05 }]);
  expect(advice(["goal", 1], ...siege)).toMatch(/^We're behind, but/);
  expect(advice(["goal", 1], ...siege, ["shot", 1, { xg: 0.05 }], ["shot", 1, { xg: 0.05 }])).toMatch(
    /^We're behind\. /,
  );
});

// Normal time ends at 5400. One goal is still worth chasing with 20 seconds left and two with 400,
// but three with 60 seconds left are not.
test.each([
  [1, 5380, "mentality:+"],
  [2, 5000, "mentality:+"],
  [3, 5340, undefined],
])("%i behind after %i s he calls for goals only while there is time for them", (behind, at, label) => {
  const m = emptyPitch();
  for (let i = 0; i < behind; i++) logged(m, 600 + i, "goal", 1);
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  m.t = at;
  expect(assistantAdvice(m, 0, at).map(({ apply }) => apply?.label)).toEqual([label]);
});

// Each cross comes four seconds after a corner by 207. If 207 also hits the cross it is the corner
// itself. If 208 does, it counts as play from the flank.
test("he closes the flanks against crosses, not against corners", () => {
  const advice = (taker: number) => {
    const m = emptyPitch();
    m.t = 1500;
    for (let i = 0; i < 8; i++) {
      logged(m, 700 + 50 * i, "corner", 1, { player: 207 });
      logged(m, 704 + 50 * i, "cross", 1, { player: taker });
    }
    return assistantAdvice(m, 0, 1500)[0]!.apply?.label;
  };
  expect([208, 207].map(advice)).toEqual(["width:+", undefined]);
});

test("he calls nobody tired after twenty minutes, nor who has to chase a goal, and sends for nobody who can't come on", () => {
  const m = emptyPitch();
  Object.assign(m.teams[0].tactics, { pressing: 0.7, mentality: 0.9 });
  for (const player of m.players) player.stamina = 0.7;
  const advice = (at: number) => {
    m.t = at;
    return withLanguage("en", () => assistantAdvice(m, 0, at)[0]!);
  };
  expect([1200, 2400].map((at) => advice(at).apply?.label)).toEqual([undefined, "pressing:-"]);
  expect(advice(2400).text).toMatch(/fresh legs/);
  // With five changes made, the same tiredness must be put into words without promising
  // substitutes.
  m.subsMade[0] = 5;
  expect(advice(2400).text).toMatch(/^The players are tiring\. Let's ease/);
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  logged(m, 2800, "goal", 1);
  // A goal down, he still advises less pressing at 65 minutes, but no longer at 4600.
  expect([3900, 4600].map((at) => advice(at).apply?.label)).toEqual(["pressing:-", undefined]);
});

test("who has to come forward isn't told to drop back, nor who is under siege to be bolder", () => {
  const advice = (at: number) => {
    const m = emptyPitch();
    m.teams[0].tactics.directness = 0.8;
    m.events.push({ t: 2700, type: "halftime", team: 0 });
    logged(m, 2800, "goal", 1);
    // Fills the last 900 seconds with frames in which side 0 has the ball. The loop leaves m.t one
    // past the time asked about.
    for (m.t = at - 899; m.t <= at; m.t++) pushFrame(m).poss = 0;
    for (let i = 0; i < 6; i++) logged(m, at - 100, "shot", 1, { xg: 0.2 });
    return assistantAdvice(m, 0, at).map(({ apply }) => apply?.label);
  };
  expect([3900, 4800].map(advice)).toEqual([["line:-"], ["mentality:+"]]);
});

test("behind over two legs he gives the score that says so", () => {
  // The first leg ended 0-2, so a 1-0 lead today still means 1-2 over both matches.
  const m = emptyPitch({ knockout: { first: [0, 2], final: false } });
  m.events.push({ t: 2700, type: "halftime", team: 0 });
  logged(m, 3000, "goal", 0);
  m.t = 4800;
  const [note] = withLanguage("en", () => assistantAdvice(m, 0, 4800));
  expect(note!.text).toMatch(/^1-2 on aggregate\. We're behind with 10 minutes left/);
});

test("whose ball it was he says with the minutes and the share", () => {
  const m = emptyPitch();
  // Of the 900 frames the 225 whose second divides by four go to side 1, which leaves side 0 with
  // 675, or 75%.
  for (m.t = 601; m.t <= 1500; m.t++) pushFrame(m).poss = m.t % 4 ? 0 : 1;
  const [note] = withLanguage("en", () => assistantAdvice(m, 0, 1500));
  expect(note!.text).toMatch(/^In the last 15 minutes we've had 75% of the ball/);
});

test.each<[string, [number, "goal" | "red", 0 | 1][], (string | undefined)[]]>([
  ["level", [], ["mentality:+"]],
  ["behind", [[1000, "goal", 1]], ["mentality:+"]],
  [
    "behind with ten men",
    [
      [1000, "goal", 1],
      [5000, "red", 0],
    ],
    ["mentality:+"],
  ],
  ["a goal ahead", [[1000, "goal", 0]], [undefined]],
  [
    "two ahead",
    [
      [1000, "goal", 0],
      [1100, "goal", 0],
    ],
    [undefined],
  ],
])(
  "near the end, with the ball but no chances, he asks for courage once or not at all: %s",
  (_, past, labels) => {
    const m = emptyPitch();
    m.teams[0].tactics.directness = 0.8;
    for (const [t, type, team] of past) logged(m, t, type, team);
    m.events.push({ t: 2700, type: "halftime", team: 0 });
    // Side 0 owns every frame of the last 15 minutes but has no shot, so only the score separates
    // the cases. Comparing the whole list of labels also catches the same advice given twice.
    for (m.t = 3701; m.t <= 4600; m.t++) pushFrame(m).poss = 0;
    expect(assistantAdvice(m, 0, 4600).map(({ apply }) => apply?.label)).toEqual(labels);
  },
);

test("level or ahead, the assistant says who has been the better side", () => {
  const m = emptyPitch();
  m.t = 1500;
  const advice = () => withLanguage("en", () => assistantAdvice(m, 0, 1500)[0]!.text);
  // Two weak shots against no reply still pass for an even spell, the third tips it.
  for (let i = 0; i < 2; i++) logged(m, 1000, "shot", 1, { xg: 0.02 });
  expect(advice()).toMatch(/^An even spell/);
  logged(m, 1100, "shot", 1, { xg: 0.02 });
  expect(advice()).toMatch(/more dangerous side/);
  logged(m, 1200, "shot", 0, { xg: 0.5 });
  expect(advice()).toMatch(/^The plan has been working/);
  // Emptying the log starts a second scenario in the same match.
  m.events.length = 0;
  for (let i = 0; i < 3; i++) logged(m, 1200, "shot", 0, { xg: 0.02 });
  expect(advice()).toMatch(/^The plan has been working/);
  logged(m, 1200, "shot", 1, { xg: 0.02 });
  expect(advice()).toMatch(/^An even spell/);
  // one tap-in among fewer shots is no spell
  for (let i = 0; i < 3; i++) logged(m, 1210, "shot", 0, { xg: 0.05 });
  // Side 0 now has six shots to two, but side 1 the higher total xg, 0.92 against 0.21.
  logged(m, 1220, "shot", 1, { xg: 0.9 });
  logged(m, 1230, "goal", 0);
  logged(m, 1240, "goal", 0);
  logged(m, 1250, "goal", 1);
  expect(advice()).toMatch(/^An even spell/);
  // half of the lead is gone
  logged(m, 1260, "goal", 1);
  expect(advice()).toMatch(/more dangerous side/);
});
