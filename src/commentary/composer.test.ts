/*
 * Plays made-up matches through the commentary and checks which lines are told, when, and by which
 * voice. Nearly all phrase lists are mocked to say their own names behind a #, so a text shows
 * where it was drawn from. A match is built from a few event drafts by matchOf, and tell composes
 * all its lines in one go. The choice of lines varies with the seed of the match, so a test of
 * whether something can be said at all runs many seeds and searches all their lines together. Many
 * tests set a case that must be told beside one that must not, so that silence only counts where
 * the remark is otherwise possible.
 */
import { describe, expect, test, vi } from "vitest";
import type { Appearance, MatchEvent, MatchState } from "../engine/match_state.ts";
import { withLanguage } from "../i18n/language.ts";
import type { MatchPlayerDef, MatchTeam } from "../model/match_team.ts";
import { type CommentaryContext, type CommentaryLine, createMatchCommentary } from "./composer.ts";

// Every list says its own name, so a line shows which lists it was drawn from.
vi.mock("./banks/index.ts", async () => {
  // The import stands inside the factory because vitest hoists the mock above the file's own
  // imports. Only the keys and the nesting of the real English lists are used, so a list that is
  // added or renamed there shows up here under its new name.
  const { banks } = await import("./banks/en/index.ts");
  // Lists whose filled-in values the tests want to read. The keys are the paths that renamed
  // builds, without the name of the bank. In TACKLE the part in angle brackets is a choice between
  // " for {tm}" and nothing, which is why one entry can give both "#TACKLE of P104." and "#TACKLE
  // of P104 for City.".
  const naming: Record<string, string[]> = {
    PENALTY: ["#PENALTY {who} {gk}"],
    PREDICT: ["#PREDICT", "#PREDICT {opp}"],
    "STATE.more": ["#STATE.more", "#STATE.more {n}"],
    "STORY.open": ["#STORY.open", "#STORY.open {tm}"],
    CROSS_CLEARED: ["#CROSS_CLEARED", "#CROSS_CLEARED {gk}", "#CROSS_CLEARED by {opp}"],
    TACKLE: ["#TACKLE", "#TACKLE of {oth}< for {tm}|>"],
    INTERCEPT: ["#INTERCEPT", "#INTERCEPT from {opp}"],
    ATTACK: ["#ATTACK", "#ATTACK on {opp}"],
  };
  const named = (path: string) => naming[path] ?? [`#${path}`, `#${path} {nth}`];
  // Walks the nested lists and swaps each array for its names. The path handed down is the
  // parent's key alone: STATE with a list called more gives "STATE.more", which is the form that
  // naming and the tests look for.
  const renamed = (lists: object, prefix = ""): object =>
    Object.fromEntries(
      Object.entries(lists).map(([key, entry]) => [
        key,
        Array.isArray(entry) ? named(prefix + key) : renamed(entry, `${key}.`),
      ]),
    );
  // The incidents keep their real wording. Ordinary words in an expected text, such as "stretcher"
  // or "was looking for a team-mate", therefore come from there or from sentences that the
  // composer puts together itself, not from a renamed list.
  const group = Object.fromEntries(
    Object.entries(banks).map(([bank, lists]) => [bank, bank === "incidents" ? lists : renamed(lists)]),
  );
  // The same group is handed out whatever the language, so a Turkish match shows the same list
  // names. Where a test expects another result under "tr", the difference doesn't lie in these
  // lists.
  return { commentaryBanksFor: () => group };
});

/**
 * The index in this list is the player's number within his side, and several tests rely on it: 0
 * is the keeper, 1 and 4 are full-backs, 2 and 3 centre-backs, 5 and 8 wide midfielders, 6 and 7
 * central ones, 9 and 10 strikers. Moving an entry changes what those tests mean.
 */
const positions = ["GK", "DL", "DC", "DC", "DR", "ML", "MC", "MC", "MR", "ST", "ST"] as const;
/**
 * Sixteen men a side: the first eleven start, and 11 to 15 wait on the bench. Those have no entry
 * in positions and fall back to "MC".
 */
const squad = (side: number) =>
  Array.from({ length: 16 }, (_, i) => {
    // An id is not a place on the pitch. The away striker has the id 109 but the slot 11 + 9 = 20,
    // and the owner of a frame is given as a slot. For the home starters the two numbers happen to
    // agree.
    const id = 100 * side + i;
    return { id, name: `Full ${id}`, short: `P${id}`, role: positions[i] ?? "MC" } as MatchPlayerDef;
  });
const balanced = { mentality: 0.5, pressing: 0.5, line: 0.5, width: 0.5, tempo: 0.5, directness: 0.4 };

/**
 * Only the time and the type are required. An event that names no team counts as one of the home
 * side, so a draft for the visitors has to say team 1.
 */
type EventDraft = Partial<MatchEvent> & Pick<MatchEvent, "t" | "type">;

/** A finished match with the given events: home players 0 to 15, away players 100 to 115, keepers 0 and 100. */
function matchOf(events: EventDraft[], more: Partial<MatchState> = {}): MatchState {
  // Each call builds new teams, players and tactics, so a test may change them on the finished
  // match without touching the next one.
  const teams = [0, 1].map((side) => ({
    name: side ? "Rovers" : "City",
    players: squad(side),
    tactics: { formation: "4-4-2", ...balanced },
  })) as unknown as [MatchTeam, MatchTeam];
  // The starting elevens, with slots 0 to 10 for the home side and 11 to 21 for the visitors. A
  // man from the bench has no entry here until a substitution brings him on.
  const appeared = teams.flatMap(({ players }, team) =>
    players
      .slice(0, 11)
      .map((def, i) => ({ def, team, role: def.role, on: 0, idx: 11 * team + i }) as Appearance),
  );
  // Events are neither sorted here nor below: they stay in the order given, and the substitutions
  // are carried out in that order. A man who comes on and goes off again is found only if his
  // arrival stands before his departure.
  for (const { type, t, player, other } of events) {
    if (type !== "sub") continue;
    // The man going off must already have appeared, or the next line throws. The side is later
    // taken from him and not from the event, so the newcomer lands in the right team even if the
    // draft names none.
    const out = appeared.find(({ def }) => def.id === other)!;
    out.off = t;
    const def = teams[out.team]!.players.find(({ id }) => id === player)!;
    // The newcomer takes over the slot and role of the man he replaces. The end of the appearance
    // has to be cleared because the line above has already set it on the object that is copied
    // here; without that he would leave in the second he came on.
    appeared.push({ ...out, def, on: t, off: undefined });
  }
  // What a test doesn't give is neutral: no positions, no statistics, no tie over two legs, and a
  // match that is over. The fields in more are spread last and so replace the defaults, for
  // example with finished set to false for a match still being played.
  return {
    teams,
    kickoffTactics: teams.map(({ tactics }) => tactics),
    appeared,
    seed: 5,
    events: events.map((event) => ({ team: 0, ...event }) as MatchEvent),
    stats: [{}, {}],
    statsAt: [],
    frames: [],
    knockout: null,
    neutral: false,
    winner: null,
    finished: true,
    t: 6000,
    pendingPass: null,
    ...more,
  } as unknown as MatchState;
}

function tell(
  match: MatchState,
  context: CommentaryContext = {},
  language: "tr" | "en" = "en",
): CommentaryLine[] {
  // Both the creation and the update run inside withLanguage, so that all the text is composed in
  // the one language. Updating to Infinity asks for everything that the match has to tell, however
  // late it falls.
  return withLanguage(language, () => {
    const commentary = createMatchCommentary(match, context);
    commentary.update(Infinity);
    return commentary.lines;
  });
}

/**
 * An ordinary goal from open play without an assist, by striker 9 or 109. The extra fields come
 * last and can also take something away: an own goal passes player as undefined so that no scorer
 * is left.
 */
const goal = (t: number, team: 0 | 1, more: Partial<MatchEvent> = {}): EventDraft => ({
  t,
  type: "goal",
  team,
  player: team ? 109 : 9,
  detail: "normal",
  ctx: "open",
  tech: "power",
  ...more,
});
const goalTexts = (lines: CommentaryLine[]) =>
  lines.filter(({ kind }) => kind === "goal").map(({ text }) => text);

