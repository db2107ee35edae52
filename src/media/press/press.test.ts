/*
 * Checks the press conferences from the choice of topics to the settling of promises. Some tests
 * give a plain context object with a few changed fields straight to the topic and wording
 * choosers. Others take a made career, change its round, results, minds or transfers in place, and
 * read what the context, the questions and the vows make of it. A conference there runs in a fixed
 * order: list the questions, pick an answer for each, then apply both to the career, which later
 * weeks read again. The order of statements within such a test therefore matters, as each step
 * works on what the steps before have left.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { startNewSeason } from "../../career/flow/new_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { currentWeekKey } from "../../career/week_keys.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import { sellPlayer } from "../../transfers/sales.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { getPlayerSquadStatus } from "../dressing_room/talk_view.ts";
import type { PressTopic, PressVow } from "../records.ts";
import { answerText } from "./answer_texts.ts";
import { applyPressAnswers, listPressQuestions, writeFrontPage } from "./conference.ts";
import { buildPressContext, type LastResult, type PressContext } from "./context.ts";
import { fittingWordings, questionText } from "./question_texts.ts";
import type { GivenAnswer, NewPressVow, PressAnswer, PressQuestion } from "./records.ts";
import { choosePressTopics } from "./topics.ts";
import { vowText, writeVowOutcome } from "./vow_texts.ts";
import { addPressVow, answerForResult, settleWeeklyVows } from "./vows.ts";

/**
 * The neutral ground that the cases start from: fifth where fifth is wanted, no last result, no
 * defeats and no open window. Changing a default here shifts the expected topics of every case
 * that doesn't override it.
 */
const ordinary: PressContext = {
  key: 202610,
  manager: "Ada",
  opp: "Rakip",
  oppId: "rakip",
  derby: false,
  edge: 0,
  isEven: true,
  pos: 5,
  goal: 5,
  target: "İlk 5",
  titleOpen: true,
  titlePromised: false,
  targetOpen: true,
  streak: 0,
  window: false,
  windowEnd: 202620,
  round: 10,
  rounds: 34,
  next: 10,
  seasonEnd: 202634,
  answered: [],
};
/**
 * Gives back a piece of context rather than a bare result, so that it can be spread beside other
 * changes. Whatever stands in more wins over the defaults.
 */
const last = (gf: number, ga: number, more: Partial<LastResult> = {}): Partial<PressContext> => ({
  last: { opp: "Rakip", gf, ga, derby: false, upset: false, ...more },
});
const man = { id: 1, name: "Oyuncu" };

// The lists are compared whole, so order and length count as well. In "more than they can ask" the
// ninth place would also bring up "behind", as it does after four defeats, but three topics have
// already filled the conference.
test("reporters ask about what matters most, and not again about what has just been answered", () => {
  const cases: [string, Partial<PressContext>, PressTopic[]][] = [
    ["a quiet week", {}, ["table", "routine"]],
    ["a heavy derby win", last(4, 0, { derby: true }), ["derbywin", "table", "routine"]],
    ["a drawn derby", last(1, 1, { derby: true }), ["table", "routine"]],
    ["a shock that was heavy", last(0, 3, { upset: true }), ["thrash", "table", "routine"]],
    ["an unexpected win", last(1, 0, { upset: true }), ["table", "routine"]],
    [
      "more than they can ask",
      { ...last(2, 1, { derby: true }), derby: true, wantaway: man, pos: 9 },
      ["derby", "derbywin", "wantaway"],
    ],
    ["equal weight", { ...last(0, 3), pos: 12 }, ["thrash", "behind", "routine"]],
    ["a target out of reach", { pos: 12, targetOpen: false }, ["routine"]],
    ["half-way", { round: 17 }, ["target", "routine"]],
    ["too early for the table", { round: 5 }, ["routine"]],
    ["a place that he has found", { pos: 16, isNew: true }, ["routine"]],
    ["the champions", { pos: 1, titleOpen: false }, ["routine"]],
    ["a final against the old rival", { big: "the cup final", derby: true }, ["derby", "table"]],
    ["above the target", { pos: 3 }, ["ahead", "routine"]],
    ["above the target, and losing", { pos: 3, isLosing: true }, ["table", "routine"]],
    ["a play-off place, as asked", { pos: 3, inPlayoffs: true }, ["table", "routine"]],
    ["defeats, and still above the target", { streak: 4, pos: 2 }, ["streak"]],
    ["the leaders after two defeats", { streak: 2, pos: 1 }, ["routine"]],
    ["league defeats around a European draw", { isSliding: true, pos: 2 }, ["routine"]],
    ["defeats below the target", { streak: 4, pos: 9 }, ["streak", "behind"]],
    ["a window that was the talk last week", { window: true, answered: ["window"] }, ["table", "routine"]],
  ];
  // The change is spread last and so beats the ordinary value. The name goes along as the message,
  // which tells the failing case apart.
  for (const [name, change, topics] of cases) {
    expect(choosePressTopics({ ...ordinary, ...change }), name).toEqual(topics);
  }
});