describe("a goal", () => {
  test("is told by what it does to the score", () => {
    // The home side is 0, so the score runs 0-1, 1-1, 2-1, 3-1, 3-2, 3-3, 4-3. That passes through
    // each of the changes named below: a first goal, levelling, turning it round, extending a
    // lead, shortening it, and going ahead again.
    const sides = [1, 0, 0, 0, 1, 1, 0] as const;
    const texts = goalTexts(tell(matchOf(sides.map((side, i) => goal(600 + 300 * i, side)))));
    // The pattern joins the list's key and the score into one word pair such as "more 3-1". A
    // trailing "Soon" is left out of the key, since goals five minutes apart may be drawn from the
    // variant for a quick second one.
    const states = texts.map((text) =>
      /#STATE\.(\w+?)(?:Soon)?: City (\d-\d) Rovers\./.exec(text)?.slice(1).join(" "),
    );
    expect(states).toEqual([
      "first 0-1",
      "eq 1-1",
      "turn 2-1",
      "more 3-1",
      "less 3-2",
      "eq 3-3",
      "again 4-3",
    ]);
    // Player 9 scores the second, third, fourth and seventh goals, player 109 the first, fifth and
    // sixth. The third and fifth are thus a man's second, the fourth and sixth his third. The
    // seventh is the fourth for 9 and belongs to neither list, so it is told by its number.
    expect(texts.map((text) => /#(BRACE|HAT)/.exec(text)?.[1])).toEqual([
      undefined,
      undefined,
      "BRACE",
      "HAT",
      "BRACE",
      "HAT",
      undefined,
    ]);
    expect(texts.at(-1)).toMatch(/number 4 for P9!|P9 again! He has 4 today!/);
  });

  // Each row gives the events before the goal, fields of the goal itself, and how its text must
  // begin. A through ball 8 seconds earlier is the story even when the context says counter, while
  // one 9 seconds earlier leaves the counter to be told. A shot worth only 0.01 from out wide also
  // ends the claim of the through ball.
  test.each<[string, EventDraft[], Partial<MatchEvent>, RegExp]>([
    ["alone", [], {}, /^#STORY\.solo\. #FINISH\.power/],
    ["from a pass", [], { assist: 7, tech: "placed" }, /^#STORY\.open\. #FINISH\.placed/],
    [
      "from a through ball",
      [{ t: 992, type: "pass", detail: "through", player: 7, other: 9 }],
      { assist: 7, ctx: "counter", detail: "close", tech: "tap" },
      /^#STORY\.through\. #FINISH\.tap/,
    ],
    [
      "from a through ball that led out wide",
      [
        { t: 992, type: "pass", detail: "through", player: 7, other: 9 },
        { t: 999, type: "shot", player: 9, xg: 0.01 },
      ],
      { assist: 7, detail: "long" },
      /^#STORY\.open\. #FINISH\.long/,
    ],
    [
      "from a counter long after a through ball",
      [{ t: 991, type: "pass", detail: "through", player: 7, other: 9 }],
      { assist: 7, ctx: "counter", detail: "close" },
      /^#STORY\.counter\. #FINISH\.close/,
    ],
    [
      "a penalty",
      [],
      { ctx: "setpiece", detail: "penalty", tech: "penalty", foot: "L" },
      /^#FINISH\.penalty/,
    ],
    ["an own goal", [], { player: undefined, other: 102, detail: "own" }, /^#OWN\. #STATE\.first/],
  ])("is told by how it came about: %s", (_, before, fields, text) => {
    expect(goalTexts(tell(matchOf([...before, goal(1000, 0, fields)])))[0]).toMatch(text);
  });

  // The hour is counted from the start of each period. With half-time at 2700, the time 2700 +
  // 2390 is 84:50 and gets no remark, while 2700 + 2410 is 85:10 and counts as late. Extra time
  // starts at 5700, so 1440 seconds on is 114:00 and 1510 seconds on is 115:10, which is late
  // there.
  test.each<[number, string | undefined]>([
    [170, "early"],
    [600, undefined],
    [2700 + 2390, undefined],
    [2700 + 2410, "late"],
    [2700 + 2760, "stoppage"],
    [5700 + 1440, "et"],
    [5700 + 1510, "etlate"],
  ])("at %i s gets the remark its hour deserves", (t, remark) => {
    const periods: EventDraft[] = [
      { t: 2700, type: "halftime" },
      { t: 5700, type: "extratime" },
      { t: 6600, type: "ethalftime" },
    ];
    // Only periods that have begun by the time of the goal are put in. The goal at 170 seconds
    // must not have a half-time standing before it in the list, since the events are not sorted.
    const match = matchOf([...periods.filter((event) => event.t <= t), goal(t, 0)]);
    expect(/#LATE\.(\w+)/.exec(goalTexts(tell(match))[0]!)?.[1]).toBe(remark);
  });

  test("that only levels the tie is no equaliser of the day", () => {
    // The home side lost the first leg 1-2. Its goal makes it 1-0 on the day and 2-2 over both
    // legs, so the tie is level while the day's score is not, and the plain equaliser's words
    // would be wrong.
    const knockout = { first: [1, 2] as [number, number], final: false };
    expect(goalTexts(tell(matchOf([goal(900, 0)], { knockout })))[0]).toMatch(
      /#STATE\.eqTie: City 1-0 Rovers\. 2-2 on aggregate\./,
    );
  });

  // After a 1-1 first leg the lead of the day is also the lead over both legs, so a line may count
  // it. After 2-1 the second goal makes it 2-0 on the day but 4-1 together, and a "two" beside the
  // score would contradict one of them. Only one entry of the list has the number, hence the many
  // seeds.
  test("counts no lead over both legs beside the score of the day", () => {
    const isCounted = (first: [number, number]) => {
      const knockout = { first, final: false };
      const goals = [300, 600, 900, 1200].map((t) => goal(t, 0));
      return Array.from({ length: 20 }, (_, seed) => goalTexts(tell(matchOf(goals, { seed, knockout }))))
        .flat()
        .some((text) => /#STATE\.more (two|three|four)/.test(text));
    };
    expect(isCounted([1, 1])).toBe(true);
    expect(isCounted([2, 1])).toBe(false);
  });

  // With 3-0 from the first leg the sums are 4-0, 4-1, 5-1 and 6-1, so the home side leads the tie
  // all along. Its first and third goals only put it ahead on the day. The last one, from 2-1 to
  // 3-1, extends a lead that the listener can also see in the score.
  test("extends a lead over both legs only where the day's score shows it", () => {
    const goals = ([0, 1, 0, 0] as const).map((side, i) => goal(900 + 300 * i, side));
    const texts = goalTexts(tell(matchOf(goals, { knockout: { first: [3, 0], final: false } })));
    const states = texts.map((text) => /#STATE\.(\w+?)(?:Soon)?:/.exec(text)?.[1]);
    expect(states).toEqual(["aheadTie", "less", "aheadTie", "more"]);
  });

  // The first leg is written from the view of the home side of today: 1-2 and then 0-1 give 1-3.
  // The Turkish text must carry the same sums in its own words.
  test("in a second leg gives the aggregate", () => {
    const match = matchOf([goal(900, 1)], { knockout: { first: [1, 2], final: false } });
    expect(goalTexts(tell(match))[0]).toMatch(/City 0-1 Rovers\. 1-3 on aggregate\./);
    expect(goalTexts(tell(match, {}, "tr"))[0]).toMatch(/City 0-1 Rovers\. Toplam skor 1-3\./);
  });

  // Player 12 scores in each row, but only in the first has a substitution brought him on. The
  // events before the goal decide the story, which is looked for in the commentator's first line
  // after the goal, however many seconds later it comes.
  test.each<[string, EventDraft[], RegExp]>([
    ["the scorer came off the bench", [{ t: 900, type: "sub", player: 12, other: 9 }], /SUPERSUB/],
    ["the others had just missed", [{ t: 900, type: "miss", team: 1, player: 109, xg: 0.5 }], /PUNISH/],
    ["the others are a man short", [{ t: 800, type: "red", team: 1, player: 105 }], /MAN_UP/],
    [
      "the keeper had held out",
      [1, 2, 3, 4].map((i) => ({ t: 60 * i, type: "save", team: 1, player: 100, other: 8 })),
      /BEAT_GK/,
    ],
  ])("is followed by its story: %s", (_, before, text) => {
    const lines = tell(matchOf([...before, goal(1000, 0, { player: 12 })]));
    expect(lines.find(({ t, voice }) => t > 1000 && voice === "commentator")?.text).toMatch(text);
  });

  // The goal says it is a rebound, yet with only a failed cross of the scorer before it there was
  // nothing for the ball to come back from. The real incident wording must then be used, both for
  // the goal and for the pundit. A shot at 999 in between makes it a rebound after all.
  test("from a cross that nobody touched is no rebound", () => {
    const told = (...between: EventDraft[]) => {
      const cross: EventDraft = { t: 998, type: "cross", player: 9, ok: false };
      return tell(matchOf([cross, ...between, goal(1000, 0, { detail: "close", ctx: "rebound" })]));
    };
    expect(goalTexts(told())[0]).toMatch(
      /^P9 (puts it in front of goal|was looking for a team-mate).*GOAL! #STATE/,
    );
    expect(told().find(({ t, voice }) => t > 1000 && voice === "pundit")?.text).toMatch(
      /^(That ball|Put it)/,
    );
    expect(goalTexts(told({ t: 999, type: "shot", player: 9 }))[0]).toMatch(/^#STORY\.rebound/);
  });

  // The interception at 979 starts the spell anew, so exactly 3 or 8 completed passes precede the
  // shot. The entry that names the side, "#STORY.open City", stands for the line about patience
  // and may appear only after the eight.
  test("is the fruit of patience only after many passes", () => {
    const isTold = (passes: number) => {
      const before = Array.from({ length: passes }, (_, i): EventDraft => {
        return { t: 980 + i, type: "pass", player: 7, other: 8, ok: true };
      });
      const events: EventDraft[] = [
        { t: 979, type: "interception", team: 1, player: 104 },
        ...before,
        { t: 999, type: "shot", player: 9 },
        goal(1000, 0, { assist: 7 }),
      ];
      return Array.from({ length: 30 }, (_, seed) => tell(matchOf(events, { seed })))
        .flat()
        .some(({ text }) => /STORY\.open City/.test(text));
    };
    expect([3, 8].map(isTold)).toEqual([false, true]);
  });

  // A failed cross 4 seconds before the goal is still part of the same attack, although the goal
  // is marked as won by pressing. After 20 seconds the cross is forgotten and the press is the
  // story.
  test("after a cross that was not cleared is not lost by a side that had the ball", () => {
    const told = (t: number) => {
      const cross: EventDraft = { t, type: "cross", player: 7, ok: false };
      const shot: EventDraft = { t: 999, type: "shot", player: 9 };
      return goalTexts(tell(matchOf([cross, shot, goal(1000, 0, { ctx: "press" })])))[0];
    };
    expect(told(996)).toMatch(/^#STORY\.cross/);
    expect(told(980)).toMatch(/^#STORY\.press/);
  });

  // Four saves within three minutes. Starting at 1000 they lie far back when the goal falls at
  // 2500, so the keeper has held out for a long time. Starting at 2000 the first is only 500
  // seconds old, which is less than the ten minutes needed.
  test("beats a keeper who has worked all day, not for ten minutes", () => {
    const isTold = (from: number, gift: EventDraft[] = []) => {
      const saves = [0, 1, 2, 3].map((i): EventDraft => {
        return { t: from + 60 * i, type: "save", team: 1, player: 100, other: 8 };
      });
      return tell(matchOf([...saves, ...gift, goal(2500, 0)])).some(({ text }) => text.includes("#BEAT_GK"));
    };
    expect([1000, 2000].map((from) => isTold(from))).toEqual([true, false]);
    // nor one who has given them the ball himself
    expect(isTold(1000, [{ t: 2495, type: "pass", team: 1, player: 100, ok: false }])).toBe(false);
  });

  // The finish is judged together with the shot before it. A chip worth 0.3 is told as one, but at
  // 0.86 nobody was left to beat and it becomes a placed shot. From long range 0.4 is already
  // enough for that.
  test("into an empty goal is no art, and one straight from a free kick is told as that", () => {
    const finish = (before: EventDraft[], more: Partial<MatchEvent>) =>
      /#FINISH\.(\w+)/.exec(goalTexts(tell(matchOf([...before, goal(1000, 0, more)])))[0]!)?.[1];
    const shot = (xg: number): EventDraft => ({ t: 998, type: "shot", player: 9, xg });
    expect([0.3, 0.86].map((xg) => finish([shot(xg)], { tech: "chip" }))).toEqual(["chip", "placed"]);
    const long = { detail: "long", ctx: "setpiece" };
    // The goal counts as a direct free kick only if the man who took the kick also shot. With 8 as
    // the taker and 9 as the scorer it is just a shot from afar.
    const kickOf = (player: number): EventDraft => ({ t: 994, type: "freekick", player });
    expect([8, 9].map((taker) => finish([kickOf(taker), shot(0.03)], long))).toEqual(["long", "freekick"]);
    // nobody has to be afraid of the shot when the keeper is out
    expect(finish([shot(0.4)], { detail: "long" })).toBe("placed");
  });

  // The home side was told to attack at 900 and profits from a bad pass at 996. If defender 102
  // played it, the plan and the press may be praised. If keeper 100 did, the gift is the story. A
  // corner at 990 also takes the credit from the plan, whoever lost the ball.
  test("after a keeper's bad pass or a corner is no plan of the others", () => {
    const told = (player: number, ...before: EventDraft[]) => {
      const events: EventDraft[] = [
        { t: 900, type: "tactic", team: 0, detail: "ai-attack" },
        ...before,
        { t: 996, type: "pass", team: 1, player, ok: false },
        goal(1000, 0, { ctx: "press" }),
      ];
      return Array.from({ length: 30 }, (_, seed) => tell(matchOf(events, { seed })))
        .flat()
        .map(({ text }) => text)
        .join();
    };
    expect(told(102)).toContain("#TACTIC_PAID");
    expect(told(102)).toContain("#STORY.press");
    expect(told(100)).toMatch(/P100 (gives the ball away|plays it straight to City)/);
    expect(told(100)).not.toMatch(/#TACTIC_PAID|#STORY\.press/);
    expect(told(102, { t: 990, type: "corner" })).not.toContain("#TACTIC_PAID");
  });

  // The shot at 999 leads to the goal itself. Another at 994 means that the ball came back within
  // seconds, so nobody had to win it. After a shot at 980 there was time for the others to have it
  // and lose it.
  test("from a shot that came straight back was won from nobody", () => {
    const told = (before: number) => {
      const shots = [before, 999].map((t): EventDraft => ({ t, type: "shot", player: 9, xg: 0.2 }));
      return goalTexts(tell(matchOf([...shots, goal(1000, 0, { ctx: "press" })])))[0];
    };
    expect(told(994)).toMatch(/^#STORY\.rebound/);
    expect(told(980)).toMatch(/^#STORY\.press/);
  });

  // Both orders are tried with the same seed. The loop ends at the first seed in which the
  // attacking order is praised, and up to there the defending one must have been met with silence.
  // If no seed praises anything the test fails, since silence alone would prove nothing.
  test("is no merit of an order to defend", () => {
    for (let seed = 1; seed < 20; seed++) {
      const praised = ["ai-attack", "ai-defend"].map((detail) => {
        const lines = tell(matchOf([{ t: 900, type: "tactic", team: 0, detail }, goal(1000, 0)], { seed }));
        return lines.some(({ text }) => text.includes("TACTIC_PAID"));
      });
      expect(praised[1]).toBe(false);
      if (praised[0]) return;
    }
    expect.fail("no plan was ever praised");
  });

  const half: EventDraft = { t: 2700, type: "halftime" };
  const home = (t: number) => goal(t, 0, { player: 8 });
  // The goals are told by player 8, after the break. With a 0-1 first leg, one home goal makes the
  // tie level at 1-1 and a second turns it to 2-1. The lead at 5000 seconds falls at 83:20 and is
  // the only row in which the hour is the point.
  test.each<[string, EventDraft[], Partial<MatchState>, string]>([
    ["an equaliser near the end", [goal(3000, 1), home(5000)], {}, "eq"],
    ["a late lead", [home(5000)], {}, "late"],
    ["level on aggregate", [home(4000)], { knockout: { first: [0, 1], final: false } }, "eq"],
    ["a tie turned round", [home(3000), home(4000)], { knockout: { first: [0, 1], final: false } }, "turn"],
  ])("means to the pundit what it changes: %s", (_, goals, more, impact) => {
    // The keys of all seeds are gathered in one set. It has to hold the expected impact and
    // nothing else, so at least one seed must speak of it and none may name another.
    const seen = new Set<string>();
    for (let seed = 1; seed < 30; seed++) {
      const last = tell(matchOf([half, ...goals], { seed, ...more })).at(-1)!.text;
      for (const [, key] of last.matchAll(/#Y_IMPACT\.(\w+)/g)) seen.add(key!);
    }
    expect([...seen]).toEqual([impact]);
  });

  // On the day the second goal only makes it 2-0, which would be nothing special. Over both legs
  // it is the equaliser, 2-2, at 86:40, and the remark on the hour must follow that.
  test("late in a second leg is late by what both legs make of it", () => {
    const knockout = { first: [0, 2] as [number, number], final: false };
    const told = goalTexts(tell(matchOf([half, home(3000), home(5200)], { knockout })));
    expect(told[1]).toMatch(/2-2 on aggregate\. #LATE\.late/);
  });

  // Two goals down, the home side makes it 1-2 at 1000. The scorer may be named, but no seed may
  // bring a line about celebrations afterwards.
  test("is not danced about while the side is still behind", () => {
    for (let seed = 1; seed < 20; seed++) {
      const lines = tell(matchOf([goal(600, 1), goal(700, 1), home(1000)], { seed }));
      expect(lines.some(({ t, text }) => t > 1000 && text.includes("#CELEBRATE"))).toBe(false);
    }
  });

  // The same goal at 83:20 is tried twice. In a single match it can decide things and the pundit
  // may say so; in the first leg of a European tie there is another match to come.
  test("late in a first leg settles nothing", () => {
    const told = (context: CommentaryContext) =>
      Array.from({ length: 30 }, (_, seed) => tell(matchOf([half, home(5000)], { seed }), context))
        .flat()
        .map(({ text }) => text)
        .join();
    expect(told({})).toContain("#Y_IMPACT.late");
    expect(told({ cup: true, euro: "first" })).not.toContain("#Y_IMPACT.late");
  });

  // The visitors shoot four times between 3750 and 3900 before the home goal at 4000, so it comes
  // against the run of play. If the home side also scored at 3690, it is rather one more goal of a
  // good spell; if its last was at 2750, it is a surprise. The goal at 300 rules out words that
  // fit only a side's first goal.
  test("is one more of a spell, or a surprise, only by when its side last scored", () => {
    const shots = [1, 2, 3, 4].map((i): EventDraft => ({ t: 3700 + 50 * i, type: "shot", team: 1 }));
    const told = (last: number) =>
      Array.from({ length: 30 }, (_, seed) =>
        tell(matchOf([goal(300, 0), half, ...[goal(last, 0), ...shots, goal(4000, 0)]], { seed })),
      )
        .flat()
        .filter(({ t }) => t >= 4000)
        .map(({ text }) => text)
        .join();
    const [soon, late] = [told(3690), told(2750)];
    expect(soon).toContain("#STATE.moreSoon");
    expect(soon).not.toContain("#AGAINST_RUN");
    // The full stop after AGAINST_RUN matters: without it the name would also match
    // AGAINST_RUN_ONCE, which the last check forbids.
    expect(late).not.toContain("#STATE.moreSoon");
    expect(late).toContain("#AGAINST_RUN.");
    expect(late).not.toContain("#AGAINST_RUN_ONCE");
  });

  test("is praised as a press only when the side is told to press", () => {
    const told = (pressing: number) =>
      Array.from({ length: 30 }, (_, seed) => {
        const match = matchOf([goal(1000, 0, { ctx: "press" })], { seed });
        // Changed after the match is built, but the tactics at kickoff are the same object. The
        // side has therefore been told to press from the start and not by an order during the
        // match.
        match.teams[0].tactics.pressing = pressing;
        return tell(match);
      })
        .flat()
        .some(({ text }) => text.includes(".pressHigh"));
    expect([0.3, 0.75].map(told)).toEqual([false, true]);
  });

  // The goal is scored with the weaker left foot in all three cases. It is worth a word only if
  // that foot is poor, here 8, and the chance was not a tap-in. With the foot rated 14, or the
  // ball pushed in from close range, the list must stay unused.
  test("surprises nobody with the weaker foot when he can't miss, or when it is a good one", () => {
    const isTold = (more: Partial<MatchEvent>, weakFoot = 8) =>
      Array.from({ length: 20 }, (_, seed) => {
        const match = matchOf([goal(1000, 0, { foot: "L", weak: true, ...more })], { seed });
        for (const { def } of match.appeared) def.weakFoot = weakFoot;
        return goalTexts(tell(match));
      })
        .flat()
        .some((text) => text.includes("#FINISH.weak"));
    const told = [isTold({}), isTold({ detail: "close", tech: "tap" }), isTold({}, 14)];
    expect(told).toEqual([true, false, false]);
  });

  // The first goal makes it 1-0, then the same man shoots three times and scores again with the
  // same foot. Both lists speak of a surprise, so any text that uses them must stand beside the
  // score 1-0. Since 40 seeds are searched, a single use at 2-0 would add a second score to the
  // set.
  test("surprises nobody with the weaker foot a second time, nor after a spell of shots", () => {
    const shots = [1, 2, 3].map((i): EventDraft => ({ t: 1500 + 50 * i, type: "shot", player: 9 }));
    const goals = [1000, 2000].map((t) => goal(t, 0, { foot: "L", weak: true }));
    const lines = Array.from({ length: 40 }, (_, seed) =>
      tell(matchOf([goals[0]!, ...shots, goals[1]!], { seed })),
    );
    const texts = goalTexts(lines.flat());
    for (const list of ["#FINISH.weak", "#STORY.soloSudden"]) {
      const scores = texts.filter((text) => text.includes(list)).map((text) => /\d-\d/.exec(text)?.[0]);
      expect([...new Set(scores)], list).toEqual(["1-0"]);
    }
  });

  // A save of a chance worth 0.6 would often bring a remark from the pundit some seconds later.
  // The goal comes 5 seconds after it, so that remark has to be dropped, and his last word must be
  // about the goal.
  test("ends the talk about everything before it", () => {
    const big = { xg: 0.6, tech: "power", detail: "hold" } as const;
    for (let seed = 1; seed < 20; seed++) {
      const events = [
        { t: 995, type: "save", team: 1, player: 100, other: 9, ...big },
        goal(1000, 0),
      ] as EventDraft[];
      const later = tell(matchOf(events, { seed })).filter(({ t }) => t > 1000);
      expect(later.some(({ text }) => text.includes("Y_CHANCE"))).toBe(false);
      expect(later.at(-1)).toMatchObject({ voice: "pundit", text: expect.stringContaining("Y_GOAL.solo") });
    }
  });
});

describe("the pundit", () => {
  const half: EventDraft = { t: 2700, type: "halftime" };
  // Shots by player 9, one a minute from 300 seconds on. The extra fields come after the time, so
  // giving t puts all of them at the same second.
  const shots = (count: number, more: Partial<MatchEvent> = {}): EventDraft[] =>
    Array.from({ length: count }, (_, i) => ({ t: 300 + 60 * i, type: "shot", player: 9, ...more }));
  /** until the given second, in any of many matches */
  const says = (
    list: string,
    events: EventDraft[],
    until: number,
    more: Partial<MatchState> = {},
    context: CommentaryContext = {},
  ) =>
    Array.from({ length: 60 }, (_, seed) =>
      tell(matchOf([...events, { t: until, type: "throwin" }], { seed, ...more }), context),
    )
      .flat()
      .filter(({ text }) => text.includes(`#${list}.`));
  // The first numbers are the home side's; the visitors stay at 40, 1 and 0 unless a test changes
  // them. Possession is a share of the sum and no percentage: 60 against 40 is 60%, but 70 against
  // 40 is about 64%.
  const statsOf = (possession: number, shots: number, xg: number) =>
    [
      { possession, shots, xg, onTarget: 2, passes: 0, passesOk: 0, crosses: 0 },
      { possession: 40, shots: 1, xg: 0, onTarget: 0, passes: 0, passesOk: 0, crosses: 0 },
    ] as unknown as MatchState["stats"];

  // Exactly one such line in each of 40 matches: chance may choose the words, but may neither
  // leave the remark out nor repeat it.
  test("always has a word on a red card", () => {
    const red: EventDraft = { t: 1000, type: "red", player: 5 };
    for (let seed = 0; seed < 40; seed++) {
      const lines = tell(matchOf([red], { seed })).filter(({ text }) => text.includes("#RED_TALK"));
      expect(lines).toHaveLength(1);
    }
  });

  // Half-time is at 2700 seconds, so the time divided by 60 is the minute of the match. With no
  // goals, plans are discussed after the 80th minute but not beyond the 85th. At 2-0 they must end
  // by the 80th. The small surplus in the limits leaves room for a line that comes a few seconds
  // late.
  test("has no plans left for the last minutes, and sooner when the match is decided", () => {
    const lastPlan = (goals: EventDraft[]) =>
      Math.max(...says("TACTIC", [...goals, half], 5390).map(({ t }) => t / 60));
    expect(lastPlan([])).toBeGreaterThan(80);
    expect(lastPlan([])).toBeLessThan(85.1);
    expect(lastPlan([goal(600, 0), goal(700, 0)])).toBeLessThan(80.1);
  });

  test("does not count the same cards twice", () => {
    const cards = [5, 6, 7].map((player): EventDraft => ({ t: 4500 + player, type: "yellow", player }));
    const events: EventDraft[] = [goal(100, 0), goal(200, 0), half, ...cards, { t: 5390, type: "throwin" }];
    const counts = Array.from(
      { length: 100 },
      (_, seed) => tell(matchOf(events, { seed })).filter(({ text }) => text.includes("#CARDS.")).length,
    );
    // A highest count of one says two things: in no match were the three bookings counted twice,
    // and in at least one they were counted at all.
    expect(Math.max(...counts)).toBe(1);
  });

  // Two booked men bring the warning, and each change takes it away: the visitors already have ten
  // men, one of the two has been replaced, or the visitors have three booked and are nearer to
  // trouble themselves.
  test("warns of playing with ten only while nobody does", () => {
    const cards = [5, 6].map((player): EventDraft => ({ t: 400 + player, type: "yellow", player }));
    expect(says("CARDS_FULL", cards, 2600)).not.toEqual([]);
    const red: EventDraft = { t: 500, type: "red", team: 1, player: 105 };
    expect(says("CARDS_FULL", [...cards, red], 2600)).toEqual([]);
    // one of the two has gone off
    const sub: EventDraft = { t: 420, type: "sub", player: 12, other: 5 };
    expect(says("CARDS_FULL", [...cards, sub], 2600)).toEqual([]);
    // the others have more reason to be careful
    const others = [104, 105, 106].map((player): EventDraft => ({ t: 404, type: "yellow", team: 1, player }));
    expect(says("CARDS_FULL", [...others, ...cards], 2600)).toEqual([]);
  });

  // The home side has most of the ball, which is normally worth saying. After the visitors'
  // corners at 1501 to 1503 it must not be said for about five minutes. The first check makes sure
  // that it is said both before and after that gap.
  test("finds nobody without the ball who is attacking", () => {
    const corners = [1, 2, 3].map((i): EventDraft => ({ t: 1500 + i, type: "corner", team: 1 }));
    const told = says("POSS", corners, 2600, { stats: statsOf(70, 0, 0) }).map(({ t }) => t);
    expect(told.some((t) => t < 1500) && told.some((t) => t > 1820)).toBe(true);
    expect(told.filter((t) => t > 1503 && t < 1800)).toEqual([]);
  });

  // Five corners against one are a sign of danger, five against four are not. The number of the
  // side's own corners is the same in both cases, so the difference alone decides.
  test("sees the danger of set pieces only with the side that has far more corners", () => {
    const corners = (count: number, team: 0 | 1) =>
      Array.from({ length: count }, (_, i): EventDraft => ({ t: 600 + i, type: "corner", team }));
    expect(says("CORNERS", [...corners(5, 0), ...corners(1, 1)], 1400)).not.toEqual([]);
    expect(says("CORNERS", [...corners(5, 0), ...corners(4, 1)], 1400)).toEqual([]);
  });

  // The fifth copy of the chance turns a star into nobody special: it is the same shot marked as a
  // penalty, and no goal follows it in the match. Penalties must therefore be looked at apart from
  // the other chances.
  test("holds up nobody as an example who has missed a penalty", () => {
    const chances = shots(5, { xg: 0.7, ok: true });
    expect(says("STAR", chances, 2600)).not.toEqual([]);
    expect(says("STAR", [...chances, { ...chances[0]!, t: 700, detail: "penalty" }], 2600)).toEqual([]);
  });

  // The side has 60% of the ball and three shots. At 0.1 each it can be blamed for making nothing
  // of it. At 0.2 each, or with one of them against the woodwork, it has come close enough to be
  // spared.
  test("finds no fault with the chances of a side that has had one, nor many in a single shot", () => {
    const ball = { stats: statsOf(60, 3, 0.3) };
    expect(says("DRY.poss", shots(3, { xg: 0.1 }), 2600, ball)).not.toEqual([]);
    expect(says("DRY.poss", shots(3, { xg: 0.2 }), 2600, ball)).toEqual([]);
    const post: EventDraft = { t: 500, type: "miss", player: 9, xg: 0.1, detail: "woodwork" };
    expect(says("DRY.poss", [...shots(3, { xg: 0.1 }), post], 2600, ball)).toEqual([]);
    const better = { stats: statsOf(40, 3, 0.9) };
    expect(says("XG", shots(3, { xg: 0.3 }), 2600, better)).not.toEqual([]);
    // The shots add up to 0.9 just as the three of 0.3 do, but 0.86 of it lies in one of them. The
    // sum alone is thus not enough to speak of better chances in the plural.
    const single = shots(3, { xg: 0.02 });
    Object.assign(single[1]!, { xg: 0.86 });
    expect(says("XG", single, 2600, better)).toEqual([]);
  });

  // The player's chances all come early, yet he may be praised for a long time afterwards. The
  // praise has to stop at about the 85th minute, before the final whistle, when the player of the
  // match is named.
  test("names nobody the best of the day just before the commentator does", () => {
    const late = shots(5, { xg: 0.7, ok: true });
    const times = says("STAR", [...late, half], 5390).map(({ t }) => t / 60);
    expect(Math.max(...times)).toBeGreaterThan(75);
    expect(Math.max(...times)).toBeLessThan(85.1);
  });

  // The home side has far more shots and one more at 1990. A single answer from the visitors at
  // 2000 still allows the remark afterwards. Three answers in a row show that the play has turned,
  // so it must not come after them.
  test("sees nobody pushing who is being pushed back", () => {
    const stats = { stats: statsOf(50, 9, 0.4) };
    const lastTold = (answers: number) => {
      const answer = shots(answers, { team: 1, player: 109 }).map((shot, i) => ({ ...shot, t: 2000 + i }));
      const events = [...shots(9), { t: 1990, type: "shot", player: 9 } as const, ...answer];
      return Math.max(...says("SHOTS_CLEAR", events, 2600, stats).map(({ t }) => t));
    };
    expect(lastTold(1)).toBeGreaterThan(2000);
    expect(lastTold(3)).toBeLessThan(2000);
  });

  // The fourth save falls at 400 seconds. The remark may come up to 15 minutes after it, and 20
  // seconds are added for a line that has to wait its turn. With 60 matches, at most 60 lines in
  // all means about one for each.
  test("speaks of a busy keeper while he is, and of control until a goal is needed", () => {
    const saves = [1, 2, 3, 4].map((i): EventDraft => {
      return { t: 100 * i, type: "save", team: 1, player: 100, other: 9, xg: 0.1, detail: "hold" };
    });
    const busy = says("BUSY_GK", saves, 2600).map(({ t }) => t);
    expect(Math.max(...busy)).toBeGreaterThan(500);
    expect(Math.max(...busy)).toBeLessThan(400 + 900 + 20);
    // the same four saves are counted once
    expect(busy.length).toBeLessThanOrEqual(60);
    // Two thirds of the ball count as control while the score is level only until about the 60th
    // minute, for then a goal is needed. With a lead the same remark stays possible later.
    const ball = { stats: statsOf(80, 0, 0) };
    const lastTold = (...goals: EventDraft[]) =>
      Math.max(...says("POSS_CONTROL", [...goals, half], 5300, ball).map(({ t }) => t));
    expect(lastTold()).toBeLessThan(3600);
    expect(lastTold(goal(600, 0))).toBeGreaterThan(3600);
    // nobody plays as he likes who lets the others do all the shooting
    ball.stats[1].shots = 4;
    // No line at all leaves Math.max without arguments, and that gives -Infinity. The visitors'
    // four shots, written into the shared statistics just above, are enough to silence the remark.
    expect(lastTold()).toBe(-Infinity);
  });

  // The home side has more expected goals, 1.2 against 0.3, but less of the ball and fewer shots.
  // It can be said to have had an answer, yet not to have been better. One point of possession
  // more, 61 against 60, is enough to allow the verdict.
  test("takes a scramble for one chance, and nobody for better who had less of all the rest", () => {
    const stats = statsOf(40, 3, 1.2);
    Object.assign(stats[1], { possession: 60, shots: 6, xg: 0.3 });
    const isTold = (list: string, ...times: number[]) => {
      const own = times.map((t): EventDraft => ({ t, type: "shot", player: 9, xg: 0.55 }));
      return says(list, [...own, half], 2710, { stats }).length > 0;
    };
    const verdicts = ["HALF", "HALF_ANSWER"];
    expect(verdicts.map((list) => isTold(list, 1600, 1900))).toEqual([false, true]);
    Object.assign(stats[0], { possession: 61 });
    expect(verdicts.map((list) => isTold(list, 1600, 1900))).toEqual([true, true]);
    Object.assign(stats[1], { xg: 0.5 });
    // The same two chances are now a second apart and count as one scramble. With the visitors
    // raised to 0.5 as well, neither verdict may be given.
    expect(verdicts.map((list) => isTold(list, 1600, 1601))).toEqual([false, false]);
  });

  // The statistics say nine crosses in both cases. When player 7 takes the corner and is also the
  // one who crosses 5 seconds later, the cross is the corner itself. When 8 crosses, it came from
  // play and counts for the wings.
  test("takes no corner for play down the wings", () => {
    const stats = statsOf(50, 0, 0);
    stats[0].crosses = 9;
    const crosses = (taker: number) =>
      Array.from({ length: 9 }, (_, i): EventDraft[] => [
        { t: 200 * i + 50, type: "corner", player: 7 },
        { t: 200 * i + 55, type: "cross", player: taker },
      ]).flat();
    expect(says("CROSSES", crosses(8), 2600, { stats })).not.toEqual([]);
    expect(says("CROSSES", crosses(7), 2600, { stats })).toEqual([]);
  });

  // The third foul comes 40 seconds after the first, so the last remark may fall 15 minutes after
  // 640, with some slack. Fouls from 5150 on lie beyond the 85th minute and bring no remark, since
  // nobody could still change anything.
  test("speaks of fouls while they are fresh and somebody can still act on them", () => {
    const foulsAt = (from: number) =>
      [0, 1, 2].map((i): EventDraft => {
        return { t: from + 20 * i, type: "foul", player: 4, other: 109, detail: "none" };
      });
    const told = (from: number, until: number) =>
      ["FOULER", "FOULED"].map((list) => {
        const lines = says(
          list,
          [...foulsAt(from), half].sort((a, b) => a.t - b.t),
          until,
        );
        return lines.map(({ t }) => t);
      });
    for (const times of told(600, 5400)) {
      expect(times.length).toBeGreaterThan(0);
      expect(Math.max(...times)).toBeLessThan(640 + 900 + 20);
    }
    expect(told(5150, 5400)).toEqual([[], []]);
  });

  test("speaks of how the whole match was played only while it can still be asked", () => {
    const stats = statsOf(70, 9, 0.4);
    stats[1].shots = 8;
    const even = [...shots(9), half, { t: 5000, type: "shot", player: 9 } as const];
    // The zero keeps the result a number when nothing was said, and the last check relies on it. A
    // lead of two goals ends the talk about possession by the 80th minute and never allows the one
    // about even shots.
    const lastTold = (list: string, ...goals: EventDraft[]) =>
      Math.max(0, ...says(list, [...goals, ...even], 5390, { stats }).map(({ t }) => t / 60));
    for (const list of ["POSS", "SHOTS_CLOSE"]) {
      expect(lastTold(list)).toBeGreaterThan(80);
      expect(lastTold(list)).toBeLessThan(85.1);
    }
    expect(lastTold("POSS", goal(100, 0), goal(200, 0))).toBeLessThan(80.1);
    expect(lastTold("SHOTS_CLOSE", goal(100, 0), goal(200, 0))).toBe(0);
  });

  // Four shots against one still look careful; six against one don't. Two shots at 1500 also
  // silence the remark for ten minutes, because a match that has just woken up is not the moment
  // for it.
  test("finds nobody careful against whom one side shoots again and again", () => {
    const stats = statsOf(50, 4, 0.2);
    expect(says("STATE.careful", [], 2600, { stats })).not.toEqual([]);
    // nor in a match that has just come to life
    const told = says("STATE.careful", shots(2, { t: 1500 }), 2600, { stats }).map(({ t }) => t);
    expect(told.filter((t) => t > 1504 && t < 2100)).toEqual([]);
    stats[0].shots = 6;
    expect(says("STATE.careful", [], 2600, { stats })).toEqual([]);
  });

  // Three home chances of 0.3 against one of 0.16 are an advantage. Three of each are not, even
  // though the visitors' were smaller: the number of clear chances is compared too. Nor may it be
  // said when the visitors have nine shots to the home side's four.
  test("gives the clear chances to nobody who has had no more of them", () => {
    const stats = statsOf(50, 4, 1.2);
    const chances = [0.3, 0.3, 0.3].map((xg, i): EventDraft => ({ t: 300 + i, type: "shot", player: 9, xg }));
    const answers = chances.map((shot) => ({ ...shot, team: 1, player: 109, xg: 0.16 }) as const);
    expect(says("XG", [...chances, answers[0]!], 2600, { stats })).not.toEqual([]);
    expect(says("XG", [...chances, ...answers], 2600, { stats })).toEqual([]);
    stats[1].shots = 9;
    expect(says("XG", chances, 2600, { stats })).toEqual([]);
  });

  // One side leads with 0.5 expected goals against 0.4, so the goal is all that separates them.
  // That holds with five shots each. With five against one the half was not even, and the leaders
  // have done more than take their chance.
  test("calls a half even in which one side only took its chances, not one with far more shots", () => {
    const stats = statsOf(68, 5, 0.5);
    stats[1].xg = 0.4;
    const isTold = (others: number) => {
      stats[1].shots = others;
      return says("HALF_TAKEN", [goal(600, 0), half], 2710, { stats }).length > 0;
    };
    expect([5, 1].map(isTold)).toEqual([true, false]);
  });

  // The visitors trail 0-1. Left alone, they may be asked to come forward in the second half. If
  // their coach sends them forward at 3000, the advice comes too late and must not be heard until
  // at least 4600.
  test("asks no side forward that has just been sent there", () => {
    const change: EventDraft = { t: 3000, type: "tactic", team: 1, detail: "ai-attack" };
    const isTold = (...changes: EventDraft[]) =>
      says("STATE.trail", [goal(600, 0), half, ...changes], 4600).some(({ t }) => t > 3000);
    expect([isTold(), isTold(change)]).toEqual([true, false]);
  });

  // The visitors' whole share comes from a penalty, and its worth is put both into the event and
  // into the statistics. At 0.1 the home side's four chances win the comparison. At 0.8 the sums
  // are close to even, but neither side may be called better and the half may not be called even.
  test("leaves open who had the better chances where a penalty decides it", () => {
    const stats = statsOf(50, 4, 0.9);
    const told = (penalty: number) => {
      const spot: EventDraft = { t: 900, type: "shot", team: 1, player: 109, detail: "penalty", xg: penalty };
      Object.assign(stats[1], { xg: penalty, shots: 4 });
      const isTold = (list: string, ...events: EventDraft[]) =>
        says(list, events, 2710, { stats }).length > 0;
      return [
        isTold("XG", ...shots(4, { xg: 0.2 }), spot),
        isTold("HALF_EVEN", spot, half),
        isTold("HALF_OPENS", spot, half),
      ];
    };
    stats[1].possession = 50;
    expect(told(0.1)[0]).toBe(true);
    expect(told(0.8)).toEqual([false, false, true]);
  });

  // Player 6 is a central midfielder and qualifies with 40 passes, player 2 is a centre-back and
  // doesn't. In the last case 7 has tried 60 and completed 30. He has more than 6 in one count and
  // fewer in the other, so neither of them is named.
  test("lets only a man in midfield or up front run the game, and only with the most passes", () => {
    const passes = (player: number, count: number): EventDraft[] =>
      Array.from({ length: count }, (_, i) => ({ t: 20 * i + player, type: "pass", player, ok: true }));
    const byTime = (...events: EventDraft[][]) => events.flat().sort((a, b) => a.t - b.t);
    expect(says("PASSER_MOST", byTime(passes(6, 40)), 2600)).not.toEqual([]);
    expect(says("PASSER_MOST", byTime(passes(2, 40)), 2600)).toEqual([]);
    // The halved times squeeze the 60 passes into the same spell as the 40 of player 6, so both
    // have been at it for equally long.
    const wayward = passes(7, 60).map((pass, i) => ({ ...pass, t: pass.t / 2, ok: i % 2 === 0 }));
    expect(says("PASSER_MOST", byTime(passes(6, 40), wayward), 2600)).toEqual([]);
  });

  // The same nine tackles are worth praise at 0-2 and not at 0-3. The goals fall in the first
  // seconds so that the score stands before any tackle is made.
  test("holds up no man of a side that is three goals behind", () => {
    const balls = Array.from({ length: 9 }, (_, i): EventDraft => {
      return { t: 500 + i, type: "tackle", player: 5, ok: true };
    });
    const goals = [1, 2, 3].map((t) => goal(t, 1));
    expect(says("TACKLER", [...goals.slice(1), ...balls], 2600)).not.toEqual([]);
    expect(says("TACKLER", [...goals, ...balls], 2600)).toEqual([]);
  });

  // The pause is measured between neighbouring lines within one match, and the shortest over all
  // seeds has to be close to 15 minutes. The check for at least one pause is needed because the
  // minimum of an empty list is Infinity, which would pass.
  test("tells nobody twice in a quarter of an hour of the same card, or of the same two men", () => {
    const shortestPause = (lists: RegExp, events: EventDraft[]) => {
      const pauses = Array.from({ length: 60 }, (_, seed) => {
        const lines = tell(matchOf([...events, { t: 2600, type: "throwin" }], { seed }));
        const times = lines.filter(({ text }) => lists.test(text)).map(({ t }) => t);
        return times.slice(1).map((t, i) => t - times[i]!);
      }).flat();
      expect(pauses.length).toBeGreaterThan(0);
      return Math.min(...pauses);
    };
    const fouls = [300, 400, 500, 900, 1500].map((t): EventDraft => {
      return { t, type: "foul", player: 4, other: 109, detail: "none" };
    });
    // an answer comes a few seconds after the question
    expect(shortestPause(/#FOULE[DR]\./, fouls)).toBeGreaterThan(890);
    expect(shortestPause(/#CARDS/, [{ t: 300, type: "yellow", player: 4 }])).toBeGreaterThan(890);
  });

  // The half-time lines have just given these figures. So the remarks must wait until 3590 has
  // passed, about 15 minutes after the break, but must be possible again by 4800, when the second
  // half has added something of its own.
  test("finds no news in the half's figures just after the break, and isn't asked for the cards after a red one", () => {
    const stats = statsOf(70, 9, 0.4);
    const events = [...shots(9), half, ...shots(1, { t: 3000 }), ...shots(1, { t: 3500 })];
    const sinceBreak = (list: string, until: number) =>
      says(list, events, until, { stats }).filter(({ t }) => t > half.t);
    for (const list of ["POSS", "SHOTS_CLEAR"]) {
      expect(sinceBreak(list, 3590)).toEqual([]);
      expect(sinceBreak(list, 4800)).not.toEqual([]);
    }
    const yellow: EventDraft = { t: 1000, type: "yellow", player: 4 };
    expect(says("ASK_ON.cards", [yellow], 2600)).not.toEqual([]);
    expect(says("ASK_ON.cards", [{ t: 900, type: "red", player: 5 }, yellow], 2600)).toEqual([]);
  });

  // The home side has the better chances and the visitors keep shooting, so each remark is fair on
  // its own. Within one match they must lie about five minutes apart. Only matches that have both
  // give a pause, and therefore 200 seeds are tried.
  test("doesn't give one side the chances and the other the next goal in one breath", () => {
    const stats = statsOf(50, 9, 1.2);
    stats[1].shots = 9;
    const chances = [0.3, 0.3, 0.3].map((xg, i): EventDraft => ({ t: 300 + i, type: "shot", player: 9, xg }));
    const answers = Array.from({ length: 15 }, (_, i): EventDraft => {
      return { t: 600 + 60 * i, type: "shot", team: 1, player: 109, xg: 0.02 };
    });
    const pauses = Array.from({ length: 200 }, (_, seed) => {
      const lines = tell(matchOf([...chances, ...answers, { t: 2600, type: "throwin" }], { seed, stats }));
      // An underscore belongs to a word, so the boundary after the name shuts out PREDICT_HIT and
      // PREDICT_MISS while it lets through the entry that goes on with the opponent's name.
      const forecasts = lines.filter(({ text, team }) => /^#PREDICT\b/.test(text) && team === 1);
      const verdicts = lines.filter(({ text }) => /#XG\b/.test(text));
      return verdicts.flatMap(({ t }) => forecasts.map((forecast) => Math.abs(t - forecast.t)));
    }).flat();
    expect(pauses.length).toBeGreaterThan(0);
    expect(Math.min(...pauses)).toBeGreaterThan(290);
  });

  // Equal figures make an even half until a red card at 2600. For the second verdict the visitors
  // have less of the ball and fewer shots: 0.85 expected goals against 0.5 is too small an answer
  // to that, 1.2 against 0.5 is enough.
  test("calls no half even in which a side has lost a man, nor dangerous who had a little more of one thing", () => {
    const stats = statsOf(50, 4, 0.5);
    Object.assign(stats[1], { possession: 50, shots: 4, xg: 0.5 });
    const isTold = (list: string, ...events: EventDraft[]) =>
      says(list, [...events, half], 2710, { stats }).length > 0;
    expect(isTold("HALF_EVEN")).toBe(true);
    expect(isTold("HALF_EVEN", { t: 2600, type: "red", player: 5 })).toBe(false);
    Object.assign(stats[1], { possession: 40, shots: 3, xg: 0.85 });
    expect(isTold("HALF_ANSWER")).toBe(false);
    Object.assign(stats[1], { xg: 1.2 });
    expect(isTold("HALF_ANSWER")).toBe(true);
  });

  // Defeat means relegation for the home side in both rounds. In round 34 of 34 the variant for
  // the last day must replace the ordinary one, and in round 33 it must not be heard.
  test("calls only the last match of a season the hardest", () => {
    const told = (round: number) =>
      ["loseDown", "loseDownLast"].map(
        (list) =>
          says(
            `STORY.${list}`,
            [{ t: 0, type: "kickoff" }],
            100,
            {},
            {
              round,
              rounds: 34,
              fates: [{ M: "down" }, {}],
            },
          ).length > 0,
      );
    expect([33, 34].map(told)).toEqual([
      [true, false],
      [false, true],
    ]);
  });
});

// A chance missed at 600 is an old debt that the goal at 1000 can settle. The one at 998 is part
// of the same attack, so the scorer has nothing to make up for.
test("a scorer makes up for a miss, but not with its rebound", () => {
  const isTold = (t: number) =>
    Array.from({ length: 20 }, (_, seed) =>
      tell(matchOf([{ t, type: "save", team: 1, player: 100, other: 9, xg: 0.5 }, goal(1000, 0)], { seed })),
    )
      .flat()
      .some(({ text }) => text.includes("#REDEEM"));
  expect([600, 998].map(isTold)).toEqual([true, false]);
});

// Eight minutes are 480 seconds. For each seed the last forecast before the goal at 1400 decides
// whether the hit must be claimed, and it is claimed exactly when the forecast is younger than
// that.
test("a forecast is remembered for eight minutes", () => {
  const shots = [1, 2, 3, 4, 5, 6].map((i): EventDraft => ({ t: 500 + 100 * i, type: "shot", player: 9 }));
  const kept = Array.from({ length: 60 }, (_, seed) => {
    const lines = tell(matchOf([...shots, goal(1400, 0)], { seed }));
    const forecast = lines.filter(({ t, text }) => t < 1400 && /^#PREDICT\b/.test(text)).at(-1);
    const isKept = forecast !== undefined && 1400 - forecast.t < 480;
    expect(lines.some(({ text }) => text === "#PREDICT_HIT.")).toBe(isKept);
    // A match without a forecast gives undefined here and not false. The last check therefore
    // needs a forecast that was really made and had grown too old.
    return forecast && isKept;
  });
  expect(kept).toContain(true);
  expect(kept).toContain(false);
});

// Four home shots make a home goal likely, and the last event at 506 decides whether that may
// still be said. A corner or cross helps the side that has it, while a foul or an offside hands
// the ball to the other one, so the expected side is reversed.
test("nobody forecasts a goal for a side that has just had to defend", () => {
  const shots = [1, 2, 3, 4].map((i): EventDraft => ({ t: 500 + i, type: "shot", player: 9 }));
  const isToldAfter = (last: Omit<EventDraft, "t">) =>
    Array.from({ length: 40 }, (_, seed) =>
      tell(matchOf([...shots, { t: 506, ...last }, { t: 800, type: "throwin" }], { seed })),
    )
      .flat()
      .some(({ text }) => /^#PREDICT\b/.test(text));
  for (const team of [0, 1] as const) {
    expect(isToldAfter({ type: "corner", team })).toBe(team === 0);
    expect(isToldAfter({ type: "cross", team })).toBe(team === 0);
    // it is the others' free kick
    expect(isToldAfter({ type: "foul", detail: "danger", team })).toBe(team === 1);
    expect(isToldAfter({ type: "offside", team })).toBe(team === 1);
  }
});

// In the first case the visitors shoot five times after the forecast and the pressure has turned.
// In the second nobody shoots between 660 and the goal at 1040. That is less than eight minutes,
// so the age of the forecast can't be what silences the praise.
test("nobody praises a forecast once the pressure has passed or turned", () => {
  const draft = (team: 0 | 1, from: number, amount: number): EventDraft[] =>
    Array.from({ length: amount }, (_, i) => ({
      t: from + 20 * i,
      type: "shot",
      team,
      player: team ? 109 : 9,
    }));
  const told = (...events: EventDraft[]) =>
    Array.from({ length: 60 }, (_, seed) =>
      tell(matchOf([...draft(0, 600, 4), ...events], { seed })).map(({ text }) => text),
    ).flat();
  for (const texts of [told(...draft(1, 900, 5), goal(1000, 0)), told(goal(1040, 0))]) {
    // The first check proves that there were forecasts to praise; without it the empty list below
    // would say nothing.
    expect(texts.some((text) => /^#PREDICT\b/.test(text))).toBe(true);
    expect(texts.filter((text) => /^#PREDICT_(HIT|MISS)/.test(text))).toEqual([]);
  }
});

// The ball lies at the given distance from the home goal line, on a pitch 105 metres long. At 80
// it is in the visitors' half. The entry that names them as shut in needs both that and the home
// side in possession, so neither 30 metres nor a ball of the visitors will do.
test("a side is shut in only while the others have the ball in its half", () => {
  const shots = [1, 2, 3, 4].map((i): EventDraft => ({ t: 500 + i, type: "shot", player: 9 }));
  const isToldAt = (x: number, poss: 0 | 1, ...more: EventDraft[]) => {
    const data = new Float32Array(52);
    data[0] = x;
    const frames = [{ t: 400, owner: -1, poss, data }] as MatchState["frames"];
    return Array.from({ length: 40 }, (_, seed) =>
      tell(matchOf([...shots, ...more, { t: 800, type: "throwin" }], { seed, frames })),
    )
      .flat()
      .some(({ text }) => text === "#PREDICT Rovers.");
  };
  expect([isToldAt(80, 0), isToldAt(80, 1), isToldAt(30, 0)]).toEqual([true, false, false]);
  // it is a goal kick now
  expect(isToldAt(80, 0, { t: 506, type: "miss", player: 9, detail: "wide" })).toBe(false);
});

// The miss ends a shot that was 3.9 seconds in the air and is told at 103.9, not at 100. The block
// stands before its own shot in the same second. The save is worth 0.4, which is above 0.25, so a
// ball turned behind is drawn from the big ones.
test("a shot is told when its end is seen, however long it flies", () => {
  const shot = { team: 0, player: 9, xg: 0.4, ctx: "open", detail: "long", tech: "power" } as const;
  const events: EventDraft[] = [
    { t: 100, type: "shot", ...shot },
    { t: 103.9, type: "miss", team: 0, player: 9, xg: 0.4, detail: "woodwork" },
    { t: 200, type: "block", ...shot, xg: 0.2 },
    { t: 200, type: "shot", ...shot, xg: 0.2 },
    { t: 203, type: "shot", ...shot },
    { t: 204, type: "save", team: 1, player: 100, other: 9, xg: 0.4, detail: "corner", tech: "power" },
  ];
  const told = tell(matchOf(events)).filter(({ kind }) => kind === "chance" || kind === "save");
  // A lead-in about open play may or may not stand in front, as chance decides. It is cut off so
  // that only the time and the outcome are compared.
  expect(told.map(({ t, text }) => `${t} ${text.replace(/^#LEAD\.open\. /, "")}`)).toEqual([
    "103.9 #WOOD.",
    "200 #BLOCK.",
    "204 #SAVE.cornerBig.",
  ]);
});

// The limit for a big miss is 0.3, but from long range it is openGoal, 0.6. So 0.4 is one from
// normal distance and none from afar, and 0.7 is one from there too. The range is read from the
// shot at 100, because the miss only says where the ball went.
test("from afar nobody misses a sitter, unless the goal is empty", () => {
  const told = (detail: string, xg: number) =>
    tell(
      matchOf([
        { t: 100, type: "shot", player: 9, xg, detail },
        { t: 102, type: "miss", player: 9, xg, detail: "wide" },
      ]),
    )
      .map(({ text }) => text)
      .join();
  expect(told("normal", 0.4)).toContain("#BIG_MISS");
  expect(told("long", 0.4)).not.toContain("#BIG_MISS");
  expect(told("long", 0.7)).toContain("#BIG_MISS");
});

// After the goal and after the break the score has just been given. It must not be repeated for
// five minutes, and in some match it has to come in the stretch between 300 and 700 seconds
// afterwards.
test("the score is not told again soon after a goal or the break", () => {
  const half: EventDraft = { t: 2800, type: "halftime" };
  const times = Array.from({ length: 40 }, (_, seed) =>
    tell(matchOf([goal(1000, 0), half, { t: 4000, type: "throwin" }], { seed })),
  )
    .flat()
    .filter(({ text }) => text.includes("#TIME"))
    .map(({ t }) => t);
  for (const told of [1000, 2800]) {
    expect(times.some((t) => t > told && t <= told + 300)).toBe(false);
    expect(times.some((t) => t > told + 300 && t < told + 700)).toBe(true);
  }
});

// The save at 701 lies 2 seconds before the second shot, within the 8 in which a ball comes back.
// The lead-in is normally a matter of chance, but here it is forced, since the line would
// otherwise sound like the penalty again. That is why each seed must have it.
test("a second try after a saved penalty is told as one", () => {
  const events: EventDraft[] = [
    { t: 700, type: "shot", player: 9, xg: 0.76, ctx: "setpiece", detail: "penalty", tech: "penalty" },
    { t: 701, type: "save", team: 1, player: 100, other: 9, xg: 0.76, detail: "rebound", tech: "penalty" },
    { t: 703, type: "shot", player: 9, xg: 0.5, ctx: "rebound", detail: "close", tech: "power" },
    { t: 704, type: "miss", player: 9, xg: 0.5, ctx: "rebound", detail: "wide", tech: "power" },
  ];
  for (let seed = 0; seed < 12; seed++) {
    expect(tell(matchOf(events, { seed })).find(({ t }) => t === 704)!.text).toContain("#LEAD.rebound");
  }
});

// The way the penalty failed matters only for the woodwork. A ball over the bar is drawn from the
// penalty misses and not from the high shots, and a save turned behind is told as a penalty save
// and not as a corner. A set piece has no lead-in, so the texts can be compared whole.
test("a penalty that is no goal is told as one", () => {
  const kick = { team: 0, player: 9, xg: 0.76, ctx: "setpiece", detail: "penalty", tech: "penalty" } as const;
  const events: EventDraft[] = [
    { t: 100, type: "shot", ...kick },
    { t: 101, type: "miss", team: 0, player: 9, xg: 0.76, detail: "over" },
    { t: 300, type: "shot", ...kick },
    { t: 301, type: "miss", team: 0, player: 9, xg: 0.76, detail: "woodwork" },
    { t: 500, type: "shot", ...kick },
    { t: 501, type: "save", team: 1, player: 100, other: 9, xg: 0.76, detail: "corner", tech: "penalty" },
  ];
  const told = tell(matchOf(events)).filter(({ kind }) => kind === "chance" || kind === "save");
  expect(told.map(({ text }) => text)).toEqual(["#PENALTY_MISS.", "#PENALTY_POST.", "#SAVE.penalty."]);
});

// The home keeper gets a short name that can be taken for something else, such as the club's own
// name or the last part of a team-mate's. In the line about the penalty he must then appear as
// "Full 0", while the taker keeps his short name.
test.each(["City", "Long", "Lee"])("a player who is called %s gets his whole name", (short) => {
  const match = matchOf([{ t: 1000, type: "penalty", team: 1, player: 109 }]);
  match.appeared[0]!.def.short = short;
  match.appeared[1]!.def.short = "Jae-Hyun Lee";
  expect(tell(match).map(({ text }) => text)).toContain("#PENALTY P109 Full 0.");
});

describe("cards, fouls and changes", () => {
  // These tests mostly compare whole lists of lines, so the pundit and other kinds of line are
  // left out. The seed is the fixed one of matchOf, and a test that needs variety shifts the times
  // of its events instead.
  const texts = (events: EventDraft[], kind: string, language: "tr" | "en" = "en") =>
    tell(matchOf(events), {}, language)
      .filter((line) => line.kind === kind && line.voice === "commentator")
      .map(({ text }) => text);

  // The second yellow and the red share the second 900 and the player. They are one decision and
  // get one line. The red at 950 is for another man with no earlier card and is told as a plain
  // one.
  test("a second yellow is told once, as what it is", () => {
    const card = (t: number, type: "yellow" | "red", player: number): EventDraft => ({ t, type, player });
    const events = [card(300, "yellow", 5), card(900, "yellow", 5), card(900, "red", 5), card(950, "red", 6)];
    expect(texts(events, "card")).toEqual([expect.stringMatching(/^#YELLOW/), "#SECOND_YELLOW.", "#RED."]);
  });

  // The crowd belongs to the home side, so it is silent at a neutral ground and when a visitor is
  // booked. It boos a visitor's foul only if no card follows in the same second, and it never boos
  // a foul by one of its own.
  test("the home crowd boos a card for its own man, and a foul by the visitors that brings none", () => {
    const isBooed = (events: EventDraft[], more: Partial<MatchState> = {}) =>
      Array.from({ length: 60 }, (_, seed) => tell(matchOf(events, { seed, ...more })))
        .flat()
        .some(({ text }) => text.includes("_BOOED"));
    const home = { t: 400, team: 0, player: 4, other: 109 } as const;
    const away = { t: 400, team: 1, player: 104, other: 9 } as const;
    expect(isBooed([{ ...home, type: "yellow" }])).toBe(true);
    expect(isBooed([{ ...home, type: "yellow" }], { neutral: true })).toBe(false);
    expect(isBooed([{ ...away, type: "yellow" }])).toBe(false);
    for (const place of [{ detail: "mid" }, { detail: "danger", x: 85, y: 34 }]) {
      const foul = { ...away, ...place, type: "foul" } as const;
      expect(isBooed([foul])).toBe(true);
      expect(isBooed([foul, { ...away, type: "yellow" }])).toBe(false);
      expect(isBooed([{ ...home, ...place, type: "foul", x: 20 }])).toBe(false);
    }
  });

  // After the first red card the side is a man short. When the visitors lost one at 500, it is ten
  // against ten and only the neutral list may be used. At 5000, which is 83:20, too little is left
  // to talk about what a missing man means.
  test("at ten against ten nobody is short of a man", () => {
    const red = (t: number, team: 0 | 1): EventDraft => ({ t, type: "red", team, player: team ? 105 : 5 });
    const pundit = (events: EventDraft[]) =>
      Array.from({ length: 20 }, (_, seed) => tell(matchOf(events, { seed })))
        .flat()
        .filter(({ t, text }) => t > 1000 && text.includes("RED_TALK"));
    expect(pundit([red(1000, 0)]).some(({ text }) => text.includes("RED_TALK_SHORT"))).toBe(true);
    const level = pundit([red(500, 1), red(1000, 0)]);
    expect(level).not.toEqual([]);
    expect(level.every(({ text }) => text === "#RED_TALK.")).toBe(true);
    const late = pundit([{ t: 2700, type: "halftime" }, red(5000, 0)]);
    expect(late).toEqual([]);
  });

  // One shot in nine on target can be blamed and five in nine praised, while four in nine are
  // neither. When five of the nine were blocked, only four could reach the goal at all, and one on
  // target is no longer a reason to complain.
  test("finds fault with a side's shots when next to none were on target", () => {
    const late: EventDraft = { t: 2600, type: "foul", detail: "mid", player: 5, other: 109 };
    const told = (onTarget: number, blocked = 0) => {
      const blocks = Array.from({ length: blocked }, (_, i): EventDraft => ({ t: i, type: "block" }));
      const side = { shots: 0, onTarget: 0, possession: 50, xg: 0, passes: 0, passesOk: 0, crosses: 0 };
      const others = { corners: 0, fouls: 0, offsides: 0, tackles: 0, saves: 0 };
      const stats = [
        { ...side, ...others, shots: 9, onTarget },
        { ...side, ...others },
      ] as unknown as MatchState["stats"];
      const lines = Array.from({ length: 60 }, (_, seed) =>
        tell(matchOf([...blocks, late], { seed, stats })),
      ).flat();
      return ["#ON_TARGET.", "#ON_TARGET_GOOD."].map((list) => lines.some(({ text }) => text.includes(list)));
    };
    expect([told(1), told(4), told(5), told(1, 5)]).toEqual([
      [true, false],
      [false, false],
      [false, true],
      // his team-mates couldn't have hit it any better
      [false, false],
    ]);
  });

  // Players 1 and 5 are on the left side, 2 and 6 in the centre, so only the first pair can be
  // attacked down a flank after a booking. A duel with a booked man makes sense for the defender 2
  // and the midfielder 6, but not for the striker 9.
  test("only a man of the flanks has a side to attack, and nobody runs at a centre-forward", () => {
    const isTold = (list: string) => (player: number) =>
      Array.from({ length: 60 }, (_, seed) =>
        tell(
          matchOf(
            [
              { t: 400, type: "yellow", player },
              { t: 1200, type: "throwin" },
            ],
            { seed },
          ),
        ),
      )
        .flat()
        .some(({ text }) => text.includes(`#CARDS_${list}.`));
    expect([1, 2, 5, 6].map(isTold("FLANK"))).toEqual([true, false, true, false]);
    expect([2, 6, 9].map(isTold("DUEL"))).toEqual([true, true, false]);
  });

  // The second order repeats the direction of the first and is passed over; the turn to minus and
  // the one back to plus are told, which makes three. The orders are 15 minutes apart, so the
  // silence doesn't come from lines lying too close together.
  test("a slider that goes further the same way is no news", () => {
    const moves = ["+", "+", "-", "+"].map((way, i): EventDraft => {
      return { t: 900 * (i + 1), type: "tactic", detail: `directness:${way}` };
    });
    expect(texts(moves, "tactic")).toHaveLength(3);
  });

  test("the pundit doesn't find out what the commentator has just counted", () => {
    const fouls = [3, 4, 5, 6].map((i): EventDraft => {
      return { t: 60 * i, type: "foul", team: 1, player: 104, other: 9, detail: "mid" };
    });
    const later: EventDraft = { t: 700, type: "throwin" };
    const told = Array.from({ length: 80 }, (_, seed) => tell(matchOf([...fouls, later], { seed })));
    // For each match in which the commentator has counted the fouls, this takes the pundit's next
    // line. Matches without the count, or without a later word from him, drop out through the
    // empty list, and more than ten must remain for the check to mean something.
    const nextFinds = told.flatMap((lines) => {
      const count = lines.findIndex(({ text }) => text.includes("#FOULED_AGAIN"));
      return count < 0 ? [] : (lines.slice(count).find(({ voice }) => voice === "pundit")?.text ?? []);
    });
    expect(nextFinds.length).toBeGreaterThan(10);
    expect(nextFinds.filter((text) => /#FOULED\b/.test(text))).toEqual([]);
  });

  // At 0-3 the order to put everything forward is still worth a line. At 0-4 the same order at the
  // same time is passed over.
  test("a side that is far behind throws nothing forward", () => {
    const change: EventDraft = { t: 4600, type: "tactic", detail: "ai-allin", team: 1 };
    const goals = [1, 2, 3, 4].map((i) => goal(600 * i, 0));
    expect(texts([...goals.slice(0, 3), change], "tactic")).toHaveLength(1);
    expect(texts([...goals, change], "tactic")).toEqual([]);
  });

  // The start is shifted second by second and the penalty-area foul has to be told each time. The
  // one in midfield comes 20 seconds later, too soon after that line, and must never appear.
  test("a foul in the box is always told, one in midfield never soon after another line", () => {
    const foul = (t: number, detail: string): EventDraft => ({
      t,
      type: "foul",
      player: 4,
      other: 109,
      detail,
    });
    for (let start = 300; start < 320; start++) {
      expect(texts([foul(start, "box"), foul(start + 20, "mid")], "set")).toEqual(["#FOUL_BOX."]);
    }
  });

  // The corners come at 50, 150 and so on up to 850. The fourth is at 350, and six of the nine
  // fall from there on. None of those may be skipped, while nothing is asked of the first three.
  test("every corner from a side's fourth on is told", () => {
    const corners = Array.from({ length: 9 }, (_, i): EventDraft => ({ t: 100 * i + 50, type: "corner" }));
    const told = tell(matchOf(corners)).filter(({ kind }) => kind === "set");
    expect(told.filter(({ t }) => t >= 350)).toHaveLength(6);
  });

  // The same change gives a line in honour of the scorer in English, but in Turkish one of the
  // ordinary lines for a substitution.
  test("a departing scorer is honoured; in Turkish only when the line brings the new man on", () => {
    const events: EventDraft[] = [goal(600, 0), { t: 4000, type: "sub", player: 12, other: 9 }];
    expect(texts(events, "tactic")).toEqual(["#SUB_SCORER."]);
    expect(texts(events, "tactic", "tr")).toEqual([expect.stringMatching(/^#SUB(_FIT)?\.$/)]);
  });

  // Player 9 has scored and would otherwise be honoured on leaving. The injury a tenth of a second
  // before the change must lead to the plain line instead, and the pundit may not look for a
  // reason. Thirty different times are tried to vary what chance would choose.
  test("a man who is carried off is neither tired nor cheered, and nobody explains the change", () => {
    for (let t = 4000; t < 4030; t++) {
      const events: EventDraft[] = [
        goal(600, 0),
        { t, type: "injury", player: 9 },
        { t: t + 0.1, type: "sub", player: 12, other: 9 },
      ];
      expect(texts(events, "tactic")).toEqual(["#SUB."]);
      expect(tell(matchOf(events)).some(({ text }) => text.includes("#SUBS"))).toBe(false);
    }
  });

  // The remark about a new man falls due 12 seconds after he comes on, at 4012. When he is
  // replaced himself at 4008, it has to be withdrawn, although it was planned while he was still
  // on the pitch.
  test("the pundit forgets what he had to say of a new man who has left again", () => {
    const remarks = (changes: EventDraft[]) =>
      Array.from({ length: 40 }, (_, seed) => tell(matchOf(changes, { seed })))
        .flat()
        .filter(({ t, text }) => t === 4012 && text.includes("#SUBS")).length;
    const change: EventDraft = { t: 4000, type: "sub", player: 12, other: 9 };
    expect(remarks([change])).toBeGreaterThan(0);
    expect(remarks([change, { t: 4008, type: "sub", player: 13, other: 12 }])).toBe(0);
  });

  // The big save at 1995 leaves the pundit a remark to make. An ordinary change at 2000.1 doesn't
  // stop it. An injury or a red card 5 seconds after the save is more important, and the remark
  // must then be lost.
  test("while a man leaves hurt or sent off, nobody goes on about an earlier chance", () => {
    const chance: EventDraft = { t: 1995, type: "save", team: 1, player: 100, other: 9, xg: 0.6 };
    const isStillTold = (events: EventDraft[]) =>
      Array.from({ length: 20 }, (_, seed) => tell(matchOf([chance, ...events], { seed })))
        .flat()
        .some(({ text }) => text.includes("Y_CHANCE"));
    const sub: EventDraft = { t: 2000.1, type: "sub", player: 12, other: 9 };
    expect(isStillTold([sub])).toBe(true);
    expect(isStillTold([{ t: 2000, type: "injury", player: 9 }, sub])).toBe(false);
    expect(isStillTold([{ t: 2000, type: "red", player: 9 }])).toBe(false);
  });

  // The remark on a chance is tied to the man who had it and is dropped when the next one comes at
  // 2003. A penalty's remark is tied to nobody and so survives its rebound. The second miss is
  // worth 0.25, below the 0.3 that would give it a remark of its own.
  test("the next chance ends the talk about the one before, but not about a penalty", () => {
    const remarks = (first: Partial<MatchEvent>, next: EventDraft[]) =>
      Array.from({ length: 40 }, (_, seed) =>
        tell(matchOf([{ t: 2000, type: "miss", player: 9, ...first }, ...next], { seed })),
      )
        .flat()
        .flatMap(({ text }) => /Y_CHANCE\.\w+/.exec(text) ?? []);
    const rebound: EventDraft = { t: 2003, type: "miss", player: 9, detail: "over", xg: 0.25 };
    const post: Partial<MatchEvent> = { detail: "woodwork", xg: 0.25 };
    expect(remarks(post, [])).toContain("Y_CHANCE.wood");
    expect(remarks(post, [rebound])).not.toContain("Y_CHANCE.wood");
    const saved: Partial<MatchEvent> = { type: "save", team: 1, player: 100, other: 9, tech: "penalty" };
    expect(remarks(saved, [rebound])).toContain("Y_CHANCE.penalty");
  });

  // The wording here is the real one. Lines in which the man leaves the pitch are allowed only
  // when a substitution follows; without one he may have to carry on, and no seed may send him
  // off.
  test("nobody sends for the stretcher when a hurt man has no replacement", () => {
    const injury: EventDraft = { t: 4000, type: "injury", player: 9 };
    const sub: EventDraft = { t: 4000.1, type: "sub", player: 12, other: 9 };
    const told = (events: EventDraft[]) =>
      Array.from({ length: 30 }, (_, seed) => tell(matchOf(events, { seed })).map(({ text }) => text)).join();
    const leaving = /stretcher|signalling|will miss him|big loss/i;
    expect(told([injury, sub])).toMatch(leaving);
    expect(told([injury])).not.toMatch(leaving);
  });

  // Three seconds after the whistle the match is still going on and nothing has been announced,
  // even though all lines are asked for. The second part shows why waiting is needed: the man who
  // won't take the kick is replaced at 4903, and his name must not have been spoken.
  test("who is taken off between the whistle and the kick is not named as the taker", () => {
    const events: EventDraft[] = [{ t: 4900, type: "penalty", player: 9 }];
    const sets = (match: MatchState) => tell(match).filter(({ kind }) => kind === "set");
    expect(sets(matchOf(events, { finished: false, t: 4903 }))).toEqual([]);
    events.push({ t: 4903, type: "sub", player: 12, other: 9 });
    expect(sets(matchOf(events))).toEqual([]);
  });

  // All lines are composed when the match is already over, and by then 112 is in goal. The penalty
  // at 4900 must still name P100, so the keeper is looked up by the time of the event.
  test("a keeper is named by the time told, not by who stands there later", () => {
    const events: EventDraft[] = [
      { t: 4900, type: "penalty", player: 9 },
      { t: 5000, type: "sub", team: 1, player: 112, other: 100 },
      { t: 5100, type: "penalty", player: 9 },
    ];
    expect(texts(events, "set")).toEqual(["#PENALTY P9 P100.", "#PENALTY P9 P112."]);
  });

  // Each kind of order is told in real words. A plain string has to be matched whole, while a
  // pattern is used where several wordings are possible and only the man, the role or the shape
  // has to appear.
  test.each([
    ["preset:Kontra", "The City manager changes the game plan: Counter-attack."],
    ["formation:4-3-3", "City switch to a 4-3-3."],
    ["custom", "City give new instructions from the touchline."],
    ["role:winger:Can", /Can.*winger/],
    ["role:auto", /City.*(jobs|role)/],
    ["dshape:5-3-2", /5-3-2/],
    ["dshape:same", /City/],
    ["ai-attack", /City/],
    ["directness:+", /^City will go (more direct|longer)/],
    ["line:-", /^The City back line (drops off|sits deeper)/],
  ])("the change %s has its line", (detail, text) => {
    const [line] = texts([{ t: 900, type: "tactic", detail }], "tactic");
    if (typeof text === "string") expect(line).toBe(text);
    else expect(line).toMatch(text);
  });
});

/** One a second until the given time: whose ball it was, and how far up the pitch it lay for the home side. */
const spell = (until: number, sides: readonly (0 | 1)[], x = 80, y = 34): MatchState["frames"] =>
  sides.map((poss, i) => {
    // The first two numbers of a frame are the place of the ball, and the rest stay zero. The
    // frames end with the given second: eleven of them until 999 cover 989 to 999.
    const data = new Float32Array(52);
    [data[0], data[1]] = [x, y];
    return { t: until - sides.length + 1 + i, owner: -1, poss, data };
  });

// For praise as a high press the visitors must have had the ball for a while, and have lost it
// shortly before the goal and near their own end. One second of possession is too little, 36
// seconds of home play afterwards are too many, and a ball at 20 metres is at the wrong end.
test("the others have been pressed only when they had been playing at the back", () => {
  const seconds = (side: 0 | 1, count: number) => Array.from({ length: count }, () => side);
  const told = (sides: (0 | 1)[], x?: number) => {
    const frames = spell(999, sides, x);
    const goals = [goal(1000, 0, { ctx: "press" })];
    const texts = goalTexts(
      Array.from({ length: 30 }, (_, seed) => tell(matchOf(goals, { seed, frames }))).flat(),
    );
    // The pattern takes only small letters, so "pressHigh" is also reduced to "press". Whether it
    // was the high variant is therefore added as a word of its own.
    return [...new Set(texts.map((text) => /#STORY\.([a-z]+)/.exec(text)![1]))].concat(
      texts.some((text) => text.includes("pressHigh")) ? "high" : [],
    );
  };
  expect(told([...seconds(1, 9), ...seconds(0, 2)])).toEqual(["press", "high"]);
  // given away as soon as they got it
  expect(told([...seconds(0, 9), 1, ...seconds(0, 2)])).toEqual(["press"]);
  expect(told([...seconds(1, 9), ...seconds(0, 36)])).toEqual(["press"]);
  // from their own corner
  expect(told([...seconds(1, 9), ...seconds(0, 2)], 20)).toEqual(["press"]);
});

// The ball moves as xOf says, and the result is where it lay when each line was told. At 60 metres
// and close to the touchline the wing may be mentioned, at 46 it may not. A throw-in for the
// visitors or a failed pass in the same second also forbids it.
test("nobody speaks of the wing, or of a siege, while the ball is at the other end", () => {
  const toldAt = (
    list: string,
    y: number,
    xOf: (second: number) => number,
    after?: Omit<EventDraft, "t">,
  ) => {
    const frames = spell(599, new Array<0>(600).fill(0), 0, y);
    for (const { t, data } of frames) data[0] = xOf(t);
    const passes = Array.from({ length: 60 }, (_, i): EventDraft[] => {
      const pass: EventDraft = { t: 5 + 10 * i, type: "pass", player: 9, other: 10, ok: true };
      return after ? [pass, { ...after, t: pass.t }] : [pass];
    }).flat();
    const match = [{ t: 0, type: "kickoff" } as const, ...passes, { t: 599, type: "goalkick" } as const];
    return Array.from({ length: 40 }, (_, seed) => tell(matchOf(match, { seed, frames })))
      .flat()
      .filter(({ text }) => text.includes(`#FLOW.${list}`))
      .map(({ t }) => xOf(Math.floor(t)));
  };
  expect(toldAt("wide", 4, () => 60)).not.toEqual([]);
  expect(toldAt("wide", 4, () => 46)).toEqual([]);
  expect(toldAt("wide", 4, () => 60, { type: "throwin", team: 1 })).toEqual([]);
  expect(toldAt("wide", 4, () => 60, { type: "pass", player: 9, ok: false })).toEqual([]);
  // every fifth second at the other end
  expect(new Set(toldAt("press", 34, (second) => (second % 5 ? 80 : 20)))).toEqual(new Set([80]));
});

// The visitors have the ball in the first two seconds of each ten. The home side clearly has most
// of it, yet a line about its possession must not be spoken in just those two seconds.
test("nobody keeps the ball who has just lost it", () => {
  const hasLost = (second: number) => second % 10 < 2;
  const frames = Array.from({ length: 600 }, (_, t) => {
    const data = new Float32Array(52);
    [data[0], data[1]] = [50, 34];
    return { t, owner: -1, poss: hasLost(t) ? 1 : 0, data };
  }) as MatchState["frames"];
  const passes = Array.from({ length: 118 }, (_, i): EventDraft => {
    return { t: 5 + 5 * i, type: "pass", player: 9, other: 10, ok: true };
  });
  const match = [{ t: 0, type: "kickoff" } as const, ...passes, { t: 599, type: "goalkick" } as const];
  const told = Array.from({ length: 40 }, (_, seed) => tell(matchOf(match, { seed, frames })))
    .flat()
    .filter(({ text }) => text.includes("#FLOW.poss"));
  expect(told).not.toEqual([]);
  expect(told.filter(({ t }) => hasLost(Math.floor(t)))).toEqual([]);
});

// The home side has the ball in all the frames. Saying that the visitors see little of it fits
// beside a throw-in or the visitors' own fouls. After a home foul they have a free kick, and after
// a shot they have clearly had the ball, so the line must not come.
test("nobody sees little of the ball who has just shot, or has a free kick", () => {
  const frames = spell(599, new Array<0>(600).fill(0), 50);
  const passes = Array.from({ length: 118 }, (_, i): EventDraft => {
    return { t: 5 + 5 * i, type: "pass", player: 9, other: 10, ok: true };
  });
  const isTold = (more: (t: number) => EventDraft) => {
    const events = [{ t: 0, type: "kickoff" } as const, ...passes.flatMap((pass) => [pass, more(pass.t)])];
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf(events, { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#FLOW.poss"));
  };
  expect(isTold((t) => ({ t, type: "throwin" }))).toBe(true);
  expect(isTold((t) => ({ t, type: "foul", detail: "none", team: 1, player: 109 }))).toBe(true);
  expect(isTold((t) => ({ t, type: "foul", detail: "none", player: 9 }))).toBe(false);
  expect(isTold((t) => ({ t, type: "shot", team: 1, player: 109 }))).toBe(false);
});

// A tackle alone doesn't settle who has won the ball. The frames after 400 must show the home side
// with it, and no pass by the visitors may follow. With frames that end at 401 there is too little
// to see, and nothing is said.
test("a ball is won only by a side that keeps it", () => {
  const tackle = { t: 400, type: "tackle", player: 4, other: 109, ok: true, x: 40, y: 34 } as const;
  const isTold = (poss: 0 | 1, until: number, next: EventDraft[] = []) => {
    const frames = spell(until, new Array<0 | 1>(9).fill(poss));
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf([tackle, ...next], { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#TACKLE"));
  };
  expect(isTold(0, 404)).toBe(true);
  // it ran on to the others
  expect(isTold(1, 404)).toBe(false);
  expect(isTold(0, 404, [{ t: 400.5, type: "pass", team: 1, player: 109 }])).toBe(false);
  // or off the pitch
  expect(isTold(0, 401)).toBe(false);
});

// The tackle takes place 95 metres up the pitch. Against the defender 104 all three forms of the
// line are possible. Against keeper 100 only the one with his name may be used, without the ending
// that suits a ball won in midfield.
test("a keeper who is robbed is named, and nobody goes on as in midfield", () => {
  const toldOf = (other: number) => {
    const tackle = { t: 400, type: "tackle", player: 9, other, ok: true, x: 95, y: 34 } as const;
    const frames = spell(404, new Array<0 | 1>(9).fill(0));
    const lines = Array.from({ length: 40 }, (_, seed) => tell(matchOf([tackle], { seed, frames }))).flat();
    return new Set(lines.map(({ text }) => text).filter((text) => text.includes("#TACKLE")));
  };
  expect(toldOf(100)).toEqual(new Set(["#TACKLE of P100."]));
  expect(toldOf(104)).toEqual(new Set(["#TACKLE.", "#TACKLE of P104.", "#TACKLE of P104 for City."]));
});

// The winger gets the ball near the touchline at 80 metres. In the following second it moves
// either 5 metres forward or 1 back. Owner 9 is a slot, which for a home starter is the same as
// his id.
test("a winger who turns back is not said to run at his man", () => {
  const pass = { t: 400, type: "pass", player: 6, other: 9, ok: true, x: 70, x2: 80, y2: 4 } as const;
  const toldWith = (metres: number) => {
    const frames = [401, 402].map((t) => {
      const data = new Float32Array(52);
      [data[0], data[1]] = [80 + metres * (t - 401), 4];
      return { t, owner: 9, poss: 0, data };
    }) as MatchState["frames"];
    return Array.from({ length: 60 }, (_, seed) => tell(matchOf([pass], { seed, frames })))
      .flat()
      .map(({ text }) => text)
      .join();
  };
  expect(toldWith(5)).toContain("#WING");
  expect(toldWith(-1)).not.toContain("#WING");
});

// The cross fails in both cases, and the next pass 1.5 seconds later shows who has the ball. If a
// visitor plays it the cross was cleared; if the man who crossed has it again, nobody cleared
// anything.
test("a cross that comes straight back was not cleared", () => {
  const isToldBefore = (team: 0 | 1) => {
    const cross = { t: 400, type: "cross", player: 7, ok: false, x: 90, x2: 98 } as const;
    const next = { t: 401.5, type: "pass", team, player: team ? 104 : 7, ok: true } as const;
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf([cross, next], { seed })))
      .flat()
      .some(({ text }) => text.includes("#CROSS_CLEARED"));
  };
  expect([1, 0].map((team) => isToldBefore(team as 0 | 1))).toEqual([true, false]);
});

// Slot 11 is the visitors' keeper and slot 13 is defender 102. The line with the keeper's name may
// be used only when the frame after the cross shows the ball with him.
test("a cross is the keeper's ball only when he has it", () => {
  const isToldOf = (slot: number) => {
    const cross = { t: 400, type: "cross", player: 7, ok: false, x: 90, x2: 98 } as const;
    const frames = [{ t: 402, owner: slot, poss: 1, data: new Float32Array(52) }] as MatchState["frames"];
    return Array.from({ length: 60 }, (_, seed) => tell(matchOf([cross], { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#CROSS_CLEARED P100"));
  };
  expect([11, 13].map(isToldOf)).toEqual([true, false]);
});

test("the others defend a cross, or their box in numbers, only when the pitch shows it", () => {
  const toldOf = (play: EventDraft, owner: number, depth: number) => {
    const data = new Float32Array(52).fill(depth);
    // All other places are filled with the one depth, so the players of both sides stand equally
    // far up the pitch, and only the ball is set apart at 80 metres.
    [data[0], data[1]] = [80, 34];
    const frames = [399, 402].map((t) => ({ t, owner: t > 400 ? owner : -1, poss: 1, data }));
    const lines = Array.from({ length: 60 }, (_, seed) =>
      tell(matchOf([play], { seed, frames: frames as MatchState["frames"] })),
    ).flat();
    return lines.map(({ text }) => text).join();
  };
  // With slot 13 on the ball a visitor has it, and the line may say that the side has cleared.
  // With no owner the cross has failed all the same, but nobody can be given the credit.
  const cross: EventDraft = { t: 400, type: "cross", player: 7, ok: false, x: 90, x2: 98 };
  expect(toldOf(cross, 13, 0)).toMatch(/#CROSS_CLEARED by .*Rovers/);
  // across the box and out
  expect(toldOf(cross, -1, 0)).toContain("#CROSS_CLEARED");
  expect(toldOf(cross, -1, 0)).not.toContain("#CROSS_CLEARED by");

  const pass: EventDraft = { t: 400, type: "pass", player: 7, other: 9, ok: true, x: 70, x2: 85, y2: 34 };
  // With the players at 100 metres the visitors are back in numbers and the attack may be said to
  // run at them. At 40 they are far from their goal, and only the line without them is left.
  expect(toldOf(pass, -1, 100)).toContain("#ATTACK on");
  // caught upfield
  expect(toldOf(pass, -1, 40)).toContain("#ATTACK");
  expect(toldOf(pass, -1, 40)).not.toContain("#ATTACK on");
});

// A chance of 0.04 is under the 0.08 from which a miss wide is always told. An ordinary one is
// then left to a chance of 0.45 and appears in some seeds only. A free kick has been waited for,
// so it must be told in all of them.
test("a free kick at goal is told however faint the chance", () => {
  const miss = { player: 9, xg: 0.04, tech: "power" } as const;
  const told = (detail: string) =>
    Array.from({ length: 30 }, (_, seed) =>
      tell(
        matchOf(
          [
            { t: 900, type: "shot", detail, ...miss },
            { t: 901, type: "miss", ...miss, detail: "wide" },
          ],
          { seed },
        ),
      ).some(({ t }) => t === 901),
    );
  expect(new Set(told("freekick"))).toEqual(new Set([true]));
  expect(new Set(told("normal"))).toEqual(new Set([true, false]));
});

// The change is made a tenth of a second after the goal but has to wait for the celebration. A
// change that was never told would give the index -1 and fail the comparison, so it may be delayed
// but not lost.
test("the scorer is cheered before anybody is told of the change made meanwhile", () => {
  for (let seed = 0; seed < 20; seed++) {
    const change: EventDraft = { t: 1000.1, type: "sub", player: 12, other: 8 };
    const after = tell(matchOf([goal(1000, 0), change], { seed })).filter(({ t }) => t > 1000);
    const texts = after.map(({ text }) => text);
    const cheer = texts.findIndex((text) => text.includes("#CELEBRATE"));
    expect(cheer).toBeLessThan(texts.findIndex((text) => /#SUB(_FIT)?\./.test(text)));
  }
});

// Both saves stop a chance of 0.6, far above the 0.25 that makes one big. The bad pass 5 seconds
// earlier lies within the 8 that are searched. Played by defender 102 it changes nothing; played
// by keeper 100 it takes the praise away.
test("a keeper who has made the chance himself is not praised for his save", () => {
  const isPraised = (player: number) => {
    const events: EventDraft[] = [
      { t: 995, type: "pass", team: 1, player, ok: false },
      { t: 1000, type: "save", team: 1, player: 100, other: 9, xg: 0.6, detail: "hold" },
    ];
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf(events, { seed })))
      .flat()
      .some(({ text }) => text.includes("Y_CHANCE.bigSave"));
  };
  expect([102, 100].map(isPraised)).toEqual([true, false]);
});

test("a long ball finds only the man who gets it", () => {
  const pass = {
    t: 400,
    type: "pass",
    player: 6,
    other: 9,
    ok: true,
    detail: "long",
    x: 40,
    x2: 80,
  } as const;
  // The frame 2 seconds later shows who has got the ball. It must be man 9, for whom the pass was
  // meant, or the pass must be marked as failed. With ok undefined the pass has neither arrived
  // nor failed, and the commentator keeps quiet.
  const toldWhenTakenBy = (owner: number, end: Partial<EventDraft> = {}) => {
    const frames = [{ t: 402, owner, poss: 0, data: new Float32Array(52) }] as MatchState["frames"];
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf([{ ...pass, ...end }], { seed, frames })))
      .flat()
      .filter(({ text }) => text.includes("#LONG_"));
  };
  expect(toldWhenTakenBy(9)).not.toEqual([]);
  expect(toldWhenTakenBy(10)).toEqual([]);
  expect(toldWhenTakenBy(-1, { ok: false })).not.toEqual([]);
  // the whistle caught it in the air
  expect(toldWhenTakenBy(-1, { ok: undefined })).toEqual([]);
});

// All three passes are marked as long. From 20 to 60 metres it goes 40 forward and is told. From
// 20 to 34 it goes only 14, and from 55 to 5 it goes back, so the mark alone must not be trusted.
test("a long ball goes a long way, and not back to the keeper", () => {
  const isToldFrom = (x: number, x2: number) => {
    const pass = { t: 400, type: "pass", player: 6, other: 9, ok: true, detail: "long", x, x2 } as const;
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf([pass], { seed })))
      .flat()
      .some(({ text }) => /#(LONG|BUILD)_?/.test(text));
  };
  expect([isToldFrom(20, 60), isToldFrom(20, 34), isToldFrom(55, 5)]).toEqual([true, false, false]);
});

// The frames cover the 3 seconds from 996 in steps of a fifth. Either the scorer has the ball
// throughout and takes it from 80 to 95 metres, or it lies still and reaches him only in the last
// frame. The first is a run, the second a shot at once, and neither may be told as the other.
test("only a scorer who has come some way with the ball is said to have, and only another one to have hit it at once", () => {
  const toldAfter = (metres: number) => {
    const frames = Array.from({ length: 16 }, (_, i) => {
      const data = new Float32Array(52);
      data[0] = 80 + (metres * i) / 15;
      // others had it before him
      return { t: 996 + i / 5, owner: metres > 0 || i === 15 ? 9 : 7, poss: 0, data };
    }) as MatchState["frames"];
    const told = Array.from({ length: 40 }, (_, seed) => tell(matchOf([goal(1000, 0)], { seed, frames })));
    return told.flat().map(({ text }) => text);
  };
  const [run, hit] = [toldAfter(15).join(), toldAfter(0).join()];
  expect(run).toContain("#STORY.soloRun");
  expect(run).not.toContain("#FINISH_AT_ONCE");
  expect(hit).toContain("#FINISH_AT_ONCE");
  expect(hit).not.toMatch(/soloRun/);
});

// Defender 2 has the ball for the 2 seconds before his pass and moves it either 10 metres or not
// at all. The pass is the same in both cases, so only the frames can justify the line.
test("only a man who has come some way with the ball is said to have brought it forward", () => {
  const toldAfter = (metres: number) => {
    const frames = [0, 1, 2].map((second) => {
      const data = new Float32Array(52);
      data[0] = 12 + (metres * second) / 2;
      return { t: 398 + second, owner: 2, poss: 0, data };
    }) as MatchState["frames"];
    const pass: EventDraft = { t: 400, type: "pass", player: 2, other: 3, ok: true, x: 12, x2: 20 };
    return Array.from({ length: 150 }, (_, seed) => tell(matchOf([pass], { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#BUILD_CARRY"));
  };
  expect(toldAfter(10)).toBe(true);
  expect(toldAfter(0)).toBe(false);
});

// The ball lies at 100 metres for ten minutes, which by its place alone looks like a siege. With
// 60 passes in that time the side is playing there; with 3 the ball is hardly in play, and the
// remark has to be left out.
test("a ball that waits at the corner flag is no siege", () => {
  const frames = Array.from({ length: 300 }, (_, i) => {
    const data = new Float32Array(52);
    [data[0], data[1]] = [100, 34];
    return { t: 2 * i, owner: -1, poss: 0, data };
  }) as MatchState["frames"];
  const isToldWith = (passes: number) => {
    const events = Array.from({ length: passes }, (_, i): EventDraft => {
      return { t: 5 + (590 * i) / passes, type: "pass", player: 9, other: 10, ok: true };
    });
    const match = [{ t: 0, type: "kickoff" } as const, ...events, { t: 599, type: "goalkick" } as const];
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf(match, { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#FLOW.press"));
  };
  expect(isToldWith(60)).toBe(true);
  expect(isToldWith(3)).toBe(false);
});

// Possession changes with each frame and the ball stays at the halfway line, as in a dull spell.
// Shots make it anything but quiet. With 30 metres to either side the ball swings between 22 and
// 82, so its average would still be in midfield, yet the remark is wrong.
test("a spell with a shot in it, or with the ball near a goal, is not a quiet one in midfield", () => {
  const isToldWith = (type: "shot" | "goalkick", fromHalfway = 0) => {
    const frames = Array.from({ length: 300 }, (_, i) => {
      const data = new Float32Array(52);
      [data[0], data[1]] = [52 + (i % 2 ? fromHalfway : -fromHalfway), 34];
      return { t: 2 * i, owner: -1, poss: i % 2, data };
    }) as MatchState["frames"];
    const events = Array.from({ length: 12 }, (_, i): EventDraft => ({ t: 50 * i + 10, type }));
    const match = [{ t: 0, type: "kickoff" } as const, ...events];
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf(match, { seed, frames })))
      .flat()
      .some(({ text }) => text.includes("#FLOW.mid"));
  };
  expect([isToldWith("goalkick"), isToldWith("shot"), isToldWith("goalkick", 30)]).toEqual([
    true,
    false,
    false,
  ]);
});

// The goals fall every 250 seconds from 300 on, and only lines after the last one count. A 3-0 is
// a big lead, but after the visitors' goal the 3-1 must be told as a match that is open again. At
// 1-2 the home crowd is heard only if its side has just scored.
test("a side that is coming back worries the leaders, and one that has lost its lead cheers nobody", () => {
  const told = (sides: (0 | 1)[], from: number) =>
    Array.from({ length: 40 }, (_, seed) => {
      const goals = sides.map((side, i) => goal(300 + 250 * i, side));
      return tell(matchOf([...goals, { t: 1500, type: "throwin" }], { seed })).filter(({ t }) => t > from);
    })
      .flat()
      .map(({ text }) => text)
      .join();
  // 3-0, then 3-1
  expect(told([0, 0, 0], 800)).toContain("#TIME.big");
  expect(told([0, 0, 0, 1], 1050)).toContain("#TIME.level");
  expect(told([0, 0, 0, 1], 1050)).not.toContain("#TIME.big");
  // 1-2 from 1-0, and from 0-2
  expect(told([0, 1, 1], 800)).toContain("#ATMOS.awayLead");
  expect(told([0, 1, 1], 800)).not.toContain("#ATMOS.home");
  expect(told([1, 1, 0], 800)).toContain("#ATMOS.home");
});

// Only matches with a line about the celebration count. After the goal at 600 the stands must not
// be mentioned again before 1000, and later they must be in some match.
test("the stands that have just celebrated are no news", () => {
  const matches = Array.from({ length: 60 }, (_, seed) =>
    tell(matchOf([goal(600, 0), { t: 2000, type: "throwin" }], { seed })),
  );
  const celebrated = matches.filter((lines) => lines.some(({ text }) => text.includes("#CELEBRATE")));
  const crowds = celebrated.flat().filter(({ t, text }) => t > 600 && text.includes("#ATMOS"));
  expect(crowds).not.toEqual([]);
  expect(Math.min(...crowds.map(({ t }) => t))).toBeGreaterThan(1000);
});

// Both passes end at 90 metres and differ only in how far across the pitch. In the middle, at 34,
// the man is in front of the goal; at 4 he is beside the touchline and belongs to the wing.
test("nobody beside the touchline is at the edge of the box", () => {
  const toldAt = (y2: number) => {
    const pass: EventDraft = { t: 400, type: "pass", player: 6, other: 9, ok: true, x: 70, x2: 90, y2 };
    return Array.from({ length: 20 }, (_, seed) => tell(matchOf([pass], { seed })))
      .flat()
      .map(({ text }) => text)
      .join();
  };
  expect(toldAt(34)).toContain("#ATTACK");
  expect(toldAt(4)).toContain("#WING");
  expect(toldAt(4)).not.toContain("#ATTACK");
});

// No scorer has a goal to his name so far. In round 9 that makes his first one worth a word, but
// in round 1 it is true of everybody.
test("on the league's first day nobody has waited for his first goal", () => {
  const form: [string, string] = ["GGBGM", "MMGGB"];
  const toldInRound = (round: number) =>
    Array.from({ length: 20 }, (_, seed) =>
      tell(matchOf([goal(1000, 0)], { seed }), { form, goals: {}, round, rounds: 34 }),
    )
      .flat()
      .some(({ text }) => text.includes("#FIRST_GOAL"));
  expect(toldInRound(1)).toBe(false);
  expect(toldInRound(9)).toBe(true);
});

// Passes at the back come every 30 seconds, by turns from both sides, until after the 90th minute.
// So there is always an occasion, and the last line found shows when the habit ends.
test("nobody takes his time at the back when the end of an open match is near", () => {
  const pass = { type: "pass", ok: true, player: 2, other: 3, x: 12, x2: 20 } as const;
  // the sides change ends
  const passes = Array.from({ length: 180 }, (_, i): EventDraft => {
    return { ...pass, t: 30 * i + 45, team: i % 2 ? 1 : 0 };
  });
  const lastTold = (list: string, before: EventDraft[]): number => {
    const events = [...before, ...passes].sort((a, b) => a.t - b.t);
    const lines = Array.from({ length: 10 }, (_, seed) => tell(matchOf(events, { seed })));
    // Nothing closes the name here, so "BUILD" also finds BUILD_CALM and any other list that
    // begins with it. The last two checks thus cover all building from the back.
    const told = lines.flat().filter(({ text }) => text.includes(`#${list}`));
    return Math.max(...told.map(({ t }) => t / 60));
  };
  expect(lastTold("BUILD_CALM", [goal(20, 0)])).toBeGreaterThan(65);
  expect(lastTold("BUILD_CALM", [goal(20, 0)])).toBeLessThan(80);
  // whoever is behind is in a hurry sooner, and as soon as he is sent forward
  expect(lastTold("BUILD_CALM", [goal(20, 1)])).toBeGreaterThan(40);
  expect(lastTold("BUILD_CALM", [goal(20, 1)])).toBeLessThan(58);
  const order: EventDraft = { t: 1200, type: "tactic", detail: "mentality:+" };
  expect(lastTold("BUILD_CALM", [goal(20, 1), order])).toBeLessThan(20.1);
  // With three goals in the first half-minute nothing is open any more, and the leaders may take
  // their time to the end. At 1-0 they had to stop before the 80th minute.
  expect(
    lastTold(
      "BUILD_CALM",
      [20, 25, 30].map((t) => goal(t, 0)),
    ),
  ).toBeGreaterThan(80);
  // nor does he build at all who still needs a goal
  expect(lastTold("BUILD", [goal(20, 1)])).toBeLessThan(80);
  expect(lastTold("BUILD", [goal(20, 0)])).toBeGreaterThan(80);
});

// Half-time and the second kickoff share the second 2850. The pundit's summary must still come
// between them, and the clock shown must jump from 45+3 to 46. Possession of 1 against 2 becomes
// 33% and 67%.
test("at the break the pundit sums up before the second half is under way", () => {
  const events: EventDraft[] = [
    { t: 0, type: "kickoff" },
    { t: 2850, type: "halftime" },
    { t: 2850, type: "kickoff", team: 1 },
  ];
  const stats = [
    { possession: 1, shots: 3, xg: 0.2 },
    { possession: 2, shots: 9, xg: 1.1 },
  ] as unknown as MatchState["stats"];
  const lines = tell(matchOf(events, { stats })).filter(({ t }) => t === 2850);
  expect(lines.map(({ min, voice, text }) => `${min} ${voice} ${text}`)).toEqual([
    "45+3' commentator Half-time: City 0-0 Rovers. #HT.level0. Possession 33%-67%, shots 3-9.",
    expect.stringMatching(/^45\+3' pundit #HALF(_ANSWER|_OPENS|_SCORE)?\.$/),
    "46' commentator #KICKOFF2.",
  ]);
});

// The half-time of extra time leaves 15 minutes. A 1-0 lead is then worth the cup in a final and
// the next round otherwise. After a first leg lost 0-1 the same lead only makes it 1-1 together,
// so the tie is still level.
test.each([
  [{ first: null, final: true }, "City 1-0 Rovers. City are 15 minutes from the cup."],
  [{ first: null, final: false }, "City 1-0 Rovers. City are 15 minutes from going through."],
  [
    { first: [0, 1], final: false },
    "still level: City 1-0 Rovers, 1-1 on aggregate. The teams change ends straight away.",
  ],
] as [MatchState["knockout"], string][])(
  "half-time in extra time says what is at stake",
  (knockout, text) => {
    const events: EventDraft[] = [
      { t: 5400, type: "extratime" },
      goal(5700, 0),
      { t: 6300, type: "ethalftime" },
    ];
    expect(tell(matchOf(events, { knockout })).at(-1)?.text).toContain(text);
  },
);

// Both sides have the same possession, shots and expected goals. Without a goal the half was
// simply even; with one for the visitors the verdict must be that they took their chance.
test.each<[EventDraft[], string]>([
  [[], "HALF_EVEN"],
  [[goal(900, 1)], "HALF_TAKEN"],
])("of a half with even chances the pundit says what the score allows", (goals, verdict) => {
  const stats = [0, 1].map(() => ({ possession: 1, shots: 4, xg: 0.5 })) as unknown as MatchState["stats"];
  const lines = tell(matchOf([...goals, { t: 2750, type: "halftime" }], { stats }));
  expect(lines.at(-1)?.text).toMatch(new RegExp(`^#${verdict}`));
});

// The score, the trophy and the best player all go into one closing text. Counting the word makes
// sure that the cup isn't announced by two of its sentences.
test("a final ends with the cup, told once", () => {
  const knockout = { first: null, final: true };
  const events: EventDraft[] = [goal(900, 0), { t: 5600, type: "fulltime" }];
  const last = tell(matchOf(events, { knockout, winner: 0 })).at(-1)!.text;
  expect(last).toMatch(/City 1-0 Rovers\. Player of the match/);
  expect(last.match(/cup/g)).toHaveLength(1);
});

// Two goals would make player 9 the best man in either case. Going off at 5000 doesn't cost him
// that, going off at 2160, the 36th minute, does.
test("nobody is player of the match who went off in the first hour", () => {
  const last = (off: number) =>
    tell(
      matchOf([
        goal(900, 0),
        goal(1200, 0),
        { t: off, type: "sub", player: 12, other: 9 },
        { t: 5600, type: "fulltime" },
      ]),
    ).at(-1)!.text;
  expect(last(5000)).toContain("Player of the match: Full 9");
  expect(last(2160)).not.toContain("Player of the match");
});

// Possession of 3 to 2 is shown as 60% and 40%. With a 0-1 first leg the 1-1 of the day makes 1-2
// together, so the sentence about a level match has to disappear while the figures stay.
test("the score at the break comes with possession and shots, and in a second leg counts both", () => {
  const events = [goal(900, 0), goal(1500, 1), { t: 2750, type: "halftime" }] as EventDraft[];
  const stats = [
    { possession: 3, shots: 6, xg: 0.5 },
    { possession: 2, shots: 4, xg: 0.5 },
  ] as unknown as MatchState["stats"];
  const told = (knockout: MatchState["knockout"]) =>
    tell(matchOf(events, { knockout, stats }))
      .filter(({ voice }) => voice === "commentator")
      .at(-1)?.text;
  const figures = "Possession 60%-40%, shots 6-4.";
  expect(told(null)).toBe(`Half-time: City 1-1 Rovers. #HT.level. ${figures}`);
  // level on the day, but nobody is level
  expect(told({ first: [0, 1], final: false })).toBe(
    `Half-time: City 1-1 Rovers, 1-2 on aggregate. ${figures}`,
  );
});

// The statistics were last taken at 2742 and know of two shots by the visitors. The one at 2746
// has to be added from the events, which makes three by the whistle.
test("a shot just before the break is counted, though the statistics are older", () => {
  const stats = [
    { possession: 1, shots: 3, xg: 0.5 },
    { possession: 1, shots: 2, xg: 0.5 },
  ] as unknown as MatchState["stats"];
  const events = [
    { t: 2746, type: "shot", team: 1, player: 9 },
    { t: 2750, type: "halftime" },
  ] as EventDraft[];
  const lines = tell(matchOf(events, { stats, statsAt: [{ t: 2742, stats }] }));
  expect(lines.map(({ text }) => text).join()).toContain("shots 3-3");
});

test("before a kick that can end the shoot-out everybody hears what hangs on it", () => {
  // Home kicks stand at the even places and away kicks at the odd ones. After five it is 3-1 with
  // three away kicks to come, and nothing can be decided by the next. After seven it is 4-2 with
  // two to come, so another miss would end it.
  const kicks = [true, true, true, false, true, true, true, false];
  const events = [
    { t: 6000, type: "shootout" },
    ...kicks.map((ok, i) => ({ t: 6100 + 30 * i, type: "pen", team: i % 2, player: 9, ok, detail: "miss" })),
  ] as EventDraft[];
  const told = (count: number) =>
    tell(matchOf(events.slice(0, 1 + count), { finished: false }))
      .filter(({ weight }) => weight > 0)
      .at(-1)!.text;
  expect(told(5)).not.toMatch(/now\.|that's it|win it|won it/);
  // four to two, and the away side has two more
  expect(told(7)).toMatch(/Rovers have to score now|that's it for Rovers/);
});

// The league phase has eight rounds. The aim may be spoken of in rounds 1 and 5, but from round 6
// on it must be left out.
test("nobody aims for the top eight when the league phase is nearly over", () => {
  const isTold = (round: number) =>
    Array.from({ length: 30 }, (_, seed) =>
      tell(matchOf([{ t: 0, type: "kickoff" }], { seed }), { cup: true, euro: "lp", round, rounds: 8 }),
    )
      .flat()
      .some(({ text }) => text.includes("euroTarget"));
  expect([1, 5, 6, 8].map(isTold)).toEqual([true, true, false, false]);
});

/**
 * The leaders are two points ahead with two rounds left, this one included. A single win can
 * therefore change the order, and the rows below add what the two sides are playing for.
 */
const race = {
  round: 37,
  rounds: 38,
  table: [
    { pos: 1, pts: 74 },
    { pos: 2, pts: 72 },
  ],
} satisfies CommentaryContext;

// The home side wins 1-0 in each row, so the different endings come from the occasion alone. The
// last row has a verdict for both: the win makes one side champion, and the defeat sends the other
// down.
test.each<[string, CommentaryContext, string, RegExp]>([
  ["a first leg", { cup: true, euro: "first" }, "LEG", /#END\.legAhead\. Player/],
  ["a semi-final's first leg", { cup: true, semi: true, leg: "first" }, "SEMI", /#END\.legAhead\. Player/],
  ["a night of the league phase", { cup: true, euro: "lp" }, "ABROAD", /City 1-0 Rovers\. #FT\.win\. Player/],
  ["the first day", { round: 1, rounds: 34 }, "FIRST", /#END\.firstWin\. Player/],
  ["a title decider", { ...race, aims: ["title", "title"] }, "TITLE", /#END\.ahead\. Player/],
  ["a race to go up", { ...race, aims: ["promotion", "promotion"] }, "UP", /#END\.ahead\. Player/],
  ["a fight to stay up", { ...race, aims: ["survival", "survival"] }, "DROP", /#END\.ahead\. Player/],
  ["the last day", { ...race, round: 38 }, "LAST", /#END\.lastDay\. Player/],
  [
    "a day that settles it",
    { ...race, fates: [{ G: "champion" }, { G: "safe", M: "down" }] },
    "1",
    /#END\.champion\. #END\.down\. Player/,
  ],
])("%s begins and ends as what it is", (_, context, opening, closing) => {
  const events: EventDraft[] = [{ t: 0, type: "kickoff" }, goal(900, 0), { t: 5600, type: "fulltime" }];
  const lines = tell(matchOf(events), context);
  // The general opening is the list KICKOFF1 without an underscore, all others are KICKOFF_ and
  // the name of the occasion. The row with "1" has no opening of its own and falls back to it.
  const first = `#KICKOFF${opening === "1" ? "1" : `_${opening}`}.`;
  expect(lines[0]!.text).toBe(`${first} Both sides line up in a 4-4-2.`);
  expect(lines.at(-1)!.text).toMatch(closing);
});

// Several facts are true of each match, such as a semi-final that is also a cup tie and a second
// leg. Over 20 seeds the first word must be the same, so the most fitting occasion is chosen by
// rule and not by chance.
test.each<[string, CommentaryContext, Partial<MatchState>, string]>([
  ["a tie", { cup: true }, {}, "CUP"],
  ["a second leg", { cup: true, euro: "second" }, { knockout: { first: [0, 1], final: false } }, "RETURN"],
  [
    "a semi-final's",
    { cup: true, semi: true, leg: "second" },
    { knockout: { first: [0, 1], final: false } },
    "SEMI_RETURN",
  ],
  ["a super cup", { cup: true, final: true, superCup: true }, {}, "FINAL"],
])("the opening of %s names no other occasion", (_, context, more, opening) => {
  const openings = Array.from({ length: 20 }, (_, seed) => {
    return tell(matchOf([{ t: 0, type: "kickoff" }], { seed, ...more }), context)[0]!.text.split(" ")[0];
  });
  expect(new Set(openings)).toEqual(new Set([`#KICKOFF_${opening}.`]));
});

// The leaders have 74 points and lose, and the winners come to 70 + 3 = 73. The order doesn't
// change, so the ending has to say that the beaten side is still ahead. With the 72 points of race
// the winners would have passed it.
test("a side that has lost is not said to have gone ahead of the winner", () => {
  const events: EventDraft[] = [{ t: 0, type: "kickoff" }, goal(900, 1), { t: 5600, type: "fulltime" }];
  const table: CommentaryContext["table"] = [
    { pos: 1, pts: 74 },
    { pos: 2, pts: 70 },
  ];
  const last = tell(matchOf(events), { ...race, table, aims: ["title", "title"] }).at(-1)!.text;
  expect(last).toContain("#END.stillAhead.");
});

// Four minutes pass between the foul in the box and the penalty, which would normally be filled
// with talk. Here even the visitors' change of plan at 1140 must not get a line of its own.
test("between the foul and the penalty nobody makes small talk", () => {
  const events: EventDraft[] = [
    { t: 900, type: "foul", team: 1, player: 104, other: 9, detail: "box" },
    { t: 1140, type: "tactic", team: 1, detail: "ai-attack" },
    { t: 1150, type: "penalty", player: 9 },
    goal(1165, 0, { detail: "penalty", ctx: "setpiece", tech: "penalty" }),
  ];
  for (let seed = 1; seed < 20; seed++) {
    const between = tell(matchOf(events, { seed })).filter(({ t }) => t > 900 && t < 1150);
    expect(between).toEqual([]);
  }
});

// A keeper who has conceded once may still be praised for a third save and those after it, but
// only from the general list. The one for an unbeaten man is added only while he has let in
// nothing, so a goal at 300 must shut it out for all eight saves.
test("only a keeper who has not been beaten is hard to beat", () => {
  const saves = Array.from({ length: 8 }, (_, i): EventDraft => {
    return { t: 600 + 250 * i, type: "save", team: 1, player: 100, other: 9, xg: 0.1, detail: "hold" };
  });
  const isPraised = (events: EventDraft[]) =>
    Array.from({ length: 30 }, (_, seed) => tell(matchOf(events, { seed })))
      .flat()
      .some(({ text }) => text.includes("#GK_AGAIN_CLEAN"));
  expect([saves, [goal(300, 0), ...saves]].map(isPraised)).toEqual([true, false]);
});

// The saves come every 20 seconds, and the fourth, which first allows the count, is at 660. The
// subject must then rest for ten minutes, so by 790 there can be one such line at the most.
test("the pundit does not count a keeper's saves again and again", () => {
  const events = Array.from({ length: 14 }, (_, i): EventDraft => {
    return { t: 600 + 20 * i, type: "save", team: 1, player: 100, other: 9, xg: 0.1, detail: "hold" };
  });
  for (let seed = 1; seed < 30; seed++) {
    const counts = tell(matchOf(events, { seed })).filter(
      ({ t, text }) => t < 790 && text.includes("#BUSY_GK"),
    );
    expect(counts.length).toBeLessThan(2);
  }
});

// The score is 3-0 both times. With 2.5 expected goals against 0.5 the winners were far better;
// with 1.4 against 1.6 they only scored more, and the last word must not say otherwise.
test("a big win is called a far better side's only when the chances say so", () => {
  const events = [goal(900, 0), goal(1900, 0), goal(2900, 0), { t: 5600, type: "fulltime" } as const];
  const verdicts = (...xg: [number, number]) =>
    Array.from(
      { length: 30 },
      (_, seed) =>
        tell(matchOf(events, { seed, score: [3, 0], stats: xg.map((xg) => ({ xg })) as never })).at(-1)!.text,
    ).join();
  expect(verdicts(2.5, 0.5)).toContain("#FT.farBetter");
  expect(verdicts(1.4, 1.6)).not.toContain("#FT.farBetter");
});

// The corner is at 910. A save turned behind at 900 has already told of it. Another corner at 870
// makes it a repetition, while one at 840, 70 seconds before, is far enough back for this to be a
// new one.
test("a corner that the keeper has made, or that follows another, is not announced as a new one", () => {
  const told = (before: EventDraft[]) =>
    Array.from({ length: 40 }, (_, seed) => tell(matchOf([...before, { t: 910, type: "corner" }], { seed })))
      .flat()
      .some(({ t, text }) => t === 910 && text === "#CORNER_WON.");
  const save = { type: "save", team: 1, player: 100, other: 9, xg: 0.1, detail: "corner" } as const;
  expect(told([])).toBe(true);
  expect(told([{ t: 900, ...save }])).toBe(false);
  expect([840, 870].map((t) => told([{ t, type: "corner" }]))).toEqual([true, false]);
});

// A shot that goes wide should bring a goal kick, so the corner 25 seconds later needs the
// explanation that somebody touched the ball. A change in between doesn't matter. After the
// woodwork the ball may have stayed in play, and nothing has to be explained.
test("a corner after a shot that went wide is explained", () => {
  const { miss, sub } = {
    miss: { t: 900, type: "miss", player: 9, xg: 0.05, detail: "wide" },
    sub: { t: 905, type: "sub", player: 12, other: 8 },
  } as const;
  const told = (before: EventDraft[]) =>
    tell(matchOf([...before, { t: 925, type: "corner" }])).some(({ text }) => text === "#CORNER_TOUCHED.");
  expect([
    told([miss, sub]),
    told([
      { ...miss, detail: "woodwork" },
      { t: 902, type: "pass", player: 7 },
    ]),
    told([{ ...miss, detail: "woodwork" }]),
  ]).toEqual([true, false, false]);
});

// The interception at 330 is always the home side's. If the home side was also said to win the
// ball at 300, the listener believes that it still has it, so each line must name Rovers as the
// ones who lost it. If Rovers won that tackle, the short form is enough.
test("whose pass was cut out is said when the side that wins it was the last one told to have the ball", () => {
  const told = (team: 0 | 1) =>
    Array.from({ length: 80 }, (_, seed) =>
      tell(
        matchOf(
          [
            { t: 300, type: "tackle", team, player: 100 * team + 4, other: 100 * (1 - team) + 9, ok: true },
            { t: 330, type: "interception", team: 0, player: 5 },
          ],
          { seed },
        ),
      ),
    )
      .filter((lines) => lines.some(({ t, text }) => t === 300 && text.includes("#TACKLE")))
      .flatMap((lines) => lines.filter(({ text }) => text.includes("#INTERCEPT")).map(({ text }) => text));
  expect(told(1)).toContain("#INTERCEPT.");
  expect(told(0)).not.toEqual([]);
  expect(told(0).filter((text) => !text.includes("Rovers"))).toEqual([]);
});

// The goal falls at 87:30 and would be worth a closing word on its own. The place in the final has
// to come before it, right after the score.
test("whoever wins a semi-final is in the final", () => {
  const events: EventDraft[] = [goal(5250, 0), { t: 5600, type: "fulltime" }];
  const match = matchOf(events, { knockout: { first: null, final: false }, winner: 0 });
  expect(tell(match, { cup: true, semi: true }).at(-1)!.text).toMatch(
    /City 1-0 Rovers\. #END\.toFinal\. #FT\.late/,
  );
});

// The letters run from older to newer matches: in GMMMB the G comes before the three Ms and the
// bad run still stands, in MMMGB it comes after them. On the last day the run is mentioned only if
// the side still has something to play for.
test("a bad run is only talked about while a win can change something", () => {
  const told = (context: CommentaryContext) =>
    tell(matchOf([{ t: 0, type: "kickoff" }]), { rounds: 34, form: ["GMMMB", "BBB"], ...context })
      .map(({ text }) => text)
      .join();
  expect(told({ round: 20, aims: [null, null] })).toContain("STORY.formBad");
  expect(told({ round: 34, aims: ["survival", null] })).toContain("STORY.formBad");
  expect(told({ round: 34, aims: [null, null] })).not.toContain("STORY.formBad");
  // it has turned already
  expect(told({ round: 20, form: ["MMMGB", "BBB"] })).not.toContain("STORY.formBad");
});

// In round 33 of 34 two matches are left, this one included, and they are worth six points. A gap
// of six can therefore still be closed and one of seven can't, though it may still be mentioned as
// a gap.
test("nobody is told that the loser of a first leg goes out, or that a great gap can close", () => {
  const told = (context: CommentaryContext) =>
    Array.from({ length: 20 }, (_, seed) => tell(matchOf([{ t: 0, type: "kickoff" }], { seed }), context))
      .flat()
      .map(({ text }) => text)
      .join();
  expect(told({ cup: true })).toContain("STORY.cupOnce");
  expect(told({ cup: true, leg: "first" })).not.toContain("STORY.cup");
  const gapOf = (pts: number): CommentaryContext => ({
    round: 33,
    rounds: 34,
    table: [
      { pos: 8, pts: 40 },
      { pos: 12, pts: 40 - pts },
    ],
  });
  expect(told(gapOf(6))).toContain("STORY.gapClose");
  expect(told(gapOf(7))).toMatch(/STORY\.gap(?!Close)/);
  expect(told(gapOf(7))).not.toContain("STORY.gapClose");
});

// The last word follows the course of the match and not only its result. A winner at 5250 is late,
// but a second goal at the same time only confirms a win. An equaliser then is told as late even
// after five other goals, and a 3-3 from 3-0 as a comeback.
test.each([
  ["a late winner", [goal(900, 0), goal(1800, 1), goal(5250, 0)], "late"],
  ["a late second, and a consolation", [goal(900, 0), goal(5250, 0), goal(5350, 1)], "win"],
  [
    "a late equaliser among many goals",
    [0, 1, 0, 1, 0, 1].map((side, i) => goal(5250 - 600 * (5 - i), side as 0 | 1)),
    "drawLate",
  ],
  [
    "three down and still a point",
    [0, 0, 0, 1, 1, 1].map((side, i) => goal(900 + 600 * i, side as 0 | 1)),
    "drawBack",
  ],
])("the last word on %s", (_, goals, key) => {
  const last = tell(matchOf([...goals, { t: 5600, type: "fulltime" }])).at(-1)!.text;
  // A draw may be told through the point that it brings, so the list can be FT or FT_POINT. Only
  // the key has to be right.
  expect(last).toMatch(new RegExp(`#FT(_POINT)?\\.${key}\\.`));
});

// The same comeback to 3-3 is told twice. In an ordinary match it earns a point. In the first leg
// of a European tie there are no points, so that list must stay closed in all 20 seeds.
test("no side takes a point from the first leg of a tie", () => {
  const goals = [0, 0, 0, 1, 1, 1].map((side, i) => goal(900 + 600 * i, side as 0 | 1));
  const told = (context: CommentaryContext) =>
    Array.from({ length: 20 }, (_, seed) => {
      return tell(matchOf([...goals, { t: 5600, type: "fulltime" }], { seed }), context).at(-1)!.text;
    }).join();
  expect(told({})).toContain("#FT_POINT.drawBack.");
  expect(told({ cup: true, euro: "first" })).not.toContain("FT_POINT");
});

// All matches here are derbies, and only the second mark says that both clubs share a town. With
// it the three lists of the town must all be used somewhere over the seeds; without it the word
// may not appear in any text.
test("only a derby of one town is told as the town's", () => {
  const told = (townDerby: boolean) =>
    Array.from({ length: 30 }, (_, seed) => {
      const events: EventDraft[] = [
        { t: 0, type: "kickoff" },
        { t: 100, type: "offside" },
        { t: 900, type: "goal", player: 9 },
        { t: 5600, type: "fulltime" },
      ];
      return tell(matchOf(events, { seed }), { derby: true, townDerby }).map(({ text }) => text);
    })
      .flat()
      .join();
  const ofTown = ["KICKOFF_DERBY_TOWN", "STORY.townDerby", "FT.townDerby"];
  expect(ofTown.filter((key) => told(true).includes(key))).toEqual(ofTown);
  expect(told(false)).not.toMatch(/town/i);
});

// The match is a final, a cup tie and a derby, and one side is in good form. The opening names
// only the final. The stories then follow 26 seconds apart, at 18, 44 and 70, from the greatest to
// the least, and the offside at 100 leaves room for just these three.
test("the opening says what it is, then what it means", () => {
  const context: CommentaryContext = { final: true, cup: true, derby: true, form: ["GGGGB", "MM"] };
  const lines = tell(
    matchOf([
      { t: 0, type: "kickoff" },
      { t: 100, type: "offside" },
    ]),
    context,
  );
  expect(lines[0]!.text).toMatch(/^#KICKOFF_FINAL\. /);
  expect(lines.slice(1, 4).map(({ t, text }) => `${t} ${text}`)).toEqual([
    "18 #STORY.final.",
    "44 #STORY.derby.",
    "70 #STORY.formGood.",
  ]);
});