/** Everything that a conference of the career can say. */
function everyLine(career: Career): string[] {
  return listPressQuestions(career).flatMap((q) => [
    questionText(q),
    ...q.answers.flatMap((a) => [
      ...(["say", "headline", "sub"] as const).map((part) => answerText(q, a, part)),
      ...(a.vow ? vowLines(a.vow) : []),
    ]),
  ]);
}

/**
 * Writes the promise and then both of its endings, since a sentence may be faulty in an outcome
 * that this season would not reach.
 */
const vowLines = (vow: NewPressVow): string[] => [
  vowText(vow),
  ...(["kept", "broken"] as const).flatMap((state) => {
    const settled: PressVow = { ...vow, id: 1, at: 0, state };
    return [writeVowOutcome(settled, "Ada", "headline"), writeVowOutcome(settled, "Ada", "sub")];
  }),
];

// Plays through the fixtures of one club and varies the circumstances by the remainder of the
// round divided by three. Round 3 has a player who wants to leave, round 4 a broken promise, round
// 5 neither.
test("every sentence of a season is whole in both languages", () => {
  const career = madeCareer();
  // An empty name makes managerName fall back to its pair of texts, so that the fallback is tried
  // in both languages, too.
  career.manager = "";
  const topics = new Set<PressTopic>();
  const [unhappy, letDown] = getOwnSquad(career);
  for (const { round } of career.fixtures.filter(({ home, away }) => [home, away].includes("besiktas"))) {
    career.round = round;
    // Without this, topics answered and players asked about in recent weeks would be held back,
    // and fewer sentences would be seen.
    delete career.press;
    career.people!.minds[unhappy!.id] = { happy: -1, apps: [], ...(round % 3 === 0 && { out: true }) };
    const [at, due] = [currentWeekKey(career), currentWeekKey(career)];
    const promise = { id: 1, player: letDown!.id, name: letDown!.name, kind: "minutes", at, due } as const;
    // The promise ends in the current week, which is well within the three weeks that
    // findBrokenPromise looks back.
    career.people!.words = round % 3 === 1 ? [{ ...promise, state: "broken", end: at }] : [];
    for (const { topic } of listPressQuestions(career)) topics.add(topic);
    // The home side's goals come first, so the same score is a heavy win at home and a heavy
    // defeat away.
    const score = [
      [4, 0],
      [0, 4],
      [1, 0],
    ][round % 3] as [number, number];
    for (const language of ["tr", "en"] as const) {
      for (const line of withLanguage(language, () => everyLine(career))) {
        // Rejects braces left in the text, control characters, printed undefined or NaN, blank
        // lines, and a lowercase first letter, including the Turkish ones that a-z leaves out.
        expect(line).not.toMatch(/[{}\u0001-\u0007]|undefined|NaN|^\s*$|^[a-zçğıöşü]/);
      }
    }
    const game = career.fixtures.find(
      (fixture) => fixture.round === round && [fixture.home, fixture.away].includes("besiktas"),
    )!;
    // Comes after the sentences have been read, so that this week's questions know only the
    // earlier games and the score feeds the questions of later weeks.
    career.results.push({ ...game, score, goals: [] });
  }
  // Shows that the loop has really met these topics; without it, the sentence check could pass on
  // quiet weeks alone. Order and further topics don't matter.
  expect([...topics]).toEqual(expect.arrayContaining(["derby", "wantaway", "broken", "window", "target"]));
});

/**
 * Takes the answer of the wanted tone, or the first one where a question doesn't offer that tone,
 * so that each question gets an answer.
 */
const answerAll = (questions: readonly PressQuestion[], tone?: string): GivenAnswer[] =>
  questions.map((q) => ({ q, a: q.answers.find((answer) => answer.tone === tone) ?? q.answers[0]! }));

test("nobody is asked about the same man two weeks in a row, or rewarded twice for one promise", () => {
  const career = madeCareer();
  const player = getOwnSquad(career)[5]!;
  career.people!.minds[player.id] = { happy: -1, apps: [], out: true };
  const weeks: number[] = [];
  // The career's own round is the loop variable, so the calendar moves on with each pass and
  // stands at 13 afterwards.
  for (career.round = 1; career.round <= 12; career.round++) {
    const questions = listPressQuestions(career);
    if (questions.some((question) => question.player === player.id)) weeks.push(career.round);
    const said = answerAll(questions, "keep");
    // From the second time that he comes up, the same promise may still be given, but it must
    // carry no effects.
    if (weeks.length > 1) {
      const repeated = said.find(({ a }) => a.tone === "keep");
      if (repeated) expect(repeated.a.fx).toEqual({});
    }
    if (questions.length > 0) applyPressAnswers(career, questions, said);
  }
  expect(weeks.length).toBeGreaterThan(1);
  // Asks for a gap of at least two weeks, which is looser than the weeksOfPeace of the context.
  for (const [i, week] of weeks.entries()) if (i > 0) expect(week - weeks[i - 1]!).toBeGreaterThan(1);
  // The filter makes a new list but holds the same vow objects. The loop below waits on vows[0]
  // and so relies on its state being changed in place.
  const vows = career.press!.vows.filter(({ kind }) => kind === "keep");
  expect(vows.map(({ state }) => state)).toEqual(["open"]);
  // the door opens after all
  for (; vows[0]!.state === "open" && career.round < 20; career.round++) {
    const questions = listPressQuestions(career);
    if (questions.length > 0) applyPressAnswers(career, questions, answerAll(questions, "open"));
  }
  // Taking the promise back ends it as neither kept nor broken.
  expect(vows[0]!.state).toBe("lapsed");
});

test("the papers care for players who play, and don't ask for reinforcements beside a new star", () => {
  const career = madeCareer();
  const ofRole = (...roles: string[]) =>
    getOwnSquad(career).find((player) => roles.includes(getPlayerSquadStatus(career, player)))!;
  // Both roles must occur in the made squad, as the lookup has no fallback.
  const [reserve, starter] = [ofRole("yedek"), ofRole("ilk11")];
  career.people!.minds[reserve.id] = { happy: -1, apps: [], out: true };
  expect(buildPressContext(career)).toMatchObject({ window: true });
  expect(buildPressContext(career).wantaway).toBeUndefined();
  // The reserve still wants to leave, too, so this also shows that his role keeps him out of the
  // choice.
  career.people!.minds[starter.id] = { happy: -1, apps: [], out: true };
  expect(buildPressContext(career).wantaway?.id).toBe(starter.id);
  // he is for sale, as everybody can read
  career.transfers.listed = [starter.id];
  expect(buildPressContext(career).wantaway).toBeUndefined();
  for (const [player, window] of [
    [reserve, true],
    [starter, false],
  ] as const) {
    const { id, name } = player;
    // Both men are in the squad already, and only the record of a move makes them new. The list is
    // replaced on each pass, so the starter is judged without the reserve's move beside him.
    career.transfers.moves = [{ player: id, name, from: "corum", to: career.club, fee: 1, round: 1 }];
    expect(buildPressContext(career).window).toBe(window);
  }
});

test("nobody sees little difference between clubs that the table parts", () => {
  const career = madeCareer();
  const { club, fixtures, results } = career;
  // Looks for a Turkish phrase among all wordings that fit, and so depends on Turkish being the
  // language in force.
  const evenWords = (): boolean =>
    fittingWordings("routine", buildPressContext(career)).some((wording) =>
      questionText({ topic: "routine", wording, reporter: 0, values: {}, answers: [] }).includes(
        "pek fark yok",
      ),
    );
  expect(evenWords()).toBe(true);
  // One win would leave a gap of three points, which isEvenInTable still accepts; two make it six.
  // The loop ends with round 3 as the current one.
  for (career.round = 1; career.round <= 2; career.round++) {
    const game = fixtures.find(
      ({ round, home, away }) => round === career.round && [home, away].includes(club),
    )!;
    results.push({ ...game, score: game.home === club ? [1, 0] : [0, 1], goals: [] });
  }
  expect(evenWords()).toBe(false);
});

test("nobody is the favourite against a club that the table has long put above him", () => {
  const career = madeCareer("galatasaray");
  const { league, club, results } = career;
  const { edge, oppId } = buildPressContext(career);
  expect(edge).toBeGreaterThan(0);
  // The beaten side is a third club, so that the opponent climbs without a result of our own.
  const away = league.find((other) => other !== club && other !== oppId)!;
  for (const round of [1, 2]) results.push({ round, home: oppId!, away, score: [1, 0], goals: [] });
  // The stronger squad doesn't turn into an outsider: computeStrengthEdge drops the edge to 0 when
  // the weaker side stands above.
  expect(buildPressContext(career).edge).toBe(0);
});

// An edge of 0.7 lies below the clearGap of 1.2, and one of 2 above it. The first leaves three
// wordings, or a single one if the table is even as well, while the second allows all five.
test("a game that he may well lose is no easy one", () => {
  const wordings = (edge: number, isEven = false): number =>
    fittingWordings("fav", { ...ordinary, edge, isEven }).length;
  expect([wordings(0.7, true), wordings(0.7), wordings(2)]).toEqual([1, 3, 5]);
});

test("the place that he held last season surprises nobody", () => {
  const career = madeCareer();
  // Builds the context anew on each call, so the season added to the history below is seen. The
  // fourth place is set by hand and doesn't depend on the table.
  const ask = (): string => {
    const context = { ...buildPressContext(career), pos: 4 };
    const questions = fittingWordings("ahead", context).map((wording) =>
      questionText({ topic: "ahead", wording, reporter: 0, values: {}, answers: [] }),
    );
    return questions.join();
  };
  expect(ask()).toMatch(/yazmamıştı.*sürpriz/);
  const { club, season } = career;
  const figures = { from: 1, to: 34, pts: 60, w: 18, d: 6, l: 10, target: 8 };
  // Has no tier, which placeLastSeason reads as the first one. The entry counts because club and
  // previous season both match, and it gives the same fourth place that the context claims now.
  career.history.push({ ...figures, season: season - 1, club, pos: 4 });
  expect(ask()).not.toMatch(/yazmamıştı|sürpriz/);
});

test("no question comes twice running in the same words", () => {
  const career = madeCareer();
  const asked = new Map<PressTopic, number[]>();
  // Only counts the passes: the career stays in its season and goes through the same thirty rounds
  // four times.
  for (let season = 0; season < 4; season++) {
    for (career.round = 1; career.round <= 30; career.round++) {
      // As the press record is gone before each listing, the change of wording can't rest on what
      // is stored there.
      delete career.press;
      const questions = listPressQuestions(career);
      for (const { topic, wording } of questions) asked.set(topic, [...(asked.get(topic) ?? []), wording]);
      applyPressAnswers(career, questions, []);
    }
  }
  for (const topic of ["routine", "window", "fav"] as const) {
    const wordings = asked.get(topic)!;
    expect(new Set(wordings).size, topic).toBe(topic === "fav" ? 5 : 4);
    // The first entry is compared with undefined and so drops out; any other that equals the one
    // before it would be left in the list.
    expect(wordings.filter((wording, i) => wording === wordings[i - 1])).toEqual([]);
  }
});

test("the board hears every word of the press room, and no headline comes twice", () => {
  const career = madeCareer();
  const before = career.board.conf;
  const headlines = new Set<string>();
  const { patience } = clubFinanceProfile(career.club);
  for (let week = 1; week <= 10; week++) {
    delete career.press?.last;
    const questions = listPressQuestions(career).slice(0, 1);
    const [q] = questions;
    // Keeps the first answer's tone but replaces its effects, so that each week is worth exactly 3
    // to the board.
    const said = [{ q: q!, a: { ...q!.answers[0]!, fx: { board: 3 } } }];
    if (week <= 2) headlines.add(writeFrontPage(career, said).headline);
    applyPressAnswers(career, questions, said);
  }
  // Ten answers of 3 are divided by the club's patience, and the fractions must add up: rounding
  // each week would drift away from this sum.
  expect(career.board.conf - before).toBeCloseTo((10 * 3) / patience);
  expect(headlines.size).toBe(2);
});

test("a headline in quotation marks is what he said, and the line below it changes, too", () => {
  const career = madeCareer();
  const a: PressAnswer = { tone: "humble", fx: {} };
  // Applies an answer without any listed question. The career is shared between the calls, so each
  // page depends on the pages before it.
  const pageAfter = (topic: PressTopic, answer = a): string[] => {
    const values = { manager: "Ada", opp: "1. FC Rakip" };
    const q = { topic, wording: 0, reporter: 0, values, answers: [] };
    const { headline, lines } = withLanguage("en", () => {
      return applyPressAnswers(career, [], [{ q, a: answer }]).page!;
    });
    return [headline, ...lines];
  };
  const vow = { kind: "win", topic: "under", due: 1, opp: "rakip", oppName: "1. FC Rakip" } as const;
  const bold: PressAnswer = { tone: "bold", fx: {}, vow };
  expect(pageAfter("thrash", { tone: "blame", fx: {} })[0]).toBe(
    "Ada: “I didn't get what I expected from my players”",
  );
  expect(pageAfter("fav", { ...bold, vow: { ...vow, topic: "fav" } })[0]).toBe("Ada: “We'll win this game”");
  // The same answer twice gives two different headlines, the second without the name. The full
  // stop inside the opponent's name must not cut the sentence short.
  expect([pageAfter("under", bold)[0], pageAfter("under", bold)[0]]).toEqual([
    "Ada: “We'll beat 1. FC Rakip”",
    "“We'll beat 1. FC Rakip”",
  ]);
  const told = ["Ada wants more", "The scoreboard had its fill. The manager didn't."];
  const quoted = ["“That was good”", "“But we can do better.”"];
  // The order of the four calls is the point here: the reported and the quoted version take turns.
  expect([1, 2, 3, 4].map(() => pageAfter("rout"))).toEqual([told, quoted, told, quoted]);
});

const stateOf = (career: Career, id: number) => career.press!.vows.find((vow) => vow.id === id)!.state;

test("he is held to his word: against that opponent, when the window has shut, when the player is sold", () => {
  const career = madeCareer();
  const vow = (more: Omit<NewPressVow, "topic">): number => addPressVow(career, { topic: "fav", ...more }).id;
  const [sold, stays] = getOwnSquad(career).slice(12);
  const { to: windowEnd } = getTransferWindows(career)[0];
  // A week key is the season times a hundred plus the week, as in 202610 for week 10.
  const due = career.season * 100 + windowEnd;
  const win = vow({ kind: "win", due: currentWeekKey(career) + 1, opp: "corum", oppName: "Çorum" });
  const postponed = vow({ kind: "win", due: currentWeekKey(career) + 1, opp: "bodrum", oppName: "Bodrum" });
  const broken = vow({ kind: "keep", due, player: sold!.id, name: sold!.name });
  const kept = vow({ kind: "keep", due, player: stays!.id, name: stays!.name });
  const signing = vow({ kind: "sign", due });

  const { conf } = career.board;
  // A defeat by another club leaves the promise alone, while the draw with the named opponent
  // below breaks it.
  answerForResult(career, "konyaspor", -1);
  expect(stateOf(career, win)).toBe("open");
  answerForResult(career, "corum", 0);
  expect(stateOf(career, win)).toBe("broken");
  expect(career.board.conf).toBeLessThan(conf);
  expect(career.news!.at(-1)).toMatchObject({ k: "press" });

  const away = vow({ kind: "win", due: currentWeekKey(career) + 1, opp: "corum", oppName: "Çorum" });
  // The third argument is the result of the game and the fourth that of the tie. A drawn game that
  // wins the tie keeps the promise, but the news must not speak of a win.
  answerForResult(career, "corum", 0, 1);
  expect(stateOf(career, away)).toBe("kept");
  expect(career.news!.at(-1)!.t!.join(), "a draw was enough for the tie").not.toMatch(/yendiler|They beat/);

  const second = vow({ kind: "win", due: currentWeekKey(career) + 1, opp: "corum", oppName: "Çorum" });
  // The other way round: the game is won and the tie is lost. The promise was about the game and
  // is kept, and the news says that it wasn't enough.
  answerForResult(career, "corum", 1, -1);
  expect(stateOf(career, second)).toBe("kept");
  expect(career.news!.at(-1)!.t!.join(), "the win was not enough for the tie").toMatch(/tura yetmedi/);

  // The sale breaks the promise at once, without waiting for the weekly settling.
  sellPlayer(career, sold!.id, "corum", 1, 1);
  expect(stateOf(career, broken)).toBe("broken");

  // the last week of the window is still to be played
  career.round = windowEnd;
  settleWeeklyVows(career);
  expect([stateOf(career, kept), stateOf(career, signing)]).toEqual(["open", "open"]);
  const { id: player, name } = stays!;
  // Enters a signing in the last week of the window. Once that week is over, it keeps the promise
  // to sign, and the player who has stayed keeps the other.
  career.transfers.moves.push({ player, name, from: "serbest", to: career.club, fee: 0, round: windowEnd });
  career.round++;
  settleWeeklyVows(career);
  expect([stateOf(career, kept), stateOf(career, signing)]).toEqual(["kept", "kept"]);
  career.round += 3;
  settleWeeklyVows(career);
  // No result against this opponent was ever reported, so the promise lapses instead of being
  // broken.
  expect(stateOf(career, postponed)).toBe("lapsed");
});

test("the title is judged when it is won, and the next season begins with a clean sheet", () => {
  // The places are indexes into the league list: its first club must finish as champion and its
  // fourth must not.
  for (const [place, state] of [
    [0, "kept"],
    [3, "broken"],
  ] as const) {
    const career = madeCareer();
    career.club = career.league[place]!;
    const { id } = addPressVow(career, { kind: "title", topic: "top", due: career.season * 100 + 34 });
    endLeagues(career);
    // The league is over, yet the weekly settling leaves the title promise open; closing the
    // season is what decides it.
    settleWeeklyVows(career);
    expect(stateOf(career, id)).toBe("open");
    delete career.cupNext;
    delete career.euroNext;
    closeSeasonIfDone(career);
    expect(stateOf(career, id)).toBe(state);
    // With no rounds left there are no points to gain, so nobody can catch the leader any more.
    expect(buildPressContext(career).titleOpen).toBe(false);
    expect(listPressQuestions(career)).toEqual([]);
    startNewSeason(career);
    expect(listPressQuestions(career)).not.toEqual([]);
  }
});
